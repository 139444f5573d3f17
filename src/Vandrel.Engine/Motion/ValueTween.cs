/*
 * Turns a position in seconds into a value between a start and an end and hands it to a setter.
 * ValueTween reduces the position to a share from 0 to 1 and eases it; ValueTween<T> puts both
 * through its Path<T>. Begin has to run before Show, since it reads the start through the getter.
 */
using System.Numerics;
using SkiaSharp;

namespace Vandrel.Engine;

/// <summary>Moves one value from where it is to its end.</summary>
public abstract class ValueTween : Tween
{
    float duration;
    bool speedBased;
    Ease ease = Ease.Linear;
    float amplitude = Easing.BACK, period;

    private protected ValueTween(float duration) => this.duration = duration;

    private protected override float length => speedBased ? Distance() / Math.Max(duration, 1e-6f) : duration;

    public ValueTween SetEase(Ease ease, float amplitude = Easing.BACK, float period = 0)
    {
        (this.ease, this.amplitude, this.period) = (ease, amplitude, period);
        return this;
    }

    /// <summary>The given duration is a speed in units per second.</summary>
    public ValueTween SetSpeedBased()
    {
        speedBased = true;
        return this;
    }

    private protected override void Begin()
    {
        if (!speedBased) return;
        // Must come before the flag is cleared, or length would return the speed itself. A
        // distance of 300 at speed 100 becomes 3 seconds and stays so.
        duration = length;
        speedBased = false;
    }

    private protected abstract float Distance();
    private protected abstract void Show(float share, float eased);

    private protected sealed override void Show(float from, float to, bool quiet)
    {
        // Without a duration the end is shown at once, and nothing is divided by zero.
        var t = duration <= 0 ? 1 : Math.Clamp(to / duration, 0, 1);
        Show(t, Easing.At(ease, t, amplitude, duration <= 0 ? 0 : period / duration));
    }
}

delegate T Path<T>(T from, T to, float share, float eased);

sealed class ValueTween<T>(Func<T> get, Action<T> set, T end, float duration, Path<T> path, Func<T, T, float> distance, bool relative = false)
    : ValueTween(duration)
{
    T start = default!;
    bool known;

    private protected override void Begin()
    {
        base.Begin();
        start = get();
        known = true;
    }

    /// <summary>
    /// A relative end is an offset, not a place to reach. Before Begin the current value stands in
    /// for the start.
    /// </summary>
    private protected override float Distance() => relative ? 0 : distance(known ? start : get(), end);
    private protected override void Show(float share, float eased) => set(path(start, end, share, eased));
}

static class Paths
{
    public static readonly Path<float> Float = (a, b, _, t) => a + (b - a) * t;
    /// <summary>
    /// Rounding could miss the end: from 1e17 to 1 the sum gives 0.
    /// </summary>
    public static readonly Path<double> Double = (a, b, _, t) => t == 1 ? b : a + (b - a) * t;
    /// <summary>
    /// Widened to double, as the difference of two ints can overflow.
    /// </summary>
    public static readonly Path<int> Int = (a, b, _, t) => (int)Math.Round(a + (b - (double)a) * t);
    public static readonly Path<Vector2> Vector = (a, b, _, t) => a + (b - a) * t;
    public static readonly Path<SKColor> Color = (a, b, _, t) =>
        new(Mix(a.Red, b.Red, t), Mix(a.Green, b.Green, t), Mix(a.Blue, b.Blue, t), Mix(a.Alpha, b.Alpha, t));

    static byte Mix(byte a, byte b, float t) => (byte)Math.Clamp(MathF.Round(a + (b - a) * t), 0, 255);

    /// <summary>Swings around the start, weaker every time, and ends where it began.</summary>
    public static float Punch(float share, int swings, float elasticity)
    {
        if (share is <= 0 or >= 1) return 0;
        var i = Math.Min((int)(share * swings), swings - 1);
        return float.Lerp(Peak(i - 1), Peak(i), Easing.At(Ease.OutQuad, share * swings - i));

        // Four swings with elasticity 1 peak at 1, -0.75, 0.5 and 0.
        float Peak(int i) => i < 0 || i >= swings - 1 ? 0 : (1 - (float)i / swings) * ((i & 1) == 0 ? 1 : -elasticity);
    }
}
