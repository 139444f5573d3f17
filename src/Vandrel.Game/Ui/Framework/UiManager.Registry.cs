using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Calls the components of all screens: <see cref="VndBehaviour.Init"/> once, then <see cref="VndBehaviour.VndUpdate"/> while they are shown.</summary>
public sealed partial class UiManager
{
    public const float MinSecondsToAllowButtonClickEvent = .1f;

    List<VndBehaviour> toInits = [];
    readonly List<VndBehaviour> toUpdates = [], willRemoveFromToUpdates = [];

    public UiCanvas canvas { get; } = new();

    /// <summary>What the screens want to be heard in this frame.</summary>
    public List<SoundEvent> sounds { get; } = [];

    /// <summary>One click may not reach two buttons: none answers for a moment after another did.</summary>
    public float secondsSinceLastButtonClick { get; set; } = MinSecondsToAllowButtonClickEvent;

    /// <summary>For one frame after the program was away: nothing is held any more.</summary>
    public bool resetButtonStates { get; set; }

    /// <summary>The active mode's own kind of gold, for every screen that shows a price.</summary>
    public string spriteGoldIcon { get; set; } = "coin/gold";

    /// <summary>Seconds of all frames, whatever the battle's time does.</summary>
    public double realTime { get; private set; }

    public void AddUiSound(string clip) => sounds.Add(new SoundEventUiSimple(clip, 1));

    /// <summary>Registers everything below an element, but not the element.</summary>
    public void RegisterObjects(Element below)
    {
        foreach (var child in below.Children)
        {
            Register(child);
            RegisterObjects(child);
        }
    }

    /// <summary>For elements that are made while the game runs.</summary>
    public void HandleInstantiate(Element made)
    {
        Register(made);
        RegisterObjects(made);
        CallToInits();
    }

    void Register(Element e)
    {
        if (e is not VndBehaviour { manager: null } component) return;
        component.manager = this;
        component.Register();
    }

    internal void AddToInits(VndBehaviour component) => toInits.Add(component);
    internal void AddToUpdates(VndBehaviour component) => toUpdates.Add(component);
    internal void RemoveFromUpdates(VndBehaviour component) => toUpdates.Remove(component);
    internal void RemoveLater(VndBehaviour component) => willRemoveFromToUpdates.Add(component);

    public void CallToInits()
    {
        if (toInits.Count == 0) return;
        // By index: an Init may register more.
        for (int i = 0; i < toInits.Count; i++) toInits[i].Init();
        toInits = [];
    }

    /// <summary>Those that registered last come first.</summary>
    public void CallToUpdates(float dt)
    {
        realTime += dt;
        foreach (var gone in willRemoveFromToUpdates) toUpdates.RemoveFast(gone);
        willRemoveFromToUpdates.Clear();
        for (int i = toUpdates.Count - 1; i >= 0; i--)
            if (i < toUpdates.Count && toUpdates[i].activeInHierarchy) toUpdates[i].VndUpdate(dt);
    }
}
