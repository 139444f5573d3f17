using System.Text.RegularExpressions;
using SkiaSharp;

namespace Vandrel.Engine;

/// <summary>All text goes through here: system fonts for what the own ones lack, outline, best fit, steady numbers.</summary>
public static partial class Text
{
    /// <summary>The player's: "ja", "zh" and "ko" draw some letters differently, and end their lines elsewhere.</summary>
    public static string Language { get; set; } = "en";

    /// <summary>Size and strength of the letters behind an amount. As large as its digits, they would be read as some: 8.59OO isn't 8.5900.</summary>
    internal const float SUFFIX = 0.8f, SUFFIX_ALPHA = 0.9f;

    /// <summary>The letters behind an amount, wherever it stands: 1.25K, +8,59OO%, 1.00E153 or 310O4. The id 9F3A21B4 isn't one.</summary>
    [GeneratedRegex(@"(?<=(?<![A-Z\d.,])[\d.,]*\d)(?:[KMBT]|([A-Z])\1{1,2}|[A-Z][45]|E\d+)(?![A-Za-z\d])", RegexOptions.CultureInvariant)]
    internal static partial Regex Suffix();

    static TextLine Ready(string s, in TextStyle t) => Graphics.current.fonts.Line(s, t.Weight, t.TrackEm);

    public static float Width(string s, TextStyle t) => Ready(s, t).width * t.Size / TextLine.EM;

    /// <summary>Draws one line on a baseline and returns its width.</summary>
    public static float Line(this SKCanvas c, string s, float x, float baseline, TextStyle t, Align align = Align.Left, float alpha = 1)
    {
        if (s.Length == 0) return 0;
        var w = Width(s, t);
        x -= align switch { Align.Left => 0, Align.Right => w, _ => w / 2 };
        // Outlined text is the most expensive thing on a screen: each line is kept as an image.
        if (t.Outline != null)
            Sprite.Draw(c, (s, t, Language), Area(x, baseline, w, t), t.Size * 0.3f,
                static (k, b, o) => Paint(k, o.s, b, o.t, outlines: true, letters: true), alpha);
        else
        {
            if (alpha < 1) t = t with { Colour = t.Colour.Fade(alpha), Bottom = t.Bottom?.Fade(alpha) };
            Paint(c, s, Area(x, baseline, w, t), t, outlines: false, letters: true);
        }
        return w;
    }

    static SKRect Area(float x, float baseline, float w, in TextStyle t) => Paints.Box(x, baseline - t.Size, w, t.Size * 1.3f);

    static void Paint(SKCanvas c, string s, SKRect area, TextStyle t, bool outlines, bool letters)
    {
        const float EM = TextLine.EM;
        var line = Ready(s, t);
        var puff = t.PuffEm * EM;
        c.Save();
        c.Translate(area.Left, area.Top + t.Size);
        c.Scale(t.Size / EM);
        if (outlines && t.Outline is { } outline)
        {
            var pen = Paints.Pen(outline, t.OutlineEm * EM * 2 + puff);
            pen.Style = SKPaintStyle.StrokeAndFill;
            if (t.DropEm > 0) line.Draw(c, t.DropEm * EM, pen);
            line.Draw(c, 0, pen);
        }
        if (letters)
        {
            // A gradient runs from the upper edge of the capitals to the baseline.
            var fill = t.Bottom is { } bottom ? Paints.Fill(new SKRect(0, -0.62f * EM, 0, -0.02f * EM), t.Colour, bottom) : Paints.Fill(t.Colour);
            if (puff > 0) (fill.Style, fill.StrokeWidth, fill.StrokeJoin) = (SKPaintStyle.StrokeAndFill, puff, SKStrokeJoin.Round);
            line.Draw(c, 0, fill, SUFFIX_ALPHA);
        }
        c.Restore();
    }

