using System.Numerics;

namespace Vandrel.Simulation;

/// <summary>Where the player taps the battlefield in this frame. Filled by the program, reused for every frame.</summary>
public sealed class Taps
{
    public readonly List<Vector3> newSimPoses = [];

    /// <summary>Held since an earlier frame.</summary>
    public readonly List<Vector3> oldSimPoses = [];

    /// <summary>Where the ice ring charges by itself.</summary>
    public static readonly Vector3 ICE_RING_AUTO_CHARGE_POS = Vector3.Zero;

    public void Reset()
    {
        newSimPoses.Clear();
        oldSimPoses.Clear();
    }

    public void AddNewSimPos(Vector3 newPos) => newSimPoses.Add(newPos);
    public void AddOldSimPos(Vector3 newPos) => oldSimPoses.Add(newPos);

    public bool HasAtLeastOneNew() => newSimPoses.Count > 0;
    public bool HasAtLeastOneOld() => oldSimPoses.Count > 0;
    public bool HasNoNew() => newSimPoses.Count == 0;
    public bool HasAny() => HasAtLeastOneNew() || HasAtLeastOneOld();

    public Vector3 GetAnyNew() => newSimPoses[0];
    public Vector3 GetAny() => HasAtLeastOneOld() ? oldSimPoses[0] : newSimPoses[0];

    public int GetNumNew() => newSimPoses.Count;

    /// <summary>For rings that tap by themselves.</summary>
    public static Vector3 GetRandomAutoTapPos(GameRandom random) => new(random.GetRandomFloat(-0.5f, 0f), random.GetRandomFloat(-0.5f, 0.5f), 0);
}
