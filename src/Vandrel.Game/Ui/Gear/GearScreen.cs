using SkiaSharp;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Improving a hero's gear with scraps, and the hero with it.</summary>
public sealed class GearScreen : Screen
{
    public const int EPIC = 3;

    static readonly string[] levelKeys = ["UI_LEVEL_COMMON", "UI_LEVEL_UNCOMMON", "UI_LEVEL_RARE", "UI_LEVEL_EPIC", "UI_LEVEL_LEGENDARY", "UI_LEVEL_MYTHICAL"];

    public readonly HeroPage header;
    readonly PanelGearScreen panelGearScreen;
    readonly HeroGear gear;

    public GearScreen(UiManager ui) : base(ui, UiState.HEROES_GEAR)
    {
        panelGearScreen = Add(new PanelGearScreen(), Layer.MENU);
        panelGearScreen.Add(header = new HeroPage(ui));
        header.SetAsFirstSibling();
        gear = new HeroGear(ui, panelGearScreen, () => ui.selectedHeroGearSkills!.GetData().GetDataBase());
    }

    public ButtonUpgradeAnim buttonEvolve => panelGearScreen.buttonEvolve;

    /// <summary>The level of a piece of gear, which is also the one that a hero of this evolve level reaches next.</summary>
    public static string GearLevelString(int level) =>
        level >= 0 && level < levelKeys.Length ? LM.Get(levelKeys[level]) : throw new NotImplementedException($"Gear level {level} has no name.");

    /// <summary>Heroes begin one step below the commonest gear.</summary>
    public static SKColor GetLevelColor(int level) => HeroPortrait.colorsHeroLevel[level + 1];

    /// <summary>Place in the team of the first hero who could evolve at once; -1 if there is none.</summary>
    public int GetFirstEvolvableHeroIndex() => activeWorld.heroes.FindIndex(hero => sim.GetHeroEvolvability(hero.GetData().GetDataBase()));

    public override Menu Enter(UiState state, UiState old) => new(false, 2, panelGearScreen) { header = "UI_TAB_HEROES" };

    public override void InitStrings()
    {
        panelGearScreen.InitStrings();
        header.InitStrings();
    }

    public override void Refresh(float dt)
    {
        if (!HasNews(sim.scraps.amount)) return;
        header.Refresh();
        gear.Refresh();
    }
}
