/*
 * Does its work inside ApplyStats, which receives the time step dt and may run with dt = 0 when
 * stats are only rebuilt. The buffs that act now and then measure a period, often with
 * BuffHelp.Tick on buff.genericTimer, and then give a short buff, throw a meteor or heal. Those
 * that weaken enemies hand out their debuffs again on later calls, so newcomers are covered too.
 * Progress is kept partly on the Buff (genericTimer, genericCounter, genericFlag) and partly in
 * fields of the data object. BuffDataDealDamage.Hurt and BuffDataFlare.AddToEnemies are helpers
 * that other buffs here share.
 */
using System.Numerics;

namespace Vandrel.Simulation;

// Buffs that act by themselves, now and then or all the time.

// ---------------------------------------------------------------- now and then

/// <summary>Dodges more for a moment, again and again.</summary>
public sealed class BuffDataAcrobacy(float chance, float duration, float cooldown) : BuffData
{
    /// <summary>
    /// The initialisers read the constructor parameters, but ApplyStats reads these fields, so a
    /// value changed later counts from the next call on.
    /// </summary>
    public float chance = chance, duration = duration, cooldown = cooldown;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        // Tick runs on every call, also while the dodge still lasts, so cooldown spans from one
        // grant to the next. With cooldown 10 and duration 3, about 7 seconds stay without the
        // bonus.
        if (BuffHelp.Tick(ref buff.genericTimer, cooldown, dt))
            buff.by.AddBuff(new BuffDataDodge { id = BuffIds.Dodge1, visuals = VISUAL_BIT_OFFSET_TRINKET, dur = duration, dodgeChanceAdd = chance });
    }
}

/// <summary>A short fury, again and again: hits bring the skills nearer.</summary>
public sealed class BuffDataFury(float decrease, float duration, float cooldown) : BuffData
{
    public float decrease = decrease, duration = duration, cooldown = cooldown;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        // The fury itself lives in the granted BuffDataFurySkill; this buff only keeps the rhythm
        // and passes decrease on.
        if (BuffHelp.Tick(ref buff.genericTimer, cooldown, dt))
            buff.by.AddBuff(new BuffDataFurySkill { id = BuffIds.FurySkill, visuals = VISUAL_BIT_OFFSET_TRINKET, dur = duration, decrease = decrease });
    }
}

/// <summary>Lightning guards the carrier for a moment, again and again.</summary>
public sealed class BuffDataLightningShield(double damageRatio, float duration, float cooldown) : BuffData
{
    public double damageRatio = damageRatio;
    public float duration = duration, cooldown = cooldown;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        // damageRatio isn't used here but handed to the punishment buff, which carries the
        // guarding effect for duration seconds.
        if (BuffHelp.Tick(ref buff.genericTimer, cooldown, dt))
            buff.by.AddBuff(new BuffDataLightningShieldPunishment(damageRatio) { id = BuffIds.LightningShieldDebuff, visuals = VISUAL_BIT_OFFSET_TRINKET,
                dur = duration });
    }
}

/// <summary>Strikes faster for a moment, again and again.</summary>
public sealed class BuffDataRage(float attackSpeedAdd, float ragePeriod, float eventPeriod) : BuffData
{
    public float attackSpeedAdd = attackSpeedAdd, ragePeriod = ragePeriod, eventPeriod = eventPeriod;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        // eventPeriod sets the rhythm and ragePeriod the length of each rage: with 8 and 3, the
        // carrier rages for 3 seconds and then waits about 5.
        if (BuffHelp.Tick(ref buff.genericTimer, eventPeriod, dt))
            buff.by.AddBuff(new BuffDataAttackSpeed
            {
                id = BuffIds.AttackSpeed9, isStackable = true, visuals = VISUAL_BIT_OFFSET_TRINKET, dur = ragePeriod, attackSpeedAdd = attackSpeedAdd,
            });
    }
}

/// <summary>Time runs faster now and then.</summary>
public sealed class BuffDataAbundance : BuffData
{
    /// <summary>
    /// Multiplied by the world's timeWarpSpeedFactor when a warp starts: a factor of 1.2 gives a
    /// speed of 3.
    /// </summary>
    internal const float SPEED = 2.5f;

    public float cdDur, twDur;

    public BuffDataAbundance(float cooldownDuration, float timeWarpDuration) => (cdDur, twDur, id) = (cooldownDuration, timeWarpDuration, BuffIds.AddTimeWarp0);

