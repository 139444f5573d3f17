using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Where gems go.</summary>
public sealed class ShopScreen : Screen
{
    public readonly PanelShop panelShop = new();
    readonly VndScrollView scrollView;
    int shownSecond;

    public ShopScreen(UiManager ui) : base(ui, UiState.SHOP)
    {
        scrollView = Add(new VndScrollView { content = panelShop }, Layer.MENU);
        for (var i = 0; i < panelShop.shopLootPacks.Length; i++)
        {
            var index = i;
            panelShop.shopLootPacks[i].onClick = () => ui.Get<LootpackScreen>().Open(sim.lootpacks[index]);
        }
        panelShop.panelMineScrap.onClick = () => ui.Get<MineScreen>().OnClickedMine(sim.mineScrap);
        panelShop.panelMineToken.onClick = () => ui.Get<MineScreen>().OnClickedMine(sim.mineToken);
    }

    public override Menu Enter(UiState state, UiState old) =>
        new(false, 4, scrollView) { header = "UI_TAB_SHOP", icon = "cart/shop", scrolls = true, keepsScroll = IsShopState(old) };

    public override void Back(UiState state) => ui.state = UiState.NONE;
    public override void InitStrings() => panelShop.InitStrings();

    /// <summary>Opens from the shop and leads back there.</summary>
    static bool IsShopState(UiState state) => state is UiState.SHOP_LOOTPACK_SELECT or UiState.SHOP_LOOTPACK_SUMMARY or UiState.SHOP_MINE or UiState.CURRENCY_WARNING;

    public override void Refresh(float dt)
    {
        // Clocks run, and gems may drop in the fight meanwhile.
        var second = (int)ui.realTime;
        if (!ui.stateJustChanged && second == shownSecond) return;
        shownSecond = second;
        for (var i = 0; i < panelShop.shopLootPacks.Length; i++)
        {
            var (pack, card) = (sim.lootpacks[i], panelShop.shopLootPacks[i]);
            card.Show(pack, [.. GetHints(pack)]);
            card.SetPrice(pack is ShopPackLootpackFree ? GetFreeLootpackText(sim) : pack.GetPriceString(), sim.CanOpenLootpack(pack));
        }
        Show(panelShop.panelMineScrap, sim.mineScrap, static unlock => unlock.reward is UnlockRewardMineScrap);
        Show(panelShop.panelMineToken, sim.mineToken, static unlock => unlock.reward is UnlockRewardMineToken);
    }

    void Show(MineCard card, Mine mine, Func<Unlock, bool> opensIt)
    {
        card.Show(mine, MineScreen.GetName(mine), mine.unlocked ? null : sim.allWorlds.SelectMany(static world => world.unlocks).FirstOrDefault(opensIt)?.GetReqString() ?? LM.Get("UI_LOCKED"));
        if (mine.unlocked) card.SetStatus(mine, MineScreen.GetStatus(sim, mine), sim.CanCollectMine(mine));
    }

    IEnumerable<(string sprite, string text)> GetHints(ShopPack pack)
    {
        yield return ("armor/steel", pack.GetNumGears(sim.universalTotalBonus).ToString(LM.culture));
        if (pack.numRunes > 0) yield return ("rune/rune", pack.runeChance < 1 ? GameMath.GetPercentString(pack.runeChance, true) : pack.numRunes.ToString(LM.culture));
        foreach (var (type, currency) in new[] { (Simulator.LootType.TOKENS, CurrencyType.TOKEN), (Simulator.LootType.SCRAPS, CurrencyType.SCRAP) })
            if (sim.WillLootpackDropLootType(pack, type)) yield return (UiData.currencySprites[(int)currency], sim.GetLootpackSelectDescription(pack, type));
    }

    /// <summary>On the price tag of the free chest: the word, or how long it takes until the next one is there.</summary>
    public static string GetFreeLootpackText(Simulator sim) => sim.GetTimeForNextFreeLootpack() switch
    {
        -1 => LM.Get("UI_SHOP_CHEST_0"),
        -2 => LM.Get("UI_SHOP_CHEST_0_WAIT"),
        var seconds => GameMath.GetTimeString(seconds),
    };
}
