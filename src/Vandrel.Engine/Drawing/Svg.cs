/*
 * Flattens an SVG tree into a sequence of Skia paths, each with the matrix and opacity gathered on
 * the way down to it. Load gives the root element, Shapes walks it in document order, and for each
 * leaf Path builds the outline while Transform extends the parent's matrix. The matrix is handed
 * on beside the path, not applied to it, so a consumer has to combine the two. The walk is lazy:
 * an unsupported child throws its FormatException during enumeration, and enumerating again builds
 * new paths.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using SkiaSharp;

namespace Vandrel.Engine;

/// <summary>One shape of a drawing. Its classes say how it is to be painted; glyphs and figures read them differently.</summary>
/// <param name="path">The outline as written; <paramref name="place"/> holds the transforms of the shape and its groups.</param>
sealed record SvgShape(SKPath path, SKMatrix place, float opacity, string[] classes, XElement element)
{
    /// <summary>
    /// Matches one whole class name, case included.
    /// </summary>
    public bool Is(string name) => classes.Contains(name);
    public float Number(string name, float fallback = 0) => Svg.Number(element, name, fallback);

    /// <summary>An attribute, or the same property in the element's style.</summary>
    public string? Attribute(string name) => Svg.Attribute(element, name);
}

/// <summary>Reads SVG files: path, circle, ellipse, rect, polygon and polyline in groups with transforms. Anything else is refused by its name.</summary>
static partial class Svg
{
    /// <summary>
    /// The base URI stays with the elements, so that code holding one can still tell which file it
    /// came from.
    /// </summary>
    public static XElement Load(string file) => XDocument.Load(file, LoadOptions.SetBaseUri).Root!;

    /// <summary>All shapes of a group and the groups inside it, from back to front.</summary>
    public static IEnumerable<SvgShape> Shapes(XElement group) => Shapes(group, Transform(group, SKMatrix.Identity), 1);

    static IEnumerable<SvgShape> Shapes(XElement group, SKMatrix outer, float outerOpacity)
    {
        foreach (var e in group.Elements())
        {
            // Without this skip such elements would reach Path, which throws for names it doesn't
            // know.
            if (e.Name.LocalName is "title" or "desc" or "style" or "defs" or "metadata" || e.Name.Namespace != group.Name.Namespace)
                continue;   // editors' notes
            var place = Transform(e, outer);
            // Opacities multiply on the way down: a shape of 0.5 in a group of 0.5 comes out as
            // 0.25.
            var opacity = outerOpacity * Number(e, "opacity", 1);
            if (e.Name.LocalName == "g")
                foreach (var inner in Shapes(e, place, opacity)) yield return inner;
            else yield return new(Path(e), place, opacity, (e.Attribute("class")?.Value ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries), e);
        }
    }

    static SKPath Path(XElement e)
    {
        using var b = new SKPathBuilder();
        switch (e.Name.LocalName)
        {
            case "path":
                var data = e.Attribute("d")?.Value ?? "";
                var path = SKPath.ParseSvgPathData(data) ?? throw new FormatException("bad path data: " + data);
                // Skia's default winding fill is SVG's nonzero, so only the other rule has to be
                // set.
                if (Attribute(e, "fill-rule") == "evenodd") path.FillType = SKPathFillType.EvenOdd;
                return path;
            case "circle":
                b.AddCircle(Number(e, "cx"), Number(e, "cy"), Number(e, "r"), SKPathDirection.Clockwise);
                break;
            case "ellipse":
                float cx = Number(e, "cx"), cy = Number(e, "cy"), rx = Number(e, "rx"), ry = Number(e, "ry");
                b.AddOval(new SKRect(cx - rx, cy - ry, cx + rx, cy + ry), SKPathDirection.Clockwise);
                break;
            case "rect":
                float x = Number(e, "x"), y = Number(e, "y"), r = Number(e, "rx");
                // A missing ry takes the value of rx, so rx="4" alone gives corners of 4 by 4.
                b.AddRoundRect(new SKRect(x, y, x + Number(e, "width"), y + Number(e, "height")), r, Number(e, "ry", r), SKPathDirection.Clockwise);
                break;
            case "polygon" or "polyline":
                var n = Numbers(e.Attribute("points")?.Value ?? "");
                // Five numbers make two points; the odd one is dropped.
                var points = new SKPoint[n.Length / 2];
                for (var i = 0; i < points.Length; i++) points[i] = new(n[2 * i], n[2 * i + 1]);
                b.AddPoly(points, e.Name.LocalName == "polygon");
                break;
            default:
                throw new FormatException($"<{e.Name.LocalName}> is not supported; convert it to a path");
        }
        return b.Detach();
    }

    /// <summary>
    /// Each function is applied to a point before those on its left: "translate(10 0) scale(2)"
    /// takes x = 3 to 6, then to 16.
    /// </summary>
    static SKMatrix Transform(XElement e, SKMatrix outer)
    {
        if (e.Attribute("transform")?.Value is not { } text) return outer;
        foreach (Match m in TransformPattern().Matches(text))
        {
            var v = Numbers(m.Groups[2].Value);
            // SVG lists the six matrix values column by column, while SKMatrix takes them by rows,
            // hence the order 0, 2, 4, 1, 3, 5.
            outer = outer.PreConcat(m.Groups[1].Value switch
            {
                "translate" => SKMatrix.CreateTranslation(v[0], v.Length > 1 ? v[1] : 0),
                "scale" => SKMatrix.CreateScale(v[0], v.Length > 1 ? v[1] : v[0]),
                "rotate" when v.Length == 3 => SKMatrix.CreateRotationDegrees(v[0], v[1], v[2]),
                "rotate" => SKMatrix.CreateRotationDegrees(v[0]),
                "matrix" => new SKMatrix(v[0], v[2], v[4], v[1], v[3], v[5], 0, 0, 1),
                var other => throw new FormatException($"transform {other} is not supported"),
            });
        }
        return outer;
    }

    /// <summary>
    /// Style is searched first because in SVG it outranks the attribute of the same name.
    /// </summary>
    public static string? Attribute(XElement e, string name)
    {
        if (e.Attribute("style")?.Value is { } style)
            foreach (var rule in style.Split(';'))
            {
                var colon = rule.IndexOf(':');
                if (colon > 0 && rule[..colon].Trim() == name) return rule[(colon + 1)..].Trim();
            }
        return e.Attribute(name)?.Value;
    }

    /// <summary>
    /// Parsing ignores the machine's culture, so the dot is the decimal sign everywhere. "12px"
    /// gives 12; other units, such as "50%", throw.
    /// </summary>
    public static float Number(XElement e, string name, float fallback = 0) =>
        Attribute(e, name) is { } text ? float.Parse(text.Replace("px", ""), CultureInfo.InvariantCulture) : fallback;

    static float[] Numbers(string text) => [.. NumberPattern().Matches(text).Select(m => float.Parse(m.Value, CultureInfo.InvariantCulture))];

    [GeneratedRegex(@"(\w+)\s*\(([^)]*)\)")] private static partial Regex TransformPattern();
    /// <summary>
    /// Numbers need no separator: "10-5" gives 10 and -5, ".5.5" gives .5 twice, and "1e-3" stays
    /// one number.
    /// </summary>
    [GeneratedRegex(@"[-+]?(\d+\.?\d*|\.\d+)([eE][-+]?\d+)?")] private static partial Regex NumberPattern();
}
