using Vandrel.Game;
using Vandrel.Simulation;

namespace Vandrel.Gallery;

/// <summary>Preparing a run, from the first look to the full team.</summary>
sealed class ModeSetupScreens : IArea
{
    public IEnumerable<Exhibit> Exhibits() =>
    [
        Show("adventure", GameMode.STANDARD, 0, 0, static _ => { }),
        Show("challenge", GameMode.CRUSADE, 0, 0, static _ => { }),
        Show("challenge-ready", GameMode.CRUSADE, 0, 9, static _ => { }),
        Show("five-heroes", GameMode.CRUSADE, 18, 3, static _ => { }),
        Show("ring-alone", GameMode.CRUSADE, 3, 9, static _ => { }),
        Show("four-and-ring", GameMode.CRUSADE, 17, 9, static _ => { }),
        Show("rings", GameMode.CRUSADE, 0, 0, static ui => ui.state = UiState.HUB_MODE_SETUP_TOTEM),
        Show("rings-chosen", GameMode.CRUSADE, 0, 0, static ui =>
        {
            ui.state = UiState.HUB_MODE_SETUP_TOTEM;
            ui.Get<SelectTotemScreen>().OnClickedButtonSelectTotem(1);
        }),
        Show("heroes", GameMode.CRUSADE, 0, 0, static ui => ui.Get<ModeSetupScreen>().OnClickedSelectHeroModeSetup(0)),
    ];

    /// <param name="won">Timed challenges that are behind.</param>
    /// <param name="chosen">How many places are filled already.</param>
    static Exhibit Show(string name, GameMode mode, int won, int chosen, Action<UiManager> play) => UiStage.Show("setup/" + name, UiStage.Team, (ui, run) =>
    {
        var sim = ui.sim;
        sim.UnlockAllHeroes();
        foreach (var totem in sim.allTotems.Take(3)) sim.UnlockTotem(totem.id);
        sim.UnlockGameMode(GameMode.CRUSADE);
        for (var i = 0; i < won; i++) Win(sim);
        if (mode == GameMode.STANDARD) sim.worldStandard.ResetPrestige();
        ui.state = UiState.HUB;
        run(.5f);
        var setup = ui.Get<ModeSetupScreen>();
        setup.Open(mode);
        run(.5f);
        var free = sim.GetHeroesAvailableToBuy();
        for (var i = 0; i < chosen; i++)
        {
            if (i == 0) setup.totemDatabase = sim.allTotems[1];
            else if (i <= sim.GetWorld(mode).activeChallenge.numHeroesMin)
            {
                setup.OnClickedSelectHeroModeSetup(i - 1);
                setup.Pick(free[i]);
            }
        }
        ui.state = UiState.HUB_MODE_SETUP;
        run(.5f);
        ui.MarkStateChanged();
        run(.5f);
        play(ui);
    });

    static void Win(Simulator sim)
    {
        sim.TrySwitchGameMode(GameMode.CRUSADE);
        var challenge = sim.activeWorld.activeChallenge;
        sim.TrySetupChallenge(GameMode.CRUSADE, null, [.. sim.GetHeroesAvailableToBuy().Take(challenge.numHeroesMin)]);
        challenge.LoadTotWave(challenge.GetTargetTotWave());
        challenge.enemies.Clear();
        sim.Update(0, null, null);
        sim.Update(0, null, [new UiCommandChallengeWinLose(true)]);
        sim.PrepareForCloseAndSave();
        sim.TrySwitchGameMode(GameMode.STANDARD);
    }
}
