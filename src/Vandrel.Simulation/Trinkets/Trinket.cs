namespace Vandrel.Simulation;

/// <summary>A charm on a hero's belt with one to three effects.</summary>
public sealed class Trinket(List<TrinketEffect> effects, TrinketUpgradeReq? req = null)
{
    public readonly List<TrinketEffect> effects = effects;
    public readonly TrinketUpgradeReq? req = req;
}

public abstract class TrinketEffect
{
    /// <param name="progress">What the hero's permanent buffs had counted before they were built anew.</param>
    public abstract void Apply(Hero hero, BuffProgress progress);
}
