/*
 * Holds the choices made before a run, a ring and one hero per place, and hands them over as a
 * command when the player starts. Open(GameMode) sets the mode and clears the line-up before it
 * changes the state, since Enter and Refresh pick the page and the challenge by mode. The popups
 * write their choice back through totemDatabase and Pick, and Refresh then shows it on the rift
 * page or the common one. Choosing another rift starts the line-up afresh.
 */
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Before a run: what is to be done, what it pays, and who goes.</summary>
public sealed class ModeSetupScreen : Screen, ILineUp
{
    readonly PanelHubModeSetup panelHubModeSetup;
    public readonly PanelRiftSetup panelRiftSetup;
    /// <summary>
    /// One entry per place, null while it is empty. The length is the number of heroes the
    /// challenge asks for.
    /// </summary>
    HeroDataBase?[] heroDatabases = [];
    /// <summary>
    /// The place Pick writes to, set when its button is clicked.
    /// </summary>
    int whichHeroButtonSelected;
    /// <summary>
    /// The challenge the present line-up was made for; Refresh compares it with the active one.
    /// </summary>
    Challenge? prepared;

    public ModeSetupScreen(UiManager ui) : base(ui, UiState.HUB_MODE_SETUP)
    {
        panelHubModeSetup = Add(new PanelHubModeSetup(), Layer.HUB);
        panelRiftSetup = Add(new PanelRiftSetup(), Layer.HUB);
        foreach (var page in (SetupPage[])[panelHubModeSetup, panelRiftSetup]) Bind(page);
        panelRiftSetup.buttonSelectRift.onClick = () =>
        {
            ui.AddUiSound("uiOpenTabClick");
            ui.Push(UiState.RIFT_SELECT_POPUP);
        };
        panelRiftSetup.buttonRiftInfo.onClick = () =>
        {
            // The page has no room for how curses are lifted.
            if (challenge is ChallengeRift { IsCursed: true }) ui.Get<RiftEffectsPopup>().ShowCurses();
            else ui.Get<RiftEffectsPopup>().ShowRules();
        };
    }

    void Bind(SetupPage page)
    {
        // Both pages get the same handlers, so only the rift's own buttons are wired separately.
        page.buttonBack.onClick = () =>
        {
            ui.AddUiSound("uiMenuBack");
            ui.state = UiState.HUB;
        };
        page.buttonStart.onClick = OnClickedModeSetupComplete;
        page.randomTeam.onClick = Button_OnRandomTeamClick;
        // Button 0 is the ring, and button i belongs to hero place i - 1.
        page.buttonsSelect[0].gameButton.onClick = () => Open(UiState.HUB_MODE_SETUP_TOTEM);
        for (var i = 1; i < page.buttonsSelect.Length; i++)
        {
            // A copy for each turn of the loop. The handlers would otherwise share i and see its
            // final value on every click.
            var place = i - 1;
            page.buttonsSelect[i].gameButton.onClick = () => OnClickedSelectHeroModeSetup(place);
        }
    }

    SetupPage panel => mode == GameMode.RIFT ? panelRiftSetup : panelHubModeSetup;

    public GameMode mode { get; private set; }
    public TotemDataBase? totemDatabase { get; set; }

    /// <summary>
    /// Looked up anew each time, because the active challenge may change while the page is open, as
    /// when another rift is selected.
    /// </summary>
    Challenge challenge => sim.GetWorld(mode).activeChallenge;

    /// <summary>
    /// A ring is needed only where the challenge has one. With no hero places the array is empty
    /// and contains no null, so the ring alone decides.
    /// </summary>
    public bool CanSetupBeCompleted() => (totemDatabase != null || !challenge.hasRing) && !heroDatabases.Contains(null);

    /// <summary>Begins anew, with nobody chosen.</summary>
    public void Open(GameMode mode)
    {
        this.mode = mode;
        Prepare();
        ui.state = UiState.HUB_MODE_SETUP;
    }

    /// <summary>Each challenge and each gate asks for a team of its own.</summary>
    void Prepare()
    {
        prepared = challenge;
        // A choice of one is none.
        totemDatabase = challenge.hasRing && sim.GetFreeTotems() is [var only] ? only : null;
        heroDatabases = new HeroDataBase[challenge.numHeroesMin];
    }

    void Open(UiState state)
    {
        ui.AddUiSound("uiPopupAppear");
        ui.state = state;
    }

    public override Menu Enter(UiState state, UiState old) => new(true, -1, panel);

    public override void InitStrings()
    {
        // Both pages, as either may be opened next.
        panelHubModeSetup.InitStrings();
        panelRiftSetup.InitStrings();
    }

    // ---------------------------------------------------------------- what it shows

