namespace Vandrel.Simulation;

/// <summary>How many levels one press buys: a number, or what a share of the mythstones pays for.</summary>
public enum UpgradeSift { One, Five, TenPerCent, TwentyFivePerCent, Max }

/// <summary>The player's artifacts. The total level decides which unique effects can be found, and how many copies of each.</summary>
public sealed partial class ArtifactsManager
{
    public const int INITIAL_NUM_ARTIFACT_SLOTS = 4, MAX_ARTIFACT_SLOTS = 40, MaxArtifactLevel = 200, MIN_TAL_TO_ALLOW_MULTIPLE_UPGRADE = 50;

    static readonly int[] LevelRequiredForNextRarity = [5, 30, 50, 100];

    /// <summary>In the order in which they were crafted.</summary>
    public List<Artifact> Artifacts { get; } = [];

    /// <summary>Mythical ones, and those of the first versions of the game.</summary>
    public List<OldArtifact> OldArtifacts { get; } = [];
    public List<OldArtifact> MythicalArtifacts { get; } = [];
    public int AvailableSlotsCount { get; internal set; } = INITIAL_NUM_ARTIFACT_SLOTS;
    public int NumArtifactSlotsMythical { get; internal set; }

    /// <summary>All levels together, mythical ranks included.</summary>
    public int TotalArtifactsLevel { get; private set; }

    readonly Dictionary<int, int> uniqueEffectsCopies = [];

    /// <summary>Unique effects of which a copy is left, in the order of the draw.</summary>
    readonly List<int> availableUniqueEffects = [];

    /// <summary>The milestone of the total level that the player was told of last.</summary>
    int currentTotalArtifactLevelMilestoneIndex;

    public ArtifactsManager() => UpdateUniqueEffectCaches();

    /// <summary>Sums up the artifacts. Everything that changes one calls it.</summary>
    void UpdateUniqueEffectCaches()
    {
        MythicalArtifacts.Clear();
        MythicalArtifacts.AddRange(OldArtifacts.Where(artifact => artifact.IsLegendaryPlus()));
        TotalArtifactsLevel = Artifacts.Sum(artifact => artifact.Level) + MythicalArtifacts.Sum(artifact => artifact.GetLegendaryPlusRank() + 1);
        uniqueEffectsCopies.Clear();
        foreach (var id in Artifacts.SelectMany(artifact => artifact.UniqueEffectsIds)) uniqueEffectsCopies[id] = GetCurrentCopiesOfUniqueEffect(id) + 1;
        availableUniqueEffects.Clear();
        availableUniqueEffects.AddRange(EffectIds.Unique.Where(id => GetStock(id) > 0));
    }

    /// <summary>Takes over what a save holds. Nothing reached before is announced again.</summary>
    internal void LoadState(IEnumerable<Artifact> artifacts, IEnumerable<OldArtifact> oldArtifacts, int availableSlotsCount)
    {
        AvailableSlotsCount = Math.Clamp(availableSlotsCount, AvailableSlotsCount, MAX_ARTIFACT_SLOTS);
        OldArtifacts.AddRange(oldArtifacts);
        // The highest level depends on the mythical ones.
        UpdateUniqueEffectCaches();
        Artifacts.AddRange(artifacts);
        foreach (var (place, artifact) in Artifacts.Index()) (artifact.CraftIndex, artifact.Level) = (place, Math.Clamp(artifact.Level, 1, GetMaxLevelCap()));
        UpdateUniqueEffectCaches();
        UpdateCurrentTotalArtifactsLevelMilestone();
    }

    /// <summary>Mythical ones come first: they strengthen the common effects.</summary>
    internal void ApplyEffects(UniversalTotalBonus bonus)
    {
        foreach (var artifact in MythicalArtifacts)
            if (artifact.IsEnabled())
                artifact.mythical!.apply?.Invoke(bonus, artifact.mythical.GetValues(artifact.GetLegendaryPlusRank()), TotalArtifactsLevel);
        foreach (var id in EffectIds.Unique)
            if (uniqueEffectsCopies.TryGetValue(id, out var copies)) EffectsDatabase.Unique[id].Effect.Apply(bonus, copies);
        for (var i = Artifacts.Count - 1; i >= 0; i--) EffectsDatabase.Common[Artifacts[i].CommonEffectId].Apply(bonus, Artifacts[i].Level);
        bonus.healthHeroFactor *= bonus.healthHeroFactorMuliplier;
    }

    internal bool DoesBuyMilestones() => MythicalArtifacts.Exists(MythicalArtifact.DoesBuyMilestones);

    public int GetTotalAmountOfArtifacts() => MythicalArtifacts.Count + Artifacts.Count;

    // ---------------------------------------------------------------- milestones of the total level

    static IReadOnlyList<int> Milestones => EffectsDatabase.TotalArtifactLevelMilestones;

    public int GetCurrentTotalArtifactsLevelUnlockIndex() => Milestones.Count(level => level <= TotalArtifactsLevel) - 1;
    public bool HasUnlockedNewTotalArtifactsLevelMilestone() => currentTotalArtifactLevelMilestoneIndex < GetCurrentTotalArtifactsLevelUnlockIndex();

