/*
 * Builds songs and passives that speed up, strengthen or shield allies and weaken enemies.
 * SetLevel writes an active skill's timeline into SkillActiveData, and CreateBuff returns the buff
 * of a passive. Enhancers are read in two ways: Battlecry adds up the Heroism bonus and appends a
 * buff, while Weeping Song walks the list and attaches extra debuffs to its song. Several buffs
 * want a multiplier or a negative number where the text wants the bare bonus, so the helper
 * methods return the bare bonus and the buff code adds 1, subtracts from 1 or changes the sign.
 */
namespace Vandrel.Simulation;

/// <summary>Plays until everybody's skills recover many times as fast.</summary>
public sealed class SkillDataBaseBittersweet : SkillActiveDataBase
{
    const float CD_FACTOR_BASE = 5, DUR_START = 1, DUR_END = 1, COOLDOWN = 360, VERSE = 1.333f;

    /// <summary>
    /// The fade starts at the same moment as the music, DUR_START, but is written as a plain number
    /// and has to be moved by hand with it.
    /// </summary>
    public SkillDataBaseBittersweet() : base("BITTERSWEET", 0, 8) => (timeFadeOutStart, timeFadeOutEnd) = (1, 1.2f);

    /// <summary>
    /// Sets the length of the buff, the room for verses and the number in the text: 5.5 at level 1,
    /// 8 at level 6.
    /// </summary>
    static float GetDurMiddle(int level) => 5 + 0.5f * level;

    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        var middle = GetDurMiddle(level);
        (data.dur, data.durInvulnurability, data.cooldownMax) = (DUR_START + middle + DUR_END, 5, COOLDOWN);
        // The buff runs from 1 to 1 + middle and leaves DUR_END without it. The factor is 5 + 1 =
        // 6 because it includes the normal recovery, while the text shows only the added 5.
        data.events = [new SkillEventBuffSelf { time = DUR_START,
            buff = new BuffDataBittersweet { id = BuffIds.Bittersweet, dur = middle, skillCooldownFactor = CD_FACTOR_BASE + 1 } }];
        // Only whole verses count, so the fraction is dropped and the loop stretches them over the
        // middle part: at level 1, 5.5 / 1.333 gives 4 verses, 1.375 apart. Steps of VERSE would
        // leave a gap before the closing event. A middle shorter than VERSE would give 0 verses,
        // and the loop with its division would not run.
        var verses = (int)(middle / VERSE);
        data.animEvents = [];
        for (var i = 0; i < verses; i++) data.animEvents.Add(new SkillAnimEvent(DUR_START + i * (middle / verses), 1));
        data.animEvents.Add(new SkillAnimEvent(middle + DUR_START, 2));
    }

    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        AddSoundVoEvent(world, by, "voJimUlti");
        AddSoundEvent(world, by, new SoundJimUlti(data, 1));
    }

    protected override float GetCooldown(int level, SkillActiveData? data) => COOLDOWN;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(CD_FACTOR_BASE), ExactSeconds(GetDurMiddle(level), 0.5f)];
}

/// <summary>Makes the team strike harder and faster.</summary>
public sealed class SkillDataBaseBattlecry : SkillActiveDataBase
{
    const float COOLDOWN = 90, DURATION = 15, DUR_BEGIN = 1.2f, DUR_END = 3.1333334f;

    /// <summary>
    /// The fade begins just as the buffs arrive, since both use DUR_BEGIN.
    /// </summary>
    public SkillDataBaseBattlecry() : base("BATTLECRY", 1, 6) => (timeFadeOutStart, timeFadeOutEnd) = (DUR_BEGIN, DUR_BEGIN + 0.2f);

    /// <summary>
    /// Damage gains 0.1 a level and speed half of that: 0.5 and 0.25 at level 1. Both steps are
    /// written out again in GetDescArgs.
    /// </summary>
    static double GetDamageAdd(int level) => 0.4f + 0.1f * level;
    static float GetSpeedAdd(int level) => 0.2f + 0.05f * level;

