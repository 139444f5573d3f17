namespace Vandrel.Simulation;

/// <summary>The player's artifacts.</summary>
public sealed partial class Simulator
{
    public ArtifactsManager artifactsManager { get; } = new();

    /// <summary>The chosen step for upgrading several levels at once.</summary>
    public int artifactMultiUpgradeIndex { get; internal set; }
}
