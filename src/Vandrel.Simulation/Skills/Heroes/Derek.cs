/*
 * Defines one hero's active spells, passives and spell enhancers as data scaled by level. For an
 * active spell, SetLevel turns a level and a list of enhancers into timings, a cooldown and timed
 * events on the SkillActiveData, and PlaySound queues sounds timed to go with them. GetDescArgs
 * reads the damage back out of that data when its shape matches, and otherwise uses the plain
 * level formula. Passives skip this path: CreateBuff builds a new buff from the level alone. The
 * enhancers only supply numbers, which the spells pull in during SetLevel.
 */
namespace Vandrel.Simulation;

/// <summary>Throws his book at everybody. It stuns.</summary>
public sealed class SkillDataBaseLobMagic : SkillActiveDataBase
{
    /// <summary>
    /// Seconds into the cast: the book leaves at THROW 2.53 and flies for FLY 0.32, so it lands at
    /// about 2.85, inside DUR 3.83. PlaySound uses the same constants, so the sounds move along
    /// when one of them changes.
    /// </summary>
    const float COOLDOWN = 210, STUN_DURATION = 5, DUR = 3.8333333f, THROW = 2.5333333f, FLY = 0.32f;

    public SkillDataBaseLobMagic() : base("LOB_THE_MAGIC", 0, 4)
    {
        (timeFadeInStart, timeFadeInEnd) = (0.5f, 0.7f);
        // The curtain stay, the non-slowable time and the start of the fade-out are all tied to
        // the throw, so changing THROW shifts them together.
        timeFadeOutStart = durStayInFrontCurtain = durNonslowable = THROW;
        timeFadeOutEnd = THROW + 0.2f;
    }

    /// <summary>
    /// Level 0 gives 4 and level 3 gives 10. The step of 2 is repeated in GetDescArgs and has to
    /// change with it.
    /// </summary>
    static double GetDamage(int level) => 4 + 2 * level;

    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        (data.dur, data.durInvulnurability, data.cooldownMax) = (DUR, DUR, COOLDOWN);
        // Assigns a fresh list, so calling SetLevel again on the same data replaces the old event
        // instead of adding another. GetDescArgs matches a list of exactly one projectile; a
        // second event here would make the text fall back to the damage without the Tricks bonus.
        data.events =
        [
            new SkillEventProjectile
            {
                time = THROW, projectileType = Projectile.Type.DEREK_BOOK, targetType = Projectile.TargetType.ALL_ENEMIES, durFly = FLY,
                path = new ProjectilePathLinear(),
                canCrit = true, damageType = DamageType.SKILL, damageInTeamDps = GetDamage(level) * SkillEnhancerBaseTricks.GetFactor(enhancers),
                visualEffect = new VisualEffect(VisualEffect.Type.DEREK_BOOK, 0.5f),
                buffs = [new BuffDataStun { id = BuffIds.Stun2, visuals = BuffData.VISUAL_BIT_OFFSET_STUN, dur = STUN_DURATION }],
            },
        ];
    }

    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        AddSoundEvent(world, by, new SoundSimple("derekUlti", 1));
        AddSoundEvent(world, by, new SoundDelayed(THROW, "derekThrowBook", 1));
        // Plays 0.3 s after the book lands: 2.53 + 0.32 + 0.3 is about 3.15 s into the cast.
        AddSoundEvent(world, by, new SoundDelayed(THROW + FLY + 0.3f, "derekBookExplosion", 1));
        AddSoundVoEvent(world, by, "voDerekUlti");
    }

    protected override float GetCooldown(int level, SkillActiveData? data) => COOLDOWN;
    /// <summary>
    /// With null data the plain level value is shown; with data from SetLevel the Tricks factor is
    /// already included.
    /// </summary>
    protected override DescArg[] GetDescArgs(int level, SkillData? data) =>
        [Percent(data is SkillActiveData { events: [SkillEventProjectile book] } ? book.damageInTeamDps : GetDamage(level), 2), Seconds(STUN_DURATION)];
}

/// <summary>Strengthens all three spells.</summary>
public sealed class SkillEnhancerBaseTricks() : SkillEnhancerBase("TRICKS", 3, 9)
{
    public double GetBonus(int level) => 0.12 + 0.06 * level;

    /// <summary>
    /// Multiplier for the damage of the three active spells. It starts at 1, so an empty list, or
    /// one without this enhancer, leaves damage unchanged. Bonuses are added, not multiplied: one
    /// entry at level 3 gives 1 + 0.12 + 0.18 = 1.30.
    /// </summary>
    internal static double GetFactor(List<SkillEnhancer> enhancers)
    {
        var factor = 1.0;
        foreach (var enhancer in enhancers)
            if (enhancer.enhancerBase is SkillEnhancerBaseTricks tricks) factor += tricks.GetBonus(enhancer.level);
        return factor;
    }

    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetBonus(level), 0.06)];
}

