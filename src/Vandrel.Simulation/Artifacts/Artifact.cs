using System.Text.Json.Serialization;

namespace Vandrel.Simulation;

/// <summary>One effect that grows with its level, and up to four that grow with their copies. Saves hold it as it stands.</summary>
public sealed class Artifact
{
    public const int MAX_UNIQUE_EFFECTS = 4;

    public int Level { get; internal set; }
    public int CommonEffectId { get; init; }
    public List<int> UniqueEffectsIds { get; init; } = [];
    [JsonInclude] public int Rarity => UniqueEffectsIds.Count;

    /// <summary>Its place in the list.</summary>
    [JsonIgnore] public int CraftIndex { get; internal set; }

    /// <summary>For a save, which others may write while the game goes on.</summary>
    internal Artifact GetCopy() => new() { Level = Level, CommonEffectId = CommonEffectId, UniqueEffectsIds = [.. UniqueEffectsIds], CraftIndex = CraftIndex };

    /// <summary>A save may come from anywhere.</summary>
    internal bool IsValid() => EffectsDatabase.Common.ContainsKey(CommonEffectId) && Rarity <= MAX_UNIQUE_EFFECTS && UniqueEffectsIds.TrueForAll(EffectsDatabase.Unique.ContainsKey);
}

/// <summary>A mythical artifact, which has one effect with a rank, or one of the first versions of the game.</summary>
public sealed class OldArtifact
{
    public List<OldArtifactEffect> effects { get; } = [];

    /// <summary>The player may switch a mythical one off.</summary>
    public bool forcedDisable { get; internal set; }

    /// <summary>Null if it isn't mythical.</summary>
    public MythicalArtifact? mythical => effects is [var effect] ? MythicalArtifact.Find(effect.type) : null;

    public bool IsLegendaryPlus() => mythical != null;
    public int GetLegendaryPlusRank() => mythical is { } kind ? (int)Math.Clamp(effects[0].amount, 0, kind.MAX_RANK) : 0;
    public int GetLegendaryPlusMaxRank() => mythical?.MAX_RANK ?? 0;
    public int GetRanksLeft() => GetLegendaryPlusMaxRank() - GetLegendaryPlusRank();
    public bool IsLegendaryPlusMaxRanked() => IsLegendaryPlus() && GetRanksLeft() == 0;
    public bool CanUpgrade(int jump = 1) => jump > 0 && jump <= GetRanksLeft();

    public string GetName() => LM.Get(mythical!.nameKey);
    public string GetMythicalLevelStringSimple() => $"{GetLegendaryPlusRank() + 1}/{GetLegendaryPlusMaxRank() + 1}";
    public string GetMythicalLevelString() => $"{LM.Get("UI_HEROES_LV")} {GetMythicalLevelStringSimple()}";

    /// <param name="levelDiff">Marks what so many further ranks bring.</param>
    public string GetStringSelf(int levelDiff, Simulator sim) => mythical!.GetString(GetLegendaryPlusRank(), levelDiff, sim);

    /// <summary>In mythstones.</summary>
    public double GetUpgradeCost(int levelShiftCount = 1)
    {
        double cost = 0;
        for (var i = 0; i < levelShiftCount; i++) cost += mythical!.GetUpgradeCost(GetLegendaryPlusRank() + i);
        return cost;
    }

    /// <summary>How many ranks so many mythstones pay for.</summary>
    public int GetAffordableLevelJumpCount(double bid)
    {
        var count = 0;
        while (count < GetRanksLeft() && mythical!.GetUpgradeCost(GetLegendaryPlusRank() + count) is var cost && cost <= bid)
        {
            bid -= cost;
            count++;
        }
        return count;
    }

    internal void Upgrade(int amount) => effects[0] = effects[0] with { amount = Math.Min(GetLegendaryPlusRank() + amount, GetLegendaryPlusMaxRank()) };

    public bool CanBeDisabled() => mythical is { canBeDisabled: true };
    public bool IsEnabled() => !forcedDisable || !CanBeDisabled();
}

/// <param name="type">0 to 66; saves hold one more.</param>
/// <param name="amount">The rank, if it is mythical.</param>
public sealed record OldArtifactEffect(int type, double amount);
