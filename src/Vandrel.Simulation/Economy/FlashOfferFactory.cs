/*
 * Keeps the tables of what flash offers give and cost, and makes offers from their rows.
 * CreateRandomBundle draws the regular offers one after another, each draw knowing the earlier
 * ones, and adds charms where they are wanted; the two event tables are handed out whole. A new
 * offer carries no amount or price: GetInfo finds its row again whenever these are needed. So a
 * changed row also changes offers that players hold already, and a removed one makes GetInfo throw
 * for them.
 */
using Pay = Vandrel.Simulation.FlashOffer.CostType;
using Type = Vandrel.Simulation.FlashOffer.Type;

namespace Vandrel.Simulation;

/// <summary>What a kind of flash offer gives and costs.</summary>
/// <param name="flashOffer">What each new offer looks like.</param>
/// <param name="weight">In the draw of a new bundle.</param>
/// <param name="stock">How often it can be bought.</param>
/// <param name="unlockEvent">The days within the second anniversary on which it is open.</param>
public sealed record AdventureOfferInfo(FlashOffer flashOffer, float weight, int stock, int amount, double cost, string? unlockEvent = null);

/// <summary>Draws the small offers of the shop.</summary>
public static class FlashOfferFactory
{
    /// <summary>
    /// Both bounds are included: stage 450 is still tier 0, 451 is tier 1, and tier 2 begins at
    /// 1101.
    /// </summary>
    const int LAST_STAGE_OF_TIER_0 = 450, LAST_STAGE_OF_TIER_1 = 1100;
    /// <summary>
    /// Against 1 for other charms, so a maxed one is drawn a fifth as often.
    /// </summary>
    const float MAXED_CHARM_WEIGHT = 0.2f;

    /// <summary>By the full price of the skin. Others cost 30 %.</summary>
    internal static readonly IReadOnlyDictionary<double, double> DiscountedCostumeCosts = new Dictionary<double, double>
    {
        [500] = 350, [1000] = 650, [1250] = 850, [1500] = 1000, [2000] = 1500, [2100] = 1600, [2500] = 2000, [2600] = 2100, [2800] = 2300, [3000] = 2500,
    };

    /// <summary>The further the adventure, the more an offer gives.</summary>
    internal static readonly IReadOnlyList<AdventureOfferInfo> AdventureOffers =
    [
        .. Tiers(Type.GEM, Pay.FREE, 0, 1, 0, (4, 10), (4, 15), (4, 20)),
        .. Tiers(Type.GEM, Pay.AD, 0, 3, 0, (8, 20), (8, 30), (8, 40)),
        .. Tiers(Type.SCRAP, Pay.FREE, 0, 1, 0, (4, 50), (4, 80), (4, 100)),
        .. Tiers(Type.SCRAP, Pay.GEM, 0, 3, 20, (10, 120), (9, 160), (9, 200)),
        .. Tiers(Type.SCRAP, Pay.GEM, 1, 1, 100, (8, 650), (12, 850), (12, 1050)),
        .. Tiers(Type.SCRAP, Pay.GEM, 2, 1, 250, (4, 1750), (6, 2250), (6, 2750)),
        .. Tiers(Type.TOKEN, Pay.FREE, 0, 1, 0, (3, 30), (3, 50), (3, 100)),
        .. Tiers(Type.TOKEN, Pay.GEM, 0, 1, 25, (7, 100), (7, 150), (8, 175)),
        .. Tiers(Type.TOKEN, Pay.GEM, 1, 1, 50, (4, 225), (4, 350), (6, 400)),
        .. Tiers(Type.RUNE, Pay.GEM, 0, 1, 400, null, (3, 1), (3, 1)),
        .. Tiers(Type.COSTUME, Pay.GEM, 0, 1, 0, null, (3, 1), (3, 1)),
        .. Tiers(Type.TRINKET_PACK, Pay.GEM, 0, 1, 200, null, (0, 1), (0, 1)),
    ];

