namespace Vandrel.Simulation;

/// <summary>Feasts, which come and go with the calendar, and their candies.</summary>
public sealed class Feasts(Simulator sim)
{
    public const double CANDY_CAP_PERIOD = 36000;

    public bool halloweenEnabled { get; internal set; }

    /// <summary>A game that began after the last Christmas event never sees one.</summary>
    public bool christmasEventForbidden { get; internal set; }
    public bool christmasEventAlreadyDisabled { get; internal set; }
    public bool candyDropAlreadyDisabled { get; internal set; }
    public int christmasEventPopupsShown { get; internal set; }
    public DateTime lastFreeCandyTreatClaimedDate { get; internal set; }
    public int christmasTreatVideosWatchedSinceLastReset { get; internal set; }
    public bool christmasCandyCappedVideoNotificationSeen { get; internal set; }
    public bool christmasFreeCandyNotificationSeen { get; internal set; }

    public bool secondAnniversaryEventEnabled { get; internal set; }
    public bool secondAnniversaryEventAlreadyDisabled { get; internal set; }
    public bool prestigedDuringSecondAnniversaryEvent { get; internal set; }

    /// <summary>Periods follow each other without a gap, however long the game was closed.</summary>
    public DateTime lastCandyAmountCapDailyReset { get; internal set; }
    public double candyAmountCollectedSinceLastDailyCapReset { get; internal set; }

    /// <summary>The event with the tree is over for good, unless somebody holds it again.</summary>
    public bool IsChristmasTreeEnabled() => sim.host.isChristmasTreeEnabled;

    public bool IsSecondAnniversaryEventEnabled() => secondAnniversaryEventEnabled || !secondAnniversaryEventAlreadyDisabled;

    static readonly DateTime ChristmasFirstPopupDate = new(2019, 1, 14, 10, 0, 0, DateTimeKind.Utc),
        firstWeekOfTree = new(2018, 12, 3, 23, 59, 59, DateTimeKind.Utc);
    const int WEEKS_OF_TREE = 5;

    /// <summary>Whoever comes back in a new week of the feast is led to the tree, once.</summary>
    public bool showChristmasEventPopup { get; internal set; }
    bool christmasEventPopupChecked;

    void CheckWeeksOfTree(DateTime now)
    {
        if (christmasEventPopupChecked) return;
        christmasEventPopupChecked = true;
        for (var week = firstWeekOfTree; week < firstWeekOfTree.AddDays(7 * WEEKS_OF_TREE); week = week.AddDays(7))
            // A new one begins on Monday at ten.
            showChristmasEventPopup |= sim.lastSessionDate < week && now >= week.Date.AddDays(7).AddHours(10);
    }

    /// <summary>
    /// The next news of the feast: 1 it begins, 2 no more candies fall, 3 it is over and candies are left, 4 those may be swapped; 0 for none.
    /// </summary>
    public int GetChristmasNews()
    {
        if (sim.host.trustedNow is not { } now) return 0;
        var config = sim.host.titleData.christmasOfferConfig;
        if (IsChristmasTreeEnabled() && config != null)
        {
            if (christmasEventPopupsShown < 1 && now >= ChristmasFirstPopupDate && now < config.candyDropLimitDateParsed) return 1;
            if (christmasEventPopupsShown < 2 && now >= config.candyDropLimitDateParsed && now < config.offerConfig.endDateParsed) return 2;
        }
        // What the calendar doesn't list is over.
        if (!christmasEventAlreadyDisabled || sim.candies.amount < 1 || config?.offerConfig.endDateParsed > now) return 0;
        return christmasEventPopupsShown < 4 ? 3 : 4;
    }

    /// <summary>An offer that nobody has looked at, or a present that can be taken.</summary>
    public bool IsThereNotificationsPendingFromSecondAnniversaryOffer() => !sim.offers.specialOfferBoard.hasAllSeenOutOfShop
        || sim.offers.secondAnniversaryFlashOffersBundle?.offers.Exists(offer => offer.costType == FlashOffer.CostType.FREE && offer.purchasesLeft > 0
            && !sim.offers.IsFlashOfferLocked(offer)) == true;

    public bool CanCollectFreeCandies() => !candyDropAlreadyDisabled && sim.host.trustedNow != null
        && lastFreeCandyTreatClaimedDate < lastCandyAmountCapDailyReset;

