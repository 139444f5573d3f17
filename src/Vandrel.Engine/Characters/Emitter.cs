using System.Text.Json;

namespace Vandrel.Engine.Characters;

/// <summary>
/// Throws copies of a part. Every particle's place follows from its number and the time alone,
/// so an effect can be drawn at any moment without having been played.
/// </summary>
public sealed class Emitter
{
    public int Slot { get; init; }
    public int Bone { get; init; }
    public int Count { get; init; }
    public bool Behind { get; init; }
    private (float Min, float Max) _angle, _speed, _life, _start, _spin, _scale, _radius, _turn;
    float _gravity, _drag, _grow, _tumble, _fade;
    bool _aim;

    public struct Particle
    {
        public float X, Y, Rotation, ScaleX, ScaleY, Alpha;
        /// <summary>The particle is turned so far that its variant "edge" is to be shown.</summary>
        public bool Edge;
    }

    public static Emitter Parse(JsonElement e, Func<string, int> slot, Func<string, int> bone) => new()
    {
        Slot = slot(e.GetProperty("part").GetString()!),
        Bone = bone(e.TryGetProperty("bone", out var b) ? b.GetString()! : "all_movement"),
        Count = e.GetProperty("count").GetInt32(),
        Behind = e.TryGetProperty("behind", out var h) && h.GetBoolean(),
        _angle = Range(e, "angle", 0, 360), _speed = Range(e, "speed", 0, 0), _life = Range(e, "life", 0.5f, 0.5f),
        _start = Range(e, "start", 0, 0), _spin = Range(e, "spin", 0, 0), _scale = Range(e, "scale", 1, 1), _radius = Range(e, "radius", 0, 0),
        _turn = Range(e, "turn", 0, 0),
        _gravity = One(e, "gravity", 0), _drag = One(e, "drag", 0), _grow = One(e, "grow", 1), _tumble = One(e, "tumble", 0), _fade = One(e, "fade", 0.3f),
        _aim = e.TryGetProperty("aim", out var a) && a.GetBoolean(),
    };

    /// <summary>False while the particle is not alive.</summary>
    public bool Sample(int index, float time, float duration, bool loop, out Particle p)
    {
        p = default;
        var life = Pick(_life, index, 1);
        var age = time - Pick(_start, index, 2);
        if (loop && age < 0) age += duration;
        if (age < 0 || age >= life) return false;

        var spread = (index + 0.7f * Random(index, 3)) / Count;   // even spread with a little disorder
        var angle = (_angle.Min + (_angle.Max - _angle.Min) * spread) * (MathF.PI / 180);
        var speed = Pick(_speed, index, 4);
        var travel = _drag > 0 ? (1 - MathF.Exp(-_drag * age)) / _drag : age;
        var distance = Pick(_radius, index, 5) + speed * travel;
        var t = age / life;
        var scale = Pick(_scale, index, 6) * (1 + (_grow - 1) * t);
        p.X = MathF.Cos(angle) * distance;
        p.Y = MathF.Sin(angle) * distance + 0.5f * _gravity * age * age;
        var vy = MathF.Sin(angle) * speed * MathF.Exp(-_drag * age) + _gravity * age;
        var vx = MathF.Cos(angle) * speed * MathF.Exp(-_drag * age);
        p.Rotation = (_aim ? MathF.Atan2(vy, vx) * (180 / MathF.PI) : Pick(_turn, index, 9)) + Pick(_spin, index, 7) * age;
        if (_tumble > 0)
        {
            var side = MathF.Cos(2 * MathF.PI * (_tumble * age + Random(index, 8)));
            p.Edge = MathF.Abs(side) < 0.3f;
            p.ScaleX = p.Edge ? scale : scale * side;
        }
        else p.ScaleX = scale;
        p.ScaleY = scale;
        p.Alpha = _fade > 0 ? Math.Min(1, (1 - t) / _fade) : 1;
        return true;
    }

    static float Pick((float Min, float Max) r, int index, int salt) => r.Min + (r.Max - r.Min) * Random(index, salt);

    static float Random(int index, int salt)
    {
        var h = (uint)(index * 374761393 + salt * 668265263 + 1274126177);
        h = (h ^ (h >> 13)) * 1274126177;
        return ((h ^ (h >> 16)) & 0xFFFF) / 65536f;
    }

    static float One(JsonElement e, string name, float fallback) => e.TryGetProperty(name, out var v) ? v.GetSingle() : fallback;

    static (float, float) Range(JsonElement e, string name, float min, float max)
    {
        if (!e.TryGetProperty(name, out var v)) return (min, max);
        return v.ValueKind == JsonValueKind.Array ? (v[0].GetSingle(), v[1].GetSingle()) : (v.GetSingle(), v.GetSingle());
    }
}
