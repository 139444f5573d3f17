using SkiaSharp;

namespace Vandrel.Engine;

/// <summary>Boxes, paints and plain shapes for everything that is drawn.</summary>
public static class Paints
{
    public static SKRect Box(float x, float y, float w, float h) => new(x, y, x + w, y + h);
    public static SKRect In(this SKRect r, float d) => new(r.Left + d, r.Top + d, r.Right - d, r.Bottom - d);
    public static SKRect In(this SKRect r, float dx, float dy) => new(r.Left + dx, r.Top + dy, r.Right - dx, r.Bottom - dy);
    public static SKRect Move(this SKRect r, float dx, float dy) => new(r.Left + dx, r.Top + dy, r.Right + dx, r.Bottom + dy);
    public static SKRect Around(float cx, float cy, float size) => Box(cx - size / 2, cy - size / 2, size, size);

    // ---------------------------------------------------------------- paints

    // Every thread has one fill, one pen and one round box: drawing makes no garbage and needs no lock.
    sealed class Tools
    {
        public readonly SKPaint fill = new(), pen = new();
        public readonly SKRoundRect round = new();
    }

    [ThreadStatic] static Tools? tools;
    static Tools Mine => tools ??= new();

    /// <summary>The thread's own fill. It stays as it is until the next call; nobody keeps or disposes it.</summary>
    public static SKPaint Fill(SKColor c)
    {
        var p = Mine.fill;
        p.Reset();
        p.IsAntialias = true;
        p.Color = c;
        return p;
    }

    /// <summary>From one colour at the upper edge of the box to another at its lower edge.</summary>
    public static SKPaint Fill(SKRect r, SKColor top, SKColor bottom)
    {
        var p = Fill(SKColors.White);
        p.Shader = Gradient(r.Top, r.Bottom, top, bottom);
        return p;
    }

    /// <summary>Along a line, with as many colours as it takes.</summary>
    public static SKPaint Fill(SKPoint from, SKPoint to, SKColor[] colours, float[] stops)
    {
        using var shader = SKShader.CreateLinearGradient(from, to, colours, stops, SKShaderTileMode.Clamp);
        var p = Fill(SKColors.White);
        p.Shader = shader;
        return p;
    }

    /// <summary>From a point outwards.</summary>
    public static SKPaint Fill(SKPoint middle, float radius, SKColor[] colours, float[] stops)
    {
        using var shader = SKShader.CreateRadialGradient(middle, radius, colours, stops, SKShaderTileMode.Clamp);
        var p = Fill(SKColors.White);
        p.Shader = shader;
        return p;
    }

    static SKShader Gradient(float from, float to, SKColor first, SKColor last)
    {
        var key = (from, to, first, last);
        return Graphics.current.gradients.TryGet(key, out var shader) ? shader : MakeGradient(key);
    }

    // What makes something new stands apart from the question for it, which is asked in every frame and must not make a closure.
    static SKShader MakeGradient((float from, float to, SKColor first, SKColor last) k) => Graphics.current.gradients.Add(k, () =>
        SKShader.CreateLinearGradient(new SKPoint(0, k.from), new SKPoint(0, k.to), [k.first, k.last], SKShaderTileMode.Clamp));

    /// <summary>The thread's own pen, with the same rules as its fill.</summary>
    public static SKPaint Pen(SKColor c, float width)
    {
        var p = Mine.pen;
        p.Reset();
        p.IsAntialias = true;
        p.Color = c;
        p.Style = SKPaintStyle.Stroke;
        p.StrokeWidth = width;
        p.StrokeCap = SKStrokeCap.Round;
        p.StrokeJoin = SKStrokeJoin.Round;
        return p;
    }

    // ---------------------------------------------------------------- shapes

