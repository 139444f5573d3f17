using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Game;
using Vandrel.Simulation;

namespace Vandrel.Gallery;

/// <summary>What the shop has today: stalls, flash offers, packs and what is in them.</summary>
sealed class MarketScreens : IArea
{
    static readonly DateTime today = new(2026, 10, 30);

    public IEnumerable<Exhibit> Exhibits() =>
    [
        Street("stalls", 0),
        Street("flash", 760),
        Street("flash-more", 1),
        UiStage.Show("offers/none", static () => Load(new() { standardOffer = new() { nextOfferApperTime = today.AddDays(1).Ticks } },
            new TitleData(), isNew: true), static (ui, run) =>
        {
            ui.state = UiState.HUB_SHOP;
            run(0.3f);
            ui.Get<ShopScreen>().LookAt(isOffers: true);
        }),
        UiStage.Show("offers/gems", Rich, static (ui, run) =>
        {
            ui.state = UiState.HUB_SHOP;
            run(0.3f);
            Scroll(ui, 1);
        }),
        Price("price", IapIds.STARTER_PACK, 14), Price("price-later", IapIds.GEM_PACK_04, 0), Price("price-next-time", IapIds.STARTER_PACK, 0),
        Look("pack", OfferId.STARTER_PACK), Look("pack-tokens", OfferId.TOKEN_PACK), Look("pack-runes", OfferId.RUNE_PACK),
        Look("pack-gate", OfferId.ONE_TIME_PURCHASE_RIFT_OFFER_02), Look("pack-outfits", OfferId.THREE_PIJAMA_PACK),
        Open("open-start", OfferId.STARTER_PACK, 1.95f), Open("open-rims", OfferId.STARTER_PACK, 2.95f), Open("open-end", OfferId.STARTER_PACK, 5.1f),
        Open("open-runes", OfferId.RUNE_PACK, 5.1f),
        Open("outfit-shadow", OfferId.THREE_PIJAMA_PACK, 0.9f), Open("outfit", OfferId.THREE_PIJAMA_PACK, 2.4f),
        Open("outfits", OfferId.THREE_PIJAMA_PACK, 10.2f),
        Small("skin", new() { type = FlashOffer.Type.COSTUME, genericIntId = HeroSkins.VEXX_PIJAMA, tier = 1 }),
        Small("skin-hidden", new() { type = FlashOffer.Type.COSTUME_PLUS_SCRAP, genericIntId = HeroSkins.BABU_WITCH, isHalloween = true }),
        Small("box", new() { type = FlashOffer.Type.TRINKET_PACK, tier = 1 }),
        Small("rune", new() { type = FlashOffer.Type.RUNE, tier = 1, genericStringId = RuneIds.FIRE_MAGMA }),
        Small("scraps", new() { type = FlashOffer.Type.SCRAP, tier = 1 }),
        UiStage.Show("offers/announced", Market, static (ui, _) => ui.state = UiState.OFFER_POPUP),
        UiStage.Show("offers/announced-parcel", Market, static (ui, run) =>
        {
            ui.state = UiState.OFFER_POPUP;
            run(0.1f);
            var parcel = PackLook.GetView(ui.sim, ui.sim.offers.GetShopPack<ShopPackRegional01>(), today.AddDays(6));
            ui.canvas.Descendants().OfType<PanelOfferPopup>().Single().SetOffer(new(parcel, LM.Get("UI_REGIONAL_OFFER_1_DESC_2", LM.Get("UI_BRAZIL")),
                LM.Get("UI_REGIONAL_OFFER_1_DESC_1"), "parcel/parcel"));
        }),
        UiStage.Show("offers/button", Market, static (ui, run) =>
        {
            ui.state = UiState.OFFER_POPUP;
            run(0.7f);
            ui.Pop();
        }, 1),
        Wardrobe("wardrobe", static (_, _) => { }),
        Wardrobe("wardrobe-price", static (ui, run) =>
        {
            ui.canvas.Descendants().OfType<HeroSkinChanger>().Single().equipButton.gameButton.onClick!();
            run(0.5f);
        }),
        Stage.Show("offers/signs", 1080, 500, 0.1f, static () => new Signs()),
    ];

    /// <summary>Babu's outfits at Halloween.</summary>
    static Exhibit Wardrobe(string name, Action<UiManager, Action<float>> play) => UiStage.Show($"offers/{name}", Market, (ui, run) =>
    {
        var world = ui.sim.activeWorld;
        world.LoadNewHero(ui.sim.GetAllHeroes().First(static hero => hero.id == HeroIds.BABU), [], false);
        ui.selectedHeroGearSkills = world.heroes[^1];
        ui.state = UiState.HEROES_GEAR;
        run(0.6f);
        ui.state = UiState.CHANGE_SKIN;
        run(0.6f);
        var wardrobe = ui.canvas.Descendants().OfType<HeroSkinChanger>().Single();
        for (var i = 1; ui.Get<HeroSkinScreen>().selectedSkin?.isHalloweenSkin != true; i++) wardrobe.skinInvButtons[i].gameButton.onClick!();
        run(0.6f);
        play(ui, run);
    });

