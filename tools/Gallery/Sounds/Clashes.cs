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
            for (var j = i + 1; j < notes.Count && notes[j].Beat < notes[i].Beat + notes[i].Beats; j++)
            {
                var together = Math.Min(notes[i].Beat + notes[i].Beats, notes[j].Beat + notes[j].Beats) - notes[j].Beat;
                var distance = Math.Abs(notes[i].Pitch - notes[j].Pitch);
                if (distance is not (1 or 13) || together < PASSING) continue;
                yield return $"bar {(int)(notes[j].Beat / beatsPerBar) + 1} beat {notes[j].Beat % beatsPerBar + 1:0.##}: "
                    + $"{notes[i].Track} and {notes[j].Track} are a semitone apart for {together:0.##} beats";
            }
        }
    }
}
