/*
 * Pins what happens inside one World.Update and in which order, and then the features that depend
 * on it: time factors, automatic buying, delayed damage, the choice of targets, ornaments, idle
 * gold and the dragon. Small buffs, events and drops defined here write to a log or strike back,
 * so the order of calls becomes visible. Most tests use the arena field, which is new for each
 * test case; the dragon test needs a host that can show videos and builds its own Simulator.
 */
using System.Numerics;

namespace Vandrel.Simulation.Tests;

public sealed class StepTests
{
    readonly Arena arena = new();
    World world => arena.world;

    sealed class Witness(List<string> log, string who) : BuffData
    {
        public override void ApplyWorldEffect(BuffTotalWorldEffect totalEffect, Buff buff) => log.Add($"{who}: totals");
        public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => log.Add($"{who}: stats");
        public override void OnHealthLost(Buff buff, double ratio) => log.Add($"{who}: is hit");
    }

    sealed class Act(List<string> log, string who) : BuffEvent
    {
        public override void Apply(Unit by, World world) => log.Add($"{who}: acts");
    }

    sealed class Parcel(List<string> log, GameRandom chance) : Drop
    {
        /// <summary>
        /// Supplies the random source from the constructor, as this drop is created without a
        /// world.
        /// </summary>
        protected override GameRandom random => chance;
        public override void Apply(World world) => log.Add("drop: is paid");
    }

    [Fact]
    public void A_step_runs_in_its_order()
    {
        List<string> log = [];
        var enemy = arena.Meet(EnemyFactory.CreateRegularBandit());
        (string, Unit)[] units = [("hero", arena.Hire(HeroIds.HORATIO)), ("ring", arena.Wear<TotemFire>(new TotemDataBaseFire())), ("enemy", enemy)];
        // The units are listed as hero, ring, enemy, which differs from the expected order, so the
        // log reflects the world's order and not the one in which buffs were added.
        foreach (var (who, unit) in units) unit.AddBuff(new Witness(log, who) { dur = 9, events = [new Act(log, who)] });
        world.AddProjectile(new Projectile(null, Projectile.Type.METEOR, Projectile.TargetType.NONE, null, 0.1f,
            new ProjectilePathLinear()) { onHit = _ => log.Add("projectile: lands") });
        var drop = new Parcel(log, world.random);
        drop.InitVel(0, Vector3.Zero, 0, Vector3.Zero);
        drop.CollectManually();
        world.drops.Add(drop);
        // Due after 0.1 s, like the projectile above; the single step of 0.5 s makes everything
        // fall into the same update.
        world.DamageFuture(null, enemy, new Damage(1), 0.1f);

        world.Update(0.5f, null);

        // World totals of all units come before any stats, so stats can rely on complete totals.
        // Events, projectiles, drops and finally the queued damage follow.
        Assert.Equal(
        [
            "ring: totals", "hero: totals", "enemy: totals", "ring: stats", "hero: stats", "enemy: stats",
            "enemy: acts", "ring: acts", "hero: acts", "projectile: lands", "drop: is paid", "enemy: is hit",
        ], log);
    }

    sealed class Slowness : BuffData
    {
        public override void ApplyWorldEffect(BuffTotalWorldEffect totalEffect, Buff buff) => totalEffect.timeUpdateFactor = 0.5f;
    }

    [Fact]
    public void Time_follows_the_warp_and_the_totals_of_the_step_before()
    {
        arena.Hire(HeroIds.HORATIO).AddBuff(new Slowness { dur = 9 });
        world.StartTimeWarp(1, 2.5f);
        var start = world.timeSinceStartup;
        world.Update(0.1f, null);
        // Only the warp counts in the first step: 0.1 * 2.5 = 0.25. The slowness enters the totals
        // during that step and works from the next one: 0.25 + 0.1 * 2.5 * 0.5 = 0.375.
        Assert.Equal(0.25f, world.timeSinceStartup - start, 1e-5f);
        world.Update(0.1f, null);
        Assert.Equal(0.375f, world.timeSinceStartup - start, 1e-5f);
        // The warp runs down by the plain step time, 2 * 0.1 s, and not by the warped time.
        Assert.Equal(0.8f, world.timeWarpTimeLeft, 1e-5f);
    }

