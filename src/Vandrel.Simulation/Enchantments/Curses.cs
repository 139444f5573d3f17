/*
 * Holds the table of curses and turns a row of it into a working buff and into the texts a player
 * reads. A CurseEffectData wraps one CurseDataBase and adds the player's level; Apply makes a buff
 * with the row's create function and hands it to the rift. The numbers in the texts come from the
 * row's value function, which maps a level counted from 0 to a strength. Ids are keys in the save
 * and the row order steers seeded draws, so neither can change freely.
 */
namespace Vandrel.Simulation;

/// <param name="keyWord">Of its name and description in the texts.</param>
/// <param name="condition">What lifts it.</param>
/// <param name="threshold">How much of it. Below 1 it is a share of a hero's health.</param>
/// <param name="weight">In the draw of new curses.</param>
/// <param name="value">What it does to the heroes, by its level.</param>
public sealed record CurseDataBase(int id, string keyWord, string condition, float threshold, float weight, Func<CurseBuff> create, Func<int, double> value)
{
    /// <summary>Of the value.</summary>
    public CharmUnit unit { get; init; } = CharmUnit.PERCENT;

    /// <summary>A time that its description also says.</summary>
    public float seconds { get; init; }

    /// <summary>Never rises, never goes.</summary>
    public bool isPermanent => threshold == 0;

    /// <summary>
    /// The level goes in unclamped. At -1 Compound gives 0 but Linear(2, 0.5) gives 1.5, so
    /// CurseEffectData raises the level to 0 before asking.
    /// </summary>
    public string GetValueText(int level) => new CharmValue(unit, value(level)).GetPlainText();
    /// <summary>
    /// A threshold of 0.6 is a share and gets the percent unit; 75 is a count and stays plain.
    /// Exactly 1 is a count too, as in the single hero death of REFLECT_DAMAGE.
    /// </summary>
    public string GetThresholdText() => new CharmValue(threshold < 1 ? CharmUnit.PERCENT : CharmUnit.PLAIN, threshold).GetPlainText();
}

/// <summary>A curse that may lie on rifts.</summary>
public sealed class CurseEffectData : EnchantmentEffectData, IProvideWeight
{
    /// <summary>
    /// The key word has to match the text keys: MISS leads to CURSE_MISS_NAME here and to
    /// CURSE_MISS_DESC in GetDesc.
    /// </summary>
    public CurseEffectData(CurseDataBase baseData) => (BaseData, nameKey, isNew) = (baseData, $"CURSE_{baseData.keyWord}_NAME", true);

    public CurseDataBase BaseData { get; }
    public override int id => BaseData.id;
    public override string nameKey { get; }
    public float GetWeight() => BaseData.weight;

    public override void Apply(ChallengeRift rift)
    {
        // Each call makes a new buff, because progress and state belong to one stay in one rift.
        var buff = BaseData.create();
        buff.enchantmentData = this;
        // A curse at level -1 still joins the rift, but asleep. A permanent one keeps the state
        // that create gave it, since it has no progress that could wake it later.
        if (level < 0 && !BaseData.isPermanent) buff.state = EnchantmentBuffState.INACTIVE;
        rift.AddCurseBuff(buff);
    }

    /// <summary>
    /// A curse at -1 is described with the numbers of level 0, so Compound(0.12) reads as 12
    /// percent and not as 0.
    /// </summary>
    public override string GetDesc() => GetDesc(Math.Max(level, 0));

    /// <summary>
    /// Both arguments are passed for every curse; the time is 0 where the row sets no seconds.
    /// </summary>
    public string GetDesc(int level) =>
        LM.GetFormat($"CURSE_{BaseData.keyWord}_DESC", VM.cds(BaseData.GetValueText(level)), VM.cds(GameMath.GetTimeInMilliSecondsString(BaseData.seconds)));

    public override string? GetConditionDescFormat() => BaseData.isPermanent ? null : LM.Get("CURSE_CONDITION_DESCRIPTION");
    public override string GetConditionDescription() => LM.Get("CHARM_CONDITION_" + BaseData.condition, VM.cas(BaseData.GetThresholdText()));
    public string GetConditionDescriptionNoColor() => LM.Get("CHARM_CONDITION_" + BaseData.condition, BaseData.GetThresholdText());
}

/// <summary>The keys of curses in the save.</summary>
public static class CurseIds
{
    /// <summary>Lower ids are charms.</summary>
    public const int MinCurseId = 1000;

    /// <summary>
    /// Changing a number would tie a saved curse to another row or to none.
    /// </summary>
    public const int
        CDReduction = 1000, DealDamage = 1001, TimeSlow = 1002, CharmProgress = 1003, ReflectDamage = 1004, Miss = 1005, UpgradeCost = 1006, HeroDamage = 1007,
        StunHero = 1008, AntiRegeneration = 1009, HeavyLimbs = 1010, UncannyRegeneration = 1011, PartingShot = 1012, DelayedCharms = 1013,
        HauntingVisage = 1014,
        MoltenGold = 1015, DezZeal = 1016, DampenedWill = 1017, IncantationInversion = 1018, GhostlyHeroes = 1019;

