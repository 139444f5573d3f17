/*
 * Drives a charm during a rift as a small state machine: INACTIVE while it charges, READY once
 * progress has reached 1, ACTIVE from a strike until durActive has passed. Subclasses call
 * AddProgress, decide in TryActivating whether to strike, and act there or in OnUpdate.
 * CharmBuffSeries spreads a strike over several acts, and CharmBuffPermanent skips the charging
 * and stays ACTIVE. enchantmentData has to be set before SetLevel, which reads the threshold
 * through it.
 */
using System.Numerics;

namespace Vandrel.Simulation;

/// <summary>Fills from one kind of event, strikes when it is full, and rests while it acts.</summary>
public abstract class CharmBuff : EnchantmentBuff
{
    /// <summary>
    /// Below 2, so a strike, which takes 1, leaves at most 0.99 and the next one needs a further
    /// event. The lower cap keeps a charm from filling up while it is ACTIVE.
    /// </summary>
    const float MAX_PROGRESS = 1.99f, MAX_PROGRESS_WHILE_ACTIVE = 0.99f;

    protected int level { get; private set; }
    protected float durActive = 2, stateTime;

    public CharmDataBase BaseData => ((CharmEffectData)enchantmentData).BaseData;

    public override void SetLevel(int level)
    {
        this.level = level;
        // The progress that one unit of the condition adds: a threshold of 15 makes it 1/15.
        // Charms without a threshold leave it alone.
        if (BaseData.threshold is { } threshold) pic = 1 / (float)threshold[level];
    }

    public override void Update(float dt)
    {
        stateTime += dt;
        if (state == EnchantmentBuffState.ACTIVE)
        {
            if (stateTime >= durActive) Enter(EnchantmentBuffState.INACTIVE);
        }
        else
        {
            // No else between the two checks, so a full charm can get ready and strike in the same
            // step.
            if (state == EnchantmentBuffState.INACTIVE && progress >= 1) Enter(EnchantmentBuffState.READY);
            // When TryActivating refuses, the charm stays READY with its charge and asks again in
            // the next step.
            if (state == EnchantmentBuffState.READY && TryActivating()) Strike();
        }
        OnUpdate(dt);
    }

    void Strike()
    {
        Enter(EnchantmentBuffState.ACTIVE);
        sinceStrike = 0;
        // Takes 1 rather than clearing, so a surplus is kept: 1.3 leaves 0.3.
        progress--;
        if (enchantmentData.soundTriggered is { } sound) Play(sound);
        // Comes last, so whoever reacts finds the charm already ACTIVE and its progress paid.
        world.OnAnyCharmTriggered(this);
    }

    protected void Enter(EnchantmentBuffState next) => (state, stateTime) = (next, 0);

    public override void AddProgress(float dp) =>
        progress = Math.Min(progress + dp, state == EnchantmentBuffState.ACTIVE ? MAX_PROGRESS_WHILE_ACTIVE : MAX_PROGRESS);

    public void RemoveProgress(float dp) => progress = Math.Max(progress - dp, 0);

    /// <summary>How much of its time is over.</summary>
    public virtual float GetActivationStateRate() => Math.Clamp(stateTime / durActive, 0, 1);

    // ---------------------------------------------------------------- what many charms do

    protected static CharmValue Count(double start, double perLevel = 0, double perFifth = 0) => new(CharmUnit.PLAIN, start, perLevel, perFifth);
    protected static CharmValue Percent(double start, double perLevel = 0, double perFifth = 0) => new(CharmUnit.PERCENT, start, perLevel, perFifth);
    protected static CharmValue Seconds(double start, double perLevel = 0, double perFifth = 0) => new(CharmUnit.SECONDS, start, perLevel, perFifth);

    protected GameRandom random => world.random;
    protected void Play(Sound sound) => world.Play("charm", sound);

    /// <summary>Part of what the team deals in a second.</summary>
    protected Damage MakeDamage(double ofTeam, DamageType type = DamageType.NONE) => new(world.GetHeroTeamDps() * ofTeam) { type = type };

    protected void GiveToHeroes(BuffData buff, bool fallenToo = false)
    {
        foreach (var hero in world.heroes)
            if (fallenToo || !hero.IsDead()) hero.AddBuff(buff);
    }

    protected void GiveShield(Hero hero, double ofHealth)
    {
        hero.GainShield((float)ofHealth, float.MaxValue);
        hero.AddBuff(new BuffData { id = BuffIds.ShieldVis, dur = 3, visuals = BuffData.VISUAL_BIT_OFFSET_SHIELD });
    }

    /// <summary>Nobody throws it: it comes from the edge of the field.</summary>
    protected Projectile Throw(Projectile.Type type, Projectile.TargetType to, UnitHealthy? target, float durFly, ProjectilePath path, Vector3 from = default)
    {
        Projectile thrown = new(null, type, to, target, durFly, path) { startPointOffset = from };
        thrown.InitPath();
        world.AddProjectile(thrown);
        return thrown;
    }

    protected Vector3 Anywhere(float minX, float maxX, float minY, float maxY) => new(random.GetRandomFloat(minX, maxX), random.GetRandomFloat(minY, maxY), 0);
}

/// <summary>Acts several times in a row each time it strikes.</summary>
public abstract class CharmBuffSeries(float delay) : CharmBuff
{
    float timer;
    protected int done;

    protected abstract int GetCount();
    protected abstract void ActOnce();

    /// <summary>
    /// An override with a condition of its own has to end in this one: without the reset, done
    /// would still stand at the count of the last strike and nothing would act.
    /// </summary>
    protected override bool TryActivating()
    {
        (done, timer) = (0, 0);
        return true;
    }

    protected override void OnUpdate(float dt)
    {
        // The timer comes last in the chain, so it runs only while acts are due. It is cleared,
        // not reduced by the delay: with steps of 0.1, a delay of 0.25 acts every 0.3. Acts still
        // due when durActive ends are dropped, so count times delay has to fit into it.
        if (state != EnchantmentBuffState.ACTIVE || done >= GetCount() || (timer += dt) < delay) return;
        done++;
        timer = 0;
        ActOnce();
    }
}

/// <summary>Acts from its first step to the end of the run.</summary>
public abstract class CharmBuffPermanent : CharmBuff
{
    /// <summary>
    /// Doesn't call the base, so there is no READY, no strike and no word to the other charms.
    /// </summary>
    public override void Update(float dt)
    {
        if (state != EnchantmentBuffState.ACTIVE) Enter(EnchantmentBuffState.ACTIVE);
        OnUpdate(dt);
    }

    public override void AddProgress(float dp) { }
    public override float GetActivationStateRate() => 0.5f;
}
