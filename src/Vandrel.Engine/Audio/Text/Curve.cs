/*
 * Parses a movement from text and writes it out sample by sample. TryParse fills two parallel
 * arrays, with NaN for a time that was not written. Fill asks PointFrames to turn times into
 * sample positions, lets FillSegment draw between neighbouring points and holds the last value to
 * the end.
 */
namespace Vandrel.Engine.Audio;

/// <summary>
/// A value that may move over time: "800", "800>200", "800>1200@0.05>300@0.4".
/// A point without a time is spread evenly; the last one falls on the end of the layer.
/// Between two positive values the movement is geometric, as the ear expects of pitch and loudness.
/// </summary>
public sealed class Curve
{
    readonly float[] values;
    readonly float[] times;

    Curve(float[] values, float[] times) => (this.values, this.times) = (values, times);

    public float first => values[0];
    /// <summary>
    /// Movement between two points never leaves their range, so the highest point bounds the whole
    /// curve.
    /// </summary>
    public float highest => values.Max();

    public static Curve Constant(float value) => new([value], [0f]);

    public static bool TryParse(string text, out Curve curve, Tuning tuning = default)
    {
        var points = text.Split('>');
        var values = new float[points.Length];
        var times = new float[points.Length];
        curve = Constant(0);
        for (var i = 0; i < points.Length; i++)
        {
            var parts = points[i].Split('@');
            if (!Values.TryRead(parts[0], out values[i], tuning)) return false;
            times[i] = i == 0 ? 0f : float.NaN;
            if (parts.Length > 1 && !Values.TryRead(parts[1], out times[i])) return false;
        }
        curve = new Curve(values, times);
        return true;
    }

    /// <summary>Writes one value per sample; the curve's own times are multiplied by <paramref name="stretch"/>.</summary>
    public void Fill(Span<float> target, float scale = 1f, float stretch = 1f)
    {
        if (values.Length == 1)
        {
            target.Fill(values[0] * scale);
            return;
        }
        var frames = PointFrames(target.Length, stretch);
        for (var i = 0; i + 1 < values.Length; i++)
        {
            FillSegment(target, frames[i], frames[i + 1], values[i] * scale, values[i + 1] * scale);
        }
        // A last point may lie beyond the target; then nothing is left to hold.
        var end = Math.Min(frames[^1], target.Length);
        target[end..].Fill(values[^1] * scale);
    }

    /// <summary>
    /// Writes from up to but not including to; the next segment or the final hold writes the goal.
    /// From 800 to 200 in four samples the step is 0.7071: 800, 566, 400, 283. A segment running
    /// past the target is cut off, not squeezed.
    /// </summary>
    static void FillSegment(Span<float> target, int from, int to, float start, float goal)
    {
        var length = to - from;
        var stop = Math.Min(to, target.Length);
        var geometric = start > 0f && goal > 0f;
        double value = start;
        var step = length == 0 ? 0 : geometric ? Math.Pow((double)goal / start, 1.0 / length) : ((double)goal - start) / length;
        for (var i = from; i < stop; i++)
        {
            target[i] = (float)value;
            value = geometric ? value * step : value + step;
        }
    }

    /// <summary>
    /// Point 0 stays at frame 0. For "800&gt;400&gt;200" over 1000 samples, point 1 waits until the
    /// last one is put at 1000, then lands halfway at 500. A time earlier than the previous fixed
    /// point is moved up to it, so frames never run backwards.
    /// </summary>
    int[] PointFrames(int length, float stretch)
    {
        var frames = new int[times.Length];
        var known = 0;
        for (var i = 1; i < times.Length; i++)
        {
            var last = i == times.Length - 1;
            if (float.IsNaN(times[i]) && !last) continue;
            frames[i] = float.IsNaN(times[i]) ? Math.Max(length, frames[known]) : Math.Max(frames[known], (int)(times[i] * stretch * Clip.RATE));
            for (var j = known + 1; j < i; j++)
            {
                frames[j] = frames[known] + (frames[i] - frames[known]) * (j - known) / (i - known);
            }
            known = i;
        }
        return frames;
    }
}
