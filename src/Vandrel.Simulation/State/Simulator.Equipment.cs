namespace Vandrel.Simulation;

/// <summary>Rings with their runes, and the gear of heroes.</summary>
public sealed partial class Simulator
{
    const int NUM_RUNES_WORN_MAX = 3;

    /// <summary>Scraps for the step from each level. The last has none.</summary>
    static readonly double[] GEAR_LEVEL_UP_COSTS = [20, 100, 250, 500, 1500, -1];

    public HashSet<string> unlockedTotemIds { get; } = [];
    public List<Gear> boughtGears { get; } = [];
    public List<Rune> boughtRunes { get; } = [];

    /// <summary>Milestones give these, so chests don't.</summary>
    public List<Rune> rewardedRunes { get; private set; } = [];

    /// <summary>By the ring.</summary>
    public Dictionary<string, List<Rune>> wornRunes { get; } = [];

    // ---------------------------------------------------------------- rings

    public bool IsTotemUnlocked(string totemId) => unlockedTotemIds.Contains(totemId);
    public void UnlockTotem(string totemId) => unlockedTotemIds.Add(totemId);
    public void UnlockAllTotems() => unlockedTotemIds.UnionWith(allTotems.Select(totem => totem.id));
    public bool IsTotemUsed(TotemDataBase totem) => GetWorldWith(totem) != null;
    World? GetWorldWith(TotemDataBase totem) => allWorlds.Find(world => world.totem?.GetData().GetDataBase() == totem);

    /// <summary>The rings in use, with where they are.</summary>
    public Dictionary<TotemDataBase, GameMode> GetBoughtTotems()
    {
        Dictionary<TotemDataBase, GameMode> totems = [];
        foreach (var world in allWorlds)
            if (world.totem is { } totem) totems[totem.GetData().GetDataBase()] = world.gameMode;
        return totems;
    }

    public TotemDataBase? GetRandomTotemNotBought() =>
        allTotems.FindAll(totem => !IsTotemUsed(totem)) is { Count: > 0 } totems ? random.GetRandomListElement(totems) : null;

    public void TryLoadTotem(string totemId) => LoadTotem(GetTotemDataBase(totemId), activeWorld);

    /// <summary>Puts a ring on, with the runes that it wears.</summary>
    public void LoadTotem(TotemDataBase totemDataBase, World world) => world.LoadTotem(totemDataBase, wornRunes[totemDataBase.id]);

    // ---------------------------------------------------------------- runes

    public List<Rune> GetBoughtRunes() => boughtRunes;
    public Dictionary<string, List<Rune>> GetWornRunes() => wornRunes;
    public List<Rune> GetRunes(TotemDataBase totem) => allRunes.FindAll(rune => rune.belongsTo == totem);
    public List<Rune> GetBoughtRunes(TotemDataBase totem) => boughtRunes.FindAll(rune => rune.belongsTo == totem);
    public int GetBoughtRunesCount(TotemDataBase totem) => boughtRunes.Count(rune => rune.belongsTo == totem);
    public List<Rune> GetWornRunes(TotemDataBase totem) => wornRunes[totem.id];
    public Dictionary<string, List<Rune>> GetAllTotemBoughtRunes() => allTotems.ToDictionary(totem => totem.id, GetBoughtRunes);
    public List<Rune> GetUnboughtRunesOfTotem(string totemId) => allRunes.FindAll(rune => rune.belongsTo.id == totemId && !IsRuneBought(rune));

    /// <summary>Milestones give the others.</summary>
    public List<Rune> GetAllBuyableRunes() => allRunes.FindAll(rune => !IsRuneBought(rune) && !IsRuneRewardedFromUnlocks(rune));
    public bool IsRuneBought(Rune rune) => boughtRunes.Contains(rune);
    public bool IsRuneRewardedFromUnlocks(Rune rune) => rewardedRunes.Contains(rune);
    public bool IsRuneWorn(Rune rune) => wornRunes[rune.belongsTo.id].Contains(rune);
    public bool CanUseRune(Rune rune) => wornRunes[rune.belongsTo.id].Count < NUM_RUNES_WORN_MAX && IsRuneBought(rune) && !IsRuneWorn(rune);
    public bool CanRemoveRune(Rune rune) => IsRuneBought(rune) && IsRuneWorn(rune);

