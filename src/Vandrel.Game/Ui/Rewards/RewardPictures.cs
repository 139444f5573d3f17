/*
 * Chooses the sprite name for a milestone reward. One Get takes the reward itself, the other just
 * its category, for when no more may be told, and GetRing serves the totem case of the first. Both
 * Get methods throw on a case they don't know, so a new reward type or category needs an arm here
 * before it can be shown.
 */
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>How the rewards of milestones look. Heroes show themselves, and currencies come in a cart.</summary>
public static class RewardPictures
{
    /// <summary>
    /// RewardStage asks for the sprite of whatever reward it shows, even a hero, whose picture it
    /// then hides. So the hero arm is needed there too, or the switch would throw.
    /// </summary>
    public static string Get(UnlockReward reward) => reward switch
    {
        UnlockRewardCurrency currency => UiData.currencySprites[(int)currency.currencyType],
        UnlockRewardHero => "helmet/knight",
        UnlockRewardMerchant => "cart/shop",
        UnlockRewardCompass => "compass/compass",
        UnlockRewardGameModeCrusade => "hourglass/hourglass",
        UnlockRewardGameModeRift => "gate/gate",
        UnlockRewardTotem totem => GetRing(totem.GetTotemId()),
        UnlockRewardRune rune => UiData.GetSpriteRune(rune.GetRune()),
        UnlockRewardMerchantItem item => UiData.GetSpriteMerchantItem(item.GetMerchantItemId()),
        UnlockRewardMythicalArtifactSlot => "rune3/myth",
        UnlockRewardTrinketSlots => "trinket/trinket",
        UnlockRewardTrinketPack => UiData.currencySprites[(int)CurrencyType.TRINKET_BOX],
        UnlockRewardCharmPack or UnlockRewardSpecificCharm => "bolt-charm/crystal",
        UnlockRewardMineToken => "mine/token",
        UnlockRewardMineScrap => "mine/scrap",
        UnlockRewardDailies => "scroll/scroll",
        UnlockRewardPrestige => "crown/gold",
        UnlockRewardAeonDust => "dust/dust",
        UnlockRewardTrinketEnch => "hammer/steel",
        UnlockRewardSkillPointsAutoDistribution => "star/star",
        _ => throw new NotImplementedException($"{reward.GetType().Name} has no picture."),
    };

    /// <summary>What can be said of a reward that is still far away.</summary>
    public static string Get(UnlockReward.RewardCategory category) => category switch
    {
        UnlockReward.RewardCategory.NEW_MECHANIC => "cog/steel",
        UnlockReward.RewardCategory.IMPORTANT_THING => "star/star",
        UnlockReward.RewardCategory.HERO => "helmet/knight",
        UnlockReward.RewardCategory.CURRENCY => "chest/chest",
        _ => throw new NotImplementedException($"{category} has no picture."),
    };

    /// <summary>
    /// Unlike the two above, this doesn't throw: an unknown id gets the plain ring.
    /// </summary>
    public static string GetRing(string id) => id switch
    {
        "totemFire" => "ring/ringred",
        "totemEarth" => "ring/moss",
        "totemIce" => "ring/ice",
        _ => "ring/ring",
    };
}
