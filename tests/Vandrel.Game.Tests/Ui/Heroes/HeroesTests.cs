/*
 * Plays two situations on the heroes page: holding a hero's upgrade button through several levels,
 * and asking for a new hero without any gold. Both tests set the gold themselves, so that the
 * price alone decides or doesn't matter at all.
 */
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

public sealed class HeroesTests : PlayerTests
{
    [Fact]
    public void A_price_that_is_held_rests_before_each_new_level()
    {
        Start();
        if (sim.activeWorld.heroes.Count == 0) sim.activeWorld.LoadNewHero(sim.allHeroes[0], sim.boughtGears, false);
        // So much gold that the price can't be what stops the held button.
        sim.activeWorld.gold.SetAmountForLoading(1e30);
        ClickTab(UiState.HEROES);
        var (hero, price) = (sim.activeWorld.heroes[0], ui.Get<HeroesScreen>().panelHeroes.heroPanels[0].buttonUpgrade);
        Touch(price, 0.05f, () =>
        {
            for (var level = hero.level; level < 3; level++)
            {
                // One point short of the next level is where the held button has to pause. It must
                // still stand there after 0.4 seconds and have gone on after 0.8, all within a
                // single touch.
                var last = hero.GetXpNeedForNextLevel() - 1;
                for (var i = 0; i < 200 && hero.xp < last; i++) game.Play(0.05f);
                game.Play(0.4f);
                Assert.Equal((level, last), (hero.level, hero.xp));
                game.Play(0.4f);
                Assert.Equal(level + 1, hero.level);
            }
        });
    }

    [Fact]
    public void Who_is_only_too_dear_is_not_called_busy()
    {
        Start();
        sim.activeWorld.gold.SetAmountForLoading(0);
        ClickTab(UiState.HEROES);
        // Calls the campfire's handler directly instead of touching a seat. It is null until the
        // page has set it, so the tab must be open by now.
        ui.Get<HeroesScreen>().panelHeroes.decorCampfire.onFreeSeat!();
        game.Play(1);
        Assert.Equal((UiState.HEROES_NEW, true), (ui.state, sim.HasAvailableHero()));
        Assert.Contains(Find<Label>(), static label => label.text == LM.Get("UI_NEW_HERO_DESC"));
    }
}
