using Vandrel.Game;
using Vandrel.Simulation;

namespace Vandrel.Gallery;

/// <summary>The battle's display in all its states.</summary>
sealed class HudScreens : IArea
{
    public IEnumerable<Exhibit> Exhibits() =>
    [
        Show("battle", UiStage.Team),
        Show("boss", static () => BattleScreens.Start(14, 7, 9, atBoss: true)),
    ];

    static Exhibit Show(string name, Func<Simulator> start) => UiStage.Show("hud/" + name, start, static (_, _) => { });
}
