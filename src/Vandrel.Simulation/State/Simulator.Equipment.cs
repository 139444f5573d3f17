/*
 * Keeps the unlocked rings and the bought gear, and answers questions about them by searching the
 * lists anew. Whether a ring is in use isn't stored but follows from the totem that a world holds,
 * so a ring is free again once no world has it. Gear levels count from 0, which is why a bought
 * piece at level 0 already adds 1 to its skill, while a missing one adds 0. After a change to the
 * gear OnGearsChanged has to be called, as both methods that change it here do.
 */
namespace Vandrel.Simulation;

/// <summary>Rings, and the gear of heroes.</summary>
public sealed partial class Simulator
{
    /// <summary>Scraps for the step from each level. The last has none.</summary>
    static readonly double[] GEAR_LEVEL_UP_COSTS = [20, 100, 250, 500, 1500, -1];

    public HashSet<string> unlockedTotemIds { get; } = [];
    public List<Gear> boughtGears { get; } = [];

    // ---------------------------------------------------------------- rings

    public bool IsTotemUnlocked(string totemId) => unlockedTotemIds.Contains(totemId);
    public void UnlockTotem(string totemId) => unlockedTotemIds.Add(totemId);
    public bool IsTotemUsed(TotemDataBase totem) => GetWorldWith(totem) != null;
    /// <summary>
    /// Null if no world holds the ring; a world without a totem yields null and so doesn't match a
    /// real ring.
    /// </summary>
    internal World? GetWorldWith(TotemDataBase totem) => allWorlds.Find(world => world.totem?.GetData().GetDataBase() == totem);

    /// <summary>The rings in use, with where they are.</summary>
    public Dictionary<TotemDataBase, GameMode> GetBoughtTotems()
    {
        Dictionary<TotemDataBase, GameMode> totems = [];
        // Should two worlds hold the same ring, the later one in the list overwrites the mode of
        // the earlier.
        foreach (var world in allWorlds)
            if (world.totem is { } totem) totems[totem.GetData().GetDataBase()] = world.gameMode;
        return totems;
    }

    /// <summary>What the next run can take along.</summary>
    public List<TotemDataBase> GetFreeTotems() => allTotems.FindAll(totem => IsTotemUnlocked(totem.id) && !IsTotemUsed(totem));
    public TotemDataBase? GetRandomTotemNotBought() => GetFreeTotems() is { Count: > 0 } totems ? random.GetRandomListElement(totems) : null;

    public void TryLoadTotem(string totemId) => LoadTotem(GetTotemDataBase(totemId), activeWorld);

    /// <summary>Puts a ring on, with the runes that it wears.</summary>
    public void LoadTotem(TotemDataBase totemDataBase, World world) => world.LoadTotem(totemDataBase, runes.wornRunes[totemDataBase.id]);

    // ---------------------------------------------------------------- gear

    public Gear? GetBoughtGearFromData(GearData data) => boughtGears.Find(gear => gear.data == data);
    public List<Gear> GetHeroBoughtGears(Hero hero) => GetHeroBoughtGears(hero.GetData().GetDataBase());
    public List<Gear> GetHeroBoughtGears(HeroDataBase heroDataBase) => boughtGears.FindAll(gear => gear.data.belongsTo == heroDataBase);
    public List<GearData> GetHeroGears(HeroDataBase heroDataBase) => allGears.FindAll(gear => gear.belongsTo == heroDataBase);

    /// <summary>What gear adds to a skill.</summary>
    public int GetSkillEnhancerGearLevel(SkillTreeNode skill) =>
        boughtGears.Find(gear => gear.data.skillToLevelUp.GetType() == skill.GetType())?.level + 1 ?? 0;

    /// <summary>
    /// The index is the level that the gear leaves: the step from level 0 costs 20, the one from
    /// level 4 costs 1500. The -1 at the end is no price, so CanUpgradeGear asks for the maximum
    /// level before it looks here.
    /// </summary>
    public double GetGearPrice(Gear gear) => GEAR_LEVEL_UP_COSTS[gear.level];
    public bool CanUpgradeGear(Gear gear) => !gear.IsMaxLevel() && scraps.CanAfford(GetGearPrice(gear));

    public void TryUpgradeGear(Gear gear)
    {
        if (!CanUpgradeGear(gear)) return;
        // Kept before the level rises, because the same call would afterwards give the price of
        // the next step, and the report needs what was paid.
        var price = GetGearPrice(gear);
        scraps.Decrement(price);
        gear.level++;
        OnGearsChanged();
        activeWorld.shouldSave = true;
        outbox.Tell("HERO_ITEM_UPGRADED", new()
        {
            ["hero"] = gear.data.belongsTo.id, ["type"] = gear.data.universalBonusType, ["rarity"] = gear.level, ["spent_currency"] = CurrencyType.SCRAP,
            ["spent_amount"] = price,
        });
        tutorial.UpgradedGear();
    }

    public void UnlockAllGears()
    {
        // Missing pieces come in at level NUM_LEVELS - 1, while those already bought keep their
        // level. ToList ends the search before AddRange changes boughtGears, which the filter
        // itself reads.
        boughtGears.AddRange(allGears.Where(data => GetBoughtGearFromData(data) == null).Select(data => new Gear(data, GearData.NUM_LEVELS - 1)).ToList());
        OnGearsChanged();
    }
}
