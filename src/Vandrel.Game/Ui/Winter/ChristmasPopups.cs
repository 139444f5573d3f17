using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>How the feast works.</summary>
public sealed class ChristmasInfoScreen(UiManager ui) : PopupScreen(ui, UiState.CHRISTMAS_OFFERS_INFO_POPUP)
{
    PanelChristmasOffersInfo? panel;

    public override void InitStrings() => panel?.InitStrings();

    public override Menu Enter(UiState state, UiState old)
    {
        if (panel == null)
        {
            panel = Add(new PanelChristmasOffersInfo { onClose = Close }, Layer.POPUP);
            panel.okButton.onClick = Close;
            panel.InitStrings();
        }
        return Over(panel);
    }

    public override void Refresh(float dt)
    {
        var (isOver, end) = (sim.feasts.candyDropAlreadyDisabled, sim.host.titleData.christmasOfferConfig?.offerConfig.endDateParsed);
        panel!.Show(isOver, sim.host.trustedNow is not { } now || isOver && end == null ? LM.Get("UI_SHOP_CHEST_0_WAIT")
            : isOver ? LM.Get("CANDIES_CONVERSION_TIMER", GameMath.GetTimeDatailedShortenedString(end!.Value - now))
                : $"{LM.Get("CANDIES_CAP_RESET")} {ui.Get<ChristmasScreen>().GetResetText()}");
    }
}

/// <summary>One of three ways to more candies.</summary>
public sealed class CandyTreatScreen(UiManager ui) : PopupScreen(ui, UiState.CHRISTMAS_CANDY_TREAT_POPUP)
{
    public enum Treat { VIDEO, FREE, STORE }

    PopupChristmasCandyTreat? panel;
    Treat treat;

    public void Open(Treat which)
    {
        if (sim.feasts.candyDropAlreadyDisabled && which != Treat.STORE)
        {
            ui.AddUiSound("uiDefaultFailClick");
            return;
        }
        treat = which;
        ui.AddUiSound("uiPopupAppear");
        ui.Push(UiState.CHRISTMAS_CANDY_TREAT_POPUP);
    }

    public override void InitStrings() => panel?.InitStrings();

    public override Menu Enter(UiState state, UiState old)
    {
        if (panel == null)
        {
            panel = Add(new PopupChristmasCandyTreat { onClose = Close }, Layer.POPUP);
            panel.buyButton.gameButton.onClick = Buy;
            panel.InitStrings();
        }
        panel.isStore = treat == Treat.STORE;
        return Over(panel);
    }

    public override void Refresh(float dt)
    {
        // It is paid by the page below.
        if (treat == Treat.VIDEO && sim.video is { isWatched: true })
        {
            Close();
            return;
        }
        panel!.candies.SetCurrency(CurrencyType.CANDY, ChristmasScreen.GetText(sim.candies.amount), setColor: true);
        var (title, left, wait) = (sim.host.titleData, sim.GetNumCappedVideo(CurrencyType.CANDY), ui.Get<ChristmasScreen>().GetResetText());
        var canWatch = sim.CanWatchVideoForFreeCurrency(CurrencyType.CANDY);
        switch (treat)
        {
            case Treat.VIDEO:
                panel.Show(title.christmasAdCandiesAmount, left, LM.Get("UI_AD_WATCH"), LM.Get(canWatch ? "UI_SHOP_CHEST_0" : "UI_SHOP_AD_LATER"), canWatch,
                    left == 0 && sim.host.isVideoAvailable ? wait : "");
                break;
            case Treat.FREE:
                panel.Show(title.christmasFreeCandiesAmount, null, LM.Get("UI_SHOP_CHEST_0"), LM.Get("UI_COLLECT"), true,
                    sim.feasts.CanCollectFreeCandies() ? "" : wait);
                break;
            default:
                panel.Show(IapManager.CANDY_PACK_AMOUNT, null, IapManager.GetProductPrice(IapIds.CANDY_PACK_02), LM.Get("UI_BUY"), true, "");
                break;
        }
    }

