namespace Vandrel.Game;

/// <summary>
/// The clock behind everything that waits for real time. It takes the service's time and goes on by itself from there; until
/// the first answer it isn't ready, and whoever needs the time waits.
/// </summary>
public sealed class TrustedTime(PlayfabManager playfab)
{
    /// <summary>The greatest date means that no time is known.</summary>
    DateTime time = DateTime.MaxValue;

    public bool IsReady() => time != DateTime.MaxValue;
    public void CancelReady() => time = DateTime.MaxValue;
    public void Init(DateTime now) => time = now;
    public DateTime Get() => IsReady() ? time : throw new InvalidOperationException("The time is not known yet.");

    public void Increment(double seconds)
    {
        if (IsReady()) time = time.AddSeconds(seconds);
    }

    public void Refresh()
    {
        CancelReady();
        playfab.GetTime();
    }

    public bool IsCalenderEventAvailable(DateTime lastBoughtTime, int numDays) => IsReady() && IsCalenderEventAvailable(lastBoughtTime, time, numDays);

    /// <summary>Nothing was bought today, or during the last days, counting today.</summary>
    public static bool IsCalenderEventAvailable(DateTime lastBoughtTime, DateTime now, int numDays) => lastBoughtTime < now.Date.AddDays(1 - numDays);
}
