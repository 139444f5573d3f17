using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>An element that needs more than its parent: it speaks, knows the time of all screens, or asks the running game.</summary>
public abstract class VndBehaviour : Element
{
    /// <summary>Known as soon as the element stands on a screen.</summary>
    public UiManager manager => field ??= canvas?.owner as UiManager ?? throw new InvalidOperationException($"{this} stands on no screen.");
}

/// <summary>A list that stops where it is as soon as it has slowed down.</summary>
public sealed class VndScrollView : Element
{
    const float SLOW = 10;

    public VndScrollView() => Add(scrollRect);

    public ScrollView scrollRect { get; } = new();

    /// <summary>What scrolls.</summary>
    public Element content { get => scrollRect.content; init => scrollRect.content = value; }

    protected override void Update(float dt)
    {
        var v = scrollRect.velocity;
        if (v != default && !scrollRect.isDragging && MathF.Abs(v.X) + MathF.Abs(v.Y) < SLOW) scrollRect.velocity = default;
    }
}
