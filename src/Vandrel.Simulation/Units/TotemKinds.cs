/*
 * Defines the kinds of ring, each as a data class that creates its Totem and a Totem that decides
 * in Step what taps and time do. Lightning counts shots towards a thunderbolt, fire heats up and
 * locks until it has cooled, ice gathers mana under a touch and spends it as shards, and earth
 * fills with time and releases meteors. Lightning and fire count automatic taps with a clock,
 * while ice and earth treat them as a steady touch. Limits come from UpdateKindStats, or in
 * earth's case straight from buffTotalEffect, so they can change while a charge is held.
 */
using System.Numerics;

namespace Vandrel.Simulation;

public sealed class TotemDataBaseLightning() : TotemDataBase("totemLightning", "RING_NAME_LIGHTNING", "RING_DESC_LIGHTNING", "RING_SPECIAL_LIGHTNING")
{
    internal override Totem Create(int[] levelJumps, int level, int xp, World world) => new TotemLightning(this, levelJumps, level, xp, world);
}

public sealed class TotemDataBaseFire() : TotemDataBase("totemFire", "RING_NAME_FIRE", "RING_DESC_FIRE", "RING_SPECIAL_FIRE")
{
    internal override Totem Create(int[] levelJumps, int level, int xp, World world) => new TotemFire(this, levelJumps, level, xp, world);
}

public sealed class TotemDataBaseIce() : TotemDataBase("totemIce", "RING_NAME_ICE", "RING_DESC_ICE", "RING_SPECIAL_ICE")
{
    internal override Totem Create(int[] levelJumps, int level, int xp, World world) => new TotemIce(this, levelJumps, level, xp, world);
}

public sealed class TotemDataBaseEarth() : TotemDataBase("totemEarth", "RING_NAME_EARTH", "RING_DESC_EARTH", "RING_SPECIAL_EARTH")
{
    internal override Totem Create(int[] levelJumps, int level, int xp, World world) => new TotemEarth(this, levelJumps, level, xp, world);
}

/// <summary>Strikes at once; many strikes gather into a thunderbolt.</summary>
public sealed class TotemLightning(TotemDataBase dataBase, int[] levelJumps, int level, int xp, World world) : Totem(dataBase, levelJumps, level, xp, world)
{
    const float AUTO_TAP_TIME_REQ_PER_SHOT = 0.08f;
    const double THUNDER_MULTIPLIER = 8;
    const int CHARGE_REQ = 40;

    float autoTapTimeCounter;

    public int charge { get; private set; }
    public bool hasJustFiredThunder { get; private set; }
    public int GetChargeReq() => statCache.totemChargeReq;
    public override float GetChargeRatio() => Math.Min(1, charge / (float)GetChargeReq());
    public override bool CanAutoTapOnThisFrame(float dt) => autoTapTimeCounter + dt > AUTO_TAP_TIME_REQ_PER_SHOT;
    protected override float storedCharge { get => charge; set => charge = (int)Math.Clamp(value, 0, GetChargeReq()); }
    protected override void UpdateKindStats(BuffTotalUnitEffect u) => statCache.totemChargeReq = CHARGE_REQ + u.totemChargeReqAdd;

    public override void AddCharge(int amount)
    {
        // Only a charge above the need fires here: with a need of 40, 38 + 2 stays full until the
        // next shot, while 39 + 2 casts at once, from World.ENEMY_CENTER. The charge is zeroed
        // before the cast, whether or not an enemy is found.
        charge += amount;
        if (charge <= GetChargeReq()) return;
        charge = 0;
        CastThunderbolt(World.ENEMY_CENTER);
    }

