/*
 * Extension methods that animate an element's position, scale, rotation, size, alpha, white or a
 * label's colour over time. Each hands Tweens a getter and a setter for the live property and
 * binds the tween to the element with SetTarget. Element.DestroyAll kills by that same target, so
 * destroying an element also stops its tweens. The popup pair goes through Pop, which drives scale
 * and alpha together from one number.
 */
using System.Numerics;
using SkiaSharp;

namespace Vandrel.Engine;

/// <summary>Tweens of an element's own numbers. <see cref="Tweens.Kill(object)"/> with the element stops them.</summary>
public static class ElementTweens
{
    public static ValueTween MoveTo(this Element e, Vector2 to, float seconds) =>
        Tweens.To(() => e.anchoredPosition, v => e.anchoredPosition = v, to, seconds).SetTarget(e);
    /// <summary>
    /// Only X is replaced, in the position read at that moment, so a MoveYTo can run alongside.
    /// MoveTo, JumpTo and ShakePosition write both axes and would overwrite it.
    /// </summary>
    public static ValueTween MoveXTo(this Element e, float to, float seconds) =>
        Tweens.To(() => e.anchoredPosition.X, v => e.anchoredPosition = e.anchoredPosition with { X = v }, to, seconds).SetTarget(e);
    public static ValueTween MoveYTo(this Element e, float to, float seconds) =>
        Tweens.To(() => e.anchoredPosition.Y, v => e.anchoredPosition = e.anchoredPosition with { Y = v }, to, seconds).SetTarget(e);
    public static ValueTween JumpTo(this Element e, Vector2 to, float power, int jumps, float seconds) =>
        Tweens.Jump(() => e.anchoredPosition, v => e.anchoredPosition = v, to, power, jumps, seconds).SetTarget(e);

    public static ValueTween ScaleTo(this Element e, float to, float seconds) => e.ScaleTo(new Vector2(to), seconds);
    public static ValueTween ScaleTo(this Element e, Vector2 to, float seconds) => Tweens.To(() => e.scale, v => e.scale = v, to, seconds).SetTarget(e);

    /// <summary>Turns on to an angle in degrees; more than a full turn is a full turn.</summary>
    public static ValueTween RotateTo(this Element e, float to, float seconds) => Tweens.To(() => e.rotation, v => e.rotation = v, to, seconds).SetTarget(e);
    /// <summary>
    /// The target is a sizeDelta, not a final size: with anchors spanning a parent 1080 wide, a
    /// target X of -80 ends at 1000. Each changed value marks the layout, unlike moves and scaling.
    /// </summary>
    public static ValueTween SizeTo(this Element e, Vector2 to, float seconds) => Tweens.To(() => e.sizeDelta, v => e.sizeDelta = v, to, seconds).SetTarget(e);
    public static ValueTween FadeTo(this Element e, float to, float seconds) => Tweens.To(() => e.alpha, v => e.alpha = v, to, seconds).SetTarget(e);
    public static ValueTween WhiteTo(this Element e, float to, float seconds) => Tweens.To(() => e.white, v => e.white = v, to, seconds).SetTarget(e);
    public static ValueTween ColorTo(this Label l, SKColor to, float seconds) => Tweens.To(() => l.color, v => l.color = v, to, seconds).SetTarget(l);

    public static ValueTween PunchScale(this Element e, Vector2 by, float seconds, int vibrato = 10, float elasticity = 1) =>
        Tweens.Punch(() => e.scale, v => e.scale = v, by, seconds, vibrato, elasticity).SetTarget(e);
    public static ValueTween PunchRotation(this Element e, float by, float seconds, int vibrato = 10, float elasticity = 1) =>
        Tweens.Punch(() => e.rotation, v => e.rotation = v, by, seconds, vibrato, elasticity).SetTarget(e);
    public static ValueTween ShakePosition(this Element e, Vector2 by, float seconds, int vibrato = 10, float randomness = 90, bool fadeOut = true) =>
        Tweens.Shake(() => e.anchoredPosition, v => e.anchoredPosition = v, by, seconds, vibrato, randomness, fadeOut).SetTarget(e);

    /// <summary>How every popup comes: grows a little too far while it fades in.</summary>
    public static ValueTween PopIn(this Element e) => Pop(e, 0, 1, Motion.PopupIn, Motion.Popup);

    /// <summary>Closing is faster, without any show.</summary>
    public static ValueTween PopOut(this Element e) => Pop(e, 1, 0, Motion.PopupOut, static t => (0.9f + 0.1f * t, t)).SetEase(Ease.InCubic);

    static ValueTween Pop(Element e, float from, float to, float seconds, Func<float, (float scale, float alpha)> look)
    {
        // Stops everything bound to the element, moves included, so an unfinished pop can't keep
        // writing scale and alpha. Other tweens must therefore be started after the pop.
        Tweens.Kill(e);
        var share = from;
        // Applies the first look at once, whatever scale and alpha were before. PopOut goes from
        // scale 1, alpha 1 through 0.95, 0.5 at the half to 0.9, 0.
        Show(from);
        return Tweens.To(() => share, Show, to, seconds).SetUnscaled().SetTarget(e);

        void Show(float t)
        {
            // Kept because the tween's getter reads it; the share isn't read back from the
            // element.
            share = t;
            var (scale, alpha) = look(t);
            e.scale = new(scale);
            e.alpha = alpha;
        }
    }
}
