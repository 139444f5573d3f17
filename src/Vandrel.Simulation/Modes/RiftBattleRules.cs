/*
 * Rift rules that act while heroes and enemies fight. Each concrete rule overrides one hook of
 * RiftEffect: two count time in Apply, the others answer an event such as a hit, a heal, a death,
 * a stun or a collected drop. The pre-damage and heal rules change the value they are handed,
 * while the rest send new damage, buffs or gold through the world or the unit. Two abstract bases
 * share the lightning bolt and the spilling of gold. Clone builds a rule through its public
 * parameterless constructor, so a new rule needs one, and clocks belong to the instance.
 */
using System.Numerics;

namespace Vandrel.Simulation;

// Rules that take part in the fight.

public sealed class RiftEffectMeteorShower() : RiftEffect("METEOR_SHOWER", 1.25f, Percent(DAMAGE), Percent(STUN_CHANCE))
{
    /// <summary>
    /// Feeds both the hit and the percentage in the description, so the two stay equal when it
    /// changes.
    /// </summary>
    const double DAMAGE = 0.1;
    const float TIME_FOR_METEOR = 1.1f, STUN_CHANCE = 0.3f, STUN_DURATION = 1, FALL = 0.55f, AREA = 0.4f;
    float timePassed;

    public override void Apply(World world, float dt)
    {
        // The clock adds dt only during the fight, because the second test is skipped otherwise.
        // Time gathered before a pause is kept.
        if (!IsFighting(world) || (timePassed += dt) <= TIME_FOR_METEOR) return;
        // Subtracting keeps the surplus: 1.05 plus a step of 0.1 gives 1.15, and 0.05 counts
        // towards the next meteor. One call drops one meteor at most.
        timePassed -= TIME_FOR_METEOR;
        RainMeteor(world);
    }

    static void RainMeteor(World world)
    {
        Damage damage = new(world.GetHeroTeamDps() * DAMAGE) { type = DamageType.SKILL };
        Projectile meteor = new(null, Projectile.Type.TOTEM_EARTH, Projectile.TargetType.SINGLE_ENEMY, null, FALL,
            new ProjectilePathFromAbove { speedVertical = 3.5f })
        {
            // The area hit gets its own copy, since pre-damage rules change a Damage in place and
            // a shared object would carry the change into both hits.
            damage = damage, damageArea = damage.GetCopy(), damageAreaR = AREA, scale = 0.6f,
            visualEffect = new VisualEffect(VisualEffect.Type.TOTEM_EARTH_IMPACT, 1.33f),
            soundImpact = new SoundEventSound("", new SoundVariedSimple("earthRingMeteorImpact", 1)),
        };
        if (world.random.GetProbabilityOutcome(STUN_CHANCE)) meteor.buffs = [new BuffDataStun { id = BuffIds.Stun12, dur = STUN_DURATION }];
        var place = world.GetRandomFieldPoint();
        meteor.InitPath(place, place);
        world.AddProjectile(meteor);
    }
}

/// <summary>A bolt between what was collected and whom it hits.</summary>
public abstract class RiftEffectLightningFromDrops(string keyWord, float difficulty, double damage) : RiftEffect(keyWord, difficulty, Percent(damage))
{
    const float DELAY = 0.1f;

    protected static void Strike(World world, Drop drop, UnitHealthy target, Damage damage)
    {
        world.DamageFuture(null, target, damage, DELAY);
        world.visualLinedEffects.Add(new VisualLinedEffect(VisualLinedEffect.Type.TOTEM_LIGHTNING, drop.pos,
            target.pos + new Vector3(0, target.GetHeight() / 2, 0), 0.25f));
        world.Play("totemLightning", new SoundVariedSimple("lightnings", world.random.GetRandomFloat(0.5f, 0.85f)));
    }
}

public sealed class RiftEffectGoldToDamage() : RiftEffectLightningFromDrops("GOLD_TO_DAMAGE", 2, DAMAGE)
{
    const double DAMAGE = 0.25;

