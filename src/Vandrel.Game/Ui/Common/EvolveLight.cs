/*
 * Paints a light in two phases. While it gathers, a coloured glow and a white core grow with the
 * share under a quick pulse; in the burst, two rings run outwards and thin out over a fading glow.
 * Nothing is remembered between calls.
 */
using System.Numerics;
using SkiaSharp;
using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>Light behind the hero that swells and goes off as a ring.</summary>
sealed class EvolveLight : EvolveEffect
{
    /// <summary>Seconds until it bursts.</summary>
    public const float BURST = 1.9f;

    protected override void PaintGathering(SKCanvas canvas, Vector2 middle, float time, float share)
    {
        var pulse = 1 + 0.06f * MathF.Sin(time * 26);
        canvas.Glow(middle.X, middle.Y, (180 + 420 * share) * pulse, color.Fade(0.35f + 0.65f * share));
        // Squaring the share holds the white core back: at 0.5 its radius is 135 before the pulse,
        // while the coloured glow has reached 390.
        canvas.Glow(middle.X, middle.Y, (60 + 300 * share * share) * pulse, Col.White.Fade(0.8f * share));
    }

    protected override void PaintBurst(SKCanvas canvas, Vector2 middle, float share)
    {
        var (way, left) = (Easing.At(Ease.OutCubic, share), 1 - share);
        canvas.Glow(middle.X, middle.Y, 620, color.Fade(left));
        canvas.Ring(middle.X, middle.Y, 120 + 900 * way, color.Fade(left * left), 90 * left);
        canvas.Ring(middle.X, middle.Y, 80 + 640 * way, Col.White.Fade(left * left), 36 * left);
    }
}
