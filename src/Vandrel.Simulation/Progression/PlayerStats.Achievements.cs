/*
 * Awards achievements as counters reach the targets of their chain. The event methods receive or
 * raise a total and hand it to Check, which puts the ids of the reached tiers into
 * earnedAchievements. EarnReachedAchievements runs the same checks over the counters of a loaded
 * game. GetAchievementProgress reads the present counters instead of the earned set. A new chain
 * needs a row in achievements and, unless it is handled apart like the two evolve chains, a case
 * in GetCounter.
 */
namespace Vandrel.Simulation;

/// <summary>Long-term goals in chains of five or six tiers. An id is its chain and its tier, such as TAP_3.</summary>
public sealed partial class PlayerStats
{
    /// <summary>
    /// Serves both as the threshold of the award and as the divisor of the progress, so an
    /// EVOLVE_ALL tier reads 1 just when enough heroes have reached it.
    /// </summary>
    const int HEROES_TO_EVOLVE_ALL = 11;

    /// <summary>
    /// Being a set, it takes the same id again without effect. Check relies on that, since it adds
    /// the lower tiers anew on each call.
    /// </summary>
    readonly HashSet<string> earnedAchievements = [];

    /// <summary>In the order of the save; the row says where the screen shows it.</summary>
    public static readonly IReadOnlyList<AchievementChain> achievements =
    [
        new("TAP", 0, [2000, 50000, 200000, 500000, 1000000]),
        new("PRESTIGE", 1, [1, 5, 25, 50, 100]),
        new("TIME_CHALLENGE", 7, [1, 5, 10, 15, 20]),
        new("EVOLVE", 3, [1, 2, 3, 4, 5, 6]),
        new("EVOLVE_ALL", 4, [1, 2, 3, 4, 5, 6]),
        new("CRAFT_ARTIFACT", 5, [1, 5, 10, 20, 30]),
        new("ARTIFACT_TOTAL_LEVEL", 6, [100, 500, 1000, 5000, 15000]),
        new("COLLECT_RUNES", 2, [1, 5, 9, 15, 30]),
        new("COMPLETE_SIDEQUEST", 8, [1, 5, 10, 25, 40]),
    ];

    public void EarnAchievement(string achievementId) => earnedAchievements.Add(achievementId);
    public bool GetAchievement(string id) => earnedAchievements.Contains(id);

    /// <summary>Every id in the order of the chains, with whether it is earned.</summary>
    public IEnumerable<KeyValuePair<string, bool>> GetAchievementsDict() =>
        from chain in achievements
        from tier in Enumerable.Range(0, chain.targets.Length)
        let id = chain.GetId(tier)
        select KeyValuePair.Create(id, GetAchievement(id));

    public void OnTap()
    {
        // Counted before the check, so that the 2000th tap arrives there as 2000 and earns the
        // first tier at once.
        numTotTap++;
        Check("TAP", numTotTap);
    }

    public void OnDailyComplete()
    {
        numTotalDailyCompleted++;
        CheckDailtyQuestAchievement(numTotalDailyCompleted);
    }

    /// <summary>
    /// This and the next methods expect the new total, not the increase.
    /// </summary>
    public void OnPrestige(int numPrestiges) => Check("PRESTIGE", numPrestiges);
    public void OnChallengeWin(int numChallengesWon) => Check("TIME_CHALLENGE", numChallengesWon);
    public void OnTotalArtifactsLevelChanged(int totalArtifactsLevel) => Check("ARTIFACT_TOTAL_LEVEL", totalArtifactsLevel);
    public void OnRuneBought(int runeCount) => Check("COLLECT_RUNES", runeCount);
    public void CheckDailtyQuestAchievement(int count) => Check("COMPLETE_SIDEQUEST", count);

    /// <summary>
    /// Both arguments are plain integers, the total level first and the number of artifacts second;
    /// swapped, they would still compile and feed the wrong chains.
    /// </summary>
    public void OnArtifactCraft(int totalArtifactsLevel, int numArtifacts)
    {
        Check("CRAFT_ARTIFACT", numArtifacts);
        OnTotalArtifactsLevelChanged(totalArtifactsLevel);
    }

