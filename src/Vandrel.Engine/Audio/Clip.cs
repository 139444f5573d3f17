using System.Runtime.CompilerServices;

namespace Vandrel.Engine.Audio;

/// <summary>A rendered sound: interleaved samples at 48 kHz.</summary>
public sealed class Clip
{
    public const int RATE = 48000;

    readonly int length;
    float[]? whole;
    PackedSamples? packed;

    public Clip(float[] samples, int channels, bool loops = false) : this(samples.Length, channels, loops) => whole = samples;

    Clip(int length, int channels, bool loops) => (this.length, this.channels, this.loops) = (length, channels, loops);

    /// <summary>A packed clip unpacks them first.</summary>
    public float[] samples => whole ??= [.. Enumerable.Range(0, length).Select(i => packed![i])];
    public int channels { get; }

    /// <summary>True when the end joins the start without a seam.</summary>
    public bool loops { get; }

    public int frames => length / channels;
    public double seconds => (double)frames / RATE;

    internal float this[int index]
    {
        // The mixer asks a hundred thousand times a second for each voice.
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        get => packed is { } samples ? samples[index] : whole![index];
    }

    /// <summary>For a clip that only waits to be played.</summary>
    public Clip Pack(SoundShelf? shelf = null)
    {
        packed ??= new(whole, channels);
        whole = null;
        if (shelf != null) packed.PutOn(shelf);
        return this;
    }

    /// <summary>It takes no memory worth mentioning, and may stay.</summary>
    public bool isOnShelf => packed?.isOnShelf == true;

    public static Clip Packed(ReadOnlySpan<float> samples, int channels, bool loops) =>
        new(samples.Length, channels, loops) { packed = new(samples, channels) };
}
