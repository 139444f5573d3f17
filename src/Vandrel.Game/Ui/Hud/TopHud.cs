using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Above the fight: how far it is, what it earned, and who must fall next. Its uppermost strip stays visible over every menu.</summary>
public sealed class TopHud : Display
{
    public enum BossControls { NONE, FIGHT, LEAVE }

    /// <summary>What the adventure's bar shows, as plain values.</summary>
    public readonly record struct Adventure(int totWave, StageProgressionBar.BossState boss, int nextUnlockStage, double gold, double health, double healthMax,
        BossControls controls, float bossTime, string bossName, bool isIdleGainActive)
    {
        /// <summary>Differs from everything, so that the next one sets every text.</summary>
        public static readonly Adventure Unknown = new(-1, default, -2, double.NaN, double.NaN, 0, 0, 0, "", false);

        public static Adventure Of(Simulator sim)
        {
            var world = sim.activeWorld;
            var challenge = (ChallengeStandard)world.activeChallenge;
            var controls = world.activeChallenge.CanGoToBoss() ? BossControls.FIGHT : world.GetBossTimePassed() > 0.5f
                && world.GetBossTimeScale() > 0 ? BossControls.LEAVE : BossControls.NONE;
            return new(challenge.totWave, new(ChallengeStandard.IsBossWave(challenge.totWave), challenge.HasBoss(), challenge.IsThereAliveNonleavingBoss()),
                world.GetNextUnlockStage(), world.gold.GetAmount(), world.GetTotEnemyHealth(), world.GetTotEnemyHealthMax(),
                controls, world.GetBossTimeScale(), challenge.bossName, world.IsIdleGainActive());
        }
    }

    const float TopUIButtonsCenteredPosition = -267.8f, TopUIButtonsLeftPosition = -330;
    const float ImageGoldAnimStart = 0.1f, ImageGoldAnimWait = 0.05f, ImageGoldAnimEnd = 0.07f, ImageGoldGoalScale = 1.3f;
    const float ARRIVED = 0.95f;
    const float ImageGoldAnim = ImageGoldAnimStart + ImageGoldAnimWait + ImageGoldAnimEnd;

    readonly Element root;
    readonly PanelTopHudRegular regular;
    readonly PanelTopHudChallenge challengeBar;
    Adventure shown = Adventure.Unknown;

    public readonly DailyQuestIndicator dailyQuestIndicatorWidget;

    /// <summary>There is an offer that doesn't come every day.</summary>
    public readonly OfferButton openOfferPopupButton;
    public GameButton buttonFightBoss => regular.buttonFightBoss;
    float imageGoldAnimTimer = ImageGoldAnim, uncovered;

    public TopHud(UiManager ui) : base(ui)
    {
        ui.canvas.Add(root = new Element
        {
            layer = Layer.DISPLAY,
            Children =
            [
                regular = new PanelTopHudRegular(),
                challengeBar = new PanelTopHudChallenge(),
                dailyQuestIndicatorWidget = new DailyQuestIndicator { anchor = new(0.5f, 1), sizeDelta = new(96, 96),
                    anchoredPosition = new(TopUIButtonsCenteredPosition, -164), icon = "scroll/scroll" },
                openOfferPopupButton = new OfferButton { area = (272, 116, OfferButton.SIZE, OfferButton.SIZE),
                    onClick = () => ui.Get<OfferScreen>().OnOpenOfferPopupButtonClicked() },
            ],
        });
        regular.buttonLeaveBoss.onClick = () =>
        {
            ui.command = new UiCommandBoss();
            ui.IgnoreEcho();
        };
        regular.buttonFightBoss.onClick = () =>
        {
            ui.command = new UiCommandBoss();
            ui.AddUiSound("uiInteractModeButton");
        };
        dailyQuestIndicatorWidget.button.onClick = () =>
        {
            ui.sounds.Add(new SoundEventCancelAll());
            ui.state = UiState.DAILY_QUEST;
            ui.AddUiSound("uiTabSwitch");
        };
    }

    MenuShowCurrency gold => sim.IsActiveMode(GameMode.STANDARD) ? regular.gold : challengeBar.gold;

    /// <summary>Where gold flies to.</summary>
    public Element imageGold => gold.imageCurrency;

    public override void InitStrings()
    {
        shown = Adventure.Unknown;
        regular.InitStrings();
        challengeBar.InitStrings();
    }

