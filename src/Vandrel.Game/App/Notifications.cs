/*
 * Keeps a list of messages with their due times while the window is hidden. Schedule fills it from
 * the delays that GetDelays reads out of the game, leaving out what is already ready, unknown or
 * switched off by the player. Update, called once per frame, sends what is due and removes it, and
 * Cancel drops the rest when the window is shown again.
 */
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Tells through the desktop what has become ready while the window is hidden: each thing once, at its time.</summary>
public sealed class Notifications(IPlatform platform)
{
    /// <summary>Seconds. What is ready sooner doesn't need a message.</summary>
    const double SOON = 5;

    /// <summary>Seconds. What isn't known comes in thousands of years.</summary>
    const double NEVER = 1e8;

    /// <summary>
    /// Ids of the event's parts and the text for each. Several parts share a text, so a message can
    /// come more than once, each time for another part.
    /// </summary>
    static readonly (string id, string key)[] anniversary =
    [
        ("freeTokens", "UI_PUSH_FREE_GIFT_BIRTHDAY"), ("freeScraps", "UI_PUSH_FREE_GIFT_BIRTHDAY"), ("freeGems", "UI_PUSH_FREE_GIFT_BIRTHDAY"),
        ("gemsOffer2", "NOTIF_SHOP_OFFER"), ("gemsOffer", "NOTIF_SHOP_OFFER"), ("currencyBundle", "NOTIF_SHOP_OFFER"), ("currencyBundle2", "NOTIF_SHOP_OFFER"),
    ];

    readonly List<(DateTime due, string key)> waiting = [];

    public void Cancel() => waiting.Clear();

    public void Schedule(Simulator sim)
    {
        // Clearing comes before the check of the setting, so a second call leaves no doubles and
        // switched off messages leave none waiting.
        Cancel();
        if (!sim.profile.shell.notifOn) return;
        foreach (var (kind, key, delay) in GetDelays(sim))
            if (delay is > 0 and < NEVER && sim.profile.shell.IsAllowed(kind)) waiting.Add((platform.now.AddSeconds(delay), key));
    }

    /// <summary>Call it while nobody looks.</summary>
    public void Update()
    {
        // Counting down keeps the places of the entries still to be checked when one is removed.
        for (var i = waiting.Count - 1; i >= 0; i--)
        {
            if (waiting[i].due > platform.now) continue;
            platform.Notify("Vandrel", LM.Get(waiting[i].key));
            waiting.RemoveAt(i);
        }
    }

    /// <summary>Seconds until each thing is ready. Nothing is to be told of those that aren't above 0.</summary>
    static IEnumerable<(NotificationKind kind, string key, double delay)> GetDelays(Simulator sim)
    {
        yield return (NotificationKind.FREE_CHEST, "NOTIF_FREE_CHEST", sim.chests.GetTimeForNextFreeLootpack());
        yield return (NotificationKind.SPECIAL_OFFER, "NOTIF_SHOP_OFFER", sim.offers.GetTimeForNextShopOffer());
        if (sim.host.trustedNow is not { } now) yield break;
        // The earliest mine counts. Times of 3 and 600 seconds give 600, because 3 is too soon,
        // and with no mine left the -1 is dropped by Schedule.
        yield return (NotificationKind.MINE, "NOTIF_MINE_COLLECT",
            new Mine[] { sim.mines.mineScrap, sim.mines.mineToken }.Where(static mine => mine.unlocked)
                .Select(sim.mines.GetTimeToCollectMine).Where(static time => time > SOON)
                .DefaultIfEmpty(-1).Min());
        // The remaining wait is the time between quests minus the time since the last was
        // collected. Below SOON, or with a quest still open, nothing is yielded.
        if (sim.hasDailies && sim.quests.dailyQuest == null
            && DailyQuest.GetTimeBetweenQuests() - (now - sim.quests.dailyQuestCollectedTime).TotalSeconds is >= SOON and var quest)
            yield return (NotificationKind.SIDE_QUEST, "NOTIF_DAILY_QUEST", quest);
        if (sim.tutorial.AreFlashOffersUnlocked() && sim.offers.flashOfferBundle is { } offers)
            yield return (NotificationKind.FLASH_OFFER, "NOTIF_FLASH_OFFER", offers.GetRemainingDur(now));
        // The bonus is full after one day. With 0.25 days passed, 0.75 times 86400 gives 64800
        // seconds, and after a full day the result isn't above 0.
        if (sim.tutorial.IsAeonDustUnlocked())
            yield return (NotificationKind.DUST_REST_BONUS, "NOTIF_REST_BONUS",
                (1 - sim.rifts.GetDaysPassedSinceLastTimeRiftRestBonusCollected()) * TimeSpan.SecondsPerDay);
        // This ends the whole sequence, so anything that doesn't depend on the anniversary has to
        // be yielded before it.
        if (!sim.feasts.IsSecondAnniversaryEventEnabled()) yield break;
        // A part that has already begun gives a negative delay, which Schedule leaves out.
        foreach (var (id, key) in anniversary)
            if (sim.host.titleData.eventsInfo.GetInternalEventConfig("secondAnniversary", id) is { } part)
                yield return (NotificationKind.EVENTS, key, (part.startDate - now).TotalSeconds);
    }
}
