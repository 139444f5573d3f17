namespace Vandrel.Simulation;

public enum EnchantmentBuffState { INACTIVE, READY, ACTIVE }

/// <summary>A charm or a curse of the player's collection.</summary>
public abstract class EnchantmentEffectData
{
    /// <summary>-1 is locked or absent.</summary>
    public int level { get; internal set; } = -1;
    public bool isNew { get; internal set; }

    /// <summary>While a saved run gets its behaviours back.</summary>
    public bool isLoading { get; internal set; }
}

/// <summary>A charm or a curse at work in a rift. Kinds override the hooks they need; a hook may also add, end or replace others.</summary>
public abstract class EnchantmentBuff
{
    /// <summary>Set when it joins a rift.</summary>
    public World world { get; internal set; } = null!;
    public required EnchantmentEffectData enchantmentData { get; init; }
    public EnchantmentBuffState state { get; internal set; }

    /// <summary>Progress for each event that counts.</summary>
    public float pic { get; protected set; }
    public float progress { get; internal set; }

    /// <summary>Comes from a saved run.</summary>
    public bool isLoaded { get; internal set; }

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

/// <summary>Fills from one kind of event, strikes when it is full, and rests while it acts.</summary>
public abstract class CharmBuff : EnchantmentBuff
{
    const float MAX_PROGRESS = 1.99f, MAX_PROGRESS_WHILE_ACTIVE = 0.99f;

    static readonly Sound soundTriggered = new SoundSimple("charmTriggered", 1);

    protected float durActive = 2, stateTime;

    public override void Update(float dt)
    {
        stateTime += dt;
        if (state == EnchantmentBuffState.ACTIVE)
        {
            if (stateTime >= durActive) Enter(EnchantmentBuffState.INACTIVE);
        }
        else
        {
            if (state == EnchantmentBuffState.INACTIVE && progress >= 1) Enter(EnchantmentBuffState.READY);
            if (state == EnchantmentBuffState.READY && TryActivating()) Strike();
        }
        OnUpdate(dt);
    }

    void Strike()
    {
        Enter(EnchantmentBuffState.ACTIVE);
        progress--;
        world.AddSoundEvent(new SoundEventSound(SoundType.GAMEPLAY, "charm", false, 0, soundTriggered));
        world.OnAnyCharmTriggered(this);
    }

    protected void Enter(EnchantmentBuffState next) => (state, stateTime) = (next, 0);

    public override void AddProgress(float dp) =>
        progress = Math.Min(progress + dp, state == EnchantmentBuffState.ACTIVE ? MAX_PROGRESS_WHILE_ACTIVE : MAX_PROGRESS);

    public void RemoveProgress(float dp) => progress = Math.Max(progress - dp, 0);

    /// <summary>How much of its time is over.</summary>
    public virtual float GetActivationStateRate() => Math.Clamp(stateTime / durActive, 0, 1);
}

/// <summary>Acts from its first step to the end of the run.</summary>
public abstract class CharmBuffPermanent : CharmBuff
{
    public override void Update(float dt)
    {
        if (state != EnchantmentBuffState.ACTIVE) Enter(EnchantmentBuffState.ACTIVE);
        OnUpdate(dt);
    }

    public override void AddProgress(float dp) { }
    public override float GetActivationStateRate() => 0.5f;
}

/// <summary>Acts until enough of its events have happened. Then the rift lowers its level.</summary>
public abstract class CurseBuff : EnchantmentBuff
{
    protected CurseBuff() => state = EnchantmentBuffState.ACTIVE;

    public override void AddProgress(float dp)
    {
        if (state != EnchantmentBuffState.ACTIVE) return;
        progress += dp;
        if (progress >= 1) (progress, state) = (0, EnchantmentBuffState.INACTIVE);
    }
}
