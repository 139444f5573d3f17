using System.ComponentModel;
using System.Diagnostics;
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Game;
using Vandrel.Simulation;

namespace Vandrel.Gallery;

/// <summary>A few seconds of a real fight with the interface, as the readme shows them: a boss comes, somebody casts, and the last blow.</summary>
static class BattleFilm
{
    const int WIDTH = 320, HEIGHT = WIDTH * 16 / 9, STAGE = 18, LEVEL = 1, STEPS_PER_PICTURE = 4;
    const float DT = 1 / 60f, BEFORE = 0.25f, CAST = 1.7f, AFTER = 2.6f, LONGEST = 14;

    /// <summary>Writes a GIF. The program ffmpeg makes it out of single pictures.</summary>
    public static int Write(string file)
    {
        var folder = Directory.CreateTempSubdirectory("film").FullName;
        try
        {
            Shoot(folder);
            var palette = "split[a][b];[a]palettegen=max_colors=96:stats_mode=diff[p];[b][p]paletteuse=dither=none:diff_mode=rectangle";
            using var maker = Process.Start(new ProcessStartInfo("ffmpeg",
                ["-v", "error", "-y", "-framerate", $"{60 / STEPS_PER_PICTURE}", "-i", Path.Combine(folder, "%04d.png"), "-vf", palette, file]))!;
            maker.WaitForExit();
            return maker.ExitCode;
        }
        catch (Win32Exception)
        {
            Console.Error.WriteLine("This needs ffmpeg.");
            return 1;
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    static void Shoot(string folder)
    {
        var sim = BattleScreens.Start(STAGE, LEVEL, 0, atBoss: true);
        var world = sim.activeWorld;
        world.drops.Clear();
        var (ui, renderer, input) = (new UiManager(), new RenderManager(), new InputFrame());
        ui.Init(sim, new QuietShell());
        // The curtain rises before the fight begins.
        for (var time = 0f; time < 4; time += DT) Live(sim, ui, input, 0);
        using var surface = SKSurface.Create(new SKImageInfo(WIDTH, HEIGHT));
        float? landed = null, fell = null;
        var pictures = 0;
        for (var step = 0; step * DT < LONGEST && (fell == null || step * DT < fell + AFTER); step++)
        {
            var time = step * DT;
            var boss = world.activeChallenge.enemies.Find(static enemy => enemy.IsBoss());
            if (landed == null && boss is { state: Enemy.State.SPAWN_DROP }) landed = time;
            if (fell == null && boss is { state: Enemy.State.DEAD }) fell = time;
            if (landed is { } start && time >= start + CAST && time < start + CAST + DT) ui.command = new UiCommandSkill(0);
            Live(sim, ui, input, DT);
            renderer.Render(sim, world);
            // A picture takes as long as it takes, but its light must be there.
            renderer.worldBackground.loaded.Wait();
            if (landed == null || time < landed + BEFORE || step % STEPS_PER_PICTURE != 0) continue;
            surface.Canvas.ResetMatrix();
            Graphics.current.zoom = WIDTH / UiCanvas.WIDTH;
            surface.Canvas.Scale(Graphics.current.zoom);
            renderer.Draw(surface.Canvas);
            ui.canvas.Draw(surface.Canvas, UiCanvas.WIDTH);
            renderer.DrawOverUi(surface.Canvas);
            using var image = surface.Snapshot();
            using var png = image.Encode(SKEncodedImageFormat.Png, 100);
            File.WriteAllBytes(Path.Combine(folder, $"{pictures++:0000}.png"), png.ToArray());
        }
        Console.WriteLine($"{pictures} pictures; the boss landed after {landed:0.0} s and fell after {fell:0.0} s");
    }

    /// <param name="fight">Seconds for the rules.</param>
    static void Live(Simulator sim, UiManager ui, InputFrame input, float fight)
    {
        ui.HandleInput(input);
        sim.Update(fight, new Taps(), ui.commands);
        if (sim.activeWorld.isTransitioning) sim.activeWorld.OnEnvironmentTransitionUiWindowClosed();
        Tweens.Step(DT, DT);
        ui.UpdateUi(DT, sim);
        ui.sounds.Clear();
        sim.ClearOutput();
        input.Next();
        input.Resume();
    }
}
