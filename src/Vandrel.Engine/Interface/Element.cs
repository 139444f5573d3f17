using System.Numerics;
using SkiaSharp;

namespace Vandrel.Engine;

/// <summary>
/// A rectangle of the interface with its children. Trees are written as nested initialisers:
/// <code>Children = [ title = new Label { area = (24, 16, 400, 60), text = "Heroes" }, ... ]</code>
/// Units are those of the 1080 x 1920 canvas. Numbers that code moves things by have y up; <see cref="area"/> alone
/// counts from the upper left, as one reads a picture. An element without any placing fills its parent.
/// </summary>
public partial class Element
{
    readonly List<Element> children = [];
    Element[]? byLayer;

    public string name { get; set; } = "";
    public Element? parent { get; private set; }

    public IReadOnlyList<Element> Children
    {
        get => children;
        init
        {
            foreach (var child in value) Add(child);
        }
    }

    // ---------------------------------------------------------------- tree

    public void Add(Element child) => Insert(children.Count, child);

    public virtual void Insert(int index, Element child)
    {
        for (var e = this; e != null; e = e.parent)
            if (e == child) throw new InvalidOperationException($"{child} can't be inside itself.");
        child.parent?.Drop(child);
        child.parent = this;
        children.Insert(Math.Min(index, children.Count), child);
        byLayer = null;
        child.MarkLayout();
        if (canvas is { isRunning: true }) child.InitAll();
    }

    public void Remove(Element child)
    {
        if (child.parent == this) Drop(child);
    }

    void Drop(Element child)
    {
        canvas?.OnHidden(child);
        children.Remove(child);
        child.parent = null;
        byLayer = null;
        MarkLayout();
    }

    /// <summary>Takes the element out for good, with everything inside it.</summary>
    public void Destroy()
    {
        if (destroyed) return;
        parent?.Drop(this);
        DestroyAll();
    }

    void DestroyAll()
    {
        destroyed = true;
        Tweens.Kill(this);
        OnDestroy();
        Forget();
        foreach (var child in children) child.DestroyAll();
    }

    public bool destroyed { get; private set; }
    protected virtual void OnDestroy() { }

    /// <param name="worldStays">Keeps its place, size and turn on the screen; otherwise it keeps its numbers.</param>
    public void SetParent(Element to, bool worldStays = false)
    {
        if (!worldStays)
        {
            to.Add(this);
            return;
        }
        var size = this.size;
        var was = ToCanvas();
        to.Add(this);
        var m = was * Invert(to.ToCanvas());
        anchorMin = anchorMax = new(0, 1);
        sizeDelta = size;
        scale = new(new Vector2(m.M11, m.M12).Length(), m.GetDeterminant() / Math.Max(new Vector2(m.M11, m.M12).Length(), 1e-6f));
        rotation = -MathF.Atan2(m.M12, m.M11) * 180 / MathF.PI;
        var at = Vector2.Transform(PivotIn(size), m);
        anchoredPosition = new(at.X, -at.Y);
    }

    public int siblingIndex
    {
        get => parent?.children.IndexOf(this) ?? 0;
        set
        {
            if (parent == null) return;
            parent.children.Remove(this);
            parent.children.Insert(Math.Clamp(value, 0, parent.children.Count), this);
            parent.byLayer = null;
            MarkLayout();
        }
    }

    public void SetAsFirstSibling() => siblingIndex = 0;

    /// <summary>Among siblings the higher layer is nearer; equal ones keep the order of the list.</summary>
    public int layer
    {
        get;
        set
        {
            field = value;
            if (parent != null) parent.byLayer = null;
        }
    }

    private protected Element[] Ordered()
    {
        if (byLayer != null) return byLayer;
        byLayer = [.. children];
        for (var i = 1; i < byLayer.Length; i++)
            for (var j = i; j > 0 && byLayer[j - 1].layer > byLayer[j].layer; j--)
                (byLayer[j - 1], byLayer[j]) = (byLayer[j], byLayer[j - 1]);
        return byLayer;
    }

    /// <summary>Every element below this one, parents before their children.</summary>
    public IEnumerable<Element> Descendants()
    {
        foreach (var child in children)
        {
            yield return child;
            foreach (var e in child.Descendants()) yield return e;
        }
    }

    public UiCanvas? canvas
    {
        get
        {
            var e = this;
            while (e.parent != null) e = e.parent;
            return e as UiCanvas;
        }
    }

    public bool active
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            parent?.MarkLayout();
            if (!value) canvas?.OnHidden(this);
        }
    } = true;

    public bool activeInHierarchy
    {
        get
        {
            for (var e = this; e != null; e = e.parent)
                if (!e.active) return false;
            return true;
        }
    }

    /// <summary>Elements around it.</summary>
    internal int depth
    {
        get
        {
            var depth = 0;
            for (var e = parent; e != null; e = e.parent) depth++;
            return depth;
        }
    }

    public bool IsInside(Element other)
    {
        for (var e = this; e != null; e = e.parent)
            if (e == other) return true;
        return false;
    }

    public override string ToString() => name != "" ? name : GetType().Name;
}
