using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>How a pack stands in the shop: who sells it, in what its contents lie, and what makes it special.</summary>
sealed record PackLook(StallLook stall, Hoard hoard, string tagKey = "", int tagValue = 0)
{
    const string GEM = "gem/gem", SCRAP = "scrap/scrap", TOKEN = "token/token", CANDY = "candy/candy", TIMES = "UI_SHOP_OFFER_SIGN_TEXT",
        EXCLUSIVE = "UI_SHOP_OFFER_SIGN_EXCLUSIVE";

    static readonly Dictionary<OfferId, PackLook> looks = new()
    {
        [OfferId.STARTER_PACK] = new(StallLook.WELCOME, new("backpack/backpack", GEM, "boot/leather", GEM, "helmet/knight")),
        [OfferId.RUNE_PACK] = new(StallLook.MARKET, new("hat/hat", "rune/rune", "rune/runefire", "rune/runeice")),
        [OfferId.TOKEN_PACK] = new(StallLook.MARKET, new("barrel/barrel", TOKEN)),
        [OfferId.CURRENCY_PACK] = new(StallLook.MARKET, new("barrel/barrel", GEM, SCRAP, TOKEN)),
        [OfferId.FIVE_TRINKETS_PACK] = new(StallLook.MARKET, new("barrel/barrel", "trinket/trinket")),
        [OfferId.THREE_PIJAMA_PACK] = new(StallLook.MARKET, new("backpack/backpack", "hanger/hanger", "blanket/blanket")),
        [OfferId.ONE_TIME_STAGE_100_OFFER] = new(StallLook.MARKET, new("bucket/bucket", SCRAP), TIMES, 2),
        [OfferId.ONE_TIME_STAGE_300_OFFER] = new(StallLook.MARKET, new("pouch/pouch", GEM), EXCLUSIVE),
        [OfferId.ONE_TIME_MIDEGAME_GEM_OFFER] = new(StallLook.MARKET, new("hat/hat", GEM), TIMES, 3),
        [OfferId.ONE_TIME_STAGE_800_OFFER] = new(StallLook.MARKET, new("tub/tub", SCRAP), EXCLUSIVE),
        [OfferId.ONE_TIME_LATEGAME_GEM_OFFER] = new(StallLook.MARKET, new("tub/tub", GEM), TIMES, 4),
        [OfferId.ONE_TIME_PURCHASE_RIFT_OFFER_01] = new(StallLook.RIFT, new("pouch/pouch", SCRAP, GEM, SCRAP)),
        [OfferId.ONE_TIME_PURCHASE_RIFT_OFFER_02] = new(StallLook.RIFT, new("pouch/pouch", GEM, SCRAP)),
        [OfferId.ONE_TIME_PURCHASE_RIFT_OFFER_03] = new(StallLook.RIFT, new("barrel/barrel", GEM, SCRAP)),
        [OfferId.ONE_TIME_PURCHASE_RIFT_OFFER_04] = new(StallLook.RIFT, new("tub/tub", SCRAP, SCRAP, GEM)),
        [OfferId.REGIONAL_01] = new(StallLook.PARCEL, new("parcel/parcel", GEM)),
        [OfferId.HALLOWEEN_GEMS] = new(StallLook.HALLOWEEN, new("pumpkin/pumpkin", GEM), "SPECIAL_OFFER_LIMITED_TIME"),
        [OfferId.XMAS_PACK] = new(StallLook.WINTERTIDE, new("stocking/stocking", GEM, SCRAP, TOKEN)),
        [OfferId.CHRISTMAS_GEMS_SMALL] = new(StallLook.WINTERTIDE, new("stocking/stocking", GEM, CANDY)),
        [OfferId.CHRISTMAS_GEMS_BIG] = new(StallLook.WINTERTIDE, new("stocking/stocking", CANDY, GEM, CANDY)),
        [OfferId.SECOND_ANNIVERSARY_GEMS] = new(StallLook.BIRTHDAY, new("gift/gift", GEM)),
        [OfferId.SECOND_ANNIVERSARY_GEMS_TWO] = new(StallLook.BIRTHDAY, new("cake/cake", GEM)),
        [OfferId.SECOND_ANNIVERSARY_CURRENCY_PACK] = new(StallLook.BIRTHDAY, new("gift/gift", GEM, SCRAP, TOKEN)),
        [OfferId.SECOND_ANNIVERSARY_CURRENCY_PACK_TWO] = new(StallLook.BIRTHDAY, new("cake/cake", GEM, SCRAP, TOKEN)),
    };