    /// <summary>
    /// The period is measured with dtUnwarp instead of dt, so a running time warp doesn't bring the
    /// next one nearer. The dt &gt; 0 test is needed because dtUnwarp says nothing about whether
    /// this call is a mere rebuild.
    /// </summary>
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        // Counts real time, once per step, however often the stats are built.
        if (dt > 0 && RingTimer.IsDue(buff, cdDur, buff.world.dtUnwarp)) buff.world.StartTimeWarp(twDur, buff.world.universalBonus.timeWarpSpeedFactor * SPEED);
    }
}

/// <summary>A meteor falls among the enemies now and then.</summary>
public sealed class BuffDataMeteor(double damageRatio, float delay) : BuffData
{
    public double damageRatio = damageRatio;
    public float delay = delay, timerVisual;
    /// <summary>
    /// A template that is never thrown itself: ThrowMeteor copies it and sets carrier, damage, path
    /// and effects on the copy, so one meteor can't disturb another.
    /// </summary>
    public Projectile projectile = new()
    {
        durFly = 0.5f, type = Projectile.Type.TOTEM_EARTH, targetType = Projectile.TargetType.ALL_ENEMIES,
        path = new ProjectilePathFromAbove { speedVertical = 3.5f }, damageMomentTimeRatio = 1,
    };

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        // Leaving before Glow and Tick makes both timers stand still while the carrier is down;
        // the wait goes on where it stopped.
        if (!buff.IsCarrierAlive()) return;
        this.Glow(ref timerVisual, dt);
        if (!BuffHelp.Tick(ref buff.genericTimer, delay, dt)) return;
        ThrowMeteor(buff);
        timerVisual = 1;
    }

    /// <summary>
    /// The damage is worked out at the moment of the throw, so it follows the carrier's current
    /// strength: GetDamage() of 200 with a damageRatio of 1.5 gives 300. It is set as area damage
    /// around a random point of the field, not aimed at one enemy.
    /// </summary>
    void ThrowMeteor(Buff buff)
    {
        buff.Play(new SoundVariedSimple("earthRingMeteor", 1));
        var meteor = projectile.GetCopy();
        meteor.by = buff.by;
        meteor.damageArea = buff.by.MakeDamage(buff.by.GetDamage() * damageRatio);
        meteor.damageAreaR = 1;
        var at = buff.world.GetRandomFieldPoint();
        // Start and end are the same point because the path comes from above.
        meteor.InitPath(at, at);
        meteor.soundImpact = new SoundEventSound(buff.by.GetId(), new SoundVariedSimple("earthRingMeteorImpact", 1));
        meteor.visualEffect = new VisualEffect(VisualEffect.Type.TOTEM_EARTH_IMPACT, 1.33f);
        buff.world.AddProjectile(meteor);
    }
}

/// <summary>Bandages whoever is hurt most, again and again.</summary>
public sealed class BuffDataBandage(float healPeriod, double healRatio) : BuffData
{
    public float healPeriod = healPeriod, timerVisual;
    public double healRatio = healRatio;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        this.Glow(ref timerVisual, dt);
        if (!BuffHelp.Tick(ref buff.genericTimer, healPeriod, dt)) return;
        // The glow starts even if no ally is found to bandage; the period is used up either way.
        timerVisual = 1;
        // The regeneration lasts one second, so healRatio is both its rate and the whole amount
        // healed.
        buff.GetMostDamagedAlly()?.AddBuff(new BuffDataHealthRegen
        {
            id = BuffIds.HealthRegen3, isStackable = true, dur = 1, visuals = VISUAL_BIT_OFFSET_HEALTH_REGEN, healthRegenAdd = healRatio,
        });
    }
}

/// <summary>Comes back almost at once when everybody has fallen.</summary>
public sealed class BuffDataBackForRevenge(float cooldown) : BuffDataCharged(cooldown)
{
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        // The base runs before any test, so its own work goes on while the carrier lives. Below,
        // the charge is spent only if the flag is set, the carrier is a dead hero and no other
        // hero is alive.
        base.ApplyStats(totalEffect, buff, dt);
        // Not before the body has fallen: until then there is a cast to break off.
        if (!buff.genericFlag || buff.by is not Hero hero || !hero.IsDead() || buff.world.IsThereAnyAliveHero()) return;
        hero.SetTillReviveTime(0.25f);
        // One charge pays for one return; without this the revive time would be set to 0.25 again
        // on every call while all are dead.
        buff.genericFlag = false;
        timerVisual = 2;
    }
}

