/*
 * Synthesises a drum hit from five sines at fixed ratios that share one running phase, so that
 * they all bend together. The lowest mode keeps its level here and is ended by the envelope that
 * Layer applies afterwards, while the higher ones also fade by themselves.
 */
namespace Vandrel.Engine.Audio;

/// <summary>A struck skin: drum modes whose pitch starts high and relaxes.</summary>
internal sealed class DrumLayer : Layer
{
    static readonly (float ratio, float level, float ring)[] modes =
        [(1f, 1f, 1f), (1.594f, 0.45f, 0.6f), (2.136f, 0.28f, 0.45f), (2.296f, 0.18f, 0.4f), (2.918f, 0.10f, 0.3f)];

    readonly float ring, bend, bendTime, skin;

    public DrumLayer(Settings settings) : base(settings, 0.0015f, 0f, settings.Number("ring", 0.3f))
    {
        ring = settings.Number("ring", 0.3f);
        bend = settings.Number("bend", 0.6f);
        bendTime = settings.Number("bendtime", 0.025f);
        skin = settings.Number("skin", 0.6f);
    }

    protected override void Generate(Span<float> sound, Take take, float pitchRatio)
    {
        double hertz = pitch.first * pitchRatio / Clip.RATE;
        double bending = bend, relax = Math.Exp(-1 / (bendTime * take.stretch * Clip.RATE));
        Span<float> levels = stackalloc float[modes.Length];
        Span<float> falls = stackalloc float[modes.Length];
        for (var m = 0; m < modes.Length; m++)
        {
            levels[m] = m == 0 ? 1f : modes[m].level * skin;
            // Higher modes fall to e^-4, about 2 percent, within their own ring time, so the hit
            // gets duller as it fades.
            falls[m] = m == 0 ? 1f : MathF.Exp(-4f / (ring * modes[m].ring * take.stretch * Clip.RATE));
        }
        double phase = 0;
        for (var i = 0; i < sound.Length; i++)
        {
            var sum = 0f;
            for (var m = 0; m < modes.Length; m++)
            {
                // The phase counts turns and must not be wrapped at 1: most ratios aren't whole
                // numbers, and their sines would jump.
                sum += levels[m] * WaveTable.SineAt(phase * modes[m].ratio);
                levels[m] *= falls[m];
            }
            sound[i] = sum * 0.7f;
            // With bend 0.6 the pitch starts at 1.6 times its goal and is at about 1.22 after
            // bendTime, when bending has shrunk to 0.6 / e.
            phase += hertz * (1 + bending);
            bending *= relax;
        }
    }
}
