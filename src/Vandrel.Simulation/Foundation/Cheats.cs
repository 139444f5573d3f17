namespace Vandrel.Simulation;

/// <summary>Which version this is.</summary>
public static class Cheats
{
    public const string version = "3.0.0";

    public static readonly Version versionObject = new(version);

    /// <summary>Saves from before this one belong to another game.</summary>
    public const string lastVersionToClearSave = "0.9.0";
}
