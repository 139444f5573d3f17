namespace Vandrel.Engine.Audio;

/// <summary>Notes of any octave, one bit for each from C to B.</summary>
public readonly record struct NoteSet(int bits)
{
    public static readonly NoteSet all = new(0xFFF);

    public bool Has(int note) => (bits & Bit(note)) != 0;
    public static NoteSet operator |(NoteSet a, NoteSet b) => new(a.bits | b.bits);
    public static NoteSet Of(IEnumerable<int> notes) => new(notes.Aggregate(0, static (bits, note) => bits | Bit(note)));

    static int Bit(int note) => 1 << (note % 12 + 12) % 12;
}

/// <summary>Which notes a song holds at any time: those of its chords, and whatever its players don't just pass through.</summary>
public sealed class Harmony
{
    const double STEP = 0.05, PASSING = 0.25;

    /// <summary>For so long strings and walls remember a chord that is over.</summary>
    const double RINGING = 0.1;

    readonly NoteSet[] steps;

    internal Harmony(Song song)
    {
        var score = new Score(song);
        var secondsPerBeat = 60.0 / song.tempo;
        seconds = score.beats * secondsPerBeat;
        steps = new NoteSet[(int)Math.Ceiling(seconds / STEP)];
        foreach ((var beat, var beats, var chord) in score.chords) Hold(chord.notes, beat, beats);
        foreach (var note in score.notes)
            if (note.pitch is { } pitch && note.beats * secondsPerBeat > PASSING) Hold(NoteSet.Of([pitch]), note.beat, note.beats);

        void Hold(NoteSet notes, double beat, double beats)
        {
            var end = (int)Math.Ceiling((beat + beats) * secondsPerBeat / STEP);
            for (var i = (int)(beat * secondsPerBeat / STEP); i < end; i++) steps[i % steps.Length] |= notes;
        }
    }

    public double seconds { get; }

    /// <summary>All that is held between two moments. The song begins anew where it ends.</summary>
    public NoteSet Between(double from, double to)
    {
        var notes = default(NoteSet);
        int first = (int)Math.Floor((from - RINGING) / STEP), count = (int)Math.Min(steps.Length, to / STEP - first + 1);
        for (var i = 0; i < count; i++) notes |= steps[(first + i + steps.Length) % steps.Length];
        return notes;
    }
}