    [Fact]
    public void The_lazy_finger_buys_what_is_cheap_and_keeps_the_rest()
    {
        var hero = arena.Hire(HeroIds.HORATIO);
        var ring = arena.Wear<TotemFire>(new TotemDataBaseFire());
        world.universalBonus.autoUpgradeMaxCost = 100;
        // Far more gold than needed, so it is the price limit of 100 that stops the buying.
        world.gold.Increment(1e6);
        for (var i = 0; i < 100; i++) world.Update(0.1f, null);
        // Up to 66 gold, and the last step of the level costs 524.
        Assert.Equal((5, 5), (hero.xp, ring.xp));
    }

    /// <summary>
    /// Exact, pure and not reduced, so the health lost equals the number of blows.
    /// </summary>
    static Damage OnePoint() => new(1) { isExact = true, isPure = true, ignoreReduction = true };

    static int Lost(UnitHealthy unit) => (int)Math.Round(unit.GetHealthMax() - unit.GetHealth());

    /// <summary>Answers each blow at once, some times, and queues another answer for later.</summary>
    sealed class Thorns(int answers) : BuffData
    {
        int left = answers;

        public override void OnTakenDamage(Buff buff, Unit attacker, Damage damage)
        {
            // The counter goes down before the answer is struck, which ends the exchange when both
            // sides wear thorns.
            if (left-- <= 0) return;
            buff.world.DamageMain(buff.by, (UnitHealthy)attacker, OnePoint());
            // Queued without an attacker and with no delay; it still lands only in the next step.
            buff.world.DamageFuture(null, (UnitHealthy)attacker, OnePoint(), 0);
        }
    }

    [Fact]
    public void Blows_answer_blows_and_what_they_queue_lands_a_step_later()
    {
        var (hero, enemy) = (arena.Hire(HeroIds.HORATIO), arena.Meet(EnemyFactory.CreateRegularBandit(), 50));
        hero.AddBuff(new Thorns(2) { dur = 9 });
        enemy.AddBuff(new Thorns(3) { dur = 9 });
        foreach (var time in new[] { 0.1f, 0.5f, 0.1f }) world.DamageFuture(hero, enemy, OnePoint(), time);

        world.Update(0.2f, null);
        // The first blow starts a chain in which the enemy answers three times and the hero twice:
        // hero 3, enemy 1 + 2 = 3. The second blow finds no answers left and makes it 4.
        Assert.Equal((3, 4), (Lost(hero), Lost(enemy)));
        world.Update(0.01f, null);
        // The queued answers land, three on the hero and two on the enemy. The blow set for 0.5 s
        // follows in the last step, at 0.51 s.
        Assert.Equal((6, 6), (Lost(hero), Lost(enemy)));
        world.Update(0.3f, null);
        Assert.Equal((6, 7), (Lost(hero), Lost(enemy)));
    }

    [Fact]
    public void Enemies_prefer_who_taunts()
    {
        Hero[] team = [arena.Hire(HeroIds.HORATIO), arena.Hire(HeroIds.THOUR), arena.Hire("IDA")];
        team[2].buffTotalEffect.tauntAdd = 2;
        // The taunt raises her weight from 1 to 3 against 1 and 1 for the others: 3/5 of 10000 is
        // 6000, with 200 either way for chance.
        Assert.InRange(Enumerable.Range(0, 10000).Count(_ => world.GetHeroToAttack() == team[2]), 5800, 6200);
        team[2].SetHealthRatio(0);
        Assert.DoesNotContain(team[2], Enumerable.Range(0, 1000).Select(_ => world.GetHeroToAttack()));

        // With a taunt of a million the chance of another target is negligible, and
        // invulnerability keeps this hero alive through the 30 s of attacks.
        foreach (var buff in (BuffData[])[new BuffDataTaunt { dur = 99, tauntAdd = 1e6f }, new BuffDataInvulnerability { dur = 99 }]) team[1].AddBuff(buff);
        var enemy = arena.Meet(EnemyFactory.CreateRegularBandit(), 50);
        HashSet<UnitHealthy?> targets = [];
        for (var i = 0; i < 300; i++)
        {
            world.Update(0.1f, null);
            if (enemy.state == Enemy.State.ATTACK) targets.Add(enemy.attackTarget);
        }
        Assert.Equal([team[1]], targets);
    }