    public void OnHeroEvolve(IReadOnlyList<HeroDataBase> allHeroes)
    {
        // Max throws on an empty list, so no heroes count as level 0, which is below the first
        // target.
        Check("EVOLVE", allHeroes.Count == 0 ? 0 : allHeroes.Max(hero => hero.evolveLevel));
        // Whoever is at level 3 also counts for 1 and 2, so the number of levels that pass is the
        // highest one reached by 11 heroes. With 12 heroes at level 2 or above and 9 at level 3,
        // levels 1 and 2 pass and the value is 2. A seventh tier would need a longer range here.
        Check("EVOLVE_ALL", Enumerable.Range(1, 6).Count(level => NumHeroesAtLevel(allHeroes, level) >= HEROES_TO_EVOLVE_ALL));
    }

    static int NumHeroesAtLevel(IReadOnlyList<HeroDataBase> allHeroes, int evolveLevel) => allHeroes.Count(hero => hero.evolveLevel >= evolveLevel);

    /// <summary>
    /// Earns every tier up to the value, not just the newest, so a jump misses none: 60000 taps
    /// earn the tiers of 2000 and 50000. The loop ends at the first target not reached, so targets
    /// must stand in rising order.
    /// </summary>
    void Check(string chainId, int value)
    {
        foreach (var chain in achievements)
            if (chain.id == chainId)
                for (var tier = 0; tier < chain.targets.Length && value >= chain.targets[tier]; tier++)
                    EarnAchievement(chain.GetId(tier));
    }

    /// <summary>After a game was loaded: everything that its counters have reached is earned.</summary>
    public void EarnReachedAchievements(Simulator sim)
    {
        // The evolve chains have no single counter and GetCounter would throw for them, so
        // OnHeroEvolve checks them from the heroes.
        foreach (var chain in achievements)
            if (chain.id is not ("EVOLVE" or "EVOLVE_ALL")) Check(chain.id, GetCounter(chain.id, sim));
        OnHeroEvolve(sim.allHeroes);
    }

    /// <summary>The leading run of won time challenges. Their milestones stand in another order.</summary>
    public static int GetNumChallengesWon(Simulator sim) =>
        sim.worldCrusade.allChallenges.TakeWhile(challenge => challenge is ChallengeWithTime { unlock.isCollected: true }).Count();

    /// <summary>1 is done, and it goes on from there; -1 for an unknown id.</summary>
    public float GetAchievementProgress(string id, Simulator sim)
    {
        foreach (var chain in achievements)
            for (var tier = 0; tier < chain.targets.Length; tier++)
                if (chain.GetId(tier) == id)
                {
                    // For the evolve chains the target is a level, not an amount. EVOLVE jumps
                    // from 0 to 1, EVOLVE_ALL with 5 of 11 heroes gives about 0.45 and stops at 1,
                    // and the others are not capped: 3000 taps against 2000 give 1.5.
                    var target = chain.targets[tier];
                    return chain.id switch
                    {
                        "EVOLVE" => NumHeroesAtLevel(sim.allHeroes, target) > 0 ? 1f : 0f,
                        "EVOLVE_ALL" => GameMath.Clamp01(NumHeroesAtLevel(sim.allHeroes, target) / (float)HEROES_TO_EVOLVE_ALL),
                        _ => GetCounter(chain.id, sim) / (float)target,
                    };
                }
        return -1f;
    }

    int GetCounter(string chainId, Simulator sim) => chainId switch
    {
        "TAP" => numTotTap,
        "PRESTIGE" => sim.numPrestiges,
        "TIME_CHALLENGE" => GetNumChallengesWon(sim),
        "CRAFT_ARTIFACT" => sim.artifactsManager.GetTotalAmountOfArtifacts(),
        "ARTIFACT_TOTAL_LEVEL" => sim.artifactsManager.TotalArtifactsLevel,
        "COLLECT_RUNES" => sim.runes.boughtRunes.Count,
        "COMPLETE_SIDEQUEST" => numTotalDailyCompleted,
        _ => throw new NotImplementedException(chainId),
    };
}
