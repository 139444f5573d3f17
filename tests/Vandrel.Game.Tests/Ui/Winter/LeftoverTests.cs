/*
 * Takes candies that outlived their feast through the popup and the conversion screen, with a
 * restart before the exchange to show that the offer waits until it is used.
 */
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

public sealed class LeftoverTests
{
    [Fact]
    public void Candies_of_a_past_feast_become_scraps_once()
    {
        using var player = new Player(5);
        player.sim.tutorial.Done();
        player.Wait(1);
        player.sim.candies.Increment(1234.5);
        player.WaitFor(UiState.CHRISTMAS_EVENT_POPUP, 30);
        player.Press("buttonCloseBg");
        player.Wait(1);
        Assert.Equal(UiState.CHRISTMAS_EVENT_POPUP, player.ui.state);
        player.Press("buttonGoToTree");
        player.WaitFor(UiState.CONVERT_XMAS_SCRAP);
        // Whoever leaves now finds them again.
        player.QuitAndStartAgain(TimeSpan.FromMinutes(1));
        player.WaitFor(UiState.CONVERT_XMAS_SCRAP, 30);
        var scraps = player.sim.scraps.amount;
        player.Press("buttonConvert");
        player.Wait(4);
        // The first press pays nothing yet, only the second one does.
        Assert.Equal(scraps, player.sim.scraps.amount);
        player.Press("buttonConvert");
        player.Wait(8);
        // A tenth of 1234.5 is 123.45, of which 123 whole scraps are paid, and no candies remain.
        Assert.Equal((0, scraps + 123, UiState.NONE), (player.sim.candies.amount, player.sim.scraps.amount, player.ui.state));
    }
}
