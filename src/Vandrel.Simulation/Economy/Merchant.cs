namespace Vandrel.Simulation;

/// <summary>The stall beside the battle.</summary>
public sealed partial class Simulator
{
    const int PURCHASES_FOR_MULTI_BUY = 10;

    /// <summary>Regular customers may buy several copies at once.</summary>
    public bool IsMultiMerchantEnabled() => profile.stats.numUsedMerchantItems.Values.Sum() >= PURCHASES_FOR_MULTI_BUY;

    public MerchantItem GetMerchantItemWithId(string id) =>
        allWorlds.SelectMany(world => world.merchantItems.Concat(world.eventMerchantItems)).FirstOrDefault(item => item.GetId() == id)
        ?? throw new KeyNotFoundException($"Merchant item {id} not found");

    public void TryBuyMerchantItem(int index, int count, bool isEventMerchantItem)
    {
        var world = activeWorld;
        var item = (isEventMerchantItem ? world.eventMerchantItems : world.merchantItems)[index];
        if (!item.IsUnlocked() || !item.CanAffordAndIsLeft(tokens, count)) return;
        tokens.Decrement(item.GetCost(count));
        for (var i = 0; i < count; i++)
        {
            item.Buy();
            world.merchantItemsToEvaluate.Add(item);
        }
        var isLast = item.numInInventory == 0 && item.GetNumLeft() < 1;
        world.AddSoundEvent(new SoundEventSound(SoundType.GAMEPLAY, "MERCHANT", true, 0,
            new SoundVariedSimple(isLast ? "voMerchantUseItemLast" : "voMerchantUseItem", 1f)));
        world.shouldSoftSave = true;
        profile.stats.OnUsedMerchantItem(item.GetId());
    }
}
