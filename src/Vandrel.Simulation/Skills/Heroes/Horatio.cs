/*
 * Turns a skill level into the timed events, buffs, cooldowns and description numbers of one
 * hero's skills. Active skills fill a SkillActiveData in SetLevel and queue their sounds in
 * PlaySound; passive skills build one buff in CreateBuff instead. The enhancer does nothing by
 * itself here: the twirl's SetLevel pulls its number out of the enhancers list. GetDescArgs uses
 * the same level formulas for the text, and the twirl also counts the pulses stored in data, so
 * SetLevel must have run before the text can show extra ones.
 */
namespace Vandrel.Simulation;

/// <summary>Spins through all enemies; every pulse hits them all.</summary>
public sealed class SkillDataBaseDeadlyTwirl() : SkillActiveDataBase("DEADLY_TWIRL", 0, 5)
{
    /// <summary>
    /// DUR_START, the spins and DUR_END follow one another and together make up the skill's length.
    /// DUR_ATTACK_ANIM is the length of one spin, not of one pulse.
    /// </summary>
    const float COOLDOWN = 160, DUR_START = 3.1f, DUR_ATTACK_ANIM = 0.8f, DUR_END = 0.53333336f;
    const double DAMAGE_IN_DPS = 4, UPGRADE_DPS = 1;
    const int NUM_ATTACKS = 8, ATTACKS_PER_SPIN = 4;

    /// <summary>
    /// Works from the pulse count outward: the count gives whole spins, the spins give the length,
    /// and the length places the pulses. With no enhancer, 8 pulses need 2 spins, so spinTime is
    /// 1.6 and dur about 5.23.
    /// </summary>
    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        var count = NUM_ATTACKS + (int)Sum<SkillEnhancerBaseEverlastingSpin>(enhancers, static (enhancer, at) => enhancer.GetCount(at));
        // Rounds up so that a partly filled spin still gets its full time. Everlasting Spin at
        // level 1 adds 3 pulses, and 11 pulses give (11 + 3) / 4 = 3 spins; plain integer division
        // would squeeze them into 2.
        var spins = (count + ATTACKS_PER_SPIN - 1) / ATTACKS_PER_SPIN;
        var spinTime = DUR_ATTACK_ANIM * spins;
        data.dur = DUR_START + spinTime + DUR_END;
        data.durInvulnurability = 5;
        data.cooldownMax = COOLDOWN;
        (timeFadeOutStart, timeFadeOutEnd) = (3, 3.2f);
        // These two belong to the skill object and not to data, so they hold the values of the
        // latest SetLevel call. They need data.dur to be set first, because the enhancer can
        // lengthen it.
        durStayInFrontCurtain = durNonslowable = data.dur;

        List<BuffEvent> pulses = [];
        // Spreads the pulses evenly over spinTime, the last one a step before its end: 8 pulses in
        // 1.6 come 0.2 apart, from 3.1 to 4.5. The cast to float matters, as i / count in integers
        // would be 0 throughout and put every pulse at DUR_START.
        for (var i = 0; i < count; i++)
            pulses.Add(new BuffEventDamageAll { time = DUR_START + spinTime * ((float)i / count), damageInDps = DAMAGE_IN_DPS + UPGRADE_DPS * level,
                damageType = DamageType.SKILL });
        // One buff as long as the skill carries all the pulses. The event sets no time of its own,
        // which is why DUR_START is already counted in the time of each pulse.
        data.events = [new SkillEventBuffSelf { buff = new BuffData { dur = data.dur, events = pulses } }];
        data.animEvents = [];
        // A spin opens with an event of value 1; the event of value 2 comes where the last spin
        // ends, DUR_END before the skill is over.
        for (var i = 0; i < spins; i++) data.animEvents.Add(new SkillAnimEvent(DUR_START + DUR_ATTACK_ANIM * i, 1));
        data.animEvents.Add(new SkillAnimEvent(DUR_START + spinTime, 2));
    }

    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        AddSoundEvent(world, by, new SoundHoratioUlti(data, 1));
        AddSoundVoEvent(world, by, "voHoratioUlti");
    }

    protected override float GetCooldown(int level, SkillActiveData? data) => COOLDOWN;
    /// <summary>
    /// The pulse count is read back from data, so it includes the enhancer. The pattern matches
    /// only a list of exactly one SkillEventBuffSelf; with null data, or if SetLevel ever added a
    /// second event, the text falls back to 8.
    /// </summary>
    protected override DescArg[] GetDescArgs(int level, SkillData? data) =>
    [
        Number(data is SkillActiveData { events: [SkillEventBuffSelf { buff.events.Count: var count }] } ? count : NUM_ATTACKS),
        RoundPercent(DAMAGE_IN_DPS + UPGRADE_DPS * level, UPGRADE_DPS),
    ];
}

