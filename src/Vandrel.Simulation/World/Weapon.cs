namespace Vandrel.Simulation;

/// <summary>
/// Decides when its hero strikes, whom, and when within the animation the hit lands. It moves nothing itself: ratios tell the
/// picture how far it is.
/// </summary>
public abstract class Weapon
{
    const float MIN_ANIM_SPEED = 0.5f;

    public DamageType damageType;

    /// <summary>A hero that holds another id than its own weapon's has a temporary one.</summary>
    public int id;
    public List<TimedSound> soundsAttack = [];
    public int[]? projectileIndexPattern;

    /// <summary>Put into the hand while another temporary weapon was still there.</summary>
    public bool isRepeatedTempWeapon;

    protected Hero by = null!;
    protected World world = null!;
    int atSound;

    /// <summary>Finished attacks; patterns and sounds follow it.</summary>
    public int numHits { get; protected set; }

    protected GameRandom random => world.random;

    public virtual void Init(Hero by, World world)
    {
        (this.by, this.world) = (by, world);
        numHits = atSound = 0;
    }

    public abstract double GetDps();

    /// <summary>Heat or ammunition, or -1 for none.</summary>
    public virtual float GetBarTimeRatio() => -1;
    public abstract float GetAnimTimeRatio();
    public abstract void UpdateActive(float dt);
    public abstract void UpdatePassive(float dt);
    public abstract void OnDied();
    public virtual void OnInterrupted() => OnDied();
    public abstract bool IsActive();
    public abstract void TryActivate();
    public virtual bool IsOverheated() => false;
    public virtual float GetOverheatTimeLeft() => 0;
    public virtual void Cool(float coolRatio) { }
    public virtual void CancelCurrentOverheat() { }
    public virtual bool IsReloading() => false;
    public virtual float GetReloadTimeRatio() => -1;
    public abstract void AttackImmediately(UnitHealthy unit);

    /// <summary>Same settings, fresh state.</summary>
    public abstract Weapon Clone();

    public int GetProjectileIndex() => projectileIndexPattern is { Length: > 0 } pattern ? pattern[numHits % pattern.Length] : 0;

    protected void RestartSounds() => atSound = 0;

    protected void PlayTimedSounds(float attackTimeRatio)
    {
        for (; atSound < soundsAttack.Count && attackTimeRatio >= soundsAttack[atSound].time; atSound++)
        {
            var sound = soundsAttack[atSound].sound;
            if (sound is SoundVaried varied) varied.SetVariation(numHits);
            else if (sound is SoundVariedMultiple multiple) multiple.SetVariation(numHits);
            Play(sound);
        }
    }

    protected void Play(Sound sound) => world.AddSoundEvent(new SoundEventSound(SoundType.GAMEPLAY, by.GetId(), false, 0, sound));

    /// <summary>Rolls whether the next hit misses or is critical.</summary>
    protected Damage MakeDamage(UnitHealthy? target)
    {
        var isMissed = random.GetProbabilityOutcome(by.GetMissChance());
        if (isMissed) world.AddPastDamage(new GlobalPastDamage(by, new Damage(0, isMissed: true)));
        var isCrit = random.GetProbabilityOutcome(by.GetCritChance());
        var amount = by.GetDamage() * (isCrit ? by.GetCritFactor() : 1);
        var damage = new Damage(amount, isCrit, isMissed: isMissed) { type = damageType };
        if (isMissed && target != null) by.OnMissed(target, damage);
        return damage;
    }

    /// <summary>A quick hero keeps the speed of the animation and only presses together what wouldn't fit before the next attack.</summary>
    protected static float GetAnimSpeed(float attackSpeed, float animLeft, float waitLeft)
    {
        if (attackSpeed <= 1) return Math.Max(attackSpeed, MIN_ANIM_SPEED);
        var untilNext = waitLeft / attackSpeed;
        return untilNext <= 0 ? float.MaxValue : Math.Max(1, animLeft / untilNext);
    }
}

/// <summary>The usual cycle: wait, choose a target, swing, hit at a moment of the swing.</summary>
public abstract class WeaponCycle : Weapon
{
    public float durAttack, durWait, damageMoment;

    protected bool isActive, hasDamaged;
    protected float attackTime, waitTime;
    protected UnitHealthy? target, immediatelyTarget;

    public void SetTiming(float durAttack, float damageMoment, float durAdditionalWait) =>
        (this.durAttack, this.damageMoment, durWait) = (durAttack, damageMoment, durAttack + durAdditionalWait);

    public override void Init(Hero by, World world)
    {
        base.Init(by, world);
        OnDied();
        target = immediatelyTarget = null;
    }

