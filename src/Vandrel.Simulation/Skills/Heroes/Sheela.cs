/*
 * Builds the skills of a hero who lives by daggers and gold. Active skills write timed events into
 * the given data, and the gold run also subtracts its enhancer from the cooldown there, so its
 * cooldown is read back from the data later. The passives turn a level into one buff, mostly with
 * a fixed duration or chance beside a growing number. Descriptions call the same formulas with the
 * step per level typed next to them.
 */
namespace Vandrel.Simulation;

/// <summary>A rain of daggers on everybody; who is hit drops more gold.</summary>
public sealed class SkillDataBaseMasterThief() : SkillActiveDataBase("MASTER_THIEF", 0, 6)
{
    const float COOLDOWN = 210, LOOT_DURATION = 20;
    /// <summary>
    /// The gold bonus does not depend on the level; levels only lengthen the rain.
    /// </summary>
    const double LOOT_INIT = 0.35;

    /// <summary>
    /// 12 s at level 0, 14 s at level 1.
    /// </summary>
    static float GetDuration(int level) => 12 + 2 * level;

    /// <summary>
    /// The cast itself has length 0, and the invulnerability of 5 s ends well before the buff,
    /// which lasts at least 12 s.
    /// </summary>
    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        (data.dur, data.durInvulnurability, data.cooldownMax) = (0, 5, COOLDOWN);
        // Exists only for the time of the buff, which swaps it in and out again.
        var weapon = new WeaponWoodAllRanged
        {
            id = WeaponIds.SHEELA_ULTI, damageType = DamageType.SKILL, projectileType = Projectile.Type.SHEELA,
            targetType = Projectile.TargetType.SINGLE_ENEMY, durFly = 0.25f,
            soundsAttack = [new TimedSound(0.3793f, new SoundVariedSimple("sheelaAttacks", 1))],
        };
        weapon.SetTiming(0.8667f, 0.4f, 0);
        // Kept in one variable because the buff's end and the return of the old weapon must fall
        // together.
        var dur = GetDuration(level);
        data.events =
        [
            new SkillEventBuffSelf
            {
                // The buff carries the gold buff meant for those who are hit. That one lasts 20 s
                // from its own start, so it can outlive the rain, and it may stack.
                buff = new BuffDataMasterThief
                {
                    id = BuffIds.MasterThief, dur = dur,
                    lootIncBuff = new BuffDataDropGold { id = BuffIds.DropGold2, dur = LOOT_DURATION, isStackable = true, dropGoldFactorAdd = LOOT_INIT },
                    events = [new BuffEventChangeWeaponToTemp { durChange = 1.3667f, weapon = weapon },
                        new BuffEventChangeWeaponToOrig { time = dur, durChange = 0.7f }],
                },
            },
        ];
    }

    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        AddSoundEvent(world, by, new SoundSimple("sheelaUlti", 1));
        AddSoundVoEvent(world, by, "voSheelaUlti");
    }

    protected override float GetCooldown(int level, SkillActiveData? data) => COOLDOWN;
    /// <summary>
    /// Only the first value gets a step, since the other two are the same at every level.
    /// </summary>
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Seconds(GetDuration(level), 2), Percent(LOOT_INIT), Seconds(LOOT_DURATION)];
}

/// <summary>Cuts and stuns everybody.</summary>
public sealed class SkillDataBaseSliceDice() : SkillActiveDataBase("SLICE_AND_DICE", 1, 6)
{
    /// <summary>
    /// HIT is the one moment for damage, stun and the second sound; changing it moves the three
    /// together.
    /// </summary>
    const float COOLDOWN = 90, HIT = 0.6f;

    static double GetDamage(int level) => 4 + 2 * level;
    /// <summary>
    /// Half a second more per level: 2, 2.5, 3.
    /// </summary>
    static float GetStunDuration(int level) => 2 + 0.5f * level;

    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        (data.dur, data.cooldownMax) = (1.8f, COOLDOWN);
        // Damage and stun are separate events at 0.6 s, a third of the way into the 1.8 s cast.
        data.events =
        [
            new SkillEventDamageAll { time = HIT, damageInDps = GetDamage(level), canCrit = true, damageType = DamageType.SKILL },
            new SkillEventStunAll { time = HIT,
                buff = new BuffDataStun { id = BuffIds.Stun3, dur = GetStunDuration(level), visuals = BuffData.VISUAL_BIT_OFFSET_STUN } },
        ];
    }

    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        AddSoundEvent(world, by, new SoundOfSet("sheelaAutoSkills", 0, 1));
        // The last argument delays the sound to the blow.
        AddSoundEvent(world, by, new SoundOfSet("sheelaAutoSkillBacks", 0, 1, HIT));
        AddSoundVoEvent(world, by, "voSheelaSkillAuto1");
    }

    protected override float GetCooldown(int level, SkillActiveData? data) => COOLDOWN;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetDamage(level), 2), ExactSeconds(GetStunDuration(level), 0.5f)];
}

