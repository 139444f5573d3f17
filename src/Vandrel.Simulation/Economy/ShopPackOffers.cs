/*
 * These are the packs that the shop offers for a limited time. Each class fills in price and
 * contents in its constructor and answers whether it may appear, how heavily it weighs in a draw
 * and, for calendar packs, on which days. SpecialOfferBoard.Update puts those questions, gives the
 * pack a place with an end time and calls OnAppeared, which marks the pack and reports it. The
 * flags isAppeared and isPurchased steer later answers, also between packs: the standard ones wait
 * until the starter pack has been seen.
 */
using static Vandrel.Simulation.ShopPack.Tags;

namespace Vandrel.Simulation;

/// <summary>A pack that the shop offers for a while. There is one of each kind in a game.</summary>
public abstract class ShopPackOffer : ShopPack
{
    /// <summary>
    /// Seconds, because the board adds totalTime to the clock with AddSeconds.
    /// </summary>
    protected const double HALF_A_DAY = 43200, DAY = 86400;

    /// <summary>The board has shown it, the player has bought it. Only offers that come once care.</summary>
    public bool isAppeared { get; internal set; }
    /// <summary>
    /// The board's HasEnd clears a bought pack's place before its time, except for STANDARD packs.
    /// Those don't ask for this flag in CanAppear either, so they can be drawn again after a
    /// purchase.
    /// </summary>
    public bool isPurchased { get; internal set; }

    /// <param name="iapIndex">-1 for a pack that costs a currency of the game.</param>
    protected ShopPackOffer(OfferId id, string name, int iapIndex, Tags tags, double totalTime)
    {
        (this.id, this.name, this.tags, this.totalTime) = (id, name, tags, totalTime);
        (isIAP, this.iapIndex) = (iapIndex >= 0, Math.Max(0, iapIndex));
    }

    /// <summary>
    /// Asked only while the pack isn't standing on the board. Once placed, it stays until HasEnd or
    /// IsComplete removes it, even if this answer turns false in the meantime.
    /// </summary>
    public abstract bool CanAppear(Simulator sim);
    /// <summary>
    /// A share relative to the other candidates of the same draw, not a percentage. Packs that the
    /// board places without a draw ignore it.
    /// </summary>
    public abstract float GetChanceWeight(Simulator sim);

    /// <summary>The days on which it is offered, if the calendar decides; otherwise it lasts for <see cref="ShopPack.totalTime"/>.</summary>
    public virtual OfferConfig? GetWindow(Simulator sim) => null;

    /// <summary>There may be too few runes left for it.</summary>
    internal bool IsComplete(Simulator sim) => numRunes == 0 || sim.runes.GetAllBuyableRunes().Count >= numRunes;

    /// <summary>
    /// A draw announces its pack each time, so a returning pack reports REVEALED again. Packs
    /// placed without a draw get here only while isAppeared is false, so a calendar pack that comes
    /// back isn't reported twice.
    /// </summary>
    public void OnAppeared(Simulator sim)
    {
        isAppeared = true;
        Report(sim, "REVEALED");
    }

    /// <summary>
    /// Marks and reports only. It pays out nothing, and the place is cleared by the board, in
    /// OnBought or at the next Update.
    /// </summary>
    public void OnPurchaseCompleted(Simulator sim)
    {
        isPurchased = true;
        Report(sim, "PURCHASED");
    }

    internal void Report(Simulator sim, string step)
    {
        // The bare key is looked up, without the stage or rift number that GetName adds. The four
        // rift packs therefore share one name here, and the product tells them apart.
        Dictionary<string, object> body = new() { ["name"] = LM.GetFromEN(name) };
        // The constructor turns an iapIndex of -1 into 0, so isIAP has to decide; otherwise a pack
        // sold for gems would be reported as product 0.
        if (isIAP) body["product"] = IapManager.productIds[iapIndex];
        else (body["cost_currency"], body["cost_amount"]) = (currency, cost);
        (string type, double amount)[] rewards =
        [
            .. new[] { ("GEM", credits), ("SCRAP", scrapsMax), ("TOKEN", tokensMax), ("RUNE", numRunes), ("HERO_ITEM", numGears?.Sum() ?? 0),
                ("SKIN", numSkins) }
                .Where(static reward => reward.Item2 > 0),
        ];
        // The two lists belong together by position, so both must come from the same filtered
        // array. The starter pack gives GEM and HERO_ITEM with 1300 and 6, since its gear counts 2
        // + 3 + 1 are summed.
        body["reward_types"] = rewards.Select(static reward => reward.type).ToList();
        body["reward_amounts"] = rewards.Select(static reward => reward.amount).ToList();
        sim.outbox.Tell($"SHOP_{(isIAP ? "REAL_MONEY" : "CURRENCY")}_OFFER_{step}", body);
    }
}

