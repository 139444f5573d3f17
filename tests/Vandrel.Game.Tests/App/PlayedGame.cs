using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

/// <summary>A player's computer with the game on it: its files stay, its clock can be set, the game can be started again and again.</summary>
public sealed class PlayedGame : IDisposable
{
    public readonly string folder = Directory.CreateTempSubdirectory("vandrel").FullName;
    readonly InputFrame input = new();
    QuietPlatform platform = new();

    public DateTime now = new(2026, 3, 1, 20, 0, 0, DateTimeKind.Utc);
    public Main main = null!;
    public LocalBackend backend = null!;

    /// <summary>Null for the one that every player has.</summary>
    public IStore? store;

    public string savePath => Path.Combine(folder, "preferences.json");
    public Simulator sim => main.sim;
    public World adventure => main.sim.worldStandard;

    public PlayedGame Start(bool isBackendFailing = false, float backendDelay = 0)
    {
        StopWriting();
        platform = new QuietPlatform
        {
            now = now, preferences = new Preferences(savePath, TimeSpan.Zero, TimeSpan.FromDays(1)),
            account = new Preferences(Path.Combine(folder, "account.json")),
        };
        backend = new LocalBackend(platform.account, Path.Combine(AppContext.BaseDirectory, "assets", "title"),
            () => platform.now) { isFailing = isBackendFailing, delay = backendDelay };
        main = new Main(platform, backend, store);
        sim.random.Reseed(1);
        // These players know the game.
        if (sim.tutorial.first == TutorialManager.First.WELCOME) sim.tutorial.Done();
        // Nobody looks or listens, so nothing needs to be drawn or rendered.
        main.OnBackground(true);
        main.soundManager.Close();
        return Play(1);
    }

    /// <summary>Until the game has also counted the time that it missed.</summary>
    public PlayedGame Play(float seconds, float frame = 0.1f)
    {
        for (var time = 0f; time < seconds || main.isCatchingUp; time += frame)
        {
            if (main.isCatchingUp) Thread.Sleep(1);
            else now = platform.now = now.AddSeconds(frame);
            main.Update(frame, input);
        }
        return this;
    }

    /// <summary>Taps, and hires and strengthens heroes as a player would.</summary>
    public PlayedGame Fight(float seconds)
    {
        for (var time = 0f; time < seconds; time += 0.5f)
        {
            input.Next();
            input.Touch(1, TouchPhase.Began, new(800, 900));
            foreach (var hero in sim.GetHeroesAvailableToBuy()) main.uiManager.commands.Add(new UiCommandBuyNewHero(hero.id));
            for (var i = 0; i < adventure.heroes.Count; i++) main.uiManager.commands.Add(new UiCommandUpgradeHero(i));
            Play(0.1f);
            input.Touch(1, TouchPhase.Ended, new(800, 900));
            Play(0.4f);
        }
        return this;
    }

    /// <summary>The next frame comes much later.</summary>
    public PlayedGame Sleep(TimeSpan time)
    {
        now = platform.now = now.Add(time);
        return Play(1);
    }

    public PlayedGame Quit()
    {
        main.OnQuit();
        return this;
    }

    public PlayedGame Away(TimeSpan time)
    {
        now = now.Add(time);
        return Start();
    }

    /// <summary>A game that has ended, however that came, never writes into the files of the next one.</summary>
    void StopWriting()
    {
        platform.preferences.Flush().Wait();
        platform.account.Flush().Wait();
    }

    public void Dispose()
    {
        StopWriting();
        Directory.Delete(folder, recursive: true);
    }
}
