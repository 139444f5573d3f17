/*
 * Measures, scales and mixes buffers of samples in place, without allocating. Peak and Add take as
 * many samples at once as the processor's vectors hold and finish the remainder one by one, so
 * buffers may have any length.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Vandrel.Engine.Audio;

/// <summary>Fast helpers for whole buffers.</summary>
public static class Samples
{
    /// <summary>The largest distance from zero.</summary>
    public static float Peak(ReadOnlySpan<float> sound)
    {
        var vectors = MemoryMarshal.Cast<float, Vector<float>>(sound);
        var highest = Vector<float>.Zero;
        foreach (var vector in vectors) highest = Vector.Max(highest, Vector.Abs(vector));
        var peak = 0f;
        // Each lane holds the peak of its own samples only, so the lanes still have to be
        // compared.
        for (var i = 0; i < Vector<float>.Count; i++) peak = MathF.Max(peak, highest[i]);
        // With vectors of 8, a buffer of 20 samples leaves the last 4 for this loop.
        foreach (var sample in sound[(vectors.Length * Vector<float>.Count)..]) peak = MathF.Max(peak, MathF.Abs(sample));
        return peak;
    }

    public static void Scale(Span<float> sound, float gain)
    {
        for (var i = 0; i < sound.Length; i++) sound[i] *= gain;
    }

    /// <summary>Adds a sound to a mix; both have the same length.</summary>
    public static void Add(Span<float> mix, ReadOnlySpan<float> sound, float gain)
    {
        // Rounds down to full vectors: 20 samples with vectors of 8 give 16, and the last loop
        // adds the other 4.
        var whole = mix.Length - mix.Length % Vector<float>.Count;
        var target = MemoryMarshal.Cast<float, Vector<float>>(mix[..whole]);
        var source = MemoryMarshal.Cast<float, Vector<float>>(sound[..whole]);
        for (var i = 0; i < target.Length; i++) target[i] += source[i] * gain;
        for (var i = whole; i < mix.Length; i++) mix[i] += sound[i] * gain;
    }
}
