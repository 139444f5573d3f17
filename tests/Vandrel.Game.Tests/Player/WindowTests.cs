/*
 * Checks the drawing that repaints just the changed areas. The first test lets a still page run
 * and expects no change after the first drawing; the second plays on while two surfaces are filled
 * from the same recorded picture, one through Changes.Paint and one completely, and compares them.
 * A Changes object is kept from frame to frame, with Begin before the drawing and End after it.
 */
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

public sealed class WindowTests
{
    const int WIDTH = 270, HEIGHT = 480, FRAMES_BETWEEN = 7;

    /// <summary>A smooth edge may come out a little different where only a part of it is painted.</summary>
    const int MUCH = 40, SPECKS = 60;

    /// <summary>It may stay open for days.</summary>
    [Fact]
    public void A_page_on_which_nothing_moves_is_not_painted_again()
    {
        using var game = new PlayedGame();
        using var recorder = new SKPictureRecorder();
        var changes = new Changes();
        game.Start().main.OnBackground(false);
        game.main.uiManager.state = UiState.HUB_ACHIEVEMENTS;
        game.Play(3);
        for (var frame = 0; frame < 60; frame++)
        {
            game.Play(0.1f);
            changes.Begin(WIDTH, HEIGHT, isLost: false);
            game.main.Draw(recorder.BeginRecording(new SKRect(0, 0, WIDTH, HEIGHT)), WIDTH, HEIGHT, changes);
            changes.End();
            // The picture itself isn't needed, only what Changes noted while it was recorded.
            recorder.EndRecording().Dispose();
            Assert.Equal(frame == 0, changes.areAny);
        }
    }

    /// <summary>Each frame paints only what has changed.</summary>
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
        // Added after stage 5 is reached, so the long way there isn't compared.
        player.played += Compare;
        player.Fumble(90);

        void Compare()
        {
            // Compares at frames 0, 7, 14 and so on. The counter has already risen when Begin is
            // called, so frames == 1 marks the first drawing, when the window holds nothing yet.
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
            // Counts colour values, not pixels: one pixel that is wrong in red, green and blue
            // counts three times, and a difference of exactly 40 still passes.
            for (var i = 0; i < seen.Length; i++)
                if (Math.Abs(seen[i] - right[i]) > MUCH) wrong++;
            return wrong;
        }
    }
}
