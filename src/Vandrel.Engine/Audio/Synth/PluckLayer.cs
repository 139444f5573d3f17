/*
 * Models a string as a delay line that holds one period. Excite fills it with shaped noise, then
 * Generate reads it round and round, and each turn makes it softer and duller before it is written
 * back. Line, damping and tuning filter together must last exactly one period, or the note is out
 * of tune.
 */
namespace Vandrel.Engine.Audio;

/// <summary>A plucked string: a short burst travels round a delay line that loses its brightness.</summary>
internal sealed class PluckLayer : Layer
{
    readonly float ring, bright, place;

    public PluckLayer(Settings settings) : base(settings, 0.001f, settings.Number("ring", 0.8f) * 0.8f, settings.Number("ring", 0.8f) * 0.2f)
    {
        ring = settings.Number("ring", 0.8f);
        bright = Math.Clamp(settings.Number("bright", 0.5f), 0f, 1f);
        place = Math.Clamp(settings.Number("place", 0.18f), 0.02f, 0.5f);
    }

    protected override float clear => ring / 4f;

    protected override void Generate(Span<float> sound, Take take, float pitchRatio)
    {
        var hertz = pitch.first * pitchRatio;
        // Also the delay in samples that the averaging below causes at low frequencies, which is
        // why the period is shortened by it.
        var damping = 0.5f * (1f - bright) * 0.9f + 0.02f;
        var period = Clip.RATE / hertz - damping;
        // Leaves between 0.3 and 1.3 samples for the tuning filter: a period of 100.1 gives 99 and
        // 1.1, not 100 and 0.1. The line needs at least one sample.
        var whole = (int)(period - 0.3f);
        var rest = period - whole;
        var tuning = (1f - rest) / (1f + rest);
        // The loss of one turn: after ring seconds, hertz * ring turns have multiplied up to a
        // thousandth.
        var loss = MathF.Pow(10f, -3f / (hertz * ring * take.stretch));

        var line = new float[whole];
        Excite(line, take.dice);
        // As if it had been going round already: filters that begin at zero leave a step in the string, and it ticks in each turn.
        float previous = line[^1], passIn = loss * previous, passOut = passIn;
        for (int i = 0, at = 0; i < sound.Length; i++)
        {
            var value = line[at];
            sound[i] = value;
            var damped = loss * ((1f - damping) * value + damping * previous);
            previous = value;
            passOut = tuning * (damped - passOut) + passIn;
            passIn = damped;
            line[at] = passOut;
            if (++at == whole) at = 0;
        }
    }

    void Excite(float[] line, Dice dice)
    {
        var smooth = 0.05f + 0.55f * bright;
        float one = 0f, two = 0f, sum = 0f;
        var burst = new float[line.Length];
        var noise = new float[line.Length];
        for (var i = 0; i < line.Length; i++) noise[i] = dice.Next();
        // Twice round, so that its ends meet.
        for (var i = 0; i < 2 * line.Length; i++)
        {
            one += smooth * (noise[i % line.Length] - one);
            two += smooth * (one - two);
            burst[i % line.Length] = two;
        }
        var comb = Math.Max(1, (int)(line.Length * place));
        for (var i = 0; i < line.Length; i++)
        {
            // Plucking at a point silences the overtones that rest there: place 0.5 removes the
            // even ones.
            line[i] = burst[i] - burst[(i + line.Length - comb) % line.Length];
            sum += line[i] * line[i];
        }
        // Brings the burst to the same loudness whatever bright and place are; the tiny addend
        // avoids a division by zero.
        var gain = 0.5f / MathF.Sqrt(sum / line.Length + 1e-9f);
        for (var i = 0; i < line.Length; i++) line[i] *= gain;
    }
}
