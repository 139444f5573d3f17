using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>One artifact: what it gives, what the next levels bring, and its special effects.</summary>
public sealed class PanelArtifactPopup : Popup
{
    const float TURN = 0.1f;

    public readonly GameButton buttonLeft, buttonRight, buttonFiveX, buttonPossibleEffects;
    public readonly ButtonUpgradeAnim buttonUpgrade;
    public readonly GameButton buttonEvolve;
    public readonly ArtifactUniqueStatWidget[] uniqueStatWidgets;

    readonly Stand stand;
    readonly ArtifactStone stone;
    readonly LevelPlate textLevel;
    readonly Label textArtifactStatName, textStatsHeader, buttonEvolveFillerText;
    readonly Chip buttonUpgradeMaxed, buttonEvolveMaxed;
    readonly Glow imageEvolveAvailableGlow;
    readonly Element buttonEvolveFiller;
    readonly Bar buttonEvolveFillerFill;
    readonly Tooltip tooltip;

    public PanelArtifactPopup() : base((30, 286, 1020, 1330), 520)
    {
        uniqueStatWidgets = [.. Enumerable.Range(0, Artifact.MAX_UNIQUE_EFFECTS)
            .Select(i => new ArtifactUniqueStatWidget { area = At(56, 1116 + i * 116, 968, 108) })];
        popupRect.Add(new Element
        {
            Children =
            [
                stand = new Stand
                {
                    area = At(56, 360, 968, 366),
                    Children =
                    [
                        stone = new ArtifactStone { area = (368, 44, 232, 232) },
                        textLevel = new LevelPlate { area = (394, 290, 180, 54) },
                        buttonLeft = new GameButton { area = (22, 128, 96, 110), look = "blue", symbol = "back/white" },
                        buttonRight = new GameButton { area = (850, 128, 96, 110), look = "blue", symbol = "back/white" },
                        buttonPossibleEffects = new GameButton { area = (850, 18, 96, 96), look = "blue", symbol = "question/question" },
                        new MenuShowCurrency { area = (32, 24, 236, 58), purse = CurrencyType.MYTHSTONE },
                    ],
                },
                new Card { area = At(56, 740, 968, 88) },
                textArtifactStatName = new Label { area = At(84, 744, 912, 78), style = Styles.CardBody.At(38), wrap = true, onPaper = true },
                buttonUpgrade = new ButtonUpgradeAnim { area = At(56, 850, 440, 148), iconUpType = ButtonUpgradeAnim.IconType.MYTHSTONES },
                buttonUpgradeMaxed = new Chip { area = At(172, 884, 360, 80), color = Col.Gold, symbol = "crown/gold" },
                buttonFiveX = new GameButton { area = At(508, 850, 140, 148), look = "blue", label = "" },
                imageEvolveAvailableGlow = new Glow { area = At(590, 690, 500, 460), color = Col.Gold.Fade(0.55f), active = false },
                buttonEvolve = new GameButton { area = At(664, 850, 360, 148), look = "gold", symbol = "star/star" },
                buttonEvolveFiller = new Element
                {
                    area = At(664, 850, 360, 148),
                    Children =
                    [
                        new Well(),
                        buttonEvolveFillerText = new Label { area = (20, 14, 320, 56), style = Styles.Heading.At(36) },
                        buttonEvolveFillerFill = new Bar { area = (24, 80, 312, 42), color = Col.Gold },
                    ],
                },
                buttonEvolveMaxed = new Chip { area = At(684, 884, 320, 80), color = Col.Gold, symbol = "star/star" },
                textStatsHeader = new Label { area = At(68, 1040, 900, 56), style = Styles.Heading, align = Align.Left },
                .. uniqueStatWidgets,
                tooltip = new Tooltip { area = At(496, 1024, 528, 84), tip = 82, active = false, layer = 3, blocksRaycasts = false },
            ],
        });
        buttonRight.icon!.scale = new(-1, 1);
        buttonFiveX.onSelectionChange = isSelected => tooltip.active = isSelected;
    }

    public void InitStrings()
    {
        textStatsHeader.text = LM.Get("UI_UNIQUE_STATS");
        buttonEvolve.label = buttonEvolveFillerText.text = LM.Get("UI_EVOLVE");
        buttonUpgradeMaxed.text = LM.Get("UI_UPGRADED");
        buttonEvolveMaxed.text = LM.Get("UI_EVOLVED");
        foreach (var widget in uniqueStatWidgets) widget.button.textDown.text = LM.Get("UI_ARTIFACTS_REROLL");
    }

    /// <param name="cost">Null at the highest level.</param>
    /// <param name="step">Null until several levels can be bought at once.</param>
    public sealed record View(int index, string icon, int rarity, int level, string desc, string? cost, string upgrade, bool canUpgrade, UpgradeSift? step,
        float evolveProgress, string evolvesAt, bool canEvolve, bool isAlone);

