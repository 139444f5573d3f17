namespace Vandrel.Engine.Audio;

/// <summary>
/// A sung or shouted line without words: vocal folds, breath and a mouth. Three resonances in a row make the vowel;
/// four fixed ones beside them carry the presence above 3 kHz that the row alone would swallow.
/// </summary>
internal sealed class VoiceLayer : Layer
{
    const int STEP = Clip.RATE / MouthTrack.FRAMES_PER_SECOND;
    static readonly float[] Widths = [80f, 100f, 140f];
    static readonly (float Hertz, float Gain)[] Presence = [(3500f, 1.3f), (4500f, 0.7f), (5700f, 0.35f), (7200f, 0.2f)];

    readonly VoiceCharacter who;
    readonly List<Syllable> line;
    readonly float tune, rough, breath, bright, pace;

    public VoiceLayer(Settings settings, VoiceCharacter who, List<Syllable> line)
        : base(settings, 0.004f, line.Sum(s => s.Seconds) * who.Pace * settings.Number("pace", 1f) + 0.09f, 0.03f)
    {
        this.who = who;
        this.line = line;
        tune = settings.Number("tune", 0f);
        rough = settings.Number("rough", who.Rough);
        breath = settings.Number("breath", who.Breath);
        bright = settings.Number("bright", who.Bright);
        pace = settings.Number("pace", 1f) * who.Pace;
    }

    protected override void Generate(Span<float> sound, Take take, float pitchRatio)
    {
        var track = new MouthTrack(line, who, pace * take.Stretch);
        var folds = new VocalFolds(take.Dice, rough, breath, bright);
        Span<Resonance> mouth = stackalloc Resonance[Widths.Length];
        Span<Filter> presence = stackalloc Filter[Presence.Length];
        for (var f = 0; f < presence.Length; f++) presence[f].Tune(Presence[f].Hertz / who.Tract, 9f);
        var hissFilter = new Filter();
        var basePitch = who.Pitch * Values.SemitonesToRatio(tune) * take.PitchRatio;
        var drift = 0f;
        var frames = Math.Min(track.Length, sound.Length / STEP);
        for (var frame = 0; frame < frames; frame++)
        {
            drift += 0.02f * (take.Dice.Next() - drift);
            var vibrato = who.Vibrato * track.VibratoDepth[frame] * WaveTable.SineAt(frame * who.VibratoRate / MouthTrack.FRAMES_PER_SECOND);
            var hertz = basePitch * Values.SemitonesToRatio(track.Melody[frame] + vibrato + drift * 1.5f);
            TuneMouth(mouth, track, frame, hertz);
            hissFilter.Tune(track.HissPitch[frame], 1.2f);
            for (var i = frame * STEP; i < (frame + 1) * STEP; i++)
            {
                var source = folds.Next(hertz, track.Voice[frame], track.Breath[frame]);
                var value = source;
                for (var f = 0; f < mouth.Length; f++) value = mouth[f].Run(value);
                for (var f = 0; f < presence.Length; f++) value += Presence[f].Gain * presence[f].Run(source, FilterKind.Band);
                var hiss = track.Hiss[frame] < 0.001f ? 0f : hissFilter.Run(take.Dice.Next(), FilterKind.Band) * track.Hiss[frame] * 0.25f;
                sound[i] = value + hiss;
            }
        }
    }

    void TuneMouth(Span<Resonance> mouth, MouthTrack track, int frame, float hertz)
    {
        // A singer opens the mouth when the pitch climbs past the first resonance; without this high notes turn thin.
        var first = MathF.Max(track.F1[frame] / who.Tract, hertz * 1.04f);
        var second = MathF.Max(track.F2[frame] / who.Tract, first + 250f);
        var third = MathF.Max(track.F3[frame] / who.Tract, second + 350f);
        mouth[0].Tune(first, Widths[0] + 40f * breath);
        mouth[1].Tune(second, Widths[1]);
        mouth[2].Tune(third, Widths[2]);
    }
}
