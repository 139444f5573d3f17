namespace Vandrel.Simulation;

public sealed class UiCommandArtifactsUnlockSlot : UiCommand
{
    public override void Apply(Simulator sim) => sim.artifactsManager.TryToPurchaseASlot(sim);
}

public sealed class UiCommandArtifactCraft(bool isMythical) : UiCommand
{
    public override void Apply(Simulator sim)
    {
        if (isMythical) sim.artifactsManager.TryCraftNewMythicalArtifact(sim);
        else sim.artifactsManager.TryCraftNewArtifact(sim);
    }
}

/// <param name="jumpCount">Levels. Fewer are bought if the player can't pay for all.</param>
public sealed class UiCommandArtifactLevelUp(Artifact artifact, int jumpCount = 1) : UiCommand
{
    public override void Apply(Simulator sim)
    {
        var affordable = Math.Max(1, sim.artifactsManager.GetLevelCountForPrice(artifact, sim.mythstones.GetAmount(), sim.universalTotalBonus));
        sim.artifactsManager.TryToUpgrade(artifact, Math.Min(jumpCount, affordable), sim);
    }
}

public sealed class UiCommandArtifactEvolve(Artifact artifact) : UiCommand
{
    public override void Apply(Simulator sim) => sim.artifactsManager.TryToEvolve(artifact, sim);
}

/// <param name="effectIndex">Its place on the artifact.</param>
public sealed class UiCommandArtifactRerollUniqueEffect(Artifact artifact, int effectIndex) : UiCommand
{
    public override void Apply(Simulator sim) => sim.artifactsManager.TryToReroll(artifact, effectIndex, sim);
}

/// <summary>Raises the rank of a mythical artifact.</summary>
public sealed class UiCommandArtifactUpgrade(OldArtifact artifact, int jumpCount) : UiCommand
{
    public override void Apply(Simulator sim) => sim.artifactsManager.TryUpgradeMythicalArtifact(artifact, sim, jumpCount);
}

public sealed class UiCommandEnableDisableArtifact(OldArtifact artifact) : UiCommand
{
    public override void Apply(Simulator sim) => ArtifactsManager.ToggleArtifact(artifact, sim);
}

/// <param name="value">A step of <see cref="UpgradeSift"/>.</param>
public sealed class CommandToggleArtifactUpgradeMultiplier(UpgradeSift value) : UiCommand
{
    public override void Apply(Simulator sim) => sim.artifactMultiUpgradeIndex = (int)value;
}

/// <summary>Makes new artifacts of those from the first versions of the game.</summary>
public sealed class UiCommandArtifactOverhaul : UiCommand
{
    public override void Apply(Simulator sim) => OldArtifactsConverter.Convert(sim);
}

/// <summary>The alchemist hands over the mythstones that he found afterwards.</summary>
public sealed class UiCommandArtifactOverhaulCollect(DropPosition dropPosition) : UiCommand
{
    public override void Apply(Simulator sim) => sim.tutorial.CollectOverhaulMythstones(dropPosition);
}
