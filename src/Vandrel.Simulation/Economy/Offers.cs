/*
 * Runs the shop's packs and flash offers: what is on show, what it costs, and what the player
 * receives. Update renews the flash bundle and drives the special offer board. Packs paid with
 * money enter through GrantPurchase and the others through TryBuyShopPack; both end in Give. Flash
 * offers go through TryBuyFlashOffer, which makes every check first, then takes the payment, and
 * hands over to Grant. Purchases ask the active world for a save.
 */
namespace Vandrel.Simulation;

/// <summary>What the shop has to offer besides its chests.</summary>
public sealed class Offers(Simulator sim)
{
    /// <summary>
    /// The discount is the share that is still paid: a costume of 1000 costs 300, unless
    /// DiscountedCostumeCosts has an entry for its price.
    /// </summary>
    const double CHARM_OFFER_COST = 100, COSTUME_DISCOUNT = 0.3;
    /// <summary>
    /// The base only; GetFlashOfferCount adds 2 per step of riftDiscoveryIndex, so index 3 gives 10
    /// + 2 * 3 = 16 cards.
    /// </summary>
    const int CHARMS_PER_OFFER = 10;

    public ShopPackTrinket shopPackTrinket { get; } = new();
    public ShopPackCharmPackSmall shopPackSmallCharm { get; } = new();
    public ShopPackCharmPackBig shopPackBigCharm { get; } = new();

    public SpecialOfferBoard specialOfferBoard { get; } = new(sim);

    public List<AnnouncedOfferInfo> announcedOffersTimes { get; } = [];
    public int numOffersAppeared { get; internal set; }
    public DateTime lastOfferEndTime { get; internal set; }
    public DateTime lastRiftOfferEndTime { get; internal set; }

    /// <summary>
    /// Null until the first Update after flash offers or the rift shop are unlocked.
    /// </summary>
    public FlashOfferBundle? flashOfferBundle { get; internal set; }

    /// <summary>Null while the feast isn't held.</summary>
    public ServerSideFlashOfferBundle? halloweenFlashOfferBundle => sim.feasts.halloweenEnabled ? lastHalloweenOffers : null;
    public ServerSideFlashOfferBundle? secondAnniversaryFlashOffersBundle => sim.feasts.secondAnniversaryEventEnabled ? lastAnniversaryOffers : null;

    /// <summary>They outlast their feast: when a clock is set back into it, presents that were taken stay taken.</summary>
    internal ServerSideFlashOfferBundle? lastHalloweenOffers, lastAnniversaryOffers;

    /// <summary>The winter tree. Saves keep what was taken from it, also while nobody can see it.</summary>
    public CalendarTreeOfferBundle christmasOfferBundle { get; } = new();

    // ---------------------------------------------------------------- timed packs

    /// <summary>A popup has told the player.</summary>
    public void OnNewOfferAnnounced(ShopPack? shopPack)
    {
        // Passes only for a pack that exists and has a real id; null and OfferId.NONE both end
        // here.
        if (shopPack is not { id: not OfferId.NONE }) return;
        // Keeps one entry per offer, with the time of its latest announcement. If the time is
        // unknown, the earliest possible date stands in for it.
        announcedOffersTimes.RemoveAll(offer => offer.offerId == shopPack.id);
        announcedOffersTimes.Add(new AnnouncedOfferInfo(shopPack.id, sim.host.trustedNow ?? DateTime.MinValue));
    }

    /// <summary>Seconds; 0 if nothing is to be expected.</summary>
    public double GetTimeForNextShopOffer() =>
        sim.tutorial.IsShopTabUnlocked() && sim.host.trustedNow is { } now
            && (specialOfferBoard.standardOffer.IsAlive || specialOfferBoard.reAppearingUniqueOffer.IsAlive)
            ? specialOfferBoard.GetNearestNextTimeOffer(now) : 0;

    // ---------------------------------------------------------------- packs, paid with money or with gems