// ---------------------------------------------------------------- drawn for the first place of the board, again and again

public sealed class ShopPackRune : ShopPackOffer
{
    public ShopPackRune() : base(OfferId.RUNE_PACK, "SHOP_PACK_RUNE", -1, STANDARD, HALF_A_DAY)
    {
        (currency, cost) = (CurrencyType.GEM, 1000);
        (numRunes, runeChance) = (3, 1);
    }

    public override bool CanAppear(Simulator sim) => IsComplete(sim) && sim.offers.GetShopPack<ShopPackStarter>().isAppeared;
    /// <summary>
    /// The first matching arm wins: 21 or more runes give 15, 16 to 20 give 10, 9 to 15 give 5. The
    /// last arm covers 3 to 8, because IsComplete keeps the pack away below 3.
    /// </summary>
    public override float GetChanceWeight(Simulator sim) => sim.runes.GetAllBuyableRunes().Count switch { > 20 => 15, > 15 => 10, > 8 => 5, _ => 1 };
}

public sealed class ShopPackToken : ShopPackOffer
{
    public ShopPackToken() : base(OfferId.TOKEN_PACK, "SHOP_PACK_TOKEN", -1, STANDARD, HALF_A_DAY)
    {
        (currency, cost) = (CurrencyType.GEM, 750);
        // Equal bounds make the amount fixed.
        tokensMin = tokensMax = 3000;
    }

    /// <summary>
    /// Update fills the standard place before it places the starter pack, so that place is filled
    /// at the following Update at the earliest.
    /// </summary>
    public override bool CanAppear(Simulator sim) => sim.offers.GetShopPack<ShopPackStarter>().isAppeared;
    /// <summary>
    /// Both limits belong to the middle: 100 and 2500 tokens still give 5.
    /// </summary>
    public override float GetChanceWeight(Simulator sim) => sim.tokens.amount switch { < 100 => 20, > 2500 => 1, _ => 5 };
}

public sealed class ShopPackCurrency : ShopPackOffer
{
    public ShopPackCurrency() : base(OfferId.CURRENCY_PACK, "SHOP_PACK_CURRENCY", IapIds.CURRENCY_PACK, STANDARD, HALF_A_DAY) =>
        credits = scrapsMin = scrapsMax = tokensMin = tokensMax = 2000;

    public override bool CanAppear(Simulator sim) => sim.offers.GetShopPack<ShopPackStarter>().isAppeared;
    /// <summary>
    /// The first currency that is short decides, and shortages don't add up: with 500 credits and
    /// no scraps the weight is 8, not 15.
    /// </summary>
    public override float GetChanceWeight(Simulator sim) => sim.credits.amount < 1000 ? 8 : sim.scraps.amount < 1000 ? 7 : sim.tokens.amount < 1000 ? 6 : 1;
}

// ---------------------------------------------------------------- once

public sealed class ShopPackStarter : ShopPackOffer
{
    /// <summary>Saves know it; nothing sets it any more.</summary>
    internal bool appearedBefore;

    public ShopPackStarter() : base(OfferId.STARTER_PACK, "SHOP_PACK_STARTER", IapIds.STARTER_PACK, UNIQUE, 2 * DAY)
    {
        credits = 1300;
        // The index is the gear level: two pieces of level 2, three of level 3 and one of level 4.
        numGears = [0, 0, 2, 3, 1, 0];
    }

    /// <summary>
    /// There is no other condition, so it can come at the first Update. After that the board skips
    /// it as seen, and it returns only through the draw for the re-appearing place.
    /// </summary>
    public override bool CanAppear(Simulator sim) => !isPurchased;
    public override float GetChanceWeight(Simulator sim) => 1;
}

/// <summary>Comes with a stage of the adventure.</summary>
public abstract class ShopPackStage : ShopPackOffer
{
    /// <summary>
    /// Both the stage that unlocks the pack and the number in its displayed name.
    /// </summary>
    public readonly int APPEAR_STAGE;

    protected ShopPackStage(OfferId id, string name, int iapIndex, int appearStage, double credits = 0, double scraps = 0)
        : base(id, name, iapIndex, UNIQUE, DAY)
    {
        APPEAR_STAGE = appearStage;
        this.credits = credits;
        scrapsMin = scrapsMax = scraps;
    }

