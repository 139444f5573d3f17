namespace Vandrel.Simulation;

public enum CurrencyType { GOLD, SCRAP, MYTHSTONE, GEM, TOKEN, AEON, CANDY, TRINKET_BOX }

/// <summary>An amount of one kind of money. Every payment goes through <see cref="Decrement"/>, which also counts it.</summary>
public sealed class Currency(CurrencyType type, Simulator sim)
{
    // A reward times a factor may end just below a round price.
    const double SLACK = 0.49;

    public CurrencyType type { get; } = type;
    public double amount { get; private set; }

    public void InitZero() => amount = 0;
    public void SetAmountForLoading(double amount) => this.amount = Complete(amount);

    public void Increment(double x)
    {
        // Beyond the greatest number, nothing could ever be paid again.
        if (amount + x is var sum && !double.IsNaN(sum)) amount = Complete(Math.Min(sum, double.MaxValue));
    }

    /// <summary>Six sixths of 13 gems are a little less than 13, and would be shown as 12.</summary>
    static double Complete(double amount) => Math.Round(amount) is var whole && Math.Abs(amount - whole) < 1e-6 ? whole : amount;

    public void Decrement(double x)
    {
        amount -= x;
        sim.profile.stats.OnCurrencySpent(type, x, sim);
        sim.RequestSoftSave();
    }

    /// <summary>What has no price can't be bought.</summary>
    public bool CanAfford(double price) => price is >= 0 and < double.PositiveInfinity && price <= amount + SLACK;
    public double GetAmount() => amount;

    /// <summary>For the player, who never reads more than there is.</summary>
    public string GetString() => GameMath.GetFlooredDoubleString(amount);
}
