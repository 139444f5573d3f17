using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Putting runes on the ring of the active world, and taking them off.</summary>
public sealed class RunesScreen : Screen
{
    public readonly PanelHeroesRunes panelHeroesRunes;

    public RunesScreen(UiManager ui) : base(ui, UiState.HEROES_RUNES)
    {
        panelHeroesRunes = Add(new PanelHeroesRunes(sim.allTotems.Max(ring => sim.runes.GetRunes(ring).Count)), Layer.MENU);
        for (var i = 0; i < panelHeroesRunes.panelRunes.Length; i++)
        {
            var index = i;
            panelHeroesRunes.panelRunes[i].buttonUse.onClick = () => OnClickedPanelRuneUse(index);
            panelHeroesRunes.panelRunes[i].buttonRemove.onClick = () => OnClickedPanelRuneRemove(index);
        }
        panelHeroesRunes.buttonShop.onClick = () => ui.Get<ShopScreen>().OpenVault();
    }

    public override void InitStrings() => panelHeroesRunes.InitStrings();

    public override Menu Enter(UiState state, UiState old)
    {
        panelHeroesRunes.ScrollToTop();
        return new(false, 2, panelHeroesRunes) { header = "UI_TAB_RUNES" };
    }

    public override void Refresh(float dt)
    {
        if (!ui.stateJustChanged || activeWorld.totem?.GetData().GetDataBase() is not { } ring) return;
        panelHeroesRunes.SetRing(ring, sim.runes.GetWornRunes(ring));
        panelHeroesRunes.SetRunes(sim, [.. sim.runes.GetBoughtRunes(ring), .. sim.runes.GetRunes(ring).Where(rune => !sim.runes.IsRuneBought(rune))],
            ui.HasScreen(UiState.SHOP) && sim.tutorial.IsShopTabUnlocked());
    }

    void OnClickedPanelRuneUse(int index)
    {
        if (activeWorld.totem?.GetData().GetDataBase() is not { } ring) return;
        ui.command = new UiCommandRuneUse(panelHeroesRunes.panelRunes[index].runeId);
        panelHeroesRunes.TweenToSlot(index, sim.runes.GetWornRunes(ring).Count, ring);
        sim.tutorial.EquippedRune();
        ui.AddUiSound("uiToggleOn");
    }

    void OnClickedPanelRuneRemove(int index)
    {
        ui.command = new UiCommandRuneRemove(panelHeroesRunes.panelRunes[index].runeId);
        sim.tutorial.EquippedRune();
        ui.AddUiSound("uiToggleOff");
    }
}
