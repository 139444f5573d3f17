/*
 * Moves the menu between its place below the screen and its open place. Open and Close flip isOpen
 * at once and hand the movement to Slide, while isAnimating stays true until the slide ends. The
 * menu is deactivated only after it has slid out.
 */
using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>Slides the menu over the battle and back. Calls in the wrong state do nothing.</summary>
public sealed class TabMenuAnim : Element
{
    public const float downPositionY = -1640, upPositionY = 113, upPositionFullscreenY = 180, unitPerSec = 5000;

    public TabMenuAnim()
    {
        (anchorMin, anchorMax, pivot) = (new(0, 0), new(1, 0), new(0.5f, 0));
        sizeDelta = new(0, UiCanvas.HEIGHT - upPositionY);
        anchoredPosition = new(0, downPositionY);
    }

    public bool isAnimating { get; private set; }
    public bool isOpen { get; private set; }

    protected override void Init() => anchoredPosition = new(0, downPositionY);

    public void SetSize() => sizeDelta = new(0, canvas!.height - upPositionY);

    public void Open(bool fullScreen)
    {
        if (isOpen) return;
        if (!active) AppearPainted();
        active = blocksRaycasts = true;
        Slide(fullScreen ? upPositionFullscreenY : 0, Ease.OutQuint);
        isOpen = true;
    }

    public void Close()
    {
        if (!isOpen) return;
        // A tap at the fight must not buy something that slides by.
        blocksRaycasts = false;
        Slide(downPositionY, Ease.OutSine).OnComplete(() => active = false);
        isOpen = false;
    }

    ValueTween Slide(float to, Ease ease)
    {
        isAnimating = true;
        // An earlier slide has to stop first, or a menu reopened while closing would be hidden
        // when that slide ended. The duration follows from the distance: 1640 units at 5000 per
        // second take about 0.33 s.
        Tweens.Kill(this);
        return this.MoveYTo(to, unitPerSec).SetSpeedBased().SetEase(ease).OnComplete(() => isAnimating = false);
    }
}
