/*
 * Prints figures that tell how well a song's tune bears repeating. Report first reduces the notes
 * to one melody per bar, and all later steps work on that list. Bars without a tune are absent
 * from it, so neighbours in the list may lie apart in the song. First note, last note and
 * intervals are taken as they come, which relies on NotesOf giving the notes in order of time.
 */
using Vandrel.Engine.Audio;

namespace Vandrel.Gallery.Sounds;

/// <summary>What makes a tune last: how often it comes, what returns unchanged, whether it can be sung, its highest note, and how its end leads on.</summary>
internal static class Tune
{
    static readonly string[] names = ["C", "C#", "D", "Eb", "E", "F", "F#", "G", "Ab", "A", "Bb", "B"];

    /// <summary>In semitones.</summary>
    const int LEAP = 5;

    public static void Report(SoundLibrary library, string song)
    {
        double secondsPerBar = library.SecondsPerBar(song), seconds = library.HarmonyOf(song).seconds;
        var beats = library.BeatsPerBar(song);
        // Where two sing, the higher one is the tune.
        var bars = library.NotesOf(song).Where(note => note.isTune).GroupBy(note => (int)(note.beat / beats))
            .Select(bar => (number: bar.Key + 1, notes: bar.GroupBy(note => note.track).MaxBy(track => track.Average(note => note.pitch))!.ToList())).ToList();
        // Without a tune nothing is printed; the steps below need at least one bar.
        if (bars.Count == 0) return;
        // Bars are the same if pitches and places in the bar agree; the notes' lengths don't
        // count. Pairing each group with itself, shifted by one, gives the distances: bars 1, 5
        // and 13 yield 4 and 8, so two returns.
        var returns = bars.GroupBy(bar => string.Join(' ', bar.notes.Select(note => $"{note.pitch}@{note.beat % beats:0.##}")))
            .SelectMany(same => same.Zip(same.Skip(1), (first, next) => next.number - first.number)).ToList();
        var rhythm = bars.CountBy(bar => string.Join(' ', bar.notes.Select(note => $"{note.beat % beats:0.##}"))).Max(same => same.Value);
        // Intervals are also taken across bar lines.
        var leaps = bars.SelectMany(bar => bar.notes).Zip(bars.SelectMany(bar => bar.notes).Skip(1), (note, next) => Math.Abs(next.pitch - note.pitch)).ToList();
        var highest = bars.Max(bar => bar.notes.Max(note => note.pitch));
        Console.WriteLine($"{seconds:0} s, {3600 / seconds:0} times an hour; a tune in {bars.Count / (seconds / secondsPerBar):P0} of the bars");
        Console.WriteLine(returns.Count == 0 ? "no bar returns unchanged"
            : $"{returns.Count} bars return unchanged, the first after {returns.Min() * secondsPerBar:0} s");
        var peaks = bars.Where(bar => bar.notes.Any(note => note.pitch == highest)).Select(bar => bar.number);
        Console.WriteLine($"{rhythm / (double)bars.Count:P0} of the bars share one rhythm; "
            + $"{leaps.Count(leap => leap >= LEAP) / (double)leaps.Count:P0} of the intervals are leaps of a fourth or more");
        Console.WriteLine($"highest note {Name(highest)} in bar {string.Join(", ", peaks)}");
        Console.WriteLine($"ends on {Name(bars[^1].notes[^1].pitch)} and begins on {Name(bars[0].notes[0].pitch)}");
    }

    /// <summary>
    /// Pitch 60 gives names[0] and 60 / 12 - 1 = 4, so C4.
    /// </summary>
    static string Name(int pitch) => $"{names[pitch % 12]}{pitch / 12 - 1}";
}
