/*
 * Adds wavetable oscillators to a layer's buffer. Generate writes the pitch curve into a track of
 * cycles per sample, bends it with vibrato, then runs each detuned copy over that same track, so
 * the track must be finished before the first AddCopy. Phases count cycles, as WaveTable.At
 * expects.
 */
using System.Buffers;

namespace Vandrel.Engine.Audio;

/// <summary>A steady or sweeping tone with harmonics, FM, vibrato and detuned copies.</summary>
internal sealed class ToneLayer : Layer
{
    readonly string wave;
    readonly float ratio, vibrato, vibratoRate, vibratoDelay, spread;
    readonly int copies;
    readonly Curve index;

    public ToneLayer(Settings settings) : base(settings, 0.004f, 0f, 0.25f)
    {
        wave = settings.Word("wave", "sine");
        if (!WaveTable.IsKnown(wave)) throw new SoundTextException(settings.place, $"unknown wave '{wave}'");
        ratio = settings.Number("ratio", 0f);
        index = settings.Curve("index", 1f);
        vibrato = settings.Number("vibrato", 0f);
        vibratoRate = settings.Number("vibratorate", 5.5f);
        vibratoDelay = settings.Number("vibratodelay", 0.12f);
        copies = (int)settings.Number("copies", 1f);
        spread = settings.Number("spread", 0.08f);
    }

    protected override void Generate(Span<float> sound, Take take, float pitchRatio)
    {
        var memory = ArrayPool<float>.Shared.Rent(sound.Length);
        // A rented array can be longer than asked and hold old values, so only this slice is used,
        // and Fill overwrites all of it.
        var track = memory.AsSpan(0, sound.Length);
        pitch.Fill(track, pitchRatio / Clip.RATE, take.stretch);
        if (vibrato != 0f) AddVibrato(track);
        var table = WaveTable.For(wave, pitch.highest * pitchRatio);
        for (var copy = 0; copy < copies; copy++)
        {
            // Spaces the copies evenly: three get -1, 0 and 1. A single copy stays in tune, which
            // also avoids dividing by zero.
            var side = copies == 1 ? 0f : 2f * copy / (copies - 1) - 1f;
            AddCopy(sound, track, table, Values.SemitonesToRatio(side * spread), copy == 0 ? 0.0 : take.dice.Chance(), take.stretch);
        }
        ArrayPool<float>.Shared.Return(memory);
    }

    void AddCopy(Span<float> sound, Span<float> track, WaveTable table, float detune, double phase, float stretch)
    {
        // Copies with unrelated phases add in power, not amplitude: four at 0.5 each give 4 * 0.25
        // = 1.
        var gain = 1f / MathF.Sqrt(copies);
        if (ratio == 0f)
        {
            for (var i = 0; i < sound.Length; i++)
            {
                sound[i] += gain * table.At(phase);
                phase += track[i] * detune;
            }
            return;
        }
        var depth = ArrayPool<float>.Shared.Rent(sound.Length);
        // Turns the index from radians into cycles: 2 becomes about 0.318.
        index.Fill(depth.AsSpan(0, sound.Length), 1f / (2f * MathF.PI), stretch);
        for (var i = 0; i < sound.Length; i++)
        {
            sound[i] += gain * table.At(phase + depth[i] * WaveTable.SineAt(phase * ratio));
            phase += track[i] * detune;
        }
        ArrayPool<float>.Shared.Return(depth);
    }

    void AddVibrato(Span<float> track)
    {
        var depth = vibrato * 0.0578f; // one semitone is about 5.78 %
        for (var i = 0; i < track.Length; i++)
        {
            var seconds = (float)i / Clip.RATE;
            // With a delay of 0.12 s, vibrato is absent until 0.06 s and full from 0.18 s.
            var rise = Math.Clamp(seconds / MathF.Max(vibratoDelay, 0.001f) - 0.5f, 0f, 1f);
            track[i] *= 1f + depth * rise * WaveTable.SineAt(seconds * vibratoRate);
        }
    }
}
