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

    public bool IsSame(RewardData other) =>
        (title, desc) == (other.title, other.desc) && GetCurrencies().SequenceEqual(other.GetCurrencies())
        && (skinIds ?? []).SequenceEqual(other.skinIds ?? []);

    /// <summary>What it really pays, in the order in which it is shown.</summary>
    public IEnumerable<(CurrencyType type, double amount)> GetCurrencies() => new[]
    {
        (CurrencyType.GEM, amountCredits), (CurrencyType.MYTHSTONE, amountMythstones), (CurrencyType.SCRAP, amountScraps), (CurrencyType.TOKEN, amountToken),
        (CurrencyType.AEON, amountAeons), (CurrencyType.CANDY, amountCandies), (CurrencyType.TRINKET_BOX, amountTrinketBoxes),
    }.Where(static currency => currency.Item2 > 0 && double.IsFinite(currency.Item2));

    /// <summary>Those that this version knows.</summary>
    public IEnumerable<SkinData> GetSkins(Simulator sim) =>
        (skinIds ?? []).Distinct().Select(id => sim.allSkins.Find(skin => skin.id == id)).OfType<SkinData>();
}
