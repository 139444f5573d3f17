/*
 * Turns a hero's skill levels into playable data: timed events for the castable skills, ready-made
 * buffs for the passive ones. For a castable skill, SetLevel fills SkillActiveData with durations,
 * a cooldown and events, and a running Skill applies those events as its time passes. A passive
 * skill answers CreateBuff with a buff holding the numbers of that level. The level formulas feed
 * both the effect and GetDescArgs, so the text follows the effect, but the per-level steps in the
 * text are typed separately and must be kept equal to the slopes. Levels count from 0.
 */
namespace Vandrel.Simulation;

/// <summary>Rages: slow, heavy blows with another weapon.</summary>
public sealed class SkillDataBaseAnger : SkillActiveDataBase
{
    const float COOLDOWN = 140, DUR_START = 1.3333334f, DURATION = 12;

    public SkillDataBaseAnger() : base("ANGER", 0, 4)
    {
        // The base class has already set its default curtain times when this body runs, so these
        // lines replace four of them; the fade-in keeps 0.1 to 0.3.
        timeFadeOutStart = durStayInFrontCurtain = DUR_START;
        timeFadeOutEnd = durNonslowable = DUR_START + 0.2f;
    }

    /// <summary>
    /// Level 0 gives 2 and level 3 gives 5. The same number goes to the buff as damageFactor and to
    /// the description.
    /// </summary>
    static double GetBonus(int level) => 2 + level;

    /// <summary>
    /// The cast has dur 0, so Skill.HasEnded turns true after the first Update that moves time
    /// above 0. That Update applies due events before anyone can see the end, and from then on the
    /// buff carries the rage for DURATION seconds, not the cast.
    /// </summary>
    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        (data.dur, data.durInvulnurability, data.cooldownMax) = (0, 5, COOLDOWN);
        var weapon = new WeaponWood
        {
            id = WeaponIds.BELLYLARF_ULTI, damageType = DamageType.SKILL,
            soundsAttack = [new TimedSound(0.2580645f, new SoundVariedSimple("thourUltiAttacks", 1))],
        };
        // The second argument is the same 0.2580645 as the time of the attack sound above;
        // changing one alone pulls the two apart.
        weapon.SetTiming(1.0333333f, 0.2580645f, 0.01f);
        // Events are applied in list order, so the counter of the buff made by the
        // ANGER_MANAGEMENT passive is zeroed before the new rage begins. Inside the rage buff, the
        // change back to the old weapon is timed at DURATION, the same value as the buff's dur;
        // keep them together.
        data.events =
        [
            new SkillEventZeroBuffGenericCounter { buffType = typeof(BuffDataAngerManagement) },
            new SkillEventBuffSelf
            {
                buff = new BuffDataAnger
                {
                    id = BuffIds.Anger, dur = DURATION, damageFactor = GetBonus(level), attackSpeedFactor = 0.5f,
                    events =
                    [
                        new BuffEventChangeWeaponToTemp { durChange = DUR_START, weapon = weapon },
                        new BuffEventChangeWeaponToOrig { time = DURATION, durChange = 0.43333334f },
                    ],
                },
            },
        ];
    }

    /// <summary>
    /// Both sounds carry the caster's id, the same id by which the inherited StopSound cancels.
    /// </summary>
    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        AddSoundEvent(world, by, new SoundSimple("thourUlti", 1));
        AddSoundVoEvent(world, by, "voThourUlti");
    }

    protected override float GetCooldown(int level, SkillActiveData? data) => COOLDOWN;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetBonus(level), 1), Seconds(DURATION)];
}

/// <summary>Draws the enemies' attacks behind a shield.</summary>
public sealed class SkillDataBaseTaunt() : SkillActiveDataBase("TAUNT", 1, 6)
{
    /// <summary>
    /// The values without LEVEL in their names hold at level 0. At level 3 the taunt lasts 20 + 5 *
    /// 3 = 35 seconds and the shield ratio is 0.4 + 0.1 * 3 = 0.7.
    /// </summary>
    const float COOLDOWN = 90, DUR = 1.5f, TAUNT_DURATION = 20, TAUNT_DURATION_LEVEL = 5, SHIELD_DURATION = 1000;
    const double SHIELD_AMOUNT_INITIAL = 0.4, SHIELD_AMOUNT_LEVEL = 0.1;

    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        (data.dur, data.cooldownMax) = (DUR, COOLDOWN);
        data.events =
        [
            new SkillEventBuffSelf
            {
                // Due exactly at the end of the cast. It still fires, because Skill.Update applies
                // events up to and including the current time before HasEnded is asked again; a
                // cast broken off earlier gives neither taunt nor shield.
                time = DUR,
                buff = new BuffDataTaunt
                {
                    id = BuffIds.Taunt0, dur = TAUNT_DURATION + TAUNT_DURATION_LEVEL * level, isStackable = true, visuals = BuffData.VISUAL_BIT_OFFSET_SHIELD,
                    tauntAdd = BuffDataTaunt.TauntAgroThourPassive,
                    events = [new BuffEventShieldSelf { ratio = SHIELD_AMOUNT_INITIAL + SHIELD_AMOUNT_LEVEL * level, dur = SHIELD_DURATION }],
                },
            },
        ];
    }

    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        AddSoundEvent(world, by, new SoundOfSet("thourAutoSkills", 0, 1, 0.4f));
        AddSoundEvent(world, by, new SoundOfSet("thourAutoSkills", 0, 1, 0.8f));
        AddSoundVoEvent(world, by, "voThourSkillAuto1");
    }

    protected override float GetCooldown(int level, SkillActiveData? data) => COOLDOWN;
    /// <summary>
    /// Repeats the two expressions from SetLevel, so a change to either formula has to be made in
    /// both places.
    /// </summary>
    protected override DescArg[] GetDescArgs(int level, SkillData? data) =>
    [
        Percent(SHIELD_AMOUNT_INITIAL + SHIELD_AMOUNT_LEVEL * level, SHIELD_AMOUNT_LEVEL),
        Seconds(TAUNT_DURATION + TAUNT_DURATION_LEVEL * level, TAUNT_DURATION_LEVEL),
    ];
}