    public static void Round(this SKCanvas c, SKRect r, float radius, SKColor colour) => c.DrawRoundRect(r, radius, radius, Fill(colour));
    public static void Round(this SKCanvas c, SKRect r, float radius, SKColor top, SKColor bottom) => c.DrawRoundRect(r, radius, radius, Fill(r, top, bottom));
    public static void RoundLine(this SKCanvas c, SKRect r, float radius, SKColor colour, float width) =>
        c.DrawRoundRect(r, radius, radius, Pen(colour, width));
    public static void Disc(this SKCanvas c, float x, float y, float radius, SKColor colour) => c.DrawCircle(x, y, radius, Fill(colour));
    public static void Oval(this SKCanvas c, float x, float y, float rx, float ry, SKColor colour) => c.DrawOval(x, y, rx, ry, Fill(colour));
    public static void Ring(this SKCanvas c, float x, float y, float radius, SKColor colour, float width) => c.DrawCircle(x, y, radius, Pen(colour, width));

    public static void ClipRound(this SKCanvas c, SKRect r, float radius)
    {
        var round = Mine.round;
        round.SetRect(r, radius, radius);
        c.ClipRoundRect(round, antialias: true);
    }

    /// <summary>Soft shadow below a raised object.</summary>
    public static void SoftShadow(this SKCanvas c, SKRect r, float radius, float dy = 10, float blur = 12, float alpha = 0.4f)
    {
        using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur);
        var p = Fill(Col.Shadow.Fade(alpha));
        p.MaskFilter = soft;
        c.DrawRoundRect(r.Move(0, dy), radius, radius, p);
    }

    /// <summary>Soft light. Its falloff leaves no visible edge.</summary>
    public static void Glow(this SKCanvas c, float x, float y, float radius, SKColor colour)
    {
        if (!Graphics.current.glows.TryGet(colour, out var light)) light = MakeGlow(colour);
        c.DrawImage(light, Around(x, y, radius * 2), new SKSamplingOptions(SKFilterMode.Linear), Fill(SKColors.White));
    }

    // Enlarging a small picture takes a third of the time that a gradient takes, and nobody can tell them apart.
    static SKImage MakeGlow(SKColor colour) => Graphics.current.glows.Add(colour, () =>
    {
        const int SIZE = 128;
        using var surface = SKSurface.Create(new SKImageInfo(SIZE, SIZE, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        const float MIDDLE = SIZE / 2f;
        surface.Canvas.DrawCircle(MIDDLE, MIDDLE, MIDDLE, Fill(new SKPoint(MIDDLE, MIDDLE), MIDDLE,
            [colour, colour.Fade(0.62f), colour.Fade(0.22f), colour.WithAlpha(0)], [0, 0.28f, 0.62f, 1]));
        return surface.Snapshot();
    });

    public static SKPath Poly(params ReadOnlySpan<float> xy)
    {
        using var b = new SKPathBuilder();
        for (var i = 0; i < xy.Length; i += 2)
            if (i == 0) b.MoveTo(xy[0], xy[1]);
            else b.LineTo(xy[i], xy[i + 1]);
        b.Close();
        return b.Detach();
    }

    /// <summary>Polygon with rounded corners.</summary>
    public static SKPath SoftPoly(float radius, params ReadOnlySpan<float> xy)
    {
        var n = xy.Length / 2;
        using var b = new SKPathBuilder();
        b.MoveTo((xy[0] + xy[2]) / 2, (xy[1] + xy[3]) / 2);
        for (var i = 1; i <= n; i++)
        {
            int at = i % n * 2, next = (i + 1) % n * 2;
            b.ArcTo(new(xy[at], xy[at + 1]), new(xy[next], xy[next + 1]), radius);
        }
        b.Close();
        return b.Detach();
    }

    public static SKPath Circle(float x, float y, float radius)
    {
        using var b = new SKPathBuilder();
        b.AddCircle(x, y, radius);
        return b.Detach();
    }

    /// <summary>With soft corners.</summary>
    public static SKPath Octagon(SKRect box) => Frames.Outline("rune", box);

    public static SKPath Svg(string data) => SKPath.ParseSvgPathData(data) ?? throw new ArgumentException("bad path: " + data);

    /// <summary>Deterministic noise from 0 to 1 for any integer, so scenery never changes between frames.</summary>
    public static float Rnd(int i, int salt = 0)
    {
        var h = (uint)(i * 374761393 + salt * 668265263);
        h = (h ^ (h >> 13)) * 1274126177;
        h ^= h >> 16;
        return (h & 0xFFFFFF) / (float)0x1000000;
    }
}
