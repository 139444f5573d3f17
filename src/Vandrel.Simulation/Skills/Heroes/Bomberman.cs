/*
 * Builds the skills of a bomb thrower: three active ones that place explosions, rockets and a
 * firecracker on a time line, an enhancer for the rockets, and passives that each create one buff.
 * SetLevel turns the level, and for the rockets the enhancers, into events inside the skill data.
 * The text comes from the same formulas, and the rocket count is read back from those events.
 * Times of skill events count from the start of the skill, but times inside a buff count from the
 * start of that buff.
 */
using System.Numerics;

namespace Vandrel.Simulation;

/// <summary>Blows himself up, mostly at the others' expense.</summary>
public sealed class SkillDataBaseSelfDestruct() : SkillActiveDataBase("KAMIKAZE", 0, 10)
{
    /// <summary>
    /// BOOM is 0.65 * 3.2 = 2.08. Deriving it from DUR keeps the blast at the same point of the
    /// skill when the length changes.
    /// </summary>
    const float COOLDOWN = 130, DUR = 3.2f, BOOM = 0.65f * DUR;

    static double GetDamage(int level) => 30 + 15 * level;

    /// <summary>
    /// True although the skill leaves him alive: the event that hurts him does not kill.
    /// </summary>
    public override bool IsSelfDestruct => true;

    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        (data.dur, data.durInvulnurability, data.cooldownMax) = (DUR, DUR, COOLDOWN);
        // Damage, his own loss and the visual all share BOOM and must stay together. The loss is
        // an event of its own with a fixed ratio of 0.5, while the damage grows, to 60 at level 2.
        data.events =
        [
            new SkillEventDamageAll { time = BOOM, damageInDps = GetDamage(level), canCrit = true, damageType = DamageType.SKILL },
            new SkillEventDamageSelfWithoutKilling { time = BOOM, healthRatio = 0.5 },
            new SkillEventVisualEffectByPos { time = BOOM, visualEffect = new VisualEffect(VisualEffect.Type.BOMBERMAN_DINAMIT, 0.5f),
                relativePos = new Vector3(0.85f, 0, 0) },
        ];
    }

    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        AddSoundEvent(world, by, new SoundSimple("bombermanUlti", 1));
        // Delayed by the same BOOM as the damage, so the blast is heard when it hits.
        AddSoundEvent(world, by, new SoundDelayed(BOOM, "bombermanUltiExplosion", 1));
        AddSoundVoEvent(world, by, "voBombermanUlti");
    }

    protected override float GetCooldown(int level, SkillActiveData? data) => COOLDOWN;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetDamage(level), 15)];
}

/// <summary>Lights a fuse; rockets fall on everybody a little later.</summary>
public sealed class SkillDataBaseFireworks() : SkillActiveDataBase("FIREWORKS", 1, 5)
{
    const float COOLDOWN = 120, TIME_FIRST_FIRE = 5, TIME_BETWEEN_FIRES = 1, LIGHT = 2.5f;
    const int INITIAL_NUM_FIRES = 3;

