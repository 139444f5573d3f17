/*
 * Turns the settings of one ingredient into strikes and adds them to a mix. AddTo works out time,
 * length, pitch and gain of each strike; AddStrike then lets the subclass generate it in a rented
 * buffer, filters it, applies the envelope and mixes it in. End tells how much room the mix needs
 * for that.
 */
using System.Buffers;

namespace Vandrel.Engine.Audio;

/// <summary>
/// One ingredient of a sound. This class handles what all kinds share: when it starts, how often it is
/// struck, filters, envelope and level. The kinds only fill a buffer.
/// </summary>
internal abstract class Layer
{
    readonly float start, level, every, loose, fade, q;
    readonly int strikes;
    readonly float[] notes;
    readonly int?[] names;
    readonly bool followsNote;
    readonly List<(FilterKind kind, Curve hertz)> filters = [];
    readonly Envelope envelope;

    protected Layer(Settings settings, float attack, float hold, float decay)
    {
        start = settings.Number("at", 0f);
        level = Values.DecibelsToGain(settings.Number("level", 0f));
        notes = settings.Numbers("notes");
        // A list of notes decides the number of strikes, and repeat counts only without one.
        strikes = notes.Length > 0 ? notes.Length : (int)settings.Number("repeat", 1f);
        every = settings.Number("every", 0.08f);
        loose = settings.Number("loose", 0f);
        fade = settings.Number("fade", 0f);
        q = settings.Number("q", 0.7f);
        followsNote = settings.Word("follow", "no") == "yes";
        foreach ((var key, var kind) in new[] { ("high", FilterKind.High), ("band", FilterKind.Band), ("low", FilterKind.Low) })
        {
            var hertz = settings.Curve(key, 0f);
            // A filter is on only if its curve starts above zero, even if it rises later.
            if (hertz.first > 0f) filters.Add((kind, hertz));
        }
        envelope = new Envelope(settings, attack, hold, decay);
        pitch = settings.Curve("pitch", notes.Length > 0 ? notes[0] : 440f);
        names = settings.Notes(notes.Length > 0 ? "notes" : "pitch");
    }

    protected Curve pitch { get; }

    /// <summary>
    /// Takes loose in full, the latest that chance can make the last strike: three strikes 0.08
    /// apart with loose 0.02 need 0.18 seconds plus the envelope.
    /// </summary>
    public float End(Take take) => (start + (strikes - 1) * every + loose) * take.stretch + envelope.Seconds(take);

    /// <summary>The notes that it has by name.</summary>
    public IEnumerable<TimedNote> timedNotes =>
        from strike in Enumerable.Range(0, strikes)
        from name in notes.Length > 0 ? [names[strike]] : names
        where name is not null
        select new TimedNote(name.Value, start + strike * every, start + strike * every + clear);

    /// <summary>Seconds until a strike has fallen by 15 decibels.</summary>
    protected virtual float clear => envelope.clear;

    public void AddTo(Span<float> mix, Take take)
    {
        for (var i = 0; i < strikes; i++)
        {
            var wait = (start + i * every + loose * take.dice.Chance()) * take.stretch;
            var first = (int)(wait * Clip.RATE);
            var length = Math.Min((int)(envelope.Seconds(take) * Clip.RATE), mix.Length - first);
            // Strikes that would begin behind the end of the mix are left out.
            if (length <= 0) continue;
            // Generators multiply by the first value of the pitch, so this cancels it: with a
            // pitch of 220, the note 330 gets ratio 1.5.
            var noteRatio = notes.Length > 0 ? notes[i] / pitch.first : 1f;
            var gain = level * Values.DecibelsToGain(fade * i) * take.Wobble(0.15f);
            AddStrike(mix.Slice(first, length), take, take.pitchRatio * noteRatio, gain);
        }
    }

    /// <summary>Fills an empty buffer with the bare sound.</summary>
    protected abstract void Generate(Span<float> sound, Take take, float pitchRatio);

    void AddStrike(Span<float> mix, Take take, float pitchRatio, float gain)
    {
        var rented = ArrayPool<float>.Shared.Rent(mix.Length);
        var sound = rented.AsSpan(0, mix.Length);
        // Rented arrays hold old data, and BarLayer adds to the buffer instead of overwriting it.
        sound.Clear();
        Generate(sound, take, pitchRatio);
        var filterRatio = (followsNote ? pitchRatio : take.filterRatio) * take.Wobble(0.08f);
        foreach ((var kind, var hertz) in filters) Filter.Apply(sound, kind, hertz, q, filterRatio, take.stretch);
        // Comes after the filters, so that their ringing also fades to zero at the end.
        envelope.Apply(sound, take);
        Samples.Add(mix, sound, gain);
        ArrayPool<float>.Shared.Return(rented);
    }
}
