/*
 * Carries the shop's timed offers between the running game and SaveData. Shop packs become
 * numbers, times become ticks, and a missing bundle stays null both ways. Most converters return a
 * new object, but the flags for appeared and purchased are copied to and from the packs that
 * sim.offers already holds, so these must exist before LoadShopPacks or SaveShopPacks runs.
 */
namespace Vandrel.Simulation;

/// <summary>What the shop offers for a while.</summary>
public static partial class SaveLoadManager
{
    /// <summary>The first has number 1.</summary>
    static readonly OfferId[] shopPacks =
    [
        OfferId.STARTER_PACK, OfferId.RUNE_PACK, OfferId.TOKEN_PACK, OfferId.CURRENCY_PACK,
        OfferId.XMAS_PACK, OfferId.FIVE_TRINKETS_PACK, OfferId.THREE_PIJAMA_PACK,
        OfferId.ONE_TIME_MIDEGAME_GEM_OFFER, OfferId.ONE_TIME_LATEGAME_GEM_OFFER,
        OfferId.ONE_TIME_PURCHASE_RIFT_OFFER_01, OfferId.ONE_TIME_PURCHASE_RIFT_OFFER_02, OfferId.ONE_TIME_PURCHASE_RIFT_OFFER_03,
        OfferId.REGIONAL_01, OfferId.ONE_TIME_STAGE_100_OFFER, OfferId.ONE_TIME_PURCHASE_RIFT_OFFER_04,
        OfferId.ONE_TIME_STAGE_300_OFFER, OfferId.ONE_TIME_STAGE_800_OFFER,
    ];

    /// <summary>The packs of feasts have no number: the calendar brings them back.</summary>
    public static int ConvertShopPack(ShopPack? pack) => pack == null ? 0 : Array.IndexOf(shopPacks, pack.id) + 1;
    /// <summary>
    /// Undoes the method above: 1 is STARTER_PACK at place 0, and 0 means no pack. A pack outside
    /// the list also gets 0, as IndexOf gives -1, and so comes back as null. Saves hold these
    /// numbers and the migrators compare with them, so new packs belong at the end and the order
    /// must stay.
    /// </summary>
    public static ShopPackOffer? ConvertShopPack(int code, Simulator sim) => code == 0 ? null : sim.offers.GetShopPack(Get(shopPacks, code - 1));

    public static FlashOfferBundleSerializable? ConvertFlashOfferBundle(FlashOfferBundle? bundle) => bundle == null ? null
        : new() { timeCreated = bundle.timeCreated.Ticks, offers = bundle.offers, adventureOffers = bundle.adventureOffers, hasSeen = bundle.hasSeen };

    public static FlashOfferBundle? ConvertFlashOfferBundle(FlashOfferBundleSerializable? record, Simulator sim)
    {
        if (record == null) return null;
        // Two cards of one charm came from an old fault.
        var offers = record.offers is [var first, var second, ..] && first.charmId == second.charmId ? null : record.offers;
        // An unbought card with nothing left gets one purchase; a bought one keeps its 0. The
        // cards are changed in place. If the list is null, the loop has nothing to do.
        foreach (var offer in offers ?? [])
            if (!offer.isBought && offer.purchasesLeft == 0) offer.purchasesLeft = 1;
        // Missing adventure offers become an empty list, which the loop below fills up to
        // NUM_OFFERS, handing the factory the cards chosen so far. It asks the record, not the
        // bundle, whether there were any, so forceFreeGems holds for each card of a list made from
        // nothing and for none that only fills a gap.
        FlashOfferBundle bundle = new()
        {
            timeCreated = new DateTime(record.timeCreated), offers = offers, adventureOffers = record.adventureOffers ?? [], hasSeen = record.hasSeen,
        };
        // Old versions had none, and some kinds are gone.
        while (bundle.adventureOffers.Count < FlashOfferBundle.NUM_OFFERS)
            bundle.adventureOffers.Add(FlashOfferFactory.CreateRandomAdventureOffer(sim, bundle.adventureOffers,
                forceFreeGems: record.adventureOffers == null));
        return bundle;
    }

    public static ServerSideFlashOfferBundleSerializable? ConvertServerSideFlashOfferBundle(ServerSideFlashOfferBundle? bundle) =>
        bundle == null ? null : new() { offers = bundle.offers, hasSeen = bundle.hasSeen, year = bundle.year };

    public static ServerSideFlashOfferBundle? ConvertServerSideFlashOfferBundle(ServerSideFlashOfferBundleSerializable? record) =>
        record == null ? null : new() { offers = record.offers, hasSeen = record.hasSeen, year = record.year };

    public static SpecialOfferKeeperSeralizable ConvertSpecialOfferKeeper(SpecialOfferKeeper keeper) => new()
    {
        nextOfferApperTime = keeper.nextOfferApperTime.Ticks, offerEndTime = keeper.offerEndTime.Ticks, offerPack = ConvertShopPack(keeper.offerPack),
    };

