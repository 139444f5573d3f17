/*
 * Defines a shape-changing hero's active spells, their enhancers and his passives as data scaled
 * by level. SetLevel folds the enhancers it finds into buffs, which it wraps in self-buff events;
 * timed events inside those buffs then swap the weapon, release a stampede or send support
 * animals. The temporary paw weapon from beast mode is the state the spells share: each PlaySound
 * asks the hero whether he is using one and picks its sounds by the answer. Passives depend on the
 * level alone and return a new buff from CreateBuff.
 */
namespace Vandrel.Simulation;

/// <summary>Becomes a beast: slow, enormous blows with his paws.</summary>
public sealed class SkillDataBaseBeastMode() : SkillActiveDataBase("BEAST_MODE", 1, 4)
{
    /// <summary>
    /// DUR_BEAST covers the transformation as well as the fighting time: 3.2 + 25 = 28.2 s. The
    /// description quotes DURATION, the 25 s without the animation.
    /// </summary>
    const float COOLDOWN = 240, DURATION = 25, ATTACK_SPEED_REDUCTION = 0.2f, DUR_ANIM_START = 3.2f, DUR_ANIM_START_REPEAT = 2, DUR_ANIM_END = 3.167f,
        DUR_BEAST = DUR_ANIM_START + DURATION;
    const double DAMAGE_INC_INIT = 30, DAMAGE_INC_PER_LEVEL = 15;

    /// <summary>
    /// Goes straight into damageFactor, so level 2 gives 30 + 2 × 15 = 60.
    /// </summary>
    static double GetDamageIncreaseRatio(int level) => DAMAGE_INC_INIT + DAMAGE_INC_PER_LEVEL * level;

    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        (data.dur, data.durInvulnurability, data.cooldownMax) = (0, 5.2f, COOLDOWN);
        // Collects plain buffs first, so that enhancers can append theirs before all are wrapped
        // into events at the end. The damage buff is the longest, 28.2 + 3.167 = 31.37 s, because
        // it also carries the event that gives the old weapon back at 28.2 s; a buff ending
        // earlier would not span that event and its animation. The others stop at DUR_BEAST.
        List<BuffData> buffs =
        [
            new BuffDataBasicAttacksDamage
            {
                id = BuffIds.BasicAttacksDamage1, dur = DUR_BEAST + DUR_ANIM_END, damageFactor = GetDamageIncreaseRatio(level),
                events =
                [
                    new BuffEventChangeWeaponToTemp { durChange = DUR_ANIM_START, durChangeIfAlreadyUsingTempWeapon = DUR_ANIM_START_REPEAT,
                        weapon = CreatePaws() },
                    new BuffEventChangeWeaponToOrig { time = DUR_BEAST, durChange = DUR_ANIM_END },
                ],
            },
            new BuffDataPlaySoundOnDeath { dur = DUR_BEAST,
                sound = new SoundEventSound("beast", new SoundSimple("druidUltiDeath", 1)) },
            new BuffDataAttackSpeedFactor { id = BuffIds.AttacksSpeed14, dur = DUR_BEAST, attackSpeedFactor = 1 - ATTACK_SPEED_REDUCTION },
        ];
        // Enhancers of other types match no case and add nothing. Each added buff lasts DUR_BEAST,
        // so it ends together with the beast form.
        foreach (var enhancer in enhancers)
            switch (enhancer.enhancerBase)
            {
                case SkillEnhancerMassivePaws paws:
                    // The public counts include the main target, as the description shows them,
                    // but the buff wants the additional enemies. Hence the minus one: 2 becomes 1
                    // and 3 becomes 2.
                    buffs.Add(new BuffDataMultipleTargetsProbability
                    {
                        id = BuffIds.MultipleTargetsProbability, dur = DUR_BEAST,
                        firstProbability = paws.GetFirstProbability(enhancer.level), firstEnemiesAmount = SkillEnhancerMassivePaws.FIRST_ENEMIES_COUNT - 1,
                        secondProbability = paws.GetSecondProbability(enhancer.level), secondEnemiesAmount = SkillEnhancerMassivePaws.SECOND_ENEMIES_COUNT - 1,
                    });
                    break;
                case SkillEnhancerHunterInstinct instinct:
                    buffs.Add(new BuffDataCritFactor { id = BuffIds.CritFactor6, dur = DUR_BEAST, critFactorAdd = instinct.GetCritDamage(enhancer.level) });
                    buffs.Add(new BuffDataCritChance { id = BuffIds.CritChance9, dur = DUR_BEAST, critChanceAdd = instinct.GetCritChance(enhancer.level) });
                    break;
                case SkillEnhancerRageDriven rage:
                    // GetAttackSpeed is a bonus and the buff takes a factor, so 1 is added: level
                    // 2 gives a bonus of 3 and a factor of 4.
                    buffs.Add(new BuffDataAttackSpeedOnHitsCountToSameTarget
                    {
                        id = BuffIds.AttackSpeedOnHitsCountToSameTarget, dur = DUR_BEAST, buffDuration = SkillEnhancerRageDriven.BUFF_DURATION,
                        hitsCount = SkillEnhancerRageDriven.ATTACKS_COUNT, attackSpeed = 1 + rage.GetAttackSpeed(enhancer.level),
                    });
                    break;
            }
        // One self-buff event per buff, with no time set on it; delays such as the weapon's return
        // are set on the events inside the buff.
        data.events = [.. buffs.Select(buff => new SkillEventBuffSelf { buff = buff })];
    }

    /// <summary>
    /// Builds a new weapon on each call, so the one handed to the change event is not shared
    /// between SetLevel calls. Its second attack sound starts 0.17 s after the first.
    /// </summary>
    static WeaponWood CreatePaws()
    {
        var paws = new WeaponWood
        {
            id = WeaponIds.DRUID_ULTI, damageType = DamageType.NONE,
            soundsAttack =
            [
                new TimedSound(0, new SoundVariedSimple("druidGrowAttacks", 1)),
                new TimedSound(0.16666667f, new SoundVariedMultiple(0.65f,
                    [new(1, 0, 0, new("druidPawsAttacks", 1)), new(10, 0, 1, new("druidTailAttacks", 1))])),
            ],
        };
        paws.SetTiming(1.0333333f, 0.2580645f, 0.4f, 0.3f);
        paws.DoNotWaitForNextAttack();
        return paws;
    }

    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        // A unit that is not a Hero counts as not transformed. The short start sound goes with the
        // shorter weapon change of 2 s that SetLevel sets for a hero who already has a temporary
        // weapon.
        var isAlreadyBeast = by is Hero hero && hero.IsUsingTempWeapon();
        // Has to come before the new sound is added, so that the stop concerns what was playing
        // earlier and not the new start.
        if (isAlreadyBeast) StopSound(world, by);
        AddSoundEvent(world, by, new SoundDruidUlti(isAlreadyBeast ? "druidUltiStartShort" : "druidUltiStart", 1));
    }

    protected override float GetCooldown(int level, SkillActiveData? data) => COOLDOWN;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) =>
        [Seconds(DURATION), Percent(GetDamageIncreaseRatio(level), DAMAGE_INC_PER_LEVEL), Percent(ATTACK_SPEED_REDUCTION)];
}

