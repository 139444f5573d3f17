namespace Vandrel.Simulation;

/// <summary>A milestone of one world: a requirement, and a reward that is given once.</summary>
public sealed class Unlock(uint id, World world, UnlockReq req, UnlockReward reward, bool isHidden = false)
{
    public const string NONE = "$NONE$";

    /// <summary>The key in the save.</summary>
    public uint id { get; } = id;
    public World world { get; } = world;
    public UnlockReq req { get; } = req;
    public UnlockReward reward { get; } = reward;
    public bool isCollected { get; internal set; }

    /// <summary>Collected like any other, but shown nowhere.</summary>
    public bool isHidden { get; } = isHidden;

    public uint GetId() => id;
    public UnlockReward GetReward() => reward;
    public bool IsReqSatisfied(Simulator sim) => req.IsSatisfied(sim, world);

    public void GiveReward(Simulator sim)
    {
        if (isCollected) return;
        isCollected = true;
        reward.Give(sim, world);
    }

    /// <summary>Pays a currency at once as drops; its caller knows that it wasn't collected yet.</summary>
    public void RainCurrency()
    {
        if (reward is not UnlockRewardCurrency currency) return;
        isCollected = true;
        currency.RainCurrency(world);
    }

    public string GetReqString() => req.GetReqString();
    public string GetReqStringLessDetail() => req.GetReqStringLessDetail();
    public string GetReqStringEvenLessDetail() => req.GetReqStringEvenLessDetail();
    public int GetReqInt() => req.GetReqInt();
    public string GetReqSatisfiedString() => req.GetReqSatisfiedString();
    public string GetRewardString() => reward.GetRewardString();
    public string GetRewardedString() => reward.GetRewardedString();

    /// <summary>Orders the unlocks of a world.</summary>
    public int GetReqAmount() => req switch
    {
        UnlockReqReachStage stage => stage.stageNo,
        UnlockReqReachHeroLevel hero => hero.level,
        UnlockReqTimeChallenge time => time.challenge.GetTargetTotWave(),
        UnlockReqRiftChallenge rift => rift.challenge.GetTargetTotWave(),
        _ => throw new NotImplementedException($"{req} has no amount"),
    };

    /// <summary>The stage to reach, or -1 if there is none ahead.</summary>
    public int GetNextUnlockStage(int curStageNo) => !isCollected && req is UnlockReqReachStage stage && stage.stageNo > curStageNo ? stage.stageNo : -1;

    public bool DoesRewardCurrency() => reward is UnlockRewardCurrency;

    public string GetHeroId() => reward is UnlockRewardHero hero ? hero.heroId : NONE;
    public string GetTotemId() => reward is UnlockRewardTotem totem ? totem.totem.id : NONE;
    public string GetRuneId() => reward is UnlockRewardRune rune ? rune.rune.id : NONE;
    public string GetMerchantItemId() => reward is UnlockRewardMerchantItem item ? item.merchantItem.GetId() : NONE;

    public ChallengeWithTime? GetTimeChallengeIfExists() => (req as UnlockReqTimeChallenge)?.challenge;
}