    /// <summary>In the order in which they are looked at.</summary>
    public IReadOnlyList<ShopPackOffer> shopPacks { get; } =
    [
        new ShopPackStarter(), new ShopPackRune(), new ShopPackToken(), new ShopPackCurrency(), new ShopPackFiveTrinkets(), new ShopPackBigGem(),
        new ShopPackBigGemTwo(),
        new ShopPackRiftOffer01(), new ShopPackRiftOffer02(), new ShopPackRiftOffer03(), new ShopPackRiftOffer04(), new ShopPackRegional01(),
        new ShopPackStage100(),
        new ShopPackHalloweenGems(), new ShopPackChristmasGemsSmall(), new ShopPackChristmasGemsBig(), new ShopPackStage300(), new ShopPackStage800(),
        new ShopPackSecondAnniversaryGems(), new ShopPackSecondAnniversaryCurrencyBundle(), new ShopPackSecondAnniversaryGemsTwo(),
        new ShopPackSecondAnniversaryCurrencyBundleTwo(),
        new ShopPackXmas(), new ShopPackThreePijama(),
    ];

    /// <summary>
    /// Throws if the list holds no pack of the type, while the lookup by id returns null.
    /// </summary>
    public T GetShopPack<T>() where T : ShopPackOffer => shopPacks.OfType<T>().First();
    public ShopPackOffer? GetShopPack(OfferId id) => shopPacks.FirstOrDefault(pack => pack.id == id);

    /// <summary>Null for plain gems and candies.</summary>
    public ShopPackOffer? GetShopPackOfProduct(int index) => shopPacks.FirstOrDefault(pack => pack.isIAP && pack.iapIndex == index);

    /// <summary>The money in a product of the store.</summary>
    public IEnumerable<(CurrencyType type, double amount)> GetProductMoney(int index) => GetShopPackOfProduct(index)?.money
        ?? (index < IapManager.CREDIT_PACKS_AMOUNT.Count ? [(CurrencyType.GEM, IapManager.CREDIT_PACKS_AMOUNT[index])]
            : [(CurrencyType.CANDY, IapManager.CANDY_PACK_AMOUNT)]);

    /// <summary>The next save knows of it, so that it is granted once, whenever the game ends.</summary>
    internal void GrantPurchase(Purchase purchase, UiState state, Func<int, DropPosition>? getDropPosition)
    {
        // The store may report the same purchase again. Its id, not its product, decides, so
        // buying a product twice with two ids grants it twice.
        if (sim.profile.grantedPurchases.Contains(purchase.id)) return;
        sim.profile.grantedPurchases.Add(purchase.id);
        sim.profile.stats.BoughtIAP(purchase.index);
        // Asked for in the same call that records the id and gives the goods, so that a save holds
        // both or neither.
        sim.activeWorld.shouldSave = true;
        if (GetShopPackOfProduct(purchase.index) is { } pack) Give(pack, state, getDropPosition);
        else sim.activeWorld.Rain(GetProductMoney(purchase.index), state, getDropPosition);
    }

    internal void TryBuyShopPack(ShopPackOffer pack, UiState state, Func<int, DropPosition>? getDropPosition)
    {
        // Packs for money are refused here, since they may only come through GrantPurchase.
        if (pack.isIAP || !sim.chests.CanOpenLootpack(pack) || !pack.IsComplete(sim)) return;
        // What is opened is paid for by that.
        if (!pack.isSurprise) sim.ConsumeCurrency(pack.currency, pack.cost);
        sim.activeWorld.shouldSave = true;
        Give(pack, state, getDropPosition);
    }

    void Give(ShopPackOffer pack, UiState state, Func<int, DropPosition>? getDropPosition)
    {
        // The pack and the board learn of the purchase first, for surprise packs too, which return
        // early below.
        pack.OnPurchaseCompleted(sim);
        specialOfferBoard.OnBought(pack);
        if (pack.isSurprise)
        {
            // The chests hand out the contents, so the pack's money and trinket packs aren't given
            // a second time here.
            sim.chests.TryOpenLootpack(pack);
            return;
        }
        sim.trinkets.numUnseenTrinketPacks += pack.numTrinketPacks;
        sim.activeWorld.Rain(pack.money, state, getDropPosition);
    }

