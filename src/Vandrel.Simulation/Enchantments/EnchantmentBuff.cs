namespace Vandrel.Simulation;

public enum EnchantmentBuffState { INACTIVE, READY, ACTIVE }

/// <summary>A charm or a curse of the player's collection.</summary>
public abstract class EnchantmentEffectData
{
    /// <summary>Heard when it strikes.</summary>
    public virtual Sound? soundTriggered => null;

    public abstract int id { get; }
    public abstract string nameKey { get; }
    public string GetName() => LM.Get(nameKey);

    /// <summary>What it does, with the numbers of its level.</summary>
    public abstract string GetDesc();

    /// <summary>What charges a charm or lifts a curse.</summary>
    public abstract string GetConditionDescription();
    public abstract string? GetConditionDescFormat();

    /// <summary>Sends it into a rift.</summary>
    public abstract void Apply(ChallengeRift rift);

    /// <summary>-1 is locked or absent.</summary>
    public int level { get; internal set; } = -1;
    public bool isNew { get; internal set; }
}

/// <summary>A charm or a curse at work in a rift. Kinds override the hooks they need; a hook may also add, end or replace others.</summary>
public abstract class EnchantmentBuff
{
    /// <summary>Set when it joins a rift.</summary>
    public World world { get; internal set; } = null!;
    public EnchantmentEffectData enchantmentData { get; internal set; } = null!;
    public EnchantmentBuffState state { get; internal set; }

    /// <summary>Progress for each event that counts.</summary>
    public float pic { get; protected set; }
    public float progress { get; internal set; }

    /// <summary>Seconds since a charm last struck, or a curse grew.</summary>
    public float sinceStrike { get; internal set; } = float.MaxValue;

    /// <summary>Takes over the numbers of a level: when it joins a rift, and whenever the level changes there.</summary>
    public abstract void SetLevel(int level);

    public virtual void Update(float dt) => OnUpdate(dt);
    public abstract void AddProgress(float dp);

    /// <returns>False if there is nothing to act on yet; it tries again in the next step.</returns>
    protected virtual bool TryActivating() => false;

    public virtual void OnHeroRevived(Hero hero) { }
    public virtual void OnPreDamage(Unit? damager, UnitHealthy damaged, Damage damage) { }
    public virtual void OnPostDamage(Unit? damager, UnitHealthy damaged, Damage damage) { }
    public virtual void OnDeathAny(Unit unit) { }
    public virtual void OnEnemyStunned(Enemy enemy) { }
    public virtual void OnHeroShielded(Hero hero) { }
    public virtual void OnHeroHealed(Hero hero, double ratioHealed) { }
    public virtual void OnDodgeAny(UnitHealthy dodger) { }
    public virtual void OnAbilityCast(Skill skill) { }
    public virtual void OnCollectGold() { }
    public virtual void OnCollectDrop(Drop drop) { }
    public virtual void OnWavePassed() { }
    public virtual void OnAnyCharmTriggered(World world, CharmBuff charm) { }
    public virtual void OnWeaponUsed(Hero by) { }
    public virtual void OnCurseDispelled() { }
    protected virtual void OnUpdate(float dt) { }
}
