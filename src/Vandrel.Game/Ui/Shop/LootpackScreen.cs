using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>A chest from the first look at it to the last thing that was inside.</summary>
public sealed class LootpackScreen : PopupScreen
{
    readonly ShopLootpackSelect shopLootpackSelect;
    readonly ShopLootpackOpening shopLootpackOpening;
    readonly ShopLootpackSummary shopLootpackSummary;
    ShopPack selectedShopPack = null!;

    public LootpackScreen(UiManager ui) : base(ui, UiState.SHOP_LOOTPACK_SELECT, UiState.SHOP_LOOTPACK_OPENING, UiState.SHOP_LOOTPACK_SUMMARY)
    {
        shopLootpackSelect = Add(new ShopLootpackSelect { onClose = Close }, Layer.POPUP);
        shopLootpackOpening = Add(new ShopLootpackOpening(ui), Layer.SHOW);
        shopLootpackSummary = Add(new ShopLootpackSummary(), Layer.POPUP);
        shopLootpackSelect.buttonOpenPack.gameButton.onClick = OnClickedShopLootpackSelect;
        // Too dear: the press tells what is missing.
        shopLootpackSelect.buttonOpenPack.gameButton.throwClickEventWhenNoInteractable = true;
        shopLootpackSummary.buttonDone.onClick = Close;
    }

    public void Open(ShopPack shopPack)
    {
        selectedShopPack = shopPack;
        ui.AddUiSound("uiLootpackTap");
        ui.Push(UiState.SHOP_LOOTPACK_SELECT);
    }

    public override void InitStrings()
    {
        shopLootpackOpening.InitStrings();
        shopLootpackSummary.InitStrings();
    }

    public override Menu Enter(UiState state, UiState old)
    {
        if (state == UiState.SHOP_LOOTPACK_SELECT) ShowSelect();
        return Over(state switch
        {
            UiState.SHOP_LOOTPACK_SELECT => shopLootpackSelect,
            UiState.SHOP_LOOTPACK_OPENING => shopLootpackOpening,
            _ => shopLootpackSummary,
        });
    }

    public override void Leave(UiState state, UiState next)
    {
        if (state == UiState.SHOP_LOOTPACK_OPENING) shopLootpackOpening.Stop();
    }

    /// <summary>An opening can't be left: it ends by itself.</summary>
    public override void Back(UiState state)
    {
        if (state != UiState.SHOP_LOOTPACK_OPENING) Close();
    }

    public override void Refresh(float dt)
    {
        if (ui.state == UiState.SHOP_LOOTPACK_SELECT) RefreshSelect();
        else if (ui.state == UiState.SHOP_LOOTPACK_OPENING) RefreshOpening();
    }

    // ---------------------------------------------------------------- before

    void ShowSelect()
    {
        shopLootpackSelect.SetPack(selectedShopPack, [.. GetContents(sim, selectedShopPack)]);
        var isFree = selectedShopPack.cost == 0;
        var button = shopLootpackSelect.buttonOpenPack;
        button.iconUpType = isFree ? ButtonUpgradeAnim.IconType.NONE : ButtonUpgradeAnim.GetIconTypeFromCurrency(selectedShopPack.currency);
        button.textDown.text = LM.Get(isFree ? "UI_OPEN" : "UI_MERCHANT_SELECT_BUY");
        shopLootpackSelect.menuShowCurrency.active = !isFree;
        RefreshSelect();
    }

    void RefreshSelect()
    {
        shopLootpackSelect.canOpen = sim.CanOpenLootpack(selectedShopPack);
        shopLootpackSelect.buttonOpenPack.textUp.text = selectedShopPack is ShopPackLootpackFree ? ShopScreen.GetFreeLootpackText(sim) : selectedShopPack.GetPriceString();
        shopLootpackSelect.menuShowCurrency.SetCurrency(CurrencyType.GEM, sim.credits.GetString(), setColor: true);
    }

