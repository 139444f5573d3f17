/*
 * Computes what one hero's skills do at a given level, from an ultimate of repeated waves to
 * passives that are a single buff. For active skills SetLevel writes length, cooldown and events
 * into SkillActiveData, while passives return a ready buff from CreateBuff. Where the cooldown
 * shrinks with level, SetLevel takes it from GetCooldown, and cooldownStep gives the size of the
 * step. Earthquake only supplies a number; Shock Wave reads it while building its events, and its
 * description counts those events, so SetLevel has to come first for the text to include the extra
 * waves.
 */
namespace Vandrel.Simulation;

/// <summary>Strikes the ground again and again; each wave hits everybody.</summary>
public sealed class SkillDataBaseShockWave : SkillActiveDataBase
{
    const float COOLDOWN_BASE = 300, COOLDOWN_DEC = 15, DUR_START = 1.3666667f, DUR_ATTACK = 0.8f, DUR_END = 0.6666667f;
    const int NUM_ATTACKS_BASE = 6;
    const double DAMAGE_INIT = 5, DAMAGE_LEVEL = 2.5;

    /// <summary>
    /// The fade times rest on constants alone and can be set once here; the lengths that depend on
    /// the number of waves have to wait for SetLevel.
    /// </summary>
    public SkillDataBaseShockWave() : base("SHOCK_WAVE", 0, 6) => (timeFadeOutStart, timeFadeOutEnd) = (DUR_START, DUR_START + 0.2f);

    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        // Earthquake at level 1 adds 2 waves to the 6, and dur then becomes 8 * 0.8 + 1.37 + 0.67,
        // about 8.43 instead of 6.83.
        var waves = NUM_ATTACKS_BASE + (int)Sum<SkillEnhancerBaseEarthquake>(enhancers, static (enhancer, at) => enhancer.GetAttackTimes(at));
        data.dur = durStayInFrontCurtain = durNonslowable = waves * DUR_ATTACK + DUR_START + DUR_END;
        (data.durInvulnurability, data.cooldownMax) = (5, GetCooldown(level, null));
        // One BuffData object is shared by all the wave events, so changing it through one of them
        // would change them all. Its damage time is 0.4, the middle of the wave, and does not
        // include the wave's own start.
        var wave = new BuffData
        {
            dur = DUR_ATTACK, events = [new BuffEventDamageAll { time = DUR_ATTACK / 2, damageInDps = DAMAGE_INIT + DAMAGE_LEVEL * level,
                damageType = DamageType.SKILL }],
        };
        (data.events, data.animEvents) = ([], []);
        // Wave i starts at 1.37 + 0.8 * i and hits 0.4 later, so the first blow falls at about
        // 1.77 and the second at 2.57. The animation event repeats the start time of its wave, and
        // the two must move together.
        for (var i = 0; i < waves; i++)
        {
            data.events.Add(new SkillEventBuffSelf { time = DUR_START + DUR_ATTACK * i, buff = wave });
            data.animEvents.Add(new SkillAnimEvent(DUR_START + DUR_ATTACK * i, 1));
        }
        // Placed where the last wave ends, which leaves DUR_END for the rest of the skill.
        data.animEvents.Add(new SkillAnimEvent(DUR_START + DUR_ATTACK * waves, 2));
    }

    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        AddSoundEvent(world, by, new SoundIdaUlti(data, 1));
        AddSoundVoEvent(world, by, "voIdaUlti");
    }

    /// <summary>
    /// SetLevel takes its cooldown from here too, and may pass null because data is not used: 285
    /// at level 1, 240 at level 4.
    /// </summary>
    protected override float GetCooldown(int level, SkillActiveData? data) => COOLDOWN_BASE - COOLDOWN_DEC * level;
    protected override float cooldownStep => COOLDOWN_DEC;
    /// <summary>
    /// One event stands for one wave, so the length of the events list is the number shown. An
    /// event of another kind added in SetLevel would be counted as a wave. With null data the text
    /// shows 6.
    /// </summary>
    protected override DescArg[] GetDescArgs(int level, SkillData? data) =>
        [Number((data as SkillActiveData)?.events.Count ?? NUM_ATTACKS_BASE), Percent(DAMAGE_INIT + DAMAGE_LEVEL * level, DAMAGE_LEVEL)];
}

