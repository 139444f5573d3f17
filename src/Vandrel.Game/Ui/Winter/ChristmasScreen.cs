using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>The winter feast, from the battle, the camp or wherever candies are missing. Its panels are made for the first guest.</summary>
public sealed class ChristmasScreen(UiManager ui) : Screen(ui, UiState.CHRISTMAS_PANEL)
{
    PanelChristmasOffers? made;
    (int row, int place) lastOfferSelected;
    int wasLeft;
    Simulator? treeOf;

    public PanelChristmasOffers panel => made ??= Make();

    PanelChristmasOffers Make()
    {
        var panel = Add(new PanelChristmasOffers(), Layer.HUB);
        panel.InitStrings();
        panel.buttonBack.onClick = Close;
        panel.infoButton.onClick = () =>
        {
            ui.AddUiSound("uiPopupAppear");
            ui.Push(UiState.CHRISTMAS_OFFERS_INFO_POPUP);
        };
        panel.treeTabButton.gameButton.onClick = () => OnTabClicked(true);
        panel.offersTabButton.gameButton.onClick = () => OnTabClicked(false);
        for (var i = 0; i < panel.candyTreats.Length; i++)
        {
            var treat = (CandyTreatScreen.Treat)i;
            panel.candyTreats[i].onClick = () => ui.Get<CandyTreatScreen>().Open(treat);
        }
        return panel;
    }

    /// <summary>Where candies fly to.</summary>
    public DropPosition GetFlight(Element from) => SideCurrencies.GetFlight(from, panel.candies);

    public DropPosition GetFlight(CandyTreatScreen.Treat from) => GetFlight(panel.candyTreats[(int)from]);

    public override bool IsDue(UiState state) => sim.feasts.IsChristmasTreeEnabled() && sim.feasts.showChristmasEventPopup;
    public override void InitStrings() => made?.InitStrings();

    public override Menu Enter(UiState state, UiState old)
    {
        if (panel.tree.rows.Count == 0 || treeOf != sim) ShowTree();
        panel.GoToTab(isTree: true);
        // What can be bought first hangs at the bottom.
        panel.treeScroll.scrollRect.normalizedPosition = default;
        ui.command = new UiCommandLookedAtTree();
        ui.command = new UiCommandLookedAtOutOfShopOffers();
        return new(ui.menu.hub, -1, panel);
    }

    void ShowTree()
    {
        treeOf = sim;
        panel.tree.Init(sim);
        for (var row = 0; row < panel.tree.treeOffers.Length; row++)
            for (var i = 0; i < panel.tree.treeOffers[row].Length; i++)
            {
                var at = (row, i);
                panel.tree.treeOffers[row][i].onClick = () => OnClickedChristmasOffer(at);
            }
    }

    void Close()
    {
        ui.AddUiSound("uiTabSwitch");
        ui.Pop();
    }

    void OnTabClicked(bool isTree)
    {
        if (panel.showingTreeTab == isTree)
        {
            ui.AddUiSound("uiDefaultFailClick");
            return;
        }
        ui.AddUiSound("uiTabSwitch");
        if (isTree) panel.GoToTab(true);
        else GoToOffersTab();
        ui.MarkStateChanged();
    }

    void GoToOffersTab()
    {
        panel.GoToTab(isTree: false);
        ui.command = new UiCommandLookedAtTreats();
        sim.tutorial.SawTreats();
    }

    // ---------------------------------------------------------------- presents

    void OnClickedChristmasOffer((int row, int place) at)
    {
        lastOfferSelected = at;
        panel.tree.taken = null;
        wasLeft = sim.offers.christmasOfferBundle.tree[at.row][at.place].offer.purchasesLeft;
        ui.Get<FlashOfferScreen>().ShowBuyFlashOfferPopup(sim.offers.christmasOfferBundle.tree[at.row][at.place].offer);
    }

    /// <summary>From the purchase: the present that was taken lights up its neighbours.</summary>
    public override void Return(UiState state, UiState from)
    {
        if (from != UiState.BUY_FLASH_OFFER || wasLeft == 0
            || sim.offers.christmasOfferBundle.tree[lastOfferSelected.row][lastOfferSelected.place].offer.purchasesLeft > 0) return;
        (wasLeft, panel.tree.taken, panel.tree.sinceTaken) = (0, lastOfferSelected, 0);
        Tweens.Wait(0.5f).OnComplete(() => ui.AddUiSound("soundChristmasTreeStrings"));
        Tweens.Wait(0.9f).OnComplete(() => ui.AddUiSound("soundChristmasTreeBalls"));
        if (!sim.offers.christmasOfferBundle.IsTreeFullyPurchased()) return;
        var scroll = panel.treeScroll.scrollRect;
        scroll.normalizedPosition = default;
        Tweens.Wait(ChristmasTree.PARADE).OnComplete(() =>
        {
            ui.AddUiSound("treeFullyPurchasedAnim");
            Tweens.To(() => scroll.normalizedPosition.Y, y => scroll.normalizedPosition = new(0, y), 1, panel.tree.paradeLength);
        });
    }

    /// <summary>Where more candies are.</summary>
    public void RedirectToCandiesShop()
    {
        ui.state = UiState.CHRISTMAS_PANEL;
        GoToOffersTab();
        ui.AddUiSound("uiTabSwitch");
    }

