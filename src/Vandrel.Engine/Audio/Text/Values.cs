using System.Globalization;

namespace Vandrel.Engine.Audio;

/// <summary>Reads numbers and note names ("F#5"), and converts between pitch scales.</summary>
public static class Values
{
    static readonly int[] naturals = [9, 11, 0, 2, 4, 5, 7]; // A B C D E F G

    public static bool TryRead(string text, out float value, Tuning tuning = default)
    {
        if (TryReadNote(text, out var note))
        {
            value = NoteToHertz(tuning.Move(note));
            return true;
        }
        return float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value);
    }

    /// <summary>Reads a note name as a note number, where C4 is 60.</summary>
    public static bool TryReadNote(string text, out int note)
    {
        note = 0;
        if (text.Length < 2 || text[0] is < 'A' or > 'G') return false;
        var octaveAt = text[1] is '#' or 'b' ? 2 : 1;
        if (!int.TryParse(text.AsSpan(octaveAt), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var octave)) return false;
        note = 12 * (octave + 1) + PitchClass(text[..octaveAt]);
        return true;
    }

    /// <summary>Reads "C", "F#" or "Bb" as 0 to 11.</summary>
    public static int PitchClass(string name)
    {
        var natural = naturals[name[0] - 'A'];
        var shift = name.Length < 2 ? 0 : name[1] == '#' ? 1 : name[1] == 'b' ? -1 : 0;
        return (natural + shift + 12) % 12;
    }

    public static float NoteToHertz(float note) => 440f * MathF.Pow(2f, (note - 69f) / 12f);
    public static float HertzToNote(float hertz) => 69f + 12f * MathF.Log2(hertz / 440f);
    public static float SemitonesToRatio(float semitones) => MathF.Pow(2f, semitones / 12f);
    public static float DecibelsToGain(float decibels) => MathF.Pow(10f, decibels / 20f);
    public static float GainToDecibels(float gain) => 20f * MathF.Log10(MathF.Max(gain, 1e-9f));
}
