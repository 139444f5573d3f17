/*
 * Drives the running game through its camp by clicks, then checks both the interface state and the
 * simulator behind it. The tests put what they need straight into sim after Start and before the
 * hub opens: a ring with its rune, or a bought piece of gear. After that the screens do the work,
 * except that one test slips in scraps while the gear is on view.
 */
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

/// <summary>The camp's album, from the first page to the last and out again.</summary>
public sealed class CollectionTests : PlayerTests
{
    /// <summary>
    /// Tabs are told apart by their translated text; Single throws when none or several bear it.
    /// </summary>
    void ClickTab(string key) => Click(Find<ButtonStateChange>().Single(tab => tab.text.text == LM.Get(key)).gameButton);

    [Fact]
    public void Everybody_can_be_looked_up_and_a_ring_at_home_gets_its_rune()
    {
        Start();
        // The second ring of allTotems is taken because ButtonSelectTotem [1] is clicked further
        // down; both lists must keep the same order.
        var (ring, rune) = (sim.allTotems[1], sim.runes.GetRunes(sim.allTotems[1])[0]);
        sim.UnlockTotem(ring.id);
        sim.runes.AddRune(rune);
        ClickTab(UiState.HUB);
        WaitFor(UiState.HUB);
        Click(Find<PanelHub>().Single().buttonHeroes.gameButton);
        ClickTab("UI_TAB_SKILLS");
        Assert.Equal(UiState.HUB_DATABASE_HEROES_SKILLS, ui.state);
        for (var i = 0; i < 4; i++)
        {
            Click(Find<ButtonNewHeroSelect>()[i].gameButton);
            var hero = ui.Get<DatabaseScreen>().hero;
            Assert.Equal(Find<ButtonNewHeroSelect>()[i].hero, hero);
            // Strangers keep their skills to themselves.
            Assert.Equal(sim.IsHeroUnlocked(hero.id) ? 1 : 0, Find<PanelSkillsScreen>().Length);
        }

        ClickTab("UI_RINGS");
        Click(Find<ButtonSelectTotem>()[1].gameButton);
        Click(Find<PanelRune>()[0].buttonUse);
        Assert.Equal([rune], sim.runes.GetWornRunes(ring));
        Click(Find<PanelHubTotems>().Single().buttonBack);
        Assert.Equal(UiState.HUB, ui.state);
    }

    [Fact]
    public void Scraps_that_arrive_late_can_be_spent_at_once()
    {
        Start();
        sim.boughtGears.Add(new Gear(sim.GetHeroGears(sim.allHeroes[0])[0], 0));
        ClickTab(UiState.HUB);
        WaitFor(UiState.HUB);
        Click(Panel<PanelHub>().buttonHeroes.gameButton);
        var button = Find<PanelGear>()[0].buttonUpgrade.gameButton;
        Assert.False(button.interactable);
        // The amount changes behind the open screen, so the button has to notice it within 0.1 s
        // without a click or a reopening.
        sim.scraps.SetAmountForLoading(1e6);
        game.Play(0.1f);
        Assert.True(button.interactable);
    }
}
