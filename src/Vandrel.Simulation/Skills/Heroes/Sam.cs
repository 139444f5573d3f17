/*
 * Describes the skills of a hero who takes blows and answers them: three active skills that write
 * their events in SetLevel, two enhancers, and passives that each wrap their numbers in a buff.
 * One enhancer strengthens the buff of the big skill, the other shortens the shield's cooldown,
 * which is why that skill reports its cooldown from the data SetLevel has filled. Several passives
 * nest a second, timed buff in the lasting one. Per-level steps in the descriptions are typed
 * again by hand and must follow the formulas.
 */
namespace Vandrel.Simulation;

/// <summary>Can't be hurt, and throws whatever is at hand. The fallen give him strength.</summary>
public sealed class SkillDataBaseRevenge() : SkillActiveDataBase("REVENGE", 0, 3)
{
    /// <summary>
    /// DURATION sets the length of the axe buff, the invulnerability and the weapon change, so the
    /// three stay in step.
    /// </summary>
    const float COOLDOWN = 210, DURATION = 15;

    /// <summary>
    /// Damage as a multiple of the team's damage per second: 2 at level 0, 2.5 at level 1.
    /// </summary>
    static double GetDamage(int level) => 2 + 0.5 * level;

    /// <summary>
    /// The cast has length 0, because the 15 s of the skill live in the two self buffs and not in
    /// the cast.
    /// </summary>
    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        (data.dur, data.cooldownMax) = (0, COOLDOWN);
        // A new weapon is built on each call and used only through the temporary weapon change
        // below. Its damage type is SKILL, so its hits count as skill damage.
        var weapon = new WeaponWoodRandomRanged
        {
            id = WeaponIds.SAM_ULTI, damageType = DamageType.SKILL, projectileType = Projectile.Type.SAM_BOTTLE,
            targetType = Projectile.TargetType.SINGLE_ENEMY, durFly = 0.23f,
            projectilePath = new ProjectilePathBomb { heightAddMax = 0.2f }, impactSound = new SoundVariedSimple("samAttackImpacts", 1),
            soundsAttack = [new TimedSound(0, new SoundVariedSimple("samAttacks", 1))],
        };
        weapon.SetTiming(0.9667f, 0.3f, 0.01f);
        data.events =
        [
            new SkillEventBuffSelf
            {
                // The first inner event swaps the weapon in, the second brings the old one back at
                // the very end of the buff. If DURATION were changed in one place only, the hero
                // would lose the weapon early or the return event would fall outside the buff.
                buff = new BuffDataRainOfAxes
                {
                    id = BuffIds.RainOfAxes, dur = DURATION, damageInTeamDps = GetDamage(level), durChangeWeaponToOrig = 0.75f,
                    damageBonusPerDeadHero = Sum<SkillEnhancerLetThemCome>(enhancers, static (enhancer, at) => enhancer.GetDamageAdd(at)),
                    events = [new BuffEventChangeWeaponToTemp { durChange = 1.3f, weapon = weapon },
                        new BuffEventChangeWeaponToOrig { time = DURATION, durChange = 0.8333f }],
                },
            },
            new SkillEventBuffSelf { buff = new BuffDataInvulnerability { id = BuffIds.Invulnerability1, dur = DURATION,
                visuals = BuffData.VISUAL_BIT_OFFSET_IMMUNITY } },
        ];
    }

    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        AddSoundEvent(world, by, new SoundSimple("samUltiStart", 1));
        AddSoundVoEvent(world, by, "voSamUlti");
    }

    protected override float GetCooldown(int level, SkillActiveData? data) => COOLDOWN;
    /// <summary>
    /// Shows the damage without the bonus for dead heroes, which the enhancer describes itself.
    /// </summary>
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Seconds(DURATION), Percent(GetDamage(level), 0.5)];
}

public sealed class SkillEnhancerLetThemCome() : SkillEnhancerBase("LET_THEM_COME", 13, 8)
{
    /// <summary>
    /// Bonus per dead hero: 0.8, 1.2, 1.6 at levels 0, 1, 2. It goes into the buff when the big
    /// skill's SetLevel runs, so a new enhancer level counts only after that.
    /// </summary>
    public double GetDamageAdd(int level) => 0.8 + 0.4 * level;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Name("REVENGE"), Percent(GetDamageAdd(level), 0.4)];
}

