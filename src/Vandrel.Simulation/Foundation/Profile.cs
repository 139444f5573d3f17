namespace Vandrel.Simulation;

/// <summary>What outlives a hard reset: lifetime statistics, account ids, and what the program notes for itself.</summary>
public sealed class Profile
{
    public PlayerStats stats { get; } = new();
    public ShellData shell { get; } = new();

    /// <summary>Every account that this game was ever played with, oldest first.</summary>
    public List<string> allPlayfabIds { get; } = [];

    /// <summary>What the store has sold and the game has granted, until the store has forgotten it, too.</summary>
    public List<string> grantedPurchases { get; } = [];
}
