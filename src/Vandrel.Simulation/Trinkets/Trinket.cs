/*
 * Holds one trinket, the prices around it and the draw of a random one. GetRandom picks the
 * groups, then one effect for each group, a requirement and the looks. TrinketBag owns the
 * trinkets, pays the prices and raises the levels. Upgrade costs depend on the sum of all levels
 * and not on the single effect, and the scraps paid back are worked out from that same sum.
 */
namespace Vandrel.Simulation;

public enum TrinketSortType { Default, NumberOfEffects, Level, Color }

/// <summary>A charm on a hero's belt with one to three effects, at most one of each group.</summary>
/// <param name="req">Forged ones ask for nothing.</param>
public sealed class Trinket(List<TrinketEffect> effects, TrinketUpgradeReq? req = null)
{
    /// <summary>Bodies, and colours for them.</summary>
    public const int LOOKS = 6;
    const int ThreeStatsTrinketFrequency = 6;
    /// <summary>
    /// A trinket with two effects and 3 levels in total cost 25 + 25 + 50 = 100 to upgrade, so
    /// GetDestroyReward gives 0.9 * 100 + 30 * 2 = 150. Halving the total drops the remainder, so
    /// prices rise by 25 every second level and reach the cap of 1000 at a total of 78.
    /// </summary>
    const double TRINKET_SCRAP_PER_STAT = 30, UPGRADE_COST_MAX = 1000, PAID_BACK = 0.9;

    /// <summary>Gems, by the number of effects.</summary>
    static readonly double[] CraftConstByEffect = [150, 300, 500];

    /// <summary>What a new one holds, up to a random number.</summary>
    static readonly (float below, TrinketEffectGroup[] groups)[] mixes =
    [
        (0.045f, [TrinketEffectGroup.COMMON]),
        (0.05f, [TrinketEffectGroup.SECONDARY]),
        (0.055f, [TrinketEffectGroup.SPECIAL]),
        (0.33f, [TrinketEffectGroup.COMMON, TrinketEffectGroup.SECONDARY]),
        (0.57f, [TrinketEffectGroup.COMMON, TrinketEffectGroup.SPECIAL]),
        (0.7f, [TrinketEffectGroup.SECONDARY, TrinketEffectGroup.SPECIAL]),
        (float.PositiveInfinity, [TrinketEffectGroup.COMMON, TrinketEffectGroup.SECONDARY, TrinketEffectGroup.SPECIAL]),
    ];

    /// <summary>
    /// Functions, so that each trinket gets a requirement of its own.
    /// </summary>
    static readonly Func<TrinketUpgradeReq>[] allReqs =
    [
        () => new TrinketUpgradeReqKill(), () => new TrinketUpgradeReqCastSpell(), () => new TrinketUpgradeReqTakeDamage(),
        () => new TrinketUpgradeReqEpicBoss(), () => new TrinketUpgradeReqStage(), () => new TrinketUpgradeReqCritAttack(),
    ];

    public readonly List<TrinketEffect> effects = effects;
    public readonly TrinketUpgradeReq? req = req;
    public int bodyColorIndex { get; internal set; }
    public int bodySpriteIndex { get; internal set; }

    public int GetTotalLevel() => effects.Sum(effect => effect.level);
    /// <summary>
    /// True for a trinket without effects as well, so nobody can pay to upgrade it.
    /// </summary>
    public bool IsCapped() => effects.TrueForAll(effect => effect.level >= effect.GetMaxLevel());
    /// <summary>
    /// Max throws on an empty list, hence the check.
    /// </summary>
    public int GetRarity() => effects.Count == 0 ? 0 : effects.Max(effect => effect.GetRarity());
    public TrinketEffect? GetEffectOfGroup(TrinketEffectGroup group) => effects.Find(effect => effect.GetGroup() == group);
    public string GetDesc() => string.Join('\n', effects.Select(effect => effect.GetDesc(false)));

    /// <summary>The weakest that can still grow; -1 for none.</summary>
    public int GetTrinketEffectIndexToUpgrade()
    {
        // Of equally weak ones the first wins, as the comparison is strict: levels 2, 1, 1 give
        // index 1.
        var weakest = -1;
        for (var i = 0; i < effects.Count; i++)
            if (effects[i].level < effects[i].GetMaxLevel() && (weakest < 0 || effects[i].level < effects[weakest].level)) weakest = i;
        return weakest;
    }

    /// <summary>
    /// Takes 1 to 3 and throws for anything else.
    /// </summary>
    public static double GetCraftCost(int numEffects) => CraftConstByEffect[numEffects - 1];

    /// <summary>Scraps, by the sum of all levels.</summary>
    public static double GetUpgradeCost(int totalLevel) => Math.Min(UPGRADE_COST_MAX, 25 * (totalLevel / 2 + 1));

    /// <summary>Gems or tokens for taking it apart.</summary>
    public double GetDestroyCost(CurrencyType currency) => currency switch
    {
        CurrencyType.GEM => GetTotalLevel() + 10,
        CurrencyType.TOKEN => 500 + 50 * GetTotalLevel(),
        _ => throw new NotImplementedException($"{currency} doesn't take trinkets apart"),
    };

    /// <summary>Scraps that come back.</summary>
    public double GetDestroyReward() => PAID_BACK * Enumerable.Range(0, GetTotalLevel()).Sum(GetUpgradeCost) + TRINKET_SCRAP_PER_STAT * effects.Count;

    /// <param name="numTrinketsObtained">Every sixth has all three groups.</param>
    public static Trinket GetRandom(GameRandom random, int numTrinketsObtained)
    {
        var groups = mixes[^1].groups;
        if (numTrinketsObtained % ThreeStatsTrinketFrequency != 0)
        {
            // The first bound above the number decides, so the bounds must rise. Each mix has the
            // distance to the bound before it as its chance: 0.33 - 0.055 gives 27.5% for common
            // with secondary, and 30% are left for all three. Every sixth trinket skips this draw.
            var drawn = random.GetRandomFloat(0, 1, RandType.Trinket);
            groups = mixes.First(mix => drawn < mix.below).groups;
        }
        List<TrinketEffect> effects = [.. groups.Select(group => new TrinketEffect(Draw([.. TrinketEffects.all.Where(kind => kind.group == group)]).id))];
        return new Trinket(effects, Draw(allReqs)()) { bodyColorIndex = random.GetRandomInt(0, LOOKS), bodySpriteIndex = random.GetRandomInt(0, LOOKS) };

        // Counts from the end: of 6 items, 0.5 rounds up to 1 and gives the last, 5.2 rounds up to
        // 6 and gives the first. Max catches a draw of exactly 0, which would point past the end.
        // An empty array throws, so each group needs at least one effect.
        T Draw<T>(T[] items) => items[items.Length - Math.Max(1, (int)MathF.Ceiling(random.GetRandomFloat(0, items.Length, RandType.Trinket)))];
    }
}
