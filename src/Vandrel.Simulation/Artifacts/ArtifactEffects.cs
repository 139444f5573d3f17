using static Vandrel.Simulation.EffectOperation;

namespace Vandrel.Simulation;

/// <summary>How a value counts, and which sign it shows.</summary>
public enum EffectOperation { Increaser, Reducer, Multiplier }

/// <summary>What an artifact can do. n is the level of a common effect and the number of copies of a unique one.</summary>
/// <param name="add">Writes the value into the player's bonuses.</param>
public sealed record ArtifactEffect(
    int id, string key, EffectOperation operation, Func<int, UniversalTotalBonus, double> GetValue, Action<UniversalTotalBonus, double> add,
    Func<double, string> format)
{
    internal ArtifactEffect(int id, string key, EffectOperation operation, Func<int, double> value, Action<UniversalTotalBonus, double> add,
        Func<double, string> format)
        : this(id, key, operation, (n, _) => value(n), add, format) { }

    string sign => operation switch { Increaser => "+", Reducer => "-", _ => "x" };

    internal void Apply(UniversalTotalBonus bonus, int n) => add(bonus, GetValue(n, bonus));

    public string GetDescription() => LM.Get("ARTIFACT_EFFECT_" + key);
    public string GetValueString(int n, UniversalTotalBonus bonus) => format(GetValue(n, bonus));
    public string GetSignedValue(int n, UniversalTotalBonus bonus) => sign + GetValueString(n, bonus);
    public string GetDescriptionWithValue(int n, UniversalTotalBonus bonus) => $"{GetDescription()} {VM.csw(GetSignedValue(n, bonus))}";

    /// <summary>A factor reads as what it adds or takes away.</summary>
    public string GetSignedValueUsingPercentage(int n, UniversalTotalBonus bonus)
    {
        if (operation != Multiplier) return GetSignedValue(n, bonus);
        var value = GetValue(n, bonus);
        return (value < 1 ? "-" : "+") + EffectsDatabase.Percent(Math.Abs(value - 1));
    }

    /// <summary>What further levels of a common effect bring.</summary>
    public string GetSignedJumpString(int level, int jump, UniversalTotalBonus bonus) => sign + format(GetValue(level + jump, bonus) - GetValue(level, bonus));
}

/// <param name="ArtifactTotalLevelToUnlockEachCopy">Ascending.</param>
public sealed record UniqueEffectInfo(ArtifactEffect Effect, IReadOnlyList<int> ArtifactTotalLevelToUnlockEachCopy);

public static class EffectIds
{
    public const int MAX_COMMON_EFFECT_ID = 99;

    /// <summary>Artifacts get them in turn.</summary>
    public static readonly IReadOnlyList<int> Common = [1, 2, 3, 4];

    /// <summary>Seeded draws depend on the order.</summary>
    public static readonly IReadOnlyList<int> Unique =
    [
        100, 101, 102, 103, 104, 105, 106, 107, 108, 109, 110, 111, 112, 113, 114, 115, 116, 117, 119, 120, 146, 121, 122, 123, 124, 125, 126,
        127, 128, 129, 145,
        130, 131, 132, 133, 134, 135, 136, 137, 138, 139, 142, 143, 144,
    ];
}

public static class EffectsDatabase
{
    public static readonly IReadOnlyDictionary<int, ArtifactEffect> Common = new ArtifactEffect[]
    {
        new(1, "GOLD", Increaser, (n, b) => GetCommonValue(n) * b.commonArtifactFactor, (b, v) => b.goldFactor += v, Percent),
        new(2, "DAMAGE_TOTEM", Increaser, (n, b) => GetCommonValue(n) * b.commonArtifactFactor * b.commonArtifactDamageFactor,
            (b, v) => b.damageTotemFactor += v, Percent),
        new(3, "DAMAGE_HERO", Increaser, (n, b) => GetCommonValue(n) * b.commonArtifactFactor * b.commonArtifactDamageFactor,
            (b, v) => b.damageHeroFactor += v, Percent),
        new(4, "HEALTH_HERO", Increaser, (n, b) => GetCommonValue(n) * b.commonArtifactFactor * b.commonArtifactHealthFactor,
            (b, v) => b.healthHeroFactor += v, Percent),
    }.ToDictionary(effect => effect.id);

