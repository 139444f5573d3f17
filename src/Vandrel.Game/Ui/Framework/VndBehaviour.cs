using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>An element that the <see cref="UiManager"/> initialises once and updates in every frame in which it is shown.</summary>
public abstract class VndBehaviour : Element
{
    bool addToUpdates;

    /// <summary>Known from the registration on, so in <see cref="Init"/> and everything later.</summary>
    public UiManager manager { get; internal set; } = null!;

    /// <summary>Joins the registry: calls <see cref="AddToInits"/>, <see cref="AddToUpdates"/>, or both.</summary>
    public virtual void Register() { }

    public virtual void Init() =>
        Log.Once($"{this} is subscribed to VndBehaviour Init function but the function is not overridden.");

    public virtual void VndUpdate(float dt) =>
        Log.Once($"{this} is subscribed to VndBehaviour VndUpdate function but the function is not overridden.");

    protected void AddToInits() => manager.AddToInits(this);

    protected void AddToUpdates()
    {
        addToUpdates = true;
        manager.AddToUpdates(this);
    }

    protected void RemoveFromUpdates() => manager.RemoveFromUpdates(this);

    protected override void OnDestroy()
    {
        if (addToUpdates) manager.RemoveLater(this);
    }
}

/// <summary>Components of the usual kind.</summary>
public abstract class UpdatedBehaviour : VndBehaviour
{
    public override void Register()
    {
        AddToInits();
        AddToUpdates();
    }
}

/// <summary>A list that stops where it is as soon as it has slowed down.</summary>
public sealed class VndScrollView : UpdatedBehaviour
{
    const float SLOW = 10;

    public VndScrollView() => Add(scrollRect);

    public ScrollView scrollRect { get; } = new();

    /// <summary>What scrolls.</summary>
    public Element content { get => scrollRect.content; init => scrollRect.content = value; }

    public override void Init() { }

    public override void VndUpdate(float dt)
    {
        var v = scrollRect.velocity;
        if (v != default && !scrollRect.isDragging && MathF.Abs(v.X) + MathF.Abs(v.Y) < SLOW) scrollRect.velocity = default;
    }
}
