namespace Vandrel.Engine.Audio;

/// <summary>Adds up all sources for the device. The device's thread calls <see cref="Mix"/>; everything else belongs to the game's.</summary>
public sealed class Mixer
{
    readonly List<AudioSource> sources = [];
    readonly Limiter limiter = new();
    readonly SpeechRoom room = new();
    float heard = 1f;
    float[] alone = [];

    /// <summary>Volume of everything together, 0 to 1.</summary>
    public float volume { get; set; } = 1f;

    /// <summary>How much of the middle everybody leaves to those who speak, 0 to 1.</summary>
    public float speechRoom { get; set; }

    /// <summary>Hears each source alone, before the sum and the room for speech, for whoever measures the mix.</summary>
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
        {
            MixAll(block, speaking: false);
            room.Process(block, speechRoom);
            MixAll(block, speaking: true);
        }
        var target = Math.Clamp(volume, 0f, 1f);
        if (heard != 1f || target != 1f)
        {
            var slope = (target - heard) / (block.Length / 2);
            for (var i = 0; i < block.Length; i += 2, heard += slope)
            {
                block[i] *= heard;
                block[i + 1] *= heard;
            }
            heard = target;
        }
        limiter.Process(block);
    }

    void MixAll(Span<float> block, bool speaking)
    {
        for (var i = 0; i < sources.Count; i++)
        {
            if (sources[i].speaks != speaking) continue;
            if (monitor is null) sources[i].MixInto(block);
            else MixMonitored(sources[i], block);
        }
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
