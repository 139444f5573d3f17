/*
 * Plays whole games through TestGame and checks what must hold at their end: progress within a
 * time limit, equal results for equal seeds, finite gold and valid health after odd time steps,
 * and hiring that needs gold and works once per hero.
 */
namespace Vandrel.Simulation.Tests;

public sealed class AdventureTests
{
    [Fact]
    public void A_busy_player_passes_stage_30()
    {
        var game = TestGame.New();
        // Plays ten minutes at a time, at most 18 rounds, and stops early once stage 31 is
        // reached, which means that stage 30 is passed.
        for (var minutes = 0; minutes < 180 && game.sim.worldStandard.maxStageReached < 31; minutes += 10) game.Play(600);
        Assert.True(game.sim.worldStandard.maxStageReached >= 31, game.GetResult());
    }

    [Fact]
    public void The_same_seed_gives_the_same_run_also_with_many_games_at_once()
    {
        var results = new string[10];
        Parallel.For(0, results.Length, i =>
        {
            var game = TestGame.New(seed: 7);
            game.Play(300);
            // Each game writes only to its own index, so the parallel runs need no lock.
            results[i] = game.GetResult();
        });
        Assert.Single(results.Distinct());
    }

    [Theory]
    [InlineData(0)]
    [InlineData(-1)]
    [InlineData(float.NaN)]
    [InlineData(float.PositiveInfinity)]
    [InlineData(1e30f)]
    public void A_broken_clock_breaks_nothing(float dt)
    {
        var game = TestGame.New();
        game.Play(20);
        for (var i = 0; i < 100; i++) game.sim.Update(dt, null, null);
        game.Play(20);
        Assert.True(double.IsFinite(game.world.gold.amount));
        Assert.All(game.world.heroes, hero => Assert.InRange(hero.healthRatio, 0, 1));
    }

    [Fact]
    public void Nobody_is_hired_twice_or_for_too_little_gold()
    {
        var game = TestGame.New();
        Assert.False(game.sim.TryBuyNewHero(HeroIds.HORATIO));
        game.world.gold.Increment(1e6);
        Assert.True(game.sim.TryBuyNewHero(HeroIds.HORATIO));
        var gold = game.world.gold.amount;
        Assert.False(game.sim.TryBuyNewHero(HeroIds.HORATIO));
        Assert.Equal(gold, game.world.gold.amount);
    }
}
