/*
 * Builds timelines for a hero's castable skills and buffs for his passive ones, both from a level.
 * SetLevel replaces the event list in SkillActiveData and works in what the matching enhancers add
 * up to; Skill then walks that list in list order, not sorted by time, so the order of entries is
 * part of the behaviour. Enhancers act only through the SetLevel of the skill they belong to, and
 * a changed enhancer level shows after its next call. Descriptions use the same level formulas,
 * and the swarm's text reads its numbers back from the built timeline.
 */
namespace Vandrel.Simulation;

/// <summary>Drains his friends and throws what he took at the enemies, until he is stopped.</summary>
public sealed class SkillDataBaseDarkRitual : SkillActiveDataBase
{
    /// <summary>
    /// DUR adds up the whole ritual: 2 + 30 * 0.8 + 0.6666667, about 26.67 seconds. It follows by
    /// itself when the number or length of the pulses changes.
    /// </summary>
    const float COOLDOWN_BASE = 15, DUR_START = 2, DUR_ATTACK = 0.8f, DUR_END = 0.6666667f, DUR_WIND_UP = 0.45f,
        DUR = DUR_START + NUM_PULSE * DUR_ATTACK + DUR_END;
    const int NUM_PULSE = 30;
    const double DAMAGE_LEVEL = 0.05, DAMAGE_ALLY_INIT = 0.1;

    /// <summary>
    /// The curtain is over soon after the opening, but durNonslowable covers the whole ritual.
    /// </summary>
    public SkillDataBaseDarkRitual() : base("DARK_RITUAL", 0, 8) =>
        (timeFadeOutStart, timeFadeOutEnd, durStayInFrontCurtain, durNonslowable) = (DUR_START, DUR_START + 0.2f, DUR_START + 0.3f, DUR);

    static double GetDamage(int level) => 0.4 + DAMAGE_LEVEL * level;

    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        (data.isToggle, data.dur, data.durInvulnurability, data.cooldownMax) = (true, DUR, 0.5f, COOLDOWN_BASE);
        // Stays 0 when the hero lacks the enhancer; otherwise it is handed unchanged to each
        // pulse.
        var regardless = Sum<SkillEnhancerMyPittyTeam>(enhancers, static (enhancer, at) => enhancer.GetIncrease(at));
        // A fresh list each time, since SetLevel can run again on the same data and would
        // otherwise pile up pulses.
        data.events = [];
        // Until this entry is due, Skill keeps animIndex 0 and takes the entry's time as the
        // length of the opening movement.
        data.animEvents = [new SkillAnimEvent(DUR_START, 0)];
        for (var i = 0; i < NUM_PULSE; i++)
        {
            // Pulses alternate between two attacks, and the attack index, the start of the
            // projectile and the animation must all switch together.
            var isEven = i % 2 == 0;
            // Each pulse strikes DUR_WIND_UP after its animation starts: pulse 0 at 2.45 s, pulse
            // 1 at 3.25 s, pulse 29 at 25.65 s.
            data.events.Add(new SkillEventDrainAlliesDamageEnemies
            {
                time = i * DUR_ATTACK + DUR_START + DUR_WIND_UP, allyDamage = DAMAGE_ALLY_INIT, damagePerRatio = GetDamage(level),
                regardlessPerDamage = regardless,
                damageType = DamageType.SKILL, attackIndex = isEven ? 1 : 0, projectileStartPointOffset = new(isEven ? -0.2f : 0, 0.1f, 0),
            });
            // Entries must be added in rising time, because Skill.Update stops at the first one
            // not yet due and takes the gap to the next as the length of the movement.
            data.animEvents.Add(new SkillAnimEvent(DUR_START + i * DUR_ATTACK, isEven ? 1 : 3));
        }
        // Must stay last, as ToggleOff jumps relative to the final entry. Toggled at 3.0 s, the
        // running movement has 0.6 s left until 3.6, so time becomes 26 - 0.6 = 25.4. The movement
        // plays out, the last pulse at 25.65 comes 0.25 s later, just when pulse 1 would have, and
        // the closing starts at 26.
        data.animEvents.Add(new SkillAnimEvent(DUR_START + NUM_PULSE * DUR_ATTACK, 2));
    }

    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        AddSoundEvent(world, by, new SoundSimple("warlockUltiStart", 1));
        AddSoundEvent(world, by, new SoundWarlockUlti(data, 1));
        AddSoundVoEvent(world, by, "voWarlockUlti");
    }

    /// <summary>
    /// The cancel goes first because it works by the caster's id; sent after the closing sound, it
    /// could silence that one too.
    /// </summary>
    public override void StopSound(World world, Unit by)
    {
        base.StopSound(world, by);
        AddSoundEvent(world, by, new SoundSimple("warlockUltiEnd", 1));
    }

    protected override float GetCooldown(int level, SkillActiveData? data) => COOLDOWN_BASE;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(DAMAGE_ALLY_INIT), Percent(GetDamage(level), DAMAGE_LEVEL)];
}

