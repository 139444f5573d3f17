namespace Vandrel.Simulation;

/// <summary>The whole state of one game and every operation that the player has on it.</summary>
public sealed partial class Simulator(IHost host, Profile profile)
{
    public IHost host { get; } = host;
    public Profile profile { get; } = profile;
    public Outbox outbox { get; } = new();
    public GameRandom random { get; } = new();
}
