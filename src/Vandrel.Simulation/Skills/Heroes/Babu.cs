/*
 * Defines one hero's skills: three active ones, an enhancer that lengthens the first, and
 * passives. For an active skill, SetLevel writes times, cooldown and a new list of timed events
 * into the data, and PlaySound adds its sounds and voice. A passive has CreateBuff instead, which
 * turns a level into a buff. Effects and descriptions read the same level formulas, so they agree,
 * but the step given to Percent repeats a formula's slope by hand and must change with it.
 */
namespace Vandrel.Simulation;

/// <summary>Draws all blows to herself; each of them heals the others.</summary>
public sealed class SkillDataBaseTakeOneForTheTeam() : SkillActiveDataBase("TAKE_ONE_FOR_THE_TEAM", 1, 6)
{
    /// <summary>
    /// DUR_ANIM_START is the wind-up before the buffs begin. DUR_ANIM_END is how long before their
    /// end the closing animation starts, so the buffs must last longer than 1.9 seconds.
    /// </summary>
    const float COOLDOWN_INIT = 200, COOLDOWN_LEVEL = 20, DUR_INIT = 8, DUR_ANIM_START = 2, DUR_ANIM_END = 1.9f;

    static double GetHealRatio(int level) => 0.01f + 0.01f * level;

    /// <summary>
    /// The enhancers' bonus is baked into the data here, so a changed enhancer shows only after
    /// another call.
    /// </summary>
    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        // This is the length of the buffs alone, without the wind-up. One LongWinded at level 1
        // adds 2 + 2 * 1 = 4, so dur is 12 and data.dur 14; without enhancers they are 8 and 10.
        var dur = DUR_INIT + (float)Sum<SkillEnhancerLongWinded>(enhancers, static (enhancer, at) => enhancer.GetIncreaseDuration(at));
        (data.dur, data.durInvulnurability, data.cooldownMax) = (DUR_ANIM_START + dur, 2, GetCooldown(level, null));
        // Both buffs start together and last equally long, so she draws blows just as long as
        // blows heal. The finish action counts from the start of its buff: with dur 12 it comes at
        // 10.1.
        data.events =
        [
            new SkillEventBuffSelf
            {
                time = DUR_ANIM_START,
                buff = new BuffDataHealAlliesWhenHit
                {
                    id = BuffIds.HealAlliesWhenHit, tag = BuffTags.BABU_HEAL, dur = dur, healRatio = GetHealRatio(level),
                    onDeathSound = new SoundSimple("babuDeathInUlti", 1),
                    events = [new BuffEventAction(dur - DUR_ANIM_END, BuffEventAction.ID_BABU_ULTI_FINISH)],
                },
            },
            new SkillEventBuffSelf { time = DUR_ANIM_START,
                buff = new BuffDataTaunt { id = BuffIds.Taunt2, dur = dur, tauntAdd = BuffDataTaunt.TauntAgroBabuUlti } },
        ];
        // These times count from the start of the skill, hence the added wind-up. With dur 12 the
        // last is 2 + 12 - 1.9 = 12.1, the same moment as the buff's finish action; keep the two
        // in step.
        data.animEvents = [new SkillAnimEvent(0, 0), new SkillAnimEvent(DUR_ANIM_START, 1), new SkillAnimEvent(DUR_ANIM_START + dur - DUR_ANIM_END, 2)];
    }

    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        AddSoundEvent(world, by, new SoundBabuUlti(data, 1));
        AddSoundVoEvent(world, by, "voBabuUlti");
    }

    /// <summary>
    /// Ignores data, which is why SetLevel can pass null. Level 3 gives 200 - 60 = 140.
    /// </summary>
    protected override float GetCooldown(int level, SkillActiveData? data) => COOLDOWN_INIT - COOLDOWN_LEVEL * level;
    protected override float cooldownStep => COOLDOWN_LEVEL;
    /// <summary>
    /// Reads the real duration, enhancers included, back from the first event. With no data, no
    /// events or another kind of event in front, the pattern fails and the text shows the plain 8
    /// seconds.
    /// </summary>
    protected override DescArg[] GetDescArgs(int level, SkillData? data) =>
        [Seconds(data is SkillActiveData { events: [SkillEventBuffSelf { buff.dur: var dur }, ..] } ? dur : DUR_INIT), Percent(GetHealRatio(level), 0.01)];
}

public sealed class SkillEnhancerLongWinded() : SkillEnhancerBase("LONG_WINDED", 11, 2)
{
    /// <summary>
    /// SkillDataBaseTakeOneForTheTeam.SetLevel adds this through Sum. The text " (+2)" below
    /// repeats the slope and has to follow it.
    /// </summary>
    public float GetIncreaseDuration(int level) => 2 + 2 * level;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) =>
        [Name("TAKE_ONE_FOR_THE_TEAM"), ExactSeconds(GetIncreaseDuration(level)) with { step = " (+2)" }];
}