    protected override void Step(float dt, Taps? taps, bool autoTap)
    {
        hasJustFiredThunder = false;
        var autoShots = CountAutoTaps(ref autoTapTimeCounter, dt, AUTO_TAP_TIME_REQ_PER_SHOT, autoTap) + (buffTotalEffect.totemHasShotAuto ? 1 : 0);
        // All new taps of a step make one strike together but count singly towards the
        // thunderbolt. With 2 automatic shots and 3 new taps, this strike gathers 1 + 3 = 4 and
        // the loop below adds 1 more.
        if ((autoShots > 0 || taps != null && taps.HasAtLeastOneNew()) && world.currentSim.tutorial.CanTotemFire())
            Shoot(autoShots > 0 ? Taps.GetRandomAutoTapPos(random) : taps!.GetAnyNew(), (autoShots > 0 ? 1 : 0) + (taps?.GetNumNew() ?? 0));
        for (; autoShots > 1; autoShots--) Shoot(Taps.GetRandomAutoTapPos(random), 1);
    }

    void Shoot(Vector3 from, int gathered)
    {
        CastLightning(from);
        // Grows even if the strike found no enemy. CastThunderbolt returns false without a target,
        // and the full charge is then kept for the next shot.
        charge += gathered;
        if (charge >= GetChargeReq() && CastThunderbolt(from)) charge = 0;
    }

    void CastLightning(Vector3 from)
    {
        attackTarget = world.GetClosestEnemy(from);
        if (attackTarget is not { } target) return;
        var damage = MakeRingDamage(GetDamage());
        OnPreLightning(target, damage);
        world.DamageMain(this, target, damage);
        OnAfterLightning(target, damage);
        world.visualLinedEffects.Add(new VisualLinedEffect(VisualLinedEffect.Type.TOTEM_LIGHTNING, from, target.pos, 0.2f));
        Play("lightnings", random.GetRandomFloat(0.5f, 0.85f));
        hasJustFired = true;
    }

    bool CastThunderbolt(Vector3 from)
    {
        attackTarget = world.GetClosestEnemy(from);
        if (attackTarget is not { } target) return false;
        // Eight times the ring's hit. It's built with MakeDamage, not MakeRingDamage, so a
        // thunderbolt doesn't go through TryRingUltraCrit.
        var damage = MakeDamage(GetDamage() * THUNDER_MULTIPLIER);
        OnPreThunderbolt(target, damage, false);
        world.DamageMain(this, target, damage);
        OnAfterThunderbolt(target, damage, false);
        Show(VisualEffect.Type.TOTEM_THUNDERBOLT, 0.5f, target.pos);
        Play("thunderbolts", random.GetRandomFloat(0.6f, 0.85f));
        return hasJustFiredThunder = true;
    }
}

/// <summary>Shoots fast and gets hot.</summary>
public sealed class TotemFire(TotemDataBase dataBase, int[] levelJumps, int level, int xp, World world) : Totem(dataBase, levelJumps, level, xp, world)
{
    const float AUTO_TAP_TIME_REQ_PER_SHOT = 0.13f, START_COOL_DURATION = 0.1f, FLY_TIME = 0.18f;
    /// <summary>
    /// Without buffs, the 51st shot in quick succession goes over 50 and overheats the ring.
    /// Cooling down from there takes 50 / 5 = 10 seconds, or 5 with automatic taps.
    /// </summary>
    const float HEAT_MAX = 50, HEAT_PER_FIRE = 1, COOL_SPEED = 5;

    float autoTapTimeCounter, startCoolTimer;
    UnitHealthy? oldAttackTarget;

    public float heat { get; private set; }
    public bool isOverHeated { get; private set; }
    public float GetHeatMax() => statCache.totemHeatMax;
    public override float GetChargeRatio() => heat / GetHeatMax();
    public override bool CanAutoTapOnThisFrame(float dt) => !isOverHeated;

    /// <summary>Below 0 while it cools down.</summary>
    protected override float storedCharge
    {
        // The sign carries isOverHeated in one number: a ring cooling down at heat 30 is saved as
        // -30 and comes back with heat 30, still locked.
        get => isOverHeated ? -heat : heat;
        set => (heat, isOverHeated) = (Math.Min(Math.Abs(value), GetHeatMax()), value < 0);
    }

