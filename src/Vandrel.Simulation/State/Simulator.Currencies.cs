namespace Vandrel.Simulation;

/// <summary>All money by its kind. Gold belongs to each world.</summary>
public sealed partial class Simulator
{
    public Currency mythstones { get; }
    public Currency scraps { get; }

    /// <summary>Gems.</summary>
    public Currency credits { get; }
    public Currency tokens { get; }
    public Currency aeons { get; }
    public Currency candies { get; }

    public Currency GetCurrency(CurrencyType type) => type switch
    {
        CurrencyType.GOLD => activeWorld.gold,
        CurrencyType.SCRAP => scraps,
        CurrencyType.MYTHSTONE => mythstones,
        CurrencyType.GEM => credits,
        CurrencyType.TOKEN => tokens,
        CurrencyType.AEON => aeons,
        CurrencyType.CANDY => candies,
        _ => throw new NotImplementedException($"{type} is no money"),
    };

    public bool CanCurrencyAfford(CurrencyType type, double cost) => GetSpendable(type).CanAfford(cost);

    /// <summary>The caller has checked that it can be paid.</summary>
    public void ConsumeCurrency(CurrencyType type, double cost) => GetSpendable(type).Decrement(cost);

    /// <summary>Candies only change hands within their feast.</summary>
    Currency GetSpendable(CurrencyType type) => type == CurrencyType.CANDY ? throw new NotImplementedException("Candies buy nothing here") : GetCurrency(type);
}
