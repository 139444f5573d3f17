using System.Text.Json;

namespace Vandrel.Engine;

/// <summary>
/// Throws copies of a part. Every particle's place follows from its number and the time alone, so an effect can be drawn at any moment
/// without having been played.
/// </summary>
sealed class Emitter(JsonElement e, int slot, int bone)
{
    public struct Particle
    {
        public float x, y, rotation, scaleX, scaleY, alpha;
        /// <summary>The particle is turned so far that its variant "edge" is to be shown.</summary>
        public bool edge;
    }

    public readonly int slot = slot, bone = bone, count = e.GetProperty("count").GetInt32();

    readonly (float min, float max) angle = Range(e, "angle", 0, 360), speed = Range(e, "speed"), life = Range(e, "life", 0.5f, 0.5f),
        start = Range(e, "start"), spin = Range(e, "spin"), scale = Range(e, "scale", 1, 1), radius = Range(e, "radius"), turn = Range(e, "turn");
    readonly float gravity = One(e, "gravity"), drag = One(e, "drag"), grow = One(e, "grow", 1), tumble = One(e, "tumble"), fade = One(e, "fade", 0.3f);
    readonly bool aim = e.TryGetProperty("aim", out var a) && a.GetBoolean();

    /// <summary>False while the particle is not alive.</summary>
    public bool Sample(int index, float time, float duration, bool loop, out Particle p)
    {
        p = default;
        float age = time - Pick(start, index, 2), end = Pick(life, index, 1);
        if (loop && age < 0) age += duration;
        if (age < 0 || age >= end) return false;

        var spread = (index + 0.7f * Chance(index, 3)) / count;   // even spread with a little disorder
        var (sin, cos) = MathF.SinCos((angle.min + (angle.max - angle.min) * spread) * (MathF.PI / 180));
        float v = Pick(speed, index, 4), slowed = MathF.Exp(-drag * age);
        var distance = Pick(radius, index, 5) + v * (drag > 0 ? (1 - slowed) / drag : age);
        float t = age / end, size = Pick(scale, index, 6) * (1 + (grow - 1) * t);
        p.x = cos * distance;
        p.y = sin * distance + 0.5f * gravity * age * age;
        p.rotation = Pick(spin, index, 7) * age +
            (aim ? MathF.Atan2(sin * v * slowed + gravity * age, cos * v * slowed) * (180 / MathF.PI) : Pick(turn, index, 9));
        p.scaleX = p.scaleY = size;
        if (tumble > 0)
        {
            var side = MathF.Cos(2 * MathF.PI * (tumble * age + Chance(index, 8)));
            p.edge = MathF.Abs(side) < 0.3f;
            if (!p.edge) p.scaleX = size * side;
        }
        p.alpha = fade > 0 ? Math.Min(1, (1 - t) / fade) : 1;
        return true;
    }

    static float Chance(int index, int salt) => Paints.Rnd(index, salt);
    static float Pick((float min, float max) r, int index, int salt) => r.min + (r.max - r.min) * Chance(index, salt);
    static float One(JsonElement e, string name, float fallback = 0) => e.TryGetProperty(name, out var v) ? v.GetSingle() : fallback;

    static (float, float) Range(JsonElement e, string name, float min = 0, float max = 0)
    {
        if (!e.TryGetProperty(name, out var v)) return (min, max);
        return v.ValueKind == JsonValueKind.Array ? (v[0].GetSingle(), v[1].GetSingle()) : (v.GetSingle(), v.GetSingle());
    }
}