    public override void MultiplyTotemHeat(float factor) => heat *= factor;

    protected override void UpdateKindStats(BuffTotalUnitEffect u)
    {
        statCache.totemHeatMax = HEAT_MAX + u.totemHeatMaxAdd;
        statCache.totemHeatPerFire = HEAT_PER_FIRE * u.totemHeatFactor;
        statCache.totemCoolSpeed = COOL_SPEED * u.totemCoolFactor;
        statCache.totemOverCoolSpeed = COOL_SPEED * u.totemOverCoolFactor;
    }

    protected override void Step(float dt, Taps? taps, bool autoTap)
    {
        var isTapped = taps != null && taps.HasAtLeastOneNew();
        if (isOverHeated)
        {
            // While overheated the ring can't fire and the clock for automatic taps stands still.
            // The return also covers the step in which the heat reaches 0, so shots start again
            // with the next one.
            heat -= (autoTap ? 2 : 1) * statCache.totemOverCoolSpeed * dt;
            if (heat <= 0)
            {
                heat = 0;
                isOverHeated = false;
                OnOverheatFinished();
            }
            if (isTapped) Show(VisualEffect.Type.TOTEM_FIRE_SMOKE, 0.433f, taps!.GetAnyNew());
            return;
        }
        // Each shot sets this timer to 0.1 seconds and cooling waits for it, so heat doesn't fall
        // at all while shots come faster than that.
        if (startCoolTimer > 0) startCoolTimer -= dt;
        else heat = Math.Max(0, heat - statCache.totemCoolSpeed * dt);

        var autoShots = CountAutoTaps(ref autoTapTimeCounter, dt, AUTO_TAP_TIME_REQ_PER_SHOT, autoTap);
        // A tap by hand fires only if the clock makes no shot in this step; several new taps still
        // make one shot.
        if (autoShots == 0 && isTapped) Fire(autoTap ? Taps.GetRandomAutoTapPos(random) : taps!.GetAnyNew());
        for (; autoShots > 0; autoShots--) Fire(Taps.GetRandomAutoTapPos(random));
    }

    void Fire(Vector3 from)
    {
        attackTarget = world.GetClosestEnemy(from);
        if (attackTarget is not { } target)
        {
            world.visualLinedEffects.Add(new VisualLinedEffect(VisualLinedEffect.Type.TOTEM_FIRE, from, 0.33f, true));
            return;
        }
        // Heat is added after the search for a target, so tapping at an empty field shows the
        // flame but costs nothing. The shot that overheats the ring still flies.
        heat += statCache.totemHeatPerFire;
        startCoolTimer = START_COOL_DURATION;
        if (heat > GetHeatMax()) Overheat();
        if (target != oldAttackTarget)
        {
            OnAttackTargetChanged(oldAttackTarget, target);
            oldAttackTarget = target;
        }
        world.DamageFuture(this, target, MakeRingDamage(GetDamage()), FLY_TIME);
        world.visualLinedEffects.Add(new VisualLinedEffect(VisualLinedEffect.Type.TOTEM_FIRE, from, target.pos, 0.4f));
        Play(new SoundTotemThrow(1));
        hasJustFired = true;
    }

    void Overheat()
    {
        // Clipped before the test below, so that later shots of the same step can't leave heat
        // above the limit; the hook and the sound come once for each overheating.
        heat = GetHeatMax();
        // Automatic taps may come several to a step.
        if (isOverHeated) return;
        isOverHeated = true;
        OnOverheated();
        Play(new SoundSimple("totemFireOverheated", 1));
    }
}

