/*
 * Mixes all notes of a score into one stereo loop. Plan turns each note into a strike, Mix renders
 * each different sound once and adds it wherever it is struck, and AddRoom lays the reverb over
 * the result. Whatever rings past the end is folded back to the start, so that the loop closes
 * without a gap. Render then sets the loudness and packs the clip, while Balance mixes again for
 * each track and only measures.
 */
using System.Runtime.InteropServices;

namespace Vandrel.Engine.Audio;

/// <summary>Plays a score with the library's instruments into a stereo clip.</summary>
internal sealed class SongRenderer(SoundLibrary library, Song song)
{
    /// <summary>
    /// Instruments are brought to this loudness before the track's level counts, so equal levels
    /// sound about equally loud.
    /// </summary>
    const float INSTRUMENT_LOUDNESS = -23f;
    const int LONGEST_TAIL = 4 * Clip.RATE;
    /// <summary>
    /// Lengths are rounded to this grid, in seconds, so that more notes can share one rendering.
    /// </summary>
    const float LENGTH_STEP = 0.02f;
    const int ROOM_BLOCK = 4096;

    /// <summary>What an instrument plays; equal notes are rendered once.</summary>
    readonly record struct Sound(string instrument, int semitones, int lengthSteps, int variation);

    /// <summary>One note: when, how loud on each side, and how much of it reaches the room.</summary>
    readonly record struct Strike(Sound sound, int first, float left, float right, float send);

    readonly Dictionary<string, float> instrumentGains = [];
    /// <summary>
    /// The fixed seed makes a new renderer place and weigh the notes the same way each time.
    /// </summary>
    readonly Dice dice = new(12345);
    readonly Score score = new(song);
    readonly double secondsPerBeat = 60.0 / song.tempo;

    /// <summary>
    /// In frames; a stereo buffer needs twice as many samples.
    /// </summary>
    int length => (int)Math.Round(score.beats * secondsPerBeat * Clip.RATE);

    public Clip Render()
    {
        using var stereo = new Memory(length * 2);
        Mix(stereo.samples, _ => true);
        SetLoudness(stereo.samples);
        return Clip.Packed(stereo.samples, 2, loops: true);
    }

    /// <summary>How loud each track is alone, in decibels relative to the whole band.</summary>
    public Dictionary<string, float> Balance()
    {
        var whole = Measure(_ => true);
        return song.tracks.Values.ToDictionary(track => track.name, track => Measure(other => other == track) - whole);

        float Measure(Func<Track, bool> plays)
        {
            using var stereo = new Memory(length * 2);
            Mix(stereo.samples, plays);
            return Loudness.Integrated(stereo.samples, 2);
        }
    }

    /// <summary>In the managed heap, the 50 MB of a song would stay for minutes.</summary>
    sealed unsafe class Memory(int length) : IDisposable
    {
        /// <summary>
        /// Has to begin at zero, because the mix only ever adds to it.
        /// </summary>
        readonly float* start = (float*)NativeMemory.AllocZeroed((nuint)length, sizeof(float));

        /// <summary>
        /// Valid only until Dispose, which frees the memory beneath it.
        /// </summary>
        public Span<float> samples => new(start, length);

        public void Dispose() => NativeMemory.Free(start);
    }

    /// <summary>What rings past the end goes on at the start. One sound at a time, because a song has hundreds, and memory is short.</summary>
    void Mix(Span<float> stereo, Func<Track, bool> plays)
    {
        // What the room hears is needed no longer than this.
        using var room = new Memory(length + LONGEST_TAIL);
        List<Strike> strikes = [.. score.notes.Where(note => plays(note.track)).Select(Plan)];
        foreach (var equal in strikes.GroupBy(strike => strike.sound))
        {
            var sound = equal.Key;
            var samples = library.Design(sound.instrument).RenderRaw(sound.semitones, sound.lengthSteps * LENGTH_STEP, sound.variation);
            foreach (var strike in equal) Add(samples, strike, stereo, room.samples);
        }
        AddRoom(stereo, room.samples);
    }

