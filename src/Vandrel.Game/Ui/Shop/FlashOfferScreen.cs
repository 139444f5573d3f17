using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>One flash offer from close by: an outfit on its hero, a box that can hardly wait, or the thing itself. What is sold out gets a stamp.</summary>
public sealed class PanelBuyAdventureFlashOffer : Popup
{
    const float STAGE = 420, DRESSING_ROOM = 620, NAME = 84, DESC = 150, WARNING = 56, BUTTON = 236;

    /// <param name="price">In words; an amount if it has a currency.</param>
    public sealed record View(string title, string name, string desc, string left, string price, string action)
    {
        public CurrencyType? currency { get; init; }
        public string originalPrice { get; init; } = "";

        /// <summary>Why it can't be had right now, or what happens with it.</summary>
        public string warning { get; init; } = "";
    }

    public readonly ButtonUpgradeAnim buttonBuy;
    public readonly MenuShowCurrency menuShowCurrency, secondMenuShowCurrency;

    readonly Element stage, room;
    readonly Wares wares;
    readonly ChestSpine box;
    readonly SkeletonGraphic costumeAnimation;
    readonly Sunbeams glow;
    readonly Label nameText, runeDescription, adWarning;
    readonly Chip stock;
    readonly OldPrice originalPriceText;
    readonly Ribbon purchasedText;
    Sequence? purchaseSequence;

    public PanelBuyAdventureFlashOffer() : base((110, 430, 860, 950), 620)
    {
        popupRect.Add(stage = new Element
        {
            area = (24, 70, 812, STAGE),
            Children = [new ChestStage(), box = new ChestSpine { area = (156, 80, 500, 300), zoom = 1.1f }, wares = new Wares()],
        });
        popupRect.Add(room = new Element
        {
            area = (24, 70, 812, DRESSING_ROOM), clip = true, clipRadius = 22,
            Children = [new DressingRoomStage(), glow = new Sunbeams { anchoredPosition = default },
                costumeAnimation = new SkeletonGraphic { area = (206, 150, 400, 406), zoom = 1.36f }],
        });
        popupRect.Add(menuShowCurrency = new MenuShowCurrency { area = (52, 90, 220, 56) });
        popupRect.Add(secondMenuShowCurrency = new MenuShowCurrency { area = (618, 90, 190, 56) });
        popupRect.Add(stock = new Chip { color = Col.Purple });
        popupRect.Add(nameText = new Label { style = Styles.Title.At(56) });
        popupRect.Add(runeDescription = new Label { style = Styles.PanelBody.At(34), wrap = true });
        popupRect.Add(adWarning = new Label { style = Styles.PanelNote.At(30) });
        // Beside the price: what it was.
        popupRect.Add(originalPriceText = new OldPrice { onDark = true, anchor = new(0.5f, 0), sizeDelta = new(150, 70), anchoredPosition = new(-312, 120) });
        popupRect.Add(buttonBuy = new ButtonUpgradeAnim { anchor = new(0.5f, 0), sizeDelta = new(420, 150), anchoredPosition = new(0, 120) });
        popupRect.Add(purchasedText = new Ribbon { anchor = new(0.5f, 0), sizeDelta = new(300, 100), anchoredPosition = new(0, 120), tone = Tone.Gold });
        box.SetSkin(new ShopPackTrinket());
    }

    /// <summary>Where it lies.</summary>
    public Element source => stage;

    public void SetPicture(FlashOfferWidget.View offer)
    {
        room.active = offer.kind == FlashOfferWidget.Kind.OUTFIT;
        stage.active = !room.active;
        wares.offer = offer;
        // A box stands there itself.
        box.isImpatient = offer.kind == FlashOfferWidget.Kind.BOX;
        wares.active = !room.active && offer.kind != FlashOfferWidget.Kind.BOX;
        if (!room.active) return;
        (costumeAnimation.art, costumeAnimation.skinIndex) = (Graphics.current.Character(offer.sprite), offer.skin);
        costumeAnimation.isStranger = offer.isHidden;
        costumeAnimation.SetAnimation(costumeAnimation.art.idle.name, true);
        glow.active = false;
    }

