namespace Vandrel.Simulation;

public enum CharmSortType { Default, Level, Type, LevelupStatus }
public enum CharmType { Attack, Defense, Utility }

/// <param name="numPacksRequired">Packs hold it only after so many were opened.</param>
public sealed record CharmDataBase(int id, string keyWord, int numPacksRequired = 0, float dropWeight = 32)
{
    public int maxLevel => 20;
    public CharmType charmType => (CharmType)(id / 100 - 1);
}

/// <summary>A charm of the player's collection.</summary>
public sealed class CharmEffectData(CharmDataBase baseData) : EnchantmentEffectData
{
    public const double GLOBAL_BONUS_PER_LEVEL = 1.15;

    /// <summary>By the current level.</summary>
    static readonly int[] DUPLICATES_NEEDED_FOR_LEVEL_UP =
        [10, 15, 20, 25, 30, 35, 40, 45, 50, 55, 60, 65, 70, 75, 90, 120, 150, 200, 250, 300, 400, 500, 600, 700];
    static readonly double[] SCRAPS_NEEDED_FOR_LEVEL_UP =
        [150, 200, 250, 300, 350, 400, 450, 500, 550, 600, 650, 700, 750, 800, 850, 900, 950, 1000, 1050, 1200, 1400, 1600, 1800, 2000];

    public CharmDataBase BaseData { get; } = baseData;
    public string nameKey { get; } = $"CHARM_{baseData.keyWord}_NAME";

    /// <summary>Cards that wait to be spent on a level.</summary>
    public int unspendDuplicates { get; internal set; }

    public string GetName() => LM.Get(nameKey);
    public bool IsLocked() => level < 0;
    public bool IsMaxed() => level >= BaseData.maxLevel - 1;
    public int GetNumPacksRequired() => BaseData.numPacksRequired;
    public static int GetNeededDuplicateToLevelUpFromLevel(int currentLevel) => currentLevel < 0 ? 0 : DUPLICATES_NEEDED_FOR_LEVEL_UP[currentLevel];
    public static double GetNeededScrapToLevelUpFromLevel(int currentLevel) => SCRAPS_NEEDED_FOR_LEVEL_UP[currentLevel];

    /// <summary>An estimate.</summary>
    public static int GetNeededDuplicateToLevelUpToTargetLevel(int currentLevel, int targetLevel) =>
        (GetNeededDuplicateToLevelUpFromLevel(currentLevel) + GetNeededDuplicateToLevelUpFromLevel(targetLevel)) * (targetLevel - currentLevel) / 2;

    public bool CanLevelUp() => !IsLocked() && !IsMaxed() && unspendDuplicates >= GetNeededDuplicateToLevelUpFromLevel(level);
    public float GetProgress() => IsLocked() ? 0 : Math.Clamp((float)unspendDuplicates / GetNeededDuplicateToLevelUpFromLevel(level), 0, 1);
    public string GetProgresString() => $"{unspendDuplicates}/{GetNeededDuplicateToLevelUpFromLevel(level)}";

    internal void LevelUp()
    {
        if (!CanLevelUp()) return;
        unspendDuplicates -= GetNeededDuplicateToLevelUpFromLevel(level);
        level++;
    }
}

/// <summary>One card of a pack. It is turned over in three steps.</summary>
public sealed record CharmDuplicate(CharmEffectData charmData, int[] counts)
{
    public int count => counts.Sum();
}

/// <summary>The keys of charms in the save.</summary>
public static class CharmIds
{
    public const int
        FieryFire = 101, BootlegFireworks = 102, PowerOverwhelming = 103, ProfessionalStrike = 104, Berserk = 105, BribedAccuracy = 106,
        LooseLessons = 107, ThirstingFiends = 108, BouncingBolt = 109, ExplosiveEnergy = 110,
        CallFromGrave = 201, RustyDagger = 202, BodyBlock = 203, SweetMoves = 204, SpellShield = 205, FrostyStorm = 206, ProtectiveWard = 207,
        StaryStaryDay = 208, AppleADay = 209, Quackatoa = 210,
        GrimRewards = 301, EndlessSparks = 302, QuickStudy = 303, VengefulSparks = 304, SpecialDelivery = 305, ExtremeImpatience = 306,
        WealthFromAbove = 307, EmergencyFlute = 308, TimeWarper = 309, LucrativeLightning = 310;

    /// <summary>In the order of the collection. Seeded draws depend on it.</summary>
    internal static readonly CharmDataBase[] all =
    [
        new(FieryFire, "FIERY_FIRE"), new(PowerOverwhelming, "POWER_OVERWHELMING"), new(Berserk, "BERSERK", 1), new(BribedAccuracy, "BRIBED_ACCURACY", 25),
        new(LooseLessons, "LOOSE_LESSONS", 5), new(ThirstingFiends, "THIRSTING_FIENDS", 20), new(BouncingBolt, "BOUNCING_BOLT"), new(ExplosiveEnergy, "EXPLOSIVE_ENERGY", 10),
        new(ProfessionalStrike, "PROFESSIONAL_STRIKE", 80), new(BootlegFireworks, "BOOTLEG_FIREWORKS", 40), new(CallFromGrave, "CALL_FROM_GRAVE", 25, 16), new(BodyBlock, "BODY_BLOCK", 1),
        new(SweetMoves, "SWEET_MOVES", 10), new(SpellShield, "NINJA_SHIELD"), new(FrostyStorm, "FROSTY_STORM"), new(StaryStaryDay, "STARY_STARY_DAY", 1),
        new(AppleADay, "APPLE_A_DAY"), new(Quackatoa, "QUACKATOA", 40), new(RustyDagger, "RUSTY_DAGGER", 60), new(ProtectiveWard, "ANGELIC_WARD", 75),
        new(GrimRewards, "GRIM_REWARDS", 70), new(EndlessSparks, "ENDLESS_SPARKS", 25), new(VengefulSparks, "VENGEFUL_SPARKS", 20), new(SpecialDelivery, "SPECIAL_DELIVERY"),
        new(ExtremeImpatience, "EXTREME_IMPATIENCE", 10), new(WealthFromAbove, "WEALTH_FROM_ABOVE", 1), new(EmergencyFlute, "EMERGENCY_FLUTE"),
        new(LucrativeLightning, "LUCRATIVE_LIGHTNING"), new(QuickStudy, "QUICK_STUDY", 75), new(TimeWarper, "TIME_WARPER", 90),
    ];
}
