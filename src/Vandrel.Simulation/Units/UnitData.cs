using System.Numerics;

namespace Vandrel.Simulation;

/// <summary>What a unit is at its level or power, before any buff.</summary>
public abstract class UnitData
{
    public double damage, critFactor;
    public float critChance;
}

public abstract class UnitHealthyData : UnitData
{
    public double healthMax, healthRegen, damageTakenFactor;
    public float dodgeChance;
}

/// <summary>What all units of a kind have in common.</summary>
public abstract class UnitDataBase
{
    public double damage, critFactor;
    public float missChance, critChance, height;
}

public abstract class UnitHealthyDataBase : UnitDataBase
{
    public double healthMax, healthRegen, damageTakenFactor = 1;
    public float dodgeChance, scaleHealthBar = 1, scaleBuffVisual = 1, projectileTargetRandomness;

    /// <summary>Where projectiles aim, from the feet.</summary>
    public Vector3 projectileTargetOffset;
}
