using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>All trinkets, over the page of the hero who wants one.</summary>
public sealed class PanelTrinketSelect : Popup
{
    public readonly PanelTrinketsScroller panelTrinketsScroller;
    public readonly MenuShowCurrency menuShowCurrencyScraps, menuShowCurrencyGems;

    public PanelTrinketSelect(UiManager ui) : base((30, 262, 1020, 1460), 560)
    {
        isOverMenu = true;
        popupRect.Add(menuShowCurrencyScraps = new MenuShowCurrency { area = (230, 72, 260, 58) });
        popupRect.Add(menuShowCurrencyGems = new MenuShowCurrency { area = (550, 72, 260, 58) });
        popupRect.Add(panelTrinketsScroller = new PanelTrinketsScroller(ui) { insets = (14, 144, 14, 16) });
    }
}

public sealed class SelectTrinketScreen : PopupScreen
{
    public readonly PanelTrinketSelect panelTrinketSelect;
    PanelTrinketsScroller scroller => panelTrinketSelect.panelTrinketsScroller;

    public SelectTrinketScreen(UiManager ui) : base(ui, UiState.SELECT_TRINKET)
    {
        panelTrinketSelect = Add(new PanelTrinketSelect(ui) { onClose = Close }, Layer.OVER_MENU);
        scroller.onTrinketSelected = trinket => ui.Get<TrinketInfoPopup>().Open(trinket);
        scroller.disassembleMultipleTrinketsButton.onClick = () => ui.Get<TrinketRecyclePopup>().Open([.. scroller.multipleSelectedTrinkets]);
    }

    public override void InitStrings()
    {
        panelTrinketSelect.textHeader.text = LM.Get("UI_TAB_TRINKETS");
        scroller.InitStrings();
    }

    protected override string closeSound => "uiTabSwitch";

    public override Menu Enter(UiState state, UiState old)
    {
        scroller.Open();
        return Over(panelTrinketSelect);
    }

    /// <summary>The player may have looked through all of them meanwhile.</summary>
    public override void Return(UiState state, UiState from)
    {
        if (from == UiState.TRINKET_INFO_POPUP) scroller.FocusOnTrinket(ui.Get<TrinketInfoPopup>().selectedTrinket);
    }

    public override void Refresh(float dt)
    {
        panelTrinketSelect.menuShowCurrencyScraps.SetCurrency(CurrencyType.SCRAP, sim.scraps.GetString(), setColor: true);
        panelTrinketSelect.menuShowCurrencyGems.SetCurrency(CurrencyType.GEM, sim.credits.GetString(), setColor: true);
        if (ui.stateJustChanged) scroller.UpdateTrinkets();
    }
}
