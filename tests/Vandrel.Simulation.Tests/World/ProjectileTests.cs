/*
 * Checks when projectiles strike, whom they strike and along which path they fly. Enemies are
 * pinned to places on the X axis with Stand, and Throw builds a projectile that takes a tenth of
 * its target's maximum health, so Hits can read the number of strikes from the health that is
 * missing. World.Update moves everything; the path test alone works without it and asks the paths
 * for positions directly. The arena field is new for each test case, since xUnit creates the class
 * again.
 */
using System.Numerics;

namespace Vandrel.Simulation.Tests;

public sealed class ProjectileTests
{
    readonly Arena arena = new();
    World world => arena.world;

    Enemy Stand(float x)
    {
        var enemy = arena.Meet(EnemyFactory.CreateRegularBandit(), 50);
        // The spawn points are set along with the position, so that walking in from the spawn
        // cannot move the enemy off its place.
        enemy.pos = enemy.posSpawnStart = enemy.posSpawnEnd = new Vector3(x, 0, 0);
        return enemy;
    }

    static Projectile Throw(UnitHealthy target, float durFly) =>
        new(null, Projectile.Type.METEOR, Projectile.TargetType.SINGLE_ENEMY, target, durFly,
            new ProjectilePathLinear()) { damage = new Damage(0.1 * target.GetHealthMax()) { isExact = true } };

    /// <summary>
    /// Rounding absorbs floating-point error: a health ratio of 0.8 gives about 2 and counts as two
    /// hits.
    /// </summary>
    static int Hits(Enemy enemy) => (int)Math.Round((1 - enemy.healthRatio) / 0.1);

    /// <summary>Two sets of looks: as many as there are outfits, and the same number again for each fourth bolt.</summary>
    [Fact]
    public void Each_fourth_bolt_of_the_warlock_looks_different()
    {
        var hero = arena.Hire(HeroIds.WARLOCK, 30);
        var enemy = Stand(0.5f);
        world.activeChallenge.state = Challenge.State.ACTION;
        List<Projectile> bolts = [];
        // The limit of 3000 steps, 30 s of game time, makes the test fail instead of hang if too
        // few bolts come.
        for (var step = 0; step < 3000 && bolts.Count < 8; step++)
        {
            // Both are healed before each step so that neither dies before eight bolts have flown.
            hero.SetHealthRatio(1);
            enemy.SetHealthRatio(1);
            world.Update(0.01f, null);
            // Bolts leave the world when they are done, so each is noted in the step in which it
            // first appears.
            bolts.AddRange(world.projectiles.Where(p => p.type == Projectile.Type.WARLOCK_ATTACK && !bolts.Contains(p)));
        }
        var own = hero.GetEquippedSkinIndex();
        var odd = own + world.currentSim.GetNumHeroSkins(HeroIds.WARLOCK);
        // The third and the seventh bolt differ, four apart. Their look is the equipped index
        // moved up by the number of outfits: with index 0 and 5 outfits it would be 5.
        Assert.Equal([own, own, odd, own, own, own, odd, own], bolts.Select(static bolt => bolt.visualVariation));
    }

    [Fact]
    public void It_strikes_once_at_its_moment_and_throws_what_flies_on_later()
    {
        var (target, near, far) = (Stand(0.3f), Stand(0.5f), Stand(0.9f));
        var next = Throw(target, 1);
        var first = Throw(target, 0.4f);
        // Strikes halfway through its flight of 0.4 s, at 0.2 s. The area of 0.4 around the target
        // at 0.3 takes in the neighbour at 0.5 but not the enemy at 0.9.
        first.damageMomentTimeRatio = 0.5f;
        (first.damageArea, first.damageAreaR) = (first.damage, 0.4f);
        var throws = 0;
        // Once for the target and once for the neighbour.
        first.onHit = hit =>
        {
            Assert.Same(target, hit);
            if (throws++ == 0) world.AddProjectile(next);
        };
        world.AddProjectile(Throw(target, 0.25f));
        world.AddProjectile(first);

        world.Update(0.15f, null);
        Assert.Equal((0, 2), (Hits(target), world.projectiles.Count));
        world.Update(0.1f, null);
        // At 0.25 s the plain projectile has landed and the first one has struck: two hits on the
        // target, one on the neighbour. The area damage does not hit the target a second time.
        Assert.Equal((2, 1, 0), (Hits(target), Hits(near), Hits(far)));
        Assert.Equal([first, next], world.projectiles.OrderBy(p => p.durFly));
        // A projectile added from onHit takes no part in the running step, so its time on air is
        // still 0.
        Assert.Equal((0, 2), (next.timeOnAir, throws));
        world.Update(0.2f, null);
        Assert.Equal([next], world.projectiles);
        // The first one has finished its flight without striking again.
        Assert.Equal((2, 0.2f), (Hits(target), next.timeOnAir));
    }

    [Theory]
    [InlineData(false, 0, 1)]
    [InlineData(true, 1, 0)]
    public void Whoever_steps_into_its_way_is_hit_unless_it_is_locked(bool isLocked, int onTarget, int onOther)
    {
        var (target, other) = (Stand(0.3f), Stand(0.9f));
        var projectile = Throw(target, 0.1f);
        projectile.targetLocked = isLocked;
        world.AddProjectile(projectile);
        (target.posSpawnStart, target.posSpawnEnd, other.posSpawnStart, other.posSpawnEnd) = (other.pos, other.pos, target.pos, target.pos);
        // The two enemies have just traded places through their spawn points. A locked projectile
        // follows its target to 0.9; an unlocked one hits whoever now stands at 0.3.
        world.Update(0.1f, null);
        Assert.Equal((onTarget, onOther), (Hits(target), Hits(other)));
    }

    [Fact]
    public void Paths_rise_and_bounce_and_end_at_their_target()
    {
        ProjectilePath[] paths =
        [
            new ProjectilePathLinear(), new ProjectilePathBomb { heightAddMax = 1 }, new ProjectilePathMortar { heightAddMax = 1 },
            new ProjectilePathJumpy { heightAddMax = 1, jumpCount = 3, dontJumpFirst = true }, new ProjectilePathLinearWave(),
            new ProjectilePathFromAbove { speedVertical = 2 }, new ProjectilePathDemonicSwarm { heightAddMax = 0.5f }, new ProjectilePathWiggly(),
            new ProjectilePathReverser(new ProjectilePathLinear()),
        ];
        var end = new Vector3(1, 0, 0);
        foreach (var path in paths)
        {
            path.Init(Vector3.Zero, end, new GameRandom(1));
            // Uses a copy, so GetCopy must carry over what Init set. The reverser runs backwards
            // and is therefore at the end at time 0.
            var reached = path.GetCopy().GetPos(path is ProjectilePathReverser ? 0 : 1);
            Assert.True(Vector3.Distance(end, reached) < 1e-5f, $"{path.GetType().Name} ends at {reached}");
        }
        Assert.Equal([0, 1, 0], new[] { 0, 0.5f, 1 }.Select(t => paths[1].GetPos(t).Y));
        // Samples the middle of each of three jumps. The first stays flat because of
        // dontJumpFirst, the second rises to 1/2 and the third to 1/3 of the height.
        Assert.Equal([0, 0.5, 0.333], new[] { 1 / 6f, 0.5f, 5 / 6f }.Select(t => Math.Round(paths[3].GetPos(t).Y, 3)));
    }
}
