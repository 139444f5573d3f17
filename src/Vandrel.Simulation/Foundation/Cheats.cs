namespace Vandrel.Simulation;

/// <summary>Which version this is. Directory.Build.props says it.</summary>
public static class Cheats
{
    public static readonly string version = typeof(Cheats).Assembly.GetName().Version!.ToString(3);
    public static readonly Version versionObject = new(version);

    /// <summary>Saves from before this one belong to another game.</summary>
    public const string lastVersionToClearSave = "0.9.0";
}