    public override void Refresh(float dt)
    {
        // Checked in every refresh, while the rest is drawn again only after a change of state.
        panel.buttonStart.interactable = CanSetupBeCompleted();
        if (!ui.stateJustChanged) return;
        if (challenge is ChallengeRift rift)
        {
            // Another rift may ask for a different number of heroes, so its line-up has to be made
            // before SetButtons shows it.
            if (rift != prepared) Prepare();
            panelRiftSetup.Show(rift, RiftUtility.GetDifficulty(sim, rift), sim.rifts.IsNextRiftsDiscoverable(),
                rift.IsCursed ? sim.rifts.GetCurrentCurses() : []);
        }
        else panelHubModeSetup.Show(GetView());
        panel.SetButtons(challenge.hasRing, totemDatabase, heroDatabases);
    }

    PanelHubModeSetup.View GetView()
    {
        var timed = challenge as ChallengeWithTime;
        var title = mode == GameMode.CRUSADE ? LM.Get("UI_TIME_CHALLENGE_STAGE", sim.GetNumTimeChallengesComplete() + 1) : LM.Get(Modes.Look(mode).nameKey);
        // A timed challenge carries its own gift; elsewhere it is the world's next one. Once
        // collected, a gift is shown as no reward, but a timed challenge keeps its goal.
        var unlock = timed != null ? timed.unlock : sim.GetWorld(mode).GetNextUnhiddenUnlock();
        var goal = timed != null ? LM.GetFormat("UI_UNLOCK_DEFEAT_WAVES", timed.GetTargetTotWave()) : unlock is { isCollected: false }
            ? unlock.GetReqString() : "";
        return new(mode, title, goal, timed != null ? GameMath.GetTimeString(timed.dur) : "",
            LM.Get(timed != null ? "UI_UNLOCK_REWARD" : "UI_UNLOCK_NEXT_REWARD"),
            unlock is { isCollected: false } ? unlock.reward : null, challenge.activeEnv, GetWarning());
    }

    /// <summary>
    /// One warning at a time, the first that applies: a missing ring keeps the run from starting,
    /// so it comes before the mere notes.
    /// </summary>
    string GetWarning() => challenge.hasRing && totemDatabase == null && sim.GetFreeTotems().Count == 0 ? LM.Get("UI_MODE_SETUP_NO_RING")
        : sim.ShouldShowStagesRearrengeWarning() && mode == GameMode.STANDARD ? LM.Get("UI_STAGE_REARRANGE_WARNING")
        : challenge is ChallengeWithTime { numDuplicatesTotal: > 0 and var size } ? LM.GetFormat("UI_MODE_SETUP_COPIES", size) : "";

    // ---------------------------------------------------------------- what the player does

    public bool Contains(HeroDataBase hero) => heroDatabases.Contains(hero);
    public void Pick(HeroDataBase hero) => heroDatabases[whichHeroButtonSelected] = hero;

    public void OnClickedSelectHeroModeSetup(int place)
    {
        // Emptied before the choice, so Contains no longer reports the hero who stood here.
        // Leaving without a choice leaves the place empty.
        heroDatabases[place] = null;
        whichHeroButtonSelected = place;
        // Tells the hero screen whose line-up it fills, before that screen opens.
        ui.Get<NewHeroScreen>().lineUp = this;
        Open(UiState.HUB_MODE_SETUP_HERO);
    }

    void Button_OnRandomTeamClick()
    {
        var mayRepeat = sim.GetWorld(mode).DoesActiveChallengeAllowRepeatedHeroes();
        var candidates = sim.GetHeroesAvailableToBuy();
        // Ends early when the candidates run out: without repeats, three candidates fill places 0
        // to 2 of five, and the others keep what they held.
        for (var i = 0; i < heroDatabases.Length && candidates.Count > 0; i++)
        {
            heroDatabases[i] = candidates[ui.random.Next(candidates.Count)];
            if (!mayRepeat) candidates.Remove(heroDatabases[i]!);
        }
        // Keeps the ring chosen so far if there is no other to draw.
        if (challenge.hasRing) totemDatabase = sim.GetRandomTotemNotBought() ?? totemDatabase;
        ui.AddUiSound("uiWorldUpgrade");
        // Refresh shows the new team only after a change of state, and here the state itself stays
        // the same.
        ui.MarkStateChanged();
    }

    void OnClickedModeSetupComplete()
    {
        // OfType leaves out empty places and gives the command a list without nulls.
        ui.command = new UICommandCompleteModeSetup(mode, totemDatabase, [.. heroDatabases.OfType<HeroDataBase>()]);
        if (challenge is ChallengeRift { IsCursed: true })
        {
            // Nothing happens before the player has seen what is coming.
            ui.command = new UiCommandSetPauseState(true);
            ui.Get<CursesScreen>().isIntroduction = true;
        }
        ui.AddUiSound(challenge is ChallengeRift ? "gateOpen" : "uiInteractModeButton");
        ui.loadingTransition.DoTransition(UiState.NONE, 0, 0);
    }
}
