/*
 * Tracks which achievement tiers have been collected and pays gems for them. Whether a tier is
 * reached comes from the player's stats; the flag kept here only says whether it was paid.
 * InitAchievements has to run before ids are looked up, because it fills both dictionaries from
 * PlayerStats.achievements.
 */
namespace Vandrel.Simulation;

/// <summary>What the player has collected for them, and what still waits.</summary>
public sealed class Achievements(Simulator sim)
{
    /// <summary>
    /// Indexed by tier, so a chain may have at most six targets.
    /// </summary>
    static readonly double[] gemsPerTier = [15, 30, 50, 100, 500, 500];

    public Dictionary<string, bool> achievementCollecteds { get; } = [];
    public Dictionary<string, double> achievementRewards { get; } = [];

    /// <summary>What each achievement pays, and that none was collected yet.</summary>
    internal void InitAchievements()
    {
        achievementCollecteds.Clear();
        achievementRewards.Clear();
        foreach (var chain in PlayerStats.achievements)
            for (var tier = 0; tier < chain.targets.Length; tier++)
            {
                achievementCollecteds[chain.GetId(tier)] = false;
                achievementRewards[chain.GetId(tier)] = gemsPerTier[tier];
            }
    }

    public bool CanCollectAchievement(string id) => sim.profile.stats.GetAchievement(id) && !achievementCollecteds[id];

    /// <summary>Each chain counts once.</summary>
    public int GetNumCollectableAchievements()
    {
        var count = sim.quests.questOfUpdate?.IsCompleted() == true ? 1 : 0;
        for (var i = 0; i < PlayerStats.achievements.Count; i++)
            if (CanCollectAny(PlayerStats.achievements[i])) count++;
        return count;
    }

    bool CanCollectAny(AchievementChain chain)
    {
        for (var tier = 0; tier < chain.targets.Length; tier++)
            if (CanCollectAchievement(chain.GetId(tier))) return true;
        return false;
    }

    public void TryCollectAchievement(string id, DropPosition dropPosition)
    {
        if (!CanCollectAchievement(id)) return;
        // Set before paying, so a second call for the same id returns above and pays nothing.
        achievementCollecteds[id] = true;
        sim.activeWorld.RainCurrencyOnUi(UiState.HUB_ACHIEVEMENTS, CurrencyType.GEM, achievementRewards[id], dropPosition);
    }
}

/// <param name="row">Where the achievements screen shows the chain.</param>
public sealed record AchievementChain(string id, int row, int[] targets)
{
    /// <summary>
    /// Tiers count from 0 but ids from 1: chain x with two targets has x_1 and x_2, and GetId(0)
    /// gives x_1.
    /// </summary>
    readonly string[] ids = [.. targets.Select((_, tier) => $"{id}_{tier + 1}")];

    public string GetId(int tier) => ids[tier];
}
