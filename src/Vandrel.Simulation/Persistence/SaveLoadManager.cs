namespace Vandrel.Simulation;

/// <summary>How saves write down kinds and states: by numbers of their own, which never change.</summary>
public static partial class SaveLoadManager
{
}
