/*
 * Follows dropped currency from its fall to the player's account: by a tap, by waiting, by closing
 * the game, by leaving a timed mode and by a prestige. The tests share one world field, but xUnit
 * creates the class anew for each test case, so drops and balances start fresh. Gold goes to the
 * world's own balance, while gems, trinket boxes and scraps are counted elsewhere, which decides
 * what a new run wipes out.
 */
using System.Numerics;

namespace Vandrel.Simulation.Tests;

public sealed class DropTests
{
    readonly World world = new Arena().world;

    /// <summary>Lies on the ground.</summary>
    DropCurrency Lay(CurrencyType type, double amount)
    {
        var drop = new DropCurrency(type, amount, world, false);
        drop.InitReach(Drop.EaseType.LINEAR, 0, Vector3.Zero, Vector3.Zero, new Vector3(0, 1, 0), 0.001f, 1);
        world.drops.Add(drop);
        world.Update(0.01f, null);
        world.Update(0.01f, null);
        // Asserted here so that callers start from a drop that has landed; one still in the air
        // would blur what a tap or a wait does.
        Assert.Equal(Drop.State.GROUND, drop.state);
        return drop;
    }

    [Theory]
    [InlineData(0.17f, true, Drop.State.FLY_TO_INV)]
    [InlineData(0.17f, false, Drop.State.FLY_TO_INV)]
    [InlineData(0.19f, true, Drop.State.GROUND)]
    public void A_tap_nearby_collects(float distance, bool isNew, Drop.State expected)
    {
        var drop = Lay(CurrencyType.GOLD, 5);
        var taps = new Taps();
        (isNew ? taps.newSimPoses : taps.oldSimPoses).Add(new Vector3(0, distance, 0));
        // A fresh tap and an older one collect alike; the reach ends between 0.17 and 0.19.
        world.Update(0.01f, taps);
        Assert.Equal(expected, drop.state);
    }

    [Fact]
    public void What_nobody_taps_is_paid_once_after_its_way()
    {
        Lay(CurrencyType.GOLD, 5);
        Lay(CurrencyType.GEM, 7);
        // Just under 1.8 s both drops are still there and unpaid. One more second pays them, and
        // the exact amounts show that neither was paid twice.
        for (var time = 0f; time < 1.8f; time += 0.05f) world.Update(0.05f, null);
        Assert.Equal((0, 2), (world.gold.amount, world.drops.Count));
        for (var time = 0f; time < 1; time += 0.05f) world.Update(0.05f, null);
        Assert.Equal((5, 7, 0), (world.gold.amount, world.earnedCredit, world.drops.Count));
    }

    [Theory]
    [InlineData(0.5, 0)]
    [InlineData(29.9, 29)]
    [InlineData(1e12, 30)]
    [InlineData(double.PositiveInfinity, 0)]
    [InlineData(double.NaN, 0)]
    public void Rains_have_few_drops_and_nothing_is_lost_when_the_game_closes(double amount, int count)
    {
        world.RainGold(amount);
        world.RainTrinketPacks(40);
        Assert.Equal(count + 40, world.drops.Count);
        world.CollectDropsImmidiately();
        // The number of drops is the amount rounded down, at most 30, but together they carry all
        // of it: 29 drops pay 29.9. Below 1, and for infinity or NaN, there is no drop and no
        // gold.
        Assert.Equal(count == 0 ? 0 : amount, world.gold.amount, 1e-3);
        Assert.Equal(40, world.earnedTrinketBoxes);
        Assert.Empty(world.drops);
    }

    /// <summary>There the battle stands still until somebody looks again.</summary>
    [Theory]
    [InlineData(GameMode.CRUSADE)]
    [InlineData(GameMode.RIFT)]
    public void What_still_falls_is_paid_when_the_player_leaves_a_run_against_the_clock(GameMode mode)
    {
        var sim = world.currentSim;
        sim.SwitchGameMode(mode);
        sim.activeWorld.RainScraps(50);
        sim.SwitchGameMode(GameMode.STANDARD);
        // An update of zero seconds gives the scraps no time to fly, so the payment must come from
        // leaving the mode.
        sim.Update(0, null);
        Assert.Equal(50, sim.scraps.amount);
    }

    [Fact]
    public void What_was_bought_outlives_the_run()
    {
        world.RainCredits(30);
        world.RainGold(50);
        world.ResetPrestige();
        // The prestige pays out the credits that were still falling and keeps them, while the gold
        // is gone with the run.
        Assert.Equal((30, 0), (world.earnedCredit, world.gold.amount));
        Assert.Empty(world.drops);
    }
}
