namespace Vandrel.Simulation;

/// <summary>What outlives this game: sums over the account's life, and where its chance stands.</summary>
sealed partial class SaveReader
{
    void ReadStatistics()
    {
        var stats = sim.profile.stats;
        stats.Initialize();
        stats.lifeTimeInTicks = save.playerStatLifeTimeInTicks;
        stats.lifeTimeInTicksInCurrentSaveFile = save.playerStatLifeTimeInTicksInCurrentSaveFile;
        stats.numLogins = save.playerStatNumLogins;
        stats.spentCredits = save.playerStatSpentCredits;
        stats.spentCreditsFirstDay = save.playerStatSpentCreditsFirstDay;
        stats.spentCreditsDuringThisSaveFile = save.playerStatSpentCreditsDuringThisSaveFile;
        stats.spentMyth = save.playerStatSpentMyth;
        stats.spentScraps = save.playerStatSpentScraps;
        stats.spentTokens = save.playerStatSpentTokens;
        stats.spentAeons = save.playerStatSpentAeons;
        stats.numAdDragonCatch = save.playerStatNumAdDragonCatch;
        stats.numAdDragonMiss = save.playerStatNumAdDragonMiss;
        stats.numAdAccept = save.playerStatNumAdAccept;
        stats.numAdCancel = save.playerStatNumAdCancel;
        stats.numFreeCredits = save.playerStatNumFreeCredits;
        stats.numTotTap = save.playerStatNumTotTap;
        stats.acquiredTrhoughInstantGame = save.isInstantPlayer;
        stats.enemiesKilled = save.playerStatEnemiesKilled;
        stats.timeHeroesDied = save.playerStatTimeHeroesDied;
        stats.ultimatesUsedCount = save.playerStatUltimatesUsedCount;
        stats.minesCollectedCount = save.playerStatMinesCollectedCount;
        stats.secondaryAbilitiesCastedCount = save.playerStatSecondaryAbilitiesCastedCount;
        stats.goblinChestsDestroyedCount = save.playerStatGoblinChestsDestroyedCount;
        stats.screenshotsSharedInAdventure = save.playerStatScreenshotsSharedInAdventure;
        stats.screenshotsSharedInTimeChallenges = save.playerStatScreenshotsSharedInTimeChallenges;
        stats.screenshotsSharedInDez = save.playerStatScreenshotsSharedInDez;
        stats.numTrinketPacksOpened = save.numTrinketPacksOpened;
        stats.numTotalDailySkip = save.totalDailySkip;
        stats.numTotalDailyCompleted = save.totalDailyCompleted;
        stats.allTimeCharmPacksOpened = save.allTimeCharmPacksOpened;
        stats.allTimeFlashOffersPurchased = save.allTimeFlashOffersPurchased;
        stats.allTimeAdventureFlashOffersPurchased = save.allTimeAdventureFlashOffersPurchased;
        stats.allTimeHalloweenFlashOffersPurchased = save.allTimeHalloweenFlashOffersPurchased;
        stats.allTimeChristmasFlashOffersPurchased = save.allTimeChristmasFlashOffersPurchased;
        stats.totalTrinketPackWithGem = save.totalTrinketPackWithGem;
        stats.totalTrinketPackWithGemOrAeon = save.totalTrinketPackWithGemOrAeon;
        stats.numUsedMerchantItems = new(save.playerStatNumUsedMerchantItems);
        stats.iapsMade.AddRange(save.iapsMade);
        sim.profile.grantedPurchases.AddRange(save.grantedPurchases);
        Each(save.achievements.Where(entry => entry.Value), entry => stats.EarnAchievement(SaveLoadManager.ConvertAchievementId(entry.Key)),
            entry => unknown.achievements[entry.Key] = true);
        stats.EarnReachedAchievements(sim);
    }

    void ReadShell()
    {
        var shell = sim.profile.shell;
        sim.profile.allPlayfabIds.AddRange(save.allPlayfabIds.Except(sim.profile.allPlayfabIds).ToList());
        (shell.notifOn, shell.notifAsked, shell.notifs) = (save.notifOn, save.notifAsked, save.notifs);
        (shell.dontStoreAuth, shell.dontTryAuth, shell.dontAskAuth) = (save.dontStoreAuth, save.dontTryAuth, save.dontAskAuth);
    }

    /// <summary>The game ended while it was on or before it was paid, which is nobody's fault.</summary>
    void ReadVideo()
    {
        if (save is { wasWatchingAd: false, wasWatchingAdCapped: false }) return;
        var offer = save.wasWatchingAdForFlashOffer ? sim.flashOfferBundle?.adventureOffers.Find(offer =>
            offer.costType == FlashOffer.CostType.AD && offer.type == save.adFlashOfferRewardType && offer.purchasesLeft > 0) : null;
        if (save.wasWatchingAdForFlashOffer && offer == null) return;
        sim.video = new Video(SaveLoadManager.ConvertCurrencyType(save.adRewardCurrencyType), Amount(save.adRewardAmount), offer, !save.wasWatchingAd) { isWatched = true };
    }

    void ReadSeeds()
    {
        var random = sim.random;
        (random.seedArtifact, random.seedLootpack, random.seedTrinket) = (save.seedArtifact, save.seedLootpack, save.seedTrinket);
        (random.seedCharmpack, random.seedCharmdraft) = (save.seedCharmpack, save.seedCharmdraft);
        (random.seedCursedGate, random.seedNewCurses) = (save.seedCursedGate, save.seedNewCurses);
    }
}