    /// <summary>Some take their step in single precision, and so do their bonuses.</summary>
    static readonly ArtifactEffect[] unique =
    [
        new(100, "COST_HERO_UPGRADE", Multiplier, n => GameMath.GetTotalDiscountFactor((double)0.3f, n), (b, v) => b.costHeroUpgradeFactor *= v, Number),
        new(101, "CRIT_CHANCE_HERO", Increaser, n => n * 0.1f, (b, v) => b.critChanceHeroAdd += (float)v, Percent),
        new(102, "CRIT_FACTOR_HERO", Increaser, n => n * 0.3f, (b, v) => b.critFactorHeroAdd += v, Percent),
        new(103, "DAMAGE_HERO_SKILL", Increaser, n => n * 0.3f, (b, v) => b.damageHeroSkillFactor += v, Percent),
        new(104, "DAMAGE_HERO_NONSKILL", Increaser, n => n * 0.3f, (b, v) => b.damageHeroNonSkillFactor += v, Percent),
        new(105, "HERO_LEVEL_REQ_FOR_SKILL", Reducer, n => 3 * n, (b, v) => b.heroLevelRequiredForSkillDecrease += (int)v, Integer),
        new(106, "REVIVE_TIME", Reducer, n => GameMath.GetTotalDiscountFactor(0.2f, n), (b, v) => b.reviveTimeFactor *= (float)v, v => Percent(1 - v)),
        new(107, "ULTI_COOLDOWN", Reducer, n => GameMath.GetTotalDiscountFactor(0.2f, n), (b, v) => b.ultiCoolDownMaxFactor *= (float)v, v => Percent(1 - v)),
        new(108, "COST_TOTEM_UPGRADE", Multiplier, n => GameMath.GetTotalDiscountFactor((double)0.3f, n), (b, v) => b.costTotemUpgradeFactor *= v, Number),
        new(109, "CRIT_CHANCE_TOTEM", Increaser, n => n * 0.1f, (b, v) => b.critChanceTotemAdd += (float)v, Percent),
        new(110, "CRIT_FACTOR_TOTEM", Increaser, n => n * 0.5f, (b, v) => b.critFactorTotemAdd += v, Percent),
        new(111, "BOSS_TIME", Increaser, n => 20 * n, (b, v) => b.bossTimeAdd += (float)v, Seconds),
        new(112, "HEALTH_BOSS", Multiplier, n => GameMath.GetTotalDiscountFactor(0.37, n), (b, v) => b.healthBossFactor *= v, Number),
        new(113, "DAMAGE_BOSS", Multiplier, n => GameMath.GetTotalDiscountFactor((double)0.37f, n), (b, v) => b.damageBossFactor *= v, Number),
        new(114, "GOLD_BOSS", Increaser, n => n * 0.5, (b, v) => b.goldBossFactor += v, Percent),
        new(115, "HEALTH_ENEMY", Multiplier, n => GameMath.GetTotalDiscountFactor(0.37, n), (b, v) => b.healthEnemyFactor *= v, Number),
        new(116, "DAMAGE_ENEMY", Multiplier, n => GameMath.GetTotalDiscountFactor(0.37, n), (b, v) => b.damageEnemyFactor *= v, Number),
        new(117, "GOLD_ENEMY", Increaser, n => n * 0.5, (b, v) => b.goldEnemyFactor += v, Percent),
        new(119, "DRONE_SPAWN_RATE", Increaser, n => n * 0.3f, (b, v) => b.dragonSpawnRateFactor += (float)v, Percent),
        new(120, "EPIC_BOSS_DROP_MYTHSTONE", Multiplier, n => GameMath.GetTotalIncreaseFactor(0.3298, n),
            (b, v) => b.epicBossDropMythstonesFactor *= v, Number),
        new(121, "HERO_ITEMS_IN_FREE_CHEST", Increaser, n => n, (b, v) => b.heroItemsInFreeChestAdd += (int)v, Integer),
        new(146, "FREE_PACK_COOLDOWN", Multiplier, n => GameMath.GetTotalDiscountFactor(0.25f, n), (b, v) => b.freePackCooldownFactor *= (float)v, Number),
        new(122, "CURRENCY_FACTOR_IN_FREE_CHEST", Increaser, n => n * 0.5, (b, v) => b.currencyInFreeChestFactor += v, Percent),
        new(123, "GOLD_CHEST", Increaser, n => n * 0.3, (b, v) => b.goldChestFactor += v, Percent),
        new(124, "CHEST_CHANCE", Increaser, n => n * 0.5f, (b, v) => b.chestChanceFactor += (float)v, Percent),
        new(125, "GOLD_OFFLINE", Increaser, n => n * 0.2, (b, v) => b.goldOfflineFactor += v, Percent),
        new(126, "WAVE_SKIP_CHANCE", Increaser, n => n * 0.3f, (b, v) => b.waveSkipChanceAdd += (float)v, Percent),
        new(127, "PRESTIGE_MYTH", Multiplier, n => GameMath.GetTotalIncreaseFactor(0.3298, n), (b, v) => b.prestigeMythFactor *= v, Number),
        new(128, "HORSESHOE_COUNT", Increaser, n => 2 * n, (b, v) => b.horseshoeCountAdd += (int)v, Integer),
        new(129, "HORSESHOE_DURATION", Increaser, n => 200 * n, (b, v) => b.horseshoeDurationAdd += (float)v, Seconds),
        new(145, "HORSESHOE_VALUE", Increaser, n => n, (b, v) => b.horseshoeValueFactor += (float)v, Percent),
        new(130, "DESTRUCTION_COUNT", Increaser, n => 2 * n, (b, v) => b.destructionCountAdd += (int)v, Integer),
        new(131, "TIME_WARP_COUNT", Increaser, n => 2 * n, (b, v) => b.timeWarpCountAdd += (int)v, Integer),
        new(132, "TIME_WARP_SPEED", Increaser, n => n * 0.5f, (b, v) => b.timeWarpSpeedFactor += (float)v, Percent),
        new(133, "TIME_WARP_DURATION", Increaser, n => 150 * n, (b, v) => b.timeWarpDurationAdd += (float)v, Seconds),
        new(135, "AUTO_TAP_TIME", Increaser, n => 300 * n, (b, v) => b.autoTapDurationAdd += (float)v, Seconds),
        new(134, "AUTO_TAP_COUNT", Increaser, n => 3 * n, (b, v) => b.autoTapCountAdd += (int)v, Integer),
        new(136, "GOLD_BAG_COUNT", Increaser, n => 3 * n, (b, v) => b.goldBagCountAdd += (int)v, Integer),
        new(137, "GOLD_BAG_VALUE", Increaser, n => n * 0.75f, (b, v) => b.goldBagValueFactor += (float)v, Percent),
        new(138, "SHIELD_COUNT", Increaser, n => 3 * n, (b, v) => b.shieldCountAdd += (int)v, Integer),
        new(139, "SHIELD_DURATION", Increaser, n => 60 * n, (b, v) => b.shieldDurationAdd += (float)v, Seconds),
        new(142, "COST_ARTIFACT_UPGRADE", Multiplier, n => GameMath.GetTotalDiscountFactor(0.25, n), (b, v) => b.artifactUpgradeCostFactor *= v, Number),
        new(143, "MILESTONE_BONUS", Increaser, n => n * 0.05, (b, v) => b.milestoneBonusFactor += v, Percent),
        new(144, "MILESTONE_COST", Multiplier, n => GameMath.GetTotalDiscountFactor((double)0.3f, n), (b, v) => b.milestoneCostFactor *= v, Number),
    ];

