namespace Vandrel.Simulation;

/// <summary>Something short that is watched for a reward.</summary>
/// <param name="currency">Of what it pays, unless that is an offer.</param>
/// <param name="offer">The flash offer that costs it.</param>
/// <param name="isCapped">One of those that the shop has a few of. Others are paid by the dragon.</param>
public sealed record Video(CurrencyType currency, double amount, FlashOffer? offer = null, bool isCapped = false)
{
    /// <summary>To the end: the reward waits to be taken.</summary>
    public bool isWatched { get; internal set; }
}

/// <summary>Videos that pay.</summary>
public sealed partial class Simulator
{
    const int CAPPED_VIDEO_MAX_STACK = 3;
    const double CAPPED_VIDEO_CREDITS_PERIOD = 1200;

    /// <summary>
    /// On, or watched and not paid yet. Saves keep it from its first moment, so that a game that breaks down meanwhile owes its reward.
    /// </summary>
    public Video? video { get; internal set; }

    /// <summary>The last videos that paid gems and candies.</summary>
    public DateTime lastCappedWatchedTime { get; internal set; }
    public DateTime lastCappedCandiesWatchedTime { get; internal set; }

    /// <summary>Videos that may be watched now. Three wait at most.</summary>
    public int GetNumCappedVideo(CurrencyType type) => (type, host.trustedNow) switch
    {
        (_, null) => 0,
        (CurrencyType.GEM, { } now) => (int)Math.Clamp((now - lastCappedWatchedTime).TotalSeconds / CAPPED_VIDEO_CREDITS_PERIOD, 0, CAPPED_VIDEO_MAX_STACK),
        (CurrencyType.CANDY, _) => Math.Max(0, CAPPED_VIDEO_MAX_STACK - feasts.christmasTreatVideosWatchedSinceLastReset),
        _ => throw new NotImplementedException($"No videos for {type}"),
    };

    public bool CanWatchVideoForFreeCurrency(CurrencyType type) => host.isVideoAvailable && GetNumCappedVideo(type) > 0;

    /// <summary>Seconds until there is another one for gems; 0 while some wait.</summary>
    public double GetTimeForNextCappedVideo() =>
        host.trustedNow is { } now ? Math.Max(0, CAPPED_VIDEO_CREDITS_PERIOD - (now - lastCappedWatchedTime).TotalSeconds) : 0;

    /// <summary>Takes one from the stack, whether the player sees it to the end or not.</summary>
    internal void UseCappedVideo(CurrencyType type)
    {
        if (type != CurrencyType.GEM || host.trustedNow is not { } now) return;
        var oldest = now.AddSeconds(-CAPPED_VIDEO_MAX_STACK * CAPPED_VIDEO_CREDITS_PERIOD);
        lastCappedWatchedTime = (lastCappedWatchedTime < oldest ? oldest : lastCappedWatchedTime).AddSeconds(CAPPED_VIDEO_CREDITS_PERIOD);
    }

    /// <summary>Puts it on. There is one stage.</summary>
    internal bool TryStart(Video next)
    {
        if (video != null || !host.isVideoAvailable) return false;
        video = next;
        activeWorld.shouldSave = true;
        outbox.requests.Add(new ShowRewardedVideo(next));
        return true;
    }

    /// <summary>The reward of a watched video is paid once.</summary>
    internal bool TryTakeVideo(Func<Video, bool> isIt)
    {
        if (video is not { isWatched: true } watched || !isIt(watched)) return false;
        video = null;
        activeWorld.shouldSave = true;
        return true;
    }

    /// <summary>Who leaves early gets nothing.</summary>
    public void EndVideo(bool isWatched)
    {
        if (video is not { isWatched: false }) return;
        if (isWatched) video.isWatched = true;
        else video = null;
        activeWorld.shouldSave = true;
    }
}
