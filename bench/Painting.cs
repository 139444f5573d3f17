/*
 * Paints the game into a bitmap in memory and reports what frames cost. Each frame is a Step,
 * which moves interface and battle on, and then a Paint, which alone is timed by Effort. Play
 * collects these times, and PrintPages and PrintBattle choose an average, a median or the longest
 * of them to compare with a limit. Graphics.current is shared by the whole program, so one
 * Painting has to be disposed before the next is made.
 */
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Game;
using Vandrel.Simulation;

namespace Vandrel.Bench;

/// <summary>What a laptop without a graphics card has to do: the whole game, painted by one thread into a window of the usual size.</summary>
sealed class Painting : IDisposable
{
    const float FRAME = 1 / 60f;

    static readonly UiState[] pages =
    [
        UiState.HUB, UiState.HUB_OPTIONS, UiState.HUB_OPTIONS_WIKI, UiState.HUB_CREDITS, UiState.HUB_ACHIEVEMENTS, UiState.HUB_SHOP, UiState.HUB_ARTIFACTS,
        UiState.HUB_DATABASE_HEROES_ITEMS, UiState.HUB_DATABASE_TRINKETS, UiState.MODE, UiState.MODE_PRESTIGE, UiState.HEROES,
        UiState.ARTIFACTS, UiState.SHOP, UiState.HEROES_GEAR, UiState.HEROES_SKILL, UiState.HEROES_NEW,
    ];

    readonly Battle battle = new();
    readonly RenderManager view = new();
    readonly UiManager ui = new();
    readonly GamePicture picture;
    readonly Changes changes = new();
    readonly InputFrame input = new();
    readonly SKPictureRecorder recorder = new();
    readonly SKSurface window;
    readonly int width, height;

    /// <summary>
    /// The height is rounded down: 518 gives 920, and 1080 gives 1920.
    /// </summary>
    Painting(int width)
    {
        (this.width, height) = (width, width * 16 / 9);
        window = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Opaque));
        Graphics.current = new Graphics(Path.Combine(AppContext.BaseDirectory, "assets")) { zoom = width / UiCanvas.WIDTH, keepsPoses = true };
        picture = new GamePicture(view, ui);
        ui.Init(battle.sim, new QuietShell());
        ui.selectedHeroGearSkills = battle.sim.activeWorld.heroes[0];
        view.LoadGameAssets(battle.sim.activeWorld).Wait();
        Play(0.1f);
        ui.PrepareScreens().Wait();
    }

    public static void Print(Action<string, double, string, double> say)
    {
        // The block ends before the large one begins. Dispose releases whatever Graphics.current
        // holds then, so a later end would take away the large one's graphics.
        using (var small = new Painting(518))
        {
            small.PrintPages(say);
            small.PrintBattle(say, " 518 wide", 4);
        }
        using var large = new Painting(1080);
        large.PrintBattle(say, " 1080 wide", 8);
    }

    void PrintPages(Action<string, double, string, double> say)
    {
        foreach (var page in pages) PrintPage(page.ToString(), () => ui.state = page);
        ui.state = UiState.SHOP;
        PrintPage("the shop's offers", () => ui.Get<ShopScreen>().LookAt(isOffers: true));
        ui.state = UiState.NONE;

        void PrintPage(string page, Action open)
        {
            open();
            // Frames are spaced as in a window, so work on other threads can finish between them
            // as it would for a player.
            var first = Play(1, isLive: true);
            // Until every movement was seen once.
            Play(10);
            var rest = Play(1);
            // The average also counts a few costly frames among many cheap ones, which a median
            // would hide.
            say($"painting {page}, at rest", rest.Average(), "ms", 1);
            say($"painting {page}, first opening", first.Max(), "ms", 50);
        }
    }

    void PrintBattle(Action<string, double, string, double> say, string size, double limit)
    {
        Play(3);
        // Nobody is there to take it.
        if (ui.state != UiState.NONE)
        {
            Play(25);
            say("painting a reward that waits," + size, Play(1).Average(), "ms", 1);
        }
        battle.CollectRewards();
        ui.state = UiState.NONE;
        // These seconds are not measured, so what follows the closing of a page stays out of the
        // battle's figure.
        Play(12);
        say("painting a battle," + size, Median(Play(10)), "ms", limit);
        ui.command = new UiCommandSkill(0);
        var ultimate = Play(3);
        // Half as much again is allowed as for a plain battle: 6 ms for the small window, 12 ms
        // for the large.
        say("painting an ultimate," + size, Median(ultimate), "ms", limit * 1.5);
        say("painting an ultimate, longest frame," + size, ultimate.Max(), "ms", 50);
    }

    static double Median(List<double> times) => times.Order().ElementAt(times.Count / 2);

    /// <param name="isLive">Workers have as much time as they would have in a window.</param>
    /// <returns>Milliseconds that each frame took to paint.</returns>
    List<double> Play(float seconds, bool isLive = false)
    {
        // Only Paint lies between the two readings. A live frame then sleeps for the rest of its
        // sixtieth: after 5 ms of painting about 11 ms, after 20 ms none.
        var times = new List<double>();
        for (var time = 0f; time < seconds; time += FRAME)
        {
            Step();
            var start = Effort.now;
            Paint();
            times.Add(Effort.now - start);
            if (isLive) Thread.Sleep((int)Math.Max(0, FRAME * 1000 - times[^1]));
        }
        return times;
    }

    void Step()
    {
        // Input comes before the battle's step, which receives the interface's commands, and the
        // picture is rendered only after that step.
        ui.HandleInput(input);
        battle.host.uiState = ui.state;
        battle.Step(FRAME, ui.commands);
        picture.Render(battle.sim, isReady: true);
        Tweens.Step(FRAME, FRAME);
        ui.UpdateUi(FRAME, battle.sim);
        ui.sounds.Clear();
    }

    void Paint()
    {
        // Begin and End enclose the drawing that reports its changes, and only then can they be
        // painted. The window's surface keeps the last frame, so isLost is false and only the
        // differences go over it. The tree lets Skia skip commands outside the clipped area.
        changes.Begin(width, height, isLost: false);
        picture.Draw(recorder.BeginRecording(new SKRect(0, 0, width, height), useRTree: true), width, changes);
        changes.End();
        using var recording = recorder.EndRecording();
        changes.Paint(window.Canvas, recording);
    }

    public void Dispose()
    {
        window.Dispose();
        recorder.Dispose();
        Graphics.current.Dispose();
    }
}
