namespace Vandrel.Engine.Audio;

/// <summary>One player in the band.</summary>
internal sealed record Track(string Name, string Instrument, float Level, float Pan, float Room, float Human, float Gate, int Centre, float Strum, bool Chords);

/// <summary>A part of a song: chords and one line of text per track.</summary>
internal sealed class Section(string? parent)
{
    public string? Parent { get; } = parent;
    public Dictionary<string, TextLine> Lines { get; } = [];
}

/// <summary>A song as written: tempo, tracks, sections and their order.</summary>
internal sealed class Song
{
    readonly Dictionary<string, Section> sections = [];

    public float Tempo { get; private set; } = 100f;
    public int Beats { get; private set; } = 4;
    public float Swing { get; private set; }
    public float Gain { get; private set; }
    public Settings Room { get; private set; } = new("");
    public Dictionary<string, Track> Tracks { get; } = [];
    public List<string> Order { get; private set; } = [];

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
        var lines = section.Parent is null ? [] : LinesOf(section.Parent);
        foreach ((var track, var line) in section.Lines) lines[track] = line;
        return lines;
    }

    void ReadWithParents(TextBlock block, IReadOnlyDictionary<string, TextBlock> songs)
    {
        if (block.Parent is not null)
        {
            if (!songs.TryGetValue(block.Parent, out var parent)) throw new SoundTextException(block.Place, $"there is no song '{block.Parent}'");
            ReadWithParents(parent, songs);
        }
        Section? section = null;
        string? lastTrack = null;
        foreach (var line in block.Lines)
        {
            var parts = line.Content.Split(' ', 2, StringSplitOptions.TrimEntries);
            var rest = parts.Length > 1 ? parts[1] : "";
            if (parts[0] == "section") section = OpenSection(rest);
            else if (ReadSongLine(parts[0], rest, line.Place)) continue;
            else if (section is null) throw new SoundTextException(line.Place, $"'{parts[0]}' belongs below a section");
            else if (parts[0] == "|" && lastTrack is not null)
            {
                var before = section.Lines[lastTrack];
                section.Lines[lastTrack] = before with { Content = before.Content + " " + line.Content };
            }
            else if (parts[0] != "chords" && !Tracks.ContainsKey(parts[0])) throw new SoundTextException(line.Place, $"there is no track '{parts[0]}'");
            else section.Lines[lastTrack = parts[0]] = new TextLine(rest, line.Place);
        }
    }

    Section OpenSection(string header)
    {
        var names = header.Split(':', StringSplitOptions.TrimEntries);
        if (sections.TryGetValue(names[0], out var known) && names.Length == 1) return known;
        return sections[names[0]] = new Section(names.Length > 1 ? names[1] : null);
    }

    bool ReadSongLine(string word, string rest, string place)
    {
        switch (word)
        {
            case "tempo": Tempo = ReadNumber(rest, place); return true;
            case "beats": Beats = (int)ReadNumber(rest, place); return true;
            case "swing": Swing = ReadNumber(rest, place); return true;
            case "gain": Gain = ReadNumber(rest, place); return true;
            case "play": Order = [.. rest.Split(' ', StringSplitOptions.RemoveEmptyEntries)]; return true;
            case "room": Room = SoundText.ReadSettings(SoundText.Words(rest), place, []); return true;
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
        Tracks[name] = new Track(
            name, settings.Word("instrument", name), settings.Number("level", 0f), settings.Number("pan", 0f), settings.Number("room", -12f),
            settings.Number("human", 0.006f), settings.Number("gate", 0.95f),
            (int)MathF.Round(Values.HertzToNote(settings.Number("around", Values.NoteToHertz(60)))),
            settings.Number("strum", 0.012f), settings.Word("plays", "notes") == "chords");
        settings.RejectUnread();
    }
}
