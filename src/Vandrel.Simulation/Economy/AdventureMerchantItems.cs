/*
 * Defines goods of the merchant, each with its text and its effect on a world. Some act at once in
 * Apply; those built on MerchantBoost have Apply lengthen timeLeft through Prolong and do their
 * work in hooks: Help for world totals and hero buffs, OnNewEnemies and OnStepped for enemies.
 * Write and Read move a boost's state to and from WorldMerchantUseState. Where upgrades from
 * universalBonus apply, the description shows base and bonus separately, so a change to a formula
 * in Apply needs the same change in GetDescriptionArgs.
 */
using System.Numerics;
using static Vandrel.Simulation.MerchantItemIds;

namespace Vandrel.Simulation;

public sealed class MerchantItemGoldBag() : MerchantItem(GOLD_PACK, "MERCHANT_ITEM_GOLDBAG", "MERCHANT_ITEM_DESC_GOLDBAG", 5, 10, isOpen: true)
{
    const double AMOUNT = 15000;

    public override int GetCountAdd(UniversalTotalBonus bonus) => bonus.goldBagCountAdd;

    protected override void Apply(Simulator sim, World world)
    {
        world.RainGold(GetAmountOfGold(sim));
        Sound(sim, "merchantItemGoldBag");
    }

    protected override object[] GetDescriptionArgs(Simulator sim, int count)
    {
        var factor = sim.activeWorld.universalBonus.goldBagValueFactor;
        // GetAmountOfGold is taken to contain the factor already, so it is divided out here. With
        // an amount of 300 and a factor of 1.5, one bag shows 200 plus a bonus of 100, which
        // together are the 300 that Apply rains. Without an upgrade the bonus text stays empty.
        var plain = GetAmountOfGold(sim) * count / factor;
        return [Value(GameMath.GetDoubleString(plain), factor > 1 ? GameMath.GetDoubleString(plain * (factor - 1)) : "")];
    }

    /// <summary>Worth many enemies of the stage.</summary>
    public static double GetAmountOfGold(Simulator sim) => AMOUNT * sim.activeWorld.GetAdDragonBaseGoldRewardAmount();
}

public sealed class MerchantItemAutoTap() : MerchantItem(AUTO_TAP, "MERCHANT_ITEM_AUTOTAP", "MERCHANT_ITEM_DESC_AUTOTAP0", 5, 5)
{
    const float DUR = 300;

    public override float GetTimeLeft(World world) => world.autoTapTimeLeft;
    public override int GetCountAdd(UniversalTotalBonus bonus) => bonus.autoTapCountAdd;
    public override string GetSecondaryDescriptionString(Simulator sim) => LM.Get("MERCHANT_ITEM_WARNING_TIMEWARP");

    protected override void Apply(Simulator sim, World world)
    {
        world.StartAutoTap(world.universalBonus.autoTapDurationAdd + DUR);
        Sound(sim, "merchantItemAutoTap");
    }

    /// <summary>
    /// Each use passes base and bonus seconds together, so both are multiplied by count: two uses
    /// with a bonus of 60 show 600 and 120 seconds.
    /// </summary>
    protected override object[] GetDescriptionArgs(Simulator sim, int count) =>
        [Value(Time(count * DUR), TimeBonus(sim.activeWorld.universalBonus.autoTapDurationAdd * count))];
}

public sealed class MerchantItemTimeWarp() : MerchantItem(WARP_TIME, "MERCHANT_ITEM_TIMEWARP", "MERCHANT_ITEM_DESC_TIMEWARP", 3, 20)
{
    const float TIME_WARP_DUR = 150;
    const float TIME_WARP_SPEED = 2.5f;

    public override float GetTimeLeft(World world) => world.timeWarpTimeLeft;
    public override int GetCountAdd(UniversalTotalBonus bonus) => bonus.timeWarpCountAdd;

    protected override void Apply(Simulator sim, World world)
    {
        // The upgrade adds to the duration but multiplies the speed: 30 extra seconds and a speed
        // factor of 1.2 give 180 seconds at 3 times the speed.
        world.StartTimeWarp(world.universalBonus.timeWarpDurationAdd + TIME_WARP_DUR, world.universalBonus.timeWarpSpeedFactor * TIME_WARP_SPEED);
        Sound(sim, "merchantItemTimeWarp");
    }