    /// <summary>The gem packs of the store: what they stand in, how wide that is, and who came with it.</summary>
    public static readonly (Hoard hoard, float size, string guest)[] gemPacks =
    [
        (new("theatre/theatre", GEM), 150, ""), (new("pouch/pouch", GEM), 150, ""), (new("hat/hat", GEM), 170, ""), (new("barrel/barrel", GEM), 186, ""),
        (new("cart", GEM), 230, ""),
        (new("tub/tub", GEM), 214, "duck/duck"),
    ];

    public static readonly Hoard smallCharmPack = new("geode"), bigCharmPack = new("geode", "big");

    public static string GetGemPackName(int product) => LM.Get(product == 0 ? "UI_SHOP_GEM_PACK_FREE" : $"UI_SHOP_GEM_PACK_{product}");

    /// <param name="ends">Null where no clock runs.</param>
    public static SpecialOfferWidget.View GetView(Simulator sim, ShopPackOffer pack, DateTime? ends)
    {
        var look = looks[pack.id];
        return new(look.stall, look.hoard, pack.GetName(), GetTimer(sim, ends), [.. GetContents(sim, pack)], pack.GetPriceString())
        {
            priceIcon = ButtonUpgradeAnim.GetIconType(pack),
            canAfford = sim.chests.CanOpenLootpack(pack),
            isPersonal = pack is ShopPackStage,
            originalPrice = pack.IsOfferFromOtherIap ? pack.OriginalLocalizedPrice : "",
            tag = pack.discountPercentage > 0 ? LM.Get("UI_DISCOUNT", GameMath.GetPercentString(pack.discountPercentage, true)) : look.tagKey == "" ? ""
                : LM.Get(look.tagKey, look.tagValue),
        };
    }

    /// <summary>What a product of the store holds, also one without a pack.</summary>
    public static SpecialOfferWidget.View GetView(Simulator sim, int product)
    {
        if (sim.offers.GetShopPackOfProduct(product) is { } pack) return GetView(sim, pack, null);
        var isGems = product < gemPacks.Length;
        return new(StallLook.MARKET, isGems ? gemPacks[product].hoard : new("jar/jar", CANDY), isGems ? GetGemPackName(product) : LM.Get("UI_CANDIES"), "",
            [.. sim.offers.GetProductMoney(product).Select(GetContent)], IapManager.GetProductPrice(product));
    }

    public static string GetTimer(Simulator sim, DateTime? ends) =>
        ends is { } end && sim.host.trustedNow is { } now ? LM.Get("SHOP_PACK_TIME", GameMath.GetTimeDatailedShortenedString(end > now ? end - now : default))
            : "";

    static IEnumerable<(string sprite, string text)> GetContents(Simulator sim, ShopPack pack)
    {
        foreach (var (sprite, count) in new[] { ("rune/rune", pack.numRunes), ("armor/steel", pack.GetNumGears(sim.universalTotalBonus)),
            ("hanger/hanger", pack.numSkins) })
            if (count > 0) yield return (sprite, count.ToString(LM.culture));
        foreach (var part in pack.money) yield return GetContent(part);
    }

    static (string sprite, string text) GetContent((CurrencyType type, double amount) part) =>
        (UiData.currencySprites[(int)part.type], part.amount.ToString("N0", LM.culture));
}
