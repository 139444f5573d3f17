using System.Numerics;

namespace Vandrel.Engine;

/// <summary>Places its active children one after the other and, if wanted, takes their size.</summary>
public abstract class Group : Element
{
    public float spacing { get; set => Change(ref field, value); }

    /// <summary>Free space at the edges: left, top, right, bottom.</summary>
    public (float left, float top, float right, float bottom) padding { get; set => Change(ref field, value); }

    /// <summary>Where children stand when there is more room than they need: 0 left or top, 1 right or bottom.</summary>
    public Vector2 align { get; set => Change(ref field, value); }

    /// <summary>The group grows and shrinks with its children.</summary>
    public bool fit { get; set => Change(ref field, value); }

    protected void Change<T>(ref T field, T value)
    {
        field = value;
        MarkLayout();
    }

    private protected static Vector2 Extent(Element child) => child.size * Vector2.Abs(child.scale);

    /// <summary>Puts a child's box at a place counted from the upper left.</summary>
    private protected static void Put(Element child, float x, float y)
    {
        var extent = Extent(child);
        child.anchor = new(0, 1);
        child.anchoredPosition = new(x + extent.X * child.pivot.X, -y - extent.Y * (1 - child.pivot.Y));
    }
}

/// <summary>Children in a line. Their main sizes are their own; <see cref="stretch"/> gives them the group's other one.</summary>
public abstract class LineGroup(int axis) : Group
{
    public bool stretch { get; set => Change(ref field, value); }

    public override Vector2 preferredSize
    {
        get
        {
            float main = 0, cross = 0;
            int count = 0;
            foreach (var child in Children)
            {
                if (!child.active) continue;
                var e = Extent(child);
                main += e[axis];
                cross = Math.Max(cross, stretch ? 0 : e[1 - axis]);
                count++;
            }
            main += Math.Max(0, count - 1) * spacing;
            var (l, t, r, b) = padding;
            return (axis == 0 ? new Vector2(main, cross) : new Vector2(cross, main)) + new Vector2(l + r, t + b);
        }
    }

    protected override void Arrange()
    {
        if (fit) SetSize(axis, preferredSize[axis]);
        var inner = size - new Vector2(padding.left + padding.right, padding.top + padding.bottom);
        float at = align[axis] * (size[axis] - preferredSize[axis]);
        foreach (var child in Children)
        {
            if (!child.active) continue;
            if (stretch && child.size[1 - axis] != inner[1 - axis])
            {
                child.anchor = new(0, 1);
                child.SetSize(1 - axis, inner[1 - axis]);
                child.Layout();
            }
            var e = Extent(child);
            float across = align[1 - axis] * (inner[1 - axis] - e[1 - axis]);
            Put(child, padding.left + (axis == 0 ? at : across), padding.top + (axis == 0 ? across : at));
            at += e[axis] + spacing;
        }
    }
}

/// <summary>From left to right.</summary>
public sealed class Row : LineGroup
{
    public Row() : base(0) { }
}

/// <summary>From top to bottom.</summary>
public sealed class Column : LineGroup
{
    public Column() : base(1) { }
}

/// <summary>Cells of one size, row by row.</summary>
public sealed class Grid : Group
{
    public int columns { get; set => Change(ref field, value); } = 3;
    public Vector2 cell { get; set => Change(ref field, value); } = new(100, 100);
    public float rowSpacing { get; set => Change(ref field, value); } = float.NaN;

    float gap => float.IsNaN(rowSpacing) ? spacing : rowSpacing;

    public override Vector2 preferredSize
    {
        get
        {
            int count = 0;
            foreach (var child in Children)
                if (child.active) count++;
            int rows = (count + columns - 1) / columns;
            return new(columns * (cell.X + spacing) - spacing + padding.left + padding.right,
                Math.Max(0, rows * (cell.Y + gap) - gap) + padding.top + padding.bottom);
        }
    }

    protected override void Arrange()
    {
        if (fit) SetSize(1, preferredSize.Y);
        float left = padding.left + align.X * (width - preferredSize.X);
        int i = 0;
        foreach (var child in Children)
        {
            if (!child.active) continue;
            child.anchor = new(0, 1);
            child.sizeDelta = cell;
            Put(child, left + i % columns * (cell.X + spacing), padding.top + i / columns * (cell.Y + gap));
            i++;
        }
    }
}
