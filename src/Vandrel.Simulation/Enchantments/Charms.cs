namespace Vandrel.Simulation;

public enum CharmSortType { Default, Level, Type, LevelupStatus }
public enum CharmType { Attack, Defense, Utility }

/// <summary>What a number of a charm counts.</summary>
public enum CharmUnit { PLAIN, PERCENT, SECONDS }

/// <summary>A number of a charm. Every fifth level adds <paramref name="perFifth"/>, each other one <paramref name="perLevel"/>.</summary>
public sealed record CharmValue(CharmUnit unit, double start, double perLevel = 0, double perFifth = 0)
{
    public double most { get; init; } = double.MaxValue;

    public double this[int level]
    {
        get
        {
            var fifths = (level + 1) / 5;
            return Math.Min(start + perLevel * (level - fifths) + perFifth * fifths, most);
        }
    }

    /// <summary>How much the next level adds.</summary>
    double GetGain(int level) => Math.Round(this[level + 1] - this[level], 6);

    public string GetText(int level, bool showUpgrade) =>
        VM.cds(Say(this[level])) + (showUpgrade && GetGain(level) is > 0 and var gain ? VM.cdu($" (+{Say(gain)})") : "");

    public string GetThresholdText(int level, bool showUpgrade) =>
        VM.cas(Say(this[level])) + (showUpgrade && GetGain(level) is < 0 and var gain ? VM.cau($" (-{Say(-gain)})") : "");

    /// <summary>Without colours, for what has no levels.</summary>
    public string GetPlainText(int level = 0) => Say(this[level]);

    string Say(double value) => unit switch
    {
        CharmUnit.PERCENT => GameMath.GetPercentString((float)value, false),
        CharmUnit.SECONDS => GameMath.GetTimeInMilliSecondsString((float)value),
        _ => ((int)Math.Round(value)).ToString(),
    };
}

/// <param name="keyWord">Of its name and description in the texts.</param>
/// <param name="condition">What charges it; null for those that are always at work.</param>
/// <param name="threshold">How much of it.</param>
/// <param name="shown">The numbers of its description, in their order there.</param>
public sealed record CharmDataBase(int id, string keyWord, string? condition, CharmValue? threshold, Func<CharmBuff> create, params CharmValue[] shown)
{
    /// <summary>Packs hold it only after so many were opened.</summary>
    public int numPacksRequired { get; init; }
    public float dropWeight { get; init; } = 32;
    public Sound soundTriggered { get; } = new SoundSimple($"charmTriggered.{keyWord}", 1);
    public int maxLevel => 20;
    public bool isAlwaysActive => condition == null;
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
    public override int id => BaseData.id;
    public override Sound soundTriggered => BaseData.soundTriggered;
    public override string nameKey { get; } = $"CHARM_{baseData.keyWord}_NAME";

    public override void Apply(ChallengeRift rift)
    {
        var buff = BaseData.create();
        buff.enchantmentData = this;
        rift.AddCharmBuff(buff);
    }

    /// <param name="showUpgrade">Says what the next level adds, too.</param>
    public string GetDesc(bool showUpgrade)
    {
        // A locked card shows what its first level does.
        var shown = Math.Max(level, 0);
        return LM.GetFormat($"CHARM_{BaseData.keyWord}_DESC", [.. BaseData.shown.Select(value => value.GetText(shown, showUpgrade && !IsMaxed())), GetName()]);
    }

    public string GetActivationDesc(bool showUpgrade) => BaseData.threshold is not { } threshold ? ""
        : LM.Get("CHARM_CONDITION_" + BaseData.condition, threshold.GetThresholdText(Math.Max(level, 0), showUpgrade && !IsMaxed()));

    public override string GetDesc() => GetDesc(false);
    public override string GetConditionDescription() => GetActivationDesc(false);
    public override string GetConditionDescFormat() => LM.Get("CHARM_CONDITION_DESC");

    /// <summary>Cards that wait to be spent on a level.</summary>
    public int unspendDuplicates { get; internal set; }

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

    /// <summary>Without scraps.</summary>
    internal void SpendDuplicated()
    {
        while (CanLevelUp()) LevelUp();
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
        CharmBuffFieryFire.data, CharmBuffPowerOverwhelming.data, CharmBuffBerserk.data, CharmBuffBribedAccuracy.data, CharmBuffLooseLessons.data,
        CharmBuffThirstingFiends.data, CharmBuffBouncingBolt.data, CharmBuffExplosiveEnergy.data, CharmBuffProfessionalStrike.data,
        CharmBuffBootlegFireworks.data, CharmBuffCallFromGrave.data, CharmBuffBodyBlock.data, CharmBuffSweetMoves.data, CharmBuffSpellShield.data,
        CharmBuffFrostyStorm.data, CharmBuffStaryStaryDay.data, CharmBuffAppleADay.data, CharmBuffQuackatoa.data, CharmBuffRustyDagger.data,
        CharmBuffProtectiveWard.data, CharmBuffGrimRewards.data, CharmBuffEndlessSparks.data, CharmBuffVengefulSparks.data,
        CharmBuffSpecialDelivery.data, CharmBuffExtremeImpatience.data, CharmBuffWealthFromAbove.data, CharmBuffEmergencyFlute.data,
        CharmBuffLucrativeLightning.data, CharmBuffQuickStudy.data, CharmBuffTimeWarper.data,
    ];
}
