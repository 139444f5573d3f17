namespace Vandrel.Simulation;

/// <summary>A charm or a curse at work in a rift.</summary>
public abstract class EnchantmentBuff
{
    public float progress { get; protected set; }

    public abstract void Update(float dt);
    public virtual void OnPreDamage(Unit? damager, UnitHealthy damaged, Damage damage) { }
    public virtual void OnPostDamage(Unit? damager, UnitHealthy damaged, Damage damage) { }
    public virtual void OnWeaponUsed(Hero by) { }
    public virtual void OnDeathAny(Unit unit) { }
    public virtual void OnAbilityCast(Skill skill) { }
    public virtual void OnAnyCharmTriggered(World world, CharmBuff charm) { }
    public virtual void OnDodgeAny(UnitHealthy dodger) { }
    public virtual void OnHeroRevived(Hero hero) { }
    public virtual void OnHeroShielded(UnitHealthy hero) { }
    public virtual void OnHeroHealed(UnitHealthy hero, double ratioHealed) { }
    public virtual void OnEnemyStunned(Enemy enemy) { }
    public virtual void OnCollectDrop(Drop drop) { }
    public virtual void OnCollectGold() { }
}

public abstract class CharmBuff : EnchantmentBuff
{
    public virtual bool isAlwaysActive => false;

    /// <summary>A full charm strikes in the next step.</summary>
    public void AddProgress(float amount) => progress += amount;
}
