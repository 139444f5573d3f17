/*
 * Plays three seeded runs with five heroes each and compares a text of the outcome with the stored
 * one. TestGame supplies the seed, the player and most of the text; the test adds kills, two
 * running sums and a last random number. Any change in the order or number of random draws can
 * show up here.
 */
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
    [InlineData(0, "1110 788553604.3900211 HORATIO 30 0 1 THOUR 30 0 1 IDA 30 0 1 KIND_LENNY 30 0 1 SAM 30 0 1 4 1849 29462193024.997097 231000750255.94223 1191704707")]
    [InlineData(1, "1104 860156021.6979162 BOMBERMAN 30 0 1 SHEELA 30 0 1 DEREK 30 0 0.875 BLIND_ARCHER 30 0 1 JIM 30 0 1 4 1712 35435209805.482925 219959592971.26376 1994143053")]
    [InlineData(2, "1109 194934584.80469674 TAM 30 0 0.2383333436772336 GOBLIN 30 0 0 BABU 30 0 0 WARLOCK 30 0 1 DRUID 30 0 0 4 1534 19098892742.812695 163219559900.94965 809111356")]
    public void A_seed_gives_the_run_that_it_always_gave(int team, string result)
    {
        // The comparison is exact to the last digit, so it holds only where the stored lines were
        // made.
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
        // Stages 1, 4 and so on to 100 make 34 visits of ten seconds. Stage 1 loads wave 8 with
        // heroes at level 5, stage 100 loads wave 1097 at level 30.
        for (var stage = 1; stage <= STAGES; stage += STAGES_PER_VISIT)
        {
            game.adventure.LoadTotWave(stage * 11 - 3);
            foreach (var hero in world.heroes)
            {
                hero.SetLevel(5 + stage / 4, 0);
                // Enough to learn every skill by and by.
                hero.SetNumUnspentSkillPoints(10);
            }
            for (var i = 0; i < 10; i++)
            {
                game.Play(1);
                // Sums the gold held at each second, not the gold gained, so it marks the whole
                // course and not just the end.
                looted += world.gold.amount;
                damage += game.adventure.enemies.Sum(enemy => (1 - enemy.healthRatio) * enemy.GetHealthMax());
            }
        }
        // The closing random number differs if a run drew more or fewer numbers, even when the
        // rest agrees.
        var now = FormattableString.Invariant(
            $"{game.GetResult()} {sim.profile.stats.enemiesKilled} {looted:R} {damage:R} {sim.random.GetRandomInt(0, int.MaxValue)}");
        Assert.True(result == now, $"The run is another one. If the rules were meant to change, write this into its line:\n{now}");
    }
}
