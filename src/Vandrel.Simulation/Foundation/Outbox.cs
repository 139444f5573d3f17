namespace Vandrel.Simulation;

/// <summary>What the rules want from the outside. The program empties it once per frame; nothing here is read back.</summary>
public sealed class Outbox
{
    public readonly List<SoundEvent> uiSounds = [];
    public readonly List<PlayerEvent> events = [];
    public readonly List<ShellRequest> requests = [];

    /// <summary>Errors that cost a record but not the game, for the log.</summary>
    public readonly List<string> log = [];

    /// <summary>The open screen must compute its values again.</summary>
    public bool stateJustChanged;

    /// <summary>The adventure has come further than ever, for the first time in this run.</summary>
    public bool adventureMaxStageJustReached;

    /// <summary>The makers hear what players do.</summary>
    internal void Tell(string id, Dictionary<string, object> body) => events.Add(new(id, body));

    public void Clear()
    {
        uiSounds.Clear();
        events.Clear();
        requests.Clear();
        log.Clear();
        stateJustChanged = adventureMaxStageJustReached = false;
    }
}

public sealed record PlayerEvent(string id, IReadOnlyDictionary<string, object> body);
