namespace Vandrel.Engine.Audio;

/// <summary>The figures by which a sound is judged without ears.</summary>
public sealed record Figures(
    double seconds, float peakDb, float integratedLufs, float momentaryLufs, float attackMs,
    float centroidHz, float harshShare, float dcOffset, float startJumpDb, float endJumpDb)
{
    const float HARSH_FROM = 5000f;

    public static Figures Of(Clip clip)
    {
        var peak = Samples.Peak(clip.samples);
        (var centroid, var harsh) = Brightness(clip);
        return new Figures(
            clip.seconds, Db(peak), Loudness.Integrated(clip), Loudness.Momentary(clip), Attack(clip),
            centroid, harsh, clip.samples.Average(), Db(Edge(clip, 0) / peak), Db(Edge(clip, clip.frames - 1) / peak));
    }

    public override string ToString() =>
        $"length {seconds,7:0.000} s   peak {peakDb,6:0.0} dBFS   integrated {integratedLufs,6:0.0} LUFS   loudest 0.4 s {momentaryLufs,6:0.0} LUFS\n" +
        $"attack {attackMs,6:0.0} ms   centroid {centroidHz,6:0} Hz   above 5 kHz {harshShare * 100,4:0.0} %   " +
        $"DC {dcOffset,8:0.00000}   ends {startJumpDb:0}/{endJumpDb:0} dB";

    static float Db(float gain) => Values.GainToDecibels(gain);

    static float Edge(Clip clip, int frame) =>
        Enumerable.Range(0, clip.channels).Max(c => MathF.Abs(clip.samples[frame * clip.channels + c]));

    /// <summary>Milliseconds from 10 % to 90 % of the highest level, followed in steps of one millisecond.</summary>
    static float Attack(Clip clip)
    {
        const int step = Clip.RATE / 1000;
        var levels = new float[Math.Min(clip.frames, 5 * Clip.RATE) / step + 1];
        for (var i = 0; i < levels.Length * step && i < clip.frames; i++)
        {
            levels[i / step] = MathF.Max(levels[i / step], MathF.Abs(clip.samples[i * clip.channels]));
        }
        var top = levels.Max();
        var high = Array.FindIndex(levels, level => level >= 0.9f * top);
        var low = high;
        while (low > 0 && levels[low - 1] > 0.1f * top) low--;
        return high - low + 1;
    }

    /// <summary>The centroid weighs by amplitude, the share above 5 kHz by energy.</summary>
    static (float centroid, float harsh) Brightness(Clip clip)
    {
        double energy = 1e-12, harsh = 0, total = 1e-12, weighted = 0;
        var hop = Math.Max(Spectrum.SIZE / 2, clip.frames / 400);
        for (var frame = -Spectrum.SIZE / 2; frame < clip.frames; frame += hop)
        {
            var power = Spectrum.PowerAt(clip, frame);
            for (var bin = 1; bin < power.Length; bin++)
            {
                float amplitude = MathF.Sqrt(power[bin]), hertz = Spectrum.BinToHertz(bin);
                total += amplitude;
                weighted += amplitude * hertz;
                energy += power[bin];
                if (hertz > HARSH_FROM) harsh += power[bin];
            }
        }
        return ((float)(weighted / total), (float)(harsh / energy));
    }
}
