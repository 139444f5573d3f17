/*
 * Plays as somebody who follows the guide, and hands over rune, gear and scraps only when the
 * story needs them. PlayUntil carries the lessons forward until their state in tutorial says they
 * are finished; the evolution after that is pressed step by step.
 */
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

/// <summary>Somebody who only does what the guide says finds the way to runes and gear.</summary>
public sealed class LessonTests
{
    [Fact]
    public void The_guide_leads_to_the_first_rune_and_to_the_first_evolution()
    {
        using var player = new Player(4);
        var (sim, tutorial) = (player.sim, player.sim.tutorial);
        player.PlayUntil("the first lessons are over", () => tutorial.first == TutorialManager.First.FIN, 180);

        // The rune is chosen from the ring in use, so that it can be worn in this adventure.
        var rune = sim.runes.GetRunes(player.adventure.totem!.GetData().GetDataBase())[3];
        sim.runes.AddRune(rune);
        player.PlayUntil("the rune is worn", () => sim.runes.IsRuneWorn(rune), 240);
        Assert.Equal((UiState.HEROES_RUNES, TutorialManager.RuneScreen.FIN), (player.ui.state, tutorial.runeScreen));

        var hero = player.adventure.heroes[0].GetData().GetDataBase();
        foreach (var gear in sim.GetHeroGears(hero)) sim.boughtGears.Add(new Gear(gear, 0));
        // Just enough for one evolution, which costs 20.
        sim.scraps.SetAmountForLoading(20);
        player.PlayUntil("the guide has shown the gear", () => tutorial.gearScreen == TutorialManager.GearScreen.FIN, 240);
        Assert.Equal(UiState.HEROES_GEAR, player.ui.state);
        player.Press("buttonEvolve");
        player.WaitFor(UiState.HEROES_EVOLVE);
        player.Wait(1);
        player.Press("buttonNext");
        // The same button name serves several stages, so its return is what tells that the feast
        // has ended.
        player.WaitUntil("the feast is over", () => player.Sees("buttonNext"), 12);
        player.Press("buttonNext");
        player.WaitUntil("the shop's new outfits are unveiled", () => player.Sees("buttonNext"), 5);
        player.Type(Engine.Key.Back);
        player.WaitFor(UiState.HEROES_GEAR);
        // The player left by the back key without visiting the wardrobe, so one outfit still
        // counts as new.
        Assert.Equal((1, 1), (hero.evolveLevel, sim.GetHerosNewSkinCount(hero.id)));
    }
}
