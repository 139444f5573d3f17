using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>The trinket of one hero: put on, taken off, improved.</summary>
public sealed class TrinketsScreen : Screen
{
    public readonly HeroPage header;
    public readonly PanelTrinketsScreen panelTrinketsScreen;

    public TrinketsScreen(UiManager ui) : base(ui, UiState.HEROES_TRINKETS)
    {
        panelTrinketsScreen = Add(new PanelTrinketsScreen(), Layer.MENU);
        panelTrinketsScreen.Add(header = new HeroPage(ui));
        header.SetAsFirstSibling();
        panelTrinketsScreen.buttonEquip.onClick = () =>
        {
            ui.state = UiState.SELECT_TRINKET;
            ui.AddUiSound("uiTabSwitch");
        };
        panelTrinketsScreen.buttonUnequip.onClick = () =>
        {
            if (hero.trinket is not { } trinket) return;
            ui.command = new UiCommandTrinketEquipUnequip(trinket, hero);
            ui.AddUiSound("uiWorldUpgrade");
        };
        panelTrinketsScreen.pinTrinketButton.onClick = () =>
        {
            if (hero.trinket is not { } trinket) return;
            ui.command = new UiCommandTrinketTogglePin(trinket);
            ui.AddUiSound("uiTabSwitch");
        };
        panelTrinketsScreen.buttonUpgrade.gameButton.onClick = OnClickedUpgradeTrinket;
    }

    HeroDataBase hero => ui.selectedHeroGearSkills!.GetData().GetDataBase();

    public override void InitStrings()
    {
        panelTrinketsScreen.InitStrings();
        header.InitStrings();
    }

    public override Menu Enter(UiState state, UiState old) => new(false, 2, panelTrinketsScreen) { header = "UI_TAB_HEROES" };

    public override void Refresh(float dt)
    {
        var isHint = !sim.trinkets.HasAnyTrinket() && sim.trinkets.HasTrinketTabHint();
        panelTrinketsScreen.SetEquipTimer(hero.trinketEquipTimer, isHint);
        if (!HasNews(sim.scraps.amount)) return;
        header.Refresh();
        panelTrinketsScreen.ShowHero(hero, isHint);
        if (hero.trinket is { } trinket) panelTrinketsScreen.SetDetails(trinket, sim.trinkets.CanUpgradeTrinket(trinket),
            sim.trinkets.IsTrinketPinned(trinket));
        else panelTrinketsScreen.SetEmptyText(isHint ? sim.GetTrinketHintString() : LM.Get("TRINKET_DOESNOT_HAVE"), isHint);
    }

    void OnClickedUpgradeTrinket()
    {
        if (hero.trinket is not { } trinket || !sim.trinkets.CanUpgradeTrinket(trinket)) return;
        ui.command = new UiCommandTrinketUpgrade(trinket, trinket.GetTrinketEffectIndexToUpgrade());
        ui.AddUiSound("uiWorldUpgrade");
        panelTrinketsScreen.PlayTrinketUpgradedAnim();
    }
}
