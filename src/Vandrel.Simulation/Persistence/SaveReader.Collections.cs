/*
 * Restores collections, unlocks, equipment, trinkets, quests, rifts, offers and event flags from
 * the save into the simulation. Entries are mostly handled one at a time through Each, whose
 * second callback copies a refused entry into the unknown save, while single values go through Try
 * and keep their default when conversion fails. Numbers are bounded on the way in. The order of
 * calls matters: rift progress reads which unlocks are collected, and evolve skins need the bought
 * skins and the heroes' evolve levels. Some methods also correct the save object itself before
 * converting from it.
 */
namespace Vandrel.Simulation;

/// <summary>What the player owns and has seen, and what the game offers.</summary>
sealed partial class SaveReader
{
    void ReadEnchantments()
    {
        // Levels count from 0, so a charm with a maxLevel of 10 accepts 0 to 9. Negative
        // duplicates become 0.
        Each(save.charmStatus, entry =>
        {
            var charm = sim.charms.allCharmEffects[entry.Key];
            (charm.level, charm.unspendDuplicates) = (Math.Clamp(entry.Value.lvl, 0, charm.BaseData.maxLevel - 1), Math.Max(0, entry.Value.usdupe));
        }, entry => unknown.charmStatus[entry.Key] = entry.Value);
        Each(save.newLabelledCharms, id => sim.charms.allCharmEffects[id].isNew = true);
        // Without a list the curses keep the marks they have. With one, even an empty one, each
        // curse is set by it, so those not named lose their mark.
        if (save.newLabelledCurses == null) return;
        foreach (var curse in sim.rifts.allCurseEffects.Values) curse.isNew = save.newLabelledCurses.Contains(curse.id);
    }

    /// <summary>Rewards aren't given again; what they changed and no other field holds is worked out from them.</summary>
    void ReadUnlocks()
    {
        // A lookup accepts repeated ids and gives an empty group for an unknown one, where a
        // dictionary would throw. Worlds come first, so their unlock wins over an old one with the
        // same id.
        var unlocks = sim.allWorlds.SelectMany(world => world.unlocks).Concat(sim.oldUnlocks).ToLookup(unlock => unlock.id);
        // Starts from zero because the slots are summed up again from the collected unlocks below.
        sim.trinkets.numTrinketSlots = 0;
        foreach (var id in save.collectedUnlockIds)
        {
            if (unlocks[id].FirstOrDefault() is not { } unlock)
            {
                // Logged and kept aside, so an id that isn't known here is neither lost nor able
                // to stop the rest.
                sim.outbox.log.Add($"Left out of the save: no unlock {id}");
                unknown.collectedUnlockIds.Add(id);
                continue;
            }
            // Only the flag is set. ReadRiftProgress later relies on the flags of the rifts'
            // unlocks to find how far discovery has come.
            unlock.isCollected = true;
            // Slot rewards are recognised by their type, but the merchant item by the unlock's id,
            // and only if the reward isn't one of the slot kinds.
            if (unlock.reward is UnlockRewardMythicalArtifactSlot mythical) sim.artifactsManager.NumArtifactSlotsMythical += mythical.numSlotsToUnlock;
            else if (unlock.reward is UnlockRewardTrinketSlots slots) sim.trinkets.numTrinketSlots += slots.numSlotsToUnlock;
            else if (id == UnlockIds.RIFT_REWARD_036) sim.merchant.GetMerchantItemWithId(MerchantItemIds.PICK_RANDOM_CHARMS).level = 0;
            // The state of a time challenge is derived from its unlock: once that is collected,
            // the challenge must have been won.
            if (unlock.GetTimeChallengeIfExists() is { } challenge) challenge.state = Challenge.State.WON;
        }
    }

