/*
 * Breaks marked text into lines for a given width and paints them. The constructor does all the
 * layout: Read turns the text into pieces of one style each, Add measures them and calls Break
 * when the line is full, and End closes what is left. The lines only point into the list of
 * pieces, so Paint can run again without a new layout. Fit builds layouts with smaller and smaller
 * letters until one fits, then perhaps narrower ones to even out the lines.
 */
using System.Globalization;
using System.Text;
using SkiaSharp;

namespace Vandrel.Engine;

/// <summary>
/// Text broken into lines. Understands coloured and sized parts, &lt;color=#RRGGBB&gt; and &lt;size=30&gt; with their ends, the short marks
/// {g:better} {r:worse} {b:condition} {y:reward}, and pictures {i:coin/gold}. Anything else in brackets is text.
/// </summary>
public sealed class RichText
{
    /// <summary>
    /// A run of letters in one style, a single space, or a picture, whose text is then its sprite
    /// name. Spaces stand alone so that Break can drop them at the end of a line.
    /// </summary>
    readonly record struct Piece(string text, TextStyle style, float width, bool picture);
    /// <param name="size">Of its largest letters.</param>
    readonly record struct Line(int first, int count, float width, float size);

    /// <summary>
    /// Multiples of the letter size: at size 20 a line is 26.4 high and a picture takes 25 of its
    /// width.
    /// </summary>
    const float LINE = 1.32f, PICTURE = 1.25f;

    /// <summary>Share of the width that the last line of a paragraph fills, if it can: a lone short word looks lost there.</summary>
    const float COMPANY = 0.3f;

    readonly List<Piece> pieces = [];
    readonly List<Line> lines = [];
    readonly float size, limit;
    float used;
    /// <summary>
    /// Indexes into pieces: where the open line starts, and the latest place where it may be
    /// broken. used is the width of the pieces from first on, spaces included.
    /// </summary>
    int first, word;
    /// <summary>
    /// isCarriedOver holds for the open paragraph once it has wrapped, and EndParagraph resets it.
    /// The other two stay set for the whole text and steer Fit.
    /// </summary>
    bool isTorn, isCarriedOver, hasLostWord;

    /// <summary>A text from outside: its brackets mean nothing.</summary>
    public static string Plain(string? text) => (text ?? "").Replace('<', '‹').Replace('{', '(');

    public float width { get; private set; }
    public float height { get; private set; }

    /// <param name="onPaper">Whether the ground is light; colours that would vanish on it are moved.</param>
    public RichText(string text, float limit, TextStyle style, bool onPaper)
    {
        (size, this.limit) = (style.Size, limit);
        Read(text, style, onPaper);
        End();
    }

    /// <summary>The largest size, from that of the style down to 55 %, at which the text fits into the box.</summary>
    /// <param name="even">Makes all lines about equally long.</param>
    public static RichText Fit(string text, float width, float height, TextStyle style, bool onPaper, bool even = false)
    {
        // Size 40 may go down to 22, but size 24 only to 18, and letters of 18 or less are not
        // shrunk at all.
        var least = Math.Max(Math.Min(18, style.Size), style.Size * 0.55f);
        var t = new RichText(text, width, style, onPaper);
        while ((t.height > height + 1 || t.width > width + 1) && style.Size > least)
        {
            style = style.At(Math.Max(least, style.Size - 1));
            t = new RichText(text, width, style, onPaper);
        }
        if (t.height > height + 1 || t.width > width + 1 || style.Size <= least)
            Graphics.current.onSqueezed?.Invoke(text, style.Size, t.height > height + 1 || t.width > width + 1);
        // Narrower lines push words down and so fill the last one. This stops before it would cost
        // another line or newly tear a phrase, or near half the width, and keeps the last good
        // layout.
        for (var narrow = width * 0.96f; (even || t.hasLostWord) && t.lines.Count > 1 && narrow > width * 0.5f; narrow *= 0.96f)
        {
            var next = new RichText(text, narrow, style, onPaper);
            if (next.lines.Count > t.lines.Count || next.isTorn && !t.isTorn) break;
            t = next;
        }
        return t;
    }

