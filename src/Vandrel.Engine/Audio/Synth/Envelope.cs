/*
 * Shapes the loudness of one strike in place. Layer first asks Seconds how long the strike lasts,
 * cuts a buffer of at most that length, and passes it to Apply, which multiplies in the rise, the
 * fall and an optional curve. The arguments of the constructor are defaults that the settings can
 * override.
 */
namespace Vandrel.Engine.Audio;

/// <summary>Loudness over time: a smooth rise, a level part, an exponential fall that ends at exactly zero.</summary>
internal sealed class Envelope
{
    const float FALL_DEPTH = 6.9f; // natural units: 60 dB

    readonly float attack;
    readonly float hold;
    readonly float decay;
    readonly bool holdsNote;
    readonly Curve? shape;

    public Envelope(Settings settings, float attack, float hold, float decay)
    {
        this.attack = settings.Number("attack", attack);
        this.decay = settings.Number("decay", decay);
        holdsNote = settings.Word("hold", "") == "note";
        this.hold = holdsNote ? 0f : settings.Number("hold", hold);
        shape = settings.Has("shape") ? settings.Curve("shape", 1f) : null;
    }

    /// <summary>Seconds until it has fallen by a quarter of its way.</summary>
    public float clear => attack + hold + decay / 4f;

    public float Seconds(Take take) => (attack + decay) * take.stretch + Hold(take);

    public void Apply(Span<float> sound, Take take)
    {
        var rise = Math.Min((int)(attack * take.stretch * Clip.RATE), sound.Length);
        // The fall gets whatever the rise and the hold leave over, so a strike cut short by the
        // end of the mix still fades out instead of clicking.
        var fallStart = Math.Min(rise + (int)(Hold(take) * Clip.RATE), sound.Length);
        for (var i = 0; i < rise; i++)
        {
            var part = (i + 0.5f) / rise;
            sound[i] *= part * part * (3f - 2f * part);
        }
        ApplyFall(sound[fallStart..]);
        if (shape is null) return;
        var track = System.Buffers.ArrayPool<float>.Shared.Rent(sound.Length);
        shape.Fill(track.AsSpan(0, sound.Length), 1f, take.stretch);
        for (var i = 0; i < sound.Length; i++) sound[i] *= track[i];
        System.Buffers.ArrayPool<float>.Shared.Return(track);
    }

    static void ApplyFall(Span<float> sound)
    {
        if (sound.Length == 0) return;
        var floor = MathF.Exp(-FALL_DEPTH);
        double gain = 1, step = Math.Exp(-FALL_DEPTH / sound.Length);
        for (var i = 0; i < sound.Length; i++)
        {
            // Taking off the floor and scaling back up makes the fall start at 1 and head for 0
            // rather than 0.001. Halfway through, the gain is about 0.031.
            sound[i] *= ((float)gain - floor) / (1f - floor);
            gain *= step;
        }
    }

    /// <summary>
    /// A held note lasts as long as the take says, whatever the stretch; the attack counts as part
    /// of it.
    /// </summary>
    float Hold(Take take) => holdsNote ? MathF.Max(take.noteSeconds - attack, 0.01f) : hold * take.stretch;
}
