/*
 * Changes hits on a carrier and answers them, through hooks that buff data classes override.
 * OnPreTakeDamage works before the hit lands, mostly by scaling the passed Damage in place, so a
 * later buff sees what an earlier one left. OnTakenDamage and OnDodged react afterwards, while
 * ApplyStats adds to the step's totals and runs timers down by dt. Counters and timers live either
 * on the Buff (genericCounter, genericTimer) or in fields of the data object; the latter are
 * shared by all Buffs that use the same object.
 */
using System.Numerics;

namespace Vandrel.Simulation;

// Buffs that act when their carrier is hit.

// ---------------------------------------------------------------- before the hit lands

/// <summary>Part of a hit may strike a companion instead.</summary>
public sealed class BuffDataMirrorDamageAlly : BuffData
{
    public float mirrorChance;
    /// <summary>
    /// Share of the hit that moves to the companion, as a fraction: at 0.3 a hit of 100 becomes 30
    /// for the companion and 70 for the carrier.
    /// </summary>
    public double mirrorPercentage;

    public override void OnPreTakeDamage(Buff buff, Unit attacker, Damage damage)
    {
        if (!buff.Draw(mirrorChance) || damage.isMirrored) return;
        var others = buff.by.GetOthers(onlyAlive: true);
        // With no living companion the carrier takes the hit whole, and it stays unmarked.
        if (others.Count == 0) return;
        var ally = buff.world.random.GetRandomListElement(others);
        // The copy has to be taken before either amount is scaled, so that both shares come from
        // the full hit.
        var mirrored = damage.GetCopy();
        mirrored.amount *= mirrorPercentage;
        damage.amount *= 1 - mirrorPercentage;
        // Two carriers would throw it to and fro.
        mirrored.isMirrored = damage.isMirrored = true;
        ally.TakeDamage(mirrored, attacker, 0);
        if (buff.by.GetId() == HeroIds.WARLOCK) buff.world.Did(Deed.WarlockRedirect);
    }
}

/// <summary>Hits may be blocked in part.</summary>
public sealed class BuffDataBlock : BuffData
{
    public float chance;
    public double damageBlockFactor;

    public override void OnPreTakeDamage(Buff buff, Unit attacker, Damage damage)
    {
        if (!buff.Draw(chance)) return;
        // Called before the amount is cut, so OnBlocked is handed the unblocked hit.
        buff.by.OnBlocked(attacker, damage, damageBlockFactor);
        // damageBlockFactor is the share stopped, blockFactor the share let through: 0.3 gives
        // 0.7, and a hit of 100 lands as 70.
        damage.blockFactor = 1 - damageBlockFactor;
        damage.amount *= damage.blockFactor;
    }
}

/// <summary>Better protected behind a shield.</summary>
public sealed class BuffDataProtectedShield(double defense) : BuffData
{
    public double defense = defense;

    public override void OnPreTakeDamage(Buff buff, Unit attacker, Damage damage)
    {
        // The shield only has to exist, its size does not matter: defense 0.25 turns 100 into 75
        // until the shield is at zero.
        if (buff.by is UnitHealthy carrier && !carrier.HasZeroShield()) damage.amount *= 1 - defense;
    }
}

/// <summary>Instead of a deadly blow, a short time in which nothing hurts.</summary>
public sealed class BuffDataFeignDeath(double healthRatio, float immunityDuration, float immunityOnceEveryPeriod) : BuffData
{
    public double healthRatio = healthRatio;
    /// <summary>
    /// immunityOnceEveryTimer holds the time until the rescue may act again; it starts at zero, so
    /// the first one is ready at once.
    /// </summary>
    public float immunityDuration = immunityDuration, immunityOnceEveryPeriod = immunityOnceEveryPeriod, immunityOnceEveryTimer;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        if (immunityOnceEveryTimer > 0) immunityOnceEveryTimer -= dt;
    }

    public override void OnPreTakeDamage(Buff buff, Unit attacker, Damage damage)
    {
        if (immunityOnceEveryTimer > 0 || buff.by is not UnitHealthy carrier || !carrier.IsAlive()) return;
        // Acts when the health left would be at or below healthRatio of the maximum, not just at
        // zero. With 100 of 400 health and a ratio of 0.1, a hit of 70 leaves 0.075 and is
        // cancelled, while one of 50 leaves 0.125 and passes.
        if ((carrier.GetHealth() - damage.amount) / carrier.GetHealthMax() > healthRatio) return;
        damage.amount = 0;
        immunityOnceEveryTimer = immunityOnceEveryPeriod;
        // At once, or another blow of the same step would still kill.
        carrier.AddBuff(new BuffDataInvulnerability(immunityDuration) { id = BuffIds.Invulnerability2, visuals = VISUAL_BIT_OFFSET_IMMUNITY });
    }
}

