using SkiaSharp;
using Vandrel.Engine;

namespace Vandrel.Game.Tests;

public sealed class WindowTests
{
    const int WIDTH = 270, HEIGHT = 480, FRAMES_BETWEEN = 7;

    /// <summary>A smooth edge may come out a little different where only a part of it is painted.</summary>
    const int MUCH = 40, SPECKS = 60;

    /// <summary>Without a graphics card, each frame paints only what has changed.</summary>
    [Fact]
    public void Nothing_old_stays_in_the_window_wherever_a_child_leads_the_mouse()
    {
        using var player = new Player(6);
        using var window = SKSurface.Create(new SKImageInfo(WIDTH, HEIGHT));
        using var whole = SKSurface.Create(new SKImageInfo(WIDTH, HEIGHT));
        using var recorder = new SKPictureRecorder();
        var changes = new Changes();
        var frames = 0;
        player.PlayUntil("stage 5", () => player.adventure.GetStageNumber() >= 5, 600);
        // Workers paint new pages, as they do for a player.
        _ = player.ui.PrepareScreens();
        player.played += Compare;
        player.Fumble(90);

        void Compare()
        {
            if (frames++ % FRAMES_BETWEEN != 0) return;
            changes.Begin(WIDTH, HEIGHT, isLost: frames == 1);
            var canvas = recorder.BeginRecording(new SKRect(0, 0, WIDTH, HEIGHT), useRTree: true);
            // The mouse moves in a window of full size.
            canvas.Scale(WIDTH / UiCanvas.WIDTH);
            player.main.Draw(canvas, (int)UiCanvas.WIDTH, (int)UiCanvas.HEIGHT, changes);
            changes.End();
            using var picture = recorder.EndRecording();
            changes.Paint(window.Canvas, picture);
            whole.Canvas.DrawPicture(picture);
            Assert.True(CountWrong() <= SPECKS, $"{CountWrong()} wrong values on {player.ui.state} after {player.time:0.0} s");
        }

        int CountWrong()
        {
            using SKPixmap a = window.PeekPixels(), b = whole.PeekPixels();
            ReadOnlySpan<byte> seen = a.GetPixelSpan<byte>(), right = b.GetPixelSpan<byte>();
            var wrong = 0;
            for (var i = 0; i < seen.Length; i++)
                if (Math.Abs(seen[i] - right[i]) > MUCH) wrong++;
            return wrong;
        }
    }
}
