/*
 * Holds the state of the shop's small offers and of the two kinds of bundle that group them: one
 * that is renewed after a fixed period and one for a feast of a given year. An offer's content is
 * set once at creation, while its stock and purchase marks change as it is sold. It carries no
 * price; Offers works out cost, amount and stock from the type and the feast flags, and changes
 * the marks when a purchase succeeds.
 */
namespace Vandrel.Simulation;

/// <summary>One small offer of a bundle that changes by itself. Saves hold it as it stands.</summary>
public sealed class FlashOffer
{
    public enum Type { CHARM, SCRAP, GEM, TOKEN, RUNE, COSTUME, TRINKET_PACK, COSTUME_PLUS_SCRAP, MERCHANT_ITEM }
    public enum CostType { GEM, AD, FREE, CANDY }

    // In the order of the save.
    public Type type { get; init; }
    public CostType costType { get; init; }
    public int charmId { get; init; }
    public int genericIntId { get; init; }
    public string? genericStringId { get; init; }
    public bool isBought { get; internal set; }
    public int boughtAmount { get; internal set; }
    public int purchasesLeft { get; internal set; } = 1;
    public int tier { get; init; }
    public bool isHalloween { get; init; }
    public bool isAnniverary { get; init; }
    public bool isCrhistmas { get; init; }

    public bool IsCurrencyOffer() => type is Type.SCRAP or Type.GEM or Type.TOKEN;
    public bool IsCostumeOffer() => type is Type.COSTUME or Type.COSTUME_PLUS_SCRAP;

    /// <param name="ignoreIds">Any rune or costume of the kind will do.</param>
    public bool AreEquals(FlashOffer other, bool ignoreIds) =>
        (type, costType, tier) == (other.type, other.costType, other.tier)
        && (ignoreIds && type is not (Type.SCRAP or Type.TOKEN)
            || (genericIntId, genericStringId, charmId) == (other.genericIntId, other.genericStringId, other.charmId));

    /// <summary>
    /// Keeps isBought in step with purchasesLeft, as a purchase of the last copy does, but leaves
    /// boughtAmount alone because nothing was given.
    /// </summary>
    internal void SellOut() => (purchasesLeft, isBought) = (0, true);
}

public sealed class FlashOfferBundle
{
    public const double OFFER_RENEW_PERIOD = 39600;
    public const int NUM_OFFERS = 3;

    public DateTime timeCreated { get; internal set; }

    /// <summary>Null while the rift shop is closed.</summary>
    public List<FlashOffer>? offers { get; internal set; }
    public List<FlashOffer> adventureOffers { get; internal set; } = [];
    public bool hasSeen { get; internal set; }

    /// <summary>
    /// Zero or less means that renewal is due. A bundle made 36000 seconds ago has 3600 left; one
    /// made later than now has more than the full period.
    /// </summary>
    public double GetRemainingDur(DateTime now) => OFFER_RENEW_PERIOD - (now - timeCreated).TotalSeconds;
    /// <summary>
    /// genericIntId is compared only on costume offers, where it is a skin id.
    /// </summary>
    public FlashOffer? GetSkinOfferWithId(int skinId) => adventureOffers.Find(offer => offer.IsCostumeOffer() && offer.genericIntId == skinId);
}

/// <summary>The offers of a feast, which come once a year.</summary>
public sealed class ServerSideFlashOfferBundle
{
    public int year { get; internal set; }
    public List<FlashOffer> offers { get; internal set; } = [];
    public bool hasSeen { get; internal set; }

    public FlashOffer? GetSkinOfferWithId(int skinId) => offers.Find(offer => offer.IsCostumeOffer() && offer.genericIntId == skinId);

    internal static ServerSideFlashOfferBundle Create(Simulator sim, int year, IReadOnlyList<AdventureOfferInfo> infos)
    {
        ServerSideFlashOfferBundle bundle = new() { year = year, offers = [.. infos.Select(info => FlashOfferFactory.CreateOffer(info))] };
        // A costume that the player owns already starts sold out, so that it can't be paid for
        // again.
        foreach (var offer in bundle.offers)
            if (offer.IsCostumeOffer() && sim.IsSkinBought(offer.genericIntId)) offer.SellOut();
        return bundle;
    }
}
