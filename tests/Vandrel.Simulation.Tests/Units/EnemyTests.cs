/*
 * Takes each kind of enemy through a whole life and checks the numbers and sizes it is built with.
 * The fight test updates the enemies by hand in an Arena, while the hero only serves as a target
 * and as the named striker.
 */
namespace Vandrel.Simulation.Tests;

public sealed class EnemyTests
{
    /// <summary>
    /// Counts the factory's public builders by reflection, so a new one that is left out of the
    /// list fails here.
    /// </summary>
    [Fact]
    public void Rifts_know_every_kind() => Assert.Equal(
        typeof(EnemyFactory).GetMethods().Count(method => method.ReturnType == typeof(EnemyDataBase) && method.GetParameters().Length == 0),
        EnemyFactory.all.Count);

    /// <summary>Each comes, fights, falls and leaves its gold.</summary>
    [Fact]
    public void Every_kind_lives_through_a_whole_fight() => Assert.All(EnemyFactory.all, build =>
    {
        var arena = new Arena();
        var hero = arena.Hire(HeroIds.THOUR);
        var enemy = arena.Meet(build());
        var enemies = arena.world.activeChallenge.enemies;
        var struck = false;
        for (var time = 0f; time < 30; time += Arena.STEP)
        {
            // Goes by index because a boss can add minions during its own update, which would
            // break a foreach.
            for (var i = 0; i < enemies.Count; i++)
            {
                enemies[i].UpdateStats(Arena.STEP);
                enemies[i].Update(Arena.STEP, 0);
            }
            // Notes any frame in which an attack on the field is nearly complete; chests are
            // excused below.
            struck |= enemy.IsOutOfDeathlessZone() && enemy.state == Enemy.State.ATTACK && enemy.GetAttackTimeRatio() > 0.9f;
        }
        Assert.True(struck || enemy.IsChest(), enemy.GetName());
        // The snake counts with its four minions.
        Assert.Equal(enemy.GetName() == "BOSS WISE SNAKE" ? 5 : 1, enemies.Count);

        if (enemy.GetName() == "BOSS WISE SNAKE")
        {
            Assert.True(enemy.IsInvulnerable());
            foreach (var minion in enemies.Skip(1)) minion.TakeDamage(new Damage(1e9) { isPure = true }, hero, 0);
        }
        // Pure damage goes through invulnerability, so the blow lands in whatever phase the enemy
        // is.
        enemy.TakeDamage(new Damage(1e9) { isPure = true }, hero, 0);
        // Gives the death time to play out. Nothing here takes the enemy off the list, so only its
        // own flag is checked.
        for (var time = 0f; time < 7; time += Arena.STEP) enemy.Update(Arena.STEP, 0);
        Assert.True(enemy.IsToBeRemoved(), enemy.GetName());
        Assert.NotEmpty(arena.world.drops);
    });

    [Theory]
    [InlineData(0, false, 7, 1.6, 3)]
    [InlineData(20, false, 287.593, 65.7355, 32.746)]
    [InlineData(20, true, 1299.41, 103.953, 60.3197)]
    public void Power_makes_enemies_stronger_and_richer(double power, bool isRift, double health, double damage, double gold)
    {
        var data = new EnemyData(EnemyFactory.CreateRegularBandit(), power, isRift);
        // The tolerance grows with the value, since the expected numbers are rounded to about six
        // digits: for 7 it is 0.00007.
        Assert.Equal(health, data.healthMax, health * 1e-5);
        Assert.Equal(damage, data.damage, damage * 1e-5);
        Assert.Equal(gold, data.goldToDrop, gold * 1e-5);
    }

    [Theory]
    [InlineData("BOSS MANGOLIES", true, EnemyDataBase.Type.REGULAR, 0.6f)]
    [InlineData("BOSS MANGOLIES", false, EnemyDataBase.Type.EPIC, 1)]
    [InlineData("BOSS ELF", false, EnemyDataBase.Type.REGULAR, 0.75f)]
    [InlineData("BOSS WISE SNAKE", true, EnemyDataBase.Type.REGULAR, 1)]
    public void Bosses_are_smaller_among_others(string name, bool isRift, EnemyDataBase.Type type, float scale)
    {
        // The same boss can differ by place: MANGOLIES is regular at 0.6 in a rift, but epic at
        // full size outside.
        var enemy = EnemyFactory.CreateEnemy(name, isRift);
        Assert.Equal((type, scale), (enemy.type, enemy.scale));
    }
}