    /// <summary>
    /// Both team buffs start at 1.2 and last 15, well past the skill's own 4.33. They are separate
    /// events with ids of their own, and a Heroism buff may follow as a third.
    /// </summary>
    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        (data.dur, data.durInvulnurability, data.cooldownMax) = (DUR_BEGIN + DUR_END, 3, COOLDOWN);
        data.events =
        [
            new SkillEventBuffAllAllies
            {
                time = DUR_BEGIN,
                buff = new BuffDataDamageAdd { id = BuffIds.Damage3, isStackable = true, dur = DURATION, damageAdd = GetDamageAdd(level),
                    visuals = BuffData.VISUAL_BIT_OFFSET_DAMAGE_ADD },
            },
            new SkillEventBuffAllAllies
            {
                time = DUR_BEGIN,
                buff = new BuffDataAttackSpeed { id = BuffIds.AttackSpeed2, isStackable = true, dur = DURATION, attackSpeedAdd = GetSpeedAdd(level),
                    visuals = BuffData.VISUAL_BIT_OFFSET_ATTACK_FAST },
            },
        ];
        // Heroism at level 1 yields 0.6. The check below keeps a critical buff without any bonus
        // out of the list when the enhancer is missing; data.events must already be assigned, as
        // the buff is appended to it.
        var heroism = Sum<SkillEnhancerBaseHeroism>(enhancers, static (enhancer, at) => enhancer.GetBonus(at));
        if (heroism > 0)
            data.events.Add(new SkillEventBuffAllAllies { time = DUR_BEGIN,
                buff = new BuffDataCritFactor { id = BuffIds.CritFactor0, isStackable = true, dur = DURATION, critFactorAdd = heroism } });
    }

    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        AddSoundVoEvent(world, by, "voJimSkillBattlecry");
        AddSoundEvent(world, by, new SoundOfSet("jimBattleCry", SoundOfSet.ANY, 1, 0.8f));
    }

    protected override float GetCooldown(int level, SkillActiveData? data) => COOLDOWN;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) =>
        [Percent(GetDamageAdd(level), 0.1), Percent(GetSpeedAdd(level), 0.05), Seconds(DURATION)];
}

/// <summary>
/// Reaches the allies only with Battlecry, at the same moment and for the same DURATION as its
/// other buffs.
/// </summary>
public sealed class SkillEnhancerBaseHeroism() : SkillEnhancerBase("HEROISM", 6, 4)
{
    public double GetBonus(int level) => 0.5 + 0.1 * level;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Name("BATTLECRY"), Percent(GetBonus(level), 0.1)];
}

/// <summary>A song so sad that enemies forget to defend themselves.</summary>
public sealed class SkillDataBaseWeepingSong : SkillActiveDataBase
{
    /// <summary>
    /// BUFF_DURATION outlasts the skill: the song starts at 0.1 and runs to 14.1, while the skill
    /// is over at 12.
    /// </summary>
    const float COOLDOWN = 160, COOLDOWN_DEC = 10, BUFF_DURATION = 14, DUR_BEGIN = 0.1f, DUR_MIDDLE = 12;

    /// <summary>
    /// Times for the sounds in PlaySound, where the index also picks the sound from the set. A new
    /// entry therefore needs a matching sound in jimWeepingSong.
    /// </summary>
    static readonly float[] verses = [1.6f, 3.6f, 5.8f, 7.8f];

    public SkillDataBaseWeepingSong() : base("WEEPING_SONG", 1, 8) => (timeFadeOutStart, timeFadeOutEnd) = (0.1f, 0.3f);

    static float GetDefReduction(int level) => 0.27f + 0.06f * level;

    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        (data.dur, data.cooldownMax) = (DUR_MIDDLE, GetCooldown(level, null));
        // The song is a buff on the singer that carries the debuff for others. That debuff lasts
        // just 1 against the song's 14, so a steady effect depends on its being given anew. At
        // level 1 damageTakenFactor is 1 + 0.33 = 1.33, and above 1 means more damage.
        var song = new BuffDataWeepingSong
        {
            dur = BUFF_DURATION,
            defenseDebuff = new BuffDataDefense { id = BuffIds.Defense3, dur = 1, damageTakenFactor = 1 + GetDefReduction(level),
                visuals = BuffData.VISUAL_BIT_OFFSET_DEFENSELESS },
        };
        // Each kind of enhancer fills its own slot in song, and a slot without its enhancer keeps
        // its default. Values are assigned, not added up as in Battlecry, so of two enhancers of
        // the same kind the later one in the list would win.
        foreach (var enhancer in enhancers)
        {
            // GetSlow returns a positive share for the text, and the minus sign here makes it a
            // slowdown: -0.18 at level 1.
            if (enhancer.enhancerBase is SkillEnhancerBaseDepression sadder)
                song.attackSpeedDebuff = new BuffDataAttackSpeed { id = BuffIds.AttackSpeed3, dur = 1, attackSpeedAdd = -sadder.GetSlow(enhancer.level),
                    visuals = BuffData.VISUAL_BIT_OFFSET_ATTACK_SLOW };
            else if (enhancer.enhancerBase is SkillEnhancerBaseNotSoFast generous)
                song.dropGoldDebuff = new BuffDataDropGold { id = BuffIds.NotSoFast, dur = 1, dropGoldFactorAdd = generous.GetGold(enhancer.level) };
        }
        data.events = [new SkillEventBuffSelf { time = DUR_BEGIN, buff = song }];
    }

    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        AddSoundVoEvent(world, by, "voJimSkillWeepingsong");
        for (var i = 0; i < verses.Length; i++) AddSoundEvent(world, by, new SoundOfSet("jimWeepingSong", i, 1, verses[i]));
    }

    /// <summary>
    /// SetLevel passes null, as data plays no part: 150 at level 1, 120 at level 4.
    /// </summary>
    protected override float GetCooldown(int level, SkillActiveData? data) => COOLDOWN - COOLDOWN_DEC * level;
    protected override float cooldownStep => COOLDOWN_DEC;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetDefReduction(level), 0.06), Seconds(BUFF_DURATION)];
}

