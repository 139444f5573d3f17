using SkiaSharp;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Improving a hero's gear with scraps, and the hero with it.</summary>
public sealed class GearScreen : Screen
{
    static readonly string[] levelKeys = ["UI_LEVEL_COMMON", "UI_LEVEL_UNCOMMON", "UI_LEVEL_RARE", "UI_LEVEL_EPIC", "UI_LEVEL_LEGENDARY", "UI_LEVEL_MYTHICAL"];

    public readonly HeroPage header;
    readonly PanelGearScreen panelGearScreen;
    double shownScraps;

    public GearScreen(UiManager ui) : base(ui, UiState.HEROES_GEAR)
    {
        panelGearScreen = Add(new PanelGearScreen(), Layer.MENU);
        panelGearScreen.Add(header = new HeroPage(ui));
        header.SetAsFirstSibling();
        for (var i = 0; i < panelGearScreen.panelGears.Length; i++)
        {
            var index = i;
            panelGearScreen.panelGears[i].buttonUpgrade.gameButton.onClick = () => OnClickedGearUpgradeButton(index);
            panelGearScreen.panelGears[i].buttonShop.onClick = () => Open(UiState.SHOP);
        }
        panelGearScreen.buttonEvolve.gameButton.onClick = OnClickedGearEvolveButton;
        panelGearScreen.buttonSkin.onClick = () => Open(UiState.CHANGE_SKIN);
    }

    HeroDataBase hero => ui.selectedHeroGearSkills!.GetData().GetDataBase();

    /// <summary>The level of a piece of gear, which is also the one that a hero of this evolve level reaches next.</summary>
    public static string GearLevelString(int level) =>
        level >= 0 && level < levelKeys.Length ? LM.Get(levelKeys[level]) : throw new NotImplementedException($"Gear level {level} has no name.");

    /// <summary>Heroes begin one step below the commonest gear.</summary>
    public static SKColor GetLevelColor(int level) => HeroPortrait.colorsHeroLevel[level + 1];

    /// <summary>Place in the team of the first hero who could evolve at once; -1 if there is none.</summary>
    public int GetFirstEvolvableHeroIndex() => activeWorld.heroes.FindIndex(hero => sim.GetHeroEvolvability(hero.GetData().GetDataBase()));

    public override Menu Enter(UiState state, UiState old) => new(false, 2, panelGearScreen) { header = "UI_TAB_HEROES" };
    public override void Back(UiState state) => ui.state = UiState.HEROES;

    public override void InitStrings()
    {
        panelGearScreen.InitStrings();
        header.InitStrings();
    }

    // ---------------------------------------------------------------- what it shows

    public override void Refresh(float dt)
    {
        // Scraps may drop in the fight meanwhile.
        var scraps = sim.scraps.GetAmount();
        if (!ui.stateJustChanged && scraps == shownScraps) return;
        shownScraps = scraps;
        header.Refresh();
        ShowSkinButton();
        ShowEvolve();
        var gears = sim.GetHeroGears(hero);
        for (var i = 0; i < gears.Count; i++)
        {
            var panel = panelGearScreen.panelGears[i];
            if (sim.GetBoughtGearFromData(gears[i]) is { } gear) panel.SetDetails(gear, sim.CanUpgradeGear(gear), GameMath.GetDoubleString(sim.GetGearPrice(gear)));
            else panel.SetUnLooted(gears[i], ui.HasScreen(UiState.SHOP) && sim.tutorial.IsShopTabUnlocked());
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
            isMaxed ? "" : canEvolve && !canAfford ? LM.Get("UI_GEAR_NO_SCRAPS") : LM.Get(canEvolve ? "UI_GEAR_EVOLVE" : "UI_GEAR_3_ITEMS", GetColoredLevel(level)),
            isMaxed ? null : GameMath.GetDoubleString(sim.GetHeroEvolveCost(hero)), canAfford, canEvolve);
    }

    static string GetColoredLevel(int level) => VM.cs(GearLevelString(level), GetLevelColor(level).ToString()[3..]);

    // ---------------------------------------------------------------- what the player does

    void Open(UiState state)
    {
        ui.AddUiSound("uiTabSwitch");
        ui.state = state;
    }

    void OnClickedGearUpgradeButton(int index)
    {
        if (sim.GetBoughtGearFromData(sim.GetHeroGears(hero)[index]) is not { } gear) return;
        ui.command = new UiCommandUpgradeGear(gear);
        panelGearScreen.panelGears[index].OnUpgraded();
        ui.sounds.Add(new SoundEventUiVariedVoiceSimple(hero.soundVoItem, hero.id, 1));
    }

    void OnClickedGearEvolveButton()
    {
        if (!panelGearScreen.buttonEvolve.openWarningPopup) ui.Get<EvolveScreen>().DoEvolve(hero);
        else if (sim.CanHeroEvolve(hero)) ui.Get<CurrencyWarning>().Warn(CurrencyWarning.PopupType.SCRAPS);
        else ui.Get<CurrencyWarning>().Warn(CurrencyWarning.PopupType.EVOLVE, GearLevelString(hero.evolveLevel));
    }
}
