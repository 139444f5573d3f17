/*
 * Builds single-cycle tables by summing sines and reads them back with linear interpolation. For
 * turns a wave's text into harmonics, keeps as many as the highest pitch allows and caches the
 * table by wave and count, so nearby pitches share one. Tables do not change once constructed.
 */
using System.Collections.Concurrent;

namespace Vandrel.Engine.Audio;

/// <summary>One cycle of a waveform built from harmonics, limited so that nothing folds back at the given pitch.</summary>
public sealed class WaveTable
{
    const int SIZE = 2048;
    const float CEILING = 14000f;
    static readonly ConcurrentDictionary<(string, int), WaveTable> known = new();
    static readonly WaveTable sine = new([1f], 1);

    /// <summary>
    /// The extra entry closes the cycle, so that At can read whole + 1 at the last position.
    /// </summary>
    readonly float[] cycle = new float[SIZE + 1];

    WaveTable(float[] harmonics, int count)
    {
        var power = 0f;
        for (var h = 0; h < count; h++)
        {
            power += harmonics[h] * harmonics[h];
            for (var i = 0; i <= SIZE; i++) cycle[i] += harmonics[h] * MathF.Sin(2f * MathF.PI * (long)i * (h + 1) / SIZE);
        }
        // Brings the squared harmonics to a sum of 1, so waves have similar loudness: 1 and 0.5
        // sum to 1.25 and are scaled by 0.894.
        var gain = 1f / MathF.Sqrt(MathF.Max(power, 1e-6f));
        for (var i = 0; i <= SIZE; i++) cycle[i] *= gain;
    }

    /// <summary>The value at a position counted in cycles.</summary>
    public float At(double position)
    {
        var index = position * SIZE;
        var floor = Math.Floor(index);
        // The mask wraps any position into the cycle, negative ones too (-512 becomes 1536), and
        // needs SIZE to be a power of two.
        var whole = (int)(long)floor & (SIZE - 1);
        var low = cycle[whole];
        return low + (cycle[whole + 1] - low) * (float)(index - floor);
    }

    public static float SineAt(double position) => sine.At(position);

    /// <summary>A named wave, or harmonics written as "1,0.5,0.25".</summary>
    public static WaveTable For(string wave, float highestPitch)
    {
        var harmonics = Harmonics(wave);
        // At 440 Hz 31 harmonics fit, and the fundamental always stays. Clamp throws if there are
        // no harmonics, so check IsKnown first.
        var count = Math.Clamp((int)(CEILING / MathF.Max(highestPitch, 1f)), 1, harmonics.Length);
        return known.GetOrAdd((wave, count), _ => new WaveTable(harmonics, count));
    }

    public static bool IsKnown(string wave) => Harmonics(wave).Length > 0;

    static float[] Harmonics(string wave) => wave switch
    {
        "sine" => [1f],
        "triangle" => Series(24, h => h % 2 == 1 ? (h % 4 == 1 ? 1f : -1f) / (h * h) : 0f),
        "square" => Series(48, h => h % 2 == 1 ? 1f / h : 0f),
        "saw" => Series(64, h => 1f / h),
        "soft" => Series(24, h => MathF.Pow(h, -1.8f)),
        "hollow" => Series(24, h => MathF.Pow(h, -1.5f) * (h % 2 == 1 ? 1f : 0.12f)),
        "reed" => Series(32, h => MathF.Pow(h, -1.1f) * (h == 1 ? 0.7f : 1f) * (h % 2 == 1 ? 1f : 0.6f)),
        "flute" => [1f, 0.32f, 0.12f, 0.04f, 0.02f],
        "horn" => Series(16, h => h * MathF.Exp(-0.62f * h)),
        _ => [.. wave.Split(',').Select(part => Values.TryRead(part, out var value) ? value : float.NaN).TakeWhile(float.IsFinite)],
    };

    static float[] Series(int count, Func<int, float> amplitude) => [.. Enumerable.Range(1, count).Select(amplitude)];
}
