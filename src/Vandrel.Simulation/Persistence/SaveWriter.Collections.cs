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
        save.artifactList = artifacts.Artifacts.ConvertAll(artifact => artifact.GetCopy());
        save.artifacts = artifacts.OldArtifacts.ConvertAll(SaveLoadManager.ConvertArtifact);
        foreach (var (place, artifact) in artifacts.OldArtifacts.Index())
            if (artifact.forcedDisable) save.artifactForcedDisableds.Add(place);

        foreach (var gear in sim.boughtGears) save.boughtGearLevels[gear.GetId()] = gear.level;
        save.boughtRunes = [.. sim.boughtRunes.Select(rune => rune.id)];
        save.wornRunes = sim.wornRunes.ToDictionary(ring => ring.Key, ring => ring.Value.Select(rune => rune.id).ToHashSet());
        save.boughtHeroSkins = [.. sim.boughtSkins.Select(skin => skin.id)];
        save.newHeroSkins = [.. sim.allSkins.Where(skin => !skin.isNew).Select(skin => skin.id)];
        save.isSkinsEverClicked = sim.isSkinsEverClicked;

        save.trinkets = sim.allTrinkets.ConvertAll(SaveLoadManager.ConvertTrinket);
        save.trinketsPinned = sim.trinketsPinned.ConvertAll(sim.allTrinkets.IndexOf);
        save.disassembledTrinketEffects = new(sim.disassembledTinketEffects);
        save.hasEverOwnedATrinket = sim.hasEverOwnedATrinket;
        save.numTrinketsObtained = sim.numTrinketsObtained;
        save.numUnseenTrinketPacks = sim.numUnseenTrinketPacks;
        save.trinketSmith = sim.hasTrinketSmith;
        save.usedTrinketExploit = sim.usedTrinketExploit;
        save.trinketSortingType = SaveLoadManager.ConvertTrinketSortType(sim.trinketSortType);
        save.isTrinketSortingDescending = sim.isTrinketSortingDescending;
        save.isTrinketSortingShowing = sim.isTrinketSortingShowing;
    }

    void WriteQuests()
    {
        save.daily = SaveLoadManager.ConvertDailyQuest(sim.dailyQuest);
        save.dailyProgress = sim.dailyQuest?.progress ?? 0;
        save.lastDaily = sim.lastDailyQuest;
        save.dailySkip = sim.dailySkipCount;
        save.dailyTime = sim.dailyQuestCollectedTime.Ticks;
        save.dailyQuestsAppearedCount = sim.dailyQuestsAppearedCount;
        save.numCandyQuest = sim.numCandyQuestCompleted;
        save.numCandyAnQuest = sim.numCandyQuestAnniversaryCompleted;
        save.qou = SaveLoadManager.ConvertQuestOfUpdate(sim.questOfUpdate);
        save.completedQOUs = sim.completedQuestOfUpdates;
        save.failedQOUs = sim.failedQuestOfUpdates;
        save.mineToken = SaveLoadManager.ConvertMine(sim.mineToken);
        save.mineScrap = SaveLoadManager.ConvertMine(sim.mineScrap);
    }

    void WriteRifts()
    {
        foreach (var (id, charm) in sim.allCharmEffects)
        {
            if (charm.IsLocked()) continue;
            save.charmStatus[id] = SaveLoadManager.ConvertCharmEffect(charm);
            if (charm.isNew) save.newLabelledCharms.Add(id);
        }
        save.newLabelledCurses = [.. sim.allCurseEffects.Values.Where(curse => curse.isNew).Select(curse => curse.id)];
        save.cardPackCounters = sim.notOpenedCounters;
        save.numCharmPacks = sim.numSmallCharmPacks;
        save.numCharmPacksOpened = sim.numSmallCharmPacksOpened;
        save.lastFiveOpenedCharms = [.. sim.lastFiveOpenedCharms];
        save.cst = SaveLoadManager.ConvertCharmSortType(sim.charmSortType);
        save.icsd = sim.isCharmSortingDescending;
        save.isCharSS = sim.isCharmSortingShowing;

        save.hasRiftQuest = sim.hasRiftQuest;
        save.riftQuestDustCollected = sim.riftQuestDustCollected;
        save.numRiftQuestsCompleted = sim.numRiftQuestsCompleted;
        save.riftTime = sim.riftRestRewardCollectedTime.Ticks;
        save.riftDiscoveryIndex = sim.riftDiscoveryIndex;
        save.lastSelectedRegularGateIndex = sim.lastSelectedRegularGateIndex;
        save.riftAutoSkillDistribute = sim.worldRift.autoSkillDistribute;
        save.adventureAutoSkillDistribute = sim.worldStandard.autoSkillDistribute;
        foreach (var rift in sim.worldRift.allChallenges.Cast<ChallengeRift>())
            if (rift.unlock is { isCollected: true }) save.riftRecords[rift.id] = rift.finishingRecord;

        var active = (ChallengeRift)sim.worldRift.activeChallenge;
        (save.activeRiftChallengeId, save.wasAtiveChallengeCursed) = (active.id, active.IsCursed);
        foreach (var rift in sim.worldRift.cursedChallenges.Cast<ChallengeRift>())
        {
            save.cursedIds.Add(rift.id);
            save.cursedLevs.Add(rift.discoveryIndex);
        }
        save.timeLastAddedCursedRift = sim.lastAddedCurseChallengeTime.Ticks;
        save.currentCurses = sim.currentCurses;
        save.cursedGatesBeaten = sim.cursedGatesBeaten;
    }

    void WriteOffers()
    {
        save.lootpackFreeLastOpenTime = sim.lootpackFreeLastOpenTime.Ticks;
        save.lootpackFreeLastOpenTimeServer = sim.lootpackFreeLastOpenTimeServer.Ticks;
        save.lastCappedWatchedTime = sim.lastCappedWatchedTime.Ticks;
        save.lastCappedCandiesWatchedTime = sim.lastCappedCandiesWatchedTime.Ticks;
        save.lootpacksOpenedCount = sim.lootpacksOpenedCount;
        save.amountLootpacksOpenedForHint = sim.amountLootPacksOpenedForHint;
        save.lastOfferEndTime = sim.lastOfferEndTime.Ticks;
        save.lastRiftOfferEndTime = sim.lastRiftOfferEndTime.Ticks;
        save.offersAppearedCount = sim.numOffersAppeared;
        save.announcedOffersTimes = sim.announcedOffersTimes;
        SaveLoadManager.SaveSpecialOfferBoard(sim.specialOfferBoard, save);
        SaveLoadManager.SaveShopPacks(sim, save);
        save.flashOfferBundle = SaveLoadManager.ConvertFlashOfferBundle(sim.flashOfferBundle);
        save.halloweenFlashOfferBundle = SaveLoadManager.ConvertServerSideFlashOfferBundle(sim.halloweenFlashOfferBundle);
        save.secondAnniversaryFlashOfferBundle = SaveLoadManager.ConvertServerSideFlashOfferBundle(sim.secondAnniversaryFlashOffersBundle);
        save.christmasOffersBundlePurchasesLeft = sim.christmasOfferBundle.GetPurchasesLeft();

        save.socialRewardsStatus = sim.socialRewardsStatus;
        save.rewardsToGive = sim.rewardsToGive;
        save.rewardBeingClaimed = sim.rewardBeingClaimed;
        save.lastNewsTimestam = sim.lastNewsTimestam;

        save.christmasEventForbidden = sim.christmasEventForbidden;
        save.christmasEventAlreadyDisabled = sim.christmasEventAlreadyDisabled;
        save.candyDropAlreadyDisabled = sim.candyDropAlreadyDisabled;
        save.christmasEventPopupsShown = sim.christmasEventPopupsShown;
        save.christmasTreatVideosWatchedSinceLastReset = sim.christmasTreatVideosWatchedSinceLastReset;
        save.christmasCandyCappedVideoNotificationSeen = sim.christmasCandyCappedVideoNotificationSeen;
        save.christmasFreeCandyNotificationSeen = sim.christmasFreeCandyNotificationSeen;
        save.lastFreeCandyTreatClaimedDate = sim.lastFreeCandyTreatClaimedDate.Ticks;
        save.prestigedDuringSecondAnniversaryEvent = sim.prestigedDuringSecondAnniversaryEvent;
        save.secondAnniversaryEventAlreadyDisabled = sim.secondAnniversaryEventAlreadyDisabled;
    }
}
