namespace Vandrel.Engine.Audio;

/// <summary>One note to play; <paramref name="Pitch"/> is null for the instrument's own pitch.</summary>
internal readonly record struct Note(Track Track, double Beat, double Beats, int? Pitch, float Force, float Delay, bool IsTune);

/// <summary>Turns the text of a song into notes.</summary>
internal sealed class Score
{
    const float SOFT = 0.5f, NORMAL = 0.75f, STRONG = 1f;

    readonly Song song;
    readonly Dictionary<string, int[]> lastVoicings = [];

    public Score(Song song)
    {
        this.song = song;
        foreach (var name in song.Order) AddSection(name);
    }

    public List<Note> Notes { get; } = [];

    public List<(double Beat, double Beats, Chord Chord)> Chords { get; } = [];

    /// <summary>Length of the song in beats.</summary>
    public double Beats { get; private set; }

    void AddSection(string name)
    {
        var lines = song.LinesOf(name);
        if (!lines.Remove("chords", out var chordLine)) throw new InvalidOperationException($"section '{name}' needs a line of chords");
        List<Chord[]> bars = [.. chordLine.Content.Split([' ', '|'], StringSplitOptions.RemoveEmptyEntries)
            .Select(bar => bar.Split(',').Select(chord => Chord.Read(chord, chordLine.Place)).ToArray())];
        foreach (var (bar, chords) in bars.Index())
        {
            var beats = (double)song.Beats / chords.Length;
            foreach (var (part, chord) in chords.Index()) Chords.Add((Beats + bar * song.Beats + part * beats, beats, chord));
        }
        foreach ((var trackName, var line) in lines)
        {
            var track = song.Tracks[trackName];
            if (line.Content == "off") continue;
            if (line.Content.StartsWith('|')) AddMelody(track, line, bars.Count);
            else AddPattern(track, line, bars);
        }
        Beats += bars.Count * song.Beats;
    }

    /// <summary>Reads "| A4:1 D5:.5 E5 -:2 | ...": a length holds until the next one; - is a rest, + joins notes, ! accents.</summary>
    void AddMelody(Track track, TextLine line, int barCount)
    {
        var bars = line.Content.Split('|', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        if (bars.Length != barCount) throw new SoundTextException(line.Place, $"{track.Name} has {bars.Length} bars, the chords have {barCount}");
        var length = 1f;
        for (var bar = 0; bar < bars.Length; bar++)
        {
            double beat = 0;
            foreach (var word in bars[bar].Split(' ', StringSplitOptions.RemoveEmptyEntries))
            {
                var accent = word.EndsWith('!');
                var parts = word.TrimEnd('!').Split(':');
                if (parts.Length > 1 && !Values.TryRead(parts[1], out length)) throw new SoundTextException(line.Place, $"'{word}' has no valid length");
                if (parts[0] != "-")
                {
                    foreach (var name in parts[0].Split('+'))
                    {
                        if (!Values.TryReadNote(name, out var pitch)) throw new SoundTextException(line.Place, $"'{name}' is not a note");
                        Add(track, Beats + bar * song.Beats + beat, length, pitch, (accent ? STRONG : NORMAL) * Lift(pitch), 0f, isTune: true);
                    }
                }
                beat += length;
            }
            if (Math.Abs(beat - song.Beats) > 0.01)
                throw new SoundTextException(line.Place, $"bar {bar + 1} of {track.Name} has {beat:0.##} beats instead of {song.Beats}");
        }
    }

    /// <summary>Players give a little more to the high notes of a phrase; it makes the line breathe.</summary>
    static float Lift(int pitch) => Math.Clamp(1f + 0.015f * (pitch - 72), 0.8f, 1.15f);

    /// <summary>
    /// Reads "1...5... / 1..35...": one character per step, bars divided by a slash, repeated to the section's end.
    /// Digits are chord tones, a to f the notes of the current chord from below, x o X strikes, n leads to the next chord.
    /// </summary>
    void AddPattern(Track track, TextLine line, List<Chord[]> bars)
    {
        var patterns = line.Content.Replace(" ", "").Split('/');
        for (var bar = 0; bar < bars.Count; bar++)
        {
            var pattern = patterns[bar % patterns.Length];
            var step = (double)song.Beats / pattern.Length;
            var lastPart = -1;
            int[] voicing = [];
            for (var i = 0; i < pattern.Length; i++)
            {
                var part = i * bars[bar].Length / pattern.Length;
                var chord = bars[bar][part];
                if (part != lastPart) voicing = lastVoicings[track.Name] = chord.Voice(lastVoicings.GetValueOrDefault(track.Name), track.Centre);
                lastPart = part;
                if (pattern[i] == '.') continue;
                var next = i + 1;
                while (next < pattern.Length && pattern[next] == '.') next++;
                var following = part + 1 < bars[bar].Length ? bars[bar][part + 1] : bars[(bar + 1) % bars.Count][0];
                AddStep(track, Beats + bar * song.Beats + i * step, (next - i) * step, pattern[i], chord, voicing, following, line.Place);
            }
        }
    }

    void AddStep(Track track, double beat, double beats, char mark, Chord chord, int[] voicing, Chord following, string place)
    {
        if (mark is 'x' or 'o' or 'X')
        {
            var force = mark == 'X' ? STRONG : mark == 'o' ? SOFT : NORMAL;
            if (!track.Chords) Add(track, beat, beats, null, force, 0f);
            else for (var i = 0; i < voicing.Length; i++) Add(track, beat, beats, voicing[i], force, i * track.Strum);
        }
        else if (mark is >= 'a' and <= 'f') Add(track, beat, beats, voicing[(mark - 'a') % voicing.Length] + 12 * ((mark - 'a') / voicing.Length), NORMAL, 0f);
        else if (char.IsDigit(mark)) Add(track, beat, beats, chord.Tone(mark, track.Centre), NORMAL, 0f);
        else if (mark == 'n')
        {
            var goal = Chord.Nearest(following.Bass, track.Centre);
            var from = chord.Tone('1', track.Centre);
            var way = from <= goal ? -1 : 1;
            Add(track, beat, beats, goal + (IsInKey(goal + 2 * way) ? 2 : 1) * way, NORMAL, 0f);
        }
        else throw new SoundTextException(place, $"'{mark}' means nothing in a pattern");
    }

    /// <summary>All music stays in the notes of F major.</summary>
    static bool IsInKey(int pitch) => ((pitch % 12 + 12) % 12) is 0 or 2 or 4 or 5 or 7 or 9 or 10;

    void Add(Track track, double beat, double beats, int? pitch, float force, float delay, bool isTune = false)
    {
        var inBar = beat % song.Beats;
        var weight = inBar < 0.01 ? 1.08f : inBar % 1 < 0.01 ? 1f : 0.9f;
        Notes.Add(new Note(track, beat, beats, pitch, force * weight, delay, isTune));
    }
}
