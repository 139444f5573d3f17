namespace Vandrel.Engine.Audio;

/// <summary>
/// Samples in a quarter of the memory. Sound moves smoothly, so a byte is enough to tell how far each sample lies from where the last
/// two pointed to. Its steps are as fine as each five milliseconds allow: what is left out lies far below what is heard.
/// </summary>
sealed class PackedSamples
{
    const int BlockFrames = 256;

    /// <summary>The largest code, and how many steps the roundings before may add to it.</summary>
    const float Largest = 127f, Spare = 1.5f;

    /// <summary>What a channel's block begins with: the two samples before it, and its step.</summary>
    record struct Start(float Last, float Before, float Step);

    readonly int channels, blockLength;
    readonly sbyte[] codes;
    readonly Start[] starts;
    readonly float[] block;
    int unpacked = -1;

    public PackedSamples(ReadOnlySpan<float> samples, int channels)
    {
        this.channels = channels;
        blockLength = BlockFrames * channels;
        codes = new sbyte[samples.Length];
        starts = new Start[(samples.Length + blockLength - 1) / blockLength * channels];
        block = new float[blockLength];
        for (int i = 0; i < starts.Length; i++) Pack(samples, ref starts[i], i / channels * blockLength + i % channels);
    }

    /// <summary>Fast for whoever goes on from sample to sample. Only one thread may ask at a time.</summary>
    public float this[int index]
    {
        get
        {
            int number = index / blockLength;
            if (number != unpacked) Unpack(number);
            return block[index - number * blockLength];
        }
    }

    void Pack(ReadOnlySpan<float> samples, ref Start start, int first)
    {
        int end = Math.Min(samples.Length, first - first % blockLength + blockLength);
        float last = first < blockLength ? 0f : samples[first - channels], before = first < blockLength ? 0f : samples[first - 2 * channels];
        start = new(last, before, 0f);
        float farthest = 1e-9f;
        for (int i = first; i < end; i += channels)
        {
            farthest = MathF.Max(farthest, MathF.Abs(samples[i] - 2f * last + before));
            (last, before) = (samples[i], last);
        }
        start.Step = farthest / (Largest - Spare);
        (last, before) = (start.Last, start.Before);
        for (int i = first; i < end; i += channels)
        {
            codes[i] = (sbyte)MathF.Round((samples[i] - 2f * last + before) / start.Step);
            (last, before) = (2f * last - before + codes[i] * start.Step, last);
        }
    }

    void Unpack(int number)
    {
        int first = number * blockLength, length = Math.Min(blockLength, codes.Length - first);
        for (int channel = 0; channel < channels; channel++)
        {
            var (last, before, step) = starts[number * channels + channel];
            for (int i = channel; i < length; i += channels)
            {
                (last, before) = (2f * last - before + codes[first + i] * step, last);
                block[i] = last;
            }
        }
        unpacked = number;
    }
}
