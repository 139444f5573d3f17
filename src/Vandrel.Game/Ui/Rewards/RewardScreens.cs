using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>A goal was reached: the player takes what it gives.</summary>
public sealed class UnlockRewardScreen : Screen
{
    /// <summary>Nobody takes a reward away by accident with the tap that ended the fight.</summary>
    internal const float MIN_SECONDS = 1;

    readonly PanelChallengeWin panel;
    Unlock unlock = null!;
    float timer;
    bool fadingOut;

    public UnlockRewardScreen(UiManager ui) : base(ui, UiState.MODE_UNLOCK_REWARD)
    {
        panel = Add(new PanelChallengeWin(), Layer.POPUP);
        panel.button.onClick = OnClickedPanelUnlockCollect;
    }

    public override void InitStrings() => panel.button.label = LM.Get("UI_ACCEPT");

    public override Menu Enter(UiState state, UiState old)
    {
        unlock = ui.unlockAboutToBeCollected ?? throw new InvalidOperationException("No reward is waiting.");
        (timer, fadingOut) = (0, false);
        panel.textTitle.text = LM.Get("UNLOCK_REWARD_STAGE_COMPLETED", unlock.GetReqInt());
        panel.textNextReward.text = LM.Get(unlock.reward switch
        {
            UnlockRewardHero => "UI_UNLOCK_CLAIM_HERO",
            UnlockRewardCompass => "UI_UNLOCK_CLAIM_COMPASS",
            _ => "UI_UNLOCK_CLAIM_REWARD",
        });
        panel.SetRewardDetails(unlock.reward, showShareButton: false);
        panel.FadeIn();
        ui.AddUiSound("uiUnlockPopup");
        if (unlock.reward is UnlockRewardGameModeCrusade) ui.sounds.Add(new SoundEventUiVoiceSimple("voGreenManTimeChallengeUnlock", HeroIds.GREEN_MAN, 1));
        return new Menu(false, -1, panel);
    }

    public override void Refresh(float dt) => timer += dt;
    public override void Back(UiState state) { }

    void OnClickedPanelUnlockCollect()
    {
        if (timer < MIN_SECONDS || fadingOut) return;
        fadingOut = true;
        ui.command = new UiCommandUnlockCollectReward(unlock);
        ui.AddUiSound("uiPopupDisappear");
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
public sealed class ChallengeWinScreen : Screen
{
    readonly PanelChallengeWin panel;
    float timer;
    bool fadingOut;

    public ChallengeWinScreen(UiManager ui) : base(ui, UiState.CHALLENGE_WIN)
    {
        panel = Add(new PanelChallengeWin(), Layer.POPUP);
        panel.button.onClick = OnClickedChallengeWinCollect;
    }

    public override void InitStrings()
    {
        panel.textTitle.text = LM.Get("UI_CHALLENGE_WIN");
        panel.button.label = LM.Get("UI_COLLECT");
    }

    public override Menu Enter(UiState state, UiState old)
    {
        var challenge = (ChallengeWithTime)activeWorld.activeChallenge;
        (timer, fadingOut) = (0, false);
        panel.textNextReward.text = LM.Get("UI_UNLOCK_REWARD");
        panel.SetRewardDetails(challenge.unlock!.reward, ui.HasScreen(UiState.SHARE_SCREENSHOT_PANEL));
        panel.FadeIn();
        return new Menu(false, -1, panel);
    }

    public override void Refresh(float dt) => timer += dt;
    public override void Back(UiState state) { }

    void OnClickedChallengeWinCollect()
    {
        if (timer < UnlockRewardScreen.MIN_SECONDS || fadingOut) return;
        fadingOut = true;
        ui.command = new UiCommandChallengeWinLose(true);
        ui.AddUiSound("uiUnlockPopup");
        panel.FadeOut(() => ui.state = UiState.NONE);
    }
}

/// <summary>The clock of a timed challenge or a rift won.</summary>
public sealed class ChallengeLoseScreen : Screen
{
    readonly PanelChallengeLose panel;
    float timer;
    bool fadingOut;

    public ChallengeLoseScreen(UiManager ui) : base(ui, UiState.CHALLENGE_LOSE)
    {
        panel = Add(new PanelChallengeLose(), Layer.POPUP);
        panel.button.onClick = OnClickedChallengeLoseOk;
    }

    public override void InitStrings() => panel.InitStrings();

    public override Menu Enter(UiState state, UiState old)
    {
        var challenge = (ChallengeWithTime)activeWorld.activeChallenge;
        (timer, fadingOut) = (0, false);
        panel.SetProgress(challenge.GetTotWave(), challenge.GetTargetTotWave());
        var hint = sim.TakeLoseHint() ? LM.Get(challenge is ChallengeRift ? "UI_LOSE_RIFT_HINT" : "UI_TIME_CHALLENGE_HINT") : "";
        panel.Show(activeWorld.heroes.FirstOrDefault()?.GetId() ?? HeroIds.HORATIO, hint);
        panel.FadeIn();
        return new Menu(false, -1, panel);
    }

    public override void Refresh(float dt) => timer += dt;
    public override void Back(UiState state) { }

    void OnClickedChallengeLoseOk()
    {
        if (timer < UnlockRewardScreen.MIN_SECONDS || fadingOut) return;
        fadingOut = true;
        ui.command = new UiCommandChallengeWinLose(false);
        ui.AddUiSound("uiPopupDisappear");
        panel.HideHint();
        panel.FadeOut(() => ui.state = UiState.NONE);
    }
}
