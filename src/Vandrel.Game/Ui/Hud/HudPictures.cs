/*
 * Maps boost types and boss names to the sprite paths that the battle's display draws them with,
 * through two plain static lookups that share no changing state.
 */
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>How things of the battle look on its display.</summary>
public static class HudPictures
{
    static readonly Dictionary<Type, string> boosts = new()
    {
        [typeof(MerchantItemTimeWarp)] = "hourglass/hourglass",
        [typeof(MerchantItemAutoTap)] = "tap/tap",
        [typeof(MerchantItemShield)] = "bubble/bubble",
        [typeof(MerchantItemGoldBoost)] = "horseshoe/gold",
        [typeof(MerchantItemBlizzard)] = "ice/ice",
        [typeof(MerchantItemHotCocoa)] = "cocoa/cocoa",
        [typeof(MerchantItemOrnamentDrop)] = "ornament/ornament",
        [typeof(MerchantItemPowerUp)] = "soup/soup",
        [typeof(MerchantItemRefresherOrb)] = "orb/orb",
        [typeof(MerchantItemClock)] = "clock/clock",
        [typeof(MerchantItemCatalyst)] = "spoon/spoon",
        [typeof(DropPowerupCooldown)] = "lightning/bolt",
        [typeof(DropPowerupNonCritDamage)] = "sword/steelred",
        [typeof(DropPowerupRevive)] = "heart/heart",
    };

    /// <summary>
    /// The key is the exact runtime type, so a subclass of a listed item isn't found. A type
    /// without an entry gives an empty string instead of an exception.
    /// </summary>
    public static string GetSpriteMerchantItemSmall(Type boost) => boosts.GetValueOrDefault(boost, "");
    public static string GetSpriteBossPortrait(string boss) => "enemies/" + EnemyLook.Get(boss).figure;
}
