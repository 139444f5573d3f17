/*
 * Mixes looped music with randomly timed sounds into one stereo buffer and prints the loudness at
 * each stage. Each family in traffic that has sounds to choose from is laid into a buffer of its
 * own, measured alone and then added to the mix. The limiter comes last and works in place, so the
 * sum has to be measured before it as well as after.
 */
using Vandrel.Engine.Audio;

namespace Vandrel.Gallery.Sounds;

/// <summary>A busy battle as the game would play it, to hear and measure families together.</summary>
internal static class Scene
{
    /// <summary>Family, starts per second: five heroes and four enemies fight while the player taps and collects.</summary>
    static readonly (string family, float rate)[] traffic =
        [("hit", 5f), ("swing", 4f), ("tap", 3f), ("coin", 3f), ("ability", 0.35f), ("voice", 0.5f), ("enemy", 1.2f), ("interface", 0.5f), ("reward", 0.12f)];

    public static void Run(SoundLibrary library, float seconds, string folder)
    {
        // A fixed seed makes runs comparable. All families draw from this one generator, so a
        // change to an entry in traffic also shifts the picks of those after it.
        var random = new Random(5);
        var mix = new float[(int)(seconds * Clip.RATE) * 2];
        var music = library.Render("musicStandard");
        // Copied sample by sample, so the music has to be interleaved stereo like the mix.
        for (var i = 0; i < mix.Length; i++) mix[i] = music.samples[i % music.samples.Length];
        Console.WriteLine($"music alone            {Loudness.Integrated(new Clip(mix, 2)),6:0.0} LUFS");
        var names = library.soundNames.ToLookup(name => library.FamilyOf(name).name);
        var clips = new Dictionary<(string, int), Clip>();
        foreach ((var family, var rate) in traffic)
        {
            string[] choices = [.. names[family].Where(name => library.VariationsOf(name) > 0)];
            if (choices.Length == 0) continue;
            var part = new float[mix.Length];
            var time = random.NextDouble();
            while (time < seconds - 0.1)
            {
                var name = choices[random.Next(choices.Length)];
                (string, int) key = (name, random.Next(library.VariationsOf(name)));
                if (!clips.TryGetValue(key, out var clip)) clips[key] = clip = library.Render(name, key.Item2);
                Add(part, clip, (int)(time * Clip.RATE), (float)random.NextDouble() * 0.6f - 0.3f);
                // Random waits that average 1 / rate, but never below the family's gap: at rate 5
                // a draw of 0.5 gives 0.69 / 5 = 0.14 s. NextDouble stays below 1, so the
                // logarithm is finite.
                time += Math.Max(library.mix[family].gap, -Math.Log(1 - random.NextDouble()) / rate);
            }
            Console.WriteLine($"{family,-12} alone     {Loudness.Integrated(new Clip(part, 2)),6:0.0} LUFS");
            for (var i = 0; i < mix.Length; i++) mix[i] += part[i];
        }
        Console.WriteLine($"sum before the limiter {Loudness.Integrated(new Clip(mix, 2)),6:0.0} LUFS, peak {20 * MathF.Log10(mix.Max(MathF.Abs)):0.0} dBFS");
        var limiter = new Limiter();
        // An even block size keeps the left and right samples of a frame together.
        for (var start = 0; start < mix.Length; start += 1024) limiter.Process(mix.AsSpan(start, Math.Min(1024, mix.Length - start)));
        Console.WriteLine($"sum after the limiter  {Loudness.Integrated(new Clip(mix, 2)),6:0.0} LUFS, peak {20 * MathF.Log10(mix.Max(MathF.Abs)):0.0} dBFS, "
            + $"deepest reduction {limiter.deepestReduction:0.0} dB");
        WavFile.Write(Path.Combine(folder, "scene.wav"), new Clip(mix, 2));
    }

    /// <summary>
    /// Reads one sample per frame, so the clip must be mono. Pan only lowers the far side: 0.3
    /// gives 0.7 left and 1 right.
    /// </summary>
    static void Add(float[] mix, Clip clip, int frame, float pan)
    {
        for (var i = 0; i < clip.frames && frame + i < mix.Length / 2; i++)
        {
            mix[(frame + i) * 2] += clip.samples[i] * (1f - MathF.Max(0f, pan));
            mix[(frame + i) * 2 + 1] += clip.samples[i] * (1f + MathF.Min(0f, pan));
        }
    }
}