    /// <summary>
    /// The damage of a single rocket, 1.25 at level 2, so extra rockets multiply the total.
    /// </summary>
    static double GetDamage(int level) => 0.75 + 0.25 * level;

    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        // One Madness enhancer at level 1 adds 2 + 1, which makes 6 rockets. The formula yields
        // whole numbers, so the cast cuts nothing off.
        var count = INITIAL_NUM_FIRES + (int)Sum<SkillEnhancerBaseMadness>(enhancers, static (enhancer, at) => enhancer.GetNumFireworks(at));
        (data.dur, data.cooldownMax) = (4.2f, COOLDOWN);
        List<BuffEvent> rockets = [];
        // LIGHT is subtracted because the buff itself starts at 2.5. Six rockets come at 2.5 to
        // 7.5 within the buff, which is 5 to 10 from the start of the skill. The skill is over at
        // 4.2, before the first of them, so a buff has to carry them.
        for (var i = 0; i < count; i++)
            rockets.Add(new BuffEventProjectile
            {
                time = TIME_FIRST_FIRE - LIGHT + TIME_BETWEEN_FIRES * i, projectileType = Projectile.Type.BOMBERMAN_FIREWORK,
                targetType = Projectile.TargetType.ALL_ENEMIES, durFly = 1,
                damageTimeRatio = 0.65f, path = new ProjectilePathFromAbove { speedVertical = 5 }, damageInTeamDps = GetDamage(level), canCrit = true,
                damageType = DamageType.SKILL,
            });
        // Permanent, because the fuse burns on whatever happens to him.
        data.events = [new SkillEventBuffSelf { time = LIGHT, buff = new BuffData { isPermenant = true, doNotRemoveOnRefresh = true, events = rockets } }];
    }

    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        AddSoundEvent(world, by, new SoundBombermanSkillAuto(0, data, 0.65f));
        AddSoundVoEvent(world, by, "voBombermanSkillAuto1");
    }

    protected override float GetCooldown(int level, SkillActiveData? data) => COOLDOWN;
    /// <summary>
    /// The rocket count is the number of events in the buff, so any other event added there would
    /// be counted too. The pattern also demands exactly one skill event; with a second one, or
    /// without data, the text falls back to 3.
    /// </summary>
    protected override DescArg[] GetDescArgs(int level, SkillData? data) =>
    [
        Number(data is SkillActiveData { events: [SkillEventBuffSelf { buff.events.Count: var count }] } ? count : INITIAL_NUM_FIRES),
        Percent(GetDamage(level), 0.25),
    ];
}

public sealed class SkillEnhancerBaseMadness() : SkillEnhancerBase("MADNESS", 9, 5)
{
    /// <summary>
    /// These come on top of the three that SkillDataBaseFireworks.SetLevel starts from.
    /// </summary>
    public int GetNumFireworks(int level) => 2 + level;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Number(GetNumFireworks(level), 1), Name("FIREWORKS")];
}

/// <summary>Throws a firecracker at two friends. It hurts, and it wakes them up.</summary>
public sealed class SkillDataBaseJokesOnYou() : SkillActiveDataBase("JOKES_ON_YOU", 1, 9)
{
    /// <summary>
    /// DUR is the length of the throw, DURATION that of the speed buff it brings.
    /// </summary>
    const float COOLDOWN = 60, DUR = 3.4f, DURATION = 20;
    const double DAMAGE_PER = 0.25;

    static float GetSpeed(int level) => 0.6f + 0.1f * level;

    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        (data.dur, data.cooldownMax) = (DUR, COOLDOWN);
        data.events =
        [
            new SkillEventJokesOnYou
            {
                // Thrown at 0.75 * 3.4 = 2.55 with 0.8 in the air, the firecracker lands at 3.35,
                // just before the skill ends; a longer flight would outlast it.
                time = 0.75f * DUR, projectileType = Projectile.Type.BOMBERMAN_FIRE_CRACKER, targetType = Projectile.TargetType.SINGLE_ALLY_ANY, durFly = 0.8f,
                path = new ProjectilePathBomb { heightAddMax = 0.3f }, damageInPer = DAMAGE_PER,
                visualEffect = new VisualEffect(VisualEffect.Type.BOMBERMAN_DINAMIT, 0.5f),
                buffs =
                [
                    new BuffDataAttackSpeed { id = BuffIds.AttackSpeed4, dur = DURATION, isStackable = true, attackSpeedAdd = GetSpeed(level),
                        visuals = BuffData.VISUAL_BIT_OFFSET_ATTACK_FAST },
                ],
            },
        ];
    }

    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        AddSoundEvent(world, by, new SoundBombermanSkillAuto(1, data, 1));
        AddSoundVoEvent(world, by, "voBombermanSkillAuto2");
    }

    protected override float GetCooldown(int level, SkillActiveData? data) => COOLDOWN;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(DAMAGE_PER), Percent(GetSpeed(level), 0.1), Seconds(DURATION)];
}

public sealed class SkillDataBaseConcussion() : SkillPassiveDataBase("CONCUSSION", 3, 10)
{
    const float DURATION = 0.6f;

    static float GetChance(int level) => 0.02f + 0.02f * level;

    /// <summary>
    /// The stun is nested as the effect that the passive holds, with its own id and length. Only
    /// the chance follows the level: 0.1 at level 4.
    /// </summary>
    public override BuffData CreateBuff(int level) => new BuffDataConcussion
    {
        id = BuffIds.Concussion, isStackable = true, critChance = GetChance(level),
        effect = new BuffDataStun { id = BuffIds.Stun7, dur = DURATION, visuals = BuffData.VISUAL_BIT_OFFSET_STUN },
    };

    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetChance(level), 0.02), ExactSeconds(DURATION)];
}

