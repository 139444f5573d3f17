using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>Gives a list the height that reaches below its lowest child.</summary>
public class ChildrenContentSizeFitter : VndBehaviour
{
    /// <summary>Sizes itself in every frame; otherwise its screen calls <see cref="SetSize"/>.</summary>
    public bool callOnUpdate { get; init; }
    public float yOffset { get; set; } = 100;

    protected override void Update(float dt)
    {
        if (callOnUpdate) SetSize(0, false);
    }

    public void SetSize(float forceAdd, bool dontIgnoreDisableds) =>
        SetSize(1, Math.Max(0, yOffset - Lowest(this, dontIgnoreDisableds)) + forceAdd);

    static float Lowest(Element e, bool all)
    {
        float lowest = 0;
        foreach (var child in e.Children)
            if ((child.active || all) && child is not DoNotCountInSizeFitter)
                lowest = Math.Min(lowest, child.offsetMax.Y + Math.Min(Lowest(child, all), -child.height * child.scale.Y));
        return lowest * e.scale.Y;
    }
}

/// <summary>Whatever is inside doesn't make a list longer.</summary>
public sealed class DoNotCountInSizeFitter : Element;

/// <summary>A centred row with as many copies of one picture as wanted.</summary>
public sealed class HorizontalLayout : Element
{
    readonly List<Element> children = [];

    /// <summary>Makes one more child.</summary>
    public required Func<Element> template { get; init; }

    /// <summary>Squeezes or stretches the children so that they fill the row.</summary>
    public bool scaleChildren { get; init; }
    public float spacing { get; init; }
    public float scaleX { get; private set; } = 1;
    public IReadOnlyList<Element> shown => children;

    public int childCount
    {
        get;
        set
        {
            field = Math.Max(0, value);
            SetChildren();
        }
    }

    protected override void Init()
    {
        if (children.Count > 0) return;
        children.AddRange(Children);
        if (childCount == 0) childCount = children.Count;
    }

    void SetChildren()
    {
        if (childCount == children.Count) return;
        while (children.Count > childCount)
        {
            children[^1].Destroy();
            children.RemoveAt(children.Count - 1);
        }
        while (children.Count < childCount)
        {
            var child = template();
            child.anchor = new(.5f, .5f);
            children.Add(child);
            Add(child);
        }
        int n = children.Count;
        if (n == 0) return;
        float w = children[0].width;
        scaleX = scaleChildren ? (width - spacing * (n - 1)) / (w * n) : 1;
        for (int i = 0; i < n; i++)
        {
            children[i].anchoredPosition = new(w * scaleX * .5f + (w * scaleX + spacing) * i - width * .5f, 0);
            children[i].scale = new(scaleX, 1);
        }
    }
}

/// <summary>One bonus with its picture.</summary>
public sealed class UniversalBonusUnitWidget : Element
{
    public readonly Picture icon;
    public readonly Label textBonus;

    public UniversalBonusUnitWidget() => Children =
    [
        icon = new Picture { anchorMin = new(0, 0), anchorMax = new(0, 1), pivot = new(0, .5f), sizeDelta = new(64, 0) },
        textBonus = new Label { insets = (76, 0, 0, 0), align = Align.Left, style = Styles.Number },
    ];
}
