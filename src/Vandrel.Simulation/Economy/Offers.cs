namespace Vandrel.Simulation;

/// <summary>Timed offers of the shop.</summary>
public sealed class SpecialOfferBoard
{
    public bool hasAllSeen { get; internal set; }
    public bool hasAllSeenOutOfShop { get; internal set; }
}

/// <summary>One small offer of a bundle that changes by itself.</summary>
public sealed class FlashOffer
{
    public enum Type { CHARM, SCRAP, GEM, TOKEN, RUNE, COSTUME, TRINKET_PACK, COSTUME_PLUS_SCRAP, MERCHANT_ITEM }
    public enum CostType { GEM, AD, FREE, CANDY }

    public Type type { get; init; }
    public CostType costType { get; init; }
    public int charmId { get; init; }
    public int genericIntId { get; init; }
    public string? genericStringId { get; init; }
    public int tier { get; init; }
    public bool isHalloween { get; init; }
    public bool isAnniverary { get; init; }
    public bool isCrhistmas { get; init; }

    public bool isBought { get; internal set; }
    public int boughtAmount { get; internal set; }
    public int purchasesLeft { get; internal set; } = 1;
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
}

/// <summary>The offers of an event.</summary>
public sealed class ServerSideFlashOfferBundle
{
    public List<FlashOffer> offers { get; internal set; } = [];
    public bool hasSeen { get; internal set; }
}
