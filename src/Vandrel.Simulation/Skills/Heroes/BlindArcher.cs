/*
 * Sets up an archer's three active skills and her passives from formulas over the level. SetLevel
 * fills the data of an active skill with times and events, which put buffs on her or launch a
 * projectile, while a passive answers CreateBuff with one configured buff. Descriptions use the
 * same formulas as the effects. Two skills are tied together: SkillDataBaseSwiftMoves zeroes a
 * counter in BuffDataElegance, the buff that SkillDataBaseElegance creates, so a change to either
 * needs a look at both.
 */
namespace Vandrel.Simulation;

/// <summary>Shoots much faster and harder, and misses more often.</summary>
public sealed class SkillDataBaseTargetPractice() : SkillActiveDataBase("TARGET_PRACTICE", 0, 5)
{
    /// <summary>
    /// Within this class only the description reads it. The buff changes the miss chance by a
    /// relative factor, so the text holds only while this is the chance that the factor acts on.
    /// </summary>
    public const float BASE_MISS_CHANCE = 0.2f;

    const float COOLDOWN = 150, SPEED_INCREASE = 2.5f, MISS_CHANCE_ADD = 0.4f;
    const double DAMAGE_INCREASE = 2.5;

    static float GetDuration(int level) => 8 + 2 * level;

    /// <summary>
    /// With data.dur at 0 the skill takes no time of its own; its effect lives in four buffs that
    /// share one duration, 12 seconds at level 2, and so run side by side.
    /// </summary>
    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        (data.dur, data.durInvulnurability, data.cooldownMax) = (0, 3, COOLDOWN);
        // The temporary weapon brings its own projectile, targeting and sound, but gets no damage
        // value here. The gain in damage and speed comes from the separate buffs below.
        var weapon = new WeaponWoodRandomRanged
        {
            id = WeaponIds.LIA_ULTI, damageType = DamageType.SKILL, projectileType = Projectile.Type.BLIND_ARCHER_ULTI,
            targetType = Projectile.TargetType.SINGLE_ENEMY, durFly = 0.24f,
            projectilePath = new ProjectilePathBomb { heightAddMax = 0.1f },
            soundsAttack = [new TimedSound(0.40625f, new SoundVariedSimple("liaUltiAttacks", 1))],
        };
        weapon.SetTiming(0.6f, 0.2333f, 0);
        var dur = GetDuration(level);
        // The last buff only carries the two weapon changes. The change back is set to the same
        // dur as the other buffs, so she loses the weapon and the bonuses together.
        data.events =
        [
            new SkillEventBuffSelf { buff = new BuffDataAttackSpeed { id = BuffIds.AttackSpeed5, dur = dur, attackSpeedAdd = SPEED_INCREASE } },
            new SkillEventBuffSelf { buff = new BuffDataDamageAdd { id = BuffIds.Damage2, dur = dur, damageAdd = DAMAGE_INCREASE } },
            new SkillEventBuffSelf { buff = new BuffDataMissChanceFactor { id = BuffIds.MissChanceFactor, dur = dur, missChanceFactorAdd = MISS_CHANCE_ADD } },
            new SkillEventBuffSelf
            {
                buff = new BuffData
                {
                    dur = dur, events = [new BuffEventChangeWeaponToTemp { durChange = 1.3667f, weapon = weapon },
                        new BuffEventChangeWeaponToOrig { time = dur, durChange = 0.7f }],
                },
            },
        ];
    }

    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        AddSoundEvent(world, by, new SoundSimple("liaUltiStart", 1));
        AddSoundVoEvent(world, by, "voLiaUlti");
    }

    protected override float GetCooldown(int level, SkillActiveData? data) => COOLDOWN;
    /// <summary>
    /// Shows the miss chance before and during the skill. The 0.4 scales the base instead of adding
    /// 40 points: 0.2 * (1 + 0.4) = 0.28.
    /// </summary>
    protected override DescArg[] GetDescArgs(int level, SkillData? data) =>
        [Percent(BASE_MISS_CHANCE), Percent(BASE_MISS_CHANCE * (1 + MISS_CHANCE_ADD)), Percent(SPEED_INCREASE), Seconds(GetDuration(level), 2)];
}

