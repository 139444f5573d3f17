/*
 * Brings in gold, skill points, cheaper upgrades and faster time, skills and charms. Most of these
 * charms gain progress from a game event or from passing time and act in TryActivating; the
 * vengeful sparks form a series and act once per spark. Books and time warping have no triggering
 * event and work from OnUpdate. The lightning is only armed by its activation and then strikes
 * from Update while it stays active. Both spark charms need a ChallengeRift, since they push the
 * progress of its other charms, and each leaves out its own kind.
 */
using System.Numerics;

namespace Vandrel.Simulation;

/// <summary>The next upgrade of each hero gets cheaper.</summary>
sealed class CharmBuffGrimRewards : CharmBuff
{
    static readonly CharmValue min = Percent(0.04, 0.01), max = Percent(0.15, 0, 0.05);
    public static readonly CharmDataBase data = new(CharmIds.GrimRewards, "GRIM_REWARDS", "HERO_DEATHS", Count(2), () => new CharmBuffGrimRewards(), min,
        max) { numPacksRequired = 70 };

    public override void OnDeathAny(Unit unit)
    {
        if (unit is Hero) AddProgress(pic);
    }

    protected override bool TryActivating()
    {
        // Each hero gets a separate draw between min and max. The result is multiplied into what
        // is already there, so two draws of 0.1 leave 0.81 of the cost and not 0.8. Fallen heroes
        // are included.
        foreach (var hero in world.heroes) hero.costMultiplier *= 1 - random.GetRandomFloat((float)min[level], (float)max[level]);
        return true;
    }
}

/// <summary>Charges all others, but not its like.</summary>
sealed class CharmBuffEndlessSparks : CharmBuff
{
    static readonly CharmValue min = Percent(0.25), max = Percent(0.4, 0, 0.1);
    public static readonly CharmDataBase data = new(CharmIds.EndlessSparks, "ENDLESS_SPARKS", "RIFT_SECONDS", Count(52, -2), () => new CharmBuffEndlessSparks(),
        min, max) { numPacksRequired = 25 };

    /// <summary>
    /// Adds one pic per second in total, however the time is cut into updates.
    /// </summary>
    protected override void OnUpdate(float dt) => AddProgress(pic * dt);

    protected override bool TryActivating()
    {
        // Outside a rift there are no charms to charge, so it reports success without doing
        // anything.
        if (world.activeChallenge is not ChallengeRift rift) return true;
        foreach (var charm in rift.GetCharmsThatAreNotAlwaysActive())
            if (charm is not CharmBuffEndlessSparks) charm.AddProgress(random.GetRandomFloat((float)min[level], (float)max[level]));
        // Skipping the whole kind in the loop above keeps two such charms from charging each other
        // in a circle. Each charm that is charged got a draw of its own.
        return true;
    }
}

/// <summary>Books with a skill point in each fall once, soon after it joins; with luck a second time.</summary>
sealed class CharmBuffQuickStudy : CharmBuffPermanent
{
    /// <summary>
    /// Repeated adding of 1f / count may end slightly below 1, and ROUNDING makes up for that. It
    /// has to stay well below one book's share, which is 0.2 for five books, or the last book would
    /// be left out.
    /// </summary>
    const float EVERY = 0.2f, ROUNDING = 0.01f;
    static readonly CharmValue books = Count(5, perFifth: 1), secondChance = Percent(0.12, 0.05);
    public static readonly CharmDataBase data = new(CharmIds.QuickStudy, "QUICK_STUDY", null, null, () => new CharmBuffQuickStudy(), books, secondChance,
        books) { numPacksRequired = 75 };

    /// <summary>
    /// Starts at a full interval, so the first book falls 0.2 seconds after the charm begins to
    /// update.
    /// </summary>
    float secondsTillNextBook = EVERY;
    /// <summary>
    /// Counts the books of the present round only and starts again at zero for the second, while
    /// progress goes on growing.
    /// </summary>
    int droppedBooks;
    /// <summary>
    /// True while the second round runs. It lets books fall although IsComplete already holds.
    /// </summary>
    bool throwSecondPhase;

