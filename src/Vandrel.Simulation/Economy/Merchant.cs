/*
 * Sells power-ups in the active world and finds any item by its id. A purchase is checked and paid
 * for as a whole, then taken copy by copy and queued in merchantItemsToEvaluate, so nothing is
 * applied here.
 */
namespace Vandrel.Simulation;

/// <summary>The stall beside the battle.</summary>
public sealed class Merchant(Simulator sim)
{
    const int PURCHASES_FOR_MULTI_BUY = 10;

    public bool isMerchantUnlocked { get; internal set; }
    public void UnlockMerchant() => isMerchantUnlocked = true;

    /// <summary>Regular customers may buy several copies at once.</summary>
    public bool IsMultiMerchantEnabled() => sim.profile.stats.numUsedMerchantItems.Values.Sum() >= PURCHASES_FOR_MULTI_BUY;

    /// <summary>
    /// Looks through all worlds, because an offer may add copies to an item whose world isn't
    /// active.
    /// </summary>
    public MerchantItem GetMerchantItemWithId(string id) =>
        sim.allWorlds.SelectMany(world => world.merchantItems.Concat(world.eventMerchantItems)).FirstOrDefault(item => item.GetId() == id)
        ?? throw new KeyNotFoundException($"Merchant item {id} not found");

    public void TryBuyMerchantItem(int index, int count, bool isEventMerchantItem)
    {
        var world = sim.activeWorld;
        var item = (isEventMerchantItem ? world.eventMerchantItems : world.merchantItems)[index];
        if (!item.IsUnlocked() || !item.CanAffordAndIsLeft(sim.tokens, count)) return;
        // Must come before the loop: Buy uses up owned copies, which GetCost counts as free. Three
        // copies with two owned cost one price here, but three afterwards.
        sim.tokens.Decrement(item.GetCost(count));
        for (var i = 0; i < count; i++)
        {
            item.Buy();
            world.merchantItemsToEvaluate.Add(item);
        }
        var isLast = item.numInInventory == 0 && item.GetNumLeft() < 1;
        world.AddSoundEvent(new SoundEventSound(SoundType.GAMEPLAY, HeroIds.MERCHANT, true, 0,
            new SoundVariedSimple(isLast ? "voMerchantUseItemLast" : "voMerchantUseItem", 1f)));
        world.shouldSoftSave = true;
        // Reported once per purchase, whatever the count.
        sim.profile.stats.OnUsedMerchantItem(item.GetId());
    }
}