/// <summary>Some of the beast's blows reach the enemies beside the target.</summary>
public sealed class SkillEnhancerMassivePaws() : SkillEnhancerBase("MASSIVE_PAWS", 7, 6)
{
    /// <summary>
    /// Enemies hit in total, main target included. SetLevel subtracts one before passing them to
    /// the buff, so keep both at 1 or more.
    /// </summary>
    public const int FIRST_ENEMIES_COUNT = 2, SECOND_ENEMIES_COUNT = 3;

    /// <summary>
    /// Level 2 gives 0.3 here and 0.2 for the second probability. Both rise by 0.05 per level, so
    /// the gap of 0.1 stays.
    /// </summary>
    public float GetFirstProbability(int level) => 0.2f + 0.05f * level;
    public float GetSecondProbability(int level) => 0.1f + 0.05f * level;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) =>
        [Name("BEAST_MODE"), Percent(GetFirstProbability(level), 0.05), Number(FIRST_ENEMIES_COUNT), Percent(GetSecondProbability(level), 0.05),
            Number(SECOND_ENEMIES_COUNT)];
}

/// <summary>
/// Brings two separate buffs into beast mode, one for crit damage and one for crit chance. At level
/// 2 they add 0.7 and 0.13.
/// </summary>
public sealed class SkillEnhancerHunterInstinct() : SkillEnhancerBase("HUNTER_INSTINCT", 4, 10)
{
    public float GetCritDamage(int level) => 0.5f + 0.1f * level;
    public float GetCritChance(int level) => 0.1f + 0.015f * level;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) =>
        [Name("BEAST_MODE"), Percent(GetCritDamage(level), 0.1), Percent(GetCritChance(level), 0.015)];
}

public sealed class SkillEnhancerRageDriven() : SkillEnhancerBase("RAGE_DRIVEN", 11, 8)
{
    public const int ATTACKS_COUNT = 3;
    public const float BUFF_DURATION = 1.5f;

    /// <summary>
    /// A bonus, not a factor: 2 at level 0, shown as it is in the description, while beast mode
    /// adds 1 for the buff.
    /// </summary>
    public float GetAttackSpeed(int level) => 2 + 0.5f * level;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) =>
        [Name("BEAST_MODE"), Number(ATTACKS_COUNT), Percent(GetAttackSpeed(level), 0.5), Seconds(BUFF_DURATION)];
}

