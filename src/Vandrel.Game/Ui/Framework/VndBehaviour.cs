using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>An element that needs more than its parent: it speaks, knows the time of all screens, or asks the running game.</summary>
public abstract class VndBehaviour : Element
{
    /// <summary>Known as soon as the element stands on a screen.</summary>
    public UiManager manager => field ??= canvas?.owner as UiManager ?? throw new InvalidOperationException($"{this} stands on no screen.");
}
