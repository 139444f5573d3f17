/*
 * Checks that a game loaded from text is the game that was saved, and that wrong or damaged values
 * do not stop it. A long played game is built once and shared; tests write it to text and load
 * copies, so the shared one is never advanced by them. GetFullSave adds to that text what play
 * alone does not bring about. Some tests compare whole texts after a second save, others play the
 * loaded game on or look at single values that had to be corrected.
 */
using System.Text.Json;

namespace Vandrel.Simulation.Tests;

public sealed class SaveReaderTests
{
    static readonly DateTime day = new(2026, 2, 1);

    /// <summary>An evening's work: far in the adventure, with gear, runes and looks from chests.</summary>
    static readonly Lazy<TestGame> late = new(static () =>
    {
        // Lazy runs this once and keeps its result, even a failure: if the assertion below fails,
        // each test that asks for this game fails with it.
        var game = TestGame.New();
        // Play counts seconds, so each turn is ten minutes. The loop ends at stage 60 or after ten
        // hours of game time, whichever comes first.
        for (var minutes = 0; minutes < 600 && game.sim.worldStandard.GetStageNumber() < 60; minutes += 10) game.Play(600);
        Assert.True(game.sim.worldStandard.GetStageNumber() >= 60, game.GetResult());
        game.sim.credits.Increment(10_000);
        for (var i = 0; i < 20; i++) game.sim.chests.TryOpenLootpack(game.sim.chests.lootpacks[2]);
        foreach (var rune in game.sim.runes.allRunes) game.sim.runes.TryUseRune(rune);
        // A last minute of play lets the new gear and runes take effect before anything is saved.
        game.Play(60);
        return game;
    });

    /// <summary>What no evening brings together.</summary>
    static string GetFullSave()
    {
        // Going through text gives a record of its own, so the edits below do not reach the shared
        // game.
        var save = SaveText.Parse(SaveText.Write(late.Value.sim));
        save.artifacts = [new() { effectTypes = [36], amounts = [3] }, new() { effectTypes = [1, 2], amounts = [0.5, 2] }];
        save.artifactForcedDisableds = [0];
        save.artifactList = [new() { Level = 7, CommonEffectId = 3, UniqueEffectsIds = [101, 102] }];
        save.achievements[31] = true;
        save.lastPrestigeRun = new PrestigeRunStat(10, 20, 30, true);
        // Larger than an int can hold, so unlock ids must stay long on the whole way through. This
        // entry, like the odd gear, skin and charm ids below, has to be written again just as it
        // was read.
        save.collectedUnlockIds.Add(4_000_000_000);
        save.boughtGearLevels["gear.NOBODY.1"] = 4;
        save.boughtHeroSkins!.Add(99_999);
        save.trinkets = [new() { effects = [2, 62], levels = [1, 4], bodyColorIndex = 3, bodySpriteIndex = 5, req = 8 },
            new() { effects = [7, 50], levels = [0, 5] }];
        (save.hasEverOwnedATrinket, save.numTrinketsObtained) = (true, 5);
        (save.heroTrinkets, save.heroTrinketTimers, save.trinketsPinned) = (new() { ["HORATIO"] = 1 }, new() { ["THOUR"] = 2.5f }, [1, 0]);
        (save.heroHealthRatios["HORATIO"], save.heroTillReviveTimes["HORATIO"]) = (0, 10);
        save.disassembledTrinketEffects = new() { [4] = 2 };
        save.charmStatus = new() { [101] = new() { lvl = 3, usdupe = 7 }, [999] = new() { lvl = 1 } };
        (save.newLabelledCharms, save.newLabelledCurses) = ([101], [1003, 1005]);
        (save.cardPackCounters, save.lastFiveOpenedCharms, save.currentCurses) = ([0, 3, 9], [101, 205, 101], [1002]);
        (save.completedQOUs, save.failedQOUs, save.newStats, save.iapsMade) = ([10], [11], [170, 180], [0, 2]);
        save.daily = 9;
        save.dailyProgress = 55;
        save.allPlayfabIds = ["first", "second"];
        (save.earnedBadges, save.notificationDismissedBadges, save.cursedIds, save.cursedLevs) = ([0, 1, 3], [2], [30], [4]);
        save.announcedOffersTimes = [new(OfferId.RUNE_PACK, day)];
        save.rewardsToGive = [new() { title = "Hello", amountTrinketBoxes = 3 }];
        // The shape is taken from the bundle itself so that the rows fit. The first row has
        // nothing left to buy, the others one of each.
        save.christmasOffersBundlePurchasesLeft = [.. new CalendarTreeOfferBundle().tree.Select(static (row, i) => row.Select(_ => i == 0 ? 0 : 1).ToList())];
        save.socialRewardsStatus[SocialRewards.Network.Twitter].pendingReward = true;
        save.specialOfferBoard!.uniqueOffers = [new() { offerPack = 8, offerEndTime = day.Ticks }];
        save.halloweenFlashOfferBundle = new() { offers = [new() { type = FlashOffer.Type.SCRAP, tier = 2 }], hasSeen = true };
        save.worldMerchantUseStates["STANDARD"].shieldTimeLeft = 30;
        save.worldsOfflineGold["STANDARD"] = 1e12;
        save.wasWatchingAd = true;
        (save.adRewardCurrencyType, save.adRewardAmount) = (4, 50);
        // A key that SaveData has no field for. It must come back letter by letter, and 3.50 must
        // not become 3.5, since the texts are compared as they stand.
        save.foreign["pets"] = JsonElement.Parse("""{"goat":{"name":"Ute","age":3.50}}""");
        return SaveText.Write(save);
    }