    public override void Refresh(float dt)
    {
        if (isRunOver) return;
        root.active = !ui.menu.hub && !activeWorld.isRainingGlory && sim.tutorial.ShouldShowTopUi();
        regular.maxStageReachedBanner.UpdateBanner(sim, root.active && !ui.IsUiCoveringGame() && sim.IsActiveMode(GameMode.STANDARD));
        if (!root.active) return;
        // Only the uppermost strip can be seen over a menu.
        regular.battle.active = challengeBar.battle.active = dailyQuestIndicatorWidget.active = openOfferPopupButton.active = !ui.IsUiCoveringGame();
        // The arrow that closes a menu lies over these buttons: a double click would leave the boss.
        uncovered = regular.battle.active ? uncovered + dt : 0;
        regular.battle.blocksRaycasts = uncovered > Popup.GUARD;
        if (regular.battle.active)
        {
            UpdateOfferButton();
            UpdateDailyQuest();
            AnimateGold(dt);
        }
        var isAdventure = activeWorld.activeChallenge is ChallengeStandard;
        regular.active = isAdventure;
        challengeBar.active = !isAdventure;
        if (isAdventure) UpdateAdventure(dt);
        else challengeBar.Refresh(sim, (ChallengeWithTime)activeWorld.activeChallenge, dt);
    }

    void UpdateOfferButton()
    {
        var sign = activeWorld.IsRaining() ? null : ui.Get<OfferScreen>().GetSign();
        openOfferPopupButton.active = sign != null;
        // Both have room beside the gold.
        dailyQuestIndicatorWidget.SetAnchorPosX(sign == null ? TopUIButtonsCenteredPosition : TopUIButtonsLeftPosition);
        if (sign is { } shown) (openOfferPopupButton.sprite, openOfferPopupButton.timeLeft, openOfferPopupButton.isNew) = shown;
    }

    void UpdateDailyQuest()
    {
        var widget = dailyQuestIndicatorWidget;
        widget.active = sim.hasDailies && ui.HasScreen(UiState.DAILY_QUEST);
        if (!widget.active) return;
        // Curses take its place.
        widget.SetAnchorPosY(activeWorld.IsActiveChallengeCursed() ? -300 : -164);
        if (sim.quests.dailyQuest is { } quest) widget.SetProgress(quest.progress, quest.goal, sim.quests.CanCollectDailyQuest());
        else widget.SetEmpty();
    }

    void UpdateAdventure(float dt)
    {
        var tutorial = sim.tutorial;
        regular.stageProgressionBar.active = regular.panelNextUnlockStage.active = tutorial.ShouldShowStageBar();
        regular.textWaveName.active = tutorial.ShouldShowWaveName();
        var next = Adventure.Of(sim);
        if (!tutorial.ShouldShowBossButtons() && next.controls == BossControls.FIGHT) next = next with { controls = BossControls.NONE };
        if (next.totWave != shown.totWave) regular.textWaveName.text = activeWorld.activeChallenge.GetWaveName();
        if (next.totWave != shown.totWave || next.nextUnlockStage != shown.nextUnlockStage)
        {
            var gift = activeWorld.unlocks.Find(unlock => unlock.GetNextUnlockStage(next.nextUnlockStage - 1) == next.nextUnlockStage);
            regular.panelNextUnlockStage.Show(next.nextUnlockStage, ChallengeStandard.GetStageNo(next.totWave - 1),
                gift == null ? "" : RewardPictures.Get(gift.reward));
        }
        regular.Show(next, shown, dt);
        regular.buttonLeaveBoss.active = next.controls == BossControls.LEAVE && tutorial.ShouldShowBossButtons();
        shown = next;
        if (regular.buttonFightBoss.active && ui.state == UiState.NONE) tutorial.CanPressFightBossButton();
        if (activeWorld.skippedStageNo < 0) return;
        regular.stageProgressionBar.DoStageSkipAnim1(activeWorld.skippedStageNo);
        sim.OnSkippedStagesShown();
    }

    // ---------------------------------------------------------------- the coin swells when others join it

    void AnimateGold(float dt)
    {
        var hasGoldArrived = false;
        foreach (var drop in activeWorld.drops)
            hasGoldArrived |= drop is DropCurrency { currencyType: CurrencyType.GOLD } && drop.IsFlyingToInv() && drop.GetFlyTimeRatio() > ARRIVED;
        if (hasGoldArrived && imageGoldAnimTimer >= ImageGoldAnimStart)
        {
            // Held a little longer, grown again from where it is, or begun.
            imageGoldAnimTimer = imageGoldAnimTimer < ImageGoldAnimStart + ImageGoldAnimWait ? ImageGoldAnimStart
                : imageGoldAnimTimer < ImageGoldAnim ? ImageGoldAnim - imageGoldAnimTimer
                : 0;
            imageGoldAnimTimer += dt;
        }
        else if (imageGoldAnimTimer < ImageGoldAnim) imageGoldAnimTimer += dt;
        imageGold.SetScale(GetImageGoldScale());
    }

