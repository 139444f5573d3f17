/*
 * Defines a mine by its level, its time of last collection and tables indexed by that level. The
 * base class gives the reward and the upgrade cost, and the two subclasses read the shared factors
 * as bonuses for gold or for damage and health. Nothing here checks time or takes payment; Mines
 * does both and changes the state.
 */
namespace Vandrel.Simulation;

/// <summary>Yields a currency once per period of real time and raises a permanent bonus with its level.</summary>
public abstract class Mine(CurrencyType rewardCurrency)
{
    // A little less than a day, so that a daily visit always pays.
    const double PeriodOneDay = 75600;

    /// <summary>
    /// Its 50 entries make 49 the last level, as IsMaxed goes by this length. UPGRADE_COSTS needs
    /// an entry for each level below the last, thus 49, and a longer table here needs longer ones
    /// there and in FACTORS.
    /// </summary>
    public static readonly double[] CURRENCY_REWARDS =
    [
        40, 50, 60, 70, 80, 90, 100, 110, 120, 140, 160, 180, 200, 240, 260, 280, 300, 330, 360, 400, 430, 460, 490, 520, 550,
        580, 610, 640, 670, 700, 730, 760, 790, 820, 850, 860, 870, 880, 890, 900, 910, 920, 930, 940, 950, 960, 970, 980, 990,
        1000,
    ];

    /// <summary>Aeon dust for the next level.</summary>
    public static readonly double[] UPGRADE_COSTS =
    [
        160, 180, 210, 240, 270, 300, 340, 380, 430, 480, 540, 610, 650, 750, 850, 950, 1100, 1200, 1400, 1550, 1750, 2000, 2200,
        2500, 2800, 3200, 3600, 4000, 4500, 5100, 5600, 6400, 7200, 8200, 9200, 10000, 11500, 13000, 14500, 16500, 18500, 21000,
        23500, 26500, 30000, 33500, 38000, 42500, 48000,
    ];

    protected static readonly double[] FACTORS =
    [
        1.1, 1.2, 1.3, 1.45, 1.6, 1.75, 1.9, 2.1, 2.3, 2.5, 2.8, 3.1, 3.4, 3.7, 4.1, 4.5, 5, 5.5, 6.1, 6.7, 7.4, 8.1, 8.9, 9.8,
        10.8, 11.8, 13, 14, 15.5, 17, 19, 21, 23, 25.5, 28, 30.5, 34, 37, 41, 45, 49, 54, 60, 65, 70, 75, 80, 86, 92, 100,
    ];

    public bool unlocked { get; internal set; }
    public int level { get; internal set; }
    public CurrencyType rewardCurrency { get; } = rewardCurrency;
    public DateTime timeCollected { get; internal set; }
    public double period => PeriodOneDay;

    /// <summary>
    /// Levels past the end read the last entry, so the methods for the next level also work at the
    /// last one. Negative levels aren't caught.
    /// </summary>
    protected static double At(double[] values, int level) => values[Math.Min(level, values.Length - 1)];

    public double GetPeriod() => period;
    public bool IsMaxed() => level >= CURRENCY_REWARDS.Length - 1;
    public double GetReward() => At(CURRENCY_REWARDS, level);
    public double GetNextLevelReward() => At(CURRENCY_REWARDS, level + 1);
    /// <summary>
    /// From level 0 to 1 this is 50 - 40 = 10; at the last level both reads give 1000 and the
    /// difference is 0.
    /// </summary>
    public double GetUpgradeRewardDiff() => GetNextLevelReward() - GetReward();

    /// <summary>-1 at the last level.</summary>
    public double GetUpgradeCost() => IsMaxed() ? -1 : UPGRADE_COSTS[level];
}

public sealed class MineScrap() : Mine(CurrencyType.SCRAP)
{
    public double GetGoldFactor() => At(FACTORS, level);
    public double GetGoldFactorNext() => At(FACTORS, level + 1);
}

public sealed class MineToken() : Mine(CurrencyType.TOKEN)
{
    public double GetDamageFactor() => At(FACTORS, level);
    public double GetHealthFactor() => At(FACTORS, level);
    public double GetDamageFactorNext() => At(FACTORS, level + 1);
}
