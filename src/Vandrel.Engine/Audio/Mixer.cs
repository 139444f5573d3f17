namespace Vandrel.Engine.Audio;

/// <summary>Adds up all sources for the device. The device's thread calls <see cref="Mix"/>; everything else belongs to the game's.</summary>
public sealed class Mixer
{
    readonly List<AudioSource> sources = [];
    readonly Limiter limiter = new();
    float heard = 1f;
    float[] alone = [];

    /// <summary>Volume of everything together, 0 to 1.</summary>
    public float volume { get; set; } = 1f;

    /// <summary>Hears each source alone, before the sum, for whoever measures the mix.</summary>
    public Action<AudioSource, ReadOnlySpan<float>>? monitor { get; set; }

    public AudioSource AddSource()
    {
        var source = new AudioSource(this);
        lock (this) sources.Add(source);
        return source;
    }

    /// <summary>Fills a block of interleaved stereo samples.</summary>
    public void Mix(Span<float> block)
    {
        block.Clear();
        lock (this)
            for (int i = 0; i < sources.Count; i++)
            {
                if (monitor is null) sources[i].MixInto(block);
                else MixMonitored(sources[i], block);
            }
        float target = Math.Clamp(volume, 0f, 1f);
        if (heard != 1f || target != 1f)
        {
            float slope = (target - heard) / (block.Length / 2);
            for (int i = 0; i < block.Length; i += 2, heard += slope)
            {
                block[i] *= heard;
                block[i + 1] *= heard;
            }
            heard = target;
        }
        limiter.Process(block);
    }

    void MixMonitored(AudioSource source, Span<float> block)
    {
        if (alone.Length != block.Length) alone = new float[block.Length];
        Array.Clear(alone);
        source.MixInto(alone);
        monitor!(source, alone);
        Samples.Add(block, alone, 1f);
    }
}