    void ReadArtifacts()
    {
        // Both lists are filled first and handed over together in LoadState, after the refused
        // artifacts have been sorted out.
        List<OldArtifact> oldArtifacts = [];
        List<Artifact> artifacts = [];
        Each(save.artifacts.Index(), entry =>
        {
            var artifact = SaveLoadManager.ConvertArtifact(entry.Item);
            // The disabled list names positions in the save, so the index has to count refused
            // artifacts too.
            artifact.forcedDisable = save.artifactForcedDisableds.Contains(entry.Index);
            oldArtifacts.Add(artifact);
        }, entry =>
        {
            // The position is translated to the unknown list. Its Count is the place the artifact
            // is about to take, so this has to run before the Add: if the artifact at 5 is the
            // first one refused, it is noted as 0.
            if (save.artifactForcedDisableds.Contains(entry.Index)) unknown.artifactForcedDisableds.Add(unknown.artifacts.Count);
            unknown.artifacts.Add(entry.Item);
        });
        // Throwing for an invalid artifact leads it down the same path as one that can't be read,
        // into the unknown list.
        Each(save.artifactList, artifact =>
            artifacts.Add(artifact.IsValid() ? artifact : throw new InvalidDataException($"No artifact of kind {artifact.CommonEffectId}")),
            artifact => unknown.artifactList.Add(artifact));
        sim.artifactsManager.LoadState(artifacts, oldArtifacts, save.numArtifactSlots);
        sim.artifactMultiUpgradeIndex = Math.Clamp(save.artifactMultiUpgradeIndex, 0, (int)UpgradeSift.Max);
        // Comes after LoadState, so that the total is worked out with the artifacts in place.
        sim.UpdateUniversalTotalBonus();
    }

    void ReadEquipment()
    {
        // The gear is looked up by its key and its level brought within 0 and NUM_LEVELS - 1.
        Each(save.boughtGearLevels, gear => sim.boughtGears.Add(new Gear(sim.GetGearData(gear.Key), Math.Clamp(gear.Value, 0, GearData.NUM_LEVELS - 1))),
            gear => unknown.boughtGearLevels[gear.Key] = gear.Value);
        Each(save.boughtRunes, id => sim.runes.boughtRunes.Add(sim.runes.GetRune(id)), id => unknown.boughtRunes.Add(id));
        // Each worn rune has to belong to the entry it is listed under and pass CanUseRune. The
        // check runs before each Add, so runes listed earlier get in first; one that fails is
        // simply not worn.
        Each(save.wornRunes, worn => Each(worn.Value, id =>
        {
            if (sim.runes.GetRune(id) is var rune && rune.belongsTo.id == worn.Key && sim.runes.CanUseRune(rune)) sim.runes.wornRunes[worn.Key].Add(rune);
        }));
        // A null list is treated as empty here, but ReadEvolveSkins still tells the two apart. The
        // unknown list is only created when something goes into it, so it stays null otherwise.
        Each(save.boughtHeroSkins ?? [], id => sim.AddBoughtSkin(sim.GetSkinData(id)), id => (unknown.boughtHeroSkins ??= []).Add(id));
        if (save.isSkinsEverClicked) sim.OnSkinsOpened();
        Each(save.newHeroSkins, id =>
        {
            var skin = sim.GetSkinData(id);
            // Only a look takes the mark away.
            if (skin.isNew) sim.OnSkinsOpened();
            skin.isNew = false;
        }, id => unknown.newHeroSkins.Add(id));
    }

    /// <summary>Looks that evolving gives, also to saves from before there were any.</summary>
    void ReadEvolveSkins()
    {
        foreach (var skin in sim.allSkins)
        {
            // Skips skins that are unlocked in another way, those the hero's evolve level doesn't
            // reach yet, and those already owned. The bought skins must have been read before, or
            // they would be added twice.
            if (skin.unlockType != SkinData.UnlockType.HERO_EVOLVE_LEVEL || !skin.CanAfford(skin.belongsTo.evolveLevel) || sim.IsSkinBought(skin)) continue;
            sim.AddBoughtSkin(skin);
            // Without any saved skin list the player didn't just earn these, so they aren't
            // announced as new.
            if (save.boughtHeroSkins == null) skin.isNew = false;
        }
    }

