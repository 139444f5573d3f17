using Vandrel.Engine;

namespace Vandrel.Game;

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
