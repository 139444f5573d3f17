namespace Vandrel.Simulation;

/// <summary>A mythical artifact, which has one effect with a rank, or one of the first versions of the game.</summary>
public sealed class OldArtifact
{
    public List<OldArtifactEffect> effects { get; } = [];

    /// <summary>The player may switch a mythical one off.</summary>
    public bool forcedDisable { get; internal set; }

    /// <summary>Null if it isn't mythical.</summary>
    public MythicalArtifact? mythical => effects is [var effect] ? MythicalArtifact.Find(effect.type) : null;

    public bool IsLegendaryPlus() => mythical != null;
    public int GetLegendaryPlusRank() => mythical is { } kind ? (int)Math.Clamp(effects[0].amount, 0, kind.MAX_RANK) : 0;
    public int GetLegendaryPlusMaxRank() => mythical?.MAX_RANK ?? 0;
    public int GetRanksLeft() => GetLegendaryPlusMaxRank() - GetLegendaryPlusRank();
    public bool IsLegendaryPlusMaxRanked() => IsLegendaryPlus() && GetRanksLeft() == 0;
    public bool CanUpgrade(int jump = 1) => jump > 0 && jump <= GetRanksLeft();

    public string GetName() => LM.Get(mythical?.nameKey ?? "ARTIFACT_" + GetCategoryType());
    public string GetMythicalLevelStringSimple() => $"{GetLegendaryPlusRank() + 1}/{GetLegendaryPlusMaxRank() + 1}";
    public string GetMythicalLevelString() => $"{LM.Get("UI_HEROES_LV")} {GetMythicalLevelStringSimple()}";

    /// <param name="levelDiff">Marks what so many further ranks bring.</param>
    public string GetStringSelf(int levelDiff, Simulator sim) => mythical!.GetString(GetLegendaryPlusRank(), levelDiff, sim);

    /// <summary>In mythstones.</summary>
    public double GetUpgradeCost(int levelShiftCount = 1)
    {
        double cost = 0;
        for (var i = 0; i < levelShiftCount; i++) cost += mythical!.GetUpgradeCost(GetLegendaryPlusRank() + i);
        return cost;
    }

    /// <summary>How many ranks so many mythstones pay for.</summary>
    public int GetAffordableLevelJumpCount(double bid)
    {
        var count = 0;
        while (count < GetRanksLeft() && mythical!.GetUpgradeCost(GetLegendaryPlusRank() + count) is var cost && cost <= bid)
        {
            bid -= cost;
            count++;
        }
        return count;
    }

    internal void Upgrade(int amount) => effects[0] = effects[0] with { amount = Math.Min(GetLegendaryPlusRank() + amount, GetLegendaryPlusMaxRank()) };

    public bool CanBeDisabled() => mythical is { canBeDisabled: true };
    public bool IsEnabled() => !forcedDisable || !CanBeDisabled();

    // ---------------------------------------------------------------- those of the first versions

    const double MAX_REROLL_COST = 5e7, NEW_ARTIFACT_REROLL_COST_CONSTANT = 0.00012;

    /// <summary>How good it is: the sum of its effects.</summary>
    public double GetQuality() => effects.Sum(static effect => effect.GetQuality());

    /// <summary>That of its rarest effect.</summary>
    public OldArtifactLevel GetLevel() => effects.Select(static effect => effect.level).DefaultIfEmpty().Max();

    /// <summary>What most of its quality is good for.</summary>
    public ArtifactEffectCategory GetCategoryType() =>
        effects.GroupBy(static effect => effect.category).OrderBy(static group => group.Key)
            .MaxBy(static group => group.Sum(static effect => effect.GetQuality()))?.Key ?? ArtifactEffectCategory.HERO;

    /// <summary>What it was worth, in mythstones. The best ones were worth much more than their quality.</summary>
    public double GetRerollCost()
    {
        var quality = GetQuality();
        var more = quality - OldArtifactKind.OLDER_ARTIFACT_MAX;
        if (more <= 0) return quality / 2;
        return Math.Min(MAX_REROLL_COST, OldArtifactKind.OLDER_ARTIFACT_MAX / 2 + more / 2 * GameMath.PowInt(1 + NEW_ARTIFACT_REROLL_COST_CONSTANT * more, 2));
    }

    /// <summary>What an effect gives. An artifact with nothing rare about it grows with whatever strengthens common ones.</summary>
    public double GetValue(OldArtifactEffect effect, UniversalTotalBonus bonus) =>
        effect.kind is { level: OldArtifactLevel.BASIC } kind && GetLevel() == OldArtifactLevel.BASIC
            ? effect.amount * bonus.commonArtifactFactor * (kind.category == ArtifactEffectCategory.HEALTH ? bonus.commonArtifactHealthFactor : 1)
            : effect.amount;

    /// <summary>Adds up what old artifacts gave. The fight no longer asks for it.</summary>
    public void Apply(UniversalTotalBonus bonus)
    {
        foreach (var effect in effects) effect.kind?.apply(bonus, GetValue(effect, bonus));
    }
}

/// <param name="type">0 to 66; saves hold one more.</param>
/// <param name="amount">The rank, if it is mythical.</param>
public sealed record OldArtifactEffect(int type, double amount)
{
    const int MYTHICAL_QUALITY = 5000;

    /// <summary>Null if it is mythical.</summary>
    public OldArtifactKind? kind => OldArtifactKind.Find(type);

    public ArtifactEffectCategory category => kind?.category ?? ArtifactEffectCategory.MYTH;
    public OldArtifactLevel level => kind?.level ?? OldArtifactLevel.MYTHICAL;
    public double GetQuality() => kind?.GetQuality(amount) ?? MYTHICAL_QUALITY * (1 + amount);
}
