/*
 * Deals damage to the enemies or makes the heroes hit harder and faster, one class per charm. The
 * static data record of a class names its condition, threshold and factory. Apart from the
 * permanent one, a charm adds pic to its progress from an event or from passing time, and once it
 * is full TryActivating or, in a series, ActOnce does the work with the numbers of the current
 * level. In each class the CharmValue fields have to stand above data, because static fields are
 * initialised in the order of the text and data takes them in.
 */
using System.Numerics;

namespace Vandrel.Simulation;

/// <summary>Fireballs, and whoever burns is easier to hurt.</summary>
sealed class CharmBuffFieryFire() : CharmBuffSeries(0.25f)
{
    /// <summary>
    /// A fifth level raises the count and leaves the damage as it was: levels 3 and 4 both deal
    /// 3.0, but level 4 throws 4 balls instead of 3. Level 19 throws 7, which take 1.75 seconds and
    /// so fit into the 2 of durActive.
    /// </summary>
    static readonly CharmValue count = Count(3, perFifth: 1), damage = Percent(2.25, 0.25), defReduction = Percent(0.3);
    public static readonly CharmDataBase data = new(CharmIds.FieryFire, "FIERY_FIRE", "PASS_WAVES", Count(3), () => new CharmBuffFieryFire(), count,
        damage, defReduction);

    protected override int GetCount() => (int)count[level];
    public override void OnWavePassed() => AddProgress(pic);

    protected override void ActOnce()
    {
        // done has already been raised, so a ball that finds no living enemy is lost, not
        // postponed.
        if (world.GetRandomAliveEnemy() is not { } enemy) return;
        world.DamageFuture(null, enemy, MakeDamage(damage[level], DamageType.SKILL), 0.18f);
        enemy.AddBuff(new BuffDataDefense
        {
            id = BuffIds.Defense12, damageTakenFactor = 1 + defReduction[level], dur = float.MaxValue, visuals = BuffData.VISUAL_BIT_OFFSET_DEFENSELESS,
        });
        world.visualLinedEffects.Add(new VisualLinedEffect(VisualLinedEffect.Type.TOTEM_FIRE, Anywhere(-1.6f, -1.3f, 0.6f, 1),
            enemy.pos + new Vector3(0.2f, 0, 0), 0.25f));
        world.Play("totemFire", new SoundTotemThrow(1));
    }
}

/// <summary>Rockets that hit everybody.</summary>
sealed class CharmBuffBootlegFireworks() : CharmBuffSeries(DELAY)
{
    /// <summary>
    /// Spaces the rockets and also goes into durActive, so the two can't drift apart.
    /// </summary>
    const float DELAY = 0.6f;
    static readonly CharmValue damage = Percent(1.8, 0.2), count = Count(2, perFifth: 1);
    public static readonly CharmDataBase data = new(CharmIds.BootlegFireworks, "BOOTLEG_FIREWORKS", "STUN_ENEMIES", Count(5),
        () => new CharmBuffBootlegFireworks(), damage, count) { numPacksRequired = 40 };

    public override void SetLevel(int level)
    {
        base.SetLevel(level);
        // The default of 2 seconds would cut off a fourth rocket, due at 2.4. Level 0 gets 0.6 * 2
        // + 2 = 3.2 and level 19, with 6 rockets, 5.6. The base has to run first, as GetCount
        // reads the level it sets.
        durActive = DELAY * GetCount() + 2;
    }

    protected override int GetCount() => (int)count[level];
    public override void OnEnemyStunned(Enemy enemy) => AddProgress(pic);

    protected override void ActOnce()
    {
        Projectile rocket = new(null, Projectile.Type.BOMBERMAN_FIREWORK, Projectile.TargetType.ALL_ENEMIES, null, 0.95f, new ProjectilePathLinear())
        {
            visualVariation = 1, damageMomentTimeRatio = 0.65f, damage = MakeDamage(damage[level], DamageType.SKILL),
            endPointOffset = Anywhere(-0.2f, 0.2f, -0.2f, 0.2f),
        };
        // Heads for a random living enemy, or for ENEMY_CENTER when there is none, so a rocket
        // flies in either case. The target type stays ALL_ENEMIES.
        rocket.InitPath(rocket.path.posStart, (world.GetRandomAliveEnemy()?.pos ?? World.ENEMY_CENTER) + rocket.endPointOffset);
        world.AddProjectile(rocket);
    }
}

