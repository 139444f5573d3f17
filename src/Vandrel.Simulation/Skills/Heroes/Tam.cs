/*
 * Holds the skills of a hero who weakens enemies and works closely with his crows. Three active
 * skills set fixed fade times in their constructors and write their buffs, at set moments of the
 * cast, in SetLevel. An enhancer adds a damage event to the crows, but other crow-related skills
 * are ordinary passives with buffs of their own, tied to the crows in the texts by the key
 * CROW_ATTACK. Some of these buffs take their numbers through constructors, where the order of
 * arguments matters.
 */
namespace Vandrel.Simulation;

/// <summary>A roar that stuns the enemies and drives the team on.</summary>
public sealed class SkillDataBaseRoar : SkillActiveDataBase
{
    /// <summary>
    /// TIME is a quarter of the 2.5 s cast, 0.625 s, the moment when the roar takes effect on
    /// friend and foe alike.
    /// </summary>
    const float DMG_FACTOR_BASE = 0.4f, DMG_FACTOR_LEVEL = 0.2f, DUR_START = 2.5f, DUR_BASE = 12, DUR_LEVEL = 1, COOLDOWN = 360, STUN_DURATION = 5,
        TIME = DUR_START / 4;

    /// <summary>
    /// The fade times do not depend on the level, so they are set once here and not in SetLevel.
    /// </summary>
    public SkillDataBaseRoar() : base("ROAR", 0, 8) => (timeFadeOutStart, timeFadeOutEnd) = (1, 1.2f);

    static float GetDur(int level) => DUR_BASE + DUR_LEVEL * level;
    /// <summary>
    /// The bonus alone, 0.4 at level 0 and 0.6 at level 1. The description shows it like this,
    /// while SetLevel adds 1 for the multiplier.
    /// </summary>
    static float GetDamageFactor(int level) => DMG_FACTOR_BASE + DMG_FACTOR_LEVEL * level;

    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        (data.dur, data.cooldownMax) = (DUR_START, COOLDOWN);
        // One buff object serves both the allies' event and the hero's own, so a change to it
        // reaches the whole team.
        var roar = new BuffDataRoar { id = BuffIds.Roar, dur = GetDur(level), heroDamageFactor = 1 + GetDamageFactor(level),
            visuals = BuffData.VISUAL_BIT_OFFSET_DAMAGE_ADD };
        // The stun has the same 5 s at every level; levels only make the team's buff stronger and
        // longer.
        data.events =
        [
            new SkillEventBuffAllAllies { time = TIME, buff = roar },
            new SkillEventBuffSelf { time = TIME, buff = roar },
            new SkillEventBuffAllOpponents { time = TIME,
                buff = new BuffDataStun { id = BuffIds.Stun4, dur = STUN_DURATION, visuals = BuffData.VISUAL_BIT_OFFSET_STUN } },
        ];
    }

    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        AddSoundVoEvent(world, by, "voTamUlti");
        AddSoundEvent(world, by, new SoundSimple("tamUlti", 1));
    }

    protected override float GetCooldown(int level, SkillActiveData? data) => COOLDOWN;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) =>
        [ExactSeconds(STUN_DURATION), Percent(GetDamageFactor(level), DMG_FACTOR_LEVEL), ExactSeconds(GetDur(level), DUR_LEVEL)];
}

/// <summary>Lights up the enemies, so that every blow finds its mark.</summary>
public sealed class SkillDataBaseFlare : SkillActiveDataBase
{
    /// <summary>
    /// DUR_START is the length of the cast, while DUR_BASE and DUR_LEVEL give the length of the
    /// buff.
    /// </summary>
    const float DMG_TAKEN_FACTOR_BASE = 0.3f, DMG_TAKEN_FACTOR_LEVEL = 0.05f, DUR_START = 4, DUR_BASE = 8, DUR_LEVEL = 2, COOLDOWN = 150;

    public SkillDataBaseFlare() : base("FLARE", 1, 6) => (timeFadeOutStart, timeFadeOutEnd) = (1, 1.2f);

    /// <summary>
    /// 8 s at level 0, 10 s at level 1.
    /// </summary>
    static float GetDur(int level) => DUR_BASE + DUR_LEVEL * level;
    static float GetDamageFactor(int level) => DMG_TAKEN_FACTOR_BASE + DMG_TAKEN_FACTOR_LEVEL * level;

    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        (data.dur, data.cooldownMax) = (DUR_START, COOLDOWN);
        // The hero carries the long buff, and inside it is the short one for the enemies, lasting
        // just 1 s. So the weakness hangs on the hero's buff and fades soon after it. The enemies'
        // factor is 1 plus the bonus, 1.3 at level 0.
        data.events =
        [
            new SkillEventVisualEffect { time = DUR_START, visualEffect = new VisualEffect(VisualEffect.Type.TAM_FLARE, GetDur(level) + DUR_START) },
            new SkillEventBuffSelf
            {
                time = 1.2f,
                buff = new BuffDataFlare
                {
                    id = BuffIds.Flare, dur = GetDur(level),
                    defenseDebuff = new BuffDataDefense { id = BuffIds.Defense2, dur = 1, damageTakenFactor = 1 + GetDamageFactor(level),
                        visuals = BuffData.VISUAL_BIT_OFFSET_DEFENSELESS },
                },
            },
        ];
    }

    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        AddSoundVoEvent(world, by, "voTamFlare");
        // Comes 0.55 s into the cast, well before the buff starts at 1.2 s.
        AddSoundEvent(world, by, new SoundDelayed(0.55f, "tamFlare", 1));
    }

    protected override float GetCooldown(int level, SkillActiveData? data) => COOLDOWN;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) =>
        [Percent(GetDamageFactor(level), DMG_TAKEN_FACTOR_LEVEL), ExactSeconds(GetDur(level), DUR_LEVEL)];
}

