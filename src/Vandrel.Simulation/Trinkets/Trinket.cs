namespace Vandrel.Simulation;

public enum TrinketSortType { Default, NumberOfEffects, Level, Color }

/// <summary>A charm on a hero's belt with one to three effects.</summary>
public sealed class Trinket(List<TrinketEffect> effects, TrinketUpgradeReq? req = null)
{
    public readonly List<TrinketEffect> effects = effects;
    public readonly TrinketUpgradeReq? req = req;
    public int bodyColorIndex { get; internal set; }
    public int bodySpriteIndex { get; internal set; }
}

/// <param name="id">The key in the save.</param>
public class TrinketEffect(int id)
{
    public readonly int id = id;

    /// <summary>0 is the first.</summary>
    public int level { get; internal set; }

    /// <param name="progress">What the hero's permanent buffs had counted before they were built anew.</param>
    public virtual void Apply(Hero hero, BuffProgress progress) { }
}
