/*
 * Lays the sections of a song end to end and collects their notes and chords, timed in beats from
 * the song's start. The constructor does all the work through AddSection, which reads the chords
 * first, since melodies are checked against the number of bars and patterns take their pitches
 * from the chords. Each other line then goes to AddMelody or AddPattern, and both end in Add.
 * While a section is being read, beats is the place where it starts.
 */
namespace Vandrel.Engine.Audio;

/// <summary>One note to play; <paramref name="pitch"/> is null for the instrument's own pitch.</summary>
internal readonly record struct Note(Track track, double beat, double beats, int? pitch, float force, float delay, bool isTune);

/// <summary>Turns the text of a song into notes.</summary>
internal sealed class Score
{
    const float SOFT = 0.5f, NORMAL = 0.75f, STRONG = 1f;

    readonly Song song;
    /// <summary>
    /// The latest voicing of each track by name. It outlives bars and sections, so that a track
    /// moves smoothly across their borders too.
    /// </summary>
    readonly Dictionary<string, int[]> lastVoicings = [];

    public Score(Song song)
    {
        this.song = song;
        foreach (var name in song.order) AddSection(name);
    }

    public List<Note> notes { get; } = [];

    public List<(double beat, double beats, Chord chord)> chords { get; } = [];

    /// <summary>Length of the song in beats.</summary>
    public double beats { get; private set; }

    void AddSection(string name)
    {
        var lines = song.LinesOf(name);
        // Taking the chords out leaves only track lines for the loop below. LinesOf builds a new
        // dictionary for each call, so the song itself keeps its chords when a section is played
        // again.
        if (!lines.Remove("chords", out var chordLine)) throw new InvalidOperationException($"section '{name}' needs a line of chords");
        // Spaces and bar signs both part bars; commas share one bar equally. In 4 beats, "C,F G"
        // is two bars, the first with 2 beats each of C and F.
        List<Chord[]> bars = [.. chordLine.content.Split([' ', '|'], StringSplitOptions.RemoveEmptyEntries)
            .Select(bar => bar.Split(',').Select(chord => Chord.Read(chord, chordLine.place)).ToArray())];
        foreach (var (bar, parts) in bars.Index())
        {
            var length = (double)song.beats / parts.Length;
            foreach (var (part, chord) in parts.Index()) chords.Add((beats + bar * song.beats + part * length, length, chord));
        }
        foreach ((var trackName, var line) in lines)
        {
            var track = song.tracks[trackName];
            // Lets a section silence a line that it takes over from its parent.
            if (line.content == "off") continue;
            if (line.content.StartsWith('|')) AddMelody(track, line, bars.Count);
            else AddPattern(track, line, bars);
        }
        // Only now, because every track of the section counts from its start.
        beats += bars.Count * song.beats;
    }

