using Vandrel.Game;
using Vandrel.Simulation;

namespace Vandrel.Gallery;

sealed class PopupScreens : IArea
{
    public IEnumerable<Exhibit> Exhibits() =>
    [
        Offline("offline", 47, 8.42e9),
        Offline("offline-late", UiStage.LATE, 9.99e83),
        UiStage.Show("popup/warning", UiStage.Team, static (ui, _) => ui.Get<CurrencyWarning>().Warn(CurrencyWarning.PopupType.TOKENS)),
        UiStage.Show("popup/warning-redirect", UiStage.Team,
            static (ui, _) => ui.Get<CurrencyWarning>().Warn(CurrencyWarning.PopupType.GEMS, "", new("UI_GO_TO_SHOP", static () => { }))),
        UiStage.Show("popup/warning-shelf", UiStage.Team, static (ui, _) => ui.Get<CurrencyWarning>().Warn(CurrencyWarning.PopupType.NO_ARTIFACT_SLOTS)),
        UiStage.Show("popup/unlock-hero", UiStage.Team, static (ui, _) => Reach(ui, static reward => reward is UnlockRewardHero)),
        UiStage.Show("popup/unlock-currency", UiStage.Team, static (ui, _) => Reach(ui, static reward => reward is UnlockRewardCurrency)),
        UiStage.Show("popup/unlock-rune", UiStage.Team, static (ui, _) => Reach(ui, static reward => reward is UnlockRewardRune)),
        UiStage.Show("popup/unlock-tool", UiStage.Team, static (ui, _) => Reach(ui, static reward => reward is UnlockRewardCompass)),
        Ask("general", new("May we ring?", "When a chest is ready or the mine is full, a little bell can tell you. {b:A polite one.}", "Yes",
            static () => { }) { no = "No" }),
        Ask("delete", new(LM.Get("OPTIONS_HARD_RESET"), LM.Get("OPTIONS_HARD_RESET_DESC"), LM.Get("UI_YES"),
            static () => { }) { no = LM.Get("UI_NO"), isHeld = true }),
        UiStage.Show("popup/quit", UiStage.Team, static (ui, run) =>
        {
            ui.state = UiState.HUB;
            run(2);
            ui.Get<HubScreen>().Back(UiState.HUB);
        }),
    ];

    static Exhibit Ask(string name, GeneralPopup.Question question) =>
        UiStage.Show("popup/" + name, UiStage.Team, (ui, _) => ui.Get<GeneralPopup>().Ask(question));

    static Exhibit Offline(string name, int stage, double gold) => UiStage.Show("popup/" + name, () =>
    {
        var sim = BattleScreens.Start(stage, 8, 1, false);
        var wave = sim.activeWorld.activeChallenge.GetTotWave() + (sim.hasCompass ? 70 : 0);
        sim.EarnOffline(3600,
            new OfflineEarnings(new Dictionary<GameMode, double> { [GameMode.STANDARD] = gold }, new Dictionary<GameMode, int> { [GameMode.STANDARD] = wave }));
        return sim;
    }, static (_, _) => { }, 1.6f);

    static void Reach(UiManager ui, Func<UnlockReward, bool> which)
    {
        ui.unlockAboutToBeCollected = ui.sim.worldStandard.unlocks.Last(unlock => which(unlock.reward));
        ui.state = UiState.MODE_UNLOCK_REWARD;
    }
}
