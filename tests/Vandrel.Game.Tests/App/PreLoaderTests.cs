/*
 * Runs the loader as a window would, with updates and drawing, and checks that it hands over to
 * the game and that a save exists even after leaving at once. Platforms made by CreatePlatform
 * read and write the same folder, so a second one stands for the next session. The last test draws
 * loading hints and checks that they don't repeat too early.
 */
using SkiaSharp;
using Vandrel.Engine;

namespace Vandrel.Game.Tests;

/// <summary>The first seconds: a picture at once, then the game, and nothing lost if somebody leaves before it is there.</summary>
public sealed class PreLoaderTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("vandrel-start").FullName;

    public void Dispose() => Directory.Delete(folder, true);

    QuietPlatform CreatePlatform() =>
        new() { preferences = new(Path.Combine(folder, "preferences.json")), account = new(Path.Combine(folder, "account.json")) };

    [Fact]
    public void The_game_takes_over_as_soon_as_it_is_there()
    {
        using var surface = SKSurface.Create(new SKImageInfo(270, 480));
        PreLoader loader = new(CreatePlatform());
        InputFrame input = new();
        var frames = 0;
        // The loader asks for 30 frames a second until the game has taken over, so this rate tells
        // when loading is done. The short sleep leaves time for the loading.
        for (; loader.targetFrameRate == 30; frames++)
        {
            loader.Update(1 / 30f, input);
            loader.Draw(surface.Canvas, 270, 480);
            Thread.Sleep(5);
        }
        Assert.True(frames > 0);
        for (var i = 0; i < 60; i++)
        {
            loader.Update(1 / 60f, input);
            loader.Draw(surface.Canvas, 270, 480);
        }
        // Quitting must reach the game behind the loader, which then writes its save.
        loader.OnQuit();
        Assert.True(new Preferences(Path.Combine(folder, "preferences.json")).Has("save_data"));
    }

    [Fact]
    public void Whoever_leaves_at_once_loses_nothing()
    {
        // No frame has run yet, so OnQuit itself has to see to it that a save is written.
        new PreLoader(CreatePlatform()).OnQuit();
        var saved = new Preferences(Path.Combine(folder, "preferences.json")).GetString("save_data");
        Assert.NotEqual("", saved);
        var platform = CreatePlatform();
        new PreLoader(platform).OnQuit();
        // The second session was also left at once. A real start must then find its save in order,
        // with nothing to report to the player.
        Assert.Equal(SaveNotice.NONE, new Main(platform).saveNotice);
    }

    [Theory]
    [InlineData(0, 10)]
    [InlineData(80, 30)]
    [InlineData(5000, 59)]
    public void Every_hint_comes_once_before_any_comes_again(int stage, int count)
    {
        Texts.Load(Path.Combine(AppContext.BaseDirectory, "assets", "texts"));
        Preferences preferences = new(null);
        preferences.SetInt("MaxStageReached", stage);
        preferences.SetInt("IsAnniversary", 1);
        LoadingHints hints = new(preferences, new Random(1));
        // One round draws as many hints as there are, so a set of that size means no repeats. The
        // second round shows that the hints start over just as completely.
        for (var round = 0; round < 2; round++)
        {
            var shown = Enumerable.Range(0, count).Select(_ => hints.GetNext()).ToHashSet();
            Assert.Equal(count, shown.Count);
            Assert.All(shown, static hint => Assert.True(Vandrel.Simulation.LM.GetFromEN(hint)[0] != '#', hint));
        }
        // Without the anniversary there are three hints fewer, or four for a player beyond stage
        // 400: 10 become 7, and 59 become 55.
        Assert.Equal(stage > 400 ? count - 4 : count - 3, LoadingHints.GetHints(stage, false).Count());
    }
}
