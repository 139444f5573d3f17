namespace Vandrel.Simulation;

/// <summary>One sellable bundle. Its kind fills in what it holds.</summary>
public abstract class ShopPack
{
    /// <summary>The places of the shop where a pack may be offered.</summary>
    [Flags]
    public enum Tags { STANDARD = 1, UNIQUE = 2, RIFT = 4, REGIONAL = 8, SEASONAL = 16, OUT_OF_SHOP = 32 }

    public string name { get; protected init; } = "";
    public Tags tags { get; protected init; }

    /// <summary>None for what the shop always sells.</summary>
    public OfferId id { get; protected init; }

    /// <summary>Seconds that an offer lasts.</summary>
    public double totalTime { get; protected init; }
    public bool shouldBeAnnounceWithPopup { get; protected init; }

    /// <summary>A product whose price is shown struck through, and the share that the buyer saves; -1 for none.</summary>
    public int originalIapIndex { get; protected init; } = -1;
    public float discountPercentage { get; protected init; } = -1;

    /// <summary>Sold by the store; otherwise it costs an amount of a currency.</summary>
    public bool isIAP { get; protected init; }
    public int iapIndex { get; protected init; }
    public CurrencyType currency { get; protected init; }
    public double cost { get; protected init; }

    /// <summary>Pieces of gear per gear level 0 to 5.</summary>
    public int[]? numGears { get; protected init; }

    /// <summary>Every n-th opening holds a piece that the player hasn't found yet; 0 is never.</summary>
    public int undiscoveredGearAssuredFrequency { get; protected init; }
    public float runeChance { get; protected init; }
    public int numRunes { get; protected init; }
    public int runeAssuredFrequency { get; protected init; }
    public int numTrinkets { get; protected init; }
    public int numTrinketPacks { get; protected init; }
    public int numCharms { get; protected init; }
    public double credits { get; protected init; }
    public double candies { get; protected init; }
    public double scrapsMin { get; protected init; }
    public double scrapsMax { get; protected init; }
    public double tokensMin { get; protected init; }
    public double tokensMax { get; protected init; }
    public int numSkins { get; protected init; }

    /// <summary>It opens before the player's eyes, because nobody knows what is inside. Money simply rains down.</summary>
    public bool isSurprise => numGears != null || numRunes > 0 || numSkins > 0;

    /// <summary>What rains down.</summary>
    public IEnumerable<(CurrencyType type, double amount)> money => new[]
    {
        (CurrencyType.GEM, credits), (CurrencyType.SCRAP, scrapsMax), (CurrencyType.TOKEN, tokensMax), (CurrencyType.CANDY, candies),
        (CurrencyType.TRINKET_BOX, numTrinketPacks),
    }.Where(static part => part.Item2 > 0);

    public virtual List<int>? GetSkins() => null;
    public virtual string GetName() => LM.Get(name);
    public bool HasTag(Tags tag) => (tags & tag) == tag;
    public bool IsOfferFromOtherIap => originalIapIndex >= 0;
    public string OriginalLocalizedPrice => IapManager.GetProductPrice(originalIapIndex);
    public string GetPriceString() => isIAP ? IapManager.GetProductPrice(iapIndex) : cost.ToString("N0", LM.culture);

    public int GetNumGears(UniversalTotalBonus bonus) =>
        numGears == null ? 0 : numGears.Sum() + (this is ShopPackLootpackFree ? bonus.heroItemsInFreeChestAdd : 0);

    public int GetLootpackMaxGearLevel() => numGears == null ? 0 : Math.Max(0, Array.FindLastIndex(numGears, count => count > 0));
}

public sealed class ShopPackLootpackFree : ShopPack
{
    public ShopPackLootpackFree()
    {
        name = "UI_SHOP_CHEST_0_L";
        currency = CurrencyType.GEM;
        numGears = [2, 0, 0, 0, 0, 0];
        (scrapsMin, scrapsMax) = (20, 60);
        (tokensMin, tokensMax) = (5, 15);
        undiscoveredGearAssuredFrequency = 12;
    }
}

public sealed class ShopPackLootpackRare : ShopPack
{
    public ShopPackLootpackRare()
    {
        name = "UI_SHOP_CHEST_1_L";
        (currency, cost) = (CurrencyType.GEM, 100);
        numGears = [3, 1, 1, 0, 0, 0];
        (scrapsMin, scrapsMax) = (30, 90);
        (tokensMin, tokensMax) = (15, 45);
        undiscoveredGearAssuredFrequency = 5;
    }
}

public sealed class ShopPackLootpackEpic : ShopPack
{
    public ShopPackLootpackEpic()
    {
        name = "UI_SHOP_CHEST_2_L";
        (currency, cost) = (CurrencyType.GEM, 400);
        numGears = [0, 2, 2, 2, 0, 0];
        (numRunes, runeChance, runeAssuredFrequency) = (1, 0.5f, 5);
    }
}

public sealed class ShopPackTrinket : ShopPack
{
    public readonly CurrencyType specialCurrency = CurrencyType.AEON;
    public readonly double specialCost = 300;

    public ShopPackTrinket()
    {
        name = "SHOP_PACK_TRINKET";
        (currency, cost) = (CurrencyType.GEM, 50);
        numTrinkets = 1;
    }
}

public sealed class ShopPackCharmPackSmall : ShopPack
{
    public ShopPackCharmPackSmall()
    {
        name = "CHARM_PACK";
        (currency, cost) = (CurrencyType.AEON, 400);
        numCharms = 1;
    }
}

public sealed class ShopPackCharmPackBig : ShopPack
{
    public ShopPackCharmPackBig()
    {
        name = "CHARM_PACK_BIG";
        (currency, cost) = (CurrencyType.AEON, 3600);
        numCharms = 9;
    }
}
