/*
 * Runs the life of the side quest: wait, draw, collect or skip, and draw again. Update must be
 * called regularly with the present time, as it starts a new quest once the wait is over and
 * retires a quest of update that ran out. Collecting starts the wait, while skipping costs gems
 * and draws a replacement at once. Both note the last id first, because the draw uses it to avoid
 * repeats.
 */
namespace Vandrel.Simulation;

/// <summary>The side quest of the day, and the one that comes with an update.</summary>
public sealed class Quests(Simulator sim)
{
    static readonly double[] DAILY_SKIP_COSTS = [15, 20, 25, 30];

    public DailyQuest? dailyQuest { get; internal set; }
    public DateTime dailyQuestCollectedTime { get; internal set; }
    public int lastDailyQuest { get; internal set; }
    public int dailySkipCount { get; internal set; }
    public int dailyQuestsAppearedCount { get; internal set; }
    public int numCandyQuestCompleted { get; internal set; }
    public int numCandyQuestAnniversaryCompleted { get; internal set; }
    public QuestOfUpdate? questOfUpdate { get; internal set; }
    public List<int> completedQuestOfUpdates { get; } = [];
    public List<int> failedQuestOfUpdates { get; } = [];

    internal void Update(DateTime now)
    {
        UpdateDailyQuest(now);
        UpdateQuestOfUpdate(now);
    }

    void UpdateDailyQuest(DateTime now)
    {
        // Collected while the time was unknown.
        if (dailyQuestCollectedTime == DateTime.MaxValue) dailyQuestCollectedTime = now;
        // An unset collection time lies so far back that the first quest comes as soon as dailies
        // are open.
        if (dailyQuest == null && sim.hasDailies && (now - dailyQuestCollectedTime).TotalSeconds > DailyQuest.GetTimeBetweenQuests()) StartRandomDailyQuest();
    }

    void StartRandomDailyQuest()
    {
        // Must come before GetAllAvailable, which reads this count to decide whether only long
        // tasks are offered.
        dailyQuestsAppearedCount++;
        var quests = DailyQuest.GetAllAvailable(sim);
        // The weights stand in the order of the quests, so the outcome of the roulette serves as
        // index into the same list.
        dailyQuest = quests.Count == 0 ? null : quests[sim.random.GetRouletteOutcome([.. quests.Select(quest => quest.GetChanceWeight(sim))])];
        foreach (var world in sim.allWorlds) world.ResetDailyQuestProgress();
    }

    public bool CanCollectDailyQuest() => dailyQuest is { } quest && quest.progress >= quest.goal;

    public void TryCollectDailyQuest(DropPosition dropPosition)
    {
        if (!CanCollectDailyQuest()) return;
        dailyQuest!.GiveReward(dropPosition, sim);
        lastDailyQuest = dailyQuest.id;
        if (dailyQuest.isCandyQuest) numCandyQuestAnniversaryCompleted++;
        // The next skip costs 15 again.
        dailySkipCount = 0;
        sim.profile.stats.OnDailyComplete();
        // Without a trusted time the maximum marks the moment as unknown, and the next daily
        // update replaces it, so the wait starts then.
        dailyQuestCollectedTime = sim.host.trustedNow ?? DateTime.MaxValue;
        dailyQuest = null;
    }

    /// <summary>
    /// Successive skips cost 15, 20, 25 and 30, and from the fourth on the price stays at 30.
    /// </summary>
    public double GetSkipDailyCost() => DAILY_SKIP_COSTS[Math.Min(dailySkipCount, DAILY_SKIP_COSTS.Length - 1)];
    public bool CanAffordSkipDailyQuest() => sim.credits.CanAfford(GetSkipDailyCost());
    /// <summary>
    /// Leaves the price out of the question; it does not mean that the skip is free. A finished
    /// quest can't be skipped, only collected.
    /// </summary>
    public bool CanSkipDailyQuestWithoutCost() => dailyQuest != null && !CanCollectDailyQuest();
    public bool CanSkipDailyQuest() => CanSkipDailyQuestWithoutCost() && CanAffordSkipDailyQuest();

    public void SkipDailyQuest()
    {
        if (dailyQuest == null) return;
        // Paid before dailySkipCount rises, or the player would be charged the price of the next
        // skip.
        sim.credits.Decrement(GetSkipDailyCost());
        lastDailyQuest = dailyQuest.id;
        dailySkipCount++;
        sim.profile.stats.OnDailySkip();
        StartRandomDailyQuest();
    }

    void UpdateQuestOfUpdate(DateTime now)
    {
        if (questOfUpdate is not { } quest) return;
        quest.Update(now);
        // A completed quest stays after its end until it is collected; only an unfinished one is
        // entered as failed.
        if (quest.IsCompleted() || !quest.isExpired) return;
        failedQuestOfUpdates.Add(quest.id);
        questOfUpdate = null;
    }

    public void TryToCollectQuestOfUpdate(DropPosition pos)
    {
        if (questOfUpdate is not { } quest || !quest.IsCompleted()) return;
        quest.reward.dropPosition = pos;
        quest.reward.Give(sim, sim.activeWorld);
        completedQuestOfUpdates.Add(quest.id);
        questOfUpdate = null;
    }
}