public sealed class SkillEnhancerMyPittyTeam() : SkillEnhancerBase("MY_PITTY_TEAM", 11, 12)
{
    /// <summary>
    /// Level 0 gives 0.4 and level 2 gives 1.0. It becomes regardlessPerDamage on the ritual's
    /// pulses.
    /// </summary>
    public double GetIncrease(int level) => 0.4 + 0.3 * level;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Name("DARK_RITUAL"), Percent(GetIncrease(level), 0.3)];
}

/// <summary>Pays with his own health for a swarm of small dragons.</summary>
public sealed class SkillDataBaseDemonicSwarm : SkillActiveDataBase
{
    const float COOLDOWN_BASE = 60, SKILL_DUR = 5.33f, DUR_START = 2.2386f, DUR_SUMMON = 1, DUR_END = 4.5305f;
    const int NUM_DEMONS = 5;
    const double DAMAGE_INIT = 6, DAMAGE_LEVEL = 1, DAMAGE_SELF_INIT = 0.75;

    public SkillDataBaseDemonicSwarm() : base("DEMONIC_SWARM", 1, 4) =>
        (timeFadeOutStart, timeFadeOutEnd, durStayInFrontCurtain, durNonslowable) = (0.8f, 1, 1, SKILL_DUR);

    static double GetDamage(int level) => DAMAGE_INIT + DAMAGE_LEVEL * level;

    /// <summary>
    /// With animEvents empty, Skill treats the full 5.33 seconds as one movement and ToggleOff does
    /// nothing.
    /// </summary>
    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        (data.dur, data.durInvulnurability, data.cooldownMax, data.animEvents) = (SKILL_DUR, 2.5f, COOLDOWN_BASE, []);
        // The sum is a double but made of whole numbers, so the cast to int loses nothing.
        // CHAKRA_BOOSTER at level 2 adds 3, which makes 8 dragons.
        var count = NUM_DEMONS + (int)Sum<SkillEnhancerChakraBooster>(enhancers, static (enhancer, at) => enhancer.GetCount(at));
        // Lasts 2.2386 + 1 + 4.5305 = 7.7691 seconds, longer than the cast itself, so the buff
        // carries the swarm on after the caster is done.
        var swarm = new BuffData { dur = DUR_START + DUR_SUMMON + DUR_END, events = [] };
        // Spreads the dragons over one second whatever their number: five come at 1, 1.2, 1.4, 1.6
        // and 1.8 in the buff's own time. The cast to float is needed, as i / count in whole
        // numbers would be 0 for each of them.
        for (var i = 0; i < count; i++) swarm.events.Add(new BuffEventSwarmDragon { time = DUR_SUMMON + (float)i / count, damageMul = GetDamage(level) });
        // The order matters twice. Skill won't apply the buff before the self-damage ahead of it,
        // due at 2.2386 s, and GetDescArgs recognises exactly these two events in this order.
        // WARMER_SWARM at level 1 lowers the cost from 0.75 to 0.45.
        data.events =
        [
            new SkillEventDamageSelf { time = DUR_START,
                damagePer = DAMAGE_SELF_INIT - Sum<SkillEnhancerWarmerSwarm>(enhancers, static (enhancer, at) => enhancer.GetRed(at)) },
            new SkillEventBuffSelf { buff = swarm },
        ];
    }

    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        AddSoundEvent(world, by, new SoundOfSet("warlockAutoSkills", 0, 1));
        AddSoundVoEvent(world, by, "voWarlockSpawn");
    }

    protected override float GetCooldown(int level, SkillActiveData? data) => COOLDOWN_BASE;

    protected override DescArg[] GetDescArgs(int level, SkillData? data)
    {
        // Matches the list built by SetLevel, so the text shows cost and count with enhancers
        // included. Null data, or a list of another shape, falls back to the base 0.75 and 5; an
        // event added in SetLevel must be added to this pattern too.
        var (self, count) = data is SkillActiveData { events: [SkillEventDamageSelf cost, SkillEventBuffSelf { buff.events.Count: var built }] }
            ? (cost.damagePer, built) : (DAMAGE_SELF_INIT, NUM_DEMONS);
        // Cost and count get no step, since enhancers change them and the skill's own level
        // doesn't.
        return [Percent(self), Number(count), Percent(GetDamage(level), DAMAGE_LEVEL)];
    }
}