    /// <summary>Reads "| A4:1 D5:.5 E5 -:2 | ...": a length holds until the next one; - is a rest, + joins notes, ! accents.</summary>
    void AddMelody(Track track, TextLine line, int barCount)
    {
        var bars = line.content.Split('|', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        if (bars.Length != barCount) throw new SoundTextException(line.place, $"{track.name} has {bars.Length} bars, the chords have {barCount}");
        // Stands outside the loop over bars, so a length also carries over the bar line.
        var length = 1f;
        for (var bar = 0; bar < bars.Length; bar++)
        {
            double beat = 0;
            foreach (var word in bars[bar].Split(' ', StringSplitOptions.RemoveEmptyEntries))
            {
                var accent = word.EndsWith('!');
                var parts = word.TrimEnd('!').Split(':');
                if (parts.Length > 1 && !Values.TryRead(parts[1], out length)) throw new SoundTextException(line.place, $"'{word}' has no valid length");
                if (parts[0] != "-")
                {
                    foreach (var name in parts[0].Split('+'))
                    {
                        if (!Values.TryReadNote(name, out var pitch)) throw new SoundTextException(line.place, $"'{name}' is not a note");
                        // Notes joined by + start together; the beat moves on once for the whole
                        // word.
                        Add(track, beats + bar * song.beats + beat, length, pitch, (accent ? STRONG : NORMAL) * Lift(pitch), 0f, isTune: true);
                    }
                }
                beat += length;
            }
            // The tolerance admits rounded lengths: three notes of .333 make 0.999 beats and still
            // pass for one.
            if (Math.Abs(beat - song.beats) > 0.01)
                throw new SoundTextException(line.place, $"bar {bar + 1} of {track.name} has {beat:0.##} beats instead of {song.beats}");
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
        var patterns = line.content.Replace(" ", "").Split('/');
        for (var bar = 0; bar < bars.Count; bar++)
        {
            var pattern = patterns[bar % patterns.Length];
            // The number of characters sets the grid: in a bar of 4 beats, 8 characters are half a
            // beat each and 16 a quarter.
            var step = (double)song.beats / pattern.Length;
            var lastPart = -1;
            int[] voicing = [];
            for (var i = 0; i < pattern.Length; i++)
            {
                // Whole-number division shares the steps among the chords: with 8 steps and 2
                // chords, steps 0 to 3 get the first and 4 to 7 the second.
                var part = i * bars[bar].Length / pattern.Length;
                var chord = bars[bar][part];
                // Comes before the test for a dot, so that a chord which begins on a dot is voiced
                // too and the next one moves on from it.
                if (part != lastPart) voicing = lastVoicings[track.name] = chord.Voice(lastVoicings.GetValueOrDefault(track.name), track.centre);
                lastPart = part;
                if (pattern[i] == '.') continue;
                // Dots lengthen the mark before them, but not past the bar. In 4 beats, "1...5..."
                // gives two notes of 2 beats.
                var next = i + 1;
                while (next < pattern.Length && pattern[next] == '.') next++;
                // After the last bar comes the section's own first chord, whichever section is
                // played next.
                var following = part + 1 < bars[bar].Length ? bars[bar][part + 1] : bars[(bar + 1) % bars.Count][0];
                AddStep(track, beats + bar * song.beats + i * step, (next - i) * step, pattern[i], chord, voicing, following, line.place);
            }
        }
    }

    /// <summary>
    /// Turns one mark into notes. Strikes give the whole voicing, each note a strum later than the
    /// one below, or a single note without pitch if the track doesn't play chords. Letters beyond
    /// the voicing start again an octave higher: with three notes, d is a plus 12.
    /// </summary>
    void AddStep(Track track, double beat, double beats, char mark, Chord chord, int[] voicing, Chord following, string place)
    {
        if (mark is 'x' or 'o' or 'X')
        {
            var force = mark == 'X' ? STRONG : mark == 'o' ? SOFT : NORMAL;
            if (!track.chords) Add(track, beat, beats, null, force, 0f);
            else for (var i = 0; i < voicing.Length; i++) Add(track, beat, beats, voicing[i], force, i * track.strum);
        }
        else if (mark is >= 'a' and <= 'f') Add(track, beat, beats, voicing[(mark - 'a') % voicing.Length] + 12 * ((mark - 'a') / voicing.Length), NORMAL, 0f);
        else if (char.IsDigit(mark)) Add(track, beat, beats, chord.Tone(mark, track.centre), NORMAL, 0f);
        else if (mark == 'n')
        {
            var goal = Chord.Nearest(following.bass, track.centre);
            var from = chord.Tone('1', track.centre);
            // Comes to the next bass from the side where the present one lies, by a whole tone if
            // that is in the key, else by a semitone. From 48 to 53 it plays 52, because 51 is
            // outside F major; from 53 to 48 it plays 50.
            var way = from <= goal ? -1 : 1;
            Add(track, beat, beats, goal + (IsInKey(goal + 2 * way) ? 2 : 1) * way, NORMAL, 0f);
        }
        else throw new SoundTextException(place, $"'{mark}' means nothing in a pattern");
    }

    /// <summary>All music stays in the notes of F major.</summary>
    static bool IsInKey(int pitch) => ((pitch % 12 + 12) % 12) is 0 or 2 or 4 or 5 or 7 or 9 or 10;

    void Add(Track track, double beat, double beats, int? pitch, float force, float delay, bool isTune = false)
    {
        // Sections are whole bars long, so the remainder is the place within the bar. The first
        // beat gets 1.08 of the force, other full beats 1, and what lies between them 0.9.
        var inBar = beat % song.beats;
        var weight = inBar < 0.01 ? 1.08f : inBar % 1 < 0.01 ? 1f : 0.9f;
        notes.Add(new Note(track, beat, beats, pitch, force * weight, delay, isTune));
    }
}