    /// <summary>
    /// The random draws of this class read AdventureOffers only, so the weight of 0 has no effect
    /// on them. genericIntId holds the skin here, not a size.
    /// </summary>
    internal static readonly IReadOnlyList<AdventureOfferInfo> HallowenOffers =
    [
        .. new[] { (HeroSkins.BELLY_FRANKENSTEIN, 875), (HeroSkins.LENNY_ZOMBIE, 875), (HeroSkins.LIA_MUMMY, 875), (HeroSkins.TAM_CLOWN, 875),
            (HeroSkins.BABU_WITCH, 1120) }
            .Select(skin => new AdventureOfferInfo(new FlashOffer { type = Type.COSTUME_PLUS_SCRAP, genericIntId = skin.Item1, isHalloween = true }, 0, 1,
                1000, skin.Item2)),
        new(new FlashOffer { type = Type.SCRAP, isHalloween = true }, 0, 1, 1100, 100),
    ];

    /// <summary>
    /// Only the three gifts name an unlockEvent; the skins leave it null.
    /// </summary>
    internal static readonly IReadOnlyList<AdventureOfferInfo> SecondAnniversaryOffers =
    [
        .. new[]
            {
                (HeroSkins.SAM_GNOME, 1500), (HeroSkins.BOOMER_PRITE, 1500), (HeroSkins.WENDLE_FISHERMAN, 1500), (HeroSkins.JIM_JAZZ, 1000),
                (HeroSkins.GOBLIN_BIRTHDAY, 2000),
                (HeroSkins.DRUID_SHEEP, 1500),
            }
            .Select(skin => new AdventureOfferInfo(new FlashOffer { type = Type.COSTUME, genericIntId = skin.Item1, isAnniverary = true }, 0,
                1, 0, skin.Item2)),
        .. new[] { (Type.TOKEN, "freeTokens"), (Type.SCRAP, "freeScraps"), (Type.GEM, "freeGems") }
            .Select(gift => new AdventureOfferInfo(new FlashOffer { type = gift.Item1, costType = Pay.FREE, isAnniverary = true }, 0, 1, 222, 0, gift.Item2)),
    ];

    /// <param name="id">The size of scraps and tokens.</param>
    static IEnumerable<AdventureOfferInfo> Tiers(Type type, Pay costType, int id, int stock, double cost, params (float weight, int amount)?[] tiers) =>
        from tier in Enumerable.Range(0, tiers.Length)
        where tiers[tier] != null
        select new AdventureOfferInfo(new FlashOffer { type = type, costType = costType, genericIntId = id, tier = tier }, tiers[tier]!.Value.weight, stock,
            tiers[tier]!.Value.amount, cost);

    /// <summary>The one that an offer was made from.</summary>
    internal static AdventureOfferInfo GetInfo(FlashOffer offer)
    {
        // COSTUME_PLUS_SCRAP is found in no other table, so the type alone is enough even where
        // the flag isn't set.
        var isHalloween = offer.isHalloween || offer.type == Type.COSTUME_PLUS_SCRAP;
        var infos = isHalloween ? HallowenOffers : offer.isAnniverary ? SecondAnniversaryOffers : AdventureOffers;
        // The second argument is true for AdventureOffers only. An offer without a row throws,
        // rather than passing with an amount or price of zero.
        return infos.FirstOrDefault(info => info.flashOffer.AreEquals(offer, infos == AdventureOffers))
            ?? throw new KeyNotFoundException($"No {offer.type} offer {offer.genericIntId} of tier {offer.tier}");
    }

    /// <summary>
    /// Builds a new object each time, because the row's own flashOffer is a shared pattern, while
    /// purchasesLeft belongs to one offer. A skin given here takes the place of the row's
    /// genericIntId.
    /// </summary>
    internal static FlashOffer CreateOffer(AdventureOfferInfo info, int? skinId = null, string? runeId = null) => new()
    {
        type = info.flashOffer.type, costType = info.flashOffer.costType, tier = info.flashOffer.tier, purchasesLeft = info.stock,
        genericIntId = skinId ?? info.flashOffer.genericIntId, genericStringId = runeId,
        isHalloween = info.flashOffer.isHalloween, isAnniverary = info.flashOffer.isAnniverary,
    };