    int count => (int)books[level];

    /// <summary>Its progress is the part of the books that have fallen, so that a saved run goes on with the rest.</summary>
    bool IsComplete() => 1 <= progress + ROUNDING;

    protected override void OnUpdate(float dt)
    {
        secondsTillNextBook -= dt;
        // The && binds first: wait if the interval is not over, or if all books have fallen and no
        // second round was won.
        if (secondsTillNextBook > 0 || IsComplete() && !throwSecondPhase) return;
        // With five books each adds 0.2, so the first round ends near 1 and a second one near 2.
        progress += 1f / count;
        // Adding the interval instead of setting it keeps the overshoot, so late updates do not
        // slow the books down. One update drops at most one book.
        secondsTillNextBook += EVERY;
        droppedBooks++;
        if (world.GetRandomHero() is { } hero)
            Throw(Projectile.Type.QUICK_STUDY, Projectile.TargetType.SINGLE_ALLY_ANY, hero, 0.4f,
                new ProjectilePathFromAbove { speedVertical = 2 }).onHit = OnProjectileHitHero;
        // Reached in full only with the last book of a round. If that round was the second, the
        // flag is cleared and there is no further draw, so two rounds are the limit.
        if (droppedBooks < count) return;
        if (throwSecondPhase) throwSecondPhase = false;
        else if (throwSecondPhase = random.GetProbabilityOutcome((float)secondChance[level]))
        {
            // The flag was assigned inside the condition above, so a lost draw leaves it false and
            // IsComplete stops the books. A won draw starts a new count after a doubled pause of
            // 0.4 seconds.
            droppedBooks = 0;
            secondsTillNextBook += EVERY;
        }
    }

    /// <summary>
    /// The point is given when the book lands, not when it is thrown. A missing target or one that
    /// is no hero gets nothing.
    /// </summary>
    static void OnProjectileHitHero(UnitHealthy? target) => (target as Hero)?.IncrementNumUnspentSkillPoints(1);
}

/// <summary>Charges some others, one spark each.</summary>
sealed class CharmBuffVengefulSparks() : CharmBuffSeries(0.25f)
{
    /// <summary>
    /// Charms at or above this progress get no spark. One at 1.85 can still be drawn, one at 1.9
    /// cannot.
    /// </summary>
    const float ALMOST_FULL = 1.9f;
    static readonly CharmValue amount = Percent(0.3), sparks = Count(3, perFifth: 1);
    public static readonly CharmDataBase data = new(CharmIds.VengefulSparks, "VENGEFUL_SPARKS", "ENEMY_ATTACKS", Count(63, -3),
        () => new CharmBuffVengefulSparks(), amount, sparks) { numPacksRequired = 20 };

    protected override int GetCount() => (int)sparks[level];

    public override void OnPreDamage(Unit? damager, UnitHealthy damaged, Damage damage)
    {
        if (damager is Enemy) AddProgress(pic);
    }

    protected override void ActOnce()
    {
        if (world.activeChallenge is not ChallengeRift rift) return;
        var others = rift.GetCharmsThatAreNotAlwaysActive();
        // RemoveAll changes the returned list itself, so that must not be a list the rift goes on
        // using.
        others.RemoveAll(charm => charm is CharmBuffVengefulSparks || charm.progress >= ALMOST_FULL);
        // Drawn anew for each spark, so one charm can get several: three sparks of 0.3 add up to
        // 0.9. If no candidate is left, the spark is lost.
        if (others.Count > 0) random.GetRandomListElement(others).AddProgress((float)amount[level]);
    }
}

