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
        First("to-heroes", 4, Fresh),
        First("upgrade-ring", 5, Fresh, UiState.HEROES),
        First("hire", 9, Fresh, UiState.HEROES),
        First("ultimate", 12, UiStage.Team),
        First("upgrade-hero", 16, UiStage.Team, UiState.HEROES),
        First("mission", 17, UiStage.Team, seconds: 1),
        First("mission-button", 17, UiStage.Team, seconds: 4),
        First("mission-done", 17, UiStage.Team, seconds: 4, mission: 1),
    ];

    static Exhibit First(string name, int step, Func<Simulator> start, UiState state = UiState.NONE, float seconds = 3, float mission = .4f) => UiStage.Show("guide/" + name, start, (ui, run) =>
    {
        var tutorial = ui.sim.tutorial;
        tutorial.Reset();
        for (var i = 0; i < step; i++) tutorial.NextFirstState();
        ui.state = state;
        run(.1f);
        tutorial.currentMission?.SetLoadState(mission, false);
    }, seconds);

    static Simulator Fresh()
    {
        var sim = new Simulator(new RestingHost(new DateTime(2026, 5, 3), new TitleData()), new Profile());
        sim.InitZero();
        sim.worldStandard.gold.Increment(1000);
        return sim;
    }
}