    public void Paint(SKCanvas canvas, float left, float top, float width, Align align, int letters = int.MaxValue)
    {
        var y = top;
        foreach (var line in lines)
        {
            // y is now the baseline, 0.98 of the size below the top of the line. The rest of LINE
            // follows after the pieces, so the steps add up to height.
            y += line.size * 0.98f;
            var x = left + (width - line.width) * align switch { Align.Left => 0, Align.Right => 1, _ => 0.5f };
            for (var i = line.first; i < line.first + line.count; i++)
            {
                var p = pieces[i];
                if (letters <= 0) return;
                // letters counts UTF-16 units, spaces too, and a picture as one. The layout is
                // complete beforehand, so a text that appears bit by bit doesn't shift.
                if (p.text.Length > letters && !p.picture) p = p with { text = p.text[..letters] };
                letters -= p.picture ? 1 : p.text.Length;
                if (p.picture) Picture.Draw(canvas, p.text, Paints.Around(x + p.width / 2, y - p.style.Size * 0.34f, p.style.Size * 1.12f));
                else if (p.text != " ") canvas.Line(p.text, x, y, p.style);
                x += p.width;
            }
            y += line.size * (LINE - 0.98f);
        }
    }

    // ---------------------------------------------------------------- lines

    void Add(string text, TextStyle style, bool picture = false)
    {
        var w = picture ? style.Size * PICTURE : Text.Width(text, style);
        if (text == " ")
        {
            // A space at the start of a line is dropped. Others are added without a look at the
            // limit, since Break trims them at the end.
            if (first == pieces.Count) return;
            pieces.Add(new(text, style, w, false));
            word = pieces.Count;
            used += w;
            return;
        }
        // A word may consist of several colours: it moves to the next line as a whole.
        if (used + w > limit && word > first)
        {
            // With a limit of 100 and 78 used, a word of 30 would make 108 and goes down. If word
            // equals first, there is no place to break, and the piece sticks out; Fit notices that
            // by the width.
            Break(word);
            isCarriedOver = true;
        }
        pieces.Add(new(text, style, w, picture));
        used += w;
    }

    /// <summary>A phrase that no line can hold ends wherever its script allows.</summary>
    void AddLong(string text, TextStyle style)
    {
        var start = 0;
        for (var i = 1; i < text.Length; i++)
        {
            // In the middle of a surrogate pair no rune can be read, so a pair isn't cut.
            if (!Rune.TryGetRuneAt(text, i - 1, out var before) || !Rune.TryGetRuneAt(text, i, out var next) || !LineBreaks.IsAllowed(before, next)) continue;
            Add(text[start..i], style);
            word = pieces.Count;
            start = i;
            isTorn = true;
        }
        Add(text[start..], style);
    }

    void Break(int at)
    {
        var end = at;
        float w = 0, tallest = end > first ? 0 : size;
        while (end > first && pieces[end - 1].text == " ") end--;
        for (var i = first; i < end; i++)
        {
            w += pieces[i].width;
            tallest = Math.Max(tallest, pieces[i].style.Size);
        }
        if (tallest == 0) tallest = size;
        lines.Add(new(first, end - first, w, tallest));
        height += tallest * LINE;
        width = Math.Max(width, w);
        first = at;
        word = Math.Max(word, at);
        used = 0;
        // Pieces from here on already belong to the next line, such as the first colour of a
        // two-coloured word.
        for (var i = at; i < pieces.Count; i++) used += pieces[i].width;
    }

    void End()
    {
        // An empty text still gets one line, but a line feed at the end adds none.
        if (pieces.Count > first || lines.Count == 0) EndParagraph();
    }

    void EndParagraph()
    {
        Break(pieces.Count);
        // With a limit of 400, a wrapped paragraph has a lost word if its last line is under 120.
        hasLostWord |= isCarriedOver && lines[^1].width < limit * COMPANY;
        isCarriedOver = false;
    }

    // ---------------------------------------------------------------- marks

