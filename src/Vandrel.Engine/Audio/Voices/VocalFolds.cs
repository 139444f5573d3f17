namespace Vandrel.Engine.Audio;

/// <summary>
/// The source of a voice: pulses of air, with breath that comes through while the folds are open.
/// Louder syllables close the folds faster, so they are brighter and, for a rough voice, rougher.
/// </summary>
internal sealed class VocalFolds(Dice dice, float rough, float breath, float bright)
{
    readonly float openPart = 0.74f - 0.22f * bright;
    readonly float softClosing = 0.005f + 0.05f * (1f - bright) * (1f - bright);

    double phase;
    float pulseGain = 1f, pulseLength = 1f, closing = 0.02f, growl;
    readonly float presence = 5f + 8f * bright;
    float air, rumble, previous;
    bool evenPulse;

    public float Next(float hertz, float voice, float extraBreath)
    {
        phase += hertz / Clip.RATE * pulseLength;
        if (phase >= 1.0) StartPulse(voice);
        var at = (float)phase;
        float pulse;
        if (at < openPart)
        {
            var part = at / openPart;
            pulse = part * (2f - 3f * part);
        }
        else pulse = -MathF.Exp((openPart - at) / closing);

        air += 0.5f * (dice.Next() - air);
        rumble += 0.09f * (air - rumble);
        var opening = at < openPart ? 1f : 0.3f;
        var wind = (air - rumble) * (breath * voice * opening * 0.6f + extraBreath * 0.2f * (0.5f + breath));
        var value = pulse * voice * pulseGain * (1f - 0.4f * breath);
        var lifted = value + presence * (value - previous); // lips radiate high tones better than low ones
        previous = value;
        return lifted + 1.6f * wind;
    }

    /// <summary>Roughness: every second pulse is weaker, and all differ a little.</summary>
    void StartPulse(float voice)
    {
        phase -= 1.0;
        evenPulse = !evenPulse;
        growl += 0.25f * (dice.Next() - growl);
        var strain = rough * Math.Clamp(voice, 0f, 1.2f);
        var uneven = evenPulse ? -0.35f : 0.35f;
        pulseGain = 1f + strain * (uneven + 0.5f * growl) + 0.02f * dice.Next();
        pulseLength = 1f + strain * (0.02f * dice.Next() + (evenPulse ? 0.012f : -0.012f)) + 0.003f * dice.Next();
        closing = softClosing * (2f - Math.Clamp(voice, 0f, 1.4f));
    }
}
