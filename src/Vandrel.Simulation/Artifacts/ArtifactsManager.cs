namespace Vandrel.Simulation;

/// <summary>The player's artifacts. None can be crafted yet.</summary>
public sealed class ArtifactsManager
{
    public int TotalArtifactsLevel { get; private set; }
    public int NumArtifactSlotsMythical { get; internal set; }

    public int GetTotalAmountOfArtifacts() => 0;
    public double GetCraftCost() => 0;
    public bool CanCraftAnArtifact(Simulator sim) => false;
    internal void ApplyEffects(UniversalTotalBonus bonus) { }
}
