using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>A chest or a pack, from the first look at it to the last thing that was inside.</summary>
public sealed class LootpackScreen : PopupScreen
{
    readonly ShopLootpackSelect shopLootpackSelect;
    readonly ShopLootpackOpening shopLootpackOpening;
    readonly ShopLootpackSummary shopLootpackSummary;
    readonly PackShow packShow;
    readonly OutfitShow shopSkinPackOpening;
    ShopPack selectedShopPack = null!;

    /// <summary>The place of the board where the pack stands; null for what the shop always has.</summary>
    SpecialOfferKeeper? offer;

    public LootpackScreen(UiManager ui) : base(ui, UiState.SHOP_LOOTPACK_SELECT, UiState.SHOP_LOOTPACK_OPENING, UiState.SHOP_LOOTPACK_SUMMARY,
        UiState.SHOP_SKINPACK_OPENING)
    {
        shopLootpackSelect = Add(new ShopLootpackSelect { onClose = Close }, Layer.POPUP);
        shopLootpackOpening = Add(new ShopLootpackOpening(ui), Layer.SHOW);
        shopLootpackSummary = Add(new ShopLootpackSummary(), Layer.POPUP);
        packShow = Add(new PackShow(), Layer.SHOW);
        shopSkinPackOpening = Add(new OutfitShow(), Layer.SHOW);
        shopLootpackSelect.buttonOpenPack.gameButton.onClick = OnClickedShopLootpackSelect;
        // Too dear: the press tells what is missing.
        shopLootpackSelect.buttonOpenPack.gameButton.throwClickEventWhenNoInteractable = true;
        shopLootpackSummary.buttonDone.onClick = packShow.buttonCollect.onClick = Close;
        shopSkinPackOpening.stepButton.onClick = () =>
        {
            if (shopSkinPackOpening.finished) Close();
            else shopSkinPackOpening.Step();
        };
    }

    public void Open(ShopPack shopPack) => Open(shopPack, (SpecialOfferKeeper?)null);

    public void Open(SpecialOfferKeeper offer)
    {
        ui.command = new UiCommandReportOffer(offer.offerPack!, "CHECKOUT");
        Open(offer.offerPack!, offer);
    }

    void Open(ShopPack shopPack, SpecialOfferKeeper? offer)
    {
        (selectedShopPack, this.offer) = (shopPack, offer);
        ui.AddUiSound("uiLootpackTap");
        ui.Push(UiState.SHOP_LOOTPACK_SELECT);
    }

    public override void InitStrings()
    {
        shopLootpackOpening.InitStrings();
        shopLootpackSummary.InitStrings();
        packShow.InitStrings();
    }

    public override Menu Enter(UiState state, UiState old)
    {
        if (state == UiState.SHOP_LOOTPACK_SELECT) ShowSelect();
        return Over(state switch
        {
            UiState.SHOP_LOOTPACK_SELECT => shopLootpackSelect,
            UiState.SHOP_LOOTPACK_OPENING when selectedShopPack is ShopPackOffer => packShow,
            UiState.SHOP_LOOTPACK_OPENING => shopLootpackOpening,
            UiState.SHOP_SKINPACK_OPENING => shopSkinPackOpening,
            _ => shopLootpackSummary,
        });
    }

    public override void Leave(UiState state, UiState next)
    {
        if (state == UiState.SHOP_LOOTPACK_OPENING) shopLootpackOpening.Stop();
    }

    /// <summary>An opening can't be left: it ends by itself, or with its own button.</summary>
    public override void Back(UiState state)
    {
        if (!UiManager.IsInUnclosableMenus(state)) Close();
    }

    public override void Refresh(float dt)
    {
        if (ui.state == UiState.SHOP_LOOTPACK_SELECT) RefreshSelect();
        else if (ui.state == UiState.SHOP_LOOTPACK_OPENING) RefreshOpening();
    }

    // ---------------------------------------------------------------- before

