/*
 * Reacts to events of the ring that carries the buff, which is buff.by: overheating, thunderbolts,
 * lightning, ice rains and meteor showers. Some hooks act at once by giving buffs, throwing
 * projectiles or changing the damage in hand. Others only count in buff.genericCounter; ApplyStats
 * or a later hook turns the count into a bonus, and another event sets it back to zero. A
 * thunderbolt passes OnPreThunderbolt, then the damage, then OnAfterThunderbolt, and
 * BuffDataDischarge sends further bolts through the same steps with isSecondary set. The Pre hooks
 * may change the Damage object, so their changes reach the hit itself.
 */
using System.Numerics;

namespace Vandrel.Simulation;

// Buffs that answer what happens to the player's ring.

// ---------------------------------------------------------------- fire

/// <summary>An overheated ring warms the heroes: they hit harder for a while.</summary>
public sealed class BuffDataInnerFire : BuffData
{
    public double damageAdd;
    public float duration;

    public BuffDataInnerFire(double damageAdd, float duration) => (this.damageAdd, this.duration, id) = (damageAdd, duration, BuffIds.InnerFire);

    public override void OnOverheated(Buff buff)
    {
        var effect = new BuffDataDamageAdd { id = BuffIds.Damage8, dur = duration, visuals = VISUAL_BIT_OFFSET_DAMAGE_ADD, damageAdd = damageAdd };
        // One effect object serves all heroes, fallen ones included, as nothing here asks whether
        // they live.
        foreach (var hero in buff.world.heroes) hero.AddBuff(effect);
    }
}

/// <summary>An overheated ring bursts.</summary>
public sealed class BuffDataEnragedSpirit : BuffData
{
    /// <summary>A template.</summary>
    public required Projectile projectile;
    public double damageInDps;

    public override void OnOverheated(Buff buff)
    {
        var thrown = projectile.GetCopy();
        thrown.by = buff.by;
        // Worked out when the ring overheats: a damageInDps of 3 at 50 damage per second gives
        // 150. It goes on the copy, so the template keeps its own values for the next burst.
        thrown.damage = new Damage(damageInDps * buff.by.GetDps());
        thrown.InitPath();
        buff.by.AddProjectile(thrown);
    }
}

/// <summary>The more often the ring overheats, the cheaper its next upgrade.</summary>
public sealed class BuffDataLuminosity : BuffData
{
    public double reduction, cap;

    public BuffDataLuminosity(double reduction, double cap) => (this.reduction, this.cap, id) = (reduction, cap, BuffIds.Luminosity);

    public override bool IsToSave() => true;
    /// <summary>
    /// Saved data is filed under this exact text; with another spelling, what was stored before
    /// would no longer be found.
    /// </summary>
    public override string GetSaveDataGenericKey() => GENERIC_KEY_PREFIX + "Limunosity";

    public override void OnOverheated(Buff buff) => buff.IncreaseGenericCounter();
    public override void OnUpgradedSelf(Buff buff) => buff.ZeroGenericCounter();

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        // The total isn't clipped here; the cap goes along to ReduceUpgradeCost. With a reduction
        // of 0.05, four overheats give 0.2, and an upgrade of the ring starts the count again.
        var total = reduction * buff.genericCounter;
        buff.ReduceUpgradeCost(totalEffect, total, cap, total > cap);
    }
}

/// <summary>A ring that has cooled down strikes more critical hits for a while.</summary>
public sealed class BuffDataExplosive : BuffData
{
    public float duration, chance;

    public BuffDataExplosive(float duration, float chance) => (this.duration, this.chance, id) = (duration, chance, BuffIds.Explosive);

    /// <summary>
    /// Granted when the overheating ends, not when it begins, so the duration isn't used up while
    /// the ring is still too hot.
    /// </summary>
    public override void OnOverheatFinished(Buff buff) =>
        buff.by.AddBuff(new BuffDataCritChance { id = BuffIds.CritChance0, dur = duration, critChanceAdd = chance });
}

// ---------------------------------------------------------------- lightning

/// <summary>Stronger thunderbolts that take longer to gather.</summary>
public sealed class BuffDataThunder : BuffData
{
    public double damageBonus;
    public int chargeAdd;

    public BuffDataThunder(double damageBonus, int chargeAdd) => (this.damageBonus, this.chargeAdd, id) = (damageBonus, chargeAdd, BuffIds.Thunder);

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => totalEffect.totemChargeReqAdd += chargeAdd;

    public override void OnPreThunderbolt(Buff buff, UnitHealthy target, Damage damage, bool isSecondary)
    {
        // A secondary bolt is a copy of damage that already holds this bonus. With 100 damage and
        // a bonus of 0.5 both deal 150; without the test the copy would rise to 225.
        if (!isSecondary) damage.amount *= 1 + damageBonus;
    }
}

