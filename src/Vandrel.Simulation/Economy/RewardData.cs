namespace Vandrel.Simulation;

/// <summary>A present from the makers. It comes from outside, so its amounts are checked when it is given.</summary>
public sealed class RewardData
{
    public string? title, desc;
    public double amountToken, amountScraps, amountCredits, amountMythstones, amountAeons, amountCandies;
    public int amountTrinketBoxes;
    public List<int>? skinIds;

    public bool HasReward() =>
        amountToken > 0 || amountScraps > 0 || amountCredits > 0 || amountMythstones > 0 || amountAeons > 0 || amountCandies > 0
        || amountTrinketBoxes > 0 || skinIds is { Count: > 0 };
}
