using Vandrel.Game;
using Vandrel.Simulation;

namespace Vandrel.Gallery;

/// <summary>The album of the camp, and the fitting room.</summary>
sealed class CollectionScreens : IArea
{
    public IEnumerable<Exhibit> Exhibits() =>
    [
        Show("gear", UiState.HUB_DATABASE_HEROES_ITEMS, static (_, _) => { }),
        Show("skills", UiState.HUB_DATABASE_HEROES_SKILLS, static (_, _) => { }),
        Show("skill", UiState.HUB_DATABASE_HEROES_SKILLS, static (ui, run) =>
        {
            ui.canvas.Descendants().OfType<ButtonSkillUpgrade>().First(static button => button.activeInHierarchy
                && button.gameButton.interactable).gameButton.onClick!();
            run(0.1f);
        }),
        Show("stranger", UiState.HUB_DATABASE_HEROES_ITEMS, static (ui, run) => Choose(ui, 5)),
        Show("rings", UiState.HUB_DATABASE_TOTEMS, static (_, _) => { }),
        Show("runes", UiState.HUB_DATABASE_TOTEMS, static (ui, run) =>
        {
            ui.sim.UnlockTotem(ui.sim.allTotems[1].id);
            foreach (var rune in ui.sim.runes.GetRunes(ui.sim.allTotems[1]).Take(4)) ui.sim.runes.AddRune(rune);
            ui.canvas.Descendants().OfType<ButtonSelectTotem>().Where(static button => button.activeInHierarchy).ElementAt(1).gameButton.onClick!();
            run(0.2f);
            UiStage.Press(ui, "UI_RUNES_USE");
        }),
        Skins("owned", static (_, _) => { }),
        Skins("leap", static (ui, _) => Try(ui, 2), 0.3f),
        Skins("priced", static (ui, _) => Try(ui, 3)),
        Skins("locked", static (ui, _) => Try(ui, 9)),
        Skins("random", static (ui, _) => Try(ui, 0)),
        Skins("sure", static (ui, run) =>
        {
            Try(ui, 3);
            run(1);
            Buy(ui);
        }),
        Skins("bought", static (ui, run) =>
        {
            Try(ui, 3);
            run(1);
            Buy(ui);
            run(1);
            Buy(ui);
        }, 0.35f),
        UiStage.Show("collection/skins-in-battle", Rich, static (ui, run) =>
        {
            ui.selectedHeroGearSkills = ui.sim.activeWorld.heroes[1];
            ui.state = UiState.HEROES_GEAR;
            run(0.6f);
            ui.state = UiState.CHANGE_SKIN;
        }),
        UiStage.Show("collection/skins-beast", Rich, static (ui, run) =>
        {
            var world = ui.sim.activeWorld;
            world.LoadNewHero(ui.sim.GetAllHeroes().First(static hero => hero.id == HeroIds.DRUID), [], false);
            ui.selectedHeroGearSkills = world.heroes[^1];
            ui.state = UiState.HEROES_GEAR;
            run(0.6f);
            ui.state = UiState.CHANGE_SKIN;
        }),
    ];

    static Simulator Equipped() => Evolved(0);
    static Simulator Rich() => Evolved(3);

    /// <summary>The first hero wears gear of the level that was needed for so many evolutions.</summary>
    static Simulator Evolved(int times)
    {
        var sim = UiStage.Team();
        sim.scraps.SetAmountForLoading(1e5);
        sim.credits.SetAmountForLoading(2400);
        var hero = sim.activeWorld.heroes[0].GetData().GetDataBase();
        foreach (var gear in sim.GetHeroGears(hero)) sim.boughtGears.Add(new Gear(gear, times));
        for (var i = 0; i < times; i++) new UiCommandEvolveHero(hero.id).Apply(sim);
        return sim;
    }

    static Exhibit Skins(string name, Action<UiManager, Action<float>> play, float seconds = 1) => UiStage.Show("collection/skins-" + name, Rich, (ui, run) =>
    {
        ui.state = UiState.HUB;
        run(0.5f);
        ui.state = UiState.HUB_DATABASE_HEROES_ITEMS;
        run(0.7f);
        ui.state = UiState.CHANGE_SKIN;
        run(1);
        play(ui, run);
    }, seconds);

    static void Try(UiManager ui, int index) => ui.canvas.Descendants().OfType<SkinInventoryButton>()
        .Where(static button => button.activeInHierarchy).ElementAt(index).gameButton.onClick!();
    static void Buy(UiManager ui) => ui.canvas.Descendants().OfType<ButtonUpgradeAnim>().Last(static button => button.gameButton.activeInHierarchy
        && button.textDown.text == LM.Get("UI_BUY")).gameButton.onClick!();

    static void Choose(UiManager ui, int index) => ui.canvas.Descendants().OfType<ButtonNewHeroSelect>()
        .Where(static button => button.activeInHierarchy).ElementAt(index).gameButton.onClick!();

    static Exhibit Show(string name, UiState state, Action<UiManager, Action<float>> play) => UiStage.Show("collection/" + name, Equipped, (ui, run) =>
    {
        ui.state = UiState.HUB;
        run(0.5f);
        ui.state = state;
        run(0.7f);
        play(ui, run);
    });
}
