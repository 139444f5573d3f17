using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Tells of what doesn't come every day: by itself once a day, and whenever the small sign beside the gold is touched.</summary>
public sealed class OfferScreen : PopupScreen
{
    /// <summary>Before that, the player has other things in mind.</summary>
    const int FIRST_STAGE = 7;

    readonly PanelOfferPopup panel;
    SpecialOfferKeeper offer = new();

    public OfferScreen(UiManager ui) : base(ui, UiState.OFFER_POPUP)
    {
        panel = Add(new PanelOfferPopup { onClose = Close }, Layer.POPUP);
        panel.buttonYes.onClick = GoToShop;
    }

    protected override string closeSound => "uiMenuBack";

    SpecialOfferBoard board => sim.offers.specialOfferBoard;

    public override bool IsDue(UiState state) =>
        sim.tutorial.IsShopTabUnlocked() && (sim.numPrestiges > 0 || sim.worldStandard.GetStageNumber() >= FIRST_STAGE)
            && board.GetNextUnannouncedOffer() != null;

    public override Menu Enter(UiState state, UiState old)
    {
        offer = board.GetNextUnannouncedOffer() ?? board.CurrentAnnouncingOffer() ?? throw new InvalidOperationException("There is nothing to tell of.");
        sim.offers.OnNewOfferAnnounced(offer.offerPack!);
        ui.AddUiSound("offerAnnounced");
        return Over(panel);
    }

    public override void Refresh(float dt)
    {
        // Nobody is sent to the shop for something that is gone.
        if (offer.offerPack is not { } pack) Close();
        else if (HasNews((int)ui.realTime)) Show(pack);
    }

    void Show(ShopPackOffer pack)
    {
        var isHalloween = pack is ShopPackHalloweenGems;
        panel.SetOffer(new(PackLook.GetView(sim, pack, offer.offerEndTime), isHalloween ? LM.Get("HALLOWEEN_OFFER_POPUP_0")
                : pack is ShopPackRegional01 parcel ? LM.Get("UI_REGIONAL_OFFER_1_DESC_2", parcel.GetCountryName(sim)) : pack.GetName(),
            LM.Get(isHalloween ? "HALLOWEEN_OFFER_POPUP_1" : "UI_REGIONAL_OFFER_1_DESC_1"), isHalloween ? "pumpkin/pumpkin" : "parcel/parcel"));
    }

    void GoToShop()
    {
        ui.AddUiSound("uiTabSwitch");
        ui.state = UiState.SHOP;
        ui.Get<ShopScreen>().LookAt(isOffers: true);
    }

    // ---------------------------------------------------------------- the sign

    /// <summary>
    /// What is on it, and how much of the time is left; null without a reason for one. It calls for a birthday's presents only: offers have
    /// opened by themselves, once.
    /// </summary>
    public (string sprite, float timeLeft, bool isNew)? GetSign()
    {
        if (!sim.tutorial.IsShopTabUnlocked() || sim.host.trustedNow is not { } now) return null;
        if (sim.feasts.secondAnniversaryEventEnabled && sim.host.titleData.eventsInfo.GetEventConfig("secondAnniversary") is { } party)
            return ("cake/cake", GetTimeLeft(party.days, now), sim.feasts.IsThereNotificationsPendingFromSecondAnniversaryOffer());
        if (sim.feasts.IsChristmasTreeEnabled())
            return ("stocking/stocking", GetTimeLeft(sim.host.titleData.christmasOfferConfig?.offerConfig, now), false);
        if (sim.feasts.halloweenEnabled) return ("pumpkin/pumpkin", GetTimeLeft(sim.host.titleData.halloweenOfferConfig, now), false);
        return board.CurrentAnnouncingOffer()?.offerPack is { } pack ? ("parcel/parcel", GetTimeLeft(pack.GetWindow(sim), now), false) : null;
    }

    static float GetTimeLeft(OfferConfig? days, DateTime now) =>
        days == null ? 1 : Math.Clamp((float)((days.endDateParsed - now) / (days.endDateParsed - days.startDateParsed)), 0, 1);

    public void OnOpenOfferPopupButtonClicked()
    {
        ui.AddUiSound("uiOpenTabClick");
        if (sim.feasts.secondAnniversaryEventEnabled) ui.Push(UiState.SECOND_ANNIVERSARY_POPUP);
        else if (sim.feasts.IsChristmasTreeEnabled()) ui.Push(UiState.CHRISTMAS_PANEL);
        else if (board.AnyAnnouncedOfferAvailable()) ui.Push(UiState.OFFER_POPUP);
        // It was bought already; the small ones are still there.
        else GoToShop();
    }
}
