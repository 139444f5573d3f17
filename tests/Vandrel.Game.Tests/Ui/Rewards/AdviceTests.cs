/*
 * Puts a team into a fight, lets it lose or come close to it, and compares the advice with the
 * expected text. Fight unlocks and starts a mode, and RunOutOfTime ends its challenge by the
 * clock. Between two questions the tests change one thing, such as gold, used skills or a dead
 * hero, so that the next reason in line is the one that's named.
 */
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

/// <summary>Whoever loses hears what would have helped, and nothing that isn't so.</summary>
public sealed class AdviceTests : PlayerTests
{
    World Fight(GameMode mode, Func<Challenge, bool>? which = null)
    {
        Start();
        sim.UnlockAllHeroes();
        sim.UnlockGameMode(mode);
        var world = sim.GetWorld(mode);
        // The challenge must be chosen before the setup, because the number of heroes is read from
        // it.
        if (which != null) world.activeChallenge = world.allChallenges.First(which);
        sim.TrySetupChallenge(mode, null, [.. sim.GetHeroesAvailableToBuy().Take(world.activeChallenge.numHeroesMin)]);
        sim.TrySwitchGameMode(mode);
        game.Play(0.2f);
        return world;
    }

    ChallengeWithTime RunOutOfTime(World world)
    {
        var challenge = (ChallengeWithTime)world.activeChallenge;
        // With the counter at its full length, the short step below is enough to lose.
        challenge.timeCounter = challenge.dur;
        game.Play(0.1f);
        Assert.Equal(Challenge.State.LOST, challenge.state);
        return challenge;
    }

    [Fact]
    public void What_was_left_unused_is_named_and_comfort_comes_last()
    {
        Assert.Equal(LM.Get("UI_BOSS_LEFT_ULTIMATE"), Advice.ForClock(RunOutOfTime(Fight(GameMode.CRUSADE))));

        var world = Fight(GameMode.CRUSADE);
        // With the skills used, the advice about the ultimate no longer applies and the reasons
        // behind it come up.
        for (var i = 0; i < world.heroes.Count; i++) world.TryUseSkill(i);
        world.gold.SetAmountForLoading(0);
        Assert.Equal(LM.Get("UI_BOSS_LEFT_POOR"), Advice.ForBoss(world));
        world.gold.SetAmountForLoading(1e9);
        Assert.Equal(LM.Get("UI_BOSS_LEFT"), Advice.ForBoss(world));
        var challenge = RunOutOfTime(world);
        Assert.Equal(LM.Get("UI_CHALLENGE_LOSE_GOLD"), Advice.ForClock(challenge));
        // Gold was the last thing left unused. With it gone there is only comfort.
        world.gold.SetAmountForLoading(0);
        Assert.Equal(LM.Get("UI_CHALLENGE_LOSE_COMFORT"), Advice.ForClock(challenge));
    }

    /// <summary>Gold grows slower than bosses.</summary>
    [Fact]
    public void Who_can_buy_nothing_more_is_reminded_of_the_prestige()
    {
        Start();
        sim.activeWorld.gold.SetAmountForLoading(0);
        Assert.Equal(LM.Get("UI_BOSS_LEFT_POOR"), Advice.ForBoss(sim.activeWorld));
        // The gold is still 0 as above; only the wave has changed, and with it the answer from
        // poverty to prestige.
        sim.activeWorld.activeChallenge.LoadTotWave(100 * ChallengeStandard.NUM_WAVES_PER_STAGE);
        Assert.Equal(LM.Get("UI_BOSS_LEFT_PRESTIGE"), Advice.ForBoss(sim.activeWorld));
    }

    [Fact]
    public void A_rule_is_named_only_if_it_hurt_this_team()
    {
        // Looks for a rift where the longer respawns are the only rule with a negative factor.
        // With another such rule, the empty advice below couldn't be expected.
        var world = Fight(GameMode.RIFT, static challenge => ((ChallengeRift)challenge).riftEffects.Any(static rule => rule is RiftEffectLongerRespawns)
            && !((ChallengeRift)challenge).riftEffects.Any(static rule => rule is not RiftEffectLongerRespawns && rule.difficultyFactor < 0));
        var rift = (ChallengeRift)world.activeChallenge;
        Assert.Equal("", Advice.ForGate(rift));
        // A hero has to fall before longer respawns can hurt. Until then the same rift gets no
        // advice.
        world.heroes[0].SetHealthRatio(0);
        game.Play(0.1f);
        RunOutOfTime(world);
        Assert.Contains(rift.riftEffects.First(static rule => rule is RiftEffectLongerRespawns).GetDesc(), Advice.ForGate(rift));
    }
}
