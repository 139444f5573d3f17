namespace Vandrel.Engine.Audio;

/// <summary>Fast repeatable random numbers: the same seed always gives the same sound.</summary>
public sealed class Dice(uint seed)
{
    uint state = (seed ^ 0x9E3779B9u) * 2654435761u | 1u;

    /// <summary>Evenly spread between -1 and 1.</summary>
    public float Next()
    {
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        return (int)state * (1f / 2147483648f);
    }

    /// <summary>Between 0 and 1.</summary>
    public float Chance() => Next() * 0.5f + 0.5f;

    /// <summary>A seed that depends on a name only, not on the run of the program.</summary>
    public static uint SeedOf(string name)
    {
        var hash = 2166136261u;
        foreach (var c in name) hash = (hash ^ c) * 16777619u;
        return hash;
    }
}