/// <summary>
/// Takes effect only through Deadly Twirl, which looks for this type in its enhancers list; the
/// name key below merely serves the text.
/// </summary>
public sealed class SkillEnhancerBaseEverlastingSpin() : SkillEnhancerBase("EVERLAST", 9, 6)
{
    public int GetCount(int level) => 2 + level;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Name("DEADLY_TWIRL"), Number(GetCount(level), 1)];
}

/// <summary>His next hits are much stronger.</summary>
public sealed class SkillDataBaseHeHasThePower() : SkillActiveDataBase("I_HAVE_THE_POWER", 1, 2)
{
    const float COOLDOWN = 150, DUR = 2.4f;
    const double DMG_INITIAL = 3, DMG_LEVEL = 1;
    const int NUM_TIMES = 5, NUM_TIMES_ADD = 2;

    /// <summary>
    /// The buff has no time limit, so lifeCounter is what bounds it: 5 + 2 * level, which is 7 at
    /// level 1, with damageAdd at 3 + 1 = 4.
    /// </summary>
    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        (data.dur, data.cooldownMax) = (DUR, COOLDOWN);
        data.events =
        [
            new SkillEventBuffSelf
            {
                time = DUR / 2,
                buff = new BuffDataDamageCounted
                {
                    id = BuffIds.DamageCounted1, dur = float.PositiveInfinity, lifeCounter = NUM_TIMES + NUM_TIMES_ADD * level,
                    damageAdd = DMG_INITIAL + DMG_LEVEL * level,
                    visuals = BuffData.VISUAL_BIT_OFFSET_DAMAGE_ADD,
                },
            },
        ];
    }

    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        AddSoundEvent(world, by, new SoundSimple("horatioHasThePower", 1));
        AddSoundVoEvent(world, by, "voHoratioSkillAuto2");
    }

    protected override float GetCooldown(int level, SkillActiveData? data) => COOLDOWN;
    /// <summary>
    /// The second argument of each call is the gain per level, taken from the same constants as
    /// SetLevel so that text and effect change together.
    /// </summary>
    protected override DescArg[] GetDescArgs(int level, SkillData? data) =>
        [Percent(DMG_INITIAL + DMG_LEVEL * level, DMG_LEVEL), Number(NUM_TIMES + NUM_TIMES_ADD * level, NUM_TIMES_ADD)];
}

/// <summary>Drives the sword into the ground; a wave of mud hits and stuns everybody.</summary>
public sealed class SkillDataBaseReversedExcalibur() : SkillActiveDataBase("REVERSED_EXCALIBUR", 1, 6)
{
    const float COOLDOWN = 90, DUR = 2.5f;
    const double INITIAL_DAMAGE_BONUS = 4, LEVEL_DAMAGE_BONUS = 2;
    const int INITIAL_STUN_DURATION = 2, LEVEL_STUN_DURATION = 1;

    /// <summary>
    /// The mud starts at 2.5 * 0.66 = 1.65 and flies for 0.32, so it arrives at about 1.97, before
    /// the skill ends at 2.5. Level 1 gives damage of 4 + 2 = 6 and a stun of 2 + 1 = 3.
    /// </summary>
    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        (data.dur, data.cooldownMax) = (DUR, COOLDOWN);
        data.events =
        [
            new SkillEventProjectile
            {
                time = DUR * 0.66f, projectileType = Projectile.Type.REVERSED_EXCALIBUR_MUD, targetType = Projectile.TargetType.ALL_ENEMIES, durFly = 0.32f,
                path = new ProjectilePathLinear(), canCrit = true, damageType = DamageType.SKILL, damageInDps = INITIAL_DAMAGE_BONUS
                    + LEVEL_DAMAGE_BONUS * level,
                visualEffect = new VisualEffect(VisualEffect.Type.REVERSED_EXCALIBUR_MUD, 0.5f),
                buffs = [new BuffDataStun { id = BuffIds.Stun1, visuals = BuffData.VISUAL_BIT_OFFSET_STUN,
                    dur = INITIAL_STUN_DURATION + LEVEL_STUN_DURATION * level }],
            },
        ];
    }

    /// <summary>
    /// The delays are plain numbers, not derived from DUR. The rock sound at 1.8 falls within the
    /// mud's flight, 1.65 to 1.97, and would drift from it if DUR or the launch time changed.
    /// </summary>
    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        AddSoundEvent(world, by, new SoundSimple("horatioReverseExcaliburTakeGround", 1));
        AddSoundEvent(world, by, new SoundDelayed(0.5f, "horatioReverseExcaliburInsertSword", 1));
        AddSoundEvent(world, by, new SoundDelayed(1.8f, "horatioReverseExcaliburThrowRock", 1));
        AddSoundVoEvent(world, by, "voHoratioSkillAuto1");
    }

    protected override float GetCooldown(int level, SkillActiveData? data) => COOLDOWN;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) =>
    [
        Percent(INITIAL_DAMAGE_BONUS + LEVEL_DAMAGE_BONUS * level, LEVEL_DAMAGE_BONUS),
        ExactSeconds(INITIAL_STUN_DURATION + LEVEL_STUN_DURATION * level, LEVEL_STUN_DURATION),
    ];
}

