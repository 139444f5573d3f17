namespace Vandrel.Engine.Audio;

/// <summary>
/// Keeps the sum of all voices below a ceiling. It looks a few milliseconds ahead, so it turns down before
/// a peak arrives and never distorts it. Feed it the mixed blocks just before the sound device.
/// </summary>
public sealed class Limiter
{
    readonly int channels, ahead;
    readonly float ceiling, release;
    readonly float[] delayed;
    readonly float[] wanted;
    int at;
    float held = 1f, smooth = 1f;

    public Limiter(int channels = 2, float ceilingDb = -1f, float aheadSeconds = 0.004f, float releaseSeconds = 0.15f)
    {
        this.channels = channels;
        ahead = Math.Max(1, (int)(aheadSeconds * Clip.RATE));
        ceiling = Values.DecibelsToGain(ceilingDb);
        release = 1f - MathF.Exp(-1f / (releaseSeconds * Clip.RATE));
        delayed = new float[ahead * channels];
        wanted = new float[ahead];
        Array.Fill(wanted, 1f);
    }

    /// <summary>The delay that the limiter adds, in frames.</summary>
    public int latency => ahead;

    /// <summary>The strongest reduction so far in decibels; a good mix stays above -3.</summary>
    public float deepestReduction { get; private set; }

    /// <summary>Works in place on interleaved samples.</summary>
    public void Process(Span<float> samples)
    {
        for (var i = 0; i < samples.Length; i += channels)
        {
            var frame = samples.Slice(i, channels);
            var gain = NextGain(PeakOf(frame));
            for (var c = 0; c < channels; c++)
            {
                var output = delayed[at * channels + c] * gain;
                delayed[at * channels + c] = frame[c];
                frame[c] = Math.Clamp(output, -ceiling, ceiling);
            }
            if (++at == ahead) at = 0;
        }
    }

    static float PeakOf(Span<float> frame)
    {
        var peak = 0f;
        foreach (var sample in frame) peak = MathF.Max(peak, MathF.Abs(sample));
        return peak;
    }

    /// <summary>The lowest gain that any frame in the look-ahead needs, reached smoothly.</summary>
    float NextGain(float peak)
    {
        wanted[at] = peak > ceiling ? ceiling / peak : 1f;
        var lowest = wanted[at];
        if (lowest < held) held = lowest;
        else if (held < 1f)
        {
            foreach (var gain in wanted) lowest = MathF.Min(lowest, gain);
            held = lowest;
        }
        smooth += (held < smooth ? 5f / ahead : release) * (held - smooth);
        if (smooth < 0.9999f) deepestReduction = MathF.Min(deepestReduction, Values.GainToDecibels(smooth));
        return smooth;
    }
}