    /// <summary>The picture of the card, from close by.</summary>
    sealed class Wares : Element
    {
        const float ZOOM = 1.45f;

        public FlashOfferWidget.View? offer { get; set => Set(ref field, value); }

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            if (offer == null) return;
            canvas.Save();
            canvas.Translate(box.Left, box.Top);
            canvas.Scale(ZOOM);
            FlashOfferWidget.PaintStage(canvas, Paints.Box(0, 0, box.Width / ZOOM, box.Height / ZOOM), offer);
            canvas.Restore();
        }
    }

    public void Show(View view)
    {
        (textHeader.text, nameText.text, runeDescription.text, adWarning.text) = (view.title, view.name, view.desc, view.warning);
        var y = 70 + (room.active ? DRESSING_ROOM : STAGE);
        stock.text = view.left;
        stock.active = view.left != "";
        stock.area = (330, y - 44, 200, 52);
        nameText.area = (40, y + 22, 780, NAME);
        y += 22 + NAME;
        runeDescription.active = view.desc != "";
        if (runeDescription.active)
        {
            runeDescription.area = (50, y, 760, DESC - 10);
            y += room.active ? DESC / 2 : DESC;
            if (room.active) runeDescription.area = (50, y - DESC / 2, 760, DESC / 2 - 6);
        }
        adWarning.active = view.warning != "";
        if (adWarning.active)
        {
            adWarning.area = (50, y, 760, WARNING - 8);
            y += WARNING;
        }
        var height = y + BUTTON;
        popupRect.area = (110, 960 - height / 2, 860, height);
        buttonBuy.textUp.text = view.price;
        buttonBuy.iconUpType = view.currency is { } currency ? ButtonUpgradeAnim.GetIconTypeFromCurrency(currency) : ButtonUpgradeAnim.IconType.NONE;
        buttonBuy.textDown.text = view.action;
        originalPriceText.text = view.originalPrice;
    }

    /// <param name="text">Null while there is something left.</param>
    public void SetPurchased(string? text)
    {
        if (purchaseSequence is { IsPlaying: true }) return;
        purchasedText.text = text ?? "";
        purchasedText.active = text != null;
        buttonBuy.active = text == null;
        originalPriceText.active = text == null && originalPriceText.text != "";
    }

    public void DoButtonDisappear(string text)
    {
        SetPurchased(text);
        (purchasedText.alpha, purchasedText.rotation) = (0, -15);
        purchasedText.SetScale(2);
        purchaseSequence = Tweens.Sequence()
            .Append(purchasedText.ScaleTo(1, 0.4f).SetEase(Ease.InCirc))
            .Join(purchasedText.RotateTo(0, 0.4f).SetEase(Ease.InCirc))
            .Join(purchasedText.FadeTo(1, 0.4f).SetEase(Ease.InCubic))
            .Append(purchasedText.ShakePosition(new(10), 0.3f, 20));
        purchaseSequence.Play();
    }

    /// <summary>It fits!</summary>
    public void PlaySkinBoughAnimation()
    {
        costumeAnimation.SetAnimation("victory_1", false);
        costumeAnimation.AddAnimation(costumeAnimation.art!.idle.name, true);
        glow.active = true;
        Tweens.Kill(glow);
        glow.SetScale(0);
        glow.ScaleTo(1, 0.5f).SetEase(Ease.OutBack).SetDelay(0.2f);
    }

    public void CancelPurchaseAnimIfNecessary() => purchaseSequence?.Kill(complete: true);
}

/// <summary>Small things that the shop has for a few hours.</summary>
public sealed class FlashOfferScreen : PopupScreen
{
    readonly PanelBuyAdventureFlashOffer panel;

    public FlashOfferScreen(UiManager ui) : base(ui, UiState.BUY_FLASH_OFFER)
    {
        panel = Add(new PanelBuyAdventureFlashOffer { onClose = Close }, Layer.POPUP);
        panel.buttonBuy.gameButton.onClick = Button_OnFlashOfferBuyClicked;
        // Too dear: the press tells what is missing.
        panel.buttonBuy.gameButton.throwClickEventWhenNoInteractable = true;
    }

