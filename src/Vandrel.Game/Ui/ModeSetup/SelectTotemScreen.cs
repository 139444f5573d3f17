using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Choosing a ring: all rings below, the chosen one large above.</summary>
public sealed class PanelSelectTotem : Popup
{
    public readonly ButtonSelectTotem[] buttonTotems;
    public readonly GameButton buttonSelectTotem;

    readonly RingPicture imageSelectedTotem;
    readonly Picture unknown;
    readonly Element selectedBg;
    readonly Label textName, textDesc, textNotSelected;

    public PanelSelectTotem(int numTotems) : base((30, 430, 1020, 1070), 560)
    {
        buttonTotems = ButtonSelectTotem.Row(numTotems, 228);
        popupRect.Add(new Element
        {
            Children =
            [
                new Stage { area = At(56, 508, 380, 400) },
                imageSelectedTotem = new RingPicture { area = At(126, 588, 240, 240) },
                unknown = new Picture { area = At(146, 608, 200, 200), sprite = "question/question" },
                new Card { area = At(456, 508, 568, 400) },
                selectedBg = new Element
                {
                    area = At(456, 508, 568, 400),
                    Children =
                    [
                        textName = new Label { area = (28, 26, 512, 70), style = Styles.CardName.At(44) },
                        textDesc = new Label { area = (36, 110, 496, 250), style = Styles.CardBody.At(34), wrap = true, onPaper = true },
                    ],
                },
                textNotSelected = new Label { area = At(496, 548, 488, 320), style = Styles.CardBody.At(36), wrap = true, onPaper = true },
                new Well { area = At(56, 936, 968, 300), Children = buttonTotems },
                buttonSelectTotem = new GameButton { area = At(270, 1284, 540, 150), look = "green" },
            ],
        });
    }

    public void InitStrings()
    {
        textHeader.text = LM.Get("UI_SELECT_RING_HEADER");
        textNotSelected.text = LM.Get("UI_SELECT_RING_DESC");
        buttonSelectTotem.label = LM.Get("UI_SELECT");
    }

    public void Show(TotemDataBase? selected)
    {
        imageSelectedTotem.active = selectedBg.active = buttonSelectTotem.interactable = selected != null;
        textNotSelected.active = unknown.active = selected == null;
        if (selected == null) return;
        imageSelectedTotem.look = RingLook.Of(selected.id);
        textName.text = selected.GetName();
        textDesc.text = selected.GetDesc();
    }

    sealed class Stage : Element
    {
        static readonly SKColor top = new(0x7A, 0x5C, 0xE0), bottom = new(0x3E, 0x2F, 0x94);

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            canvas.Round(box, 24, Col.Ink);
            canvas.Round(box.In(4), 20, top, bottom);
            canvas.Save();
            canvas.ClipRound(box.In(4), 20);
            canvas.Glow(box.MidX, box.MidY, 200, Col.White.Fade(0.4f));
            canvas.Restore();
        }
    }
}

/// <summary>One ring of the choice.</summary>
public sealed class ButtonSelectTotem : Element
{
    public readonly GameButton gameButton;
    readonly RingPicture imageIcon;
    readonly Fill rim;
    readonly Picture lockIcon;
    readonly Chip imageModeFlag;

    /// <summary>All rings side by side, around the middle.</summary>
    public static ButtonSelectTotem[] Row(int count, float step) =>
        [.. Enumerable.Range(0, count)
            .Select(i => new ButtonSelectTotem { anchor = new(0.5f, 0.5f), sizeDelta = new(190, 210),
            anchoredPosition = new((i - (count - 1) / 2f) * step, 0) })];

