namespace Vandrel.Game.Tests;

public sealed class PrestigeTests : PlayerTests
{
    [Fact]
    public void The_picture_shows_the_team_of_this_run()
    {
        Start();
        var panel = Panel<PanelPrestige>();
        foreach (var figure in (string[])["heroes/ida", "heroes/jim"])
        {
            panel.Show("background-1", [new(figure, 0)], 100, 1, 0, 2, null, "");
            Assert.Equal(figure, panel.Descendants().OfType<MythstoneWalk>().Single().team.Single().figure);
        }
    }
}
