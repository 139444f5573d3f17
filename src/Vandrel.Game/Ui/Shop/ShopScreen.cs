using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>The same shelves as a page of their own, for those who come from the hub.</summary>
public sealed class PanelHubShop : HubPage
{
    public readonly PanelShop panelShop = new();
    public readonly VndScrollView shopTargetParent;
    public readonly MenuShowCurrency menuShowCurrencyCredits, menuShowCurrencyAeons;

    public PanelHubShop() : base("cart/shop")
    {
        textHeader.area = (126, 12, 290, 80);
        Add(menuShowCurrencyAeons = new MenuShowCurrency { area = (446, 23, 236, 58) });
        Add(menuShowCurrencyCredits = new MenuShowCurrency { area = (714, 23, 236, 58) });
        Add(shopTargetParent = new VndScrollView { insets = (0, 104, 0, 16), content = panelShop });
    }

    public void InitStrings()
    {
        textHeader.text = LM.Get("UI_TAB_SHOP");
        panelShop.InitStrings();
    }
}

/// <summary>Where gems go.</summary>
public sealed class ShopScreen : Screen
{
    public readonly PanelShop panelShop = new();
    readonly VndScrollView scrollView;
    readonly PanelHubShop panelHubShop;
    int shownSecond;

    public ShopScreen(UiManager ui) : base(ui, UiState.SHOP, UiState.HUB_SHOP)
    {
        scrollView = Add(new VndScrollView { content = panelShop }, Layer.MENU);
        panelHubShop = Add(new PanelHubShop(), Layer.HUB);
        panelHubShop.buttonBack.onClick = CloseHubShop;
        InitShop(panelShop);
        InitShop(panelHubShop.panelShop);
    }

    void InitShop(PanelShop panel)
    {
        for (var i = 0; i < panel.shopLootPacks.Length; i++)
        {
            var index = i;
            panel.shopLootPacks[i].onClick = () => ui.Get<LootpackScreen>().Open(sim.lootpacks[index]);
        }
        panel.panelMineScrap.onClick = () => ui.Get<MineScreen>().OnClickedMine(sim.mineScrap);
        panel.panelMineToken.onClick = () => ui.Get<MineScreen>().OnClickedMine(sim.mineToken);
        panel.panelTrinket.onClick = () => ui.Get<TrinketPackPopup>().OnClickedTrinketPack();
        for (var i = 0; i < panel.adventureFlashOfferPacks.Length; i++)
        {
            var index = i;
            panel.adventureFlashOfferPacks[i].buttonUpgradeAnim.gameButton.onClick = () => ui.Get<FlashOfferScreen>().ShowBuyFlashOfferPopup(offers[index]);
        }
    }

    void CloseHubShop()
    {
        ui.AddUiSound("uiPopupDisappear");
        ui.Pop();
    }

    public override Menu Enter(UiState state, UiState old)
    {
        if (offers.Length > 0) ui.command = new UiCommandLookedAtSpecialOffers();
        if (state == UiState.HUB_SHOP)
        {
            panelHubShop.shopTargetParent.scrollRect.normalizedPosition = new(0, 1);
            return new Menu(true, -1, panelHubShop);
        }
        return new(false, 4, scrollView) { header = "UI_TAB_SHOP", icon = "cart/shop", scrolls = true };
    }

    public override void InitStrings()
    {
        panelShop.InitStrings();
        panelHubShop.InitStrings();
    }

    /// <summary>Where bought money flies to in the hub. Gems have a counter there; for others one comes in.</summary>
    /// <param name="types">All that flies.</param>
    public DropPosition GetDropPosition(CurrencyType[] types, int index)
    {
        var type = types[index];
        var counter = type == CurrencyType.GEM ? panelHubShop.menuShowCurrencyCredits.GetCurrencyTransform().centre
            : type == CurrencyType.TRINKET_BOX ? panelHubShop.panelShop.panelTrinket.centre
            : ui.Get<SideCurrencies>().panelCurrencyOnTop[types.Take(index).Count(static other => other != CurrencyType.GEM) % 2].currencyFinalPosReference;
        return new() { endPos = new(0, -.1f, 0), invPos = SideCurrencies.ToBattle(counter), showSideCurrency = type is not (CurrencyType.GEM or CurrencyType.TRINKET_BOX) };
    }

    // ---------------------------------------------------------------- what it shows

    public override void Refresh(float dt)
    {
        ScrollToLesson();
        // Clocks run, and gems may drop in the fight meanwhile.
        var second = (int)ui.realTime;
        if (!ui.stateJustChanged && second == shownSecond) return;
        shownSecond = second;
        if (ui.state == UiState.SHOP)
        {
            UpdateShopScreen(panelShop);
            return;
        }
        UpdateShopScreen(panelHubShop.panelShop);
        panelHubShop.menuShowCurrencyCredits.SetCurrency(CurrencyType.GEM, sim.credits.GetString(), setColor: true);
        panelHubShop.menuShowCurrencyAeons.active = sim.hasDailies;
        panelHubShop.menuShowCurrencyAeons.SetCurrency(CurrencyType.AEON, sim.aeons.GetString(), setColor: true);
    }

    /// <summary>What the guide talks about must be in sight.</summary>
    void ScrollToLesson()
    {
        var tutorial = sim.tutorial;
        if (tutorial.shopTab == TutorialManager.ShopTab.IN_TAB || tutorial.mineUnlock == TutorialManager.MineUnlock.UNLOCKED) scrollView.scrollRect.normalizedPosition = new(0, 1);
        else if (tutorial.trinketShop == TutorialManager.TrinketShop.UNLOCKED && ui.stateJustChanged) scrollView.scrollRect.Show(panelShop.panelTrinket, 100);
        else if (tutorial.flashOffersUnlocked == TutorialManager.FlashOffersUnlocked.SHOW_MESSAGE) scrollView.scrollRect.normalizedPosition = default;
    }