    [Fact]
    public void Ornaments_fall_on_taps_and_only_on_who_is_not_doomed_yet()
    {
        arena.Hire(HeroIds.HORATIO);
        var (weak, strong) = (arena.Meet(EnemyFactory.CreateRegularBandit()), arena.Meet(EnemyFactory.CreateRegularBandit(), 50));
        // Nearly dead, so a single ornament already on its way is enough to doom it.
        weak.SetHealthRatio(0.01);
        world.GetBoost<MerchantItemOrnamentDrop>()!.Prolong(600);
        for (var i = 0; i < 15; i++) world.Update(0.1f, null);
        // For 1.5 s the boost is running, but without a tap nothing falls.
        Assert.Empty(world.projectiles);

        var taps = new Taps();
        taps.AddNewSimPos(Vector3.Zero);
        world.Update(0.1f, taps);
        Assert.Equal(10, world.projectiles.Count);
        // Once one ornament is bound for the weak enemy, the rest of the ten must choose the
        // other.
        Assert.InRange(world.projectiles.Count(ornament => ornament.target == weak), 0, 1);
        for (var i = 0; i < 20; i++) world.Update(0.1f, null);
        Assert.Empty(world.projectiles);
        Assert.True(strong.healthRatio < 1);
    }

    /// <summary>A ring that taps by itself is no rest.</summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(60, false)]
    public void Gold_for_idling_comes_only_while_nobody_taps(float autoTap, bool isIdle)
    {
        (world.universalBonus.goldIdleFactor, world.universalBonus.idleBonusAfter) = (2, 1);
        if (autoTap > 0) world.StartAutoTap(autoTap);
        // Waits 1.5 s, beyond the 1 s after which idling counts. Automatic taps lasting 60 s cover
        // that whole time and keep the factor at 1.
        for (var i = 0; i < 15; i++) world.Update(0.1f, null);
        Assert.Equal((isIdle, isIdle ? 2 : 1), (world.IsIdleGainActive(), world.buffTotalEffect.goldBoostFactor));
    }

    [Fact]
    public void A_caught_dragon_waits_for_an_answer_and_the_ring_never_feels_the_tap()
    {
        var sim = new Simulator(new VideoHost(), new Profile());
        sim.InitZero();
        sim.tutorial.Done();
        var (world, taps) = (sim.activeWorld, new Taps());
        world.maxStageReached = 5;
        // Far enough ahead for the dragon to appear in the next step.
        world.adDragonTimeCounter = 1000;
        world.Update(0.1f, null);
        Assert.Equal(World.AdDragonState.IDLE, world.adDragonState);

        taps.AddNewSimPos(world.adDragonPos);
        world.Update(0.1f, taps);
        Assert.Equal((World.AdDragonState.WAIT_UI, true), (world.adDragonState, world.showAdOffer));
        Assert.True(world.adRewardAmount > 0);
        // The tap that caught the dragon is used up, so the ring has produced no lightning from
        // it.
        Assert.Empty(world.visualLinedEffects);
        world.Update(0.1f, null);
        Assert.Equal(World.AdDragonState.WAIT_UI, world.adDragonState);
        // Accepting closes the offer, but the dragon keeps waiting until the video reports its
        // end. As the video was not watched through, the dragon then escapes.
        sim.Update(0, null, [new UiCommandAdWatch()]);
        world.Update(0.1f, null);
        Assert.Equal((World.AdDragonState.WAIT_UI, false), (world.adDragonState, world.showAdOffer));
        sim.EndVideo(isWatched: false);
        world.Update(0.1f, null);
        Assert.Equal(World.AdDragonState.ESCAPE, world.adDragonState);
    }

    sealed class VideoHost : IHost
    {
        public DateTime? trustedNow => null;
        public DateTime deviceNow => new(2026, 3, 1);
        public float frameTime => 0;
        public TitleData titleData { get; } = new() { adDragonProbWeightDirect = 0 };
        public UiState uiState => UiState.NONE;
        /// <summary>
        /// Has to be true for the offer of a video to be possible at all.
        /// </summary>
        public bool isVideoAvailable => true;
        public Vector3 GetFlyTarget(Drop drop) => default;
    }
}
