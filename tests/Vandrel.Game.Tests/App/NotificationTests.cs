/*
 * Runs the notification schedule against a clock that moves by the minute and counts what reaches
 * the desktop. The simulator and the notifications share one platform, so moving its time moves
 * both.
 */
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

/// <summary>While the window is hidden, the desktop tells what has become ready: at its time, once, and only what the player wants to hear.</summary>
public sealed class NotificationTests
{
    readonly QuietPlatform platform = new();
    readonly Simulator sim;
    readonly Notifications notifications;

    public NotificationTests()
    {
        sim = new Simulator(new Clock(platform), new Profile());
        sim.InitZero();
        sim.tutorial.Done();
        notifications = new(platform);
        // Opening the free chest starts the wait for the next one; without it there would be no
        // time to tell of.
        new UiCommandOpenLootpack(sim.chests.lootpacks[0]).Apply(sim);
    }

    sealed class Clock(QuietPlatform platform) : IHost
    {
        public DateTime? trustedNow => platform.now;
        public DateTime deviceNow => platform.now;
        public float frameTime => 0;
        public TitleData titleData { get; } = new();
        public UiState uiState => UiState.NONE;
        public System.Numerics.Vector3 GetFlyTarget(Drop drop) => default;
    }

    /// <summary>
    /// Schedules afresh, as when the window is hidden, then lets the hours pass and returns how
    /// often the free chest was announced in them.
    /// </summary>
    int Hide(double hours)
    {
        platform.notified.Clear();
        notifications.Schedule(sim);
        for (var minute = 0; minute < hours * 60; minute++)
        {
            platform.now = platform.now.AddMinutes(1);
            notifications.Update();
        }
        return platform.notified.Count(text => text.EndsWith(LM.Get("NOTIF_FREE_CHEST")));
    }

    [Fact]
    public void A_free_chest_is_told_once_and_only_if_wanted()
    {
        Assert.Equal(0, Hide(24));
        // Turning the clock back makes the same chest lie ahead again, so only the permission
        // differs between the runs.
        platform.now = platform.now.AddHours(-24);
        sim.profile.shell.AllowNotifications();
        var wait = sim.chests.GetTimeForNextFreeLootpack() / 3600;
        Assert.True(wait > 0.1);
        // Stops six minutes before the chest is ready. The next call covers the rest and must hear
        // of it just once, not again during the remaining day.
        Assert.Equal(0, Hide(wait - 0.1));
        Assert.Equal(1, Hide(24));
        platform.now = platform.now.AddHours(-24);
        sim.profile.shell.Toggle(NotificationKind.FREE_CHEST);
        Assert.Equal(0, Hide(24));
    }

    [Fact]
    public void Whoever_comes_back_needs_no_message()
    {
        sim.profile.shell.AllowNotifications();
        notifications.Schedule(sim);
        // Two days later the chest is long ready, so silence can only come from the cancelled
        // schedule.
        notifications.Cancel();
        platform.now = platform.now.AddDays(2);
        notifications.Update();
        Assert.Empty(platform.notified);
    }
}
