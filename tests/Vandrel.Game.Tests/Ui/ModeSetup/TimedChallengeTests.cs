/*
 * Plays a timed challenge from its unlocking to its end, by touching what a player would touch.
 * Unlock starts the game, puts the adventure at a far stage and prestiges, which opens the new
 * mode. SetUpAndStart then needs the camp on the screen, and picks a ring and a hero before it
 * starts the run. The tests go on from there to a win, a loss or a return to the adventure;
 * shortcuts into the simulation merely save the long fights.
 */
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

/// <summary>Timed challenges as a player meets them: by touches alone.</summary>
public sealed class TimedChallengeTests : PlayerTests
{
    const int STAGE = 121;

    /// <summary>
    /// Looked up at each use, so after a restart it is the challenge of the simulation that runs
    /// then.
    /// </summary>
    TimeChallenge challenge => (TimeChallenge)sim.worldCrusade.activeChallenge;

    /// <summary>
    /// The buttons stand in the order of PanelHub.modes, so the place of a mode there is also the
    /// place of its button.
    /// </summary>
    void ClickMode(GameMode mode) => Click(ui.canvas.Descendants().OfType<ButtonGameMode>().ElementAt(Array.IndexOf(PanelHub.modes, mode)).gameButton);
    void ClickSlot(int index) => Click(Find<TeamSlot>()[index].gameButton);

    /// <summary>Prestiges far enough, and takes the new mode.</summary>
    void Unlock()
    {
        Start();
        sim.activeWorld.activeChallenge.LoadTotWave(STAGE * ChallengeStandard.NUM_WAVES_PER_STAGE + 1);
        // A step of no time lets the simulation take note of the new wave. The rewards that became
        // due are then collected at once, so that none opens over the buttons.
        sim.Update(0, null);
        foreach (var unlock in sim.activeWorld.unlocks.FindAll(sim.CanCollectUnlockReward)) sim.TryCollectUnlockReward(unlock);
        ClickTab(UiState.MODE);
        Click("UI_PRESTIGE");
        Click("UI_PRESTIGE_LETS_GO");
        WaitFor(UiState.MODE_UNLOCK_REWARD);
        Click("UI_ACCEPT");
        WaitFor(UiState.HUB);
        Assert.True(sim.IsModeUnlocked(GameMode.CRUSADE));
    }

    /// <summary>Ring and hero of the first challenge.</summary>
    void SetUpAndStart()
    {
        ClickMode(GameMode.CRUSADE);
        Assert.Equal(UiState.HUB_MODE_SETUP, ui.state);
        // Slot 0 takes the ring and slot 1 the hero. Each choice has to be confirmed before the
        // next slot can be touched.
        ClickSlot(0);
        Click(Find<ButtonSelectTotem>()[0].gameButton);
        Click("UI_SELECT");
        ClickSlot(1);
        Click(Find<ButtonNewHeroSelect>()[0].gameButton);
        Click("UI_NEW_HERO_SELECT");
        Click("UI_MODE_SETUP_START");
        WaitFor(UiState.NONE);
        Assert.Equal((GameMode.CRUSADE, Challenge.State.ACTION), (sim.currentGameMode, challenge.state));
    }

    /// <summary>A player of that stage has one, and a challenge that stands still keeps it.</summary>
    [Fact]
    public void An_adventure_without_a_ring_says_where_it_is()
    {
        Unlock();
        SetUpAndStart();
        ClickTab(UiState.HUB);
        WaitFor(UiState.HUB);
        ClickMode(GameMode.STANDARD);
        Assert.Contains(Find<Label>(), static label => label.text == LM.Get("UI_MODE_SETUP_NO_RING"));
    }

    [Fact]
    public void A_run_goes_from_the_choice_of_the_team_to_the_reward()
    {
        Unlock();
        SetUpAndStart();
        Assert.Single(sim.activeWorld.heroes);
        Assert.InRange(challenge.timeCounter, 0, 4);

        // Neither a visit to the camp nor a closed game uses up its time.
        game.Play(10);
        var time = challenge.timeCounter;
        ClickTab(UiState.HUB);
        WaitFor(UiState.HUB);
        // A minute in the camp and three hours away. Neither may count, so the limit of eight
        // seconds below leaves room just for the moments spent in the run itself.
        game.Play(60).Quit().Away(TimeSpan.FromHours(3));
        WaitFor(UiState.HUB);
        ClickMode(GameMode.CRUSADE);
        WaitFor(UiState.NONE);
        game.Quit().Away(TimeSpan.FromHours(3));
        WaitFor(UiState.NONE);
        Assert.Equal(GameMode.CRUSADE, sim.currentGameMode);
        Assert.InRange(challenge.timeCounter, time, time + 8);

        var gems = sim.credits.amount;
        // Jumps to the last wave and removes its enemies, which wins the challenge without
        // fighting through it.
        challenge.LoadTotWave(challenge.numWaves);
        challenge.enemies.Clear();
        for (var i = 0; i < 300 && ui.state != UiState.CHALLENGE_WIN; i++) game.Play(0.1f);
        // A tap that was meant for the fight doesn't take the reward out of sight.
        game.Play(0.5f);
        // Comes too early, half a second after the page opened, and must do nothing: the page is
        // still there, and the next click collects.
        Click("UI_COLLECT");
        WaitFor(UiState.CHALLENGE_WIN);
        Click("UI_COLLECT");
        WaitFor(UiState.HUB);
        Assert.Equal(gems + 50, sim.credits.amount, 6);
        Assert.Equal(1, sim.GetNumTimeChallengesComplete());
        // The win moves on to the next challenge, from id 0 to 1, which waits to be set up.
        Assert.Equal(1, challenge.id);
        Assert.Equal(Challenge.State.SETUP, challenge.state);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_lost_run_costs_nothing_and_the_adventure_begins_anew(bool givesUp)
    {
        Unlock();
        SetUpAndStart();
        if (givesUp)
        {
            ClickTab(UiState.MODE);
            Click("UI_MODE_ABANDON");
            Click("UI_YES");
        }
        else game.Play(challenge.dur);
        WaitFor(UiState.CHALLENGE_LOSE);
        Click("UI_OKAY");
        WaitFor(UiState.HUB);
        // The id stays at 0, so the same challenge can be tried again.
        Assert.Equal((0, Challenge.State.SETUP), (challenge.id, challenge.state));

        ClickMode(GameMode.STANDARD);
        // The adventure was given up by the prestige, so it needs a ring again before it can
        // start.
        ClickSlot(0);
        Click(Find<ButtonSelectTotem>()[0].gameButton);
        Click("UI_SELECT");
        Click("UI_MODE_SETUP_START");
        WaitFor(UiState.NONE);
        Assert.Equal(GameMode.STANDARD, sim.currentGameMode);
        Assert.NotNull(sim.activeWorld.totem);
    }
}
