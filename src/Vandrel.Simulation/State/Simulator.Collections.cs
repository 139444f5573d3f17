namespace Vandrel.Simulation;

/// <summary>Artifacts and trinkets.</summary>
public sealed partial class Simulator
{
    public ArtifactsManager artifactsManager { get; } = new();

    /// <summary>The chosen step for upgrading several levels at once.</summary>
    public int artifactMultiUpgradeIndex { get; internal set; }

    // ---------------------------------------------------------------- trinkets

    public List<Trinket> allTrinkets { get; } = [];

    /// <summary>How often each effect was taken out of a trinket and not yet used, by its id.</summary>
    public Dictionary<int, int> disassembledTinketEffects { get; } = [];
    public int numTrinketSlots { get; internal set; }
    public int numTrinketsObtained { get; internal set; }
    public int numTrinketPacks { get; internal set; }

    /// <summary>They came when no slot was free.</summary>
    public int numUnseenTrinketPacks { get; internal set; }
    public bool hasEverOwnedATrinket { get; internal set; }
    public bool hasTrinketSmith { get; internal set; }

    /// <summary>Pinned ones stay on top, in the order in which they were pinned.</summary>
    public List<Trinket> trinketsPinned { get; } = [];
    public TrinketSortType trinketSortType { get; internal set; }
    public bool isTrinketSortingDescending { get; internal set; }
    public bool isTrinketSortingShowing { get; internal set; }
    public bool usedTrinketExploit { get; internal set; }
}
