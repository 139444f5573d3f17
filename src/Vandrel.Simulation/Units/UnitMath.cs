namespace Vandrel.Simulation;

/// <summary>How enemies grow with their power, and what it costs to keep up.</summary>
public static class UnitMath
{
    public const double TOTEM_DAMAGE_INC = 1.3;
    public const double GOLD_POW_ADV = 1.27, DAMAGE_POW_ADV = 1.45, HEALTH_POW_ADV = 1.45;
    public const double GOLD_POW_DEZ = 1.35, DAMAGE_POW_DEZ = 1.518, HEALTH_POW_DEZ = 1.518;

    /// <summary>Gold for the next upgrade of a hero or a ring. The one that completes a level costs five times as much.</summary>
    /// <param name="progress">Where the level began.</param>
    public static double GetUpgradeCost(int progress, int xp, int xpOfLevel, double growth = 1.6, double slope = 0.65) =>
        10 * Math.Pow(growth, slope * progress + xp) * (xp + 1 == xpOfLevel ? 5 : 1);

    public static double GetGoldToDropForPower(double p) => Math.Pow(GOLD_POW_ADV, p);
    public static double GetDamageForPower(double p) => Math.Pow(DAMAGE_POW_ADV, p);

    /// <summary>The first enemies are easier than their power says.</summary>
    public static double GetEnemyHealthForPower(double p) => (0.35 + 0.65 * GameMath.Clamp01((p - 10) / 190)) * Math.Pow(HEALTH_POW_ADV, p);

    public static double GetGoldToDropForPowerDez(double p) => Math.Pow(GOLD_POW_DEZ, p);
    public static double GetDamageForPowerDez(double p) => Math.Pow(DAMAGE_POW_DEZ, p);
    public static double GetHealthForPowerDez(double p) => Math.Pow(HEALTH_POW_DEZ, p);
}
