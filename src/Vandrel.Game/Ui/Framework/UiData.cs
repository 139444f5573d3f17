/*
 * Maps kinds of things to the names of their pictures and, for currencies, to colours. One table
 * of currencies feeds two arrays that callers index with the number of the CurrencyType. Merchant
 * items are looked up by id, while skills, gear and runes get their picture name from their text
 * key.
 */
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Pictures and colours that several screens choose by kind. Everything else names its picture where it is shown.</summary>
public static class UiData
{
    /// <summary>
    /// Has to stand above the two arrays, because static fields are initialized in the order they
    /// are written.
    /// </summary>
    static readonly (CurrencyType type, string sprite, SKColor color)[] currencies =
    [
        (CurrencyType.GOLD, "coin/gold", Col.Gold),
        (CurrencyType.SCRAP, "scrap/scrap", new(0xFF, 0xC1, 0x04)),
        (CurrencyType.MYTHSTONE, "mythstone/mythstone", new(0xC8, 0xA2, 0xFF)),
        (CurrencyType.GEM, "gem/gem", new(0xFF, 0x8F, 0xC4)),
        (CurrencyType.TOKEN, "token/token", new(0xB2, 0xD6, 0x18)),
        (CurrencyType.AEON, "aeon/crystal", new(0x7C, 0xCB, 0xFF)),
        (CurrencyType.CANDY, "candy/candy", new(0xFF, 0x8F, 0x8F)),
        (CurrencyType.TRINKET_BOX, "chest/teal", Col.White),
    ];

    /// <summary>
    /// Sorting by type makes the position equal to the enum's number, but only if each type from 0
    /// up is listed exactly once. A missing one would shift those after it to the wrong picture and
    /// colour.
    /// </summary>
    public static readonly string[] currencySprites = [.. currencies.OrderBy(c => c.type).Select(c => c.sprite)];
    public static readonly SKColor[] colorCurrencyTypes = [.. currencies.OrderBy(c => c.type).Select(c => c.color)];

    public const string spriteCurrencyGoldTriangle = "cointriangle/gold", spriteCurrencyGoldSquare = "coinsquare/gold";

    static readonly Dictionary<string, string> merchantItems = new()
    {
        [MerchantItemIds.GOLD_PACK] = "pouch/pouch", [MerchantItemIds.AUTO_TAP] = "tap/tap", [MerchantItemIds.WARP_TIME] = "hourglass/hourglass",
        [MerchantItemIds.SHIELD] = "bubble/bubble", [MerchantItemIds.GOLD_BOOST] = "horseshoe/gold", [MerchantItemIds.WAVE_CLEAR] = "broom/broom",
        [MerchantItemIds.BLIZZARD] = "ice/ice", [MerchantItemIds.HOT_COCOA] = "cocoa/cocoa", [MerchantItemIds.ORNAMENT_DROP] = "ornament/ornament",
        [MerchantItemIds.POWER_UP] = "soup/soup", [MerchantItemIds.REFRESHER_ORB] = "orb/orb", [MerchantItemIds.CLOCK] = "clock/clock",
        [MerchantItemIds.EMERGENCY_CHARM] = "clover/clover", [MerchantItemIds.CHARM_CATALYST] = "spoon/spoon", [MerchantItemIds.CHARM_VARIETY] = "tray/tray",
        [MerchantItemIds.PICK_RANDOM_CHARMS] = "blindfold/blindfold",
    };

    /// <summary>
    /// An id without an entry gets the pouch, not an exception.
    /// </summary>
    public static string GetSpriteMerchantItem(string id) => merchantItems.GetValueOrDefault(id, "pouch/pouch");

    /// <summary>The icon of a skill bears the end of its text keys: "skill_deadly_twirl".</summary>
    public static string GetSpriteSkillIconSkillScreen(SkillTreeNode skill) => "skill_" + skill.nameKey["SKILL_NAME_".Length..].ToLowerInvariant();

    /// <summary>
    /// Cuts off as many characters as the prefix has, without comparing them: ITEM_NAME_IRON_HELM
    /// becomes gear_iron_helm. A key shorter than the prefix throws. The invariant lower case keeps
    /// the names the same in every system language.
    /// </summary>
    public static string GetSpriteGearIcon(GearData gear) => "gear_" + gear.nameKey["ITEM_NAME_".Length..].ToLowerInvariant();
    public static string GetSpriteRune(Rune rune) => "rune_" + rune.nameKey["RUNE_NAME_".Length..].ToLowerInvariant();
}
