using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

public sealed class CharmPackTests : PlayerTests
{
    [Fact]
    public void A_charm_that_a_pack_holds_twice_is_new_only_once()
    {
        Start();
        PackCard.View card = new("charm_fiery_fire", CharmType.Attack, 0, true, [5, 5, 5], 0, 10);
        ui.Get<CharmPackOpeningScreen>().cards = [card, card];
        ui.Push(UiState.SHOP_CHARM_PACK_OPENING);
        game.Play(3);
        var panel = Panel<PanelCharmPackOpening>();
        // The player may begin with either of them.
        Click(panel.cards[1].button);
        Click(panel.cards[0].button);
        Assert.Equal([(false, 15), (true, 0)], panel.cards.Select(static shown => (shown.view.isNew, shown.view.before)));
    }
}