/// <summary>Heals a little, again and again.</summary>
public sealed class BuffDataHealPeriodically : BuffData
{
    public double healingRatio;
    /// <summary>
    /// The elapsed time is kept in this object and not in buff.genericTimer, so it belongs to the
    /// data and not to the single Buff.
    /// </summary>
    public float healingPeriod, time;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        if (buff.by is not UnitHealthy carrier || !carrier.IsAlive()) return;
        time += dt;
        if (time < healingPeriod) return;
        // Subtracting instead of zeroing keeps the surplus: with a period of 2 and a time of 2.1,
        // 0.1 counts towards the next heal. At most one heal happens per call, so a very long step
        // is worked off over the following calls.
        time -= healingPeriod;
        carrier.Heal(healingRatio);
    }
}

/// <summary>Charges the earth ring again and again.</summary>
public sealed class BuffDataEarthSpirit : BuffData
{
    public float chargeGainPeriod;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        // The counter holds how many charges are given, and the next is due once time passes
        // period times counter. With a period of 5, the first comes as soon as time is above 0,
        // the next after 5, then after 10.
        if (buff.time <= chargeGainPeriod * buff.genericCounter) return;
        buff.IncreaseGenericCounter();
        (buff.by as TotemEarth)?.AddCharge(1);
    }
}

/// <summary>The ultimate is ready sooner.</summary>
public sealed class BuffDataUltiReduction : BuffData
{
    public float reduction;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        // The cut is a share of the full cooldown, not of what is left: a reduction of 0.2 with a
        // maximum of 60 takes off 12.
        if (buff.by is Hero hero) hero.DecreaseUltiCooldown(hero.GetSkillCoolDownMax(0) * reduction);
    }
}

/// <summary>While the player leaves the enemies alone, dragons make friends sooner.</summary>
public sealed class BuffDataAccelerateCommonAffinities : BuffData
{
    public float idleDur, speedupPercentage, lastTime;

    /// <summary>
    /// Measures how much the cooldown fell since the last call and takes off a further share. From
    /// 10 to 9.5 with a speedupPercentage of 0.4, another 0.2 goes and lastTime becomes 9.3. A
    /// fresh cast raises the cooldown, which makes the difference negative and is skipped, as is
    /// the first call, where lastTime is 0. A carrier without the skill has no valid index and is
    /// left alone.
    /// </summary>
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        if (buff.by is not Hero hero || hero.GetSkillCooldownIndex(typeof(SkillDataBaseCommonAffinities)) is not (>= 0 and var index)) return;
        var cooled = lastTime - hero.GetSkillCooldowns()[index];
        if (cooled > 0 && buff.world.autoTapTimeLeft <= 0 && buff.world.timeSinceRingTap >= idleDur)
            hero.DecreaseSkillCooldown(typeof(SkillDataBaseCommonAffinities), cooled * speedupPercentage);
        // Read again after the decrease, or the extra cut would count as natural cooling in the
        // next call and speed itself up.
        lastTime = hero.GetSkillCooldowns()[index];
    }
}

// ---------------------------------------------------------------- what hurts the carrier

/// <summary>Gives up health at once and recovers it slowly.</summary>
public sealed class BuffDataHealthRegret : BuffData
{
    public double damagePer;
    public float healDur;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        // Only what was really lost is given back: a loss of 0.3 with a healDur of 10 regenerates
        // 0.03 per second. A spent buff or a dead carrier yields 0 and no regeneration.
        var lost = BuffDataDealDamage.Hurt(buff, damagePer, null);
        if (lost > 0)
            buff.by.AddBuff(new BuffDataHealthRegen
            {
                id = BuffIds.HealthRegen4, isStackable = true, visuals = VISUAL_BIT_OFFSET_HEALTH_REGEN, dur = healDur, healthRegenAdd = lost / healDur,
            });
    }
}

/// <summary>Gives up health.</summary>
public sealed class BuffDataDealDamage : BuffData
{
    /// <summary>
    /// A share of full health, not an amount.
    /// </summary>
    const double MIN_HEALTH = 0.001;

    public double damagePer;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => Hurt(buff, damagePer, buff.by);

    /// <summary>Costs a life of the buff, never one of the carrier.</summary>
    /// <returns>The part of the health that is gone.</returns>
    internal static double Hurt(Buff buff, double ratio, Unit? attacker)
    {
        // Stats may be built again before a spent buff is taken off.
        if (buff.by is not UnitHealthy carrier || !carrier.IsAlive() || buff.countsLife && buff.lifeCounter < 1) return 0;
        // Must be read before the damage, since it serves both as a limit for the floor and to
        // work out the loss. With health at 0.2 and a ratio of 0.3, the floor of 0.001 leaves a
        // loss of 0.199. A carrier already below the floor keeps its own value as the limit.
        var before = carrier.healthRatio;
        buff.DecreaseLifeCounter();
        carrier.TakeDamage(new Damage(carrier.GetHealthMax() * ratio) { isExact = true, isPure = true, ignoreShield = true, ignoreReduction = true },
            attacker, Math.Min(MIN_HEALTH, before));
        return before - carrier.healthRatio;
    }
}