public sealed class SkillEnhancerBaseDepression() : SkillEnhancerBase("DEPRESSION", 3, 6)
{
    public float GetSlow(int level) => 0.12f + 0.06f * level;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Name("WEEPING_SONG"), Percent(GetSlow(level), 0.06)];
}

/// <summary>
/// Works only while Weeping Song's gold debuff is on an enemy; level 1 adds 0.40 to the drop
/// factor.
/// </summary>
public sealed class SkillEnhancerBaseNotSoFast() : SkillEnhancerBase("NOT_SO_FAST", 6, 6)
{
    public float GetGold(int level) => 0.25f + 0.15f * level;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Name("WEEPING_SONG"), Percent(GetGold(level), 0.15)];
}

public sealed class SkillDataBaseLullaby() : SkillPassiveDataBase("LULLABY", 4, 9)
{
    /// <summary>
    /// Seconds rather than a share of the cooldown: 1.8 at level 1, 2.6 at level 3.
    /// </summary>
    static float GetReduction(int level) => 1.4f + 0.4f * level;
    public override BuffData CreateBuff(int level) => new BuffDataLullaby { id = BuffIds.Lullaby, cooldownReductionAmount = GetReduction(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [ExactSeconds(GetReduction(level), 0.4f)];
}

public sealed class SkillDataBasePartyTime() : SkillPassiveDataBase("PARTY_TIME", 8, 9)
{
    const float DURATION = 12;

    static double GetDamageAdd(int level) => 0.25 + 0.05 * level;

    /// <summary>
    /// The passive holds the bonus ready in effect, a timed buff with its own id: 0.30 for 12 at
    /// level 1. DURATION does not depend on level, so the text gives it no step.
    /// </summary>
    public override BuffData CreateBuff(int level) => new BuffDataPartyTime
    {
        id = BuffIds.PartyTime,
        effect = new BuffDataDamageAdd { id = BuffIds.Damage0, isStackable = true, dur = DURATION, damageAdd = GetDamageAdd(level),
            visuals = BuffData.VISUAL_BIT_OFFSET_DAMAGE_ADD },
    };

    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetDamageAdd(level), 0.05), Seconds(DURATION)];
}

public sealed class SkillDataBaseTogetherWeStand() : SkillPassiveDataBase("TOGETHER_WE_STAND", 12, 8)
{
    /// <summary>
    /// A reduction here, but a factor in the buff: level 1 turns 0.06 into 0.94, level 3 turns 0.10
    /// into 0.90. Passing it on without the subtraction would cut damage almost to nothing.
    /// </summary>
    static float GetReduction(int level) => 0.04f + 0.02f * level;
    public override BuffData CreateBuff(int level) => new BuffDataTogetherWeStand { id = BuffIds.TogetherWeStand, damageTakenFactor = 1 - GetReduction(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetReduction(level), 0.02)];
}

public sealed class SkillDataBasePrettyFace() : SkillPassiveDataBase("PRETTY_FACE", 8, 4)
{
    /// <summary>
    /// Kept positive for the text and negated in CreateBuff, so that it lowers taunt: 0.16 at level
    /// 1 becomes -0.16.
    /// </summary>
    static float GetTaunt(int level) => 0.08f + 0.08f * level;
    public override BuffData CreateBuff(int level) => new BuffDataTaunt { id = BuffIds.Taunt1, tauntAdd = -GetTaunt(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetTaunt(level), 0.08)];
}

/// <summary>When a friend falls, another one gets a shield.</summary>
public sealed class SkillDataBaseDividedWeFall() : SkillPassiveDataBase("DIVIDED_WE_FALL", 10, 5)
{
    /// <summary>
    /// A ratio and not a number of points, 0.42 at level 1 and 0.54 at level 2. The shield's
    /// duration is a fixed 1000 that neither grows with level nor appears in the text.
    /// </summary>
    static float GetShield(int level) => 0.3f + 0.12f * level;
    public override BuffData CreateBuff(int level) =>
        new BuffDataDividedWeFall { id = BuffIds.DividedWeFall, shieldRatio = GetShield(level), shieldDur = 1000 };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetShield(level), 0.12)];
}