/// <summary>Every kill by lightning makes the next thunderbolt stronger.</summary>
public sealed class BuffDataOverload : BuffData
{
    public double damageBonus;

    public BuffDataOverload(double damageBonus) => (this.damageBonus, id) = (damageBonus, BuffIds.Overload);

    public override void OnAfterLightning(Buff buff, UnitHealthy target, Damage damage)
    {
        // Runs after the strike, so a target that is no longer alive counts as killed by it.
        if (!target.IsAlive()) buff.IncreaseGenericCounter();
    }

    public override void OnPreThunderbolt(Buff buff, UnitHealthy target, Damage damage, bool isSecondary)
    {
        if (isSecondary) return;
        // Three kills with a damageBonus of 0.25 multiply the bolt by 1.75, and no kills leave it
        // as it is. The count is then spent. Secondary bolts return earlier: their copied damage
        // already includes the factor.
        damage.amount *= damageBonus * buff.genericCounter + 1;
        buff.ZeroGenericCounter();
    }
}

/// <summary>Whoever a thunderbolt strikes leaves more gold.</summary>
public sealed class BuffDataZap : BuffData
{
    public double goldFactor;

    public BuffDataZap(double goldFactor) => (this.goldFactor, id) = (goldFactor, BuffIds.Zap);

    public override void OnPreThunderbolt(Buff buff, UnitHealthy target, Damage damage, bool isSecondary)
    {
        // Secondary bolts mark their targets too, as isSecondary isn't tested. The mark never runs
        // out, and the update with a step of 0 brings it into the target's totals without letting
        // time pass.
        target.AddBuff(new BuffDataDropGold { id = BuffIds.DropGold1, dur = float.PositiveInfinity, dropGoldFactorAdd = goldFactor });
        // This very bolt may kill.
        target.UpdateStats(0);
    }
}

/// <summary>Whoever a thunderbolt strikes takes more damage for a while.</summary>
public sealed class BuffDataDaze : BuffData
{
    const float DURATION = 5;

    public double damageTakenFactor;

    public BuffDataDaze(double damageTakenFactor) => (this.damageTakenFactor, id) = (damageTakenFactor, BuffIds.Daze);

    /// <summary>
    /// The field holds only the extra part, so 0.3 becomes a factor of 1.3. Given after the hit, it
    /// doesn't strengthen the bolt that brought it, only later damage.
    /// </summary>
    public override void OnAfterThunderbolt(Buff buff, UnitHealthy target, Damage damage, bool isSecondary) =>
        target.AddBuff(new BuffDataDefense { id = BuffIds.Defense0, dur = DURATION, damageTakenFactor = 1 + damageTakenFactor });
}

/// <summary>Thunderbolts may stun.</summary>
public sealed class BuffDataShock : BuffData
{
    public float probability, duration;

    public BuffDataShock(float probability, float duration) => (this.probability, this.duration, id) = (probability, duration, BuffIds.Shock);

    public override void OnAfterThunderbolt(Buff buff, UnitHealthy target, Damage damage, bool isSecondary)
    {
        // Each bolt draws for itself, secondary ones included. The draw comes first and is made
        // even for an invulnerable target; swapping the tests would change how many draws are
        // made.
        if (buff.Draw(probability) && !target.IsInvulnerable()) target.AddBuff(new BuffDataStun { id = BuffIds.Stun0, dur = duration });
    }
}

/// <summary>A thunderbolt may strike all enemies.</summary>
public sealed class BuffDataDischarge : BuffData
{
    public float chance;

    public BuffDataDischarge(float chance) => (this.chance, id) = (chance, BuffIds.Discharge);

    public override void OnAfterThunderbolt(Buff buff, UnitHealthy target, Damage damage, bool isSecondary)
    {
        // The test for isSecondary stops an endless chain, since the loop below calls
        // OnAfterThunderbolt again and so comes back here. One draw decides for all the other
        // enemies together.
        if (isSecondary || !buff.Draw(chance)) return;
        foreach (var other in buff.by.GetAttackableOpponents(target))
        {
            // Each enemy needs its own copy because the Pre hooks may change the amount; a shared
            // object would carry changes from one enemy to the next.
            var bolt = damage.GetCopy();
            buff.by.OnPreThunderbolt(other, bolt, true);
            buff.world.DamageMain(buff.by, other, bolt);
            buff.world.visualEffects.Add(new VisualEffect(VisualEffect.Type.TOTEM_THUNDERBOLT, 0.5f) { pos = other.pos });
            buff.by.OnAfterThunderbolt(other, bolt, true);
        }
    }
}

/// <summary>Lightning leaps over to another enemy.</summary>
public sealed class BuffDataBounce : BuffData
{
    public double secondaryDamage;

