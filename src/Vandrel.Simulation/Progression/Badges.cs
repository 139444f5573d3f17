/*
 * Defines the badges, works out which are earned and tells which to show or notify. Badges holds a
 * fixed list of Badge objects, each with two conditions on the simulator, one for being earned and
 * one for being obtainable. The earned condition is evaluated only when someone asks, so showing,
 * notifying or saving can each be the moment at which a badge becomes earned. LoadState puts saved
 * flags back.
 */
using static Vandrel.Simulation.BadgeId;

namespace Vandrel.Simulation;

/// <summary>The numbers stand in saves.</summary>
public enum BadgeId { WintertadeParticipant, WintertideCollector, SnakeEater, OneYearAnniversaryParticipant, WintertadeTopOfTree, CataclysmSurviver,
    /// <summary>
    /// Numbers are implicit, from WintertadeParticipant at 0 to this one at 6, so a new badge has
    /// to go after the last, or saved numbers change their meaning.
    /// </summary>
    TwoYearsAnniversaryParticipant }

/// <summary>A mark of distinction. Nothing awards it: whoever asks finds out that it is earned, and from then on it stays.</summary>
public sealed class Badge(BadgeId id, string descriptionKey, Func<Simulator, bool> updateEarnedState, Func<Simulator, bool> canBeObtained)
{
    bool earned;

    public BadgeId Id { get; } = id;
    public string Description => LM.Get(descriptionKey);
    public bool NotificationDismissed { get; private set; }

    public bool CanBeObtained(Simulator simulator) => canBeObtained(simulator);
    /// <summary>
    /// The condition runs at each call, even for an earned badge, but the flag can only be turned
    /// on here: a condition that later becomes false takes nothing away.
    /// </summary>
    public bool HasBeenEarnedByPlayer(Simulator simulator) => earned |= updateEarnedState(simulator);

    /// <summary>Invites to a feat that the player hasn't looked at yet.</summary>
    public bool IsNotificationEnabled(Simulator simulator) => !NotificationDismissed && !HasBeenEarnedByPlayer(simulator) && CanBeObtained(simulator);

    /// <summary>
    /// Overwrites both flags, even from true to false.
    /// </summary>
    public void LoadState(bool earned, bool notificationDismissed) => (this.earned, NotificationDismissed) = (earned, notificationDismissed);
    public void DimissNotification() => NotificationDismissed = true;
}

public sealed class Badges(Simulator simulator)
{
    /// <summary>
    /// Compared with an index by at least: 100 earns the badge, 99 doesn't.
    /// </summary>
    const int SNAKE_RIFT = 100;

    /// <summary>In the order in which they are shown and saved.</summary>
    public IReadOnlyList<Badge> All { get; } =
    [
        new(CataclysmSurviver, "UI_BADGE_CATACLYSM", static sim => sim.isCataclysmSurviver, static _ => false),
        new(WintertadeParticipant, "UI_BADGE_WINTERTIDE_PARTICIPATE",
            static sim => sim.offers.christmasOfferBundle.tree.Any(static row => row.Any(static node => node.offer.purchasesLeft == 0)), IsWinter),
        new(WintertadeTopOfTree, "UI_BADGE_WINTERTIDE_TOP", static sim => sim.offers.christmasOfferBundle.tree[^1][0].offer.purchasesLeft == 0, IsWinter),
        new(WintertideCollector, "UI_BADGE_WINTERTIDE_COMPLETE", static sim => sim.offers.christmasOfferBundle.IsTreeFullyPurchased(), IsWinter),
        new(SnakeEater, "UI_BADGE_DEFEAT_DEZ100", static sim => sim.worldRift.GetLatestUnlockedRiftChallengeIndex() >= SNAKE_RIFT,
            static sim => sim.worldRift.IsModeUnlocked()),
        new(OneYearAnniversaryParticipant, "UI_BADGE_ANNIVERSARY", static sim => sim.quests.completedQuestOfUpdates.Contains(QuestOfUpdate.Anniversary01),
            static _ => false),
        new(TwoYearsAnniversaryParticipant, "UI_BADGE_ANNIVERSARY_2", static sim => sim.feasts.prestigedDuringSecondAnniversaryEvent,
            static sim => sim.feasts.IsSecondAnniversaryEventEnabled() && sim.tutorial.prestige == TutorialManager.Prestige.FIN),
    ];

    /// <summary>
    /// Shared by the three winter badges, which can be had only while the tree is enabled.
    /// </summary>
    static bool IsWinter(Simulator simulator) => simulator.feasts.IsChristmasTreeEnabled();

    /// <summary>What the player has, and what can still be had.</summary>
    public List<Badge> GetDisplayableBadges() => [.. All.Where(badge => badge.HasBeenEarnedByPlayer(simulator) || badge.CanBeObtained(simulator))];

    public int GetNumBadgesToNotify()
    {
        var count = 0;
        for (var i = 0; i < All.Count; i++)
            if (All[i].IsNotificationEnabled(simulator)) count++;
        return count;
    }

    /// <summary>
    /// First throws when no badge matches, so each BadgeId needs its entry in All.
    /// </summary>
    public Badge GetBadgeWithId(BadgeId id) => All.First(badge => badge.Id == id);
}