/// <summary>Eats: heals, and strikes the next blow with full force.</summary>
public sealed class SkillDataBaseLunchTime() : SkillActiveDataBase("LUNCH_TIME", 1, 4)
{
    const float COOLDOWN = 150, DUR = 1.4f, DURATION = 5;
    /// <summary>
    /// HEALTH_REGEN is a rate: over the 5 seconds of DURATION it comes to 0.1 * 5 = 0.5, and that
    /// total is what the description shows.
    /// </summary>
    const double HEALTH_REGEN = 0.1, INITIAL_DAMAGE_ADD = 5, LEVEL_DAMAGE_ADD = 2.5;

    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        data.dur = DUR;
        // Sum is 0 without the enhancer, leaving 150. With FRESH_MEAT at level 2 it is 30, so the
        // cooldown becomes 120.
        data.cooldownMax = COOLDOWN - (float)Sum<SkillEnhancerBaseFreshMeat>(enhancers, static (enhancer, at) => enhancer.GetRed(at));
        // Both buffs arrive when the cast is complete. The healing one runs out by time, while the
        // damage one has a practically endless dur, which leaves lifeCounter = 1 as its limit.
        data.events =
        [
            new SkillEventBuffSelf
            {
                time = DUR,
                buff = new BuffDataHealthRegen { id = BuffIds.HealthRegen2, isStackable = true, dur = DURATION, healthRegenAdd = HEALTH_REGEN,
                    visuals = BuffData.VISUAL_BIT_OFFSET_HEALTH_REGEN },
            },
            new SkillEventBuffSelf
            {
                time = DUR,
                buff = new BuffDataDamageCounted { id = BuffIds.DamageCounted2, dur = float.MaxValue, lifeCounter = 1,
                    damageAdd = INITIAL_DAMAGE_ADD + LEVEL_DAMAGE_ADD * level },
            },
        ];
    }

    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        AddSoundEvent(world, by, new SoundOfSet("thourAutoSkills", 1, 1, 0.3f));
        AddSoundVoEvent(world, by, "voThourSkillAuto2");
    }

    /// <summary>
    /// Reads back the cooldown that SetLevel has already shortened, so the text includes the
    /// enhancer; without data it falls back to the full 150.
    /// </summary>
    protected override float GetCooldown(int level, SkillActiveData? data) => data?.cooldownMax ?? COOLDOWN;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) =>
        [Percent(HEALTH_REGEN * DURATION), Percent(INITIAL_DAMAGE_ADD + LEVEL_DAMAGE_ADD * level, LEVEL_DAMAGE_ADD)];
}

/// <summary>
/// Has no effect by itself: SkillDataBaseLunchTime.SetLevel finds it by type and subtracts GetRed
/// from the cooldown. A new enhancer level therefore counts only once that SetLevel runs again.
/// </summary>
public sealed class SkillEnhancerBaseFreshMeat() : SkillEnhancerBase("FRESH_MEAT", 7, 9)
{
    public float GetRed(int level) => 10 + 10 * level;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Name("LUNCH_TIME"), Seconds(GetRed(level), 10)];
}

/// <summary>Some hits stun and hurt more.</summary>
public sealed class SkillDataBaseBash() : SkillPassiveDataBase("BASH", 3, 9)
{
    const float DURATION = 3;

    static float GetChance(int level) => 0.06f + 0.01f * level;
    /// <summary>
    /// The part above a normal hit. CreateBuff adds 1 to make a factor, while the text shows the
    /// bare extra: level 1 gives 1.0 here and a damageFactor of 2.0.
    /// </summary>
    static double GetExtra(int level) => 0.75 + 0.25 * level;

    public override BuffData CreateBuff(int level) => new BuffDataBash
    {
        id = BuffIds.Bash, chance = GetChance(level), damageFactor = 1 + GetExtra(level),
        effect = new BuffDataStun { id = BuffIds.Stun6, dur = DURATION, visuals = BuffData.VISUAL_BIT_OFFSET_STUN },
    };