    /// <summary>The one that was opened last. Charms have a popup of their own, which asks for it here.</summary>
    public FlashOffer flashOffer { get; private set; } = null!;

    bool isHidden => FlashOfferLook.IsHidden(sim, flashOffer);

    /// <summary>Its neighbours in the winter tree come first.</summary>
    bool isOutOfReach => flashOffer.isCrhistmas && !sim.offers.christmasOfferBundle.IsUnlocked(flashOffer);

    public void ShowBuyFlashOfferPopup(FlashOffer offer)
    {
        if (sim.offers.IsFlashOfferLocked(offer))
        {
            ui.AddUiSound("uiDefaultFailClick");
            return;
        }
        flashOffer = offer;
        ui.AddUiSound("uiLootpackTap");
        if (offer.type != FlashOffer.Type.CHARM) ui.Push(UiState.BUY_FLASH_OFFER);
        else if (ui.HasScreen(UiState.BUY_FLASH_OFFER_CHARM)) ui.Push(UiState.BUY_FLASH_OFFER_CHARM);
    }

    /// <summary>A video was watched for an offer, which is paid by it as soon as this screen is open.</summary>
    public override bool IsDue(UiState state) => sim.video is { isWatched: true, offer: { } };

    public override Menu Enter(UiState state, UiState old)
    {
        if (IsDue(state)) flashOffer = sim.video!.offer!;
        panel.CancelPurchaseAnimIfNecessary();
        panel.SetPicture(FlashOfferLook.GetView(sim, flashOffer));
        return Over(panel);
    }

    public override void Refresh(float dt)
    {
        if (IsDue(ui.state) && ui.commands.Count == 0) Buy();
        ShowBalance();
        if (!HasNews(flashOffer.purchasesLeft)) return;
        var (left, isVideo) = (flashOffer.purchasesLeft, flashOffer.costType == FlashOffer.CostType.AD);
        var skin = flashOffer.IsCostumeOffer() ? sim.GetSkinData(flashOffer.genericIntId) : null;
        var currency = sim.offers.GetFlashOfferCurrencyType(flashOffer);
        panel.Show(new(GetTitle(), FlashOfferLook.GetFullName(sim, flashOffer), GetDescription(skin), left > 1 ? LM.Get("UI_MERCHANT_ITEM_HOWMANY", left) : "",
            isVideo ? LM.Get("UI_SHOP_CHEST_0") : isHidden ? LM.Get("UI_LOCKED") : FlashOfferLook.GetPrice(sim, flashOffer),
            isHidden ? "" : LM.Get(isVideo ? "UI_AD_WATCH" : currency == null ? "UI_COLLECT" : "UI_BUY"))
        {
            currency = isHidden ? null : currency,
            originalPrice = skin != null && !isHidden && skin.currency == currency && skin.cost > sim.offers.GetFlashOfferCost(flashOffer)
                ? skin.cost.ToString("N0", LM.culture) : "",
            warning = left == 0 ? "" : isOutOfReach ? LM.Get("CHRISTMAS_TREE_OFFER_LOCKED") : isVideo && !sim.host.isVideoAvailable
                ? LM.Get("FLASH_OFFER_AD_NOT_AVAILABLE") : flashOffer.type == FlashOffer.Type.MERCHANT_ITEM ? LM.Get("MERCHANT_ITEM_OFFER_NOTIFICATION") : "",
        });
        panel.SetPurchased(left == 0 ? FlashOfferLook.GetSoldText(flashOffer) : null);
    }

    /// <summary>The kind, where the name says something else.</summary>
    string GetTitle() => flashOffer.type is FlashOffer.Type.RUNE or FlashOffer.Type.COSTUME or FlashOffer.Type.COSTUME_PLUS_SCRAP
        ? FlashOfferLook.GetName(sim, flashOffer)
        : LM.Get(flashOffer.isCrhistmas ? "CHRISTMAS_EVENT_TITLE" : flashOffer.isAnniverary ? "UI_SECOND_ANNIVERSARY_GIFTS_TITLE" : "SHOP_FLASH_OFFER");

