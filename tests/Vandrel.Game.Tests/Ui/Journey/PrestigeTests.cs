using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

public sealed class PrestigeTests : PlayerTests
{
    [Fact]
    public void The_picture_shows_the_team_of_this_run()
    {
        Start();
        var panel = Panel<PanelPrestige>();
        foreach (var figure in (string[])["heroes/ida", "heroes/jim"])
        {
            panel.Show("background-1", [new(figure, 0)], 100, 1, 0, 2, null, "");
            Assert.Equal(figure, panel.Descendants().OfType<MythstoneWalk>().Single().team.Single().figure);
        }
    }

    void GoFar()
    {
        sim.activeWorld.activeChallenge.LoadTotWave(92 * ChallengeStandard.NUM_WAVES_PER_STAGE + 1);
        sim.Update(0, null);
        foreach (var unlock in sim.activeWorld.unlocks.FindAll(sim.CanCollectUnlockReward)) sim.TryCollectUnlockReward(unlock);
    }

    /// <summary>Everything here is new to the player, and nobody speaks before the next fight.</summary>
    [Fact]
    public void The_way_from_the_first_prestige_to_the_next_run_is_two_touches()
    {
        Start();
        GoFar();
        sim.tutorial.artifactsTab = TutorialManager.ArtifactsTab.BEFORE_BEGIN;
        ClickTab(UiState.MODE);
        Click("UI_PRESTIGE");
        Click("UI_PRESTIGE_LETS_GO");
        WaitFor(UiState.HUB);
        Click(ui.Get<HubScreen>().panelHub.buttonArtifacts);
        Assert.Equal(UiState.HUB, ui.state);
        Assert.Contains(Find<Label>(), static label => label.text == LM.Get("UI_HUB_LOCKED"));

        Click(Find<ButtonGameMode>()[0].gameButton);
        Click("UI_MODE_SETUP_START");
        WaitFor(UiState.NONE);
        Assert.NotNull(sim.activeWorld.totem);
    }

    /// <summary>
    /// A boss silences the guide, so a player may set out for the next run before he has heard where his heroes' gear is. There were no heroes left to
    /// point at, and nothing else could be touched.
    /// </summary>
    [Fact]
    public void The_guide_forgets_what_went_with_the_run()
    {
        Start();
        foreach (var mode in new[] { GameMode.CRUSADE, GameMode.RIFT }) sim.UnlockGameMode(mode);
        GoFar();
        sim.tutorial.gearScreen = TutorialManager.GearScreen.UNLOCKED;
        ui.command = new UiCommandPrestige(false);
        WaitFor(UiState.HUB);
        Click(Find<ButtonGameMode>()[0].gameButton);
        Click("UI_MODE_SETUP_START");
        WaitFor(UiState.NONE);
        Assert.Null(Lesson.Find(ui));
    }
}
