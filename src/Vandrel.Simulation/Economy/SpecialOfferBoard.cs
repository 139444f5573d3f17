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
    public ShopPackOffer? offerPack { get; internal set; }

    public bool IsAlive => offerPack != null;

    /// <summary>Its time is over, or it was bought and comes only once.</summary>
    internal bool HasEnd(DateTime now) => offerPack != null && (offerEndTime <= now || offerPack.isPurchased && !offerPack.HasTag(ShopPack.Tags.STANDARD));
    internal bool CanAppear(DateTime now) => offerPack == null && nextOfferApperTime <= now;
    public double GetRemainingDur(DateTime now) => (offerEndTime - now).TotalSeconds;
    public double GetRemainingDurToNextOffer(DateTime now) => (nextOfferApperTime - now).TotalSeconds;
}

/// <summary>Decides which packs the shop offers, and for how long.</summary>
public sealed class SpecialOfferBoard(Simulator sim)
{
    static readonly TimeSpan StandardOfferReAppearInterval = TimeSpan.FromHours(24), UniqueOfferReAppearInterval = TimeSpan.FromDays(7);

    /// <summary>Filled by a draw. The last pack of such a place doesn't come twice in a row.</summary>
    public SpecialOfferKeeper standardOffer { get; internal set; } = new();
    public SpecialOfferKeeper reAppearingUniqueOffer { get; internal set; } = new();
    public ShopPackOffer? previousStandardOffer { get; internal set; }
    public ShopPackOffer? previousReAppearOffer { get; internal set; }

    /// <summary>Packs that come once, each when its time is there.</summary>
    public List<SpecialOfferKeeper> uniqueOffers { get; } = [];

    /// <summary>Packs of the calendar. Saves don't hold them; they come back by themselves.</summary>
    public List<SpecialOfferKeeper> seasonalOffers { get; } = [];
    public List<SpecialOfferKeeper> outOfShopOffers { get; } = [];

    public bool hasAllSeen { get; internal set; }
    public bool hasAllSeenOutOfShop { get; internal set; }

    /// <summary>What the shop shows, in its order.</summary>
    public IEnumerable<SpecialOfferKeeper> aliveOffers =>
        new[] { standardOffer, reAppearingUniqueOffer }.Where(keeper => keeper.IsAlive).Concat(uniqueOffers).Concat(seasonalOffers);

    internal void Update(DateTime now)
    {
        foreach (var keeper in aliveOffers.Concat(outOfShopOffers).Where(keeper => keeper.HasEnd(now) || !keeper.offerPack!.IsComplete(sim)).ToList())
            KillOffer(keeper, now);

        if (standardOffer.CanAppear(now)) Fill(standardOffer, ShopPack.Tags.STANDARD, pack => pack != previousStandardOffer, now);
        foreach (var pack in sim.offers.shopPacks)
        {
            var keepers = GetKeepers(pack);
            if (pack.HasTag(ShopPack.Tags.STANDARD) || pack.tags == 0 || pack.isPurchased || pack.isAppeared && keepers == uniqueOffers) continue;
            if (keepers.Exists(keeper => keeper.offerPack == pack) || !pack.CanAppear(sim)) continue;
            keepers.Add(new SpecialOfferKeeper { offerPack = pack, offerEndTime = pack.GetWindow(sim)?.endDateParsed ?? now.AddSeconds(pack.totalTime) });
            sim.outbox.stateJustChanged = true;
            if (!pack.isAppeared) Announce(pack);
        }
        if (reAppearingUniqueOffer.CanAppear(now))
            Fill(reAppearingUniqueOffer, ShopPack.Tags.UNIQUE,
                pack => pack is { isAppeared: true, isPurchased: false } && pack != previousReAppearOffer
                    && !uniqueOffers.Exists(keeper => keeper.offerPack == pack), now);
    }

    List<SpecialOfferKeeper> GetKeepers(ShopPack pack) =>
        pack.HasTag(ShopPack.Tags.OUT_OF_SHOP) ? outOfShopOffers
        : (pack.tags & (ShopPack.Tags.SEASONAL | ShopPack.Tags.REGIONAL)) != 0 ? seasonalOffers : uniqueOffers;

    void Fill(SpecialOfferKeeper keeper, ShopPack.Tags tag, Func<ShopPackOffer, bool> isWanted, DateTime now)
    {
        var packs = sim.offers.shopPacks.Where(pack => pack.HasTag(tag) && isWanted(pack) && pack.CanAppear(sim)).ToList();
        if (packs.Count == 0) return;
        var drawn = packs[sim.random.GetRouletteOutcome([.. packs.Select(pack => pack.GetChanceWeight(sim))])];
        (keeper.offerPack, keeper.offerEndTime) = (drawn, now.AddSeconds(drawn.totalTime));
        Announce(drawn);
    }

    void Announce(ShopPackOffer pack)
    {
        if (pack.HasTag(ShopPack.Tags.OUT_OF_SHOP)) hasAllSeenOutOfShop = false;
        else hasAllSeen = false;
        pack.OnAppeared(sim);
        sim.outbox.stateJustChanged = true;
    }

    /// <summary>Nobody sells it a second time, wherever it stands.</summary>
    internal void OnBought(ShopPackOffer pack)
    {
        foreach (var keeper in aliveOffers.Concat(outOfShopOffers).Where(keeper => keeper.offerPack == pack).ToList())
            KillOffer(keeper, sim.host.trustedNow ?? keeper.offerEndTime);
        sim.outbox.stateJustChanged = true;
    }

    /// <summary>Its time is over, or the player has bought it.</summary>
    internal void KillOffer(SpecialOfferKeeper keeper, DateTime now)
    {
        if (keeper == standardOffer) (previousStandardOffer, keeper.nextOfferApperTime) = (keeper.offerPack, now + StandardOfferReAppearInterval);
        else if (keeper == reAppearingUniqueOffer) (previousReAppearOffer, keeper.nextOfferApperTime) = (keeper.offerPack, now + UniqueOfferReAppearInterval);
        else if (keeper.offerPack is { } pack) GetKeepers(pack).Remove(keeper);
        keeper.offerPack = null;
    }

    /// <summary>Seconds until an empty place may be filled; 0 if none is empty.</summary>
    public double GetNearestNextTimeOffer(DateTime now) =>
        new[] { standardOffer, reAppearingUniqueOffer }.Where(keeper => !keeper.IsAlive).Select(keeper => keeper.GetRemainingDurToNextOffer(now))
            .DefaultIfEmpty().Min();

    // ---------------------------------------------------------------- popups

    IEnumerable<SpecialOfferKeeper> announcedOffers =>
        aliveOffers.Where(keeper => keeper != reAppearingUniqueOffer && keeper.offerPack!.shouldBeAnnounceWithPopup);
    public SpecialOfferKeeper? CurrentAnnouncingOffer() => announcedOffers.FirstOrDefault();
    public bool AnyAnnouncedOfferAvailable() => announcedOffers.Any();
    public SpecialOfferKeeper? GetNextUnannouncedOffer() => announcedOffers.FirstOrDefault(OfferCanBeAnnounced);

    /// <summary>Once a day at most.</summary>
    public bool OfferCanBeAnnounced(SpecialOfferKeeper keeper) =>
        keeper.offerPack is { shouldBeAnnounceWithPopup: true } pack
        && (sim.offers.announcedOffersTimes.Find(offer => offer.offerId == pack.id) is not { } last || sim.host.trustedNow > last.announcingTime.AddDays(1));
}
