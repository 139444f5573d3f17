/*
 * Puts a TrinketPage into a popup over the menu and ties it to the SELECT_TRINKET state.
 * PanelTrinketSelect builds the popup with the scrap and gem counters, and SelectTrinketScreen
 * passes entering, returning and refreshing on to the page, which does the actual work.
 */
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>All trinkets, over the page of the hero who wants one.</summary>
public sealed class PanelTrinketSelect : Popup
{
    public readonly TrinketPage page;

    public PanelTrinketSelect(UiManager ui) : base((30, 196, 1020, 1540), 560)
    {
        isOverMenu = true;
        // Kept in a local because the page is given this counter too, so it has to exist before
        // the page is built.
        var scraps = new MenuShowCurrency { area = (230, 76, 260, 58), purse = CurrencyType.SCRAP };
        popupRect.Add(scraps);
        popupRect.Add(new MenuShowCurrency { area = (550, 76, 260, 58), purse = CurrencyType.GEM });
        popupRect.Add(page = new TrinketPage(ui, (20, 146, 980, 1376), scraps) { state = UiState.SELECT_TRINKET });
    }
}

public sealed class SelectTrinketScreen : PopupScreen
{
    public readonly PanelTrinketSelect panelTrinketSelect;

    public SelectTrinketScreen(UiManager ui) : base(ui, UiState.SELECT_TRINKET) =>
        panelTrinketSelect = Add(new PanelTrinketSelect(ui) { onClose = Close }, Layer.OVER_MENU);

    public override void InitStrings()
    {
        panelTrinketSelect.textHeader.text = LM.Get("UI_TAB_TRINKETS");
        panelTrinketSelect.page.InitStrings();
    }

    protected override string closeSound => "uiTabSwitch";

    public override Menu Enter(UiState state, UiState old)
    {
        // Opened on each entry, so the page starts afresh; coming back from another state goes
        // through Return instead.
        panelTrinketSelect.page.Open();
        return Over(panelTrinketSelect);
    }

    public override void Return(UiState state, UiState from) => panelTrinketSelect.page.Return(from);
    public override void Refresh(float dt) => panelTrinketSelect.page.Refresh();
}