/// <summary>Gathers while a finger rests on the field, and rains shards afterwards.</summary>
public sealed class TotemIce(TotemDataBase dataBase, int[] levelJumps, int level, int xp, World world) : Totem(dataBase, levelJumps, level, xp, world)
{
    /// <summary>
    /// Without buffs, mana goes from 5 to 100 in 95 / 50 = 1.9 seconds, then rains for 100 / 40 =
    /// 2.5 seconds and gives 100 / 4 = 25 shards.
    /// </summary>
    const float MANA_MAX = 100, GATHER_SPEED = 50, USE_SPEED = 40, SHARD_MANA = 4, SHARD_AREA = 0.3f, FIRST_MANA = 5;

    float manaSpent;

    public float mana { get; private set; }
    public bool isGatheringMana { get; private set; }
    public Vector3 posManaGather { get; private set; }
    /// <summary>
    /// Above 0 it's the time spent gathering so far; below 0, the time since gathering ended, as
    /// Rain and the idle ring both count it down. Negative infinity means that no gathering has
    /// begun yet.
    /// </summary>
    public float timeManaGather { get; private set; } = float.NegativeInfinity;
    public bool isHoldingWhileRaining { get; private set; }
    public float GetManaMax() => statCache.totemIceManaMax;
    public bool IsUsingMana() => !isGatheringMana && mana > 0;
    public override float GetChargeRatio() => mana / GetManaMax();
    public override bool CanAutoTapOnThisFrame(float dt) => isGatheringMana;
    /// <summary>
    /// isGatheringMana isn't saved, so loaded mana starts to rain in the next step.
    /// </summary>
    protected override float storedCharge { get => mana; set => mana = Math.Clamp(value, 0, GetManaMax()); }
    public override void AddIceMana(float amount) => mana = Math.Min(mana + amount, GetManaMax());

    protected override void UpdateKindStats(BuffTotalUnitEffect u)
    {
        statCache.totemIceManaMax = MANA_MAX * u.totemIceManaMaxFactor;
        statCache.totemIceManaGatherSpeed = GATHER_SPEED * u.totemIceManaGatherSpeedFactor;
        statCache.totemIceManaUseSpeed = USE_SPEED * u.totemIceManaUseSpeedFactor;
        // A shard for nothing would never end.
        statCache.totemIceShardReqMana = Math.Max(0.1f, SHARD_MANA * u.totemIceShardReqManaFactor);
    }

    protected override void Step(float dt, Taps? taps, bool autoTap)
    {
        var isTouched = taps != null && taps.HasAny();
        isHoldingWhileRaining = false;
        if (buffTotalEffect.totemHasShotAuto) ThrowShard();
        // The states follow one another: idle, gathering, raining, idle. A touch during the rain
        // only sets isHoldingWhileRaining, and new gathering has to wait until mana is 0.
        if (isGatheringMana) Gather(dt, taps, autoTap, isTouched);
        else if (mana > 0) Rain(dt, autoTap || isTouched);
        else if (autoTap || isTouched)
        {
            isGatheringMana = true;
            timeManaGather = 0;
            mana = FIRST_MANA;
            Play(new SoundTotemIceCharge());
        }
        else timeManaGather -= dt;
    }

    void Gather(float dt, Taps? taps, bool autoTap, bool isTouched)
    {
        // A finger may go on holding at full mana, but automatic taps let go there so that the
        // rain can start.
        if (!isTouched && !(autoTap && mana < GetManaMax()))
        {
            isGatheringMana = false;
            timeManaGather = 0;
            world.AddSoundEvent(new SoundEventCancelBy(GetId()));
            Play(new SoundSimple("totemIceChargeEnd", 1));
            return;
        }
        mana = Math.Min(GetManaMax(), mana + statCache.totemIceManaGatherSpeed * dt);
        if (mana == GetManaMax()) OnIceManaFull();
        timeManaGather += dt;
        posManaGather = autoTap || taps == null ? Taps.ICE_RING_AUTO_CHARGE_POS : taps.GetAny();
    }