/// <summary>All heroes hit harder for a while.</summary>
sealed class CharmBuffPowerOverwhelming : CharmBuff
{
    /// <summary>
    /// The buff has its own time, apart from the 2 seconds of durActive. At level 19 it lasts 16,
    /// longer than the 15 it takes to charge, so the next one can come before it ends.
    /// </summary>
    static readonly CharmValue damageIncrease = Percent(0.4, 0.1), dur = Seconds(8, perFifth: 2);
    public static readonly CharmDataBase data = new(CharmIds.PowerOverwhelming, "POWER_OVERWHELMING", "RIFT_SECONDS", Count(15),
        () => new CharmBuffPowerOverwhelming(), damageIncrease, dur);

    /// <summary>
    /// Time is the event here, hence dt. This runs while the charm is ACTIVE too, so those 2
    /// seconds already count towards the next 15.
    /// </summary>
    protected override void OnUpdate(float dt) => AddProgress(pic * dt);

    protected override bool TryActivating()
    {
        GiveToHeroes(new BuffDataDamageAdd { id = BuffIds.Damage9, isStackable = true, damageAdd = damageIncrease[level], dur = (float)dur[level],
            visuals = BuffData.VISUAL_BIT_OFFSET_DAMAGE_ADD });
        return true;
    }
}

/// <summary>
/// Waits for nothing: condition and threshold are null, and the critical chance is there from the
/// first step.
/// </summary>
sealed class CharmBuffProfessionalStrike : CharmBuffPermanent
{
    /// <summary>
    /// Both steps are 0.03, so a fifth level adds as much as any other: 0.58 at level 0, 0.70 at
    /// level 4.
    /// </summary>
    static readonly CharmValue critChance = Percent(0.58, 0.03, 0.03);
    public static readonly CharmDataBase data = new(CharmIds.ProfessionalStrike, "PROFESSIONAL_STRIKE", null, null, () => new CharmBuffProfessionalStrike(),
        critChance) { numPacksRequired = 80 };

    /// <summary>
    /// Not scaled by dt: it is an amount for the step, not a rate.
    /// </summary>
    protected override void OnUpdate(float dt) => world.buffTotalEffect.critChanceAdd += (float)critChance[level];
}

sealed class CharmBuffBerserk : CharmBuff
{
    static readonly CharmValue speed = Percent(1), dur = Seconds(4, perFifth: 1);
    /// <summary>
    /// A fifth level leaves the threshold alone and each other one takes an attack off: 31 at level
    /// 0, 28 at level 4, 16 at level 19. The fifth ones lengthen the haste instead, from 4 to 8
    /// seconds.
    /// </summary>
    public static readonly CharmDataBase data = new(CharmIds.Berserk, "BERSERK", "ENEMY_ATTACKS", Count(31, -1), () => new CharmBuffBerserk(), speed,
        dur) { numPacksRequired = 1 };

    public override void OnPreDamage(Unit? damager, UnitHealthy damaged, Damage damage)
    {
        // Counts hits, not their size, and doesn't ask who was hit. Damage from a hero or from
        // nobody adds nothing.
        if (damager is Enemy) AddProgress(pic);
    }

    protected override bool TryActivating()
    {
        GiveToHeroes(Hurry(BuffIds.AttackSpeed10, speed[level], dur[level]));
        return true;
    }

    /// <summary>Reloading gets faster by half as much.</summary>
    internal static BuffDataAttackSpeed Hurry(int id, double speed, double dur) =>
        new() { id = id, isStackable = true, attackSpeedAdd = (float)speed, reloadSpeedAdd = (float)speed / 2, dur = (float)dur,
            visuals = BuffData.VISUAL_BIT_OFFSET_ATTACK_FAST };
}

sealed class CharmBuffBribedAccuracy : CharmBuff
{
    /// <summary>
    /// The price stays at 60 pieces while the effect grows: level 19 gives 0.27 + 15 * 0.03 = 0.72
    /// for 9 seconds.
    /// </summary>
    static readonly CharmValue crit = Percent(0.27, 0.03), dur = Seconds(5, perFifth: 1);
    public static readonly CharmDataBase data = new(CharmIds.BribedAccuracy, "BRIBED_ACCURACY", "COLLECT_GOLD_PIECES", Count(60),
        () => new CharmBuffBribedAccuracy(), crit, dur) { numPacksRequired = 25 };

    /// <summary>
    /// Each call counts as one piece, whatever it is worth.
    /// </summary>
    public override void OnCollectGold() => AddProgress(pic);