public sealed class SkillEnhancerChakraBooster() : SkillEnhancerBase("CHAKRA_BOOSTER", 7, 4)
{
    public int GetCount(int level) => 1 + level;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Name("DEMONIC_SWARM"), Number(GetCount(level), 1)];
}

public sealed class SkillEnhancerWarmerSwarm() : SkillEnhancerBase("WARMER_SWARM", 10, 6)
{
    public double GetRed(int level) => 0.24 + 0.06 * level;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Name("DEMONIC_SWARM"), Percent(GetRed(level), 0.06)];
}

/// <summary>Hurts a friend to strike harder, and heals him afterwards.</summary>
public sealed class SkillDataBaseRegret : SkillActiveDataBase
{
    const float DUR = 3, COOLDOWN = 75, LEVEL_COOLDOWN = 5, INITIAL_DURATION = 20, INITIAL_DAMAGE_BONUS = 0.8f, LEVEL_DAMAGE_BONUS = 0.2f,
        INITIAL_ALLY_DAMAGE = 0.5f;

    public SkillDataBaseRegret() : base("REGRET", 1, 6) => (timeFadeInEnd, timeFadeOutStart, timeFadeOutEnd, durStayInFrontCurtain) = (0.2f, 0.9f, 1, 1);

    static double GetDamage(int level) => INITIAL_DAMAGE_BONUS + LEVEL_DAMAGE_BONUS * level;

    /// <summary>
    /// Takes the cooldown from GetCooldown, so cast and text share one formula; null will do
    /// because that method ignores data.
    /// </summary>
    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        (data.dur, data.cooldownMax) = (DUR, GetCooldown(level, null));
        data.events =
        [
            new SkillEventBuffSelf
            {
                // Both events fall at 1.5 s, halfway through the cast, so breaking it off earlier
                // brings neither the bonus nor the harm to the ally. INITIAL_DURATION serves as
                // the length of the bonus and as healDur.
                time = DUR / 2,
                buff = new BuffDataDamageAdd { id = BuffIds.Damage8, dur = INITIAL_DURATION, damageAdd = GetDamage(level),
                    visuals = BuffData.VISUAL_BIT_OFFSET_DAMAGE_ADD },
            },
            new SkillEventBuffRandomAlly
            {
                time = DUR / 2,
                buffs = [new BuffDataHealthRegret { id = BuffIds.DealDamage, dur = 0.2f, lifeCounter = 1, damagePer = INITIAL_ALLY_DAMAGE,
                    healDur = INITIAL_DURATION }],
            },
        ];
    }

    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        AddSoundEvent(world, by, new SoundOfSet("warlockAutoSkills", 1, 1));
        AddSoundVoEvent(world, by, "voWarlockRegret");
    }

    /// <summary>
    /// Falls with the level: 75 at level 0, 60 at level 3. cooldownStep tells the text the same 5
    /// per level, where the base class would return -1.
    /// </summary>
    protected override float GetCooldown(int level, SkillActiveData? data) => COOLDOWN - LEVEL_COOLDOWN * level;
    protected override float cooldownStep => LEVEL_COOLDOWN;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) =>
        [Percent(INITIAL_ALLY_DAMAGE), Percent(GetDamage(level), LEVEL_DAMAGE_BONUS), Seconds(INITIAL_DURATION)];
}

