/*
 * Runs the popup that lists trinket effects, either to look at or to choose one from a group. The
 * two Open methods set group and push the state, and Enter reads group to decide what the scroller
 * shows. A tap marks a widget, and Select plays its animation, closes the popup and hands the
 * effect to the callback.
 */
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Which effect the next trinket gets, or just a look at all of them.</summary>
public sealed class TrinketEffectPopup : PopupScreen
{
    public readonly PanelTrinketEffectScroller panelTrinketEffectScroller;

    /// <summary>Null while the player only looks.</summary>
    TrinketEffectGroup? group;
    TrinketEffectOptionWidget? selected;
    Action<TrinketEffect>? onSelectTrinket;

    public TrinketEffectPopup(UiManager ui) : base(ui, UiState.TRINKET_EFFECT_SELECT_POPUP)
    {
        panelTrinketEffectScroller = Add(new PanelTrinketEffectScroller { onClose = Close, onClick = Button_OnEffectSelect }, Layer.POPUP);
        panelTrinketEffectScroller.buttonOkay.onClick = Close;
        panelTrinketEffectScroller.buttonSelect.onClick = Select;
    }

    public void Open()
    {
        // Without this, the group of an earlier choice would make Enter show that group again.
        group = null;
        ui.Push(UiState.TRINKET_EFFECT_SELECT_POPUP);
        ui.AddUiSound("uiPopupAppear");
    }

    public void Open(TrinketEffectGroup group, Action<TrinketEffect> onSelect)
    {
        (this.group, onSelectTrinket) = (group, onSelect);
        ui.Push(UiState.TRINKET_EFFECT_SELECT_POPUP);
        ui.AddUiSound("uiPopupAppear");
        ui.AddUiSound("uiTrinketEffectButtonClick");
    }

    public override Menu Enter(UiState state, UiState old)
    {
        // Select does nothing until a widget is tapped, so a mark from the last visit can't be
        // confirmed.
        selected = null;
        if (group is { } one) panelTrinketEffectScroller.Show(one, sim.trinkets.disassembledTinketEffects);
        else panelTrinketEffectScroller.ShowAll(sim.trinkets.disassembledTinketEffects);
        return Over(panelTrinketEffectScroller);
    }

    void Button_OnEffectSelect(TrinketEffectOptionWidget widget)
    {
        ui.AddUiSound("uiOpenTabClick");
        if (widget == selected) return;
        // The old mark goes first, so that one widget at most is marked.
        selected?.SetSelected(false);
        selected = widget;
        widget.SetSelected(true);
        panelTrinketEffectScroller.buttonSelect.interactable = true;
    }

    void Select()
    {
        if (selected is not { } widget) return;
        // Input stays blocked until the animation ends, which keeps a second tap from choosing
        // twice. The popup is closed before the callback runs.
        ui.EnableInputBlocker();
        ui.AddUiSound("uiWorldUpgrade");
        widget.PlayEffectSelectedAnim(() =>
        {
            ui.DisableInputBlocker();
            ui.Close(this);
            onSelectTrinket?.Invoke(widget.effect);
        });
    }
}
