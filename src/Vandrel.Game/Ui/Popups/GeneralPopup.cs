using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>The message box of the whole game: a question or a notice, with one answer or two.</summary>
public sealed class PanelGeneralPopup : Popup
{
    /// <summary>A scene makes the popup higher, and leaves the words the lower part of it.</summary>
    const float SCENE = 400, GROWTH = 190, PAPER = 398, ANSWERS = 497;

    public readonly Label textBodyUp;
    public readonly GameButton buttonNo, buttonYes;
    public readonly ButtonUpgradeAnim buttonYesCurrency;

    /// <summary>Fills while a dangerous yes is held.</summary>
    public readonly Fill imageBarFill;

    readonly Element text, paper;
    readonly Tableau scene;
    Element? content;

    public PanelGeneralPopup() : base((90, 565, 900, 640), 640)
    {
        popupRect.Add(paper = new Card());
        popupRect.Add(scene = new Tableau { area = At(122, 640, 836, SCENE) });
        popupRect.Add(text = new Element
        {
            Children = [textBodyUp = new Label { anchor = new(0.5f, 0.5f), wrap = true, onPaper = true, style = Styles.CardBody }],
        });
        popupRect.Add(buttonNo = new GameButton { look = "blue" });
        popupRect.Add(buttonYes = new GameButton { look = "green" });
        popupRect.Add(buttonYesCurrency = new ButtonUpgradeAnim { active = false });
        buttonYes.face.Add(new Element { insets = (5, 5, 5, 11), clip = true, clipRadius = 15,
            Children = [imageBarFill = new Fill { color = Col.White.Fade(0.4f) }] });
    }

    public void Show(GeneralPopup.Question question)
    {
        textHeader.text = question.header;
        textBodyUp.text = question.isHeld ? $"{question.body}\n\n{{r:{LM.Get("UI_HOLD_HINT")}}}" : question.body;
        content?.Destroy();
        content = question.content;
        if (content != null)
        {
            (content.anchor, content.anchoredPosition, content.sizeDelta) = (new(0.5f, 0.5f), new(0, -100), new(776, 176));
            text.Add(content);
        }
        MakeRoom(question.scene);
        textBodyUp.sizeDelta = new(776, content != null ? 190 : scene.active ? 160 : 360);
        textBodyUp.fontSize = content != null ? 34 : 40;
        textBodyUp.anchoredPosition = new(0, content != null ? 85 : -8);

        buttonNo.active = question.no != "";
        buttonNo.label = question.no;
        var paid = question.getCost != null;
        (buttonYes.active, buttonYesCurrency.active) = (!paid, paid);
        buttonYes.label = buttonYesCurrency.textDown.text = question.yes;
        buttonYes.look = question.isDangerous || question.isHeld ? "red" : "green";
        var x = question.no == "" ? 0 : 215;
        foreach (var answer in (Element[])[buttonYes, buttonYesCurrency])
        {
            answer.anchor = new(0.5f, 1);
            answer.SetAnchorPosX(x);
        }
        Appear();
    }

    void MakeRoom(GeneralPopup.Scene? shown)
    {
        scene.active = shown != null;
        if (shown != null) (scene.place, scene.items) = (shown.place, shown.items);
        var (growth, top) = scene.active ? (GROWTH, SCENE + 12) : (0, 0);
        popupRect.area = (90, 565 - growth / 2, 900, 640 + growth);
        paper.area = (32, 75 + top, 836, PAPER + growth - top);
        text.area = (0, 75 + top, 900, PAPER + growth - top);
        buttonNo.area = (40, ANSWERS + growth, 390, 116);
        buttonYes.area = buttonYesCurrency.area = (470, ANSWERS + growth, 390, 116);
    }
}

/// <summary>Asks, and returns to the screen that asked.</summary>
public sealed class GeneralPopup : PopupScreen
{
    /// <summary>How long a yes that deletes something must be held.</summary>
    const float period = 3;

    /// <summary>What it is about, for those who don't read.</summary>
    public sealed record Scene(string place, params Tableau.Item[] items);

    /// <summary>What is asked. Without a "no" there is one button.</summary>
    public sealed record Question(string header, string body, string yes, Action onYes)
    {
        public string no { get; init; } = "";
        public Scene? scene { get; init; }

        /// <summary>Stands below the words.</summary>
        public Element? content { get; init; }
        public bool isDangerous { get; init; }

        /// <summary>Yes counts only after it was held for a while.</summary>
        public bool isHeld { get; init; }

        /// <summary>Yes costs something: the currency, the amount now, and whether it can be paid.</summary>
        public Func<(CurrencyType type, double amount, bool isPossible)>? getCost { get; init; }

        /// <summary>What was asked before, and still waits for its answer.</summary>
        internal Question? interrupted { get; init; }
    }

    readonly PanelGeneralPopup panel;
    Question question = new("", "", "", static () => { });
    float timer;

    public GeneralPopup(UiManager ui) : base(ui, UiState.GENERAL_POPUP)
    {
        panel = Add(new PanelGeneralPopup(), Layer.WARNING);
        panel.buttonNo.onClick = () => Answer(null);
        panel.buttonYes.onClick = () => Yes(false);
        panel.buttonYesCurrency.gameButton.onClick = () => Yes(false);
    }

    /// <summary>Opens over whatever is open. A question that nobody has answered yet comes again afterwards.</summary>
    public void Ask(Question what)
    {
        question = what with { interrupted = what.interrupted ?? (ui.IsOpen(UiState.GENERAL_POPUP) ? question : null) };
        ui.AddUiSound("uiPopupAppear");
        ui.Push(UiState.GENERAL_POPUP);
    }

    void Yes(bool wasHeld)
    {
        if (question.isHeld == wasHeld) Answer(question.onYes);
        else ui.AddUiSound("uiDefaultFailClick");
    }

    void Answer(Action? act)
    {
        ui.AddUiSound("uiTabSwitch");
        var interrupted = question.interrupted;
        // First, so that an answer may go anywhere or ask the next question.
        ui.Close(this);
        act?.Invoke();
        if (interrupted != null) Ask(interrupted);
    }

    /// <summary>Who goes back says no. To what costs something or can't be undone, only a button says yes.</summary>
    public override void Back(UiState state)
    {
        if (question.no != "") Answer(null);
        else if (!question.isHeld && question.getCost == null) Answer(question.onYes);
    }

    public override Menu Enter(UiState state, UiState old)
    {
        timer = 0;
        panel.imageBarFill.anchorMax = new(0, 1);
        panel.Show(question);
        return Over(panel);
    }

    public override void Refresh(float dt)
    {
        if (question.getCost?.Invoke() is { } cost)
        {
            panel.buttonYesCurrency.iconUpType = ButtonUpgradeAnim.GetIconTypeFromCurrency(cost.type);
            panel.buttonYesCurrency.textUp.text = GameMath.GetDoubleString(cost.amount);
            panel.buttonYesCurrency.gameButton.interactable = cost.isPossible;
        }
        if (!question.isHeld) return;
        timer = panel.buttonYes.isDown ? timer + dt : 0;
        panel.imageBarFill.anchorMax = new(timer / period, 1);
        if (timer >= period) Yes(true);
    }
}
