using System.Text.RegularExpressions;
using System.Xml.Linq;
using SkiaSharp;

namespace Vandrel.Engine.Characters;

public enum ShapeKind
{
    /// <summary>A body with volume: the painter adds light, shade and both outlines.</summary>
    Form,
    /// <summary>Like Form, but with a flat colour: eyes, teeth, thin things.</summary>
    Flat,
    /// <summary>A stroke without fill.</summary>
    Line,
    /// <summary>A fill without outline: details, hand-drawn shade and light.</summary>
    Fill,
    /// <summary>A soft spot that fades towards its edge.</summary>
    Glow,
}

public sealed class Shape
{
    public required SKPath Path { get; init; }
    public required ShapeKind Kind { get; init; }
    /// <summary>A palette name or a colour in the form #RRGGBB.</summary>
    public required string Color { get; init; }
    public float Width { get; init; }
    public float Opacity { get; init; } = 1;
    /// <summary>Depth of the automatic shade in units; negative means: derive it from the size.</summary>
    public float Volume { get; init; } = -1;
    /// <summary>Details clipped to this shape and lit together with it.</summary>
    public List<Shape> Inside { get; } = [];
}

/// <summary>One top-level group of the SVG: what one slot shows in one state ("eyes" or "eyes.closed").</summary>
public sealed class Part
{
    public required string Slot { get; init; }
    public required string Variant { get; init; }
    public string? Bone { get; init; }
    public List<Shape> Shapes { get; } = [];
    readonly bool _wantsOutline;

    public Part(bool wantsOutline) => _wantsOutline = wantsOutline;

    /// <summary>Whether the part adds to the figure's silhouette line. Mere fills and ink lines do not.</summary>
    public bool Outlined => _wantsOutline && Shapes.Exists(s => s.Kind is ShapeKind.Form or ShapeKind.Flat || s is { Kind: ShapeKind.Line, Color: not "ink" });
}

/// <summary>Reads the subset of SVG that GUIDE.md describes and refuses everything else by name.</summary>
public sealed partial class SvgDrawing
{
    public List<Part> Parts { get; } = [];
    public Dictionary<string, SKColor> Palette { get; } = [];

    public static SvgDrawing Load(string file)
    {
        try
        {
            return new SvgDrawing(XDocument.Load(file).Root!);
        }
        catch (Exception e) when (e is not IOException)
        {
            throw new FormatException($"{file}: {e.Message}", e);
        }
    }

    private SvgDrawing(XElement root)
    {
        foreach (var style in root.Descendants().Where(e => e.Name.LocalName == "style"))
            foreach (Match m in PaletteRule().Matches(style.Value))
                Palette[m.Groups[1].Value] = SKColor.Parse(m.Groups[2].Value);

        foreach (var group in root.Elements().Where(e => e.Name.LocalName == "g" && e.Attribute("id") != null))
        {
            var id = group.Attribute("id")!.Value;
            if (id.StartsWith('_')) continue;   // guides and notes
            var dot = id.IndexOf('.');
            var part = new Part(group.Attribute("data-outline")?.Value != "none")
            {
                Slot = dot < 0 ? id : id[..dot],
                Variant = dot < 0 ? "" : id[(dot + 1)..],
                Bone = group.Attribute("data-bone")?.Value,
            };
            Read(group, SvgShapes.Transform(group, SKMatrix.Identity), 1, part.Shapes);
            Parts.Add(part);
        }
    }

    void Read(XElement group, SKMatrix matrix, float opacity, List<Shape> into)
    {
        foreach (var e in group.Elements())
        {
            var name = e.Name.LocalName;
            if (name is "title" or "desc" || e.Name.NamespaceName.Contains("inkscape") || e.Name.NamespaceName.Contains("sodipodi")) continue;
            var m = SvgShapes.Transform(e, matrix);
            var alpha = opacity * SvgShapes.Number(e, "opacity", 1);
            if (name == "g") { Read(e, m, alpha, into); continue; }

            var path = SvgShapes.Path(e);
            if (!m.IsIdentity) { var moved = new SKPath(); path.Transform(m, moved); path = moved; }
            var classes = (e.Attribute("class")?.Value ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries);
            var shape = Style(e, classes, path, alpha);
            if (classes.Contains("in") && into.Count > 0) into[^1].Inside.Add(shape);
            else into.Add(shape);
        }
    }

    Shape Style(XElement e, string[] classes, SKPath path, float opacity)
    {
        var kind = ShapeKind.Fill;
        string? color = null;
        var width = 0f;
        foreach (var c in classes)
            switch (c)
            {
                case "in": break;
                case "f": kind = ShapeKind.Form; break;
                case "flat": kind = ShapeKind.Flat; break;
                case "glow": kind = ShapeKind.Glow; break;
                case "line": kind = ShapeKind.Line; color ??= "ink"; width = 3; break;
                case "shade": color = "ink"; opacity *= 0.22f; break;
                case "light": color = "#FFF8E0"; opacity *= 0.5f; break;
                default:
                    if (c.EndsWith("-line")) { kind = ShapeKind.Line; color = c[..^5]; width = 6; }
                    else color = c;
                    break;
            }
        color ??= SvgShapes.Attribute(e, "fill") is { } fill and not "none" ? fill : null;
        if (color == null && SvgShapes.Attribute(e, "stroke") is { } stroke and not "none") { kind = ShapeKind.Line; color = stroke; width = 3; }
        color ??= "ink";
        if (!color.StartsWith('#') && color != "ink" && !Palette.ContainsKey(color))
            throw new FormatException($"colour class '{color}' is not in the <style> block");
        return new Shape
        {
            Path = path, Kind = kind, Color = color, Opacity = opacity,
            Width = SvgShapes.Number(e, "stroke-width", width), Volume = SvgShapes.Number(e, "data-volume", -1),
        };
    }

    [GeneratedRegex(@"\.([\w]+)\s*\{\s*fill\s*:\s*(#[0-9A-Fa-f]{6})")] private static partial Regex PaletteRule();
}
