using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

public sealed class RiftTeamTests : PlayerTests
{
    [Fact]
    public void Heroes_behind_a_gate_can_be_told_to_learn_by_themselves()
    {
        Start();
        sim.UnlockAllHeroes();
        sim.UnlockGameMode(GameMode.RIFT);
        var team = sim.GetHeroesAvailableToBuy().Take(sim.worldRift.activeChallenge.numHeroesMin).ToList();
        sim.TrySetupChallenge(GameMode.RIFT, null, team);
        sim.TrySwitchGameMode(GameMode.RIFT);
        game.Play(1);
        ClickTab(UiState.HEROES);
        Click(Panel<PanelHeroes>().autoSkillDistributionToggle.gameButton);
        Assert.True(sim.worldRift.autoSkillDistribute);
        Assert.All(sim.worldRift.heroes, static hero => Assert.Equal(0, hero.GetNumUnspentSkillPoints()));
    }
}
