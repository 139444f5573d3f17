/*
 * Builds a tab from a button, its symbol, a lock, a label and a badge, and restyles it when its
 * state changes. Screens set isDown, the icons and the button's interactable; Update derives the
 * state from them and touches the children only if it differs from the last one. SetIconSprites
 * resets that state to make the next Update apply new pictures.
 */
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>One of the tabs at the bottom of the window. Rises while its menu is open.</summary>
public sealed class ButtonTabBar : Element
{
    /// <summary>
    /// NONE is the starting value and is never a result of Update, so it always counts as a change.
    /// </summary>
    public enum State { NONE, INTERACTABLE, PRESSED, NOT_INTERACTABLE }

    static readonly SKColor colorText = new(0xCF, 0xC6, 0xF5);

    public ButtonTabBar() => Children =
    [
        gameButton = new GameButton
        {
            Children =
            [
                image = new Picture(),
                imageSymbol = new Picture { anchor = new(0.5f, 1), sizeDelta = new(78, 78), anchoredPosition = new(0, -56) },
                imageLock = new Picture { anchor = new(0.5f, 1), sizeDelta = new(68, 68), anchoredPosition = new(0, -82), sprite = "lock/lock" },
                text = new Label { anchorMin = new(0, 0), anchorMax = new(1, 0), sizeDelta = new(-20, 36), anchoredPosition = new(0, 32),
                    style = Styles.Label },
            ],
        },
        notificationBadge = new NotificationBadge { anchor = new(1, 1), sizeDelta = new(42, 42), anchoredPosition = new(-34, -24) },
    ];

    public readonly GameButton gameButton;
    public readonly Picture image, imageSymbol, imageLock;
    public readonly Label text;
    public readonly NotificationBadge notificationBadge;

    public string spriteSymbolUp { get; private set; } = "";
    public string spriteSymbolDown { get; private set; } = "";

    /// <summary>Its menu is the open one.</summary>
    public bool isDown { get; set; }
    public UiState uiState { get; set; }
    public State state { get; private set; }

    /// <summary>A line between the tabs.</summary>
    public override void Paint(SKCanvas canvas, SKRect box) =>
        canvas.DrawRect(Paints.Box(box.Left - 1.5f, box.Top + 24, 3, box.Height - 48), Paints.Fill(Col.Ink.Fade(0.4f)));

    protected override void Init()
    {
        gameButton.allowColorChangeInteractable = gameButton.allowColorChangeDown = false;
    }

    public void SetIconSprites(string up, string down)
    {
        // Compared before the new names are stored. Without the reset, Update would return early
        // and leave the old symbol on an unchanged tab.
        if (up != spriteSymbolUp || down != spriteSymbolDown) state = State.NONE;
        (spriteSymbolUp, spriteSymbolDown) = (up, down);
    }

    protected override void Update(float dt)
    {
        // Being locked outranks being open: a tab that is not interactable shows the lock even
        // with isDown set.
        var to = !gameButton.interactable ? State.NOT_INTERACTABLE : isDown ? State.PRESSED : State.INTERACTABLE;
        if (to == state) return;
        state = to;
        bool open = to == State.PRESSED, locked = to == State.NOT_INTERACTABLE;
        image.sprite = open ? "tab/open" : "";
        image.insets = open ? (2, -26, 2, -30) : (0, 0, 0, 0);
        imageSymbol.active = text.active = !locked;
        imageLock.active = locked;
        imageSymbol.sprite = open ? spriteSymbolDown : spriteSymbolUp;
        // An open tab's symbol grows from 78 to 106 and its anchor offset goes from -56 to -36,
        // which lifts it by 20.
        imageSymbol.sizeDelta = open ? new(106, 106) : new(78, 78);
        imageSymbol.anchoredPosition = new(0, open ? -36 : -56);
        text.style = open ? Styles.Button.At(32) : Styles.Label.With(colorText);
        // Puts the open tab above its neighbours, as its picture reaches beyond its own box
        // through the negative insets.
        layer = open ? 1 : 0;
    }
}