public sealed class SkillDataBaseSnipe() : SkillActiveDataBase("SNIPE", 1, 8)
{
    /// <summary>
    /// The shot leaves at 2.3667 and flies for 0.32, so it lands at about 2.69. DUR is also the
    /// length of her invulnerability, which therefore covers the hit.
    /// </summary>
    const float COOLDOWN = 80, DUR = 2.9f, SHOT = 2.3667f;

    static double GetDamage(int level) => 6 + 3 * level;

    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        (data.dur, data.durInvulnurability, data.cooldownMax) = (DUR, DUR, COOLDOWN);
        data.events =
        [
            new SkillEventProjectile
            {
                time = SHOT, projectileType = Projectile.Type.BLIND_ARCHER_AUTO, targetType = Projectile.TargetType.SINGLE_ENEMY, durFly = 0.32f,
                path = new ProjectilePathBomb { heightAddMax = 0.15f }, canCrit = true, damageType = DamageType.SKILL, damageInDps = GetDamage(level),
            },
        ];
    }

    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        AddSoundEvent(world, by, new SoundOfSet("liaAutoSkills", 0, 1));
        // SHOT is passed along so that this sound goes with the release of the projectile, not
        // with the start of the skill.
        AddSoundEvent(world, by, new SoundOfSet("liaUltiAttacks", SoundOfSet.ANY, 1, SHOT));
        AddSoundVoEvent(world, by, "voLiaSkillAuto1");
    }

    protected override float GetCooldown(int level, SkillActiveData? data) => COOLDOWN;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetDamage(level), 3)];
}

/// <summary>Dodges nearly everything for a while.</summary>
public sealed class SkillDataBaseSwiftMoves() : SkillActiveDataBase("SWIFT_MOVES", 1, 5)
{
    const float LEVEL_COOLDOWN = 10, DODGE_CHANCE = 0.8f, CRIT_CHANCE = 0.3f;

    static float GetDuration(int level) => 8 + level;

    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        (data.dur, data.cooldownMax) = (1, GetCooldown(level, null));
        var dur = GetDuration(level);
        data.events =
        [
            new SkillEventBuffSelf
            {
                // Equal to data.dur, so the buff begins as the skill ends. Its own event counts
                // from the start of the buff and comes after the base duration, 10 seconds at
                // level 2; zeroing the counter keeps what it gathered out of the next use.
                time = 1,
                buff = new BuffDataSwiftMoves
                {
                    id = BuffIds.SwiftMoves, dur = dur, dodgeChanceAdd = DODGE_CHANCE, critChanceAdd = CRIT_CHANCE,
                    visuals = BuffData.VISUAL_BIT_OFFSET_CRIT_CHANCE | BuffData.VISUAL_BIT_OFFSET_DODGE_CHANCE,
                    events = [new BuffEventZeroBuffGenericCounter { time = dur, buffType = typeof(BuffDataElegance) }],
                },
            },
        ];
    }

    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        AddSoundEvent(world, by, new SoundOfSet("liaAutoSkills", 1, 1));
        AddSoundVoEvent(world, by, "voLiaSkillAuto2");
    }

    /// <summary>
    /// Level 5 gives 100. cooldownStep takes its slope from the same constant, so the two cannot
    /// drift apart.
    /// </summary>
    protected override float GetCooldown(int level, SkillActiveData? data) => 150 - LEVEL_COOLDOWN * level;
    protected override float cooldownStep => LEVEL_COOLDOWN;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(DODGE_CHANCE), Percent(CRIT_CHANCE), Seconds(GetDuration(level), 1)];
}

public sealed class SkillDataBaseFeedPoor() : SkillPassiveDataBase("FEED_THE_POOR", 3, 4)
{
    /// <summary>
    /// The number of hits is the same at each level; only the heal grows, to 0.08 at level 3.
    /// </summary>
    const int CONS_COUNT = 5;

    static double GetHeal(int level) => 0.05 + 0.01 * level;
    public override BuffData CreateBuff(int level) => new BuffDataHealOnConsHit { id = BuffIds.FeedPoor, consCount = CONS_COUNT, healRatio = GetHeal(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Number(CONS_COUNT), Percent(GetHeal(level), 0.01)];
}

public sealed class SkillDataBaseBlindNotDeaf() : SkillPassiveDataBase("NOT_DEAF", 5, 6)
{
    const float DURATION = 6;

