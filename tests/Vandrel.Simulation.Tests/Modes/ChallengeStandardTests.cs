/*
 * Tests the waves of the adventure: where bosses stand, how a lost boss fight is repeated, how
 * stages are skipped and what milestones give. Each test loads a wave number, lets the game step
 * or sends a command, and reads the wave that results. A stage has 11 waves, of which the last is
 * the boss.
 */
namespace Vandrel.Simulation.Tests;

public sealed class ChallengeStandardTests
{
    readonly TestGame game = TestGame.New();
    ChallengeStandard adventure => game.adventure;

    /// <summary>
    /// Wave 0 is loaded as 1. Thirty stages are 330 waves, so 331 is the first in the forest, and
    /// 1981 = 6 * 330 + 1 is in the village again.
    /// </summary>
    [Theory]
    [InlineData(0, 1, "", Environment.Bg.VILLAGE)]
    [InlineData(11, 11, "BOSS HUMAN", Environment.Bg.VILLAGE)]
    [InlineData(55, 55, "BOSS", Environment.Bg.VILLAGE)]
    [InlineData(330, 330, "BOSS", Environment.Bg.VILLAGE)]
    [InlineData(331, 331, "", Environment.Bg.FOREST)]
    [InlineData(1981, 1981, "", Environment.Bg.VILLAGE)]
    public void Every_eleventh_wave_is_a_boss_and_every_thirty_stages_a_new_place(int load, int totWave, string boss, Environment.Bg place)
    {
        adventure.LoadTotWave(load);
        Assert.Equal((totWave, place, boss.Length > 0), (adventure.totWave, adventure.activeEnv.bg, adventure.HasBoss()));
        Assert.InRange(adventure.enemies.Count, 1, 5);
        if (!adventure.HasBoss()) return;
        Assert.Equal((boss, 30), (adventure.bossName, adventure.timeLeftBoss));
        // Nobody dares to stand beside an epic one.
        if (adventure.HasEpicBoss()) Assert.Single(adventure.enemies);
    }

    [Fact]
    public void A_boss_that_is_too_strong_leaves_and_waits()
    {
        adventure.LoadTotWave(220);
        // One second longer than the boss's time limit of 30.
        game.Step(31);
        Assert.Equal((219, true), (adventure.totWave, adventure.hasComeFromBoss));
        while (!adventure.CanGoToBoss()) game.Step(0.5f);
        game.Step(0.1f, new UiCommandBoss());
        Assert.Equal((220, false), (adventure.totWave, adventure.hasComeFromBoss));
        // The same command that leads to the boss also leaves it.
        game.Step(0.1f, new UiCommandBoss());
        Assert.Equal(219, adventure.totWave);
        game.Step(5);
        // Leaving by choice also costs a wait, which five seconds don't cover.
        Assert.False(adventure.CanGoToBoss());
    }

    /// <summary>
    /// 2201 = 200 * 11 + 1 is the first wave after 200 stages, counted from the beginning and not
    /// from wave 219.
    /// </summary>
    [Theory]
    [InlineData(true, 2201)]
    [InlineData(false, 219)]
    public void Stages_can_be_skipped_also_after_leaving_a_boss(bool canProgress, int totWave)
    {
        adventure.LoadTotWave(220);
        game.Step(31);
        game.world.canProgressStage = canProgress;
        game.world.universalBonus.stagesToJumpInAdventure = 200;
        game.Step(TestGame.STEP);
        // The last of them pays.
        Assert.Equal((totWave, canProgress), (adventure.totWave, game.world.drops.Count > 0));
    }

    [Fact]
    public void Milestones_grow_with_the_players_bonus_and_give_points_once()
    {
        game.world.gold.Increment(1e30);
        game.sim.TryBuyNewHero(HeroIds.HORATIO);
        adventure.LoadTotWave(50 * ChallengeStandard.NUM_WAVES_PER_STAGE + 1);
        // More attempts than the stage allows: only five succeed, as numBought shows.
        for (var i = 0; i < 9; i++) game.sim.activeWorld.TryBuyWorldUpgrade();
        var totals = adventure.totalGainedUpgrades;
        Assert.Equal((5, 2, 2, 2), (totals.numBought, totals.totemDamageFactor, totals.healthFactor, game.world.heroes[0].GetNumUnspentSkillPoints()));

        game.world.universalBonus.milestoneBonusFactor = 1.5;
        game.world.OnUniversalBonusChanged();
        // The bonus scales what lies above 1, so 2 becomes 1 + 1 * 1.5 = 2.5. The hero's points
        // stay at 2, since a recalculation must not hand them out again.
        Assert.Equal((5, 2.5, 2.5, 2), (totals.numBought, totals.totemDamageFactor, totals.healthFactor, game.world.heroes[0].GetNumUnspentSkillPoints()));
        game.sim.TryBuyNewHero(HeroIds.THOUR);
        Assert.Equal(2 + 1, game.world.heroes[1].GetNumUnspentSkillPoints());
    }

    [Fact]
    public void A_new_attempt_starts_against_its_own_first_wave()
    {
        var challenge = (TimeChallenge)game.sim.worldCrusade.activeChallenge;
        challenge.LoadTotWave(30);
        challenge.Reset();
        // Neither the wave number nor the enemies of wave 30 may survive the reset.
        Assert.Equal((0, 0), (challenge.totWave, challenge.enemies.Count));
    }
}
