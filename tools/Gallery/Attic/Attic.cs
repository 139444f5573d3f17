using Vandrel.Game;
using Vandrel.Simulation;

namespace Vandrel.Gallery;

/// <summary>Screens that the game no longer opens. They still work, in case somebody wants them back.</summary>
sealed class Attic : IArea
{
    public IEnumerable<Exhibit> Exhibits() =>
    [
        UiStage.Show("attic/reroll", static () => ArtifactScreens.Own(4, 9e4), static (ui, run) =>
        {
            // The same artifact, as luck would have it.
            var (window, other) = (new ArtifactRerollWindow { layer = Layer.SHOW }, ArtifactScreens.Own(4, 9e4));
            var rerolled = other.artifactsManager.Artifacts[0];
            for (var i = 0; i < 2; i++) other.artifactsManager.TryToReroll(rerolled, i, other);
            ui.canvas.Add(window);
            window.InitStrings();
            window.InitReroll(ui.sim.artifactsManager.Artifacts[0], rerolled, "12", ui.sim);
        }, 1.5f),
        UiStage.Strip("attic/evolve", UiStage.Team, static (ui, run) =>
        {
            var panel = new PanelHeroEvolve { layer = Layer.SHOW };
            ui.canvas.Add(panel);
            panel.SetHeroParams(HeroIds.THOUR, 1, 2);
            panel.ChangeState(PanelHeroEvolve.PanelHeroEvolveState.OPENING);
            run(0.5f);
            for (var i = 0; i < 2; i++) panel.AdvanceState();
        }, 3, [], 0, 0.5f, 0.9f, 1.2f, 2, 3),
    ];
}
