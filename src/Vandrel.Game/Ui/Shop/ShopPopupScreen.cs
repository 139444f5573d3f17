using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>A closer look at something in the shop, over whichever screen showed it.</summary>
public abstract class ShopPopupScreen(UiManager ui, params UiState[] states) : Screen(ui, states)
{
    /// <summary>The tap that opened the popup mustn't pay for anything.</summary>
    protected const float GUARD = .5f;

    protected UiState previousState = UiState.SHOP;

    protected void Open(UiState state)
    {
        previousState = ui.state;
        ui.state = state;
        ui.AddUiSound("uiLootpackTap");
    }

    protected void Close()
    {
        ui.state = previousState;
        ui.AddUiSound("uiPopupDisappear");
    }

    public override void Back(UiState state) => Close();
}
