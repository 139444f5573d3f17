/*
 * Fills the two currency counters in the menu's header to suit the open page. Refresh looks
 * ui.state up in a fixed table and passes up to two currencies on to Show, which hides a counter
 * or writes its amount. The pair last written to a counter is kept in shown, so that its text is
 * built again only after a change; InitStrings empties the array to force a rewrite.
 */
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>The one or two currencies that matter on the open page, in the menu's header.</summary>
public sealed class MenuCurrencies(UiManager ui) : Display(ui)
{
    static readonly Dictionary<UiState, (CurrencyType first, CurrencyType? second)> currencies = new()
    {
        [UiState.MODE] = (CurrencyType.TOKEN, null),
        [UiState.HEROES] = (CurrencyType.GOLD, null),
        [UiState.HEROES_NEW] = (CurrencyType.GOLD, null),
        [UiState.HEROES_RUNES] = (CurrencyType.GOLD, null),
        [UiState.HEROES_GEAR] = (CurrencyType.SCRAP, null),
        [UiState.HEROES_SKILL] = (CurrencyType.SCRAP, null),
        [UiState.HEROES_TRINKETS] = (CurrencyType.SCRAP, null),
        [UiState.MODE_UNLOCKS] = (CurrencyType.SCRAP, CurrencyType.MYTHSTONE),
        [UiState.ARTIFACTS] = (CurrencyType.GEM, CurrencyType.MYTHSTONE),
        [UiState.SHOP] = (CurrencyType.GEM, CurrencyType.AEON),
        [UiState.HUB_ACHIEVEMENTS] = (CurrencyType.GEM, CurrencyType.AEON),
    };

    readonly (CurrencyType? type, double amount)[] shown = new (CurrencyType?, double)[2];

    public override void InitStrings() => Array.Clear(shown);

    public override void Refresh(float dt)
    {
        if (currencies.TryGetValue(ui.state, out var page))
        {
            Show(0, page.first);
            // In the shop the second counter, AEON, stays hidden as long as sim.hasDailies is
            // false.
            Show(1, ui.state == UiState.SHOP && !sim.hasDailies ? null : page.second);
        }
        // Popups leave the page below as it is.
        else if (ui.state is UiState.NONE or UiState.HUB or UiState.RIFT_RUN_CHARMS && !ui.uiTabMenuAnim.isAnimating)
        {
            Show(0, null);
            Show(1, null);
        }
        ui.tabMenu.FitHeader();
    }

    void Show(int index, CurrencyType? type)
    {
        var counter = ui.tabMenu.menuShowCurrency[index];
        counter.active = type != null;
        if (type is not { } currency) return;
        // Gold is kept by the active world, the other currencies by the simulator.
        var money = currency == CurrencyType.GOLD ? activeWorld.gold : sim.GetCurrency(currency);
        // After InitStrings the stored type is null and equals no currency, so the next call
        // writes even an amount of 0.
        if (shown[index] == (currency, money.amount)) return;
        shown[index] = (currency, money.amount);
        counter.SetCurrency(currency, money.GetString(), true,
            currency == CurrencyType.GOLD && ui.state != UiState.HEROES_RUNES ? activeWorld.gameMode : GameMode.STANDARD);
    }
}