    /// <summary>
    /// The speed bonus is shown as the part above the base: a factor of 1.2 gives 0.5 on top of
    /// 2.5. Only the time is multiplied by count, since using several doesn't raise the speed
    /// passed to the world.
    /// </summary>
    protected override object[] GetDescriptionArgs(Simulator sim, int count)
    {
        var bonus = sim.activeWorld.universalBonus;
        return
        [
            Value(Percent(TIME_WARP_SPEED), PercentBonus((bonus.timeWarpSpeedFactor - 1) * TIME_WARP_SPEED)),
            Value(Time(count * TIME_WARP_DUR), TimeBonus(bonus.timeWarpDurationAdd * count)),
        ];
    }
}

public sealed class MerchantItemShield() : MerchantBoost(SHIELD, "MERCHANT_ITEM_SHIELD", "MERCHANT_ITEM_DESC_SHIELD", 5, 30)
{
    const float DURATION = 30;
    const float REVIVE_DUR_SPEED_FACTOR = 10;

    /// <summary>
    /// This buff and the next are short on purpose of the design: timeLeft holds the real duration,
    /// and Help keeps resetting them. Once Help is no longer called they run out by themselves, so
    /// no code here has to remove them.
    /// </summary>
    readonly BuffDataInvulnerability invulnerability = new() { id = BuffIds.Invulnerability6, dur = 1, visuals = BuffData.VISUAL_BIT_OFFSET_IMMUNITY };
    readonly BuffDataReviveSpeed reviveSpeed = new() { id = BuffIds.ReviveSpeed, dur = 1, reviveSpeedFactorAdd = REVIVE_DUR_SPEED_FACTOR };

    public override int GetCountAdd(UniversalTotalBonus bonus) => bonus.shieldCountAdd;
    public override string GetSecondaryDescriptionString(Simulator sim) => LM.Get("MERCHANT_ITEM_WARNING_TIMEWARP");
    protected override void Apply(Simulator sim, World world) => Prolong(world.universalBonus.shieldDurationAdd + DURATION);

    protected override void Help(World world, BuffTotalWorldEffect total, float dt)
    {
        // No test for being alive, as the revive speed is meant for heroes who have fallen.
        foreach (var hero in world.heroes)
        {
            var isShielded = false;
            // The loop goes on after a match, because both buffs need their time reset. A hero
            // with neither of them, for example one who has just joined, gets both below.
            foreach (var buff in hero.buffs)
                if (buff.GetDataId() is BuffIds.Invulnerability6 or BuffIds.ReviveSpeed)
                {
                    buff.ResetTime();
                    isShielded = true;
                }
            if (isShielded) continue;
            hero.AddBuff(reviveSpeed);
            hero.AddBuff(invulnerability);
        }
    }

    internal override void Write(WorldMerchantUseState save) => save.shieldTimeLeft = timeLeft;
    internal override void Read(WorldMerchantUseState save) => timeLeft = save.shieldTimeLeft;

    protected override object[] GetDescriptionArgs(Simulator sim, int count) =>
        [Value(Percent(REVIVE_DUR_SPEED_FACTOR)), Value(Time(count * DURATION), TimeBonus(sim.activeWorld.universalBonus.shieldDurationAdd * count))];
}

public sealed class MerchantItemGoldBoost() : MerchantBoost(GOLD_BOOST, "MERCHANT_ITEM_GOLD_BOOST", "MERCHANT_ITEM_DESC_GOLD_BOOST", 3, 30)
{
    const float DUR = 300;
    const double GOLD_FACTOR_ADD = 2, GOLD_FACTOR_MAX = 100;

    /// <summary>
    /// The whole multiplier, so 1 means no boost.
    /// </summary>
    double factor = 1;

    public override int GetCountAdd(UniversalTotalBonus bonus) => bonus.horseshoeCountAdd;
    public override string GetSecondaryDescriptionString(Simulator sim) => LM.Get("MERCHANT_ITEM_WARNING_TIMEWARP");

    protected override void Apply(Simulator sim, World world)
    {
        var bonus = world.universalBonus;
        Prolong(bonus.horseshoeDurationAdd + DUR);
        // An upgrade factor of 1 gives 3 times the gold, and 1.5 gives 3.5 times. The value is
        // assigned, not multiplied in, so a second boost adds time without stacking the effect.
        factor = bonus.horseshoeValueFactor + GOLD_FACTOR_ADD;
        Sound(sim, "merchantItemPowerUp");
    }