    /// <summary>Free places on the ring that owned runes could take.</summary>
    public int GetNumAvailableToWearRunes()
    {
        if (activeWorld.totem?.GetData().GetDataBase() is not { } totem) return 0;
        var worn = wornRunes[totem.id].Count;
        return Math.Clamp(GetBoughtRunesCount(totem) - worn, 0, NUM_RUNES_WORN_MAX - worn);
    }

    public void AddRune(Rune rune)
    {
        boughtRunes.Add(rune);
        profile.stats.OnRuneBought(boughtRunes.Count);
    }

    public Rune? AddRandomRune() => AddRandomRune(allRunes.FindAll(rune => !IsRuneBought(rune)));
    public Rune? AddRandomRuneForTotem(string totemId) => AddRandomRune(GetUnboughtRunesOfTotem(totemId));

    Rune? AddRandomRune(List<Rune> candidates)
    {
        if (candidates.Count == 0) return null;
        var rune = random.GetRandomListElement(candidates, RandType.Lootpack);
        AddRune(rune);
        return rune;
    }

    public void TryUseRune(Rune rune)
    {
        if (CanUseRune(rune)) TryUpdateRunes(rune.belongsTo, [.. wornRunes[rune.belongsTo.id], rune]);
    }

    public void TryRemoveRune(Rune rune)
    {
        if (CanRemoveRune(rune)) TryUpdateRunes(rune.belongsTo, wornRunes[rune.belongsTo.id].FindAll(worn => worn != rune));
    }

    public void TryUpdateRunes(TotemDataBase totemDataBase, List<Rune> totemRunes)
    {
        if (totemRunes.Count > NUM_RUNES_WORN_MAX) throw new InvalidOperationException("Cant equip this many runes");
        wornRunes[totemDataBase.id] = totemRunes;
        GetWorldWith(totemDataBase)?.totem!.RefreshRunes(totemRunes);
    }

    // ---------------------------------------------------------------- gear

    public Gear? GetBoughtGearFromData(GearData data) => boughtGears.Find(gear => gear.data == data);
    public List<Gear> GetHeroBoughtGears(Hero hero) => GetHeroBoughtGears(hero.GetData().GetDataBase());
    public List<Gear> GetHeroBoughtGears(HeroDataBase heroDataBase) => boughtGears.FindAll(gear => gear.data.belongsTo == heroDataBase);
    public List<GearData> GetHeroGears(HeroDataBase heroDataBase) => allGears.FindAll(gear => gear.belongsTo == heroDataBase);
    public Dictionary<string, int> GetHeroNumBoughtGears() =>
        allHeroes.ToDictionary(hero => hero.id, hero => boughtGears.Count(gear => gear.data.belongsTo == hero));

    /// <summary>What gear adds to a skill.</summary>
    public int GetSkillEnhancerGearLevel(SkillTreeNode skill) =>
        boughtGears.Find(gear => gear.data.skillToLevelUp.GetType() == skill.GetType())?.level + 1 ?? 0;

    public double GetGearPrice(Gear gear) => GEAR_LEVEL_UP_COSTS[gear.level];
    public bool CanUpgradeGear(Gear gear) => !gear.IsMaxLevel() && scraps.CanAfford(GetGearPrice(gear));

    public void TryUpgradeGear(Gear gear)
    {
        if (!CanUpgradeGear(gear)) return;
        var price = GetGearPrice(gear);
        scraps.Decrement(price);
        gear.level++;
        OnGearsChanged();
        activeWorld.shouldSave = true;
        outbox.events.Add(new PlayerEvent("HERO_ITEM_UPGRADED", new Dictionary<string, object>
        {
            ["hero"] = gear.data.belongsTo.id, ["type"] = gear.data.universalBonusType, ["rarity"] = gear.level, ["spent_currency"] = CurrencyType.SCRAP,
            ["spent_amount"] = price,
        }));
        tutorial.UpgradedGear();
    }

    public void UnlockAllGears()
    {
        boughtGears.AddRange(allGears.Where(data => GetBoughtGearFromData(data) == null).Select(data => new Gear(data, GearData.NUM_LEVELS - 1)).ToList());
        OnGearsChanged();
    }
}