/// <summary>
/// Has no effect but through Shock Wave's SetLevel, which finds it by type: level 1 adds 2 waves,
/// level 3 adds 4.
/// </summary>
public sealed class SkillEnhancerBaseEarthquake() : SkillEnhancerBase("EARTHQUAKE", 11, 9)
{
    public int GetAttackTimes(int level) => 1 + level;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Name("SHOCK_WAVE"), Number(GetAttackTimes(level), 1)];
}

/// <summary>Gathers the whole team's strength for one blow at everybody.</summary>
public sealed class SkillDataBaseConcentration() : SkillActiveDataBase("CONCENTRATION", 1, 6)
{
    const float COOLDOWN = 150;

    /// <summary>
    /// A multiple of the team's dps, since SetLevel puts it in damageInTeamDps and not in the
    /// damageInDps that Shock Wave uses: 4.5 at level 1, 6 at level 2.
    /// </summary>
    static double GetDamage(int level) => 3 + 1.5 * level;

    /// <summary>
    /// A single blow at about 4.33 of 5.2. Neither the carrier buff nor its damage event sets a
    /// time, so the time of the skill event is the one to change when moving the hit.
    /// </summary>
    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        (data.dur, data.cooldownMax) = (5.2f, COOLDOWN);
        data.events =
            [new SkillEventBuffSelf { time = 4.3333335f,
                buff = new BuffData { events = [new BuffEventDamageAll { damageInTeamDps = GetDamage(level), damageType = DamageType.SKILL }] } }];
    }

    /// <summary>
    /// The ground sound starts at 4, a third of a second ahead of the blow. It is a number of its
    /// own and has to be moved along with the event time.
    /// </summary>
    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        AddSoundEvent(world, by, new SoundOfSet("idaAutoSkills", 1, 1));
        AddSoundEvent(world, by, new SoundDelayed(4, "idaHitGround", 1));
        AddSoundVoEvent(world, by, "voIdaSkillAuto2");
    }

    protected override float GetCooldown(int level, SkillActiveData? data) => COOLDOWN;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetDamage(level), 1.5)];
}

/// <summary>Strikes much faster, and the weapon stays cool.</summary>
public sealed class SkillDataBaseFastCheerful() : SkillActiveDataBase("FAST_AND_CHEERFUL", 1, 3)
{
    const float COOLDOWN = 140, COOLDOWN_DEC = 30, INITIAL_SPEED = 1, DUR = 2.0333333f;

    /// <summary>
    /// Shared by both buffs and the text, so speed and cooling stay equally long: 15 at level 1, 18
    /// at level 2.
    /// </summary>
    static float GetDuration(int level) => 12 + 3 * level;

    /// <summary>
    /// The speed starts at 1.73 and the heat protection at 2.03, the very end of the skill, so the
    /// second buff also ends 0.3 later. Both run on long after the skill itself is over.
    /// </summary>
    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        (data.dur, data.cooldownMax) = (DUR, GetCooldown(level, null));
        data.events =
        [
            new SkillEventBuffSelf
            {
                time = 1.7333333f,
                buff = new BuffDataAttackSpeed { id = BuffIds.AttackSpeed1, isStackable = true, dur = GetDuration(level), attackSpeedAdd = INITIAL_SPEED,
                    visuals = BuffData.VISUAL_BIT_OFFSET_ATTACK_FAST },
            },
            new SkillEventBuffSelf { time = DUR, buff = new BuffDataWeaponAntiHeat { id = BuffIds.WeaponAntiHeat, dur = GetDuration(level),
                events = [new BuffEventCancelCurrentOverheat()] } },
        ];
    }

    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        AddSoundEvent(world, by, new SoundOfSet("idaAutoSkills", 0, 1));
        AddSoundVoEvent(world, by, "voIdaSkillAuto1");
    }

    /// <summary>
    /// Falls by 30 a level: 110 at level 1, 20 at level 4. The result is positive only up to level
    /// 4, a limit to keep in mind when changing the step or the range of levels.
    /// </summary>
    protected override float GetCooldown(int level, SkillActiveData? data) => COOLDOWN - COOLDOWN_DEC * level;
    protected override float cooldownStep => COOLDOWN_DEC;
    /// <summary>
    /// The speed bonus has no step because it is the same at all levels; only the duration grows.
    /// </summary>
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(INITIAL_SPEED), Seconds(GetDuration(level), 3)];
}

public sealed class SkillDataBaseVillageGirl() : SkillPassiveDataBase("VILLAGE_GIRL", 3, 4)
{
    /// <summary>
    /// An addition to the heat limit, 0.40 at level 1 and 0.55 at level 2.
    /// </summary>
    static float GetHeat(int level) => 0.25f + 0.15f * level;
    public override BuffData CreateBuff(int level) => new BuffDataVillageGirl { id = BuffIds.VillageGirl, heatMaxAdd = GetHeat(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetHeat(level), 0.15)];
}

