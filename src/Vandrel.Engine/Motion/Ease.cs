namespace Vandrel.Engine;

public enum Ease
{
    Linear,
    InSine, OutSine, InOutSine,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart,
    InQuint, OutQuint, InOutQuint,
    InExpo, OutExpo, InOutExpo,
    InCirc, OutCirc, InOutCirc,
    InElastic, OutElastic, InOutElastic,
    InBack, OutBack, InOutBack,
    InBounce, OutBounce, InOutBounce,

    /// <summary>On and off, as often as the amplitude says.</summary>
    Flash,
}

public static class Easing
{
    public const float BACK = 1.70158f;

    /// <summary>The eased share of a motion at the share <paramref name="t"/> of its time, usually from 0 to 1.</summary>
    /// <param name="amplitude">Overshoot of the back eases, height of the elastic ones, number of flashes.</param>
    /// <param name="period">Length of one elastic swing as a share of the whole time; 0 chooses a fitting one.</param>
    public static float At(Ease ease, float t, float amplitude = BACK, float period = 0)
    {
        if (ease == Ease.Linear) return t;
        if (ease == Ease.Flash) return t >= 1 ? (int)amplitude & 1 : (int)(t * amplitude) & 1;

        // In, out and in-out follow each other; each family is described by its "in" half alone.
        int kind = (int)ease - 1, family = kind / 3;
        return (kind % 3) switch
        {
            0 => In(family, t, amplitude, period),
            1 => 1 - In(family, 1 - t, amplitude, period),
            _ => t < 0.5f
                ? In(family, t * 2, Both(family, amplitude), Both(family, period)) / 2
                : 1 - In(family, 2 - t * 2, Both(family, amplitude), Both(family, period)) / 2,
        };
    }

    const int BACK_FAMILY = 8;

    // Half as long a way needs more overshoot to look the same.
    static float Both(int family, float value) => family == BACK_FAMILY ? value * 1.525f : value;

    static float In(int family, float t, float amplitude, float period) => family switch
    {
        0 => 1 - MathF.Cos(t * MathF.PI / 2),
        1 => t * t,
        2 => t * t * t,
        3 => t * t * t * t,
        4 => t * t * t * t * t,
        5 => t <= 0 ? 0 : MathF.Pow(2, 10 * (t - 1)),
        6 => 1 - MathF.Sqrt(MathF.Max(0, 1 - t * t)),
        7 => Elastic(t, amplitude, period),
        BACK_FAMILY => t * t * ((amplitude + 1) * t - amplitude),
        _ => 1 - Bounce(1 - t),
    };

    static float Elastic(float t, float amplitude, float period)
    {
        if (t <= 0 || t >= 1) return t <= 0 ? 0 : 1;
        if (period <= 0) period = 0.3f;
        var shift = amplitude <= 1 ? period / 4 : period / MathF.Tau * MathF.Asin(1 / amplitude);
        return -MathF.Max(amplitude, 1) * MathF.Pow(2, 10 * (t - 1)) * MathF.Sin((t - 1 - shift) * MathF.Tau / period);
    }

    static float Bounce(float t) => t switch
    {
        < 1 / 2.75f => 7.5625f * t * t,
        < 2 / 2.75f => 7.5625f * (t -= 1.5f / 2.75f) * t + 0.75f,
        < 2.5f / 2.75f => 7.5625f * (t -= 2.25f / 2.75f) * t + 0.9375f,
        _ => 7.5625f * (t -= 2.625f / 2.75f) * t + 0.984375f,
    };
}