    public override string GetName() => LM.Get("SHOP_PACK_BIG_GEMS", APPEAR_STAGE);
    public override bool CanAppear(Simulator sim) => !isPurchased && sim.worldStandard.maxStageReached >= APPEAR_STAGE;
    /// <summary>
    /// Counts only when an unbought pack returns by draw; the first appearance needs no luck.
    /// </summary>
    public override float GetChanceWeight(Simulator sim) => 300;
}

public sealed class ShopPackBigGem() : ShopPackStage(OfferId.ONE_TIME_MIDEGAME_GEM_OFFER, "SHOP_PACK_BIG_GEMS", IapIds.MID_GEM_OFFER, 500, credits: 3000);

public sealed class ShopPackBigGemTwo() : ShopPackStage(OfferId.ONE_TIME_LATEGAME_GEM_OFFER, "SHOP_PACK_BIG_GEMS", IapIds.MID_GEM_OFFER_TWO,
    1000, credits: 6500)
{
    /// <summary>
    /// The board sets isAppeared as soon as it places the first pack. A player already past stage
    /// 1000 can thus get both in one Update, if shopPacks lists the first one earlier.
    /// </summary>
    public override bool CanAppear(Simulator sim) => base.CanAppear(sim) && sim.offers.GetShopPack<ShopPackBigGem>().isAppeared;
}

public sealed class ShopPackStage100() : ShopPackStage(OfferId.ONE_TIME_STAGE_100_OFFER, "SHOP_PACK_STAGE_100", IapIds.STAGE_100_OFFER, 100, scraps: 5000);
public sealed class ShopPackStage300() : ShopPackStage(OfferId.ONE_TIME_STAGE_300_OFFER, "SHOP_PACK_STAGE_200", IapIds.STAGE_300_OFFER, 300, credits: 3500);
public sealed class ShopPackStage800() : ShopPackStage(OfferId.ONE_TIME_STAGE_800_OFFER, "SHOP_PACK_STAGE_500", IapIds.STAGE_800_OFFER, 800, scraps: 16000);

/// <summary>Comes with a rift.</summary>
public abstract class ShopPackRiftOffer : ShopPackOffer
{
    const double RIFT_OFFER_CAN_APPEAR_PERIOD = 7 * DAY;

    public readonly int APPEAR_RIFT;

    protected ShopPackRiftOffer(OfferId id, int iapIndex, int appearRift, double credits, double scraps)
        : base(id, "SHOP_PACK_GATE", iapIndex, UNIQUE | RIFT, DAY)
    {
        APPEAR_RIFT = appearRift;
        this.credits = credits;
        scrapsMin = scrapsMax = scraps;
    }

    public override string GetName() => LM.Get(name, APPEAR_RIFT);

    /// <summary>
    /// Without a trusted time it can't appear. The first appearance needs only the rift; a return
    /// also needs more than 604800 seconds since lastRiftOfferEndTime, which the rift packs share.
    /// Six days, or 518400 seconds, are too few.
    /// </summary>
    public override bool CanAppear(Simulator sim) =>
        sim.host.trustedNow is { } now && !isPurchased && sim.worldRift.GetLatestUnlockedRiftChallengeIndex() >= APPEAR_RIFT
        && (!isAppeared || (now - sim.offers.lastRiftOfferEndTime).TotalSeconds > RIFT_OFFER_CAN_APPEAR_PERIOD);

    /// <summary>
    /// The draw for the re-appearing place takes only packs already seen, so a rift pack enters it
    /// with 1 against 300 for a stage pack.
    /// </summary>
    public override float GetChanceWeight(Simulator sim) => isAppeared ? 1 : 100;
}

public sealed class ShopPackRiftOffer01() : ShopPackRiftOffer(OfferId.ONE_TIME_PURCHASE_RIFT_OFFER_01, IapIds.RIFT_OFFER_01, 10, 2500, 10000);
public sealed class ShopPackRiftOffer02() : ShopPackRiftOffer(OfferId.ONE_TIME_PURCHASE_RIFT_OFFER_02, IapIds.RIFT_OFFER_02, 30, 3000, 6000);
public sealed class ShopPackRiftOffer03() : ShopPackRiftOffer(OfferId.ONE_TIME_PURCHASE_RIFT_OFFER_03, IapIds.RIFT_OFFER_03, 50, 4000, 4000);
public sealed class ShopPackRiftOffer04() : ShopPackRiftOffer(OfferId.ONE_TIME_PURCHASE_RIFT_OFFER_04, IapIds.RIFT_OFFER_04, 80, 2500, 25000);

