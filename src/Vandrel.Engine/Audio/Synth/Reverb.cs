namespace Vandrel.Engine.Audio;

/// <summary>
/// A small room: eight delay lines that feed each other. One channel in, two out.
/// Works in blocks shorter than the shortest line, which makes it cheap enough for effects.
/// </summary>
public sealed class Reverb
{
    const int LINES = 8;
    static readonly int[] lengths = [1103, 1327, 1481, 1693, 1877, 2111, 2339, 2593];
    static readonly bool[] toLeft = [true, false, false, true, true, false, false, true];

    readonly float[][] lines = new float[LINES][];
    readonly float[][] taps = new float[LINES][];
    readonly int[] heads = new int[LINES];
    readonly float[] muffled = new float[LINES];
    readonly float[] feedback = new float[LINES];
    readonly float[] shared;
    readonly float damping;
    readonly int block;

    /// <param name="size">1 is a living room; 0.3 a box; 2 a hall.</param>
    /// <param name="seconds">Time to fall by 60 dB.</param>
    /// <param name="damping">0 keeps the highs, 0.9 loses them at once.</param>
    public Reverb(float size, float seconds, float damping)
    {
        this.damping = damping;
        block = Math.Clamp((int)(lengths[0] * size), 32, 512);
        shared = new float[block];
        for (var i = 0; i < LINES; i++)
        {
            var length = Math.Max(block, (int)(lengths[i] * size)) | 1;
            lines[i] = new float[length];
            taps[i] = new float[block];
            feedback[i] = MathF.Pow(10f, -3f * length / (seconds * Clip.RATE));
        }
    }

    /// <summary>Writes the room's answer alone; the outputs may not be the input itself.</summary>
    public void Process(ReadOnlySpan<float> input, Span<float> left, Span<float> right)
    {
        for (var start = 0; start < input.Length; start += block)
        {
            var length = Math.Min(block, input.Length - start);
            ProcessBlock(input.Slice(start, length), left.Slice(start, length), right.Slice(start, length));
        }
    }

    void ProcessBlock(ReadOnlySpan<float> input, Span<float> left, Span<float> right)
    {
        shared.AsSpan().Clear();
        left.Clear();
        right.Clear();
        for (var line = 0; line < LINES; line++) ReadLine(line, left, right);
        for (var line = 0; line < LINES; line++) WriteLine(line, input);
    }

    void ReadLine(int line, Span<float> left, Span<float> right)
    {
        float[] delay = lines[line], tap = taps[line];
        float value = muffled[line], gain = feedback[line] * (1f - damping);
        var head = heads[line];
        for (var i = 0; i < left.Length; i++)
        {
            value = damping * value + gain * delay[head];
            tap[i] = value;
            if (++head == delay.Length) head = 0;
        }
        muffled[line] = value;
        ReadOnlySpan<float> heard = tap.AsSpan(0, left.Length);
        Samples.Add(shared.AsSpan(0, left.Length), heard, 2f / LINES);
        Samples.Add(toLeft[line] ? left : right, heard, line % 4 is 0 or 1 ? 0.5f : -0.5f);
    }

    void WriteLine(int line, ReadOnlySpan<float> input)
    {
        var next = taps[line].AsSpan(0, input.Length);
        Samples.Add(next, shared.AsSpan(0, input.Length), -1f);
        Samples.Add(next, input, line % 2 == 0 ? 1f : -1f);
        Span<float> delay = lines[line];
        var untilEnd = Math.Min(delay.Length - heads[line], next.Length);
        next[..untilEnd].CopyTo(delay[heads[line]..]);
        next[untilEnd..].CopyTo(delay);
        heads[line] = (heads[line] + next.Length) % delay.Length;
    }
}
