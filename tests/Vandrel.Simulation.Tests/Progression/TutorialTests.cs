namespace Vandrel.Simulation.Tests;

public class TutorialTests
{
    [Fact]
    public void AFreshGameWaitsForThePlayer()
    {
        var sim = TestGame.New(seed: 1).sim;
        sim.tutorial.Reset();
        Assert.True(sim.tutorial.IsPaused());
        Assert.True(sim.tutorial.IsThereTutorialCurrently());
        Assert.False(sim.tutorial.CanTotemFire());
        Assert.False(sim.tutorial.IsHeroesTabUnlocked());
        Assert.True(sim.tutorial.ShouldLootpackRewardGearForFirstBoughtHero());

        sim.tutorial.Done();
        Assert.False(sim.tutorial.IsPaused());
        Assert.False(sim.tutorial.IsThereTutorialCurrently());
        Assert.True(sim.tutorial.CanTotemFire());
        Assert.True(sim.tutorial.IsHubTabUnlocked());
    }

    [Fact]
    public void TheFirstTapsLeadToTheRing()
    {
        var sim = TestGame.New(seed: 1).sim;
        sim.tutorial.Reset();
        var taps = new Taps();
        taps.AddNewSimPos(default);
        sim.tutorial.Update(0.5f, taps);
        Assert.Equal(TutorialManager.First.WELCOME, sim.tutorial.first);
        sim.tutorial.Update(0.6f, taps);
        Assert.Equal(TutorialManager.First.RING_OFFER, sim.tutorial.first);
        sim.tutorial.NextFirstState();
        sim.tutorial.Update(1.1f, taps);
        Assert.Equal(TutorialManager.First.FIGHT_RING, sim.tutorial.first);
        Assert.False(sim.tutorial.IsPaused());
        Assert.Equal(0, sim.tutorial.missionIndex);
    }

    [Fact]
    public void AFinishedTrackIsReportedOnce()
    {
        var sim = TestGame.New(seed: 1).sim;
        sim.tutorial.Reset();
        sim.outbox.Clear();
        sim.tutorial.Prestiged();
        sim.tutorial.Prestiged();
        Assert.Equal(["HubTab", "Prestige"], sim.outbox.events.Where(e => e.id == "TUTORIAL_STEP_COMPLETE").Select(e => e.body["name"]));
    }
}
