using System.Numerics;

namespace Vandrel.Engine;

/// <summary>One finger, or the mouse.</summary>
public sealed class Pointer
{
    public required int id { get; init; }

    /// <summary>Units from the middle of the canvas, y up.</summary>
    public Vector2 position { get; internal set; }
    public Vector2 delta { get; internal set; }
    public Vector2 pressPosition { get; internal set; }
    public bool isDown { get; internal set; }

    internal Element? hit, pressed, dragged;
    internal bool candidate;
}

public partial class Element
{
    /// <summary>
    /// Takes part in hits. Anything that can be touched, and anything that must not be touched through.
    /// Events go to the nearest one below the pointer, then to its parents until one of them answers true.
    /// </summary>
    public bool touchable { get; set; }

    /// <summary>Whether this element and its children can be hit at all.</summary>
    public bool blocksRaycasts { get; set; } = true;

    /// <summary>Hits beyond the box, for small things.</summary>
    public float touchMargin { get; set; }

    protected internal virtual bool OnPointerDown(Pointer pointer) => false;
    protected internal virtual void OnPointerUp(Pointer pointer) { }

    /// <summary>Pressed and released over the element, without a drag in between.</summary>
    protected internal virtual void OnPointerClick(Pointer pointer) { }
    protected internal virtual void OnPointerEnter(Pointer pointer) { }
    protected internal virtual void OnPointerExit(Pointer pointer) { }

    /// <summary>The pointer moved on while pressed. Who answers true gets the drag, and the press ends without a click.</summary>
    protected internal virtual bool OnBeginDrag(Pointer pointer) => false;
    protected internal virtual void OnDrag(Pointer pointer) { }
    protected internal virtual void OnEndDrag(Pointer pointer) { }

    /// <summary>Turns of the wheel, up and left positive.</summary>
    protected internal virtual bool OnScroll(Vector2 notches) => false;

    protected internal virtual void OnSelect() { }
    protected internal virtual void OnDeselect() { }

    /// <summary>The nearest target at a point of the parent's box, y down.</summary>
    internal Element? Hit(Vector2 at, Vector2 outerSize)
    {
        if (!active || !blocksRaycasts || alpha <= 0) return null;
        var size = SizeIn(outerSize);
        var m = ToParent(size, outerSize);
        if (MathF.Abs(m.GetDeterminant()) < 1e-7f) return null;
        at = Vector2.Transform(at, Invert(m));
        var inside = at.X >= -touchMargin && at.Y >= -touchMargin && at.X <= size.X + touchMargin && at.Y <= size.Y + touchMargin;
        if (!clip || inside)
        {
            var order = Ordered();
            for (var i = order.Length - 1; i >= 0; i--)
                if (order[i].Hit(at, size) is { } hit) return hit;
        }
        return HitOver(at) ?? (touchable && inside ? this : null);
    }

    private protected virtual Element? HitOver(Vector2 at) => null;
}

/// <summary>Elements that are switched together.</summary>
public class CanvasGroup : Element
{
    /// <summary>When off, the group still stands in the way, but nothing in it answers.</summary>
    public bool interactable { get; set; } = true;
}
