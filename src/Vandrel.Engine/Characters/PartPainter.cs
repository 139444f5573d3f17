using SkiaSharp;

namespace Vandrel.Engine.Characters;

/// <summary>
/// Paints one part in the house style. All light comes from the top left and every shade is shifted
/// towards plum here, so that drawings hold flat base colours only.
/// </summary>
public sealed class PartPainter(IReadOnlyDictionary<string, SKColor> palette, float lineScale)
{
    public static readonly SKColor Ink = new(0x2B, 0x1B, 0x3D);
    // Multiplied onto the base colour. Pale greys get the softer one, or they would turn pink.
    static readonly SKColor ShadeFilter = new(0xC9, 0x9A, 0xCB);
    static readonly SKColor PaleShadeFilter = new(0xBF, 0xB2, 0xDC);
    static readonly SKColor DeepFilter = new(0xE4, 0xC8, 0xE8);
    static readonly SKColor Light = new(0xFF, 0xF6, 0xD8);

    const float InnerLine = 3.4f;
    const float OuterLine = 4.6f;   // how far the silhouette line reaches beyond the shape

    public float Margin => OuterLine * lineScale + 2;

    public SKRect Bounds(Part part)
    {
        var all = SKRect.Empty;
        foreach (var s in part.Shapes)
        {
            var b = s.Path.ComputeTightBounds();
            var w = s.Kind == ShapeKind.Line ? s.Width / 2 : 0;
            b.Inflate(w + Margin, w + Margin);
            all = all.IsEmpty ? b : SKRect.Union(all, b);
        }
        return all;
    }

    /// <summary>The silhouette in ink, a little larger than the part. Drawn behind the whole figure.</summary>
    public void PaintOutline(SKCanvas canvas, Part part)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = Ink, StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round };
        foreach (var s in part.Shapes)
        {
            if (s.Kind is ShapeKind.Fill or ShapeKind.Glow || s.Opacity < 0.99f) continue;
            paint.Style = s.Kind == ShapeKind.Line ? SKPaintStyle.Stroke : SKPaintStyle.StrokeAndFill;
            paint.StrokeWidth = (s.Kind == ShapeKind.Line ? s.Width : 0) + 2 * OuterLine * lineScale;
            if (s.Kind == ShapeKind.Line && s.Color == "ink") continue;
            canvas.DrawPath(s.Path, paint);
        }
    }

    public void Paint(SKCanvas canvas, Part part)
    {
        foreach (var s in part.Shapes) Paint(canvas, s);
    }

    void Paint(SKCanvas canvas, Shape s)
    {
        using var paint = new SKPaint { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round };
        var color = Resolve(s.Color);
        switch (s.Kind)
        {
            case ShapeKind.Line:
                paint.Style = SKPaintStyle.Stroke;
                paint.StrokeWidth = s.Width * (s.Color == "ink" ? lineScale : 1);
                paint.Color = Fade(color, s.Opacity);
                canvas.DrawPath(s.Path, paint);
                break;
            case ShapeKind.Fill:
                paint.Color = Fade(color, s.Opacity);
                canvas.DrawPath(s.Path, paint);
                if (s.Inside.Count == 0) break;
                canvas.Save();
                canvas.ClipPath(s.Path, SKClipOperation.Intersect, true);
                foreach (var detail in s.Inside) Paint(canvas, detail);
                canvas.Restore();
                break;
            case ShapeKind.Glow:
                PaintGlow(canvas, s, color, paint);
                break;
            default:
                PaintForm(canvas, s, color, paint);
                break;
        }
    }

    static void PaintGlow(SKCanvas canvas, Shape s, SKColor color, SKPaint paint)
    {
        var b = s.Path.ComputeTightBounds();
        var squash = SKMatrix.CreateScale(1, b.Height / Math.Max(b.Width, 1), b.MidX, b.MidY);
        paint.Shader = SKShader.CreateRadialGradient(new SKPoint(b.MidX, b.MidY), b.Width / 2,
            [Fade(color, s.Opacity), Fade(color, s.Opacity * 0.45f), Fade(color, 0)], [0, 0.5f, 1], SKShaderTileMode.Clamp, squash);
        canvas.DrawPath(s.Path, paint);
    }

    void PaintForm(SKCanvas canvas, Shape s, SKColor color, SKPaint paint)
    {
        var b = s.Path.ComputeTightBounds();
        canvas.Save();
        canvas.ClipPath(s.Path, SKClipOperation.Intersect, true);
        var depth = s.Kind == ShapeKind.Flat ? 0 : s.Volume >= 0 ? s.Volume : Math.Clamp(Math.Min(b.Width, b.Height) * 0.17f, 2.5f, 17);
        if (depth > 0)
        {
            paint.Shader = SKShader.CreateLinearGradient(new SKPoint(b.Left, b.Top), new SKPoint(b.Left + b.Width * 0.45f, b.Bottom),
                [Mix(color, Light, 0.20f), color, Mix(color, Multiply(color, DeepFilter), 0.8f)], [0, 0.45f, 1], SKShaderTileMode.Clamp);
        }
        paint.Color = color;
        b.Inflate(2, 2);
        canvas.DrawRect(b, paint);
        paint.Shader = null;

        foreach (var detail in s.Inside) Paint(canvas, detail);

        if (depth > 0)
        {
            // Shade: everything inside the form that a copy moved towards the light does not cover.
            paint.BlendMode = SKBlendMode.Multiply;
            color.ToHsv(out _, out var saturation, out _);
            paint.Color = Mix(PaleShadeFilter, ShadeFilter, Math.Clamp(saturation / 45, 0, 1));
            DrawOutside(canvas, s.Path, -depth * 0.62f, -depth, paint);
            // Rim light: the same on the lit side, thin and soft.
            paint.BlendMode = SKBlendMode.SrcOver;
            paint.Color = Fade(Light, 0.50f);
            var rim = InnerLine * 0.5f * lineScale + Math.Clamp(depth * 0.22f, 0.8f, 3f);
            DrawOutside(canvas, s.Path, rim * 0.8f, rim, paint);
        }
        canvas.Restore();

        paint.BlendMode = SKBlendMode.SrcOver;
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = s.Width > 0 ? s.Width : InnerLine * lineScale;
        paint.Color = Ink;
        if (s.Opacity > 0.99f) canvas.DrawPath(s.Path, paint);
    }

    static void DrawOutside(SKCanvas canvas, SKPath path, float dx, float dy, SKPaint paint)
    {
        using var moved = new SKPath(path);
        moved.FillType = SKPathFillType.InverseWinding;
        canvas.Save();
        canvas.Translate(dx, dy);
        canvas.DrawPath(moved, paint);
        canvas.Restore();
    }

    SKColor Resolve(string name) =>
        name.StartsWith('#') ? SKColor.Parse(name) : palette.TryGetValue(name, out var c) ? c : Ink;

    public static SKColor Fade(SKColor c, float alpha) => c.WithAlpha((byte)(c.Alpha * alpha));

    static SKColor Mix(SKColor a, SKColor b, float t) =>
        new((byte)(a.Red + (b.Red - a.Red) * t), (byte)(a.Green + (b.Green - a.Green) * t), (byte)(a.Blue + (b.Blue - a.Blue) * t));

    static SKColor Multiply(SKColor a, SKColor b) =>
        new((byte)(a.Red * b.Red / 255), (byte)(a.Green * b.Green / 255), (byte)(a.Blue * b.Blue / 255));
}
