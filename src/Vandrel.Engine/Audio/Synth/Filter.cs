/*
 * Filters samples one by one with two stored values as memory. Tune must come before Run, as it
 * computes the factors that Run uses; it leaves the memory alone, so the frequency can change in
 * mid-sound. Apply does both for a whole buffer.
 */
namespace Vandrel.Engine.Audio;

public enum FilterKind { Low, High, Band }

/// <summary>A two-pole filter that stays stable while its frequency moves.</summary>
public struct Filter
{
    float k, a1, a2, a3, first, second;

    public void Tune(float hertz, float q)
    {
        // The clamp keeps the tangent usable when a curve goes down to zero or far up.
        var g = MathF.Tan(MathF.PI * Math.Clamp(hertz, 10f, 20000f) / Clip.RATE);
        k = 1f / q;
        a1 = 1f / (1f + g * (g + k));
        a2 = g * a1;
        a3 = g * a2;
    }

    public float Run(float input, FilterKind kind)
    {
        var v3 = input - second;
        var band = a1 * first + a2 * v3;
        var low = second + a2 * first + a3 * v3;
        first = 2f * band - first;
        second = 2f * low - second;
        return kind switch
        {
            FilterKind.Low => low,
            FilterKind.Band => k * band,
            _ => input - k * band - low,
        };
    }

    /// <summary>Filters a buffer in place while the frequency follows a curve.</summary>
    public static void Apply(Span<float> sound, FilterKind kind, Curve hertz, float q, float scale, float stretch)
    {
        const int step = 16;
        var filter = new Filter();
        var track = System.Buffers.ArrayPool<float>.Shared.Rent(sound.Length);
        hertz.Fill(track.AsSpan(0, sound.Length), scale, stretch);
        for (var start = 0; start < sound.Length; start += step)
        {
            // Only every sixteenth value of the track is used, which saves a tangent per sample.
            filter.Tune(track[start], q);
            var stop = Math.Min(start + step, sound.Length);
            for (var i = start; i < stop; i++) sound[i] = filter.Run(sound[i], kind);
        }
        System.Buffers.ArrayPool<float>.Shared.Return(track);
    }
}
