namespace Vandrel.Game;

/// <summary>What came of a request: a result, or an error in words.</summary>
public readonly record struct Answer<T>(T? result, string? error = null)
{
    public bool isSuccess => error == null;
}

/// <summary>
/// The service behind accounts, the second copy of each save, the time, and what the makers send. Every request ends in one answer,
/// which arrives during <see cref="Update"/>, on the game's own thread.
/// </summary>
public interface IBackend
{
    /// <summary>Opens the account of an installation, or makes it.</summary>
    void Login(string customId, Action<Answer<Account>> onAnswer);

    /// <summary>Settings and texts that all players share. Keys without a value are absent.</summary>
    void GetTitleData(IReadOnlyList<string> keys, Action<Answer<IReadOnlyDictionary<string, string>>> onAnswer);

    void GetTitleNews(Action<Answer<IReadOnlyList<TitleNewsItem>>> onAnswer);

    /// <summary>What is kept for this player. Keys without a value are absent.</summary>
    void GetUserData(IReadOnlyList<string> keys, Action<Answer<IReadOnlyDictionary<string, string>>> onAnswer);

    void UpdateUserData(string key, string value, Action<Answer<bool>> onAnswer);

    void ExecuteCloudScript(string functionName, Action<Answer<bool>> onAnswer);

    void WritePlayerEvent(string eventName, IReadOnlyDictionary<string, object> body, Action<Answer<bool>> onAnswer);

    /// <summary>In UTC. It never runs backwards.</summary>
    void GetTime(Action<Answer<DateTime>> onAnswer);

    /// <summary>Delivers what has been answered since the last frame.</summary>
    void Update(float dt);
}

/// <param name="created">When the player first came, in UTC.</param>
/// <param name="country">Two letters; null if the service doesn't know.</param>
public sealed record Account(string playerId, DateTime created, string? country = null);

public sealed record TitleNewsItem(DateTime timestamp, string body);
