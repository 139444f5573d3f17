using SkiaSharp;

namespace Vandrel.Engine;

/// <summary>Turns an animation and a time into one world transform per bone. Holds only scratch memory.</summary>
sealed class Pose(CharacterArt art)
{
    /// <summary>Instead of a variant: whatever the skin shows, or nothing.</summary>
    public const int SKIN = -2, NOTHING = -1;

    struct Local
    {
        public float r, x, y, scaleX, scaleY, squash, alpha;
        public bool world;
    }

    public readonly Affine[] world = new Affine[art.bones.Count];
    public readonly float[] alpha = new float[art.bones.Count];
    /// <summary>The variant that each slot shows.</summary>
    public readonly int[] variants = new int[art.slots.Count];

    readonly Local[] locals = new Local[art.bones.Count];
    readonly float[] turn = new float[art.bones.Count];   // rotation summed up along the parents
    readonly float[] stance = art.stance;
    readonly Bone[] bones = [.. art.bones];

    /// <param name="springs">Two values per bone (degrees, or x and y for jiggle), or empty.</param>
    public void Compute(Animation animation, float time, ReadOnlySpan<float> springs)
    {
        for (var i = 0; i < locals.Length; i++) locals[i] = new Local { r = stance[i], scaleX = 1, scaleY = 1, alpha = 1 };
        Array.Fill(variants, SKIN);

        foreach (var track in animation.tracks)
        {
            var value = track.Sample(time);
            if (track.channel == Channel.Part)
            {
                variants[track.target] = (int)value;
                continue;
            }
            ref var l = ref locals[track.target];
            switch (track.channel)
            {
                case Channel.Rotation: l.r = value; break;
                case Channel.WorldRotation: (l.r, l.world) = (value, true); break;
                case Channel.X: l.x = value; break;
                case Channel.Y: l.y = value; break;
                case Channel.ScaleX: l.scaleX = value; break;
                case Channel.ScaleY: l.scaleY = value; break;
                case Channel.Squash: l.squash = value; break;
                case Channel.Alpha: l.alpha = value; break;
            }
        }

        world[0] = Affine.Identity;
        alpha[0] = 1;
        for (var i = 1; i < bones.Length; i++)
        {
            var bone = bones[i];
            ref var l = ref locals[i];
            if (l.world) l.r -= turn[bone.parent];
            turn[i] = turn[bone.parent] + l.r;
            if (!springs.IsEmpty && bone.spring is { } spring)
            {
                if (spring.jiggle) (l.x, l.y) = (l.x + springs[2 * i], l.y + springs[2 * i + 1]);
                else l.r += springs[2 * i];
            }
            ref var parent = ref world[bone.parent];
            var from = bones[bone.parent].pivot;
            float x = bone.pivot.X - from.X + l.x, y = bone.pivot.Y - from.Y + l.y;
            world[i] = bone.reach >= 0
                ? Stretch(parent.Map(x, y), bone, bone.reach)
                : Affine.Child(parent, x, y, l.r, l.scaleX / (1 + l.squash), l.scaleY * (1 + l.squash));
            alpha[i] = alpha[bone.parent] * l.alpha;
        }
    }

    /// <summary>Turns and stretches a leg so that it ends at its foot; a stretched leg gets thinner.</summary>
    Affine Stretch(SKPoint start, Bone bone, int target)
    {
        var end = world[target];
        float boundX = bones[target].pivot.X - bone.pivot.X, boundY = bones[target].pivot.Y - bone.pivot.Y;
        float x = end.X - start.X, y = end.Y - start.Y;
        float boundLength = MathF.Sqrt(boundX * boundX + boundY * boundY), length = MathF.Sqrt(x * x + y * y);
        float along = MathF.Max(length / boundLength, 0.3f), across = 1 / MathF.Sqrt(along);
        // unit vectors: u along the leg as drawn, v along the leg now
        float ux = boundX / boundLength, uy = boundY / boundLength, vx = length > 0 ? x / length : ux, vy = length > 0 ? y / length : uy;
        return new Affine
        {
            A = along * vx * ux + across * vy * uy, C = along * vx * uy - across * vy * ux,
            B = along * vy * ux - across * vx * uy, D = along * vy * uy + across * vx * ux,
            X = start.X, Y = start.Y,
        };
    }
}
