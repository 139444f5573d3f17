/*
 * Adds health, a timed shield and the handling of hits to a unit. TakeDamage is the main path:
 * Avoid settles invulnerability and dodging, the taken factor scales the amount, HitShield takes
 * its part and the rest lowers healthRatio, with Die spreading the news at 0. Update runs the
 * buffs first through the base class, then regeneration and the shield's time. Hooks are called
 * between these steps and may act on the same Damage object, so the order of the steps matters.
 */
using System.Numerics;

namespace Vandrel.Simulation;

/// <summary>A unit that can be hurt. Health and shield are parts of the maximum, so they grow and shrink with it.</summary>
public abstract class UnitHealthy(World world) : Unit(world)
{
    /// <summary>
    /// Small but above 0, so IsAlive still holds for a unit brought down to it.
    /// </summary>
    const double LEAST_HEALTH = 1e-10;

    public double healthRatio { get; protected set; }
    public double shieldRatio { get; private set; }
    public float shieldTimeLeft { get; private set; }
    public Queue<PastDamage> pastDamages { get; } = [];
    public PastDamage? lastDamage { get; private set; }

    public abstract Vector3 GetProjectileTargetOffset();
    public abstract float GetProjectileTargetRandomness();
    public abstract bool IsOnWorld();

    /// <summary>The body has noticed; <see cref="IsAlive"/> turns false a step before.</summary>
    public abstract bool IsDead();

    public double GetHealthMax() => statCache.healthMax;
    public float GetTaunt() => 1 + buffTotalEffect.tauntAdd;
    public bool IsAlive() => healthRatio > 0;
    public bool IsAttackable() => healthRatio > 0;
    public bool HasFullHealth() => healthRatio >= 1;
    public double GetHealthRatio() => healthRatio;
    public double GetHealth() => healthRatio * GetHealthMax();
    public double GetShield() => shieldRatio * GetHealthMax();
    /// <summary>
    /// An exact comparison is enough, because a broken or expired shield is set to 0 outright.
    /// </summary>
    public bool HasZeroShield() => shieldRatio == 0;

    /// <summary>
    /// Sets the bare value: no limit to 0 and 1, no heal event, and no Die at 0.
    /// </summary>
    public void SetHealthRatio(double ratio) => healthRatio = ratio;
    public void SetHealthFull() => healthRatio = 1;
    /// <summary>
    /// For the living only, as the floor would also lift a ratio of 0 back above it.
    /// </summary>
    public void DecrementHealthRatioWithoutKilling(double ratio) => healthRatio = Math.Max(LEAST_HEALTH, healthRatio - ratio);

    public void GainShield(double ratio, float dur)
    {
        if (healthRatio <= 0) return;
        // Shares add up, but to no more than the whole maximum health: 0.7 and 0.5 give 1.
        shieldRatio = Math.Min(1, shieldRatio + ratio);
        world.OnUnitShielded(this);
        // Durations don't add up; the longer one holds. With 3 s left, a shield of 5 s makes it 5.
        shieldTimeLeft = Math.Max(shieldTimeLeft, dur);
    }

    public virtual void Heal(double healRatio)
    {
        if (!(healRatio > 0)) return;
        world.OnUnitPreHeal(this, ref healRatio);
        // Cut to what is missing after the world has had its chance to change it, so the event
        // reports the real gain: at 0.9 a heal of 0.3 counts as 0.1.
        healRatio = Math.Min(healRatio, 1 - healthRatio);
        healthRatio += healRatio;
        world.OnUnitHealed(this, healRatio);
    }

    public override void Update(float dt, int addVisuals)
    {
        base.Update(dt, addVisuals);
        if (lastDamage != null) lastDamage.time += dt;
        foreach (var past in pastDamages) past.time += dt;
        while (pastDamages.Count > 0 && pastDamages.Peek().time > PastDamage.MAX_TIME) pastDamages.Dequeue();
        // The dead neither regenerate nor lose shield time.
        if (healthRatio <= 0) return;

        // A share of the maximum per second. Heal takes a share, but TakeDamage takes an amount,
        // hence the factor: -0.02 with a maximum of 500 and dt 0.1 is a hit of 1.
        var regen = statCache.healthRegen;
        if (regen > 0) Heal(regen * dt);
        else if (regen < 0 && dt > 0) TakeDamage(new Damage(-regen * GetHealthMax() * dt) { doNotHighlight = true, dontShow = true }, null, 0);

        if (shieldRatio > 0)
        {
            shieldTimeLeft -= dt;
            if (shieldTimeLeft <= 0) shieldRatio = 0;
        }
        else shieldTimeLeft = 0;
    }