/// <summary>A chest falls from the sky.</summary>
sealed class CharmBuffSpecialDelivery : CharmBuff
{
    static readonly CharmValue gold = Percent(0.9, 0.1);
    public static readonly CharmDataBase data = new(CharmIds.SpecialDelivery, "SPECIAL_DELIVERY", "HERO_HEALTH_RESTORED", Percent(0.9, 0, -0.15),
        () => new CharmBuffSpecialDelivery(), gold);

    /// <summary>
    /// The threshold is a share of health and not a number of heals, so each heal counts by its
    /// size and many small ones equal a large one.
    /// </summary>
    public override void OnHeroHealed(Hero hero, double ratioHealed) => AddProgress(pic * (float)ratioHealed);

    protected override bool TryActivating()
    {
        // The chest's worth follows the present wave: 0.9 means 90 percent of that wave's total
        // gold. Only its sideways place is random.
        world.treasureDrops.Add(new TreasureDrop(world, gold[level] * world.activeChallenge.GetTotalGoldOfWave(),
            new Vector3(random.GetRandomFloat(-0.22f, 0.22f), 2.1f, 0), -0.15f)
        {
            soundExplode = new SoundEventSound("charm", new SoundOfSet("chestDeaths", 0, 1)),
        });
        return true;
    }
}

sealed class CharmBuffExtremeImpatience : CharmBuff
{
    static readonly CharmValue speed = Percent(1.8, 0.2), dur = Seconds(7, perFifth: 1);
    public static readonly CharmDataBase data = new(CharmIds.ExtremeImpatience, "EXTREME_IMPATIENCE", "DODGE_ATTACKS", Count(5),
        () => new CharmBuffExtremeImpatience(), speed, dur) { numPacksRequired = 10 };

    public override void OnDodgeAny(UnitHealthy dodger)
    {
        if (dodger is Hero) AddProgress(pic);
    }

    protected override bool TryActivating()
    {
        GiveToHeroes(new BuffDataAccelerateUltiCd { id = BuffIds.UltiCooldown2, isStackable = true, skillCooldownFactor = (float)speed[level],
            dur = (float)dur[level] });
        return true;
    }
}

/// <summary>It rains coins.</summary>
sealed class CharmBuffWealthFromAbove : CharmBuff
{
    static readonly CharmValue coins = Count(9, perFifth: 2), gold = Percent(0.19, 0.01);
    public static readonly CharmDataBase data = new(CharmIds.WealthFromAbove, "WEALTH_FROM_ABOVE", "SHIELD_HEROES", Count(8),
        () => new CharmBuffWealthFromAbove(), coins, gold) { numPacksRequired = 1 };

    public override void OnHeroShielded(Hero hero) => AddProgress(pic);

    protected override bool TryActivating()
    {
        // Each coin carries the full gold share, so nine coins at 0.19 are worth 1.71 times the
        // wave's gold.
        for (var i = 0; i < (int)coins[level]; i++)
        {
            var at = Anywhere(-0.6f, 0.6f, -0.25f, 0.15f);
            DropCurrency coin = new(CurrencyType.GOLD, gold[level] * world.activeChallenge.GetTotalGoldOfWave(), world, false);
            // The first argument grows by 0.06 per coin, reaching 0.48 for the ninth. The coin
            // starts 1.5 above its drawn spot, whose height is passed along too.
            coin.InitVel(i * 0.06f, at + new Vector3(0, 1.5f, 0), at.Y, Vector3.Zero);
            world.drops.Add(coin);
        }
        return true;
    }
}

/// <summary>Wakes one hero's skills.</summary>
sealed class CharmBuffEmergencyFlute : CharmBuff
{
    static readonly CharmValue speed = Percent(2.8, 0.2), dur = Seconds(5, perFifth: 1);
    public static readonly CharmDataBase data = new(CharmIds.EmergencyFlute, "EMERGENCY_FLUTE", "KILL_ENEMIES", Count(5),
        () => new CharmBuffEmergencyFlute(), speed, dur);

