/*
 * Keeps which runes exist, which are owned and which each ring wears. Runes enter the box through
 * AddRune; TryUseRune and TryRemoveRune check a change and pass a complete new list to
 * TryUpdateRunes, which stores it and refreshes the ring in the world that carries it. A worn rune
 * stays in boughtRunes too, so the number in the box is owned minus worn.
 */
namespace Vandrel.Simulation;

/// <summary>All runes, and what the player has of them: on the rings and in the box.</summary>
public sealed class RuneBox(Simulator sim)
{
    const int NUM_RUNES_WORN_MAX = 3;

    public List<Rune> allRunes { get; } = [];
    public List<Rune> boughtRunes { get; } = [];

    /// <summary>Milestones give these, so chests don't.</summary>
    public List<Rune> rewardedRunes { get; } = [];

    /// <summary>By the ring.</summary>
    public Dictionary<string, List<Rune>> wornRunes { get; } = [];

    public Rune GetRune(string id) => allRunes.Find(rune => rune.id == id) ?? Simulator.Missing<Rune>("Rune", id);
    public List<Rune> GetRunes(TotemDataBase totem) => allRunes.FindAll(rune => rune.belongsTo == totem);
    public List<Rune> GetBoughtRunes(TotemDataBase totem) => boughtRunes.FindAll(rune => rune.belongsTo == totem);
    public int GetBoughtRunesCount(TotemDataBase totem) => boughtRunes.Count(rune => rune.belongsTo == totem);
    public List<Rune> GetWornRunes(TotemDataBase totem) => wornRunes[totem.id];
    /// <summary>
    /// Unlike GetAllBuyableRunes, this includes runes that milestones give.
    /// </summary>
    public List<Rune> GetUnboughtRunesOfTotem(string totemId) => allRunes.FindAll(rune => rune.belongsTo.id == totemId && !IsRuneBought(rune));

    /// <summary>Milestones give the others.</summary>
    public List<Rune> GetAllBuyableRunes() => allRunes.FindAll(rune => !IsRuneBought(rune) && !IsRuneRewardedFromUnlocks(rune));
    public bool IsRuneBought(Rune rune) => boughtRunes.Contains(rune);
    public bool IsRuneRewardedFromUnlocks(Rune rune) => rewardedRunes.Contains(rune);
    public bool IsRuneWorn(Rune rune) => wornRunes[rune.belongsTo.id].Contains(rune);
    /// <summary>
    /// Needs a free place, ownership and that the rune isn't on the ring yet, so a rune can't take
    /// two places.
    /// </summary>
    public bool CanUseRune(Rune rune) => wornRunes[rune.belongsTo.id].Count < NUM_RUNES_WORN_MAX && IsRuneBought(rune) && !IsRuneWorn(rune);
    public bool CanRemoveRune(Rune rune) => IsRuneBought(rune) && IsRuneWorn(rune);

    /// <summary>Free places on the ring that owned runes could take.</summary>
    public int GetNumAvailableToWearRunes()
    {
        if (sim.activeWorld.totem?.GetData().GetDataBase() is not { } totem) return 0;
        var worn = wornRunes[totem.id].Count;
        // With 5 owned and 1 worn, 4 are left but only 2 places are free, so the answer is 2.
        // Clamp throws if its upper end is negative, which the limit in TryUpdateRunes prevents.
        return Math.Clamp(GetBoughtRunesCount(totem) - worn, 0, NUM_RUNES_WORN_MAX - worn);
    }

    /// <summary>
    /// Doesn't look whether the rune is owned already; a second entry would count twice in
    /// GetBoughtRunesCount, so callers ask first.
    /// </summary>
    public void AddRune(Rune rune)
    {
        boughtRunes.Add(rune);
        // Nobody pays for it twice.
        sim.offers.flashOfferBundle?.adventureOffers.Find(offer => offer.type == FlashOffer.Type.RUNE && offer.genericStringId == rune.id)?.SellOut();
        sim.profile.stats.OnRuneBought(boughtRunes.Count);
    }

    public void TryUseRune(Rune rune)
    {
        if (CanUseRune(rune)) TryUpdateRunes(rune.belongsTo, [.. wornRunes[rune.belongsTo.id], rune]);
    }

    public void TryRemoveRune(Rune rune)
    {
        if (CanRemoveRune(rune)) TryUpdateRunes(rune.belongsTo, wornRunes[rune.belongsTo.id].FindAll(worn => worn != rune));
    }

    /// <summary>
    /// Replaces the whole list and throws before changing anything if there are more than three.
    /// Ownership and doubles are left to the callers.
    /// </summary>
    public void TryUpdateRunes(TotemDataBase totemDataBase, List<Rune> totemRunes)
    {
        if (totemRunes.Count > NUM_RUNES_WORN_MAX) throw new InvalidOperationException("Cant equip this many runes");
        wornRunes[totemDataBase.id] = totemRunes;
        // If no world carries the ring, only the stored list changes.
        sim.GetWorldWith(totemDataBase)?.totem!.RefreshRunes(totemRunes);
    }
}
