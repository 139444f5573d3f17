using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>The dragon has something that it only shares with company. Afterwards it does.</summary>
public sealed class PanelAdPopup : Popup
{
    public readonly GameButton buttonWatch, buttonCancel, buttonCollect;
    public readonly MenuShowCurrency menuShowCurrency;
    readonly Label textOffer;
    readonly Bearer cartReward;

    public PanelAdPopup() : base((110, 450, 860, 1000), 700)
    {
        popupRect.Add(cartReward = new Bearer { area = (26, 72, 808, 500) });
        popupRect.Add(menuShowCurrency = new MenuShowCurrency { area = (270, 596, 320, 84) });
        popupRect.Add(textOffer = new Label { area = (70, 700, 720, 110), style = Styles.PanelBody.At(34), wrap = true });
        popupRect.Add(buttonCancel = new GameButton { area = (40, 836, 330, 124), look = "blue" });
        popupRect.Add(buttonWatch = new GameButton { area = (390, 836, 430, 124), look = "green", symbol = "theatre/theatre" });
        popupRect.Add(buttonCollect = new GameButton { area = (200, 836, 460, 124), look = "green" });
    }

    public void InitStrings()
    {
        buttonCancel.label = LM.Get("UI_CANCEL");
        buttonCollect.label = LM.Get("UI_COLLECT");
        buttonWatch.label = LM.Get("UI_AD_WATCH");
    }

    /// <summary>Where the reward lies.</summary>
    public Element source => cartReward;

    public void SetDetails(CurrencyType currencyType, double amount, bool isAdWatched)
    {
        var word = currencyType switch
        {
            CurrencyType.GOLD => "GOLD",
            CurrencyType.SCRAP => "SCRAPS",
            CurrencyType.TOKEN => "TOKENS",
            CurrencyType.MYTHSTONE => "MYTHSTONES",
            CurrencyType.AEON => "AEONS",
            CurrencyType.CANDY => "CANDIES",
            _ => "GEMS",
        };
        (buttonCollect.active, buttonWatch.active, buttonCancel.active) = (isAdWatched, !isAdWatched, !isAdWatched);
        textHeader.text = LM.Get(isAdWatched ? "UI_AD_COLLECT_" + word : "UI_AD_TITLE");
        textOffer.text = LM.Get(isAdWatched ? "UI_AD_WATCHED_DESC" : "UI_AD_WATCH_DESC_" + word);
        cartReward.Show(UiData.currencySprites[(int)currencyType], isAdWatched);
        menuShowCurrency.SetCurrency(currencyType, GameMath.GetDoubleString(amount));
    }

    /// <summary>Put down a sack that was too full, and keeps an eye on it until somebody has kept it company.</summary>
    sealed class Bearer : Element
    {
        readonly SkeletonGraphic dragon;
        Hoard? hoard;
        bool isDown;
        float time;

        public Bearer() => Add(dragon = new SkeletonGraphic { zoom = 1.5f });

        public void Show(string goods, bool isDown)
        {
            (hoard, this.isDown) = (new("pouch/pouch", goods), isDown);
            // Nobody needs it before it has been caught once.
            dragon.art ??= Graphics.current.Character("effects/ad_dragon");
            dragon.SetAnimation("idle", true);
            Repaint();
        }

        protected override void Update(float dt) => dragon.area = (114, 26 + 12 * MathF.Sin((time += dt) * 3.2f), 200, 200);

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            PanelOfferPopup.PaintMeadow(canvas, box);
            hoard?.Paint(canvas, box.MidX + 110, box.Bottom - 46, isDown ? 246 : 210, spills: isDown ? 4 : 0);
        }
    }
}

/// <summary>Offers a video for what the dragon has, and pays the ones that were watched.</summary>
public sealed class AdPopupScreen : PopupScreen
{
    readonly PanelAdPopup panel;

    public AdPopupScreen(UiManager ui) : base(ui, UiState.AD_POPUP)
    {
        panel = Add(new PanelAdPopup(), Layer.POPUP);
        panel.buttonWatch.onClick = OnClickedAdWatch;
        panel.buttonCancel.onClick = OnClickedAdCancel;
        panel.buttonCollect.onClick = OnClickedAdCollect;
    }

    /// <summary>Offers are paid by their own screen, and candies at the feast, if it is open.</summary>
    Video? watched => sim.video is { isWatched: true, offer: null } video
        && (video.currency != CurrencyType.CANDY || !ui.IsOpen(UiState.CHRISTMAS_PANEL)) ? video : null;

    public override bool IsDue(UiState state) => watched != null || activeWorld.showAdOffer;
    public override void InitStrings() => panel.InitStrings();

    public override Menu Enter(UiState state, UiState old)
    {
        if (watched is { } video) panel.SetDetails(video.currency, video.amount, isAdWatched: true);
        else panel.SetDetails(activeWorld.adRewardCurrencyType, activeWorld.adRewardAmount, isAdWatched: false);
        ui.AddUiSound("uiPopupAppear");
        return Over(panel);
    }

    public override void Refresh(float dt)
    {
        // The dragon may lose its patience, for example when the run ends.
        if (!IsDue(ui.state) && ui.commands.Count == 0) Close();
    }

    /// <summary>Who goes back declines, or takes what is his.</summary>
    public override void Back(UiState state)
    {
        if (watched != null) OnClickedAdCollect();
        else OnClickedAdCancel();
    }

    void OnClickedAdWatch()
    {
        ui.command = new UiCommandAdWatch();
        Close();
    }

    void OnClickedAdCancel()
    {
        ui.command = new UiCommandAdCancel();
        Close();
    }

    void OnClickedAdCollect()
    {
        if (watched is not { } video) return;
        // What was watched in the shop goes to its counter; the dragon lets everything fall.
        ui.command = !video.isCapped ? new UiCommandAdCollect() : new UiCommandFreeCurrencyCollect(!ui.menu.hub && ui.menu.tab < 0 ? null
            : ui.Get<ShopScreen>().GetFlight(panel.source, video.currency));
        ui.AddUiSound("uiPurchaseGemPack");
        Close();
    }
}
