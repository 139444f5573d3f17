namespace Vandrel.Engine.Audio;

/// <summary>A sound ready to render: its layers and what happens to their sum. Never changes, so any thread may use it.</summary>
internal sealed class SoundDesign
{
    const float QUIET = 0.0006f; // -64 dB below the peak counts as silence

    readonly List<Layer> layers;
    readonly Finish finish;
    readonly float transpose, size, vary, detune, loopSeconds;
    readonly uint seed;

    public SoundDesign(string name, Settings clip, List<Layer> layers, Finish finish)
    {
        this.layers = layers;
        this.finish = finish;
        family = clip.Word("family", "");
        gain = clip.Number("gain", 0f);
        transpose = clip.Number("transpose", 0f);
        size = clip.Number("size", 1f);
        vary = clip.Number("vary", 1f);
        detune = clip.Number("detune", 0f);
        loopSeconds = clip.Number("loop", 0f);
        seed = clip.Has("seed") ? (uint)clip.Number("seed", 0f) : Dice.SeedOf(name);
        root = Values.HertzToNote(clip.Number("root", Values.NoteToHertz(60f)));
        variations = (int)clip.Number("variations", 1f);
        clip.RejectUnread();
    }

    public string family { get; }

    /// <summary>Decibels above or below the family's loudness.</summary>
    public float gain { get; }

    /// <summary>How many different renderings the game should alternate.</summary>
    public int variations { get; }

    /// <summary>The note that an instrument plays when it is not transposed.</summary>
    public float root { get; }

    /// <summary>The notes that it has by name. A loop outlasts every chord.</summary>
    public IReadOnlyList<TimedNote> timedNotes => [.. layers.SelectMany(layer => layer.timedNotes)
        .Select(note => loopSeconds > 0f ? note with { to = float.PositiveInfinity } : note)];

    /// <summary>Renders at the family's loudness. Variation 0 is the sound exactly as written.</summary>
    public Clip Render(int variation, Family family)
    {
        bool loops = loopSeconds > 0f, isWide = family.isWide && finish.hasRoom && !loops;
        var (sound, side) = Render(0f, 0.3f, variation, isWide);
        sound = loops ? Fold(sound, (int)(loopSeconds * Clip.RATE)) : Trim(sound);
        if (isWide) sound = Spread(sound, side);
        var clip = new Clip(sound, isWide ? 2 : 1, loops);
        SetLoudness(clip, family);
        return clip;
    }

    /// <summary>Renders without trimming or loudness target, as the sequencer needs it.</summary>
    public float[] RenderRaw(float semitones, float noteSeconds, int variation) => Render(semitones, noteSeconds, variation, isWide: false).middle;

    (float[] middle, float[] side) Render(float semitones, float noteSeconds, int variation, bool isWide)
    {
        var dice = new Dice(seed + (uint)variation * 7919u);
        var looseness = variation == 0 ? 0f : vary;
        var pitch = semitones + transpose + (variation == 0 ? 0f : detune * dice.Next());
        var stretch = MathF.Sqrt(size) * (1f + 0.06f * looseness * dice.Next());
        var take = new Take(Values.SemitonesToRatio(pitch) / size, 1f / MathF.Pow(size, 0.7f), stretch, noteSeconds, looseness, dice);
        var seconds = layers.Max(layer => layer.End(take)) + finish.tailSeconds;
        var sound = new float[(int)(seconds * Clip.RATE) + 1];
        foreach (var layer in layers) layer.AddTo(sound, take);
        var side = isWide ? new float[sound.Length] : [];
        finish.Apply(sound, side);
        return (sound, side);
    }

    /// <summary>Two channels of what is heard in the middle and what tells the sides apart.</summary>
    static float[] Spread(float[] middle, float[] side)
    {
        var both = new float[middle.Length * 2];
        for (var i = 0; i < middle.Length; i++)
        {
            // The sides end as softly as the middle.
            var apart = side[i] * MathF.Min(1f, (middle.Length - 1 - i) / (Clip.RATE * 0.01f));
            both[i * 2] = middle[i] + apart;
            both[i * 2 + 1] = middle[i] - apart;
        }
        return both;
    }

    void SetLoudness(Clip clip, Family family)
    {
        var sound = clip.samples;
        var loudness = family.name == "music" ? Loudness.Integrated(clip) : Loudness.Momentary(clip);
        var peak = Samples.Peak(sound);
        var wanted = Values.DecibelsToGain(family.loudness + gain - loudness);
        var allowed = Values.DecibelsToGain(family.peak) / MathF.Max(peak, 1e-6f);
        var factor = MathF.Min(wanted, allowed);
        Samples.Scale(sound, factor);
    }

    /// <summary>Cuts the silent end and rounds off both edges.</summary>
    static float[] Trim(float[] sound)
    {
        var limit = Samples.Peak(sound) * QUIET;
        var end = sound.Length;
        while (end > 1 && MathF.Abs(sound[end - 1]) < limit) end--;
        var trimmed = sound[..end];
        int fadeOut = Math.Min(end / 4, Clip.RATE / 100), fadeIn = Math.Min(end / 4, 16);
        for (var i = 0; i < fadeOut; i++) trimmed[end - 1 - i] *= (float)i / fadeOut;
        for (var i = 0; i < fadeIn; i++) trimmed[i] *= (float)i / fadeIn;
        return trimmed;
    }

    /// <summary>Adds everything after the loop's end to its start, so that the ringing goes on across the seam.</summary>
    static float[] Fold(float[] sound, int length)
    {
        var loop = new float[length];
        for (var i = 0; i < sound.Length; i++) loop[i % length] += sound[i];
        return loop;
    }
}