    void UpdateShopScreen(PanelShop panel)
    {
        for (var i = 0; i < panel.shopLootPacks.Length; i++)
        {
            var (pack, card) = (sim.lootpacks[i], panel.shopLootPacks[i]);
            card.Show(pack, [.. GetHints(pack)]);
            card.SetPrice(pack is ShopPackLootpackFree ? GetFreeLootpackText(sim) : pack.GetPriceString(), sim.CanOpenLootpack(pack));
        }
        Show(panel.panelMineScrap, sim.mineScrap, static unlock => unlock.reward is UnlockRewardMineScrap);
        Show(panel.panelMineToken, sim.mineToken, static unlock => unlock.reward is UnlockRewardMineToken);
        ShowTrinketPack(panel);
        var offers = this.offers;
        for (var i = 0; i < offers.Length; i++) panel.adventureFlashOfferPacks[i].canAfford = offers[i].purchasesLeft == 0 || sim.CanAffordFlashOffer(offers[i]);
        panel.SetFlashOffers([.. offers.Select(GetView)], sim.flashOfferBundle is { } bundle && sim.host.trustedNow is { } now
            ? LM.Get("SHOP_FLASH_OFFER_TIMER", GameMath.GetTimeDatailedShortenedString(TimeSpan.FromSeconds(Math.Max(0, bundle.GetRemainingDur(now))))) : LM.Get("UI_SHOP_CHEST_0_WAIT"));
    }

    /// <summary>Boxes that were found cost nothing. Others cost whatever the player has enough of.</summary>
    void ShowTrinketPack(PanelShop panel)
    {
        var (pack, card, found) = (sim.shopPackTrinket, panel.panelTrinket, sim.numTrinketPacks);
        panel.hasTrinkets = sim.numTrinketSlots > 0;
        panel.trinketStockNotification.numNotifications = found;
        var isSpecial = sim.hasDailies && sim.aeons.CanAfford(pack.specialCost);
        card.Show(pack, ("trinket/trinket", LM.Get("UI_TRINKET")));
        card.priceIcon = found > 0 ? ButtonUpgradeAnim.IconType.NONE : isSpecial ? ButtonUpgradeAnim.IconType.AEONS : ButtonUpgradeAnim.IconType.CREDITS;
        card.SetPrice(found > 0 ? LM.Get("UI_MERCHANT_ITEM_HOWMANY", found) : GameMath.GetDoubleString(isSpecial ? pack.specialCost : pack.cost), found > 0 || isSpecial || sim.credits.CanAfford(pack.cost));
    }

    void Show(MineCard card, Mine mine, Func<Unlock, bool> opensIt)
    {
        card.Show(mine, MineScreen.GetName(mine), mine.unlocked ? null : GetUnlockHint(opensIt) ?? LM.Get("UI_LOCKED"));
        if (mine.unlocked) card.SetStatus(mine, MineScreen.GetStatus(sim, mine), sim.CanCollectMine(mine));
    }

    IEnumerable<(string sprite, string text)> GetHints(ShopPack pack)
    {
        yield return ("armor/steel", pack.GetNumGears(sim.universalTotalBonus).ToString(LM.culture));
        if (pack.numRunes > 0) yield return ("rune/rune", pack.runeChance < 1 ? GameMath.GetPercentString(pack.runeChance, true) : pack.numRunes.ToString(LM.culture));
        foreach (var (type, currency) in new[] { (Simulator.LootType.TOKENS, CurrencyType.TOKEN), (Simulator.LootType.SCRAPS, CurrencyType.SCRAP) })
            if (sim.WillLootpackDropLootType(pack, type)) yield return (UiData.currencySprites[(int)currency], sim.GetLootpackSelectDescription(pack, type));
    }

    /// <summary>On the price tag of the free chest: the word, or how long it takes until the next one is there.</summary>
    public static string GetFreeLootpackText(Simulator sim) => sim.GetTimeForNextFreeLootpack() switch
    {
        -1 => LM.Get("UI_SHOP_CHEST_0"),
        -2 => LM.Get("UI_SHOP_CHEST_0_WAIT"),
        var seconds => GameMath.GetTimeString(seconds),
    };

    // ---------------------------------------------------------------- flash offers

    /// <summary>Those that a player can take: money and runes, for gems, for a video or for nothing.</summary>
    FlashOffer[] offers => !sim.tutorial.AreFlashOffersUnlocked() || sim.flashOfferBundle is not { } bundle ? []
        : [.. bundle.adventureOffers.Where(static offer => offer.costType != FlashOffer.CostType.CANDY && (offer.IsCurrencyOffer() || offer.type == FlashOffer.Type.RUNE))];

    PanelMerchantItem.View GetView(FlashOffer offer)
    {
        var isFree = FlashOfferScreen.IsGift(offer);
        return new(FlashOfferScreen.GetFlashOfferName(sim, offer, showAmount: true), FlashOfferScreen.GetFlashOfferImage(sim, offer), offer.purchasesLeft > 1 ? LM.Get("UI_MERCHANT_ITEM_HOWMANY", offer.purchasesLeft) : "",
            offer.purchasesLeft == 0 ? FlashOfferScreen.GetSoldText(offer) : FlashOfferScreen.GetPriceText(sim, offer),
            isFree || offer.purchasesLeft == 0, offer.purchasesLeft > 0, null);
    }
}