/// <summary>Sends Emmet out for the enemies' gold.</summary>
public sealed class SkillDataBaseRunEmmetRun() : SkillActiveDataBase("RUN_EMMET_RUN", 1, 4)
{
    const float COOLDOWN = 150;

    /// <summary>
    /// A factor for the stolen gold: 2 at level 0, 3 at level 1.
    /// </summary>
    static double GetGold(int level) => 2 + level;

    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        data.dur = 4;
        // Counts down from the constant, so running SetLevel again gives the same result. One
        // enhancer at level 0 leaves 135 s, at level 1 it leaves 120 s.
        data.cooldownMax = COOLDOWN - (float)Sum<SkillEnhancerBaseSwiftEmmet>(enhancers, static (enhancer, at) => enhancer.GetDuration(at));
        // The plain BuffData sets no values of its own and serves only to carry the stealing
        // event, which starts 2.67 s into the 4 s cast.
        data.events = [new SkillEventBuffSelf { time = 2.6667f, buff = new BuffData { events = [new BuffEventStealGold { goldFactor = GetGold(level) }] } }];
    }

    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        AddSoundEvent(world, by, new SoundOfSet("sheelaAutoSkills", 1, 1));
        AddSoundEvent(world, by, new SoundOfSet("sheelaAutoSkillBacks", 1, 1, 1.2f));
        AddSoundVoEvent(world, by, "voSheelaSkillAuto2");
    }

    /// <summary>
    /// Returns what SetLevel stored, so that the enhancer's cut is seen; a hero without the skill
    /// gets 150.
    /// </summary>
    protected override float GetCooldown(int level, SkillActiveData? data) => data?.cooldownMax ?? COOLDOWN;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetGold(level), 1)];
}

public sealed class SkillEnhancerBaseSwiftEmmet() : SkillEnhancerBase("SWIFT_EMMET", 5, 4)
{
    /// <summary>
    /// Despite the name this is the time taken off the cooldown, not the length of anything: 15,
    /// 30, 45.
    /// </summary>
    public float GetDuration(int level) => 15 + 15 * level;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Name("RUN_EMMET_RUN"), Seconds(GetDuration(level), 15)];
}

public sealed class SkillDataBasePoisonedDaggers() : SkillPassiveDataBase("POISONED_DAGGERS", 3, 9)
{
    const float DURATION = 5;

    /// <summary>
    /// Kept positive for the description; CreateBuff turns the sign.
    /// </summary>
    static double GetDamageReduction(int level) => 0.15 + 0.05 * level;

    /// <summary>
    /// The hero's buff holds the one for his target. The minus makes the added damage a loss: -0.15
    /// at level 0, -0.2 at level 1, for 5 s.
    /// </summary>
    public override BuffData CreateBuff(int level) => new BuffDataPoisonedDaggers
    {
        id = BuffIds.PoisonedDaggers,
        effect = new BuffDataDamageAdd { id = BuffIds.Damage6, dur = DURATION, damageAdd = -GetDamageReduction(level),
            visuals = BuffData.VISUAL_BIT_OFFSET_DAMAGE_DEC },
    };

    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetDamageReduction(level), 0.05), Seconds(DURATION)];
}

public sealed class SkillDataBaseHiddenDaggers() : SkillPassiveDataBase("HIDDEN_DAGGERS", 5, 4)
{
    /// <summary>
    /// Used here only for the texts, so it has to match the load of the weapon; the buff gets just
    /// the extra daggers.
    /// </summary>
    public const int BASE_AMMO = 6;

    static int GetAmmoBonus(int level) => 1 + level;
    static double GetDamageBonus(int level) => 0.1 + 0.1 * level;
    /// <summary>
    /// One buff carries both gains: at level 0 one more dagger and 0.1 damage, at level 1 two more
    /// and 0.2.
    /// </summary>
    public override BuffData CreateBuff(int level) =>
        new BuffDataWeaponLoad { id = BuffIds.WeaponLoad, weaponLoadAdd = GetAmmoBonus(level), damageAdd = GetDamageBonus(level) };

