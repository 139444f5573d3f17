/*
 * Computes where a projectile is from its start, its end and the share of flight done. Init must
 * run before GetPos, as it stores the end points and, in some paths, draws the random shape that
 * then stays fixed for the flight. Most shapes take the straight line and add a height that
 * vanishes at both ends. GetPos keeps no state between calls, so positions can be asked for in any
 * order.
 */
using System.Numerics;

namespace Vandrel.Simulation;

/// <summary>The way of a projectile as a function of its flight time, from 0 to 1.</summary>
public abstract class ProjectilePath
{
    const float DIR_STEP = 0.01f;

    public Vector3 posStart, posEnd;

    public virtual void Init(Vector3 posStart, Vector3 posEnd, GameRandom? random) => (this.posStart, this.posEnd) = (posStart, posEnd);
    public abstract Vector3 GetPos(float timeRatio);
    /// <summary>
    /// Compares two points shortly before and after, so the length isn't 1 and grows with speed. At
    /// the ends it samples slightly outside 0 to 1, which GetPos therefore has to accept.
    /// </summary>
    public virtual Vector3 GetDir(float timeRatio) => GetPos(timeRatio + DIR_STEP) - GetPos(timeRatio - DIR_STEP);
    /// <summary>
    /// Shallow, which is enough while fields are plain values; a path that holds another path must
    /// override it.
    /// </summary>
    public virtual ProjectilePath GetCopy() => (ProjectilePath)MemberwiseClone();

    protected Vector3 Straight(float t) => posStart + (posEnd - posStart) * t;

    /// <summary>Highest in the middle.</summary>
    protected static float Arc(float t) => 1 - (2 * t - 1) * (2 * t - 1);
    protected static Vector3 Up(float height) => new(0, height, 0);
}

public sealed class ProjectilePathLinear : ProjectilePath
{
    public override Vector3 GetPos(float timeRatio) => Straight(timeRatio);
    public override Vector3 GetDir(float timeRatio) => posEnd - posStart;
}

public sealed class ProjectilePathBomb : ProjectilePath
{
    public float heightAddMax;
    public override Vector3 GetPos(float timeRatio) => Straight(timeRatio) + Up(heightAddMax * Arc(timeRatio));
}

/// <summary>Slows down towards its top.</summary>
public sealed class ProjectilePathMortar : ProjectilePath
{
    public float heightAddMax;

    public override Vector3 GetPos(float timeRatio)
    {
        // Runs from -1 over 0 at the top to 1. Multiplying it by its own size keeps the sign and
        // flattens the curve near the top: at ratio 0.25 the height is 0.94 of the maximum, where
        // a plain arc has 0.75.
        var fromTop = 2 * timeRatio - 1;
        return Straight(timeRatio) + Up(heightAddMax * Arc(0.5f + 0.5f * fromTop * MathF.Abs(fromTop)));
    }
}

/// <summary>Each bounce is lower than the one before.</summary>
public sealed class ProjectilePathJumpy : ProjectilePath
{
    public float heightAddMax;
    public int jumpCount;
    public bool dontJumpFirst;

    public override Vector3 GetPos(float timeRatio)
    {
        // Counts jumps from 1 and divides the height by that number. With 3 jumps, ratio 0.5 is
        // the peak of the second, at half of heightAddMax.
        var jump = (int)MathF.Floor(jumpCount * timeRatio) + 1;
        var height = jump == 1 && dontJumpFirst ? 0 : heightAddMax * MathF.Abs(MathF.Sin(jumpCount * timeRatio * MathF.PI)) / jump;
        // Forward movement slows towards the end: half the time covers about 71% of the way.
        return Straight(MathF.Sin(timeRatio * MathF.PI / 2)) + Up(height);
    }
}

public sealed class ProjectilePathLinearWave : ProjectilePath
{
    public float freq = 0.1f, mag = 0.6f;

    public override Vector3 GetPos(float timeRatio)
    {
        // Rises to 1 over the first 40% of the flight and falls back to 0 over the last 40%, so
        // the wave leaves and meets the straight line without a jump.
        var strength = GameMath.Clamp01(2.5f * timeRatio) * (1 - GameMath.Clamp01(2.5f * (timeRatio - 0.6f)));
        // freq counts half waves over the whole flight, so 2 would make one full wave.
        return Straight(timeRatio) + Up(strength * MathF.Sin(freq * timeRatio * MathF.PI) * mag);
    }

