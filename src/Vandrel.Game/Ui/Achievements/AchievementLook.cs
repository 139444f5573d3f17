/*
 * Ties a chain of achievements to its picture and text keys, and builds the localised title and
 * description of one tier. A caller finds the entry by the chain's id through Of, then asks it for
 * the words of a tier, counted from 0. A chain without an entry makes Of throw, so a new chain
 * needs a row in the table.
 */
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Picture and words of one chain of achievements.</summary>
/// <param name="title">The start of its titles' keys.</param>
/// <param name="desc">The key for the first tier, and for all others if they read differently.</param>
public sealed record AchievementLook(string chain, string sprite, string title, params string[] desc)
{
    /// <summary>
    /// Indexed by tier, so a chain whose id starts with EVOLVE can have six tiers at most.
    /// </summary>
    static readonly string[] evolveLevels = ["UI_LEVEL_COMMON", "UI_LEVEL_UNCOMMON", "UI_LEVEL_RARE", "UI_LEVEL_EPIC", "UI_LEVEL_LEGENDARY",
        "UI_LEVEL_MYTHICAL"];

    static readonly AchievementLook[] all =
    [
        new("TAP", "tap/tap", "TAP", "TAP_1"),
        new("PRESTIGE", "crown/gold", "PRESTIGE", "PRESTIGE_1", "PRESTIGE_2"),
        new("TIME_CHALLENGE", "hourglass/hourglass", "TIME_CHALLENGE", "TIME_CHALLENGE_1", "TIME_CHALLENGE_2"),
        new("EVOLVE", "helmet/knight", "EVOLVE", "EVOLVE_1"),
        new("EVOLVE_ALL", "medal/medal", "EVOLVE_ALL", "EVOLVE_ALL_1"),
        new("CRAFT_ARTIFACT", "potion/potiongreen", "CRAFT_ARTIFACT", "CRAFT_ARTIFACT_1", "CRAFT_ARTIFACT_2"),
        new("ARTIFACT_TOTAL_LEVEL", "anvil/anvil", "ARTIFACT_QUALITY", "ARTIFACT_TAL"),
        new("COLLECT_RUNES", "rune/rune", "COLLECT_RUNES", "COLLECT_RUNES_1", "COLLECT_RUNES_2"),
        new("COMPLETE_SIDEQUEST", "scroll/scroll", "COMPLETE_SIDE_QUEST", "COMPLETE_SIDE_QUEST_1", "COMPLETE_SIDE_QUEST_2"),
    ];

    public static AchievementLook Of(AchievementChain chain) =>
        Array.Find(all, look => look.chain == chain.id) ?? throw new NotImplementedException($"{chain.id} has no look.");

    public string GetAchievementTitle(int tier)
    {
        // Keys count from 1: tier 0 of TAP reads ACHIEVEMENT_TITLE_TAP_1.
        var text = LM.Get($"ACHIEVEMENT_TITLE_{title}_{tier + 1}");
        return title == "ARTIFACT_QUALITY" ? LM.Get("ACHIEVEMENT_TITLE_ARTIFACT_QUALITY_NEW", text) : text;
    }

    /// <summary>
    /// Tiers past the last key reuse it: PRESTIGE has two, so tier 0 reads PRESTIGE_1 and tier 4
    /// reads PRESTIGE_2. The prefix test takes in EVOLVE_ALL too; both name a level where other
    /// chains give the target number.
    /// </summary>
    public string GetAchievementDesc(AchievementChain achievements, int tier) =>
        LM.Get("ACHIEVEMENT_DESC_" + desc[Math.Min(tier, desc.Length - 1)], chain.StartsWith("EVOLVE", StringComparison.Ordinal) ? LM.Get(evolveLevels[tier])
            : achievements.targets[tier].ToString("N0", LM.culture));
}
