/*
 * Runs the shop, which exists twice: as a tab and as a page of the hub. Both copies get the same
 * handlers from InitShop and share one choice between vault and offers, and the panel property
 * picks the copy that is open. Enter and the tabs go through LookAt, which sets that choice.
 * Refresh then reads the simulation and fills the visible half of the open copy. Taps open other
 * screens or leave a command in ui.command; nothing here changes the simulation directly.
 */
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>The same shop as a page of its own, for those who come from the hub.</summary>
public sealed class PanelHubShop : HubPage
{
    public readonly PanelShop panelShop;
    public readonly MenuShowCurrency menuShowCurrencyCredits, menuShowCurrencyAeons;

    public PanelHubShop() : base("cart/shop")
    {
        textHeader.area = (126, 12, 290, 80);
        Add(menuShowCurrencyAeons = new MenuShowCurrency { area = (446, 23, 236, 58), purse = CurrencyType.AEON });
        Add(menuShowCurrencyCredits = new MenuShowCurrency { area = (714, 23, 236, 58), purse = CurrencyType.GEM });
        Add(panelShop = new PanelShop { insets = (0, 104, 0, 16) });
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
    public readonly PanelHubShop panelHubShop;

    /// <summary>Offers that the player hasn't seen before this visit.</summary>
    readonly HashSet<ShopPackOffer> newOffers = [], seenOffers = [];
    /// <summary>
    /// The first is copied into both panels by LookAt. The second is a request for one scroll to
    /// the gems: OpenVault sets it, and the next Refresh that gets past HasNews uses it up.
    /// </summary>
    bool isLookingAtOffers, isShortOfGems;

    public ShopScreen(UiManager ui) : base(ui, UiState.SHOP, UiState.HUB_SHOP)
    {
        Add(panelShop, Layer.MENU);
        panelHubShop = Add(new PanelHubShop(), Layer.HUB);
        panelHubShop.buttonBack.onClick = CloseHubShop;
        InitShop(panelShop);
        InitShop(panelHubShop.panelShop);
    }

    /// <summary>The one that is open.</summary>
    PanelShop panel => ui.IsInHubMenus() ? panelHubShop.panelShop : panelShop;

    /// <summary>
    /// Called once per copy. The handlers hold positions and look up the pack, mine or offer when
    /// tapped, so they stay valid when the simulation replaces what stands there. The parameter
    /// hides the panel property here.
    /// </summary>
    void InitShop(PanelShop panel)
    {
        panel.tabs.buttonTabVault.gameButton.onDown = () => OnClickedTab(false);
        panel.tabs.buttonTabOffers.gameButton.onDown = () => OnClickedTab(true);
        var (vault, offers) = (panel.vault, panel.offers);
        for (var i = 0; i < vault.shopLootPacks.Length; i++)
        {
            // A for loop has one variable for all its rounds. Without this copy every handler
            // would see the value i has after the loop, which is one past the last pack.
            var index = i;
            vault.shopLootPacks[i].onClick = () => ui.Get<LootpackScreen>().Open(sim.chests.lootpacks[index]);
        }
        vault.panelMineScrap.onClick = () => ui.Get<MineScreen>().OnClickedMine(sim.mines.mineScrap);
        vault.panelMineToken.onClick = () => ui.Get<MineScreen>().OnClickedMine(sim.mines.mineToken);
        vault.panelTrinket.onClick = () => ui.Get<TrinketPackPopup>().OnClickedTrinketPack();
        // The enum value serves as the index, so socialRewardOffers needs a card at the number of
        // each network.
        foreach (var network in Enum.GetValues<SocialRewards.Network>())
            vault.socialRewardOffers[(int)network].onClick = () => ui.Get<SocialRewardScreen>().Open(network);
        vault.shopCharmPacks[0].onClick = () => ui.Get<CharmPackScreen>().Open(isBig: false);
        vault.shopCharmPacks[1].onClick = () => ui.Get<CharmPackScreen>().Open(isBig: true);
        vault.panelFreeCredits.onClick = OnClickedFreeCredits;
        // Starts at 1, so slot 0 gets no store handler; the free gems have their own just above.
        // The index is also the product number that OnClickedIAP expects and that ShowGems uses
        // for the price.
        for (var i = 1; i < vault.gemPacks.Length; i++)
        {
            var product = i;
            vault.gemPacks[i].onClick = () => ui.Get<StoreScreen>().OnClickedIAP(product);
        }
        offers.secondAnniversaryOfferButton.onClick = () =>
        {
            ui.AddUiSound("uiPopupAppear");
            ui.Push(UiState.SECOND_ANNIVERSARY_POPUP);
        };
        // The lists are passed as functions because a bundle can be missing now and present at the
        // time of the tap.
        Bind(offers.halloweenFlashOfferPacks, () => sim.offers.halloweenFlashOfferBundle?.offers);
        Bind(offers.adventureFlashOfferPacks, () => sim.offers.flashOfferBundle?.adventureOffers);
        Bind(offers.flashOfferPacks, () => sim.offers.flashOfferBundle?.offers);
    }

    /// <summary>
    /// Ties each card to the offer at the same position. That works because GetViews keeps the
    /// order of the list when UpdateOffers fills the cards. While there is no bundle a tap does
    /// nothing.
    /// </summary>
    void Bind(PanelOffers.Section section, Func<List<FlashOffer>?> getOffers)
    {
        for (var i = 0; i < section.cards.Length; i++)
        {
            var index = i;
            section.cards[i].onClick = () =>
            {
                if (getOffers() is { } offers) ui.Get<FlashOfferScreen>().ShowBuyFlashOfferPopup(offers[index]);
            };
        }
    }

    // ---------------------------------------------------------------- what the player does

    void CloseHubShop()
    {
        ui.AddUiSound("uiPopupDisappear");
        ui.Pop();
    }

    void OnClickedTab(bool isOffers)
    {
        // Tapping the half that is already open must not play the sound, throw away the scroll
        // position or send the command of LookAt again.
        if (isOffers == isLookingAtOffers) return;
        ui.AddUiSound("uiTabSwitch");
        panel.ResetScrollPosition();
        LookAt(isOffers);
    }

    /// <summary>Which half is open stays so until the player changes it.</summary>
    public void LookAt(bool isOffers)
    {
        // Both copies are set together, so whoever changes between tab and hub page finds the same
        // half open.
        panelShop.isLookingAtOffers = panelHubShop.panelShop.isLookingAtOffers = isLookingAtOffers = isOffers;
        ui.MarkStateChanged();
        if (!isOffers) return;
        newOffers.Clear();
        // Add comes first in the condition on purpose: it records the offer even when hasAllSeen
        // keeps it from being marked. With two unseen offers the first call marks both as new. The
        // next call finds them in seenOffers and leaves newOffers empty.
        foreach (var offer in sim.offers.specialOfferBoard.aliveOffers)
            if (seenOffers.Add(offer.offerPack!) && !sim.offers.specialOfferBoard.hasAllSeen) newOffers.Add(offer.offerPack!);
        ui.command = new UiCommandLookedAtSpecialOffers();
    }

    /// <summary>Whoever misses something finds it in the chests, and gems further down.</summary>
    public void OpenVault(bool isShortOfGems = false)
    {
        ui.AddUiSound("uiTabSwitch");
        // Comes before the change of state, because Enter calls LookAt with whatever
        // isLookingAtOffers holds by then.
        LookAt(isOffers: false);
        ui.state = ui.IsInHubMenus() ? UiState.HUB_SHOP : UiState.SHOP;
        // The parameter hides the field, hence the this. A call without the argument also
        // withdraws an earlier request that hasn't been used yet.
        this.isShortOfGems = isShortOfGems;
    }

    void OnClickedSpecialOffer(int index)
    {
        // The cards were filled from the same sequence in the same order, but an offer may have
        // run out since. An index past the end then gives null, and nothing opens.
        if (specialOffers.ElementAtOrDefault(index) is { } offer) ui.Get<LootpackScreen>().Open(offer);
    }

    void OnClickedFreeCredits()
    {
        // The same condition decides in ShowGems whether the card looks affordable, so a tap while
        // no video is available has no effect.
        if (!sim.CanWatchVideoForFreeCurrency(CurrencyType.GEM)) return;
        ui.command = new UiCommandFreeCurrency(CurrencyType.GEM, sim.host.titleData.freeCreditsAmount);
        ui.AddUiSound("uiPurchaseGemPack");
    }

    public override Menu Enter(UiState state, UiState old)
    {
        // Goes by the state being entered, not by the panel property, which asks the ui where it
        // is.
        var panel = state == UiState.HUB_SHOP ? panelHubShop.panelShop : panelShop;
        panel.ResetScrollPosition();
        panel.tabs.Greet();
        // Repeats the choice from the last visit. If that was the offers, the marks for new ones
        // are worked out again and the command is sent again.
        LookAt(isLookingAtOffers);
        return state == UiState.HUB_SHOP ? new(true, -1, panelHubShop) : new(false, 4, panelShop) { header = "UI_TAB_SHOP", icon = "cart/shop" };
    }

    public override void InitStrings()
    {
        panelShop.InitStrings();
        panelHubShop.InitStrings();
    }

    /// <summary>Where bought money flies to on a page. What has no counter there gets one for a moment.</summary>
    public DropPosition GetDropPosition(CurrencyType type)
    {
        if (type == CurrencyType.CANDY) return ui.Get<ChristmasScreen>().GetFlight(CandyTreatScreen.Treat.STORE);
        var flight = type == CurrencyType.TRINKET_BOX ? SideCurrencies.GetFlight(ui.canvas, panelHubShop.panelShop.tabs.buttonTabVault)
            : GetFlight(ui.canvas, type);
        // Shifts trinket boxes and whatever GetFlight returned. Candy has already left the method
        // with its position unchanged.
        flight.endPos.Y -= 0.1f;
        return flight;
    }

    /// <summary>The shop counts gems itself.</summary>
    public DropPosition GetFlight(Element from, CurrencyType type)
    {
        // Null means that no gem counter of the shop is in sight, or that the currency isn't gems.
        // Both go to SideCurrencies below, and so do aeons, although the hub page has a counter
        // for them.
        var counter = type != CurrencyType.GEM ? null : ui.IsOpen(UiState.HUB_SHOP) ? panelHubShop.menuShowCurrencyCredits
            : ui.IsOpen(UiState.SHOP) ? ui.tabMenu.menuShowCurrency[0] : null;
        return counter != null ? SideCurrencies.GetFlight(from, counter) : ui.Get<SideCurrencies>().GetFlight(from, type);
    }

    // ---------------------------------------------------------------- what it shows

    public override void Refresh(float dt)
    {
        // Has to run ahead of the HasNews check, and so on each call: it may switch to the other
        // half through LookAt, and the rest of this method must already work with that half.
        var lesson = FindLesson();
        // Clocks run, and gems may drop in the fight meanwhile.
        if (!HasNews((int)ui.realTime)) return;
        panel.tabs.hasOffers = specialOffers.Any();
        // Counts up to 2: one for flash offers that are unlocked and unseen, one for the
        // anniversary. A missing bundle doesn't match the pattern and counts as 0.
        panel.tabs.offersNotificationBadge.numNotifications = (sim.tutorial.AreFlashOffersUnlocked()
            && sim.offers.flashOfferBundle is { hasSeen: false } ? 1 : 0)
            + (sim.feasts.secondAnniversaryEventEnabled && sim.feasts.IsThereNotificationsPendingFromSecondAnniversaryOffer() ? 1 : 0);
        if (isLookingAtOffers) UpdateOffers(panel.offers);
        else UpdateVault(panel.vault);
        // A lesson scrolls only right after a change of state; otherwise the player couldn't
        // scroll away from it. It goes before the request for gems, as both can't be in sight at
        // once.
        if (lesson != null && ui.stateJustChanged) panel.vaultView.scrollRect.Show(lesson, 100);
        else if (isShortOfGems) panel.vaultView.scrollRect.Show(panel.vault.gemPacks[^1]);
        // Cleared even if the lesson won, so that the page doesn't jump to the gems some time
        // later.
        isShortOfGems = false;
        if (ui.state != UiState.HUB_SHOP) return;
        panelHubShop.menuShowCurrencyAeons.active = sim.hasDailies || sim.rifts.IsRiftShopUnlocked();
    }

    /// <summary>What the guide talks about must be in sight.</summary>
    Element? FindLesson()
    {
        // The first lesson that matches wins, so the order below is a ranking. The one about charm
        // packs counts on the hub page only.
        var (tutorial, vault) = (sim.tutorial, panel.vault);
        var part = tutorial.shopTab == TutorialManager.ShopTab.IN_TAB ? vault.shopLootPacks[0]
            : tutorial.mineUnlock == TutorialManager.MineUnlock.UNLOCKED ? vault.panelMineScrap
            : tutorial.trinketShop == TutorialManager.TrinketShop.UNLOCKED ? vault.panelTrinket
            : ui.state == UiState.HUB_SHOP && tutorial.firstCharmPack is not (TutorialManager.FirstCharmPack.BEFORE_BEGIN or TutorialManager.FirstCharmPack.FIN)
                ? vault.shopCharmPacks[0]
            : (Element?)null;
        // Offers get their turn only when no part of the vault is being explained.
        var isAboutOffers = part == null && tutorial.flashOffersUnlocked == TutorialManager.FlashOffersUnlocked.SHOW_MESSAGE;
        // Switches only when the wrong half is open. Since this runs all the time, an
        // unconditional call would empty newOffers and send the command over and over. For a part
        // of the vault isAboutOffers is false, so the argument fits both cases.
        if (part != null && isLookingAtOffers || isAboutOffers && !isLookingAtOffers) LookAt(isAboutOffers);
        // Stays null for the lesson about offers: it needs the other half, but no scrolling in the
        // vault.
        return part;
    }

    void UpdateVault(PanelVault panel)
    {
        for (var i = 0; i < panel.shopLootPacks.Length; i++)
        {
            // Card i belongs to lootpack i. InitShop opens packs by the same index, so both orders
            // have to stay alike.
            var (pack, card) = (sim.chests.lootpacks[i], panel.shopLootPacks[i]);
            card.Show(pack, [.. GetHints(pack)]);
            card.SetPrice(pack is ShopPackLootpackFree ? GetFreeLootpackText(sim) : pack.GetPriceString(), sim.chests.CanOpenLootpack(pack));
        }
        ShowTrinketPack(panel);
        ShowCharmPacks(panel);
        Show(panel.panelMineScrap, sim.mines.mineScrap, static unlock => unlock.reward is UnlockRewardMineScrap);
        Show(panel.panelMineToken, sim.mines.mineToken, static unlock => unlock.reward is UnlockRewardMineToken);
        ShowGems(panel);
        foreach (var (network, status) in sim.socialRewardsStatus) panel.ShowNetwork(network, SocialRewardScreen.HasPage(ui, network), !status.rewardGiven);
        panel.Stack(sim.trinkets.numTrinketSlots > 0, sim.rifts.IsRiftShopUnlocked());
    }

    /// <summary>Boxes that were found cost nothing. Others cost whatever the player has enough of.</summary>
    void ShowTrinketPack(PanelVault panel)
    {
        var (pack, card, found) = (sim.offers.shopPackTrinket, panel.panelTrinket, sim.trinkets.numTrinketPacks);
        panel.trinketStockNotification.numNotifications = found;
        // Aeons are offered only to those who can pay with them. Everyone else sees the price in
        // credits, affordable or not.
        var isSpecial = sim.hasDailies && sim.aeons.CanAfford(pack.specialCost);
        card.Show(pack, ("trinket/trinket", LM.Get("UI_TRINKET")));
        // Found boxes go first, then aeons, then credits. The price below follows the same order
        // and has to change along with the icon. With 2 boxes found there is no icon, and the
        // count 2 stands in place of the price.
        card.priceIcon = found > 0 ? ButtonUpgradeAnim.IconType.NONE : isSpecial ? ButtonUpgradeAnim.IconType.AEONS : ButtonUpgradeAnim.IconType.CREDITS;
        card.SetPrice(found > 0 ? LM.Get("UI_MERCHANT_ITEM_HOWMANY", found) : isSpecial ? pack.specialCost.ToString("N0", LM.culture) : pack.GetPriceString(),
            found > 0 || isSpecial || sim.credits.CanAfford(pack.cost));
    }

    /// <summary>Small ones may have been found. The big one is for those who have come far.</summary>
    void ShowCharmPacks(PanelVault panel)
    {
        const int RIFT_FOR_BIG_PACK = 49;
        var found = sim.charms.numSmallCharmPacks;
        // GetView gives the normal price in the pack's own currency; for the small pack both price
        // and icon are replaced here.
        panel.shopCharmPacks[0].Show(GetView(sim.offers.shopPackSmallCharm, PackLook.smallCharmPack, sim.charms.CanAffordSmallCharmPack()) with
        {
            price = found > 0 ? LM.Get("UI_MERCHANT_ITEM_HOWMANY", found) : sim.offers.shopPackSmallCharm.GetPriceString(),
            priceIcon = found > 0 ? ButtonUpgradeAnim.IconType.NONE : ButtonUpgradeAnim.IconType.AEONS,
        });
        // The comparison is strict, so the big pack appears from index 50 on. This has to come
        // first, because the next line goes by whether the card is active.
        panel.ArrangeCharmPacks(hasBig: sim.worldRift.GetLatestUnlockedRiftChallengeIndex() > RIFT_FOR_BIG_PACK);
        if (panel.shopCharmPacks[1].active) panel.shopCharmPacks[1].Show(GetView(sim.offers.shopPackBigCharm, PackLook.bigCharmPack,
            sim.charms.CanAffordBigCharmPack()));

        static GemShelf.View GetView(ShopPack pack, Hoard stone, bool canAfford) =>
            new(pack.GetName(), stone, 210, pack.numCharms.ToString(LM.culture), "", pack.GetPriceString())
            {
                priceIcon = ButtonUpgradeAnim.GetIconType(pack), canAfford = canAfford,
            };
    }

    void ShowGems(PanelVault panel)
    {
        // Larger packs give more for the same money.
        ReadOnlySpan<float> more = [0, 0, 0.1f, 0.2f, 0.3f, 0.4f];
        // The tables all go by i: extra share, look, amount and price. One more card needs an
        // entry in each, or the index runs past the end.
        for (var i = 0; i < panel.gemPacks.Length; i++)
        {
            var (isFree, (hoard, size, guest)) = (panel.gemPacks[i] == panel.panelFreeCredits, PackLook.gemPacks[i]);
            // Packs for real money count as affordable, since no balance in the game decides about
            // them. The free one depends on a video being available.
            var canAfford = !isFree || sim.CanWatchVideoForFreeCurrency(CurrencyType.GEM);
            panel.gemPacks[i].Show(new(PackLook.GetGemPackName(i), hoard, size,
                (isFree ? sim.host.titleData.freeCreditsAmount : IapManager.CREDIT_PACKS_AMOUNT[i]).ToString("N0", LM.culture),
                more[i] > 0 ? LM.Get("UI_SHOP_MORE", GameMath.GetPercentString(more[i], true)) : "",
                isFree ? canAfford ? LM.Get("UI_SHOP_AD") : GetNextVideoText() : IapManager.GetProductPrice(i), isFree) { guest = guest,
                canAfford = canAfford });
        }
    }

    /// <summary>
    /// Zero or less means there is no time to count down, and the general text for later is shown.
    /// </summary>
    string GetNextVideoText() => sim.GetTimeForNextCappedVideo() is > 0 and var seconds ? GameMath.GetTimeString(seconds) : LM.Get("UI_SHOP_AD_LATER");

    void Show(MineCard card, Mine mine, Func<Unlock, bool> opensIt)
    {
        // A null hint tells the card that the mine is open. For a locked one without a matching
        // unlock the plain word for locked steps in.
        card.Show(mine, MineScreen.GetName(mine), mine.unlocked ? null : GetUnlockHint(opensIt) ?? LM.Get("UI_LOCKED"));
        if (mine.unlocked) card.SetStatus(mine, MineScreen.GetStatus(sim, mine), sim.mines.CanCollectMine(mine));
    }

    IEnumerable<(string sprite, string text)> GetHints(ShopPack pack)
    {
        yield return ("armor/steel", pack.GetNumGears(sim.universalTotalBonus).ToString(LM.culture));
        // Below a chance of 1 the chance itself is the news: 0.25 is shown as a percentage, while
        // a certain drop shows how many runes there are.
        if (pack.numRunes > 0)
            yield return ("rune/rune", pack.runeChance < 1 ? GameMath.GetPercentString(pack.runeChance, true) : pack.numRunes.ToString(LM.culture));
        foreach (var (type, currency) in new[] { (LootType.TOKENS, CurrencyType.TOKEN), (LootType.SCRAPS, CurrencyType.SCRAP) })
            if (sim.chests.WillLootpackDropLootType(pack, type))
                yield return (UiData.currencySprites[(int)currency], sim.chests.GetLootpackSelectDescription(pack, type));
    }

    /// <summary>On the price tag of the free chest: the word, or how long it takes until the next one is there.</summary>
    public static string GetFreeLootpackText(Simulator sim) => sim.chests.GetTimeForNextFreeLootpack() switch
    {
        -1 => LM.Get("UI_SHOP_CHEST_0"),
        -2 => LM.Get("UI_SHOP_CHEST_0_WAIT"),
        var seconds => GameMath.GetTimeString(seconds),
    };

    // ---------------------------------------------------------------- offers

    /// <summary>The newest one first. Without a clock nobody knows when they end, and a lesson needs the room.</summary>
    IEnumerable<SpecialOfferKeeper> specialOffers => sim.host.trustedNow == null || sim.tutorial.IsThereTutorialCurrently() ? []
        : sim.offers.specialOfferBoard.aliveOffers.Reverse();

    void UpdateOffers(PanelOffers panel)
    {
        // Positions in this list come back to OnClickedSpecialOffer as the index, so both have to
        // use specialOffers unsorted and unfiltered.
        panel.ShowSpecialOffers([.. specialOffers.Select(offer =>
            PackLook.GetView(sim, offer.offerPack!, offer.offerEndTime) with { isNew = newOffers.Contains(offer.offerPack!) })], OnClickedSpecialOffer);
        panel.secondAnniversaryOfferButton.active = sim.feasts.secondAnniversaryEventEnabled && !sim.tutorial.IsThereTutorialCurrently();
        panel.secondAnniversaryOfferButton.notification.numNotifications = sim.feasts.IsThereNotificationsPendingFromSecondAnniversaryOffer() ? 1 : 0;
        panel.halloweenFlashOfferPacks.Show(GetViews(sim.offers.halloweenFlashOfferBundle?.offers));
        panel.adventureFlashOfferPacks.Show(sim.tutorial.AreFlashOffersUnlocked() ? GetViews(sim.offers.flashOfferBundle?.adventureOffers) : []);
        // HasScreen is asked as well, so these offers stay away where the screen for buying them
        // isn't registered.
        panel.flashOfferPacks.Show(sim.rifts.IsRiftShopUnlocked() && ui.HasScreen(UiState.BUY_FLASH_OFFER_CHARM)
            ? GetViews(sim.offers.flashOfferBundle?.offers) : []);
        // Without a bundle or a clock the waiting text replaces the countdown. A bundle that has
        // just ended gives a negative rest, which is held at 0. The this is needed because the
        // parameter hides the property.
        panel.Stack(sim.offers.flashOfferBundle is { } bundle && sim.host.trustedNow is { } now
            ? LM.Get("SHOP_FLASH_OFFER_TIMER", GameMath.GetTimeDatailedShortenedString(TimeSpan.FromSeconds(Math.Max(0, bundle.GetRemainingDur(now)))))
                : LM.Get("UI_SHOP_CHEST_0_WAIT"), this.panel.offersView.height, sim.tutorial.IsThereTutorialCurrently());
    }

    /// <summary>
    /// No list gives an empty array, which shows a section without offers.
    /// </summary>
    FlashOfferWidget.View[] GetViews(List<FlashOffer>? offers) => [.. (offers ?? []).Select(offer => FlashOfferLook.GetView(sim, offer))];
}
