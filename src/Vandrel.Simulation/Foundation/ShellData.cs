namespace Vandrel.Simulation;

/// <summary>What the program around the game wants to find again after a restart.</summary>
public sealed class ShellData
{
    public bool notifOn, notifAsked;

    /// <summary>One bit for each kind of notification.</summary>
    public int notifs = SaveData.NOTIFS_UNSET;

    /// <summary>How the player wants to sign in.</summary>
    public bool dontStoreAuth, dontTryAuth, dontAskAuth;
}

public sealed partial class Profile
{
    public ShellData shell { get; } = new();
}
