using Vandrel.Engine.Audio;

namespace Vandrel.Gallery.Sounds;

/// <summary>The notes that a song holds, to measure other sounds against them.</summary>
internal sealed class Band
{
    /// <summary>In seconds. Shorter notes pass, and what is heard together for less is no clash.</summary>
    const double LEAST_HELD = 0.25, LEAST_TOGETHER = 0.08;

    readonly List<(double from, double to, ScoredNote note)>[] seconds;

    public Band(SoundLibrary library, string song)
    {
        harmony = library.HarmonyOf(song);
        seconds = [.. Enumerable.Range(0, (int)harmony.seconds + 1).Select(_ => new List<(double, double, ScoredNote)>())];
        double beat = library.SecondsPerBar(song) / library.BeatsPerBar(song);
        foreach (var note in library.NotesOf(song).Where(note => note.beats * beat > LEAST_HELD))
        {
            double from = note.beat * beat, to = from + note.beats * beat;
            for (var second = (int)from; second <= (int)to; second++) seconds[second % seconds.Length].Add((from, to, note));
        }
    }

    public Harmony harmony { get; }

    /// <summary>A note of the band that lies a semitone beside one of a sound that begins then, in whatever octave.</summary>
    public ScoredNote? FindClash(IEnumerable<TimedNote> sound, double at)
    {
        foreach (var note in sound)
        {
            double from = (at + note.from) % harmony.seconds, to = from + note.to - note.from;
            for (var second = (int)from; second <= Math.Min((int)to, seconds.Length - 1); second++)
                foreach (var held in seconds[second])
                    if (Math.Abs(held.note.pitch - note.note) % 12 is 1 or 11 && Math.Min(held.to, to) - Math.Max(held.from, from) > LEAST_TOGETHER)
                        return held.note;
        }
        return null;
    }
}
