/*
 * Holds the running totals of the player's deeds, spending and play time, and the achievements
 * earned from them. The rest of the simulation reports events through the small methods here,
 * which mostly add one to a counter. Some totals belong to the current save and go back to zero in
 * ResetSoft, while others run on for the account, so a new counter has to be put on one side or
 * the other. Initialize empties the collections that a load fills again.
 */
namespace Vandrel.Simulation;

/// <summary>Counts what the player does over the life of a save and of the account.</summary>
public sealed partial class PlayerStats
{
    /// <summary>
    /// The list may hold zeros for products never bought, so its length alone says nothing.
    /// </summary>
    public bool IsPayer => iapsMade.Exists(static count => count > 0);
    public List<string> CountriesPlayerLoggedIn { get; } = [];
    /// <summary>
    /// In ticks, as PlayerStat builds a DateTime from it. Null or 0 keeps the line for the lifetime
    /// with offline time hidden.
    /// </summary>
    public long? playfabCreationDate { get; set; }

    public int numLogins { get; internal set; }
    public long lifeTimeInTicks { get; internal set; }
    /// <summary>
    /// Grows in step with lifeTimeInTicks, but ResetSoft sets only this one back.
    /// </summary>
    public long lifeTimeInTicksInCurrentSaveFile { get; internal set; }

    /// <summary>
    /// Gems go into up to three sums: this one starts again with ResetSoft, spentCredits runs on,
    /// and spentCreditsFirstDay stops growing one day after the install.
    /// </summary>
    public double spentCreditsDuringThisSaveFile { get; internal set; }
    public double spentCredits { get; internal set; }
    public double spentCreditsFirstDay { get; internal set; }
    public double spentMyth { get; internal set; }
    public double spentScraps { get; internal set; }
    public double spentTokens { get; internal set; }
    public double spentAeons { get; internal set; }

    /// <summary>
    /// Uses by item id. An item never used has no entry, so readers must allow for a missing key.
    /// </summary>
    public Dictionary<string, int> numUsedMerchantItems { get; internal set; } = [];

    public int numAdDragonCatch { get; internal set; }
    public int numAdDragonMiss { get; internal set; }
    public int numAdAccept { get; internal set; }
    public int numAdCancel { get; internal set; }
    public int numFreeCredits { get; internal set; }
    public int numTotTap { get; internal set; }

    /// <summary>How often each product of the store's catalogue was bought, by its position there.</summary>
    public List<int> iapsMade { get; } = [];

    public int numTrinketPacksOpened { get; internal set; }
    public int numTotalDailySkip { get; internal set; }
    public int numTotalDailyCompleted { get; internal set; }
    public int allTimeCharmPacksOpened { get; internal set; }
    public int allTimeFlashOffersPurchased { get; internal set; }
    public int allTimeAdventureFlashOffersPurchased { get; internal set; }
    public int allTimeHalloweenFlashOffersPurchased { get; internal set; }
    public int allTimeChristmasFlashOffersPurchased { get; internal set; }
    public bool acquiredTrhoughInstantGame { get; internal set; }

    public int enemiesKilled { get; internal set; }
    public int timeHeroesDied { get; internal set; }
    public int ultimatesUsedCount { get; internal set; }
    public int minesCollectedCount { get; internal set; }
    public int secondaryAbilitiesCastedCount { get; internal set; }
    public int goblinChestsDestroyedCount { get; internal set; }

    public int screenshotsSharedInAdventure { get; internal set; }
    public int screenshotsSharedInTimeChallenges { get; internal set; }
    public int screenshotsSharedInDez { get; internal set; }
    public int totalTrinketPackWithGem { get; internal set; }
    public int totalTrinketPackWithGemOrAeon { get; internal set; }
    public int numRiftWon { get; internal set; }
    public int numCursedRiftWon { get; internal set; }

    public void OnSessionStart() => numLogins++;
    public void OnDailySkip() => numTotalDailySkip++;
    public void OnAdDragonCatch() => numAdDragonCatch++;
    public void OnAdDragonMiss() => numAdDragonMiss++;
    public void OnEnemyKilled() => enemiesKilled++;
    public void OnGoblinChestDestroyed() => goblinChestsDestroyedCount++;
    public void OnHeroDead() => timeHeroesDied++;
    public void OnUltimateUsed() => ultimatesUsedCount++;
    public void OnSecondaryAbilityCasted() => secondaryAbilitiesCastedCount++;
    public void OnMineCollected() => minesCollectedCount++;
    public void OnAdAccept() => numAdAccept++;
    public void OnAdCancel() => numAdCancel++;
    public void OnFreeCredits() => numFreeCredits++;
    public void BoughtFlashOffer() => allTimeFlashOffersPurchased++;
    public void BoughtAdventureFlashOffer() => allTimeAdventureFlashOffersPurchased++;
    public void BoughtHalloweenFlashOffer() => allTimeHalloweenFlashOffersPurchased++;
    public void BoughtChristmasFlashOffer() => allTimeChristmasFlashOffersPurchased++;

