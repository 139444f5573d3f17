/*
 * Handles the timed packs, the flash offers and the presents that wait to be collected.
 * UpdateOffers moves the special offers on and replaces the flash bundle when its time is up. A
 * purchase runs through TryBuyFlashOffer, which checks, takes the payment and counts the purchase,
 * then calls ReportFlashOffer for the statistics and Grant for the goods. Price, amount and stock
 * come from GetInfo, except for charms and for the price of ordinary costumes, which follow rules
 * of their own.
 */
namespace Vandrel.Simulation;

/// <summary>What the shop has to offer besides its chests.</summary>
public sealed partial class Simulator
{
    /// <summary>
    /// COSTUME_DISCOUNT is the share that remains to be paid, not the part taken off: a costume
    /// priced at 200 costs 60 unless the table of discounted costs says otherwise.
    /// </summary>
    const double CHARM_OFFER_COST = 100, COSTUME_DISCOUNT = 0.3;
    const int CHARMS_PER_OFFER = 10;

    public ShopPackTrinket shopPackTrinket { get; } = new();
    public ShopPackCharmPackSmall shopPackSmallCharm { get; } = new();
    public ShopPackCharmPackBig shopPackBigCharm { get; } = new();

    public SpecialOfferBoard specialOfferBoard { get; }

    public List<AnnouncedOfferInfo> announcedOffersTimes { get; } = [];
    public int numOffersAppeared { get; internal set; }
    public DateTime lastOfferEndTime { get; internal set; }
    public DateTime lastRiftOfferEndTime { get; internal set; }
    public bool shopOfferNotification { get; internal set; }

    public FlashOfferBundle? flashOfferBundle { get; internal set; }
    public ServerSideFlashOfferBundle? halloweenFlashOfferBundle { get; internal set; }
    public ServerSideFlashOfferBundle? secondAnniversaryFlashOffersBundle { get; internal set; }

    /// <summary>The winter tree. Saves keep what was taken from it, also while nobody can see it.</summary>
    public CalendarTreeOfferBundle christmasOfferBundle { get; } = new();

    // ---------------------------------------------------------------- presents from outside

    public Dictionary<SocialRewards.Network, SocialRewards.Status> socialRewardsStatus { get; } =
        Enum.GetValues<SocialRewards.Network>().ToDictionary(network => network, _ => new SocialRewards.Status());

    /// <summary>Granted and not yet collected.</summary>
    public List<RewardData> rewardsToGive { get; } = [];

    /// <summary>A present that the service is asked to let go of. It waits here, so that it is neither lost nor paid twice if the game ends meanwhile.</summary>
    public RewardData? rewardBeingClaimed { get; set; }

    /// <summary>The service has let go of it.</summary>
    public RewardData? TakeClaimedReward()
    {
        // After a reward was taken the field is empty, so a second call gives null and the present
        // isn't added twice.
        if (rewardBeingClaimed is not { } reward) return null;
        rewardBeingClaimed = null;
        // The present moves to the front of the waiting list. Both the field and the list have
        // changed before a save is asked for, so a save holds it in only one of the two places.
        rewardsToGive.Insert(0, reward);
        activeWorld.shouldSave = true;
        return reward;
    }

    /// <summary>The newest message that the player has read.</summary>
    public DateTime lastNewsTimestam { get; internal set; }

    // ---------------------------------------------------------------- timed packs

    /// <summary>A popup has told the player.</summary>
    public void OnNewOfferAnnounced(ShopPack? shopPack)
    {
        // Neither a missing pack nor one with the id NONE is noted.
        if (shopPack is not { id: not OfferId.NONE }) return;
        // Drops the older entry first, so that a pack is listed once, with the time of its latest
        // announcement.
        announcedOffersTimes.RemoveAll(offer => offer.offerId == shopPack.id);
        // MinValue stands in the entry if the trusted time isn't known.
        announcedOffersTimes.Add(new AnnouncedOfferInfo(shopPack.id, host.trustedNow ?? DateTime.MinValue));
    }

