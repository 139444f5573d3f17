/*
 * Walks through the shop's shelves: chests, flash offers, packs and the mine. Most tests start
 * with EnterShop, which fixes the gem balance, then press the real buttons and compare the screen
 * with the simulation's balances and gear. TouchUntilOpen carries a chest from its opening to the
 * summary. Opening and buying change the balances, so the values to compare with are read
 * beforehand.
 */
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

public sealed class ShopTests : PlayerTests
{
    PanelVault shop => ui.Get<ShopScreen>().panelShop.vault;

    /// <summary>
    /// Sets the gems after Start, so the balance is exactly this number whatever a new game begins
    /// with.
    /// </summary>
    void EnterShop(double gems)
    {
        Start();
        sim.credits.SetAmountForLoading(gems);
        ClickTab(UiState.SHOP);
        Assert.Equal(UiState.SHOP, ui.state);
    }

    /// <summary>One touch hurries, the next one leads on, until nothing is left.</summary>
    int TouchUntilOpen()
    {
        var touches = 0;
        for (; ui.state == UiState.SHOP_LOOTPACK_OPENING; touches++)
        {
            // Keeps a chest that never finishes from looping forever.
            Assert.True(touches < 60);
            Click(Panel<ShopLootpackOpening>().gameButton);
        }
        Assert.Equal(UiState.SHOP_LOOTPACK_SUMMARY, ui.state);
        return touches;
    }

    [Fact]
    public void A_free_chest_is_opened_card_by_card_and_the_next_one_takes_its_time()
    {
        EnterShop(0);
        var gear = sim.boughtGears.Count;
        Click(shop.shopLootPacks[0]);
        Click(Panel<ShopLootpackSelect>().buttonOpenPack.gameButton);
        // Both pieces of gear are owned as soon as the opening begins. The cards only show them,
        // and touching through them adds nothing more.
        Assert.Equal((UiState.SHOP_LOOTPACK_OPENING, gear + 2), (ui.state, sim.boughtGears.Count));
        Assert.True(TouchUntilOpen() > 4);
        Click("UI_OKAY");
        Assert.Equal(UiState.SHOP, ui.state);

        Click(shop.shopLootPacks[0]);
        // The button now shows the time left, such as 3:59, and a click on it neither opens the
        // chest nor gives gear.
        Assert.Matches(@"^\d+:\d\d", Panel<ShopLootpackSelect>().buttonOpenPack.textUp.text);
        Click(Panel<ShopLootpackSelect>().buttonOpenPack.gameButton);
        Assert.Equal((UiState.SHOP_LOOTPACK_SELECT, gear + 2), (ui.state, sim.boughtGears.Count));
    }

    /// <param name="more">Touches for the chest itself, which takes its time to open.</param>
    [Theory]
    [InlineData(5, 1, 0)]
    [InlineData(0.2f, 2, 1)]
    public void Whoever_takes_his_time_touches_each_thing_once_and_who_does_not_twice(float patience, int each, int more)
    {
        EnterShop(0);
        Click(shop.shopLootPacks[0]);
        Click(Panel<ShopLootpackSelect>().buttonOpenPack.gameButton);
        // Read before the first touch, since this is the number left. With 4 things, a patience of
        // 5 takes 1 * 4 + 0 = 4 touches, and 0.2 takes 2 * 4 + 1 = 9.
        int things = Panel<ShopLootpackOpening>().numItemsLeft, touches = 0;
        game.Play(patience);
        for (; ui.state == UiState.SHOP_LOOTPACK_OPENING; touches++)
        {
            Touch(Panel<ShopLootpackOpening>().gameButton, 0.05f);
            game.Play(patience);
        }
        Assert.InRange(things, 3, 9);
        Assert.Equal(each * things + more, touches);
    }

    [Fact]
    public void A_touch_that_comes_as_a_card_turns_doesnt_put_it_away_unread()
    {
        EnterShop(0);
        Click(shop.shopLootPacks[0]);
        Click(Panel<ShopLootpackSelect>().buttonOpenPack.gameButton);
        var card = Panel<LootCard>();
        // Advances in small steps, for 200 * 0.05 = 10 seconds at most, to catch the card just as
        // it has turned. The touch follows 0.1 later, and the card must still be turned and fully
        // visible after another second.
        for (var i = 0; i < 200 && card.turn < 1; i++) game.Play(0.05f);
        game.Play(0.1f);
        Touch(Panel<ShopLootpackOpening>().gameButton, 0.05f);
        game.Play(1);
        Assert.Equal((1, 1), (card.turn, card.alpha));
    }

