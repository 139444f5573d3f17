using System.Runtime.InteropServices;

namespace Vandrel.Simulation.Tests;

/// <summary>
/// What shall only change the code must not change a run. Who means to change the rules writes down the new results, which the failing test prints.
/// </summary>
public sealed class SameRunTests
{
    const int STAGES = 100, STAGES_PER_VISIT = 3;

    /// <summary>Every hero fights in one of the runs.</summary>
    [Theory]
    [InlineData(0, "1103 156347203.5415921 HORATIO 30 0 1 THOUR 30 0 1 IDA 30 0 1 KIND_LENNY 30 0 1 SAM 30 0 1 4 1641 17103088119.583029 245484380344.9038 670956496")]
    [InlineData(1, "1101 105772966.69137876 BOMBERMAN 30 0 1 SHEELA 30 0 1 DEREK 30 0 1 BLIND_ARCHER 30 0 1 JIM 30 0 1 4 1535 16764917630.592733 165074487665.9223 1240873055")]
    [InlineData(2, "1098 77624956.74224684 TAM 30 0 0 GOBLIN 30 0 0 BABU 30 0 0 WARLOCK 30 0 0.01 DRUID 30 0 0 4 1382 13174229339.77709 34255187214.522675 300107451")]
    public void A_seed_gives_the_run_that_it_always_gave(int team, string result)
    {
        Assert.SkipUnless(OperatingSystem.IsLinux() && RuntimeInformation.ProcessArchitecture == Architecture.X64,
            "Other systems round the last digit of a power differently.");
        var game = TestGame.New(seed: team + 1);
        var (sim, world) = (game.sim, game.world);
        sim.UnlockAllHeroes();
        foreach (var hero in sim.allHeroes.Skip(team * 5).Take(5))
        {
            world.gold.Increment(1e9);
            Assert.True(sim.TryBuyNewHero(hero.id));
        }
        var (damage, looted) = (0.0, 0.0);
        for (var stage = 1; stage <= STAGES; stage += STAGES_PER_VISIT)
        {
            game.adventure.LoadTotWave(stage * 11 - 3);
            foreach (var hero in world.heroes) hero.SetLevel(5 + stage / 4, 0);
            for (var i = 0; i < 10; i++)
            {
                game.Play(1);
                looted += world.gold.amount;
                damage += game.adventure.enemies.Sum(enemy => (1 - enemy.healthRatio) * enemy.GetHealthMax());
            }
        }
        var now = FormattableString.Invariant(
            $"{game.GetResult()} {sim.profile.stats.enemiesKilled} {looted:R} {damage:R} {sim.random.GetRandomInt(0, int.MaxValue)}");
        Assert.True(result == now, now);
    }
}
