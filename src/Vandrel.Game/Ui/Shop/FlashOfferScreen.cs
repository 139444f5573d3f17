using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>One flash offer from close by. What is sold out gets a stamp.</summary>
public sealed class PanelBuyAdventureFlashOffer : Popup
{
    const float HEIGHT = 950, DESC = 120;

    public readonly ButtonUpgradeAnim buttonBuy;
    public readonly MenuShowCurrency menuShowCurrency, secondMenuShowCurrency;
    public readonly LootPicture icon;

    readonly Label nameText, runeDescription;
    readonly Chip stock;
    readonly Ribbon purchasedText;
    Sequence? purchaseSequence;

    public PanelBuyAdventureFlashOffer() : base((110, 430, 860, HEIGHT), 620)
    {
        popupRect.Add(new ChestStage { area = (24, 70, 812, 420) });
        popupRect.Add(icon = new LootPicture { area = (290, 150, 280, 280) });
        popupRect.Add(menuShowCurrency = new MenuShowCurrency { area = (52, 90, 220, 56) });
        popupRect.Add(secondMenuShowCurrency = new MenuShowCurrency { area = (594, 90, 220, 56) });
        popupRect.Add(stock = new Chip { area = (340, 446, 180, 52), color = Col.Purple });
        popupRect.Add(nameText = new Label { area = (40, 516, 780, 84), style = Styles.Title.At(60) });
        popupRect.Add(runeDescription = new Label { area = (60, 606, 740, 110), style = Styles.PanelBody.At(32), wrap = true });
        popupRect.Add(buttonBuy = new ButtonUpgradeAnim { anchor = new(.5f, 0), sizeDelta = new(460, 150), anchoredPosition = new(0, 120) });
        popupRect.Add(purchasedText = new Ribbon { anchor = new(.5f, 0), sizeDelta = new(400, 100), anchoredPosition = new(0, 120), tone = Tone.Gold });
    }

    /// <param name="isGift">Costs no gems.</param>
    public void Show(string title, string name, string desc, string left, string price, bool isGift)
    {
        (textHeader.text, nameText.text, runeDescription.text) = (title, name, desc);
        var height = desc == "" ? HEIGHT - DESC : HEIGHT;
        popupRect.area = (110, 960 - height / 2, 860, height);
        stock.text = left;
        stock.active = left != "";
        buttonBuy.textUp.text = price;
        buttonBuy.iconUpType = isGift ? ButtonUpgradeAnim.IconType.NONE : ButtonUpgradeAnim.IconType.CREDITS;
        buttonBuy.textDown.text = LM.Get(isGift ? "UI_COLLECT" : "UI_BUY");
    }

    /// <param name="text">Null while there is something left.</param>
    public void SetPurchased(string? text)
    {
        if (purchaseSequence is { IsPlaying: true }) return;
        purchasedText.text = text ?? "";
        purchasedText.active = text != null;
        buttonBuy.active = text == null;
    }

    public void DoButtonDisappear(string text)
    {
        SetPurchased(text);
        (purchasedText.alpha, purchasedText.rotation) = (0, -15);
        purchasedText.SetScale(2);
        purchaseSequence = Tweens.Sequence()
            .Append(purchasedText.ScaleTo(1, .4f).SetEase(Ease.InCirc))
            .Join(purchasedText.RotateTo(0, .4f).SetEase(Ease.InCirc))
            .Join(purchasedText.FadeTo(1, .4f).SetEase(Ease.InCubic))
            .Append(purchasedText.ShakePosition(new(10), .3f, 20));
        purchaseSequence.Play();
    }

    public void CancelPurchaseAnimIfNecessary() => purchaseSequence?.Kill(complete: true);
}

/// <summary>Small things that the shop has for a few hours.</summary>
public sealed class FlashOfferScreen : PopupScreen
{
    readonly PanelBuyAdventureFlashOffer panel;
    FlashOffer flashOffer = null!;

    public FlashOfferScreen(UiManager ui) : base(ui, UiState.BUY_FLASH_OFFER)
    {
        panel = Add(new PanelBuyAdventureFlashOffer { onClose = Close }, Layer.POPUP);
        panel.buttonBuy.gameButton.onClick = Button_OnFlashOfferBuyClicked;
        // Too dear: the press tells what is missing.
        panel.buttonBuy.gameButton.throwClickEventWhenNoInteractable = true;
    }

    public void ShowBuyFlashOfferPopup(FlashOffer offer)
    {
        flashOffer = offer;
        ui.AddUiSound("uiLootpackTap");
        ui.Push(UiState.BUY_FLASH_OFFER);
    }

    /// <summary>A video was watched for an offer, which is paid by it as soon as this screen is open.</summary>
    public override bool IsDue(UiState state) => sim.video is { isWatched: true, offer: { } };

    public override Menu Enter(UiState state, UiState old)
    {
        if (IsDue(state)) flashOffer = sim.video!.offer!;
        panel.CancelPurchaseAnimIfNecessary();
        panel.icon.Show(GetFlashOfferImage(sim, flashOffer), flashOffer.type == FlashOffer.Type.RUNE ? Col.Purple : Col.Gold);
        return Over(panel);
    }