    public override Vector3 GetDir(float timeRatio) => posEnd - posStart;
}

public sealed class ProjectilePathFromAbove : ProjectilePath
{
    /// <summary>The height from which it falls.</summary>
    public float speedVertical;
    /// <summary>
    /// The start point plays no part: it drops vertically onto the end point at an even pace.
    /// </summary>
    public override Vector3 GetPos(float timeRatio) => posEnd + Up((1 - timeRatio) * speedVertical);
    public override Vector3 GetDir(float timeRatio) => new(0, -1, 0);
}

/// <summary>Shoots past its target first and turns back.</summary>
public sealed class ProjectilePathDemonicSwarm : ProjectilePath
{
    public float linearDur = 0.15f, heightAddMax;
    float timeMult, hadd;

    public override void Init(Vector3 posStart, Vector3 posEnd, GameRandom? random)
    {
        base.Init(posStart, posEnd, random);
        hadd = random?.GetRandomFloat(-heightAddMax, heightAddMax) ?? 0;
        // Stretches the time after the first leg to 0 to 1. linearDur must be set before Init and
        // stay below 1.
        timeMult = 1 / (1 - linearDur);
    }

    public override Vector3 GetPos(float timeRatio)
    {
        // The first leg heads for twice the target's X at the starting height, but covers only the
        // linearDur share of that way. From X -0.5 to a target at 0.5, it turns at -0.275 with the
        // default.
        var beyond = new Vector3(2 * posEnd.X, posStart.Y, posEnd.Z);
        if (timeRatio <= linearDur) return GameMath.Lerp(posStart, beyond, timeRatio);
        var u = (timeRatio - linearDur) * timeMult;
        // Starts where the first leg ended, so the path has no gap, and the extra height is zero
        // at both ends.
        return GameMath.Lerp(GameMath.Lerp(posStart, beyond, linearDur), posEnd, u) + Up(hadd * Arc(u));
    }
}

/// <summary>Starts with a loop of its own.</summary>
public sealed class ProjectilePathWiggly : ProjectilePath
{
    float a, b, c;

    public override void Init(Vector3 posStart, Vector3 posEnd, GameRandom? random)
    {
        base.Init(posStart, posEnd, random);
        // Without a random source the untouched coefficients are 0, and the path is a straight
        // line.
        if (random == null) return;
        a = random.GetRandomFloat(-8, -6);
        b = random.GetRandomFloat(2, 4);
        c = random.GetRandomFloat(1.5f, 2.5f);
    }

    public override Vector3 GetPos(float timeRatio)
    {
        float t = timeRatio, x = (a * t + b) * t, y = c * t;
        // The loop's share fades with 1 - t, so the path still ends on its target. x is a share of
        // the distance, y a height. With a = -7 and b = 3 it is 46% of the way at t = 0.2 but back
        // at 37.5% at 0.5, which makes the loop.
        return new Vector3(posStart.X + ((1 - t) * x + t) * (posEnd.X - posStart.X), posStart.Y + (1 - t) * y + t * (posEnd.Y - posStart.Y), 0);
    }
}

public sealed class ProjectilePathReverser(ProjectilePath pathToReverse) : ProjectilePath
{
    public override void Init(Vector3 posStart, Vector3 posEnd, GameRandom? random) => pathToReverse.Init(posStart, posEnd, random);
    /// <summary>
    /// Init passes the points on unswapped, so the flight begins at posEnd and finishes at
    /// posStart.
    /// </summary>
    public override Vector3 GetPos(float timeRatio) => pathToReverse.GetPos(1 - timeRatio);
    public override Vector3 GetDir(float timeRatio) => pathToReverse.GetDir(1 - timeRatio);
    /// <summary>
    /// The inner path is copied too; if it were shared, Init on one copy would move the other.
    /// </summary>
    public override ProjectilePath GetCopy() => new ProjectilePathReverser(pathToReverse.GetCopy());
}
