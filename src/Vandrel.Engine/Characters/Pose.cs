using SkiaSharp;

namespace Vandrel.Engine.Characters;

/// <summary>Turns an animation and a time into one world transform per bone. Holds only scratch memory.</summary>
internal sealed class Pose(CharacterArt art)
{
    struct Local { public float R, X, Y, ScaleX, ScaleY, Squash, Alpha; public bool World; }

    public readonly Affine[] World = new Affine[art.Bones.Count];
    public readonly float[] Alpha = new float[art.Bones.Count];
    /// <summary>Per slot: a variant, -1 for nothing, -2 for the skin's default.</summary>
    public readonly int[] Variants = new int[art.Slots.Count];
    readonly Local[] _local = new Local[art.Bones.Count];
    readonly float[] _turn = new float[art.Bones.Count];   // rotation summed up along the parents
    readonly Bone[] _bones = [.. art.Bones];

    /// <param name="springs">Two values per bone (degrees, or x and y for jiggle), or empty.</param>
    public void Compute(Animation animation, float time, ReadOnlySpan<float> springs)
    {
        for (var i = 0; i < _local.Length; i++)
            _local[i] = new Local { R = art.Stance[i], ScaleX = 1, ScaleY = 1, Alpha = 1 };
        Array.Fill(Variants, -2);

        foreach (var track in animation.Tracks)
        {
            var value = track.Sample(time);
            if (track.Channel == Channel.Part) { Variants[track.Target] = (int)value; continue; }
            ref var l = ref _local[track.Target];
            switch (track.Channel)
            {
                case Channel.Rotation: l.R = value; break;
                case Channel.WorldRotation: l.R = value; l.World = true; break;
                case Channel.X: l.X = value; break;
                case Channel.Y: l.Y = value; break;
                case Channel.ScaleX: l.ScaleX = value; break;
                case Channel.ScaleY: l.ScaleY = value; break;
                case Channel.Squash: l.Squash = value; break;
                case Channel.Alpha: l.Alpha = value; break;
            }
        }

        World[0] = Affine.Identity;
        Alpha[0] = 1;
        for (var i = 1; i < _bones.Length; i++)
        {
            var bone = _bones[i];
            ref var l = ref _local[i];
            if (l.World) l.R -= _turn[bone.Parent];
            _turn[i] = _turn[bone.Parent] + l.R;
            if (!springs.IsEmpty && bone.Spring is { } spring)
            {
                if (spring.Jiggle) { l.X += springs[2 * i]; l.Y += springs[2 * i + 1]; }
                else l.R += springs[2 * i];
            }
            ref var parent = ref World[bone.Parent];
            var from = _bones[bone.Parent].Pivot;
            float x = bone.Pivot.X - from.X + l.X, y = bone.Pivot.Y - from.Y + l.Y;
            World[i] = bone.Reach >= 0
                ? Stretch(parent.Map(x, y), bone, bone.Reach)
                : Affine.Child(parent, x, y, l.R, l.ScaleX / (1 + l.Squash), l.ScaleY * (1 + l.Squash));
            Alpha[i] = Alpha[bone.Parent] * l.Alpha;
        }
    }

    /// <summary>Turns and stretches a leg so that it ends at its foot; a stretched leg gets thinner.</summary>
    Affine Stretch(SKPoint start, Bone bone, int target)
    {
        var end = World[target];
        float bindX = _bones[target].Pivot.X - bone.Pivot.X, bindY = _bones[target].Pivot.Y - bone.Pivot.Y;
        float x = end.X - start.X, y = end.Y - start.Y;
        var bindLength = MathF.Sqrt(bindX * bindX + bindY * bindY);
        var length = MathF.Max(MathF.Sqrt(x * x + y * y), bindLength * 0.3f);
        var along = length / bindLength;
        var across = 1 / MathF.Sqrt(along);
        // unit vectors: u along the leg as drawn, v along the leg now
        float ux = bindX / bindLength, uy = bindY / bindLength, vx = x / length, vy = y / length;
        return new Affine
        {
            A = along * vx * ux + across * vy * uy, C = along * vx * uy - across * vy * ux,
            B = along * vy * ux - across * vx * uy, D = along * vy * uy + across * vx * ux,
            X = start.X, Y = start.Y,
        };
    }
}

/// <summary>
/// The springs of one animation, simulated once when it is first shown and then only looked up.
/// This keeps a pose a pure function of the time.
/// </summary>
internal sealed class SpringMotion
{
    const float Rate = 30;
    const int Steps = 4;   // simulation steps per stored frame
    readonly float[] _frames;
    readonly int _stride, _count;

    public static SpringMotion For(CharacterArt art, Animation animation) => animation.Springs ??= new SpringMotion(art, animation);