    public override double GetDps() => by.GetDamage() / durWait;
    public override float GetAnimTimeRatio() => attackTime / durAttack;
    public override bool IsActive() => isActive;
    public override void OnDied() => (isActive, attackTime, waitTime, hasDamaged) = (false, 0, 0, false);
    public override void AttackImmediately(UnitHealthy unit) => immediatelyTarget = unit;
    public override void UpdatePassive(float dt) => waitTime += Math.Max(by.GetAttackSpeed(), 0) * dt;

    /// <summary>Another weapon of the same kind, with this one's settings.</summary>
    public override Weapon Clone()
    {
        var clone = (WeaponCycle)MemberwiseClone();
        clone.numHits = 0;
        clone.isRepeatedTempWeapon = false;
        clone.target = clone.immediatelyTarget = null;
        clone.OnDied();
        return clone;
    }

    protected virtual bool CanAttack() => true;

    public override void TryActivate()
    {
        if (!CanAttack()) return;
        var old = target;
        if (immediatelyTarget != null)
        {
            target = immediatelyTarget;
            immediatelyTarget = null;
        }
        else
        {
            if (waitTime < durWait) return;
            if (target is not { } current || !current.IsAlive()) target = world.GetRandomAliveEnemy();
        }
        if (target is { } chosen && chosen.IsAlive()) Begin();
        if (target != old) by.OnAttackTargetChanged(old, target);
    }

    protected virtual void Begin()
    {
        attackTime = waitTime = 0;
        isActive = true;
        hasDamaged = false;
        RestartSounds();
    }

    public override void UpdateActive(float dt)
    {
        UpdatePassive(dt);
        Swing(dt);
    }

    protected void Swing(float dt)
    {
        attackTime += GetSpeed() * dt;
        if (!hasDamaged && IsTimeToHit())
        {
            hasDamaged = true;
            Hit();
        }
        PlayTimedSounds(attackTime / durAttack);
        if (attackTime <= durAttack) return;
        attackTime = 0;
        isActive = hasDamaged = false;
        numHits++;
    }

    protected virtual bool IsTimeToHit() => attackTime > damageMoment;
    protected virtual float GetSpeed() => GetAnimSpeed(by.GetAttackSpeed(), durAttack - attackTime, durWait - waitTime);

    protected abstract void Hit();

    /// <summary>Whoever was aimed at may be gone by now.</summary>
    protected UnitHealthy? Retarget()
    {
        var old = immediatelyTarget ?? target;
        target = old;
        immediatelyTarget = null;
        if (target is not { } current || !current.IsAlive() || !current.IsOnWorld()) target = world.GetRandomAliveEnemy();
        if (target != old) by.OnAttackTargetChanged(old, target);
        return target;
    }

    protected void Strike(UnitHealthy target)
    {
        var damage = MakeDamage(target);
        world.OnPreAttack(by, damage, null);
        world.OnWeaponUsed(by);
        world.DamageMain(by, target, damage);
    }
}

public sealed class WeaponWood : WeaponCycle
{
    /// <summary>May strike at once when it is taken up.</summary>
    public bool doNotWaitForFirstAttack;
    public float firstAttackTimeOffset;

    public void SetTiming(float durAttack, float damageMoment, float durAdditionalWait, float firstAttackTimeOffset)
    {
        SetTiming(durAttack, damageMoment, durAdditionalWait);
        this.firstAttackTimeOffset = firstAttackTimeOffset;
    }

    public void DoNotWaitForNextAttack() => doNotWaitForFirstAttack = true;

    public override void Init(Hero by, World world)
    {
        base.Init(by, world);
        if (doNotWaitForFirstAttack) waitTime = durWait;
    }

    public override Weapon Clone()
    {
        var clone = (WeaponWood)base.Clone();
        clone.doNotWaitForFirstAttack = false;
        clone.firstAttackTimeOffset = 0;
        return clone;
    }

    protected override void Begin()
    {
        base.Begin();
        attackTime = firstAttackTimeOffset;
        firstAttackTimeOffset = 0;
    }

    protected override void Hit()
    {
        if (Retarget() is { } enemy) Strike(enemy);
    }
}

/// <summary>Settings and throw that the ranged weapons share.</summary>
public abstract class WeaponThrowing : WeaponCycle
{
    public Projectile.Type projectileType;
    public Projectile.TargetType targetType;
    public float durFly;
    public ProjectilePath projectilePath = new ProjectilePathLinear();
    public double areaDamageRatio;
    public float areaDamageRadius;
    public VisualEffect? impactVisualEffect;
    public Sound? impactSound;