    void ReadTrinkets()
    {
        // Others name a trinket by its place in the save.
        Dictionary<int, Trinket> places = [];
        // The key is the position in the save, not in allTrinkets. If the trinket at 1 is refused,
        // the one at 2 moves up to allTrinkets[1] but is still found under 2.
        Each(save.trinkets.Index(), entry =>
        {
            var trinket = SaveLoadManager.ConvertTrinket(entry.Item);
            // Done before the trinket is listed, so nothing meets it with the surplus still in.
            sim.trinkets.TakeOutSurplus(trinket);
            places.Add(entry.Index, trinket);
            sim.trinkets.allTrinkets.Add(trinket);
        }, entry => unknown.trinkets.Add(entry.Item));
        // Owning a trinket now proves having owned one, whatever the flag says.
        sim.trinkets.hasEverOwnedATrinket = save.hasEverOwnedATrinket || sim.trinkets.allTrinkets.Count > 0;
        // Three cases: an effect that can't be found is kept aside with its count as saved, one
        // that is found but not in TrinketEffects.all is dropped, and the rest is added up. Adding
        // matters because several saved names may lead to the same kind: 2 and 3 give 5.
        foreach (var (effect, count) in save.disassembledTrinketEffects)
            if (TrinketEffects.Find(effect) is not { } kind) unknown.disassembledTrinketEffects[effect] = count;
            else if (TrinketEffects.all.Contains(kind))
                sim.trinkets.disassembledTinketEffects[kind.id] = sim.trinkets.disassembledTinketEffects.GetValueOrDefault(kind.id) + Math.Max(0, count);
        // Needs both the owned trinkets and the disassembled effects, so it follows them.
        sim.trinkets.TryRevealAllTrinketEffects();
        // A count of zero or less is replaced by the number of trinkets owned, the least that must
        // have been obtained.
        sim.trinkets.numTrinketsObtained = save.numTrinketsObtained > 0 ? Count(save.numTrinketsObtained) : sim.trinkets.allTrinkets.Count;
        foreach (var hero in sim.allHeroes)
        {
            // Positions start at 0, so the default of -1 never matches and a hero without an entry
            // gets nothing. If two heroes name the same trinket, the first in allHeroes gets it.
            if (places.TryGetValue(save.heroTrinkets.GetValueOrDefault(hero.id, -1), out var trinket) && sim.trinkets.GetHeroWithTrinket(trinket) == null)
                hero.trinket = trinket;
            hero.trinketEquipTimer = Math.Clamp(save.heroTrinketTimers.GetValueOrDefault(hero.id), 0, TrinketBag.TRINKET_EQUIP_PAUSE);
        }
        // Repeated places are pinned once, and places whose trinket was refused are passed over.
        sim.trinkets.trinketsPinned.AddRange(save.trinketsPinned.Distinct().Where(places.ContainsKey).Select(place => places[place]));
        sim.trinkets.hasTrinketSmith = save.trinketSmith;
        sim.trinkets.usedTrinketExploit = save.usedTrinketExploit;
        sim.trinkets.numTrinketPacks = Count(save.numTrinketPacks, ITEMS_MAX);
        sim.trinkets.numUnseenTrinketPacks = Count(save.numUnseenTrinketPacks, ITEMS_MAX);
        sim.charms.numSmallCharmPacks = Count(save.numCharmPacks, ITEMS_MAX);
        // An unknown sorting type throws inside Try, so the sorting stays as it was.
        Try(() => sim.trinkets.trinketSortType = SaveLoadManager.ConvertTrinketSortType(save.trinketSortingType));
        sim.trinkets.isTrinketSortingDescending = save.isTrinketSortingDescending;
        sim.trinkets.isTrinketSortingShowing = save.isTrinketSortingShowing;
        Try(() => sim.charms.charmSortType = SaveLoadManager.ConvertCharmSortType(save.cst));
        sim.charms.isCharmSortingDescending = save.icsd;
        sim.charms.isCharmSortingShowing = save.isCharSS;
    }