/// <summary>Hurts in small bites.</summary>
public sealed class BuffDataDamageOverTime : BuffData
{
    const float PERIOD = 0.3f;

    public int tickCount, tickCounter;
    public double damagePerTick;
    public Unit damager;

    public BuffDataDamageOverTime(double damage, float duration, Unit damager)
    {
        dur = duration;
        // Rounded down to whole bites, and the damage is split by that count, so the sum stays
        // complete: 90 damage over 1 second makes 3 bites of 30. A duration below PERIOD gives no
        // bites at all.
        tickCount = (int)(duration / PERIOD);
        damagePerTick = damage / tickCount;
        this.damager = damager;
    }

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        // The count is tested first, so the timer rests once all bites are dealt. Each bite is
        // built anew by the damager, and its floor of 0 means that, unlike Hurt, it can kill.
        if (tickCounter >= tickCount || !BuffHelp.Tick(ref buff.genericTimer, PERIOD, dt)) return;
        tickCounter++;
        (buff.by as UnitHealthy)?.TakeDamage(damager.MakeDamage(damagePerTick), damager, 0);
    }
}

// ---------------------------------------------------------------- all the time, on the enemies

/// <summary>In the light of the flare, enemies take more damage.</summary>
public sealed class BuffDataFlare : BuffData
{
    public required BuffDataDefense defenseDebuff;
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => AddToEnemies(buff, defenseDebuff);

    /// <summary>
    /// Renews the same debuff object on each living enemy of the active challenge. A null debuff
    /// means that this effect isn't configured, which lets callers pass optional fields unchecked.
    /// </summary>
    internal static void AddToEnemies(Buff buff, BuffData? debuff)
    {
        if (debuff == null) return;
        var enemies = buff.world.activeChallenge.enemies;
        for (var i = 0; i < enemies.Count; i++)
            if (enemies[i].IsAlive()) enemies[i].Renew(debuff);
    }
}

/// <summary>Enemies listen and miss.</summary>
public sealed class BuffDataNegotiate : BuffData
{
    public BuffDataMissChanceAdd? missChanceDebuff;
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => BuffDataFlare.AddToEnemies(buff, missChanceDebuff);
}

/// <summary>A sad song makes enemies weak, slow and generous.</summary>
public sealed class BuffDataWeepingSong : BuffData
{
    public BuffDataDefense? defenseDebuff;
    public BuffDataAttackSpeed? attackSpeedDebuff;
    public BuffDataDropGold? dropGoldDebuff;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        BuffDataFlare.AddToEnemies(buff, defenseDebuff);
        BuffDataFlare.AddToEnemies(buff, attackSpeedDebuff);
        BuffDataFlare.AddToEnemies(buff, dropGoldDebuff);
    }
}

/// <summary>The stunned take more damage.</summary>
public sealed class BuffDataMoraleBooster(double damageFactor) : BuffData
{
    /// <summary>
    /// Lasts only 1 second and is renewed while the stun holds, so it runs out by itself soon after
    /// the stun ends.
    /// </summary>
    public BuffDataDamageTakenIncreased effect = new() { id = BuffIds.DamageTakenIncreasedWhenStunned, dur = 1, damageFactor = damageFactor };

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        var opponents = buff.by.GetOpponents();
        for (var i = 0; i < opponents.Count; i++)
            if (opponents[i].HasBuffStun()) opponents[i].Renew(effect);
    }
}

/// <summary>The blinded take more damage.</summary>
public sealed class BuffDataEasyTargets : BuffData
{
    public double damageFactor;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        var opponents = buff.by.GetOpponents();
        for (var i = 0; i < opponents.Count; i++)
        {
            var isBlind = opponents[i].GetMissChance() > 0;
            // Acts only when blindness and mark disagree: blind without a mark adds it, marked but
            // no longer blind removes it. If the 30 seconds run out while the enemy is still
            // blind, the next call marks it again. Any miss chance above 0 counts as blind,
            // whatever caused it.
            if (isBlind == opponents[i].HasBuffWithId(BuffIds.DamageTakenIncreasedWhenBlinded)) continue;
            if (isBlind) opponents[i].AddBuff(new BuffDataDamageTakenIncreased { id = BuffIds.DamageTakenIncreasedWhenBlinded, dur = 30,
                damageFactor = damageFactor });
            else opponents[i].RemoveBuff(BuffIds.DamageTakenIncreasedWhenBlinded);
        }
    }
}