    [Theory]
    [InlineData("fresh")]
    [InlineData("late")]
    [InlineData("full")]
    public void Save_load_save_gives_the_same_text(string kind)
    {
        // The played game's own host goes with its save, so the clock at loading agrees with the
        // times stored in it. The fresh game has no such times and gets a fixed day.
        var host = kind == "fresh" ? new RestingHost(day, new TitleData()) : late.Value.host;
        var fresh = new Simulator(host, new Profile());
        if (kind == "fresh") fresh.InitZero();
        var text = kind == "fresh" ? SaveText.Write(fresh) : kind == "late" ? SaveText.Write(late.Value.sim) : GetFullSave();
        // An empty profile makes sure that what comes back was carried by the text and not by
        // memory.
        var again = SaveText.Write(SaveText.Read(text, host, new Profile()));
        // The added line breaks change nothing in the result; they only split one very long line,
        // so that a failure points at the field that differs.
        Assert.Equal(text.Replace(",\"", ",\n\""), again.Replace(",\"", ",\n\""));
    }

    /// <summary>Even one whose trinket shortens the wait.</summary>
    [Fact]
    public void The_fallen_wait_as_long_after_a_restart()
    {
        var sim = SaveText.Read(GetFullSave(), late.Value.host, new Profile());
        // An update of zero seconds lets the trinket's effect be worked out without any waiting
        // time going by. The full save leaves HORATIO with no health and 10 seconds to wait, and
        // these 10 must not be shortened a second time.
        sim.Update(0, null);
        Assert.Equal(10, sim.worldStandard.heroes.Single(static hero => hero.GetId() == "HORATIO").GetTillReviveTime(), 0.01);
    }

    [Fact]
    public void A_loaded_game_plays_on_like_the_saved_one()
    {
        var (saved, loaded) = (TestGame.New(seed: 3), (TestGame?)null);
        for (var minutes = 0; minutes < 30; minutes++)
        {
            saved.Play(60);
            if (loaded != null) loaded.Play(60);
            // The reload happens once, after the fifteenth minute. From then on both games play
            // the remaining fifteen minutes side by side.
            if (minutes != 14) continue;
            loaded = saved.Reload();
            Assert.Equal(saved.GetResult(), loaded.GetResult());
        }
        // Chance may take the two games different ways after the reload, so they only have to end
        // within 30 waves of each other.
        Assert.InRange(loaded!.adventure.totWave, saved.adventure.totWave - 30, saved.adventure.totWave + 30);
    }

    /// <summary>Nobody buys a pack twice that is sold once, and what stands in the shop still stands there after a restart.</summary>
    [Fact]
    public void Saves_know_every_pack_of_the_shop()
    {
        var game = TestGame.New();
        // Both flags are set on each pack, whether or not it could be bought now, so one that the
        // save does not know shows up as unsold after the reload.
        foreach (var pack in game.sim.offers.shopPacks) pack.isAppeared = pack.isPurchased = true;
        var sim = game.Reload().sim;
        foreach (var pack in sim.offers.shopPacks.Where(static pack => pack.tags != 0))
        {
            var isSoldOnce = !pack.HasTag(ShopPack.Tags.STANDARD);
            Assert.True(!isSoldOnce || pack.isAppeared && pack.isPurchased, $"{pack.id} would be sold again");
            // Packs sold once that are not UNIQUE need only their flags. STANDARD and UNIQUE ones
            // can stand on the offer board, which stores them by code, so their codes must lead
            // back to the same pack.
            if (isSoldOnce && !pack.HasTag(ShopPack.Tags.UNIQUE)) continue;
            Assert.Equal(pack, SaveLoadManager.ConvertShopPack(SaveLoadManager.ConvertShopPack(pack), sim));
        }
    }

