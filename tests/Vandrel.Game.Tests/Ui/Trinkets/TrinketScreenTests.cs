using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

public sealed class TrinketScreenTests
{
    [Fact]
    public void The_guide_leads_from_the_first_box_to_a_trinket_that_grows_and_another_one_becomes_scraps()
    {
        using var player = new Player(8);
        var (sim, tutorial) = (player.sim, player.sim.tutorial);
        player.PlayUntil("the first lessons are over", () => tutorial.first == TutorialManager.First.FIN, 180);
        new UnlockRewardTrinketSlots(2).Give(sim, player.adventure);
        sim.credits.SetAmountForLoading(100);
        player.PlayUntil("the guide has shown the box", () => tutorial.trinketShop == TutorialManager.TrinketShop.FIN, 400);
        Assert.Equal(UiState.SHOP, player.ui.state);
        for (var owned = 1; owned <= 2; owned++)
        {
            player.Press("panelTrinket");
            player.Press("buyWithGemButton");
            player.WaitUntil("the box is open", () =>
            {
                if (player.ui.state == UiState.SHOP_LOOTPACK_OPENING) player.Press("shopLootpackOpening.gameButton");
                return player.ui.state == UiState.SHOP_LOOTPACK_SUMMARY;
            }, 20);
            player.Press("buttonDone");
            Assert.Equal((owned, 100 - 50 * owned), (sim.allTrinkets.Count, sim.credits.amount));
        }
        // No room for a third one.
        player.Press("panelTrinket");
        Assert.Equal(UiState.GENERAL_POPUP, player.ui.state);
        player.Press("buttonYes");

        player.PlayUntil("the guide has shown what a trinket does", () => tutorial.trinketHeroTab == TutorialManager.TrinketHeroTab.FIN, 400);
        var (hero, worn) = (player.adventure.heroes[0].GetData().GetDataBase(), sim.allTrinkets[0]);
        Assert.Equal((UiState.HEROES_TRINKETS, worn), (player.ui.state, hero.trinket));
        sim.scraps.SetAmountForLoading(25);
        sim.credits.SetAmountForLoading(10);
        player.Wait(.1f);
        player.Press("panelTrinketsScreen.buttonUpgrade");
        Assert.Equal((1, 0), (worn.GetTotalLevel(), sim.scraps.amount));

        // Whoever changed a moment ago must wait before the next change.
        Assert.False(player.Sees("panelTrinketsScreen.buttonEquip"));
        player.Wait(60);
        player.Press("panelTrinketsScreen.buttonEquip");
        var other = sim.allTrinkets[1];
        player.Press("trinkets[1].gameButton");
        player.Press("buttonRecycle");
        player.Type(Engine.Key.Back);
        Assert.Equal(UiState.TRINKET_INFO_POPUP, player.ui.state);
        player.Press("buttonRecycle");
        player.Press("buttonGems");
        Assert.Equal([worn], sim.allTrinkets);
        player.WaitUntil("the scraps have arrived", () => Math.Abs(sim.scraps.amount - other.GetDestroyReward()) < 1e-6);
        player.Press("panelTrinketSelect.buttonClose");
        player.Press("buttonUnequip");
        Assert.Null(hero.trinket);
        player.Type(Engine.Key.Back);
        Assert.Equal(UiState.HEROES, player.ui.state);
    }
}