    protected override void Help(World world, BuffTotalWorldEffect total, float dt) => total.goldBoostFactor *= factor;
    /// <summary>
    /// Despite its name, goldBoostFactorAdd receives the whole multiplier, including the 1.
    /// </summary>
    internal override void Write(WorldMerchantUseState save) => (save.goldBoostTimeLeft, save.goldBoostFactorAdd) = (timeLeft, factor);
    /// <summary>
    /// The lower bound matters because Help multiplies by this value: a saved 0 becomes 1 instead
    /// of wiping out the gold. The upper bound limits a loaded factor to 100.
    /// </summary>
    internal override void Read(WorldMerchantUseState save) =>
        (timeLeft, factor) = (save.goldBoostTimeLeft, Math.Clamp(save.goldBoostFactorAdd, 1, GOLD_FACTOR_MAX));

    /// <summary>
    /// Leaves out the 1 of ordinary gold: an upgrade factor of 1.5 shows 2 and 0.5, which with that
    /// 1 make the 3.5 of Apply.
    /// </summary>
    protected override object[] GetDescriptionArgs(Simulator sim, int count)
    {
        var bonus = sim.activeWorld.universalBonus;
        return
        [
            Value(Percent(GOLD_FACTOR_ADD), PercentBonus(bonus.horseshoeValueFactor - 1)),
            Value(Time(count * DUR), TimeBonus(bonus.horseshoeDurationAdd * count)),
        ];
    }
}

/// <summary>Strikes every enemy down. Several bought at once act one after another.</summary>
public sealed class MerchantItemWaveClear() : MerchantItem(WAVE_CLEAR, "MERCHANT_ITEM_WAVE_CLEAR", "MERCHANT_ITEM_DESC_WAVE_CLEAR", 2, 30)
{
    const float PAUSE = 1;
    const float DELAY = 0.5f;

    public override int GetCountAdd(UniversalTotalBonus bonus) => bonus.destructionCountAdd;

    /// <summary>
    /// TrueForAll holds for an empty list, so the count is needed to keep a strike from being spent
    /// on nobody. The PAUSE spaces out several bought together. An enemy without health that is
    /// still in its deathless zone holds the strike back.
    /// </summary>
    public override bool CanEvaulate(World world) =>
        world.activeChallenge.enemies.Count > 0 && world.lastUsedMerchantItemDuration > PAUSE
        && world.activeChallenge.enemies.TrueForAll(enemy => enemy.GetHealthRatio() > 0 || enemy.IsOutOfDeathlessZone());

    protected override void Apply(Simulator sim, World world)
    {
        foreach (var enemy in world.activeChallenge.enemies)
        {
            // Twice the full health, so an enemy with a maximum of 200 is dealt 400 whatever it
            // has left. The damage lands half a second later, while the bolt is shown at once.
            world.DamageFuture(world.totem, enemy, new Damage(enemy.GetHealthMax() * 2), DELAY);
            world.visualEffects.Add(new VisualEffect(VisualEffect.Type.TOTEM_THUNDERBOLT_PURPLE, 1f) { pos = enemy.pos });
        }
        // Outside the loop, so a strike sounds once however many enemies it hits.
        world.Play("world", new SoundVariedSimple("thunderbolts", world.random.GetRandomFloat(0.6f, 0.85f)));
    }

    /// <summary>
    /// From two on another text is used, one that speaks of several; both receive the count.
    /// </summary>
    protected override string GetDescriptionKey(int count) => count < 2 ? base.GetDescriptionKey(count) : "MERCHANT_ITEM_DESC_WAVE_CLEAR_NEXT";
    protected override object[] GetDescriptionArgs(Simulator sim, int count) => [count];
}

public sealed class MerchantItemBlizzard() : MerchantBoost(BLIZZARD, "MERCHANT_ITEM_BLIZZARD_NAME", "MERCHANT_ITEM_BLIZZARD_DESC", 0, 0, isOpen: true)
{
    const float DUR = 900;
    const float SLOW_FACTOR = 0.5f;

    protected override void Apply(Simulator sim, World world)
    {
        // Checked before Prolong lengthens timeLeft; afterwards a fresh blizzard would look like a
        // running one and start without its sound.
        if (timeLeft <= 0) world.Play("", new SoundSimple("blizzardStartSound", 1, 2));
        Prolong(DUR);
        // DUR and not timeLeft, because buffs already there are lengthened: one with 300 left goes
        // to 1200, whereas adding the new total would count those 300 twice.
        SlowEnemies(world, DUR);
        Sound(sim, "merchantItemPowerUp");
    }