public sealed class SkillDataBaseShieldAll() : SkillActiveDataBase("SHIELDEM_ALL", 1, 9)
{
    const float COOLDOWN = 120, DUR = 1.6f;

    /// <summary>
    /// Shield size as a ratio, 0.2 at level 0 and 0.27 at level 1.
    /// </summary>
    static double GetShield(int level) => 0.2 + 0.07 * level;

    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        data.dur = DUR;
        // Starts from the constant and not from GetCooldown, which returns the already shortened
        // value; otherwise repeated calls would subtract the enhancer again. One enhancer at level
        // 0 gives 120 - 8 = 112.
        data.cooldownMax = COOLDOWN - (float)Sum<SkillEnhancerMasterShielder>(enhancers, static (enhancer, at) => enhancer.GetCD(at));
        // The shield comes halfway through the cast, at 0.8 s. Its duration of 1000 is far longer
        // than the cooldown, so a new one can arrive while the old one still runs.
        data.events = [new SkillEventShieldAll { time = DUR / 2, ratio = GetShield(level), dur = 1000 }];
    }

    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        AddSoundEvent(world, by, new SoundOfSet("samAutoSkills", 0, 1));
        AddSoundVoEvent(world, by, "voSamSkillAuto1");
    }

    /// <summary>
    /// With data the shortened cooldown is shown, without data the plain 120.
    /// </summary>
    protected override float GetCooldown(int level, SkillActiveData? data) => data?.cooldownMax ?? COOLDOWN;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetShield(level), 0.07)];
}

public sealed class SkillEnhancerMasterShielder() : SkillEnhancerBase("MASTER_SHIELDER", 11, 4)
{
    /// <summary>
    /// Seconds taken off the cooldown: 8, 16, 24 at levels 0, 1, 2.
    /// </summary>
    public float GetCD(int level) => 8 + 8 * level;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Name("SHIELDEM_ALL"), Seconds(GetCD(level), 8)];
}

/// <summary>Lands on his belly. Everybody feels it.</summary>
public sealed class SkillDataBaseSlam() : SkillActiveDataBase("SLAM", 1, 5)
{
    const float COOLDOWN = 60, DUR = 1.73f;

    static double GetDamage(int level) => 5 + 2.5 * level;
    /// <summary>
    /// Grows by a full second per level, from 3 s.
    /// </summary>
    static float GetStunDuration(int level) => 3 + level;

    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        (data.dur, data.cooldownMax) = (DUR, COOLDOWN);
        // Damage and stun share the moment DUR / 2, about 0.87 s, when he lands. Move both
        // together, and the delayed sound with them.
        data.events =
        [
            new SkillEventDamageAll { time = DUR / 2, damageInDps = GetDamage(level), canCrit = true, damageType = DamageType.SKILL },
            new SkillEventStunAll { time = DUR / 2,
                buff = new BuffDataStun { id = BuffIds.Stun5, dur = GetStunDuration(level), visuals = BuffData.VISUAL_BIT_OFFSET_STUN } },
        ];
    }

    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        AddSoundEvent(world, by, new SoundOfSet("samAutoSkills", 1, 1));
        // Delayed by the same DUR / 2 as the hit, so the sound falls on the landing.
        AddSoundEvent(world, by, new SoundDelayed(DUR / 2, "samAutoSkillBack", 1));
        AddSoundVoEvent(world, by, "voSamSkillAuto2");
    }

    protected override float GetCooldown(int level, SkillActiveData? data) => COOLDOWN;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetDamage(level), 2.5), ExactSeconds(GetStunDuration(level), 1)];
}

public sealed class SkillDataBaseBlock() : SkillPassiveDataBase("BLOCK", 3, 9)
{
    /// <summary>
    /// Rises slowly from 0.6 and would reach certainty, 1, at level 20.
    /// </summary>
    static float GetChance(int level) => 0.6f + 0.02f * level;
    /// <summary>
    /// The part of the damage a block takes away grows from 0.3 by 0.03, apart from the chance.
    /// </summary>
    static double GetBlockFactor(int level) => 0.3 + 0.03 * level;
    public override BuffData CreateBuff(int level) =>
        new BuffDataBlock { id = BuffIds.Block, chance = GetChance(level), damageBlockFactor = GetBlockFactor(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetChance(level), 0.02), Percent(GetBlockFactor(level), 0.03)];
}