    /// <summary>Seconds; 0 if nothing is to be expected.</summary>
    public double GetTimeForNextShopOffer() =>
        tutorial.IsShopTabUnlocked() && host.trustedNow is { } now
            && (specialOfferBoard.standardOffer.IsAlive || specialOfferBoard.reAppearingUniqueOffer.IsAlive)
            ? specialOfferBoard.GetNearestNextTimeOffer(now) : 0;

    // ---------------------------------------------------------------- flash offers

    /// <summary>They grow with the adventure.</summary>
    internal int GetStageOfOffers() =>
        worldStandard.activeChallenge.state == Challenge.State.ACTION ? Math.Max(maxStagePrestigedAt, worldStandard.GetStageNumber()) : maxStagePrestigedAt;

    void UpdateOffers(DateTime now)
    {
        if (tutorial.IsShopTabUnlocked()) specialOfferBoard.Update(now);
        var isRiftShopUnlocked = IsRiftShopUnlocked();
        // One of the two unlocks is enough for a bundle; the factory is told whether the rift shop
        // is among them.
        if (!tutorial.AreFlashOffersUnlocked() && !isRiftShopUnlocked) return;
        // A remaining time of exactly 0 already counts as run out. The creation time of the old
        // bundle is passed on to the factory, or null for the first one. If the rift shop opens
        // while a bundle is still running, that bundle gets charm offers at once, and ??= keeps
        // those it already has.
        if (flashOfferBundle == null || flashOfferBundle.GetRemainingDur(now) <= 0)
            flashOfferBundle = FlashOfferFactory.CreateRandomBundle(this, now, flashOfferBundle?.timeCreated, isRiftShopUnlocked);
        else if (isRiftShopUnlocked) flashOfferBundle.offers ??= FlashOfferFactory.CreateCharmOffers(this);
    }

    /// <summary>
    /// Null means that no currency is involved, as with free offers and videos; TryBuyFlashOffer
    /// then charges nothing.
    /// </summary>
    public CurrencyType? GetFlashOfferCurrencyType(FlashOffer offer) => offer.costType switch
    {
        FlashOffer.CostType.GEM => CurrencyType.GEM,
        FlashOffer.CostType.CANDY => CurrencyType.CANDY,
        _ => null,
    };

    /// <summary>
    /// Offers of the winter tree take amount and price from their node there. One that the tree
    /// doesn't contain gets amount 0 and an infinite price instead of an exception, so it can be
    /// shown but not paid for.
    /// </summary>
    AdventureOfferInfo GetInfo(FlashOffer offer) => !offer.isCrhistmas ? FlashOfferFactory.GetInfo(offer)
        : christmasOfferBundle.Find(offer) is { } node ? new(offer, 0, 1, node.offerAmount, node.offerCost) : new(offer, 0, 1, 0, double.PositiveInfinity);

    public double GetFlashOfferCost(FlashOffer offer)
    {
        // Has to come before GetInfo, since charms have a fixed price and aren't looked up there.
        if (offer.type == FlashOffer.Type.CHARM) return CHARM_OFFER_COST;
        // Costumes of a feast have their price in the tables; only for the others is it derived
        // from the normal price of the skin.
        if (offer.type != FlashOffer.Type.COSTUME || offer.isAnniverary || offer.isCrhistmas) return GetInfo(offer).cost;
        var price = GetSkinData(offer.genericIntId).cost;
        // A price listed in the table wins; the share is only the fallback.
        return FlashOfferFactory.DiscountedCostumeCosts.GetValueOrDefault(price, COSTUME_DISCOUNT * price);
    }