    public override void OnCollectDrop(Drop drop, World world)
    {
        // The dead are left out, and an empty list ends it here, so the random pick has at least
        // one enemy to choose from.
        if (world.activeChallenge.enemies.FindAll(enemy => !enemy.IsDead()) is { Count: > 0 } enemies)
            Strike(world, drop, world.random.GetRandomListElement(enemies), new Damage(world.GetHeroTeamDps() * DAMAGE));
    }
}

public sealed class RiftEffectGoldDamageToHeroes() : RiftEffectLightningFromDrops("GOLD_DAMAGE_TO_HEROES", -0.5f, DAMAGE)
{
    const double DAMAGE = 0.01;

    public override void OnCollectDrop(Drop drop, World world)
    {
        if (drop is DropCurrency { currencyType: CurrencyType.GOLD } && IsFighting(world) && world.GetRandomAliveHero() is { } hero)
            Strike(world, drop, hero, new Damage(hero.GetHealthMax() * DAMAGE) { canNotBeDodged = true });
    }
}

public sealed class RiftEffectTimeDealsDamage() : RiftEffect("TIME_DEALS_DAMAGE", -0.5f, Percent(PER_SECOND), Seconds(INTERVAL))
{
    const double PER_SECOND = 0.01, INTERVAL = 0.2;
    double timer;

    public override void Apply(World world, float dt)
    {
        if (!IsFighting(world) || (timer += dt) < INTERVAL) return;
        timer = 0;
        // One hit takes 0.01 * 0.2 = 0.002 of the maximum health, so five hits make up the 1% per
        // second of the description.
        foreach (var hero in world.heroes) world.DamageMain(null, hero, new Damage(hero.GetHealthMax() * PER_SECOND * INTERVAL) { canNotBeDodged = true });
    }
}

public sealed class RiftEffectDyingDealsDamage() : RiftEffect("DYING_DEALS_DAMAGE", 0.25f, Percent(FACTOR))
{
    const double FACTOR = 0.3;
    const float DELAY = 0.25f;

    public override void OnDeathAny(Unit unit)
    {
        var world = unit.world;
        world.visualEffects.Add(new VisualEffect(VisualEffect.Type.DEREK_BOOK, 0.6f) { scale = 1.15f, pos = unit.pos });
        // The side that lost the unit doesn't pay with its own strength: a dead hero releases 30%
        // of the enemies' damage, a dead enemy 30% of the heroes'. Both sides are hit, each unit
        // with a Damage of its own.
        var amount = FACTOR * (unit is Hero ? world.GetEnemyTeamDps() : world.GetHeroTeamDps());
        foreach (var hero in world.heroes) world.DamageFuture(null, hero, new Damage(amount), DELAY);
        foreach (var enemy in world.activeChallenge.enemies) world.DamageFuture(null, enemy, new Damage(amount), DELAY);
    }
}

public sealed class RiftEffectDyingHealsAllies() : RiftEffect("DYING_HEALS", 0.25f, Percent(RATIO), Seconds(DUR))
{
    const double RATIO = 0.5;
    const float DUR = 0.5f;

    public override void OnDeathAny(Unit unit)
    {
        // Dividing by DUR keeps the total at RATIO whatever the duration: 0.5 / 0.5 is a rate of
        // 1, which over half a second restores half of the health.
        foreach (var ally in unit.GetAllies())
            ally.AddBuff(new BuffDataHealthRegen { id = BuffIds.HealthRegen11, dur = DUR, healthRegenAdd = RATIO / DUR,
                visuals = BuffData.VISUAL_BIT_OFFSET_HEALTH_REGEN });
    }
}

/// <summary>Somebody loses gold of the wave.</summary>
public abstract class RiftEffectSpillGold(string keyWord, float difficulty, double part) : RiftEffect(keyWord, difficulty, Percent(part))
{
    /// <summary>
    /// The upper bound of GetRandomInt is exclusive, hence the + 1: with most = 7 the result is 3
    /// to 7. A value of most below 3 would leave an empty range.
    /// </summary>
    protected void Spill(World world, Unit unit, int most) => unit.SpillGold(world.activeChallenge.GetTotalGoldOfWave() * part,
        world.random.GetRandomInt(3, most + 1), 0.5f, unit.pos + new Vector3(0, unit.GetHeight() / 2, 0));
}

