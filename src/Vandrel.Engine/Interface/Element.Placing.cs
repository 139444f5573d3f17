using System.Numerics;
using SkiaSharp;

namespace Vandrel.Engine;

public partial class Element
{
    /// <summary>Corners of the parent, from (0, 0) at its lower left to (1, 1) at its upper right, that the element hangs on.</summary>
    public Vector2 anchorMin { get; set => Place(ref field, value); }
    public Vector2 anchorMax { get; set => Place(ref field, value); } = Vector2.One;

    /// <summary>The point of its own box that is placed, and around which it turns and grows.</summary>
    public Vector2 pivot { get; set => Place(ref field, value); } = new(0.5f, 0.5f);

    /// <summary>From the anchor to the pivot.</summary>
    public Vector2 anchoredPosition { get; set; }

    /// <summary>Size beyond what the anchors span; the size itself where both anchors are one point.</summary>
    public Vector2 sizeDelta { get; set => Place(ref field, value); }

    public Vector2 scale { get; set; } = Vector2.One;

    /// <summary>Degrees, against the clock.</summary>
    public float rotation { get; set; }

    /// <summary>Both anchors at one point.</summary>
    public Vector2 anchor { set => anchorMin = anchorMax = value; }

    /// <summary>Box in the parent, from its upper left corner. Hangs on that corner; the pivot stays.</summary>
    public (float x, float y, float w, float h) area
    {
        set
        {
            anchor = new(0, 1);
            sizeDelta = new(value.w, value.h);
            anchoredPosition = new(value.x + value.w * pivot.X, -value.y - value.h * (1 - pivot.Y));
        }
    }

    /// <summary>Fills the parent up to these distances from its edges.</summary>
    public (float left, float top, float right, float bottom) insets
    {
        set
        {
            (anchorMin, anchorMax) = (Vector2.Zero, Vector2.One);
            offsetMin = new(value.left, value.bottom);
            offsetMax = new(-value.right, -value.top);
        }
    }

    /// <summary>Lower left corner from the lower left anchor.</summary>
    public Vector2 offsetMin
    {
        get => anchoredPosition - sizeDelta * pivot;
        set
        {
            var d = value - offsetMin;
            sizeDelta -= d;
            anchoredPosition += d * (Vector2.One - pivot);
        }
    }

    /// <summary>Upper right corner from the upper right anchor.</summary>
    public Vector2 offsetMax
    {
        get => anchoredPosition + sizeDelta * (Vector2.One - pivot);
        set
        {
            var d = value - offsetMax;
            sizeDelta += d;
            anchoredPosition += d * pivot;
        }
    }

    public Vector2 size => anchorMin == anchorMax || parent == null ? sizeDelta : SizeIn(parent.size);
    public float width => size.X;
    public float height => size.Y;

    /// <summary>Gives one side a length, whatever the anchors are.</summary>
    public void SetSize(int axis, float length)
    {
        var d = sizeDelta;
        d[axis] += length - size[axis];
        sizeDelta = d;
    }

    /// <summary>The pivot on the canvas: units from its middle, y up.</summary>
    public Vector2 position
    {
        get => TransformPoint(Vector2.Zero);
        set
        {
            if (parent == null) return;
            var outer = parent.size;
            var at = Vector2.Transform(FromMiddle(value), Invert(parent.ToCanvas()));
            anchoredPosition = new Vector2(at.X, outer.Y - at.Y) - AnchorIn(outer);
        }
    }

    /// <summary>The middle of its box on the canvas, in the same units.</summary>
    public Vector2 centre => ToMiddle(Vector2.Transform(size / 2, ToCanvas()));

    /// <summary>From units around the own pivot to units around the middle of the canvas.</summary>
    public Vector2 TransformPoint(Vector2 local) => ToMiddle(Vector2.Transform(PivotIn(size) + new Vector2(local.X, -local.Y), ToCanvas()));

    public Vector2 InverseTransformPoint(Vector2 onCanvas)
    {
        var p = Vector2.Transform(FromMiddle(onCanvas), Invert(ToCanvas())) - PivotIn(size);
        return new(p.X, -p.Y);
    }

    // ---------------------------------------------------------------- inside, y points down

    void Place(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        field = value;
        MarkLayout();
    }

    Vector2 SizeIn(Vector2 outer) => (anchorMax - anchorMin) * outer + sizeDelta;
    Vector2 AnchorIn(Vector2 outer) => (anchorMin + (anchorMax - anchorMin) * pivot) * outer;
    Vector2 PivotIn(Vector2 size) => new(size.X * pivot.X, size.Y * (1 - pivot.Y));

    /// <summary>From the own box to that of the parent, both with y down from their upper left corners.</summary>
    private protected virtual Matrix3x2 ToParent(Vector2 size, Vector2 outer)
    {
        var at = AnchorIn(outer) + anchoredPosition;
        at.Y = outer.Y - at.Y;
        var own = PivotIn(size);
        if (rotation == 0) return new(scale.X, 0, 0, scale.Y, at.X - own.X * scale.X, at.Y - own.Y * scale.Y);
        return Matrix3x2.CreateTranslation(-own) * Matrix3x2.CreateScale(scale)
            * Matrix3x2.CreateRotation(-rotation * MathF.PI / 180) * Matrix3x2.CreateTranslation(at);
    }

    internal Matrix3x2 ToCanvas() => parent == null ? Matrix3x2.Identity : ToParent(size, parent.size) * parent.ToCanvas();

    // The canvas counts from its middle, the matrices from its upper left corner.
    Vector2 FromMiddle(Vector2 p) => RootSize() / 2 + new Vector2(p.X, -p.Y);
    Vector2 ToMiddle(Vector2 p) => new Vector2(p.X, -p.Y) + RootSize() / 2 * new Vector2(-1, 1);

    Vector2 RootSize()
    {
        var root = this;
        while (root.parent != null) root = root.parent;
        return root.size;
    }

    private protected static Matrix3x2 Invert(Matrix3x2 m) => Matrix3x2.Invert(m, out var inverse) ? inverse : default;
}
