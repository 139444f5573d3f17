using System.Numerics;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>What skills, gear and trinket of one hero have in common: who it is, and the tabs between the three.</summary>
public sealed class HeroPage : Element
{
    static readonly (UiState state, string key)[] tabs = [(UiState.HEROES_GEAR, "UI_TAB_GEAR"), (UiState.HEROES_SKILL, "UI_TAB_SKILLS"),
        (UiState.HEROES_TRINKETS, "UI_TAB_TRINKETS")];

    readonly UiManager ui;
    readonly HeroPortrait heroPortrait;
    readonly Label textName;
    readonly LevelPlate textLevel;
    readonly Chip panelHeroClass;
    readonly GameButton buttonHeroNext;
    readonly NotificationBadge skillPoints = new() { anchor = new(1, 1), anchoredPosition = new(-10, -6), sizeDelta = new(44, 44) };
    readonly ButtonStateChange[] tabButtons = [.. tabs.Select(static _ => new ButtonStateChange { anchor = new(0.5f, 1), pivot = new(0.5f, 1) })];

    public HeroPage(UiManager ui)
    {
        this.ui = ui;
        Children =
        [
            new Card { area = (24, 8, 1032, 148) },
            heroPortrait = new HeroPortrait { area = (36, 15, 130, 125) },
            textName = new Label { area = (186, 23, 380, 56), style = Styles.CardName.At(42), align = Align.Left },
            textLevel = new LevelPlate { area = (184, 87, 122, 42) },
            panelHeroClass = new Chip { area = (686, 51, 240, 56) },
            buttonHeroNext = new GameButton { area = (946, 31, 96, 96), look = "blue", symbol = "back/white" },
            .. tabButtons,
        ];
        tabButtons[Array.FindIndex(tabs, static tab => tab.state == UiState.HEROES_SKILL)].Add(skillPoints);
        buttonHeroNext.icon!.scale = new(-1, 1);
        buttonHeroNext.onClick = OnClickedNextHero;
        for (var i = 0; i < tabs.Length; i++)
        {
            var state = tabs[i].state;
            tabButtons[i].gameButton.onDown = () =>
            {
                if (ui.state == state) return;
                ui.AddUiSound("uiTabSwitch");
                ui.Replace(state);
            };
        }
    }

    Hero hero => ui.selectedHeroGearSkills!;

    /// <summary>The button that leads to one of the three screens.</summary>
    public GameButton GetTab(UiState state) => tabButtons[Array.FindIndex(tabs, tab => tab.state == state)].gameButton;

    public void InitStrings()
    {
        for (var i = 0; i < tabs.Length; i++) tabButtons[i].text.text = LM.Get(tabs[i].key);
    }

    /// <summary>On the first frame of each of the three screens.</summary>
    public void Refresh()
    {
        var data = hero.GetData().GetDataBase();
        heroPortrait.SetHero(data);
        textName.text = LM.Get(data.nameKey);
        textLevel.level = hero.level + 1;
        (panelHeroClass.symbol, panelHeroClass.color) = HeroClasses.Look(data.heroClass);
        panelHeroClass.text = HeroClasses.Name(data.heroClass);
        var isAlone = ui.sim.activeWorld.heroes.Count < 2;
        buttonHeroNext.active = !isAlone;
        panelHeroClass.anchoredPosition = new(isAlone ? 922 : 806, panelHeroClass.anchoredPosition.Y);

        // Trinkets are a rumour first: a lock, before the player has ever held one.
        var (isKnown, isRumour) = (ui.sim.trinkets.hasEverOwnedATrinket, ui.sim.trinkets.HasTrinketTabHint());
        GetTab(UiState.HEROES_TRINKETS).symbol = isKnown ? "" : "lock/lock";
        tabButtons[^1].text.text = isKnown ? LM.Get(tabs[^1].key) : "";
        var shown = tabButtons.Where((_, i) => ui.HasScreen(tabs[i].state) && (tabs[i].state != UiState.HEROES_TRINKETS || isKnown || isRumour)).ToList();
        for (var i = 0; i < tabs.Length; i++)
        {
            tabButtons[i].active = shown.Contains(tabButtons[i]);
            if (tabs[i].state == ui.state) tabButtons[i].ActivateAnim();
            else tabButtons[i].DeactivateAnim();
        }
        // The count on the portrait brought the player here: this is where it wants him. The skills say themselves what is left.
        skillPoints.numNotifications = ui.state == UiState.HEROES_SKILL || hero.HasAllSkillsReachedMaxLevel() ? 0 : hero.GetNumUnspentSkillPoints();
        var width = shown.Count == 3 ? 273 : 410;
        for (var i = 0; i < shown.Count; i++)
        {
            shown[i].sizeDelta = new(width - 8, 72);
            shown[i].anchoredPosition = new Vector2((i - (shown.Count - 1) / 2f) * width, -166);
        }
    }

    void OnClickedNextHero()
    {
        var heroes = ui.sim.activeWorld.heroes;
        ui.selectedHeroGearSkills = heroes[(heroes.IndexOf(hero) + 1) % heroes.Count];
        ui.MarkStateChanged();
        ui.AddUiSound("uiTabSwitch");
    }
}
