/*
 * Lets the guide lead a new player from the first gems through a chest to gear for his own hero,
 * then opens another chest by hand.
 */
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

public sealed class FirstChestTests
{
    [Fact]
    public void The_guide_leads_from_the_first_gem_to_a_hero_with_new_gear()
    {
        using var player = new Player(4);
        player.PlayUntil("the first lessons are over", () => player.sim.tutorial.first == TutorialManager.First.FIN, 180);
        player.sim.credits.Increment(130);
        player.PlayUntil("the chest is open, and its gear was looked at", () => player.sim.tutorial.shopTab == TutorialManager.ShopTab.FIN, 120);
        Assert.Equal(UiState.HEROES_GEAR, player.ui.state);
        Assert.Contains(player.sim.boughtGears, gear => gear.data.belongsTo == player.adventure.heroes[0].GetData().GetDataBase());

        player.Press("tabBarButtons[4]");
        player.Press("shopLootPacks[1]");
        player.Press("buttonOpenPack");
        player.WaitFor(UiState.SHOP_LOOTPACK_OPENING);
        // At least 130 gems were there after the increment, so less than 100 proves that some were
        // spent.
        Assert.True(player.sim.credits.amount < 100);
    }
}
