/*
 * Plays trinkets from the first box to the forge. Each test makes a Player, grants slots and
 * balances directly, and then presses controls by their names, waiting where an animation or a
 * delay lies between. Numbers inside names such as trinkets[1] are places in the list on the
 * screen, so the tests look them up in the sorted list when a certain trinket is meant. Balances
 * are set to the exact price in several places, so a wrong charge shows at once.
 */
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
        // Two slots and 100 gems allow exactly two boxes at 50 each: the balance is 50 after the
        // first and 0 after the second, and the third press meets the popup.
        new UnlockRewardTrinketSlots(2).Give(sim, player.adventure);
        sim.credits.SetAmountForLoading(100);
        player.PlayUntil("the guide has shown the box", () => tutorial.trinketShop == TutorialManager.TrinketShop.FIN, 400);
        Assert.Equal(UiState.SHOP, player.ui.state);
        for (var owned = 1; owned <= 2; owned++)
        {
            player.Press("panelTrinket");
            player.Press("buyWithGemButton");
            // The condition also does the work: it touches the opening box each time it is asked,
            // until the shop is back.
            player.WaitUntil("the box is open", () =>
            {
                if (player.ui.state == UiState.SHOP_LOOTPACK_OPENING) player.Press("shopLootpackOpening.gameButton");
                return player.ui.state == UiState.SHOP;
            }, 20);
            Assert.Equal((owned, 100 - 50 * owned), (sim.trinkets.allTrinkets.Count, sim.credits.amount));
        }
        // No room for a third one.
        player.Press("panelTrinket");
        Assert.Equal(UiState.GENERAL_POPUP, player.ui.state);
        player.Press("buttonYes");

        player.PlayUntil("the guide has shown what a trinket does", () => tutorial.trinketHeroTab == TutorialManager.TrinketHeroTab.FIN, 400);
        var (hero, worn) = (player.adventure.heroes[0].GetData().GetDataBase(), sim.trinkets.allTrinkets[0]);
        Assert.Equal((UiState.HEROES_TRINKETS, worn), (player.ui.state, hero.trinket));
        // Exactly the price of the first upgrade, so the trinket reaches level 1 and the scraps
        // fall to 0.
        sim.scraps.SetAmountForLoading(25);
        sim.credits.SetAmountForLoading(10);
        player.Wait(0.1f);
        player.Press("panelTrinketsScreen.buttonUpgrade");
        Assert.Equal((1, 0), (worn.GetTotalLevel(), sim.scraps.amount));

        // Whoever changed a moment ago must wait before the next change.
        Assert.False(player.Sees("panelTrinketsScreen.buttonEquip"));
        player.Wait(60);
        player.Press("panelTrinketsScreen.buttonEquip");
        var other = sim.trinkets.allTrinkets[1];
        player.Press("trinkets[1].gameButton");
        player.Press("buttonRecycle");
        // Going back from the question keeps the trinket, so recycling has to be asked for again.
        player.Type(Engine.Key.Back);
        Assert.Equal(UiState.TRINKET_INFO_POPUP, player.ui.state);
        player.Press("buttonRecycle");
        player.Press("buttonGems");
        Assert.Equal([worn], sim.trinkets.allTrinkets);
        // The scraps arrive some time after the trinket is gone. They stood at 0, so the balance
        // must come to exactly the other trinket's reward.
        player.WaitUntil("the scraps have arrived", () => Math.Abs(sim.scraps.amount - other.GetDestroyReward()) < 1e-6);
        player.Press("panelTrinketSelect.buttonClose");
        player.Press("buttonUnequip");
        Assert.Null(hero.trinket);
        player.Type(Engine.Key.Back);
        Assert.Equal(UiState.HEROES, player.ui.state);
    }

    [Fact]
    public void Effects_of_old_trinkets_fly_to_the_smithy_and_become_a_new_one_that_fights()
    {
        using var player = new Player(8);
        var (sim, ui) = (player.sim, player.ui);
        player.PlayUntil("the first lessons are over", () => sim.tutorial.first == TutorialManager.First.FIN, 180);
        new UnlockRewardTrinketSlots(8).Give(sim, player.adventure);
        sim.credits.SetAmountForLoading(1000);
        for (var i = 0; i < 8; i++) sim.trinkets.TryOpenTrinketPack(sim.offers.shopPackTrinket, false);
        sim.GetUnlock(UnlockIds.TRINKET_DISASSEMBLE).GiveReward(sim);

        // The guide knows the way.
        player.PlayUntil("the guide has shown the smithy", () => sim.tutorial.trinketSmithingUnlocked == TutorialManager.TrinketSmithingUnlocked.FIN, 400);
        Assert.Equal(UiState.HUB_DATABASE_TRINKETS, ui.state);
        player.Press("buttonTabTrinkets");
        player.Press("trinkets[0].gameButton");
        player.Wait(1);
        Assert.Equal("TUTO_TRINKET_RECYCLE_UNLOCKED", Lesson.Find(ui)?.text);
        player.Type(Engine.Key.Back);

        // One that has an effect of each group, and its neighbour.
        player.Press("dissassembleMultipleToggle");
        // The place in the sorted list is also the button's number. Without a trinket of three
        // effects FindIndex gives -1, and the lookup below throws.
        var rich = sim.trinkets.GetSortedTrinkets().FindIndex(static trinket => trinket.effects.Count == 3);
        var other = rich == 0 ? 1 : 0;
        // Remembered before recycling, because the places in the list shift once the two are gone.
        Trinket[] gone = [sim.trinkets.GetSortedTrinkets()[rich], sim.trinkets.GetSortedTrinkets()[other]];
        player.Press($"trinkets[{rich}].gameButton");
        player.Press($"trinkets[{other}].gameButton");
        player.Press("disassembleMultipleTrinketsButton");
        // Recycling two takes 20, which leaves the 500 that the forge will use up: 520 - 20 - 500
        // = 0.
        sim.credits.SetAmountForLoading(520);
        player.Press("buttonGems");
        Assert.True(player.Sees("disenchantAnim"));
        player.WaitUntil("everything has flown", () => !player.Sees("disenchantAnim"));
        Assert.Equal((6, 500), (sim.trinkets.allTrinkets.Count, sim.credits.amount));
        Assert.DoesNotContain(gone, sim.trinkets.allTrinkets.Contains);

        player.Press("buttonTabSmithing");
        // Fills the three slots one at a time with the first effect offered, and waits for the
        // smithy to return before the next.
        for (var i = 0; i < 3; i++)
        {
            player.Press($"trinketEffectSlots[{i}].gameButton");
            player.Press("trinketEffectOptionWidgets[0].gameButton");
            player.Press("buttonSelect");
            player.WaitFor(UiState.HUB_DATABASE_TRINKETS);
        }
        player.Press("toggleColor.gameButton");
        player.Press("buttonCraft.gameButton");
        player.WaitUntil("the hammer rests", () => !ui.isBlocked);
        // A new trinket is added at the end. With it there are 8 - 2 + 1 = 7.
        var forged = sim.trinkets.allTrinkets[^1];
        Assert.Equal((7, 3, 0), (sim.trinkets.allTrinkets.Count, forged.effects.Count, sim.credits.amount));

        player.Type(Engine.Key.Back);
        player.Press("buttonsGameMode[0].gameButton");
        player.WaitFor(UiState.NONE);
        player.Press("tabBarButtons[2]");
        player.Press("heroPanels[0].buttonHeroPortrait");
        // The hero may open on his skills or his gear, and each screen has a header of its own, so
        // the tab is taken from the one showing.
        player.Press((ui.state == UiState.HEROES_SKILL ? ui.Get<SkillsScreen>().header : ui.Get<GearScreen>().header).GetTab(UiState.HEROES_TRINKETS));
        player.WaitUntil("another trinket may be put on", () => player.Sees("panelTrinketsScreen.buttonEquip"), 60);
        player.Press("panelTrinketsScreen.buttonEquip");
        player.Press($"trinkets[{sim.trinkets.GetSortedTrinkets().IndexOf(forged)}].gameButton");
        player.Press("panel.buttonEquip");
        var hero = player.adventure.heroes[0];
        Assert.Equal(forged, hero.trinket);
        // It isn't enough that the trinket is worn: each buff of its effects must be at work on
        // the hero, matched by id.
        Assert.All(forged.effects.SelectMany(static effect => effect.kind.buffs), buff => Assert.Contains(hero.buffs, worn => worn.data.id == buff.id));
    }

    [Fact]
    public void More_trinkets_than_hooks_still_hang_in_order_and_can_be_improved()
    {
        using var player = new Player(8);
        var sim = player.sim;
        sim.tutorial.Done();
        new UnlockRewardTrinketSlots(1).Give(sim, player.adventure);
        sim.credits.SetAmountForLoading(50);
        sim.trinkets.TryOpenTrinketPack(sim.offers.shopPackTrinket, false);
        // Added straight to the list, one for each retired effect, which goes past the single slot
        // granted above.
        foreach (var kind in TrinketEffects.retired) sim.trinkets.allTrinkets.Add(new Trinket([new TrinketEffect(kind.id)]));
        sim.scraps.SetAmountForLoading(25);
        player.WaitFor(UiState.NONE);
        player.Press("tabBarButtons[0]");
        player.WaitFor(UiState.HUB);
        player.Press("buttonTrinkets");
        player.Press("filterOptionsToggle");
        // Six changes must end at the default order, on which place 8 below depends.
        for (var i = 0; i < 6; i++)
        {
            player.Press("changeFilterOptionButton");
            player.Wait(0.5f);
        }
        Assert.Equal(TrinketSortType.Default, sim.trinkets.trinketSortType);
        player.Press("trinkets[8].gameButton");
        player.Press("panel.buttonUpgrade");
        Assert.Equal(1, sim.trinkets.GetSortedTrinkets()[8].GetTotalLevel());

        // What it looks like now is seen on every page.
        var trinket = sim.trinkets.GetSortedTrinkets()[8];
        TrinketUi elsewhere = new();
        elsewhere.Init(trinket);
        // The second Init gets the same trinket again and must still take up its new colours.
        player.Press("changeColorButton");
        elsewhere.Init(trinket);
        Assert.Equal((trinket.bodySpriteIndex, trinket.bodyColorIndex), elsewhere.look);
    }
}
