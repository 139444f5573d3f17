using System.Globalization;

namespace Vandrel.Engine.Characters;

public enum Channel { Rotation, WorldRotation, X, Y, ScaleX, ScaleY, Squash, Alpha, Part }

/// <summary>The keys of one channel of one bone (or, for Part, of one slot).</summary>
public sealed class Track
{
    delegate float Ease(float t);

    public int Target { get; private init; }
    public Channel Channel { get; private init; }

    float[] _times = [];
    float[] _values = [];
    private Ease[] _eases = [];
    float _amplitude, _cycles, _phase, _center, _duration;

    static readonly Dictionary<string, Ease> Eases = new()
    {
        ["io"] = t => t * t * (3 - 2 * t),
        ["lin"] = t => t,
        ["in"] = t => t * t * t,
        ["out"] = t => 1 - (1 - t) * (1 - t) * (1 - t),
        ["back"] = t => 1 + 2.7f * MathF.Pow(t - 1, 3) + 1.7f * (t - 1) * (t - 1),
        ["elastic"] = t => t >= 1 ? 1 : 1 - MathF.Pow(2, -9 * t) * MathF.Cos(t * MathF.PI * 4.5f),
        ["bounce"] = Bounce,
        ["hold"] = t => t >= 1 ? 1 : 0,
    };

    /// <param name="text">"time value easing, ..." or "~ amplitude cycles phase".</param>
    /// <param name="rest">The stance value, written * in keys.</param>
    /// <param name="seconds">Converts a key's percent to seconds.</param>
    /// <param name="variant">Resolves the name of a part variant, for Part tracks.</param>
    public static Track Parse(string text, int target, Channel channel, float rest, float duration, Func<float, float> seconds, Func<string, int> variant)
    {
        if (text.StartsWith('~'))
        {
            var v = text[1..].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            return new Track
            {
                Target = target, Channel = channel, _center = rest, _duration = duration,
                _amplitude = Number(v[0]), _cycles = v.Length > 1 ? Number(v[1]) : 1, _phase = v.Length > 2 ? Number(v[2]) : 0,
            };
        }
        var keys = text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        var track = new Track { Target = target, Channel = channel, _times = new float[keys.Length], _values = new float[keys.Length], _eases = new Ease[keys.Length] };
        for (var i = 0; i < keys.Length; i++)
        {
            var k = keys[i].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (k.Length < 2) throw new FormatException($"key '{keys[i]}' needs a time and a value");
            track._times[i] = seconds(Number(k[0]));
            track._values[i] = channel == Channel.Part ? variant(k[1])
                : k[1].StartsWith('*') ? rest + (k[1].Length > 1 ? Number(k[1][1..]) : 0)
                : Number(k[1]);
            var ease = channel == Channel.Part ? "hold" : k.Length > 2 ? k[2] : "io";
            track._eases[i] = Eases.GetValueOrDefault(ease) ?? throw new FormatException($"unknown easing '{ease}' (known: {string.Join(", ", Eases.Keys)})");
        }
        return track;
    }

    public float Sample(float time)
    {
        if (_times.Length == 0)
            return _center + _amplitude * MathF.Sin(2 * MathF.PI * (_cycles * time / _duration + _phase));
        var i = 0;
        while (i < _times.Length && _times[i] <= time) i++;
        if (i == 0) return _values[0];
        if (i == _times.Length) return _values[^1];
        var t = (time - _times[i - 1]) / (_times[i] - _times[i - 1]);
        return _values[i - 1] + (_values[i] - _values[i - 1]) * _eases[i](t);
    }

    static float Number(string s) => float.Parse(s, CultureInfo.InvariantCulture);

    static float Bounce(float t)
    {
        if (t < 0.55f) return t * t / 0.3025f;
        if (t < 0.82f) { t -= 0.685f; return 1 - 0.14f + t * t * 7.68f; }
        t -= 0.91f;
        return 1 - 0.035f + Math.Min(t * t * 4.32f, 0.035f);
    }
}
