using Vandrel.Engine.Audio;

namespace Vandrel.Gallery.Sounds;

/// <summary>The rules that every sound must keep, measured on the rendered result.</summary>
internal static class Checks
{
    public static bool Run(SoundLibrary library)
    {
        string[] names = [.. library.soundNames, .. library.songNames];
        string[] problems = [.. names.AsParallel().AsOrdered().SelectMany(name => Problems(library, name)),
            .. library.songNames.Where(song => library.SecondsPerBar(song) > 0).AsParallel().AsOrdered().SelectMany(song => ClashesWith(library, song))];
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
            if (!clip.samples.All(float.IsFinite)) yield return $"{label}: not a number";
            if (f.peakDb > family.peak + 0.1f) yield return $"{label}: peak {f.peakDb:0.0} dBFS";
            if (MathF.Abs(f.dcOffset) > 0.002f) yield return $"{label}: DC offset {f.dcOffset:0.0000}";
            if (!clip.loops && f.startJumpDb > -40f) yield return $"{label}: clicks at the start";
            if (!clip.loops && f.endJumpDb > -50f) yield return $"{label}: clicks at the end";
            if (clip.loops && SeamJump(clip) > 0.05f) yield return $"{label}: clicks at the loop's seam";
            // Growls and crackling break all the time, and shall. Strings did, too.
            if (family.name == "music" && Ticks(clip) is { Count: > 0 } ticks) yield return $"{label}: {ticks.Count} ticks, the first at {ticks[0]:0.000} s";
            if (f.harshShare > 0.35f && family.name != "instrument") yield return $"{label}: {f.harshShare:P0} of its energy lies above 5 kHz and will tire";
            var loudness = family.name == "music" ? f.integratedLufs : f.momentaryLufs;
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
        foreach (var name in library.soundNames.Where(name => library.FamilyOf(name).name != "instrument"))
        {
            for (var variation = 0; variation < library.VariationsOf(name); variation++)
            {
                var written = library.TimedNotesOf(name, variation);
                for (double at = 0; written.Count > 0 && at < band.harmony.seconds; at += step)
                {
                    var tuning = Tuning.To(written, (from, to) => band.harmony.Between(at + from, at + to));
                    if (band.FindClash(written.Select(note => note with { note = tuning.Move(note.note) }), at) is not { } held) continue;
                    yield return $"{name} variation {variation} lies a semitone beside the {held.track} of {song} at {at:0.0} s";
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
        var bends = new float[clip.frames / block * block];
        for (var i = 1; i < bends.Length - 1; i++) bends[i] = MathF.Abs(At(i - 1) - 2f * At(i) + At(i + 1));
        float[][] blocks = [.. bends.Chunk(block)];
        float[] peaks = [.. blocks.Select(bend => bend.Max())];
        return [.. Enumerable.Range(1, Math.Max(0, peaks.Length - 2))
            .Where(i => peaks[i] > audible && peaks[i] > alone * MathF.Max(peaks[i - 1], peaks[i + 1])
                && peaks[i] > sudden * blocks[i].Order().ElementAt(block / 2))
            .Select(i => i * block / (double)Clip.RATE)];

        float At(int frame) => clip.channels == 1 ? clip.samples[frame] : (clip.samples[frame * 2] + clip.samples[frame * 2 + 1]) / 2f;
    }

    static float SeamJump(Clip clip) =>
        Enumerable.Range(0, clip.channels).Max(c => MathF.Abs(clip.samples[c] - clip.samples[clip.samples.Length - clip.channels + c]));
}
