/*
 * Defines the gold-minded hero's active spells, one enhancer and his passives as data scaled by
 * level. SetLevel fills the SkillActiveData with events whose times are fixed against one another,
 * so a flight time and the effect that follows it belong together. The description values come
 * from the level formulas and constants, not from the built data, so an enhancer's effect appears
 * in its own text and not in the spell's. Passives turn a level into a new buff through
 * CreateBuff.
 */
namespace Vandrel.Simulation;

/// <summary>A grenade that hurts everybody and shakes their gold loose.</summary>
public sealed class SkillDataBaseGreedGrenade() : SkillActiveDataBase("GREED_GRENADE", 0, 6)
{
    /// <summary>
    /// TIME is when the grenade takes effect, 6.7 × 0.35 = 2.345 s. It falls within the 3 s of
    /// invulnerability, which end long before the cast does.
    /// </summary>
    const float COOLDOWN = 105, DUR = 6.7f, TIME = DUR * 0.35f, GOLD_INITIAL = 2, GOLD_LEVEL = 0.5f;
    /// <summary>
    /// The same at each level; levels raise only the gold, from 2 at level 0 to 3 at level 2.
    /// </summary>
    const double DMG_INITIAL = 10;

    static double GetGold(int level) => GOLD_INITIAL + GOLD_LEVEL * level;

    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        (data.dur, data.durInvulnurability, data.cooldownMax) = (DUR, 3, COOLDOWN);
        // The gold event is there in any case, and the curse joins the same buff only if an
        // enhancer asks for it.
        var loot = new BuffData { id = BuffIds.GreedGrenade, events = [new BuffEventGreedGrenade { goldFactor = GetGold(level) }] };
        // Comes out above zero as soon as the enhancer is present, as its level 0 already gives
        // 0.1. At level 2 the sum is 0.3 and enemies take 1.3 times the damage for 10 s.
        var distraction = Sum<SkillEnhancerBaseDistraction>(enhancers, static (enhancer, at) => enhancer.GetDamageFactor(at));
        if (distraction > 0)
            loot.events.Add(new BuffEventCurseAll
            {
                effect = new BuffDataDefense
                {
                    id = BuffIds.Defense14, dur = SkillEnhancerBaseDistraction.DURATION, damageTakenFactor = 1 + distraction,
                    visuals = BuffData.VISUAL_BIT_OFFSET_DEFENSELESS,
                },
            });
        // Damage and loot share TIME, so the hit and the gold belong to the same moment; moving
        // one means moving both.
        data.events =
        [
            new SkillEventDamageAll { time = TIME, damageInDps = DMG_INITIAL, canCrit = true, damageType = DamageType.SKILL },
            new SkillEventBuffSelf { time = TIME, buff = loot },
        ];
    }

    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        AddSoundEvent(world, by, new SoundSimple("goblinUlti", 1));
        AddSoundVoEvent(world, by, "voGoblinUlti");
    }

    protected override float GetCooldown(int level, SkillActiveData? data) => COOLDOWN;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetGold(level), GOLD_LEVEL), Percent(DMG_INITIAL)];
}

public sealed class SkillEnhancerBaseDistraction() : SkillEnhancerBase("DISTRACTION", 10, 6)
{
    public const float DURATION = 10;

    /// <summary>
    /// A bonus to which the grenade adds 1, so the description can show the bare share.
    /// </summary>
    public float GetDamageFactor(int level) => 0.1f + 0.1f * level;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Name("GREED_GRENADE"), Percent(GetDamageFactor(level), 0.1), Seconds(DURATION)];
}

/// <summary>Talks behind a cloud of smoke: everybody misses, and gold changes hands.</summary>
public sealed class SkillDataBaseNegotiate() : SkillActiveDataBase("NEGOTIATE", 0, 6)
{
    /// <summary>
    /// DUR_ANIM is the length of the smoke effect, not of the cast, which takes 3.6 s.
    /// ENEMY_DURATION is the length of the negotiation buff.
    /// </summary>
    const float COOLDOWN = 120, GOLD_INITIAL = 1, GOLD_LEVEL = 0.25f, MISS_CHANCE = 0.4f, DUR_ANIM = 2.067f, ENEMY_DURATION = 20;

