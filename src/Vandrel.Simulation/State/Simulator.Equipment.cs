namespace Vandrel.Simulation;

/// <summary>Rings, gear, runes and money.</summary>
public sealed partial class Simulator
{
    const int NUM_RUNES_WORN_MAX = 3;

    static readonly double[] GEAR_LEVEL_UP_COSTS = [20, 100, 250, 500, 1500, -1];

    public Currency GetCurrency(CurrencyType type) => type switch
    {
        CurrencyType.GOLD => activeWorld.gold,
        CurrencyType.SCRAP => scraps,
        CurrencyType.MYTHSTONE => mythstones,
        CurrencyType.GEM => credits,
        CurrencyType.TOKEN => tokens,
        CurrencyType.AEON => aeons,
        CurrencyType.CANDY => candies,
        _ => throw new NotImplementedException($"{type} is no money"),
    };

    // ---------------------------------------------------------------- rings

    public bool IsTotemUnlocked(string totemId) => unlockedTotemIds.Contains(totemId);
    public void UnlockTotem(string totemId) => unlockedTotemIds.Add(totemId);
    public bool IsTotemUsed(TotemDataBase totem) => allWorlds.Any(world => world.totem?.GetData().GetDataBase() == totem);

    /// <summary>Puts a ring on, with the runes that it wears.</summary>
    public void LoadTotem(TotemDataBase totem, World world) => world.LoadTotem(totem, wornRunes[totem.id]);

    // ---------------------------------------------------------------- gear

    public List<Gear> GetHeroBoughtGears(HeroDataBase hero) => boughtGears.FindAll(gear => gear.data.belongsTo == hero);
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
            ["hero"] = gear.data.belongsTo.id, ["type"] = gear.data.universalBonusType, ["rarity"] = gear.level, ["spent_currency"] = CurrencyType.SCRAP, ["spent_amount"] = price,
        }));
        tutorial.UpgradedGear();
    }

    // ---------------------------------------------------------------- runes

    public bool IsRuneBought(Rune rune) => boughtRunes.Contains(rune);
    public bool IsRuneWorn(Rune rune) => wornRunes[rune.belongsTo.id].Contains(rune);
    public bool CanUseRune(Rune rune) => wornRunes[rune.belongsTo.id].Count < NUM_RUNES_WORN_MAX && IsRuneBought(rune) && !IsRuneWorn(rune);
    public bool CanRemoveRune(Rune rune) => IsRuneBought(rune) && IsRuneWorn(rune);

    public void AddRune(Rune rune)
    {
        boughtRunes.Add(rune);
        profile.stats.OnRuneBought(boughtRunes.Count);
    }

    public void TryUseRune(Rune rune)
    {
        if (CanUseRune(rune)) TryUpdateRunes(rune.belongsTo, [.. wornRunes[rune.belongsTo.id], rune]);
    }

    public void TryRemoveRune(Rune rune)
    {
        if (CanRemoveRune(rune)) TryUpdateRunes(rune.belongsTo, wornRunes[rune.belongsTo.id].FindAll(worn => worn != rune));
    }

    public void TryUpdateRunes(TotemDataBase totem, List<Rune> totemRunes)
    {
        if (totemRunes.Count > NUM_RUNES_WORN_MAX) throw new InvalidOperationException("Cant equip this many runes");
        wornRunes[totem.id] = totemRunes;
        allWorlds.FirstOrDefault(world => world.totem?.GetData().GetDataBase() == totem)?.totem!.RefreshRunes(totemRunes);
    }
}
