/*
 * Turns a hero's skill levels into data the simulation can play. The active skills fill a
 * SkillActiveData in SetLevel with timed events, a length and a cooldown, while the passive ones
 * return a finished BuffData from CreateBuff. Enhancers only supply numbers, which the active
 * skill they belong to adds up with Sum while building its events. Descriptions use the same
 * formulas, and some read the built events back, so SetLevel has to run before the texts and
 * sounds that depend on it. Levels count from 0, so a formula's constant is already the first
 * level's value.
 */
namespace Vandrel.Simulation;

/// <summary>A burst of apples, each at one enemy.</summary>
public sealed class SkillDataBaseMiniCannon() : SkillActiveDataBase("MINI_CANNON", 0, 5)
{
    /// <summary>
    /// The cast is a fixed opening, a shooting part made of whole 0.6 s animations, and a fixed
    /// ending. With 18 apples that is 1.333 + 1.8 + 1.133, about 4.27 s.
    /// </summary>
    const float COOLDOWN = 90, DUR_START = 1.3333334f, DUR_ATTACK_ANIM = 0.6f, DUR_END = 1.1333333f;
    const int NUM_ATTACKS = 18, ATTACK_PER_ANIM = 6;
    const double DAMAGE_INIT = 2, DAMAGE_PER_LEVEL = 0.75;

    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        // Enhancers add whole apples, so the cast to int loses nothing. One enhancer at level 0
        // gives 18 + 4 = 22.
        var count = NUM_ATTACKS + (int)Sum<SkillEnhancerBaseConstitution>(enhancers, static (enhancer, at) => enhancer.GetCount(at));
        // Rounds up, so that a partly used animation still gets its full time: 18 apples need 23 /
        // 6 = 3 loops, 22 need 27 / 6 = 4.
        var loops = (count + ATTACK_PER_ANIM - 1) / ATTACK_PER_ANIM;
        var shootTime = DUR_ATTACK_ANIM * loops;
        (timeFadeOutStart, timeFadeOutEnd) = (DUR_START - 0.1f, DUR_START + 0.1f);
        // The hero is invulnerable for exactly the length of the cast. The last two targets are
        // members of this skill object and not of data, so they hold the values of the latest
        // SetLevel call.
        data.dur = data.durInvulnurability = durStayInFrontCurtain = durNonslowable = DUR_START + shootTime + DUR_END;
        data.cooldownMax = COOLDOWN;
        (data.events, data.animEvents) = ([], []);
        // Spreads the apples evenly over the shooting time: 18 over 1.8 s come 0.1 s apart, 22
        // over 2.4 s about 0.109 s. The product shootTime * i is a float, so dividing by count
        // keeps the fraction, and the last apple leaves before the shooting part ends.
        for (var i = 0; i < count; i++)
            data.events.Add(new SkillEventProjectile
            {
                time = DUR_START + shootTime * i / count, projectileType = Projectile.Type.APPLE,
                targetType = Projectile.TargetType.SINGLE_ENEMY, durFly = 0.12f,
                path = new ProjectilePathLinear(), canCrit = true, damageType = DamageType.SKILL, damageInDps = DAMAGE_INIT + DAMAGE_PER_LEVEL * level,
                visualEffect = new VisualEffect(VisualEffect.Type.HIT, 0.2f),
            });
        // One animation start per loop, 0.6 s apart, independent of the exact apple times.
        for (var i = 0; i < loops; i++) data.animEvents.Add(new SkillAnimEvent(DUR_START + DUR_ATTACK_ANIM * i, 1));
        // Starts the ending right after the last loop, which leaves DUR_END for it before the cast
        // is over.
        data.animEvents.Add(new SkillAnimEvent(DUR_START + shootTime, 2));
    }

    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        AddSoundEvent(world, by, new SoundLennyUlti(data, 1));
        AddSoundVoEvent(world, by, "voLennyUlti");
    }

    protected override float GetCooldown(int level, SkillActiveData? data) => COOLDOWN;
    /// <summary>
    /// Every event of this skill is one apple, so counting them includes what enhancers added.
    /// Without active data the plain 18 is shown. An event of another kind in the list would
    /// falsify the number.
    /// </summary>
    protected override DescArg[] GetDescArgs(int level, SkillData? data) =>
        [Number((data as SkillActiveData)?.events.Count ?? NUM_ATTACKS), Percent(DAMAGE_INIT + DAMAGE_PER_LEVEL * level, DAMAGE_PER_LEVEL)];
}