/// <summary>Crows blind the enemies.</summary>
public sealed class SkillDataBaseCrowAttack : SkillActiveDataBase
{
    /// <summary>
    /// The moment of the effect is a ratio of the animation, so it moves along when ANIM_DUR is
    /// changed.
    /// </summary>
    const float MISS_CHANCE_BASE = 0.6f, MISS_CHANCE_LEVEL = 0.03f, ANIM_DUR = 3.2f, SKILL_EVENT_TIME_RATIO = 0.4f, BLIND_DUR_BASE = 6,
        BLIND_DUR_LEVEL = 1, COOLDOWN = 150;

    public SkillDataBaseCrowAttack() : base("CROW_ATTACK", 1, 7) => (timeFadeOutStart, timeFadeOutEnd) = (1, 1.2f);

    static float GetBlindDur(int level) => BLIND_DUR_BASE + BLIND_DUR_LEVEL * level;
    /// <summary>
    /// Added to the chance to miss: 0.6, 0.63, 0.66 at levels 0, 1, 2.
    /// </summary>
    static float GetMissChance(int level) => MISS_CHANCE_BASE + MISS_CHANCE_LEVEL * level;

    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        (data.dur, data.cooldownMax) = (ANIM_DUR, COOLDOWN);
        // 3.2 * 0.4 = 1.28 s, shared by the blindness and the enhancer's damage.
        var time = ANIM_DUR * SKILL_EVENT_TIME_RATIO;
        data.events =
        [
            new SkillEventBuffAllOpponents
            {
                time = time,
                buff = new BuffDataMissChanceAdd { id = BuffIds.MissChanceAdd, dur = GetBlindDur(level), missChanceAdd = GetMissChance(level),
                    visuals = BuffData.VISUAL_BIT_OFFSET_MISS },
            },
        ];
        var damage = Sum<SkillEnhancerBaseDeathFromAbove>(enhancers, static (enhancer, at) => enhancer.GetDamage(at));
        // Without the enhancer the sum is 0 and no damage event is added. With it, a plain buff on
        // the hero carries the damage to the enemies, because the blinding buff has no part for
        // it.
        if (damage > 0)
            data.events.Add(new SkillEventBuffSelf { time = time,
                buff = new BuffData { events = [new BuffEventDamageAll { damageInDps = damage, damageType = DamageType.SKILL }] } });
    }

    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        AddSoundVoEvent(world, by, "voTamCrowAttack");
        AddSoundEvent(world, by, new SoundSimple("tamCrowAttack", 1));
    }

    protected override float GetCooldown(int level, SkillActiveData? data) => COOLDOWN;
    /// <summary>
    /// The enhancer's damage is left out here; the enhancer has its own text.
    /// </summary>
    protected override DescArg[] GetDescArgs(int level, SkillData? data) =>
        [Percent(GetMissChance(level), MISS_CHANCE_LEVEL), ExactSeconds(GetBlindDur(level), BLIND_DUR_LEVEL)];
}

public sealed class SkillEnhancerBaseDeathFromAbove() : SkillEnhancerBase("DEATH_FROM_ABOVE", 9, 9)
{
    /// <summary>
    /// 9 at level 0, 12 at level 1, in multiples of damage per second as the event's field expects.
    /// </summary>
    public double GetDamage(int level) => 9 + 3 * level;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Name("CROW_ATTACK"), Percent(GetDamage(level), 3)];
}

/// <summary>Sending the crows brings the next roar nearer.</summary>
public sealed class SkillEnhancerBaseInstincts() : SkillPassiveDataBase("INSTINCTS", 6, 4)
{
    static float GetReduction(int level) => 8 + 3 * level;
    /// <summary>
    /// Named like an enhancer, but it is a passive with its own buff, so no SetLevel sums it. It
    /// takes 8 s off at level 0 and 11 s at level 1.
    /// </summary>
    public override BuffData CreateBuff(int level) => new BuffDataInstincts { id = BuffIds.Instincts, cooldownReductionAmount = GetReduction(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Name("CROW_ATTACK"), Name("ROAR"), ExactSeconds(GetReduction(level), 3)];
}

/// <summary>Some hits mark their target; the ring strikes it harder.</summary>
public sealed class SkillDataBaseMark() : SkillPassiveDataBase("MARK", 4, 8)
{
    static float GetChance(int level) => 0.14f + 0.02f * level;
    static double GetDamageBonus(int level) => 0.9 + 0.2 * level;
    /// <summary>
    /// The constructor takes the chance first and then the damage factor, 1 plus the bonus: 0.14
    /// and 1.9 at level 0.
    /// </summary>
    public override BuffData CreateBuff(int level) => new BuffDataMark(GetChance(level), 1 + GetDamageBonus(level)) { id = BuffIds.Mark };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetChance(level), 0.02), Percent(GetDamageBonus(level), 0.2)];
}

