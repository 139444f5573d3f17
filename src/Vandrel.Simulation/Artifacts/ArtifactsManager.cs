namespace Vandrel.Simulation;

/// <summary>The player's artifacts. None can be crafted yet.</summary>
public sealed class ArtifactsManager
{
    const int INITIAL_NUM_ARTIFACT_SLOTS = 4;
    const int LAZY_FINGER = 49, RANK_FOR_MILESTONES = 90;

    /// <summary>In the order in which they were crafted.</summary>
    public List<Artifact> Artifacts { get; } = [];

    /// <summary>Mythical ones, and those of the first versions of the game.</summary>
    public List<OldArtifact> OldArtifacts { get; } = [];
    public int AvailableSlotsCount { get; internal set; } = INITIAL_NUM_ARTIFACT_SLOTS;
    public int NumArtifactSlotsMythical { get; internal set; }
    public int TotalArtifactsLevel { get; private set; }

    /// <summary>A finger that is lazy enough buys milestones too.</summary>
    internal bool DoesBuyMilestones() => OldArtifacts.Exists(static artifact => artifact.effects is [{ type: LAZY_FINGER, amount: >= RANK_FOR_MILESTONES }, ..]);

    public int GetTotalAmountOfArtifacts() => 0;
    public double GetCraftCost() => 0;
    public bool CanCraftAnArtifact(Simulator sim) => false;
    internal void ApplyEffects(UniversalTotalBonus bonus) { }
}
