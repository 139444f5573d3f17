using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>What the service has for the player: a present, and news. Everything stays here until it was taken.</summary>
public sealed class Mailbox(PlayfabManager playfab)
{
    readonly Queue<NewsData> pendingNews = [];
    readonly List<NewsData> availableNewsWaitingForStageFilter = [];

    public RewardData? rewardToClaim { get; private set; }

    /// <summary>The service was asked to let go of its present. Its answer decides, whatever else is heard meanwhile.</summary>
    bool isClaiming;

    /// <summary>The service was asked what it has. A present that it let go of meanwhile already belongs to the player.</summary>
    public void OnReward(RewardData? reward, Simulator sim)
    {
        if (isClaiming) return;
        rewardToClaim = reward?.HasReward() == true ? reward : null;
        // Another present lies in its place: the service had let go of the old one before the game heard of it.
        if (rewardToClaim == null || sim.rewardBeingClaimed?.IsSame(rewardToClaim) == false) sim.TakeClaimedReward();
    }

    /// <summary>Asks the service to let go of its present, so that it is paid once. If that fails, it can be tried again.</summary>
    /// <param name="save">Keeps the game, in which the present waits for the answer.</param>
    public void Claim(Simulator sim, Action save, Action<RewardData?> onEnd)
    {
        sim.rewardBeingClaimed = rewardToClaim;
        save();
        isClaiming = true;
        playfab.EraseReward(isSuccess =>
        {
            isClaiming = false;
            if (isSuccess) rewardToClaim = null;
            onEnd(isSuccess ? sim.TakeClaimedReward() : null);
        });
    }

    // ---------------------------------------------------------------- news

    public void OnNews(IEnumerable<NewsData> news)
    {
        pendingNews.Clear();
        availableNewsWaitingForStageFilter.Clear();
        foreach (var item in news.OrderBy(static item => item.dateTime)) pendingNews.Enqueue(item);
    }

    /// <summary>The oldest message that concerns the player now. What is for later stages waits; what came too late goes.</summary>
    public NewsData? PeekNextNews(Simulator sim)
    {
        if (pendingNews.Count + availableNewsWaitingForStageFilter.Count == 0 || !playfab.trustedTime.IsReady()) return null;
        var (now, stage) = (playfab.trustedTime.Get(), Math.Max(sim.worldStandard.maxStageReached, sim.maxStagePrestigedAt));
        bool Concerns(NewsData item) => item.CanBeShownReachingMinStage(stage, now, sim.lastNewsTimestam);
        while (pendingNews.TryPeek(out var next))
        {
            if (!Concerns(next)) pendingNews.Dequeue();
            else if (next.body.minStage > stage) availableNewsWaitingForStageFilter.Add(pendingNews.Dequeue());
            else if (next.dateTime <= now) return next;
            else break;
        }
        availableNewsWaitingForStageFilter.RemoveAll(item => !Concerns(item));
        // Whoever has just arrived somewhere has enough to look at.
        return availableNewsWaitingForStageFilter.Find(item => item.body.minStage < stage && item.dateTime <= now);
    }
}
