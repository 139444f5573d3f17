using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

/// <summary>The fight holds still for the photograph, and goes on wherever the player came from.</summary>
public sealed class ShareTests : PlayerTests
{
    [Fact]
    public void The_fight_waits_until_the_picture_is_put_away()
    {
        Start();
        ui.state = UiState.MODE;
        game.Play(1);
        Click(ui.Get<ModeScreen>().panelMode.shareScreenshotButton);
        Assert.Equal((UiState.SHARE_SCREENSHOT_PANEL, true), (ui.state, sim.isActiveWorldPaused));
        var panel = Panel<PanelShareScreenshot>();
        Click(panel.buttonTall);
        Click(panel.shareButton);
        Assert.Equal(1, sim.profile.stats.screenshotsSharedInAdventure);
        Click(panel.backButton);
        Assert.Equal((UiState.MODE, false), (ui.state, sim.isActiveWorldPaused));
    }
}
