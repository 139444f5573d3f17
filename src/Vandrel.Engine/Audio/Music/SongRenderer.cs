namespace Vandrel.Engine.Audio;

/// <summary>Plays a score with the library's instruments into a stereo clip.</summary>
internal sealed class SongRenderer(SoundLibrary library, Song song)
{
    const float InstrumentLoudness = -23f;
    const float LongestTail = 4f;
    const float LengthStep = 0.02f;

    readonly Dictionary<(string, int, int, int), float[]> played = [];
    readonly Dictionary<string, float> instrumentGains = [];
    readonly Dice dice = new(12345);

    public Clip Render()
    {
        var clip = new Clip(Mix(_ => true), 2, song.Loops);
        SetLoudness(clip);
        return clip;
    }

    /// <summary>How loud each track is alone, in decibels relative to the whole band.</summary>
    public Dictionary<string, float> Balance()
    {
        float whole = Loudness.Integrated(new Clip(Mix(_ => true), 2));
        return song.Tracks.Values.ToDictionary(track => track.Name, track => Loudness.Integrated(new Clip(Mix(other => other == track), 2)) - whole);
    }

    float[] Mix(Func<Track, bool> plays)
    {
        var score = new Score(song);
        double secondsPerBeat = 60.0 / song.Tempo;
        int length = (int)Math.Round(score.Beats * secondsPerBeat * Clip.Rate);
        int total = length + (int)(LongestTail * Clip.Rate);
        var stereo = new float[total * 2];
        var room = new float[total];
        foreach (Note note in score.Notes.Where(note => plays(note.Track))) Play(note, secondsPerBeat, stereo, room);
        AddRoom(stereo, room);
        return song.Loops ? Fold(stereo, length * 2) : FadeOut(stereo);
    }

    void Play(Note note, double secondsPerBeat, float[] stereo, float[] room)
    {
        Track track = note.Track;
        SoundDesign instrument = library.Design(track.Instrument);
        int root = (int)MathF.Round(instrument.Root);
        int pitch = note.Pitch ?? root;
        float seconds = (float)(note.Beats * secondsPerBeat * track.Gate);
        float[] sound = Sound(track.Instrument, instrument, pitch - root, (int)(seconds / LengthStep) + 1);

        bool offBeat = Math.Abs(note.Beat * 2 % 2 - 1) < 0.01;
        double time = (note.Beat + (offBeat ? song.Swing * 0.5 : 0)) * secondsPerBeat + note.Delay + track.Human * (dice.Next() + dice.Next()) * 0.5;
        int first = Math.Max(0, (int)(time * Clip.Rate));
        float gain = note.Force * (1f + 4f * track.Human * dice.Next()) * Values.DecibelsToGain(track.Level) * instrumentGains[track.Instrument];
        float left = gain * MathF.Sqrt(0.5f * (1f - track.Pan)), right = gain * MathF.Sqrt(0.5f * (1f + track.Pan));
        float send = gain * Values.DecibelsToGain(track.Room);
        int stop = Math.Min(sound.Length, room.Length - first);
        for (int i = 0; i < stop; i++)
        {
            stereo[(first + i) * 2] += sound[i] * left;
            stereo[(first + i) * 2 + 1] += sound[i] * right;
            room[first + i] += sound[i] * send;
        }
    }

    /// <summary>Equal notes are rendered once; three variations alternate so that repeated notes don't sound stamped.</summary>
    float[] Sound(string name, SoundDesign instrument, int semitones, int lengthSteps)
    {
        if (!instrumentGains.ContainsKey(name))
        {
            var sample = new Clip(instrument.RenderRaw(0f, 0.5f, 0), 1);
            instrumentGains[name] = Values.DecibelsToGain(InstrumentLoudness - Loudness.Momentary(sample));
        }
        int variation = (int)(dice.Chance() * 2.999f);
        (string, int, int, int) key = (name, semitones, lengthSteps, variation);
        if (!played.TryGetValue(key, out float[]? sound))
        {
            played[key] = sound = instrument.RenderRaw(semitones, lengthSteps * LengthStep, variation);
        }
        return sound;
    }

    void AddRoom(float[] stereo, float[] room)
    {
        Settings settings = song.Room;
        var reverb = new Reverb(settings.Number("size", 1.2f), settings.Number("seconds", 1.4f), settings.Number("damping", 0.45f));
        settings.RejectUnread();
        var lowCut = new Filter();
        lowCut.Tune(180f, 0.7f);
        for (int i = 0; i < room.Length; i++) room[i] = lowCut.Run(room[i], FilterKind.High);
        var left = new float[room.Length];
        var right = new float[room.Length];
        reverb.Process(room, left, right);
        for (int i = 0; i < room.Length; i++)
        {
            stereo[i * 2] += left[i];
            stereo[i * 2 + 1] += right[i];
        }
    }

    void SetLoudness(Clip clip)
    {
        Family family = library.Mix["music"];
        float gain = Values.DecibelsToGain(family.Loudness + song.Gain - Loudness.Integrated(clip));
        float peak = Samples.Peak(clip.Samples) * gain;
        gain *= MathF.Min(1f, Values.DecibelsToGain(family.Peak) / peak);
        Samples.Scale(clip.Samples, gain);
    }

    /// <summary>Notes that ring past the end go on at the start.</summary>
    static float[] Fold(float[] stereo, int length)
    {
        for (int i = length; i < stereo.Length; i++) stereo[i % length] += stereo[i];
        return stereo[..length];
    }

    static float[] FadeOut(float[] stereo)
    {
        float limit = Samples.Peak(stereo) * 0.001f;
        int end = stereo.Length / 2;
        while (end > 1 && MathF.Abs(stereo[end * 2 - 1]) < limit && MathF.Abs(stereo[end * 2 - 2]) < limit) end--;
        int fade = Math.Min(end, Clip.Rate / 5);
        for (int i = 0; i < fade; i++)
        {
            stereo[(end - 1 - i) * 2] *= (float)i / fade;
            stereo[(end - 1 - i) * 2 + 1] *= (float)i / fade;
        }
        return stereo[..(end * 2)];
    }
}