/// <summary>Animals run over the enemies, one after the other.</summary>
public sealed class SkillDataBaseStampede() : SkillActiveDataBase("STAMPEDE", 1, 7)
{
    const float COOLDOWN = 180, DUR_ANIM = 3.067f, DUR_BETWEEN_SPAWN = 0.7f;
    const int HITS_COUNT = 3;

    static double GetDamageMultiplier(int level) => 4 + 2 * level;

    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        (data.dur, data.durInvulnurability, data.cooldownMax) = (DUR_ANIM, DUR_ANIM, COOLDOWN);
        // Without the enhancer 3 animals run; at enhancer level 2 it adds 1 + 2, which makes 6.
        var count = HITS_COUNT + (int)Sum<SkillEnhancerStrengthInNumbers>(enhancers, static (enhancer, at) => enhancer.GetAnimalsCount(at));
        // The herd buff lasts one second per animal, while spawns are 0.7 s apart, so it outlives
        // its last spawn at any count: with 6 animals the last comes at 4.2 of 6 s. Raising
        // DUR_BETWEEN_SPAWN above 1 would break this.
        var herd = new BuffData { dur = count, events = [] };
        // Counting from 1 puts the first animal 0.7 s after the herd buff starts. GetDescArgs
        // takes the number of events as the number of animals, so an event of another kind added
        // here would be counted too.
        for (var i = 1; i <= count; i++) herd.events.Add(new BuffEventSpawnStampede { time = DUR_BETWEEN_SPAWN * i, damageMul = GetDamageMultiplier(level) });
        // Starts halfway through the animation, at 1.53 s. With 3 animals the last spawns at 1.53
        // + 2.1 = 3.63 s, after the cast of 3.07 s has ended.
        data.events = [new SkillEventBuffSelf { time = DUR_ANIM / 2, buff = herd }];
    }

    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        // Picks between two clips and two voice lines; for a unit that is not a Hero the human
        // ones are used.
        var isBeast = by is Hero hero && hero.IsUsingTempWeapon();
        AddSoundEvent(world, by, new SoundOfSet("druidAutoSkills", isBeast ? 1 : 0, 1));
        AddSoundVoEvent(world, by, isBeast ? "voDruidStampedeBeast" : "voDruidStampede");
    }

    protected override float GetCooldown(int level, SkillActiveData? data) => COOLDOWN;
    /// <summary>
    /// Shows the real herd size once SetLevel has run, enhancer included, and the base 3 without
    /// data.
    /// </summary>
    protected override DescArg[] GetDescArgs(int level, SkillData? data) =>
        [Number(data is SkillActiveData { events: [SkillEventBuffSelf { buff.events.Count: var count }] } ? count : HITS_COUNT),
            Percent(GetDamageMultiplier(level), 2)];
}

public sealed class SkillEnhancerStrengthInNumbers() : SkillEnhancerBase("STRENGTH_IN_NUMBERS", 3, 4)
{
    /// <summary>
    /// Even level 0 brings one extra animal. SetLevel of the stampede adds this to its base count.
    /// </summary>
    public int GetAnimalsCount(int level) => 1 + level;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Name("STAMPEDE"), Number(GetAnimalsCount(level), 1)];
}

/// <summary>Sends a friendly animal to a hero; its brothers may come along.</summary>
public sealed class SkillDataBaseLarry() : SkillActiveDataBase("LARRY", 1, 8)
{
    const float COOLDOWN = 120, BUFF_DURATION = 20, DUR_ANIM = 3.667f, DUR_ANIM_START = 2;