    /// <summary>Throws if the tables don't know it.</summary>
    internal void CheckFlashOffer(FlashOffer offer)
    {
        if (!Enum.IsDefined(offer.costType)) throw new NotImplementedException($"Nobody pays with {offer.costType}");
        // These lookups are made for their exceptions, and the results are dropped. They come
        // before the clamp below, which needs a known offer to find its stock.
        if (offer.type == FlashOffer.Type.CHARM) _ = allCharmEffects[offer.charmId];
        else _ = FlashOfferFactory.GetInfo(offer);
        if (offer.type == FlashOffer.Type.RUNE) GetRune(offer.genericStringId ?? "");
        if (offer.IsCostumeOffer()) GetSkinData(offer.genericIntId);
        // Brings the count into the range from 0 to the stock: with a stock of 3, a stored 7
        // becomes 3 and a -1 becomes 0.
        offer.purchasesLeft = Math.Clamp(offer.purchasesLeft, 0, GetFlashOfferPurchasesAllowedCount(offer));
    }

    /// <summary>What one purchase gives.</summary>
    public int GetFlashOfferCount(FlashOffer offer) => offer.type == FlashOffer.Type.CHARM ? CHARMS_PER_OFFER + 2 * riftDiscoveryIndex : GetInfo(offer).amount;
    public int GetFlashOfferPurchasesAllowedCount(FlashOffer offer) => offer.type == FlashOffer.Type.CHARM ? 1 : GetInfo(offer).stock;

    /// <summary>
    /// Null if the offer waits for no event, but also if the title data doesn't list the event.
    /// IsFlashOfferLocked tells these apart by the table: the first is open, the second stays
    /// locked. An unknown trusted time locks it too, because comparisons with null are false. Start
    /// and end themselves count as open.
    /// </summary>
    EventConfig.InternalEvent? GetUnlockEvent(FlashOffer offer) =>
        offer.isAnniverary && FlashOfferFactory.GetInfo(offer).unlockEvent is { } id ? host.titleData.eventsInfo.GetInternalEventConfig("secondAnniversary", id)
            : null;

    /// <summary>Some presents of a feast wait for their day.</summary>
    public bool IsFlashOfferLocked(FlashOffer offer) =>
        offer.isAnniverary && FlashOfferFactory.GetInfo(offer).unlockEvent != null
        && !(GetUnlockEvent(offer) is { } days && days.startDate <= host.trustedNow && host.trustedNow <= days.endDate);
    /// <summary>
    /// Null if there is no date to show, either because nothing has to be waited for or because the
    /// event isn't listed.
    /// </summary>
    public DateTime? GetFlashOfferUnlockDate(FlashOffer offer) => GetUnlockEvent(offer)?.startDate;

    /// <summary>
    /// Without a currency, an offer is affordable if it is free or if a video is available.
    /// </summary>
    public bool CanAffordFlashOffer(FlashOffer offer) => GetFlashOfferCurrencyType(offer) is { } currency
        ? GetCurrency(currency).CanAfford(GetFlashOfferCost(offer))
        : offer.costType == FlashOffer.CostType.FREE || host.isVideoAvailable;

    /// <summary>
    /// The refusals come before the first change to the offer or the currency, so false means that
    /// nothing was paid and the offer is as it was.
    /// </summary>
    public bool TryBuyFlashOffer(FlashOffer offer, DropPosition dropPosition)
    {
        var currency = GetFlashOfferCurrencyType(offer) is { } type ? GetCurrency(type) : null;
        var cost = currency == null ? 0 : GetFlashOfferCost(offer);
        // For offers without a currency the comparison with false fails on null, so they pass
        // here, and those that cost a video are checked below.
        if (offer.purchasesLeft <= 0 || IsFlashOfferLocked(offer) || currency?.CanAfford(cost) == false) return false;
        if (offer.isCrhistmas && !christmasOfferBundle.IsUnlocked(offer)) return false;
        // Stands last among the checks, so that a video isn't taken for a purchase that another
        // check would refuse. It has to be a video for this very offer.
        if (offer.costType == FlashOffer.CostType.AD && !TryTakeVideo(video => video.offer == offer)) return false;
        // Fixed at this point because the count of charms depends on progress; the report and
        // Grant both read the stored amount and must run after this.
        offer.boughtAmount = GetFlashOfferCount(offer);
        currency?.Decrement(cost);
        offer.purchasesLeft--;
        // With a stock of 3, the offer counts as bought only after the third purchase.
        offer.isBought = offer.purchasesLeft == 0;
        activeWorld.shouldSave = true;
        ReportFlashOffer(offer, cost);
        Grant(offer, cost, dropPosition);
        return true;
    }

