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
    internal bool IsValid() => EffectsDatabase.Common.ContainsKey(CommonEffectId) && Rarity <= MAX_UNIQUE_EFFECTS
        && UniqueEffectsIds.TrueForAll(EffectsDatabase.Unique.ContainsKey);
}