public sealed class SkillDataBasePreparation() : SkillPassiveDataBase("PREPERATION", 7, 4)
{
    static float GetDuration(int level) => 6 + level;
    /// <summary>
    /// The part of the damage that is spared, in spite of the name, and so the number the
    /// description shows.
    /// </summary>
    static double GetDamageTakenFactor(int level) => 0.2 + 0.05 * level;
    /// <summary>
    /// Turns the spared part into a factor by taking it from 1: 0.8 at level 0, 0.75 at level 1.
    /// </summary>
    public override BuffData CreateBuff(int level) => new BuffDataPreparation(GetDuration(level), 1 - GetDamageTakenFactor(level)) { id = BuffIds.Preparation };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [ExactSeconds(GetDuration(level), 1), Percent(GetDamageTakenFactor(level), 0.05)];
}

public sealed class SkillDataBaseBandage() : SkillPassiveDataBase("BANDAGE", 8, 10)
{
    /// <summary>
    /// Falls with the level, 70, 66, 62, so the healing comes more often while each one also grows.
    /// </summary>
    static float GetHealPeriod(int level) => 70 - 4 * level;
    static double GetHealRatio(int level) => 0.3 + 0.03 * level;
    public override BuffData CreateBuff(int level) => new BuffDataBandage(GetHealPeriod(level), GetHealRatio(level)) { id = BuffIds.Bandage0 };
    /// <summary>
    /// The step of the period is negative because the value shrinks with each level.
    /// </summary>
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [ExactSeconds(GetHealPeriod(level), -4), Percent(GetHealRatio(level), 0.03)];
}

/// <summary>Plays dead before it is too late.</summary>
public sealed class SkillDataBaseFeignDeath() : SkillPassiveDataBase("FEIGN_DEATH", 13, 9)
{
    const double HEALTH_RATIO_BASE = 0.2;

    /// <summary>
    /// Grows by 1 s per level while the period shrinks by 5 s: 11 of 125 at level 0, 16 of 100 at
    /// level 5. The two would meet at level 19, at 30 s.
    /// </summary>
    static float GetImmunityTime(int level) => 11 + level;
    static float GetImmunityPeriod(int level) => 125 - 5 * level;
    /// <summary>
    /// Three plain numbers in a fixed order: health limit, immunity time, period. Swapping the last
    /// two would still compile.
    /// </summary>
    public override BuffData CreateBuff(int level) =>
        new BuffDataFeignDeath(HEALTH_RATIO_BASE, GetImmunityTime(level), GetImmunityPeriod(level)) { id = BuffIds.FeignDeath };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) =>
        [Percent(HEALTH_RATIO_BASE), ExactSeconds(GetImmunityTime(level), 1), ExactSeconds(GetImmunityPeriod(level), -5)];
}

public sealed class SkillDataBaseFrenzy() : SkillPassiveDataBase("FRENZY", 3, 4)
{
    /// <summary>
    /// Half as fast again at level 0, and twice the speed at level 2, where the bonus is 1.0.
    /// </summary>
    static float GetAttackSpeedAdd(int level) => 0.5f + 0.25f * level;
    static float GetDuration(int level) => 10 + level;
    public override BuffData CreateBuff(int level) => new BuffDataFrenzy(GetAttackSpeedAdd(level), GetDuration(level)) { id = BuffIds.Frenzy };
    /// <summary>
    /// The crows are named first because the text ties the frenzy to them; the key has to match
    /// that skill's constructor.
    /// </summary>
    protected override DescArg[] GetDescArgs(int level, SkillData? data) =>
        [Name("CROW_ATTACK"), Percent(GetAttackSpeedAdd(level), 0.25), ExactSeconds(GetDuration(level), 1)];
}

public sealed class SkillDataBaseCallOfWild() : SkillPassiveDataBase("CALL_OF_WILD", 11, 9)
{
    /// <summary>
    /// Equal constant and step make it 0.1 * (level + 1): 0.1 s, 0.2 s, 0.3 s.
    /// </summary>
    static float GetDuration(int level) => 0.1f + 0.1f * level;
    public override BuffData CreateBuff(int level) => new BuffDataCallOfWild(GetDuration(level)) { id = BuffIds.CallOfWild };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Name("CROW_ATTACK"), ExactSeconds(GetDuration(level), 0.1f)];
}