    protected override bool TryActivating()
    {
        GiveToHeroes(new BuffDataCritChance { id = BuffIds.CritChance6, isStackable = true, critChanceAdd = (float)crit[level], dur = (float)dur[level],
            visuals = BuffData.VISUAL_BIT_OFFSET_CRIT_CHANCE });
        return true;
    }
}

/// <summary>A heavy book for everybody.</summary>
sealed class CharmBuffLooseLessons : CharmBuff
{
    static readonly CharmValue damage = Percent(1.7, 0.3), stun = Seconds(5);
    /// <summary>
    /// The threshold is a share of health: 0.8 at level 0 and 0.1 less with each fifth level, so
    /// 0.4 at level 19.
    /// </summary>
    public static readonly CharmDataBase data = new(CharmIds.LooseLessons, "LOOSE_LESSONS", "HERO_HEALTH_RESTORED", Percent(0.8, 0, -0.1),
        () => new CharmBuffLooseLessons(), damage, stun) { numPacksRequired = 5 };

    /// <summary>
    /// The heroes add up: at level 0 pic is 1.25, so two heroes healed by 0.4 each give 0.5 twice
    /// and fill the charm.
    /// </summary>
    public override void OnHeroHealed(Hero hero, double ratioHealed) => AddProgress(pic * (float)ratioHealed);

    protected override bool TryActivating()
    {
        // With no enemy alive the target is null: the book still flies along the path that Throw
        // laid, and the charge is spent.
        var target = world.activeChallenge.enemies.Find(enemy => !enemy.IsDead());
        var book = Throw(Projectile.Type.DEREK_BOOK, Projectile.TargetType.ALL_ENEMIES, target, random.GetRandomFloat(0.7f, 1.1f), new ProjectilePathLinear(),
            Anywhere(-2, -1.5f, 0.6f, 1));
        // Lays the path again from the same start, now ending where the target stands.
        if (target != null) book.InitPath(book.path.posStart, target.pos);
        book.damage = MakeDamage(damage[level]);
        book.buffs = [new BuffDataStun { id = BuffIds.Stun10, dur = (float)stun[level] }];
        book.visualVariation = 1;
        book.visualEffect = new VisualEffect(VisualEffect.Type.DEREK_BOOK, 0.5f);
        book.soundImpact = new SoundEventSound("charm", new SoundSimple("derekBookExplosion", 1));
        Play(new SoundSimple("derekThrowBook", 1));
        return true;
    }
}

/// <summary>Dragons drink from the healthiest hero and then bite.</summary>
sealed class CharmBuffThirstingFiends() : CharmBuffSeries(0.15f)
{
    const double HEALTH_LEFT = 0.01;
    static readonly CharmValue toHero = Percent(0.25), dragons = Count(3), damage = Percent(1.25, 0.25);
    public static readonly CharmDataBase data = new(CharmIds.ThirstingFiends, "THIRSTING_FIENDS", "ACTIVATE_OTHER_CHARMS", Count(9, 0, -1),
        () => new CharmBuffThirstingFiends(), toHero, dragons, damage) { numPacksRequired = 20 };

    /// <summary>
    /// TryActivating sets it before the series can act, so ActOnce may rely on it. The hero can
    /// have fallen in between; only the place and the owner are read from it.
    /// </summary>
    Hero selectedHero = null!;

    protected override int GetCount() => (int)dragons[level];

    public override void OnAnyCharmTriggered(World world, CharmBuff charm)
    {
        // Leaves out its own kind, or its own strike would begin to charge the next one.
        if (charm is not CharmBuffThirstingFiends) AddProgress(pic);
    }

    protected override bool TryActivating()
    {
        // Healthiest by share, not by amount: 900 of 1000 goes before 1500 of 2000. With no hero
        // alive the charm stays READY and keeps its charge.
        if (world.heroes.Where(hero => !hero.IsDead()).MaxBy(hero => hero.GetHealthRatio()) is not { } hero) return false;
        hero.TakeDamage(new Damage(toHero[level] * hero.GetHealthMax()) { isExact = true, isPure = true }, null, HEALTH_LEFT);
        selectedHero = hero;
        // Called only once a hero is chosen, since it resets the series and lets the strike begin.
        return base.TryActivating();
    }

    protected override void ActOnce() => world.swarmDragons.Add(new SwarmDragon
    {
        rotationSpeed = 4, speed = 1.6f, pos = selectedHero.pos + new Vector3(-0.04f, 0.22f, 0), by = selectedHero, damage = MakeDamage(damage[level]),
    });
}