    /// <summary>Treats that the player hasn't looked at since they came.</summary>
    public bool HasNewTreats() => !candyDropAlreadyDisabled && sim.host.trustedNow != null
        && (!christmasFreeCandyNotificationSeen && CanCollectFreeCandies() || !christmasCandyCappedVideoNotificationSeen
            && sim.CanWatchVideoForFreeCurrency(CurrencyType.CANDY));

    internal void Update(DateTime now)
    {
        // What the calendar doesn't list is over.
        var halloween = sim.host.titleData.halloweenOfferConfig;
        halloweenEnabled = halloween?.IsOpen(now) == true;
        if (halloweenEnabled) Prepare<ShopPackHalloweenGems>(ref sim.offers.lastHalloweenOffers, halloween!, FlashOfferFactory.HallowenOffers);
        var party = sim.host.titleData.eventsInfo.GetEventConfig("secondAnniversary")?.days;
        secondAnniversaryEventEnabled = party?.IsOpen(now) == true;
        secondAnniversaryEventAlreadyDisabled |= !secondAnniversaryEventEnabled;
        if (secondAnniversaryEventEnabled)
            Prepare<ShopPackAnniversary>(ref sim.offers.lastAnniversaryOffers, party!, FlashOfferFactory.SecondAnniversaryOffers);

        CheckWeeksOfTree(now);
        var winter = sim.host.titleData.christmasOfferConfig;
        christmasEventAlreadyDisabled = christmasEventForbidden || winter?.offerConfig.IsOpen(now) != true;
        candyDropAlreadyDisabled = christmasEventForbidden || winter == null || now > winter.candyDropLimitDateParsed;

        var elapsed = (now - lastCandyAmountCapDailyReset).TotalSeconds;
        if (lastCandyAmountCapDailyReset == DateTime.MinValue) lastCandyAmountCapDailyReset = now;
        else if (elapsed >= CANDY_CAP_PERIOD)
        {
            lastCandyAmountCapDailyReset = now.AddSeconds(-(elapsed % CANDY_CAP_PERIOD));
            candyAmountCollectedSinceLastDailyCapReset = 0;
            christmasTreatVideosWatchedSinceLastReset = 0;
        }
    }

    /// <summary>Each year's feast brings new offers and packs, once.</summary>
    void Prepare<T>(ref ServerSideFlashOfferBundle? offers, OfferConfig days, IReadOnlyList<AdventureOfferInfo> infos) where T : ShopPackEvent
    {
        if (offers?.year >= days.startDateParsed.Year) return;
        offers = ServerSideFlashOfferBundle.Create(sim, days.startDateParsed.Year, infos);
        foreach (var pack in sim.offers.shopPacks.OfType<T>()) (pack.isAppeared, pack.isPurchased) = (false, false);
    }

    public TimeSpan GetDailtyCapResetTimer() => lastCandyAmountCapDailyReset.AddSeconds(CANDY_CAP_PERIOD) - sim.host.trustedNow!.Value;
    public bool HasValidCandyCollectQuest() => sim.quests.dailyQuest is { isCandyQuest: true } && !sim.quests.CanCollectDailyQuest();

    const double SCRAPS_PER_CANDY = 0.1;

    /// <summary>Candies for each item of the feast: snow, cups and ornaments.</summary>
    static readonly int[] eventItemPrices = [225, 338, 281];

    /// <summary>What the candies and items of a past feast are worth.</summary>
    public double GetScrapsForLeftovers() =>
        Math.Floor((Math.Floor(sim.candies.amount) + sim.worldStandard.eventMerchantItems.Zip(eventItemPrices)
            .Sum(static item => item.First.numInInventory * item.Second)) * SCRAPS_PER_CANDY);

    internal void AddCappedCandies(double amount)
    {
        if (amount <= 0) return;
        var cap = sim.host.titleData.christmasCandyCapAmount;
        if (cap > 0) amount = Math.Clamp(cap - candyAmountCollectedSinceLastDailyCapReset, 0, amount);
        sim.candies.Increment(amount);
        candyAmountCollectedSinceLastDailyCapReset += amount;
        sim.quests.dailyQuest?.Did(Deed.CollectCandy, (int)amount);
    }
}
