using Vandrel.Game;
using Vandrel.Simulation;

namespace Vandrel.Gallery;

sealed class MenuScreens : IArea
{
    public IEnumerable<Exhibit> Exhibits() =>
    [
        UiStage.Show("menu/heroes", UiState.HEROES),
        UiStage.Show("menu/heroes-start", static () => BattleScreens.Start(3, 2, 4, false), static (ui, _) => ui.state = UiState.HEROES),
        UiStage.Show("menu/journey", static () => Advance(UiStage.Team()), static (ui, _) => ui.state = UiState.MODE),
        UiStage.Show("menu/journey-start", UiState.MODE),
        UiStage.Show("menu/gifts", static () => Advance(UiStage.Team()), static (ui, _) => ui.state = UiState.MODE_UNLOCKS),
        UiStage.Show("menu/prestige", UiStage.Team, static (ui, run) =>
        {
            ui.state = UiState.MODE;
            run(.5f);
            ui.state = UiState.MODE_PRESTIGE;
        }),
        UiStage.Show("hub/modes", UiState.HUB),
        UiStage.Show("hub/options", UiState.HUB_OPTIONS),
        UiStage.Show("menu/skills", UiStage.Team, static (ui, run) => ReadSkill(ui, run, 0, 1)),
        UiStage.Show("menu/skills-ultimate", UiStage.Team, static (ui, run) => ReadSkill(ui, run, -1, 0)),
        UiStage.Show("menu/new-hero-locked", UiStage.Team, static (ui, run) => Choose(ui, run, 3)),
        UiStage.Show("menu/new-hero", UiStage.Team, static (ui, run) =>
        {
            foreach (var hero in ui.sim.allHeroes) ui.sim.UnlockHero(hero.id);
            Choose(ui, run, 5);
        }),
    ];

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

    static Simulator Advance(Simulator sim)
    {
        sim.UnlockMerchant();
        return sim;
    }
}
