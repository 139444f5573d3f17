using System.Text.RegularExpressions;
using System.Xml.Linq;
using SkiaSharp;

namespace Vandrel.Engine;

/// <summary>One top-level group of a figure's drawing: what one slot shows in one state, "eyes" or "eyes.closed".</summary>
sealed partial class Part
{
    public enum Kind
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

    /// <param name="colour">A palette name or a colour in the form #RRGGBB.</param>
    /// <param name="volume">Depth of the automatic shade in units; negative means: derive it from the size.</param>
    public sealed record Shape(SKPath path, Kind kind, string colour, float width, float opacity, float volume)
    {
        /// <summary>Details clipped to this shape and lit together with it.</summary>
        public readonly List<Shape> inside = [];
    }

    public readonly string slot, variant;
    public readonly string? bone;
    public readonly List<Shape> shapes = [];

    /// <summary>Whether the part adds to the figure's silhouette line. Mere fills and ink lines do not.</summary>
    public readonly bool outlined;

    /// <summary>Comes from the wardrobe: only skins show it, never a movement.</summary>
    public bool worn { get; private init; }

    Part(XElement group, Dictionary<string, SKColor> palette)
    {
        var id = group.Attribute("id")!.Value;
        var dot = id.IndexOf('.');
        (slot, variant) = dot < 0 ? (id, "") : (id[..dot], id[(dot + 1)..]);
        bone = group.Attribute("data-bone")?.Value;
        foreach (var s in Svg.Shapes(group))
        {
            var shape = Read(s, palette);
            if (s.Is("in") && shapes.Count > 0) shapes[^1].inside.Add(shape);
            else shapes.Add(shape);
        }
        outlined = group.Attribute("data-outline")?.Value != "none"
            && shapes.Exists(s => s.kind is Kind.Form or Kind.Flat || s is { kind: Kind.Line, colour: not "ink" });
    }

    /// <summary>Reads a figure: its colours from the style rules, a part from every group with an id. Ids with a leading "_" are notes.</summary>
    public static List<Part> Load(XElement root, out Dictionary<string, SKColor> palette)
    {
        palette = [];
        ReadPalette(root, palette);
        var parts = new List<Part>();
        var wardrobes = new Dictionary<string, XElement>();
        foreach (var e in root.Elements().Where(e => e.Attribute("id")?.Value.StartsWith('_') == false))
            if (e.Name.LocalName == "g") parts.Add(new Part(e, palette));
            else if (e.Name.LocalName == "use") parts.AddRange(Wear(e, wardrobes, palette));
        return parts;
    }

    static void ReadPalette(XElement root, Dictionary<string, SKColor> palette)
    {
        foreach (var style in root.Descendants().Where(e => e.Name.LocalName == "style"))
            foreach (Match m in PaletteRule().Matches(style.Value)) palette.TryAdd(m.Groups[1].Value, SKColor.Parse(m.Groups[2].Value));
    }

    /// <summary>
    /// All pieces of one kind from a drawing that figures share, each a variant of the slot: href="../wardrobe.svg#hat" brings "hat.crown" and the others.
    /// </summary>
    static IEnumerable<Part> Wear(XElement use, Dictionary<string, XElement> wardrobes, Dictionary<string, SKColor> palette)
    {
        if (use.Attribute("href")?.Value.Split('#') is not [var file, var kind]) throw new FormatException("<use> needs an href like \"../wardrobe.svg#hat\"");
        if (!wardrobes.TryGetValue(file, out var wardrobe))
        {
            wardrobes[file] = wardrobe = Svg.Load(new Uri(new Uri(use.BaseUri), file).LocalPath);
            ReadPalette(wardrobe, palette);
        }
        foreach (var piece in wardrobe.Elements().Where(e => e.Attribute("id")?.Value.StartsWith(kind + ".") == true))
        {
            // In a group of its own, so that it keeps its shape and takes the figure's place.
            var hung = new XElement(piece.Name, use.Attributes().Where(a => a.Name != "href"), piece.Attribute("data-outline"), new XElement(piece));
            hung.SetAttributeValue("id", use.Attribute("id")!.Value + piece.Attribute("id")!.Value[kind.Length..]);
            yield return new Part(hung, palette) { worn = true };
        }
    }

    static Shape Read(SvgShape s, Dictionary<string, SKColor> palette)
    {
        var kind = Kind.Fill;
        string? colour = null;
        float width = 0, opacity = s.opacity;
        foreach (var c in s.classes)
            switch (c)
            {
                case "in": break;
                case "f": kind = Kind.Form; break;
                case "flat": kind = Kind.Flat; break;
                case "glow": kind = Kind.Glow; break;
                case "line": (kind, colour, width) = (Kind.Line, colour ?? "ink", 3); break;
                case "shade": (colour, opacity) = ("ink", opacity * 0.22f); break;
                case "light": (colour, opacity) = ("#FFF8E0", opacity * 0.5f); break;
                default:
                    if (c.EndsWith("-line")) (kind, colour, width) = (Kind.Line, c[..^5], 6);
                    else colour = c;
                    break;
            }
        colour ??= s.Attribute("fill") is { } fill and not "none" ? fill : null;
        if (colour == null && s.Attribute("stroke") is { } stroke and not "none") (kind, colour, width) = (Kind.Line, stroke, 3);
        colour ??= "ink";
        if (!colour.StartsWith('#') && colour != "ink" && !palette.ContainsKey(colour))
            throw new FormatException($"colour class '{colour}' is not in the <style> block");
        s.path.Transform(s.place);
        return new(s.path, kind, colour, s.Number("stroke-width", width), opacity, s.Number("data-volume", -1));
    }

    [GeneratedRegex(@"\.([\w]+)\s*\{\s*fill\s*:\s*(#[0-9A-Fa-f]{6})")] private static partial Regex PaletteRule();
}