    /// <summary>The player was told.</summary>
    public void UpdateCurrentTotalArtifactsLevelMilestone() => currentTotalArtifactLevelMilestoneIndex = GetCurrentTotalArtifactsLevelUnlockIndex();
    public bool HasRechedTotalArtifactLevelMaxMilestone() => currentTotalArtifactLevelMilestoneIndex + 1 >= Milestones.Count;
    public int GetTotalArtifactsLevelOfCurrentMilestone() => Milestones[currentTotalArtifactLevelMilestoneIndex];

    /// <returns>-1 after the last.</returns>
    public int GetTotalArtifactsLevelOfNextMilestone() => HasRechedTotalArtifactLevelMaxMilestone() ? -1
        : Milestones[currentTotalArtifactLevelMilestoneIndex + 1];

    public List<(int id, int copies)> GetEffectUnlocksInfoForCurrentTotalLevelMilestone() => GetUnlocks(currentTotalArtifactLevelMilestoneIndex);

    /// <returns>Null after the last.</returns>
    public List<(int id, int copies)>? GetEffectUnlocksInfoForNextTotalLevelMilestone() =>
        HasRechedTotalArtifactLevelMaxMilestone() ? null : GetUnlocks(currentTotalArtifactLevelMilestoneIndex + 1);

    static List<(int id, int copies)> GetUnlocks(int milestone) =>
        ListEffects(id => EffectsDatabase.Unique[id].ArtifactTotalLevelToUnlockEachCopy.Count(level => level == Milestones[milestone]));

    // ---------------------------------------------------------------- unique effects

    public List<(int id, int copies)> GetInfoOfAllUniqueEffectsAvailableAtCurrentTotalLevelMilestone() => ListEffects(GetMaxCopiesAllowedOfUniqueEffect);

    static List<(int id, int copies)> ListEffects(Func<int, int> count) =>
        [.. EffectIds.Unique.Select(id => (id, copies: count(id))).Where(effect => effect.copies > 0)];

    public int GetMaxCopiesAllowedOfUniqueEffect(int id) =>
        EffectsDatabase.Unique[id].ArtifactTotalLevelToUnlockEachCopy.Count(level => level <= TotalArtifactsLevel);
    public int GetCurrentCopiesOfUniqueEffect(int id) => uniqueEffectsCopies.GetValueOrDefault(id);

    /// <summary>Copies that can still be found.</summary>
    int GetStock(int id) => GetMaxCopiesAllowedOfUniqueEffect(id) - GetCurrentCopiesOfUniqueEffect(id);

    /// <summary>Each as often as it can still be found.</summary>
    public List<int> GetCopyCountsOfAllUniqueEffects() => [.. EffectsDatabase.Unique.Keys.SelectMany(id => Enumerable.Repeat(id, Math.Max(0, GetStock(id))))];
    public int GetUniqueEffectsStockCount() => totalUniqueEffectStock - ownedUniqueEffectStock;
    public int totalUniqueEffectStock => EffectIds.Unique.Sum(GetMaxCopiesAllowedOfUniqueEffect);
    public int ownedUniqueEffectStock => uniqueEffectsCopies.Values.Sum();
    public bool ThereAreAvailableUniqueEffectsToObtain(int ignoreEffectId = -1) => availableUniqueEffects.Exists(id => id != ignoreEffectId);

    /// <summary>What all artifacts with it give together.</summary>
    public double GetCommonEffectTotalValue(int id, UniversalTotalBonus bonus) =>
        Artifacts.Where(artifact => artifact.CommonEffectId == id).Sum(artifact => EffectsDatabase.Common[id].GetValue(artifact.Level, bonus));

    // ---------------------------------------------------------------- levels and rarity

    public int GetMaxLevelCap() =>
        MaxArtifactLevel + (MythicalArtifacts.Find(artifact => artifact.mythical!.type == MythicalArtifact.PERFECT_QUASI) is { } shelf
            ? shelf.GetLegendaryPlusRank() + 1 : 0);
    public bool IsLevelMaxed(Artifact artifact) => artifact.Level >= GetMaxLevelCap();
    public int GetMaxLevelJump(Artifact artifact) => Math.Max(0, GetMaxLevelCap() - artifact.Level);
    public bool IsMultipleUpgradeUnlocked() => TotalArtifactsLevel >= MIN_TAL_TO_ALLOW_MULTIPLE_UPGRADE;
    public static bool IsUniqueStatCountMaxed(Artifact artifact) => artifact.Rarity >= Artifact.MAX_UNIQUE_EFFECTS;

    /// <param name="rarity">Below 4.</param>
    public static int GetRequiredLevelToEvolve(Artifact artifact, int rarity) => LevelRequiredForNextRarity[rarity] + 5 * artifact.CraftIndex;
    public static bool ReachedMinLevelForNextRarity(Artifact artifact) => !IsUniqueStatCountMaxed(artifact)
        && artifact.Level >= GetRequiredLevelToEvolve(artifact, artifact.Rarity);
    static int GetArtifactStartLevel(int craftIndex) => Math.Max(1, 5 * craftIndex);

    /// <summary>From the last unique effect, or the first level, to the next effect.</summary>
    public static float GetEvolveProgress(Artifact artifact)
    {
        if (IsUniqueStatCountMaxed(artifact)) return 1;
        var previous = artifact.Rarity == 0 ? GetArtifactStartLevel(artifact.CraftIndex) : GetRequiredLevelToEvolve(artifact, artifact.Rarity - 1);
        return (float)(artifact.Level - previous) / (GetRequiredLevelToEvolve(artifact, artifact.Rarity) - previous);
    }
}
