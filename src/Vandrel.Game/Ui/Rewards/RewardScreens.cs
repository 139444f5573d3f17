/*
 * Runs the screens that end a fight or hand over a milestone reward. OutcomeScreen resets its
 * guard on Enter and lets the subclass fill and return its panel through Show, while Refresh adds
 * up the time on screen. A click handler asks TryLeave first, then sets the command for the
 * simulation and moves the UI on, mostly after the panel has faded out. The win and lose screens
 * hold two panels, one for rifts and one for other timed challenges, and choose by the type of the
 * active challenge.
 */
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Something has ended. Its button is the only way out, and works once.</summary>
public abstract class OutcomeScreen(UiManager ui, UiState state) : Screen(ui, state)
{
    /// <summary>Nobody takes a reward away by accident with the tap that ended the fight.</summary>
    const float MIN_SECONDS = 1;

    /// <summary>
    /// Time since Enter. A click at 0.6 is refused without setting fadingOut, so a later one still
    /// counts.
    /// </summary>
    float timer;
    /// <summary>
    /// Set by the first click that counts, and cleared by Enter alone. It keeps a second click
    /// during the fade from sending the command twice.
    /// </summary>
    bool fadingOut;

    public override Menu Enter(UiState state, UiState old)
    {
        (timer, fadingOut) = (0, false);
        return Show();
    }

    protected abstract Menu Show();
    public override void Refresh(float dt) => timer += dt;
    public override void Back(UiState state) { }

    /// <returns>Whether the click counts.</returns>
    protected bool TryLeave() => timer >= MIN_SECONDS && !fadingOut && (fadingOut = true);
}

/// <summary>A goal was reached: the player takes what it gives.</summary>
public sealed class UnlockRewardScreen : OutcomeScreen
{
    readonly PanelChallengeWin panel;
    /// <summary>
    /// Kept from Show until the click, so that the unlock collected is the one on display. Not set
    /// before the first Enter.
    /// </summary>
    Unlock unlock = null!;

    public UnlockRewardScreen(UiManager ui) : base(ui, UiState.MODE_UNLOCK_REWARD)
    {
        panel = Add(new PanelChallengeWin(), Layer.POPUP);
        panel.button.onClick = OnClickedPanelUnlockCollect;
    }

    protected override Menu Show()
    {
        // Whoever opens this screen must have set the waiting unlock first.
        unlock = ui.unlockAboutToBeCollected ?? throw new InvalidOperationException("No reward is waiting.");
        panel.textTitle.text = LM.Get("UNLOCK_REWARD_STAGE_COMPLETED", unlock.GetReqInt());
        panel.textNextReward.text = LM.Get(unlock.reward switch
        {
            UnlockRewardHero => "UI_UNLOCK_CLAIM_HERO",
            UnlockRewardCompass => "UI_UNLOCK_CLAIM_COMPASS",
            _ => "UI_UNLOCK_CLAIM_REWARD",
        });
        panel.SetRewardDetails(unlock.reward, showShareButton: false);
        // Nobody is hired yet, so there is nothing to accept.
        var isHero = unlock.reward is UnlockRewardHero;
        // Has to follow SetRewardDetails, which overwrites this text.
        if (isHero) panel.textReward.text += "\n" + GetHiring();
        panel.button.label = LM.Get(isHero ? "UI_OKAY" : "UI_ACCEPT");
        panel.FadeIn();
        ui.AddUiSound("uiUnlockPopup");
        if (unlock.reward is UnlockRewardGameModeCrusade) ui.sounds.Add(new SoundEventUiVoiceSimple("voGreenManTimeChallengeUnlock", HeroIds.GREEN_MAN, 1));
        return new Menu(false, -1, panel);
    }

    /// <summary>
    /// A price that isn't finite can't be named, so the text then promises the hero for later.
    /// </summary>
    string GetHiring() => activeWorld.GetNewHeroCost() is var price && double.IsFinite(price)
        ? LM.Get("UNLOCK_REWARDED_HERO_PRICE", GameMath.GetDoubleString(price)) : LM.Get("UNLOCK_REWARDED_HERO_LATER");

    void OnClickedPanelUnlockCollect()
    {
        if (!TryLeave()) return;
        ui.command = new UiCommandUnlockCollectReward(unlock);
        ui.AddUiSound("uiPopupDisappear");
        // A new game mode leads to the hub at once, with the panel fading over the change, so its
        // callback has nothing left to do. Other rewards wait for the end of the fade before the
        // state changes, and a merchant leads to the mode screen if there is one.
        if (unlock.reward is UnlockRewardGameMode)
        {
            sim.tutorial.UnlockedGameMode();
            ui.Get<HubScreen>().StartUnlockAnim(unlock.reward is UnlockRewardGameModeRift ? GameMode.RIFT : GameMode.CRUSADE);
            panel.FadeOut(static () => { });
            ui.GoToHub();
        }
        else panel.FadeOut(() => ui.state = unlock.reward is UnlockRewardMerchant && ui.HasScreen(UiState.MODE) ? UiState.MODE : UiState.NONE);
    }
}

