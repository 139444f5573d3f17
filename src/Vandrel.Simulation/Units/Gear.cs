namespace Vandrel.Simulation;

/// <summary>One of the three pieces that belong to a hero.</summary>
public sealed class GearData(GearData.UniversalBonusType universalBonusType, HeroDataBase belongsTo, SkillTreeNode skillToLevelUp, string nameKey)
{
    public enum UniversalBonusType { GOLD, HEALTH, DAMAGE }

    public const int NUM_LEVELS = 6;

    /// <summary>How likely a chest brings the piece: more so for heroes that the player has or nearly has, and for pieces that are missing.</summary>
    public const float
        UNLOCKED_HERO_MISSING_GEAR_WEIGHT = 45, UNLOCKED_HERO_BOUGHT_GEAR_WEIGHT = 17,
        ALMOST_UNLOCKED_HERO_MISSING_GEAR_WEIGHT = 20, ALMOST_UNLOCKED_HERO_BOUGHT_GEAR_WEIGHT = 10,
        LOCKED_HERO_MISSING_GEAR_WEIGHT = 3, LOCKED_HERO_BOUGHT_GEAR_WEIGHT = 1;

    public const int MAX_STAGES_TO_ALMOST_UNLOCKED_HERO = 50, MAX_TC_BEATEN_TO_ALMOST_UNLOCKED_HERO = 3;

    public readonly UniversalBonusType universalBonusType = universalBonusType;
    public readonly HeroDataBase belongsTo = belongsTo;
    public readonly SkillTreeNode skillToLevelUp = skillToLevelUp;
    public readonly string nameKey = nameKey;

    /// <summary>The key in the save.</summary>
    public string GetId() => $"gear.{belongsTo.id}.{(int)universalBonusType}";
}

/// <summary>A piece that the player owns. It strengthens the whole team and one skill of its hero.</summary>
public sealed class Gear(GearData data, int level)
{
    /// <summary>Percent by level; the last is what a preview beyond the top reads.</summary>
    static readonly double[] efficiency = [10, 25, 100, 250, 1000, 2000, -1];

    public readonly GearData data = data;
    public int level { get; internal set; } = level;

    public Gear GetCopy() => new(data, level);
    public string GetId() => data.GetId();
    public bool IsMaxLevel() => level >= GearData.NUM_LEVELS - 1;
    public string SkillBonusPercentString(int addLevel) => $"+{level + addLevel + 1}";
    public string UniversalBonusString() => LM.Get("GEAR_BONUS_" + data.universalBonusType);
    public double GetUniversalBonusPercent(int addLevel) => efficiency[level + addLevel];
    public string UniversalBonusPercentString(int addLevel) =>
        GetUniversalBonusPercent(addLevel) is var percent and >= 0 ? "+" + GameMath.GetPercentString(percent * 0.01, false) : "";
}

/// <summary>What a found piece changed.</summary>
/// <param name="levelOld">-1 for a piece that the player didn't have.</param>
/// <param name="scraps">Paid instead when the piece was no better.</param>
public sealed record GearChange(GearData data, int levelOld, int level, double scraps);