    /// <summary>New bundles stand on a grid of time that begins with the first one, however long the game was closed.</summary>
    public static FlashOfferBundle CreateRandomBundle(Simulator sim, DateTime now, DateTime? lastTimeCreated, bool hasCharms)
    {
        // If the last bundle is two and a half periods old, the new one counts as made half a
        // period ago and has only the other half left. Without an earlier bundle the grid starts
        // now.
        FlashOfferBundle bundle = new()
        {
            timeCreated = lastTimeCreated is { } last ? now.AddSeconds(-((now - last).TotalSeconds % FlashOfferBundle.OFFER_RENEW_PERIOD)) : now,
            offers = hasCharms ? CreateCharmOffers(sim) : null,
        };
        // Each offer needs a type of its own, and tier 0 has only gems, scraps and tokens.
        // NUM_OFFERS above 3 would leave nothing to draw from there.
        while (bundle.adventureOffers.Count < FlashOfferBundle.NUM_OFFERS)
            bundle.adventureOffers.Add(CreateRandomAdventureOffer(sim, bundle.adventureOffers, forceFreeGems: lastTimeCreated == null));
        return bundle;
    }

    /// <param name="offers">Those of the same bundle so far. No two are of a type.</param>
    /// <param name="forceFreeGems">The first offer of all is gems for nothing, or for a video where there are any.</param>
    internal static FlashOffer CreateRandomAdventureOffer(Simulator sim, List<FlashOffer> offers, bool forceFreeGems)
    {
        var hasVideos = sim.host.isVideoAvailable;
        var stage = sim.offers.GetStageOfOffers();
        var tier = stage > LAST_STAGE_OF_TIER_1 ? 2 : stage > LAST_STAGE_OF_TIER_0 ? 1 : 0;
        // First meets the row of tier 0, whatever the stage: 20 gems for a video, or 10 for
        // nothing.
        if (forceFreeGems && offers.Count == 0)
            return CreateOffer(AdventureOffers.First(info => info.flashOffer is { type: Type.GEM } offer && offer.costType == (hasVideos ? Pay.AD : Pay.FREE)));
        // Fetched once and used both for the filter and for the pick below, so a rune or costume
        // row is only drawn when there is something to pick.
        var runes = sim.runes.GetAllBuyableRunes();
        var skins = sim.GetAllBuyableSkins();
        // Four conditions for a row: the player's tier, no video offers where videos are missing,
        // a type that the bundle lacks, and something to give.
        var infos = AdventureOffers.Where(info => info.flashOffer.tier == tier && (hasVideos || info.flashOffer.costType != Pay.AD)
            && !offers.Exists(offer => offer.type == info.flashOffer.type) && info.flashOffer.type switch
        {
            Type.RUNE => runes.Count > 0,
            Type.COSTUME => skins.Count > 0,
            Type.TRINKET_PACK => sim.trinkets.numTrinketSlots > 0,
            _ => true,
        }).ToList();
        // Weights count against the rows that are left. For a first draw in tier 0 with videos,
        // gems have 12, scraps 26 and tokens 14 of 52, so scraps come half the time; once they are
        // in, gems have 12 of 26.
        var drawn = infos[sim.random.GetRouletteOutcome([.. infos.Select(info => info.weight)])];
        // The row settles only the type and, for costumes and runes, a second draw settles which
        // one.
        return CreateOffer(drawn,
            drawn.flashOffer.type == Type.COSTUME ? sim.random.GetRandomListElement(skins).id : null,
            drawn.flashOffer.type == Type.RUNE ? sim.random.GetRandomListElement(runes).id : null);
    }

    /// <summary>
    /// Draws without putting back, so no charm comes twice. With fewer charms than NUM_OFFERS the
    /// list is shorter, and with none it is empty; null in a bundle means instead that charms
    /// weren't asked for.
    /// </summary>
    internal static List<FlashOffer> CreateCharmOffers(Simulator sim)
    {
        var charms = sim.charms.GetAvailableCharms();
        List<FlashOffer> offers = [];
        while (offers.Count < FlashOfferBundle.NUM_OFFERS && charms.Count > 0)
        {
            // With one maxed charm and two others, the maxed one has 0.2 of 2.2, about 9 %.
            var drawn = sim.random.GetRouletteOutcome([.. charms.Select(charm => charm.IsMaxed() ? MAXED_CHARM_WEIGHT : 1)]);
            // None of the tables above has a row of type CHARM, so GetInfo isn't the place to ask
            // for its price.
            offers.Add(new FlashOffer { type = Type.CHARM, charmId = charms[drawn].BaseData.id });
            // Shortens the list that GetAvailableCharms returned, so that has to be one which may
            // be changed.
            charms.RemoveAt(drawn);
        }
        return offers;
    }
}
