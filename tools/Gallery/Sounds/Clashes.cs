using Vandrel.Engine.Audio;

namespace Vandrel.Gallery.Sounds;

/// <summary>Finds notes of a song that rub against each other for longer than a passing moment.</summary>
internal static class Clashes
{
    const double PASSING = 0.55;

    public static IEnumerable<string> In(IReadOnlyList<ScoredNote> notes, double beatsPerBar)
    {
        for (var i = 0; i < notes.Count; i++)
        {
            for (var j = i + 1; j < notes.Count && notes[j].beat < notes[i].beat + notes[i].beats; j++)
            {
                var together = Math.Min(notes[i].beat + notes[i].beats, notes[j].beat + notes[j].beats) - notes[j].beat;
                var distance = Math.Abs(notes[i].pitch - notes[j].pitch);
                if (distance is not (1 or 13) || together < PASSING) continue;
                yield return $"bar {(int)(notes[j].beat / beatsPerBar) + 1} beat {notes[j].beat % beatsPerBar + 1:0.##}: "
                    + $"{notes[i].track} and {notes[j].track} are a semitone apart for {together:0.##} beats";
            }
        }
    }
}
