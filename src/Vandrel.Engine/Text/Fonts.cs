using System.Collections.Concurrent;
using System.Text;
using SkiaSharp;

namespace Vandrel.Engine;

/// <summary>The game's own fonts, those of the system for letters that they lack, and lines of text that are ready to draw.</summary>
sealed class Fonts
{
    /// <summary>Languages with fonts of their own, which hold the letters of the game's texts.</summary>
    static readonly string[] ownScripts = ["ja", "zh", "ko"];

    readonly ConcurrentDictionary<int, SKTypeface> faces = new();
    readonly ConcurrentDictionary<string, SKTypeface> scripts = new();
    readonly ConcurrentDictionary<(int letter, int weight, string language), SKTypeface> others = new();
    readonly Cache<(string text, int weight, float track, string language), TextLine> lines = new(Graphics.KEEP_SHORT);

    /// <param name="track">Space between letters in ems.</param>
    public TextLine Line(string text, int weight, float track)
    {
        var key = (text, weight, track, Text.Language);
        return lines.TryGet(key, out var line) ? line : Make(key);
    }

    // Apart from the question, which is asked in every frame and must not make a closure.
    TextLine Make((string text, int weight, float track, string) key) => lines.Add(key, () => new TextLine(this, key.text, key.weight, key.track));

    public SKTypeface Face(int weight) => faces.TryGetValue(weight, out var face) ? face : faces.GetOrAdd(weight, static weight =>
    {
        var name = weight switch { >= 900 => "Black", >= 800 => "ExtraBold", >= 700 => "Bold", >= 600 => "SemiBold", >= 500 => "Medium", _ => "Regular" };
        return Load($"Roboto-{name}.ttf");
    });

    static SKTypeface Load(string name)
    {
        var file = Path.Combine(AppContext.BaseDirectory, "Fonts", name);
        if (SKTypeface.FromFile(file) is { } face) return face;
        Log.Once($"Font {file} is missing or broken.");
        return SKTypeface.Default;
    }

    /// <summary>The player's own language first: the same letter has another shape in Japanese than in Chinese.</summary>
    public SKTypeface? FindOwn(int letter, int weight, string language)
    {
        foreach (var script in ownScripts.OrderBy(script => script != language))
        {
            var face = scripts.GetOrAdd($"{script}-{(weight >= 500 ? "Bold" : "Regular")}.otf", Load);
            if (HasLetter(face, letter)) return face;
        }
        return null;
    }

    public static bool HasLetter(SKTypeface face, int letter)
    {
        using var font = new SKFont(face);
        return font.ContainsGlyph(letter);
    }

    public SKTypeface Face(Rune letter, int weight)
    {
        var own = Face(weight);
        return letter.IsAscii ? own : others.GetOrAdd((letter.Value, weight, Text.Language), (key, own) =>
        {
            // Chinese quotation marks are as wide as its letters.
            var isWide = key is { language: "zh", letter: '“' or '”' };
            if (!isWide && HasLetter(own, key.letter)) return own;
            if (FindOwn(key.letter, key.weight, key.language) is { } drawn) return drawn;
            var style = new SKFontStyle(Math.Min(key.weight, 700), 5, SKFontStyleSlant.Upright);
            if (SKFontManager.Default.MatchCharacter(null, style, [key.language], key.letter) is { } other) return other;
            // One line for each block of letters, not for each letter.
            Log.Once($"No font on this machine shows U+{key.letter >> 8:X2}00 and what follows.");
            return own;
        }, own);
    }

    public void Tidy() => lines.Sweep();

    public void Clear() => lines.Clear();
}

/// <summary>One line of text at <see cref="EM"/> units per em; any size is drawn by scaling.</summary>
sealed class TextLine : IDisposable
{
    public const float EM = 100;

    readonly List<(SKTextBlob? blob, float x, bool isSuffix)> runs = [];

    public float width { get; }

    public TextLine(Fonts fonts, string text, int weight, float track)
    {
        var x = 0f;
        var at = 0;
        foreach (var suffix in Text.Suffix().EnumerateMatches(text))
        {
            Add(text.AsSpan(at..suffix.Index), isSuffix: false);
            Add(text.AsSpan(suffix.Index, suffix.Length), isSuffix: true);
            at = suffix.Index + suffix.Length;
        }
        Add(text.AsSpan(at), isSuffix: false);
        width = x;

        void Add(ReadOnlySpan<char> part, bool isSuffix)
        {
            SKTypeface? face = null;
            var run = new StringBuilder();
            foreach (var letter in part.EnumerateRunes())
            {
                var next = fonts.Face(letter, weight);
                if (next != face) End(run, face, isSuffix);
                face = next;
                run.Append(letter);
            }
            End(run, face, isSuffix);
        }

        void End(StringBuilder run, SKTypeface? face, bool isSuffix)
        {
            if (run.Length == 0) return;
            using var font = new SKFont(face, isSuffix ? EM * Text.SUFFIX : EM)
            {
                Edging = SKFontEdging.Antialias, Subpixel = true, Hinting = SKFontHinting.None,
            };
            var letters = run.ToString();
            var places = font.GetGlyphWidths(letters);
            float end = 0;
            for (var i = 0; i < places.Length; i++) (places[i], end) = (end, end + places[i] + track * EM);
            runs.Add((SKTextBlob.CreateHorizontal(letters, font, places, 0), x, isSuffix));
            x += end;
            run.Clear();
        }
    }

    /// <param name="suffix">Strength of the letters behind amounts.</param>
    public void Draw(SKCanvas c, float y, SKPaint paint, float suffix = 1)
    {
        var colour = paint.Color;
        foreach (var (blob, x, isSuffix) in runs)
        {
            paint.Color = isSuffix ? colour.Fade(suffix) : colour;
            if (blob != null) c.DrawText(blob, x, y, paint);   // spaces alone have none
        }
    }

    public void Dispose()
    {
        foreach (var (blob, _, _) in runs) blob?.Dispose();
    }
}
