namespace Vandrel.Simulation;

/// <summary>Milestones, quests, achievements, and mines.</summary>
public sealed partial class Simulator
{
    const int REWARD_DROPS = 30;

    static readonly double[] DAILY_SKIP_COSTS = [15, 20, 25, 30];

    public DailyQuest? dailyQuest { get; internal set; }
    public DateTime dailyQuestCollectedTime { get; internal set; }
    public int lastDailyQuest { get; internal set; }
    public int dailySkipCount { get; internal set; }
    public int dailyQuestsAppearedCount { get; internal set; }
    public QuestOfUpdate? questOfUpdate { get; internal set; }
    public List<int> completedQuestOfUpdates { get; } = [];

    // ---------------------------------------------------------------- milestones

    public bool CanCollectUnlockReward(Unlock unlock) => !unlock.isCollected && unlock.IsReqSatisfied(this);

    public void TryCollectUnlockReward(Unlock unlock)
    {
        if (!CanCollectUnlockReward(unlock)) return;
        unlock.GiveReward(this);
        activeWorld.shouldSoftSave = true;
        tutorial.UnlockCollected();
        shouldAskForRate |= unlock.id is UnlockIds.RING_ICE or UnlockIds.HERO_SAM;
    }

    public void UnlockCompass() => hasCompass = true;
    public void UnlockDailies() => hasDailies = true;
    public void UnlockSkillPoinstAutoDistribution() => hasSkillPointsAutoDistribution = true;
    public void UnlockMerchant() => isMerchantUnlocked = true;

    // ---------------------------------------------------------------- the daily quest

    void UpdateDailyQuest(DateTime now)
    {
        // Collected while the time was unknown.
        if (dailyQuestCollectedTime == DateTime.MaxValue) dailyQuestCollectedTime = now;
        if (dailyQuest == null && hasDailies && (now - dailyQuestCollectedTime).TotalSeconds > DailyQuest.GetTimeBetweenQuests()) StartRandomDailyQuest();
    }

    void StartRandomDailyQuest()
    {
        dailyQuestsAppearedCount++;
        var quests = DailyQuest.GetAllAvailable(this);
        dailyQuest = quests.Count == 0 ? null : quests[random.GetRouletteOutcome([.. quests.Select(quest => quest.GetChanceWeight(this))])];
        foreach (var world in allWorlds) world.ResetDailyQuestProgress();
    }

    public bool CanCollectDailyQuest() => dailyQuest is { } quest && quest.progress >= quest.goal;

    public void TryCollectDailyQuest(DropPosition dropPosition)
    {
        if (!CanCollectDailyQuest()) return;
        dailyQuest!.GiveReward(dropPosition, this);
        lastDailyQuest = dailyQuest.id;
        dailySkipCount = 0;
        profile.stats.OnDailyComplete();
        dailyQuestCollectedTime = host.trustedNow ?? DateTime.MaxValue;
        dailyQuest = null;
    }

    public double GetSkipDailyCost() => DAILY_SKIP_COSTS[Math.Min(dailySkipCount, DAILY_SKIP_COSTS.Length - 1)];
    public bool CanSkipDailyQuest() => dailyQuest != null && !CanCollectDailyQuest() && credits.CanAfford(GetSkipDailyCost());

    public void SkipDailyQuest()
    {
        if (dailyQuest == null) return;
        credits.Decrement(GetSkipDailyCost());
        lastDailyQuest = dailyQuest.id;
        dailySkipCount++;
        profile.stats.OnDailySkip();
        StartRandomDailyQuest();
    }

    public void TryToCollectQuestOfUpdate(DropPosition pos)
    {
        if (questOfUpdate is not { } quest || !quest.IsCompleted()) return;
        quest.reward.dropPosition = pos;
        quest.reward.Give(this, activeWorld);
        completedQuestOfUpdates.Add(quest.id);
        questOfUpdate = null;
    }

    // ---------------------------------------------------------------- achievements

    public bool CanCollectAchievement(string id) => profile.stats.GetAchievement(id) && !achievementCollecteds[id];

    public void TryCollectAchievement(string id, DropPosition dropPosition)
    {
        if (!CanCollectAchievement(id)) return;
        achievementCollecteds[id] = true;
        activeWorld.RainCurrencyOnUi(UiState.HUB_ACHIEVEMENTS, CurrencyType.GEM, achievementRewards[id], dropPosition, REWARD_DROPS);
    }

    // ---------------------------------------------------------------- mines

    public void UnlockMineToken() => mineToken.unlocked = true;
    public void UnlockMineScrap() => mineScrap.unlocked = true;
    public bool CanCollectMine(Mine mine) => mine.unlocked && host.trustedNow is { } now && (now - mine.timeCollected).TotalSeconds >= mine.period;

    public void TryCollectMine(Mine mine, DropPosition dropPosition)
    {
        if (!CanCollectMine(mine)) return;
        isMineEverCollected = true;
        mine.timeCollected = host.trustedNow!.Value;
        activeWorld.RainCurrencyOnUi(UiState.SHOP_MINE, mine.rewardCurrency, mine.GetReward(), dropPosition, REWARD_DROPS);
        profile.stats.OnMineCollected();
    }

    public void TryUpgradeMine(Mine mine)
    {
        if (mine.IsMaxed() || !aeons.CanAfford(mine.GetUpgradeCost())) return;
        aeons.Decrement(mine.GetUpgradeCost());
        mine.level++;
        UpdateUniversalTotalBonus();
    }
}