    public override void OnDeathAny(Unit unit)
    {
        if (unit is Enemy) AddProgress(pic);
    }

    protected override bool TryActivating()
    {
        // With nobody alive there is no throw, yet it still returns true.
        if (world.GetRandomAliveHero() is not { } hero) return true;
        var flute = Throw(Projectile.Type.FLUTE, Projectile.TargetType.SINGLE_ALLY_MIN_HEALTH, hero, 1.2f,
            new ProjectilePathFromAbove { speedVertical = 1.2f });
        flute.rotateSpeed = 320;
        flute.visualEffect = new VisualEffect(VisualEffect.Type.HIT, 0.25f);
        flute.soundImpact = new SoundEventSound("charm", new SoundOfSet("jimAttacks", 0, 1));
        // The speed is a gain on top of the normal pace, hence the added 1: 2.8 gives a factor of
        // 3.8.
        flute.buffs = [new BuffDataAccelerateCdSingle { id = BuffIds.SkillCooldown, skillCooldownFactor = 1 + (float)speed[level], dur = (float)dur[level] }];
        return true;
    }
}

sealed class CharmBuffTimeWarper : CharmBuffPermanent
{
    static readonly CharmValue speed = Percent(0.26, 0.03, 0.03);
    public static readonly CharmDataBase data = new(CharmIds.TimeWarper, "TIME_WARPER", null, null, () => new CharmBuffTimeWarper(),
        speed) { numPacksRequired = 90 };

    /// <summary>
    /// A speed of 0.26 gives a factor of 1.26. It shares this total with the curse that slows time,
    /// and their factors multiply.
    /// </summary>
    protected override void OnUpdate(float dt) => world.buffTotalEffect.timeUpdateFactor *= 1 + (float)speed[level];
}

/// <summary>Whoever it strikes drops more gold.</summary>
sealed class CharmBuffLucrativeLightning : CharmBuff
{
    const float EVERY = 0.5f;
    static readonly CharmValue damage = Percent(0.4, 0.1), gold = Percent(0.3, 0, 0.1), dur = Seconds(4);
    public static readonly CharmDataBase data = new(CharmIds.LucrativeLightning, "LUCRATIVE_LIGHTNING", "HERO_ATTACKS", Count(40),
        () => new CharmBuffLucrativeLightning(), damage, gold, dur);

    float timer;

    public override void SetLevel(int level)
    {
        base.SetLevel(level);
        // Set after the base call so that this length stands, whatever the base does with
        // durActive. It changes with the level.
        durActive = (float)dur[level];
    }

    public override void OnWeaponUsed(Hero by) => AddProgress(pic);

    protected override bool TryActivating()
    {
        // Starts the timer full, so the first bolt strikes in the first active update and not half
        // a second later.
        timer = EVERY;
        return true;
    }

    public override void Update(float dt)
    {
        base.Update(dt);
        // The timer comes last in the condition, so it advances only while the charm is active and
        // within its time.
        if (state != EnchantmentBuffState.ACTIVE || stateTime >= durActive || (timer += dt) <= EVERY) return;
        // Reset before the search for an enemy, so a bolt without a target is skipped and the next
        // one waits a full interval. The overshoot is dropped, unlike with the books.
        timer = 0;
        if (world.GetRandomAliveEnemy() is not { } enemy) return;
        world.DamageMain(null, enemy, MakeDamage(damage[level]));
        world.visualEffects.Add(new VisualEffect(VisualEffect.Type.TOTEM_THUNDERBOLT, 0.5f) { pos = enemy.pos });
        // Has no end of its own and is stackable, so an enemy struck again can gain a further
        // share of gold.
        enemy.AddBuff(new BuffDataDropGold { id = BuffIds.Gold1, isStackable = true, isPermenant = true, dropGoldFactorAdd = gold[level],
            dur = float.MaxValue });
        Play(new SoundOfSet("thunderbolts", 0, 1));
    }
}
