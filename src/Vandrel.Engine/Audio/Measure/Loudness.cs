namespace Vandrel.Engine.Audio;

/// <summary>
/// Loudness by ITU-R BS.1770. A clip with one channel counts as played on both speakers, as the game does.
/// </summary>
public static class Loudness
{
    const int HOP = Clip.RATE / 40;          // 25 ms
    const int HOPS_PER_BLOCK = 16;             // 400 ms
    const float SILENCE = -70f;

    /// <summary>Gated loudness of the whole clip: the figure for music.</summary>
    public static float Integrated(Clip clip) => Integrated(clip.samples, clip.channels);

    public static float Integrated(ReadOnlySpan<float> samples, int channels)
    {
        var blocks = BlockPowers(samples, channels, 4);
        var loud = MeanAbove(blocks, SILENCE);
        return ToLufs(MeanAbove(blocks, ToLufs(loud) - 10f));
    }

    /// <summary>The loudest 400 ms, silence included: the figure for effects and voices.</summary>
    public static float Momentary(Clip clip) => ToLufs(BlockPowers(clip.samples, clip.channels, 1).Max());

    static float ToLufs(double power) => power <= 1e-10 ? -100f : (float)(-0.691 + 10 * Math.Log10(power));

    static double MeanAbove(float[] blocks, float gate) =>
        blocks.Where(power => ToLufs(power) > gate).Select(power => (double)power).DefaultIfEmpty(0).Average();

    static float[] BlockPowers(ReadOnlySpan<float> samples, int channels, int hopsApart)
    {
        var hops = HopPowers(samples, channels);
        var count = Math.Max(1, (hops.Length - HOPS_PER_BLOCK) / hopsApart + 1);
        var blocks = new float[count];
        for (var b = 0; b < count; b++)
        {
            for (var h = b * hopsApart; h < Math.Min(b * hopsApart + HOPS_PER_BLOCK, hops.Length); h++) blocks[b] += hops[h] / HOPS_PER_BLOCK;
        }
        return blocks;
    }

    static float[] HopPowers(ReadOnlySpan<float> samples, int channels)
    {
        var frames = samples.Length / channels;
        var powers = new float[(frames + HOP - 1) / HOP];
        var weight = channels == 1 ? 2f : 1f;
        for (var channel = 0; channel < channels; channel++)
        {
            double a1 = 0, a2 = 0, b1 = 0, b2 = 0;
            for (var i = 0; i < frames; i++)
            {
                // Both stages of the K weighting at 48 kHz.
                double x = samples[i * channels + channel];
                var head = 1.53512485958697 * x + a1;
                a1 = -2.69169618940638 * x + 1.69065929318241 * head + a2;
                a2 = 1.19839281085285 * x - 0.73248077421585 * head;
                var weighted = head + b1;
                b1 = -2 * head + 1.99004745483398 * weighted + b2;
                b2 = head - 0.99007225036621 * weighted;
                powers[i / HOP] += (float)(weighted * weighted * weight / HOP);
            }
        }
        return powers;
    }
}
