/*
 * Renders one line of syllables into samples. The constructor joins the layer's settings with the
 * character's. Generate then builds a MouthTrack for the take's stretch and, frame by frame, sets
 * pitch and filters once and runs STEP samples through them. VocalFolds makes the source, which
 * feeds the row of resonances and the fixed bands side by side, while hiss is added past both.
 */
namespace Vandrel.Engine.Audio;

/// <summary>
/// A sung or shouted line without words: vocal folds, breath and a mouth. Three resonances in a row make the vowel;
/// four fixed ones beside them carry the presence above 3 kHz that the row alone would swallow.
/// </summary>
internal sealed class VoiceLayer : Layer
{
    const int STEP = Clip.RATE / MouthTrack.FRAMES_PER_SECOND;
    static readonly float[] widths = [80f, 100f, 140f];
    static readonly (float hertz, float gain)[] presence = [(3500f, 1.3f), (4500f, 0.7f), (5700f, 0.35f), (7200f, 0.2f)];

    readonly VoiceCharacter who;
    readonly List<Syllable> line;
    readonly float tune, rough, breath, bright, pace;

    /// <summary>
    /// The base call runs before the fields are set, so both paces are multiplied here as well as
    /// below: 0.5 s at paces 1.2 and 1 gives 0.6 + 0.09 s.
    /// </summary>
    public VoiceLayer(Settings settings, VoiceCharacter who, List<Syllable> line)
        : base(settings, 0.004f, line.Sum(s => s.seconds) * who.pace * settings.Number("pace", 1f) + 0.09f, 0.03f)
    {
        this.who = who;
        this.line = line;
        tune = settings.Number("tune", 0f);
        // The layer's own rough, breath and bright replace the character's, while its pace
        // multiplies.
        rough = settings.Number("rough", who.rough);
        breath = settings.Number("breath", who.breath);
        bright = settings.Number("bright", who.bright);
        pace = settings.Number("pace", 1f) * who.pace;
    }

    protected override void Generate(Span<float> sound, Take take, float pitchRatio)
    {
        var track = new MouthTrack(line, who, pace * take.stretch);
        var folds = new VocalFolds(take.dice, rough, breath, bright);
        Span<Resonance> mouth = stackalloc Resonance[widths.Length];
        Span<Filter> upperHalf = stackalloc Filter[presence.Length];
        for (var f = 0; f < presence.Length; f++) upperHalf[f].Tune(presence[f].hertz / who.tract, 9f);
        var hissFilter = new Filter();
        var basePitch = who.pitch * Values.SemitonesToRatio(tune) * take.pitchRatio;
        var drift = 0f;
        // Stops at the shorter of the two, so neither the track nor the sound is used past its
        // end.
        var frames = Math.Min(track.length, sound.Length / STEP);
        for (var frame = 0; frame < frames; frame++)
        {
            drift += 0.02f * (take.dice.Next() - drift);
            var vibrato = who.vibrato * track.vibratoDepth[frame] * WaveTable.SineAt(frame * who.vibratoRate / MouthTrack.FRAMES_PER_SECOND);
            var hertz = basePitch * Values.SemitonesToRatio(track.melody[frame] + vibrato + drift * 1.5f);
            // Tune changes the coefficients but keeps y1 and y2, so the resonances ring on from
            // frame to frame.
            TuneMouth(mouth, track, frame, hertz);
            hissFilter.Tune(track.hissPitch[frame], 1.2f);
            for (var i = frame * STEP; i < (frame + 1) * STEP; i++)
            {
                var source = folds.Next(hertz, track.voice[frame], track.breath[frame]);
                var value = source;
                for (var f = 0; f < mouth.Length; f++) value = mouth[f].Run(value);
                for (var f = 0; f < presence.Length; f++) value += presence[f].gain * upperHalf[f].Run(source, FilterKind.Band);
                // Smoothing leaves long faint tails of hiss; below 0.001 the noise is skipped.
                var hiss = track.hiss[frame] < 0.001f ? 0f : hissFilter.Run(take.dice.Next(), FilterKind.Band) * track.hiss[frame] * 0.25f;
                sound[i] = value + hiss;
            }
        }
    }

    void TuneMouth(Span<Resonance> mouth, MouthTrack track, int frame, float hertz)
    {
        // A singer opens the mouth when the pitch climbs past the first resonance; without this high notes turn thin.
        var first = MathF.Max(track.f1[frame] / who.tract, hertz * 1.04f);
        // The minimum gaps keep the resonances in order when the first is pushed up: u (330, 900,
        // 2300) sung at 880 Hz with tract 1 becomes 915, 1165, 2300.
        var second = MathF.Max(track.f2[frame] / who.tract, first + 250f);
        var third = MathF.Max(track.f3[frame] / who.tract, second + 350f);
        mouth[0].Tune(first, widths[0] + 40f * breath);
        mouth[1].Tune(second, widths[1]);
        mouth[2].Tune(third, widths[2]);
    }
}
