/*
 * Holds a fixed table of artifact effects, each row tying a number saved in an artifact to its
 * category, its rarity, a conversion between amount and quality, a text form and an action that
 * changes the player's bonuses. OldArtifactEffect looks its row up through Find and takes
 * category, level and quality from it; a number without a row counts as mythical there.
 * OldArtifact then sums these qualities for its worth, and its Apply hands the amount to the row's
 * action. Rows are shared by the artifacts that use them, so anything that differs between two
 * artifacts belongs in OldArtifactEffect.
 */
using static Vandrel.Simulation.ArtifactEffectCategory;
using static Vandrel.Simulation.OldArtifactKind.Number;
using static Vandrel.Simulation.OldArtifactLevel;

namespace Vandrel.Simulation;

/// <summary>
/// The order decides ties: OldArtifact.GetCategoryType sorts its groups by it and keeps the first
/// of equal quality, so HERO beats RING at 500 each. The member names also become part of text keys
/// such as "ARTIFACT_HERO", so renaming one breaks the lookup of its text.
/// </summary>
public enum ArtifactEffectCategory { HERO, RING, UTILITY, GOLD, ENERGY, HEALTH, MYTH }

/// <summary>
/// Must stay sorted from plain to rare, because OldArtifact.GetLevel takes the maximum. BASIC has
/// to remain the first, with the value 0, since that is what an artifact without effects falls back
/// to.
/// </summary>
public enum OldArtifactLevel { BASIC, COMMON, UNCOMMON, RARE, EPIC, LEGENDARY, MYTHICAL }

