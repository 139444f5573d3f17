/*
 * Pins down the random streams that saves depend on, and the borders of the draws made from them.
 * Seeds are set by hand, so that a test knows the next number or can force a rare one. The integer
 * that a stream returns is also its next seed.
 */
namespace Vandrel.Simulation.Tests;

public class GameRandomTests
{
    // Saves continue these streams, so every number counts. Further steps overflow on purpose.
    [Theory]
    [InlineData(RandType.Artifact, new[] { 1015568748, 1586005467, -2129264258 })]
    [InlineData(RandType.Lootpack, new[] { 22695478, -2138921681, -1427733316 })]
    [InlineData(RandType.Trinket, new[] { 1103527590, -1770082073, 662824084 })]
    [InlineData(RandType.CharmPack, new[] { 134775814, -596792289, 870078620 })]
    [InlineData(RandType.NewCurses, new[] { 48271, -1964877855, -856141137 })]
    public void Streams_never_change(RandType stream, int[] expected)
    {
        var random = new GameRandom(5);
        random.SetSeed(stream, 1);
        Assert.Equal(expected, expected.Select(_ => random.vnd.GetInt(stream)));
        // The last number is the whole state, so saving it is enough to continue the stream.
        Assert.Equal(expected[^1], random.GetSeed(stream));
    }

    [Fact]
    public void A_stream_is_never_without_a_seed()
    {
        var random = new GameRandom(1) { seedTrinket = 0 };
        Assert.NotEqual(0, random.seedTrinket);
        // Two reads must agree, so a replaced zero has to be kept and not drawn anew.
        Assert.Equal(random.seedTrinket, random.seedTrinket);
        Assert.Throws<NotImplementedException>(() => random.vnd.GetInt(RandType.NoSeed));
    }

    [Fact]
    public void Draws_stay_in_range()
    {
        var random = new GameRandom(1) { seedArtifact = 1 };
        // The first number after seed 1 is 1015568748, about 0.47 of int.MaxValue, which gives 4
        // of 10.
        Assert.Equal(4, random.GetRandomInt(0, 10, RandType.Artifact));
        for (var i = 0; i < 20000; i++)
            foreach (var source in Enum.GetValues<RandType>())
            {
                Assert.InRange(random.GetRandomInt(-3, 4, source), -3, 3);
                Assert.InRange(random.GetRandomFloat(2, 5, source), 2f, 5f);
            }
        // An empty range gives its start.
        Assert.Equal(7, random.GetRandomInt(7, 7));
    }

    [Fact]
    public void The_highest_fraction_stays_below_the_end()
    {
        // One step leads from this seed to a number whose fraction is exactly 1.
        var random = new GameRandom(1);
        var inverse = 1;
        // Finds the inverse of a1 modulo 2^32. Each round doubles the correct low bits, from 1 to
        // 32 in five rounds.
        for (var i = 0; i < 5; i++) inverse = unchecked(inverse * (2 - GameRandom.VndRandom.a1 * inverse));
        // Solves a1 * seed + c1 = int.MaxValue - 1 for the seed. As a float that number rounds up
        // to the same value as int.MaxValue.
        random.seedLootpack = unchecked((int.MaxValue - 1 - GameRandom.VndRandom.c1) * inverse);
        Assert.Equal(9, random.GetRandomInt(0, 10, RandType.Lootpack));
    }

    [Fact]
    public void Roulette_always_finds_a_weight()
    {
        var random = new GameRandom(1);
        Assert.All(random.GetRouletteOutcome([0, 0, 5], 100), outcome => Assert.Equal(2, outcome));
        Assert.All(random.GetRouletteOutcome([0, 0], 100), outcome => Assert.InRange(outcome, 0, 1));
        Assert.Equal(0, random.GetRouletteOutcome([]));
        // Index 1 has three quarters of the weight, so the sum should be near 7500.
        Assert.InRange(random.GetRouletteOutcome([1, 3], 10000).Sum(), 7300, 7700);
    }
}