    string GetDescription(SkinData? skin) => flashOffer.type switch
    {
        FlashOffer.Type.RUNE => sim.runes.GetRune(flashOffer.genericStringId!).GetDesc(),
        FlashOffer.Type.TRINKET_PACK => LM.Get("UI_TRINKET_OPENING_DESC"),
        FlashOffer.Type.MERCHANT_ITEM => sim.merchant.GetMerchantItemWithId(flashOffer.genericStringId!).GetDescriptionString(sim, 1),
        _ when skin == null => "",
        _ when !isHidden => LM.Get(skin.belongsTo.nameKey)
            + (flashOffer.type == FlashOffer.Type.COSTUME_PLUS_SCRAP
            ? $" + {LM.Get("UNLOCK_REWARD_SCRAPS", sim.offers.GetFlashOfferCount(flashOffer).ToString("N0", LM.culture))}" : ""),
        _ when sim.IsHeroUnlocked(skin.belongsTo.id) => LM.Get("SKIN_UNLOCK_REQ_EVOLVE_RE", SkinData.LevelString(1)),
        _ => sim.GetHeroUnlockHintStrings().TryGetValue(skin.belongsTo.id, out var hint) ? LM.Get(hint.descKey, hint.amount) : "",
    };

    /// <summary>What the player pays with; gifts show gems.</summary>
    CurrencyType price => sim.offers.GetFlashOfferCurrencyType(flashOffer) ?? CurrencyType.GEM;

    void ShowBalance()
    {
        panel.buttonBuy.gameButton.interactable = sim.offers.CanAffordFlashOffer(flashOffer) && !isHidden && !isOutOfReach;
        panel.secondMenuShowCurrency.active = sim.offers.GetFlashOfferCurrencyType(flashOffer) != null
            || FlashOfferLook.GetCurrency(flashOffer) == CurrencyType.GEM;
        panel.secondMenuShowCurrency.purse = price;
        panel.menuShowCurrency.purse = FlashOfferLook.GetCurrency(flashOffer);
        panel.menuShowCurrency.active = panel.menuShowCurrency.purse is { } given && given != price;
    }

    void Button_OnFlashOfferBuyClicked()
    {
        if (flashOffer.purchasesLeft == 0) return;
        if (isHidden || isOutOfReach || !sim.offers.CanAffordFlashOffer(flashOffer))
        {
            if (!isHidden && !isOutOfReach && sim.offers.GetFlashOfferCurrencyType(flashOffer) is { } missing)
                ui.Get<CurrencyWarning>().Warn(CurrencyWarning.GetPopupTypeForCurrency(missing),
                    redirect: missing == CurrencyType.CANDY ? new("CHRISTMAS_OFFERS_TAB_TITLE", ui.Get<ChristmasScreen>().RedirectToCandiesShop) : null);
            return;
        }
        if (flashOffer.costType == FlashOffer.CostType.AD)
        {
            ui.command = new UiCommandAdWatch(flashOffer);
            return;
        }
        Buy();
    }

    void Buy()
    {
        var buy = new UICommandBuyFlashOffer(flashOffer, GetDropPosition());
        if (flashOffer.type == FlashOffer.Type.TRINKET_PACK && sim.trinkets.HasEmptyTrinketSlot())
        {
            ui.Get<LootpackScreen>().Open(sim.offers.shopPackTrinket, buy);
            return;
        }
        if (flashOffer.purchasesLeft == 1) panel.DoButtonDisappear(FlashOfferLook.GetSoldText(flashOffer));
        if (flashOffer.IsCostumeOffer()) panel.PlaySkinBoughAnimation();
        ui.AddUiSound("uiPurchaseGemPack");
        ui.command = buy;
        // A double click buys one, also where there are more.
        panel.Guard();
    }

    /// <summary>From the picture to its counter.</summary>
    public DropPosition GetDropPosition() =>
        SideCurrencies.GetFlight(panel.source, FlashOfferLook.GetCurrency(flashOffer) == price ? panel.secondMenuShowCurrency : panel.menuShowCurrency);
}
