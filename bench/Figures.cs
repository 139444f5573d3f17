/*
 * Measures time, garbage and memory of the simulation, of saves and of drawing, and holds each
 * value against a limit. Print passes its local Say down to the groups of measurements; Say writes
 * one line per figure and remembers whether any limit was passed, which becomes the result. One
 * Battle goes through the rules and on into the drawing, so each figure starts from the state that
 * the ones before it left behind. The rift builds a simulator of its own.
 */
using System.Diagnostics;
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Game;
using Vandrel.Simulation;

namespace Vandrel.Bench;

/// <summary>The costs that players feel, each beside its limit.</summary>
static class Figures
{
    const int RUNS = 200;

    /// <returns>False if one of them is over its limit.</returns>
    public static bool Print(bool forgivesTime, bool onlyPainting)
    {
        var isGood = true;
        void Say(string name, double value, string unit, double limit)
        {
            // && binds before ||, so only times are forgiven: with forgivesTime, 20 us against a
            // limit of 15 still passes, but 1100 B against 1024 fails.
            isGood &= value <= limit || forgivesTime && unit is "us" or "ms";
            Console.WriteLine($"{name}\t{value:0.###}\t{unit}\t{limit}");
        }

        if (!onlyPainting) PrintRules(Say);
        // It measures nothing but time, and takes minutes.
        if (!forgivesTime) Painting.Print(Say);
        return isGood;
    }

    static void PrintRules(Action<string, double, string, double> say)
    {
        var battle = new Battle();
        // Half a minute of play comes first, so that what is allocated only at the start stays out
        // of the count.
        battle.Play(30);
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        battle.Play(60);
        // Sixty seconds at 60 steps each make the 3600. The counter knows only this thread, so
        // garbage from other threads would not show.
        say("battle step, garbage", (GC.GetAllocatedBytesForCurrentThread() - bytes) / 3600.0, "B", 1024);
        // One run is 60 steps in milliseconds: a median of 0.6 ms becomes 0.6 * 1000 / 60 = 10 us
        // for a step.
        say("battle step", GetMedian(() => battle.Play(1)) * 1000 / 60, "us", 15);
        say("one hour offline", GetMedian(() => battle.Play(3600, 0.5f), 5), "ms", 150);
        // True makes the collector run before it answers, here and after the week, so the
        // difference is what stays reachable and not garbage.
        var memory = GC.GetTotalMemory(true);
        // This is 1,209,600 steps. Half seconds add up exactly in a float even at this length,
        // which sixtieths would not.
        battle.Play(7 * 24 * 3600, 0.5f);
        say("memory gained in a week", (GC.GetTotalMemory(true) - memory) / 1048576.0, "MB", 2);
        say("save write", GetMedian(() => SaveText.Write(battle.sim)), "ms", 10);
        var save = SaveText.Write(battle.sim);
        // The first time is the one that counts: a start loads one save.
        say("save load", GetMedian(() => SaveText.Read(save, new RestingHost(battle.sim.host.deviceNow, new TitleData()), new Profile()), 1), "ms", 150);
        PrintRift(say);
        PrintDrawing(battle, say);
    }

    /// <summary>The most that can happen at once: ten charms, five curses, and a wave that never falls.</summary>
    static void PrintRift(Action<string, double, string, double> say)
    {
        var sim = new Simulator(new RestingHost(new DateTime(2026, 3, 1), new TitleData()) { frameTime = 1 / 60f }, new Profile());
        sim.random.Reseed(3);
        sim.InitZero();
        sim.tutorial.Done();
        sim.UnlockAllHeroes();
        sim.UnlockGameMode(GameMode.RIFT);
        sim.TrySwitchGameMode(GameMode.RIFT);
        var rift = (ChallengeRift)sim.worldRift.activeChallenge;
        sim.TrySetupChallenge(GameMode.RIFT, null, [.. sim.allHeroes.Take(rift.numHeroesMin)]);
        foreach (var charm in sim.charms.GetAllCharms().Where(static charm => !charm.BaseData.isAlwaysActive).Take(10))
        {
            sim.charms.AddCharmCard(charm.id, 1);
            rift.AddCharmEffect(charm);
        }
        foreach (var curse in sim.rifts.allCurseEffects.Values.Take(5)) rift.AddCurseEffect(curse);
        // Enemies are filled up to six before each step, so the load stays the same however many
        // fall.
        void Play(int steps)
        {
            for (var i = 0; i < steps; i++)
            {
                while (rift.enemies.Count < 6) rift.enemies.Add(new Enemy(EnemyFactory.CreateEnemy("CORRUPTED HUMAN", true), 400, sim.worldRift));
                sim.Update(1 / 60f, null);
                sim.ClearOutput();
            }
        }
        Play(1200);
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        Play(3600);
        say("rift step, garbage", (GC.GetAllocatedBytesForCurrentThread() - bytes) / 3600.0, "B", 1024);
        say("rift step", GetMedian(() => Play(20)) * 1000 / 20, "us", 15);
    }