/// <summary>Whoever attacks may be too frightened to aim.</summary>
public sealed class BuffDataTerror : BuffData
{
    public float terrorizeChance, terrorizeDuration, missChance;

    public override void OnPreTakeDamage(Buff buff, Unit attacker, Damage damage)
    {
        // The ally test comes first, so friendly hits make no draw. The hit under way keeps its
        // amount; only the attacker's aim is changed.
        if (buff.IsAlly(attacker) || !buff.Draw(terrorizeChance)) return;
        attacker.AddBuff(new BuffDataMissChanceAdd
        {
            id = BuffIds.MissChanceAddTerror, visuals = VISUAL_BIT_OFFSET_MISS, dur = terrorizeDuration, missChanceAdd = missChance,
        });
        if (buff.by.GetId() == HeroIds.WARLOCK) buff.world.Did(Deed.WarlockBlind);
    }
}

/// <summary>The next hit of the ring hurts more.</summary>
public sealed class BuffDataMarked : BuffData
{
    public double damageBonus;

    public BuffDataMarked(double damageBonus, int lifeCounter) =>
        (this.damageBonus, this.lifeCounter, visuals) = (damageBonus, lifeCounter, VISUAL_BIT_OFFSET_DEFENSELESS);

    public override void OnPreTakeDamage(Buff buff, Unit attacker, Damage damage)
    {
        // Raises the carrier's cached factor instead of the amount of this hit; OnTakenDamage
        // divides it out again. With a bonus of 1.5 the factor goes from 1 to 1.5 and back to 1.
        if (attacker is Totem) buff.by.statCache.damageTakenFactor *= damageBonus;
    }

    public override void OnTakenDamage(Buff buff, Unit attacker, Damage damage)
    {
        if (attacker is not Totem) return;
        // Needs the same, nonzero damageBonus that was multiplied in, so the field must not change
        // between the two hooks.
        buff.by.statCache.damageTakenFactor /= damageBonus;
        // Only hits from a Totem use up a life; other attackers leave the mark as it is.
        buff.DecreaseLifeCounter();
        buff.world.Did(Deed.TamHitMarked);
    }
}

// ---------------------------------------------------------------- after the hit

/// <summary>Too many hits, and the attacker's whole side is stunned.</summary>
public sealed class BuffDataAngerStun(float stunDur, int triggerNum) : BuffData
{
    public float stunDur = stunDur;
    public int triggerNum = triggerNum, hitCounter;

    public override void OnTakenDamage(Buff buff, Unit attacker, Damage damage) => Evaluate(buff, attacker);
    public override void OnDodged(Buff buff, Unit attacker, Damage damage) => Evaluate(buff, attacker);

    void Evaluate(Buff buff, Unit attacker)
    {
        // The count is raised before the comparison, and the trigger itself is still let pass:
        // with triggerNum 3 the fourth hit or dodge stuns. Allies are sorted out first and do not
        // count.
        if (buff.IsAlly(attacker) || ++hitCounter <= triggerNum) return;
        hitCounter = 0;
        var units = attacker.GetAllies();
        for (var i = 0; i < units.Count; i++) units[i].AddBuff(new BuffDataStun { id = BuffIds.Stun8, dur = stunDur });
    }
}

/// <summary>Strikes back at once after a number of hits.</summary>
public sealed class BuffDataAttackBackOnHitsCountReached : BuffData
{
    public int hitsCountToAttackBack;

