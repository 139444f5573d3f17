/*
 * Restores the profile: lifetime statistics, shell settings, a video that was interrupted, and the
 * random seeds. Most statistics are copied one by one, with counters bounded by Count, currencies
 * by Amount and durations by LIFE_MAX. Achievements come after the counters, because the last step
 * compares against them. ReadVideo searches the flash offers that ReadOffers fills in, so it has
 * to run later than that.
 */
namespace Vandrel.Simulation;

/// <summary>What outlives this game: sums over the account's life, and where its chance stands.</summary>
sealed partial class SaveReader
{
    /// <summary>
    /// About a hundred years. In ticks this fits easily into a long, so sums of play time stay far
    /// from overflowing.
    /// </summary>
    static readonly TimeSpan LIFE_MAX = TimeSpan.FromDays(36500);

    /// <summary>
    /// Negative times become 0 and infinity becomes 3,153,600,000 seconds. Rift records and run
    /// times in the other reading methods use this too.
    /// </summary>
    static double Life(double seconds) => Math.Clamp(seconds, 0, LIFE_MAX.TotalSeconds);

    void ReadStatistics()
    {
        var stats = sim.profile.stats;
        // Has to come first: the lines below overwrite what it sets up or append to it.
        stats.Initialize();
        // The saved values are ticks, not seconds, so they are clamped against LIFE_MAX.Ticks
        // instead of going through Life.
        stats.lifeTimeInTicks = Math.Clamp(save.playerStatLifeTimeInTicks, 0, LIFE_MAX.Ticks);
        stats.lifeTimeInTicksInCurrentSaveFile = Math.Clamp(save.playerStatLifeTimeInTicksInCurrentSaveFile, 0, LIFE_MAX.Ticks);
        stats.numLogins = Count(save.playerStatNumLogins);
        stats.spentCredits = Amount(save.playerStatSpentCredits);
        stats.spentCreditsFirstDay = Amount(save.playerStatSpentCreditsFirstDay);
        stats.spentCreditsDuringThisSaveFile = Amount(save.playerStatSpentCreditsDuringThisSaveFile);
        stats.spentMyth = Amount(save.playerStatSpentMyth);
        stats.spentScraps = Amount(save.playerStatSpentScraps);
        stats.spentTokens = Amount(save.playerStatSpentTokens);
        stats.spentAeons = Amount(save.playerStatSpentAeons);
        stats.numAdDragonCatch = Count(save.playerStatNumAdDragonCatch);
        stats.numAdDragonMiss = Count(save.playerStatNumAdDragonMiss);
        stats.numAdAccept = Count(save.playerStatNumAdAccept);
        stats.numAdCancel = Count(save.playerStatNumAdCancel);
        stats.numFreeCredits = Count(save.playerStatNumFreeCredits);
        stats.numTotTap = Count(save.playerStatNumTotTap);
        stats.acquiredTrhoughInstantGame = save.isInstantPlayer;
        stats.enemiesKilled = Count(save.playerStatEnemiesKilled);
        stats.timeHeroesDied = Count(save.playerStatTimeHeroesDied);
        stats.ultimatesUsedCount = Count(save.playerStatUltimatesUsedCount);
        stats.minesCollectedCount = Count(save.playerStatMinesCollectedCount);
        stats.secondaryAbilitiesCastedCount = Count(save.playerStatSecondaryAbilitiesCastedCount);
        stats.goblinChestsDestroyedCount = Count(save.playerStatGoblinChestsDestroyedCount);
        stats.screenshotsSharedInAdventure = Count(save.playerStatScreenshotsSharedInAdventure);
        stats.screenshotsSharedInTimeChallenges = Count(save.playerStatScreenshotsSharedInTimeChallenges);
        stats.screenshotsSharedInDez = Count(save.playerStatScreenshotsSharedInDez);
        stats.numTrinketPacksOpened = Count(save.numTrinketPacksOpened);
        stats.numTotalDailySkip = Count(save.totalDailySkip);
        stats.numTotalDailyCompleted = Count(save.totalDailyCompleted);
        stats.allTimeCharmPacksOpened = Count(save.allTimeCharmPacksOpened);
        stats.allTimeFlashOffersPurchased = Count(save.allTimeFlashOffersPurchased);
        stats.allTimeAdventureFlashOffersPurchased = Count(save.allTimeAdventureFlashOffersPurchased);
        stats.allTimeHalloweenFlashOffersPurchased = Count(save.allTimeHalloweenFlashOffersPurchased);
        stats.allTimeChristmasFlashOffersPurchased = Count(save.allTimeChristmasFlashOffersPurchased);
        stats.totalTrinketPackWithGem = Count(save.totalTrinketPackWithGem);
        stats.totalTrinketPackWithGemOrAeon = Count(save.totalTrinketPackWithGemOrAeon);
        // Builds a new dictionary, so bounding the counts doesn't alter the save's own.
        stats.numUsedMerchantItems = save.playerStatNumUsedMerchantItems.ToDictionary(item => item.Key, item => Count(item.Value, ITEMS_MAX));
        // Bad counts are bounded rather than dropped, so every count keeps its position in the
        // list.
        stats.iapsMade.AddRange(save.iapsMade.Select(static count => Count(count, ITEMS_MAX)));
        sim.profile.grantedPurchases.AddRange(save.grantedPurchases);
        // Entries set to false are ignored. A code without an achievement is kept in the unknown
        // save as true, the only value that gets this far.
        Each(save.achievements.Where(entry => entry.Value), entry => stats.EarnAchievement(SaveLoadManager.ConvertAchievementId(entry.Key)),
            entry => unknown.achievements[entry.Key] = true);
        // Comes last, when both the counters and the achievements already earned are in place. It
        // needs the rest of the simulation as well, which must be loaded by then.
        stats.EarnReachedAchievements(sim);
    }

