using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>What screens ask of the program around the game.</summary>
public interface IShell
{
    IPlatform platform { get; }
    PlayfabManager playfab { get; }
    Mailbox mailbox { get; }
    IStore store { get; }

    /// <summary>Nobody knows yet what the team did while the game was closed.</summary>
    bool isCatchingUp { get; }

    /// <summary>Keeps the game at once.</summary>
    void TrySave();

    /// <summary>The battle's art is there. Menus can be open without it.</summary>
    bool AreAllGameAssetsLoaded();
    void LoadGameAssets();
    void UnloadInGameAssets();

    /// <summary>Begins a new game; a copy of the old one is kept aside.</summary>
    void HardReset();

    void Quit();

    /// <summary>A part of the interface is broken: one line in the log for each kind of error.</summary>
    void Report(object part, Exception error);
}

/// <summary>A program that has everything and never ends, for tests and pictures.</summary>
public sealed class QuietShell : IShell
{
    public QuietShell()
    {
        playfab = new PlayfabManager(new LocalBackend(platform.account, Path.Combine(AppContext.BaseDirectory, "assets", "title"), () => platform.now),
            platform.preferences, "");
        mailbox = new Mailbox(playfab);
        store = new LocalStore(platform.account, () => platform.now);
    }

    public IPlatform platform { get; init; } = new QuietPlatform();
    public PlayfabManager playfab { get; }
    public Mailbox mailbox { get; }
    public IStore store { get; }
    public bool hasQuit { get; private set; }
    public bool isCatchingUp => false;

    public bool AreAllGameAssetsLoaded() => true;
    public void LoadGameAssets() { }
    public void UnloadInGameAssets() { }
    public void TrySave() { }
    public void HardReset() { }
    public void Quit() => hasQuit = true;
    public Action<object, Exception> onError { get; init; } = static (part, error) => Log.Once($"Error at {part}: {error}");
    public void Report(object part, Exception error) => onError(part, error);
}
