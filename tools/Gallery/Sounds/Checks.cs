using Vandrel.Engine.Audio;

namespace Vandrel.Gallery.Sounds;

/// <summary>The rules that every sound must keep, measured on the rendered result.</summary>
internal static class Checks
{
    public static bool Run(SoundLibrary library)
    {
        string[] names = [.. library.SoundNames, .. library.SongNames];
        string[] problems = [.. names.AsParallel().AsOrdered().SelectMany(name => Problems(library, name)),
            .. library.SongNames.Where(song => library.SecondsPerBar(song) > 0).AsParallel().AsOrdered().SelectMany(song => ClashesWith(library, song))];
        foreach (var problem in problems) Console.WriteLine(problem);
        Console.WriteLine($"{names.Length} sounds, {problems.Length} problems");
        return problems.Length == 0;
    }

    static IEnumerable<string> Problems(SoundLibrary library, string name)
    {
        var family = library.FamilyOf(name);
        for (var variation = 0; variation < library.VariationsOf(name); variation++)
        {
            var clip = library.Render(name, variation);
            var f = Figures.Of(clip);
            var label = variation == 0 ? name : $"{name} variation {variation}";
            if (!clip.Samples.All(float.IsFinite)) yield return $"{label}: not a number";
            if (f.PeakDb > family.Peak + 0.1f) yield return $"{label}: peak {f.PeakDb:0.0} dBFS";
            if (MathF.Abs(f.DcOffset) > 0.002f) yield return $"{label}: DC offset {f.DcOffset:0.0000}";
            if (!clip.Loops && f.StartJumpDb > -40f) yield return $"{label}: clicks at the start";
            if (!clip.Loops && f.EndJumpDb > -50f) yield return $"{label}: clicks at the end";
            if (clip.Loops && SeamJump(clip) > 0.05f) yield return $"{label}: clicks at the loop's seam";
            // Growls and crackling break all the time, and shall. Strings did, too.
            if (family.Name == "music" && Ticks(clip) is { Count: > 0 } ticks) yield return $"{label}: {ticks.Count} ticks, the first at {ticks[0]:0.000} s";
            if (f.HarshShare > 0.35f && family.Name != "instrument") yield return $"{label}: {f.HarshShare:P0} of its energy lies above 5 kHz and will tire";
            var loudness = family.Name == "music" ? f.IntegratedLufs : f.MomentaryLufs;
            var target = library.TargetOf(name);
            if (loudness < target - 3f)
                yield return $"{label}: {loudness:0.0} LUFS instead of {target:0}; its peak stands in the way, so give it more body and less attack";
        }
    }

    /// <summary>Every sound that has notes begins at every moment of a song, and none may rub against what the song holds.</summary>
    static IEnumerable<string> ClashesWith(SoundLibrary library, string song)
    {
        const double step = 0.17;
        var band = new Band(library, song);
        foreach (var name in library.SoundNames.Where(name => library.FamilyOf(name).Name != "instrument"))
        {
            for (var variation = 0; variation < library.VariationsOf(name); variation++)
            {
                var written = library.TimedNotesOf(name, variation);
                for (double at = 0; written.Count > 0 && at < band.Harmony.Seconds; at += step)
                {
                    var tuning = Tuning.To(written, (from, to) => band.Harmony.Between(at + from, at + to));
                    if (band.FindClash(written.Select(note => note with { Note = tuning.Move(note.Note) }), at) is not { } held) continue;
                    yield return $"{name} variation {variation} lies a semitone beside the {held.Track} of {song} at {at:0.0} s";
                    break;
                }
            }
        }
    }

    /// <summary>Seconds at which the curve breaks: one millisecond bends it far more than those around it, and than its own other samples do.</summary>
    static List<double> Ticks(Clip clip)
    {
        const int block = Clip.RATE / 1000;
        const float audible = 0.004f, alone = 8f, sudden = 15f;
        var bends = new float[clip.Frames / block * block];
        for (var i = 1; i < bends.Length - 1; i++) bends[i] = MathF.Abs(At(i - 1) - 2f * At(i) + At(i + 1));
        float[][] blocks = [.. bends.Chunk(block)];
        float[] peaks = [.. blocks.Select(bend => bend.Max())];
        return [.. Enumerable.Range(1, Math.Max(0, peaks.Length - 2))
            .Where(i => peaks[i] > audible && peaks[i] > alone * MathF.Max(peaks[i - 1], peaks[i + 1])
                && peaks[i] > sudden * blocks[i].Order().ElementAt(block / 2))
            .Select(i => i * block / (double)Clip.RATE)];

        float At(int frame) => clip.Channels == 1 ? clip.Samples[frame] : (clip.Samples[frame * 2] + clip.Samples[frame * 2 + 1]) / 2f;
    }

    static float SeamJump(Clip clip) =>
        Enumerable.Range(0, clip.Channels).Max(c => MathF.Abs(clip.Samples[c] - clip.Samples[clip.Samples.Length - clip.Channels + c]));
}
