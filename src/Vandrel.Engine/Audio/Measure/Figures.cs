namespace Vandrel.Engine.Audio;

/// <summary>The figures by which a sound is judged without ears.</summary>
public sealed record Figures(
    double Seconds, float PeakDb, float IntegratedLufs, float MomentaryLufs, float AttackMs,
    float CentroidHz, float HarshShare, float DcOffset, float StartJumpDb, float EndJumpDb)
{
    const float HARSH_FROM = 5000f;

    public static Figures Of(Clip clip)
    {
        var peak = Samples.Peak(clip.Samples);
        (var centroid, var harsh) = Brightness(clip);
        return new Figures(
            clip.Seconds, Db(peak), Loudness.Integrated(clip), Loudness.Momentary(clip), Attack(clip),
            centroid, harsh, clip.Samples.Average(), Db(Edge(clip, 0) / peak), Db(Edge(clip, clip.Frames - 1) / peak));
    }

    public override string ToString() =>
        $"length {Seconds,7:0.000} s   peak {PeakDb,6:0.0} dBFS   integrated {IntegratedLufs,6:0.0} LUFS   loudest 0.4 s {MomentaryLufs,6:0.0} LUFS\n" +
        $"attack {AttackMs,6:0.0} ms   centroid {CentroidHz,6:0} Hz   above 5 kHz {HarshShare * 100,4:0.0} %   " +
        $"DC {DcOffset,8:0.00000}   ends {StartJumpDb:0}/{EndJumpDb:0} dB";

    static float Db(float gain) => Values.GainToDecibels(gain);

    static float Edge(Clip clip, int frame) =>
        Enumerable.Range(0, clip.Channels).Max(c => MathF.Abs(clip.Samples[frame * clip.Channels + c]));

    /// <summary>Milliseconds from 10 % to 90 % of the highest level, followed in steps of one millisecond.</summary>
    static float Attack(Clip clip)
    {
        const int step = Clip.RATE / 1000;
        var levels = new float[Math.Min(clip.Frames, 5 * Clip.RATE) / step + 1];
        for (var i = 0; i < levels.Length * step && i < clip.Frames; i++)
        {
            levels[i / step] = MathF.Max(levels[i / step], MathF.Abs(clip.Samples[i * clip.Channels]));
        }
        var top = levels.Max();
        var high = Array.FindIndex(levels, level => level >= 0.9f * top);
        var low = high;
        while (low > 0 && levels[low - 1] > 0.1f * top) low--;
        return high - low + 1;
    }

    /// <summary>The centroid weighs by amplitude, the share above 5 kHz by energy.</summary>
    static (float Centroid, float Harsh) Brightness(Clip clip)
    {
        double energy = 1e-12, harsh = 0, total = 1e-12, weighted = 0;
        var hop = Math.Max(Spectrum.SIZE / 2, clip.Frames / 400);
        for (var frame = -Spectrum.SIZE / 2; frame < clip.Frames; frame += hop)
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
