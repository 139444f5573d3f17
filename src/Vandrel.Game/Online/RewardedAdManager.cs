using Vandrel.Simulation;

namespace Vandrel.Game;

public enum AdResult { LEFT, FAILED, WATCHED }

/// <summary>Whoever has something to show. Each show ends with one answer; later ones count for nothing.</summary>
public interface IAdBridge
{
    bool isAdReady { get; }
    void ShowAd(Video video, Action<AdResult> onEnd);
}

/// <summary>Puts videos on and sees to it that each of them ends, whatever becomes of it. Only what was watched is paid.</summary>
public sealed class RewardedAdManager
{
    /// <summary>Seconds after which nobody waits for an answer any more.</summary>
    public const float PATIENCE = 90;

    Simulator? sim;
    Video? showing;
    float time;
    bool hasFailed;

    public IAdBridge? adBridge { get; set; }

    public bool isWatchingAd => showing != null;
    public bool IsRewardedVideoAvailable() => showing == null && adBridge is { isAdReady: true };

    public void ShowRewardedVideo(Simulator sim, Video video)
    {
        (this.sim, showing, time) = (sim, video, 0);
        try
        {
            adBridge!.ShowAd(video, result => OnAdClosed(video, result));
        }
        catch
        {
            OnAdClosed(video, AdResult.FAILED);
            throw;
        }
    }

    void OnAdClosed(Video video, AdResult result)
    {
        if (video != showing) return;
        showing = null;
        hasFailed = result == AdResult.FAILED;
        if (sim!.video == video) sim.EndVideo(result == AdResult.WATCHED);
    }

    /// <summary>Whether the last one failed; true once, so that the player is told.</summary>
    public bool TakeFailure() => hasFailed && !(hasFailed = false);

    public void Advance(float dt)
    {
        if (showing is not { } video) return;
        time += dt;
        // Another game has taken the place of the one that wanted it.
        if (time > PATIENCE || sim!.video != video) OnAdClosed(video, AdResult.FAILED);
    }
}