    void ReadShell()
    {
        var shell = sim.profile.shell;
        // Except leaves out ids that are already known and also repeats within the save. ToList
        // finishes the comparison before the list it compares with starts to grow.
        sim.profile.allPlayfabIds.AddRange(save.allPlayfabIds.Except(sim.profile.allPlayfabIds).ToList());
        (shell.notifOn, shell.notifAsked, shell.notifs) = (save.notifOn, save.notifAsked, save.notifs);
        (shell.dontStoreAuth, shell.dontTryAuth, shell.dontAskAuth) = (save.dontStoreAuth, save.dontTryAuth, save.dontAskAuth);
    }

    /// <summary>The game ended while it was on or before it was paid, which is nobody's fault.</summary>
    void ReadVideo()
    {
        // At most times no video was running, and there is nothing to make up for.
        if (save is { wasWatchingAd: false, wasWatchingAdCapped: false }) return;
        // Looks for an adventure offer paid by video, of the saved type and with purchases left.
        // No bundle gives null, just like no match.
        var offer = save.wasWatchingAdForFlashOffer ? sim.offers.flashOfferBundle?.adventureOffers.Find(offer =>
            offer.costType == FlashOffer.CostType.AD && offer.type == save.adFlashOfferRewardType && offer.purchasesLeft > 0) : null;
        // The offer that the video was for is gone or used up, so there is nothing left to pay
        // out. For an ordinary video null is expected and goes on.
        if (save.wasWatchingAdForFlashOffer && offer == null) return;
        // Marked as watched, so the reward is still due after loading. The last argument is true
        // only for the capped kind, since one of the two flags must be set to get here.
        sim.video = new Video(SaveLoadManager.ConvertCurrencyType(save.adRewardCurrencyType), Amount(save.adRewardAmount), offer,
            !save.wasWatchingAd) { isWatched = true };
    }

    void ReadSeeds()
    {
        // Seeds are taken over exactly, without bounds, because any change would alter the draws
        // that follow. Each kind of draw has its own seed, so loading continues every sequence
        // where it stood instead of rolling anew.
        var random = sim.random;
        (random.seedArtifact, random.seedLootpack, random.seedTrinket) = (save.seedArtifact, save.seedLootpack, save.seedTrinket);
        (random.seedCharmpack, random.seedCharmdraft) = (save.seedCharmpack, save.seedCharmdraft);
        (random.seedCursedGate, random.seedNewCurses) = (save.seedCursedGate, save.seedNewCurses);
    }
}