    public BuffDataAttackBackOnHitsCountReached(int id, int hitsCountToAttackBack) =>
        (this.id, this.hitsCountToAttackBack, isPermenant) = (id, hitsCountToAttackBack, true);

    public override bool IsToSave() => true;
    /// <summary>
    /// The id is part of the key, so buffs of this class with different ids keep separate entries.
    /// </summary>
    public override string GetSaveDataGenericKey() => "AttackBackOnHitsCountReached" + id;

    public override void OnTakenDamage(Buff buff, Unit attacker, Damage damage)
    {
        if (attacker is not UnitHealthy striker || buff.IsAlly(striker)) return;
        buff.IncreaseGenericCounter();
        // Fires on the hit that reaches the number, not the one after: with 5, the fifth hit
        // strikes back.
        if (buff.genericCounter < hitsCountToAttackBack) return;
        // Zeroed before the strike, so anything the strike sets off finds a fresh count.
        buff.ZeroGenericCounter();
        buff.by.AttackImmediately(striker);
    }
}

/// <summary>Every hit taken brings back the fallen sooner: whoever has the longest to wait.</summary>
public sealed class BuffDataBigGuy : BuffData
{
    public float reviveDecPerHit;

    public override void OnTakenDamage(Buff buff, Unit attacker, Damage damage)
    {
        // Stays null when no hero has a wait above zero, and then nothing happens. The strict
        // comparison keeps the first of equals: with waits of 0, 8, 12 and 12 the third hero is
        // chosen.
        Hero? last = null;
        var longest = 0f;
        foreach (var hero in buff.world.heroes)
            if (hero.GetTillReviveTime() > longest) (last, longest) = (hero, hero.GetTillReviveTime());
        last?.DecreaseDeadWaitTime(reviveDecPerHit);
    }
}

/// <summary>The next hits hurt more, or less.</summary>
public sealed class BuffDataDefenseCounted : BuffData
{
    public double damageTakenFactor;

    public BuffDataDefenseCounted(double damageTakenFactor, int lifeCounter) => (this.damageTakenFactor, this.lifeCounter) = (damageTakenFactor, lifeCounter);

    /// <summary>
    /// Above 1 the carrier suffers more, below 1 less. The factor goes into the totals at each
    /// call, whereas a life is spent per hit taken, whoever dealt it.
    /// </summary>
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => totalEffect.damageTakenFactor *= damageTakenFactor;
    public override void OnTakenDamage(Buff buff, Unit attacker, Damage damage) => buff.DecreaseLifeCounter();
}

/// <summary>Brushes it off: heals after a number of hits.</summary>
public sealed class BuffDataHealOnDamageTaken : BuffData
{
    const float DURATION = 0.2f;

    public double healRatio;
    public int attacksAmountTrigger;

    public override bool IsToSave() => true;
    public override string GetSaveDataGenericKey() => GENERIC_KEY_PREFIX + "HealEveryAmountOfAttacks";

    public override void OnTakenDamage(Buff buff, Unit attacker, Damage damage)
    {
        buff.IncreaseGenericCounter();
        if (buff.genericCounter < attacksAmountTrigger) return;
        buff.ZeroGenericCounter();
        // Dividing by DURATION makes the whole heal equal healRatio: 0.05 over 0.2 is a rate of
        // 0.25, which for 0.2 gives 0.05 again.
        buff.by.AddBuff(new BuffDataHealthRegen { isStackable = true, dur = DURATION, healthRegenAdd = healRatio / DURATION });
        buff.by.AddVisualBuff(0.5f, VISUAL_BIT_OFFSET_HEALTH_REGEN);
    }
}

/// <summary>The ring's lightning answers a hit.</summary>
public sealed class BuffDataLightning(double damageRatio, float cooldown) : BuffDataCharged(cooldown)
{
    public double damageRatio = damageRatio;

    public override void OnTakenDamage(Buff buff, Unit attacker, Damage damage)
    {
        // Discharge is asked last, so a friendly hit does not spend the charge.
        if (buff.IsAlly(attacker) || !Discharge(buff)) return;
        CastLightning(buff, attacker as UnitHealthy);
        timerVisual = 0.75f;
    }