    /// <summary>
    /// Replaces the whole board in the save, so a value left out here would fall back to its
    /// default.
    /// </summary>
    public static void SaveSpecialOfferBoard(SpecialOfferBoard board, SaveData save) => save.specialOfferBoard = new()
    {
        previousStandardOffer = ConvertShopPack(board.previousStandardOffer),
        standardOffer = ConvertSpecialOfferKeeper(board.standardOffer),
        previousReAppearOffer = ConvertShopPack(board.previousReAppearOffer),
        reAppearingUniqueOffer = ConvertSpecialOfferKeeper(board.reAppearingUniqueOffer),
        uniqueOffers = [.. board.uniqueOffers.Select(ConvertSpecialOfferKeeper)],
        hasAllSeen = board.hasAllSeen,
        hasAllSeenOutOfShop = board.hasAllSeenOutOfShop,
    };

    public static void SaveShopPacks(Simulator sim, SaveData save) => ConvertShopPacks(sim, save, isLoading: false);
    public static void LoadShopPacks(Simulator sim, SaveData save) => ConvertShopPacks(sim, save, isLoading: true);

    /// <summary>Which packs have appeared and were bought, both ways in one list.</summary>
    static void ConvertShopPacks(Simulator sim, SaveData save, bool isLoading)
    {
        // Stands in for the flag that a pack doesn't keep. Loading only reads it, so the pijama
        // pack always loads as not purchased and the Xmas pack as not appeared. Saving overwrites
        // it, but doesn't read it.
        var unused = false;
        Convert<ShopPackStarter>(ref save.spsa, ref save.spsp);
        Convert<ShopPackThreePijama>(ref save.sptpa, ref unused);
        Convert<ShopPackXmas>(ref unused, ref save.spxp);
        Convert<ShopPackBigGem>(ref save.spbga, ref save.spbgp);
        Convert<ShopPackBigGemTwo>(ref save.spbgta, ref save.spbgtp);
        Convert<ShopPackRiftOffer01>(ref save.spro01a, ref save.spro01p);
        Convert<ShopPackRiftOffer02>(ref save.spro02a, ref save.spro02p);
        Convert<ShopPackRiftOffer03>(ref save.spro03a, ref save.spro03p);
        Convert<ShopPackRiftOffer04>(ref save.spro04a, ref save.spro04p);
        Convert<ShopPackRegional01>(ref save.regionalOffer01Appeared, ref save.regionalOffer01Purchased);
        Convert<ShopPackStage100>(ref save.spsha, ref save.spshp);
        Convert<ShopPackStage300>(ref save.stage200OfferAppeared, ref save.stage200OfferPurchased);
        Convert<ShopPackStage800>(ref save.stage500OfferAppeared, ref save.stage500OfferPurchased);
        Convert<ShopPackHalloweenGems>(ref save.halloweenOfferGemsAppeared, ref save.halloweenOfferGemsPurchased);
        Convert<ShopPackChristmasGemsSmall>(ref save.christmasOfferGemsSmallAppeared, ref save.christmasOfferGemsSmallPurchased);
        Convert<ShopPackChristmasGemsBig>(ref save.christmasOfferGemsBigAppeared, ref save.christmasOfferGemsBigPurchased);
        Convert<ShopPackSecondAnniversaryGems>(ref save.secondAnniversaryGemsOfferAppeared, ref save.secondAnniversaryGemsOfferPurchased);
        Convert<ShopPackSecondAnniversaryGemsTwo>(ref save.secondAnniversaryGemsTwoOfferAppeared, ref save.secondAnniversaryGemsTwoOfferPurchased);
        Convert<ShopPackSecondAnniversaryCurrencyBundle>(ref save.secondAnniversaryBundleOfferAppeared, ref save.secondAnniversaryBundleOfferPurchased);
        Convert<ShopPackSecondAnniversaryCurrencyBundleTwo>(ref save.secondAnniversaryBundleTwoOfferAppeared,
            ref save.secondAnniversaryBundleTwoOfferPurchased);
        // An alias of the pack's own field, so the assignment on loading reaches the pack and not
        // a copy. Only the starter pack has this third flag here.
        ref var appearedBefore = ref sim.offers.GetShopPack<ShopPackStarter>().appearedBefore;
        if (isLoading) appearedBefore = save.spsab;
        else save.spsab = appearedBefore;

        void Convert<T>(ref bool appeared, ref bool purchased) where T : ShopPackOffer
        {
            // The type alone picks the pack, so a call with the wrong type would compile and swap
            // flags between packs. The ref parameters let saving write straight into the fields of
            // the save.
            var pack = sim.offers.GetShopPack<T>();
            if (isLoading) (pack.isAppeared, pack.isPurchased) = (appeared, purchased);
            else (appeared, purchased) = (pack.isAppeared, pack.isPurchased);
        }
    }
}