public sealed class SkillEnhancerBaseConstitution() : SkillEnhancerBase("CONSTITUTION", 7, 4)
{
    /// <summary>
    /// Gives 4, 6, 8 extra apples at levels 0, 1, 2.
    /// </summary>
    public int GetCount(int level) => 4 + 2 * level;
    /// <summary>
    /// The name must match the key the cannon passes to its base constructor, and the 2 repeats the
    /// step in GetCount, so change both together.
    /// </summary>
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Name("MINI_CANNON"), Number(GetCount(level), 2)];
}

/// <summary>Lobs bombs that hit everybody.</summary>
public sealed class SkillDataBaseBombard() : SkillActiveDataBase("BOMBARD", 1, 2)
{
    /// <summary>
    /// PROJ_TIME_OFFSET lets each bomb leave about 0.07 s after its throwing animation has begun.
    /// </summary>
    const float COOLDOWN = 120, COOLDOWN_DEC = 20, DUR_START = 2.9333334f, DUR_ATTACK = 0.6f, DUR_END = 0.53333336f, PROJ_TIME_OFFSET = 0.06666667f;

    static int GetCount(int level) => 4 + 2 * level;

    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        // The level raises the number of bombs and nothing about a single bomb. At level 0 there
        // are 4, and the cast lasts 2.4 + 2.933 + 0.533, about 5.87 s.
        var count = GetCount(level);
        (data.dur, data.cooldownMax) = (count * DUR_ATTACK + DUR_START + DUR_END, GetCooldown(level, null));
        (data.events, data.animEvents) = ([], []);
        for (var i = 0; i < count; i++)
        {
            // At level 0 the bombs leave at 3.0, 3.6, 4.2 and 4.8 s. The last one flies 0.7 s and
            // lands at 5.5 s, still within the cast.
            data.events.Add(new SkillEventProjectile
            {
                time = DUR_ATTACK * i + DUR_START + PROJ_TIME_OFFSET, projectileType = Projectile.Type.APPLE_BOMBARD,
                targetType = Projectile.TargetType.ALL_ENEMIES, durFly = 0.7f,
                path = new ProjectilePathBomb { heightAddMax = 0.5f }, damageType = DamageType.SKILL, damageInDps = 2,
                visualEffect = new VisualEffect(VisualEffect.Type.BOMBERMAN_DINAMIT, 0.5f) { skinIndex = 0 },
            });
            data.animEvents.Add(new SkillAnimEvent(DUR_ATTACK * i + DUR_START, 1));
        }
        data.animEvents.Add(new SkillAnimEvent(DUR_ATTACK * count + DUR_START, 2));
    }

    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        AddSoundEvent(world, by, new SoundOfSet("lennyAutoSkills", 1, 1, 0.2f));
        // Takes each sound's delay from the bomb's own event, so the sounds follow when the timing
        // changes. SetLevel must have filled the events first.
        for (var i = 0; i < data.events.Count; i++) AddSoundEvent(world, by, new SoundOfSet("lennyBombardAttacks", i, 1, data.events[i].time));
        AddSoundVoEvent(world, by, "voLennySkillAuto2");
    }

    /// <summary>
    /// Gives 120, 100, 80 at levels 0, 1, 2 and would reach zero at level 6. SetLevel can pass null
    /// because data is not read here.
    /// </summary>
    protected override float GetCooldown(int level, SkillActiveData? data) => COOLDOWN - COOLDOWN_DEC * level;
    /// <summary>
    /// The step is given as a positive amount although the cooldown falls by it.
    /// </summary>
    protected override float cooldownStep => COOLDOWN_DEC;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Number(GetCount(level), 2)];
}

/// <summary>An apple for himself and one for who needs it most: both heal and strike luckier.</summary>
public sealed class SkillDataBaseEatApple() : SkillActiveDataBase("EAT_AN_APPLE", 1, 5)
{
    /// <summary>
    /// DUR is the length of the eating itself, while INITIAL_DURATION is how long the buffs last
    /// afterwards.
    /// </summary>
    const float COOLDOWN = 130, LEVEL_COOLDOWN = 10, INITIAL_DURATION = 12, INITIAL_CRIT_CHANCE = 0.4f, DUR = 2;