    void CastLightning(Buff buff, UnitHealthy? target)
    {
        if (target == null || buff.world.totem is not { } ring) return;
        // The ring is the one who deals this damage, not the carrier, and its strength is the
        // base: ring damage 200 at a ratio of 0.4 makes 80.
        buff.world.DamageMain(ring, target, buff.MakeRingDamage(ring.GetDamage() * damageRatio));
        buff.world.visualLinedEffects.Add(new VisualLinedEffect(VisualLinedEffect.Type.TOTEM_LIGHTNING, GetMiddle(buff.by), GetMiddle(target), 0.25f));
        buff.Play(new SoundVariedSimple("lightnings", buff.world.random.GetRandomFloat(0.5f, 0.85f)));
    }

    static Vector3 GetMiddle(Unit unit) => unit.pos + new Vector3(0, unit.GetHeight() * 0.5f, 0);
}

/// <summary>Whoever hits the carrier is struck with the strength of the whole team.</summary>
public sealed class BuffDataLightningShieldPunishment(double damageRatio) : BuffData
{
    public double damageRatio = damageRatio;

    public override void OnTakenDamage(Buff buff, Unit attacker, Damage damage)
    {
        // A hit brought down to zero beforehand, as BuffDataFeignDeath does, provokes no answer.
        // There is no cooldown: team damage of 500 at a ratio of 0.2 returns 100 per hit.
        if (damage.amount > 0 && attacker is UnitHealthy striker && !buff.IsAlly(striker))
            buff.world.DamageMain(buff.by, striker, buff.by.MakeDamage(buff.by.GetDpsTeam() * damageRatio));
    }
}

/// <summary>A hit may raise a shield.</summary>
public sealed class BuffDataProtection(double shieldRatio, float cooldown) : BuffDataCharged(cooldown)
{
    public double shieldRatio = shieldRatio;

    public override void OnTakenDamage(Buff buff, Unit attacker, Damage damage)
    {
        // The carrier must have outlived the hit. Discharge stands last so that a dead carrier or
        // a friendly hit leaves the charge unspent.
        if (buff.by is not UnitHealthy carrier || !carrier.IsAlive() || buff.IsAlly(attacker) || !Discharge(buff)) return;
        carrier.GainShield(shieldRatio, float.PositiveInfinity);
        carrier.AddVisualBuff(3, VISUAL_BIT_OFFSET_SHIELD);
        timerVisual = 2;
    }
}

/// <summary>Whoever hits the carrier may be stunned.</summary>
public sealed class BuffDataStunWhenHit : BuffData
{
    public float stunChance, stunDuration;

    public override void OnTakenDamage(Buff buff, Unit attacker, Damage damage)
    {
        if (attacker is UnitHealthy striker && striker.IsAlive() && !buff.IsAlly(striker) && buff.Draw(stunChance))
            striker.AddBuff(new BuffDataStun { id = BuffIds.Stun14, dur = stunDuration });
    }
}

/// <summary>Takes less damage, and aims better under attack.</summary>
public sealed class BuffDataSurvivalist : BuffData
{
    public float missChance, addedBuffDur;
    public double damageReduction;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => totalEffect.damageTakenFactor *= 1 - damageReduction;

    public override void OnTakenDamage(Buff buff, Unit attacker, Damage damage)
    {
        // The negative sign turns the miss chance buff into better aim, and isStackable lets
        // several hits add up.
        if (attacker is Enemy)
            buff.by.AddBuff(new BuffDataMissChanceAdd { id = BuffIds.MissChanceAdd2, isStackable = true, dur = addedBuffDur, missChanceAdd = -missChance });
    }
}

