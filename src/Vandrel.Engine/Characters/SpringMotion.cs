using SkiaSharp;

namespace Vandrel.Engine;

/// <summary>
/// The springs of one animation, simulated once when it is first shown and then only looked up. This keeps a pose a pure function of the time.
/// </summary>
sealed class SpringMotion
{
    const float RATE = 30;
    const int STEPS = 2;   // simulation steps per stored frame

    readonly float[] frames;
    readonly int stride, count;

    // Two threads may compute the same values; either copy will do.
    public static SpringMotion For(CharacterArt art, Animation animation) => animation.springs ??= new SpringMotion(art, animation);

    SpringMotion(CharacterArt art, Animation animation)
    {
        stride = art.bones.Count * 2;
        count = Math.Max(2, (int)MathF.Ceiling(animation.duration * RATE) + 1);
        frames = new float[stride * count];
        int[] springs = [.. Enumerable.Range(1, art.bones.Count - 1).Where(i => art.bones[i].spring != null)];
        if (springs.Length == 0) return;

        var pose = new Pose(art);
        var now = new float[stride];
        var position = new SKPoint[art.bones.Count];
        var velocity = new SKPoint[art.bones.Count];
        var tips = new SKPoint[art.bones.Count];
        var dt = animation.duration / (count - 1) / STEPS;

        // A single animation starts and ends with the springs as they are when the figure begins to stand.
        if (!animation.loop && art.idle.loop) For(art, art.idle).frames.AsSpan(0, stride).CopyTo(now);
        float[] calm = [.. now];
        pose.Compute(animation, 0, now);
        foreach (var i in springs)
        {
            tips[i] = Tip(art, i);
            position[i] = art.bones[i].spring!.jiggle ? new(pose.world[i].X, pose.world[i].Y) : pose.world[i].Map(tips[i].X, tips[i].Y);
        }

        for (var lap = 0; lap < (animation.loop ? 3 : 1); lap++)
            for (var frame = 0; frame < count; frame++)
            {
                now.CopyTo(frames, frame * stride);
                if (frame == count - 1) break;
                for (var step = 0; step < STEPS; step++)
                {
                    pose.Compute(animation, (frame * STEPS + step) * dt, now);
                    foreach (var i in springs) Advance(i);
                }
            }
        Settle(animation.loop ? [.. frames.AsSpan(0, stride)] : calm);

        // Where the bone's end would be without this bone's own spring.
        SKPoint Rest(int i, in Affine world)
        {
            if (art.bones[i].spring!.jiggle) return new SKPoint(world.X, world.Y) - new SKPoint(now[2 * i], now[2 * i + 1]);
            var (sin, cos) = MathF.SinCos(-now[2 * i] * (MathF.PI / 180));
            return world.Map(tips[i].X * cos - tips[i].Y * sin, tips[i].X * sin + tips[i].Y * cos);
        }

        void Advance(int i)
        {
            var s = art.bones[i].spring!;
            ref var world = ref pose.world[i];
            var rest = Rest(i, world);
            var w = 2 * MathF.PI * s.frequency;
            var pull = rest - position[i];
            velocity[i] += new SKPoint((pull.X * w - 2 * s.damping * velocity[i].X) * w * dt, (pull.Y * w - 2 * s.damping * velocity[i].Y) * w * dt);
            position[i] += new SKPoint(velocity[i].X * dt, velocity[i].Y * dt);
            if (s.jiggle)
            {
                now[2 * i] = Math.Clamp(position[i].X - rest.X, -s.limit, s.limit);
                now[2 * i + 1] = Math.Clamp(position[i].Y - rest.Y, -s.limit, s.limit);
                return;
            }
            var angle = MathF.Atan2(position[i].Y - world.Y, position[i].X - world.X) - MathF.Atan2(rest.Y - world.Y, rest.X - world.X);
            var degrees = MathF.IEEERemainder(angle, 2 * MathF.PI) * (180 / MathF.PI);
            // A soft limit: the further out, the harder it gets.
            now[2 * i] = s.limit * MathF.Tanh(degrees / s.limit);
        }
    }

    /// <summary>Leads the last frames to the given state, so that what follows begins without a jump.</summary>
    void Settle(float[] state)
    {
        var fade = Math.Max(1, Math.Min(count / 4, 6));
        for (var k = 0; k < fade; k++)
        {
            var t = (k + 1f) / fade;
            var frame = frames.AsSpan((count - fade + k) * stride, stride);
            for (var j = 0; j < stride; j++) frame[j] += (state[j] - frame[j]) * t;
        }
    }

    public void Sample(float time, float duration, Span<float> into)
    {
        var f = Math.Clamp(time / duration, 0, 1) * (count - 1);
        var i = Math.Min((int)f, count - 2);
        var t = f - i;
        var a = frames.AsSpan(i * stride, stride);
        var b = frames.AsSpan((i + 1) * stride, stride);
        for (var j = 0; j < into.Length; j++) into[j] = a[j] + (b[j] - a[j]) * t;
    }

    static SKPoint Tip(CharacterArt art, int bone)
    {
        var b = art.bones[bone];
        var child = art.bones.FirstOrDefault(x => x.parent == bone && x.spring != null);
        var v = child != null ? child.pivot - b.pivot : b.pivot - art.bones[b.parent].pivot;
        return v.Length < 12 ? new SKPoint(0, 40) : v;
    }
}
