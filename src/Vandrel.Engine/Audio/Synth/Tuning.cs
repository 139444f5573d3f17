namespace Vandrel.Engine.Audio;

/// <summary>A note that a sound has by name, and from when to when it is clearly heard.</summary>
public readonly record struct TimedNote(int note, float from, float to);

/// <summary>
/// How a sound keeps to the chord under it. In the key of all music, only two pairs of notes lie a semitone apart: E and F, A and B flat.
/// Where the chord has one of a pair, a sound takes that one, too. Across a change from one to the other it takes the note below both.
/// </summary>
public readonly record struct Tuning(Tuning.Pair eOrF, Tuning.Pair aOrBb)
{
    public enum Pair { AsWritten, Lower, Upper, Below }

    const int E = 4, A = 9;

    /// <param name="sounding">What the music holds between two moments after the sound's beginning.</param>
    public static Tuning To(IReadOnlyList<TimedNote> notes, Func<float, float, NoteSet> sounding)
    {
        return new(Choose(E), Choose(A));

        Pair Choose(int lower)
        {
            float from = float.PositiveInfinity, to = 0f;
            bool hasLower = false, hasUpper = false;
            foreach (var note in notes)
            {
                var above = (note.note - lower) % 12;
                if (above is not (0 or 1)) continue;
                (from, to) = (MathF.Min(from, note.from), MathF.Max(to, note.to));
                if (above == 0) hasLower = true;
                else hasUpper = true;
            }
            if (!hasLower && !hasUpper) return Pair.AsWritten;
            var music = sounding(from, to);
            bool isLower = music.Has(lower), isUpper = music.Has(lower + 1);
            if (!(hasLower && isUpper || hasUpper && isLower)) return Pair.AsWritten;
            return isLower && isUpper ? Pair.Below : isLower ? Pair.Lower : Pair.Upper;
        }
    }

    public int Move(int note) => (note % 12) switch
    {
        E or E + 1 => Move(note, E, eOrF),
        A or A + 1 => Move(note, A, aOrBb),
        _ => note,
    };

    static int Move(int note, int lower, Pair pair) => note - note % 12 + pair switch
    {
        Pair.Lower => lower,
        Pair.Upper => lower + 1,
        Pair.Below => lower - 2,
        _ => note % 12,
    };
}
