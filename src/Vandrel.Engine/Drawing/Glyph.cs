using System.Xml.Linq;
using SkiaSharp;

namespace Vandrel.Engine;

/// <summary>Up to four materials for a glyph. The light and shade tones are derived, never stored.</summary>
public sealed record Palette(SKColor A, SKColor B, SKColor C, SKColor D);

/// <summary>
/// A glyph is a plain SVG file on a 64 x 64 grid made of flat shapes. Each shape names its material by class:
/// a b c d = palette materials; k = ink, w = white, s = soft shade, h = soft light (details: no outline, no shading).
/// "flat" switches shading off, "bare" switches the inner ink line off, "nosil" keeps a shape out of the outer outline.
/// Outline, light and shade are added here, so that every icon gets the same finish.
/// </summary>
public sealed class Glyph
{
    public sealed record Shape(SKPath Path, char Slot, bool Flat, bool Bare, SKPath? ShadePart, SKPath? LightPart)
    {
        public bool Detail => Slot is 'k' or 'w' or 's' or 'h';
    }

    public List<Shape> Shapes { get; } = [];

    public static Glyph Load(string file)
    {
        var g = new Glyph();
        g.Read(XDocument.Load(file).Root!, SKMatrix.Identity);
        return g;
    }

    void Read(XElement parent, SKMatrix m)
    {
        foreach (var e in parent.Elements())
        {
            var local = SvgShapes.Transform(e, m);
            if (e.Name.LocalName == "g") { Read(e, local); continue; }
            if (e.Name.LocalName is "title" or "desc" or "style" or "defs") continue;
            var path = SvgShapes.Path(e);
            float width = SvgShapes.Number(e, "stroke-width");
            if (width > 0)
            {
                using var pen = Draw.Pen(SKColors.Black, width);
                if ((string?)e.Attribute("stroke-linecap") == "butt") pen.StrokeCap = SKStrokeCap.Butt;
                path = pen.GetFillPath(path)!.Simplify() ?? path;
            }
            float round = SvgShapes.Number(e, "round");
            if (round > 0)
            {
                using var soft = new SKPaint { Style = SKPaintStyle.Fill, PathEffect = SKPathEffect.CreateCorner(round) };
                path = soft.GetFillPath(path) ?? path;
            }
            path.Transform(local);
            var cls = ((string?)e.Attribute("class") ?? "a").Split(' ', StringSplitOptions.RemoveEmptyEntries);
            char slot = cls[0][0];
            bool flat = cls.Contains("flat") || "kwsh".Contains(slot);
            SKPath? shade = null, light = null;
            if (!flat)
            {
                var b = path.TightBounds;
                float s = Math.Clamp(Math.Min(b.Width, b.Height) * 0.15f, 1.0f, 4.2f);
                shade = Minus(path, -s * 0.75f, -s);
                float inset = Math.Clamp(s * 0.42f, 0.5f, 1.4f), band = Math.Clamp(s * 0.5f, 0.5f, 1.7f);
                using var inner = Shift(path, inset, inset);
                using var inner2 = Shift(path, inset + band * 0.85f, inset + band);
                light = path.Op(inner, SKPathOp.Intersect)?.Op(inner2, SKPathOp.Difference);
                if (light != null && shade != null) light = light.Op(shade, SKPathOp.Difference);
            }
            Add(new Shape(path, slot, flat, cls.Contains("bare"), shade, light), cls.Contains("nosil"));
        }
    }

    readonly HashSet<Shape> _noSilhouette = new(ReferenceEqualityComparer.Instance);
    void Add(Shape s, bool nosil) { Shapes.Add(s); if (nosil || s.Detail) _noSilhouette.Add(s); }

    static SKPath Shift(SKPath p, float dx, float dy) { var q = new SKPath(p); q.Transform(SKMatrix.CreateTranslation(dx, dy)); return q; }
    static SKPath? Minus(SKPath p, float dx, float dy) { using var q = Shift(p, dx, dy); return p.Op(q, SKPathOp.Difference); }

    /// <summary>Draws the glyph into a square box. outline is in grid units (64 across).</summary>
    public void Paint(SKCanvas c, SKRect box, Palette p, float outline = 2.6f, float inner = 1.3f, SKColor? silhouette = null)
    {
        c.Save();
        c.Translate(box.Left, box.Top);
        c.Scale(box.Width / 64f, box.Height / 64f);
        using var ink = Draw.Pen(silhouette ?? Col.Ink, outline * 2);
        ink.Style = SKPaintStyle.StrokeAndFill;
        foreach (var s in Shapes) if (!_noSilhouette.Contains(s)) c.DrawPath(s.Path, ink);
        if (silhouette == null)
        {
            using var line = Draw.Pen(Col.Ink, inner * 2);
            foreach (var s in Shapes)
            {
                var colour = s.Slot switch
                {
                    'a' => p.A, 'b' => p.B, 'c' => p.C, 'd' => p.D, 'k' => Col.Ink, 'w' => Col.White,
                    's' => Col.Hex("#4A1F66").Fade(0.30f), _ => Col.White.Fade(0.55f),
                };
                if (!s.Detail && !s.Bare) c.DrawPath(s.Path, line);
                using var fill = Draw.Fill(colour);
                c.DrawPath(s.Path, fill);
                if (s.ShadePart != null) { fill.Color = colour.Shade(); c.DrawPath(s.ShadePart, fill); }
                if (s.LightPart != null) { fill.Color = colour.Light(); c.DrawPath(s.LightPart, fill); }
            }
        }
        c.Restore();
    }
}
