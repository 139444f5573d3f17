namespace Vandrel.Simulation;

/// <summary>How a finished adventure went.</summary>
/// <param name="playTime">Seconds.</param>
public sealed record PrestigeRunStat(double playTime, double mythStones, int stage, bool wasMega)
{
    public string GetMythstoneString() => (wasMega ? "2x" : "") + GameMath.GetDoubleString(mythStones);
}