    /// <summary>
    /// A missing id reads as 0, so the first use stores 1.
    /// </summary>
    public void OnUsedMerchantItem(string id) => numUsedMerchantItems[id] = numUsedMerchantItems.GetValueOrDefault(id) + 1;

    public void OpenedLootpack(ShopPack? pack)
    {
        // Only trinket packs are counted here; another pack or null fails the type test and
        // changes nothing.
        if (pack is ShopPackTrinket) numTrinketPacksOpened++;
    }

    public void BoughtIAP(int index)
    {
        while (iapsMade.Count <= index) iapsMade.Add(0);
        // The loop before has filled the gap with zeros, so the index exists. With an empty list,
        // buying product 3 gives 0, 0, 0, 1.
        iapsMade[index]++;
    }

    public void OnCurrencySpent(CurrencyType type, double amount, Simulator sim)
    {
        // Each currency needs a case, even one that is not counted, because an unlisted type
        // throws.
        switch (type)
        {
            case CurrencyType.SCRAP: spentScraps += amount; break;
            case CurrencyType.MYTHSTONE: spentMyth += amount; break;
            case CurrencyType.TOKEN: spentTokens += amount; break;
            case CurrencyType.AEON: spentAeons += amount; break;
            case CurrencyType.GEM:
                spentCreditsDuringThisSaveFile += amount;
                spentCredits += amount;
                // Measured by the device's clock against the install date; exactly 24 hours still
                // counts as the first day.
                if (sim.host.deviceNow - sim.installDate <= TimeSpan.FromDays(1)) spentCreditsFirstDay += amount;
                break;
            // Spending these is allowed but leaves no trace in the totals.
            case CurrencyType.GOLD or CurrencyType.CANDY: break;
            default: throw new NotImplementedException($"{type} can't be spent");
        }
    }

    public void ScreenshotShared(GameMode gameMode, Simulator sim)
    {
        if (gameMode == GameMode.STANDARD) screenshotsSharedInAdventure++;
        else if (gameMode == GameMode.CRUSADE) screenshotsSharedInTimeChallenges++;
        else if (gameMode == GameMode.RIFT) screenshotsSharedInDez++;
        // Sent for every mode, including one that has no counter above.
        sim.outbox.Tell("SCREENSHOT_SHARED", new() { ["mode"] = gameMode });
    }

    /// <summary>Play time: only seconds with frames count.</summary>
    public void Update(float frameTime)
    {
        // A tick is 100 nanoseconds, so a frame of 0.02 seconds adds about 200000. The cast drops
        // any fraction of a tick.
        var ticks = (long)(frameTime * TimeSpan.TicksPerSecond);
        lifeTimeInTicks += ticks;
        lifeTimeInTicksInCurrentSaveFile += ticks;
    }

    /// <summary>Before a save is read and for a fresh game.</summary>
    public void Initialize()
    {
        // This list has no setter and is filled in place, so old entries must go first or they
        // would mix with those of the next game.
        iapsMade.Clear();
        // Check only ever adds ids, so without this the achievements of the game before would stay
        // earned.
        earnedAchievements.Clear();
    }

    /// <summary>A hard reset takes what belongs to the old game; the account's sums stay.</summary>
    public void ResetSoft()
    {
        numTotTap = 0;
        // The account's lifeTimeInTicks is left alone on purpose of the split between the two
        // sums.
        lifeTimeInTicksInCurrentSaveFile = 0;
        numTotalDailySkip = numTotalDailyCompleted = 0;
        allTimeCharmPacksOpened = numTrinketPacksOpened = 0;
        // Whoever has spent some is taught no more what they are for.
        spentCreditsDuringThisSaveFile = spentMyth = spentScraps = 0;
        enemiesKilled = timeHeroesDied = goblinChestsDestroyedCount = minesCollectedCount = 0;
        ultimatesUsedCount = secondaryAbilitiesCastedCount = 0;
        numAdDragonCatch = numAdDragonMiss = 0;
        // Emptied rather than set to zero, as a missing id already counts as 0.
        numUsedMerchantItems.Clear();
    }
}
