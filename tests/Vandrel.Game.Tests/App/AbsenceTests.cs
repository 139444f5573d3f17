/*
 * Checks how much gold waits for the player after time away, through closed games, sleeping
 * computers, changed clocks and a backend that fails or is late. PlayedGame holds the clock and
 * the save folder: Quit ends a session, Away moves the clock and starts a new one on the same
 * files, and Sleep moves the clock while the game stays open. Waiting gold is read from
 * `offlineGold`, and most tests compare it before and after a restart to see that nothing is paid
 * twice or lost.
 */
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

public sealed class AbsenceTests
{
    /// <summary>A player who has already beaten some enemies, so that there is gold to be earned.</summary>
    static PlayedGame StartPlayed() => new PlayedGame().Start().Fight(60);

    [Theory]
    [InlineData(60, false)]
    [InlineData(3600, true)]
    [InlineData(7 * 86400, true)]
    public void The_time_away_is_paid_once_and_waits_until_it_is_collected(int seconds, bool isPaid)
    {
        using var game = StartPlayed().Quit().Away(TimeSpan.FromSeconds(seconds));
        var earned = game.adventure.offlineGold;
        Assert.Equal(isPaid, earned > 0);
        Assert.True(double.IsFinite(earned));
        // The game is closed and opened without collecting.
        game.Quit().Start();
        // The tolerance is relative, since the amounts can be large. For the unpaid case it is 0,
        // so the gold must be exactly 0 again.
        Assert.Equal(earned, game.adventure.offlineGold, 1e-9 * earned);
        game.Quit().Away(TimeSpan.FromSeconds(30));
        Assert.Equal(earned, game.adventure.offlineGold, 1e-9 * earned);
    }

    [Fact]
    public void A_week_pays_as_many_hours_as_it_has()
    {
        double Earn(int hours)
        {
            using var game = StartPlayed().Quit().Away(TimeSpan.FromHours(hours));
            return game.adventure.offlineGold;
        }
        var hour = Enumerable.Range(0, 3).Average(_ => Earn(1));
        // 84 and 336 are half and double the 168 hours of a week, so pay must grow roughly with
        // time, without a cap after the first hours.
        Assert.InRange(Earn(168) / hour, 84, 336);
    }

    [Fact]
    public void Computers_that_sleep_with_the_game_open_pay_like_a_closed_game()
    {
        using var game = StartPlayed();
        Assert.Equal(0, game.adventure.offlineGold);
        game.Sleep(TimeSpan.FromHours(8));
        var earned = game.adventure.offlineGold;
        Assert.True(earned > 0);
        game.Play(30).Quit().Start();
        Assert.Equal(earned, game.adventure.offlineGold, 1e-9 * earned);
    }

    /// <summary>A stopped process, a window that is dragged, a busy machine.</summary>
    [Theory]
    [InlineData(5)]
    [InlineData(59)]
    [InlineData(110)]
    public void Time_that_passes_between_two_frames_is_played(int seconds)
    {
        using var game = StartPlayed();
        var (fought, paid) = (game.adventure.timeSinceStartup, game.sim.lastOfflineEarnedTime);
        game.Sleep(TimeSpan.FromSeconds(seconds));
        // Sleep plays one second after the jump, hence the extra 1. Both clocks must move by the
        // whole gap: the time counts as played, and it is marked as paid so that it can't be paid
        // again as absence.
        Assert.Equal(seconds + 1, game.adventure.timeSinceStartup - fought, 0.2f);
        Assert.Equal(seconds + 1, (game.sim.lastOfflineEarnedTime - paid).TotalSeconds, 0.2);
    }

    [Fact]
    public void A_clock_that_is_set_back_and_forth_pays_nothing_twice()
    {
        using var game = StartPlayed().Quit().Away(TimeSpan.FromHours(5));
        var earned = game.adventure.offlineGold;
        // Back at the old time, the five hours are already paid. Going forward over them again
        // adds nothing; only the hour beyond them does.
        game.Quit().Away(TimeSpan.FromHours(-5));
        Assert.Equal(earned, game.adventure.offlineGold, 1e-9 * earned);
        game.Play(10).Quit().Away(TimeSpan.FromHours(5));
        Assert.Equal(earned, game.adventure.offlineGold, 1e-9 * earned);
        game.Quit().Away(TimeSpan.FromHours(1));
        Assert.True(game.adventure.offlineGold > earned);
    }

    [Fact]
    public void A_clock_that_was_years_ahead_once_still_pays_the_next_night()
    {
        // Unlike a few hours, a jump of 800 days must not hold back pay until the clock gets there
        // again, or the player would earn nothing for years.
        using var game = StartPlayed().Quit().Away(TimeSpan.FromDays(800)).Quit().Away(TimeSpan.FromDays(-800));
        var earned = game.adventure.offlineGold;
        game.Quit().Away(TimeSpan.FromHours(8));
        Assert.True(game.adventure.offlineGold > earned);
    }

    /// <summary>Also when the time can't be had at first, or comes late.</summary>
    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 20)]
    public void A_backend_that_fails_or_is_late_costs_nothing(bool isFailing, float delay)
    {
        using var game = StartPlayed().Quit();
        // The clock is moved by hand because Away would start the game with a working backend.
        game.now = game.now.AddHours(2);
        game.Start(isFailing, delay).Play(10);
        // Eleven seconds have been played, less than the delay of 20, so in both cases the time
        // isn't known yet. Within the next 120 seconds the game has to get it and pay.
        Assert.Equal(0, game.adventure.offlineGold);
        game.backend.isFailing = false;
        game.Play(120);
        Assert.True(game.adventure.offlineGold > 0);
    }

    [Fact]
    public void A_game_that_closes_before_the_time_is_known_is_paid_at_the_next_start()
    {
        using var game = StartPlayed().Quit();
        game.now = game.now.AddHours(2);
        // The session in between never learns the time. It must not save the absence as settled,
        // or the next start would find nothing to pay.
        game.Start(isBackendFailing: true).Play(5).Quit().Start();
        Assert.True(game.adventure.offlineGold > 0);
    }
}