    [Fact]
    public void Gems_open_better_chests_until_they_run_out()
    {
        EnterShop(130);
        Click(shop.shopLootPacks[1]);
        Click(Panel<ShopLootpackSelect>().buttonOpenPack.gameButton);
        // The chest costs 100, so 130 leaves 30. That is too little for a second one, which must
        // bring the warning and leave the 30 alone.
        Assert.Equal(30, sim.credits.amount);
        TouchUntilOpen();
        Click("UI_OKAY");
        Click(shop.shopLootPacks[1]);
        Click(Panel<ShopLootpackSelect>().buttonOpenPack.gameButton);
        Assert.Equal((UiState.CURRENCY_WARNING, 30), (ui.state, sim.credits.amount));
        Click("UI_CLOSE");
        Assert.Equal(UiState.SHOP_LOOTPACK_SELECT, ui.state);
    }

    [Fact]
    public void The_cards_tell_all_that_was_in_the_chest()
    {
        game.Start();
        sim.credits.SetAmountForLoading(1e5);
        for (var i = 0; i < 60; i++)
        {
            // Takes lootpacks 1 and 2 in turn, so both kinds are opened 30 times.
            sim.chests.TryOpenLootpack(sim.chests.lootpacks[1 + i % 2]);
            Loot[] loot = [.. Loot.GetAll(sim)];
            foreach (var (type, before) in new[] { (CurrencyType.TOKEN, sim.chests.tokensBeforeOpeningLootpack),
                (CurrencyType.SCRAP, sim.chests.scrapsBeforeOpeningLootpack) })
            {
                // Follows the balance from card to card. With 10 before and cards of 5 and 3, the
                // cards must say 10 and 15, and the final 18 must be what the player owns.
                var counted = before;
                foreach (var one in loot.Where(one => one.currency == type))
                {
                    Assert.Equal(counted, one.before, 6);
                    counted += one.amount;
                }
                Assert.Equal(sim.GetCurrency(type).amount, counted, 6);
            }
            // A gear card also carries a row of gears, and the one at its slot must be the gear it
            // announces.
            Assert.All(loot.Where(static one => one.gear != null), static one => Assert.Equal(one.gear!.data, one.gears[one.slot].data));
        }
        Assert.Contains(sim.chests.lootDropGearChanges, static change => change.scraps > 0);
    }

    [Fact]
    public void Flash_offers_are_taken_once_and_stamped()
    {
        EnterShop(0);
        WaitFor(UiState.SHOP);
        game.Play(2);
        Click(ui.Get<ShopScreen>().panelShop.tabs.buttonTabOffers);
        // Counts the shown cards that can't be bought. With no gems there are some, with 100,000
        // there must be none.
        int CountDear() => ui.Get<ShopScreen>().panelShop.offers.adventureFlashOfferPacks.cards.Count(static card => card is { active: true, canBuy: false });
        Assert.NotEqual(0, CountDear());
        sim.credits.SetAmountForLoading(100_000);
        game.Play(2);
        Assert.Equal(0, CountDear());
        sim.credits.SetAmountForLoading(100);
        // ToList takes a copy, so a purchase can't disturb the loop. Offers paid by watching an ad
        // are left out.
        foreach (var offer in sim.offers.flashOfferBundle!.adventureOffers.Where(static offer => offer.IsCurrencyOffer()
            && offer.costType != FlashOffer.CostType.AD).ToList())
        {
            // Only an offer paid in gems has a cost here; for any other the gem cost is 0.
            var (gems, cost, count) = (sim.credits.amount, offer.costType == FlashOffer.CostType.GEM ? sim.offers.GetFlashOfferCost(offer) : 0,
                sim.offers.GetFlashOfferCount(offer));
            ui.Get<FlashOfferScreen>().ShowBuyFlashOfferPopup(offer);
            game.Play(1);
            var button = Panel<PanelBuyAdventureFlashOffer>().buttonBuy.gameButton;
            var left = offer.purchasesLeft;
            Click(button);
            game.Play(5);
            Assert.Equal(cost > gems ? UiState.CURRENCY_WARNING : UiState.BUY_FLASH_OFFER, ui.state);
            // With 100 gems, a cost of 40 leaves 60, while a cost of 120 brings the warning and
            // leaves 100. An offer that hands out gems adds its count on top.
            Assert.Equal(gems + (cost > gems ? 0 : (offer.type == FlashOffer.Type.GEM ? count : 0) - cost), sim.credits.amount, 6);
            // The button goes away only when the purchase went through and was the last one left.
            Assert.Equal(cost <= gems && left == 1, !button.activeInHierarchy);
            ui.state = UiState.SHOP;
        }
    }

