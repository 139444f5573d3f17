/*
 * Compares pixels of one figure painted under different settings of Graphics.current: with poses
 * kept or not, and with two window zooms. That object is shared, so both tests put the setting
 * back in a finally block, even when an assertion fails.
 */
using SkiaSharp;

namespace Vandrel.Engine.Tests;

/// <summary>Runs alone: it changes how everybody's figures are drawn.</summary>
[CollectionDefinition(nameof(KeptPoseTests), DisableParallelization = true)]
[Collection(nameof(KeptPoseTests))]
public sealed class KeptPoseTests
{
    const int SIZE = 400;

    static readonly SKColor dark = new(120, 120, 120), evening = new(255, 160, 90);

    [Theory]
    [InlineData(false, 1, 1, 0)]
    [InlineData(true, 1, 1, 0)]
    [InlineData(false, 1.06f, 0.94f, 0)]
    [InlineData(true, 0.75f, 0.75f, 30)]
    public void A_kept_figure_looks_like_a_drawn_one(bool flip, float stretchX, float stretchY, float turn)
    {
        var figure = new Skeleton(Graphics.current.Character("heroes/horatio"));
        figure.Apply("attack_1", 0.4f, false);
        // The reference must be painted before keepsPoses is switched on, because Paint follows
        // whatever setting holds when it is called.
        var drawn = Paint();
        Graphics.current.keepsPoses = true;
        try
        {
            // The results of the first two paints are dropped; only the third one with keepsPoses
            // on is compared.
            Paint();
            Paint();
            var kept = Paint();
            // Edges may lie half a pixel elsewhere.
            Assert.True(drawn.Zip(kept).Average(p => Math.Abs(p.First - p.Second)) < 3);
            // The mean difference above tolerates small shifts everywhere; this also holds the
            // overall brightness within 2 percent.
            Assert.InRange(kept.Average(p => p), drawn.Average(p => p) * 0.98, drawn.Average(p => p) * 1.02);
        }
        finally
        {
            Graphics.current.keepsPoses = false;
        }

        byte[] Paint() => Canvas.Pixels(c =>
        {
            c.Translate(SIZE / 2, SIZE * 0.9f);
            c.RotateDegrees(turn);
            c.Scale(stretchX, stretchY);
            figure.Draw(c, 0, 0, 0.8f, flip, new Look(dark, 0.7f, 0.3f) { Light = evening });
        }, SIZE);
    }

    /// <summary>Such as one that is shared.</summary>
    [Fact]
    public void A_picture_of_its_own_is_as_sharp_when_the_window_is_small()
    {
        var figure = new Skeleton(Graphics.current.Character("heroes/horatio"));
        var zoom = Graphics.current.zoom;
        try
        {
            // The surface has 400 pixels a side both times and only zoom differs, so the bytes
            // must be equal.
            Assert.Equal(Paint(1), Paint(0.4f));
        }
        finally
        {
            Graphics.current.zoom = zoom;
        }

        byte[] Paint(float window)
        {
            Graphics.current.zoom = window;
            return Canvas.Pixels(c => figure.Draw(c, SIZE / 2, SIZE * 1.5f, 2.8f), SIZE);
        }
    }
}