    static void PrintDrawing(Battle battle, Action<string, double, string, double> say)
    {
        var folder = Path.Combine(AppContext.BaseDirectory, "assets", "characters");
        // The fixed order gives every machine the same cast. With fewer than 25 files, the
        // remainder below poses some skeletons more than once in a run.
        var cast = Directory.GetFiles(Path.Combine(folder, "heroes"), "*.json").Order(StringComparer.Ordinal)
            .Select(file => new Skeleton(CharacterArt.Load(file))).ToList();
        var time = 0f;
        say("posing 25 characters", GetMedian(() =>
        {
            time += 1 / 60f;
            for (var i = 0; i < 25; i++) cast[i % cast.Count].Apply(cast[i % cast.Count].art.animations[0], time, loop: true);
        }), "ms", 0.3);

        var view = MeasureArt(battle.sim.activeWorld, say);
        var ui = new UiManager();
        var input = new InputFrame();
        ui.Init(battle.sim, new QuietShell());
        var operations = 0;
        // One whole frame: input, simulation, tweens, interface and the recording of the drawing
        // commands. The time therefore includes the battle step, but no pixels, since the picture
        // is only recorded. Crowd comes after the step, so that the view finds twenty enemies even
        // if some just fell.
        void Record()
        {
            ui.HandleInput(input);
            battle.Step(1 / 60f);
            Crowd(battle.sim.activeWorld);
            Tweens.Step(1 / 60f, 1 / 60f);
            ui.UpdateUi(1 / 60f, battle.sim);
            ui.sounds.Clear();
            using var recorder = new SKPictureRecorder();
            var canvas = recorder.BeginRecording(new SKRect(0, 0, BattleCamera.WIDTH, BattleCamera.HEIGHT));
            view.Render(battle.sim, battle.sim.activeWorld);
            view.Draw(canvas);
            ui.Draw(canvas, (int)BattleCamera.WIDTH);
            using var picture = recorder.EndRecording();
            operations = picture.ApproximateOperationCount;
        }
        for (var i = 0; i < 600; i++) Record();
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        say("recording a battle", GetMedian(Record), "ms", 2);
        // Dividing by RUNS is right only while the call above uses GetMedian's default number of
        // runs.
        say("recording a battle, garbage", (GC.GetAllocatedBytesForCurrentThread() - bytes) / (double)RUNS, "B", 10240);
        say("recording a battle, operations", operations, "", 5000);
    }

    /// <summary>A battle in the largest window on a common screen, from nothing.</summary>
    static RenderManager MeasureArt(World world, Action<string, double, string, double> say)
    {
        Graphics.current = new Graphics(Path.Combine(AppContext.BaseDirectory, "assets")) { zoom = 0.5f };
        // The working set also counts memory outside the collector's heap, where Skia keeps its
        // pixels.
        var memory = System.Environment.WorkingSet;
        var view = new RenderManager();
        say("art of a battle", GetMedian(() => view.LoadGameAssets(world).Wait(), 1), "ms", 300);
        say("art of a battle, memory", (System.Environment.WorkingSet - memory) / 1048576.0, "MB", 150);
        return view;
    }

    /// <summary>Twenty enemies that last, around five heroes.</summary>
    static void Crowd(World world)
    {
        var enemies = world.activeChallenge.enemies;
        while (enemies.Count < 20) enemies.Add(new Enemy(EnemyFactory.CreateEnemy("BANDIT", false), 1e4, world));
    }

    static double GetMedian(Action action, int runs = RUNS)
    {
        var times = new double[runs];
        for (var i = 0; i < runs; i++)
        {
            var start = Stopwatch.GetTimestamp();
            action();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Array.Sort(times);
        // An even number of runs takes the upper of the two middle times: index 100 of 200. With
        // one run it is that run's time.
        return times[runs / 2];
    }
}
