/*
 * Copies the player's possessions, quests, rift progress and offers from the running game into the
 * shared save record, in four steps that SaveWriter.Write calls before it turns to the worlds.
 * Objects are reduced to ids, levels or list positions, or go through a SaveLoadManager converter,
 * and times become ticks. Some collections are assigned as they are, so the record can share them
 * with the game, while others are built anew. Positions count in the order of allTrinkets and
 * OldArtifacts; GenerateSaveData later appends unknown entries behind these, which keeps the
 * positions valid.
 */
namespace Vandrel.Simulation;

/// <summary>What the player owns and has seen, and what the game offers.</summary>
sealed partial class SaveWriter
{
    void WriteCollections()
    {
        save.collectedUnlockIds = sim.GetCollectedUnlockIds();
        save.unlockedHeroIds = sim.unlockedHeroIds;
        save.unlockedTotemIds = sim.unlockedTotemIds;
        save.newHeroIconSelectedHeroIds = sim.newHeroIconSelectedHeroIds;

        var artifacts = sim.artifactsManager;
        save.numArtifactSlots = artifacts.AvailableSlotsCount;
        save.numArtifactSlotsMythical = artifacts.NumArtifactSlotsMythical;
        save.artifactMultiUpgradeIndex = sim.artifactMultiUpgradeIndex;
        // ConvertAll gives a new list, so AddUnknown can append to it without touching the
        // manager's own.
        save.artifactList = artifacts.Artifacts.ConvertAll(artifact => artifact.GetCopy());
        save.artifacts = artifacts.OldArtifacts.ConvertAll(SaveLoadManager.ConvertArtifact);
        // Places count from 0 in OldArtifacts, and ConvertAll kept that order, so place 3 means
        // save.artifacts[3]. Filtering or sorting one of the two without the other would mark the
        // wrong artifact as disabled.
        foreach (var (place, artifact) in artifacts.OldArtifacts.Index())
            if (artifact.forcedDisable) save.artifactForcedDisableds.Add(place);

        // Keyed by id, so of two gears with the same id the later level stands.
        foreach (var gear in sim.boughtGears) save.boughtGearLevels[gear.GetId()] = gear.level;
        save.boughtRunes = [.. sim.runes.boughtRunes.Select(rune => rune.id)];
        save.wornRunes = sim.runes.wornRunes.ToDictionary(ring => ring.Key, ring => ring.Value.Select(rune => rune.id).ToHashSet());
        save.boughtHeroSkins = [.. sim.boughtSkins.Select(skin => skin.id)];
        // The condition is negated: in spite of the field's name, the ids listed are those of
        // skins that are no longer new. A reader has to take a listed skin as seen.
        save.newHeroSkins = [.. sim.allSkins.Where(skin => !skin.isNew).Select(skin => skin.id)];
        save.isSkinsEverClicked = sim.isSkinsEverClicked;

        // Keeps the order of allTrinkets, on which the positions in trinketsPinned and
        // heroTrinkets depend.
        save.trinkets = sim.trinkets.allTrinkets.ConvertAll(SaveLoadManager.ConvertTrinket);
        // A pin is saved as the trinket's index in allTrinkets: pinning the first and the fourth
        // gives 0 and 3. IndexOf yields -1 for a trinket that isn't in that list, so pinned
        // trinkets have to be in it.
        save.trinketsPinned = sim.trinkets.trinketsPinned.ConvertAll(sim.trinkets.allTrinkets.IndexOf);
        // A copy, because AddUnknown adds entries to this dictionary and they mustn't turn up in
        // the running game.
        save.disassembledTrinketEffects = new(sim.trinkets.disassembledTinketEffects);
        save.hasEverOwnedATrinket = sim.trinkets.hasEverOwnedATrinket;
        save.numTrinketsObtained = sim.trinkets.numTrinketsObtained;
        save.numUnseenTrinketPacks = sim.trinkets.numUnseenTrinketPacks;
        save.trinketSmith = sim.trinkets.hasTrinketSmith;
        save.usedTrinketExploit = sim.trinkets.usedTrinketExploit;
        save.trinketSortingType = SaveLoadManager.ConvertTrinketSortType(sim.trinkets.trinketSortType);
        save.isTrinketSortingDescending = sim.trinkets.isTrinketSortingDescending;
        save.isTrinketSortingShowing = sim.trinkets.isTrinketSortingShowing;
    }

