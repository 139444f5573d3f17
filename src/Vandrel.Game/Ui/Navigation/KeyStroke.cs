using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Keys that open a tab from the battle; the same key closes it again.</summary>
public sealed class KeyStroke(UiManager ui)
{
    static readonly Key[] tabs = [Key.Q, Key.W, Key.E, Key.R, Key.T];

    public void Update(UiState state, InputFrame input)
    {
        if (input.pressed.Count == 0 || input.held.Overlaps(modifiers) || ui.isBlocked) return;
        var bar = ui.Get<TabBar>();
        for (var i = 0; i < tabs.Length; i++)
        {
            if (!input.pressed.Contains(tabs[i])) continue;
            var button = bar.tabBarButtons[i].gameButton;
            var works = state == UiState.NONE ? button.interactable && !ui.sim.activeWorld.IsRaining() : i > 0 && state == bar.tabBarButtons[i].uiState;
            // The guide may have covered it.
            if (works && ui.canvas.HitTest(button.centre)?.IsInside(button) == true) bar.OnClickedButtonTabBar(i);
            return;
        }
    }

    static readonly Key[] modifiers = [Key.Shift, Key.Ctrl, Key.Alt];
}
