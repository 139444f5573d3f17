using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>What the store has sold becomes the player's, once, whenever the program ends.</summary>
public sealed partial class Main
{
    /// <summary>A store that answers later than this doesn't hold up the player. What was paid for comes when it comes.</summary>
    const float STORE_PATIENCE = 20;

    float storeTimer;

    void UpdateStore()
    {
        storeTimer = uiManager.isPurchasing ? storeTimer + dt : 0;
        if (storeTimer > STORE_PATIENCE) uiManager.isPurchasing = false;
        if (isCatchingUp) return;
        foreach (var purchase in store.purchases)
        {
            // One that only a newer version knows waits for it.
            if (IsGranted(purchase) || purchase.index < 0 || purchase.index >= IapManager.productIds.Count) continue;
            uiManager.Get<StoreScreen>().TryGrant(purchase);
            return;
        }
    }

    bool IsGranted(Purchase purchase) => sim.profile.grantedPurchases.Contains(purchase.id);

    /// <summary>The game knows of them for good, so the store may forget them. What it has forgotten already, the game needn't remember either.</summary>
    void FinishPurchases()
    {
        sim.profile.grantedPurchases.RemoveAll(id => store.purchases.All(purchase => purchase.id != id));
        foreach (var purchase in store.purchases.Where(IsGranted).ToList()) store.Finish(purchase);
    }
}
