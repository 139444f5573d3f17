using Vandrel.Engine;
using Vandrel.Game;
using Vandrel.Simulation;

namespace Vandrel.Gallery;

/// <summary>The shop, and what happens to a chest.</summary>
sealed class ShopScreens : IArea
{
    public IEnumerable<Exhibit> Exhibits() =>
    [
        UiStage.Show("shop/shelves", static () => Rich(140), static (ui, _) => ui.state = UiState.SHOP),
        UiStage.Show("shop/shelves-late", UiStage.Late, static (ui, _) => ui.state = UiState.SHOP),
        UiStage.Show("shop/mines", Miner, static (ui, _) => ui.state = UiState.SHOP),
        UiStage.Show("shop/mine", Miner, static (ui, run) => Enter(ui, run, ui.sim.mines.mineScrap)),
        UiStage.Show("shop/mine-deep", Deep, static (ui, run) => Enter(ui, run, ui.sim.mines.mineToken)),
        UiStage.Show("shop/hub", Trader, static (ui, _) => ui.state = UiState.HUB_SHOP),
        UiStage.Show("shop/vault-end", Trader, static (ui, run) =>
        {
            ui.state = UiState.SHOP;
            run(0.3f);
            ui.canvas.Descendants().OfType<ScrollView>().First(static view => view.activeInHierarchy).normalizedPosition = default;
        }),
        Offer("offer-gift", 0, 0),
        UiStage.Show("shop/offer-rune", Trader, static (ui, run) =>
        {
            ui.state = UiState.SHOP;
            run(0.3f);
            ui.Get<FlashOfferScreen>().ShowBuyFlashOfferPopup(new FlashOffer { type = FlashOffer.Type.RUNE, tier = 1, genericStringId = RuneIds.FIRE_MAGMA });
        }),
        Offer("offer-bought", 0, 1.2f),
        UiStage.Show("shop/chest-free", static () => Rich(0), static (ui, run) => Look(ui, run, 0)),
        UiStage.Show("shop/chest-epic", static () => Rich(140), static (ui, run) => Look(ui, run, 2)),
        Open("spawn", 0, 0, 0.8f),
        Open("shake", 1, 0, 1.9f),
        Open("burst", 2, 0, 2.4f),
        Open("money", 0, 3, 1),
        Open("turn", 2, 7, 0.62f),
        Open("gear", 2, 11, 1),
        Open("receive", 2, 12, 0.25f),
        Open("treasure", 2, 17, 1),
        Open("summary", 0, 40, 1.5f),
        Open("summary-epic", 2, 80, 1.5f),
        Learn("shop-tab", 1, UiState.NONE),
        Learn("shop-chest", 2, UiState.SHOP),
        Learn("shop-gear", 4, UiState.SHOP),
    ];

    static Simulator Rich(double gems)
    {
        var sim = UiStage.Team();
        sim.credits.SetAmountForLoading(gems);
        return sim;
    }

    static Exhibit Learn(string name, int step, UiState state) => UiStage.Show("guide/" + name, static () => Rich(20), (ui, run) =>
    {
        var tutorial = ui.sim.tutorial;
        tutorial.Reset();
        while (tutorial.first != TutorialManager.First.FIN) tutorial.NextFirstState();
        for (var i = 0; i < step; i++) tutorial.NextShopTabState();
        ui.state = state;
    }, 3);

    /// <summary>Knows all lessons, so that the flash offers are there.</summary>
    static Simulator Trader()
    {
        var sim = Rich(60);
        sim.tutorial.Done();
        sim.Update(0.1f, null, []);
        return sim;
    }

    /// <param name="after">Seconds since it was bought; 0 shows it before.</param>
    static Exhibit Offer(string name, int index, float after) => UiStage.Show("shop/" + name, Trader, (ui, run) =>
    {
        ui.state = UiState.SHOP;
        run(0.3f);
        ui.Get<ShopScreen>().panelShop.offers.adventureFlashOfferPacks.cards[index].onClick!();
        run(0.8f);
        if (after > 0) ui.canvas.Descendants().OfType<PanelBuyAdventureFlashOffer>().Single().buttonBuy.gameButton.onClick!();
    }, Math.Max(0.2f, after));

    static Simulator Deep()
    {
        var sim = Miner();
        sim.aeons.SetAmountForLoading(1e6);
        while (!sim.mines.mineToken.IsMaxed()) new UiCommandUpgradeMine(sim.mines.mineToken).Apply(sim);
        return sim;
    }

    static Simulator Miner()
    {
        var sim = UiStage.Team();
        foreach (var unlock in sim.allWorlds.SelectMany(static world => world.unlocks))
            if (unlock.reward is UnlockRewardMineScrap or UnlockRewardMineToken) unlock.reward.Give(sim, sim.activeWorld);
        sim.aeons.SetAmountForLoading(180);
        return sim;
    }

    static void Enter(UiManager ui, Action<float> run, Mine mine)
    {
        ui.state = UiState.SHOP;
        run(0.3f);
        ui.Get<MineScreen>().OnClickedMine(mine);
    }

    static void Look(UiManager ui, Action<float> run, int chest)
    {
        ui.state = UiState.SHOP;
        run(0.3f);
        ui.Get<LootpackScreen>().Open(ui.sim.chests.lootpacks[chest]);
    }

    /// <param name="touches">By somebody who can't wait.</param>
    /// <param name="after">Seconds since the last one.</param>
    static Exhibit Open(string name, int chest, int touches, float after) => UiStage.Show("shop/open-" + name, static () => Rich(5000), (ui, run) =>
    {
        Look(ui, run, chest);
        run(0.6f);
        var opening = ui.canvas.Descendants().OfType<ShopLootpackOpening>().Single();
        ui.canvas.Descendants().OfType<ShopLootpackSelect>().Single().buttonOpenPack.gameButton.onClick!();
        run(0.05f);
        for (var i = 0; i < touches && !opening.finished; i++)
        {
            opening.OnClicked();
            run(0.05f);
        }
    }, after);
}