    protected override DescArg[] GetDescArgs(int level, SkillData? data) =>
        [Percent(GetChance(level), 0.01), Percent(GetExtra(level), 0.25), Seconds(DURATION)];
}

/// <summary>Every hit taken makes his next upgrade cheaper.</summary>
public sealed class SkillDataBaseResilience() : SkillPassiveDataBase("RESILIENCE", 6, 4)
{
    /// <summary>
    /// Together with GetMax this sets how many hits fill the cap: at level 1 each hit counts 0.002
    /// and the cap is 0.26, which is 130 hits' worth.
    /// </summary>
    static double GetReduction(int level) => 0.001 + 0.001 * level;
    static double GetMax(int level) => 0.23 + 0.03 * level;
    public override BuffData CreateBuff(int level) =>
        new BuffDataResilience { id = BuffIds.Resilience, costDecPerHit = GetReduction(level), costDecMax = GetMax(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetReduction(level), 0.001), Percent(GetMax(level), 0.03)];
}

/// <summary>Every enemy he fells prolongs the rage.</summary>
public sealed class SkillDataBaseAngerManagement() : SkillPassiveDataBase("ANGER_MANAGEMENT", 9, 2)
{
    static float GetIncrease(int level) => 1 + 0.5f * level;
    /// <summary>
    /// Stays fifteen times GetIncrease at each level, for example 2 and 30 at level 2, so a higher
    /// level lengthens the rage without changing how many steps reach the cap.
    /// </summary>
    static float GetMax(int level) => 15 + 7.5f * level;
    public override BuffData CreateBuff(int level) =>
        new BuffDataAngerManagement { id = BuffIds.AngerManagement, durInc = GetIncrease(level), durMax = GetMax(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) =>
        [Name("ANGER"), ExactSeconds(GetIncrease(level), 0.5f), ExactSeconds(GetMax(level), 7.5f)];
}

/// <summary>Every hit he takes brings a fallen friend back sooner.</summary>
public sealed class SkillDataBaseBigGuy() : SkillPassiveDataBase("BIG_GUY", 11, 9)
{
    static float GetReduction(int level) => 0.3f + 0.3f * level;
    public override BuffData CreateBuff(int level) => new BuffDataBigGuy { id = BuffIds.BigGuy, reviveDecPerHit = GetReduction(level) };
    /// <summary>
    /// The step text is put together by hand in milliseconds, so its 0.3 must follow the slope in
    /// GetReduction.
    /// </summary>
    protected override DescArg[] GetDescArgs(int level, SkillData? data) =>
        [ExactSeconds(GetReduction(level)) with { step = $" +({GameMath.GetTimeInMilliSecondsString(0.3f)})" }];
}

public sealed class SkillDataBaseFullStomach() : SkillPassiveDataBase("FULL_STOMACH", 3, 6)
{
    /// <summary>
    /// The same at each level, which is why the description gives it no step.
    /// </summary>
    const double MIN_HEALTH_RATIO = 0.8;

    static double GetBonus(int level) => 0.33 + 0.11 * level;
    public override BuffData CreateBuff(int level) =>
        new BuffDataFullStomach { id = BuffIds.FullStomach, minHealthRatio = MIN_HEALTH_RATIO, damageAdd = GetBonus(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetBonus(level), 0.11), Percent(MIN_HEALTH_RATIO)];
}

public sealed class SkillDataBaseToughness() : SkillPassiveDataBase("TOUGHNESS", 5, 14)
{
    /// <summary>
    /// CreateBuff turns this into a factor by taking it from 1: at level 4 the reduction is 0.40
    /// and damageTakenFactor is 0.60.
    /// </summary>
    static double GetReduction(int level) => 0.32 + 0.02 * level;
    /// <summary>
    /// Reaches 0.72 + 0.02 * 14 = 1.00 at level 14, the maxLevel given above; a higher maxLevel
    /// would take the ratio past 1.
    /// </summary>
    static double GetRatio(int level) => 0.72 + 0.02 * level;
    public override BuffData CreateBuff(int level) =>
        new BuffDataToughness { id = BuffIds.Toughness, healthRatioReqMax = GetRatio(level), damageTakenFactor = 1 - GetReduction(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetReduction(level), 0.02), Percent(GetRatio(level), 0.02)];
}

public sealed class SkillDataBaseRegeneration() : SkillPassiveDataBase("REGENERATION", 10, 9)
{
    static double GetRegen(int level) => 0.001 + 0.001 * level;
    static double GetHealth(int level) => 0.37 + 0.07 * level;
    public override BuffData CreateBuff(int level) =>
        new BuffDataMaxHealthAndRegen { id = BuffIds.MaxHealthAndRegen, healthRegenAdd = GetRegen(level), healthBonus = GetHealth(level) };
    /// <summary>
    /// The health bonus comes first and the regeneration second, the reverse of their order in
    /// CreateBuff.
    /// </summary>
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetHealth(level), 0.07), Percent(GetRegen(level), 0.001)];
}
