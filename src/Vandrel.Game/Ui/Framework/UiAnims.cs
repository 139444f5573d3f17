using System.Numerics;
using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>Slides the menu over the battle and back. Calls in the wrong state do nothing.</summary>
public sealed class TabMenuAnim : VndBehaviour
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

    public override void Register() => AddToInits();
    public override void Init() => anchoredPosition = new(0, downPositionY);

    public void SetSize() => sizeDelta = new(0, canvas!.height - upPositionY);

    public void Open(bool fullScreen)
    {
        if (isOpen) return;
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

/// <summary>What moves on the loading curtain. One is shown at a time.</summary>
public abstract class LoadingTransitionAnim
{
    public Tween? currentLoopingAnimation { get; protected set; }

    public abstract Tween GetFadeInAnimation();
    public abstract Tween GetFadeOutAnimation();

    /// <summary>Runs while the curtain is closed, if anything does.</summary>
    public abstract Tween? GetLoopAnimation();
    public abstract void OnComplete();
}

/// <summary>Two swords swing in and clash.</summary>
public sealed class SwordAnimation(UiManager manager) : LoadingTransitionAnim
{
    public required Element swordAnimationParent { get; init; }
    public required Element swordAnimationCanvas { get; init; }
    public required Element particleCanvas { get; init; }
    public required Element sword1 { get; init; }
    public required Element sword2 { get; init; }

    public override Tween GetFadeInAnimation()
    {
        swordAnimationParent.active = true;
        swordAnimationParent.SetAnchorPosY(-50);
        swordAnimationCanvas.alpha = particleCanvas.alpha = 0;
        (sword1.rotation, sword2.rotation) = (-120, 120);
        particleCanvas.SetScale(1);

        var s = Tweens.Sequence()
            .Append(swordAnimationCanvas.FadeTo(1, .2f))
            .Join(swordAnimationParent.MoveYTo(0, .2f).SetEase(Ease.OutQuart))
            .Join(sword1.RotateTo(25, .2f).SetEase(Ease.OutQuart))
            .Join(sword2.RotateTo(-25, .2f).SetEase(Ease.OutQuart))
            .Join(sword1.MoveXTo(-120, .2f).SetEase(Ease.OutQuart))
            .Join(sword2.MoveXTo(120, .2f).SetEase(Ease.OutQuart))

            .Append(sword1.RotateTo(-45, .2f).SetEase(Ease.InQuart))
            .Join(sword2.RotateTo(45, .2f).SetEase(Ease.InQuart))
            .Join(sword1.MoveXTo(-53, .2f).SetEase(Ease.InQuart))
            .Join(sword2.MoveXTo(53, .2f).SetEase(Ease.InQuart))

            .AppendCallback(() => manager.AddUiSound("uiTransitionAppear"))
            .Append(particleCanvas.FadeTo(1, .01f))
            .Append(particleCanvas.ScaleTo(1.4f, .2f).SetEase(Ease.OutQuart))
            .Join(particleCanvas.FadeTo(0, .1f))
            .SetDelay(.2f);
        s.Play();
        return s;
    }

    public override Tween GetFadeOutAnimation() => swordAnimationCanvas.FadeTo(0, .05f);

    public override Tween? GetLoopAnimation()
    {
        currentLoopingAnimation = null;
        return null;
    }

    public override void OnComplete() => swordAnimationParent.active = false;
}

/// <summary>Something small drops in and hops until everything is loaded.</summary>
public sealed class HoopingAnimation(UiManager manager) : LoadingTransitionAnim
{
    const float GROUND = -92;

    public required Element image { get; init; }
    public Vector2 upScale { get; init; } = new(.95f, 1.06f);
    public Vector2 downScale { get; init; } = new(1.14f, .86f);
    public bool playDuckSound { get; init; }

    public override Tween GetFadeInAnimation()
    {
        image.active = true;
        (image.scale, image.anchoredPosition, image.rotation) = (upScale, new(400, 200), -126);
        var s = Tweens.Sequence()
            .Append(image.FadeTo(1, .2f))
            .Join(image.MoveXTo(0, .2f))
            .Join(image.MoveYTo(GROUND, .2f).SetEase(Ease.InCubic))
            .Join(image.RotateTo(0, .2f).SetEase(Ease.InCubic))
            .Join(image.ScaleTo(downScale, .2f).SetEase(Ease.InCubic));
        if (playDuckSound) s.AppendCallback(() => manager.AddUiSound("uiDuck"));
        s.Append(image.ScaleTo(upScale, .2f).SetEase(Ease.OutCubic));
        s.Play();
        return s;
    }

    public override Tween GetLoopAnimation()
    {
        image.SetAnchorPosY(GROUND);
        var s = Tweens.Sequence()
            .Append(image.ScaleTo(downScale, .2f).SetEase(Ease.InCubic))
            .Append(image.ScaleTo(upScale, .2f).SetEase(Ease.OutCubic))
            .SetLoops(-1);
        s.Play();
        return currentLoopingAnimation = s;
    }

    public override Tween GetFadeOutAnimation() => Tweens.Sequence()
        .Append(image.FadeTo(0, .2f))
        .Join(image.MoveXTo(-400, .2f))
        .Join(image.MoveYTo(200, .2f).SetEase(Ease.OutCubic))
        .Join(image.RotateTo(126, .2f).SetEase(Ease.OutCubic))
        .Join(image.ScaleTo(upScale, .2f).SetEase(Ease.OutCubic));

    public override void OnComplete() => image.active = false;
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
public sealed class SpineGraphic : VndBehaviour
{
    public SpineGraphic() => Add(skeletonGraphic);

    public SkeletonGraphic skeletonGraphic { get; } = new();
    public bool scaleToZeroOnComplete { get; init; } = true;

    public override void Register() => AddToUpdates();

    public override void VndUpdate(float dt)
    {
        // The art may still be loading.
        if (skeletonGraphic.art == null) return;
        if (scaleToZeroOnComplete) skeletonGraphic.Complete += _ => skeletonGraphic.SetScale(0);
        RemoveFromUpdates();
    }
}