/// <summary>Throws a cup of tea to a friend, who dodges and strikes faster.</summary>
public sealed class SkillDataBaseGoodCupOfTea() : SkillActiveDataBase("GOOD_CUP_OF_TEA", 1, 5)
{
    /// <summary>
    /// The cup leaves at 2.1 and flies for 0.5, so it arrives at 2.6, before the skill ends at
    /// about 3.13.
    /// </summary>
    const float COOLDOWN = 120, BUFF_DUR = 20, DUR_ANIM = 3.1333334f, BUFF_TIME = 2.1f;

    static float GetDodgeChance(int level) => 0.4f + 0.06f * level;
    static float GetAttackSpeed(int level) => 0.5f + 0.1f * level;

    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        (data.dur, data.cooldownMax) = (DUR_ANIM, COOLDOWN);
        // Both buffs travel with the cup instead of having events of their own. Level 2 makes them
        // 0.52 dodge chance and 0.7 attack speed.
        data.events =
        [
            new SkillEventProjectile
            {
                time = BUFF_TIME, projectileType = Projectile.Type.BABU_TEA_CUP, targetType = Projectile.TargetType.SINGLE_ALLY_ANY, durFly = 0.5f,
                path = new ProjectilePathBomb { heightAddMax = 0.3f },
                buffs =
                [
                    new BuffDataDodge { id = BuffIds.Dodge3, dur = BUFF_DUR, isStackable = true, dodgeChanceAdd = GetDodgeChance(level),
                        visuals = BuffData.VISUAL_BIT_OFFSET_DODGE_CHANCE },
                    new BuffDataAttackSpeed { id = BuffIds.AttackSpeed13, dur = BUFF_DUR, isStackable = true, attackSpeedAdd = GetAttackSpeed(level),
                        visuals = BuffData.VISUAL_BIT_OFFSET_ATTACK_FAST },
                ],
            },
        ];
    }

    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        AddSoundEvent(world, by, new SoundOfSet("babuAutoSkills", 0, 1));
        AddSoundVoEvent(world, by, "voBabuGoodCupOfTea");
    }

    protected override float GetCooldown(int level, SkillActiveData? data) => COOLDOWN;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) =>
        [Percent(GetDodgeChance(level), 0.06), Percent(GetAttackSpeed(level), 0.1), Seconds(BUFF_DUR)];
}

/// <summary>Heals and protects everybody.</summary>
public sealed class SkillDataBaseGotYourBack() : SkillActiveDataBase("GOT_YOUR_BACK", 1, 8)
{
    const float COOLDOWN = 200, BUFF_DUR = 15, DUR_ANIM = 3.5666666f, BUFF_TIME = 1.8333334f;

    /// <summary>
    /// This is the share of damage removed, while the buff wants the share that is left: level 4
    /// gives 0.4, so damageTakenFactor is 0.6.
    /// </summary>
    static float GetDamageReduction(int level) => 0.2f + 0.05f * level;
    static float GetHealRatio(int level) => 0.2f + 0.1f * level;

    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        (data.dur, data.cooldownMax) = (DUR_ANIM, COOLDOWN);
        data.events =
        [
            new SkillEventBuffAllAllies { time = BUFF_TIME,
                buff = new BuffDataDefense { id = BuffIds.Defense13, dur = BUFF_DUR, damageTakenFactor = 1 - GetDamageReduction(level) } },
            new SkillEventHealAllAllies { time = BUFF_TIME, healRatio = GetHealRatio(level), applySelf = true },
        ];
    }

    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        AddSoundEvent(world, by, new SoundOfSet("babuAutoSkills", 1, 1));
        AddSoundVoEvent(world, by, "voBabuGotYourBack");
    }

    protected override float GetCooldown(int level, SkillActiveData? data) => COOLDOWN;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) =>
        [Percent(GetHealRatio(level), 0.1), Percent(GetDamageReduction(level), 0.05), Seconds(BUFF_DUR)];
}

public sealed class SkillDataBaseToughLove() : SkillPassiveDataBase("TOUGH_LOVE", 3, 4)
{
    const float STUN_DUR = 2;

    static float GetStunChance(int level) => 0.1f + 0.02f * level;
    public override BuffData CreateBuff(int level) =>
        new BuffDataStunWhenHit { id = BuffIds.StunWhenHit, stunDuration = STUN_DUR, stunChance = GetStunChance(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetStunChance(level), 0.02), Seconds(STUN_DUR)];
}

