using System.Text.Json.Serialization;

namespace Vandrel.Simulation;

/// <summary>One effect that grows with its level, and up to four that grow with their copies. Saves hold it as it stands.</summary>
public sealed class Artifact
{
    public int Level { get; internal set; }
    public int CommonEffectId { get; init; }
    public List<int> UniqueEffectsIds { get; init; } = [];
    [JsonInclude] public int Rarity => UniqueEffectsIds.Count;

    /// <summary>Its place in the list.</summary>
    [JsonIgnore] public int CraftIndex { get; internal set; }
}

/// <summary>A mythical artifact, or one of the first versions of the game.</summary>
public sealed class OldArtifact
{
    public List<OldArtifactEffect> effects { get; } = [];

    /// <summary>The player may switch a mythical one off.</summary>
    public bool forcedDisable { get; internal set; }
}

/// <param name="type">0 to 66; saves hold one more.</param>
/// <param name="amount">The rank, if it is mythical.</param>
public sealed record OldArtifactEffect(int type, double amount);