/// <summary>
/// Level 1 gives a dodge chance of 0.06 + 0.03 = 0.09. The step 0.03 stands both in GetChance and
/// in GetDescArgs, so a change to one needs the other.
/// </summary>
public sealed class SkillDataBaseDodge() : SkillPassiveDataBase("DODGE", 3, 6)
{
    static float GetChance(int level) => 0.06f + 0.03f * level;
    public override BuffData CreateBuff(int level) => new BuffDataDodge { id = BuffIds.Dodge0, dodgeChanceAdd = GetChance(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetChance(level), 0.03)];
}

/// <summary>The ring gains from his strength.</summary>
public sealed class SkillDataBaseSonOfForest() : SkillPassiveDataBase("FOREST_SON", 5, 16)
{
    /// <summary>
    /// A fraction that the text shows as a percentage: 0.18 + 0.02 = 0.20 at level 1. The step is
    /// written out again in GetDescArgs.
    /// </summary>
    static double GetBonus(int level) => 0.18 + 0.02 * level;
    public override BuffData CreateBuff(int level) => new BuffDataDamageTotem { id = BuffIds.DamageTotemInSelfDps0, damageAdd = GetBonus(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetBonus(level), 0.02)];
}

/// <summary>Every dodge brings "He has the power" nearer.</summary>
public sealed class SkillDataBaseParanoia() : SkillPassiveDataBase("PARANOIA", 8, 6)
{
    /// <summary>
    /// Seconds and not a fraction, as ExactSeconds in the text shows: 7.5 at level 1, 12.5 at level
    /// 3.
    /// </summary>
    static float GetReduction(int level) => 5 + 2.5f * level;
    public override BuffData CreateBuff(int level) => new BuffDataParanoia { id = BuffIds.Paranoia, coolDownDecrease = GetReduction(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Name("I_HAVE_THE_POWER"), ExactSeconds(GetReduction(level), 2.5f)];
}

public sealed class SkillDataBaseLuckyBoy() : SkillPassiveDataBase("LUCKY_BOY", 3, 4)
{
    /// <summary>
    /// Base and step are equal here but separate numbers, giving 0.06 at level 1; only the step is
    /// repeated in GetDescArgs.
    /// </summary>
    static float GetChance(int level) => 0.03f + 0.03f * level;
    public override BuffData CreateBuff(int level) => new BuffDataCritChance { id = BuffIds.CritChance1, critChanceAdd = GetChance(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetChance(level), 0.03)];
}

public sealed class SkillDataBaseSonOfWind() : SkillPassiveDataBase("SON_OF_THE_WIND", 5, 7)
{
    /// <summary>
    /// Gives 0.3 at level 1. The buff made from it gets no dur, unlike the attack speed buffs that
    /// active skills hand out.
    /// </summary>
    static float GetBonus(int level) => 0.2f + 0.1f * level;
    public override BuffData CreateBuff(int level) => new BuffDataAttackSpeed { id = BuffIds.AttackSpeed6, attackSpeedAdd = GetBonus(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetBonus(level), 0.1)];
}

/// <summary>Stronger with every friend who still stands.</summary>
public sealed class SkillDataBaseFriendship() : SkillPassiveDataBase("FRIENDSHIP", 8, 14)
{
    /// <summary>
    /// CreateBuff knows nothing but the level, so any scaling by living friends is left to
    /// BuffDataFriendship; level 1 hands it 0.11.
    /// </summary>
    static double GetBonus(int level) => 0.08 + 0.03 * level;
    public override BuffData CreateBuff(int level) => new BuffDataFriendship { id = BuffIds.Friendship, damageAdd = GetBonus(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetBonus(level), 0.03)];
}

/// <summary>Critical hits leave the enemy open for a while.</summary>
public sealed class SkillDataBaseSharpEdge() : SkillPassiveDataBase("SHARP_EDGE", 11, 9)
{
    const float DURATION = 10;

    static double GetExtra(int level) => 0.14 + 0.04 * level;

    /// <summary>
    /// The outer buff is the passive itself and has no dur; effect is the timed debuff it carries,
    /// under an id of its own. damageTakenFactor is a multiplier, hence the 1: level 1 gives 1 +
    /// 0.18 = 1.18.
    /// </summary>
    public override BuffData CreateBuff(int level) => new BuffDataSharpEdge
    {
        id = BuffIds.SharpEdge,
        effect = new BuffDataDefense { id = BuffIds.Defense1, visuals = BuffData.VISUAL_BIT_OFFSET_DEFENSELESS,
            damageTakenFactor = 1 + GetExtra(level), dur = DURATION },
    };

    /// <summary>
    /// Shows the extra share without the 1, so a factor of 1.18 reads as 18 percent.
    /// </summary>
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetExtra(level), 0.04), Seconds(DURATION)];
}
