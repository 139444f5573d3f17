/*
 * Checks that a ring has room for three runes, that a removed one makes room for another, and that
 * the choice outlasts a restart.
 */
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

public sealed class RuneTests : PlayerTests
{
    PanelRune[] rows => Find<PanelRune>();

    [Fact]
    public void A_ring_wears_three_runes_and_keeps_them()
    {
        Start();
        var ring = sim.allTotems[0];
        if (sim.activeWorld.totem == null) sim.LoadTotem(ring, sim.activeWorld);
        var runes = sim.runes.GetRunes(ring);
        // Four runes, numbers 2 to 5 of the ring's list, for three places: the fourth use must
        // change nothing.
        foreach (var rune in runes.Skip(2).Take(4)) sim.runes.AddRune(rune);
        ClickTab(UiState.HEROES);
        Click(ui.Get<HeroesScreen>().panelHeroes.panelTotem.buttonHeroPortrait);
        Assert.Equal(UiState.HEROES_RUNES, ui.state);

        for (var i = 0; i < 4; i++) Click(rows[i].buttonUse);
        Assert.Equal(runes.Skip(2).Take(3), sim.runes.GetWornRunes(ring));
        Click(rows[0].buttonRemove);
        // With rune 2 taken off, rune 5 fits, which leaves 3, 4 and 5.
        Click(rows[3].buttonUse);
        Assert.Equal(runes.Skip(3).Take(3), sim.runes.GetWornRunes(ring));

        game.Quit().Start();
        // Compared by id, so the check does not depend on the rune objects being the same after
        // the restart.
        Assert.Equal(runes.Skip(3).Take(3).Select(static rune => rune.id), sim.runes.GetWornRunes(sim.allTotems[0]).Select(static rune => rune.id));
    }
}
