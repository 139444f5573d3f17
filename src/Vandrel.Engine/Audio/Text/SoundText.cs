/*
 * Reads the text format of sound files. ReadBlocks strips comments, takes an unindented line as a
 * block's header and collects the indented lines below it without interpreting them. Words and
 * ReadSettings later split such a line into plain words and key=value pairs. Mistakes are thrown
 * with file and line, and those in ReadBlocks only surface as its result is enumerated.
 */
using System.Text;

namespace Vandrel.Engine.Audio;

/// <summary>One indented line of a block, with its file and line number.</summary>
public sealed record TextLine(string content, string place);

/// <summary>A block such as "sound coin : reward" and the indented lines below it.</summary>
public sealed record TextBlock(string type, string name, string? parent, string rest, string place, List<TextLine> lines);

/// <summary>Splits sound files into blocks and lines into words.</summary>
public static class SoundText
{
    public static IEnumerable<TextBlock> ReadBlocks(string file, string text)
    {
        TextBlock? block = null;
        var lines = text.Split('\n');
        for (var i = 0; i < lines.Length; i++)
        {
            // The comment goes first, so that an indented line holding only a comment ends up
            // empty and is skipped. TrimEnd also removes the \r of Windows line ends.
            var line = WithoutComment(lines[i]).TrimEnd();
            if (line.Length == 0) continue;
            var place = $"{file}:{i + 1}";
            if (char.IsWhiteSpace(line[0]))
            {
                if (block is null) throw new SoundTextException(place, "an indented line needs a block above it");
                block.lines.Add(new TextLine(line.Trim(), place));
                continue;
            }
            // A block is handed out only when the next header or the end of the text shows that
            // its lines are complete.
            if (block is not null) yield return block;
            block = ReadHeader(line, place);
        }
        if (block is not null) yield return block;
    }

    /// <summary>Splits at blanks, but keeps "quoted text" whole.</summary>
    public static List<string> Words(string line)
    {
        var words = new List<string>();
        var word = new StringBuilder();
        var quoted = false;
        foreach (var c in line)
        {
            // Quotes are dropped and may open inside a word: say="hello there" becomes the one
            // word say=hello there.
            if (c == '"') quoted = !quoted;
            else if (char.IsWhiteSpace(c) && !quoted)
            {
                if (word.Length > 0) words.Add(word.ToString());
                word.Clear();
            }
            else word.Append(c);
        }
        if (word.Length > 0) words.Add(word.ToString());
        return words;
    }

    /// <summary>Reads the key=value words; the others are returned in <paramref name="plain"/>.</summary>
    public static Settings ReadSettings(IEnumerable<string> words, string place, List<string> plain)
    {
        var settings = new Settings(place);
        foreach (var word in words)
        {
            var equals = word.IndexOf('=');
            // Splits at the first equals sign, so a value may contain more of them. A repeated key
            // keeps its last value.
            if (equals > 0) settings.Set(word[..equals], word[(equals + 1)..]);
            else plain.Add(word);
        }
        return settings;
    }

    static TextBlock ReadHeader(string line, string place)
    {
        var words = Words(line);
        if (words.Count < 2) throw new SoundTextException(place, "a block starts with its type and its name");
        // The colon must stand alone between blanks: "sound coin : reward" has the parent reward,
        // but "coin:reward" is just a name.
        var inherits = words.Count > 3 && words[2] == ":";
        var rest = string.Join(' ', words.Skip(inherits ? 4 : 2));
        return new TextBlock(words[0], words[1], inherits ? words[3] : null, rest, place, []);
    }

    /// <summary>The folder in "heroes/sam/voice.sound:12".</summary>
    public static string FolderOf(string place) => Path.GetDirectoryName(place)?.Replace('\\', '/') ?? "";

    static string WithoutComment(string line)
    {
        if (line.StartsWith('#')) return "";
        // Needs a space before the sign, so that a # inside a word, as in F#5, survives.
        var comment = line.IndexOf(" #", StringComparison.Ordinal);
        return comment < 0 ? line : line[..comment];
    }
}
