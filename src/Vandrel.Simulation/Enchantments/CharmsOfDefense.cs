/*
 * Protects, heals and strengthens the heroes and weakens enemies through charms, each paired with
 * a static CharmDataBase that carries its id, threshold, values and factory. Event hooks, or
 * passing time in the case of the frost shards, feed AddProgress. The effect then comes from
 * TryActivating, or for a series from ActOnce, with GetCount giving the number of repeats. The
 * ward has neither event nor threshold and changes the world's totals in its update instead.
 * Values are looked up by the charm's level when they are used, and the two healing charms share
 * one regeneration builder.
 */
namespace Vandrel.Simulation;

/// <summary>The fallen get up sooner.</summary>
sealed class CharmBuffCallFromGrave : CharmBuff
{
    /// <summary>
    /// Static initialisers run from top to bottom, so the values must stand above data, which
    /// receives them. Below it they would still be unset when data is built. The same order matters
    /// in the other charms.
    /// </summary>
    static readonly CharmValue speed = Percent(2, 0.2), dur = Seconds(3, perFifth: 0.5);
    public static readonly CharmDataBase data = new(CharmIds.CallFromGrave, "CALL_FROM_GRAVE", "HERO_DEATHS", Count(1), () => new CharmBuffCallFromGrave(),
        speed, dur) { numPacksRequired = 25, dropWeight = 16 };

    public override void OnDeathAny(Unit unit)
    {
        if (unit is Hero) AddProgress(pic);
    }

    protected override bool TryActivating()
    {
        // The fallen are included because they are the ones who profit from a faster revival.
        // Living heroes carry the buff in case they fall while it lasts.
        GiveToHeroes(new BuffDataReviveSpeed { id = BuffIds.ReviveSpeed2, isStackable = true, reviveSpeedFactorAdd = (float)speed[level],
            dur = (float)dur[level], visuals = BuffData.VISUAL_BIT_OFFSET_REDUCE_REVIVE }, fallenToo: true);
        return true;
    }
}

/// <summary>Whoever is hit deals less from then on.</summary>
sealed class CharmBuffRustyDagger() : CharmBuffSeries(0.12f)
{
    /// <summary>
    /// A plain constant and not a CharmValue, so the length is the same on all levels and is not
    /// among the values handed to data.
    /// </summary>
    const float DUR = 10;
    static readonly CharmValue daggers = Count(4, perFifth: 1), damage = Percent(1.5), reduction = Percent(0.4);
    public static readonly CharmDataBase data = new(CharmIds.RustyDagger, "RUSTY_DAGGER", "COLLECT_GOLD_PIECES", Count(78, -2),
        () => new CharmBuffRustyDagger(), daggers, damage, reduction) { numPacksRequired = 60 };

    protected override int GetCount() => (int)daggers[level];
    public override void OnCollectGold() => AddProgress(pic);

    protected override void ActOnce()
    {
        // With no living enemy this dagger is skipped. The target is drawn anew for each dagger,
        // so one series can spread over several enemies or strike the same one again.
        if (world.GetRandomAliveEnemy() is not { } enemy) return;
        var dagger = Throw(Projectile.Type.CHARM_DAGGER, Projectile.TargetType.SINGLE_ENEMY, enemy, 0.9f, new ProjectilePathLinear(),
            Anywhere(-1.6f, -1.5f, 0.4f, 0.5f));
        dagger.damage = MakeDamage(damage[level], DamageType.SKILL);
        dagger.visualVariation = random.GetRandomInt(1, 9);
        dagger.visualEffect = new VisualEffect(VisualEffect.Type.HIT, 0.2f);
        // The debuff travels on the dagger instead of being put on the enemy here. The reduction
        // is kept positive and negated at this point, so 0.4 becomes a damageAdd of -0.4.
        dagger.buffs = [new BuffDataDamageAdd { id = BuffIds.Damage10, isStackable = true, damageAdd = -reduction[level], dur = DUR,
            visuals = BuffData.VISUAL_BIT_OFFSET_DAMAGE_DEC }];
    }
}

sealed class CharmBuffBodyBlock() : CharmBuffSeries(0.25f)
{
    static readonly CharmValue shields = Count(5), shield = Percent(0.15, 0, 0.05);
    public static readonly CharmDataBase data = new(CharmIds.BodyBlock, "BODY_BLOCK", "ENEMY_ATTACKS", Count(31, -1), () => new CharmBuffBodyBlock(), shields,
        shield) { numPacksRequired = 1 };

    protected override int GetCount() => (int)shields[level];

    /// <summary>
    /// Only the kind of damager matters. Damage that names no damager passes null, which fails the
    /// type test and adds nothing.
    /// </summary>
    public override void OnPostDamage(Unit? damager, UnitHealthy damaged, Damage damage)
    {
        if (damager is Enemy) AddProgress(pic);
    }

    protected override void ActOnce()
    {
        // A hero is drawn for each shield, so five shields may pile up on one hero and miss
        // another. With nobody alive the shield is dropped.
        if (world.GetRandomAliveHero() is { } hero) GiveShield(hero, shield[level]);
    }
}

