using Vandrel.Game;
using Vandrel.Simulation;

namespace Vandrel.Gallery;

/// <summary>The battle's display in all its states.</summary>
sealed class HudScreens : IArea
{
    public IEnumerable<Exhibit> Exhibits() =>
    [
        Show("battle", UiStage.Team),
        Show("boss", static () => BattleScreens.Start(14, 0, 4, atBoss: true)),
        Show("boosts", static () =>
        {
            var sim = UiStage.Team();
            var world = sim.activeWorld;
            world.StartAutoTap(42);
            world.StartGoldBoost(190, 2);
            world.StartShield(3700);
            world.RainCredits(20);
            for (var i = 0; i < 100; i++) sim.Update(1 / 60f, null, null);
            return sim;
        }),
    ];

    static Exhibit Show(string name, Func<Simulator> start) => UiStage.Show("hud/" + name, start, static (_, _) => { });
}
