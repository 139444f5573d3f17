/*
 * Synthesises a struck body as a sum of decaying sines, one for each row that ModesOf lists for
 * the material. Generate turns the rows into frequencies, levels and ring times and gathers them
 * in a ModeGroup, which adds them to the buffer up to four at a time. Layer hands over a cleared
 * buffer, then filters the result and lays the envelope over it.
 */
using System.Numerics;

namespace Vandrel.Engine.Audio;

/// <summary>A struck solid body: each mode is a sine that rings and dies on its own.</summary>
internal sealed class BarLayer : Layer
{
    readonly record struct Mode(float ratio, float level, float ring);

    readonly Mode[] modes;
    readonly float ring, hard;

    /// <summary>
    /// The modes die on their own, so by default the envelope stays level for 85 percent of the
    /// ring and only brings the rest down to zero.
    /// </summary>
    public BarLayer(Settings settings) : base(settings, 0.0012f, settings.Number("ring", 0.6f) * 0.85f, settings.Number("ring", 0.6f) * 0.15f)
    {
        ring = settings.Number("ring", 0.6f);
        hard = settings.Number("hard", 0.5f);
        var material = settings.Word("material", "wood");
        modes = ModesOf(material) ?? throw new SoundTextException(settings.place, $"unknown material '{material}'");
    }

    /// <summary>
    /// A mode with ring factor 1 falls 60 decibels in ring seconds, so 15 take a quarter. The
    /// envelope's figure would include its level part: about 0.53 seconds instead of 0.15 at the
    /// default ring.
    /// </summary>
    protected override float clear => ring / 4f;

    protected override void Generate(Span<float> sound, Take take, float pitchRatio)
    {
        var hertz = pitch.first * pitchRatio;
        var malletLimit = 400f * MathF.Pow(2f, hard * 5.5f);
        var group = new ModeGroup();
        foreach (var mode in modes)
        {
            var frequency = hertz * mode.ratio * (mode.ratio == 1f ? 1f : take.Wobble(0.004f));
            if (frequency > 15000f) continue;
            // A soft mallet loses the highs: a mode at malletLimit is halved, one at four times
            // that keeps a ninth. The limit is 400 hertz at hard 0 and about 2690 at 0.5.
            var level = mode.level / (1f + MathF.Pow(frequency / malletLimit, 1.5f));
            // A Vector4 has no fifth element, so a full group must be emptied before the next mode
            // goes in.
            if (group.isFull) group.AddTo(sound);
            group.Take(frequency, level * 0.7f, ring * mode.ring * take.stretch);
        }
        group.AddTo(sound);
    }

    /// <summary>Up to four modes that are computed in one go, each as a sine that feeds on its own last two samples.</summary>
    struct ModeGroup
    {
        Vector4 feedback, loss, start;
        float longest;
        int count;

        public readonly bool isFull => count == 4;

        public void Take(float hertz, float level, float ring)
        {
            var turn = 2 * Math.PI * hertz / Clip.RATE;
            // After ring seconds the factor has shrunk to e^-6.9, about a thousandth or 60
            // decibels.
            var radius = Math.Exp(-6.9 / (ring * Clip.RATE));
            feedback = feedback.WithElement(count, (float)(2 * radius * Math.Cos(turn)));
            loss = loss.WithElement(count, (float)(-radius * radius));
            // The first sample after the sine's zero. With zero before it, the recurrence yields
            // level * radius^n * sin((n + 1) * turn).
            start = start.WithElement(count, level * (float)Math.Sin(turn));
            longest = MathF.Max(longest, ring);
            count++;
        }

        public void AddTo(Span<float> sound)
        {
            Vector4 last = start, before = Vector4.Zero;
            var length = Math.Min(sound.Length, (int)(longest * 1.2f * Clip.RATE));
            for (var i = 0; i < length; i++)
            {
                sound[i] += Vector4.Dot(last, Vector4.One);
                (before, last) = (last, feedback * last + loss * before);
            }
            this = default;
        }
    }

    /// <summary>
    /// Ratios multiply the pitch and rings the layer's ring: the second wood mode lasts 0.35 * 0.6
    /// = 0.21 seconds at the default.
    /// </summary>
    static Mode[]? ModesOf(string material) => material switch
    {
        "wood" => [new(1f, 1f, 1f), new(3.99f, 0.50f, 0.35f), new(9.9f, 0.35f, 0.12f)],
        "block" => [new(1f, 1f, 1f), new(1.47f, 0.5f, 0.7f), new(2.56f, 0.5f, 0.5f), new(4.1f, 0.45f, 0.3f), new(7.2f, 0.3f, 0.2f)],
        "kalimba" => [new(1f, 1f, 1f), new(2f, 0.22f, 0.5f), new(5.4f, 0.45f, 0.14f), new(11.2f, 0.3f, 0.06f)],
        "metal" => [new(1f, 1f, 1f), new(2.756f, 0.60f, 0.55f), new(5.404f, 0.45f, 0.3f), new(8.93f, 0.25f, 0.15f)],
        "bell" => [new(0.5f, 0.15f, 1f), new(1f, 1f, 1f), new(2f, 0.55f, 0.7f), new(3f, 0.45f, 0.45f), new(4.2f, 0.35f, 0.3f), new(5.43f, 0.25f, 0.2f)],
        "glass" => [new(1f, 1f, 1f), new(2.32f, 0.50f, 0.7f), new(4.25f, 0.40f, 0.45f), new(6.63f, 0.25f, 0.25f)],
        "coin" => [new(1f, 0.7f, 1f), new(1.005f, 0.4f, 1f), new(1.73f, 0.4f, 0.7f), new(2.33f, 0.6f, 0.6f), new(3.9f, 0.6f, 0.4f), new(5.3f, 0.4f, 0.25f)],
        "blade" => [new(1f, 0.8f, 1f), new(1.83f, 0.8f, 0.9f), new(2.71f, 0.7f, 0.8f), new(3.64f, 0.6f, 0.6f), new(4.97f, 0.5f, 0.45f), new(6.4f, 0.4f, 0.3f)],
        "stone" => [new(1f, 1f, 1f), new(1.62f, 0.6f, 0.7f), new(2.46f, 0.5f, 0.5f), new(3.71f, 0.4f, 0.3f), new(6.3f, 0.3f, 0.2f)],
        _ => null,
    };
}