    void ShowSelect()
    {
        shopLootpackSelect.SetPack(selectedShopPack, [.. GetContents(sim, selectedShopPack)],
            selectedShopPack is ShopPackOffer special ? PackLook.GetView(sim, special, null) : null,
            selectedShopPack is ShopPackRune ? LM.Get("RUNE_PACK_NOTIFICATION") : selectedShopPack.candies > 0 ? LM.Get("CANDY_TREAT_BUY_POPUP_DESC") : "");
        var isFree = selectedShopPack is ShopPackLootpackFree;
        var button = shopLootpackSelect.buttonOpenPack;
        button.iconUpType = ButtonUpgradeAnim.GetIconType(selectedShopPack);
        button.textDown.text = selectedShopPack.isIAP ? "" : LM.Get(isFree ? "UI_OPEN" : "UI_MERCHANT_SELECT_BUY");
        RefreshSelect();
    }

    void RefreshSelect()
    {
        // Sold, or over, while the player was thinking.
        if (offer != null && offer.offerPack != selectedShopPack)
        {
            Close();
            return;
        }
        shopLootpackSelect.canOpen = sim.chests.CanOpenLootpack(selectedShopPack);
        shopLootpackSelect.buttonOpenPack.textUp.text = selectedShopPack is ShopPackLootpackFree ? ShopScreen.GetFreeLootpackText(sim)
            : selectedShopPack.GetPriceString();
        shopLootpackSelect.timer = PackLook.GetTimer(sim, offer?.offerEndTime);
        CurrencyType[] shown = [.. GetBalances()];
        for (var i = 0; i < shopLootpackSelect.menuShowCurrencyList.Length; i++)
        {
            var counter = shopLootpackSelect.menuShowCurrencyList[i];
            counter.active = i < shown.Length;
            if (counter.active) counter.purse = shown[i];
        }
    }

    IEnumerable<CurrencyType> GetBalances()
    {
        var pack = selectedShopPack;
        if (pack.credits > 0 || !pack.isIAP) yield return CurrencyType.GEM;
        if (pack.scrapsMin > 0) yield return CurrencyType.SCRAP;
        if (pack.candies > 0) yield return CurrencyType.CANDY;
        if (pack.tokensMin > 0) yield return CurrencyType.TOKEN;
    }

    /// <summary>What the pack may hold: picture, name, amount.</summary>
    public static IEnumerable<(string sprite, string name, string value)> GetContents(Simulator sim, ShopPack pack)
    {
        foreach (var (type, key, currency) in new[]
            {
                (LootType.CREDITS, "UI_GEMS", CurrencyType.GEM), (LootType.TOKENS, "UI_TOKENS", CurrencyType.TOKEN),
                (LootType.SCRAPS, "UI_SCRAPS", CurrencyType.SCRAP),
                (LootType.CANDIES, "UI_CANDIES", CurrencyType.CANDY),
            })
            if (sim.chests.WillLootpackDropLootType(pack, type))
                yield return (UiData.currencySprites[(int)currency], LM.Get(key), sim.chests.GetLootpackSelectDescription(pack, type));
        if (sim.chests.WillLootpackDropLootType(pack, LootType.RUNE))
            yield return ("rune/rune", pack.numRunes > 1 ? LM.Get("UI_RUNES_PLURAL", pack.numRunes) : LM.Get("UI_RUNE"),
                sim.runes.GetAllBuyableRunes().Count > 0 ? sim.chests.GetLootpackSelectDescription(pack, LootType.RUNE) : LM.Get("RUNE_NOT_AVAILABLE"));
        if (sim.chests.WillLootpackDropLootType(pack, LootType.GEAR))
            yield return ("armor/steel", LM.Get("UI_ITEM_X", pack.GetNumGears(sim.universalTotalBonus)), Chests.GetLootpackAtLeastString(pack));
        if (pack.numTrinketPacks > 0)
            yield return (UiData.currencySprites[(int)CurrencyType.TRINKET_BOX], LM.Get("SHOP_PACK_FIVE_TRINKET_DESC", pack.numTrinketPacks), "");
        foreach (var skin in (pack.GetSkins() ?? []).Select(sim.GetSkinData)) yield return ("hanger/hanger", skin.GetName(), LM.Get(skin.belongsTo.nameKey));
    }

