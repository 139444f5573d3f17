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
    public void TheTimeAwayIsPaidOnceAndWaitsUntilItIsCollected(int seconds, bool isPaid)
    {
        using var game = StartPlayed().Quit().Away(TimeSpan.FromSeconds(seconds));
        var earned = game.adventure.offlineGold;
        Assert.Equal(isPaid, earned > 0);
        Assert.True(double.IsFinite(earned));
        // The game is closed and opened without collecting.
        game.Quit().Start();
        Assert.Equal(earned, game.adventure.offlineGold, 1e-9 * earned);
        game.Quit().Away(TimeSpan.FromSeconds(30));
        Assert.Equal(earned, game.adventure.offlineGold, 1e-9 * earned);
    }

    [Fact]
    public void AWeekPaysAsManyHoursAsItHas()
    {
        double Earn(int hours)
        {
            using var game = StartPlayed().Quit().Away(TimeSpan.FromHours(hours));
            return game.adventure.offlineGold;
        }
        var hour = Enumerable.Range(0, 3).Average(_ => Earn(1));
        Assert.InRange(Earn(168) / hour, 84, 336);
    }

    [Fact]
    public void ComputersThatSleepWithTheGameOpenPayLikeAClosedGame()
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
    public void TimeThatPassesBetweenTwoFramesIsPlayed(int seconds)
    {
        using var game = StartPlayed();
        var (fought, paid) = (game.adventure.timeSinceStartup, game.sim.lastOfflineEarnedTime);
        game.Sleep(TimeSpan.FromSeconds(seconds));
        Assert.Equal(seconds + 1, game.adventure.timeSinceStartup - fought, 0.2f);
        Assert.Equal(seconds + 1, (game.sim.lastOfflineEarnedTime - paid).TotalSeconds, 0.2);
    }

    [Fact]
    public void AClockThatIsSetBackAndForthPaysNothingTwice()
    {
        using var game = StartPlayed().Quit().Away(TimeSpan.FromHours(5));
        var earned = game.adventure.offlineGold;
        game.Quit().Away(TimeSpan.FromHours(-5));
        Assert.Equal(earned, game.adventure.offlineGold, 1e-9 * earned);
        game.Play(10).Quit().Away(TimeSpan.FromHours(5));
        Assert.Equal(earned, game.adventure.offlineGold, 1e-9 * earned);
        game.Quit().Away(TimeSpan.FromHours(1));
        Assert.True(game.adventure.offlineGold > earned);
    }

    [Fact]
    public void AClockThatWasYearsAheadOnceStillPaysTheNextNight()
    {
        using var game = StartPlayed().Quit().Away(TimeSpan.FromDays(800)).Quit().Away(TimeSpan.FromDays(-800));
        var earned = game.adventure.offlineGold;
        game.Quit().Away(TimeSpan.FromHours(8));
        Assert.True(game.adventure.offlineGold > earned);
    }

    /// <summary>Also when the time can't be had at first, or comes late.</summary>
    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 20)]
    public void ABackendThatFailsOrIsLateCostsNothing(bool isFailing, float delay)
    {
        using var game = StartPlayed().Quit();
        game.now = game.now.AddHours(2);
        game.Start(isFailing, delay).Play(10);
        Assert.Equal(0, game.adventure.offlineGold);
        game.backend.isFailing = false;
        game.Play(120);
        Assert.True(game.adventure.offlineGold > 0);
    }

    [Fact]
    public void AGameThatClosesBeforeTheTimeIsKnownIsPaidAtTheNextStart()
    {
        using var game = StartPlayed().Quit();
        game.now = game.now.AddHours(2);
        game.Start(isBackendFailing: true).Play(5).Quit().Start();
        Assert.True(game.adventure.offlineGold > 0);
    }
}