    void ReadQuests()
    {
        Each(save.achiColls, entry =>
        {
            var id = SaveLoadManager.ConvertAchievementId(entry.Key);
            // A code without an achievement goes to the unknown save through the callback below; a
            // known id that isn't tracked as collectable is passed over.
            if (sim.achievements.achievementCollecteds.ContainsKey(id)) sim.achievements.achievementCollecteds[id] = entry.Value;
        }, entry => unknown.achiColls[entry.Key] = entry.Value);
        sim.newStats.AddRange(save.newStats);
        Each(save.notificationDismissedBadges, id => sim.badges.GetBadgeWithId((BadgeId)id).DimissNotification(),
            id => unknown.notificationDismissedBadges.Add(id));
        Each(save.earnedBadges, id => sim.badges.GetBadgeWithId((BadgeId)id).LoadState(true, true), id => unknown.earnedBadges.Add(id));

        // Writes the corrected ticks back into the save records, because SetMine and
        // ConvertQuestOfUpdate build a DateTime straight from them.
        foreach (var mine in new[] { save.mineToken, save.mineScrap }) mine.time = Date(mine.time).Ticks;
        save.qou.startTime = Date(save.qou.startTime).Ticks;
        Try(() => SaveLoadManager.SetMine(sim.mines.mineToken, save.mineToken));
        Try(() => SaveLoadManager.SetMine(sim.mines.mineScrap, save.mineScrap));
        // Whoever has earned a mine has it, whatever became of its own entry.
        sim.mines.mineToken.unlocked |= save.collectedUnlockIds.Contains(UnlockIds.MINE_TOKEN);
        // Has to follow SetMine, which overwrites the flag. The |= can only open a mine, never
        // close one.
        sim.mines.mineScrap.unlocked |= save.collectedUnlockIds.Contains(UnlockIds.MINE_SCRAP);

        sim.quests.dailyQuest = SaveLoadManager.ConvertDailyQuest(save.daily);
        // Candies no longer drop, so such a quest counts as done.
        if (sim.quests.dailyQuest is { } quest) quest.progress = quest.isCandyQuest ? quest.goal : Math.Clamp(save.dailyProgress, 0, quest.goal);
        sim.quests.lastDailyQuest = save.lastDaily;
        sim.quests.dailySkipCount = Count(save.dailySkip);
        sim.quests.dailyQuestsAppearedCount = Count(save.dailyQuestsAppearedCount);
        sim.quests.dailyQuestCollectedTime = Date(save.dailyTime, DateTime.MaxValue);
        sim.quests.numCandyQuestCompleted = Count(save.numCandyQuest);
        sim.quests.numCandyQuestAnniversaryCompleted = Count(save.numCandyAnQuest);
        sim.rifts.riftRestRewardCollectedTime = Date(save.riftTime, DateTime.MaxValue);
        sim.prestigeRunTimer = Life(save.prestigeRunTime);
        // Copies the run with its numbers bounded and leaves the saved one untouched. No run stays
        // null.
        sim.lastPrestigeRunstats = save.lastPrestigeRun is { } run ? run with { playTime = Life(run.playTime), mythStones = Amount(run.mythStones),
            stage = Count(run.stage, STAGE_MAX) } : null;
        sim.rifts.riftQuestDustCollected = Amount(save.riftQuestDustCollected);
        sim.rifts.hasRiftQuest = save.hasRiftQuest;
        Try(() => sim.quests.questOfUpdate = SaveLoadManager.ConvertQuestOfUpdate(save.qou));
        sim.quests.completedQuestOfUpdates.AddRange(save.completedQOUs);
        sim.quests.failedQuestOfUpdates.AddRange(save.failedQOUs);
    }

