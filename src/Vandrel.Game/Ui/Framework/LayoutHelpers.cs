/*
 * Fits a list to its content by walking the tree of children for the lowest edge, and builds a
 * small row of picture and text for one bonus.
 */
using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>Gives a list the height that reaches below its lowest child.</summary>
public class ChildrenContentSizeFitter : VndBehaviour
{
    public float yOffset { get; set; } = 100;

    public void SetSize(float forceAdd, bool dontIgnoreDisableds) =>
        SetSize(1, Math.Max(0, yOffset - Lowest(this, dontIgnoreDisableds)) + forceAdd);

    static float Lowest(Element e, bool all)
    {
        float lowest = 0;
        // Down is negative: a child at -200 that is 300 high reaches -500, so with yOffset 100 the
        // list becomes 600 high. Grandchildren count where they hang below their parent.
        foreach (var child in e.Children)
            if (child.active || all)
                lowest = Math.Min(lowest, child.offsetMax.Y + Math.Min(Lowest(child, all), -child.height * child.scale.Y));
        return lowest * e.scale.Y;
    }
}

/// <summary>One bonus with its picture.</summary>
public sealed class UniversalBonusUnitWidget : Element
{
    public readonly Picture icon;
    public readonly Label textBonus;

    public UniversalBonusUnitWidget() => Children =
    [
        icon = new Picture { anchorMin = new(0, 0), anchorMax = new(0, 1), pivot = new(0, 0.5f), sizeDelta = new(64, 0) },
        textBonus = new Label { insets = (76, 0, 0, 0), align = Align.Left, style = Styles.Number },
    ];
}
