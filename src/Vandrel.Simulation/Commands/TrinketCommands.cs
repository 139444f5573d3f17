/*
 * Hands the player's trinket actions to sim.trinkets with their arguments unchanged. The commands
 * test nothing themselves and drop whatever a Try method may return, so the caller learns nothing
 * from them about a refusal. Only the two view settings, sorting and the filter's visibility, are
 * written straight into fields.
 */
namespace Vandrel.Simulation;

/// <param name="isSpecial">Paid with aeon dust.</param>
public sealed class UiCommandOpenTrinketPack(ShopPackTrinket shopPacktrinket, bool isSpecial) : UiCommand
{
    public override void Apply(Simulator sim) => sim.trinkets.TryOpenTrinketPack(shopPacktrinket, isSpecial);
}

/// <param name="effectIds">The chosen effects, at most one of each group.</param>
public sealed class UiCommandCraftTrinket(IReadOnlyList<int> effectIds, int bodyIndex, int colorIndex) : UiCommand
{
    public override void Apply(Simulator sim) => sim.trinkets.TryCraftTrinket(effectIds, bodyIndex, colorIndex);
}

public sealed class UiCommandTrinketUpgrade(Trinket trinket, int effectIndex) : UiCommand
{
    public override void Apply(Simulator sim) => sim.trinkets.TryUpgradeTrinket(trinket, effectIndex);
}

public sealed class UiCommandTrinketEquipUnequip(Trinket trinket, HeroDataBase hero) : UiCommand
{
    public override void Apply(Simulator sim) => sim.trinkets.TryEquipUnequipTrinket(trinket, hero);
}

public sealed class UiCommandTrinketTogglePin(Trinket trinket) : UiCommand
{
    public override void Apply(Simulator sim) => sim.trinkets.TryPinTrinket(trinket);
}

/// <summary>One, or many at once.</summary>
public sealed class UiCommandTrinketDestroy(IReadOnlyList<Trinket> trinkets, CurrencyType currencyType, IReadOnlyList<DropPosition>? dropPositions) : UiCommand
{
    public override void Apply(Simulator sim) => sim.trinkets.TryDestroyTrinkets(trinkets, currencyType, dropPositions);
}

public sealed class UiCommandSetTrinketSortingSettings(TrinketSortType sortType, bool isDescending) : UiCommand
{
    /// <summary>
    /// Both fields are set together, so the list doesn't get a new sort type with the old
    /// direction.
    /// </summary>
    public override void Apply(Simulator sim) => (sim.trinkets.trinketSortType, sim.trinkets.isTrinketSortingDescending) = (sortType, isDescending);
}

public sealed class UiToggleTrinketFilterShowHide : UiCommand
{
    /// <summary>
    /// Flips what is stored, so applying it twice restores the old value, whereas the sorting
    /// command gives the same result however often it runs.
    /// </summary>
    public override void Apply(Simulator sim) => sim.trinkets.isTrinketSortingShowing = !sim.trinkets.isTrinketSortingShowing;
}