    [Fact]
    public void Every_stall_gives_what_it_shows()
    {
        // For someone who saved for months before each.
        var day = game.now;
        // Each reading of this clock moves it on by two months. The store is set before EnterShop,
        // because that starts the game.
        game.store = new LocalStore(new Preferences(null), () => day = day.AddMonths(2));
        EnterShop(0);
        sim.tutorial.Done();
        CurrencyType[] kinds = [CurrencyType.GEM, CurrencyType.SCRAP, CurrencyType.TOKEN, CurrencyType.CANDY];
        double Count(CurrencyType kind) => Math.Round(sim.GetCurrency(kind).amount);
        // OfType drops the ids that have no pack and those whose pack is of another kind.
        foreach (var pack in Enum.GetValues<OfferId>().Select(sim.offers.GetShopPack).OfType<ShopPackOffer>())
        {
            // A pack for gems finds exactly its price in the purse, so it is expected to leave 0
            // plus whatever gems it contains. A pack for money starts from 0 gems.
            sim.credits.SetAmountForLoading(pack.isIAP ? 0 : pack.cost);
            var (had, boxes) = (kinds.ToDictionary(static kind => kind, Count), sim.trinkets.numTrinketPacks);
            if (!pack.isIAP) had[CurrencyType.GEM] = 0;
            ui.state = UiState.SHOP;
            ui.Get<LootpackScreen>().Open(pack);
            game.Play(1);
            Click(Panel<ShopLootpackSelect>().buttonOpenPack.gameButton);
            if (pack.isIAP) Click("UI_YES");
            game.Play(9);
            // The pack's id stands on both sides only to name the pack when the check fails.
            foreach (var kind in kinds)
                Assert.Equal((pack.id, kind, had[kind] + pack.money.Where(part => part.type == kind).Sum(static part => part.amount)),
                    (pack.id, kind, Count(kind)));
            Assert.Equal((pack.id, boxes + pack.numTrinketPacks), (pack.id, sim.trinkets.numTrinketPacks));
            Assert.All(pack.GetSkins() ?? [], skin => Assert.True(sim.IsSkinBought(sim.GetSkinData(skin))));
        }
    }

    [Fact]
    public void The_hub_has_the_same_shelves()
    {
        Start();
        // The last visit ended among the offers.
        ui.Get<ShopScreen>().LookAt(isOffers: true);
        ui.GoToHub();
        WaitFor(UiState.HUB);
        Click(Panel<PanelHub>().buttonShop.gameButton);
        Click(Panel<PanelHubShop>().panelShop.vault.shopLootPacks[0]);
        Click(Panel<ShopLootpackSelect>().buttonOpenPack.gameButton);
        TouchUntilOpen();
        Click("UI_OKAY");
        Assert.Equal((UiState.HUB_SHOP, true), (ui.state, ui.menu.hub));
        Click(Panel<PanelHubShop>().buttonBack);
        Assert.Equal(UiState.HUB, ui.state);
    }

    [Fact]
    public void A_mine_is_emptied_once_a_day_and_dug_deeper_for_dust()
    {
        EnterShop(0);
        // Gives the scrap mine's own reward and no other, so the mine is there without playing up
        // to it.
        foreach (var unlock in sim.allWorlds.SelectMany(static world => world.unlocks))
            if (unlock.reward is UnlockRewardMineScrap) unlock.reward.Give(sim, sim.activeWorld);
        sim.aeons.SetAmountForLoading(200);
        game.Play(1.5f);
        Click(shop.panelMineScrap);
        Assert.Equal(UiState.SHOP_MINE, ui.state);
        var scraps = sim.scraps.amount;
        Click("UI_COLLECT");
        game.Play(5);
        Assert.Equal(scraps + 40, sim.scraps.amount, 6);
        Assert.False(Panel<PanelMine>().buttonMineCollect.interactable);

        // The short touch and the click together may buy one level only: 200 aeons become 40, so a
        // level costs 160. The next click finds 40, too few, and must leave the level at 1.
        Touch(Panel<PanelMine>().buttonMineUpgrade.gameButton, 0.1f);
        Click(Panel<PanelMine>().buttonMineUpgrade.gameButton);
        Assert.Equal((UiState.SHOP_MINE, 1, 40), (ui.state, sim.mines.mineScrap.level, sim.aeons.amount));
        Click(Panel<PanelMine>().buttonMineUpgrade.gameButton);
        Assert.Equal((UiState.CURRENCY_WARNING, 1), (ui.state, sim.mines.mineScrap.level));
    }
}
