namespace Vandrel.Simulation;

/// <summary>A curse that may lie on rifts.</summary>
public sealed class CurseEffectData : EnchantmentEffectData, IProvideWeight
{
    readonly float weight;

    public CurseEffectData(int id, float weight) => (this.id, this.weight, isNew) = (id, weight, true);

    public int id { get; }

    /// <summary>In the draw of new curses.</summary>
    public float GetWeight() => weight;
}

/// <summary>The keys of curses in the save.</summary>
public static class CurseIds
{
    public const int
        CDReduction = 1000, DealDamage = 1001, TimeSlow = 1002, CharmProgress = 1003, ReflectDamage = 1004, Miss = 1005, UpgradeCost = 1006, HeroDamage = 1007,
        StunHero = 1008, AntiRegeneration = 1009, HeavyLimbs = 1010, UncannyRegeneration = 1011, PartingShot = 1012, DelayedCharms = 1013, HauntingVisage = 1014,
        MoltenGold = 1015, DezZeal = 1016, DampenedWill = 1017, IncantationInversion = 1018, GhostlyHeroes = 1019;

    /// <summary>From the first id on.</summary>
    internal static readonly float[] weights = [1, 0.8f, 0.3f, 1, 1.2f, 1, 1, 1, 1.1f, 1, 1.1f, 1.1f, 1.1f, 1.1f, 1.1f, 1.1f, 1.1f, 1.1f, 1.1f, 0.3f];
}