/// <summary>A string of wobbling balls, each at one enemy.</summary>
public sealed class SkillDataBaseOutOfControl() : SkillActiveDataBase("OUT_OF_CONTROL", 1, 2)
{
    /// <summary>
    /// A cast is DUR_START, then one DUR_ATTACK slot per ball, then DUR_END. At level 0 that is
    /// 1.33 + 5 × 0.33 + 0.67 = 3.67 s, and each level adds two balls and so 0.67 s.
    /// </summary>
    const float COOLDOWN = 60, DUR_START = 1.3333334f, DUR_ATTACK = 0.33333334f, DUR_END = 0.6666667f;
    /// <summary>
    /// Damage of one ball, the same at each level: levels add balls instead, so the total before
    /// Tricks goes from 5 × 2 = 10 at level 0 to 7 × 2 = 14 at level 1.
    /// </summary>
    const double INITIAL_DAMAGE = 2;

    static int GetCount(int level) => 5 + 2 * level;

    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        var count = GetCount(level);
        (data.dur, data.cooldownMax) = (count * DUR_ATTACK + DUR_START + DUR_END, COOLDOWN);
        (data.events, data.animEvents) = ([], []);
        // Both lists were just emptied, so repeated calls do not pile up balls. A ball and its
        // animation event share one time; with 5 balls the times run 1.33, 1.67, 2.0, 2.33 and
        // 2.67.
        for (var i = 0; i < count; i++)
        {
            var time = DUR_ATTACK * i + DUR_START;
            data.events.Add(new SkillEventProjectile
            {
                time = time, projectileType = Projectile.Type.DEREK_MAGIC_BALL, targetType = Projectile.TargetType.SINGLE_ENEMY, durFly = 0.3f,
                path = new ProjectilePathWiggly(),
                canCrit = true, damageType = DamageType.SKILL, damageInDps = INITIAL_DAMAGE * SkillEnhancerBaseTricks.GetFactor(enhancers),
            });
            data.animEvents.Add(new SkillAnimEvent(time, 1));
        }
        // Ends the series one slot after the last ball, at 3.0 s on level 0, which leaves exactly
        // DUR_END until the cast is over.
        data.animEvents.Add(new SkillAnimEvent(DUR_ATTACK * count + DUR_START, 2));
    }

    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        AddSoundEvent(world, by, new SoundDerekSkillAuto(0, data, 1));
        AddSoundVoEvent(world, by, "voDerekSkillAuto1");
    }

    protected override float GetCooldown(int level, SkillActiveData? data) => COOLDOWN;
    /// <summary>
    /// Reading the first ball is enough, because the loop gives them all the same damage; the
    /// open-ended pattern accepts any count from one up.
    /// </summary>
    protected override DescArg[] GetDescArgs(int level, SkillData? data) =>
        [Number(GetCount(level), 2), Percent(data is SkillActiveData { events: [SkillEventProjectile ball, ..] } ? ball.damageInDps : INITIAL_DAMAGE)];
}

/// <summary>Lightning on everybody, and they take more damage after it.</summary>
public sealed class SkillDataBaseThunderSomething() : SkillActiveDataBase("THUNDER_SOMETHING", 1, 4)
{
    const float COOLDOWN = 180, DUR_TOT = 4.1f, DUR_METEOR = 1.6f, DUR_AMPLIFY = 8, STRIKE = 2.82f;

    static double GetDamage(int level) => 15 + 5 * level;
    /// <summary>
    /// Extra share of damage taken, 0.3 at level 2. SetLevel adds 1 to get the factor 1.3, while
    /// the description shows the bare share.
    /// </summary>
    static double GetExtra(int level) => 0.2f + 0.05f * level;

    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        data.dur = DUR_TOT;
        // Reductions are summed and then taken off once: Rapid Thunder at level 1 gives 0.3, so
        // 180 becomes 126 s. The sum has to stay below 1 for the cooldown to stay above zero.
        data.cooldownMax = (1 - (float)Sum<SkillEnhancerBaseRapidThunder>(enhancers, static (enhancer, at) => enhancer.GetReduction(at))) * COOLDOWN;
        // Damage and curse travel on one self buff that starts at STRIKE. The damage event must
        // stay first in the inner list, because GetDescArgs looks for it there; behind the curse
        // it would not match, and the text would lose the Tricks bonus.
        data.events =
        [
            new SkillEventBuffSelf
            {
                time = STRIKE,
                buff = new BuffData
                {
                    dur = DUR_METEOR,
                    events =
                    [
                        new BuffEventDamageAll { damageInDps = GetDamage(level) * SkillEnhancerBaseTricks.GetFactor(enhancers), damageType = DamageType.SKILL },
                        new BuffEventCurseAll
                        {
                            effect = new BuffDataDefense { id = BuffIds.Defense6, dur = DUR_AMPLIFY, damageTakenFactor = 1 + GetExtra(level),
                                visuals = BuffData.VISUAL_BIT_OFFSET_DEFENSELESS },
                        },
                    ],
                },
            },
        ];
    }

    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        AddSoundEvent(world, by, new SoundDerekSkillAuto(1, data, 1));
        AddSoundEvent(world, by, new SoundDelayed(STRIKE - 0.3f, "derekFireball", 1));
        AddSoundVoEvent(world, by, "voDerekSkillAuto2");
    }

    /// <summary>
    /// Enhancers change this cooldown, so the value stored by SetLevel is returned, and the base
    /// 180 is used only when there is no data.
    /// </summary>
    protected override float GetCooldown(int level, SkillActiveData? data) => data?.cooldownMax ?? COOLDOWN;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) =>
    [
        Percent(data is SkillActiveData { events: [SkillEventBuffSelf { buff.events: [BuffEventDamageAll strike, ..] }] } ? strike.damageInDps
            : GetDamage(level), 5),
        Percent(GetExtra(level), 0.05), ExactSeconds(DUR_AMPLIFY),
    ];
}