    void Buy()
    {
        ui.AddUiSound("uiOpenTabClick");
        if (treat == Treat.STORE)
        {
            ui.Get<StoreScreen>().OnClickedIAP(IapIds.CANDY_PACK_02);
            return;
        }
        ui.AddUiSound("uiPurchaseGemPack");
        if (treat == Treat.VIDEO)
        {
            ui.command = new UiCommandFreeCurrency(CurrencyType.CANDY, sim.host.titleData.christmasAdCandiesAmount);
            return;
        }
        ui.command = new UiCommandFreeCandyDaily(ui.Get<ChristmasScreen>().GetFlight(Treat.FREE));
        Close();
    }
}

/// <summary>The feast begins, runs out of candies, or is over. Each news comes once.</summary>
public sealed class ChristmasEventScreen(UiManager ui) : PopupScreen(ui, UiState.CHRISTMAS_EVENT_POPUP)
{
    PanelChristmasEventPopup? panel;
    int news;

    public override bool IsDue(UiState state) => sim.feasts.GetChristmasNews() is > 0 and < 4;

    public override Menu Enter(UiState state, UiState old)
    {
        if (panel == null)
        {
            panel = Add(new PanelChristmasEventPopup(), Layer.POPUP);
            panel.buttonGoToTree.onClick = GoOn;
        }
        news = sim.feasts.GetChristmasNews();
        panel.onClose = news == 3 ? null : Close;
        ui.command = new UiCommandChristmasNewsShown(news);
        var config = sim.host.titleData.christmasOfferConfig;
        var end = news == 1 ? config?.candyDropLimitDateParsed : config?.offerConfig.endDateParsed;
        panel.SetEvent(news, end > sim.host.trustedNow ? GameMath.GetTimeDatailedShortenedString(end.Value - sim.host.trustedNow!.Value) : "");
        return Over(panel);
    }

    /// <summary>Leftovers don't wait for another day.</summary>
    public override void Back(UiState state)
    {
        if (news == 3) GoOn();
        else Close();
    }

    void GoOn()
    {
        Close();
        if (news == 3) ui.command = new UiCommandChristmasNewsShown(4);
        ui.state = news == 3 ? UiState.CONVERT_XMAS_SCRAP : UiState.CHRISTMAS_PANEL;
    }
}

/// <summary>After the feast: what is left becomes scraps.</summary>
public sealed class ScrapConverterScreen(UiManager ui) : PopupScreen(ui, UiState.CONVERT_XMAS_SCRAP)
{
    const float GOODBYE = 1.5f;

    PanelScrapConverter? panel;
    bool isConverted;

    public override bool IsDue(UiState state) => sim.feasts.GetChristmasNews() == 4;

    public override Menu Enter(UiState state, UiState old)
    {
        if (panel == null)
        {
            panel = Add(new PanelScrapConverter(), Layer.POPUP);
            panel.buttonConvert.onClick = Convert;
        }
        isConverted = false;
        panel.SetValues([(UiData.currencySprites[(int)CurrencyType.CANDY], sim.candies.amount),
            .. sim.worldStandard.eventMerchantItems.Select(static item => (UiData.GetSpriteMerchantItem(item.GetId()), (double)item.numInInventory))],
            sim.feasts.GetScrapsForLeftovers());
        return Over(panel);
    }

    /// <summary>There is no way but through the mill.</summary>
    public override void Back(UiState state)
    {
        if (panel!.buttonConvert.blocksRaycasts) Convert();
    }

    void Convert()
    {
        if (!isConverted)
        {
            isConverted = true;
            ui.AddUiSound("uiWorldUpgrade");
            panel!.PlayConvertAnimation();
            return;
        }
        panel!.HideButton();
        ui.AddUiSound("uiPurchaseGemPack");
        ui.command = new UiCommandConvertCandyIntoScraps(ui.Get<SideCurrencies>().GetFlight(panel.source, CurrencyType.SCRAP));
        Tweens.Wait(GOODBYE).OnComplete(Close);
    }
}