public sealed class SkillDataBaseMoraleBooster() : SkillPassiveDataBase("MORALE_BOOSTER", 5, 6)
{
    static float GetDamageIncreaseRatio(int level) => 0.3f + 0.1f * level;
    /// <summary>
    /// The buff takes a factor, so 1 is added: level 2 gives a ratio of 0.5 and a factor of 1.5.
    /// The text shows the ratio alone.
    /// </summary>
    public override BuffData CreateBuff(int level) =>
        new BuffDataMoraleBooster(1 + GetDamageIncreaseRatio(level)) { id = BuffIds.DamageIncreaseOnStunnedHeroes };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetDamageIncreaseRatio(level), 0.1)];
}

public sealed class SkillDataBaseParticipationTrophy() : SkillPassiveDataBase("PARTICIPATION_TROPHY", 8, 10)
{
    const float DAMAGE_DURATION = 3;

    /// <summary>
    /// Already a full factor, so CreateBuff adds no 1 to it, unlike SkillDataBaseMoraleBooster.
    /// Level 2 gives 2.6 to both buff and text.
    /// </summary>
    static float GetDamageFactor(int level) => 2 + 0.3f * level;
    public override BuffData CreateBuff(int level) =>
        new BuffDataPaticipationThrophy(GetDamageFactor(level)) { id = BuffIds.DefenseOnOpponentDeath, duration = DAMAGE_DURATION };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetDamageFactor(level), 0.3), Seconds(DAMAGE_DURATION)];
}

public sealed class SkillDataBaseBrushItOff() : SkillPassiveDataBase("BRUSH_IT_OFF", 4, 6)
{
    const int HEAL_EVERY_ATTACKS = 4;

    /// <summary>
    /// Only the heal grows, to 0.15 at level 3; the number of attacks needed stays at 4.
    /// </summary>
    static float GetHealRatio(int level) => 0.06f + 0.03f * level;
    public override BuffData CreateBuff(int level) =>
        new BuffDataHealOnDamageTaken { id = BuffIds.HealOnDamageTaken, attacksAmountTrigger = HEAL_EVERY_ATTACKS, healRatio = GetHealRatio(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Number(HEAL_EVERY_ATTACKS), Percent(GetHealRatio(level), 0.03)];
}

public sealed class SkillDataBaseInnerWorth() : SkillPassiveDataBase("INNER_WORTH", 7, 8)
{
    static float GetMaxHealthIncrease(int level) => 0.6f + 0.1f * level;
    public override BuffData CreateBuff(int level) => new BuffDataHealthMax { id = BuffIds.HealthMax, healthMaxAdd = GetMaxHealthIncrease(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetMaxHealthIncrease(level), 0.1)];
}

/// <summary>Each blow that she takes makes the others' next level cheaper.</summary>
public sealed class SkillDataBaseShareTheBurden() : SkillPassiveDataBase("SHARE_THE_BURDEN", 9, 10)
{
    /// <summary>
    /// The cap takes fewer hits to fill as the level rises: 0.2 / 0.01 = 20 at level 0, but 0.3 /
    /// 0.03 = 10 at level 5.
    /// </summary>
    static float GetMaxCostReduction(int level) => 0.2f + 0.02f * level;
    static float GetCostReductionPerHit(int level) => 0.01f + 0.004f * level;
    public override BuffData CreateBuff(int level) =>
        new BuffDataReduceAllyUpgradeCostOnHit { id = BuffIds.AlliesUpgradeCostReduceOnHit, reduceCost = GetCostReductionPerHit(level),
            maxReduceCost = GetMaxCostReduction(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) =>
        [Percent(GetCostReductionPerHit(level), 0.004), Percent(GetMaxCostReduction(level), 0.02)];
}

public sealed class SkillDataBaseExpertLoveLore() : SkillPassiveDataBase("EXPERT_LOVE_LORE", 12, 15)
{
    /// <summary>
    /// A loss written as a positive size; CreateBuff flips its sign, and the text's step is
    /// negative because levels shrink it. Level 5 gives -0.4 for herself and 0.4 for the others.
    /// Past level 25 the loss would become a gain.
    /// </summary>
    static float GetSelfHealthMax(int level) => 0.5f - 0.02f * level;
    static float GetAlliesHealthMax(int level) => 0.3f + 0.02f * level;
    public override BuffData CreateBuff(int level) => new BuffDataHealthMaxSelfAndAllies
    {
        id = BuffIds.HealthMaxSelfReduceAlliesIncrease, healthMaxAddSelf = -GetSelfHealthMax(level), healthMaxAddAllies = GetAlliesHealthMax(level),
    };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetSelfHealthMax(level), -0.02), Percent(GetAlliesHealthMax(level), 0.02)];
}