    public override void Refresh(float dt)
    {
        if (IsDue(ui.state) && ui.commands.Count == 0) Buy();
        ShowBalance();
        if (!ui.stateJustChanged) return;
        var left = flashOffer.purchasesLeft;
        panel.Show(GetFlashOfferName(sim, flashOffer, showAmount: false),
            flashOffer.type == FlashOffer.Type.RUNE ? LM.Get(sim.GetRune(flashOffer.genericStringId!).nameKey) : GetFlashOfferName(sim, flashOffer, showAmount: true),
            flashOffer.type == FlashOffer.Type.RUNE ? sim.GetRune(flashOffer.genericStringId!).GetDesc() : "",
            left > 1 ? LM.Get("UI_MERCHANT_ITEM_HOWMANY", left) : "",
            GetPriceText(sim, flashOffer), IsGift(flashOffer));
        panel.SetPurchased(left == 0 ? GetSoldText(flashOffer) : null);
    }

    void ShowBalance()
    {
        panel.buttonBuy.gameButton.interactable = sim.CanAffordFlashOffer(flashOffer);
        panel.secondMenuShowCurrency.SetCurrency(CurrencyType.GEM, sim.credits.GetString(), setColor: true);
        panel.menuShowCurrency.active = GetCurrency(flashOffer) is not (null or CurrencyType.GEM);
        if (GetCurrency(flashOffer) is { } currency) panel.menuShowCurrency.SetCurrency(currency, sim.GetCurrency(currency).GetString(), setColor: true);
    }

    void Button_OnFlashOfferBuyClicked()
    {
        if (flashOffer.purchasesLeft == 0) return;
        if (flashOffer.costType == FlashOffer.CostType.AD)
        {
            ui.command = new UiCommandAdWatch(flashOffer);
            return;
        }
        if (!sim.CanAffordFlashOffer(flashOffer))
        {
            ui.Get<CurrencyWarning>().Warn(CurrencyWarning.PopupType.GEMS);
            return;
        }
        Buy();
    }

    void Buy()
    {
        if (flashOffer.purchasesLeft == 1) panel.DoButtonDisappear(GetSoldText(flashOffer));
        ui.AddUiSound("uiPurchaseGemPack");
        var from = SideCurrencies.ToBattle(panel.icon.centre);
        var counter = GetCurrency(flashOffer) == CurrencyType.GEM ? panel.secondMenuShowCurrency : panel.menuShowCurrency;
        ui.command = new UICommandBuyFlashOffer(flashOffer, new DropPosition { startPos = from, endPos = from, invPos = SideCurrencies.ToBattle(counter.GetCurrencyTransform().centre), showSideCurrency = false });
    }

    // ---------------------------------------------------------------- how an offer looks

    static CurrencyType? GetCurrency(FlashOffer offer) => offer.type switch
    {
        FlashOffer.Type.SCRAP => CurrencyType.SCRAP,
        FlashOffer.Type.GEM => CurrencyType.GEM,
        FlashOffer.Type.TOKEN => CurrencyType.TOKEN,
        _ => null,
    };

    /// <summary>Costs nothing but perhaps a look at the theatre.</summary>
    public static bool IsGift(FlashOffer offer) => offer.costType is FlashOffer.CostType.FREE or FlashOffer.CostType.AD;

    public static string GetPriceText(Simulator sim, FlashOffer offer) => offer.costType switch
    {
        FlashOffer.CostType.FREE => LM.Get("UI_SHOP_CHEST_0"),
        FlashOffer.CostType.AD => LM.Get("UI_AD_WATCH"),
        _ => GameMath.GetDoubleString(sim.GetFlashOfferCost(offer)),
    };

    public static string GetSoldText(FlashOffer offer) => LM.Get(IsGift(offer) ? "UI_COLLECTED" : "UI_PURCHASED");

    public static string GetFlashOfferImage(Simulator sim, FlashOffer offer) =>
        GetCurrency(offer) is { } currency ? UiData.currencySprites[(int)currency] : UiData.GetSpriteRune(sim.GetRune(offer.genericStringId!));

    public static string GetFlashOfferName(Simulator sim, FlashOffer offer, bool showAmount)
    {
        if (GetCurrency(offer) is not { } currency)
            return LM.Get(sim.GetRune(offer.genericStringId!).belongsTo.id switch { "totemFire" => "UI_FIRE_RUNE", "totemIce" => "UI_ICE_RUNE", "totemEarth" => "UI_EARTH_RUNE", _ => "UI_LIGHTNING_RUNE" });
        var word = currency switch { CurrencyType.GEM => "GEMS", CurrencyType.TOKEN => "TOKENS", _ => "SCRAPS" };
        return showAmount ? LM.Get("UNLOCK_REWARD_" + word, GameMath.GetDoubleString(sim.GetFlashOfferCount(offer))) : LM.Get("UI_" + word);
    }
}
