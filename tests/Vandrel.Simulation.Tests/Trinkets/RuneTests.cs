/*
 * Checks that runes put their buffs on the ring, take them off again, and respect the limit of
 * three. Wear does the whole way from owning a rune to wearing it, and the tests then look at the
 * buffs of the world's totem.
 */
namespace Vandrel.Simulation.Tests;

public sealed class RuneTests
{
    readonly TestGame game = TestGame.New();
    Simulator sim => game.sim;

    Rune Wear(string id)
    {
        var rune = sim.runes.GetRune(id);
        sim.runes.AddRune(rune);
        // The ring that the rune belongs to must be on before the rune is used.
        sim.LoadTotem(rune.belongsTo, game.world);
        sim.runes.TryUseRune(rune);
        return rune;
    }

    [Fact]
    public void Every_rune_can_be_worn_in_a_fight()
    {
        Assert.Equal(41, sim.runes.allRunes.Select(rune => rune.id).Distinct().Count());
        // Walks a copy of the ids, apart from the collection that the loop works with.
        foreach (var id in sim.runes.allRunes.Select(rune => rune.id).ToList())
        {
            var rune = Wear(id);
            game.Step(15, isTapping: true);
            Assert.True(game.world.totem!.buffs.Exists(buff => buff.data == rune.buff), id);
            // Taking it off frees the place; otherwise the limit of three would stop later runes.
            sim.runes.TryRemoveRune(rune);
            Assert.DoesNotContain(game.world.totem.buffs, buff => buff.data == rune.buff);
        }
    }

    [Fact]
    public void A_ring_wears_three_runes_and_keeps_what_they_have_counted()
    {
        Wear(RuneIds.LIGHTNING_OVERLOAD);
        var counter = game.world.totem!.buffs.Find(buff => buff.data is BuffDataOverload)!;
        counter.IncreaseGenericCounter();
        // With the first rune these make four, so the last is owned but not worn.
        foreach (var id in new[] { RuneIds.LIGHTNING_ZAP, RuneIds.LIGHTNING_DAZE, RuneIds.LIGHTNING_RASH })
        {
            sim.runes.AddRune(sim.runes.GetRune(id));
            sim.runes.TryUseRune(sim.runes.GetRune(id));
        }
        Assert.Equal([RuneIds.LIGHTNING_OVERLOAD, RuneIds.LIGHTNING_ZAP, RuneIds.LIGHTNING_DAZE],
            sim.runes.wornRunes["totemLightning"].Select(rune => rune.id));
        // Putting on more runes must not rebuild the buff, or its count would fall back to 0.
        Assert.Equal(1, game.world.totem.buffs.Find(buff => buff.data is BuffDataOverload)!.genericCounter);
        Assert.Equal(0, sim.runes.GetNumAvailableToWearRunes());
    }
}