    // ---------------------------------------------------------------- flash offers

    /// <summary>They grow with the adventure.</summary>
    internal int GetStageOfOffers() =>
        sim.worldStandard.activeChallenge.state == Challenge.State.ACTION ? Math.Max(sim.maxStagePrestigedAt, sim.worldStandard.GetStageNumber())
            : sim.maxStagePrestigedAt;

    internal void Update(DateTime now)
    {
        // The board needs only the shop tab, so it runs even while the flash offers below are
        // still locked.
        if (sim.tutorial.IsShopTabUnlocked()) specialOfferBoard.Update(now);
        var isRiftShopUnlocked = sim.rifts.IsRiftShopUnlocked();
        // Either unlock is enough for a bundle; the flag passed on tells the factory whether the
        // rift shop is open.
        if (!sim.tutorial.AreFlashOffersUnlocked() && !isRiftShopUnlocked) return;
        // The old bundle's creation time goes to the factory, or null for the first one. If the
        // rift shop opens while a bundle is running, only its missing charm offers are filled in,
        // and the adventure offers and the timer stay.
        if (flashOfferBundle == null || flashOfferBundle.GetRemainingDur(now) <= 0)
            flashOfferBundle = FlashOfferFactory.CreateRandomBundle(sim, now, flashOfferBundle?.timeCreated, isRiftShopUnlocked);
        else if (isRiftShopUnlocked) flashOfferBundle.offers ??= FlashOfferFactory.CreateCharmOffers(sim);
    }

    /// <summary>
    /// Null for videos and free offers, which callers take to mean that no currency is checked or
    /// reduced.
    /// </summary>
    public CurrencyType? GetFlashOfferCurrencyType(FlashOffer offer) => offer.costType switch
    {
        FlashOffer.CostType.GEM => CurrencyType.GEM,
        FlashOffer.CostType.CANDY => CurrencyType.CANDY,
        _ => null,
    };

    /// <summary>
    /// Offers of the winter tree take amount and cost from their node, all others from the
    /// factory's tables. One that isn't on the tree gets amount 0 and an infinite cost.
    /// </summary>
    AdventureOfferInfo GetInfo(FlashOffer offer) => !offer.isCrhistmas ? FlashOfferFactory.GetInfo(offer)
        : christmasOfferBundle.Find(offer) is { } node ? new(offer, 0, 1, node.offerAmount, node.offerCost) : new(offer, 0, 1, 0, double.PositiveInfinity);

    /// <summary>
    /// In the unit of the offer's cost type. It gives a number for videos and free offers too, so
    /// TryBuyFlashOffer asks only when there is a currency.
    /// </summary>
    public double GetFlashOfferCost(FlashOffer offer)
    {
        if (offer.type == FlashOffer.Type.CHARM) return CHARM_OFFER_COST;
        // Only plain costumes outside the anniversary and the winter tree are priced by discount.
        // COSTUME_PLUS_SCRAP and those of the feasts have their cost in their info.
        if (offer.type != FlashOffer.Type.COSTUME || offer.isAnniverary || offer.isCrhistmas) return GetInfo(offer).cost;
        var price = sim.GetSkinData(offer.genericIntId).cost;
        return FlashOfferFactory.DiscountedCostumeCosts.GetValueOrDefault(price, COSTUME_DISCOUNT * price);
    }

