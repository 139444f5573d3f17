/*
 * Paints two swarms around a middle point, first sparks spiralling inwards, then stars flying
 * outwards. No particle is stored: each one's place, size and strength are worked out anew from
 * its index, the time and the share, with a different second number for Rnd for each property.
 */
using System.Numerics;
using SkiaSharp;
using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>Sparks in front of the hero: drawn in first, then thrown out as stars.</summary>
sealed class EvolveSparks : EvolveEffect
{
    const int SPARKS = 46, STARS = 30;

    protected override void PaintGathering(SKCanvas canvas, Vector2 middle, float time, float share)
    {
        for (var i = 0; i < SPARKS; i++)
        {
            // More of them come in the longer it takes.
            var way = (time * (0.7f + 0.5f * Paints.Rnd(i, 1)) + Paints.Rnd(i, 2)) % 1;
            // The bound climbs from 0.15 at share 0 to 1.55 at share 1.
            if (Paints.Rnd(i, 3) > share * 1.4f + 0.15f) continue;
            // The way runs from 0 to 1 and wraps round. The distance shrinks slowly at first:
            // halfway it is still 450 of 600.
            var (angle, distance) = (i * 2.4f + way * 1.6f, 600 * (1 - way * way));
            // Alpha starts at 0, so a spark that wraps from the middle back to the rim doesn't pop
            // up there.
            float x = middle.X + distance * MathF.Cos(angle), y = middle.Y + distance * 0.9f * MathF.Sin(angle), size = 5 + 9 * Paints.Rnd(i, 4),
                alpha = Math.Min(1, way * 4) * (1 - way * 0.4f);
            canvas.Glow(x, y, size * 3.4f, color.Fade(alpha * 0.8f));
            canvas.Disc(x, y, size * 0.55f, Col.White.Fade(alpha));
        }
    }

    protected override void PaintBurst(SKCanvas canvas, Vector2 middle, float share)
    {
        var way = Easing.At(Ease.OutCubic, share);
        for (var i = 0; i < STARS; i++)
        {
            var (angle, distance) = (i * MathF.Tau / STARS + Paints.Rnd(i, 5) * 0.5f, (260 + 420 * Paints.Rnd(i, 6)) * way);
            // The squared share pulls the stars down like gravity, as y grows downwards. They keep
            // their size until a share of about 0.55, then shrink to nothing.
            float x = middle.X + distance * MathF.Cos(angle), y = middle.Y + distance * MathF.Sin(angle) + 260 * share * share,
                size = (34 + 46 * Paints.Rnd(i, 7)) * Math.Min(1, (1 - share) * 2.2f);
            if (size < 2) continue;
            canvas.Save();
            // Moved first, then turned and scaled, so that each star spins about its own middle.
            canvas.Translate(x, y);
            canvas.RotateDegrees(share * 400 * (Paints.Rnd(i, 8) - 0.5f));
            canvas.Scale(size / 80);
            if (i % 3 == 0) canvas.Disc(0, 0, 22, color.Light(0.3f));
            else Icons.Named(canvas, "star/star", 0, 0, 80);
            canvas.Restore();
        }
    }
}
