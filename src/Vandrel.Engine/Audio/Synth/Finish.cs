/*
 * Processes the finished mix of a sound in a fixed order: saturation, low-pass, high-pass, echo,
 * room. The echo comes before the room, so the repeats reverberate too, and tailSeconds adds up
 * both lengths for that reason. The high-pass runs in every case, the other steps only when their
 * setting is above zero.
 */
namespace Vandrel.Engine.Audio;

/// <summary>What happens to the sum of the layers: saturation, filter, echo, room.</summary>
internal sealed class Finish
{
    readonly float drive, low, high;
    readonly float echoTime, echoFeedback, echoLevel;
    readonly float roomSize, roomSeconds, roomDamping, roomLevel;

    public Finish(Settings drive, Settings filter, Settings echo, Settings room)
    {
        this.drive = drive.Number("amount", 0f);
        low = filter.Number("low", 0f);
        high = filter.Number("high", 55f);
        echoTime = echo.Number("time", 0.16f);
        echoFeedback = echo.Number("feedback", 0.3f);
        // Without a level the echo is off. A level of 0 is not the same: it means 0 decibels, full
        // loudness.
        echoLevel = echo.Has("level") ? Values.DecibelsToGain(echo.Number("level", 0f)) : 0f;
        roomSize = room.Number("size", 0.6f);
        roomSeconds = room.Number("seconds", 0.35f);
        roomDamping = room.Number("damping", 0.4f);
        roomLevel = room.Has("level") ? Values.DecibelsToGain(room.Number("level", 0f)) : 0f;
        // Must stay behind all the reads above, or keys that are valid would count as unread.
        foreach (var settings in new[] { drive, filter, echo, room }) settings.RejectUnread();
    }

    /// <summary>How long the sound goes on after its last layer.</summary>
    public float tailSeconds => (roomLevel > 0f ? roomSeconds : 0f) + (echoLevel > 0f ? echoTime * (1f + 3f * echoFeedback / (1f - echoFeedback)) : 0f);

    public bool hasRoom => roomLevel > 0f;

    /// <param name="side">If given, receives by how much the left is louder than the middle, and the right softer.</param>
    public void Apply(Span<float> sound, Span<float> side = default)
    {
        if (drive > 0f) Saturate(sound);
        if (low > 0f) Filter.Apply(sound, FilterKind.Low, Curve.Constant(low), 0.7f, 1f, 1f);
        Filter.Apply(sound, FilterKind.High, Curve.Constant(high), 0.7f, 1f, 1f);
        if (echoLevel > 0f) AddEcho(sound);
        if (roomLevel > 0f) AddRoom(sound, side);
    }

    void Saturate(Span<float> sound)
    {
        var gain = 1f + 4f * drive;
        // At drive 1 the gain is 5: quiet samples grow by 2.24, while loud ones can't pass 0.45.
        for (var i = 0; i < sound.Length; i++) sound[i] = MathF.Tanh(sound[i] * gain) / MathF.Sqrt(gain);
    }

    void AddEcho(Span<float> sound)
    {
        var line = new float[Math.Max(1, (int)(echoTime * Clip.RATE))];
        var muffled = 0f;
        for (int i = 0, at = 0; i < sound.Length; i++)
        {
            muffled += 0.35f * (line[at] - muffled);
            // The line takes the dry sample before the echo is added to it; the other way round,
            // each repeat would be fed back twice.
            line[at] = sound[i] + muffled * echoFeedback;
            sound[i] += muffled * echoLevel;
            if (++at == line.Length) at = 0;
        }
    }

    void AddRoom(Span<float> sound, Span<float> side)
    {
        var reverb = new Reverb(roomSize, roomSeconds, roomDamping);
        var left = new float[sound.Length];
        var right = new float[sound.Length];
        reverb.Process(sound, left, right);
        for (var i = 0; i < sound.Length; i++) sound[i] += (left[i] + right[i]) * 0.7f * roomLevel;
        for (var i = 0; i < side.Length; i++) side[i] = (left[i] - right[i]) * 0.7f * roomLevel;
    }
}