    /// <summary>What the pack may hold: picture, name, amount.</summary>
    public static IEnumerable<(string sprite, string name, string value)> GetContents(Simulator sim, ShopPack pack)
    {
        foreach (var (type, key, currency) in new[]
            { (Simulator.LootType.CREDITS, "UI_GEMS", CurrencyType.GEM), (Simulator.LootType.TOKENS, "UI_TOKENS", CurrencyType.TOKEN), (Simulator.LootType.SCRAPS, "UI_SCRAPS", CurrencyType.SCRAP) })
            if (sim.WillLootpackDropLootType(pack, type))
                yield return (UiData.currencySprites[(int)currency], LM.Get(key), sim.GetLootpackSelectDescription(pack, type));
        if (sim.WillLootpackDropLootType(pack, Simulator.LootType.RUNE))
            yield return ("rune/rune", LM.Get("UI_RUNE"), sim.GetAllBuyableRunes().Count > 0 ? sim.GetLootpackSelectDescription(pack, Simulator.LootType.RUNE) : LM.Get("RUNE_NOT_AVAILABLE"));
        if (sim.WillLootpackDropLootType(pack, Simulator.LootType.GEAR))
            yield return ("armor/steel", LM.Get("UI_ITEM_X", pack.GetNumGears(sim.universalTotalBonus)), "");
    }

    void OnClickedShopLootpackSelect()
    {
        if (!sim.CanOpenLootpack(selectedShopPack))
        {
            if (selectedShopPack is not ShopPackLootpackFree) ui.Get<CurrencyWarning>().Warn(CurrencyWarning.GetPopupTypeForCurrency(selectedShopPack.currency));
            return;
        }
        Open(selectedShopPack, new UiCommandOpenLootpack(selectedShopPack));
    }

    /// <param name="command">Opens it.</param>
    public void Open(ShopPack pack, UiCommand command)
    {
        selectedShopPack = pack;
        var isFree = pack is ShopPackLootpackFree;
        var opened = sim.lootpacksOpenedCount.Where(kind => kind.Key == nameof(ShopPackLootpackFree) == isFree).Sum(static kind => kind.Value);
        shopLootpackOpening.SetLootpack(pack, opened);
        shopLootpackSummary.SetPack(pack);
        ui.AddUiSound($"uiLootpackSelect/{(isFree ? 0 : pack is ShopPackLootpackRare ? 1 : 2)}");
        ui.command = command;
        if (ui.state == UiState.SHOP_LOOTPACK_SELECT) ui.Replace(UiState.SHOP_LOOTPACK_OPENING);
        else ui.Push(UiState.SHOP_LOOTPACK_OPENING);
    }

    /// <summary>Trinket boxes have a popup of their own, but open like any other chest.</summary>
    public void OpenTrinketBox(ShopPackTrinket pack, bool isSpecial)
    {
        selectedShopPack = pack;
        shopLootpackOpening.SetLootpack(pack, 0);
        shopLootpackSummary.SetPack(pack);
        ui.AddUiSound("uiLootpackSelect/2");
        ui.command = new UiCommandOpenTrinketPack(pack, isSpecial);
        ui.Replace(UiState.SHOP_LOOTPACK_OPENING);
    }

    // ---------------------------------------------------------------- during and after

    IEnumerable<Loot> loot => selectedShopPack is ShopPackTrinket ? Loot.GetTrinkets(sim) : Loot.GetAll(sim);

    void RefreshOpening()
    {
        // The chest was opened in this frame's step. The show only tells what was in it.
        if (!shopLootpackOpening.resultsReceived && ui.commands.Count == 0) shopLootpackOpening.SetResults(loot);
        if (!shopLootpackOpening.finished) return;
        ui.Replace(UiState.SHOP_LOOTPACK_SUMMARY);
        shopLootpackSummary.Show([.. loot], selectedShopPack is not ShopPackTrinket && sim.lootDropGears.Count > 0 && IsHintDue(sim.amountLootPacksOpenedForHint));
        ui.AddUiSound("uiPopupAppear");
    }

    /// <summary>Less and less often.</summary>
    internal static bool IsHintDue(int opened) => opened switch { < 31 => (opened - 2) % 3 == 0, < 101 => (opened - 2) % 10 == 0, _ => false };
}
