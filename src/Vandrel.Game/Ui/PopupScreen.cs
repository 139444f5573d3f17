using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>A screen that opens over whatever is open, and leads back there.</summary>
public abstract class PopupScreen(UiManager ui, params UiState[] states) : Screen(ui, states)
{
    /// <summary>What <see cref="Screen.Enter"/> returns: these panels, and below them everything as it was.</summary>
    protected static Menu Over(params Element[] panels) => new(false, -1, panels);

    protected virtual string closeSound => "uiPopupDisappear";

    /// <summary>For the cross, the veil and Escape.</summary>
    protected virtual void Close()
    {
        ui.AddUiSound(closeSound);
        ui.Close(this);
    }

    public override void Back(UiState state) => Close();
}