    void Grant(FlashOffer offer, double cost, DropPosition dropPosition)
    {
        // Currencies go out through the active world as drops on the offer's screen, starting from
        // the given position, and aren't added to the balance here.
        void Rain(CurrencyType type) => activeWorld.RainCurrencyOnUi(UiState.BUY_FLASH_OFFER, type, offer.boughtAmount, dropPosition);
        switch (offer.type)
        {
            case FlashOffer.Type.CHARM: AddCharmCard(offer.charmId, offer.boughtAmount); break;
            case FlashOffer.Type.SCRAP: Rain(CurrencyType.SCRAP); break;
            case FlashOffer.Type.GEM: Rain(CurrencyType.GEM); break;
            case FlashOffer.Type.TOKEN: Rain(CurrencyType.TOKEN); break;
            // Gives one rune, whatever boughtAmount says.
            case FlashOffer.Type.RUNE: AddRune(GetRune(offer.genericStringId!)); break;
            case FlashOffer.Type.MERCHANT_ITEM: GetMerchantItemWithId(offer.genericStringId!).AddNumInInventory(offer.boughtAmount); break;
            case FlashOffer.Type.TRINKET_PACK:
                // The pack is counted in both cases. With an empty slot it is opened at once;
                // otherwise it also counts as unseen, so the player can find it later.
                numTrinketPacks++;
                if (HasEmptyTrinketSlot()) TryOpenTrinketPack(shopPackTrinket, false);
                else numUnseenTrinketPacks++;
                break;
            case FlashOffer.Type.COSTUME or FlashOffer.Type.COSTUME_PLUS_SCRAP:
                // Both kinds of costume offer give the skin; for the one with scraps, boughtAmount
                // is the number of scraps.
                var skin = GetSkinData(offer.genericIntId);
                AddBoughtSkin(skin);
                SendSkinBuyEvent(offer, cost, skin);
                if (offer.type == FlashOffer.Type.COSTUME_PLUS_SCRAP) Rain(CurrencyType.SCRAP);
                break;
            default: throw new NotImplementedException($"Nothing to give for {offer.type}");
        }
    }

    void ReportFlashOffer(FlashOffer offer, double cost)
    {
        var stats = profile.stats;
        // The order matters, as the first match wins: a charm offer paid in candies counts as a
        // charm purchase and not as a Christmas one.
        if (offer.type == FlashOffer.Type.COSTUME_PLUS_SCRAP) stats.BoughtHalloweenFlashOffer();
        else if (offer.type == FlashOffer.Type.CHARM) stats.BoughtFlashOffer();
        else if (offer.costType == FlashOffer.CostType.CANDY) stats.BoughtChristmasFlashOffer();
        else stats.BoughtAdventureFlashOffer();
        // Other goods send no event from here; costumes send theirs from Grant.
        if (!offer.IsCurrencyOffer() && offer.type != FlashOffer.Type.CHARM) return;
        // Free offers and videos appear with their cost type as the currency and an amount of 0,
        // because TryBuyFlashOffer sets their cost to 0.
        Dictionary<string, object> body = offer.IsCurrencyOffer()
            ? new() { ["offer_currency"] = offer.type, ["offer_amount"] = offer.boughtAmount }
            : new() { ["charm_name"] = LM.GetFromEN(allCharmEffects[offer.charmId].nameKey), ["charm_amount"] = offer.boughtAmount };
        (body["spent_currency"], body["spent_amount"]) = (offer.costType, cost);
        outbox.events.Add(new PlayerEvent(offer.IsCurrencyOffer() ? "FLASH_CURRENCY_OFFER_PURCHASED" : "FLASH_CHARM_OFFER_PURCHASED", body));
    }
}