    void OnClickedShopLootpackSelect()
    {
        var pack = selectedShopPack;
        if (!sim.chests.CanOpenLootpack(pack))
        {
            if (pack is not ShopPackLootpackFree && !sim.CanCurrencyAfford(pack.currency, pack.cost))
                ui.Get<CurrencyWarning>().Warn(CurrencyWarning.GetPopupTypeForCurrency(pack.currency));
        }
        else if (pack.isIAP) ui.Get<StoreScreen>().OnClickedIAP(pack.iapIndex);
        else if (pack is not ShopPackOffer special) Open(pack, new UiCommandOpenLootpack(pack));
        else if (special.isSurprise) Open(pack, new UiCommandBuyShopPack(special, ui.state, null));
        else ui.Get<StoreScreen>().Rain(special.money, (state, path) => new UiCommandBuyShopPack(special, state, path));
    }

    /// <param name="command">Opens it.</param>
    public void Open(ShopPack pack, UiCommand command)
    {
        selectedShopPack = pack;
        ui.command = command;
        if (pack is ShopPackOffer) Begin(pack);
        else
        {
            var isFree = pack is ShopPackLootpackFree;
            var opened = pack is ShopPackTrinket ? 0 : sim.chests.lootpacksOpenedCount.Where(kind => kind.Key == nameof(ShopPackLootpackFree) == isFree)
                .Sum(static kind => kind.Value);
            shopLootpackOpening.SetLootpack(pack, opened);
            shopLootpackSummary.SetPack(pack);
        }
        ui.AddUiSound($"uiLootpackSelect/{pack switch { ShopPackLootpackFree => 0, ShopPackLootpackRare => 1, _ => 2 }}");
        var state = pack.numSkins > 0 ? UiState.SHOP_SKINPACK_OPENING : UiState.SHOP_LOOTPACK_OPENING;
        // What was looked at is gone; everything else stays below.
        if (ui.state is UiState.SHOP_LOOTPACK_SELECT or UiState.SHOP_TRINKET_OPEN_POPUP or UiState.BUY_FLASH_OFFER) ui.Replace(state);
        else ui.Push(state);
    }

    void Begin(ShopPack pack)
    {
        packShow.Begin();
        if (pack.GetSkins() is { } skins)
            shopSkinPackOpening.StartShopPack(pack.GetName(), skins.AsEnumerable().Reverse().Select(sim.GetSkinData)
                .Select(static skin => new OutfitShow.Outfit(HeroPortrait.GetFigure(skin.belongsTo.id), skin.index, skin.GetName())));
    }

    // ---------------------------------------------------------------- during and after

    IEnumerable<Loot> loot => selectedShopPack is ShopPackTrinket ? Loot.GetTrinkets(sim) : Loot.GetAll(sim);

    void RefreshOpening()
    {
        // The chest was opened in this frame's step. The show only tells what was in it.
        if (selectedShopPack is ShopPackOffer)
        {
            if (packShow is { isWaiting: true } && ui.commands.Count == 0) packShow.SetResults(loot.Select(PackThing.Of));
            return;
        }
        if (!shopLootpackOpening.resultsReceived && ui.commands.Count == 0) shopLootpackOpening.SetResults(loot);
        if (!shopLootpackOpening.finished) return;
        // A single trinket has been seen well enough.
        if (selectedShopPack is ShopPackTrinket)
        {
            Close();
            return;
        }
        ui.Replace(UiState.SHOP_LOOTPACK_SUMMARY);
        shopLootpackSummary.Show([.. loot], sim.chests.lootDropGears.Count > 0 && IsHintDue(sim.chests.amountLootPacksOpenedForHint));
        ui.AddUiSound("uiPopupAppear");
    }

    /// <summary>Less and less often.</summary>
    internal static bool IsHintDue(int opened) => opened switch { < 31 => (opened - 2) % 3 == 0, < 101 => (opened - 2) % 10 == 0, _ => false };
}