    /// <summary>
    /// Level 0 gives 1 and level 2 gives 1.5. The description uses GOLD_LEVEL as its step, so the
    /// two cannot drift apart.
    /// </summary>
    static double GetGold(int level) => GOLD_INITIAL + GOLD_LEVEL * level;

    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        (data.dur, data.durInvulnurability, data.cooldownMax) = (3.6f, 3.2f, COOLDOWN);
        // The bomb flies from 2.6 s for 0.5 s and lands at 3.1 s, exactly when the buff starts;
        // change these numbers together. It aims at a fixed position and no unit, so the effect on
        // enemies comes from the buff and not from a hit. The miss debuff inside has a duration of
        // 1, while the 20 s in the description belong to the buff around it.
        data.events =
        [
            new SkillEventProjectile
            {
                time = 2.6f, projectileType = Projectile.Type.GOBLIN_SMOKE_BOMB, targetType = Projectile.TargetType.NONE,
                targetPosition = new(0.4f, -0.6f, 0), durFly = 0.5f,
                path = new ProjectilePathJumpy { dontJumpFirst = true, heightAddMax = 0.3f, jumpCount = 3 },
                visualEffect = new VisualEffect(VisualEffect.Type.GOBLIN_SMOKE, DUR_ANIM),
            },
            new SkillEventBuffSelf
            {
                time = 3.1f,
                buff = new BuffDataNegotiate
                {
                    id = BuffIds.Negotiate, dur = ENEMY_DURATION, events = [new BuffEventStealGold { goldFactor = GetGold(level) }],
                    missChanceDebuff = new BuffDataMissChanceAdd { id = BuffIds.MissChanceAdd, dur = 1, missChanceAdd = MISS_CHANCE,
                        visuals = BuffData.VISUAL_BIT_OFFSET_MISS },
                },
            },
        ];
    }

    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        AddSoundEvent(world, by, new SoundOfSet("goblinAutoSkills", 0, 1));
        AddSoundVoEvent(world, by, "voGoblinNegotiate");
    }

    protected override float GetCooldown(int level, SkillActiveData? data) => COOLDOWN;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) =>
        [ExactSeconds(ENEMY_DURATION), Percent(MISS_CHANCE), Percent(GetGold(level), GOLD_LEVEL)];
}

/// <summary>Calls small dragons that carry gold.</summary>
public sealed class SkillDataBaseCommonAffinities() : SkillActiveDataBase("COMMON_AFFINITIES", 0, 4)
{
    /// <summary>
    /// The dragons all start at FIRST_DRAGON_TIME; the gaps are distances that keep them apart in
    /// position, not in time.
    /// </summary>
    const float COOLDOWN = 300, DUR = 4.33f, FIRST_DRAGON_TIME = 3, GAP_BETWEEN_DRAGONS = 0.2f, GAP_OF_HEIGHTS = 0.04f, LOWEST = -0.12f;
    const double GOLD_FACTOR = 2;

    static int GetNumDragons(int level) => level + 2;

    public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
    {
        (data.dur, data.durInvulnurability, data.cooldownMax) = (DUR, DUR, COOLDOWN);
        // One dictionary serves all the dragons, so a change to it would concern the whole flight.
        // Gold is the only currency allowed, with factor 2.
        var currencies = new Dictionary<CurrencyType, double> { [CurrencyType.GOLD] = GOLD_FACTOR };
        // Sized before the loop and handed to each event together with its index. The first event
        // receives the array when only its first slot is filled, so passing a copy at that point
        // would lose the heights set later.
        var heights = new float[GetNumDragons(level)];
        data.events = [];
        for (var i = 0; i < heights.Length; i++)
        {
            // Each dragon flies 0.04 higher and starts 0.2 further back than the one before. At
            // level 0 there are two, at heights -0.12 and -0.08 and positions 0 and -0.2.
            heights[i] = GAP_OF_HEIGHTS * i + LOWEST;
            data.events.Add(new SkillEventCurrencyDragon { time = FIRST_DRAGON_TIME, allowedCurrencyTypes = currencies, initialX = -GAP_BETWEEN_DRAGONS * i,
                index = i, yOffsets = heights });
        }
    }

    public override void PlaySound(World world, Unit by, SkillActiveData data)
    {
        AddSoundEvent(world, by, new SoundOfSet("goblinAutoSkills", 1, 1));
        AddSoundVoEvent(world, by, "voGoblinAffinities");
    }

    protected override float GetCooldown(int level, SkillActiveData? data) => COOLDOWN;
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Number(GetNumDragons(level), 1)];
}

/// <summary>Bosses remember him, and strike more softly at first.</summary>
public sealed class SkillDataBaseFormerFriends() : SkillPassiveDataBase("FORMER_FRIENDS", 3, 6)
{
    const float DURATION = 10;

    static float GetReduction(int level) => 0.1f + 0.02f * level;
    /// <summary>
    /// The effect starts out empty; reduction and duration are set on the outer buff beside it.
    /// Level 5 gives a reduction of 0.2.
    /// </summary>
    public override BuffData CreateBuff(int level) =>
        new BuffDataFormerFriends { id = BuffIds.FormerFriends, duration = DURATION, reduction = GetReduction(level), effect = new() };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetReduction(level), 0.02), ExactSeconds(DURATION)];
}

