using System.Collections.Concurrent;
using System.Text;
using SkiaSharp;

namespace Vandrel.Engine;

public enum Align { Left, Centre, Right }

/// <summary>A row of the type scale. Em values are parts of the font size, so a shrunk text keeps its proportions.</summary>
public sealed record TextStyle(float Size, int Weight, SKColor Colour)
{
    public SKColor? Bottom { get; init; }           // second colour of a vertical gradient
    public SKColor? Outline { get; init; }
    public float OutlineEm { get; init; } = .15f;    // visible width outside the letter
    public float DropEm { get; init; } = .07f;       // outline repeated below: gives the letters weight
    public float PuffEm { get; init; }               // swells and rounds the letters of titles
    public float TrackEm => Outline == null ? 0 : .012f + PuffEm * .45f; // outlined letters need air between them
    public TextStyle With(SKColor c) => this with { Colour = c, Bottom = null };
    public TextStyle At(float size) => this with { Size = size };
}

/// <summary>The type scale. Sizes are reference pixels; nothing is ever smaller than 22.</summary>
public static class Styles
{
    static readonly SKColor Warm = Col.Hex("#FFF1C9");
    // On dark or busy ground: white with plum outline.
    public static readonly TextStyle Display = new(84, 900, Col.White) { Bottom = Col.Hex("#FFD45C"), Outline = Col.Ink, PuffEm = .05f, OutlineEm = .13f, DropEm = .08f };
    public static readonly TextStyle Title = new(52, 900, Col.White) { Bottom = Warm, Outline = Col.Ink, PuffEm = .04f, OutlineEm = .13f };
    public static readonly TextStyle Heading = new(38, 900, Col.White) { Bottom = Warm, Outline = Col.Ink, PuffEm = .03f, OutlineEm = .13f };
    public static readonly TextStyle Button = new(34, 900, Col.White) { Outline = Col.Ink, PuffEm = .025f, OutlineEm = .12f };
    public static readonly TextStyle Number = new(32, 900, Col.White) { Outline = Col.Ink, PuffEm = .02f, OutlineEm = .13f };
    public static readonly TextStyle Label = new(26, 800, Col.White) { Outline = Col.Ink, PuffEm = .015f, OutlineEm = .13f, DropEm = .05f };
    public static readonly TextStyle Tiny = new(22, 800, Col.White) { Outline = Col.Ink, OutlineEm = .14f, DropEm = .04f };
    // On calm panels: no outline.
    public static readonly TextStyle PanelBody = new(28, 600, Col.Hex("#E9E3FF"));
    public static readonly TextStyle PanelNote = new(24, 600, Col.Muted);
    // On cream cards: plum, no outline.
    public static readonly TextStyle CardName = new(34, 900, Col.Ink);
    public static readonly TextStyle CardBody = new(28, 600, Col.Ink);
    public static readonly TextStyle CardNumber = new(28, 800, Col.Ink);
    public static readonly TextStyle CardNote = new(24, 700, Col.PaperText);
}

/// <summary>All text goes through here: font fallback, outline, best fit, steady numbers and rich text.</summary>
public static class Text
{
    /// <summary>BCP 47 tag of the player's language: picks the right Han shapes for zh, ja and ko.</summary>
    public static string Language = "en";

    static readonly ConcurrentDictionary<int, SKTypeface> Faces = [];
    static readonly ConcurrentDictionary<(int, int, string), SKTypeface> Fallbacks = [];
    static readonly string Fonts = Path.Combine(AppContext.BaseDirectory, "Fonts");

    static SKTypeface Face(int weight)
    {
        if (Faces.TryGetValue(weight, out var f)) return f;
        string name = weight switch { >= 900 => "Black", >= 800 => "ExtraBold", >= 700 => "Bold", >= 600 => "SemiBold", >= 500 => "Medium", _ => "Regular" };
        return Faces[weight] = SKTypeface.FromFile(Path.Combine(Fonts, $"Roboto-{name}.ttf"));
    }

    static SKTypeface FaceFor(Rune r, int weight)
    {
        var main = Face(weight);
        return r.IsAscii ? main : Fallbacks.GetOrAdd((r.Value, weight, Language), static (key, main) =>
        {
            using var font = new SKFont(main);
            if (font.ContainsGlyph(key.Item1)) return main;
            var style = new SKFontStyle(Math.Min(key.Item2, 700), 5, SKFontStyleSlant.Upright);
            return SKFontManager.Default.MatchCharacter(null, style, [key.Item3], key.Item1) ?? Missing(key.Item1, main);
        }, main);
    }

    static SKTypeface Missing(int letter, SKTypeface main)
    {
        // One line for each block of letters, not for each letter.
        Log.Once($"No font on this machine shows U+{letter >> 8:X2}00 and what follows.");
        return main;
    }

    readonly record struct Run(SKTextBlob? Blob, float Width);

    static List<Run> Runs(string s, int weight, float size, float track)
    {
        var runs = new List<Run>();
        var part = new StringBuilder();
        SKTypeface? current = null;
        void Flush()
        {
            if (part.Length == 0) return;
            using var font = new SKFont(current, size) { Edging = SKFontEdging.Antialias, Subpixel = true, Hinting = SKFontHinting.None };
            string text = part.ToString();
            var widths = font.GetGlyphWidths(text);
            var at = new SKPoint[widths.Length];
            float x = 0;
            for (int i = 0; i < widths.Length; i++) { at[i] = new SKPoint(x, 0); x += widths[i] + track; }
            runs.Add(new Run(SKTextBlob.CreatePositioned(text, font, at), x));
            part.Clear();
        }
        foreach (var r in s.EnumerateRunes())
        {
            var f = FaceFor(r, weight);
            if (f != current) { Flush(); current = f; }
            part.Append(r.ToString());
        }
        Flush();
        return runs;
    }

