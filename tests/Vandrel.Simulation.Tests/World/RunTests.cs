/*
 * Plays whole runs through a TestGame: prestiges in the standard world and time challenges in
 * CRUSADE mode, lost and won. An ending goes through a celebration that rains over several steps;
 * WaitForCelebration steps the game until it is over and checks that heroes, ring, gold and drops
 * are gone. Only after that do the tests look at what the player received and which run comes
 * next. The last test checks the tables of level jumps alone.
 */
namespace Vandrel.Simulation.Tests;

/// <summary>How runs begin and end.</summary>
public sealed class RunTests
{
    readonly TestGame game = TestGame.New();
    Simulator sim => game.sim;

    void WaitForCelebration()
    {
        Assert.True(game.world.IsRaining());
        // Stops after 30 s, so a rain that does not end fails at the next assertion instead of
        // looping on.
        for (var seconds = 0; game.world.IsRaining() && seconds < 30; seconds++) game.Step(1);
        Assert.False(game.world.IsRaining());
        Assert.Empty(game.world.heroes);
        Assert.Equal((null, 0, 0), (game.world.totem, game.world.gold.amount, game.world.drops.Count));
        Assert.True(game.world.isTransitioning);
    }

    [Theory]
    [InlineData(880, false, 0)]
    [InlineData(881, false, 80)]
    [InlineData(1111, true, 268)]
    public void A_prestige_pays_for_stages_and_starts_over(int totWave, bool isMega, double mythstones)
    {
        game.Play(20);
        game.adventure.LoadTotWave(totWave);
        game.Step(0.1f);
        // Read before the prestige: the run goes back to stage 0, but the highest stage reached
        // must survive.
        var stage = game.world.maxStageReached;
        // Wave 880 is one short, so the prestige is refused and the test ends there; 881 is the
        // first that pays.
        Assert.Equal(mythstones > 0, game.world.TryPrestige(isMega));
        if (mythstones == 0) return;
        // A second call while the first is still being celebrated must not pay again.
        Assert.False(game.world.TryPrestige(isMega));
        WaitForCelebration();
        Assert.Equal(mythstones, sim.mythstones.amount, 1e-6);
        Assert.Equal((0, stage), (game.adventure.GetStageNumber(), game.world.maxStageReached));
    }

    [Theory]
    [InlineData(3, 150, 50)]
    [InlineData(3, 99, 99)]
    [InlineData(2, 150, 150)]
    public void Twice_the_mythstones_cost_gems_from_the_fourth_prestige_on(int prestiges, double gems, double left)
    {
        // Three prestiges done makes this the fourth, for which 100 gems are taken: 150 leaves 50,
        // while 99 is too little and stays untouched.
        sim.numPrestiges = prestiges;
        sim.credits.Increment(gems);
        game.adventure.LoadTotWave(1111);
        sim.TryPrestige(isMega: true);
        // Glory may rain only where gems were taken, that is where fewer are left than before.
        Assert.Equal((left < gems, left), (game.world.isRainingGlory, sim.credits.amount));
    }

    TimeChallenge StartTimeChallenge()
    {
        sim.SwitchGameMode(GameMode.CRUSADE);
        var challenge = (TimeChallenge)game.world.activeChallenge;
        // Gives the challenge just what it allows: a ring only if it has one, and no more heroes
        // than its maximum.
        sim.TrySetupChallenge(GameMode.CRUSADE, challenge.hasRing ? sim.allTotems[0] : null, [.. sim.allHeroes.Take(challenge.numHeroesMax)]);
        game.Step(0.1f);
        return challenge;
    }

    [Fact]
    public void A_lost_run_ends_with_a_duck_and_may_be_tried_again()
    {
        var challenge = StartTimeChallenge();
        // Puts the clock at its end, so the next step loses the run.
        challenge.timeCounter = challenge.dur;
        game.Step(0.1f);
        Assert.Equal((Challenge.State.LOST, 1), (challenge.state, game.world.sameTimeChallengeLoseCount));
        game.Step(0.1f, new UiCommandChallengeWinLose(false));
        WaitForCelebration();
        // The same challenge object is active again, back in SETUP.
        Assert.Equal((challenge, Challenge.State.SETUP), (game.world.activeChallenge, challenge.state));
    }

    [Fact]
    public void A_won_run_pays_and_opens_the_next_one()
    {
        var challenge = StartTimeChallenge();
        // Clears earlier requests to save, so the one checked below was raised during the fight.
        sim.ClearSaveRequests();
        while (challenge.state == Challenge.State.ACTION)
        {
            // Iterates over a copy, because killing and stepping may change the list of enemies.
            foreach (var enemy in challenge.enemies.ToList())
            {
                enemy.pos.X = 0;
                enemy.TakeDamage(new Damage(1e300) { isPure = true }, null, 0);
            }
            game.Step(0.1f);
        }
        Assert.Equal((Challenge.State.WON, 1), (challenge.state, sim.GetNumTimeChallengesComplete()));
        // Whoever lets the victory page wait may lose power meanwhile.
        Assert.True(game.world.shouldSave);
        game.Step(0.1f, new UiCommandChallengeWinLose(true));
        if (game.world.IsRaining()) WaitForCelebration();
        Assert.True(challenge.unlock!.isCollected);
        Assert.Same(game.world.allChallenges[1], game.world.activeChallenge);
    }

    [Fact]
    public void Later_levels_are_further_apart()
    {
        // The gaps between jumps are 11, 12, 12, 12 and 13 levels, so they widen slowly.
        Assert.Equal([0, 11, 23, 35, 47, 60], sim.worldStandard.heroLevelJumps.Take(6));
        // Pins the last entry for each world: the heroes' tables differ from world to world, while
        // the rings' tables end at the same level in all of them.
        Assert.Equal([1952, 5898, 2337], sim.allWorlds.Select(world => world.heroLevelJumps[^1]));
        Assert.All(sim.allWorlds, world => Assert.Equal(1952, world.totemLevelJumps[^1]));
    }
}
