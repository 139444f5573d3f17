using SkiaSharp;
using Vandrel.Engine;

namespace Vandrel.Game;

public enum GateState { Open, Chosen, Shut, Unknown }

/// <summary>The gate that leads into a rift. It is the sign of everything that belongs to them.</summary>
public static class Gates
{
    /// <summary>Where its middle is in the pictures of all rifts.</summary>
    public static readonly SKPoint inField = new(538, 492);

    public static Backdrop GetPlace(Mood mood) => Graphics.current.Place(mood == Mood.Cursed ? "background-6/cursed" : "background-6");

    /// <summary>A pointed gate of cut crystal. What waits behind it turns.</summary>
    /// <param name="time">How far it has turned, in seconds.</param>
    public static void Gate(this SKCanvas c, float x, float foot, float h, Mood mood, GateState state = GateState.Open, float time = 0)
    {
        float w = h * 0.68f, wall = h * 0.105f;
        SKPoint[] outer =
        [
            new(x - w * 0.42f, foot - h * 0.8f), new(x, foot - h), new(x + w * 0.42f, foot - h * 0.8f), new(x + w * 0.5f, foot - h * 0.5f),
            new(x + w * 0.46f, foot), new(x - w * 0.46f, foot), new(x - w * 0.5f, foot - h * 0.5f),
        ];
        var isOpen = state is GateState.Open or GateState.Chosen;
        SKColor light = mood.glow, stone = isOpen ? mood.edge : mood.edge.Mix(mood.slabLight, 0.62f);
        if (isOpen) c.Shine(x, foot - h * 0.48f, h * (state == GateState.Chosen ? 0.98f : 0.72f), light.Fade(state == GateState.Chosen ? 0.62f : 0.36f));
        if (isOpen) Feet(c, x, foot, h, w, mood, behind: true);
        using var shape = Crystal.Path(outer);
        c.DrawPath(shape, Paints.Pen(Col.Ink, Math.Max(4, h * 0.036f)));
        c.Bevel(outer, wall, stone, mood.night);
        var inner = Crystal.Inset(outer, wall);
        // Joints: it was cut from seven stones.
        for (var i = 0; i < outer.Length; i++)
            if (i is not (4 or 5)) c.DrawLine(outer[i], inner[i], Paints.Pen(Col.Ink.Fade(0.5f), Math.Max(1.5f, h * 0.009f)));
        using var opening = Crystal.Path(inner);
        c.DrawPath(opening, Paints.Pen(Col.Ink, Math.Max(3, h * 0.022f)));
        c.Save();
        c.ClipPath(opening, antialias: true);
        var my = foot - h * 0.44f;
        if (isOpen)
        {
            c.DrawPaint(Paints.Fill(new(x, my), h * 0.56f, [Crystal.Moon, light, light.Mix(mood.edge, 0.62f), mood.slabLight, mood.night],
                [0, 0.12f, 0.38f, 0.72f, 1]));
            c.Save();
            c.Translate(x, my);
            c.Scale(1, 1.36f);
            Swirl(c, h * 0.42f, time, light);
            c.Restore();
            c.Glow(x, my, h * 0.16f, Crystal.Moon);
        }
        else
        {
            c.DrawPaint(Paints.Fill(new SKRect(0, foot - h, 0, foot), mood.slab.Mix(mood.night, 0.4f), mood.night));
            c.Facets(new SKRect(x - w / 2, foot - h, x + w / 2, foot), h * 0.26f, 0.16f, 9);
        }
        c.Restore();
        if (isOpen) Feet(c, x, foot, h, w, mood, behind: false);
        c.Twinkle(x, foot - h * 0.955f, isOpen ? h * 0.075f : 0, light);
    }

    static void Feet(SKCanvas c, float x, float foot, float h, float w, Mood mood, bool behind)
    {
        for (var side = -1; side <= 1; side += 2)
            if (behind) c.Shard(x + side * w * 0.5f, foot, h * 0.13f, h * 0.44f, side * 19, mood.edge.Mix(mood.slabLight, 0.3f), h * 0.014f);
            else
            {
                c.Shard(x + side * w * 0.6f, foot + h * 0.015f, h * 0.11f, h * 0.25f, side * 25, mood.glow, h * 0.014f);
                c.Shard(x + side * w * 0.49f, foot + h * 0.02f, h * 0.09f, h * 0.17f, side * 6, mood.edge, h * 0.014f);
            }
    }

    static void Swirl(SKCanvas c, float radius, float time, SKColor light)
    {
        const int ARMS = 4, STEPS = 22;
        Span<float> xy = stackalloc float[STEPS * 4];
        for (var arm = 0; arm < ARMS; arm++)
        {
            for (var i = 0; i < STEPS; i++)
            {
                float t = i / (STEPS - 1f), a = arm * MathF.Tau / ARMS + t * 3.9f - time * 1.1f, r = radius * (0.06f + 1.05f * t * t),
                    half = radius * 0.115f * MathF.Sin(t * MathF.PI) * (0.4f + t);
                float cos = MathF.Cos(a), sin = MathF.Sin(a);
                (xy[i * 2], xy[i * 2 + 1]) = (cos * (r + half), sin * (r + half));
                var back = STEPS * 2 - 1 - i;
                (xy[back * 2], xy[back * 2 + 1]) = (cos * Math.Max(0, r - half), sin * Math.Max(0, r - half));
            }
            using var one = Paints.Poly(xy);
            c.DrawPath(one, Paints.Fill(arm % 2 == 0 ? Crystal.Moon.Fade(0.8f) : light.Mix(Crystal.Moon, 0.3f).Fade(0.6f)));
        }
    }
}
