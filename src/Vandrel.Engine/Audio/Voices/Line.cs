namespace Vandrel.Engine.Audio;

/// <summary>One syllable: its sounds, its melody in semitones, its length in seconds and its stress.</summary>
internal sealed record Syllable(string sounds, Curve melody, float seconds, float stress)
{
    public bool isRest => sounds == "-";
}

/// <summary>
/// Reads a line such as "hey^0>5:.18 ya!^7>3:.4 -:.1 mm^0:.3": sounds, then ^melody, then :length.
/// A ! after the sounds stresses the syllable, a ' softens it.
/// </summary>
internal static class Line
{
    public static List<Syllable> Read(string text, string place)
    {
        var syllables = new List<Syllable>();
        foreach (var word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            var timed = word.Split(':');
            var tuned = timed[0].Split('^');
            var sounds = tuned[0].TrimEnd('!', '\'');
            var stress = tuned[0].EndsWith('!') ? 1.35f : tuned[0].EndsWith('\'') ? 0.65f : 1f;
            var seconds = 0.18f;
            var melody = Curve.Constant(0f);
            var valid = sounds == "-" || (sounds.Length > 0 && sounds.All(Phonemes.IsKnown));
            if (timed.Length > 1) valid &= Values.TryRead(timed[1], out seconds);
            if (tuned.Length > 1) valid &= Curve.TryParse(tuned[1], out melody);
            if (!valid) throw new SoundTextException(place, $"can't read the syllable '{word}'");
            syllables.Add(new Syllable(sounds, melody, seconds, stress));
        }
        return syllables;
    }
}
