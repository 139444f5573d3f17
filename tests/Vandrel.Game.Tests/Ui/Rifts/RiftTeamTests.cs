/*
 * Checks what surrounds a rift fight: skill points that are spent by themselves, the quest reward
 * in the camp, and the curses shown before a cursed gate. Each test prepares the simulation
 * directly, then goes through the real buttons and compares the screen with the simulation's
 * state.
 */
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

public sealed class RiftTeamTests : PlayerTests
{
    [Fact]
    public void Heroes_behind_a_gate_can_be_told_to_learn_by_themselves()
    {
        Start();
        sim.UnlockAllHeroes();
        sim.UnlockGameMode(GameMode.RIFT);
        var team = sim.GetHeroesAvailableToBuy().Take(sim.worldRift.activeChallenge.numHeroesMin).ToList();
        sim.TrySetupChallenge(GameMode.RIFT, null, team);
        sim.TrySwitchGameMode(GameMode.RIFT);
        game.Play(1);
        ClickTab(UiState.HEROES);
        Click(Panel<PanelHeroes>().autoSkillDistributionToggle.gameButton);
        Assert.True(sim.worldRift.autoSkillDistribute);
        Assert.All(sim.worldRift.heroes, static hero => Assert.Equal(0, hero.GetNumUnspentSkillPoints()));
    }

    [Fact]
    public void A_double_click_on_the_rifts_reward_stays_in_the_camp()
    {
        Start();
        sim.UnlockGameMode(GameMode.RIFT);
        // Exactly the dust for one quest, so the count of completed quests below must end at 1
        // even though the button is touched twice.
        sim.rifts.AddRiftDust(sim.rifts.GetRiftQuestDustRequired());
        ui.state = UiState.HUB;
        WaitFor(UiState.HUB);
        game.Play(5);
        // Single also demands that just one card shows the reward. The button is kept, so the
        // second touch goes to the same one whatever the first has changed.
        var button = Find<GateCard>().Single(static card => card.buttonCollectRiftReward.activeInHierarchy).buttonCollectRiftReward;
        Touch(button, 0.03f);
        game.Play(0.1f);
        Touch(button, 0.03f);
        game.Play(1);
        Assert.Equal((UiState.HUB, 1), (ui.state, sim.rifts.numRiftQuestsCompleted));
    }

    /// <summary>Whoever enters a cursed gate reads its curses first, and the fight waits for him.</summary>
    [Fact]
    public void Nothing_happens_behind_a_cursed_gate_before_its_curses_are_read()
    {
        Start();
        sim.UnlockAllHeroes();
        sim.UnlockGameMode(GameMode.RIFT);
        sim.rifts.PickRandomCurses();
        sim.rifts.AddCursedRift(0, 0);
        new UiCommandSetActiveRiftChallenge(0, true).Apply(sim);
        ui.state = UiState.HUB;
        WaitFor(UiState.HUB);
        Click(Panel<PanelHub>().buttonsGameMode[Array.IndexOf(PanelHub.modes, GameMode.RIFT)].gameButton);
        Click(Panel<PanelRiftSetup>().randomTeam);
        Click(Panel<PanelRiftSetup>().buttonStart);
        WaitFor(UiState.CURSES);
        var rift = (ChallengeRift)sim.activeWorld.activeChallenge;
        Assert.Equal((true, 0f), (rift.IsCursed, rift.timeCounter));
        Click("UI_OKAY");
        game.Play(2);
        Assert.Equal(UiState.NONE, ui.state);
        // The counter stood at 0 while the curses were shown. Now it only has to have started, so
        // a range will do.
        Assert.InRange(rift.timeCounter, 1, 4);
    }
}
