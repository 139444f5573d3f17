namespace Vandrel.Engine.Audio;

/// <summary>The whole line as smooth movements, one value per millisecond.</summary>
internal sealed class MouthTrack
{
    public const int FRAMES_PER_SECOND = 1000;
    const float RELEASE = 0.12f;

    public MouthTrack(IReadOnlyList<Syllable> line, VoiceCharacter who, float stretch)
    {
        var seconds = line.Sum(syllable => syllable.Seconds) * stretch + RELEASE;
        Length = (int)(seconds * FRAMES_PER_SECOND);
        F1 = new float[Length];
        F2 = new float[Length];
        F3 = new float[Length];
        Voice = new float[Length];
        Breath = new float[Length];
        Hiss = new float[Length];
        HissPitch = new float[Length];
        Melody = new float[Length];
        VibratoDepth = new float[Length];

        var at = 0;
        foreach (var syllable in line)
        {
            var length = Math.Min((int)(syllable.Seconds * stretch * FRAMES_PER_SECOND), Length - at);
            PlaceSyllable(syllable, who, at, length);
            at += length;
        }
        CloseLine(at);
        Smooth(F1, 0.016f);
        Smooth(F2, 0.018f);
        Smooth(F3, 0.018f);
        Smooth(Voice, 0.009f);
        Smooth(Breath, 0.008f);
        Smooth(Hiss, 0.005f);
        Smooth(Melody, 0.014f);
        Smooth(VibratoDepth, 0.03f);
    }

    public int Length { get; }
    public float[] F1 { get; }
    public float[] F2 { get; }
    public float[] F3 { get; }
    public float[] Voice { get; }
    public float[] Breath { get; }
    public float[] Hiss { get; }
    public float[] HissPitch { get; }
    public float[] Melody { get; }
    public float[] VibratoDepth { get; }

    void PlaceSyllable(Syllable syllable, VoiceCharacter who, int at, int length)
    {
        PlaceMelody(syllable, who, at, length);
        if (syllable.IsRest)
        {
            var rest = at > 0 ? new Mouth(F1[at - 1], F2[at - 1], F3[at - 1], 0f) : new Mouth(500, 1500, 2500, 0f);
            Place(rest, at, length, 0f);
            return;
        }
        var sounds = syllable.Sounds;
        var vowels = sounds.Count(Phonemes.IsVowel);
        var fixedPart = sounds.Where(c => !Phonemes.IsVowel(c)).Sum(c => Phonemes.Consonant(c).Seconds) * FRAMES_PER_SECOND;
        var shrink = vowels == 0 ? length / fixedPart : MathF.Min(1f, 0.55f * length / MathF.Max(fixedPart, 1f));
        var vowelLength = vowels == 0 ? 0f : (length - fixedPart * shrink) / vowels;
        float position = at;
        for (var i = 0; i < sounds.Length; i++)
        {
            var vowel = Phonemes.IsVowel(sounds[i]);
            var next = position + (vowel ? vowelLength : Phonemes.Consonant(sounds[i]).Seconds * FRAMES_PER_SECOND * shrink);
            var stop = i == sounds.Length - 1 ? at + length : (int)next;
            Place(MouthFor(sounds, i), (int)position, stop - (int)position, syllable.Stress);
            position = next;
        }
        ShapeLoudness(at, length);
    }

    void PlaceMelody(Syllable syllable, VoiceCharacter who, int at, int length)
    {
        var melody = Melody.AsSpan(at, length);
        // The curve is geometric between positive numbers; in semitones that is close enough to straight.
        syllable.Melody.Fill(melody, who.Swing);
        var scoop = Math.Min(length / 3, 45);
        for (var i = 0; i < scoop; i++) melody[i] -= who.Scoop * (1f - (float)i / scoop);
        for (var i = 140; i < length; i++) VibratoDepth[at + i] = MathF.Min(1f, (i - 140) / 150f);
    }

    static Mouth MouthFor(string sounds, int index)
    {
        var sound = sounds[index];
        if (Phonemes.IsVowel(sound)) return Phonemes.Vowel(sound);
        var mouth = Phonemes.Consonant(sound).Mouth;
        if (sound != 'h') return mouth;
        var neighbour = sounds.Skip(index).Concat(sounds.Take(index).Reverse()).FirstOrDefault(Phonemes.IsVowel, 'E');
        var vowel = Phonemes.Vowel(neighbour);
        return mouth with { F1 = vowel.F1, F2 = vowel.F2, F3 = vowel.F3 };
    }

    void Place(Mouth mouth, int at, int length, float stress)
    {
        for (var i = Math.Max(at, 0); i < Math.Min(at + length, Length); i++)
        {
            F1[i] = mouth.F1;
            F2[i] = mouth.F2;
            F3[i] = mouth.F3;
            Voice[i] = mouth.Voice * stress;
            Breath[i] = mouth.Breath * stress;
            Hiss[i] = mouth.Hiss * stress;
            HissPitch[i] = mouth.HissPitch;
        }
    }

    /// <summary>A syllable swells a little and then relaxes, as one push of air does.</summary>
    void ShapeLoudness(int at, int length)
    {
        for (var i = 0; i < length; i++)
        {
            var part = (float)i / length;
            Voice[at + i] *= 0.45f + 0.55f * MathF.Sin(MathF.PI * MathF.Pow(part, 0.65f));
        }
    }

    void CloseLine(int at)
    {
        var last = Math.Max(at - 1, 0);
        for (var i = at; i < Length; i++)
        {
            (F1[i], F2[i], F3[i], Melody[i]) = (F1[last], F2[last], F3[last], Melody[last] - 0.015f * (i - at));
            Voice[i] = Voice[last] * MathF.Exp(-(i - at) / 22f);
            HissPitch[i] = HissPitch[last];
        }
    }

    /// <summary>Averages forwards and backwards, so that movements are round but not late.</summary>
    static void Smooth(float[] track, float seconds)
    {
        if (track.Length == 0) return;
        var share = 1f / (1f + seconds * FRAMES_PER_SECOND);
        var value = track[0];
        for (var i = 0; i < track.Length; i++) track[i] = value += share * (track[i] - value);
        value = track[^1];
        for (var i = track.Length - 1; i >= 0; i--) track[i] = value += share * (track[i] - value);
    }
}
