/*
 * Plays long stretches of the game through Player and checks the state of the rules at the
 * milestones. One test goes from the first lesson past stage 30, then through the hub, its sound
 * switches and its pages; the other quits in the middle, lets time pass and plays on from what was
 * saved. Both end by checking that the log holds no unexpected line.
 */
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

/// <summary>The whole game as somebody plays it, from the first word of the guide on.</summary>
public sealed class PlaythroughTests
{
    /// <summary>Lines that tell no fault: marks of the way, and pages that are still to come.</summary>
    static readonly string[] harmless = ["Stage reached", "No screen shows"];

    static void AssertSound(Player player) => Assert.DoesNotContain(player.log, static line => !harmless.Any(line.StartsWith));

    [Fact]
    public void An_evening_from_the_first_lesson_to_stage_thirty()
    {
        using var player = new Player(1);
        // This world belongs to the running Main and can be kept because this test never restarts.
        // The test below does, and so asks player.adventure anew.
        var adventure = player.adventure;

        player.PlayUntil("the first lessons are over", () => player.sim.tutorial.first == TutorialManager.First.FIN, 180);
        Assert.Single(adventure.heroes);
        Assert.True(adventure.totem!.xp + adventure.totem.level > 0);

        player.PlayUntil("there is a boss", () => player.Sees("buttonLeaveBoss"), 120);
        var stage = adventure.GetStageNumber();
        player.Press("buttonLeaveBoss");
        player.WaitUntil("the boss is left alone", () => player.Sees("buttonFightBoss"), 20);
        Assert.Equal(stage - 1, adventure.GetStageNumber());
        // Fighting the boss again already restores the stage number, so a wave above 0 is needed
        // as proof that he fell.
        player.PlayUntil("the same boss is beaten", () => adventure.GetStageNumber() == stage && adventure.activeChallenge.GetWaveNumber() > 0, 300);

        player.PlayUntil("stage 31", () => adventure.GetStageNumber() > 30, 2400);
        Assert.All(adventure.unlocks.Where(static unlock => unlock.GetReqInt() <= 30), static unlock => Assert.True(unlock.isCollected));
        Assert.True(adventure.heroes.Count > 1);
        Assert.All(adventure.heroes, static hero => Assert.True(hero.level > 0));

        player.Press("tabBarButtons[0]");
        player.WaitFor(UiState.HUB);
        player.Press("buttonOptions");
        string[] switches = ["sound.toggle", "music.toggle", "voice.toggle"];
        // Returns at the first sample that isn't silent, so the long patience costs time only when
        // nothing sounds.
        Assert.True(player.HearsAnything(600));
        foreach (var one in switches) player.Press(one);
        // What already sounds gets a second to die away, as one sample other than 0 during the
        // next check fails the test.
        player.Wait(1);
        Assert.False(player.HearsAnything(5));
        foreach (var one in switches) player.Press(one);
        Assert.True(player.HearsAnything(600));
        player.Type(Key.Back);
        player.Press("buttonsGameMode[0].gameButton");
        player.WaitFor(UiState.NONE);

        // Explore may find more pages than these, but none of these may be missing.
        Assert.Superset(new HashSet<UiState> { UiState.HUB, UiState.HUB_OPTIONS, UiState.GENERAL_POPUP, UiState.MODE, UiState.MODE_UNLOCKS, UiState.HEROES,
            UiState.HUB_OPTIONS_WIKI, UiState.PATCH_NOTES, UiState.HUB_CREDITS, UiState.SHARE_SCREENSHOT_PANEL }, player.Explore().ToHashSet());
        player.WaitUntil("the ring strikes", () =>
        {
            player.TapEnemy();
            return adventure.totem!.attackTarget != null;
        });
        AssertSound(player);
        TestContext.Current.TestOutputHelper!.WriteLine(string.Join('\n', player.Diary));
    }

    [Theory]
    [InlineData(2, 60)]
    [InlineData(3, 8 * 3600)]
    public void A_game_that_is_closed_in_the_middle_goes_on(int seed, int away)
    {
        using var player = new Player(seed);
        player.PlayUntil("stage 8", () => player.adventure.GetStageNumber() >= 8, 900);
        player.Fumble(300);
        var (team, stage) = (player.adventure.heroes.Count, player.adventure.GetStageNumber());
        player.QuitAndStartAgain(TimeSpan.FromSeconds(away));
        // The left side was read before quitting and the right side comes from the new Main, so
        // both numbers must have survived the restart.
        Assert.Equal((team, stage), (player.adventure.heroes.Count, player.adventure.GetStageNumber()));
        if (away > 3600) player.WaitFor(UiState.OFFLINE_EARNINGS);
        player.PlayUntil("stage 12", () => player.adventure.GetStageNumber() >= 12, 900);
        AssertSound(player);
    }
}
