/*
 * Applies hits, at once or after a delay, and keeps the numbers that float above the units.
 * DamageMain is the centre: it rolls the spread, lets the listeners change the hit, has the victim
 * take it and then reports the result. Delayed hits wait in futureDamages until
 * UpdateFutureDamages sends them the same way. The floating numbers sit in two queues that
 * UpdatePastDamages ages and empties from the front.
 */
namespace Vandrel.Simulation;

/// <summary>Every hit of the battle passes here, whoever deals it.</summary>
public sealed partial class World
{
    const float SPREAD = 0.15f;

    float pastDamageTimer, ringUltraCritTimer;
    int numPastDamages;
    double highestDamageBefore;

    /// <summary>
    /// One Damage object runs through all the steps, so each listener sees what the earlier ones
    /// changed: rift effects, then enchantments, then the damager, which may be null. The same
    /// order follows once the victim has taken the hit.
    /// </summary>
    public void DamageMain(Unit? damager, UnitHealthy damaged, Damage damage)
    {
        // A hit of 200 lands between 170 and 230. Exact damage skips the roll and draws no random
        // number.
        if (!damage.isExact) damage.amount = random.GetRandomDouble(damage.amount * (1 - SPREAD), damage.amount * (1 + SPREAD));
        foreach (var effect in riftEffects) effect.OnPreDamage(this, damager, damaged, damage);
        foreach (var enchantment in enchantments) enchantment.OnPreDamage(damager, damaged, damage);
        damager?.OnPreDamage(damaged, damage);
        damaged.TakeDamage(damage, damager, 0);
        foreach (var effect in riftEffects) effect.OnPostDamage(this, damager, damaged, damage);
        foreach (var enchantment in enchantments) enchantment.OnPostDamage(damager, damaged, damage);
        damager?.OnPostDamage(damaged, damage);
    }

    /// <summary>
    /// Spread and listeners are applied when the hit lands, not when it is queued.
    /// </summary>
    public void DamageFuture(Unit? damager, UnitHealthy damaged, Damage damage, float time) =>
        futureDamages.Add(new FutureDamage(damager, damaged, damage, time));

    void UpdateFutureDamages(float dt)
    {
        for (var i = futureDamages.Count - 1; i >= 0; i--)
        {
            // A hit may queue further ones; they wait for the next step.
            var future = futureDamages[i];
            future.timeLeft -= dt;
            if (future.timeLeft > 0) continue;
            DamageMain(future.damager, future.damaged, future.damage);
            futureDamages.RemoveFastAt(i);
        }
    }

    /// <summary>
    /// Grows a little faster than the stage itself: before the bonus factor, stage 80 gives 2.4 and
    /// stage 100 about 3 * 1.34 = 4.
    /// </summary>
    public double GetEpicBossMythstoneDrop(int stage) =>
        stage * 0.03 * Math.Pow(1.03, (stage - 80) * 0.5) * universalBonus.epicBossDropMythstonesFactor;

    public float GetGoldMultTenChance() => universalBonus.goldMultTenChanceAdd;
    public bool CanRingUltraCrit() => ringUltraCritTimer > universalBonus.ringUltraCritCd;
    public void OnRingUltraCrit() => ringUltraCritTimer = 0;

    internal void TryRingUltraCrit(Damage damage)
    {
        // The chance is rolled only after the cooldown. A failed roll leaves the timer alone, so
        // the next hit may try again.
        if (!CanRingUltraCrit() || !random.GetProbabilityOutcome(universalBonus.ringUltraCritChance)) return;
        OnRingUltraCrit();
        damage.isUltraCrit = true;
        damage.amount *= universalBonus.ringUltraCritFactor;
    }

    // ---------------------------------------------------------------- the numbers above the units

    public void AddPastDamage(GlobalPastDamage number)
    {
        numPastDamages++;
        pastDamageTimer = 1;
        var amount = number.damage.amount;
        // An infinite amount would be a record that nothing could beat. The record also rises for
        // numbers that are not highlighted.
        if (double.IsFinite(amount) && amount > 10 && amount > highestDamageBefore)
        {
            highestDamageBefore = amount;
            // Only a record within a burst stands out.
            number.highlight |= numPastDamages > 10 && !number.damage.doNotHighlight;
        }
        number.Initialize();
        pastDamages.Enqueue(number);
    }

    public void AddPastDamage(GlobalPastHeal number)
    {
        number.Initialize();
        pastHeals.Enqueue(number);
    }

    void UpdatePastDamages(float dt)
    {
        if (pastDamages.Count > 0)
        {
            // A crowd fades sooner: 32 numbers age at double speed, since 32 to the power of 0.2
            // is 2. Heals keep the normal pace.
            var step = dt * MathF.Pow(pastDamages.Count, 0.2f);
            foreach (var number in pastDamages) number.Update(step);
            while (pastDamages.Count > 0 && pastDamages.Peek().IsOver()) pastDamages.Dequeue();
        }
        foreach (var number in pastHeals) number.Update(dt);
        while (pastHeals.Count > 0 && pastHeals.Peek().IsOver()) pastHeals.Dequeue();
    }

    // ---------------------------------------------------------------- what a weapon reports

    public void OnPreAttack(Hero by, Damage newDamage, Projectile? projectile)
    {
        foreach (var effect in riftEffects) effect.OnPreAttack(by, newDamage, projectile);
    }

    /// <summary>
    /// Reaches the enchantments, whereas OnPreAttack reaches the rift effects.
    /// </summary>
    public void OnWeaponUsed(Hero by)
    {
        foreach (var enchantment in enchantments) enchantment.OnWeaponUsed(by);
    }
}