    /// <summary>Whether it was running or not: nobody sends a team home for one wrong number.</summary>
    [Fact]
    public void A_team_stays_when_the_state_of_its_run_cannot_be_read()
    {
        var save = SaveText.Parse(SaveText.Write(late.Value.sim));
        // 77 is no known state. Only this number may be lost: the size of the team and the stage
        // must still match the played game.
        save.worldsChallengeStates = new() { ["STANDARD"] = 77 };
        var again = SaveText.Read(SaveText.Write(save), TestGame.New().host, new Profile());
        Assert.Equal(late.Value.sim.worldStandard.heroes.Count, again.worldStandard.heroes.Count);
        Assert.Equal(late.Value.sim.worldStandard.GetStageNumber(), again.worldStandard.GetStageNumber());
    }

    [Fact]
    public void A_timed_run_goes_on_where_it_was()
    {
        var game = TestGame.New();
        var (sim, world) = (game.sim, game.sim.worldCrusade);
        sim.UnlockGameMode(GameMode.CRUSADE);
        // It fills the team with copies of one hero.
        const int place = 25;
        // Winning and collecting the first 25 challenges puts the save in the state that a player
        // would have at index 25.
        foreach (var won in world.allChallenges.Take(place).Cast<ChallengeWithTime>()) (won.state, won.unlock!.isCollected) = (Challenge.State.WON, true);
        sim.profile.stats.EarnReachedAchievements(sim);
        world.activeChallenge = world.allChallenges[place];
        sim.TrySwitchGameMode(GameMode.CRUSADE);
        sim.TrySetupChallenge(GameMode.CRUSADE, null, sim.allHeroes[..1]);
        game.Step(20, isTapping: true);
        // Upgrading only the third copy makes the team uneven, so copies that were swapped or
        // merged on loading would be noticed.
        for (var i = 0; i < 5; i++) sim.activeWorld.TryUpgradeHeroWithIndex(2);

        var again = game.Reload().sim;
        Assert.Equal(SaveText.Write(sim), SaveText.Write(again));
        Assert.Equal((GameMode.CRUSADE, place), (again.currentGameMode, again.activeWorld.GetActiveChallengeIndex()));
        // Copies share one hero, so they are told apart by their distinct id, and their order
        // counts too.
        Assert.Equal(world.heroes.Select(hero => (hero.GetDistinctId(), hero.xp)), again.activeWorld.heroes.Select(hero => (hero.GetDistinctId(), hero.xp)));
        Assert.NotEmpty(again.activeWorld.activeChallenge.enemies);
    }

