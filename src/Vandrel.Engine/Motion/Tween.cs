namespace Vandrel.Engine;

public enum LoopType
{
    /// <summary>Every pass begins at the start again.</summary>
    Restart,

    /// <summary>Forwards and backwards in turn.</summary>
    Yoyo,
}

/// <summary>
/// Something that changes over time: a single value or a <see cref="Sequence"/>. What it starts from is read when it starts,
/// not when it is made. A finished one can be rewound.
/// </summary>
public abstract class Tween
{
    // Position of one that was never shown: what happens at time 0 is still ahead.
    private protected const float BEFORE = -1;

    readonly Tweens.Clock clock = Tweens.Now;
    double position = BEFORE;
    float local = BEFORE;
    int pass;
    float wait;
    bool begun;
    internal int loops = 1;
    internal LoopType loopType;
    internal bool nested, listed, unscaled;
    internal bool NeverShown => !begun;
    internal Action? completed;

    public object? target { get; internal set; }
    public float delay { get; internal set => field = wait = value; }
    public bool IsPlaying { get; private set; }
    public bool IsKilled { get; private set; }

    /// <summary>Seconds of one pass.</summary>
    public float Duration => length;

    public float Elapsed => (float)Math.Max(0, position);

    private protected abstract float length { get; }
    internal double total => loops < 0 ? double.PositiveInfinity : (double)length * loops;

    private protected virtual void Begin() { }

    /// <summary>Shows the state at a time of one pass, coming from another one. Quiet: without calls to others.</summary>
    private protected abstract void Show(float from, float to, bool quiet);

    // ---------------------------------------------------------------- control

    public void Play()
    {
        if (IsKilled || nested) return;
        IsPlaying = position < total;
        if (IsPlaying) clock.Add(this);
    }

    public void Pause() => IsPlaying = false;

    /// <summary>Back to the start at once, and stays there.</summary>
    public void Rewind()
    {
        IsPlaying = false;
        wait = delay;
        if (position > 0) Seek(0, true);
    }

    /// <summary>Jumps back to the start and plays on.</summary>
    public void Restart()
    {
        if (position > 0) Seek(0, true);
        position = local = BEFORE;
        wait = delay;
        Play();
    }

    public void Goto(float seconds, bool andPlay = false)
    {
        wait = 0;
        Seek(seconds, false);
        if (andPlay) Play(); else IsPlaying = false;
    }

    /// <summary>Jumps to the end with everything that would have happened on the way. Endless ones just stop.</summary>
    public void Complete()
    {
        if (IsKilled) return;
        IsPlaying = false;
        if (total < double.PositiveInfinity) Seek(total, false);
        else Kill();
    }

    public void Kill(bool complete = false)
    {
        if (IsKilled) return;
        if (complete) Complete();
        if (IsKilled) return;
        IsKilled = true;
        IsPlaying = false;
    }

    // ---------------------------------------------------------------- time

    internal void Step(float dt)
    {
        if (wait > 0)
        {
            wait -= dt;
            if (wait > 0) return;
            dt = -wait;
            wait = 0;
        }
        var to = Math.Max(0, position) + dt;
        if (!begun) Start();
        if (to >= total) IsPlaying = false;
        Seek(to, false);
    }

    void Start()
    {
        begun = true;
        Begin();
    }

    internal void Seek(double to, bool quiet)
    {
        if (IsKilled) return;
        if (!begun) Start();
        to = Math.Clamp(to, 0, total);
        var from = position;
        position = to;

        int next = PassAt(to), step = Math.Sign(next - pass);
        // After a long pause only the last passes count; an even number is left out so that Yoyo keeps its direction.
        if (Math.Abs(next - pass) > 3) pass += (next - pass) / 2 * 2 - 2 * step;
        while (pass != next)
        {
            Show(local, LocalAt(pass, step > 0 ? length : 0), quiet);
            pass += step;
            var edge = LocalAt(pass, step > 0 ? 0 : length);
            if (loopType == LoopType.Restart) Show(step > 0 ? length : 0, edge, true);
            local = edge == 0 && step > 0 ? BEFORE : edge;
            if (IsKilled) return;
        }
        var at = LocalAt(pass, (float)(to - pass * (double)length));
        var was = local;
        local = at;
        Show(was, at, quiet);
        if (quiet && to <= 0) position = local = BEFORE;
        if (quiet || IsKilled) return;
        if (to >= total && from < total) completed?.Invoke();
    }

    int PassAt(double at) => length <= 0 ? 0 : (int)Math.Min(at / length, loops < 0 ? int.MaxValue : loops - 1);
    float LocalAt(int pass, float within) => loopType == LoopType.Yoyo && (pass & 1) == 1 ? length - within : within;
}

public static class TweenSettings
{
    public static T SetTarget<T>(this T t, object target) where T : Tween { t.target = target; return t; }
    public static T SetDelay<T>(this T t, float seconds) where T : Tween { t.delay = seconds; return t; }

    /// <summary>Number of passes; -1 never ends.</summary>
    public static T SetLoops<T>(this T t, int count, LoopType type = LoopType.Restart) where T : Tween { (t.loops, t.loopType) = (count, type); return t; }

    /// <summary>Runs on real time, also while the game is paused or warped.</summary>
    public static T SetUnscaled<T>(this T t) where T : Tween { t.unscaled = true; return t; }

    public static T OnComplete<T>(this T t, Action call) where T : Tween { t.completed += call; return t; }
}
