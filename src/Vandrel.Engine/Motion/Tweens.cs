using System.Numerics;
using SkiaSharp;

namespace Vandrel.Engine;

/// <summary>
/// All running tweens. The frame steps them once. Each thread has its own: the game runs on one, and tests don't disturb each other.
/// Single tweens play as soon as they are made, sequences only when told to.
/// </summary>
public static class Tweens
{
    internal sealed class Clock
    {
        readonly List<Tween> running = [];
        public Random random = new(1);

        public void Add(Tween tween)
        {
            if (tween.listed) return;
            tween.listed = true;
            running.Add(tween);
        }

        public void Step(float dt, float unscaledDt)
        {
            int count = running.Count, kept = 0;
            for (var i = 0; i < count; i++)
            {
                var t = running[i];
                if (t.IsPlaying && !t.nested) t.Step(t.unscaled ? unscaledDt : dt);
            }
            for (var i = 0; i < running.Count; i++)
            {
                var t = running[i];
                if (t.IsPlaying && !t.nested) running[kept++] = t;
                else t.listed = false;
            }
            running.RemoveRange(kept, running.Count - kept);
        }

        public int Each(object target, Action<Tween> act)
        {
            var found = 0;
            for (var i = running.Count - 1; i >= 0; i--)
                if (i < running.Count && running[i] is { IsPlaying: true, nested: false } t && ReferenceEquals(target, t.target))
                {
                    act(t);
                    found++;
                }
            return found;
        }

        public void Clear()
        {
            foreach (var t in running) t.listed = false;
            running.Clear();
        }
    }

    [ThreadStatic] static Clock? clock;
    internal static Clock Now => clock ??= new();

    /// <summary>Source of shaking. Give it a seed to get the same picture again.</summary>
    public static Random random { get => Now.random; set => Now.random = value; }

    public static void Step(float dt, float unscaledDt) => Now.Step(dt, unscaledDt);

    /// <summary>Stops everything with this target where it is. Returns how many that were.</summary>
    public static int Kill(object target) => Now.Each(target, static t => t.Kill());

    /// <summary>Brings everything with this target to its end.</summary>
    public static int Complete(object target) => Now.Each(target, static t => t.Complete());

    /// <summary>Everything that runs on this thread, for another one to go on with.</summary>
    public static object Leave()
    {
        var left = Now;
        clock = null;
        return left;
    }

    /// <summary>What another thread has left takes the place of what ran on this one.</summary>
    public static void TakeOver(object left) => clock = (Clock)left;

    public static void KillAll() => Now.Clear();

    // ---------------------------------------------------------------- making them

    public static Sequence Sequence() => new();

    public static ValueTween To(Func<float> get, Action<float> set, float end, float duration) =>
        Start(new ValueTween<float>(get, set, end, duration, Paths.Float, static (a, b) => MathF.Abs(b - a)));
    public static ValueTween To(Func<double> get, Action<double> set, double end, float duration) =>
        Start(new ValueTween<double>(get, set, end, duration, Paths.Double, static (a, b) => (float)Math.Abs(b - a)));
    public static ValueTween To(Func<int> get, Action<int> set, int end, float duration) =>
        Start(new ValueTween<int>(get, set, end, duration, Paths.Int, static (a, b) => Math.Abs(b - a)));
    public static ValueTween To(Func<Vector2> get, Action<Vector2> set, Vector2 end, float duration) =>
        Start(new ValueTween<Vector2>(get, set, end, duration, Paths.Vector, Vector2.Distance));
    public static ValueTween To(Func<SKColor> get, Action<SKColor> set, SKColor end, float duration) =>
        Start(new ValueTween<SKColor>(get, set, end, duration, Paths.Color, static (_, _) => 1));

    /// <summary>Only waits; for its completion call.</summary>
    public static ValueTween Wait(float seconds) => To(static () => 0f, static _ => { }, 1, seconds);

    /// <param name="vibrato">Swings in one second.</param>
    /// <param name="elasticity">How far it swings to the other side, from 0 to 1.</param>
    public static ValueTween Punch(Func<Vector2> get, Action<Vector2> set, Vector2 strength, float duration, int vibrato = 10, float elasticity = 1)
    {
        var swings = Math.Max(2, (int)(vibrato * duration));
        return Start(new ValueTween<Vector2>(get, set, strength, duration, (from, by, t, _) => from + by * Paths.Punch(t, swings, elasticity),
            Vector2.Distance, true));
    }

    public static ValueTween Punch(Func<float> get, Action<float> set, float strength, float duration, int vibrato = 10, float elasticity = 1)
    {
        var swings = Math.Max(2, (int)(vibrato * duration));
        return Start(new ValueTween<float>(get, set, strength, duration, (from, by, t, _) => from + by * Paths.Punch(t, swings, elasticity),
            static (a, b) => b - a, true));
    }

    /// <param name="randomness">Degrees by which each swing may leave the line of the one before.</param>
    public static ValueTween Shake(Func<Vector2> get, Action<Vector2> set, Vector2 strength, float duration, int vibrato = 10, float randomness = 90,
        bool fadeOut = true)
    {
        var swings = Math.Max(2, (int)(vibrato * duration));
        var ways = new Vector2[swings];
        var angle = random.NextSingle() * MathF.Tau;
        for (var i = 0; i < swings - 1; i++)
        {
            ways[i] = new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * (fadeOut ? 1 - (float)i / swings : 1);
            angle += MathF.PI + (random.NextSingle() * 2 - 1) * randomness * MathF.PI / 180;
        }
        return Start(new ValueTween<Vector2>(get, set, strength, duration, (from, by, t, _) =>
        {
            var i = Math.Min((int)(t * swings), swings - 1);
            return from + by * Vector2.Lerp(i == 0 ? default : ways[i - 1], ways[i], t * swings - i);
        }, Vector2.Distance, true));
    }

    /// <summary>To the end in one or more hops.</summary>
    public static ValueTween Jump(Func<Vector2> get, Action<Vector2> set, Vector2 end, float power, int jumps, float duration) =>
        Start(new ValueTween<Vector2>(get, set, end, duration, (from, to, _, t) =>
        {
            var hop = t * jumps % 1;
            return Vector2.Lerp(from, to, t) + new Vector2(0, power * 4 * hop * (1 - hop));
        }, Vector2.Distance));

    static ValueTween Start(ValueTween tween)
    {
        tween.Play();
        return tween;
    }
}
