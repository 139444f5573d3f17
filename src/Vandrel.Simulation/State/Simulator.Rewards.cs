namespace Vandrel.Simulation;

/// <summary>Milestones, quests, achievements, and mines.</summary>
public sealed partial class Simulator
{
    const int REWARD_DROPS = 30;

    static readonly double[] DAILY_SKIP_COSTS = [15, 20, 25, 30];

    /// <summary>Milestones that no world shows any more.</summary>
    public List<Unlock> oldUnlocks { get; private set; } = [];
    public Unlock? unlockCompass { get; private set; }

    /// <summary>The adventure goes on to new stages while the game is closed.</summary>
    public bool hasCompass { get; internal set; }
    public bool hasDailies { get; internal set; }
    public bool hasSkillPointsAutoDistribution { get; internal set; }
    public bool isMerchantUnlocked { get; internal set; }

    public Dictionary<string, bool> achievementCollecteds { get; } = [];
    public Dictionary<string, double> achievementRewards { get; } = [];

    /// <summary>Added since the player last looked at the statistics.</summary>
    public List<int> newStats { get; } = [];

    public MineToken mineToken { get; } = new();
    public MineScrap mineScrap { get; } = new();
    public bool isMineEverCollected { get; internal set; }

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
        if (dailyQuest.isCandyQuest) numCandyQuestAnniversaryCompleted++;
        dailySkipCount = 0;
        profile.stats.OnDailyComplete();
        dailyQuestCollectedTime = host.trustedNow ?? DateTime.MaxValue;
        dailyQuest = null;
    }

    public double GetSkipDailyCost() => DAILY_SKIP_COSTS[Math.Min(dailySkipCount, DAILY_SKIP_COSTS.Length - 1)];
    public bool CanAffordSkipDailyQuest() => credits.CanAfford(GetSkipDailyCost());
    public bool CanSkipDailyQuestWithoutCost() => dailyQuest != null && !CanCollectDailyQuest();
    public bool CanSkipDailyQuest() => CanSkipDailyQuestWithoutCost() && CanAffordSkipDailyQuest();

    public void SkipDailyQuest()
    {
        if (dailyQuest == null) return;
        credits.Decrement(GetSkipDailyCost());
        lastDailyQuest = dailyQuest.id;
        dailySkipCount++;
        profile.stats.OnDailySkip();
        StartRandomDailyQuest();
    }

    void UpdateQuestOfUpdate(DateTime now)
    {
        if (questOfUpdate is not { } quest) return;
        quest.Update(now);
        if (quest.IsCompleted() || !quest.isExpired) return;
        failedQuestOfUpdates.Add(quest.id);
        questOfUpdate = null;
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

    /// <summary>Each chain counts once.</summary>
    public int GetNumCollectableAchievements()
    {
        var count = questOfUpdate?.IsCompleted() == true ? 1 : 0;
        for (var i = 0; i < PlayerStats.achievements.Count; i++)
            if (CanCollectAny(PlayerStats.achievements[i])) count++;
        return count;
    }

    bool CanCollectAny(AchievementChain chain)
    {
        for (var tier = 0; tier < chain.targets.Length; tier++)
            if (CanCollectAchievement(chain.GetId(tier))) return true;
        return false;
    }

    public void TryCollectAchievement(string id, DropPosition dropPosition)
    {
        if (!CanCollectAchievement(id)) return;
        achievementCollecteds[id] = true;
        activeWorld.RainCurrencyOnUi(UiState.HUB_ACHIEVEMENTS, CurrencyType.GEM, achievementRewards[id], dropPosition, REWARD_DROPS);
    }

    // ---------------------------------------------------------------- mines

    public void UnlockMineToken() => UnlockMine(mineToken);
    public void UnlockMineScrap() => UnlockMine(mineScrap);

    void UnlockMine(Mine mine)
    {
        mine.unlocked = true;
        UpdateUniversalTotalBonus();
    }

    public bool CanCollectMine(Mine mine) => mine.unlocked && host.trustedNow is { } now && (now - mine.timeCollected).TotalSeconds >= mine.period;

    public bool MineAnyUnlocked() => mineToken.unlocked || mineScrap.unlocked;

    /// <summary>Seconds; -1 while the time is unknown.</summary>
    public double GetTimeToCollectMine(Mine mine) => host.trustedNow is { } now ? Math.Max(0, mine.period - (now - mine.timeCollected).TotalSeconds) : -1;

    public void TryCollectMine(Mine mine, DropPosition dropPosition)
    {
        if (!CanCollectMine(mine)) return;
        isMineEverCollected = true;
        mine.timeCollected = host.trustedNow!.Value;
        activeWorld.RainCurrencyOnUi(UiState.SHOP_MINE, mine.rewardCurrency, mine.GetReward(), dropPosition, REWARD_DROPS);
        profile.stats.OnMineCollected();
    }

    public bool CanUpgradeMine(Mine mine) => !mine.IsMaxed() && aeons.CanAfford(mine.GetUpgradeCost());

    public void TryUpgradeMine(Mine mine)
    {
        if (!CanUpgradeMine(mine)) return;
        aeons.Decrement(mine.GetUpgradeCost());
        mine.level++;
        UpdateUniversalTotalBonus();
    }

    // ---------------------------------------------------------------- where locked things open

    const int STAGE_FOR_MYTHICAL_HINT = 485;

    public bool HasMythicalTabHint() => worldStandard.maxStageReached >= STAGE_FOR_MYTHICAL_HINT;
    public string GetMythicalHintString() => GetStageHint(UnlockIds.MYTHICAL_SLOT_00);
    public string GetTrinketSmithHintString() => GetStageHint(UnlockIds.TRINKET_DISASSEMBLE);
    public string GetTrinketHintString() => HasEmptyTrinketSlot() ? LM.Get("TRINKET_UNLOCK_HINT") : GetStageHint(UnlockIds.TRINKET_SLOT_00);
    string GetStageHint(uint unlockId) => LM.Get("ADVENTURE_STAGE_UNLOCK_HINT", GetUnlock(unlockId).GetReqInt());
}