    protected void Throw(UnitHealthy? target)
    {
        var damage = MakeDamage(target);
        if (damage.isMissed && by.GetId() == "BLIND_ARCHER") world.OnLiaMiss();
        var projectile = MakeProjectile(target, damage);
        world.OnPreAttack(by, damage, projectile);
        world.OnWeaponUsed(by);
        by.AddProjectile(projectile);
    }

    protected Projectile MakeProjectile(UnitHealthy? target, Damage damage)
    {
        var projectile = new Projectile(by, projectileType, targetType, target, durFly, projectilePath)
        {
            damage = damage,
            visualEffect = impactVisualEffect?.GetCopy(),
            soundImpact = impactSound == null ? null : new SoundEventSound(SoundType.GAMEPLAY, by.GetId(), false, 0, impactSound),
        };
        if (areaDamageRatio > 0)
        {
            projectile.damageArea = new Damage(areaDamageRatio * damage.amount * by.GetDamageAreaFactor());
            projectile.damageAreaR = areaDamageRadius;
        }
        return projectile;
    }
}

public sealed class WeaponWoodRanged : WeaponThrowing
{
    protected override void Hit() => Throw(Retarget());
}

/// <summary>Every throw goes to somebody else.</summary>
public sealed class WeaponWoodRandomRanged : WeaponThrowing
{
    protected override bool IsTimeToHit() => base.IsTimeToHit() || immediatelyTarget != null;

    protected override void Hit()
    {
        var old = target;
        target = immediatelyTarget ?? world.GetRandomAliveEnemy();
        immediatelyTarget = null;
        if (target == null) return;
        if (target != old) by.OnAttackTargetChanged(old, target);
        Throw(target);
    }
}

/// <summary>One throw at everybody.</summary>
public sealed class WeaponWoodAllRanged : WeaponThrowing
{
    protected override void Hit()
    {
        target = immediatelyTarget ?? target;
        immediatelyTarget = null;
        var damage = MakeDamage(target);
        var enemies = by.GetOpponents();
        for (var i = 0; i < enemies.Count; i++)
        {
            if (!enemies[i].IsAlive()) continue;
            var copy = damage.GetCopy();
            var projectile = MakeProjectile(enemies[i], copy);
            world.OnPreAttack(by, copy, projectile);
            by.AddProjectile(projectile);
        }
        world.OnWeaponUsed(by);
    }
}

/// <summary>Gets hotter with every hit; too hot, it must cool down completely.</summary>
public sealed class WeaponHeat : WeaponCycle
{
    public float heatMax, heatPerDamage, coolingSpeed, overCoolingSpeed;

    float heat;
    bool isOverHeated;

    float max => heatMax * by.buffTotalEffect.heatMaxFactor;
    float overCooling => overCoolingSpeed * by.buffTotalEffect.heatOvercoolFactor;

    public override float GetBarTimeRatio() => Math.Min(1, (max - heat) / max);
    public override bool IsOverheated() => isOverHeated;
    public override float GetOverheatTimeLeft() => heat / overCooling;
    public override void CancelCurrentOverheat() => isOverHeated = false;
    public override void Cool(float coolRatio) => LoseHeat(max * coolRatio);
    protected override bool CanAttack() => !isOverHeated;

    public override Weapon Clone()
    {
        var clone = (WeaponHeat)base.Clone();
        (clone.heat, clone.isOverHeated) = (0, false);
        return clone;
    }

    public override void UpdatePassive(float dt)
    {
        base.UpdatePassive(dt);
        LoseHeat((isOverHeated ? overCooling : coolingSpeed) * dt);
    }

    void LoseHeat(float amount)
    {
        heat -= amount;
        if (heat > 0) return;
        heat = 0;
        if (!isOverHeated) return;
        isOverHeated = false;
        if (by.GetId() == "IDA") world.OnVexxCool();
    }

    protected override void Hit()
    {
        if (Retarget() is not { } enemy) return;
        Strike(enemy);
        if (by.HasWeaponAntiHeatBuff()) return;
        heat += heatPerDamage;
        if (heat < max) return;
        heat = max;
        isOverHeated = true;
    }
}

/// <summary>A magazine that empties and is filled again before the next attack.</summary>
public abstract class WeaponMagazine : WeaponThrowing
{
    public int loadMax;
    public float durReload;
    public Sound? soundReload;

    protected int load;
    protected bool isReloading = true;
    protected float reloadTime;

    protected int effectiveLoad => loadMax + by.GetWeaponLoadExtra();

