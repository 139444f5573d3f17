/*
 * Holds a song as its text describes it, before any note is worked out. Read applies the lines of
 * the parent songs first and the song's own lines over them, so later lines win. Sections have
 * parents of their own, which are followed only when LinesOf is asked for a section's lines.
 */
namespace Vandrel.Engine.Audio;

/// <summary>One player in the band.</summary>
internal sealed record Track(string name, string instrument, float level, float pan, float room, float human, float gate, int centre, float strum, bool chords);

/// <summary>A part of a song: chords and one line of text per track.</summary>
internal sealed class Section(string? parent)
{
    public string? parent { get; } = parent;
    public Dictionary<string, TextLine> lines { get; } = [];
}

/// <summary>A song as written: tempo, tracks, sections and their order.</summary>
internal sealed class Song
{
    readonly Dictionary<string, Section> sections = [];

    public float tempo { get; private set; } = 100f;
    public int beats { get; private set; } = 4;
    public float swing { get; private set; }
    public float gain { get; private set; }
    /// <summary>
    /// Its words are checked only when the song is rendered, after the renderer has read the
    /// numbers it knows.
    /// </summary>
    public Settings room { get; private set; } = new("");
    public Dictionary<string, Track> tracks { get; } = [];
    public List<string> order { get; private set; } = [];

    public static Song Read(TextBlock block, IReadOnlyDictionary<string, TextBlock> songs)
    {
        var song = new Song();
        song.ReadWithParents(block, songs);
        return song;
    }

    /// <summary>A section's lines together with those it takes over from its parents.</summary>
    public Dictionary<string, TextLine> LinesOf(string name)
    {
        if (!sections.TryGetValue(name, out var section)) throw new KeyNotFoundException($"there is no section '{name}'");
        // The parent's lines go first, so the section's own line replaces the whole line of the
        // same track. The dictionary at the bottom of the recursion is new, hence changing the
        // result leaves the sections as they are.
        var lines = section.parent is null ? [] : LinesOf(section.parent);
        foreach ((var track, var line) in section.lines) lines[track] = line;
        return lines;
    }

    void ReadWithParents(TextBlock block, IReadOnlyDictionary<string, TextBlock> songs)
    {
        if (block.parent is not null)
        {
            if (!songs.TryGetValue(block.parent, out var parent)) throw new SoundTextException(block.place, $"there is no song '{block.parent}'");
            // Must come before the block's own lines: they overwrite tempo, tracks and order, and
            // may reopen sections that the parent made.
            ReadWithParents(parent, songs);
        }
        // Starts empty for each block, so a song with a parent must name a section before it
        // changes a track's line there.
        Section? section = null;
        string? lastTrack = null;
        foreach (var line in block.lines)
        {
            var parts = line.content.Split(' ', 2, StringSplitOptions.TrimEntries);
            var rest = parts.Length > 1 ? parts[1] : "";
            // Words such as tempo are tried before track names and leave the open section open, so
            // they may stand anywhere in the block.
            if (parts[0] == "section") section = OpenSection(rest);
            else if (ReadSongLine(parts[0], rest, line.place)) continue;
            else if (section is null) throw new SoundTextException(line.place, $"'{parts[0]}' belongs below a section");
            else if (parts[0] == "|" && lastTrack is not null)
            {
                // A line that begins with a lone bar sign continues the track above it. The joined
                // text keeps the place of its first line, which is where errors will point.
                var before = section.lines[lastTrack];
                section.lines[lastTrack] = before with { content = before.content + " " + line.content };
            }
            else if (parts[0] != "chords" && !tracks.ContainsKey(parts[0])) throw new SoundTextException(line.place, $"there is no track '{parts[0]}'");
            else section.lines[lastTrack = parts[0]] = new TextLine(rest, line.place);
        }
    }

    Section OpenSection(string header)
    {
        var names = header.Split(':', StringSplitOptions.TrimEntries);
        // A bare name reopens a known section, so a song can change single lines of its parent's.
        // A name with a parent, as in "verse2: verse", starts an empty section even if the name is
        // known.
        if (sections.TryGetValue(names[0], out var known) && names.Length == 1) return known;
        return sections[names[0]] = new Section(names.Length > 1 ? names[1] : null);
    }

    bool ReadSongLine(string word, string rest, string place)
    {
        switch (word)
        {
            case "tempo": tempo = ReadNumber(rest, place); return true;
            case "beats": beats = (int)ReadNumber(rest, place); return true;
            case "swing": swing = ReadNumber(rest, place); return true;
            case "gain": gain = ReadNumber(rest, place); return true;
            // The names are not looked up here; an unknown one fails when the score asks for its
            // lines.
            case "play": order = [.. rest.Split(' ', StringSplitOptions.RemoveEmptyEntries)]; return true;
            case "room": room = SoundText.ReadSettings(SoundText.Words(rest), place, []); return true;
            case "track": ReadTrack(rest, place); return true;
            default: return false;
        }
    }

    static float ReadNumber(string text, string place) =>
        Values.TryRead(text, out var value) ? value : throw new SoundTextException(place, $"'{text}' is not a number");

    void ReadTrack(string text, string place)
    {
        var names = new List<string>();
        var settings = SoundText.ReadSettings(SoundText.Words(text), place, names);
        var name = names.FirstOrDefault() ?? throw new SoundTextException(place, "a track needs a name");
        // A later line for the same name replaces the whole track: settings it leaves out fall
        // back to these defaults, not to the earlier line. The centre is written as a frequency
        // and kept as the nearest note number.
        tracks[name] = new Track(
            name, settings.Word("instrument", name), settings.Number("level", 0f), settings.Number("pan", 0f), settings.Number("room", -12f),
            settings.Number("human", 0.006f), settings.Number("gate", 0.95f),
            (int)MathF.Round(Values.HertzToNote(settings.Number("around", Values.NoteToHertz(60)))),
            settings.Number("strum", 0.012f), settings.Word("plays", "notes") == "chords");
        // Has to follow the reads above, since it goes by which settings have been read.
        settings.RejectUnread();
    }
}
