using SkiaSharp;
using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>
/// The frame of every popup: veil over what was there, panel, title on a ribbon, and a cross if it may simply be closed.
/// It appears and goes with its screen, and ignores the pointer for its first half second: the tap that opened it, or closed
/// something over it, must neither buy nor answer anything.
/// </summary>
public abstract class Popup : CanvasGroup
{
    public const float GUARD = 0.5f;

    static readonly SKColor veil = new(0x12, 0x0B, 0x2B, 0xBD);

    readonly float left, top;
    float guard;

    /// <summary>Everything but the veil.</summary>
    public readonly Element popupRect;
    public readonly Ribbon textHeader;
    public readonly GameButton buttonClose, buttonCloseBg;

    /// <param name="box">Place of the panel in the window.</param>
    /// <param name="ribbon">Width of the title, which lies half over the upper edge.</param>
    /// <param name="ground">What it is made of; wood, if nothing else is said.</param>
    protected Popup((float x, float y, float w, float h) box, float ribbon, Tone tone = Tone.Red, Element? ground = null, Ribbon? title = null)
    {
        textHeader = title ?? new Ribbon { tone = tone };
        (textHeader.area, textHeader.layer) = (((box.w - ribbon) / 2, -50, ribbon, 104), 1);
        (left, top) = (box.x, box.y);
        Children =
        [
            buttonCloseBg = new GameButton { deltaScaleOnDown = 0, Children = [new Fill { color = veil }] },
            popupRect = new Element
            {
                area = box, touchable = true,
                Children =
                [
                    ground ?? new Panel(),
                    textHeader,
                    buttonClose = new GameButton { area = (box.w - 66, -24, 88, 88), look = "red", symbol = "cross/white", layer = 2, active = false },
                ],
            },
        ];
    }

    public bool isOpen { get; private set; }

    /// <summary>When opened from the battle's menu, it covers only that: strip and tabs stay in reach.</summary>
    public bool isOverMenu { get; set; }

    internal bool isBetweenBars
    {
        get;
        set
        {
            field = value;
            buttonCloseBg.insets = value ? (0, TabMenu.TOP, 0, TabMenu.TAB_BAR) : default;
        }
    }

    /// <summary>A place of the window, for something inside the popup.</summary>
    protected (float x, float y, float w, float h) At(float x, float y, float w, float h) => (x - left, y - top, w, h);

    /// <summary>The cross and a touch beside the popup do the same. Null where only an answer leads on.</summary>
    public Action? onClose { set => (buttonClose.active, buttonClose.onClick, buttonCloseBg.onClick) = (value != null, value, value); }

    public void Appear()
    {
        if (!active) AppearPainted();
        isOpen = active = blocksRaycasts = true;
        Guard();
        Tweens.Kill(buttonCloseBg);
        buttonCloseBg.alpha = 0;
        buttonCloseBg.FadeTo(1, Motion.PopupOut);
        popupRect.PopIn();
    }

    /// <summary>Can't be touched any more, and is gone a moment later.</summary>
    public void Disappear()
    {
        isOpen = blocksRaycasts = false;
        Tweens.Kill(buttonCloseBg);
        buttonCloseBg.FadeTo(0, Motion.PopupOut);
        popupRect.PopOut().OnComplete(() => active = false);
    }

    /// <summary>The half second begins now.</summary>
    internal void Guard()
    {
        guard = GUARD;
        interactable = false;
    }

    protected override void Update(float dt)
    {
        if (!interactable) interactable = (guard -= dt) <= 0;
    }
}