    public void SetArtifact(View view)
    {
        textHeader.text = LM.Get("UI_ARTIFACT_X", view.index + 1);
        stand.color = ArtifactLook.GetColor(view.rarity);
        stone.Show(view.icon, view.rarity);
        textLevel.level = view.level;
        textArtifactStatName.text = view.desc;
        buttonLeft.active = buttonRight.active = !view.isAlone;

        buttonUpgradeMaxed.active = view.cost == null;
        buttonUpgrade.active = view.cost != null;
        buttonUpgrade.textUp.text = view.cost ?? "";
        buttonUpgrade.textDown.text = view.upgrade;
        buttonUpgrade.openWarningPopup = buttonUpgrade.fakeDisabled = buttonUpgrade.textUpCantAffordColorChangeForced = !view.canUpgrade;
        buttonFiveX.active = view is { step: not null, cost: not null };
        buttonFiveX.label = view.step is { } step ? UpgradeStep.GetFiveXString(step) : "";
        buttonUpgrade.area = At(56, 850, buttonFiveX.active ? 440 : 592, 148);
        tooltip.active &= buttonFiveX.active;
        if (view.step is { } s) tooltip.text = UpgradeStep.GetTooltipString(s);

        var isComplete = view.rarity >= Artifact.MAX_UNIQUE_EFFECTS;
        buttonEvolveMaxed.active = isComplete;
        buttonEvolve.active = !isComplete && view.evolveProgress >= 1;
        buttonEvolve.fakeDisabled = !view.canEvolve;
        buttonEvolveFiller.active = !isComplete && !buttonEvolve.active;
        (buttonEvolveFillerFill.value, buttonEvolveFillerFill.text) = (view.evolveProgress, view.evolvesAt);
        if (imageEvolveAvailableGlow.active == view.canEvolve) return;
        Tweens.Kill(imageEvolveAvailableGlow);
        (imageEvolveAvailableGlow.active, imageEvolveAvailableGlow.alpha) = (view.canEvolve, 0);
        if (view.canEvolve) imageEvolveAvailableGlow.FadeTo(1, 1).SetEase(Ease.InOutSine).SetLoops(-1, LoopType.Yoyo);
    }

    /// <summary>Another artifact was chosen.</summary>
    public void DoTransitionAnimation()
    {
        Tweens.Kill(stone);
        stone.SetScale(0.3f);
        stone.ScaleTo(1, 2 * TURN).SetEase(Ease.OutBack);
        foreach (var (i, widget) in uniqueStatWidgets.Index()) widget.Appear(0.05f * i, 10);
    }

    /// <summary>Its level rose.</summary>
    public void OnUpgraded()
    {
        Tweens.Kill(stone);
        stone.SetScale(1);
        stone.PunchScale(new(0.14f), 0.4f, 5);
    }

    sealed class Stand : Element
    {
        static readonly SKColor top = new(0x52, 0x40, 0xA4), bottom = new(0x26, 0x1C, 0x55), wood = new(0xA8, 0x6A, 0x45), edge = new(0x6E, 0x3F, 0x35);

        public SKColor color { get; set => Set(ref field, value); }

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            canvas.Round(box, 24, Col.Ink);
            canvas.Round(box.In(4), 20, top, bottom);
            canvas.Save();
            canvas.ClipRound(box.In(4), 20);
            canvas.Glow(box.MidX, box.Top + 160, 270, color.Fade(0.7f));
            canvas.DrawRect(Paints.Box(box.Left, box.Top + 284, box.Width, 90), Paints.Fill(Col.Ink));
            canvas.DrawRect(Paints.Box(box.Left, box.Top + 289, box.Width, 90), Paints.Fill(Paints.Box(0, box.Top + 289, 10, 76), wood, edge));
            canvas.DrawRect(Paints.Box(box.Left, box.Top + 289, box.Width, 7), Paints.Fill(wood.Light(0.45f)));
            canvas.Restore();
        }
    }
}

/// <summary>A special effect and the way to another one, or what is missing for it.</summary>
public sealed class ArtifactUniqueStatWidget : Element
{
    public readonly ButtonUpgradeAnim button;
    readonly Card card;
    readonly Well well;
    readonly Element texts;
    readonly Label textStat, readyToEvolveText;
    readonly Picture imageLock;

    public ArtifactUniqueStatWidget() => Children =
    [
        card = new Card(),
        well = new Well(),
        texts = new Element
        {
            Children =
            [
                textStat = new Label { area = (30, 8, 660, 88), style = Styles.CardBody.At(34), align = Align.Left, wrap = true, onPaper = true },
                imageLock = new Picture { area = (30, 24, 60, 60), sprite = "lock/lock" },
                readyToEvolveText = new Label { area = (110, 8, 820, 92), style = Styles.PanelBody.At(34), align = Align.Left },
            ],
        },
        button = new ButtonUpgradeAnim { area = (720, 8, 236, 92), iconUpType = ButtonUpgradeAnim.IconType.MYTHSTONES, spriteNormal = "button/blue" },
    ];

    public void ShowEffect(string effect, string cost, bool canReroll, bool canAfford)
    {
        Show(isOwned: true);
        textStat.text = effect;
        button.textUp.text = cost;
        button.fakeDisabled = !canReroll || !canAfford;
        button.textUpCantAffordColorChangeForced = !canAfford;
    }

    /// <param name="isNext">False for a place that comes after another locked one.</param>
    public void ShowLocked(string hint, bool isNext, bool isReady)
    {
        Show(isOwned: false);
        readyToEvolveText.text = hint;
        readyToEvolveText.color = isReady ? Col.Gold : Col.Muted;
        imageLock.sprite = isReady ? "star/star" : "lock/lock";
        well.alpha = imageLock.alpha = readyToEvolveText.alpha = isNext ? 1 : 0.5f;
    }

    void Show(bool isOwned)
    {
        card.active = textStat.active = button.active = isOwned;
        well.active = imageLock.active = readyToEvolveText.active = !isOwned;
    }

    /// <summary>Nobody can judge an effect that is still on its way.</summary>
    public bool isReadable => texts.alpha == 1;

    /// <summary>The text comes in from the side.</summary>
    public void Appear(float delay, float from)
    {
        Tweens.Kill(texts);
        (texts.alpha, texts.anchoredPosition) = (0, new(from, 0));
        Tweens.Sequence().Insert(delay, texts.FadeTo(1, 0.2f)).Insert(delay, texts.MoveXTo(0, 0.25f).SetEase(Ease.OutBack)).SetTarget(texts).Play();
    }
}
