/*
 * Fetches the time and the news from the backend and decides which messages concern a player.
 * GetTime gathers its callers in timeRequests while one request runs, then TriggerTimeRequests
 * answers them together. AskTitleNews turns the backend's items into NewsData, and
 * CanBeShownReachingMinStage judges each by stage, version and age.
 */
using System.Text.Json;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>The time, and short messages to all players.</summary>
public sealed partial class PlayfabManager
{
    readonly List<Action<bool, DateTime>> timeRequests = [];
    bool isFetchingTime;

    public TrustedTime trustedTime => field ??= new TrustedTime(this);

    /// <summary>Everybody who asks while a request is on its way gets its answer.</summary>
    public void GetTime(Action<bool, DateTime>? callback = null)
    {
        if (callback != null) timeRequests.Add(callback);
        if (isFetchingTime) return;
        isFetchingTime = true;
        Request<DateTime>("getting time", backend.GetTime, answer =>
        {
            isFetchingTime = false;
            // Set before the callers are answered, so that they already find trustedTime up to
            // date.
            if (answer.isSuccess) trustedTime.Init(answer.result);
            TriggerTimeRequests(answer.isSuccess, answer.result);
        });
    }

    void TriggerTimeRequests(bool isSuccess, DateTime dateTime)
    {
        // A callback may call GetTime again, which adds to the list. Looping over a copy keeps
        // that from breaking the loop, and the new caller waits for the next request.
        var callbacks = timeRequests.ToArray();
        timeRequests.Clear();
        foreach (var callback in callbacks) callback(isSuccess, isSuccess ? dateTime : DateTime.MinValue);
    }

    /// <summary>
    /// Asks without Request, so there is no login or second try. After an error the callback isn't
    /// called.
    /// </summary>
    public void AskTitleNews(Action<IReadOnlyList<NewsData>> callback) => backend.GetTitleNews(answer =>
    {
        if (answer.result is { } items) callback([.. items.Select(ReadNews).OfType<NewsData>()]);
        else Log.Once($"Error while Asking title news: {answer.error}");
    });

    static NewsData? ReadNews(TitleNewsItem item)
    {
        try
        {
            return JsonSerializer.Deserialize(item.body, OutsideJson.Default.NewsBody) is { } body ? new NewsData(item.timestamp, body) : null;
        }
        catch (JsonException error)
        {
            Log.Write($"News of {item.timestamp:u} can't be read: {error.Message}");
            return null;
        }
    }
}

/// <summary>A dated message, some with a present.</summary>
public sealed record NewsData(DateTime dateTime, NewsBody body)
{
    public bool HasReward() => body.reward?.HasReward() ?? false;

    /// <summary>Whether it concerns this player at all. The stage that it waits for is another matter.</summary>
    public bool CanBeShownReachingMinStage(int maxStageReached, DateTime now, DateTime lastNewsTime) =>
        (body.maxStage == 0 || body.maxStage >= maxStageReached)
        && !(Version.TryParse(body.minVersion, out var least) && least > Cheats.versionObject)
        && dateTime > lastNewsTime
        && (now - dateTime).TotalHours < body.durationInHours;
}

public sealed class NewsBody
{
    /// <summary>
    /// Counted from the message's date: with 48 it still concerns the player after 47.9 hours, at
    /// 48 no longer.
    /// </summary>
    public int durationInHours;
    public RewardData? reward;
    public string? minVersion;
    public int minStage, maxStage;
}