public sealed class SkillDataBaseMadGirl() : SkillPassiveDataBase("MAD_GIRL", 6, 4)
{
    /// <summary>
    /// Feeds both the buff and the text, so the cap can be changed here alone. Unlike the speed,
    /// 0.45 at level 1, it does not grow with level.
    /// </summary>
    const int MAX_STACK = 5;

    static float GetSpeed(int level) => 0.3f + 0.15f * level;
    public override BuffData CreateBuff(int level) => new BuffDataMadGirl { id = BuffIds.MadGirl, attackSpeedAdd = GetSpeed(level), maxStack = MAX_STACK };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetSpeed(level), 0.15), Number(MAX_STACK)];
}

public sealed class SkillDataBaseChillDown() : SkillPassiveDataBase("CHILL_DOWN", 8, 5)
{
    /// <summary>
    /// A ratio of 0.2 at level 1, rising by 0.1 a level; it would reach 1 at level 9.
    /// </summary>
    static float GetCooling(int level) => 0.1f + 0.1f * level;
    public override BuffData CreateBuff(int level) => new BuffDataChillDown { id = BuffIds.ChillDown, coolRatio = GetCooling(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetCooling(level), 0.1)];
}

public sealed class SkillDataBaseCollectScraps() : SkillPassiveDataBase("COLLECT_SCRAPS", 11, 7)
{
    /// <summary>
    /// Gain per kill and cap grow separately: level 1 gives 0.04 up to 0.50, level 3 gives 0.06 up
    /// to 0.60. If kills simply add up, the first cap takes 13 kills and the second about 10.
    /// </summary>
    static double GetReduction(int level) => 0.03f + 0.01f * level;
    static double GetMax(int level) => 0.45f + 0.05f * level;
    public override BuffData CreateBuff(int level) =>
        new BuffDataCollectScraps { id = BuffIds.CollectScraps, costDecPerKill = GetReduction(level), costDecMax = GetMax(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetReduction(level), 0.01), Percent(GetMax(level), 0.05)];
}

/// <summary>Blows bring the ultimate nearer.</summary>
public sealed class SkillDataBaseHardTraining() : SkillPassiveDataBase("HARD_TRAINING", 3, 5)
{
    /// <summary>
    /// Seconds taken off, 0.4 at level 1 and 0.5 at level 2. They are fractions of a second, which
    /// the text passes through ExactSeconds.
    /// </summary>
    static float GetReduction(int level) => 0.3f + 0.1f * level;
    public override BuffData CreateBuff(int level) =>
        new BuffDataHardTraining { id = BuffIds.HardTraining, isStackable = true, cooldownDecrease = GetReduction(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Name("SHOCK_WAVE"), ExactSeconds(GetReduction(level), 0.1f)];
}

public sealed class SkillDataBaseRecycle() : SkillPassiveDataBase("RECYCLE", 5, 4)
{
    /// <summary>
    /// Handed over as goldFactor, 0.36 at level 1 and 0.60 at level 3; what it multiplies is left
    /// to BuffDataRecycle.
    /// </summary>
    static double GetGold(int level) => 0.24 + 0.12 * level;
    public override BuffData CreateBuff(int level) => new BuffDataRecycle { id = BuffIds.Recycle, goldFactor = GetGold(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetGold(level), 0.12)];
}

/// <summary>Strikes harder at the start of a stage.</summary>
public sealed class SkillDataBaseForge() : SkillPassiveDataBase("FORGE", 9, 11)
{
    static double GetDamage(int level) => 0.3 + 0.15 * level;
    static float GetDuration(int level) => 18 + 2 * level;

    /// <summary>
    /// The passive itself has no dur; the timed damage bonus is packed in effect. Strength and
    /// length both grow: 0.45 for 20 at level 1, 0.60 for 22 at level 2.
    /// </summary>
    public override BuffData CreateBuff(int level) => new BuffDataForge
    {
        id = BuffIds.Forge, effect = new BuffDataDamageAdd { id = BuffIds.Damage7, dur = GetDuration(level), damageAdd = GetDamage(level),
            visuals = BuffData.VISUAL_BIT_OFFSET_DAMAGE_ADD },
    };

    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetDamage(level), 0.15), Seconds(GetDuration(level), 2)];
}