    private SpringMotion(CharacterArt art, Animation animation)
    {
        _stride = art.Bones.Count * 2;
        _count = Math.Max(2, (int)MathF.Ceiling(animation.Duration * Rate) + 1);
        _frames = new float[_stride * _count];
        var springs = Enumerable.Range(1, art.Bones.Count - 1).Where(i => art.Bones[i].Spring != null).ToArray();
        if (springs.Length == 0) return;

        var pose = new Pose(art);
        var now = new float[_stride];
        var position = new SKPoint[art.Bones.Count];
        var velocity = new SKPoint[art.Bones.Count];
        var tips = springs.ToDictionary(i => i, i => Tip(art, i));
        var dt = animation.Duration / (_count - 1) / Steps;
        var laps = animation.Loop ? 3 : 1;

        // A single animation starts and ends with the springs as they are when idle begins.
        var idle = !animation.Loop && art.HasAnimation("idle") ? art.Animations[art.AnimationIndex("idle")] : null;
        if (idle is { Loop: true }) For(art, idle)._frames.AsSpan(0, _stride).CopyTo(now);
        var calm = now.ToArray();
        pose.Compute(animation, 0, now);
        foreach (var i in springs) position[i] = art.Bones[i].Spring!.Jiggle ? new SKPoint(pose.World[i].X, pose.World[i].Y) : pose.World[i].Map(tips[i].X, tips[i].Y);

        for (var lap = 0; lap < laps; lap++)
            for (var frame = 0; frame < _count; frame++)
            {
                now.CopyTo(_frames, frame * _stride);
                if (frame == _count - 1) break;
                for (var step = 0; step < Steps; step++)
                {
                    pose.Compute(animation, (frame * Steps + step) * dt, now);
                    foreach (var i in springs) Advance(i);
                }
            }
        Settle(animation.Loop ? _frames.AsSpan(0, _stride).ToArray() : calm);

        // Where the bone's end would be without this bone's own spring.
        SKPoint Rest(int i)
        {
            var s = art.Bones[i].Spring!;
            var world = pose.World[i];
            if (s.Jiggle) return new SKPoint(world.X, world.Y) - new SKPoint(now[2 * i], now[2 * i + 1]);
            var tip = Turn(tips[i], -now[2 * i]);
            return world.Map(tip.X, tip.Y);
        }

        void Advance(int i)
        {
            var s = art.Bones[i].Spring!;
            var rest = Rest(i);
            var w = 2 * MathF.PI * s.Frequency;
            var pull = rest - position[i];
            velocity[i] = new SKPoint(
                velocity[i].X + (pull.X * w * w - 2 * s.Damping * w * velocity[i].X) * dt,
                velocity[i].Y + (pull.Y * w * w - 2 * s.Damping * w * velocity[i].Y) * dt);
            position[i] = new SKPoint(position[i].X + velocity[i].X * dt, position[i].Y + velocity[i].Y * dt);
            if (s.Jiggle)
            {
                now[2 * i] = Math.Clamp(position[i].X - rest.X, -s.Limit, s.Limit);
                now[2 * i + 1] = Math.Clamp(position[i].Y - rest.Y, -s.Limit, s.Limit);
                return;
            }
            var pivot = new SKPoint(pose.World[i].X, pose.World[i].Y);
            var angle = MathF.Atan2(position[i].Y - pivot.Y, position[i].X - pivot.X) - MathF.Atan2(rest.Y - pivot.Y, rest.X - pivot.X);
            var degrees = MathF.IEEERemainder(angle, 2 * MathF.PI) * (180 / MathF.PI);
            // A soft limit: the further out, the harder it gets.
            now[2 * i] = s.Limit * MathF.Tanh(degrees / s.Limit);
        }
    }

    /// <summary>Leads the last frames to the given state, so that what follows begins without a jump.</summary>
    void Settle(float[] state)
    {
        var fade = Math.Max(1, Math.Min(_count / 4, 6));
        for (var k = 0; k < fade; k++)
        {
            var t = (k + 1f) / fade;
            var frame = _count - fade + k;
            for (var j = 0; j < _stride; j++)
                _frames[frame * _stride + j] = _frames[frame * _stride + j] * (1 - t) + state[j] * t;
        }
    }

    public void Sample(float time, float duration, Span<float> into)
    {
        var f = Math.Clamp(time / duration, 0, 1) * (_count - 1);
        var i = Math.Min((int)f, _count - 2);
        var t = f - i;
        var a = _frames.AsSpan(i * _stride, _stride);
        var b = _frames.AsSpan((i + 1) * _stride, _stride);
        for (var j = 0; j < into.Length; j++) into[j] = a[j] + (b[j] - a[j]) * t;
    }

    static SKPoint Tip(CharacterArt art, int bone)
    {
        var b = art.Bones[bone];
        var child = art.Bones.FindIndex(x => x.Parent == bone && x.Spring != null);
        var v = child >= 0 ? art.Bones[child].Pivot - b.Pivot : b.Pivot - art.Bones[b.Parent].Pivot;
        var length = MathF.Sqrt(v.X * v.X + v.Y * v.Y);
        return length < 12 ? new SKPoint(0, 40) : v;
    }

    static SKPoint Turn(SKPoint p, float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * (MathF.PI / 180));
        return new SKPoint(p.X * cos - p.Y * sin, p.X * sin + p.Y * cos);
    }
}
