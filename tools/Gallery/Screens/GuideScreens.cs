using Vandrel.Game;
using Vandrel.Simulation;

namespace Vandrel.Gallery;

/// <summary>The guide's lessons, as a new player meets them, and the missions beside them.</summary>
sealed class GuideScreens : IArea
{
    public IEnumerable<Exhibit> Exhibits() =>
    [
        First("welcome", 0, Fresh),
        First("ring", 1, Fresh),
        First("tap", 2, Fresh),
        First("monsters", 3, Poor, seconds: 4),
        First("to-heroes", 4, Fresh),
        UiStage.Show("guide/locked-tab", Fresh, static (ui, run) =>
        {
            ui.sim.tutorial.Reset();
            for (var i = 0; i < 7; i++) ui.sim.tutorial.NextFirstState();
            run(0.3f);
            ui.Get<TabBar>().tabBarButtons[4].gameButton.onRefused!();
        }, 1),
        First("upgrade-ring", 5, Fresh, UiState.HEROES),
        First("hire", 9, Fresh, UiState.HEROES),
        First("ultimate", 12, UiStage.Team),
        First("upgrade-hero", 16, Rich, UiState.HEROES),
        First("mission", 17, UiStage.Team, seconds: 1),
        First("mission-button", 17, UiStage.Team, seconds: 4),
        First("mission-done", 17, UiStage.Team, seconds: 4, mission: 1),
        Later("skill", Grown, UiState.HEROES_SKILL),
        Later("rune-ring", MenuScreens.Runes, UiState.HEROES),
        Later("rune-wear", MenuScreens.Runes, UiState.HEROES_RUNES),
        Later("gear-hero", MenuScreens.Equipped, UiState.HEROES),
        Later("gear-tab", MenuScreens.Equipped, UiState.HEROES_SKILL),
        Later("gear-okay", MenuScreens.Equipped, UiState.HEROES_GEAR),
    ];

    static Exhibit First(string name, int step, Func<Simulator> start, UiState state = UiState.NONE, float seconds = 3, float mission = 0.4f) =>
        UiStage.Show("guide/" + name, start, (ui, run) =>
    {
        var tutorial = ui.sim.tutorial;
        tutorial.Reset();
        for (var i = 0; i < step; i++) tutorial.NextFirstState();
        ui.state = state;
        run(0.1f);
        tutorial.currentMission?.SetLoadState(mission, false);
    }, seconds);

    /// <summary>A lesson that begins by itself as soon as there is something to be taught.</summary>
    static Exhibit Later(string name, Func<Simulator> start, UiState state) => UiStage.Show("guide/" + name, start, (ui, run) =>
    {
        var tutorial = ui.sim.tutorial;
        tutorial.Reset();
        while (tutorial.first != TutorialManager.First.FIN) tutorial.NextFirstState();
        tutorial.UpdateTutorialStateChecks();
        ui.selectedHeroGearSkills = ui.sim.activeWorld.heroes[0];
        ui.state = state;
    }, 3);

    static Simulator Poor()
    {
        var sim = new Simulator(new RestingHost(new DateTime(2026, 5, 3), new TitleData()), new Profile());
        sim.InitZero();
        return sim;
    }

    static Simulator Fresh()
    {
        var sim = Poor();
        sim.worldStandard.gold.Increment(1000);
        return sim;
    }

    /// <summary>The first hero can be upgraded.</summary>
    static Simulator Rich()
    {
        var sim = UiStage.Team();
        sim.activeWorld.gold.Increment(sim.activeWorld.heroes[0].GetUpgradeCost(false));
        return sim;
    }

    /// <summary>The first hero can learn something.</summary>
    static Simulator Grown()
    {
        var sim = UiStage.Team();
        sim.activeWorld.heroes[0].SetNumUnspentSkillPoints(2);
        return sim;
    }
}
