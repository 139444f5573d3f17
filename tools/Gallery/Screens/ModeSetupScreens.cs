using Vandrel.Game;
using Vandrel.Simulation;

namespace Vandrel.Gallery;

/// <summary>A timed challenge from the first look at it to its end.</summary>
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
        Show("copies", GameMode.CRUSADE, 20, 9, static _ => { }),
        Show("rings", GameMode.CRUSADE, 0, 0, static ui => ui.state = UiState.HUB_MODE_SETUP_TOTEM),
        Show("rings-chosen", GameMode.CRUSADE, 0, 0, static ui =>
        {
            ui.state = UiState.HUB_MODE_SETUP_TOTEM;
            ui.Get<SelectTotemScreen>().OnClickedButtonSelectTotem(1);
        }),
        Show("heroes", GameMode.CRUSADE, 0, 0, static ui => ui.Get<ModeSetupScreen>().OnClickedSelectHeroModeSetup(0)),
        UiStage.Show("setup/no-ring", UiStage.Team, static (ui, run) =>
        {
            WaitForRing(ui, run);
            ui.Get<ModeSetupScreen>().Open(GameMode.STANDARD);
        }),
        UiStage.Show("hub/no-ring", UiStage.Team, WaitForRing),
        Fight("journey", static (ui, _) => ui.state = UiState.MODE),
        Fight("team", static (ui, _) => ui.state = UiState.HEROES),
        Fight("give-up", static (ui, run) =>
        {
            ui.state = UiState.MODE;
            run(0.6f);
            ui.Get<ModeScreen>().panelMode.buttonAbandonChallenge.onClick!();
        }),
        Fight("left", static (ui, _) => ui.command = new UiCommandAbandonChallenge()),
        Fight("lost", UiStage.LetClockWin),
        Fight("won", static (ui, _) =>
        {
            ui.sim.activeWorld.activeChallenge.LoadTotWave(ui.sim.activeWorld.activeChallenge.GetTargetTotWave());
            ui.sim.activeWorld.activeChallenge.enemies.Clear();
        }),
    ];

    /// <summary>A challenge that stands still keeps the only one.</summary>
    static void WaitForRing(UiManager ui, Action<float> run)
    {
        ui.sim.UnlockGameMode(GameMode.CRUSADE);
        ui.sim.worldStandard.ResetPrestige();
        ui.sim.TrySetupChallenge(GameMode.CRUSADE, ui.sim.allTotems[0], [ui.sim.GetAvailableHeroes()[0]]);
        ui.state = UiState.HUB;
        run(1);
    }

    static Exhibit Fight(string name, Action<UiManager, Action<float>> play) => UiStage.Show("challenge/" + name, static () =>
    {
        var sim = UiStage.Team();
        sim.UnlockGameMode(GameMode.CRUSADE);
        sim.merchant.UnlockMerchant();
        sim.TrySwitchGameMode(GameMode.CRUSADE);
        sim.TrySetupChallenge(GameMode.CRUSADE, sim.allTotems[1], [sim.GetAvailableHeroes()[0]]);
        for (var i = 0; i < 400; i++) sim.Update(1 / 60f, null);
        sim.outbox.Clear();
        return sim;
    }, play, 2);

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
        run(0.5f);
        var setup = ui.Get<ModeSetupScreen>();
        setup.Open(mode);
        run(0.5f);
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
        run(0.5f);
        ui.MarkStateChanged();
        run(0.5f);
        play(ui);
    });

    public static void Win(Simulator sim)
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