    float GetImageGoldScale()
    {
        var t = imageGoldAnimTimer;
        var share = t < ImageGoldAnimStart ? t / ImageGoldAnimStart
            : t < ImageGoldAnimStart + ImageGoldAnimWait ? 1
            : t < ImageGoldAnim ? (ImageGoldAnim - t) / ImageGoldAnimEnd
            : 0;
        return 1 + (ImageGoldGoalScale - 1) * Easing.At(Ease.OutSine, share);
    }
}

/// <summary>The adventure's bar.</summary>
public sealed class PanelTopHudRegular : Element
{
    static readonly SKColor timeColor = new(0xFF, 0x9E, 0x2C), idleColor = new(0x9C, 0xE8, 0x6B);

    public readonly Chip textModeName;
    public readonly StageProgressionBar stageProgressionBar;
    public readonly Label textWaveName, textIdleGain;
    public readonly PanelNextUnlockStage panelNextUnlockStage;
    public readonly MenuShowCurrency gold;
    public readonly HealthBar barEnemyHealth;
    public readonly Element battle, panelBossTimer;
    public readonly Scaler barBossTimer;
    public readonly Portrait bossFrame;
    public readonly GameButton buttonFightBoss, buttonLeaveBoss;
    public readonly MaxStageReachedBanner maxStageReachedBanner;

    public PanelTopHudRegular()
    {
        Children =
        [
            textModeName = new Chip { area = (24, 20, 240, 52) },
            stageProgressionBar = new StageProgressionBar { area = (334, 0, 412, 88) },
            panelNextUnlockStage = new PanelNextUnlockStage { area = (816, 16, 240, 60) },

            battle = new Element
            {
                Children =
                [
                    textWaveName = new Label { area = (400, 80, 280, 24), style = Styles.Label.At(24) },
                    gold = new MenuShowCurrency { area = (386, 114, 308, 72) },
                    barEnemyHealth = new HealthBar { area = (386, 196, 308, 34) },
                    panelBossTimer = new Element
                    {
                        area = (386, 238, 308, 34),
                        Children =
                        [
                            barBossTimer = new Scaler { color = timeColor },
                            new Picture { area = (-19, -6, 46, 46), sprite = "clock/clock" },
                        ],
                    },
                    textIdleGain = new Label { area = (386, 280, 308, 34), style = Styles.Label.With(idleColor) },
                    bossFrame = new Portrait { area = (716, 122, 116, 116) },
                    buttonLeaveBoss = new GameButton { area = (846, 126, 210, 104), look = "blue", label = "" },
                    buttonFightBoss = new GameButton { area = (716, 122, 340, 108), look = "gold", label = "", symbol = "skullboss/boss" },
                    maxStageReachedBanner = new MaxStageReachedBanner { area = (24, 236, 344, 70) },
                ],
            },
        ];
        // "Leave" is a long word in some languages.
        buttonLeaveBoss.text!.wrap = true;
    }

    public void InitStrings()
    {
        textModeName.Show(GameMode.STANDARD);
        buttonFightBoss.label = LM.Get("UI_FIGHT_BOSS");
        buttonLeaveBoss.label = LM.Get("UI_LEAVE_BOSS");
        textIdleGain.text = LM.Get("UI_IDLE_GAIN");
        maxStageReachedBanner.label = LM.Get("NEW_MAX_STAGE_REACHED");
    }

    public void Show(in TopHud.Adventure next, in TopHud.Adventure shown, float dt)
    {
        if (stageProgressionBar.active) stageProgressionBar.SetBar(next.totWave, next.boss);
        if (next.gold != shown.gold) gold.SetCurrency(CurrencyType.GOLD, GameMath.GetFlooredDoubleString(next.gold));
        barEnemyHealth.Show(next.health, next.healthMax, dt);

        buttonFightBoss.active = next.controls == TopHud.BossControls.FIGHT;
        panelBossTimer.active = bossFrame.active = next.controls == TopHud.BossControls.LEAVE;
        if (panelBossTimer.active)
        {
            barBossTimer.SetScale(next.bossTime);
            bossFrame.figure = "enemies/" + EnemyLook.Get(next.bossName).figure;
        }
        textIdleGain.active = next.isIdleGainActive;
    }
}

/// <summary>Health of all enemies together. What was just lost fades behind it.</summary>
public sealed class HealthBar : Element
{
    const float GHOST_SPEED = 0.5f;

    readonly Scaler bar;
    readonly Label text;
    double shownHealth = double.NaN;

    public HealthBar() => Children = [bar = new Scaler { color = Col.Red }, text = new Label { style = Styles.Label.At(25), steady = true }];

    public void Show(double health, double healthMax, float dt)
    {
        var value = (float)(health / Math.Max(1, healthMax));
        bar.ghost = Math.Max(value, bar.ghost - GHOST_SPEED * dt);
        bar.SetScale(value);
        if (health == shownHealth) return;
        shownHealth = health;
        text.text = GameMath.GetDoubleString(health);
    }
}