    /// <summary>Throws if the tables don't know it.</summary>
    internal void CheckFlashOffer(FlashOffer offer)
    {
        if (!Enum.IsDefined(offer.costType)) throw new NotImplementedException($"Nobody pays with {offer.costType}");
        // The lookups here and below are made only for the exceptions they throw. Charms outside
        // the anniversary have no entry in the factory's tables, so their effect is looked up
        // instead.
        if (offer is { type: FlashOffer.Type.CHARM, isAnniverary: false }) _ = sim.charms.allCharmEffects[offer.charmId];
        else _ = FlashOfferFactory.GetInfo(offer);
        if (offer.type == FlashOffer.Type.RUNE) sim.runes.GetRune(offer.genericStringId ?? "");
        if (offer.IsCostumeOffer()) sim.GetSkinData(offer.genericIntId);
        // Brings the stock back into the range that the tables allow now: 5 left with 3 allowed
        // becomes 3, and -1 becomes 0.
        offer.purchasesLeft = Math.Clamp(offer.purchasesLeft, 0, GetFlashOfferPurchasesAllowedCount(offer));
    }

    /// <summary>What one purchase gives.</summary>
    public int GetFlashOfferCount(FlashOffer offer) => offer.type == FlashOffer.Type.CHARM ? CHARMS_PER_OFFER + 2 * sim.rifts.riftDiscoveryIndex
        : GetInfo(offer).amount;
    /// <summary>
    /// Charm offers are answered before GetInfo, as in the other getters, and sell once.
    /// </summary>
    public int GetFlashOfferPurchasesAllowedCount(FlashOffer offer) => offer.type == FlashOffer.Type.CHARM ? 1 : GetInfo(offer).stock;

    /// <summary>
    /// Null if the offer needs no event, but also if the named event isn't found.
    /// IsFlashOfferLocked tells the two apart by testing unlockEvent itself, and treats a missing
    /// event as locked. An unknown time locks as well, since comparisons with null are false.
    /// </summary>
    EventConfig.InternalEvent? GetUnlockEvent(FlashOffer offer) =>
        offer.isAnniverary && FlashOfferFactory.GetInfo(offer).unlockEvent is { } id
            ? sim.host.titleData.eventsInfo.GetInternalEventConfig("secondAnniversary", id)
            : null;

    /// <summary>Some presents of a feast wait for their day.</summary>
    public bool IsFlashOfferLocked(FlashOffer offer) =>
        offer.isAnniverary && FlashOfferFactory.GetInfo(offer).unlockEvent != null
        && !(GetUnlockEvent(offer) is { } days && days.startDate <= sim.host.trustedNow && sim.host.trustedNow <= days.endDate);
    public DateTime? GetFlashOfferUnlockDate(FlashOffer offer) => GetUnlockEvent(offer)?.startDate;

    /// <summary>
    /// Without a currency, a free offer passes and a video offer needs a video to be available.
    /// Stock and locks aren't looked at here.
    /// </summary>
    public bool CanAffordFlashOffer(FlashOffer offer) => GetFlashOfferCurrencyType(offer) is { } currency
        ? sim.GetCurrency(currency).CanAfford(GetFlashOfferCost(offer))
        : offer.costType == FlashOffer.CostType.FREE || sim.host.isVideoAvailable;

    public bool TryBuyFlashOffer(FlashOffer offer, DropPosition dropPosition)
    {
        var currency = GetFlashOfferCurrencyType(offer) is { } type ? sim.GetCurrency(type) : null;
        var cost = currency == null ? 0 : GetFlashOfferCost(offer);
        // A missing currency makes the last test null, not false, so free and video offers pass
        // it.
        if (offer.purchasesLeft <= 0 || IsFlashOfferLocked(offer) || currency?.CanAfford(cost) == false) return false;
        if (offer.isCrhistmas && !christmasOfferBundle.IsUnlocked(offer)) return false;
        // Comes after the other checks, so that an offer refused for stock, lock or tree doesn't
        // use up a video.
        if (offer.costType == FlashOffer.CostType.AD && !sim.TryTakeVideo(video => video.offer == offer)) return false;
        // Set before the report and Grant, which both read the amount from the offer.
        offer.boughtAmount = GetFlashOfferCount(offer);
        currency?.Decrement(cost);
        offer.purchasesLeft--;
        // Offers with a larger stock count as bought only when the last copy is gone: with 3
        // allowed, after the third purchase.
        offer.isBought = offer.purchasesLeft == 0;
        sim.activeWorld.shouldSave = true;
        ReportFlashOffer(offer, cost);
        Grant(offer, cost, dropPosition);
        return true;
    }

