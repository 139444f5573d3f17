using Vandrel.Engine.Audio;

namespace Vandrel.Gallery.Sounds;

/// <summary>The notes that a song holds, to measure other sounds against them.</summary>
internal sealed class Band
{
    /// <summary>In seconds. Shorter notes pass, and what is heard together for less is no clash.</summary>
    const double LEAST_HELD = 0.25, LEAST_TOGETHER = 0.08;

    readonly List<(double From, double To, ScoredNote Note)>[] seconds;

    public Band(SoundLibrary library, string song)
    {
        Harmony = library.HarmonyOf(song);
        seconds = [.. Enumerable.Range(0, (int)Harmony.Seconds + 1).Select(_ => new List<(double, double, ScoredNote)>())];
        double beat = library.SecondsPerBar(song) / library.BeatsPerBar(song);
        foreach (var note in library.NotesOf(song).Where(note => note.Beats * beat > LEAST_HELD))
        {
            double from = note.Beat * beat, to = from + note.Beats * beat;
            for (var second = (int)from; second <= (int)to; second++) seconds[second % seconds.Length].Add((from, to, note));
        }
    }

    public Harmony Harmony { get; }

    /// <summary>A note of the band that lies a semitone beside one of a sound that begins then, in whatever octave.</summary>
    public ScoredNote? FindClash(IEnumerable<TimedNote> sound, double at)
    {
        foreach (var note in sound)
        {
            double from = (at + note.From) % Harmony.Seconds, to = from + note.To - note.From;
            for (var second = (int)from; second <= Math.Min((int)to, seconds.Length - 1); second++)
                foreach (var held in seconds[second])
                    if (Math.Abs(held.Note.Pitch - note.Note) % 12 is 1 or 11 && Math.Min(held.To, to) - Math.Max(held.From, from) > LEAST_TOGETHER)
                        return held.Note;
        }
        return null;
    }
}