/// <summary>
/// Works through the SetLevel of SkillDataBaseThunderSomething, which subtracts GetReduction from
/// the cooldown; damage and curse stay as they are.
/// </summary>
public sealed class SkillEnhancerBaseRapidThunder() : SkillEnhancerBase("RAPID_THUNDER", 11, 4)
{
    public float GetReduction(int level) => 0.2f + 0.1f * level;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Name("THUNDER_SOMETHING"), Percent(GetReduction(level), 0.1)];
}

/// <summary>Sometimes he forgets that he has cast already.</summary>
public sealed class SkillDataBaseForgetful() : SkillPassiveDataBase("FORGETFUL", 6, 8)
{
    static float GetChance(int level) => 0.05f + 0.025f * level;
    /// <summary>
    /// The buff receives the chance only, 0.1 at level 2. The spell it is tied to is named here
    /// just in the description.
    /// </summary>
    public override BuffData CreateBuff(int level) => new BuffDataForgetful { id = BuffIds.Forgetful, chance = GetChance(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetChance(level), 0.025), Name("OUT_OF_CONTROL")];
}

public sealed class SkillDataBaseCraziness() : SkillPassiveDataBase("CRAZINESS", 8, 6)
{
    const float DURATION = 15;

    static float GetChance(int level) => 0.06f + 0.03f * level;

    /// <summary>
    /// Two layers: the outer buff has no duration set, while the inner crit buff lasts 15 s and is
    /// stackable. At level 2 one inner buff adds 0.12 crit chance.
    /// </summary>
    public override BuffData CreateBuff(int level) => new BuffDataCraziness
    {
        id = BuffIds.Craziness, visuals = BuffData.VISUAL_BIT_OFFSET_CRIT_CHANCE,
        effect = new BuffDataCritChance { id = BuffIds.CritChance3, isStackable = true, dur = DURATION, critChanceAdd = GetChance(level) },
    };

    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetChance(level), 0.03), Seconds(DURATION)];
}

public sealed class SkillDataBaseDoubleMissile() : SkillPassiveDataBase("DOUBLE_MISSILE", 10, 6)
{
    /// <summary>
    /// Level 0 gives 0.4, and level 6 reaches 1, a certain hit.
    /// </summary>
    static float GetChance(int level) => 0.4f + 0.1f * level;
    public override BuffData CreateBuff(int level) => new BuffDataDoubleMissile { id = BuffIds.DoubleMissile, chance = GetChance(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetChance(level), 0.1)];
}

public sealed class SkillDataBaseSpiritTalk() : SkillPassiveDataBase("SPIRIT_TALK", 3, 10)
{
    static double GetBonus(int level) => 0.18 + 0.02 * level;
    public override BuffData CreateBuff(int level) => new BuffDataDamageTotem { id = BuffIds.DamageTotemInSelfDps1, damageAdd = GetBonus(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetBonus(level), 0.02)];
}

/// <summary>Hits the unhurt harder.</summary>
public sealed class SkillDataBaseWisdom() : SkillPassiveDataBase("WISDOM", 6, 5)
{
    const double HEALTH_FACTOR = 0.8;

    /// <summary>
    /// Passed to the buff as it is, without adding 1: 0.6 at level 0 and 1.2 at level 2.
    /// </summary>
    static double GetDamageFactor(int level) => 0.6 + 0.3 * level;
    public override BuffData CreateBuff(int level) =>
        new BuffDataDamageUndamaged { id = BuffIds.DamageUndamaged, healthFactor = HEALTH_FACTOR, damageFactor = GetDamageFactor(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetDamageFactor(level), 0.3), Percent(HEALTH_FACTOR)];
}

public sealed class SkillDataBaseElderness() : SkillPassiveDataBase("ELDERNESS", 9, 8)
{
    /// <summary>
    /// A ratio, not a factor: 0.1 at level 0 and 0.3 at level 4.
    /// </summary>
    static double GetReduction(int level) => 0.1 + 0.05 * level;
    public override BuffData CreateBuff(int level) => new BuffDataUpgradeCostReduce { id = BuffIds.UpgradeCostReduce0, reductionRatio = GetReduction(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetReduction(level), 0.05)];
}
