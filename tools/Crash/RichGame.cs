/*
 * Builds the save text that DamagedSaves then spoils. Create starts a game from zero, sends it
 * through the adventure, fills its collections, runs three battles and turns the result into save
 * data, to which AddRarities adds states that play doesn't bring together. The order matters:
 * Advance buys heroes and opens the modes that Fight needs, and the save is generated before its
 * fields are overwritten. Clock and random seed are constants, because a seed of DamagedSaves
 * means the same wounds only as long as this text stays the same.
 */
using Vandrel.Simulation;

namespace Vandrel.Crash;

/// <summary>The save of somebody who has, wears and has begun a bit of everything.</summary>
static class RichGame
{
    /// <summary>
    /// DamagedSaves loads with this time too, so no time has passed since saving and offers that
    /// end a day later are still open.
    /// </summary>
    public static readonly DateTime now = new(2026, 3, 1, 20, 0, 0, DateTimeKind.Utc);
    const int STAGES = 900;

    public static string Create()
    {
        var sim = new Simulator(new RestingHost(now, new TitleData()), new Profile());
        // Seeded before the start from zero, so that whatever is drawn there follows the seed as
        // well.
        sim.random.Reseed(3);
        sim.InitZero();
        sim.tutorial.Done();
        Advance(sim);
        Collect(sim);
        Fight(sim);
        // From here on the data is edited directly; the simulation meets these values only when
        // the save is loaded.
        var save = SaveLoadManager.GenerateSaveData(sim);
        AddRarities(save);
        return SaveText.Write(save);
    }

    /// <summary>Through the adventure, with every gift on the way.</summary>
    static void Advance(Simulator sim)
    {
        var world = sim.worldStandard;
        for (var stage = 1; stage <= STAGES; stage++)
        {
            // Jumps to the first wave after the given number of full stages instead of fighting.
            // With N waves a stage, stage 2 loads wave 2N + 1.
            world.activeChallenge.LoadTotWave(stage * ChallengeStandard.NUM_WAVES_PER_STAGE + 1);
            sim.Update(0.1f, null);
            sim.ClearSounds();
            // FindAll returns a new list, so collecting a reward can't disturb the loop.
            foreach (var unlock in world.unlocks.FindAll(sim.CanCollectUnlockReward)) sim.TryCollectUnlockReward(unlock);
            world.gold.Increment(1e30);
            // At most one hero joins per stage, the first on offer, until there are five. The gold
            // is given just before so that the price is no obstacle.
            if (world.heroes.Count < 5 && sim.GetHeroesAvailableToBuy() is [var hero, ..]) sim.TryBuyNewHero(hero);
        }
        // Fight needs both modes, whether or not a reward on the way has opened them.
        foreach (var mode in new[] { GameMode.CRUSADE, GameMode.RIFT }) sim.UnlockGameMode(mode);
    }

    static void Collect(Simulator sim)
    {
        // Comes first, as the purchases below are paid from it. Their results are ignored: a
        // refused one stops nothing and only leaves the save poorer.
        foreach (var currency in new[] { sim.credits, sim.scraps, sim.tokens, sim.mythstones, sim.aeons, sim.candies }) currency.Increment(1e9);
        foreach (var pack in sim.chests.lootpacks)
            for (var i = 0; i < 12; i++) sim.chests.TryOpenLootpack(pack);
        foreach (var rune in sim.runes.allRunes.Take(30))
        {
            // A rune is added before it is used, so that it is owned by then.
            sim.runes.AddRune(rune);
            sim.runes.TryUseRune(rune);
        }
        foreach (var skin in sim.allSkins.Take(60)) sim.AddBoughtSkin(skin);
        foreach (var hero in sim.allHeroes) sim.TryEvolveHero(hero.id);
        foreach (var charm in sim.charms.allCharmEffects.Keys) sim.charms.AddCharmCard(charm, 30);
        for (var i = 0; i < 12; i++) sim.artifactsManager.TryCraftNewArtifact(sim);
        for (var i = 0; i < 4; i++) sim.artifactsManager.TryCraftNewMythicalArtifact(sim);
        // Runs after all crafting, so the new artifacts are upgraded too.
        foreach (var artifact in sim.artifactsManager.Artifacts) sim.artifactsManager.TryToUpgrade(artifact, 30, sim);
        (sim.trinkets.numTrinketSlots, sim.trinkets.numTrinketPacks) = (12, 9);
        for (var i = 0; i < 8; i++) sim.trinkets.TryOpenTrinketPack(sim.offers.shopPackTrinket, false);
        foreach (var (i, trinket) in sim.trinkets.allTrinkets.Index())
        {
            sim.trinkets.TryUpgradeTrinket(trinket, 0);
            // The first five trinkets go to the first five heroes, number 5 is only upgraded, and
            // later ones are pinned. This brings worn, loose and pinned trinkets into one save.
            if (i < 5) sim.trinkets.TryEquipUnequipTrinket(trinket, sim.allHeroes[i]);
            if (i > 5) sim.trinkets.TryPinTrinket(trinket);
        }
        sim.mines.UnlockMineToken();
        sim.mines.UnlockMineScrap();
        sim.charms.OpenSmallCharmPack();
        sim.merchant.TryBuyMerchantItem(0, 2, false);
        foreach (var item in sim.allWorlds.SelectMany(world => world.merchantItems)) item.AddNumInInventory(2);
    }