    /// <param name="by">Null for what nobody deals.</param>
    /// <param name="minHealth">0 lets it kill.</param>
    public virtual void TakeDamage(Damage damage, Unit? by, double minHealth)
    {
        // Stopping at the dead also keeps Die from running again when a hook strikes the unit once
        // more.
        if (damage.isMissed || healthRatio <= 0) return;
        if (!damage.isPure) Avoid(damage, by);
        if (by != null) OnPreTakeDamage(by, damage);

        // Not below 0, so a negative amount or factor can't heal.
        var amount = Math.Max(0, damage.ignoreReduction ? damage.amount : damage.amount * GetTakenFactor(by));
        // Must come before shield and health change. A hit of 150 on 60 health and 30 shield
        // really deals 90, while damage.amount keeps the 150.
        damage.realDamageDealt = Math.Min(amount, GetHealth() + GetShield());
        damage.amount = amount;
        var lost = amount / GetHealthMax();
        OnHitBy(by, lost);
        if (!damage.ignoreShield && shieldRatio > 0) lost = HitShield(lost);
        healthRatio = Math.Max(minHealth, healthRatio - lost);
        // Death is told before OnTakenDamage and OnHealthLost, so their hooks can meet a unit that
        // is already dead.
        if (healthRatio <= 0) Die(by);
        if (by != null) OnTakenDamage(by, damage);
        if (lost > 0) OnHealthLost(lost);

        // Only the record for display is left out; the events above have run.
        if (damage.dontShow) return;
        lastDamage = new PastDamage(damage);
        pastDamages.Enqueue(lastDamage);
        world.AddPastDamage(new GlobalPastDamage(this, damage));
    }

    void Avoid(Damage damage, Unit? by)
    {
        if (IsInvulnerable()) damage.amount = 0;
        // Damage that can't be dodged draws no chance. Invulnerability doesn't end the method, so
        // such a hit may still count as dodged.
        if (damage.canNotBeDodged || !random.GetProbabilityOutcome(statCache.dodgeChance)) return;
        damage.isDodged = true;
        damage.amount = 0;
        if (by == null) return;
        OnDodged(by, damage);
        world.OnUnitDodged(this, by, damage);
    }

    protected virtual double GetTakenFactor(Unit? by) => statCache.damageTakenFactor;
    protected virtual void OnHitBy(Unit? by, double lostRatio) { }

    /// <returns>What goes on to the health.</returns>
    double HitShield(double lost)
    {
        if (lost < shieldRatio)
        {
            shieldRatio -= lost;
            return 0;
        }
        // A loss equal to the shield breaks it too. With a shield of 0.3 and a loss of 0.5, 0.2
        // goes on to the health.
        lost -= shieldRatio;
        shieldRatio = 0;
        OnShieldBreakSelf();
        var allies = GetAllies();
        for (var i = 0; i < allies.Count; i++)
            if (allies[i] != this) allies[i].OnShieldBreakAlly(this);
        return lost;
    }

    /// <summary>Everybody hears of it, in this order.</summary>
    void Die(Unit? by)
    {
        by?.OnKilled(this);
        OnDeathSelf();
        var isEnemy = this is Enemy;
        if (isEnemy) world.Did(Deed.KillEnemy);
        // The totem is told by itself, here and again at the end, as its opponent or ally.
        world.totem?.OnDeathAny(this);
        TellDeath(world.heroes, this);
        TellDeath(world.activeChallenge.enemies, this);
        var allies = GetAllies();
        for (var i = 0; i < allies.Count; i++)
            if (allies[i] != this) allies[i].OnDeathAlly(this);
        var opponents = GetOpponents();
        for (var i = 0; i < opponents.Count; i++) opponents[i].OnOpponentDeath(this);
        if (isEnemy) world.totem?.OnOpponentDeath(this);
        else world.totem?.OnDeathAlly(this);

        static void TellDeath<T>(List<T> units, UnitHealthy dead) where T : UnitHealthy
        {
            // Reads the count anew each turn, since a hook may change the list, which a foreach
            // wouldn't bear.
            for (var i = 0; i < units.Count; i++)
                if (units[i] != dead) units[i].OnDeathAny(dead);
        }
    }
}
