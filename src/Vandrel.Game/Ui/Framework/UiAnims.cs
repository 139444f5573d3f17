using System.Numerics;
using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>Slides the menu over the battle and back. Calls in the wrong state do nothing.</summary>
public sealed class TabMenuAnim : Element
{
    public const float downPositionY = -1640, upPositionY = 113, upPositionFullscreenY = 180, unitPerSec = 5000;

    public TabMenuAnim()
    {
        (anchorMin, anchorMax, pivot) = (new(0, 0), new(1, 0), new(.5f, 0));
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
        Tweens.Kill(this);
        return this.MoveYTo(to, unitPerSec).SetSpeedBased().SetEase(ease).OnComplete(() => isAnimating = false);
    }
}

/// <summary>One light that sweeps across, and is gone.</summary>
public sealed class ShineLightAnimator : Element
{
    public required Element shineImage { get; init; }
    public float angle { get; init; }
    public float travelDistance { get; init; }
    public Vector2 startPosition { get; init; }

    public ValueTween DoShine()
    {
        active = true;
        shineImage.anchoredPosition = startPosition;
        shineImage.rotation = angle;
        float a = angle * MathF.PI / 180;
        var up = new Vector2(-MathF.Sin(a), MathF.Cos(a));
        return shineImage.MoveTo(-up * travelDistance, .4f).SetEase(Ease.InOutCubic).OnComplete(() => active = false);
    }
}

/// <summary>An effect that vanishes when its animation has ended.</summary>
public sealed class SpineGraphic : Element
{
    public SpineGraphic()
    {
        Add(skeletonGraphic);
        skeletonGraphic.Complete += _ =>
        {
            if (scaleToZeroOnComplete) skeletonGraphic.SetScale(0);
        };
    }

    public SkeletonGraphic skeletonGraphic { get; } = new();
    public bool scaleToZeroOnComplete { get; init; } = true;
}
