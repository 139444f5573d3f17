using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Vandrel.Engine.Audio;

/// <summary>
/// Samples in a quarter of the memory. Sound moves smoothly, so a byte is enough to tell how far each sample lies from where the last
/// two pointed to. Its steps are as fine as each five milliseconds allow: what is left out lies far below what is heard.
/// </summary>
sealed class PackedSamples
{
    const int BLOCK_FRAMES = 256;

    /// <summary>The largest code, and how many steps the roundings before may add to it.</summary>
    const float LARGEST = 127f, SPARE = 1.5f;

    /// <summary>What a channel's block begins with: the two samples before it, and its step.</summary>
    record struct Start(float last, float before, float step);

    readonly int length, channels, blockLength, packedLength;
    byte[]? packed;
    SoundShelf? shelf;
    long place;
    float[]? block;
    int unpacked = -1;

    public PackedSamples(ReadOnlySpan<float> samples, int channels)
    {
        this.channels = channels;
        length = samples.Length;
        blockLength = BLOCK_FRAMES * channels;
        packedLength = channels * Unsafe.SizeOf<Start>() + blockLength;
        var blocks = (length + blockLength - 1) / blockLength;
        packed = new byte[blocks * packedLength];
        for (var i = 0; i < blocks; i++)
        {
            var block = packed.AsSpan(i * packedLength, packedLength);
            for (var channel = 0; channel < channels; channel++)
                Pack(samples, i * blockLength + channel, ref StartsOf(block)[channel], CodesOf(block)[channel..]);
        }
    }

    /// <summary>From now on only what is played is in memory. It stays there if there is no room elsewhere.</summary>
    public void PutOn(SoundShelf shelf)
    {
        if (packed == null || shelf.Add(packed) is not { } place) return;
        (this.shelf, this.place, packed) = (shelf, place, null);
    }

    public bool isOnShelf => shelf != null;

    /// <summary>Fast for whoever goes on from sample to sample. Only one thread may ask at a time.</summary>
    public float this[int index]
    {
        get
        {
            var number = index / blockLength;
            if (number != unpacked) Unpack(number);
            return block![index - number * blockLength];
        }
    }

    Span<Start> StartsOf(Span<byte> block) => MemoryMarshal.Cast<byte, Start>(block[..^blockLength]);
    Span<sbyte> CodesOf(Span<byte> block) => MemoryMarshal.Cast<byte, sbyte>(block[^blockLength..]);

    void Pack(ReadOnlySpan<float> samples, int first, ref Start start, Span<sbyte> codes)
    {
        var end = Math.Min(samples.Length, first - first % blockLength + blockLength);
        float last = first < blockLength ? 0f : samples[first - channels], before = first < blockLength ? 0f : samples[first - 2 * channels];
        start = new(last, before, 0f);
        var farthest = 1e-9f;
        for (var i = first; i < end; i += channels)
        {
            farthest = MathF.Max(farthest, MathF.Abs(samples[i] - 2f * last + before));
            (last, before) = (samples[i], last);
        }
        start.step = farthest / (LARGEST - SPARE);
        (last, before) = (start.last, start.before);
        for (var i = first; i < end; i += channels)
        {
            var code = (sbyte)MathF.Round((samples[i] - 2f * last + before) / start.step);
            (last, before) = (2f * last - before + code * start.step, last);
            codes[i - first] = code;
        }
    }

    void Unpack(int number)
    {
        Span<byte> read = stackalloc byte[shelf == null ? 0 : packedLength];
        shelf?.Read(place + (long)number * packedLength, read);
        var from = packed == null ? read : packed.AsSpan(number * packedLength, packedLength);
        var codes = CodesOf(from);
        block ??= new float[blockLength];
        var count = Math.Min(blockLength, length - number * blockLength);
        for (var channel = 0; channel < channels; channel++)
        {
            var (last, before, step) = StartsOf(from)[channel];
            for (var i = channel; i < count; i += channels)
            {
                (last, before) = (2f * last - before + codes[i] * step, last);
                block[i] = last;
            }
        }
        unpacked = number;
    }
}