public sealed class SkillDataBaseStubbernness() : SkillPassiveDataBase("STUBBERNNESS", 6, 6)
{
    static float GetReduction(int level) => 0.2f + 0.1f * level;
    /// <summary>
    /// The buff wants the share that is left: level 3 cuts 0.5 and leaves 0.5. At level 8 nothing
    /// would be left.
    /// </summary>
    public override BuffData CreateBuff(int level) =>
        new BuffDataReviveDur { id = BuffIds.ReviveDur, isStackable = true, reviveDurFactorFactor = 1 - GetReduction(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetReduction(level), 0.1)];
}

public sealed class SkillDataBaseFuelThemUp() : SkillPassiveDataBase("FUEL_THEM_UP", 11, 9)
{
    /// <summary>
    /// One formula feeds both his own and the allies' cooldown cut, 16 seconds at level 2, so the
    /// text needs just one number.
    /// </summary>
    static float GetDuration(int level) => 12 + 2 * level;
    public override BuffData CreateBuff(int level) =>
        new BuffDataFuelThemUp { id = BuffIds.FuelThemUp, isStackable = true, allyCooldownDecrease = GetDuration(level),
            selfCooldownDecrease = GetDuration(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Seconds(GetDuration(level), 2)];
}

public sealed class SkillDataBaseFragmentation() : SkillPassiveDataBase("FRAGMENTATION", 3, 5)
{
    static double GetCritDamage(int level) => 0.4 + 0.2 * level;
    public override BuffData CreateBuff(int level) =>
        new BuffDataCritFactor { id = BuffIds.CritFactor1, isStackable = true, critFactorAdd = GetCritDamage(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetCritDamage(level), 0.2)];
}

/// <summary>Nothing hurts him for a while after he blew himself up.</summary>
public sealed class SkillDataBaseWhatDoesNotKillYou() : SkillPassiveDataBase("BUT_MAYBE", 6, 5)
{
    const float LEVEL_COOLDOWN = 10, DURATION = 20;

    /// <summary>
    /// The cooldown goes to the buff through its constructor, as there is no SetLevel to store it.
    /// Level 5 gives 100 against an immunity of 20; at level 13 the two would be equal.
    /// </summary>
    static float GetCooldown(int level) => 150 - LEVEL_COOLDOWN * level;
    public override BuffData CreateBuff(int level) =>
        new BuffDataImmunityAfterSelfDestruct(DURATION, GetCooldown(level)) { id = BuffIds.ImmunityAfterSelfDestruct };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [ExactSeconds(DURATION), Name("KAMIKAZE")];
    /// <summary>
    /// Adds the cooldown after the main text; -1 stands for no step to show.
    /// </summary>
    protected override string GetDescEnd(int level, SkillData? data, bool withSteps) => VM.GetCooldownText(GetCooldown(level), withSteps ? LEVEL_COOLDOWN : -1);
}

public sealed class SkillDataBaseCrackShot() : SkillPassiveDataBase("CRACK_SHOT", 9, 5)
{
    static double GetDamage(int level) => 0.8 + 0.4 * level;
    /// <summary>
    /// The buff takes a full factor, so 1 is added: level 3 gives an increase of 2 and a factor of
    /// 3. The text shows the increase.
    /// </summary>
    public override BuffData CreateBuff(int level) => new BuffDataCrackShot { id = BuffIds.CrackShot, isStackable = true, damageFactor = 1 + GetDamage(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetDamage(level), 0.4)];
}

public sealed class SkillDataBaseExplosiveShots() : SkillPassiveDataBase("EXPLOSIVE_SHOTS", 11, 5)
{
    /// <summary>
    /// An addition, so it is passed on unchanged, unlike the factor in SkillDataBaseCrackShot.
    /// Level 3 gives 1.
    /// </summary>
    static double GetDamage(int level) => 0.25 + 0.25 * level;
    public override BuffData CreateBuff(int level) => new BuffDataDamageArea { id = BuffIds.DamageArea0, isStackable = true, damageAdd = GetDamage(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetDamage(level), 0.25)];
}