public sealed class RiftEffectDyingHeroesDropGold() : RiftEffectSpillGold("DYING_HEROES_DROP_GOLD", 0.6f, 1)
{
    public override void OnDeathAny(Unit unit)
    {
        if (unit is Hero) Spill(unit.world, unit, 7);
    }
}

public sealed class RiftEffectStunDropsGold() : RiftEffectSpillGold("STUN_DROPS_GOLD", 0.5f, 0.1)
{
    public override void OnEnemyStunned(Enemy enemy, World world) => Spill(world, enemy, 5);
}

public sealed class RiftEffectStunningEnemies() : RiftEffect("STUNNING_ENEMIES", -0.75f, Percent(1), Seconds(DURATION))
{
    const float DURATION = 0.4f;

    public override void OnPostDamage(World world, Unit? damager, UnitHealthy damaged, Damage damage)
    {
        if (damager is Enemy && damaged is Hero hero && !hero.CanStunned()) hero.AddBuff(new BuffDataStun { id = BuffIds.Stun12, dur = DURATION });
    }
}

public sealed class RiftEffectReflectDamage() : RiftEffect("REFLECT", 0, Percent(FACTOR))
{
    const double FACTOR = 0.5;

    public override void OnPostDamage(World world, Unit? damager, UnitHealthy damaged, Damage damage)
    {
        if (damager is UnitHealthy striker) Reflect(world, striker, damage, FACTOR);
    }

    /// <summary>A block doesn't help whoever struck. What comes back has no sender, so it isn't sent back again.</summary>
    internal static void Reflect(World world, UnitHealthy striker, Damage damage, double factor)
    {
        // The copy leaves the Damage of the original hit untouched for whoever reads it next.
        var back = damage.GetCopy();
        back.amount *= factor;
        // Undoes the block: a hit of 40 left by a blockFactor of 0.5 gives 40 * 0.5 / 0.5 = 40.
        // The test keeps a factor of 0 from dividing.
        if (back.blockFactor > 0) back.amount /= back.blockFactor;
        world.DamageMain(null, striker, back);
    }
}

public sealed class RiftEffectDoubledCrits() : RiftEffect("DOUBLED_CRITICAL_DAMAGES", 0.25f)
{
    public override void OnPreDamage(World world, Unit? damager, UnitHealthy damaged, Damage damage)
    {
        // Order matters beside rules that add: a critical 100 with a bonus of 50 becomes 300 if
        // the bonus came first, but 250 if it comes after.
        if (damage.isCrit) damage.amount *= 2;
    }
}

public sealed class RiftEffectHeroHealthToDamage() : RiftEffect("HERO_HP_TO_DMG", 1, Percent(PART))
{
    const double PART = 0.1;

    public override void OnPreDamage(World world, Unit? damager, UnitHealthy damaged, Damage damage)
    {
        // Uses the present health, not the maximum, so the bonus shrinks as the hero is wounded:
        // 500 left adds 50.
        if (damager is Hero hero) damage.amount += hero.GetHealth() * PART;
    }
}

public sealed class RiftEffectNoAbilityDamage() : RiftEffect("NO_ABILITY_DAMAGE", -1.8f)
{
    public override void OnPreDamage(World world, Unit? damager, UnitHealthy damaged, Damage damage)
    {
        // Sets the amount to zero without cancelling the hit, so whatever a later rule adds still
        // counts.
        if (damager is Hero && damage.type == DamageType.SKILL) damage.amount = 0;
    }
}

public sealed class RiftEffectDoubleHeal() : RiftEffect("DOUBLE_HEAL", 0.8f, Percent(1))
{
    /// <summary>
    /// Multiplies what other rules left, so order doesn't matter here: with RiftEffectHalfHeal, 0.3
    /// ends at 0.3 again.
    /// </summary>
    public override void OnHeroPreHeal(Hero hero, ref double ratioHealed) => ratioHealed *= 2;
}

public sealed class RiftEffectHalfHeal() : RiftEffect("HALF_HEAL", -0.25f, Percent(0.5))
{
    public override void OnHeroPreHeal(Hero hero, ref double ratioHealed) => ratioHealed *= 0.5;
}