    /// <summary>Counters from before they were counted are raised to what the player must have done.</summary>
    void ReadRiftProgress()
    {
        // The chance grows with a power of the counter, which must stay finite.
        sim.charms.notOpenedCounters.AddRange(save.cardPackCounters.Select(draws => Math.Clamp(draws, 0, 200)));
        // If an available charm needs 12 packs and the counter says 3, the result is 12. The
        // appended counter also keeps Max from failing when no charm is available.
        sim.charms.numSmallCharmPacksOpened = sim.charms.GetAvailableCharms().Select(charm => charm.GetNumPacksRequired())
            .Append(Count(save.numCharmPacksOpened)).Max();
        // Only the newest five are taken, oldest first, so the queue drops them in the right
        // order.
        foreach (var id in save.lastFiveOpenedCharms.TakeLast(5)) sim.charms.lastFiveOpenedCharms.Enqueue(id);

        var world = sim.worldRift;
        var rifts = world.allChallenges.ConvertAll(challenge => (ChallengeRift)challenge);
        // A missing, zero or negative record becomes infinity, which stands for never finished and
        // loses to any real time.
        foreach (var rift in rifts)
            rift.finishingRecord = save.riftRecords.GetValueOrDefault(rift.id) is > 0 and var record ? Life(record) : double.PositiveInfinity;
        // Older games kept a first record only once its reward was collected, which the victory page still waits for.
        if (world.activeChallenge is ChallengeRift { state: Challenge.State.WON, finishingRecord: double.PositiveInfinity } won)
            won.finishingRecord = won.timeCounter;
        // The furthest of the saved index and the rifts whose unlock is collected: a saved 2 with
        // a collected rift at 4 gives 4. ReadUnlocks must have set the flags before.
        sim.rifts.riftDiscoveryIndex = rifts.Where(rift => rift.unlock is { isCollected: true }).Select(rift => rift.discoveryIndex)
            .Append(Math.Clamp(save.riftDiscoveryIndex, 0, sim.rifts.maxRiftDiscoveryIndex)).Max();
        // Being past index 0 without any counted quest means at least one was completed, so the
        // counter becomes 1.
        sim.rifts.numRiftQuestsCompleted = save.numRiftQuestsCompleted == 0 && sim.rifts.riftDiscoveryIndex > 0 ? 1 : Count(save.numRiftQuestsCompleted);
        sim.rifts.lastAddedCurseChallengeTime = Date(save.timeLastAddedCursedRift);

        var discovered = sim.rifts.GetDiscoveredRiftCount();
        // Gates 0 to discovered - 1 can be selected; anything else falls back to the first.
        sim.rifts.lastSelectedRegularGateIndex = save.lastSelectedRegularGateIndex is >= 0 and var gate && gate < discovered ? gate : 0;
        // The normal way out: the active rift lies within the discovered ones and stays. What
        // follows only deals with one beyond them.
        if (world.allChallenges.IndexOf(world.activeChallenge) < discovered) return;
        // It must have come from a version with other rifts.
        world.activeChallenge.Reset();
        // The old challenge is reset before it is replaced, and the world only afterwards, so that
        // ResetPrestige already works with the first rift.
        world.activeChallenge = rifts[0];
        world.ResetPrestige();
        // The run in the rift is gone, so a player who was in it is sent to the standard mode.
        if (sim.currentGameMode == GameMode.RIFT) sim.SwitchGameMode(GameMode.STANDARD);
    }

    void ReadOffers()
    {
        foreach (var (network, status) in save.socialRewardsStatus) sim.socialRewardsStatus[network] = status;
        sim.lastNewsTimestam = save.lastNewsTimestam;
        foreach (var (pack, count) in save.lootpacksOpenedCount) sim.chests.lootpacksOpenedCount[pack] = Count(count, ITEMS_MAX);
        sim.chests.amountLootPacksOpenedForHint = Count(save.amountLootpacksOpenedForHint);
        sim.offers.numOffersAppeared = Count(save.offersAppearedCount);
        SaveLoadManager.LoadShopPacks(sim, save);
        ReadSpecialOfferBoard();
        sim.offers.announcedOffersTimes.AddRange(save.announcedOffersTimes);
        // A bundle without a day makes way for a new one.
        if (save.flashOfferBundle is { } flash) flash.timeCreated = Date(flash.timeCreated).Ticks;
        // Bad offers are taken out of the save's own lists before the bundles are converted, so
        // one of them can't cost the player the whole bundle. Missing bundles are null and
        // skipped.
        foreach (var offers in new[] { save.flashOfferBundle?.offers, save.flashOfferBundle?.adventureOffers, save.halloweenFlashOfferBundle?.offers,
            save.secondAnniversaryFlashOfferBundle?.offers })
            offers?.RemoveAll(offer => !Try(() => sim.offers.CheckFlashOffer(offer)));
        // Each bundle has a Try of its own, so a failure in one leaves the other two unaffected.
        Try(() => sim.offers.flashOfferBundle = SaveLoadManager.ConvertFlashOfferBundle(save.flashOfferBundle, sim));
        Try(() => sim.offers.lastHalloweenOffers = SaveLoadManager.ConvertServerSideFlashOfferBundle(save.halloweenFlashOfferBundle));
        Try(() => sim.offers.lastAnniversaryOffers = SaveLoadManager.ConvertServerSideFlashOfferBundle(save.secondAnniversaryFlashOfferBundle));
        sim.offers.christmasOfferBundle.InitTreeState(save.christmasOffersBundlePurchasesLeft);
        // Null entries and rewards without content are left out.
        sim.rewardsToGive.AddRange(save.rewardsToGive.Where(static reward => reward?.HasReward() == true));
        sim.rewardBeingClaimed = save.rewardBeingClaimed;
    }

