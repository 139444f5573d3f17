namespace Vandrel.Simulation;

/// <summary>How a rift looks to the player's heroes as they are now.</summary>
public enum RiftDifficulty { TRIVIAL, EASY, MEDIUM, HARD, INSANE, IMPOSSIBLE }

public static class RiftUtility
{
    static readonly double[] leastPower = [600, 25, 1, 0.08, 0.002];

    public static RiftDifficulty GetDifficulty(Simulator sim, ChallengeRift rift) => GetDifficulty(GetPowerComparison(sim, rift, sim.worldRift.universalBonus));

    internal static RiftDifficulty GetDifficulty(double power)
    {
        var i = Array.FindIndex(leastPower, least => power > least);
        return i < 0 ? RiftDifficulty.IMPOSSIBLE : (RiftDifficulty)i;
    }

    /// <summary>What the heroes can deal when they enter, for each point that the enemies deal.</summary>
    internal static double GetPowerComparison(Simulator sim, ChallengeRift rift, UniversalTotalBonus bonus)
    {
        var damage = 15 * HeroData.GetGrowth(sim.worldRift.heroLevelJumps[rift.heroStartLevel], GetAverageEvolveLevel(sim))
            * (bonus.damageFactor + bonus.damageHeroFactor - 1) * bonus.gearDamageFactor * bonus.charmDamageFactor * bonus.mineDamageFactor;
        return damage / (3 * UnitMath.GetDamageForPowerDez(rift.baseEnemyPower));
    }

    static int GetAverageEvolveLevel(Simulator sim) => (int)sim.allHeroes.Average(static hero => Math.Max(1, hero.evolveLevel));
}
