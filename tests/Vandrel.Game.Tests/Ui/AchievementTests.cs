/*
 * Earns one achievement by tapping, collects it through the hub's panels and restarts the game to
 * see what was kept. Gems, badges and buttons are checked after each step, so the order of the
 * clicks matters.
 */
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

public sealed class AchievementTests : PlayerTests
{
    [Fact]
    public void A_reached_goal_pays_its_gems_once()
    {
        Start();
        for (var i = 0; i < 2000; i++) sim.profile.stats.OnTap();
        ClickTab(UiState.HUB);
        WaitFor(UiState.HUB);
        var hub = Panel<PanelHub>();
        Assert.Equal(1, hub.notificationAchievements.numNotifications);
        Click(hub.buttonAchievements);

        var gems = sim.credits.amount;
        var taps = Find<PanelAchievement>()[0].buttonCollect.gameButton;
        Click(taps);
        Assert.False(taps.interactable);
        // The button is disabled by now, so this click must add nothing to the 15 gems.
        Click(taps);
        game.Play(5);
        Assert.Equal(gems + 15, sim.credits.amount, 6);

        // Whoever leaves has seen which feats wait for him.
        sim.UnlockGameMode(GameMode.RIFT);
        Assert.Equal(1, sim.badges.GetNumBadgesToNotify());
        Click(Panel<PanelAchievements>().buttonBack);
        Assert.Equal(0, sim.badges.GetNumBadgesToNotify());
        // Quitting and starting again shows that both the collected goal and the dismissed badge
        // survive in the saved game.
        game.Quit().Start();
        Assert.False(sim.achievements.CanCollectAchievement("TAP_1"));
        Assert.Equal([BadgeId.SnakeEater], sim.badges.All.Where(static badge => badge.NotificationDismissed).Select(static badge => badge.Id));
    }
}
