/*
 * Takes the share button from the fight to the photo panel and back, checking that the world is
 * paused only while the panel is open, and that the panel's text names the stage reached.
 */
using Vandrel.Engine;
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

    [Fact]
    public void The_stage_behind_a_boss_is_not_reached_yet()
    {
        Start();
        // With total wave 33 loaded the text must still name stage 2. Single below also requires
        // exactly one Speech in the panel.
        sim.activeWorld.activeChallenge.LoadTotWave(33);
        ui.state = UiState.MODE;
        game.Play(1);
        Click(ui.Get<ModeScreen>().panelMode.shareScreenshotButton);
        Assert.Equal(LM.Get("SHARE_SCREENSHOT_MID_ADVENTURE", 2), Panel<PanelShareScreenshot>().Descendants().OfType<Speech>().Single().text);
    }
}
