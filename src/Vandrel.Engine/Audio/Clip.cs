using System.Runtime.CompilerServices;

namespace Vandrel.Engine.Audio;

/// <summary>A rendered sound: interleaved samples at 48 kHz.</summary>
public sealed class Clip
{
    public const int Rate = 48000;

    readonly int length;
    float[]? whole;
    short[]? packed;
    float step;

    public Clip(float[] samples, int channels, bool loops = false) : this(samples.Length, channels, loops) => whole = samples;

    Clip(int length, int channels, bool loops) => (this.length, Channels, Loops) = (length, channels, loops);

    /// <summary>A packed clip unpacks them first.</summary>
    public float[] Samples => whole ??= [.. packed!.Select(value => value * step)];
    public int Channels { get; }

    /// <summary>True when the end joins the start without a seam.</summary>
    public bool Loops { get; }

    public int Frames => length / Channels;
    public double Seconds => (double)Frames / Rate;

    internal float this[int index]
    {
        // The mixer asks a hundred thousand times a second for each voice.
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        get => packed is { } values ? values[index] * step : whole![index];
    }

    /// <summary>Halves the memory of a clip that only waits to be played. Steps are fractions of its own peak, so quiet clips lose nothing.</summary>
    public Clip Pack()
    {
        if (packed is null) Pack(whole);
        whole = null;
        return this;
    }

    public static Clip Packed(ReadOnlySpan<float> samples, int channels, bool loops)
    {
        var clip = new Clip(samples.Length, channels, loops);
        clip.Pack(samples);
        return clip;
    }

    void Pack(ReadOnlySpan<float> samples)
    {
        step = MathF.Max(Audio.Samples.Peak(samples), 1e-6f) / short.MaxValue;
        var result = new short[samples.Length];
        for (int i = 0; i < result.Length; i++) result[i] = (short)MathF.Round(samples[i] / step);
        packed = result;
    }
}
