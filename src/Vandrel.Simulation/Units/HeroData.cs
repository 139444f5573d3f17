namespace Vandrel.Simulation;

public enum HeroClass { ATTACKER, DEFENDER, SUPPORTER }

/// <summary>Who a hero is, in whatever battle it stands. Evolution, skin and trinket belong here and outlive every run.</summary>
public sealed class HeroDataBase : UnitHealthyDataBase
{
    public enum UltiCatagory { GREEN, BLUE, ORANGE, RED }

    public const int EVOLVE_LEVEL_MAX = 6;
    const int GEARS_TO_EVOLVE = 3;

    /// <summary>Upgrades that each level takes. The last two can't be reached.</summary>
    public static readonly int[] LEVEL_XPS = BuildLevelXps();
    public static readonly double[] EVOLVE_COSTS = [20, 100, 200, 500, 1000, 3000, -1];

    public required string id;
    public required string nameKey, descKey;
    public HeroClass heroClass;
    public UltiCatagory ultiCatagory;
    public float durRevive;
    public required SkillTree skillTree;

    /// <summary>A template: every hero fights with a clone.</summary>
    public required Weapon weapon;

    public int evolveLevel { get; internal set; }
    public SkinData equippedSkin { get; internal set; } = null!;
    public bool randomSkinsEnabled { get; internal set; }
    public Trinket? trinket { get; internal set; }
    public float trinketEquipTimer { get; internal set; }

    /// <summary>How far the player has ever seen into each branch.</summary>
    public readonly int[] skillBranchesEverUnlocked = new int[2];

    public required Sound soundDeath, soundRevive, soundVoDeath, soundVoRevive, soundVoSpawn, soundVoLevelUp, soundVoWelcome, soundVoEnvChange;
    public required string soundVoItem, soundVoSelected, soundVoCheer;

    static int[] BuildLevelXps()
    {
        (int count, int xps)[] bands = [(5, 6), (5, 7), (5, 8), (5, 9), (5, 10), (20, 12), (5, 14), (4, 16), (6, 19), (10, 21), (21, 22),
            (1, 9999999), (1, -1)];
        return [.. bands.SelectMany(band => Enumerable.Repeat(band.xps, band.count))];
    }

    /// <summary>All three pieces of its gear must have reached the level.</summary>
    public bool CanEvolve(IReadOnlyList<Gear> gears)
    {
        if (evolveLevel >= EVOLVE_LEVEL_MAX) return false;
        var own = gears.Where(gear => gear.data.belongsTo == this).ToList();
        return own.Count == GEARS_TO_EVOLVE && own.TrueForAll(gear => gear.level >= evolveLevel);
    }
}

public sealed class HeroData : UnitHealthyData
{
    const double PROGRESS_MULT = 1.3, EVOLVE_MULT = 1.5;
    const float REVIVE_PER_LEVEL = 3;

    readonly HeroDataBase dataBase;
    public float durRevive;

    public HeroData(HeroDataBase dataBase, int progress, int level)
    {
        this.dataBase = dataBase;
        SetProgress(progress, level);
    }

    public HeroDataBase GetDataBase() => dataBase;
    public float GetMissChance() => dataBase.missChance;
    public double GetDamageFromProgress(int progress) => dataBase.damage * GetGrowth(progress, dataBase.evolveLevel);
    public double GetHealthMaxFromProgress(int progress) => dataBase.healthMax * GetGrowth(progress, dataBase.evolveLevel);

    /// <summary>How many times a beginner's health and damage.</summary>
    public static double GetGrowth(int progress, int evolveLevel) => GameMath.PowInt(PROGRESS_MULT, progress) * GameMath.PowInt(EVOLVE_MULT, evolveLevel);

    public void SetProgress(int progress, int level)
    {
        damageTakenFactor = dataBase.damageTakenFactor;
        damage = GetDamageFromProgress(progress);
        healthMax = GetHealthMaxFromProgress(progress);
        critChance = dataBase.critChance;
        critFactor = dataBase.critFactor;
        durRevive = level * REVIVE_PER_LEVEL + dataBase.durRevive;
    }
}
