namespace Vandrel.Engine.Audio;

/// <summary>A rendered sound: interleaved samples at 48 kHz.</summary>
public sealed class Clip(float[] samples, int channels, bool loops = false)
{
    public const int Rate = 48000;

    readonly int length = samples.Length;
    float[]? whole = samples;
    short[]? packed;
    float step;

    /// <summary>A packed clip unpacks them at each call.</summary>
    public float[] Samples => whole ?? [.. packed!.Select(value => value * step)];
    public int Channels { get; } = channels;

    /// <summary>True when the end joins the start without a seam.</summary>
    public bool Loops { get; } = loops;

    public int Frames => length / Channels;
    public double Seconds => (double)Frames / Rate;

    internal float this[int index] => packed is { } values ? values[index] * step : whole![index];

    /// <summary>Halves the memory of a clip that only waits to be played. Steps are fractions of its own peak, so quiet clips lose nothing.</summary>
    public Clip Pack()
    {
        if (whole is not { } values) return this;
        step = MathF.Max(Audio.Samples.Peak(values), 1e-6f) / short.MaxValue;
        var result = new short[values.Length];
        for (int i = 0; i < result.Length; i++) result[i] = (short)MathF.Round(values[i] / step);
        packed = result;
        whole = null;
        return this;
    }
}
