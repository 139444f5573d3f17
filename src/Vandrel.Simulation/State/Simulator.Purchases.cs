namespace Vandrel.Simulation;

/// <summary>Packs that were paid for, with money or with gems, and what the player gets for it.</summary>
public sealed partial class Simulator
{
    /// <summary>Null for plain gems and candies.</summary>
    public ShopPackOffer? GetShopPackOfProduct(int index) => shopPacks.FirstOrDefault(pack => pack.isIAP && pack.iapIndex == index);

    /// <summary>The money in a product of the store.</summary>
    public IEnumerable<(CurrencyType type, double amount)> GetProductMoney(int index) => GetShopPackOfProduct(index)?.money
        ?? (index < IapManager.CREDIT_PACKS_AMOUNT.Count ? [(CurrencyType.GEM, IapManager.CREDIT_PACKS_AMOUNT[index])]
            : [(CurrencyType.CANDY, IapManager.CANDY_PACK_AMOUNT)]);

    /// <summary>The next save knows of it, so that it is granted once, whenever the game ends.</summary>
    internal void GrantPurchase(Purchase purchase, UiState state, Func<int, DropPosition>? getDropPosition)
    {
        if (profile.grantedPurchases.Contains(purchase.id)) return;
        profile.grantedPurchases.Add(purchase.id);
        profile.stats.BoughtIAP(purchase.index);
        activeWorld.shouldSave = true;
        if (GetShopPackOfProduct(purchase.index) is { } pack) Give(pack, state, getDropPosition);
        else activeWorld.Rain(GetProductMoney(purchase.index), state, getDropPosition);
    }

    internal void TryBuyShopPack(ShopPackOffer pack, UiState state, Func<int, DropPosition>? getDropPosition)
    {
        if (pack.isIAP || !CanOpenLootpack(pack)) return;
        // What is opened is paid for by that.
        if (!pack.isSurprise) ConsumeCurrency(pack.currency, pack.cost);
        activeWorld.shouldSave = true;
        Give(pack, state, getDropPosition);
    }

    void Give(ShopPackOffer pack, UiState state, Func<int, DropPosition>? getDropPosition)
    {
        pack.OnPurchaseCompleted(this);
        specialOfferBoard.OnBought(pack);
        if (pack.isSurprise)
        {
            TryOpenLootpack(pack);
            return;
        }
        numUnseenTrinketPacks += pack.numTrinketPacks;
        activeWorld.Rain(pack.money, state, getDropPosition);
    }
}