/// <summary>After some time without a scratch, the next hit is stronger.</summary>
public sealed class BuffDataUnharmed(double damageRatio, float cooldown) : BuffData
{
    public double damageRatio = damageRatio;
    public float cooldown = cooldown;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        if (buff.by is not Hero hero) return;
        // Held at zero while the hero is dead or still has the stronger hit in store, so the wait
        // begins anew only once that hit is used.
        if (hero.IsDead() || hero.HasBuffWithId(BuffIds.DamageCounted4)) buff.genericTimer = 0;
        if (!BuffHelp.Tick(ref buff.genericTimer, cooldown, dt)) return;
        hero.AddBuff(new BuffDataDamageCounted
        {
            id = BuffIds.DamageCounted4, dur = float.PositiveInfinity, lifeCounter = 1, visuals = VISUAL_BIT_OFFSET_TRINKET, damageAdd = damageRatio,
        });
    }

    /// <summary>
    /// Restarts the wait only; a stronger hit already granted is kept.
    /// </summary>
    public override void OnTakenDamage(Buff buff, Unit attacker, Damage damage) => buff.genericTimer = 0;
}

// ---------------------------------------------------------------- dodges, lost health, broken shields

/// <summary>Dodges more.</summary>
public sealed class BuffDataDodge : BuffData
{
    public float dodgeChanceAdd;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => totalEffect.dodgeChanceAdd += dodgeChanceAdd;

    public override void OnDodged(Buff buff, Unit attacker, Damage damage)
    {
        if (buff.by.GetId() == HeroIds.HORATIO && !buff.IsAlly(attacker)) buff.world.Did(Deed.HiltDodge);
    }
}

/// <summary>Every dodge prolongs the swift moves, up to a limit.</summary>
public sealed class BuffDataElegance : BuffData
{
    public float durAdd, durTotMax;

    public override void OnDodged(Buff buff, Unit attacker, Damage damage)
    {
        // genericCounter counts the extensions granted, and the limit is tested before adding.
        // With durAdd 2 and durTotMax 5, sums of 0, 2 and 4 pass and 6 stops, so three dodges
        // extend.
        if (durTotMax <= durAdd * buff.genericCounter) return;
        buff.IncreaseGenericCounter();
        buff.by.IncrementDurationOfBuff(typeof(BuffDataSwiftMoves), durAdd);
    }
}

/// <summary>Every dodge brings the next great blow nearer.</summary>
public sealed class BuffDataParanoia : BuffData
{
    public float coolDownDecrease;
    public override void OnDodged(Buff buff, Unit attacker, Damage damage) =>
        (buff.by as Hero)?.DecreaseSkillCooldown(typeof(SkillDataBaseHeHasThePower), coolDownDecrease);
}

/// <summary>Lost health comes back as a stronger hit.</summary>
public sealed class BuffDataIncreaseAttackWhenHealthLost : BuffData
{
    public float damageFactor;
    public double healthLostRatio, currentHealthLostRatio;

    public override void OnHealthLost(Buff buff, double ratio) => currentHealthLostRatio += ratio;

    public override void OnPreDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        if (currentHealthLostRatio < healthLostRatio) return;
        // Subtracting instead of zeroing carries the rest over: a loss of 0.5 with a threshold of
        // 0.2 strengthens two hits, one after the other, and leaves 0.1.
        currentHealthLostRatio -= healthLostRatio;
        damage.amount *= damageFactor;
        if (buff.by is Hero && buff.by.GetId() == HeroIds.DRUID) buff.world.Did(Deed.RonImpulsive);
    }
}

/// <summary>Heroes whose shield breaks hit harder.</summary>
public sealed class BuffDataRepel : BuffData
{
    public required BuffDataDamageMul damageBuff;

    public override void OnShieldBreakSelf(Buff buff) => AddBuff(buff.by as Hero);
    /// <summary>
    /// The hero whose shield broke gets the buff, not the carrier.
    /// </summary>
    public override void OnShieldBreakAlly(Buff buff, UnitHealthy shieldBroken) => AddBuff(shieldBroken as Hero);

    /// <summary>
    /// Hands the same damageBuff object to all heroes, so changing a field on it reaches whoever
    /// holds it. A unit that is not a Hero arrives as null and is passed over.
    /// </summary>
    void AddBuff(Hero? hero) => hero?.AddBuff(damageBuff);
}
