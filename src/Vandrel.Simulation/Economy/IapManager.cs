namespace Vandrel.Simulation;

/// <summary>Places in the catalogue of products. Saves count purchases by them.</summary>
public static class IapIds
{
    public const int
        GEM_PACK_01 = 0, GEM_PACK_02 = 1, GEM_PACK_03 = 2, GEM_PACK_04 = 3, GEM_PACK_05 = 4, GEM_PACK_06 = 5, STARTER_PACK = 6,
        CURRENCY_PACK = 7, XMAS_PACK = 8,
        MID_GEM_OFFER = 9, MID_GEM_OFFER_TWO = 10, RIFT_OFFER_01 = 11, RIFT_OFFER_02 = 12, RIFT_OFFER_03 = 13, REGIONAL_01 = 14, STAGE_100_OFFER = 15,
        RIFT_OFFER_04 = 16, HALLOWEEN_GEMS_PACK = 17, CANDY_PACK_01 = 18, CANDY_PACK_02 = 19, CHRISTMAS_GEMS_SMALL_PACK = 20, CHRISTMAS_GEMS_BIG_PACK = 21,
        STAGE_300_OFFER = 22, STAGE_800_OFFER = 23, SECOND_ANNIVERSARY_GEMS = 24, SECOND_ANNIVERSARY_CURRENCY_PACK = 25, SECOND_ANNIVERSARY_GEMS_TWO = 26,
        SECOND_ANNIVERSARY_CURRENCY_PACK_TWO = 27;
}

/// <summary>Paid for, and to be granted once.</summary>
/// <param name="id">The store's own number for it.</param>
/// <param name="index">In the catalogue.</param>
public sealed record Purchase(string id, int index);

/// <summary>The catalogue of the store.</summary>
public static class IapManager
{
    static readonly (string id, int cents)[] products =
    [
        ("gem_pack_01", 99), ("gem_pack_02", 199), ("gem_pack_03", 499), ("gem_pack_04", 1999), ("gem_pack_05", 4999), ("gem_pack_06", 9999),
        ("starter_pack", 399), ("currency_pack", 999), ("xmas_pack", 1499), ("mid_gem_offer", 399), ("late_gem_offer", 599),
        ("rift_pack_01", 899), ("rift_pack_02", 699), ("rift_pack_03", 799), ("gem_pack_04_discounted", 799), ("stage_100_offer", 599),
        ("rift_pack_04", 1499), ("halloween_pack_01", 1499), ("candies_pack_01", 1499), ("candies_pack_01", 1499),
        ("xmas_pack_18_01", 1499), ("xmas_pack_18_02", 1499), ("stage_200", 1499), ("stage_500", 1499), ("bday_gems_19_01", 499), ("bday_currency_19_01", 1999),
        ("bday_gems_19_02", 999), ("bday_currency_19_02", 3999),
    ];

    /// <summary>Gems of the six gem packs, which stand first in the catalogue.</summary>
    public static IReadOnlyList<double> CREDIT_PACKS_AMOUNT { get; } = [100, 500, 1375, 6000, 16250, 35000];
    public const double CANDY_PACK_AMOUNT = 12500;

    public static IReadOnlyList<string> productIds { get; } = [.. products.Select(product => "com.zorvane.vandrel." + product.id)];
    public static IReadOnlyList<int> productCents { get; } = [.. products.Select(product => product.cents)];

    /// <summary>As the player's language writes it: $14.99, 14,99 $.</summary>
    public static string GetPriceString(int cents) => LM.Get("PRICE", (cents / 100m).ToString("N2", LM.culture));
    public static string GetProductPrice(int index) => GetPriceString(productCents[index]);
}
