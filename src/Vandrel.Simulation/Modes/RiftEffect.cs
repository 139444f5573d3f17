namespace Vandrel.Simulation;

/// <summary>A rule of a rift. Kinds override the hooks they need.</summary>
public abstract class RiftEffect
{
    /// <summary>In every step, after the battle's totals were reset and before the units take them over.</summary>
    public virtual void Apply(World world, float dt) { }

    public virtual void OnRiftSetup(World world, ChallengeRift riftChallenge, TotemDataBase? totem, List<Rune> wornRunes,
        IReadOnlyList<HeroDataBase> heroesData, List<Gear> gears) { }
    public virtual void OnPreDamage(World world, Unit? damager, UnitHealthy damaged, Damage damage) { }
    public virtual void OnPostDamage(World world, Unit? damager, UnitHealthy damaged, Damage damage) { }
    public virtual void OnDeathAny(Unit unit) { }
    public virtual void OnCollectDrop(Drop drop, World world) { }
    public virtual void OnEnemyStunned(Enemy enemy, World world) { }
    public virtual void OnPreAttack(Hero by, Damage newDamage, Projectile? projectile) { }

    /// <summary>The charms that may be offered.</summary>
    public virtual List<CharmEffectData> OnCharmDraft(List<CharmEffectData> list) => list;
    public virtual void OnHeroPreHeal(Hero hero, ref double ratioHealed) { }
}