    /// <summary>At each total level, the unique effects that gain a copy. One that stands twice gains two.</summary>
    public static readonly IReadOnlyList<(int level, int[] ids)> TAL_Dictionary =
    [
        (0, [100, 101, 109, 108]), (100, [127, 120, 123, 125]), (200, [103, 104, 102, 110]), (300, [142, 114, 112, 113]), (400, [117, 115, 116, 137]),
        (500, [100, 142, 108]), (600, [120, 127, 105, 106]), (800, [121, 122, 135, 136]), (1000, [146, 108, 103, 104]), (1200, [125, 131, 132, 142]),
        (1400, [114, 111, 112, 113, 134]), (1600, [117, 115, 116, 126]), (1800, [127, 120, 125, 132]), (2000, [100, 108, 101, 109, 142]),
        (2250, [127, 120, 127]),
        (2500, [103, 104, 107]), (2750, [142, 102, 110, 137]), (3000, [108, 126, 134, 100]), (3250, [144, 112, 113, 114, 120]), (3500, [143, 108, 131, 133]),
        (3750, [144, 115, 116, 117]), (4000, [138, 139, 122, 142]), (4250, [144, 126, 127, 120]), (4500, [119, 124, 121, 132]),
        (4750, [100, 101, 102, 137, 136]),
        (5000, [144, 108, 109, 110]), (5500, [128, 129, 100, 133]), (6000, [145, 123, 106, 125]), (6750, [144, 127, 120, 105, 135]),
        (7500, [142, 139, 122, 100]),
        (8250, [145, 137, 108, 103, 104]), (9000, [102, 144, 127, 120]), (10000, [143, 130, 119, 129]), (11000, [123, 124, 110, 132]), (12000, [144, 142, 125]),
        (13000, [102, 103, 120, 104]), (14000, [144, 107, 108]), (15500, [143, 100, 110]), (17000, [128, 127, 111, 138]), (18500, [144, 143, 130]),
        (20000, [143, 100, 110]),
    ];

    public static readonly IReadOnlyList<int> TotalArtifactLevelMilestones = [.. TAL_Dictionary.Select(row => row.level)];

    public static readonly IReadOnlyDictionary<int, UniqueEffectInfo> Unique = unique.ToDictionary(effect => effect.id, effect =>
        new UniqueEffectInfo(effect, [.. TAL_Dictionary.SelectMany(row => row.ids.Where(id => id == effect.id).Select(_ => row.level))]));

    public static ArtifactEffect Get(int id) => id <= EffectIds.MAX_COMMON_EFFECT_ID ? Common[id] : Unique[id].Effect;

    static double GetCommonValue(int level) => GameMath.PowInt(1.1, level) + 0.5 - 1;

    // Rounding hides the noise of single precision.
    internal static string Percent(double value) => GameMath.GetPercentString(Math.Round(value, 6), false);
    static string Number(double value) => GameMath.GetDetailedNumberString(value);
    static string Seconds(double value) => GameMath.GetTimeInSecondsString((float)value);
    static string Integer(double value) => ((int)value).ToString(LM.culture);
}