// ---------------------------------------------------------------- feasts, on the days of the calendar

public abstract class ShopPackEvent : ShopPackOffer
{
    /// <summary>
    /// A function, because the pack is built once while the calendar is read anew from the title
    /// data at each question.
    /// </summary>
    readonly Func<TitleData, OfferConfig?> window;

    /// <summary>
    /// The total time is 0 because the end comes from the window. The value given as others fills
    /// scraps and tokens alike.
    /// </summary>
    protected ShopPackEvent(OfferId id, string name, int iapIndex, Tags tags, Func<TitleData, OfferConfig?> window, double credits, double others = 0)
        : base(id, name, iapIndex, tags, 0)
    {
        this.window = window;
        this.credits = credits;
        scrapsMin = scrapsMax = tokensMin = tokensMax = others;
    }

    public override OfferConfig? GetWindow(Simulator sim) => window(sim.host.titleData);
    /// <summary>
    /// Comparing with true turns a missing window into a no. Having been seen is no obstacle, so an
    /// unbought pack can be placed again while its days last.
    /// </summary>
    public override bool CanAppear(Simulator sim) => !isPurchased && GetWindow(sim)?.IsOpen(sim.host.trustedNow) == true;
    public override float GetChanceWeight(Simulator sim) => 300;
}

public sealed class ShopPackHalloweenGems : ShopPackEvent
{
    public ShopPackHalloweenGems()
        : base(OfferId.HALLOWEEN_GEMS, "SHOP_PACK_HALLOWEEN_GEMS", IapIds.HALLOWEEN_GEMS_PACK, SEASONAL, data => data.halloweenOfferConfig, 2250) =>
        shouldBeAnnounceWithPopup = true;
}

public sealed class ShopPackChristmasGemsSmall : ShopPackEvent
{
    /// <summary>
    /// A missing Christmas configuration gives no window, so the pack stays away. The big pack
    /// reads the same days.
    /// </summary>
    public ShopPackChristmasGemsSmall()
        : base(OfferId.CHRISTMAS_GEMS_SMALL, "SHOP_PACK_CHRISTMAS_GEMS_SMALL", IapIds.CHRISTMAS_GEMS_SMALL_PACK, OUT_OF_SHOP,
            data => data.christmasOfferConfig?.offerConfig, 1000) =>
        candies = 15000;
}

public sealed class ShopPackChristmasGemsBig : ShopPackEvent
{
    public ShopPackChristmasGemsBig()
        : base(OfferId.CHRISTMAS_GEMS_BIG, "SHOP_PACK_CHRISTMAS_GEMS_BIG", IapIds.CHRISTMAS_GEMS_BIG_PACK, OUT_OF_SHOP,
            data => data.christmasOfferConfig?.offerConfig, 2000) =>
        (candies, shouldBeAnnounceWithPopup) = (60000, true);
}

/// <summary>
/// Turns the days of an internal event into a window; an unknown event gives null and the pack
/// never opens. The number only goes into the displayed name.
/// </summary>
public abstract class ShopPackAnniversary(OfferId id, int iapIndex, int number, string internalEventId, double credits, double others = 0)
    : ShopPackEvent(id, "SECOND_ANNIVERSARY_GEMS_PACK", iapIndex, OUT_OF_SHOP,
        data => data.eventsInfo.GetInternalEventConfig("secondAnniversary", internalEventId) is { } days ? new OfferConfig(days.startDate, days.endDate)
            : null, credits, others)
{
    public override string GetName() => LM.Get(name, number);
}

public sealed class ShopPackSecondAnniversaryGems() : ShopPackAnniversary(OfferId.SECOND_ANNIVERSARY_GEMS, IapIds.SECOND_ANNIVERSARY_GEMS, 3,
    "gemsOffer", 2750);
public sealed class ShopPackSecondAnniversaryCurrencyBundle()
    : ShopPackAnniversary(OfferId.SECOND_ANNIVERSARY_CURRENCY_PACK, IapIds.SECOND_ANNIVERSARY_CURRENCY_PACK, 2, "currencyBundle", 10000, 10000);
public sealed class ShopPackSecondAnniversaryGemsTwo() : ShopPackAnniversary(OfferId.SECOND_ANNIVERSARY_GEMS_TWO, IapIds.SECOND_ANNIVERSARY_GEMS_TWO, 1,
    "gemsOffer2", 6000);
