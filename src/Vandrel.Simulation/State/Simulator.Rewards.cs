namespace Vandrel.Simulation;

/// <summary>Milestones, and presents from outside.</summary>
public sealed partial class Simulator
{
    /// <summary>Milestones that no world shows any more.</summary>
    public List<Unlock> oldUnlocks { get; } = [];

    /// <summary>The adventure goes on to new stages while the game is closed.</summary>
    public bool hasCompass { get; internal set; }
    public bool hasDailies { get; internal set; }
    public bool hasSkillPointsAutoDistribution { get; internal set; }

    /// <summary>Added since the player last looked at the statistics.</summary>
    public List<int> newStats { get; } = [];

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

    // ---------------------------------------------------------------- presents from outside

    public Dictionary<SocialRewards.Network, SocialRewards.Status> socialRewardsStatus { get; } =
        Enum.GetValues<SocialRewards.Network>().ToDictionary(network => network, _ => new SocialRewards.Status());

    /// <summary>Granted and not yet collected.</summary>
    public List<RewardData> rewardsToGive { get; } = [];

    /// <summary>
    /// A present that the service is asked to let go of. It waits here, so that it is neither lost nor paid twice if the game ends meanwhile.
    /// </summary>
    public RewardData? rewardBeingClaimed { get; set; }

    /// <summary>The service has let go of it.</summary>
    public RewardData? TakeClaimedReward()
    {
        if (rewardBeingClaimed is not { } reward) return null;
        rewardBeingClaimed = null;
        rewardsToGive.Insert(0, reward);
        activeWorld.shouldSave = true;
        return reward;
    }

    /// <summary>The newest message that the player has read.</summary>
    public DateTime lastNewsTimestam { get; internal set; }

    // ---------------------------------------------------------------- where locked things open

    const int STAGE_FOR_MYTHICAL_HINT = 485;

    public bool HasMythicalTabHint() => worldStandard.maxStageReached >= STAGE_FOR_MYTHICAL_HINT;
    public string GetMythicalHintString() => GetStageHint(UnlockIds.MYTHICAL_SLOT_00);
    public string GetTrinketSmithHintString() => GetStageHint(UnlockIds.TRINKET_DISASSEMBLE);
    public string GetTrinketHintString() => trinkets.HasEmptyTrinketSlot() ? LM.Get("TRINKET_UNLOCK_HINT") : GetStageHint(UnlockIds.TRINKET_SLOT_00);
    string GetStageHint(uint unlockId) => LM.Get("ADVENTURE_STAGE_UNLOCK_HINT", GetUnlock(unlockId).GetReqInt());
}