    void WriteQuests()
    {
        save.daily = SaveLoadManager.ConvertDailyQuest(sim.quests.dailyQuest);
        // With no daily quest there is no progress to read, so 0 is saved.
        save.dailyProgress = sim.quests.dailyQuest?.progress ?? 0;
        save.lastDaily = sim.quests.lastDailyQuest;
        save.dailySkip = sim.quests.dailySkipCount;
        save.dailyTime = sim.quests.dailyQuestCollectedTime.Ticks;
        save.dailyQuestsAppearedCount = sim.quests.dailyQuestsAppearedCount;
        save.numCandyQuest = sim.quests.numCandyQuestCompleted;
        save.numCandyAnQuest = sim.quests.numCandyQuestAnniversaryCompleted;
        save.qou = SaveLoadManager.ConvertQuestOfUpdate(sim.quests.questOfUpdate);
        save.completedQOUs = sim.quests.completedQuestOfUpdates;
        save.failedQOUs = sim.quests.failedQuestOfUpdates;
        save.mineToken = SaveLoadManager.ConvertMine(sim.mines.mineToken);
        save.mineScrap = SaveLoadManager.ConvertMine(sim.mines.mineScrap);
    }

    void WriteRifts()
    {
        foreach (var (id, charm) in sim.charms.allCharmEffects)
        {
            // Skipped before both writes, so a locked charm gets neither a status nor a label as
            // new.
            if (charm.IsLocked()) continue;
            save.charmStatus[id] = SaveLoadManager.ConvertCharmEffect(charm);
            if (charm.isNew) save.newLabelledCharms.Add(id);
        }
        // Unlike charms, curses have no lock check here: isNew alone decides.
        save.newLabelledCurses = [.. sim.rifts.allCurseEffects.Values.Where(curse => curse.isNew).Select(curse => curse.id)];
        save.cardPackCounters = sim.charms.notOpenedCounters;
        save.numCharmPacks = sim.charms.numSmallCharmPacks;
        save.numCharmPacksOpened = sim.charms.numSmallCharmPacksOpened;
        save.lastFiveOpenedCharms = [.. sim.charms.lastFiveOpenedCharms];
        save.cst = SaveLoadManager.ConvertCharmSortType(sim.charms.charmSortType);
        save.icsd = sim.charms.isCharmSortingDescending;
        save.isCharSS = sim.charms.isCharmSortingShowing;

        save.hasRiftQuest = sim.rifts.hasRiftQuest;
        save.riftQuestDustCollected = sim.rifts.riftQuestDustCollected;
        save.numRiftQuestsCompleted = sim.rifts.numRiftQuestsCompleted;
        save.riftTime = sim.rifts.riftRestRewardCollectedTime.Ticks;
        save.riftDiscoveryIndex = sim.rifts.riftDiscoveryIndex;
        save.lastSelectedRegularGateIndex = sim.rifts.lastSelectedRegularGateIndex;
        save.riftAutoSkillDistribute = sim.worldRift.autoSkillDistribute;
        save.adventureAutoSkillDistribute = sim.worldStandard.autoSkillDistribute;
        // Cast throws on a challenge that isn't a ChallengeRift, so worldRift may hold no other
        // kind. A record is saved only when finite: 42.5 is kept, while infinity or NaN leaves the
        // rift without an entry.
        foreach (var rift in sim.worldRift.allChallenges.Cast<ChallengeRift>())
            if (double.IsFinite(rift.finishingRecord)) save.riftRecords[rift.id] = rift.finishingRecord;

        // Needs an active challenge of type ChallengeRift even between runs, since its id and
        // cursed state are read straight away.
        var active = (ChallengeRift)sim.worldRift.activeChallenge;
        (save.activeRiftChallengeId, save.wasAtiveChallengeCursed) = (active.id, active.IsCursed);
        // A rift that has no unlock is kept too, since the check skips only one whose unlock is
        // there and collected.
        foreach (var rift in sim.worldRift.cursedChallenges.Cast<ChallengeRift>())
        {
            // Beaten, and paid already while its rewards still fall.
            if (rift.unlock is { isCollected: true }) continue;
            // cursedIds and cursedLevs are parallel lists: entry n of one belongs to entry n of
            // the other. Add to both or to neither, as AddUnknown does.
            save.cursedIds.Add(rift.id);
            save.cursedLevs.Add(rift.discoveryIndex);
        }
        save.timeLastAddedCursedRift = sim.rifts.lastAddedCurseChallengeTime.Ticks;
        save.currentCurses = sim.rifts.currentCurses;
        save.cursedGatesBeaten = sim.rifts.cursedGatesBeaten;
    }