    static readonly ConcurrentDictionary<(string, int, float, string), float> Widths = [];

    /// <summary>Width in ems is remembered per text; sizes only scale it.</summary>
    public static float Width(string s, TextStyle t)
    {
        var key = (s, t.Weight, t.TrackEm, Language);
        if (!Widths.TryGetValue(key, out var em))
        {
            if (Widths.Count > 20000) Widths.Clear();
            var runs = Runs(s, t.Weight, 100, t.TrackEm * 100);
            Widths[key] = em = runs.Sum(r => r.Width) / 100;
            foreach (var r in runs) r.Blob?.Dispose();
        }
        return em * t.Size;
    }

    /// <summary>Draws one line on a baseline and returns its width.</summary>
    public static float Line(this SKCanvas c, string s, float x, float baseline, TextStyle t, Align align = Align.Left, float alpha = 1)
    {
        if (t.Outline == null || s.Length == 0) return Raw(c, s, x, baseline, t, align, alpha);
        // Outlined text is the most expensive thing on a screen: keep each line as an image.
        float w = Width(s, t);
        if (align == Align.Centre) x -= w / 2; else if (align == Align.Right) x -= w;
        Sprite.Draw(c, (s, t, Language), Draw.Box(x, baseline - t.Size, w, t.Size * 1.3f), t.Size * .3f,
            (k, b) => Raw(k, s, b.Left, b.Top + t.Size, t, Align.Left, 1), alpha);
        return w;
    }

    static float Raw(SKCanvas c, string s, float x, float baseline, TextStyle t, Align align, float alpha)
    {
        var runs = Runs(s, t.Weight, t.Size, t.TrackEm * t.Size);
        float w = runs.Sum(r => r.Width);
        if (align == Align.Centre) x -= w / 2; else if (align == Align.Right) x -= w;
        void Pass(SKPaint p, float dy) { float at = x; foreach (var r in runs) { if (r.Blob != null) c.DrawText(r.Blob, at, baseline + dy, p); at += r.Width; } }
        float puff = t.PuffEm * t.Size;
        if (t.Outline is { } o)
        {
            using var pen = Draw.Pen(o.Fade(alpha), t.OutlineEm * t.Size * 2 + puff);
            pen.Style = SKPaintStyle.StrokeAndFill;
            if (t.DropEm > 0) Pass(pen, t.DropEm * t.Size);
            Pass(pen, 0);
        }
        using var fill = Draw.Fill(t.Colour.Fade(alpha));
        if (t.Bottom is { } b)
            fill.Shader = SKShader.CreateLinearGradient(new SKPoint(0, baseline - t.Size * .62f), new SKPoint(0, baseline - t.Size * .02f), [t.Colour.Fade(alpha), b.Fade(alpha)], SKShaderTileMode.Clamp);
        if (puff > 0) { fill.Style = SKPaintStyle.StrokeAndFill; fill.StrokeWidth = puff; fill.StrokeJoin = SKStrokeJoin.Round; }
        Pass(fill, 0);
        foreach (var r in runs) r.Blob?.Dispose();
        return w;
    }

    /// <summary>
    /// One line fitted into a box: the size goes down to 55 % but never below 20; only then an ellipsis cuts the text.
    /// Vertical centring uses the capital height, so labels with and without descenders line up.
    /// </summary>
    public static float Fit(this SKCanvas c, string s, SKRect box, TextStyle t, Align align = Align.Centre, float alpha = 1)
    {
        float w = Width(s, t);
        if (w > box.Width)
        {
            t = t.At(Math.Max(t.Size * box.Width / w, Math.Min(t.Size, Math.Max(20, t.Size * .55f))));
            while (s.Length > 2 && Width(s, t) > box.Width + 1) s = s.TrimEnd('…')[..^1].TrimEnd() + "…";
        }
        float x = align switch { Align.Left => box.Left, Align.Right => box.Right, _ => box.MidX };
        return c.Line(s, x, box.MidY + t.Size * .355f, t, align, alpha);
    }

    /// <summary>Numbers that change: every digit has the same cell, the right edge never moves.</summary>
    public static void Steady(this SKCanvas c, string s, float right, float baseline, TextStyle t)
    {
        float cell = Width("0", t), x = right;
        for (int i = s.Length - 1; i >= 0; i--)
        {
            string ch = s[i].ToString();
            float w = char.IsAsciiDigit(s[i]) ? cell : Width(ch, t);
            c.Line(ch, x - w / 2, baseline, t, Align.Centre);
            x -= w;
        }
    }

    /// <summary>Amounts have three significant digits and a suffix: 950, 1.25K, 48.3M, 127B, 3.10aa.</summary>
    public static string Amount(double v)
    {
        if (v < 1000) return Math.Floor(v).ToString("0");
        string[] suffix = ["", "K", "M", "B", "T"];
        int step = 0;
        while (v >= 999.5) { v /= 1000; step++; }
        string unit = step < suffix.Length ? suffix[step] : $"{(char)('a' + (step - 5) / 26)}{(char)('a' + (step - 5) % 26)}";
        return v.ToString(v < 9.995 ? "0.00" : v < 99.95 ? "0.0" : "0", System.Globalization.CultureInfo.InvariantCulture) + unit;
    }
}