/// <summary>An effect that artifacts had in the first versions of the game. They were rolled from a quality, of which 10,000 gave the most.</summary>
/// <param name="type">Saves hold one more.</param>
/// <param name="reqMinQuality">From so much quality on it could be found.</param>
/// <param name="chanceWeight">How often, compared to others.</param>
/// <param name="amountAllowed">The most that all artifacts together could give; 0 without a limit.</param>
public sealed record OldArtifactKind(int type, string key, ArtifactEffectCategory category, OldArtifactLevel level, double reqMinQuality, float chanceWeight,
    double amountMin, double amountMax,
    double amountAllowed, OldArtifactKind.Number number, Func<double, string> GetAmountString, Action<UniversalTotalBonus, double> apply)
{
    /// <summary>How exactly an amount is kept.</summary>
    public enum Number { WHOLE, TENTHS, SINGLE, DOUBLE }

    /// <summary>
    /// The quality at which a kind without qualityPerAmount reaches its amountMax.
    /// OldArtifact.GetRerollCost also bends here: up to it the cost is half the quality, so 10,000
    /// cost 5,000, while 20,000 cost 5,000 + 5,000 * 2.2² = 29,200.
    /// </summary>
    public const double OLDER_ARTIFACT_MAX = 10_000;

    /// <summary>
    /// The first number must match the type of its row in the table below. This effect is either
    /// there or not, so its amount is 1 and its quality a flat 1,000; by the general formula an
    /// amount of 1 out of 2 would be worth 5,000.
    /// </summary>
    const int QUICK_WAVE_AFTER_BOSS = 34, QUICK_WAVE_QUALITY = 1000;

    /// <summary>Quality that one more of the amount takes; 0 if the greatest amount decides.</summary>
    double qualityPerAmount { get; init; }

    /// <summary>
    /// Names the effect only. The amount is written separately by GetAmountString, and the key has
    /// to exist among the texts, as in "ARTIFACT_EFFECT_GOLD_BOSS".
    /// </summary>
    public string GetString() => LM.Get("ARTIFACT_EFFECT_" + key);
    /// <summary>
    /// Ask this before GetAmountAllowed, which returns 0 both for a kind without a limit and for
    /// one whose limit is used up.
    /// </summary>
    public bool IsLimited => amountAllowed > 0;

    /// <summary>
    /// The order of the cases matters: Plain kinds have an infinite amountMax, so the last formula
    /// would make them worth 0, and they must be caught by qualityPerAmount first. DAMAGE takes 40
    /// per unit, so an amount of 2 is worth 80; CRIT_CHANCE_HERO has an amountMax of 1, so 0.4 is
    /// worth 4,000. Nothing is capped, and an amount above amountMax gives more than 10,000.
    /// </summary>
    public double GetQuality(double amount) =>
        type == QUICK_WAVE_AFTER_BOSS ? QUICK_WAVE_QUALITY : qualityPerAmount > 0 ? qualityPerAmount * amount : amount / amountMax * OLDER_ARTIFACT_MAX;

    /// <summary>What so much quality gives.</summary>
    public double GetAmount(double quality) =>
        type == QUICK_WAVE_AFTER_BOSS ? 1 : qualityPerAmount > 0 ? VM.RoundNumber(quality / qualityPerAmount, 10)
            : Keep(amountMax * (quality / OLDER_ARTIFACT_MAX) is var amount && number == WHOLE ? amount : VM.RoundNumber(amount, number == TENTHS ? 10 : 1000));

    /// <summary>What is left of the limit beside other artifacts.</summary>
    public double GetAmountAllowed(IEnumerable<OldArtifact> otherArtifacts) =>
        IsLimited ? amountAllowed - otherArtifacts.SelectMany(static artifact => artifact.effects).Where(effect => effect.type == type)
            .Sum(static effect => effect.amount) : 0;

    /// <summary>An amount as this kind holds it, wherever it comes from.</summary>
    internal double Keep(double amount) => number switch
    {
        WHOLE => Math.Truncate(amount),
        DOUBLE => amount,
        _ => (float)amount,
    };

    // ---------------------------------------------------------------- all kinds

    public static readonly IReadOnlyList<OldArtifactKind> all =
    [
        new(0, "BOSS_TIME", UTILITY, UNCOMMON, 25, 30, 10, 180, 90, TENTHS, Time, (b, v) => b.bossTimeAdd += (float)v),
        new(1, "CHEST_CHANCE", GOLD, EPIC, 75, 20, 0.05, 18, 4, SINGLE, More, (b, v) => b.chestChanceFactor += (float)v),
        new(2, "COST_HERO_UPGRADE", HERO, EPIC, 50, 20, 0.01, 4, 0.9, DOUBLE, Less, (b, v) => b.costHeroUpgradeFactor -= v),
        new(3, "COST_TOTEM_UPGRADE", RING, RARE, 50, 20, 0.01, 4, 0.9, DOUBLE, Less, (b, v) => b.costTotemUpgradeFactor -= v),
        new(4, "CRIT_CHANCE_HERO", HERO, UNCOMMON, 50, 25, 0.01, 1, 0.4, SINGLE, More, (b, v) => b.critChanceHeroAdd += (float)v),
        new(5, "CRIT_CHANCE_TOTEM", RING, UNCOMMON, 50, 25, 0.01, 1, 0.4, SINGLE, More, (b, v) => b.critChanceTotemAdd += (float)v),
        new(6, "CRIT_FACTOR_HERO", HERO, UNCOMMON, 15, 50, 0.2, 10, 6, DOUBLE, More, (b, v) => b.critFactorHeroAdd += v),
        new(7, "CRIT_FACTOR_TOTEM", RING, UNCOMMON, 25, 50, 0.2, 10, 6, DOUBLE, More, (b, v) => b.critFactorTotemAdd += v),
        Plain(8, "DAMAGE", ENERGY, -1, 100, 40, (b, v) => b.damageFactor += v),
        Plain(9, "DAMAGE_HERO", HERO, 1, 30, 25, (b, v) => b.damageHeroFactor += v),
        new(10, "DAMAGE_HERO_SKILL", HERO, RARE, 25, 20, 0.1, 15, 3, DOUBLE, More, (b, v) => b.damageHeroSkillFactor += v),
        Plain(11, "DAMAGE_TOTEM", RING, 1, 30, 25, (b, v) => b.damageTotemFactor += v),
        new(12, "DRONE_SPAWN_RATE", UTILITY, EPIC, 150, 30, 0.1, 5, 2, SINGLE, More, (b, v) => b.dragonSpawnRateFactor += (float)v),
        new(13, "EPIC_BOSS_DROP_MYTHSTONE", ENERGY, EPIC, 80, 25, 1, 100, 300, WHOLE, Count, (b, v) => b.epicBossDropMythstonesAdd += (int)v),
        new(14, "FREE_PACK_COOLDOWN", UTILITY, LEGENDARY, 300, 10, 0.05, 1.5, 0.75, SINGLE, Less, (b, v) => b.freePackCooldownFactor -= (float)v),
        Plain(15, "GOLD", GOLD, 1, 100, 40, (b, v) => b.goldFactor += v),
        new(16, "GOLD_BOSS", GOLD, UNCOMMON, 15, 25, 0.15, 15, 5, DOUBLE, More, (b, v) => b.goldBossFactor += v),
        new(17, "GOLD_CHEST", GOLD, UNCOMMON, 15, 20, 0.25, 25, 5, DOUBLE, More, (b, v) => b.goldChestFactor += v),
        new(18, "GOLD_MULT_TEN_CHANCE", GOLD, LEGENDARY, 200, 10, 0.01, 1, 1, SINGLE, More, (b, v) => b.goldMultTenChanceAdd += (float)v),
        new(19, "GOLD_OFFLINE", GOLD, RARE, 25, 20, 0.2, 8, 8, DOUBLE, More, (b, v) => b.goldOfflineFactor += v) { qualityPerAmount = 250 },
        new(20, "HEALTH_BOSS", HEALTH, UNCOMMON, 100, 20, 0.01, 1.2, 0.9, DOUBLE, Less, (b, v) => b.healthBossFactor -= v),
        Plain(21, "HEALTH_HERO", HEALTH, 5, 55, 15, (b, v) => b.healthHeroFactor += v),
        new(22, "HERO_LEVEL_REQ_FOR_SKILL", ENERGY, LEGENDARY, 300, 15, 1, 14, 8, WHOLE, Fewer, (b, v) => b.heroLevelRequiredForSkillDecrease += (int)v),
        new(23, "REVIVE_TIME", HEALTH, RARE, 120, 30, 0.03, 2, 0.65, SINGLE, Less, (b, v) => b.reviveTimeFactor -= (float)v),
        new(24, "ULTI_COOLDOWN", ENERGY, LEGENDARY, 100, 20, 0.01, 1, 0.5, SINGLE, Less, (b, v) => b.ultiCoolDownMaxFactor -= (float)v),
        new(25, "WAVE_SKIP_CHANCE", UTILITY, LEGENDARY, 120, 15, 0.02, 1.5, 0.95, SINGLE, More, (b, v) => b.waveSkipChanceAdd += (float)v),
        new(26, "PRESTIGE_MYTH", GOLD, EPIC, 200, 25, 0.01, 6, 15, SINGLE, More, (b, v) => b.prestigeMythFactor += v),
        new(27, "AUTO_TAP_TIME", UTILITY, UNCOMMON, 100, 25, 15, 2000, 1000, TENTHS, Time, (b, v) => b.autoTapDurationAdd += (float)v),
        new(28, "AUTO_TAP_COUNT", UTILITY, UNCOMMON, 500, 20, 2, 12, 6, WHOLE, Count, (b, v) => b.autoTapCountAdd += (int)v),
        new(29, "GOLD_BAG_COUNT", UTILITY, RARE, 40, 20, 1, 25, 8, WHOLE, Count, (b, v) => b.goldBagCountAdd += (int)v),
        new(30, "TIME_WARP_COUNT", UTILITY, RARE, 300, 20, 1, 12, 6, WHOLE, Count, (b, v) => b.timeWarpCountAdd += (int)v),
        new(31, "GOLD_BAG_VALUE", UTILITY, EPIC, 15, 20, 0.2, 15, 3, SINGLE, More, (b, v) => b.goldBagValueFactor += (float)v),
        new(32, "TIME_WARP_SPEED", UTILITY, LEGENDARY, 600, 20, 0.25, 5, 2, SINGLE, More, (b, v) => b.timeWarpSpeedFactor += (float)v),
        new(33, "TIME_WARP_DURATION", UTILITY, LEGENDARY, 300, 20, 10, 900, 300, SINGLE, Time, (b, v) => b.timeWarpDurationAdd += (float)v),
        new(34, "QUICK_WAVE_AFTER_BOSS", UTILITY, LEGENDARY, 500, 20, 1, 2, 1, SINGLE, Nothing, (b, v) => b.afterBossDurationFactor -= (float)v),
        new(38, "FAST_SPAWN", UTILITY, RARE, 50, 50, 10, 100, 900, WHOLE, Stage, (b, v) => b.fastEnemySpawnBelow += (int)v),
        new(41, "HEALTH_ENEMY", HEALTH, UNCOMMON, 1000, 20, 0.01, 0.25, 0.9, DOUBLE, Less, (b, v) => b.healthEnemyFactor -= v),
        new(42, "DAMAGE_ENEMY", HEALTH, EPIC, 2500, 10, 0.01, 0.3, 0.9, DOUBLE, Less, (b, v) => b.damageEnemyFactor -= v),
        new(43, "DAMAGE_BOSS", HEALTH, EPIC, 2500, 10, 0.01, 0.45, 0.9, DOUBLE, Less, (b, v) => b.damageBossFactor -= v),
        new(54, "DAMAGE_HERO_NONSKILL", HERO, EPIC, 10000, 20, 0.1, 15, 5, DOUBLE, More, (b, v) => b.damageHeroNonSkillFactor += v),
        new(58, "SHIELD_COUNT", UTILITY, RARE, 20000, 20, 1, 4, 3, WHOLE, Count, (b, v) => b.shieldCountAdd += (int)v),
        new(59, "SHIELD_DURATION", UTILITY, UNCOMMON, 20000, 25, 10, 130, 120, TENTHS, Time, (b, v) => b.shieldDurationAdd += (float)v),
        new(60, "HORSESHOE_COUNT", UTILITY, RARE, 40000, 20, 1, 7, 6, WHOLE, Count, (b, v) => b.horseshoeCountAdd += (int)v),
        new(61, "HORSESHOE_DURATION", UTILITY, UNCOMMON, 40000, 25, 15, 650, 600, TENTHS, Time, (b, v) => b.horseshoeDurationAdd += (float)v),
        new(62, "HORSESHOE_VALUE", UTILITY, LEGENDARY, 40000, 20, 0.25, 2.1, 4, SINGLE, More, (b, v) => b.horseshoeValueFactor += (float)v),
        new(63, "DESTRUCTION_COUNT", UTILITY, RARE, 90000, 20, 1, 5, 4, WHOLE, Count, (b, v) => b.destructionCountAdd += (int)v),
    ];

    /// <summary>
    /// Must stand below the table, as static fields are initialized in the order of the text and
    /// the table would still be null otherwise. Two rows with the same type make ToDictionary
    /// throw, and then the whole record can't be used. The types have gaps, such as 35 to 37, so a
    /// row's position can't replace this lookup.
    /// </summary>
    static readonly Dictionary<int, OldArtifactKind> byType = all.ToDictionary(static kind => kind.type);

    /// <returns>Null for mythical ones.</returns>
    public static OldArtifactKind? Find(int type) => byType.GetValueOrDefault(type);

    /// <summary>Nothing rare, but without a limit.</summary>
    static OldArtifactKind Plain(int type, string key, ArtifactEffectCategory category, double reqMinQuality, float chanceWeight, double qualityPerAmount,
        Action<UniversalTotalBonus, double> apply) =>
        new(type, key, category, BASIC, reqMinQuality, chanceWeight, -1, double.PositiveInfinity, 0, DOUBLE, More,
            apply) { qualityPerAmount = qualityPerAmount };

    /// <summary>
    /// For amounts that are added as whole numbers: 3 becomes "+3", with the digits written by the
    /// game's culture and not the system's.
    /// </summary>
    static string Count(double amount) => "+" + amount.ToString(LM.culture);
    /// <summary>
    /// The amount itself is positive, since the row's action adds it to a decrease; the minus is
    /// only for the reader, so 8 becomes "-8".
    /// </summary>
    static string Fewer(double amount) => "-" + amount.ToString(LM.culture);
    /// <summary>
    /// For shares that are added to a factor or a chance. The plus is put in front here, so it
    /// would be wrong for a negative amount.
    /// </summary>
    static string More(double amount) => "+" + GameMath.GetPercentString(amount, true);
    /// <summary>
    /// Rows with this text subtract their positive amount from a factor. It is negated before
    /// formatting, so the sign comes from the number and no prefix is added.
    /// </summary>
    static string Less(double amount) => GameMath.GetPercentString(-amount, true);
    /// <summary>
    /// For rows whose amount is added to a duration.
    /// </summary>
    static string Time(double amount) => "+" + GameMath.GetTimeLessDetailedString(amount, false);
    /// <summary>
    /// The amount goes into a whole translated sentence, so its place in it is up to the text.
    /// </summary>
    static string Stage(double amount) => LM.Get("ARTIFACT_EFFECT_FAST_SPAWN_STAGE", amount);
    /// <summary>
    /// For the effect that is either there or not: GetAmount gives it 1, which would tell the
    /// player nothing.
    /// </summary>
    static string Nothing(double amount) => "";
}