/// <summary>A bolt that jumps from enemy to enemy.</summary>
sealed class CharmBuffBouncingBolt() : CharmBuffSeries(0.11f)
{
    static readonly CharmValue damage = Percent(0.85, 0.15), bounces = Count(5, perFifth: 1);
    public static readonly CharmDataBase data = new(CharmIds.BouncingBolt, "BOUNCING_BOLT", "HERO_ATTACKS", Count(15),
        () => new CharmBuffBouncingBolt(), damage, bounces);

    /// <summary>
    /// Where the next bolt starts, and the one enemy it may not hit.
    /// </summary>
    UnitHealthy? lastHitUnit;

    protected override int GetCount() => (int)bounces[level];
    public override void OnWeaponUsed(Hero by) => AddProgress(pic);
    /// <summary>
    /// The first hit falls here and is not counted in done, so level 0 hits up to 1 + 5 = 6 times.
    /// With no living enemy it returns false and the charm waits for one.
    /// </summary>
    protected override bool TryActivating() => Strike(null) && base.TryActivating();

    protected override void ActOnce()
    {
        // Ends the chain for good: an enemy who turns up later in the same strike is not hit.
        if (!Strike(lastHitUnit)) done = GetCount();
    }

    /// <summary>
    /// Hits a random living enemy other than the last one. Two enemies are hit in turn; one who
    /// stands alone from the start is hit just once, as the second bolt finds nobody else. This
    /// overload has nothing to do with the private Strike() of CharmBuff, which changes the state.
    /// </summary>
    bool Strike(UnitHealthy? from)
    {
        List<Enemy> others = [.. world.activeChallenge.enemies.Where(enemy => enemy.IsAlive() && enemy != from)];
        if (others.Count == 0) return false;
        var target = random.GetRandomListElement(others);
        lastHitUnit = target;
        world.DamageMain(null, target, MakeDamage(damage[level]));
        world.visualLinedEffects.Add(new VisualLinedEffect(VisualLinedEffect.Type.TOTEM_LIGHTNING,
            from == null ? Anywhere(-2, -1.5f, 0.6f, 1) : GetMiddle(from), GetMiddle(target), 0.33f));
        world.Play("totemLightning", new SoundVariedSimple("lightnings", random.GetRandomFloat(0.5f, 0.85f)));
        return true;
    }

    static Vector3 GetMiddle(UnitHealthy unit) => unit.pos + new Vector3(0, unit.GetHeight() / 2, 0);
}

/// <summary>Wakes a hero with a bang.</summary>
sealed class CharmBuffExplosiveEnergy : CharmBuff
{
    /// <summary>
    /// The damage is a share of the hero's own health and stays at 0.1. Levels raise the speed,
    /// fifth ones the time; Hurry passes half the speed on to reloading, so 0.7 at level 0.
    /// </summary>
    static readonly CharmValue damage = Percent(0.1), speed = Percent(1.4, 0.1), dur = Seconds(4, perFifth: 1);
    public static readonly CharmDataBase data = new(CharmIds.ExplosiveEnergy, "EXPLOSIVE_ENERGY", "SHIELD_HEROES", Count(5),
        () => new CharmBuffExplosiveEnergy(), damage, speed, dur) { numPacksRequired = 10 };

    public override void OnHeroShielded(Hero hero) => AddProgress(pic);

    protected override bool TryActivating()
    {
        // Refusing keeps the charge until there is a living hero to throw at.
        if (world.GetRandomAliveHero() is not { } hero) return false;
        var cracker = Throw(Projectile.Type.BOMBERMAN_FIRE_CRACKER, Projectile.TargetType.SINGLE_ALLY_ANY, hero, 1.2f,
            new ProjectilePathBomb { heightAddMax = 1.1f }, Anywhere(-1.6f, -1.5f, 0.1f, 0.2f));
        // Hurts the very hero it wakes: 100 for a maximum of 1000, measured at the throw and not
        // at the landing.
        cracker.damage = new Damage(hero.GetHealthMax() * damage[level]) { isPure = true };
        // Has another id than the haste of CharmBuffBerserk, so the two buffs can be told apart.
        cracker.buffs = [CharmBuffBerserk.Hurry(BuffIds.AttackSpeed11, speed[level], dur[level])];
        cracker.visualVariation = 1;
        cracker.visualEffect = new VisualEffect(VisualEffect.Type.BOMBERMAN_DINAMIT, 0.5f);
        cracker.soundImpact = new SoundEventSound("charm", new SoundSimple("bombermanFriendlyCatch", 1));
        Play(new SoundSimple("bombermanFriendlyThrow", 1));
        return true;
    }
}