sealed class CharmBuffSweetMoves : CharmBuff
{
    static readonly CharmValue dodge = Percent(0.27, 0.03), dur = Seconds(5, perFifth: 1);
    public static readonly CharmDataBase data = new(CharmIds.SweetMoves, "SWEET_MOVES", "PASS_WAVES", Count(3), () => new CharmBuffSweetMoves(), dodge,
        dur) { numPacksRequired = 10 };

    public override void OnWavePassed() => AddProgress(pic);

    protected override bool TryActivating()
    {
        // Strength and length are both fixed here from the present level, so a later change of
        // level does not reach a buff already given.
        GiveToHeroes(new BuffDataDodge { id = BuffIds.Dodge2, dodgeChanceAdd = (float)dodge[level], dur = (float)dur[level],
            visuals = BuffData.VISUAL_BIT_OFFSET_DODGE_CHANCE });
        return true;
    }
}

sealed class CharmBuffSpellShield : CharmBuff
{
    static readonly CharmValue shield = Percent(0.18, 0.02);
    public static readonly CharmDataBase data = new(CharmIds.SpellShield, "NINJA_SHIELD", "ABILITIES_CAST", Count(6, 0, -1),
        () => new CharmBuffSpellShield(), shield);

    public override void OnAbilityCast(Skill skill) => AddProgress(pic);

    protected override bool TryActivating()
    {
        // Shields the whole living team in one go, where the body block draws one hero per shield.
        // The result is true even if nobody was left to shield.
        foreach (var hero in world.heroes)
            if (hero.IsAlive()) GiveShield(hero, shield[level]);
        return true;
    }
}

/// <summary>Shards that slow whoever they hit.</summary>
sealed class CharmBuffFrostyStorm() : CharmBuffSeries(0.3f)
{
    static readonly CharmValue shards = Count(3), damage = Percent(0.8, 0.2), slow = Percent(0.5), dur = Seconds(4);
    public static readonly CharmDataBase data = new(CharmIds.FrostyStorm, "FROSTY_STORM", "RIFT_SECONDS", Count(12, 0, -1), () => new CharmBuffFrostyStorm(),
        shards, damage, slow, dur);

    protected override int GetCount() => (int)shards[level];

    protected override void OnUpdate(float dt)
    {
        // The step is scaled by the time passed, so the charge does not depend on the frame rate:
        // fifty updates of 0.02 seconds add one pic in all.
        AddProgress(pic * dt);
        // The series has an update of its own. Without this call, whatever it does there would be
        // lost to this charm.
        base.OnUpdate(dt);
    }

    protected override void ActOnce()
    {
        var shard = Throw(Projectile.Type.TOTEM_ICE_SHARD, Projectile.TargetType.SINGLE_ENEMY, world.GetRandomAliveEnemy(), 0.95f, new ProjectilePathLinear());
        shard.damageMomentTimeRatio = 0.3f;
        shard.damage = MakeDamage(damage[level], DamageType.SKILL);
        shard.soundImpact = new SoundEventSound("totemIce", new SoundVariedSimple("totemIceStrikes", 0.6f));
        // As with the dagger, the value is kept positive and negated on use: a slow of 0.5 gives
        // an attackSpeedAdd of -0.5.
        shard.buffs = [new BuffDataAttackSpeed { id = BuffIds.AttackSpeed12, attackSpeedAdd = -(float)slow[level], dur = (float)dur[level],
            visuals = BuffData.VISUAL_BIT_OFFSET_ATTACK_SLOW }];
    }
}

sealed class CharmBuffProtectiveWard : CharmBuffPermanent
{
    static readonly CharmValue protection = Percent(0.16, 0.01, 0.01);
    public static readonly CharmDataBase data = new(CharmIds.ProtectiveWard, "ANGELIC_WARD", null, null, () => new CharmBuffProtectiveWard(),
        protection) { numPacksRequired = 75 };

    /// <summary>
    /// A protection of 0.16 leaves a factor of 0.84. Multiplying lets several effects combine in
    /// any order, but it relies on the totals being reset between updates; otherwise the factor
    /// would shrink further each time.
    /// </summary>
    protected override void OnUpdate(float dt) => world.buffTotalEffect.heroDamageTakenFactor *= 1 - protection[level];
}

/// <summary>Stars that heal. Its time is too short for more than four of them.</summary>
sealed class CharmBuffStaryStaryDay() : CharmBuffSeries(0.45f)
{
    /// <summary>
    /// Heal divides by this, so an amount of 0.28 becomes a regeneration of 0.56 per second for
    /// half a second. It must stay above zero.
    /// </summary>
    const float DUR = 0.5f;
    /// <summary>
    /// The count grows with the level, and most holds it at four. Raise that limit only together
    /// with a look at DUR and the interval given to the base.
    /// </summary>
    static readonly CharmValue stars = Count(2, perFifth: 1) with { most = 4 }, heal = Percent(0.28, 0.02);
    public static readonly CharmDataBase data = new(CharmIds.StaryStaryDay, "STARY_STARY_DAY", "HERO_CRIT_HITS", Count(15), () => new CharmBuffStaryStaryDay(),
        stars, heal) { numPacksRequired = 1 };

