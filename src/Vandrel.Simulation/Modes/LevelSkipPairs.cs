namespace Vandrel.Simulation;

/// <summary>How many stages a fast one skips.</summary>
/// <param name="skipLimits">Ascending; each count holds below its limit.</param>
public sealed record LevelSkipPairs(int[] skipLimits, int[] skipCounts, float timeLimit)
{
    public int GetSkipCountForRecord(float record, int stage)
    {
        if (record > timeLimit) return 0;
        var band = Array.FindIndex(skipLimits, limit => limit > stage);
        return band < 0 ? 0 : skipCounts[band];
    }
}