    /// <summary>
    /// Newcomers get only what remains, so their slowdown ends together with the blizzard.
    /// </summary>
    internal override void OnNewEnemies(World world) => SlowEnemies(world, timeLeft);

    static void SlowEnemies(World world, float dur)
    {
        foreach (var enemy in world.activeChallenge.enemies)
        {
            if (enemy.IsChest()) continue;
            // An enemy keeps a single blizzard buff, found by its id. A further use makes it
            // longer, not stronger.
            if (enemy.GetBuffWithId(BuffIds.AttackSpeedBlizzard) is { } buff) buff.IncreaseDuration(dur);
            else
                enemy.AddBuff(new BuffDataAttackSpeedFactor
                {
                    id = BuffIds.AttackSpeedBlizzard, visuals = BuffData.VISUAL_BIT_OFFSET_ATTACK_SLOW, dur = dur, attackSpeedFactor = SLOW_FACTOR,
                });
        }
    }

    internal override void Write(WorldMerchantUseState save) => (save.blizzardTimeLeft, save.blizzardSlowFactor) = (timeLeft, SLOW_FACTOR);

    protected override object[] GetDescriptionArgs(Simulator sim, int count) =>
        [Value(GameMath.GetTimeLessDetailedString(count * DUR, false)), Value(Percent(SLOW_FACTOR))];
}

public sealed class MerchantItemHotCocoa() : MerchantBoost(HOT_COCOA, "MERCHANT_ITEM_HOT_COCOA_NAME", "MERCHANT_ITEM_HOT_COCOA_DESC", 0, 0, isOpen: true)
{
    const float DUR = 360;
    /// <summary>
    /// This and DAMAGE_FACTOR are what is added to 1: skills and ultimates get a cooldown factor of
    /// 2, and damage is tripled. The description shows the bare additions, while the save holds the
    /// full factors.
    /// </summary>
    const float COOLDOWN_FACTOR = 1;
    const float DAMAGE_FACTOR = 2;

    internal override int visuals => BuffData.VISUAL_BIT_OFFSET_DAMAGE_ADD;

    protected override void Apply(Simulator sim, World world)
    {
        Prolong(DUR);
        Sound(sim, "merchantItemPowerUp");
    }

    protected override void Help(World world, BuffTotalWorldEffect total, float dt)
    {
        total.heroSkillCoolFactor *= 1 + COOLDOWN_FACTOR;
        total.heroUltiCoolFactor *= 1 + COOLDOWN_FACTOR;
        total.heroDamageFactor *= 1 + DAMAGE_FACTOR;
    }

    internal override void Write(WorldMerchantUseState save) =>
        (save.hotCocoaTimeLeft, save.hotCocoaCooldownReductionFactor, save.hotCocoaDamageFactor) = (timeLeft, 1 + COOLDOWN_FACTOR, 1 + DAMAGE_FACTOR);

    protected override object[] GetDescriptionArgs(Simulator sim, int count) =>
        [Value(Percent(COOLDOWN_FACTOR)), Value(Percent(DAMAGE_FACTOR)), Value(GameMath.GetTimeLessDetailedString(count * DUR, false))];
}

