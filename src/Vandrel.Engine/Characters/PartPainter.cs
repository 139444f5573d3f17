using SkiaSharp;

namespace Vandrel.Engine;

/// <summary>
/// Paints one part in the house style. All light comes from the upper left and every shade is shifted towards plum here, so that drawings
/// hold flat base colours only.
/// </summary>
sealed class PartPainter(IReadOnlyDictionary<string, SKColor> palette, float lineScale)
{
    // Multiplied onto the base colour. Pale greys get the softer one, or they would turn pink.
    static readonly SKColor Shade = new(0xC9, 0x9A, 0xCB), PaleShade = new(0xBF, 0xB2, 0xDC), Deep = new(0xE4, 0xC8, 0xE8), Light = new(0xFF, 0xF6, 0xD8);

    const float INNER_LINE = 3.4f;
    const float OUTER_LINE = 4.6f;   // how far the silhouette line reaches beyond the shape

    public SKRect Bounds(Part part)
    {
        var all = SKRect.Empty;
        foreach (var s in part.shapes)
        {
            var box = s.path.ComputeTightBounds();
            var room = OUTER_LINE * lineScale + 2 + (s.kind == Part.Kind.Line ? s.width / 2 : 0);
            box.Inflate(room, room);
            all = all.IsEmpty ? box : SKRect.Union(all, box);
        }
        return all;
    }

    /// <summary>The silhouette in ink, a little larger than the part. Drawn behind the whole figure.</summary>
    public void PaintOutline(SKCanvas c, Part part)
    {
        foreach (var s in part.shapes)
        {
            var line = s.kind == Part.Kind.Line;
            if (s.kind is Part.Kind.Fill or Part.Kind.Glow || s.opacity < 0.99f || line && s.colour == "ink") continue;
            var pen = Paints.Pen(Col.Ink, (line ? s.width : 0) + 2 * OUTER_LINE * lineScale);
            if (!line) pen.Style = SKPaintStyle.StrokeAndFill;
            c.DrawPath(s.path, pen);
        }
    }

    public void Paint(SKCanvas c, Part part)
    {
        foreach (var s in part.shapes) Paint(c, s);
    }

    void Paint(SKCanvas c, Part.Shape s)
    {
        var colour = s.colour.StartsWith('#') ? SKColor.Parse(s.colour) : palette.GetValueOrDefault(s.colour, Col.Ink);
        switch (s.kind)
        {
            case Part.Kind.Line:
                c.DrawPath(s.path, Paints.Pen(colour.Fade(s.opacity), s.width * (s.colour == "ink" ? lineScale : 1)));
                break;
            case Part.Kind.Fill:
                c.DrawPath(s.path, Paints.Fill(colour.Fade(s.opacity)));
                if (s.inside.Count == 0) break;
                c.Save();
                c.ClipPath(s.path, SKClipOperation.Intersect, true);
                foreach (var detail in s.inside) Paint(c, detail);
                c.Restore();
                break;
            case Part.Kind.Glow:
                PaintGlow(c, s, colour);
                break;
            default:
                PaintForm(c, s, colour);
                break;
        }
    }

    static void PaintGlow(SKCanvas c, Part.Shape s, SKColor colour)
    {
        var box = s.path.ComputeTightBounds();
        using var spot = SKShader.CreateRadialGradient(new SKPoint(box.MidX, box.MidY), box.Width / 2,
            [colour.Fade(s.opacity), colour.Fade(s.opacity * 0.45f), colour.Fade(0)], [0, 0.5f, 1], SKShaderTileMode.Clamp,
            SKMatrix.CreateScale(1, box.Height / Math.Max(box.Width, 1), box.MidX, box.MidY));
        var fill = Paints.Fill(SKColors.White);
        fill.Shader = spot;
        c.DrawPath(s.path, fill);
    }

    void PaintForm(SKCanvas c, Part.Shape s, SKColor colour)
    {
        var box = s.path.ComputeTightBounds();
        var depth = s.kind == Part.Kind.Flat ? 0 : s.volume >= 0 ? s.volume : Math.Clamp(Math.Min(box.Width, box.Height) * 0.17f, 2.5f, 17);
        var body = depth == 0 ? Paints.Fill(colour) : Paints.Fill(new(box.Left, box.Top), new SKPoint(box.Left + box.Width * 0.45f, box.Bottom),
            [colour.Mix(Light, 0.2f), colour, colour.Mix(Multiply(colour, Deep), 0.8f)], [0, 0.45f, 1]);
        c.Save();
        c.ClipPath(s.path, SKClipOperation.Intersect, true);
        box.Inflate(2, 2);
        c.DrawRect(box, body);
        foreach (var detail in s.inside) Paint(c, detail);
        if (depth > 0)
        {
            // Shade: everything inside the form that a copy moved towards the light does not cover.
            colour.ToHsv(out _, out var saturation, out _);
            var shade = Paints.Fill(PaleShade.Mix(Shade, Math.Clamp(saturation / 45, 0, 1)));
            shade.BlendMode = SKBlendMode.Multiply;
            DrawOutside(c, s.path, -depth * 0.62f, -depth, shade);
            // Rim light: the same on the lit side, thin and soft.
            var rim = INNER_LINE * 0.5f * lineScale + Math.Clamp(depth * 0.22f, 0.8f, 3);
            DrawOutside(c, s.path, rim * 0.8f, rim, Paints.Fill(Light.Fade(0.5f)));
        }
        c.Restore();
        if (s.opacity > 0.99f) c.DrawPath(s.path, Paints.Pen(Col.Ink, s.width > 0 ? s.width : INNER_LINE * lineScale));
    }

    static void DrawOutside(SKCanvas c, SKPath path, float dx, float dy, SKPaint paint)
    {
        using var moved = new SKPath(path) { FillType = SKPathFillType.InverseWinding };
        c.Save();
        c.Translate(dx, dy);
        c.DrawPath(moved, paint);
        c.Restore();
    }

    static SKColor Multiply(SKColor a, SKColor b) => new((byte)(a.Red * b.Red / 255), (byte)(a.Green * b.Green / 255), (byte)(a.Blue * b.Blue / 255));
}
