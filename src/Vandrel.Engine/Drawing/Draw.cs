using SkiaSharp;

namespace Vandrel.Engine;

/// <summary>Small drawing helpers shared by everything. All are plain vector calls.</summary>
public static class Draw
{
    public static SKRect Box(float x, float y, float w, float h) => new(x, y, x + w, y + h);
    public static SKRect In(this SKRect r, float d) => new(r.Left + d, r.Top + d, r.Right - d, r.Bottom - d);
    public static SKRect In(this SKRect r, float dx, float dy) => new(r.Left + dx, r.Top + dy, r.Right - dx, r.Bottom - dy);
    public static SKRect Move(this SKRect r, float dx, float dy) => new(r.Left + dx, r.Top + dy, r.Right + dx, r.Bottom + dy);
    public static SKRect Around(float cx, float cy, float size) => Box(cx - size / 2, cy - size / 2, size, size);

    public static SKPaint Fill(SKColor c) => new() { Color = c, IsAntialias = true };
    public static SKPaint Fill(SKRect r, SKColor top, SKColor bottom) => new()
    {
        IsAntialias = true,
        Shader = SKShader.CreateLinearGradient(new SKPoint(0, r.Top), new SKPoint(0, r.Bottom), [top, bottom], SKShaderTileMode.Clamp),
    };
    public static SKPaint Pen(SKColor c, float width) => new()
    {
        Color = c, IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = width,
        StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round,
    };

    public static void Round(this SKCanvas c, SKRect r, float radius, SKColor colour)
    {
        using var p = Fill(colour);
        c.DrawRoundRect(r, radius, radius, p);
    }

    public static void Round(this SKCanvas c, SKRect r, float radius, SKColor top, SKColor bottom)
    {
        using var p = Fill(r, top, bottom);
        c.DrawRoundRect(r, radius, radius, p);
    }

    public static void RoundLine(this SKCanvas c, SKRect r, float radius, SKColor colour, float width)
    {
        using var p = Pen(colour, width);
        c.DrawRoundRect(r, radius, radius, p);
    }

    public static void Disc(this SKCanvas c, float x, float y, float radius, SKColor colour)
    {
        using var p = Fill(colour);
        c.DrawCircle(x, y, radius, p);
    }

    public static void Oval(this SKCanvas c, float x, float y, float rx, float ry, SKColor colour)
    {
        using var p = Fill(colour);
        c.DrawOval(x, y, rx, ry, p);
    }

    public static void Ring(this SKCanvas c, float x, float y, float radius, SKColor colour, float width)
    {
        using var p = Pen(colour, width);
        c.DrawCircle(x, y, radius, p);
    }

    /// <summary>Soft shadow below a raised object. Blur is cheap here because shapes are simple; cache large ones.</summary>
    public static void SoftShadow(this SKCanvas c, SKRect r, float radius, float dy = 10, float blur = 12, float alpha = 0.4f)
    {
        using var p = Fill(Col.Hex("#0E0822").Fade(alpha));
        p.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur);
        c.DrawRoundRect(r.Move(0, dy), radius, radius, p);
    }

    public static void Glow(this SKCanvas c, float x, float y, float radius, SKColor colour)
    {
        using var p = new SKPaint
        {
            IsAntialias = true,
            Shader = SKShader.CreateRadialGradient(new SKPoint(x, y), radius, [colour, colour.Fade(.62f), colour.Fade(.22f), colour.WithAlpha(0)], [0, .28f, .62f, 1], SKShaderTileMode.Clamp),
        };
        c.DrawCircle(x, y, radius, p);
    }

    public static SKPath Poly(params float[] xy)
    {
        var b = new SKPathBuilder();
        for (int i = 0; i < xy.Length; i += 2)
            if (i == 0) b.MoveTo(xy[0], xy[1]); else b.LineTo(xy[i], xy[i + 1]);
        b.Close();
        return b.Detach();
    }

    /// <summary>Polygon with rounded corners.</summary>
    public static SKPath SoftPoly(float radius, params float[] xy)
    {
        int n = xy.Length / 2;
        SKPoint P(int i) => new(xy[(i + n) % n * 2], xy[(i + n) % n * 2 + 1]);
        var b = new SKPathBuilder();
        b.MoveTo((P(0).X + P(1).X) / 2, (P(0).Y + P(1).Y) / 2);
        for (int i = 1; i <= n; i++) b.ArcTo(P(i), P(i + 1), radius);
        b.Close();
        return b.Detach();
    }

    public static SKPath Svg(string data) => SKPath.ParseSvgPathData(data) ?? throw new ArgumentException("bad path: " + data);

    /// <summary>Deterministic noise from 0 to 1 for any integer, so scenery never changes between frames.</summary>
    public static float Rnd(int i, int salt = 0)
    {
        uint h = (uint)(i * 374761393 + salt * 668265263);
        h = (h ^ (h >> 13)) * 1274126177;
        h ^= h >> 16;
        return (h & 0xFFFFFF) / (float)0x1000000;
    }
}