    void Read(string s, TextStyle style, bool onPaper)
    {
        var outer = new Stack<TextStyle>();
        var letters = new StringBuilder();
        var shortMarks = 0;
        var last = new Rune(' ');

        for (var i = 0; i < s.Length;)
        {
            if (s[i] == '<' && Tag(s, i, out var next, out var name, out var value))
            {
                // The letters gathered so far have the old style, so they must become a piece
                // before it changes.
                Word();
                // Tags and short marks share one stack, so they must close in reverse order; the
                // name in a closing tag isn't compared.
                if (name[0] != '/') Enter(Change(style, name, value, onPaper));
                else if (outer.TryPop(out var back)) style = back;
                i = next;
            }
            else if (s[i] == '{' && i + 2 < s.Length && s[i + 2] == ':' && "grbyi".Contains(s[i + 1]) && s.IndexOf('}', i) is > 0 and var close)
            {
                Word();
                if (s[i + 1] == 'i')
                {
                    Add(s[(i + 3)..close], style, true);
                    i = close + 1;
                    continue;
                }
                shortMarks++;
                Enter((style with { Weight = 900 }).With(GetMarkColour(s[i + 1], onPaper)));
                i += 3;
            }
            else if (s[i] == '}' && shortMarks > 0)
            {
                Word();
                shortMarks--;
                style = outer.Pop();
                i++;
            }
            else
            {
                var rune = Rune.GetRuneAt(s, i);
                i += rune.Utf16SequenceLength;
                if (rune.Value != '\r') Letter(rune);
            }
        }
        Word();

        void Enter(TextStyle inner)
        {
            outer.Push(style);
            style = inner;
        }

        void Letter(Rune rune)
        {
            if (rune.Value == '\n')
            {
                Word();
                EndParagraph();
            }
            else if (rune.Value == ' ')
            {
                Word();
                Add(" ", style);
            }
            else
            {
                if (Text.Language == "ja" ? LineBreaks.IsPhraseOver(last, rune) : LineBreaks.IsAllowed(last, rune))
                {
                    Word();
                    // A break is allowed here without a space. A change of colour ends a piece
                    // too, but leaves word alone, so it opens no place to break.
                    word = pieces.Count;
                }
                letters.Append(rune);
            }
            last = rune;
        }

        void Word()
        {
            if (letters.Length == 0) return;
            var text = letters.ToString();
            letters.Clear();
            if (Text.Width(text, style) <= limit) Add(text, style);
            else AddLong(text, style);
        }
    }

    /// <summary>
    /// An unreadable value keeps the style, and Read still stacks it so that the closing tag finds
    /// its partner.
    /// </summary>
    static TextStyle Change(TextStyle style, string name, string value, bool onPaper) => name switch
    {
        "color" => Readable(style, value, onPaper),
        "size" when float.TryParse(value, CultureInfo.InvariantCulture, out var size) => style.At(size),
        "b" => style with { Weight = 900 },
        _ => style,
    };

    static SKColor GetMarkColour(char mark, bool onPaper) => mark switch
    {
        'g' => onPaper ? Col.GreenText : new(0x8B, 0xEA, 0x74),
        'r' => onPaper ? Col.RedText : new(0xFF, 0x8F, 0x8F),
        'b' => onPaper ? Col.BlueText : new(0x7C, 0xCB, 0xFF),
        _ => onPaper ? new(0xB8, 0x6A, 0x00) : Col.Gold,
    };

    static bool Tag(string s, int at, out int next, out string name, out string value)
    {
        var end = s.IndexOf('>', at);
        next = end + 1;
        value = name = "";
        if (end < 0) return false;
        var parts = s[(at + 1)..end].Split('=', 2);
        name = parts[0];
        if (parts.Length > 1) value = parts[1];
        return name is "color" or "/color" or "size" or "/size" or "b" or "/b";
    }

    static TextStyle Readable(TextStyle style, string hex, bool onPaper)
    {
        // #RRGGBBAA here, #AARRGGBB there.
        if (hex.Length == 9) hex = hex[..7];
        if (!SKColor.TryParse(hex, out var c)) return style;
        var light = (c.Red * 0.299f + c.Green * 0.587f + c.Blue * 0.114f) / 255;
        // Pure yellow has a light of 0.886 and is darkened on paper; pure blue has 0.114 and is
        // raised on a dark ground.
        if (onPaper ? light > 0.5f : light < 0.6f)
        {
            // The same hue, as strong as the ground needs it.
            c.ToHsv(out var hue, out var strength, out _);
            // A grey has no real hue and would turn colourful at a strength of 90, so on paper
            // anything below 10 becomes ink.
            c = onPaper ? strength < 10 ? Col.Ink : SKColor.FromHsv(hue, 90, 52) : SKColor.FromHsv(hue, Math.Min(strength, 48), 100);
        }
        return (style with { Weight = Math.Max(style.Weight, 800) }).With(c);
    }
}
