namespace Vandrel.Simulation;

/// <summary>What outlives a hard reset: lifetime statistics, settings and account ids.</summary>
public sealed partial class Profile
{
    public PlayerStats stats { get; } = new();

    /// <summary>Every account that this game was ever played with, oldest first.</summary>
    public List<string> allPlayfabIds { get; } = [];

    /// <summary>What the store has sold and the game has granted, until the store has forgotten it, too.</summary>
    public List<string> grantedPurchases { get; } = [];
}