    /// <param name="days">For which the player has saved up.</param>
    static Exhibit Price(string name, int product, int days) => UiStage.Show($"offers/{name}", UiStage.Team, (ui, run) =>
    {
        ui.shell.store.purse.Count();
        ((QuietPlatform)ui.shell.platform).now += TimeSpan.FromDays(days);
        ui.state = UiState.HUB_SHOP;
        run(0.3f);
        ui.Get<StoreScreen>().OnClickedIAP(product);
    });

    /// <summary>Everything that could ever be offered at once, on the eve of Halloween.</summary>
    static Simulator Market()
    {
        SpecialOfferKeeperSeralizable Place(OfferId id, double hours) =>
            new() { offerPack = SaveLoadManager.ConvertShopPack(Rich().offers.GetShopPack(id)), offerEndTime = today.AddHours(hours).Ticks };
        return Load(new()
        {
            standardOffer = Place(OfferId.TOKEN_PACK, 7.7), reAppearingUniqueOffer = Place(OfferId.ONE_TIME_PURCHASE_RIFT_OFFER_02, 22.1),
            uniqueOffers = [Place(OfferId.ONE_TIME_MIDEGAME_GEM_OFFER, 9), Place(OfferId.STARTER_PACK, 44)],
        }, new TitleData { halloweenOfferConfig = new(today.AddDays(-2), today.AddDays(3)) });
    }

    /// <param name="isNew">Hasn't heard of flash offers yet, and has bought the first pack.</param>
    static Simulator Load(SpecialOfferBoardSerializable board, TitleData titleData, bool isNew = false)
    {
        var save = SaveLoadManager.GenerateSaveData(Rich());
        (save.specialOfferBoard, save.spsp) = (board, isNew);
        if (isNew) (save.tutStateFlashOffersUnlocked, save.flashOfferBundle) = (0, null);
        var sim = SaveText.Read(save, new RestingHost(today, titleData), new Profile());
        if (!isNew) sim.tutorial.Done();
        sim.Update(0.1f, null, []);
        return sim;
    }

    static Simulator Rich()
    {
        var sim = UiStage.Team();
        sim.credits.SetAmountForLoading(1240);
        sim.tutorial.Done();
        sim.Update(0.1f, null, []);
        return sim;
    }

    static void Scroll(UiManager ui, float pixels)
    {
        var view = ui.canvas.Descendants().OfType<ScrollView>().First(static view => view.activeInHierarchy);
        view.normalizedPosition = new(0, pixels == 1 ? 0 : 1 - pixels / (view.content.height - view.height));
    }

    /// <param name="down">How far; 1 is the end.</param>
    static Exhibit Street(string name, float down) => UiStage.Show("offers/" + name, Market, (ui, run) =>
    {
        ui.state = UiState.HUB_SHOP;
        ui.Get<ShopScreen>().LookAt(isOffers: true);
        run(1);
        if (down > 0) Scroll(ui, down);
    });

    static Exhibit Look(string name, OfferId id) => UiStage.Show("offers/" + name, Market, (ui, run) =>
    {
        ui.state = UiState.HUB_SHOP;
        run(0.3f);
        ui.Get<LootpackScreen>().Open(ui.sim.offers.GetShopPack(id)!);
    });

    static Exhibit Open(string name, OfferId id, float after) => UiStage.Show("offers/" + name, Market, (ui, run) =>
    {
        ui.state = UiState.HUB_SHOP;
        run(0.3f);
        ui.sim.credits.SetAmountForLoading(5000);
        var pack = ui.sim.offers.GetShopPack(id)!;
        ui.Get<LootpackScreen>().Open(pack, pack.isIAP ? new UiCommandGrantPurchase(new("", pack.iapIndex), UiState.HUB_SHOP, null)
            : new UiCommandBuyShopPack(pack, UiState.HUB_SHOP, null));
    }, after);

    static Exhibit Small(string name, FlashOffer offer) => UiStage.Show("offers/flash-" + name, Market, (ui, run) =>
    {
        ui.state = UiState.HUB_SHOP;
        ui.sim.UnlockSkin(HeroSkins.HILT_PIJAMA);
        run(0.3f);
        ui.Get<FlashOfferScreen>().ShowBuyFlashOfferPopup(offer);
    });

    /// <summary>How the small sign swings, and what it may say.</summary>
    sealed class Signs : Element
    {
        public Signs()
        {
            Add(new Panel());
            for (var i = 0; i < 6; i++) Put(i, 0, new OfferButton { isNew = true, timeLeft = 0.9f, swing = i * 0.14f });
            string[] sprites = ["parcel/parcel", "pumpkin/pumpkin", "stocking/stocking", "cake/cake", "backpack/backpack", "gate/gate"];
            for (var i = 0; i < 6; i++) Put(i, 1, new OfferButton { sprite = sprites[i], timeLeft = 1 - i * 0.19f, swing = 4 });
        }

        void Put(int column, int row, OfferButton button)
        {
            button.area = (58 + column * 164, 72 + row * 222, OfferButton.SIZE, OfferButton.SIZE);
            button.SetScale(1.5f);
            Add(button);
        }
    }
}