public sealed class SkillDataBaseSoulSacrifice() : SkillPassiveDataBase("SOULSACRIFACE", 3, 9)
{
    /// <summary>
    /// Level 0 gives 5 seconds and level 4 gives 9.
    /// </summary>
    static float GetReduction(int level) => 5 + level;
    public override BuffData CreateBuff(int level) => new BuffDataReduceReviveOnDeath { id = BuffIds.ReviveDurOnDeath, reduction = GetReduction(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Seconds(GetReduction(level), 1)];
}

public sealed class SkillDataBaseTasteOfRevege() : SkillPassiveDataBase("TASTEOFREVENGE", 6, 5)
{
    /// <summary>
    /// Doesn't grow with the level, so higher levels fill it in fewer steps: 9 times 10 seconds at
    /// level 1, 5 times 18 at level 5.
    /// </summary>
    const float TIME_MAX = 90;

    static float GetDamageIncrease(int level) => 0.4f + 0.1f * level;
    static float GetDur(int level) => 8 + 2 * level;
    public override BuffData CreateBuff(int level) => new BuffDataTasteOfRevenge
    {
        id = BuffIds.TasteOfRevenge, addTime = GetDur(level), damageIncrease = GetDamageIncrease(level), timeMax = TIME_MAX,
        visuals = BuffData.VISUAL_BIT_OFFSET_DAMAGE_ADD,
    };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) =>
        [Percent(GetDamageIncrease(level), 0.1), ExactSeconds(GetDur(level), 2), ExactSeconds(TIME_MAX)];
}

/// <summary>Frightens those who strike him; they miss.</summary>
public sealed class SkillDataBaseTerror() : SkillPassiveDataBase("TERROR", 3, 4)
{
    /// <summary>
    /// At level 2 the three formulas give 4 seconds of fear, a chance of 0.09 to cause it and a
    /// chance of 0.4 to miss.
    /// </summary>
    static float GetDur(int level) => 3 + 0.5f * level;
    static float GetFearChance(int level) => 0.05f + 0.02f * level;
    static float GetMissChance(int level) => 0.3f + 0.05f * level;
    public override BuffData CreateBuff(int level) =>
        new BuffDataTerror { id = BuffIds.Terror, terrorizeChance = GetFearChance(level), terrorizeDuration = GetDur(level),
            missChance = GetMissChance(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) =>
        [Percent(GetFearChance(level), 0.02), ExactSeconds(GetDur(level), 0.5f), Percent(GetMissChance(level), 0.05)];
}

public sealed class SkillDataBaseStrikeMirror() : SkillPassiveDataBase("STRIKE_MIRROR", 5, 11)
{
    /// <summary>
    /// Chance and share grow together: level 2 mirrors with a chance of 0.12 and a share of 0.2.
    /// </summary>
    static float GetMirrorChance(int level) => 0.06f + 0.03f * level;
    static float GetDamagePercentage(int level) => 0.1f + 0.05f * level;
    public override BuffData CreateBuff(int level) =>
        new BuffDataMirrorDamageAlly { id = BuffIds.StrikeMirror, mirrorChance = GetMirrorChance(level), mirrorPercentage = GetDamagePercentage(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetMirrorChance(level), 0.03), Percent(GetDamagePercentage(level), 0.05)];
}

public sealed class SkillDataBaseFeelsBetter() : SkillPassiveDataBase("FEELSBETTER", 8, 5)
{
    /// <summary>
    /// Level 0 gives 0.15 and level 3 gives 0.30; the 0.05 in the description repeats this slope.
    /// </summary>
    static float GetShieldPrecentage(int level) => 0.15f + 0.05f * level;
    public override BuffData CreateBuff(int level) => new BuffDataFeelsBetter { id = BuffIds.FeelsBetter, shieldPercentage = GetShieldPrecentage(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetShieldPrecentage(level), 0.05)];
}
