/*
 * Holds the balance numbers as init-only properties with built-in values, and turns some of them
 * into decisions. For a dragon's reward, GetChanceAd weighs video against direct payment, while
 * GetRewardTypeAd and GetRewardTypeDirect list their currencies with weights and leave the choice
 * to Draw. Events are looked up by id in EventsInfo. Their dates end in an OfferConfig, whose
 * IsOpen holds the one rule for whether a window is open.
 */
namespace Vandrel.Simulation;

/// <summary>Numbers that can be tuned without a new program. What a file leaves out keeps its built-in value.</summary>
public sealed record TitleData
{
    /// <summary>
    /// Both versions are null when nothing supplies them, so a reader has to cope with a missing
    /// one.
    /// </summary>
    public string? minVersionAllowed { get; init; }
    public string? latestVersion { get; init; }

    /// <summary>
    /// Weights are shares of their group's sum, not percentages: with 1 for a video and 3 for
    /// direct payment, GetChanceAd gives 1 / (1 + 3) = 0.25. A currency without a built-in weight
    /// has 0 and isn't drawn until a weight is given.
    /// </summary>
    public float adDragonProbWeightAd { get; init; } = 1;
    public float adDragonProbWeightDirect { get; init; } = 3;
    public float adDragonProbWeightAdGold { get; init; } = 6;
    public float adDragonProbWeightAdToken { get; init; } = 1;
    public float adDragonProbWeightAdCredits { get; init; } = 1;
    public float adDragonProbWeightAdScrap { get; init; } = 1;
    public float adDragonProbWeightAdMyth { get; init; }
    public float adDragonProbWeightAdAeon { get; init; }
    public float adDragonProbWeightDirectGold { get; init; } = 20;
    public float adDragonProbWeightDirectToken { get; init; } = 1;
    public float adDragonProbWeightDirectCredits { get; init; } = 1;
    public float adDragonProbWeightDirectScrap { get; init; } = 1;
    public float adDragonProbWeightDirectMyth { get; init; }
    public float adDragonProbWeightDirectAeon { get; init; }

    public double adDragonRewardAdGoldFactor { get; init; } = 4500;
    public double adDragonRewardAdToken { get; init; } = 25;
    public double adDragonRewardAdCredits { get; init; } = 10;
    public double adDragonRewardAdScrap { get; init; } = 40;
    public double adDragonRewardAdMyth { get; init; }
    public double adDragonRewardAdAeon { get; init; }
    public double adDragonRewardDirectGoldFactor { get; init; } = 450;
    public double adDragonRewardDirectToken { get; init; } = 6;
    public double adDragonRewardDirectCredits { get; init; } = 3;
    public double adDragonRewardDirectScrap { get; init; } = 12;
    public double adDragonRewardDirectMyth { get; init; }
    public double adDragonRewardDirectAeon { get; init; }

    public double freeCreditsAmount { get; init; } = 5;
    public float goblinChestAppear { get; init; } = 0.03f;
    public double offlineEarningsFactor { get; init; } = 0.25;

    /// <summary>Chance of each further level of a piece of gear.</summary>
    public IReadOnlyList<float> gearLevelUpgradeChances { get; init; } = [0.2f, 0.15f, 0.1f, 0.05f, 0.01f];
    public float freeLootpackPeriod { get; init; } = 14400;

    public double christmasCandyCapAmount { get; init; } = 1000;
    public double christmasFreeCandiesAmount { get; init; } = 500;
    public double christmasAdCandiesAmount { get; init; } = 100;

    /// <summary>An enemy takes 1 + this times the damage of a hero.</summary>
    public double extraDamageTakenFromHeroes { get; init; } = 2;

    public bool isRegionalOffersEnabled { get; init; }
    public OfferConfig? halloweenOfferConfig { get; init; }
    public ChristmasEventConfig? christmasOfferConfig { get; init; }
    /// <summary>
    /// Starts as an empty calendar rather than null, so lookups by id work before any event is
    /// known.
    /// </summary>
    public EventsInfo eventsInfo { get; init; } = new();