    Strike Plan(Note note)
    {
        var track = note.track;
        var root = (int)MathF.Round(library.Design(track.instrument).root);
        // At tempo 120 with a gate of 0.95, one beat gives 0.475 seconds; that is 23 full steps,
        // and one more makes 0.48, so the sound is not cut short.
        var seconds = (float)(note.beats * secondsPerBeat * track.gate);
        // Three variations take turns, so that repeated notes don't sound stamped.
        var sound = new Sound(track.instrument, (note.pitch ?? root) - root, (int)(seconds / LENGTH_STEP) + 1, (int)(dice.Chance() * 2.999f));
        // True halfway between two beats: beat 1.5 gives 3 % 2 = 1, beat 1.25 gives 0.5. Only
        // these notes swing; a swing of 0.3 delays them by 0.15 beats.
        var offBeat = Math.Abs(note.beat * 2 % 2 - 1) < 0.01;
        var time = (note.beat + (offBeat ? song.swing * 0.5 : 0)) * secondsPerBeat + note.delay + track.human * (dice.Next() + dice.Next()) * 0.5;
        var gain = note.force * (1f + 4f * track.human * dice.Next()) * Values.DecibelsToGain(track.level) * GainOf(track.instrument);
        // Chance may move the first note to before the song, hence the floor at zero. The roots
        // keep the power of both sides together the same at any pan; in the middle each gets 0.707
        // of the gain.
        return new Strike(sound, Math.Max(0, (int)(time * Clip.RATE)),
            gain * MathF.Sqrt(0.5f * (1f - track.pan)), gain * MathF.Sqrt(0.5f * (1f + track.pan)), gain * Values.DecibelsToGain(track.room));
    }

    /// <summary>
    /// Measures half a second of the instrument at its own pitch and keeps the gain for later
    /// notes, as Plan asks for it with each one.
    /// </summary>
    float GainOf(string instrument)
    {
        if (instrumentGains.TryGetValue(instrument, out var gain)) return gain;
        var sample = new Clip(library.Design(instrument).RenderRaw(0f, 0.5f, 0), 1);
        return instrumentGains[instrument] = Values.DecibelsToGain(INSTRUMENT_LOUDNESS - Loudness.Momentary(sample));
    }

    static void Add(float[] samples, Strike strike, Span<float> stereo, Span<float> room)
    {
        // The room buffer does not wrap, so a sound ends where that buffer ends, in the stereo mix
        // too.
        var stop = Math.Min(samples.Length, room.Length - strike.first);
        // A late strike can begin past the song's end; the remainder puts it at the start of the
        // loop.
        for (int i = 0, at = strike.first * 2 % stereo.Length; i < stop; i++)
        {
            stereo[at] += samples[i] * strike.left;
            stereo[at + 1] += samples[i] * strike.right;
            room[strike.first + i] += samples[i] * strike.send;
            if ((at += 2) == stereo.Length) at = 0;
        }
    }

    void AddRoom(Span<float> stereo, Span<float> room)
    {
        var settings = song.room;
        var reverb = new Reverb(settings.Number("size", 1.2f), settings.Number("seconds", 1.4f), settings.Number("damping", 0.45f));
        settings.RejectUnread();
        var lowCut = new Filter();
        lowCut.Tune(180f, 0.7f);
        // Takes the lows out before the reverb, so that only the room's share loses them and the
        // dry mix keeps its bass.
        for (var i = 0; i < room.Length; i++) room[i] = lowCut.Run(room[i], FilterKind.High);
        var left = new float[ROOM_BLOCK];
        var right = new float[ROOM_BLOCK];
        // The room buffer is longer than the song by the tail, so the write position wraps and the
        // reverb's end falls on the song's beginning.
        for (int start = 0, at = 0; start < room.Length; start += ROOM_BLOCK)
        {
            var count = Math.Min(ROOM_BLOCK, room.Length - start);
            reverb.Process(room.Slice(start, count), left, right);
            for (var i = 0; i < count; i++)
            {
                stereo[at] += left[i];
                stereo[at + 1] += right[i];
                if ((at += 2) == stereo.Length) at = 0;
            }
        }
    }

    void SetLoudness(Span<float> stereo)
    {
        var family = library.mix["music"];
        var gain = Values.DecibelsToGain(family.loudness + song.gain - Loudness.Integrated(stereo, 2));
        var peak = Samples.Peak(stereo) * gain;
        // Can only lower the gain: the peak limit wins over the wanted loudness. With a peak of
        // 1.2 and a limit of 0.9 the gain shrinks to three quarters.
        gain *= MathF.Min(1f, Values.DecibelsToGain(family.peak) / peak);
        Samples.Scale(stereo, gain);
    }
}
