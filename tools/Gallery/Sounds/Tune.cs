using Vandrel.Engine.Audio;

namespace Vandrel.Gallery.Sounds;

/// <summary>What makes a tune last: how often it comes, what returns unchanged, whether it can be sung, its highest note, and how its end leads on.</summary>
internal static class Tune
{
    static readonly string[] Names = ["C", "C#", "D", "Eb", "E", "F", "F#", "G", "Ab", "A", "Bb", "B"];

    /// <summary>In semitones.</summary>
    const int Leap = 5;

    public static void Report(SoundLibrary library, string song)
    {
        double secondsPerBar = library.SecondsPerBar(song), seconds = library.HarmonyOf(song).Seconds;
        var beats = library.BeatsPerBar(song);
        // Where two sing, the higher one is the tune.
        var bars = library.NotesOf(song).Where(note => note.IsTune).GroupBy(note => (int)(note.Beat / beats))
            .Select(bar => (Number: bar.Key + 1, Notes: bar.GroupBy(note => note.Track).MaxBy(track => track.Average(note => note.Pitch))!.ToList())).ToList();
        if (bars.Count == 0) return;
        var returns = bars.GroupBy(bar => string.Join(' ', bar.Notes.Select(note => $"{note.Pitch}@{note.Beat % beats:0.##}")))
            .SelectMany(same => same.Zip(same.Skip(1), (first, next) => next.Number - first.Number)).ToList();
        var rhythm = bars.CountBy(bar => string.Join(' ', bar.Notes.Select(note => $"{note.Beat % beats:0.##}"))).Max(same => same.Value);
        var leaps = bars.SelectMany(bar => bar.Notes).Zip(bars.SelectMany(bar => bar.Notes).Skip(1), (note, next) => Math.Abs(next.Pitch - note.Pitch)).ToList();
        var highest = bars.Max(bar => bar.Notes.Max(note => note.Pitch));
        Console.WriteLine($"{seconds:0} s, {3600 / seconds:0} times an hour; a tune in {bars.Count / (seconds / secondsPerBar):P0} of the bars");
        Console.WriteLine(returns.Count == 0 ? "no bar returns unchanged"
            : $"{returns.Count} bars return unchanged, the first after {returns.Min() * secondsPerBar:0} s");
        var peaks = bars.Where(bar => bar.Notes.Any(note => note.Pitch == highest)).Select(bar => bar.Number);
        Console.WriteLine($"{rhythm / (double)bars.Count:P0} of the bars share one rhythm; "
            + $"{leaps.Count(leap => leap >= Leap) / (double)leaps.Count:P0} of the intervals are leaps of a fourth or more");
        Console.WriteLine($"highest note {Name(highest)} in bar {string.Join(", ", peaks)}");
        Console.WriteLine($"ends on {Name(bars[^1].Notes[^1].Pitch)} and begins on {Name(bars[0].Notes[0].Pitch)}");
    }

    static string Name(int pitch) => $"{Names[pitch % 12]}{pitch / 12 - 1}";
}