    /// <summary>Three battles at once, the last of them a cursed rift in which charms were chosen.</summary>
    static void Fight(Simulator sim)
    {
        sim.TrySetupChallenge(GameMode.CRUSADE, sim.allTotems[2], [.. sim.GetAvailableHeroes().Take(sim.worldCrusade.activeChallenge.numHeroesMax)]);
        // Index and curses are set before the rifts are added, and the first of these then
        // replaces the active challenge, whose hero limit decides the size of the team.
        sim.rifts.riftDiscoveryIndex = 5;
        sim.rifts.currentCurses.AddRange([CurseIds.MoltenGold, CurseIds.DezZeal, CurseIds.GhostlyHeroes]);
        for (var i = 0; i < 3; i++) sim.rifts.AddCursedRift(i, i + 1);
        var rift = sim.worldRift.activeChallenge = sim.worldRift.cursedChallenges[0];
        sim.TrySetupChallenge(GameMode.RIFT, sim.allTotems[1], [.. sim.GetAvailableHeroes().Take(rift.numHeroesMax)]);
        // The adventure comes last, so it is the active mode when the save is made.
        foreach (var mode in new[] { GameMode.RIFT, GameMode.CRUSADE, GameMode.STANDARD })
        {
            sim.SwitchGameMode(mode);
            sim.activeWorld.gold.Increment(1e9);
            // 400 steps of 0.1 s are 40 s of battle in each mode. Upgrades go round the hero
            // positions 0 to 4.
            for (var time = 0; time < 400; time++)
            {
                sim.activeWorld.TryUpgradeHeroWithIndex(time % 5);
                sim.activeWorld.TryUpgradeTotem();
                // The two numbers run through -1 to 1 and 0 to 4. All 15 pairs come up within 15
                // steps and so four times in 60; step 7, for example, gives 0 and 2.
                if (time < 60)
                    foreach (var hero in sim.activeWorld.heroes) sim.activeWorld.TryUpgradeSkill(hero, time % 3 - 1, time / 3 % 5);
                // Only while a charm choice is waiting in the rift: the options are picked first,
                // and then the one at index 0 is claimed.
                if (mode == GameMode.RIFT && rift is ChallengeRift { draft: { numCharmSelection: > 0 } draft })
                {
                    draft.TryToPickNextCharmEffects();
                    draft.TryToClaimCharm(0);
                }
                sim.Update(0.1f, null);
                sim.ClearSounds();
            }
        }
    }

    /// <summary>What nobody has all at once.</summary>
    static void AddRarities(SaveData save)
    {
        // An assignment replaces whatever the played game had put into that field; nothing is
        // merged.
        save.artifacts = [new() { effectTypes = [36], amounts = [3] }, new() { effectTypes = [1, 2], amounts = [0.5, 2] }];
        save.artifactForcedDisableds = [0];
        save.lastPrestigeRun = new PrestigeRunStat(10, 20, 30, true);
        (save.numPrestiges, save.maxStagePrestigedAt) = (4, 800);
        (save.cardPackCounters, save.lastFiveOpenedCharms) = ([0, 3, 9], [101, 205, 101]);
        (save.completedQOUs, save.failedQOUs, save.newStats, save.iapsMade) = ([10], [11], [170, 180], [0, 2]);
        (save.daily, save.dailyProgress) = (9, 55);
        save.allPlayfabIds = ["first", "second"];
        (save.earnedBadges, save.notificationDismissedBadges) = ([1, 3], [2]);
        save.disassembledTrinketEffects = new() { [4] = 2 };
        save.announcedOffersTimes = [new(OfferId.RUNE_PACK, now)];
        save.rewardsToGive = [new() { title = "Hello", amountTrinketBoxes = 3 }];
        save.christmasOffersBundlePurchasesLeft = [[1], [2, 3]];
        // The end times are ticks one day after the fixed time, so these offers are still running
        // when the save is loaded.
        save.specialOfferBoard = new()
        {
            previousStandardOffer = 2, standardOffer = new() { offerPack = 3, offerEndTime = now.AddDays(1).Ticks }, previousReAppearOffer = 9,
            reAppearingUniqueOffer = new() { offerPack = 10, offerEndTime = now.AddDays(1).Ticks },
            uniqueOffers = [new() { offerPack = 8, offerEndTime = now.AddDays(1).Ticks }],
        };
        save.halloweenFlashOfferBundle = new() { offers = [new() { type = FlashOffer.Type.SCRAP, isHalloween = true }], hasSeen = true };
        save.secondAnniversaryFlashOfferBundle = new()
        {
            offers = [new() { type = FlashOffer.Type.SCRAP, costType = FlashOffer.CostType.FREE, isAnniverary = true }],
        };
        // This changes an entry that the generated save must already hold, whereas the next line
        // sets its entry whether or not there was one.
        save.worldMerchantUseStates["STANDARD"].shieldTimeLeft = 30;
        save.worldsOfflineGold["STANDARD"] = 1e12;
        // Saved as if the game had ended during an ad, with its reward still to come.
        save.wasWatchingAd = true;
        (save.adRewardCurrencyType, save.adRewardAmount) = (4, 50);
    }
}