    public BuffDataBounce(double secondaryDamage) => (this.secondaryDamage, id) = (secondaryDamage, BuffIds.Bounce);

    public override void OnAfterLightning(Buff buff, UnitHealthy target, Damage damage)
    {
        var others = buff.by.GetAttackableOpponents(target);
        if (others.Count == 0) return;
        var other = buff.world.random.GetRandomListElement(others);
        // The copy keeps the first strike's damage untouched: 80 with a secondaryDamage of 0.4
        // leaps on as 32. Without another enemy to attack, the method has already returned.
        var leap = damage.GetCopy();
        leap.amount *= secondaryDamage;
        buff.world.DamageMain(buff.by, other, leap);
        // The drawn lightning starts at half the height of the first target, not at its feet.
        var from = target.pos + new Vector3(0, target.GetHeight() * 0.5f, 0);
        buff.world.visualLinedEffects.Add(new VisualLinedEffect(VisualLinedEffect.Type.TOTEM_LIGHTNING, from, other.pos, 0.3f));
    }
}

// ---------------------------------------------------------------- ice

/// <summary>Within one rain, every shard that hits sharpens the next.</summary>
public sealed class BuffDataSharpness : BuffData
{
    public double damage, cap;

    public BuffDataSharpness(double damage, double cap) => (this.damage, this.cap, id) = (damage, cap, BuffIds.Sharpness);

    public override void OnPostDamage(Buff buff, UnitHealthy target, Damage damage) => buff.IncreaseGenericCounter();
    public override void OnAfterIceShardRain(Buff buff) => buff.ZeroGenericCounter();
    /// <summary>
    /// With a damage of 0.1 and a cap of 0.5, three hits add 0.3 and from the fifth on it stays at
    /// 0.5. The sum changes only when the stats are built again after a hit.
    /// </summary>
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) =>
        totalEffect.damageAreaFactor += Math.Min(cap, damage * buff.genericCounter);
}

/// <summary>A rain with full mana strikes more critical hits.</summary>
public sealed class BuffDataStormer : BuffData
{
    public float critChance;

    public BuffDataStormer(float critChance) => (this.critChance, id) = (critChance, BuffIds.Stormer);

    public override void OnIceManaFull(Buff buff) => buff.IncreaseGenericCounter();
    public override void OnAfterIceShardRain(Buff buff) => buff.ZeroGenericCounter();

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        // The counter serves as a mere flag: several full-mana events before the rain ends still
        // add critChance once.
        if (buff.genericCounter > 0) totalEffect.critChanceAdd += critChance;
    }
}

// ---------------------------------------------------------------- earth

/// <summary>With each meteor shower, a star falls and heals the weakest hero.</summary>
public sealed class BuffDataStarfall : BuffData
{
    public Projectile? projectile;
    public double healAmount;
    public float duration;

    public BuffDataStarfall(double healAmount, float duration) => (this.healAmount, this.duration, id) = (healAmount, duration, BuffIds.Starfall);

    /// <summary>
    /// Picks the living hero with the least health and does nothing if none is alive. The healing
    /// isn't given here but travels in the star's buffs. As a rate it is healAmount divided by
    /// duration: 0.4 over 8 seconds makes 0.05 per second.
    /// </summary>
    public override void OnMeteorShower(Buff buff)
    {
        if (buff.world.GetAliveHeroWithMinHealthExcluding(null) is not { } hero) return;
        var heal = new BuffDataHealthRegen
        {
            id = BuffIds.HealthRegen1, isStackable = true, dur = duration, healthRegenAdd = healAmount / duration, visuals = VISUAL_BIT_OFFSET_HEALTH_REGEN,
        };
        // Built anew for each shower, so the field holds just the latest star and is no template.
        projectile = new Projectile(buff.by, Projectile.Type.TOTEM_EARTH_STAR, Projectile.TargetType.SINGLE_ALLY_MIN_HEALTH, hero, 0.5f,
            new ProjectilePathFromAbove { speedVertical = 1.5f })
        {
            buffs = [heal], visualEffect = new VisualEffect(VisualEffect.Type.TOTEM_EARTH_STAR_IMPACT, 0.567f),
        };
        projectile.InitPath(hero.pos, hero.pos);
        buff.by.AddProjectile(projectile);
    }
}

/// <summary>Every skill that a hero casts charges the earth ring.</summary>
public sealed class BuffDataSpiritual : BuffData
{
    public BuffDataSpiritual() => id = BuffIds.Spiritual;
    /// <summary>
    /// Only an earth ring gains from this; with any other carrier the cast fails and nothing
    /// happens.
    /// </summary>
    public override void OnCastSpellAlly(Buff buff, Unit ally, Skill skill) => (buff.by as TotemEarth)?.RechargeMeteorShower();
}