    /// <summary>Each level takes its part of what the levels before have left.</summary>
    static Func<int, double> Compound(double perLevel, double most = 1) => level => Math.Min(1 - Math.Pow(1 - perLevel, level + 1), most);
    /// <summary>
    /// Grows by the same step each level up to the cap: Linear(0.3, 0.1, 0.95) gives 0.3 at level
    /// 0, 0.9 at level 6 and 0.95 from level 7 on. Compound(0.12) slows down instead: 0.12, then 1
    /// - 0.88 * 0.88 = 0.2256.
    /// </summary>
    static Func<int, double> Linear(double start, double perLevel, double most = double.MaxValue) => level => Math.Min(start + perLevel * level, most);

    /// <summary>By their ids. Seeded draws depend on the order.</summary>
    internal static readonly CurseDataBase[] all =
    [
        new(CDReduction, "CD_REDUCTION", "HERO_ATTACKS", 75, 1, () => new CurseBuffCDReduction(), Compound(0.12)),
        new(DealDamage, "DEAL_DAMAGE", "KILL_ENEMIES", 7, 0.8f, () => new CurseBuffDealDamage(), Compound(0.15)),
        new(TimeSlow, "TIME_SLOW", "HERO_CRIT_HITS", 15, 0.3f, () => new CurseBuffTimeSlow(), Compound(0.08, 0.95)),
        new(CharmProgress, "CHARM_PROGRESS", "COLLECT_GOLD_PIECES", 50, 1, () => new CurseBuffCharmProgress(), Compound(0.06)) { seconds = 4 },
        new(ReflectDamage, "REFLECT_DAMAGE", "HERO_DEATHS", 1, 1.2f, () => new CurseBuffReflectDamage(), Compound(0.25)),
        new(Miss, "MISS", "ABILITIES_CAST", 3, 1, () => new CurseBuffMiss(), Compound(0.1, 0.95)),
        new(UpgradeCost, "UPGRADE_COST", "ENEMY_ATTACKS", 50, 1, () => new CurseBuffUpgradeCost(), level => Math.Pow(1.25, level + 1) - 1),
        new(HeroDamage, "HERO_DAMAGE", "HERO_HEALTH_RESTORED", 0.6f, 1, () => new CurseBuffHeroDamage(), Compound(0.12, 0.95)),
        new(StunHero, "STUN_HERO", "STUN_ENEMIES", 3, 1.1f, () => new CurseBuffStunHero(), Linear(2, 0.5)) { unit = CharmUnit.SECONDS },
        new(AntiRegeneration, "ANTI_REGENERATION", "ACTIVATE_OTHER_CHARMS", 6, 1, () => new CurseBuffAntiRegeneration(), Compound(0.01)),
        new(HeavyLimbs, "HEAVY_LIMBS", "PASS_WAVES", 5, 1.1f, () => new CurseBuffAttackSpeedReduction(), Linear(0.3, 0.1, 0.95)),
        new(UncannyRegeneration, "UNCANNY_REGENERATION", "COLLECT_GOLD_PIECES", 50, 1.1f, () => new CurseBuffEnemyHealingPerSecond(), Linear(0.01, 0.01)),
        new(PartingShot, "PARTING_SHOT", "DODGE_ATTACKS", 4, 1.1f, () => new CurseBuffDealDamageOnAnyDeath(), Linear(0.01, 0.01)),
        new(DelayedCharms, "DELAYED_CHARMS", "HERO_HEALTH_RESTORED", 0.15f, 1.1f, () => new CurseBuffCharmSelectionTimer(), Linear(0.1, 0.1, 1)),
        new(HauntingVisage, "HAUNTING_VISAGE", "KILL_ENEMIES", 15, 1.1f, () => new CurseBuffSilenceHeroPeriodically(),
            Linear(10, 1)) { unit = CharmUnit.SECONDS, seconds = 3 },
        new(MoltenGold, "MOLTEN_GOLD", "ACTIVATE_OTHER_CHARMS", 4, 1.1f, () => new CurseBuffDealTeamDamageOnGoldCollected(), Linear(0.01, 0.01)),
        new(DezZeal, "DEZ_ZEAL", "ABILITIES_CAST", 3, 1.1f, () => new CurseBuffEnemyAttackSpeedIncrement(), Linear(0.5, 0.5)),
        new(DampenedWill, "DAMPENED_WILL", "ACTIVATE_OTHER_CHARMS", 3, 1.1f, () => new CurseBuffDeathTimer(), Linear(0.15, 0.15)),
        new(IncantationInversion, "INCANTATION_INVERSION", "ENEMY_ATTACKS", 50, 1.1f, () => new CurseBuffDealTeamDamageOnAbilityCasted(), Linear(1, 1)),
        new(GhostlyHeroes, "GHOSTLY_HEROES", "PERMANENT", 0, 0.3f, () => new CurseBuffGhostlyHeroes(), _ => 0),
    ];
}
