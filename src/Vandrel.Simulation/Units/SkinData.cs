namespace Vandrel.Simulation;

public enum SkinFamily { UnSpecified, Evolve, Pajama, Rare, Epic, Halloween, Christmas, SecondAnniversary }

/// <summary>A look of one hero.</summary>
public sealed class SkinData : IComparable<SkinData>
{
    public enum UnlockType { HERO_EVOLVE_LEVEL, CURRENCY }

    const int LAST_EVOLVE_INDEX = 7;

    static readonly string[] levelKeys = ["UI_LEVEL_COMMON", "UI_LEVEL_UNCOMMON", "UI_LEVEL_RARE", "UI_LEVEL_EPIC", "UI_LEVEL_LEGENDARY",
        "UI_LEVEL_MYTHICAL"];
    static readonly string[] levelColors = ["CC9547FF", "5F9C00FF", "0092DBFF", "743B8BFF", "FF8300FF", "EF3C8DFF"];

    public required HeroDataBase belongsTo { get; init; }

    /// <summary>Stands in saves.</summary>
    public required int id { get; init; }
    public required string nameKey { get; init; }
    public required SkinFamily family { get; init; }

    /// <summary>The look itself: from 1 to 7 what evolving gives, then the others.</summary>
    public required int index { get; init; }

    /// <summary>Opens the skin for sale, or gives it if it comes with evolving.</summary>
    public required int targetEvolveLevel { get; init; }

    /// <summary>Gems; the level for a skin that comes with evolving.</summary>
    public required double cost { get; init; }

    /// <summary>The player hasn't looked at it yet.</summary>
    public bool isNew { get; internal set; } = true;

    public UnlockType unlockType => family == SkinFamily.Evolve ? UnlockType.HERO_EVOLVE_LEVEL : UnlockType.CURRENCY;
    public CurrencyType currency => unlockType == UnlockType.CURRENCY ? CurrencyType.GEM : default;
    public bool isHalloweenSkin => family == SkinFamily.Halloween;
    public bool isChristmasSkin => family == SkinFamily.Christmas;
    public bool isSecondAnniversarySkin => family == SkinFamily.SecondAnniversary;

    public string GetName() => index > LAST_EVOLVE_INDEX ? LM.Get(nameKey)
        : LM.GetFormat("HERO_EVOLVE_SKIN_COMBINER", LM.Get(nameKey), LM.Get(belongsTo.nameKey));

    /// <summary>Its name in statistics.</summary>
    public string GetKey() => index > LAST_EVOLVE_INDEX ? nameKey : belongsTo.nameKey + "_" + nameKey;

    public string GetUnlockHint() => LM.Get(unlockType == UnlockType.CURRENCY ? "SKIN_UNLOCK_REQ_EVOLVE_RE" : "SKIN_UNLOCK_REQ_EVOLVE_UN",
        VM.cs(LevelString(targetEvolveLevel), levelColors[targetEvolveLevel - 1]));

    public static string LevelString(int level) =>
        level >= 1 && level <= levelKeys.Length ? LM.Get(levelKeys[level - 1]) : throw new NotImplementedException($"Evolve level {level} has no name");

    public bool CanAfford(double bid) => bid >= cost;
    public bool WillSkinUnlockOnHeroLevel(int level) => level >= targetEvolveLevel;

    /// <summary>While its feast lasts, a skin asks for nothing.</summary>
    public bool IsUnlockRequirementSatisfied(Simulator sim) =>
        isChristmasSkin && sim.feasts.IsChristmasTreeEnabled()
        || isHalloweenSkin && sim.feasts.halloweenEnabled
        || isSecondAnniversarySkin && sim.feasts.IsSecondAnniversaryEventEnabled()
        || belongsTo.evolveLevel >= targetEvolveLevel
        || sim.IsSkinBought(this);

    /// <summary>The hardest to get first.</summary>
    public int CompareTo(SkinData? other) => other == null ? 1 : other.targetEvolveLevel - targetEvolveLevel;
}
