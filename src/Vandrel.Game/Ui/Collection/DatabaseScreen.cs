using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Everybody whom the player has met or will meet, far from any fight.</summary>
public sealed class DatabaseScreen : Screen
{
    readonly PanelHubDatabase panelHubDatabase;
    readonly HeroGear gear;
    readonly Dictionary<string, HeroUnlockDescKey> heroUnlockHintKeys;
    int selectedHero;

    public DatabaseScreen(UiManager ui) : base(ui, UiState.HUB_DATABASE_HEROES_ITEMS, UiState.HUB_DATABASE_HEROES_SKILLS)
    {
        heroUnlockHintKeys = sim.GetHeroUnlockHintStrings();
        panelHubDatabase = Add(new PanelHubDatabase(ui, sim.allHeroes.Count), Layer.HUB);
        gear = new HeroGear(ui, panelHubDatabase.panelGear, () => hero);
        for (var i = 0; i < panelHubDatabase.buttonHeroes.Length; i++)
        {
            var index = i;
            panelHubDatabase.buttonHeroes[i].gameButton.onClick = () => OnClickedNewHeroDatabase(index);
        }
        BindSkills(panelHubDatabase.panelSkills);
    }

    /// <summary>Unlocked ones first.</summary>
    List<HeroDataBase> roster => NewHeroScreen.SortHeroesByUnlocked(sim.allHeroes, sim.unlockedHeroIds);
    public HeroDataBase hero => roster[selectedHero];

    public override void InitStrings() => panelHubDatabase.InitStrings();

    public override Menu Enter(UiState state, UiState old)
    {
        panelHubDatabase.panelSkills.ResetSelectedSkill();
        panelHubDatabase.ShowTab(state);
        return new Menu(true, -1, panelHubDatabase);
    }

    // ---------------------------------------------------------------- what it shows

    public override void Refresh(float dt)
    {
        if (HasNews(sim.scraps.amount)) UpdateHubDatabaseHeroes(ui.state == UiState.HUB_DATABASE_HEROES_SKILLS);
    }

    void UpdateHubDatabaseHeroes(bool isSkills)
    {
        var (roster, teams) = (this.roster, sim.GetBoughtHeroIdsWithModes());
        for (var i = 0; i < roster.Count; i++) Show(panelHubDatabase.buttonHeroes[i], roster[i], teams);
        panelHubDatabase.SetSelectedHero(selectedHero);
        var hero = roster[selectedHero];
        if (!sim.IsHeroUnlocked(hero.id))
        {
            panelHubDatabase.ShowStranger(hero, heroUnlockHintKeys.TryGetValue(hero.id, out var hint) ? hint.GetStringDarkBrownAmount() : "");
            return;
        }
        panelHubDatabase.ShowHero(hero, teams.TryGetValue(hero.id, out var where) ? where : null, isSkills);
        if (isSkills) panelHubDatabase.panelSkills.ShowTree(hero);
        else gear.Refresh();
    }

    void Show(ButtonNewHeroSelect button, HeroDataBase hero, Dictionary<string, GameMode> teams)
    {
        if (sim.IsHeroUnlocked(hero.id))
            button.Show(hero, sim.newHeroIconSelectedHeroIds.Contains(hero.id)
                || teams.ContainsKey(hero.id) ? ButtonNewHeroSelect.Look.FREE : ButtonNewHeroSelect.Look.NEW, "");
        else
            button.Show(hero, ButtonNewHeroSelect.Look.LOCKED, heroUnlockHintKeys.GetValueOrDefault(hero.id).GetPlace());
    }

    // ---------------------------------------------------------------- what the player does

    void OnClickedNewHeroDatabase(int index)
    {
        ui.sounds.Add(new SoundEventCancelBy(hero.id));
        selectedHero = index;
        panelHubDatabase.panelSkills.ResetSelectedSkill();
        if (sim.IsHeroUnlocked(hero.id))
        {
            ui.sounds.Add(new SoundEventUiVariedVoiceSimple(hero.soundVoSelected, hero.id, 1));
            ui.command = new UiCommandNewHeroIconSelected(hero.id);
        }
        else ui.AddUiSound("uiToggleOn");
        ui.MarkStateChanged();
    }

    void BindSkills(PanelSkillsScreen panel)
    {
        panel.buttonUlti.gameButton.onClick = () => Select(PanelSkillsScreen.ULTI, 0);
        for (var branch = 0; branch < panel.buttonsBranches.Length; branch++)
            for (var i = 0; i < panel.buttonsBranches[branch].Length; i++)
            {
                var (b, skill) = (branch, i);
                panel.buttonsBranches[b][i].gameButton.onClick = () => Select(b, skill);
            }
        panel.buttonPanelSkillInfoBg.onClick = () =>
        {
            panel.ResetSelectedSkill();
            ui.AddUiSound("uiToggleOff");
        };

        void Select(int branch, int skill)
        {
            panel.SelectSkill(branch, skill);
            ui.MarkStateChanged();
            ui.AddUiSound("uiToggleOn");
        }
    }
}
