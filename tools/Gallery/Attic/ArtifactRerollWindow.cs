using Vandrel.Engine;
using Vandrel.Game;
using Vandrel.Simulation;

namespace Vandrel.Gallery;

/// <summary>
/// An artifact as it was, and as it could be: the player keeps one of the two, or asks for another. Today the cauldron changes single effects.
/// </summary>
sealed class ArtifactRerollWindow : Element
{
    const float CARD = 330, TOP = 470, AWAY = 1000;

    public readonly GameButton bgSkip, rerollSelect;
    public readonly ButtonUpgradeAnim rerollButton;

    readonly ArtifactWidget[] widgets;
    readonly MenuShowCurrency currencyTable;
    readonly Ribbon selectWarningLabel;
    readonly Element buttons;
    readonly float home;

    public ArtifactRerollWindow()
    {
        widgets = [.. Enumerable.Range(0, 2).Select(static i => new ArtifactWidget { area = (70, TOP + i * (CARD + 50), 940, CARD) })];
        Children =
        [
            bgSkip = new GameButton { deltaScaleOnDown = 0, onClick = () => Tweens.Complete(this), Children = [new Fill { color = Col.Shadow.Fade(0.92f) }] },
            currencyTable = new MenuShowCurrency { area = (422, 110, 236, 58) },
            selectWarningLabel = new Ribbon { area = (170, 250, 740, 116), tone = Tone.Gold },
            .. widgets,
            buttons = new Element
            {
                area = (70, 1260, 940, 150),
                Children =
                [
                    rerollButton = new ButtonUpgradeAnim { area = (0, 0, 460, 150), iconUpType = ButtonUpgradeAnim.IconType.MYTHSTONES,
                        spriteNormal = "button/blue" },
                    rerollSelect = new GameButton { area = (480, 0, 460, 150), look = "green", label = "" },
                ],
            },
        ];
        home = widgets[0].anchoredPosition.X;
        foreach (var (i, widget) in widgets.Index()) widget.button.onClick = () => SetSelectedArtifact(i);
    }

    /// <summary>0 is the old one.</summary>
    public int selectedArtifact { get; private set; }

    public void InitStrings()
    {
        selectWarningLabel.text = LM.Get("UI_ARTIFACTS_REROLL_SELECT");
        rerollButton.textDown.text = LM.Get("UI_ARTIFACTS_REROLL_AGAIN");
        rerollSelect.label = LM.Get("UI_SELECT");
    }

    /// <summary>The old one is there already; then the new one comes out.</summary>
    public void InitReroll(Artifact old, Artifact rerolled, string cost, Simulator sim)
    {
        currencyTable.SetCurrency(CurrencyType.MYTHSTONE, GameMath.GetFlooredDoubleString(sim.mythstones.GetAmount()), setColor: true);
        rerollButton.textUp.text = cost;
        widgets[0].SetDetails(old, sim.universalTotalBonus);
        SetSelectedArtifact(0);
        buttons.SetScale(0);
        Appear(rerolled, sim);
    }

    /// <summary>The chosen one makes room for another.</summary>
    public void RerollAgain(Artifact rerolled, Simulator sim)
    {
        var gone = widgets[selectedArtifact];
        buttons.ScaleTo(0, 0.1f);
        gone.MoveXTo(home + (selectedArtifact == 0 ? AWAY : -AWAY), 0.15f).SetTarget(this).OnComplete(() => Appear(rerolled, sim));
    }

    void Appear(Artifact rerolled, Simulator sim)
    {
        SetSelectedArtifact(selectedArtifact == 0 && widgets[1].isEmpty ? 1 : selectedArtifact);
        var widget = widgets[selectedArtifact];
        widget.SetDetails(rerolled, sim.universalTotalBonus);
        widget.SetScale(0);
        widget.SetAnchorPosX(home);
        Tweens.Sequence().SetTarget(this).AppendInterval(0.2f).Append(widget.ScaleTo(1, 0.4f).SetEase(Ease.OutBack))
            .Append(buttons.ScaleTo(1, 0.2f).SetEase(Ease.OutBack)).Play();
    }

    public void SetSelectedArtifact(int index)
    {
        selectedArtifact = index;
        foreach (var (i, widget) in widgets.Index()) widget.isSelected = i == index;
    }

    /// <summary>One of the two.</summary>
    sealed class ArtifactWidget : Element
    {
        public readonly GameButton button;
        readonly Fill selectionOutline;
        readonly ArtifactStone artifactStone;
        readonly LevelPlate artifactQP;
        readonly Label uniqueStatDesc;

        public ArtifactWidget() => Add(button = new GameButton
        {
            Children =
            [
                selectionOutline = new Fill { insets = (-9, -9, -9, -9), color = Col.Gold, radius = 38 },
                new Card(),
                artifactStone = new ArtifactStone { area = (36, 30, 220, 220) },
                artifactQP = new LevelPlate { area = (66, 262, 160, 46) },
                uniqueStatDesc = new Label { area = (290, 24, 610, CARD - 48), style = Styles.CardBody.At(34), align = Align.Left,
                    wrap = true, onPaper = true },
            ],
        });

        public bool isEmpty => uniqueStatDesc.text == "";
        public bool isSelected { set => selectionOutline.active = value; }

        public void SetDetails(Artifact artifact, UniversalTotalBonus bonus)
        {
            artifactStone.Show(ArtifactLook.GetThing(artifact), artifact.Rarity);
            artifactQP.level = artifact.Level;
            uniqueStatDesc.text = string.Join('\n', artifact.UniqueEffectsIds.Select(id => EffectsDatabase.Unique[id].Effect.GetDescriptionWithValue(1, bonus))
                .Prepend(EffectsDatabase.Common[artifact.CommonEffectId].GetDescriptionWithValue(artifact.Level, bonus)));
        }
    }
}