    // ---------------------------------------------------------------- what it shows

    public override void Refresh(float dt)
    {
        // Watched from here: they fly straight into their counter.
        if (sim.video is { isWatched: true, currency: CurrencyType.CANDY, isCapped: true } && ui.commands.Count == 0)
            ui.command = new UiCommandFreeCurrencyCollect(GetFlight(CandyTreatScreen.Treat.VIDEO));
        // The first look at the tree begins at its star.
        if (sim.tutorial.christmasTreeEventUnlocked == TutorialManager.ChristmasTreeEventUnlocked.WAIT_ANIM)
            panel.treeScroll.scrollRect.normalizedPosition = new(0, 1 - Math.Clamp((sim.tutorial.timeCounter - 0.5f) / 1.5f, 0, 1));
        if (!HasNews((int)ui.realTime, sim.candies.amount)) return;
        panel.tree.candies = sim.candies.amount;
        panel.candies.SetCurrency(CurrencyType.CANDY, GetText(sim.candies.amount), setColor: true);
        panel.offersTabButton.gameButton.interactable = sim.tutorial.christmasTreeEventUnlocked >= TutorialManager.ChristmasTreeEventUnlocked.OPEN_SHOP_TAB;
        panel.offersNotificationBadge.numNotifications = sim.feasts.HasNewTreats()
            && sim.tutorial.christmasTreeEventUnlocked == TutorialManager.ChristmasTreeEventUnlocked.FIN ? 1 : 0;
        if (panel.showingTreeTab) ShowDailyCap();
        else UpdateOffersTab();
    }

    void ShowDailyCap()
    {
        var (cane, collected, cap) = (panel.candiesDailyCap, sim.feasts.candyAmountCollectedSinceLastDailyCapReset, sim.host.titleData.christmasCandyCapAmount);
        cane.active = !sim.feasts.candyDropAlreadyDisabled;
        cane.value = cap > 0 ? (float)Math.Clamp(collected / cap, 0, 1) : 0;
        cane.label = collected < cap ? LM.Get("CANDY_DAILY_CAP") : LM.Get("SHOP_FLASH_OFFER_TIMER", GetResetText());
        cane.text = collected < cap ? $"{GetText(collected)} / {GetText(cap)}" : "";
    }

    /// <summary>Prices in candies are written out, so everything else is, too.</summary>
    public static string GetText(double candies) => Math.Floor(candies).ToString("N0", LM.culture);

    /// <summary>When pockets, videos and the free treat are new again.</summary>
    public string GetResetText() => sim.host.trustedNow == null ? LM.Get("UI_SHOP_CHEST_0_WAIT")
        : GameMath.GetTimeDatailedShortenedString(sim.feasts.GetDailtyCapResetTimer());

    void UpdateOffersTab()
    {
        var (title, isOver) = (sim.host.titleData, sim.feasts.candyDropAlreadyDisabled);
        Show(CandyTreatScreen.Treat.VIDEO, title.christmasAdCandiesAmount, new("theatre/theatre", "candy/candy"), isOver,
            sim.CanWatchVideoForFreeCurrency(CurrencyType.CANDY) ? LM.Get("UI_AD_WATCH") : sim.host.trustedNow == null
                || !sim.host.isVideoAvailable ? LM.Get("UI_SHOP_AD_LATER") : GetResetText());
        Show(CandyTreatScreen.Treat.FREE, title.christmasFreeCandiesAmount, new("hat/stocking", "candy/candy", "candy/gemblue"), isOver,
            sim.feasts.CanCollectFreeCandies() ? LM.Get("UI_SHOP_CHEST_0") : GetResetText());
        Show(CandyTreatScreen.Treat.STORE, IapManager.CANDY_PACK_AMOUNT, new("barrel/barrel", "candy/candy", "candy/gemgreen", "candy/gemblue"), false,
            IapManager.GetProductPrice(IapIds.CANDY_PACK_02));
        panel.ShowOffers(isOver ? "" : title.christmasOfferConfig is { } config && sim.host.trustedNow is { } now
            ? $"{LM.Get("EVENT_ENDS_IN")} {GameMath.GetTimeDatailedShortenedString(config.candyDropLimitDateParsed - now)}" : LM.Get("UI_SHOP_CHEST_0_WAIT"),
            sim.host.trustedNow == null ? []
                : [.. sim.offers.specialOfferBoard.outOfShopOffers.Select(offer => PackLook.GetView(sim, offer.offerPack!, offer.offerEndTime))],
            index => ui.Get<LootpackScreen>().Open(sim.offers.specialOfferBoard.outOfShopOffers[index]));
    }

    void Show(CandyTreatScreen.Treat treat, double amount, Hoard hoard, bool isOver, string price) =>
        panel.candyTreats[(int)treat].Show(new(FlashOfferWidget.Kind.TREAT, LM.Get("UNLOCK_REWARD_CANDIES", GetText(amount)), "", price)
        {
            hoard = hoard, isGift = treat != CandyTreatScreen.Treat.STORE && !isOver, soldText = isOver ? LM.Get("UI_MERCHANT_ITEM_SOLDOUT") : "",
        });
}
