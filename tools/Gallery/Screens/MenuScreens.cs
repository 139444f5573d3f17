using Vandrel.Game;
using Vandrel.Simulation;

namespace Vandrel.Gallery;

sealed class MenuScreens : IArea
{
    public IEnumerable<Exhibit> Exhibits() =>
    [
        UiStage.Show("menu/heroes", UiState.HEROES),
        UiStage.Show("menu/heroes-start", static () => BattleScreens.Start(3, 2, 4, false), static (ui, _) => ui.state = UiState.HEROES),
        UiStage.Show("menu/heroes-rich", Rich, static (ui, _) => ui.state = UiState.HEROES),
        UiStage.Show("menu/heroes-late", UiStage.Late, static (ui, _) => ui.state = UiState.HEROES),
        UiStage.Show("menu/journey", UiState.MODE),
        UiStage.Show("menu/journey-start", static () => BattleScreens.Start(3, 2, 4, false), static (ui, _) => ui.state = UiState.MODE),
        UiStage.Show("menu/journey-late", UiStage.Late, static (ui, run) =>
        {
            ui.state = UiState.MODE;
            run(.5f);
            ui.Get<ModeScreen>().panelMode.toggleInfo.onClick!();
        }),
        UiStage.Show("menu/gifts", UiState.MODE_UNLOCKS),
        UiStage.Show("menu/gifts-late", UiStage.Late, static (ui, _) => ui.state = UiState.MODE_UNLOCKS),
        Prestige("prestige", 110),
        Prestige("prestige-late", UiStage.LATE),
        UiStage.Show("hub/modes", UiState.HUB),
        UiStage.Show("hub/modes-late", UiStage.Late, static (ui, run) =>
        {
            ui.sim.UnlockGameMode(GameMode.CRUSADE);
            ui.state = UiState.HUB;
            run(1);
            UiStage.Press(ui, "", static button => button.symbol == "info/white");
        }),
        UiStage.Show("hub/options", UiState.HUB_OPTIONS),
        UiStage.Show("hub/options-more", UiStage.Late, static (ui, run) =>
        {
            ui.state = UiState.HUB_OPTIONS;
            run(.1f);
            UiStage.Press(ui, "OPTIONS_ADVANCED");
        }),
        UiStage.Show("menu/skills", UiStage.Team, static (ui, run) => ReadSkill(ui, run, 0, 1)),
        UiStage.Show("menu/skills-ultimate", UiStage.Team, static (ui, run) => ReadSkill(ui, run, -1, 0)),
        Gear("start", UiStage.Team, 0),
        Gear("ready", Equipped, 0),
        Gear("top", static () =>
        {
            var sim = UiStage.Late();
            sim.UnlockAllGears();
            for (var level = 0; level < HeroDataBase.EVOLVE_LEVEL_MAX; level++) new UiCommandEvolveHero(sim.activeWorld.heroes[0].GetId()).Apply(sim);
            return sim;
        }, 0),
        Evolve("evolve-begin", .9f, 0),
        Evolve("evolve-light", .9f, 1.7f),
        Evolve("evolve-burst", .9f, 2.2f),
        Evolve("evolve-star", .9f, 3.1f),
        Evolve("evolve-end", .9f, 7),
        Runes("start", 0, 0, 0),
        Runes("some", 5, 2, 2),
        Runes("flying", 4, 1, 1, static (ui, _) => UiStage.Press(ui, "UI_RUNES_USE")),
        Runes("all", 9, 3, 3),
        UiStage.Show("menu/new-hero-locked", UiStage.Team, static (ui, run) => Choose(ui, run, 3)),
        UiStage.Show("menu/new-hero", UiStage.Team, static (ui, run) =>
        {
            foreach (var hero in ui.sim.allHeroes) ui.sim.UnlockHero(hero.id);
            Choose(ui, run, 5);
        }),
    ];

    /// <summary>Everything can be bought, and one hero is about to reach a new level.</summary>
    static Simulator Rich()
    {
        var sim = UiStage.Team();
        var hero = sim.activeWorld.heroes[1];
        foreach (var stranger in sim.allHeroes) sim.UnlockHero(stranger.id);
        hero.SetLevel(hero.level, hero.GetXpNeedForNextLevel() - 1);
        sim.activeWorld.gold.SetAmountForLoading(1e15);
        return sim;
    }

    static void Choose(UiManager ui, Action<float> run, int index)
    {
        ui.state = UiState.HEROES;
        run(.5f);
        ui.state = UiState.HEROES_NEW;
        run(.5f);
        ui.Get<NewHeroScreen>().OnClickedNewHero(index);
    }

    static void ReadSkill(UiManager ui, Action<float> run, int branch, int skill)
    {
        ui.selectedHeroGearSkills = ui.sim.activeWorld.heroes[0];
        ui.state = UiState.HEROES_SKILL;
        run(.5f);
        ui.Get<SkillsScreen>().SelectSkillTreeNode(branch, skill, longPress: false);
    }

    /// <summary>The first hero has found everything and may evolve; the second one lacks a piece.</summary>
    public static Simulator Equipped()
    {
        var sim = UiStage.Team();
        sim.scraps.SetAmountForLoading(640);
        for (var i = 0; i < 2; i++)
            foreach (var data in sim.GetHeroGears(sim.activeWorld.heroes[i].GetData().GetDataBase()).Skip(i)) sim.boughtGears.Add(new Gear(data, (int)data.universalBonusType));
        return sim;
    }

    static Exhibit Gear(string name, Func<Simulator> start, int hero) => UiStage.Show("menu/gear-" + name, start, (ui, _) => OpenGear(ui, hero));

    static void OpenGear(UiManager ui, int hero)
    {
        ui.selectedHeroGearSkills = ui.sim.activeWorld.heroes[hero];
        ui.state = UiState.HEROES_GEAR;
    }

    /// <param name="after">Seconds since the hero was touched; 0 shows the moment before.</param>
    static Exhibit Evolve(string name, float before, float after) => UiStage.Show("menu/" + name, Equipped, (ui, run) =>
    {
        OpenGear(ui, 0);
        run(.5f);
        UiStage.Press(ui, "UI_EVOLVE", static button => button.parent is ButtonUpgradeAnim { textDown.text: var text } && text == LM.Get("UI_EVOLVE"));
        run(before);
        if (after > 0) UiStage.Press(ui, "UI_EVOLVE");
    }, after);

    public static Simulator Runes() => Runes(1, 0, 0);

    static Simulator Runes(int found, int worn, int ring)
    {
        var sim = UiStage.Team();
        sim.LoadTotem(sim.allTotems[ring], sim.activeWorld);
        foreach (var rune in sim.GetRunes(sim.allTotems[ring]).Take(found)) sim.AddRune(rune);
        foreach (var rune in sim.boughtRunes.Take(worn)) sim.TryUseRune(rune);
        return sim;
    }

    static Exhibit Runes(string name, int found, int worn, int ring, Action<UiManager, Action<float>>? then = null) => UiStage.Show("menu/runes-" + name, () => Runes(found, worn, ring), (ui, run) =>
    {
        ui.state = UiState.HEROES_RUNES;
        run(.5f);
        then?.Invoke(ui, run);
    }, then == null ? 1 : .1f);

    static Exhibit Prestige(string name, int stage) => UiStage.Show("menu/" + name, () => BattleScreens.Start(stage, 8, 1, false), static (ui, run) =>
    {
        ui.state = UiState.MODE;
        run(.5f);
        ui.state = UiState.MODE_PRESTIGE;
    });
}
