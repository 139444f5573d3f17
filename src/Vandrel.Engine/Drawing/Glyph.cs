using SkiaSharp;

namespace Vandrel.Engine;

/// <summary>Up to four materials for a glyph. The light and shade tones are derived, never stored.</summary>
public sealed record Palette(SKColor A, SKColor B, SKColor C, SKColor D);

/// <summary>
/// A plain SVG file on a 64 x 64 grid made of flat shapes. The first class of a shape is its material: a b c d = those of the palette;
/// k = ink, w = white, s = soft shade, h = soft light (details without outline and shading). "flat" switches shading off, "bare" the inner
/// ink line, "nosil" keeps a shape out of the outer outline. Outline, light and shade are added here, so that every icon gets the same finish.
/// </summary>
sealed class Glyph
{
    sealed record Shape(SKPath path, char material, bool bare, bool outlined, SKPath? shade, SKPath? light);

    static readonly SKColor SoftShade = Col.Hex("#4A1F66").Fade(0.3f), SoftLight = Col.White.Fade(0.55f);

    readonly List<Shape> shapes = [];

    public Glyph(string file)
    {
        foreach (var s in Svg.Shapes(Svg.Load(file))) shapes.Add(Read(s));
    }

    static Shape Read(SvgShape s)
    {
        var path = s.path;
        var width = s.Number("stroke-width");
        if (width > 0)
        {
            var pen = Paints.Pen(SKColors.Black, width);
            if (s.Attribute("stroke-linecap") == "butt") pen.StrokeCap = SKStrokeCap.Butt;
            path = pen.GetFillPath(path)!.Simplify() ?? path;
        }
        var round = s.Number("round");
        if (round > 0)
        {
            using var corners = SKPathEffect.CreateCorner(round);
            var soft = Paints.Fill(SKColors.Black);
            soft.PathEffect = corners;
            path = soft.GetFillPath(path) ?? path;
        }
        path.Transform(s.place);

        var material = s.classes is [var first, ..] ? first[0] : 'a';
        var detail = material is 'k' or 'w' or 's' or 'h';
        bool bare = detail || s.Is("bare"), outlined = !detail && !s.Is("nosil");
        if (detail || s.Is("flat")) return new(path, material, bare, outlined, null, null);

        var box = path.TightBounds;
        var depth = Math.Clamp(Math.Min(box.Width, box.Height) * 0.15f, 1, 4.2f);
        float inset = Math.Clamp(depth * 0.42f, 0.5f, 1.4f), band = Math.Clamp(depth * 0.5f, 0.5f, 1.7f);
        using var lit = Moved(path, -depth * 0.75f, -depth);
        using var inner = Moved(path, inset, inset);
        using var inner2 = Moved(path, inset + band * 0.85f, inset + band);
        var shade = path.Op(lit, SKPathOp.Difference);
        var light = path.Op(inner, SKPathOp.Intersect)?.Op(inner2, SKPathOp.Difference);
        if (light != null && shade != null) light = light.Op(shade, SKPathOp.Difference);
        return new(path, material, bare, outlined, shade, light);
    }

    static SKPath Moved(SKPath path, float dx, float dy)
    {
        var moved = new SKPath(path);
        moved.Transform(SKMatrix.CreateTranslation(dx, dy));
        return moved;
    }

    /// <summary>Paints into a square box. The widths of the lines are in units of the grid.</summary>
    public void Paint(SKCanvas c, SKRect box, Palette p, float outline = 2.6f, float inner = 1.3f)
    {
        Silhouette(c, box, Col.Ink, outline);
        c.Save();
        c.Translate(box.Left, box.Top);
        c.Scale(box.Width / 64, box.Height / 64);
        foreach (var s in shapes)
        {
            var colour = s.material switch { 'a' => p.A, 'b' => p.B, 'c' => p.C, 'd' => p.D, 'k' => Col.Ink, 'w' => Col.White,
                's' => SoftShade, _ => SoftLight };
            if (!s.bare) c.DrawPath(s.path, Paints.Pen(Col.Ink, inner * 2));
            c.DrawPath(s.path, Paints.Fill(colour));
            if (s.shade != null) c.DrawPath(s.shade, Paints.Fill(colour.Shade()));
            if (s.light != null) c.DrawPath(s.light, Paints.Fill(colour.Light()));
        }
        c.Restore();
    }

    public void Silhouette(SKCanvas c, SKRect box, SKColor colour, float outline = 0)
    {
        c.Save();
        c.Translate(box.Left, box.Top);
        c.Scale(box.Width / 64, box.Height / 64);
        var ink = Paints.Pen(colour, outline * 2);
        ink.Style = SKPaintStyle.StrokeAndFill;
        foreach (var s in shapes)
            if (s.outlined) c.DrawPath(s.path, ink);
        c.Restore();
    }
}
