/*
 * Opens and closes the feasts by comparing the given time with the title data, and limits how many
 * candies can be collected in a period. UpdateEvents creates a feast's offer bundle when it opens,
 * drops it when it closes, and clears the candy counters once a period has run out.
 * AddCappedCandies relies on those counters to find what may still be credited.
 */
namespace Vandrel.Simulation;

/// <summary>Feasts, which come and go with the calendar, and their candies.</summary>
public sealed partial class Simulator
{
    /// <summary>
    /// In seconds, so a period lasts 10 hours, although other names here speak of a day.
    /// </summary>
    const double CANDY_CAP_PERIOD = 36000;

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
    public bool secondAnniversaryHintsMarked { get; internal set; }
    public bool prestigedDuringSecondAnniversaryEvent { get; internal set; }

    /// <summary>Periods follow each other without a gap, however long the game was closed.</summary>
    public DateTime lastCandyAmountCapDailyReset { get; internal set; }
    public double candyAmountCollectedSinceLastDailyCapReset { get; internal set; }

    /// <summary>The event with the tree is over for good.</summary>
    public bool IsChristmasTreeEnabled() => false;

    /// <summary>
    /// Also true before the first UpdateEvents of a new game, when neither flag has been set yet.
    /// </summary>
    public bool IsSecondAnniversaryEventEnabled() => secondAnniversaryEventEnabled || !secondAnniversaryEventAlreadyDisabled;

    void UpdateEvents(DateTime now)
    {
        halloweenEnabled = host.titleData.halloweenOfferConfig?.IsOpen(now) ?? false;
        // A bundle that exists is kept while the feast is open, so an update doesn't replace it
        // with a new one.
        halloweenFlashOfferBundle = halloweenEnabled ? halloweenFlashOfferBundle ?? ServerSideFlashOfferBundle.CreateHalloweenBundle(this) : null;
        // What the calendar doesn't list is over.
        secondAnniversaryEventEnabled = host.titleData.eventsInfo.GetEventConfig("secondAnniversary") is { } config && config.startDate <= now && now < config.endDate;
        // Stays set once the feast was found closed. If it opens later it still counts, as the
        // other flag is enough for IsSecondAnniversaryEventEnabled.
        secondAnniversaryEventAlreadyDisabled |= !secondAnniversaryEventEnabled;
        secondAnniversaryFlashOffersBundle = secondAnniversaryEventEnabled ? secondAnniversaryFlashOffersBundle ?? ServerSideFlashOfferBundle.CreateSecondAnniversaryBundle(this) : null;

        var elapsed = (now - lastCandyAmountCapDailyReset).TotalSeconds;
        // MinValue means that no period has begun, so the first one starts now and the counters
        // stay as they are.
        if (lastCandyAmountCapDailyReset == DateTime.MinValue) lastCandyAmountCapDailyReset = now;
        else if (elapsed >= CANDY_CAP_PERIOD)
        {
            // Steps back to where the current period began: after 80000 seconds two periods have
            // passed, and the new one is already 8000 seconds old.
            lastCandyAmountCapDailyReset = now.AddSeconds(-(elapsed % CANDY_CAP_PERIOD));
            candyAmountCollectedSinceLastDailyCapReset = 0;
            christmasTreatVideosWatchedSinceLastReset = 0;
        }
    }

    /// <summary>
    /// Needs a known trusted time; Value throws without one.
    /// </summary>
    public TimeSpan GetDailtyCapResetTimer() => lastCandyAmountCapDailyReset.AddSeconds(CANDY_CAP_PERIOD) - host.trustedNow!.Value;
    public bool HasValidCandyCollectQuest() => dailyQuest is { isCandyQuest: true } && !CanCollectDailyQuest();

    void AddCappedCandies(double amount)
    {
        if (amount <= 0) return;
        var cap = host.titleData.christmasCandyCapAmount;
        // A cap of 0 or less means no limit. With a cap of 100 and 90 collected, 25 new candies
        // shrink to 10; beyond the cap the result is 0, not negative.
        if (cap > 0) amount = Math.Clamp(cap - candyAmountCollectedSinceLastDailyCapReset, 0, amount);
        candies.Increment(amount);
        candyAmountCollectedSinceLastDailyCapReset += amount;
        // The quest counts what was credited, not what was offered, and drops fractions.
        dailyQuest?.Did(Deed.CollectCandy, (int)amount);
    }
}