/// <summary>Taps bring down a volley of ornaments now and then.</summary>
public sealed class MerchantItemOrnamentDrop()
    : MerchantBoost(ORNAMENT_DROP, "MERCHANT_ITEM_ORNAMENT_DROP_NAME", "MERCHANT_ITEM_ORNAMENT_DROP_DESC", 0, 0, isOpen: true)
{
    const float DUR = 600;
    const float TIME_TARGET = 1;
    const int PROJECTILES_COUNT = 10;
    const float TEAM_DAMAGE_FACTOR = 2.5f;

    /// <summary>Seconds since the last ornament landed.</summary>
    float pause;
    /// <summary>
    /// Ornaments of the current volley not yet thrown. A new trigger sets it back to the full 10
    /// and doesn't add to what is waiting.
    /// </summary>
    int numToThrow;
    /// <summary>
    /// Filled anew in each OnStepped call, like hits, which counts the ornaments thrown at each
    /// enemy during that call. Neither carries anything over to the next step.
    /// </summary>
    readonly List<Enemy> targets = [];
    readonly Dictionary<Enemy, int> hits = [];

    protected override void Apply(Simulator sim, World world)
    {
        // Only a fresh start resets the volley; a further use while it runs keeps the pause and
        // the waiting ornaments.
        if (timeLeft <= 0) (pause, numToThrow) = (0, 0);
        Prolong(DUR);
        Sound(sim, "merchantItemPowerUp");
    }

    protected override void Help(World world, BuffTotalWorldEffect total, float dt)
    {
        pause += dt;
        // A volley needs the pause to be over and either a tap on the ring in this step or an auto
        // tap that is due. The auto tap counts only with time left and a totem present.
        if (pause >= TIME_TARGET && (world.timeSinceRingTap <= 0 || world.autoTapTimeLeft > 0 && world.totem is { } ring && ring.CanAutoTapOnThisFrame(dt)))
            numToThrow = PROJECTILES_COUNT;
    }

    /// <summary>Ornaments fall on those who aren't doomed yet; the rest of a volley waits.</summary>
    internal override void OnStepped(World world)
    {
        if (numToThrow == 0) return;
        targets.Clear();
        hits.Clear();
        for (var i = world.activeChallenge.enemies.Count - 1; i >= 0; i--)
            if (world.activeChallenge.enemies[i].IsAlive()) targets.Add(world.activeChallenge.enemies[i]);
        // Worked out once per call, so the ornaments thrown in this step all carry the same
        // damage, 2.5 times the team's damage per second.
        var amount = world.GetHeroTeamDps() * TEAM_DAMAGE_FACTOR;
        // Ends when the volley is used up or nobody is left to aim at. In the second case
        // numToThrow keeps the rest, and the next step with living enemies goes on with it.
        for (var k = 0; numToThrow > 0 && targets.Count > 0; k++, numToThrow--)
        {
            var target = world.random.GetRandomListElement(targets);
            var end = target.posSpawnEnd + new Vector3(0, target.GetHeight(), 0);
            // Each ornament starts 0.3 higher than the one before: 1.4 for the first, 1.7 for the
            // second, 4.1 for the tenth. At equal targets the flight times then differ and the
            // impacts are spread out.
            var height = 1.7f + 0.3f * (k - 1);
            // A fixed speed of 2.5 units a second: from 4.1 down to 1.1 takes 1.2 seconds.
            var durFly = MathF.Abs(end.Y - height) / 2.5f;
            // Starts below zero so that it reaches 0 as the ornament lands. Each throw overwrites
            // it, so the last one counts: after a flight of 1.2 seconds the next volley can come
            // 2.2 seconds after the throw.
            pause = -durFly;
            var ornament = new Projectile(null, Projectile.Type.CHRISTMAS_ORNAMENT, Projectile.TargetType.SINGLE_ENEMY, target, durFly,
                new ProjectilePathLinear())
            {
                damage = new Damage(amount),
                visualEffect = new VisualEffect(VisualEffect.Type.ORNAMENT_DROP, 0.333f),
                rotateSpeed = world.random.GetRandomFloat(0, 360),
                targetLocked = true,
                soundImpact = new SoundEventSound("", new SoundVariedSimple("ornamentDropImpacts", 1)),
                visualVariation = world.random.GetRandomInt(1, 4),
            };
            ornament.InitPath(new Vector3(end.X + world.random.GetRandomFloat(-0.2f, 0.2f), height, end.Z), end);
            world.projectiles.Add(ornament);
            var count = hits[target] = hits.GetValueOrDefault(target) + 1;
            // Takes a target off the list once the ornaments on their way exceed its health and
            // shield. With 100 damage, 250 health takes three; exactly 200 takes three as well,
            // because the comparison is strict.
            if (target.GetHealth() + target.GetShield() < amount * count) targets.Remove(target);
        }
    }

    internal override void Write(WorldMerchantUseState save)
    {
        (save.ornamentDropTimeLeft, save.ornamentDropCurrentTime, save.ornamentDropTargetTaps) = (timeLeft, pause, TIME_TARGET);
        (save.ornamentDropTeamDamageFactor, save.ornamentDropProjectilesCount) = (TEAM_DAMAGE_FACTOR, PROJECTILES_COUNT);
    }

    protected override object[] GetDescriptionArgs(Simulator sim, int count) =>
    [
        Value(GameMath.GetTimeInSecondsString(TIME_TARGET)), Value(PROJECTILES_COUNT.ToString()), Value(Percent(TEAM_DAMAGE_FACTOR)), Value(Time(count * DUR)),
    ];
}