    public ButtonSelectTotem() => Add(gameButton = new GameButton
    {
        allowColorChangeInteractable = false,
        Children =
        [
            rim = new Fill { color = Col.Gold, radius = 34, active = false },
            new Fill { insets = (7, 7, 7, 7), color = Col.Ink, radius = 28 },
            new Fill { insets = (11, 11, 11, 11), color = Col.PanelLight, radius = 24 },
            imageIcon = new RingPicture { anchor = new(0.5f, 0.5f), sizeDelta = new(140, 140) },
            lockIcon = new Picture { anchor = new(0.5f, 0.5f), sizeDelta = new(90, 90), sprite = "lock/lock" },
            imageModeFlag = new Chip { anchor = new(0.5f, 0), sizeDelta = new(222, 44), anchoredPosition = new(0, 10) },
        ],
    });

    /// <param name="usedIn">The mode that has it already.</param>
    /// <param name="isTakeable">Whether one that is in use can be chosen all the same.</param>
    public void Show(TotemDataBase totem, bool locked, GameMode? usedIn, bool selected, bool isTakeable = false)
    {
        isTakeable |= usedIn == null;
        imageIcon.look = RingLook.Of(totem.id);
        imageIcon.active = !locked;
        imageIcon.alpha = isTakeable ? 1 : 0.6f;
        lockIcon.active = locked;
        gameButton.interactable = !locked && isTakeable;
        imageModeFlag.active = usedIn != null;
        if (usedIn is { } mode) imageModeFlag.Show(mode);
        rim.active = selected;
        this.SetScale(selected ? 1.1f : 1);
    }

    /// <summary>Says when a locked one will be there.</summary>
    public void ShowHint(string hint)
    {
        imageModeFlag.active = hint != "";
        (imageModeFlag.text, imageModeFlag.symbol, imageModeFlag.color) = (hint, null, Col.PanelLight);
    }
}

public sealed class SelectTotemScreen : PopupScreen
{
    readonly PanelSelectTotem panelSelectTotem;
    int selected = -1;

    public SelectTotemScreen(UiManager ui) : base(ui, UiState.HUB_MODE_SETUP_TOTEM)
    {
        panelSelectTotem = Add(new PanelSelectTotem(sim.allTotems.Count), Layer.POPUP);
        for (var i = 0; i < panelSelectTotem.buttonTotems.Length; i++)
        {
            var index = i;
            panelSelectTotem.buttonTotems[i].gameButton.onClick = () => OnClickedButtonSelectTotem(index);
        }
        panelSelectTotem.onClose = Close;
        panelSelectTotem.buttonSelectTotem.onClick = OnClickedSelectTotem;
    }

    public override void InitStrings() => panelSelectTotem.InitStrings();

    public override Menu Enter(UiState state, UiState old)
    {
        selected = -1;
        return Over(panelSelectTotem);
    }

    public override void Refresh(float dt)
    {
        if (!ui.stateJustChanged) return;
        var bought = sim.GetBoughtTotems();
        foreach (var (i, totem) in sim.allTotems.Index())
        {
            var (button, isLocked) = (panelSelectTotem.buttonTotems[i], !sim.IsTotemUnlocked(totem.id));
            button.Show(totem, isLocked, bought.TryGetValue(totem, out var usedIn) ? usedIn : null, i == selected);
            if (isLocked && sim.worldStandard.unlocks.Find(unlock => unlock.GetTotemId() == totem.id) is { } gift)
                button.ShowHint(LM.Get("STAGE_ADVENTURE", gift.GetReqAmount()));
        }
        panelSelectTotem.Show(selected < 0 ? null : sim.allTotems[selected]);
    }

    public void OnClickedButtonSelectTotem(int index)
    {
        selected = selected == index ? -1 : index;
        ui.AddUiSound(selected >= 0 ? "uiRingSelect" : "uiToggleOff");
        ui.MarkStateChanged();
    }

    void OnClickedSelectTotem()
    {
        ui.Get<ModeSetupScreen>().totemDatabase = sim.allTotems[selected];
        ui.AddUiSound("uiNewHeroBuy");
        ui.Close(this);
    }
}
