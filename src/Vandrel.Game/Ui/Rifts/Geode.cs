using SkiaSharp;
using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>A pack is a geode: plain outside, and full of light.</summary>
public static class Geode
{
    static void Whole(SKCanvas c, float x, float y, float size, SKColor stone)
    {
        const int SIDES = 11;
        var round = new SKPoint[SIDES];
        for (var i = 0; i < SIDES; i++)
        {
            float a = i * MathF.Tau / SIDES - 1.7f, r = size * (0.47f + 0.06f * Paints.Rnd(i, 51));
            round[i] = new(x + r * MathF.Cos(a), y + r * MathF.Sin(a));
        }
        using var shape = Crystal.Path(round);
        c.SoftShadow(shape.TightBounds, size * 0.4f, 14, 14, 0.5f);
        c.DrawPath(shape, Paints.Pen(Col.Ink, size * 0.035f));
        c.Bevel(round, size * 0.15f, stone, Mood.Plain.night);
        var inner = Crystal.Inset(round, size * 0.15f);
        c.Bevel(inner, size * 0.14f, stone.Mix(Crystal.Moon, 0.12f), Mood.Plain.night);
        using var face = Crystal.Path(Crystal.Inset(inner, size * 0.14f));
        c.DrawPath(face, Paints.Fill(stone.Mix(Crystal.Moon, 0.3f)));
    }

    /// <summary>What shines out of each, as long as nobody knows what is in it.</summary>
    public static SKColor GetLight(bool isBig) => isBig ? Mood.Plain.glow : Col.Hex("#FFD46A");

    /// <summary>What comes out of an open one and fills half the window.</summary>
    public static void Shine(SKCanvas c, float x, float y, float size, float open, SKColor light)
    {
        if (open <= 0) return;
        c.Glow(x, y - size * 0.2f, size * 1.5f, light.Fade(0.75f * Math.Min(1, open)));
        c.Rays(x, y - size * 0.1f, size * 1.9f, light.Fade(Math.Min(1, open * 3)), 14);
    }

    public static void Draw(SKCanvas c, float x, float y, float size, float open, bool isBig) => Draw(c, x, y, size, open, isBig, GetLight(isBig));

    /// <param name="open">0 is whole, 1 lies open in two halves.</param>
    public static void Draw(SKCanvas c, float x, float y, float size, float open, bool isBig, SKColor light)
    {
        var stone = isBig ? Col.Hex("#7A5CF0") : Col.Hex("#5E6CC8");
        var apart = size * 0.34f * open;
        if (open > 0) c.Cluster(x, y + size * 0.36f, size * (0.4f + 0.4f * open), light, Mood.Plain.edge, 7);
        if (open <= 0) Whole(c, x, y, size, stone);
        else for (var side = -1; side <= 1; side += 2)
        {
            c.Save();
            c.Translate(x + side * apart, y + apart * 0.3f);
            c.RotateDegrees(side * 24 * open);
            var s = size * 0.5f;
            // Half a stone, its broken edge towards the middle.
            SKPoint[] half = [new(0, -s), new(side * s * 0.55f, -s * 0.88f), new(side * s * 0.96f, -s * 0.34f), new(side * s, s * 0.3f),
                new(side * s * 0.62f, s * 0.82f), new(0, s * 0.95f)];
            if (side < 0) Array.Reverse(half);
            using var shape = Crystal.Path(half);
            c.SoftShadow(shape.TightBounds, s * 0.4f, 14, 12, 0.4f);
            c.DrawPath(shape, Paints.Pen(Col.Ink, size * 0.03f));
            c.Bevel(half, s * 0.24f, stone, Mood.Plain.night);
            using var face = Crystal.Path(Crystal.Inset(half, s * 0.24f));
            c.DrawPath(face, Paints.Fill(new SKRect(0, -s, 0, s), stone.Mix(Crystal.Moon, 0.2f), stone.Mix(Mood.Plain.night, 0.35f)));
            c.Save();
            c.ClipPath(shape, antialias: true);
            c.Facets(new SKRect(-s, -s, s, s), s * 0.5f, 0.2f, 12);
            c.Restore();
            c.Restore();
        }
        if (open > 0) return;
        using var crack = Paints.Svg(FormattableString.Invariant($"""
            M{x} {y - size * 0.5f} l{size * 0.05f} {size * 0.16f} l{-size * 0.1f} {size * 0.14f} l{size * 0.09f} {size * 0.18f}
            l{-size * 0.07f} {size * 0.2f} l{size * 0.04f} {size * 0.28f}
            """));
        c.DrawPath(crack, Paints.Pen(light, 14));
        c.DrawPath(crack, Paints.Pen(Crystal.Moon, 6));
        foreach (var (dx, dy, r) in ((float, float, float)[])[(-0.3f, -0.24f, 0.07f), (0.27f, 0.1f, 0.09f), (0.02f, -0.08f, 0.12f)])
            c.Twinkle(x + dx * size, y + dy * size, r * size, light);
    }
}