    /// <summary>
    /// Expects a paid purchase with boughtAmount set. Every Type has its case; a new one needs its
    /// own here.
    /// </summary>
    void Grant(FlashOffer offer, double cost, DropPosition dropPosition)
    {
        void Rain(CurrencyType type) => sim.activeWorld.RainCurrencyOnUi(UiState.BUY_FLASH_OFFER, type, offer.boughtAmount, dropPosition);
        switch (offer.type)
        {
            case FlashOffer.Type.CHARM: sim.charms.AddCharmCard(offer.charmId, offer.boughtAmount); break;
            case FlashOffer.Type.SCRAP: Rain(CurrencyType.SCRAP); break;
            case FlashOffer.Type.GEM: Rain(CurrencyType.GEM); break;
            case FlashOffer.Type.TOKEN: Rain(CurrencyType.TOKEN); break;
            case FlashOffer.Type.RUNE: sim.runes.AddRune(sim.runes.GetRune(offer.genericStringId!)); break;
            // The copies go to the inventory of the item, where they are free to use and don't
            // lower the stock of the run.
            case FlashOffer.Type.MERCHANT_ITEM: sim.merchant.GetMerchantItemWithId(offer.genericStringId!).AddNumInInventory(offer.boughtAmount); break;
            case FlashOffer.Type.TRINKET_PACK:
                sim.trinkets.numTrinketPacks++;
                // With an empty slot the pack is opened at once; otherwise it stays in the count
                // and is marked as unseen.
                if (sim.trinkets.HasEmptyTrinketSlot()) sim.trinkets.TryOpenTrinketPack(shopPackTrinket, false);
                else sim.trinkets.numUnseenTrinketPacks++;
                break;
            case FlashOffer.Type.COSTUME or FlashOffer.Type.COSTUME_PLUS_SCRAP:
                var skin = sim.GetSkinData(offer.genericIntId);
                sim.AddBoughtSkin(skin);
                sim.SendSkinBuyEvent(offer, cost, skin);
                // boughtAmount is the scrap that comes with the costume; the costume itself is
                // one, whatever the amount.
                if (offer.type == FlashOffer.Type.COSTUME_PLUS_SCRAP) Rain(CurrencyType.SCRAP);
                break;
            default: throw new NotImplementedException($"Nothing to give for {offer.type}");
        }
    }

    void ReportFlashOffer(FlashOffer offer, double cost)
    {
        var stats = sim.profile.stats;
        // The order matters: type goes before payment. A costume with scrap that costs candies
        // counts for Halloween, and only what is neither that nor a charm is sorted by candies.
        if (offer.type == FlashOffer.Type.COSTUME_PLUS_SCRAP) stats.BoughtHalloweenFlashOffer();
        else if (offer.type == FlashOffer.Type.CHARM) stats.BoughtFlashOffer();
        else if (offer.costType == FlashOffer.CostType.CANDY) stats.BoughtChristmasFlashOffer();
        else stats.BoughtAdventureFlashOffer();
        // Only currencies and charms are told from here; costumes send their own event in Grant.
        if (!offer.IsCurrencyOffer() && offer.type != FlashOffer.Type.CHARM) return;
        Dictionary<string, object> body = offer.IsCurrencyOffer()
            ? new() { ["offer_currency"] = offer.type, ["offer_amount"] = offer.boughtAmount }
            : new() { ["charm_name"] = LM.GetFromEN(sim.charms.allCharmEffects[offer.charmId].nameKey), ["charm_amount"] = offer.boughtAmount };
        (body["spent_currency"], body["spent_amount"]) = (offer.costType, cost);
        sim.outbox.Tell(offer.IsCurrencyOffer() ? "FLASH_CURRENCY_OFFER_PURCHASED" : "FLASH_CHARM_OFFER_PURCHASED", body);
    }
}