public sealed class SkillDataBaseEasyTargets() : SkillPassiveDataBase("EASY_TARGETS", 6, 9)
{
    static double GetDamageFactor(int level) => 0.6 + 0.1 * level;
    /// <summary>
    /// The buff takes a full factor, so 1 is added to the bonus: 1.6 at level 0, where the
    /// description shows only the 0.6.
    /// </summary>
    public override BuffData CreateBuff(int level) =>
        new BuffDataEasyTargets { id = BuffIds.EasyTargets, isStackable = true, damageFactor = 1 + GetDamageFactor(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetDamageFactor(level), 0.1)];
}

public sealed class SkillDataBaseConfusingPresence() : SkillPassiveDataBase("CONFUSING_PRESENCE", 8, 12)
{
    const float DURATION = 8;

    /// <summary>
    /// Chance and slow grow at different rates: level 2 gives 0.05 and 0.09. The duration stays at
    /// 8 s.
    /// </summary>
    static float GetChance(int level) => 0.03f + 0.01f * level;
    static float GetSlow(int level) => 0.05f + 0.02f * level;
    public override BuffData CreateBuff(int level) =>
        new BuffDataConfusingPresence { id = BuffIds.ConfusingPresence, chance = GetChance(level), slow = GetSlow(level), duration = DURATION };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) =>
        [Percent(GetChance(level), 0.01), Percent(GetSlow(level), 0.02), ExactSeconds(DURATION)];
}

public sealed class SkillDataBaseTradeSecret() : SkillPassiveDataBase("TRADE_SECRET", 2, 4)
{
    /// <summary>
    /// Despite the name it is used as an added bonus, damageAdd: 1 at level 0 and 1.5 at level 2.
    /// </summary>
    static double GetDamageFactor(int level) => 1 + 0.25 * level;
    /// <summary>
    /// The outer buff hands on an inner one, which is marked permanent and so has no duration set.
    /// </summary>
    public override BuffData CreateBuff(int level) =>
        new BuffDataAlliesDamageChest { id = BuffIds.DamageChest2,
            effect = new BuffDataDamageChest { isPermenant = true, damageAdd = GetDamageFactor(level) } };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetDamageFactor(level), 0.25)];
}

public sealed class SkillDataBaseKeenNose() : SkillPassiveDataBase("KEEN_NOSE", 5, 5)
{
    /// <summary>
    /// Added to the chest chance as an absolute share, 0.1 at level 0 and 0.3 at level 2.
    /// </summary>
    static float GetChance(int level) => 0.1f + 0.1f * level;
    public override BuffData CreateBuff(int level) => new BuffDataTracker { id = BuffIds.KeenNose, chestChanceAdd = GetChance(level) };
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetChance(level), 0.1)];
}

public sealed class SkillDataBaseTimidFriends() : SkillPassiveDataBase("TIMIDFRIENDS", 9, 12)
{
    const float NO_TAP_DUR = 5;

    /// <summary>
    /// A ratio in spite of the field name speedupPercentage: 0.14 at level 0 and 0.2 at level 2,
    /// with no scaling to 100.
    /// </summary>
    static float GetReduction(int level) => 0.14f + 0.03f * level;
    public override BuffData CreateBuff(int level) =>
        new BuffDataAccelerateCommonAffinities { id = BuffIds.SpeedupCommonAff, idleDur = NO_TAP_DUR, speedupPercentage = GetReduction(level) };
    /// <summary>
    /// The steps given to Percent repeat the slope of the formula, here 0.03, and must be changed
    /// with it.
    /// </summary>
    protected override DescArg[] GetDescArgs(int level, SkillData? data) =>
        [Seconds(NO_TAP_DUR), Name("COMMON_AFFINITIES"), Percent(GetReduction(level), 0.03)];
}

public sealed class SkillDataBaseLooseChange() : SkillPassiveDataBase("LOOSE_CHANGE", 14, 9)
{
    /// <summary>
    /// Gold and chance both rise with the level, so the average gain grows faster than either: 1.4
    /// × 0.4 = 0.56 at level 0 against 2.2 × 0.5 = 1.1 at level 2.
    /// </summary>
    static double GetGold(int level) => 1.4 + 0.4 * level;
    static float GetChance(int level) => 0.4f + 0.05f * level;
    public override BuffData CreateBuff(int level) =>
        new BuffDataDropGoldOnDeath { id = BuffIds.LooseChange, dropGoldFactorAdd = GetGold(level), chance = GetChance(level) };
    /// <summary>
    /// Chance comes first and gold second, the reverse of the order in which the buff is filled;
    /// the text depends on this order.
    /// </summary>
    protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(GetChance(level), 0.05), Percent(GetGold(level), 0.4)];
}