    /// <summary>How often a caught dragon offers a video instead of paying at once.</summary>
    public float GetChanceAd() => adDragonProbWeightAd / (adDragonProbWeightAd + adDragonProbWeightDirect);

    /// <summary>
    /// With the built-in weights the sum is 9: gold comes in 6 of 9 draws, token, gem and scrap in
    /// 1 of 9 each.
    /// </summary>
    public CurrencyType GetRewardTypeAd(GameRandom random) => Draw(random,
    [
        (CurrencyType.GOLD, adDragonProbWeightAdGold), (CurrencyType.TOKEN, adDragonProbWeightAdToken), (CurrencyType.GEM, adDragonProbWeightAdCredits),
        (CurrencyType.SCRAP, adDragonProbWeightAdScrap), (CurrencyType.MYTHSTONE, adDragonProbWeightAdMyth), (CurrencyType.AEON, adDragonProbWeightAdAeon),
    ]);

    /// <summary>
    /// Gold has weight only in the standard mode. With the built-in values it wins 20 of 23 draws
    /// there; elsewhere the sum shrinks to 3, and token, gem and scrap share the draws equally.
    /// </summary>
    public CurrencyType GetRewardTypeDirect(GameMode gameMode, GameRandom random) => Draw(random,
    [
        (CurrencyType.TOKEN, adDragonProbWeightDirectToken), (CurrencyType.GEM, adDragonProbWeightDirectCredits),
        (CurrencyType.SCRAP, adDragonProbWeightDirectScrap), (CurrencyType.MYTHSTONE, adDragonProbWeightDirectMyth),
        (CurrencyType.GOLD, gameMode == GameMode.STANDARD ? adDragonProbWeightDirectGold : 0), (CurrencyType.AEON, adDragonProbWeightDirectAeon),
    ]);

    /// <summary>
    /// Lays the weights end to end and finds the stretch that a random point falls into. With 6, 1,
    /// 1, 1 and x = 7.5, gold leaves 1.5, token leaves 0.5, and 0.5 &lt; 1 picks the third entry.
    /// </summary>
    static CurrencyType Draw(GameRandom random, ReadOnlySpan<(CurrencyType type, float weight)> rewards)
    {
        var total = 0f;
        foreach (var reward in rewards) total += reward.weight;
        var x = random.GetRandomFloat(0, total);
        foreach (var (type, weight) in rewards)
        {
            // The strict comparison keeps a weight of 0 from winning, even when x is exactly 0.
            if (x < weight) return type;
            x -= weight;
        }
        // Reached when no entry matches, such as when all weights are 0.
        return CurrencyType.GOLD;
    }
}

/// <summary>A dated window: start ≤ now &lt; end.</summary>
public sealed record OfferConfig(DateTime startDateParsed, DateTime endDateParsed)
{
    /// <summary>
    /// An unknown time counts as closed, since comparing null with a date gives false.
    /// </summary>
    public bool IsOpen(DateTime? now) => startDateParsed <= now && now < endDateParsed;
}

public sealed record ChristmasEventConfig(OfferConfig offerConfig, DateTime candyDropLimitDateParsed);

/// <summary>The calendar of events and of the smaller ones within them, by id.</summary>
public sealed record EventsInfo
{
    public IReadOnlyDictionary<string, EventConfig> events { get; init; } = new Dictionary<string, EventConfig>();

    public EventConfig? GetEventConfig(string eventId) => events.GetValueOrDefault(eventId);
    /// <summary>
    /// Null when either id is unknown: a missing outer event ends the whole chain.
    /// </summary>
    public EventConfig.InternalEvent? GetInternalEventConfig(string eventId, string internalEventId) =>
        GetEventConfig(eventId)?.events.GetValueOrDefault(internalEventId);
}

public sealed record EventConfig(DateTime startDate, DateTime endDate, IReadOnlyDictionary<string, EventConfig.InternalEvent> events)
{
    /// <summary>
    /// Built once from the constructor's dates. A copy made by "with" keeps the old window even if
    /// its dates are changed.
    /// </summary>
    public OfferConfig days { get; } = new(startDate, endDate);

    public sealed record InternalEvent(DateTime startDate, DateTime endDate);
}