    /// <summary>
    /// The whole healing over the buff's life, as a ratio: 0.3 at level 0, 0.44 at level 1.
    /// </summary>
    static double GetHealth(int level) => 0.3 + 0.14 * level;

    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        var dur = INITIAL_DURATION + (float)Sum<SkillEnhancerBaseBigStomach>(enhancers, static (enhancer, at) => enhancer.GetDuration(at));
        (data.dur, data.cooldownMax) = (DUR, GetCooldown(level, null));
        // Dividing by dur keeps the total healing the same whatever the duration: 0.3 over 12 is a
        // rate of 0.025, over 16 it is 0.01875. A longer buff heals more slowly, not more.
        var heal = new BuffDataHealthRegen
        {
            id = BuffIds.HealthRegen4, isStackable = true, dur = dur, healthRegenAdd = GetHealth(level) / dur, tag = BuffTags.LENNY_HEAL,
            visuals = BuffData.VISUAL_BIT_OFFSET_HEALTH_REGEN | BuffData.VISUAL_BIT_OFFSET_CRIT_CHANCE,
        };
        // The crit chance is not divided by the duration, so here a longer buff is a plain gain.
        var luck = new BuffDataCritChance { id = BuffIds.CritChance2, isStackable = true, dur = dur, critChanceAdd = INITIAL_CRIT_CHANCE };
        // The hero's own buffs start at 1 s. The second apple leaves at 1.6 s and arrives at 2.1
        // s, just after the cast has ended, carrying the same two buff objects. Keep a self buff
        // first in the list, since GetDescArgs reads the duration from it.
        data.events =
        [
            new SkillEventBuffSelf { time = DUR / 2, buff = heal },
            new SkillEventBuffSelf { time = DUR / 2, buff = luck },
            new SkillEventProjectile
            {
                time = DUR * 0.8f, projectileType = Projectile.Type.APPLE_AID, targetType = Projectile.TargetType.SINGLE_ALLY_MIN_HEALTH, durFly = 0.5f,
                path = new ProjectilePathBomb { heightAddMax = 0.3f }, buffs = [heal, luck],
            },
        ];
    }

    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        AddSoundEvent(world, by, new SoundOfSet("lennyAutoSkills", 0, 1, 0.7f));
        AddSoundVoEvent(world, by, "voLennySkillAuto1");
    }

    protected override float GetCooldown(int level, SkillActiveData? data) => COOLDOWN - LEVEL_COOLDOWN * level;
    protected override float cooldownStep => LEVEL_COOLDOWN;
    /// <summary>
    /// Takes the duration from the first built event, so that enhancers are included, and falls
    /// back to 12 when there is no such event.
    /// </summary>
    protected override DescArg[] GetDescArgs(int level, SkillData? data) =>
    [
        Percent(GetHealth(level), 0.14), Percent(INITIAL_CRIT_CHANCE),
        Seconds(data is SkillActiveData { events: [SkillEventBuffSelf first, ..] } ? first.buff.dur : INITIAL_DURATION),
    ];
}

public sealed class SkillEnhancerBaseBigStomach() : SkillEnhancerBase("BIG_STOMACH", 8, 5)
{
    /// <summary>
    /// Adds 4 s at level 0 and 2 s more per level, so the buffs last 16 s and then 18 s.
    /// </summary>
    public float GetDuration(int level) => 4 + 2 * level;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Name("EAT_AN_APPLE"), Seconds(GetDuration(level), 2)];
}

public sealed class SkillDataBaseXxl() : SkillPassiveDataBase("XXL", 3, 5)
{
    /// <summary>
    /// Half as much health again at level 1: 0.35 + 0.15 = 0.5.
    /// </summary>
    static double GetMaxHealthAdd(int level) => 0.35 + 0.15 * level;
    public override BuffData CreateBuff(int level) =>
        new BuffDataHealthMax { id = BuffIds.HealthMax, isStackable = true, healthMaxAdd = GetMaxHealthAdd(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetMaxHealthAdd(level), 0.15)];
}

public sealed class SkillDataBaseWellFed() : SkillPassiveDataBase("WELL_FED", 9, 14)
{
    /// <summary>
    /// Fixed for all levels and handed to the buff as its minimum health ratio; only the damage
    /// grows.
    /// </summary>
    const double HEALTH_RATIO = 0.6;

    static double GetDamageAdd(int level) => 0.4 + 0.15 * level;
    public override BuffData CreateBuff(int level) =>
        new BuffDataWellFed { id = BuffIds.WellFed, minHealthRatio = HEALTH_RATIO, damageAdd = GetDamageAdd(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetDamageAdd(level), 0.15), Percent(HEALTH_RATIO)];
}