public sealed class ShopPackSecondAnniversaryCurrencyBundleTwo()
    : ShopPackAnniversary(OfferId.SECOND_ANNIVERSARY_CURRENCY_PACK_TWO, IapIds.SECOND_ANNIVERSARY_CURRENCY_PACK_TWO, 4, "currencyBundle2", 22000, 22000);

// ---------------------------------------------------------------- one week for the players of a country

public sealed class ShopPackRegional01 : ShopPackOffer
{
    /// <summary>
    /// Brazil's week ends at the very moment when Mexico's begins. GetCountry returns the first
    /// match, so the order here decides if both count as open.
    /// </summary>
    static readonly (string code, string nameKey, DateTime start)[] countries =
        [("MX", "UI_MEXICO", new(2018, 9, 12, 10, 0, 0, DateTimeKind.Utc)), ("BR", "UI_BRAZIL", new(2018, 9, 5, 10, 0, 0, DateTimeKind.Utc))];

    public ShopPackRegional01() : base(OfferId.REGIONAL_01, "UI_REGIONAL_OFFER_POPUP_HEADER", IapIds.REGIONAL_01, REGIONAL, 7 * DAY) =>
        (credits, originalIapIndex, discountPercentage, shouldBeAnnounceWithPopup) = (6000, IapIds.GEM_PACK_04, 0.5f, true);

    /// <summary>
    /// Takes its length from totalTime, so changing that in the constructor moves the end of each
    /// country's week.
    /// </summary>
    OfferConfig GetWeek(DateTime start) => new(start, start.AddSeconds(totalTime));

    /// <summary>The one that it greets now.</summary>
    (string code, string nameKey, DateTime start)? GetCountry(Simulator sim)
    {
        foreach (var country in countries)
            if (GetWeek(country.start).IsOpen(sim.host.trustedNow) && sim.profile.stats.CountriesPlayerLoggedIn.Contains(country.code)) return country;
        return null;
    }

    public string GetCountryName(Simulator sim) => GetCountry(sim) is { } country ? LM.Get(country.nameKey) : "";
    /// <summary>
    /// The board takes the end from here, so a player who gets the offer on day five has two days
    /// left, not seven.
    /// </summary>
    public override OfferConfig? GetWindow(Simulator sim) => GetCountry(sim) is { } country ? GetWeek(country.start) : null;
    public override bool CanAppear(Simulator sim) => !isPurchased && sim.host.titleData.isRegionalOffersEnabled && GetCountry(sim) != null;
    public override float GetChanceWeight(Simulator sim) => 1;
}

// ---------------------------------------------------------------- offered no more; saves may still hold them

public abstract class ShopPackPast(OfferId id, string name, int iapIndex) : ShopPackOffer(id, name, iapIndex, 0, HALF_A_DAY)
{
    /// <summary>
    /// A place restored with such a pack still runs to its end time, since the board doesn't ask
    /// this for packs that already stand.
    /// </summary>
    public override bool CanAppear(Simulator sim) => false;
    public override float GetChanceWeight(Simulator sim) => 0;
}

public sealed class ShopPackFiveTrinkets : ShopPackPast
{
    public ShopPackFiveTrinkets() : base(OfferId.FIVE_TRINKETS_PACK, "SHOP_PACK_FIVE_TRINKET", -1) =>
        (currency, cost, numTrinketPacks) = (CurrencyType.GEM, 1000, 5);
}

public sealed class ShopPackXmas : ShopPackPast
{
    public ShopPackXmas() : base(OfferId.XMAS_PACK, "SHOP_PACK_HOLIDAY", IapIds.XMAS_PACK)
    {
        credits = 4000;
        scrapsMin = scrapsMax = tokensMin = tokensMax = 3000;
    }
}

public sealed class ShopPackThreePijama : ShopPackPast
{
    /// <summary>
    /// The count must match the list in GetSkins: the count makes the pack a surprise and goes into
    /// the report, the list names the skins.
    /// </summary>
    public ShopPackThreePijama() : base(OfferId.THREE_PIJAMA_PACK, "SHOP_PACK_THREE_PIJAMAS", -1) => (currency, cost, numSkins) = (CurrencyType.GEM, 1000, 3);
    public override List<int> GetSkins() => [HeroSkins.VEXX_PIJAMA, HeroSkins.HILT_PIJAMA, HeroSkins.BELLY_PIJAMA];
}