    protected override int GetCount() => (int)stars[level];

    public override void OnPostDamage(Unit? damager, UnitHealthy damaged, Damage damage)
    {
        // Asks who was hit and not who struck: a critical hit counts when its target is an enemy.
        if (damage.isCrit && damaged is Enemy) AddProgress(pic);
    }

    protected override void ActOnce()
    {
        if (world.GetRandomAliveHero() is not { } hero) return;
        var star = Throw(Projectile.Type.TOTEM_EARTH_STAR, Projectile.TargetType.SINGLE_ALLY_MIN_HEALTH, hero, 0.5f,
            new ProjectilePathFromAbove { speedVertical = 1.5f });
        star.visualEffect = new VisualEffect(VisualEffect.Type.TOTEM_EARTH_IMPACT, 0.567f);
        // Uses the apple's builder, so stars and apples give the same kind of stackable
        // regeneration under one buff id.
        star.buffs = [CharmBuffAppleADay.Heal(heal[level], DUR)];
        Play(new SoundOfSet("earthRingMeteor", 1, 1));
    }
}

sealed class CharmBuffAppleADay() : CharmBuffSeries(0.26f)
{
    static readonly CharmValue apples = Count(5), heal = Percent(0.16, 0.04), crit = Percent(0.15), dur = Seconds(5, perFifth: 1);
    public static readonly CharmDataBase data = new(CharmIds.AppleADay, "APPLE_A_DAY", "HERO_ATTACKS", Count(80), () => new CharmBuffAppleADay(),
        apples, heal, crit, dur);

    protected override int GetCount() => (int)apples[level];
    public override void OnWeaponUsed(Hero by) => AddProgress(pic);

    protected override void ActOnce()
    {
        if (world.GetRandomAliveHero() is not { } hero) return;
        var apple = Throw(Projectile.Type.APPLE_AID, Projectile.TargetType.SINGLE_ALLY_ANY, hero, 1.2f, new ProjectilePathBomb { heightAddMax = 1.1f },
            Anywhere(-1.6f, -1.5f, 0.1f, 0.2f));
        apple.visualVariation = 1;
        apple.visualEffect = new VisualEffect(VisualEffect.Type.TOTEM_EARTH_IMPACT, 0.567f);
        // Both buffs run for the same time, so the healing and the critical chance end together.
        // An amount of 0.16 over 5 seconds makes a regeneration of 0.032 per second.
        apple.buffs =
        [
            Heal(heal[level], dur[level]),
            new BuffDataCritChance { id = BuffIds.CritChance7, isStackable = true, critChanceAdd = (float)crit[level], dur = (float)dur[level],
                visuals = BuffData.VISUAL_BIT_OFFSET_CRIT_CHANCE },
        ];
    }

    /// <summary>The whole amount, spread over the time.</summary>
    internal static BuffDataHealthRegen Heal(double amount, double dur) =>
        new() { id = BuffIds.HealthRegen10, isStackable = true, healthRegenAdd = amount / dur, dur = (float)dur,
            visuals = BuffData.VISUAL_BIT_OFFSET_HEALTH_REGEN };
}

/// <summary>Ducks.</summary>
sealed class CharmBuffQuackatoa() : CharmBuffSeries(0.25f)
{
    static readonly CharmValue ducks = Count(4, perFifth: 1), stun = Seconds(1.8, 0.2);
    public static readonly CharmDataBase data = new(CharmIds.Quackatoa, "QUACKATOA", "ACTIVATE_OTHER_CHARMS", Count(7), () => new CharmBuffQuackatoa(), ducks,
        stun) { numPacksRequired = 40 };

    protected override int GetCount() => (int)ducks[level];

    public override void OnAnyCharmTriggered(World world, CharmBuff charm)
    {
        // Leaves out its own kind, not just this instance, so that ducks cannot charge ducks.
        if (charm is not CharmBuffQuackatoa) AddProgress(pic);
    }

    /// <summary>
    /// The order matters: the base is asked only if an enemy lives, so no series begins with nobody
    /// to stun.
    /// </summary>
    protected override bool TryActivating() => world.activeChallenge.IsThereAliveEnemy() && base.TryActivating();

    protected override void ActOnce()
    {
        if (world.GetRandomAliveEnemy() is not { } enemy) return;
        // The duck appears at 0.9 of the enemy's height above its position, mirrored in half of
        // the cases.
        world.visualEffects.Add(new VisualEffect(VisualEffect.Type.DUCK_CHARM, 1)
        {
            scale = 0.8f, dirX = random.GetProbabilityOutcome(0.5f) ? -1 : 1, pos = enemy.pos + new System.Numerics.Vector3(0, 0.9f * enemy.GetHeight(), 0),
        });
        // Not stackable, unlike the daggers' debuff, because two ducks of a series may draw the
        // same enemy.
        enemy.AddBuff(new BuffDataStun { id = BuffIds.Stun11, isStackable = false, dur = (float)stun[level] });
        Play(new SoundDelayed(0.2f, "uiDuck", 0.1f));
    }
}
