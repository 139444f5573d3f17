using System.Numerics;
using Vandrel.Engine;
using Vandrel.Engine.Audio;
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

/// <summary>
/// Somebody at the game with one finger and a keyboard. Looks at what the window shows and reads how the game stands, but changes it only
/// through touches and keys. Whatever a person couldn't do fails.
/// </summary>
public sealed partial class Player : IDisposable
{
    public const float FRAME = 1 / 60f;
    const float TOUCH = 0.08f, GLANCE = 0.25f;

    /// <summary>Lines that this game wrote, also from its workers: other games may run beside it.</summary>
    static readonly AsyncLocal<List<string>?> heard = new();
    static Player() => Log.Written += static line =>
    {
        if (heard.Value is { } lines) lock (lines) lines.Add(line);
    };

    readonly string folder = Directory.CreateTempSubdirectory("vandrel-player").FullName;
    readonly InputFrame input = new();
    readonly float[] speaker = new float[2 * Clip.RATE / 60];
    readonly int seed;
    QuietPlatform platform = new();
    DateTime now = new(2026, 3, 1, 20, 0, 0, DateTimeKind.Utc);
    float loudest;
    int frames;

    public Player(int seed)
    {
        this.seed = seed;
        heard.Value = log;
        Start();
    }

    public Main main { get; private set; } = null!;
    public Simulator sim => main.sim;
    public World adventure => sim.worldStandard;
    public UiManager ui => main.uiManager;
    public List<string> log { get; } = [];

    /// <summary>After each frame that was played.</summary>
    public event Action? played;

    /// <summary>Seconds played.</summary>
    public double time => frames / 60d;

    // ---------------------------------------------------------------- the program

    void Start()
    {
        Tweens.KillAll();
        platform = new QuietPlatform
        {
            now = now, preferences = new Preferences(Path.Combine(folder, "preferences.json")), account = new Preferences(Path.Combine(folder, "account.json")),
        };
        main = new Main(platform);
        sim.random.Reseed(seed);
    }

    public void QuitAndStartAgain(TimeSpan away)
    {
        main.OnQuit();
        now += away;
        Start();
    }

    public void Dispose()
    {
        main.OnQuit();
        Directory.Delete(folder, recursive: true);
    }

    // ---------------------------------------------------------------- time

    /// <summary>Workers draw, render and calculate at their own pace. For the player the computer is always quick enough.</summary>
    void Frame()
    {
        while (main.isWaitingForWorkers)
        {
            Thread.Sleep(1);
            main.Update(0, input);
        }
        frames++;
        now = platform.now = now.AddSeconds(FRAME);
        main.Update(FRAME, input);
        input.Next();
        input.Resume();
        // Nothing that sounds would ever end without a speaker.
        main.mixer.Mix(speaker);
        foreach (var sample in speaker) loudest = Math.Max(loudest, Math.Abs(sample));
        Note();
        played?.Invoke();
    }

    public void Wait(float seconds)
    {
        for (var end = time + seconds; time < end;) Frame();
    }

    /// <summary>Watches until something has happened. Nobody waits for ever.</summary>
    public void WaitUntil(string what, Func<bool> happened, float patience = 10)
    {
        for (var end = time + patience; !happened();)
        {
            if (time > end) throw Fail($"waited {patience} s for this: {what}");
            Frame();
        }
    }

    public void WaitFor(UiState state, float patience = 10) => WaitUntil($"{state} is open", () => ui.state == state && !ui.isBlocked, patience);

    /// <summary>Listens until there is something to be heard. Sounds are rendered when they are first wanted, and that takes real time.</summary>
    public bool HearsAnything(float patience)
    {
        loudest = 0;
        for (var end = time + patience; time < end && loudest == 0; Thread.Sleep(1)) Frame();
        return loudest > 0;
    }

    // ---------------------------------------------------------------- fingers

    /// <summary>Touches the middle of what can be seen of a button or anything else with a name.</summary>
    public void Press(string name) => Press(name, Find(name));

    public void Press(Element e) => Press(Describe(e), [e]);

    /// <summary>Keeps the finger there.</summary>
    public void Hold(string name, float seconds) => Press(name, Find(name), seconds);

    void Press(string name, IEnumerable<Element> wanted, float seconds = TOUCH)
    {
        Remember(name);
        // Nobody finds a button before its popup begins to listen.
        while (wanted.Any(IsTooNew)) Frame();
        Touch(Reach(name, wanted), seconds);
    }

    void Touch(Vector2 at, float seconds = TOUCH)
    {
        input.Touch(1, TouchPhase.Began, at);
        Wait(seconds);
        input.Touch(1, TouchPhase.Ended, at);
        Wait(GLANCE);
    }

    public void Type(Key key)
    {
        Remember(key.ToString());
        input.Press(key);
        Frame();
        input.Release(key);
        Wait(GLANCE);
    }

    /// <summary>A quick tap on the nearest enemy, or on the road if there is none. It takes less than a quarter of a second.</summary>
    public void TapEnemy()
    {
        var enemy = sim.activeWorld.activeChallenge.enemies.Find(static enemy => enemy.IsAlive());
        var at = enemy == null ? new(800, 900) : ToWindow(enemy.pos + new Vector3(0, enemy.GetHeight() / 2, 0));
        if (!ui.canvas.IsPointerOverUi(at)) input.Touch(2, TouchPhase.Began, at);
        Wait(TOUCH);
        input.Touch(2, TouchPhase.Ended, at);
        Frame();
    }

    /// <summary>Something that flies by.</summary>
    public void Tap(Vector3 onField) => Touch(ToWindow(onField));

    static Vector2 ToWindow(Vector3 onField)
    {
        var at = BattleCamera.ToPicture(BattleCamera.BringInside(onField));
        return new(Math.Clamp(at.X, 20, BattleCamera.WIDTH - 20), Math.Clamp(at.Y, 330, 1450));
    }

    // ---------------------------------------------------------------- memory

    readonly List<string> deeds = [], diary = [];
    readonly HashSet<string> noted = [];

    /// <summary>When everything happened for the first time: how the game feels in numbers.</summary>
    public IReadOnlyList<string> Diary => diary;

    string Now => $"{TimeSpan.FromSeconds(time):hh\\:mm\\:ss}";

    void Remember(string deed) => deeds.Add($"{Now} {deed}");

    void Note(string what)
    {
        if (noted.Add(what)) diary.Add($"{Now} {what}");
    }

    void Note()
    {
        if (frames % 6 != 0) return;
        Note($"stage {adventure.GetStageNumber()}");
        Note($"lesson {sim.tutorial.first}");
        Note($"mission {sim.tutorial.missionIndex + 1}");
        Note($"{ui.state} is open");
        if (CanHire()) Note($"hero {adventure.heroes.Count + 1} can be paid");
        if (adventure.CanAffordWorldUpgrade() && sim.activeWorld.GetNextChallangeUpgrade() is { } milestone)
            Note($"milestone {adventure.activeChallenge.allUpgrades.IndexOf(milestone) + 1} can be paid");
        foreach (var hero in adventure.heroes) Note($"{hero.GetId()} is hired");
        foreach (var unlock in adventure.unlocks)
            if (unlock.isCollected) Note($"gift of stage {unlock.GetReqInt()}");
    }

    Exception Fail(string what) =>
        new InvalidOperationException($"At {ui.state}, stage {adventure.GetStageNumber()}, lesson {sim.tutorial.first}: {what}\n"
            + $"{string.Join('\n', deeds.TakeLast(20))}");
}