    void Rain(float dt, bool isHeld)
    {
        isHoldingWhileRaining = isHeld;
        var use = statCache.totemIceManaUseSpeed * dt;
        // Shards are counted by the use before totemIceManaSpendSpeedFactor, which only changes
        // how fast mana runs out. At a factor of 0.5, 100 mana lasts 5 seconds instead of 2.5 and
        // gives about 50 shards instead of 25, at the same pace.
        manaSpent += Math.Min(mana, use);
        mana -= use * buffTotalEffect.totemIceManaSpendSpeedFactor;
        if (mana <= 0)
        {
            OnAfterIceShardRain();
            mana = 0;
        }
        // What doesn't make up a whole shard stays in manaSpent for the next step, or the next
        // rain.
        for (; manaSpent >= statCache.totemIceShardReqMana; manaSpent -= statCache.totemIceShardReqMana) ThrowShard();
        timeManaGather -= dt;
    }

    void ThrowShard()
    {
        var at = world.GetRandomFieldPoint();
        var shard = new Projectile(this, Projectile.Type.TOTEM_ICE_SHARD, Projectile.TargetType.SINGLE_ENEMY, null, 0.5f,
            new ProjectilePathFromAbove { speedVertical = 2.5f })
        {
            damageMomentTimeRatio = 0.4f,
            damageArea = MakeRingDamage(GetDamage() * buffTotalEffect.damageAreaFactor),
            damageAreaR = statCache.damageAreaRFactor * SHARD_AREA,
            soundImpact = Impact("totemIceStrikes", 0.6f),
        };
        shard.InitPath(at, at);
        AddProjectile(shard);
    }
}

/// <summary>Charges slowly; a tap then calls a shower of meteors.</summary>
public sealed class TotemEarth(TotemDataBase dataBase, int[] levelJumps, int level, int xp, World world) : Totem(dataBase, levelJumps, level, xp, world)
{
    const float TIME_CHARGED_MAX = 5, METEOR_AREA = 0.7f, METEORITE_AREA = 0.1f;
    const int METEORS = 5;

    float timerMeteor, timerMeteorite, timeChargedWithTap;

    public float timeCharged { get; private set; }
    public int numMeteorsWaiting { get; private set; }
    int numMeteoritesWaiting;

    public float GetTimeChargedMax() => TIME_CHARGED_MAX + buffTotalEffect.totemEarthDurationAdd;
    public override float GetChargeRatio() => Math.Min(1, timeCharged / GetTimeChargedMax());
    /// <summary>
    /// Five meteors in five seconds make one hit a second without buffs, hence no factor of 10
    /// here.
    /// </summary>
    public override double GetDps() => GetDamage();
    public override bool CanAutoTapOnThisFrame(float dt) => GetTimeChargedMax() <= timeCharged + dt;
    protected override float storedCharge { get => Math.Min(timeCharged, GetTimeChargedMax()); set => timeCharged = Math.Clamp(value, 0, GetTimeChargedMax()); }
    public void RechargeMeteorShower() => timeCharged = GetTimeChargedMax();
    public void RechargeMeteorShower(float dur) => timeCharged = Math.Min(timeCharged + dur, GetTimeChargedMax());

    /// <summary>A large backlog falls faster.</summary>
    static float GetMeteorPeriod(int n) => n < 6 ? 0.6f : Math.Max(0.15f, 0.6f - 0.03f * (n - 5));