/// <summary>A timed challenge or a rift was won.</summary>
public sealed class ChallengeWinScreen : OutcomeScreen
{
    readonly PanelChallengeWin panel;
    readonly PanelRiftWin panelRift;

    public ChallengeWinScreen(UiManager ui) : base(ui, UiState.CHALLENGE_WIN)
    {
        panel = Add(new PanelChallengeWin(), Layer.POPUP);
        panelRift = Add(new PanelRiftWin(), Layer.POPUP);
        panel.button.onClick = panelRift.button.onClick = OnClickedChallengeWinCollect;
        panel.shareButton.onClick = panelRift.shareButton.onClick = () => ui.Push(UiState.SHARE_SCREENSHOT_PANEL);
    }

    public override void InitStrings()
    {
        panel.textTitle.text = LM.Get("UI_CHALLENGE_WIN");
        panel.button.label = LM.Get("UI_COLLECT");
        panelRift.InitStrings();
    }

    protected override Menu Show()
    {
        // The cast demands a timed challenge. A rift is one too, so it is sorted out next, before
        // the common case.
        var challenge = (ChallengeWithTime)activeWorld.activeChallenge;
        ui.AddUiSound("challengeWon");
        var canShare = ui.HasScreen(UiState.SHARE_SCREENSHOT_PANEL);
        if (challenge is ChallengeRift rift)
        {
            // Hands over the dust held so far, the gain and the amount required. A first win that
            // hasn't been collected and gives something other than dust yields null, so the panel
            // gets no dust figures. Without such an unlock the gain is the rift's point reward.
            panelRift.Show(rift, activeWorld.heroes,
                GetDust(rift) is { } gain ? (sim.rifts.riftQuestDustCollected, gain, sim.rifts.GetRiftQuestDustRequired()) : null, canShare);
            return new Menu(false, -1, panelRift);
        }
        panel.textNextReward.text = LM.Get("UI_UNLOCK_REWARD");
        // Relies on a timed challenge outside the rifts having an unlock.
        panel.SetRewardDetails(challenge.unlock!.reward, canShare);
        panel.FadeIn();
        return new Menu(false, -1, panel);
    }

    /// <summary>A gate gives something of its own for the first win, and dust for every other.</summary>
    static double? GetDust(ChallengeRift rift) => rift.unlock is { isCollected: false } first ? (first.reward as UnlockRewardAeonDust)?.amount
        : rift.riftPointReward;

    void OnClickedChallengeWinCollect()
    {
        if (!TryLeave()) return;
        ui.command = new UiCommandChallengeWinLose(true);
        ui.AddUiSound("uiUnlockPopup");
        // The open panel tells which kind was won. The rift's needs no fade from here, so the
        // state changes at once.
        if (panelRift.isOpen) ui.state = UiState.NONE;
        else panel.FadeOut(() => ui.state = UiState.NONE);
    }
}

/// <summary>A timed challenge or a rift is over, and not won.</summary>
public sealed class ChallengeLoseScreen : OutcomeScreen
{
    readonly PanelChallengeLose panel;
    readonly PanelRiftLose panelRift;

    public ChallengeLoseScreen(UiManager ui) : base(ui, UiState.CHALLENGE_LOSE)
    {
        panel = Add(new PanelChallengeLose(), Layer.POPUP);
        panelRift = Add(new PanelRiftLose(), Layer.POPUP);
        panel.button.onClick = panelRift.button.onClick = OnClickedChallengeLoseOk;
    }

    public override void InitStrings()
    {
        panel.InitStrings();
        panelRift.InitStrings();
    }

    protected override Menu Show()
    {
        ui.AddUiSound("challengeLost");
        // Asked once for both branches, as either panel can show the hint.
        var hasHint = sim.TakeLoseHint();
        if (activeWorld.activeChallenge is ChallengeRift rift)
        {
            // A general hint goes before the advice about this gate. Without one, two active
            // curses would give the curse text with the number 2, and an abandoned gate gives an
            // empty text.
            panelRift.Show(rift, activeWorld.heroes, hasHint ? LM.Get("UI_LOSE_RIFT_HINT") : Advice.ForGate(rift));
            return new Menu(false, -1, panelRift);
        }
        // With an empty team the hero is null, which the panel accepts. An empty hint hides its
        // card.
        panel.Show((ChallengeWithTime)activeWorld.activeChallenge, activeWorld.heroes.FirstOrDefault(), hasHint ? LM.Get("UI_TIME_CHALLENGE_HINT") : "");
        panel.FadeIn();
        return new Menu(false, -1, panel);
    }

    void OnClickedChallengeLoseOk()
    {
        if (!TryLeave()) return;
        ui.command = new UiCommandChallengeWinLose(false);
        ui.AddUiSound("uiPopupDisappear");
        if (panelRift.isOpen)
        {
            ui.state = UiState.NONE;
            return;
        }
        // The hint card lies outside the paper and isn't part of the fade, so it would stay alone
        // on the screen until the end.
        panel.HideHint();
        panel.FadeOut(() => ui.state = UiState.NONE);
    }
}