    static float GetAttackSpeed(int level) => 0.2f + 0.1f * level;

    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        (data.dur, data.durInvulnurability, data.cooldownMax) = (DUR_ANIM, DUR_ANIM, COOLDOWN);
        // The checks below treat a negative level as not present. Level 0 is a valid level, so the
        // comparison must stay at >= 0; with > 0 a companion at level 0 would not come.
        int curly = LevelOf<SkillEnhancerCurly>(enhancers), moe = LevelOf<SkillEnhancerMoe>(enhancers);
        // One clip index for both the arrival and the departure sound: 1 if at least one companion
        // comes along, otherwise 0. The companions get no sounds of their own below.
        var clip = curly >= 0 || moe >= 0 ? 1 : 0;
        // Spans the rest of the cast, 3.667 - 2 = 1.667 s. It has to be longer than the latest
        // spawn in it, which is 1 s; the buffs the animals bring have their own 20 s.
        var animals = new BuffData
        {
            dur = DUR_ANIM - DUR_ANIM_START,
            events =
            [
                new BuffEventSpawnSupportAnimal
                {
                    skin = SupportAnimal.Skin.LARRY, spawnSound = CreateSound("druidLarrySkillAnimalSpawn", clip),
                    disappearSound = CreateSound("druidLarrySkillAnimalDisappear", clip),
                    buff = new BuffDataAttackSpeed { id = BuffIds.AttackSpeed14, dur = BUFF_DURATION, attackSpeedAdd = GetAttackSpeed(level),
                        visuals = BuffData.VISUAL_BIT_OFFSET_ATTACK_FAST },
                },
            ],
        };
        // Times here count from the start of the carrying buff, so Curly appears at 2 + 0.5 = 2.5
        // s of the cast and Moe at 3 s.
        if (curly >= 0)
            animals.events.Add(new BuffEventSpawnSupportAnimal
            {
                time = 0.5f, skin = SupportAnimal.Skin.CURLY,
                buff = new BuffDataCritChance { id = BuffIds.CritChance8, dur = BUFF_DURATION,
                    critChanceAdd = SkillEnhancerCurly.GetCriticalDamageChanceAdd(curly), visuals = BuffData.VISUAL_BIT_OFFSET_CRIT_CHANCE },
            });
        if (moe >= 0)
            animals.events.Add(new BuffEventSpawnSupportAnimal
            {
                time = 1, skin = SupportAnimal.Skin.MOE,
                buff = new BuffDataDamageAdd { id = BuffIds.Damage12, dur = BUFF_DURATION, damageAdd = SkillEnhancerMoe.GetDamage(moe),
                    visuals = BuffData.VISUAL_BIT_OFFSET_DAMAGE_ADD },
            });
        data.events = [new SkillEventBuffSelf { time = DUR_ANIM_START, buff = animals }];
    }

    static SoundEventSound CreateSound(string clips, int clip) => new("larry", new SoundOfSet(clips, clip, 1));

    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        var isBeast = by is Hero hero && hero.IsUsingTempWeapon();
        AddSoundEvent(world, by, new SoundOfSet("druidAutoSkills", isBeast ? 3 : 2, 1));
        AddSoundVoEvent(world, by, isBeast ? "voDruidLarryBeast" : "voDruidLarry");
    }

    protected override float GetCooldown(int level, SkillActiveData? data) => COOLDOWN;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetAttackSpeed(level), 0.1), Seconds(BUFF_DURATION)];
}

public sealed class SkillEnhancerCurly() : SkillEnhancerBase("CURLY", 5, 6)
{
    /// <summary>
    /// Static, since the spell works from the level alone and holds no enhancer object. Level 2
    /// gives 0.12.
    /// </summary>
    public static float GetCriticalDamageChanceAdd(int level) => 0.08f + 0.02f * level;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Name("LARRY"), Percent(GetCriticalDamageChanceAdd(level), 0.02)];
}

public sealed class SkillEnhancerMoe() : SkillEnhancerBase("MOE", 8, 10)
{
    /// <summary>
    /// Also called with just the level; 0.4 at level 2, used as an added share of damage.
    /// </summary>
    public static double GetDamage(int level) => 0.2f + 0.1f * level;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Name("LARRY"), Percent(GetDamage(level), 0.1)];
}

public sealed class SkillDataBaseGoForTheEyes() : SkillPassiveDataBase("GO_FOR_THE_EYES", 9, 9)
{
    const float BLIND_CHANCE = 0.3f, MISS_CHANCE = 0.5f;

    static float GetBlindDuration(int level) => 2 + level;
    /// <summary>
    /// The constructor takes chance, duration and miss chance by position, and all three are
    /// floats, so a swapped pair would still compile. Only the duration grows: 2 s at level 0 and 4
    /// s at level 2.
    /// </summary>
    public override BuffData CreateBuff(int level) => new BuffDataBlind(BLIND_CHANCE, GetBlindDuration(level), MISS_CHANCE) { id = BuffIds.Blind };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(BLIND_CHANCE), Seconds(GetBlindDuration(level), 1), Percent(MISS_CHANCE)];
}

public sealed class SkillDataBaseImpulsive() : SkillPassiveDataBase("IMPULSIVE", 13, 6)
{
    const double HEALTH_LOST_RATIO_NEEDED = 0.25;

    /// <summary>
    /// Level 2 gives 3. The share of lost health stays at 0.25 on each level and goes to both buff
    /// and description.
    /// </summary>
    static float GetDamageFactor(int level) => 2 + 0.5f * level;
    public override BuffData CreateBuff(int level) =>
        new BuffDataIncreaseAttackWhenHealthLost { damageFactor = GetDamageFactor(level), healthLostRatio = HEALTH_LOST_RATIO_NEEDED };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(HEALTH_LOST_RATIO_NEEDED), Percent(GetDamageFactor(level), 0.5)];
}
