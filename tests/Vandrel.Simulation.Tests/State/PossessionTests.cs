/*
 * Checks what a player holds through closing, caps, chests, evolving and time away. Most tests set
 * amounts by hand on the TestGame, run the simulator and compare what is left, paid or recorded.
 * xUnit builds the class anew for each case, so no case sees another's game. The candy test needs
 * a simulator of its own, because the cap comes in with the host's title data.
 */
namespace Vandrel.Simulation.Tests;

/// <summary>Nothing that the player has may get lost or come from nowhere.</summary>
public sealed class PossessionTests
{
    readonly TestGame game = TestGame.New();
    Simulator sim => game.sim;

    [Fact]
    public void Closing_the_game_keeps_what_was_earned()
    {
        (game.world.earnedTrinketBoxes, game.world.earnedCandyCapped, game.world.earnedCandy) = (2, 5, 7);
        // Closing must bank what still lies in the world: both kinds of candy land in one purse, 5
        // + 7 = 12, and the 40 scraps count without being picked up.
        game.world.RainScraps(40);
        sim.PrepareForCloseAndSave();
        Assert.Equal((2, 12, 40), (sim.trinkets.numTrinketPacks, sim.candies.amount, sim.scraps.amount));
    }

    [Theory]
    [InlineData(1000, 990, 25, 10)]
    [InlineData(500, 990, 25, 0)]
    [InlineData(0, 990, 25, 25)]
    public void Candies_have_a_cap_that_takes_none_away(double cap, double collected, double earned, double kept)
    {
        // With 990 collected, a cap of 1000 leaves room for 10 of the 25. A cap of 500 is already
        // passed, so the room stops at 0 instead of turning negative. A cap of 0 sets no limit.
        var host = new RestingHost(game.host.deviceNow, new TitleData { christmasCandyCapAmount = cap });
        var sim = new Simulator(host, new Profile());
        sim.InitZero();
        sim.Update(0, null);
        sim.feasts.candyAmountCollectedSinceLastDailyCapReset = collected;
        sim.worldStandard.earnedCandyCapped = earned;
        sim.Update(0, null);
        Assert.Equal((kept, collected + kept), (sim.candies.amount, sim.feasts.candyAmountCollectedSinceLastDailyCapReset));
        // After 90000 seconds two periods of 36000 are over and half of the third, so 18000 must
        // remain. A timer restarted by the late update would show a full period.
        host.deviceNow = host.deviceNow.AddSeconds(2.5 * 36000);
        sim.Update(0, null);
        Assert.Equal((0, 18000), (sim.feasts.candyAmountCollectedSinceLastDailyCapReset, sim.feasts.GetDailtyCapResetTimer().TotalSeconds));
    }

    [Theory]
    [InlineData(-1, 2, 2, 0)]
    [InlineData(1, 2, 2, 0)]
    [InlineData(3, 2, 3, 75)]
    public void Found_gear_is_new_or_better_or_scraps(int owned, int found, int level, double paid)
    {
        var data = sim.allGears[0];
        if (owned >= 0) sim.boughtGears.Add(new Gear(data, owned));
        // Excluding the other gears leaves one possible find, so chance plays no part. An owned
        // level of -1 means not owned.
        sim.chests.AddRandomGear(found, false, sim.allGears[1..], false, false);
        Assert.Equal((level, paid), (sim.GetBoughtGearFromData(data)!.level, sim.scraps.amount));
        Assert.Equal(new GearChange(data, owned, found, paid), sim.chests.lootDropGearChanges[^1]);
    }

    [Theory]
    [InlineData(2, 3, 200, 3)]
    [InlineData(2, 3, 199, 2)]
    [InlineData(3, 3, 1e6, 3)]
    [InlineData(6, 3, 1e6, 6)]
    [InlineData(2, 2, 1e6, 2)]
    public void Heroes_evolve_with_three_good_pieces_and_scraps(int evolveLevel, int pieces, double scraps, int expected)
    {
        var hero = sim.allHeroes[1];
        hero.evolveLevel = evolveLevel;
        int[] levels = [2, 2, 3];
        // Pieces of level 2 suffice at evolve level 2 but not at 3.
        for (var i = 0; i < pieces; i++) sim.boughtGears.Add(new Gear(sim.GetHeroGears(hero)[i], levels[i]));
        sim.scraps.Increment(scraps);
        sim.TryEvolveHero(hero.id);
        Assert.Equal(expected, hero.evolveLevel);
        Assert.Equal(expected > evolveLevel, sim.scraps.amount < scraps);
        // The level was set by hand without its skin, so a refused hero owns none here.
        Assert.Equal(expected > evolveLevel, sim.IsSkinBought(sim.GetHeroEvolveSkin(hero.id, expected)));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Time_away_pays_a_part_and_only_a_compass_finds_the_way(bool hasCompass)
    {
        game.Play(120);
        sim.hasCompass = hasCompass;
        var wave = game.adventure.totWave;
        sim.CalculateOffline(1800, out var gold, out var waves, TestContext.Current.CancellationToken);
        Assert.Equal(gold[GameMode.STANDARD], game.world.gold.amount * 0.25, 1e-6);
        // Without this, zero gold would pass the quarter check above.
        Assert.True(gold[GameMode.STANDARD] > 0);
        Assert.Throws<OperationCanceledException>(() => sim.RunOffline(3600, new CancellationToken(true)));
        Assert.Equal((hasCompass, hasCompass), (game.adventure.totWave > wave, waves.ContainsKey(GameMode.STANDARD)));
    }

    [Fact]
    public void Nobody_is_taught_again_what_they_have_done()
    {
        // Undoes the finished tutorial that TestGame starts with.
        sim.tutorial.Reset();
        sim.tutorial.CheckTutorialState();
        Assert.Equal(TutorialManager.First.WELCOME, sim.tutorial.first);
        game.adventure.LoadTotWave(12);
        sim.chests.TryOpenLootpack(sim.chests.lootpacks[0]);
        sim.scraps.Decrement(1);
        sim.tutorial.CheckTutorialState();
        Assert.Equal((TutorialManager.First.FIN, TutorialManager.ShopTab.GO_TO_GEARS, TutorialManager.GearScreen.FIN, TutorialManager.Prestige.BEFORE_BEGIN),
            (sim.tutorial.first, sim.tutorial.shopTab, sim.tutorial.gearScreen, sim.tutorial.prestige));
    }
}