    void WriteOffers()
    {
        // Times are saved as Ticks, whole numbers of 100 nanoseconds, so one second is 10,000,000
        // and a loader has to build the time from ticks again.
        save.lootpackFreeLastOpenTime = sim.chests.lootpackFreeLastOpenTime.Ticks;
        save.lootpackFreeLastOpenTimeServer = sim.chests.lootpackFreeLastOpenTimeServer.Ticks;
        save.lastCappedWatchedTime = sim.lastCappedWatchedTime.Ticks;
        save.lastCappedCandiesWatchedTime = sim.lastCappedCandiesWatchedTime.Ticks;
        save.lootpacksOpenedCount = sim.chests.lootpacksOpenedCount;
        save.amountLootpacksOpenedForHint = sim.chests.amountLootPacksOpenedForHint;
        save.lastOfferEndTime = sim.offers.lastOfferEndTime.Ticks;
        save.lastRiftOfferEndTime = sim.offers.lastRiftOfferEndTime.Ticks;
        save.offersAppearedCount = sim.offers.numOffersAppeared;
        save.announcedOffersTimes = sim.offers.announcedOffersTimes;
        // This call and the next take the record and write into it themselves, while the
        // converters below return a value to assign.
        SaveLoadManager.SaveSpecialOfferBoard(sim.offers.specialOfferBoard, save);
        SaveLoadManager.SaveShopPacks(sim, save);
        save.flashOfferBundle = SaveLoadManager.ConvertFlashOfferBundle(sim.offers.flashOfferBundle);
        save.halloweenFlashOfferBundle = SaveLoadManager.ConvertServerSideFlashOfferBundle(sim.offers.lastHalloweenOffers);
        save.secondAnniversaryFlashOfferBundle = SaveLoadManager.ConvertServerSideFlashOfferBundle(sim.offers.lastAnniversaryOffers);
        save.christmasOffersBundlePurchasesLeft = sim.offers.christmasOfferBundle.GetPurchasesLeft();

        save.socialRewardsStatus = sim.socialRewardsStatus;
        save.rewardsToGive = sim.rewardsToGive;
        save.rewardBeingClaimed = sim.rewardBeingClaimed;
        save.lastNewsTimestam = sim.lastNewsTimestam;

        save.christmasEventForbidden = sim.feasts.christmasEventForbidden;
        save.christmasEventAlreadyDisabled = sim.feasts.christmasEventAlreadyDisabled;
        save.candyDropAlreadyDisabled = sim.feasts.candyDropAlreadyDisabled;
        save.christmasEventPopupsShown = sim.feasts.christmasEventPopupsShown;
        save.christmasTreatVideosWatchedSinceLastReset = sim.feasts.christmasTreatVideosWatchedSinceLastReset;
        save.christmasCandyCappedVideoNotificationSeen = sim.feasts.christmasCandyCappedVideoNotificationSeen;
        save.christmasFreeCandyNotificationSeen = sim.feasts.christmasFreeCandyNotificationSeen;
        save.lastFreeCandyTreatClaimedDate = sim.feasts.lastFreeCandyTreatClaimedDate.Ticks;
        save.prestigedDuringSecondAnniversaryEvent = sim.feasts.prestigedDuringSecondAnniversaryEvent;
        save.secondAnniversaryEventAlreadyDisabled = sim.feasts.secondAnniversaryEventAlreadyDisabled;
    }
}
