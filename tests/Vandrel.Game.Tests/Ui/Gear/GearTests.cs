/*
 * Tests improving gear and evolving a hero during an adventure, from the hero's portrait on.
 * OpenGear makes sure that there is a hero, gives it its gear at level 0 and a chosen sum of
 * scraps, and opens the gear screen. The tests then click and compare the simulator's figures with
 * the screen; the last one only checks that the pictures exist.
 */
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

public sealed class GearTests : PlayerTests
{
    HeroDataBase hero => sim.activeWorld.heroes[0].GetData().GetDataBase();
    /// <summary>
    /// Searched for at each use, so the tests do not hold on to cards from before a change of
    /// screen.
    /// </summary>
    PanelGear[] cards => Find<PanelGear>();
    ButtonUpgradeAnim buttonEvolve => Find<PanelGearScreen>().Single().buttonEvolve;

    void OpenGear(double scraps)
    {
        Start();
        // A hero is loaded only if the adventure has none yet, since the properties and the
        // portrait click rely on the first.
        if (sim.activeWorld.heroes.Count == 0) sim.activeWorld.LoadNewHero(sim.allHeroes[0], sim.boughtGears, false);
        foreach (var gear in sim.GetHeroGears(hero)) sim.boughtGears.Add(new Gear(gear, 0));
        sim.scraps.SetAmountForLoading(scraps);
        ClickTab(UiState.HEROES);
        Click(ui.Get<HeroesScreen>().panelHeroes.heroPanels[0].buttonHeroPortrait);
        Assert.Equal(UiState.HEROES_GEAR, ui.state);
    }

    [Fact]
    public void A_double_click_improves_gear_once()
    {
        OpenGear(1e6);
        Touch(cards[0].buttonUpgrade.gameButton, 0.1f);
        // This click follows the touch too closely and is swallowed, so the level is 1; the later
        // one counts and makes it 2.
        Click(cards[0].buttonUpgrade.gameButton);
        Assert.Equal(1, sim.GetBoughtGearFromData(sim.GetHeroGears(hero)[0])!.level);
        Click(cards[0].buttonUpgrade.gameButton);
        Assert.Equal(2, sim.GetBoughtGearFromData(sim.GetHeroGears(hero)[0])!.level);
    }

    [Fact]
    public void Scraps_improve_gear_and_let_the_hero_evolve_until_they_run_out()
    {
        // 60 scraps cover the whole course: improving takes 20 and leaves 40, evolving takes 20
        // more and leaves 20.
        OpenGear(60);
        var health = sim.activeWorld.heroes[0].GetHealthMax();
        Click(cards[0].buttonUpgrade.gameButton);
        Assert.Equal((40, 1), (sim.scraps.amount, sim.GetBoughtGearFromData(sim.GetHeroGears(hero)[0])!.level));

        Click(buttonEvolve.gameButton);
        Assert.Equal(UiState.HEROES_EVOLVE, ui.state);
        // What was paid for is there already, whatever happens to the show.
        Assert.Equal((20, 1, 2), (sim.scraps.amount, hero.evolveLevel, hero.equippedSkin.index));
        Click("UI_EVOLVE");
        game.Play(8);
        Click("UI_OKAY");
        game.Play(3);
        // Only chips visible in the hierarchy are read, so prices that are hidden do not count.
        Assert.Equal(["500", "3.00K"], Find<SkinInventoryButton>().SelectMany(static button => button.Descendants()).OfType<Chip>()
            .Where(static price => price.activeInHierarchy).Select(static price => price.text));
        Click("UI_OKAY");
        Assert.Equal(UiState.HEROES_GEAR, ui.state);
        Assert.True(sim.activeWorld.heroes[0].GetHealthMax() > health * 1.4);

        // Two pieces are too common for the next step.
        Click(buttonEvolve.gameButton);
        // The refused step must leave the hero at the level it had.
        Assert.Equal((UiState.CURRENCY_WARNING, 1), (ui.state, hero.evolveLevel));
        Click("UI_CLOSE");
        Assert.Equal(UiState.HEROES_GEAR, ui.state);
    }

    [Fact]
    public void Every_piece_of_gear_and_every_rune_has_its_picture()
    {
        game.Start();
        // The name key is the failure message, so a missing picture can be traced to its piece.
        Assert.All(sim.allGears, static gear => Assert.True(Icons.Has(UiData.GetSpriteGearIcon(gear)), gear.nameKey));
        Assert.All(sim.runes.allRunes, static rune => Assert.True(Icons.Has(UiData.GetSpriteRune(rune)), rune.nameKey));
    }
}
