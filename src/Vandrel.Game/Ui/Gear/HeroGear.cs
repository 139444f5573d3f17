using SkiaSharp;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>What a page with somebody's gear shows and does, wherever it is open.</summary>
sealed class HeroGear
{
    readonly UiManager ui;
    readonly PanelGearScreen panelGearScreen;
    readonly Func<HeroDataBase> getHero;

    public HeroGear(UiManager ui, PanelGearScreen panel, Func<HeroDataBase> getHero)
    {
        (this.ui, panelGearScreen, this.getHero) = (ui, panel, getHero);
        for (var i = 0; i < panel.panelGears.Length; i++)
        {
            var index = i;
            panel.panelGears[i].buttonUpgrade.gameButton.onClick = () => OnClickedGearUpgradeButton(index);
            panel.panelGears[i].buttonShop.onClick = () => ui.Get<ShopScreen>().OpenVault();
        }
        panel.buttonEvolve.gameButton.onClick = OnClickedGearEvolveButton;
        panel.buttonSkin.onClick = () => Open(UiState.CHANGE_SKIN);
    }

    Simulator sim => ui.sim;
    HeroDataBase hero => getHero();
    UiState shop => ui.IsInHubMenus() ? UiState.HUB_SHOP : UiState.SHOP;

    public void Refresh()
    {
        ShowSkinButton();
        ShowEvolve();
        var gears = sim.GetHeroGears(hero);
        for (var i = 0; i < gears.Count; i++)
        {
            var panel = panelGearScreen.panelGears[i];
            if (sim.GetBoughtGearFromData(gears[i]) is { } gear)
                panel.SetDetails(gear, sim.CanUpgradeGear(gear), GameMath.GetDoubleString(sim.GetGearPrice(gear)));
            else panel.SetUnLooted(gears[i], ui.HasScreen(shop) && sim.tutorial.IsShopTabUnlocked());
        }
    }

    void ShowSkinButton()
    {
        var hasSkins = ui.HasScreen(UiState.CHANGE_SKIN) && sim.IsThereAnySkinBought();
        panelGearScreen.buttonSkin.active = hasSkins;
        panelGearScreen.skinsNotificationBadge.numNotifications = hasSkins ? sim.GetHerosNewSkinCount(hero.id) + (sim.isSkinsEverClicked ? 0 : 1) : 0;
    }

    void ShowEvolve()
    {
        var (level, isMaxed) = (hero.evolveLevel, sim.GetHeroEvolveMaxedOut(hero));
        var (canAfford, canEvolve) = (!isMaxed && sim.CanAffordHeroEvolve(hero), sim.CanHeroEvolve(hero));
        panelGearScreen.SetDetails(hero, LM.Get(sim.GetHeroEvolveSkin(hero.id, level).nameKey));
        panelGearScreen.SetEvolve(
            isMaxed ? "" : canEvolve && !canAfford ? LM.Get("UI_GEAR_NO_SCRAPS")
                : LM.Get(canEvolve ? "UI_GEAR_EVOLVE" : "UI_GEAR_3_ITEMS", GetColoredLevel(level)),
            isMaxed ? null : GameMath.GetDoubleString(sim.GetHeroEvolveCost(hero)), canAfford, canEvolve);
    }

    static string GetColoredLevel(int level) => VM.cs(GearScreen.GearLevelString(level), GearScreen.GetLevelColor(level).ToString()[3..]);

    void Open(UiState state)
    {
        ui.AddUiSound("uiTabSwitch");
        ui.state = state;
    }

    void OnClickedGearUpgradeButton(int index)
    {
        if (panelGearScreen.panelGears[index].isJustUpgraded || sim.GetBoughtGearFromData(sim.GetHeroGears(hero)[index]) is not { } gear) return;
        ui.command = new UiCommandUpgradeGear(gear);
        panelGearScreen.panelGears[index].OnUpgraded();
        ui.sounds.Add(new SoundEventUiVariedVoiceSimple(hero.soundVoItem, hero.id, 1));
    }

    void OnClickedGearEvolveButton()
    {
        if (!panelGearScreen.buttonEvolve.openWarningPopup) ui.Get<EvolveScreen>().DoEvolve(hero);
        else if (sim.CanHeroEvolve(hero)) ui.Get<CurrencyWarning>().Warn(CurrencyWarning.PopupType.SCRAPS);
        else ui.Get<CurrencyWarning>().Warn(CurrencyWarning.PopupType.EVOLVE, GetColoredLevel(hero.evolveLevel));
    }
}
