namespace Vandrel.Simulation;

public sealed class UICommandBuyFlashOffer(FlashOffer flashOffer, DropPosition dropPosition) : UiCommand
{
    public override void Apply(Simulator sim) => sim.offers.TryBuyFlashOffer(flashOffer, dropPosition);
}

/// <param name="index">In the catalogue of the store.</param>
public sealed class UiCommandIAP(int index) : UiCommand
{
    public override void Apply(Simulator sim) => sim.outbox.requests.Add(new BuyProduct(index));
}

/// <summary>The store has confirmed it.</summary>
/// <param name="state">The screen on which money arrives.</param>
/// <param name="getDropPosition">Where each kind of money flies to, counted from 0; null lets it rain over the battle.</param>
public sealed class UiCommandGrantPurchase(Purchase purchase, UiState state, Func<int, DropPosition>? getDropPosition) : UiCommand
{
    public override void Apply(Simulator sim) => sim.offers.GrantPurchase(purchase, state, getDropPosition);
}

/// <summary>An offer for gems.</summary>
public sealed class UiCommandBuyShopPack(ShopPackOffer pack, UiState state, Func<int, DropPosition>? getDropPosition) : UiCommand
{
    public override void Apply(Simulator sim) => sim.offers.TryBuyShopPack(pack, state, getDropPosition);
}

/// <param name="step">How far the player has come with an offer: CHECKOUT, PURCHASE_CLICKED.</param>
public sealed class UiCommandReportOffer(ShopPackOffer pack, string step) : UiCommand
{
    public override void Apply(Simulator sim) => pack.Report(sim, step);
}

public sealed class UiCommandLookedAtSpecialOffers : UiCommand
{
    public override void Apply(Simulator sim)
    {
        sim.offers.specialOfferBoard.hasAllSeen = true;
        if (sim.offers.flashOfferBundle != null) sim.offers.flashOfferBundle.hasSeen = true;
    }
}

public sealed class UiCommandLookedAtOutOfShopOffers : UiCommand
{
    public override void Apply(Simulator sim)
    {
        sim.offers.specialOfferBoard.hasAllSeenOutOfShop = true;
        if (sim.offers.secondAnniversaryFlashOffersBundle != null) sim.offers.secondAnniversaryFlashOffersBundle.hasSeen = true;
    }
}