/// <summary>Whom he hits takes more damage from then on.</summary>
public sealed class SkillDataBaseRottenApple() : SkillPassiveDataBase("ROTTEN_APPLE", 5, 11)
{
    static double GetExtra(int level) => 0.06 + 0.04 * level;

    /// <summary>
    /// The outer buff belongs to the hero and carries the one meant for his target. That inner buff
    /// has infinite duration, so time never ends it, and its factor is 1 plus the extra: 1.1 at
    /// level 1.
    /// </summary>
    public override BuffData CreateBuff(int level) => new BuffDataRottenApple
    {
        id = BuffIds.RottenApple,
        effect = new BuffDataDefense { id = BuffIds.Defense4, dur = float.PositiveInfinity, damageTakenFactor = 1 + GetExtra(level),
            visuals = BuffData.VISUAL_BIT_OFFSET_DEFENSELESS },
    };

    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetExtra(level), 0.04)];
}

public sealed class SkillDataBaseSharpShooter() : SkillPassiveDataBase("SHARP_SHOOTER", 3, 5)
{
    /// <summary>
    /// Added to the crit factor: 0.5, 0.75, 1.0 at levels 0, 1, 2.
    /// </summary>
    static double GetBonus(int level) => 0.5 + 0.25 * level;
    public override BuffData CreateBuff(int level) => new BuffDataCritFactor { id = BuffIds.CritFactor2, critFactorAdd = GetBonus(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetBonus(level), 0.25)];
}

/// <summary>More apples in a load, and less time to fetch them.</summary>
public sealed class SkillDataBaseFastReloader() : SkillPassiveDataBase("FAST_RELOADER", 5, 2)
{
    /// <summary>
    /// In this class the two base values feed only the texts and must agree with the weapon's own
    /// numbers; the buff gets just the changes.
    /// </summary>
    public const int BASE_AMMO = 4;
    public const float BASE_RELOAD = 3.5f;

    static float GetSpeed(int level) => 0.5f + 0.25f * level;
    /// <summary>
    /// Speed divides the time, so gains shrink with level: 3.5 / 1.5 is 2.33 s at level 0, 3.5 /
    /// 1.75 is 2 s at level 1.
    /// </summary>
    static float GetReload(int level) => BASE_RELOAD / (1 + GetSpeed(level));
    static int GetAmmo(int level) => 1 + level;

    public override BuffData CreateBuff(int level) =>
        new BuffDataReloadSpeed { id = BuffIds.ReloadSpeed, amount = GetSpeed(level), loadAdd = GetAmmo(level) };

    /// <summary>Now and after the next level; a hero that doesn't know it has the weapon's own numbers.</summary>
    protected override DescArg[] GetDescArgs(int level, SkillData? data)
    {
        // A hero without the skill would next get level 0, so he sees 4 apples becoming 5. One at
        // level 0 sees 5 becoming 6.
        var next = data == null ? 0 : level + 1;
        return
        [
            Number(data == null ? BASE_AMMO : BASE_AMMO + GetAmmo(level)), Number(BASE_AMMO + GetAmmo(next)) with { isNext = true },
            Number(data == null ? BASE_RELOAD : GetReload(level)), Number(GetReload(next)) with { isNext = true },
        ];
    }

    /// <summary>
    /// Shows only the current level's values and needs real data, unlike the short description.
    /// </summary>
    public override string GetDescFull(SkillData data) =>
        Fill(LKeys.SKILL_DESC_FULL_FAST_RELOADER, false, Number(BASE_AMMO + GetAmmo(data.level)), Number(GetReload(data.level)));
}

public sealed class SkillDataBaseNicestKiller() : SkillPassiveDataBase("NICEST_KILLER", 11, 14)
{
    /// <summary>
    /// The number of crits and the duration are the same at every level; only the damage bonus
    /// rises, from 0.08 by 0.03.
    /// </summary>
    const int NUM_CRITS_REQUIRED = 7;
    const float DURATION = 14;

    static double GetBonus(int level) => 0.08 + 0.03 * level;
    public override BuffData CreateBuff(int level) =>
        new BuffDataNicestKiller { id = BuffIds.NicestKiller, numCritsRequired = NUM_CRITS_REQUIRED, effectDuration = DURATION,
            effectDamageAdd = GetBonus(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Number(NUM_CRITS_REQUIRED), Percent(GetBonus(level), 0.03), Seconds(DURATION)];
}