    protected override void Step(float dt, Taps? taps, bool autoTap)
    {
        timeCharged += dt;
        Vector3? tap = taps != null && taps.HasAtLeastOneNew() ? taps.GetAnyNew() : null;
        if (autoTap || tap != null)
        {
            if (timeCharged >= GetTimeChargedMax()) CallMeteors(tap);
            else Recharge(tap);
        }
        // CallMeteors zeroes timerMeteor, so the first meteor falls in the same step. The timer
        // only runs while meteors wait.
        if (numMeteorsWaiting > 0 && (timerMeteor -= dt) <= 0)
        {
            // The count before the decrement sets the pause: 5 waiting give 0.6 seconds, 10 give
            // 0.6 - 0.15 = 0.45, and from 20 on it's 0.15.
            timerMeteor = GetMeteorPeriod(numMeteorsWaiting--);
            ThrowMeteor();
        }
        if (numMeteoritesWaiting > 0 && (timerMeteorite -= dt) <= 0)
        {
            timerMeteorite = 0.6f * GetMeteorPeriod(numMeteoritesWaiting--);
            ThrowMeteorite(RuneRemnants.DAMAGE_RATIO);
        }
        if (!buffTotalEffect.totemEarthMeteoriteAuto) return;
        // The flag is used up here, so each time it's raised one meteorite falls.
        buffTotalEffect.totemEarthMeteoriteAuto = false;
        ThrowMeteorite(RuneMeteorite.DMG_METEORITES);
    }

    void CallMeteors(Vector3? tap)
    {
        timeCharged = timerMeteor = timeChargedWithTap = 0;
        numMeteorsWaiting += METEORS;
        if (buffTotalEffect.totemEarthMeteoriteTap)
        {
            numMeteoritesWaiting += RuneRemnants.NUM_METEORITES;
            timerMeteorite = 0.6f * GetMeteorPeriod(numMeteoritesWaiting);
        }
        OnMeteorShower();
        if (tap is { } at) Show(VisualEffect.Type.TOTEM_EARTH_TAP, 0.267f, at, 2);
        Play("earthRingTap");
        hasJustFired = true;
    }

    void Recharge(Vector3? tap)
    {
        if (tap is { } at)
        {
            Show(VisualEffect.Type.TOTEM_EARTH_TAP_DISABLE, 0.433f, at);
            Play("earthRingTapDisabled");
        }
        // All taps during one charge may add no more than a fixed share of the full time. If the
        // share came to 2.5 seconds and a tap gave 1, taps would add 1, 1, 0.5 and then 0.
        // Automatic taps come here in each step until the ring is full, without picture or sound.
        var add = Math.Clamp(GetTimeChargedMax() * RuneWishful.MAX_DURATION_RECHARGE_RATIO - timeChargedWithTap, 0, buffTotalEffect.totemEarthTapRecharge);
        timeChargedWithTap += add;
        timeCharged += add;
    }

    void ThrowMeteor()
    {
        Play("earthRingMeteor");
        Drop(Projectile.Type.TOTEM_EARTH, Projectile.TargetType.ALL_ENEMIES, 3.5f, world.GetRandomFieldPoint(), GetDamage(), METEOR_AREA, 1, 1);
    }

    void ThrowMeteorite(double damageRatio)
    {
        if (world.GetRandomAliveEnemy() is not { } target) return;
        Play("earthRingMeteor", 0.4f);
        Drop(Projectile.Type.TOTEM_EARTH_SMALL, Projectile.TargetType.SINGLE_ENEMY, 2.5f, target.pos, GetDamage() * damageRatio, METEORITE_AREA, 0.7f, 0.7f);
    }

    void Drop(Projectile.Type type, Projectile.TargetType targetType, float height, Vector3 at, double amount, float area, float volume, float scale)
    {
        var meteor = new Projectile(this, type, targetType, null, 0.5f, new ProjectilePathFromAbove { speedVertical = height })
        {
            damageArea = MakeRingDamage(amount), damageAreaR = area, soundImpact = Impact("earthRingMeteorImpact", volume),
            visualEffect = new VisualEffect(VisualEffect.Type.TOTEM_EARTH_IMPACT, 1.33f) { scale = scale },
        };
        // The path gets a fixed spot, so a meteorite doesn't follow a target that moves on. Its
        // damage was worked out above, at launch.
        meteor.InitPath(at, at);
        AddProjectile(meteor);
    }
}