    /// <summary>A pack that this version doesn't know leaves its place empty, and the next one comes.</summary>
    void ReadSpecialOfferBoard()
    {
        // Without a saved board the one in the simulation stays as it is.
        if (save.specialOfferBoard is not { } record) return;
        var board = sim.offers.specialOfferBoard;
        board.previousStandardOffer = Pack(record.previousStandardOffer);
        board.previousReAppearOffer = Pack(record.previousReAppearOffer);
        board.standardOffer = Keeper(record.standardOffer);
        board.reAppearingUniqueOffer = Keeper(record.reAppearingUniqueOffer);
        // Keepers that aren't alive are dropped, and a pack that occurs twice keeps its first
        // keeper.
        board.uniqueOffers.AddRange(record.uniqueOffers.Select(Keeper).Where(static keeper => keeper.IsAlive).DistinctBy(static keeper => keeper.offerPack));
        (board.hasAllSeen, board.hasAllSeenOutOfShop) = (record.hasAllSeen, record.hasAllSeenOutOfShop);

        // A missing keeper becomes an empty one, so the board's places are never null.
        SpecialOfferKeeper Keeper(SpecialOfferKeeperSeralizable? keeper) => keeper == null ? new() : new()
        {
            nextOfferApperTime = Date(keeper.nextOfferApperTime), offerEndTime = Date(keeper.offerEndTime), offerPack = Pack(keeper.offerPack),
        };

        // The result leaves the lambda through the local variable. If conversion throws, Try
        // absorbs it and null remains, which means an empty place.
        ShopPackOffer? Pack(int code)
        {
            ShopPackOffer? pack = null;
            Try(() => pack = SaveLoadManager.ConvertShopPack(code, sim));
            return pack;
        }
    }

    void ReadEvents()
    {
        // Flags can't be out of range and are copied directly; counters go through Count and the
        // date through Date.
        sim.feasts.christmasEventAlreadyDisabled = save.christmasEventAlreadyDisabled;
        sim.feasts.candyDropAlreadyDisabled = save.candyDropAlreadyDisabled;
        sim.feasts.lastFreeCandyTreatClaimedDate = Date(save.lastFreeCandyTreatClaimedDate);
        sim.feasts.christmasEventPopupsShown = Count(save.christmasEventPopupsShown);
        sim.feasts.christmasTreatVideosWatchedSinceLastReset = Count(save.christmasTreatVideosWatchedSinceLastReset);
        sim.feasts.christmasCandyCappedVideoNotificationSeen = save.christmasCandyCappedVideoNotificationSeen;
        sim.feasts.christmasFreeCandyNotificationSeen = save.christmasFreeCandyNotificationSeen;
        sim.feasts.christmasEventForbidden = save.christmasEventForbidden;
        sim.isCataclysmSurviver = save.cataclysmSurviver;
        sim.isStageRearrangeSurviver = save.stageRearrangeSurviver;
        sim.numPrestigesSinceCataclysm = Count(save.numPrestigesSinceCataclysm);
        sim.feasts.prestigedDuringSecondAnniversaryEvent = save.prestigedDuringSecondAnniversaryEvent;
        sim.feasts.secondAnniversaryEventAlreadyDisabled = save.secondAnniversaryEventAlreadyDisabled;
        sim.maxStageReachedInCurrentAdventure = save.reachedMaxStageInCurrentAdventure;
        sim.timeChallengesLostCount = Count(save.timeChallengesLostCount);
    }
}