    public override void Init(Hero by, World world)
    {
        base.Init(by, world);
        (load, isReloading, reloadTime) = (0, true, 0);
    }

    public override Weapon Clone()
    {
        var clone = (WeaponMagazine)base.Clone();
        (clone.load, clone.isReloading, clone.reloadTime) = (0, true, 0);
        return clone;
    }

    public override bool IsReloading() => isReloading;
    public override float GetReloadTimeRatio() => isReloading ? reloadTime / durReload : -1;
    public override float GetBarTimeRatio() => isReloading ? reloadTime / durReload : Math.Min(1, load / (float)effectiveLoad);
    public override float GetAnimTimeRatio() => isReloading ? reloadTime / durReload : base.GetAnimTimeRatio();

    public override void TryActivate()
    {
        if (immediatelyTarget == null && waitTime < durWait) return;
        if (load == 0) isReloading = true;
        if (isReloading) Begin();
        else base.TryActivate();
    }

    public override void UpdateActive(float dt)
    {
        UpdatePassive(dt);
        if (isReloading) Reload(dt);
        if (!isReloading) Swing(dt);
    }

    void Reload(float dt)
    {
        if (reloadTime == 0 && soundReload != null)
        {
            if (soundReload is SoundVaried varied) varied.SetVariation(numHits / Math.Max(1, effectiveLoad));
            Play(soundReload);
        }
        reloadTime += by.GetReloadSpeed() * dt;
        if (reloadTime < durReload) return;
        isReloading = false;
        reloadTime = 0;
        load = effectiveLoad;
        OnReloaded();
    }

    protected virtual void OnReloaded() { }
}

public sealed class WeaponLoaded : WeaponMagazine
{
    /// <summary>One for each attack of a cycle.</summary>
    public float[] damageMoments = [0];

    public void SetTiming(float durAttack, float[] damageMoments, float durAdditionalWait)
    {
        SetTiming(durAttack, damageMoments[0], durAdditionalWait);
        this.damageMoments = damageMoments;
    }

    protected override bool IsTimeToHit() => attackTime > damageMoments[numHits % damageMoments.Length];
    protected override void OnReloaded() => attackTime = waitTime = 0;

    public override void OnInterrupted()
    {
        base.OnInterrupted();
        (isReloading, reloadTime) = (false, 0);
    }

    protected override void Hit()
    {
        if (Retarget() is { } enemy) Strike(enemy);
        var shot = new SoundVariedSimple("tamAttacks", 1);
        shot.SetVariation(numHits);
        Play(shot);
        load--;
    }
}

public sealed class WeaponLoadedRanged : WeaponMagazine
{
    protected override float GetSpeed() => Math.Max(by.GetAttackSpeed(), 0.5f);

    /// <summary>An interrupted reload begins again.</summary>
    public override void OnInterrupted()
    {
        base.OnInterrupted();
        reloadTime = 0;
    }

    protected override void Hit()
    {
        Throw(Retarget());
        load--;
    }
}

/// <summary>Two weapons that take turns by a pattern.</summary>
public sealed class WeaponSwitched(Weapon weapon_1, Weapon weapon_2, int[] switchPattern) : Weapon
{
    bool isSecond;
    Weapon activeWeapon => isSecond ? weapon_2 : weapon_1;
    public int weaponIndex => isSecond ? 1 : 0;

    public override void Init(Hero by, World world)
    {
        base.Init(by, world);
        weapon_1.Init(by, world);
        weapon_2.Init(by, world);
        isSecond = false;
    }

    public override void UpdateActive(float dt)
    {
        var before = activeWeapon.numHits;
        activeWeapon.UpdateActive(dt);
        if (activeWeapon.numHits == before) return;
        numHits++;
        isSecond = switchPattern[numHits % switchPattern.Length] != 0;
    }

    public override double GetDps() => activeWeapon.GetDps();
    public override float GetAnimTimeRatio() => activeWeapon.GetAnimTimeRatio();
    public override void UpdatePassive(float dt) => activeWeapon.UpdatePassive(dt);
    public override void OnDied() => activeWeapon.OnDied();
    public override void OnInterrupted() => activeWeapon.OnInterrupted();
    public override bool IsActive() => activeWeapon.IsActive();
    public override void TryActivate() => activeWeapon.TryActivate();
    public override void AttackImmediately(UnitHealthy unit) => activeWeapon.AttackImmediately(unit);

    public override Weapon Clone() => new WeaponSwitched(weapon_1.Clone(), weapon_2.Clone(), switchPattern)
    {
        id = id, damageType = damageType, soundsAttack = soundsAttack, projectileIndexPattern = projectileIndexPattern,
    };
}