    static double GetDamage(int level) => 0.08 + 0.02 * level;
    /// <summary>
    /// Two buffs are nested: the outer one is the passive itself, the inner one the bonus it holds,
    /// with its own id, stacking and life of 6 seconds. Level 3 makes that bonus 0.14.
    /// </summary>
    public override BuffData CreateBuff(int level) =>
        new BuffDataBlindNotDeaf { id = BuffIds.BlindNotDeaf, damageBuff = new BuffDataDamageAdd { id = BuffIds.Damage13, damageAdd = GetDamage(level),
            dur = DURATION, isStackable = true } };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetDamage(level), 0.02), ExactSeconds(DURATION)];
}

public sealed class SkillDataBaseSurvivalist() : SkillPassiveDataBase("SURVIVALIST", 7, 9)
{
    const float MISS_BUFF_DURATION = 4;

    static float GetMissChance(int level) => 0.01f + 0.01f * level;
    static double GetDamageReduction(int level) => 0.15 + 0.05 * level;
    /// <summary>
    /// Both shares rise together, to 0.04 and 0.3 at level 3. The reduction goes in as the share
    /// removed, not the share left.
    /// </summary>
    public override BuffData CreateBuff(int level) =>
        new BuffDataSurvivalist { id = BuffIds.Survivalist, missChance = GetMissChance(level), damageReduction = GetDamageReduction(level),
            addedBuffDur = MISS_BUFF_DURATION };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) =>
        [Percent(GetDamageReduction(level), 0.05), Percent(GetMissChance(level), 0.01), ExactSeconds(MISS_BUFF_DURATION)];
}

public sealed class SkillDataBaseOneShot() : SkillPassiveDataBase("ONE_SHOT", 9, 6)
{
    /// <summary>
    /// Levels lower the requirement, from 12 at level 0 to 6 at level 6, hence the step of -1. The
    /// level has to stay below 12 to keep it positive.
    /// </summary>
    static int GetNum(int level) => 12 - level;
    public override BuffData CreateBuff(int level) => new BuffDataOneShot { id = BuffIds.OneShot, reqNumKill = GetNum(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Number(GetNum(level), -1)];
}

public sealed class SkillDataBaseAccuracy() : SkillPassiveDataBase("ACCURACY", 3, 14)
{
    /// <summary>
    /// Handed over as an addition to a factor, so no 1 is added: level 4 gives 1.
    /// </summary>
    static double GetDamage(int level) => 0.4 + 0.15 * level;
    public override BuffData CreateBuff(int level) => new BuffDataAccuracy { id = BuffIds.Accuracy, damageFactorAdd = GetDamage(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetDamage(level), 0.15)];
}

/// <summary>Every dodge prolongs her swift moves.</summary>
public sealed class SkillDataBaseElegance() : SkillPassiveDataBase("ELEGANCE", 5, 4)
{
    /// <summary>
    /// Seconds gained per dodge, up to GetDurationMax. At level 2 each adds 2 and the limit is 12,
    /// which six dodges fill.
    /// </summary>
    static float GetDurationIncrease(int level) => 1 + 0.5f * level;
    static float GetDurationMax(int level) => 8 + 2 * level;
    public override BuffData CreateBuff(int level) =>
        new BuffDataElegance { id = BuffIds.Elegance, durAdd = GetDurationIncrease(level), durTotMax = GetDurationMax(level) };
    /// <summary>
    /// The key must match the one in the constructor of SkillDataBaseSwiftMoves, the skill that
    /// this text refers to.
    /// </summary>
    protected override DescArg[] GetDescArgs(int level, SkillData? data) =>
        [Name("SWIFT_MOVES"), ExactSeconds(GetDurationIncrease(level), 0.5f), ExactSeconds(GetDurationMax(level), 2)];
}

public sealed class SkillDataBaseTracker() : SkillPassiveDataBase("TRACKER", 7, 6)
{
    static float GetChance(int level) => 0.05f + 0.04f * level;
    public override BuffData CreateBuff(int level) => new BuffDataTracker { id = BuffIds.Tracker, chestChanceAdd = GetChance(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetChance(level), 0.04)];
}

public sealed class SkillDataBaseMultiShot() : SkillPassiveDataBase("MULTI_SHOT", 9, 5)
{
    /// <summary>
    /// A probability, 0.35 at level 5; it reaches 1 at level 18.
    /// </summary>
    static float GetChance(int level) => 0.1f + 0.05f * level;
    public override BuffData CreateBuff(int level) => new BuffDataMultiShot { id = BuffIds.MultiShot, chance = GetChance(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetChance(level), 0.05)];
}
