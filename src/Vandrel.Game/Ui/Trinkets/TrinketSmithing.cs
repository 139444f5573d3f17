using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>What the player is about to forge, and whatever the smithy's buttons do.</summary>
public sealed class TrinketSmithing
{
    readonly UiManager ui;
    readonly PanelTrinketSmithing panel;
    readonly GameRandom random = new();

    /// <summary>One for each group; null for an empty crucible.</summary>
    readonly TrinketEffect?[] selectedEffects = new TrinketEffect?[3];
    int colorIndex, bodyIndex;
    bool isAnimatingCraft;

    public TrinketSmithing(UiManager ui, PanelTrinketSmithing panel)
    {
        (this.ui, this.panel) = (ui, panel);
        panel.toggleColor.gameButton.onClick = () => ChangeLook(0, 1);
        panel.toggleShape.gameButton.onClick = () => ChangeLook(1, 0);
        panel.buttonInfo.onClick = () => ui.Get<TrinketEffectPopup>().Open();
        panel.buttonCancel.onClick = () =>
        {
            CancelCrafting();
            ui.AddUiSound("uiMenuBack");
        };
        panel.buttonCraft.gameButton.onClick = Button_OnClickCraftTrinket;
        foreach (var group in Enum.GetValues<TrinketEffectGroup>())
            panel.trinketEffectSlots[(int)group].gameButton.onClick = () => OnClickedEffect(group);
    }

    public required Action<Trinket> onForged { get; init; }
    Simulator sim => ui.sim;
    bool isClosed => !sim.trinkets.hasTrinketSmith;

    public void Refresh()
    {
        if (isAnimatingCraft) return;
        if (isClosed) panel.ShowClosed(sim.GetTrinketSmithHintString());
        else panel.ShowPrice(selectedEffects.Count(static effect => effect != null), sim);
    }

    /// <summary>Empties the crucibles. The next trinket will look different.</summary>
    public void CancelCrafting()
    {
        Array.Clear(selectedEffects);
        (colorIndex, bodyIndex) = (random.GetRandomInt(0, Trinket.LOOKS), random.GetRandomInt(0, Trinket.LOOKS));
        UpdateTrinketVisual();
    }

    void UpdateTrinketVisual()
    {
        if (isAnimatingCraft || isClosed) return;
        var trinket = new Trinket([.. selectedEffects.OfType<TrinketEffect>()]);
        sim.trinkets.ChangeTrinketLook(trinket, bodyIndex, colorIndex);
        panel.Show(selectedEffects, trinket, sim);
    }

    void ChangeLook(int body, int color)
    {
        (bodyIndex, colorIndex) = ((bodyIndex + body) % Trinket.LOOKS, (colorIndex + color) % Trinket.LOOKS);
        UpdateTrinketVisual();
        ui.AddUiSound("uiToggleOn");
    }

    void OnClickedEffect(TrinketEffectGroup group)
    {
        if (selectedEffects[(int)group] == null)
        {
            ui.Get<TrinketEffectPopup>().Open(group, effect => SetEffect(group, effect));
            return;
        }
        SetEffect(group, null);
        ui.AddUiSound("uiPopupDisappear");
    }

    void SetEffect(TrinketEffectGroup group, TrinketEffect? effect)
    {
        selectedEffects[(int)group] = effect;
        UpdateTrinketVisual();
    }

    void Button_OnClickCraftTrinket()
    {
        int[] effectIds = [.. selectedEffects.OfType<TrinketEffect>().Select(static effect => effect.id)];
        ui.command = new UiCommandCraftTrinket(effectIds, bodyIndex, colorIndex);
        isAnimatingCraft = true;
        ui.EnableInputBlocker();
        ui.AddUiSound("uiWorldUpgrade");
        ui.AddUiSound("uiTrinketCrafting");
        panel.PlayCraft(() =>
        {
            isAnimatingCraft = false;
            ui.DisableInputBlocker();
            onForged(panel.forge.trinketVisual.simTrinket!);
            CancelCrafting();
            // Nobody in the camp can put it on.
            if (ui.IsInHubMenus()) panel.forge.caption = LM.Get("TRINKET_SMITH_DONE");
        });
    }
}