    /// <summary>Thousands of others are tried by the crash tool, with all screens open.</summary>
    [Fact]
    public void A_value_that_cannot_be_true_costs_itself_at_most()
    {
        // Each value below is broken in its own way, and all of them are loaded together, so one
        // bad field must not hide or spoil the repair of another.
        var save = SaveText.Parse(GetFullSave());
        var hero = save.worldsBoughtHeroes["STANDARD"][0];
        // The ulti is cut to its highest level and -7 is raised to -1, which is below the first
        // level. The second branch is too short, yet its 1 is kept.
        save.heroSkillTreesProgressGained[hero] = new() { ulti = 1_000_000, branches = [[-7, 90], [1]] };
        save.heroSkillCooldowns[hero] = [1e9f, -5];
        save.heroTrinketTimers["THOUR"] = 1e30f;
        save.riftRecords[10] = 1e300;
        save.trinkets[0].bodyColorIndex = -1;
        // No effect 200 is used by the loaded game, but the artifact must still be in the next
        // save, as checked below.
        save.artifacts.Add(new() { effectTypes = [200], amounts = [4] });
        save.artifactList.ForEach(static artifact => artifact.Level = int.MaxValue);
        save.artifactList.Add(new() { Level = int.MaxValue, CommonEffectId = 3, UniqueEffectsIds = [] });
        save.specialOfferBoard!.standardOffer = new() { offerPack = 99, offerEndTime = -1 };
        save.specialOfferBoard.uniqueOffers.Add(new());
        // So close to the last possible date that adding two days would overflow. Loading has to
        // pull the time back to now or earlier.
        save.mineScrap.time = DateTime.MaxValue.AddDays(-1).Ticks;
        save.flashOfferBundle = new()
        {
            timeCreated = late.Value.host.deviceNow.Ticks,
            offers = [new() { charmId = 101 }, new() { charmId = 102, isAnniverary = true }],
            adventureOffers = [new() { type = FlashOffer.Type.SCRAP }, new() { type = FlashOffer.Type.COSTUME, genericIntId = 99_999 },
                new() { type = (FlashOffer.Type)40 }],
        };
        var sim = SaveText.Read(SaveText.Write(save), late.Value.host, new Profile());

        var loaded = sim.worldStandard.heroes[0];
        // The three numbers are the capped ulti, the raised -7 and the surviving 1 of the short
        // branch.
        Assert.Equal((loaded.GetSkillTree().ulti.maxLevel, -1, 1),
            (loaded.GetSkillTreeProgressGained().ulti, loaded.GetSkillTreeProgressGained().branches[0][0], loaded.GetSkillTreeProgressGained().branches[1][0]));
        Assert.All(loaded.GetSkillCooldowns(), static time => Assert.InRange(time, 0, 1000));
        Assert.InRange(sim.GetHeroDataBase("THOUR").trinketEquipTimer, 0, 60);
        Assert.InRange(((ChallengeRift)sim.worldRift.allChallenges[0]).finishingRecord, 0, TimeSpan.MaxValue.TotalSeconds);
        Assert.Equal((0, 2), (sim.trinkets.allTrinkets[0].bodyColorIndex, sim.trinkets.allTrinkets.Count));
        // Looks at a newly generated save rather than at the game, since that is where the unknown
        // artifact has to reappear.
        Assert.Equal([200], SaveLoadManager.GenerateSaveData(sim).artifacts[^1].effectTypes);
        Assert.All(sim.artifactsManager.Artifacts, artifact => Assert.Equal(sim.artifactsManager.GetMaxLevelCap(), artifact.Level));
        Assert.False(sim.offers.specialOfferBoard.standardOffer.IsAlive);
        Assert.Single(sim.offers.specialOfferBoard.uniqueOffers);
        Assert.True(sim.mines.mineScrap.timeCollected <= sim.host.deviceNow);
        Assert.Equal(101, Assert.Single(sim.offers.flashOfferBundle!.offers!).charmId);
        // The unknown costume and type 40 do not shrink the list: three offers remain, and each
        // must have a price that can be worked out.
        Assert.Equal(3, sim.offers.flashOfferBundle.adventureOffers.Count);
        Assert.Equal(FlashOffer.Type.SCRAP, sim.offers.flashOfferBundle.adventureOffers[0].type);
        Assert.All(sim.offers.flashOfferBundle.adventureOffers, offer => Assert.True(sim.offers.GetFlashOfferCost(offer) >= 0));
    }

    [Fact]
    public void A_damaged_save_never_breaks_the_game()
    {
        // Both are fetched before the parallel loop, so the threads share only a string and a
        // time.
        var (text, now) = (GetFullSave(), late.Value.host.deviceNow);
        var numLoaded = 0;
        Parallel.For(0, 1000, seed =>
        {
            // The seed is the loop index, so the same damage is done on each run and a failing
            // case can be repeated.
            var random = new Random(seed);
            var damaged = text;
            for (var wounds = random.Next(1, 4); wounds > 0; wounds--)
            {
                var (at, length) = (random.Next(damaged.Length), random.Next(1, 12));
                // One draw in twelve cuts off the rest, three remove up to 11 characters, and
                // eight flip one of the low seven bits. Flipping the lowest bit turns '1' into
                // '0', which is still valid JSON but a wrong value.
                damaged = random.Next(12) switch
                {
                    0 => damaged[..at],
                    < 4 => damaged.Remove(at, Math.Min(length, damaged.Length - at)),
                    _ => damaged.Remove(at, 1).Insert(at, ((char)(damaged[at] ^ 1 << random.Next(7))).ToString()),
                };
            }
            Simulator sim;
            try
            {
                // Refusing the text with a JsonException is a fair answer. Any other exception,
                // here or while playing and saving below, fails the test.
                sim = SaveText.Read(damaged, new RestingHost(now, new TitleData()), new Profile());
            }
            catch (JsonException)
            {
                return;
            }
            // Seeds run on several threads at once, so a plain increment could lose counts.
            Interlocked.Increment(ref numLoaded);
            // A bad value may do harm only once time passes, so each loaded game plays a minute in
            // steps of a tenth of a second and is then saved.
            for (var time = 0f; time < 60; time += 0.1f)
            {
                sim.Update(0.1f, null);
                sim.ClearSounds();
            }
            SaveText.Write(sim);
        });
        // Guards the test itself: with too few loads hardly any game would be played, and with too
        // many the damage would hardly touch the structure of the text.
        Assert.InRange(numLoaded, 100, 900);
    }
}