    /// <summary>
    /// One line fitted into a box: the size goes down to 55 % but never below 20; only then an ellipsis cuts the text.
    /// Vertical centring uses the capital height, so labels with and without descenders line up.
    /// </summary>
    public static float Fit(this SKCanvas c, string s, SKRect box, TextStyle t, Align align = Align.Centre, float alpha = 1)
    {
        var w = Width(s, t);
        if (w > box.Width)
        {
            t = t.At(Math.Max(t.Size * box.Width / w, Math.Min(t.Size, Math.Max(20, t.Size * 0.55f))));
            Graphics.current.onSqueezed?.Invoke(s, t.Size, Width(s, t) > box.Width + 1);
            while (s.Length > 2 && Width(s, t) > box.Width + 1) s = s.TrimEnd('…')[..^1].TrimEnd() + "…";
        }
        var x = align switch { Align.Left => box.Left, Align.Right => box.Right, _ => box.MidX };
        return c.Line(s, x, box.MidY + t.Size * 0.355f, t, align, alpha);
    }

    // ---------------------------------------------------------------- numbers that change

    // Letters of numbers, each as a text: a counter that runs makes no garbage.
    static readonly string[] Letters = [.. Enumerable.Range(0, 128).Select(i => ((char)i).ToString())];

    static string Letter(char ch) => ch < Letters.Length ? Letters[ch] : ch.ToString();

    static float Cell(char ch, in TextStyle t) => Width(char.IsAsciiDigit(ch) ? "0" : Letter(ch), t);

    /// <summary>
    /// The places of letters behind amounts, one bit each. What changes in every frame holds nothing but amounts, and may make no garbage, as a regular
    /// expression does.
    /// </summary>
    static ulong FindSuffixes(ReadOnlySpan<char> s)
    {
        ulong places = 0;
        for (var i = 1; i < s.Length; i++)
        {
            bool begins = char.IsAsciiLetterUpper(s[i]) && char.IsAsciiDigit(s[i - 1]),
                goesOn = (places >> (i - 1) & 1) == 1 && char.IsAsciiLetterOrDigit(s[i]);
            if (begins || goesOn) places |= 1ul << i;
        }
        return places;
    }

    public static float SteadyWidth(ReadOnlySpan<char> s, TextStyle t)
    {
        var (w, small, suffixes) = (0f, t.At(t.Size * SUFFIX), FindSuffixes(s));
        for (var i = 0; i < s.Length; i++) w += Cell(s[i], (suffixes >> i & 1) == 1 ? small : t);
        return w;
    }

    /// <summary>
    /// Numbers that change: every digit has the same cell, so that nothing trembles. They are put together from pictures of single letters
    /// and never need a new one.
    /// </summary>
    /// <param name="x">The edge or the middle, as <paramref name="align"/> says.</param>
    public static void Steady(this SKCanvas c, ReadOnlySpan<char> s, float x, float baseline, TextStyle t, Align align = Align.Right, float alpha = 1)
    {
        float w = SteadyWidth(s, t), left = x - align switch { Align.Left => 0, Align.Right => w, _ => w / 2 };
        var (small, suffixes) = (t.At(t.Size * SUFFIX), FindSuffixes(s));
        // All outlines first: none may cover the letter before it.
        if (t.Outline != null) Pass(c, s, true);
        Pass(c, s, false);

        void Pass(SKCanvas c, ReadOnlySpan<char> s, bool outlines)
        {
            var at = left;
            for (var i = 0; i < s.Length; i++)
            {
                var isSuffix = (suffixes >> i & 1) == 1;
                var style = isSuffix ? small : t;
                var letter = Letter(s[i]);
                float cell = Cell(s[i], style), own = Width(letter, style);
                if (s[i] != ' ')
                    Sprite.Draw(c, (letter, style, outlines), Area(at + (cell - own) / 2, baseline, own, style), style.Size * 0.3f,
                        static (k, b, o) => Paint(k, o.letter, b, o.style, o.outlines, !o.outlines), isSuffix && !outlines ? alpha * SUFFIX_ALPHA : alpha);
                at += cell;
            }
        }
    }
}