    /// <summary>
    /// Current load first, then the load after the next level. A hero without the skill sees 6 and
    /// 7, one at level 0 sees 7 and 8.
    /// </summary>
    protected override DescArg[] GetDescArgs(int level, SkillData? data) =>
    [
        Number(data == null ? BASE_AMMO : BASE_AMMO + GetAmmoBonus(level)), Number(BASE_AMMO + GetAmmoBonus(data == null ? 0 : level + 1)),
        Percent(GetDamageBonus(level), 0.1),
    ];

    /// <summary>
    /// The long text has no value for the next level and reads the level from data, which must not
    /// be null.
    /// </summary>
    public override string GetDescFull(SkillData data) =>
        Fill(LKeys.SKILL_DESC_FULL_HIDDEN_DAGGERS, false, Number(BASE_AMMO + GetAmmoBonus(data.level)), Percent(GetDamageBonus(data.level)));
}

public sealed class SkillDataBaseCityThief() : SkillPassiveDataBase("CITY_THIEF", 7, 8)
{
    /// <summary>
    /// Three levels up the bonus has nearly doubled: 0.25 + 0.225 = 0.475.
    /// </summary>
    static double GetGold(int level) => 0.25 + 0.075 * level;
    public override BuffData CreateBuff(int level) => new BuffDataCityThief { goldAdd = GetGold(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetGold(level), 0.075)];
}

public sealed class SkillDataBaseWeakPoint() : SkillPassiveDataBase("WEAK_POINT", 11, 6)
{
    /// <summary>
    /// Passed to the buff without adding 1, so 0.7 at level 0 is the factor itself and 1.0 is
    /// reached at level 2.
    /// </summary>
    static double GetDamageFactor(int level) => 0.7 + 0.15 * level;
    public override BuffData CreateBuff(int level) =>
        new BuffDataWeakPoint { id = BuffIds.WeakPoint, isStackable = true, damageFactor = GetDamageFactor(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetDamageFactor(level), 0.15)];
}

public sealed class SkillDataBaseTreasureHunter() : SkillPassiveDataBase("TREASURE_HUNTER", 3, 6)
{
    /// <summary>
    /// Starts high and grows slowly: 0.4, 0.45, 0.5.
    /// </summary>
    static double GetGoldFactor(int level) => 0.4 + 0.05 * level;
    public override BuffData CreateBuff(int level) =>
        new BuffDataGoldChest { id = BuffIds.GoldChest, isStackable = true, goldFactorAdd = GetGoldFactor(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetGoldFactor(level), 0.05)];
}

public sealed class SkillDataBaseEvasion() : SkillPassiveDataBase("EVASION", 7, 9)
{
    /// <summary>
    /// The health limit rises with the level, so the dodge bonus covers a wider range of health as
    /// well as being larger.
    /// </summary>
    static double GetHealthRatio(int level) => 0.2 + 0.05 * level;
    static float GetDodgeChance(int level) => 0.28f + 0.04f * level;
    public override BuffData CreateBuff(int level) =>
        new BuffDataEvasion { id = BuffIds.Evasion, healthRatioMax = GetHealthRatio(level), dodgeChanceAdd = GetDodgeChance(level) };
    /// <summary>
    /// The chance comes first and the limit second, the other way round from the buff's fields; the
    /// text depends on this order.
    /// </summary>
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetDodgeChance(level), 0.04), Percent(GetHealthRatio(level), 0.05)];
}

public sealed class SkillDataBaseHearthSeeker() : SkillPassiveDataBase("HEART_SEEKER", 9, 8)
{
    const float CRIT_CHANCE = 0.4f;

    /// <summary>
    /// Only the limit grows, from 0.2 to 0.275 at level 1, while the crit chance stays at 0.4.
    /// </summary>
    static double GetHealthRatioLimit(int level) => 0.2 + 0.075 * level;
    public override BuffData CreateBuff(int level) =>
        new BuffDataHeartSeeker { id = BuffIds.HeartSeeker, healthRatioLimit = GetHealthRatioLimit(level), critChance = CRIT_CHANCE };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(CRIT_CHANCE), Percent(GetHealthRatioLimit(level), 0.075)];
}