public sealed class SkillDataBaseRepel() : SkillPassiveDataBase("REPEL", 5, 9)
{
    const float DURATION = 7;

    static double GetDamage(int level) => 0.28 + 0.08 * level;

    /// <summary>
    /// The lasting outer buff holds the timed one. The inner factor multiplies, so it is 1 plus the
    /// bonus, 1.28 at level 0, while the description shows only the 0.28. It is stackable, so
    /// several can run within the 7 s.
    /// </summary>
    public override BuffData CreateBuff(int level) => new BuffDataRepel
    {
        id = BuffIds.Repel,
        damageBuff = new BuffDataDamageMul { id = BuffIds.Damage11, isStackable = true, dur = DURATION, damageMul = 1 + GetDamage(level),
            visuals = BuffData.VISUAL_BIT_OFFSET_DAMAGE_ADD },
    };

    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetDamage(level), 0.08), ExactSeconds(DURATION)];
}

public sealed class SkillDataBaseHoldYourGround() : SkillPassiveDataBase("ARROGANT", 9, 7)
{
    /// <summary>
    /// The minimum health for the taunt stays the same at every level.
    /// </summary>
    const double HEALTH_RATIO = 0.3;

    /// <summary>
    /// Taunt doubles from level 0 to level 1: 0.5, then 1.0, then 1.5.
    /// </summary>
    static float GetTaunt(int level) => 0.5f + 0.5f * level;
    public override BuffData CreateBuff(int level) =>
        new BuffDataTauntWhenHealthy { id = BuffIds.TauntWhenHealthy, minHealthRatio = HEALTH_RATIO, tauntAdd = GetTaunt(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetTaunt(level), 0.5), Percent(HEALTH_RATIO)];
}

public sealed class SkillDataBaseManOfHill() : SkillPassiveDataBase("HILL_MAN", 3, 4)
{
    const float DURATION = 20;

    static double GetGoldFactorAdd(int level) => 0.1 + 0.05 * level;
    /// <summary>
    /// The gold bonus is an inner buff of 20 s and may stack. Its id differs from that of the gold
    /// buff in MASTER_THIEF, so the two are told apart.
    /// </summary>
    public override BuffData CreateBuff(int level) =>
        new BuffDataManOfHill { id = BuffIds.ManOfHill, effect = new BuffDataDropGold { id = BuffIds.DropGold0, dur = DURATION, isStackable = true,
            dropGoldFactorAdd = GetGoldFactorAdd(level) } };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetGoldFactorAdd(level), 0.05), ExactSeconds(DURATION)];
}

public sealed class SkillDataBasePunishment() : SkillPassiveDataBase("PUNISHMENT", 5, 8)
{
    const int NUM_HIT_REQ = 3;

    static double GetDamage(int level) => 3 + 0.5 * level;
    /// <summary>
    /// The factor is passed on as it stands, without adding 1: 3 at level 0, 3.5 at level 1, and
    /// the description shows the same number.
    /// </summary>
    public override BuffData CreateBuff(int level) =>
        new BuffDataPunishment { id = BuffIds.Punishment, numHitReq = NUM_HIT_REQ, damageFactor = GetDamage(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Number(NUM_HIT_REQ), Percent(GetDamage(level), 0.5)];
}

public sealed class SkillDataBaseTranscendence() : SkillPassiveDataBase("TRANSCENDENCE", 7, 9)
{
    const int NUM_HIT_REQ = 5;

    /// <summary>
    /// Constant and step are equal, so level n heals 0.03 * (n + 1): 0.03, 0.06, 0.09.
    /// </summary>
    static double GetHealRatio(int level) => 0.03 + 0.03 * level;
    public override BuffData CreateBuff(int level) =>
        new BuffDataTranscendence { id = BuffIds.Transcendence, numHitReq = NUM_HIT_REQ, healRatio = GetHealRatio(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Number(NUM_HIT_REQ), Percent(GetHealRatio(level), 0.03)];
}
