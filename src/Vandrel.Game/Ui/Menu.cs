using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>What stands in the window during a state.</summary>
/// <param name="hub">Covers the battle and everything that belongs to it.</param>
/// <param name="tab">The tab whose menu is open; -1 while the battle is free.</param>
public sealed record Menu(bool hub, int tab, params Element[] panels)
{
    /// <summary>The header's text.</summary>
    public string header { get; init; } = "";

    /// <summary>The header's symbol. Pages inside a tab have none: there stands the way back to the tab's own page.</summary>
    public string icon { get; init; } = "";

    /// <summary>The page may be longer than the menu.</summary>
    public bool scrolls { get; init; }
}
