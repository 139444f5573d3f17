/*
 * Turns syllables into parallel arrays of mouth shape, loudness and pitch that VoiceLayer reads
 * frame by frame. The constructor does the whole job: it sizes the arrays, places the syllables
 * one after another, lets the last one die away and then rounds the steps. That order matters,
 * because a rest copies the raw frame before it and smoothing must reach across syllable borders.
 */
namespace Vandrel.Engine.Audio;

/// <summary>The whole line as smooth movements, one value per millisecond.</summary>
internal sealed class MouthTrack
{
    public const int FRAMES_PER_SECOND = 1000;
    const float RELEASE = 0.12f;

    public MouthTrack(IReadOnlyList<Syllable> line, VoiceCharacter who, float stretch)
    {
        var seconds = line.Sum(syllable => syllable.seconds) * stretch + RELEASE;
        length = (int)(seconds * FRAMES_PER_SECOND);
        f1 = new float[length];
        f2 = new float[length];
        f3 = new float[length];
        voice = new float[length];
        breath = new float[length];
        hiss = new float[length];
        hissPitch = new float[length];
        melody = new float[length];
        vibratoDepth = new float[length];

        var at = 0;
        foreach (var syllable in line)
        {
            // The cast drops part of a millisecond per syllable; those scraps go to the release
            // that CloseLine fills. Math.Min keeps rounding from running past the arrays.
            var count = Math.Min((int)(syllable.seconds * stretch * FRAMES_PER_SECOND), length - at);
            PlaceSyllable(syllable, who, at, count);
            at += count;
        }
        CloseLine(at);
        Smooth(f1, 0.016f);
        Smooth(f2, 0.018f);
        Smooth(f3, 0.018f);
        Smooth(voice, 0.009f);
        Smooth(breath, 0.008f);
        Smooth(hiss, 0.005f);
        Smooth(melody, 0.014f);
        Smooth(vibratoDepth, 0.03f);
    }

    public int length { get; }
    public float[] f1 { get; }
    public float[] f2 { get; }
    public float[] f3 { get; }
    public float[] voice { get; }
    public float[] breath { get; }
    public float[] hiss { get; }
    public float[] hissPitch { get; }
    public float[] melody { get; }
    public float[] vibratoDepth { get; }

    void PlaceSyllable(Syllable syllable, VoiceCharacter who, int at, int length)
    {
        PlaceMelody(syllable, who, at, length);
        if (syllable.isRest)
        {
            // A rest keeps the last mouth shape without its voice, so the formants don't jump in
            // the silence. At frame 0 there is nothing to copy, hence the fixed shape.
            var rest = at > 0 ? new Mouth(f1[at - 1], f2[at - 1], f3[at - 1], 0f) : new Mouth(500, 1500, 2500, 0f);
            Place(rest, at, length, 0f);
            return;
        }
        var sounds = syllable.sounds;
        var vowels = sounds.Count(Phonemes.IsVowel);
        var fixedPart = sounds.Where(c => !Phonemes.IsVowel(c)).Sum(c => Phonemes.Consonant(c).seconds) * FRAMES_PER_SECOND;
        // Consonants keep their usual length unless they would fill more than 55% of the syllable.
        // In 200 frames, "skra" has 180 frames of consonants, so shrink is 110 / 180 = 0.61 and
        // the vowel gets 90. Without a vowel, the consonants stretch or shrink to fill the
        // syllable.
        var shrink = vowels == 0 ? length / fixedPart : MathF.Min(1f, 0.55f * length / MathF.Max(fixedPart, 1f));
        var vowelLength = vowels == 0 ? 0f : (length - fixedPart * shrink) / vowels;
        float position = at;
        for (var i = 0; i < sounds.Length; i++)
        {
            var vowel = Phonemes.IsVowel(sounds[i]);
            var next = position + (vowel ? vowelLength : Phonemes.Consonant(sounds[i]).seconds * FRAMES_PER_SECOND * shrink);
            // position stays a float so that cut fractions don't add up, and the last sound ends
            // exactly where the syllable does, which leaves no gap of zeros.
            var stop = i == sounds.Length - 1 ? at + length : (int)next;
            Place(MouthFor(sounds, i), (int)position, stop - (int)position, syllable.stress);
            position = next;
        }
        ShapeLoudness(at, length);
    }

