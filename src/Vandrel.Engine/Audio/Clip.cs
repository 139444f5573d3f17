namespace Vandrel.Engine.Audio;

/// <summary>A rendered sound: interleaved samples at 48 kHz.</summary>
public sealed class Clip(float[] samples, int channels, bool loops = false)
{
    public const int Rate = 48000;

    public float[] Samples { get; } = samples;
    public int Channels { get; } = channels;

    /// <summary>True when the end joins the start without a seam.</summary>
    public bool Loops { get; } = loops;

    public int Frames => Samples.Length / Channels;
    public double Seconds => (double)Frames / Rate;
}
