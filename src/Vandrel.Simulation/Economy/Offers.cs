using System.Text.Json.Serialization;

namespace Vandrel.Simulation;

/// <summary>The offers that the player is told about by a popup, and that the statistics tell apart.</summary>
public enum OfferId
{
    NONE, STARTER_PACK, TOKEN_PACK, RUNE_PACK, CURRENCY_PACK, XMAS_PACK, FIVE_TRINKETS_PACK, THREE_PIJAMA_PACK,
    ONE_TIME_MIDEGAME_GEM_OFFER, ONE_TIME_LATEGAME_GEM_OFFER,
    ONE_TIME_PURCHASE_RIFT_OFFER_01, ONE_TIME_PURCHASE_RIFT_OFFER_02, ONE_TIME_PURCHASE_RIFT_OFFER_03, ONE_TIME_PURCHASE_RIFT_OFFER_04,
    ONE_TIME_STAGE_100_OFFER, ONE_TIME_STAGE_300_OFFER, ONE_TIME_STAGE_800_OFFER,
    REGIONAL_01, HALLOWEEN_GEMS, CHRISTMAS_GEMS_SMALL, CHRISTMAS_GEMS_BIG,
    SECOND_ANNIVERSARY_GEMS, SECOND_ANNIVERSARY_CURRENCY_PACK, SECOND_ANNIVERSARY_GEMS_TWO, SECOND_ANNIVERSARY_CURRENCY_PACK_TWO,
}

/// <summary>When a popup last told the player about an offer.</summary>
public sealed record AnnouncedOfferInfo(OfferId offerId, DateTime announcingTime);

/// <summary>A place of the board with the pack that stands there, if any.</summary>
public sealed class SpecialOfferKeeper
{
    /// <summary>An empty place stays empty until then.</summary>
    public DateTime nextOfferApperTime { get; internal set; }
    public DateTime offerEndTime { get; internal set; }
    public ShopPack? offerPack { get; internal set; }

    public bool IsAlive => offerPack != null;
}

/// <summary>Timed offers of the shop.</summary>
public sealed class SpecialOfferBoard
{
    /// <summary>The last packs of the two places that are filled by a draw. They don't come twice in a row.</summary>
    public ShopPack? previousStandardOffer { get; internal set; }
    public ShopPack? previousReAppearOffer { get; internal set; }
    public SpecialOfferKeeper standardOffer { get; internal set; } = new();
    public SpecialOfferKeeper reAppearingUniqueOffer { get; internal set; } = new();

    public List<SpecialOfferKeeper> uniqueOffers { get; } = [];
    public bool hasAllSeen { get; internal set; }
    public bool hasAllSeenOutOfShop { get; internal set; }
}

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
    [JsonInclude] public bool isBought { get; internal set; }
    [JsonInclude] public int boughtAmount { get; internal set; }
    [JsonInclude] public int purchasesLeft { get; internal set; } = 1;
    public int tier { get; init; }
    public bool isHalloween { get; init; }
    public bool isAnniverary { get; init; }
    public bool isCrhistmas { get; init; }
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

/// <summary>The offers of a Christmas tree. Each one opens those below it.</summary>
public sealed class CalendarTreeOfferBundle
{
    public List<List<CalendarTreeOfferNode>> tree { get; } = [];
}

public sealed record CalendarTreeOfferNode(FlashOffer offer, double offerAmount, double offerCost, (int row, int position)[] dependencies);