    void PlaceMelody(Syllable syllable, VoiceCharacter who, int at, int length)
    {
        var part = melody.AsSpan(at, length);
        // The curve is geometric between positive numbers; in semitones that is close enough to straight.
        syllable.melody.Fill(part, who.swing);
        // The pitch starts who.scoop semitones low and climbs to the curve within a third of the
        // syllable, at most 45 ms.
        var scoop = Math.Min(length / 3, 45);
        for (var i = 0; i < scoop; i++) part[i] -= who.scoop * (1f - (float)i / scoop);
        // Vibrato waits 140 ms and is full at 290 ms, so short syllables stay plain.
        for (var i = 140; i < length; i++) vibratoDepth[at + i] = MathF.Min(1f, (i - 140) / 150f);
    }

    static Mouth MouthFor(string sounds, int index)
    {
        var sound = sounds[index];
        if (Phonemes.IsVowel(sound)) return Phonemes.Vowel(sound);
        var mouth = Phonemes.Consonant(sound).mouth;
        if (sound != 'h') return mouth;
        // Searches from the h to the end, then backwards from it, so a following vowel wins over
        // one before it; "hm" has neither and uses E.
        var neighbour = sounds.Skip(index).Concat(sounds.Take(index).Reverse()).FirstOrDefault(Phonemes.IsVowel, 'E');
        var vowel = Phonemes.Vowel(neighbour);
        return mouth with { f1 = vowel.f1, f2 = vowel.f2, f3 = vowel.f3 };
    }

    void Place(Mouth mouth, int at, int count, float stress)
    {
        for (var i = Math.Max(at, 0); i < Math.Min(at + count, length); i++)
        {
            f1[i] = mouth.f1;
            f2[i] = mouth.f2;
            f3[i] = mouth.f3;
            voice[i] = mouth.voice * stress;
            breath[i] = mouth.breath * stress;
            hiss[i] = mouth.hiss * stress;
            hissPitch[i] = mouth.hissPitch;
        }
    }

    /// <summary>A syllable swells a little and then relaxes, as one push of air does.</summary>
    void ShapeLoudness(int at, int length)
    {
        for (var i = 0; i < length; i++)
        {
            var part = (float)i / length;
            // The factor starts at 0.45, reaches 1 about a third of the way in and returns to
            // 0.45.
            voice[at + i] *= 0.45f + 0.55f * MathF.Sin(MathF.PI * MathF.Pow(part, 0.65f));
        }
    }

    /// <summary>
    /// Holds the last shape while the voice falls to 1/e in 22 ms and the pitch sinks 1.5 semitones
    /// per 100 ms. Breath and hiss stay at the arrays' zeros.
    /// </summary>
    void CloseLine(int at)
    {
        var last = Math.Max(at - 1, 0);
        for (var i = at; i < length; i++)
        {
            (f1[i], f2[i], f3[i], melody[i]) = (f1[last], f2[last], f3[last], melody[last] - 0.015f * (i - at));
            voice[i] = voice[last] * MathF.Exp(-(i - at) / 22f);
            hissPitch[i] = hissPitch[last];
        }
    }

    /// <summary>Averages forwards and backwards, so that movements are round but not late.</summary>
    static void Smooth(float[] track, float seconds)
    {
        if (track.Length == 0) return;
        // A longer time gives a slower move: 0.016 s closes 1/17 of the remaining distance per
        // frame.
        var share = 1f / (1f + seconds * FRAMES_PER_SECOND);
        var value = track[0];
        for (var i = 0; i < track.Length; i++) track[i] = value += share * (track[i] - value);
        value = track[^1];
        for (var i = track.Length - 1; i >= 0; i--) track[i] = value += share * (track[i] - value);
    }
}
