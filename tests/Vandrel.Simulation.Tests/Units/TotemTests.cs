/*
 * Checks the four rings (lightning, fire, ice, earth) as a player uses them. Most tests wear a
 * ring in an Arena and feed it through UseRing, which passes time together with new taps, a held
 * finger or automatic taps, then read the ring's charge, heat or mana and the projectiles in the
 * world. The test for saving goes through a whole TestGame instead, because it has to store and
 * reload the ring. Enemies are met only where a test needs a target, and their absence is part of
 * the lightning test.
 */
namespace Vandrel.Simulation.Tests;

public sealed class TotemTests
{
    [Fact]
    public void Lightning_gathers_taps_for_a_thunderbolt()
    {
        var arena = new Arena();
        var ring = arena.Wear<TotemLightning>(new TotemDataBaseLightning());
        for (var i = 0; i < 39; i++) arena.UseRing(Arena.STEP, newTaps: 1);
        arena.UseRing(Arena.STEP, newTaps: 2);
        // With no enemy in the world the taps only pile up: 39 single ones and a step with two
        // make 41. The next tap, with an enemy there, fires and empties the charge.
        Assert.Equal(41, ring.charge);
        var enemy = arena.Meet(EnemyFactory.CreateBossHuman(), power: 50);
        arena.UseRing(Arena.STEP, newTaps: 1);
        Assert.Equal(0, ring.charge);
        Assert.True(ring.hasJustFiredThunder);
        // Turns the lost share of health back into points of damage, which must lie between 76.5
        // and 103.5.
        Assert.InRange((1 - enemy.healthRatio) * enemy.GetHealthMax(), 9 * 8.5, 9 * 11.5);
    }

    [Theory]
    [InlineData(0.3f, 3)]
    [InlineData(0.1f, 1)]
    [InlineData(0.05f, 0)]
    public void Lightning_taps_by_itself_in_its_own_rhythm(float step, int shots)
    {
        var arena = new Arena();
        var ring = arena.Wear<TotemLightning>(new TotemDataBaseLightning());
        // The whole time passes as one step. The ring taps every 0.1 s, so a step of 0.3 s must
        // yield three taps and not one, while 0.05 s is too short for any.
        arena.UseRing(step, autoTap: true, step: step);
        Assert.Equal(shots, ring.charge);
    }

    [Theory]
    [InlineData(false, 10)]
    [InlineData(true, 5)]
    public void Fire_overheats_and_must_cool_down(bool autoTap, float seconds)
    {
        var arena = new Arena();
        arena.Meet(EnemyFactory.CreateBossHuman(), power: 100);
        var ring = arena.Wear<TotemFire>(new TotemDataBaseFire());
        for (var i = 0; i < 51; i++) arena.UseRing(Arena.STEP, newTaps: 1);
        Assert.True(ring.isOverHeated);
        // Tests both sides of the limit: still hot 0.1 s before it, cool 0.1 s after. Automatic
        // tapping halves the wait, from 10 s to 5 s.
        arena.UseRing(seconds - 0.1f, autoTap: autoTap);
        Assert.True(ring.isOverHeated);
        arena.UseRing(0.2f, autoTap: autoTap);
        Assert.False(ring.isOverHeated);
    }

    /// <summary>A twentieth of what each of them gains.</summary>
    [Fact]
    public void Heroes_who_evolve_strengthen_the_ring()
    {
        var arena = new Arena();
        Hero[] team = [arena.Hire(HeroIds.HORATIO), arena.Hire(HeroIds.THOUR)];
        var ring = arena.Wear<TotemFire>(new TotemDataBaseFire());
        var before = GetDamage();
        foreach (var hero in team) hero.Evolve();
        // Evolving adds half to a hero, and a twentieth of that is 0.025; two heroes give 1 + 2 *
        // 0.025 = 1.05.
        Assert.Equal(1.05, GetDamage() / before, 6);

        double GetDamage()
        {
            // A world step has to run first, so that the ring's damage is computed from the heroes
            // as they are now.
            arena.world.Update(Arena.STEP, null);
            return ring.GetDamage();
        }
    }

    [Theory]
    [InlineData("totemLightning")]
    [InlineData("totemFire")]
    [InlineData("totemIce")]
    [InlineData("totemEarth")]
    public void A_ring_comes_back_as_full_as_it_was(string id)
    {
        var game = TestGame.New();
        var rune = game.sim.runes.GetRune(RuneIds.FIRE_LUMINOSITY);
        game.sim.runes.boughtRunes.Add(rune);
        game.sim.runes.wornRunes[rune.belongsTo.id].Add(rune);
        game.sim.TryLoadTotem(id);
        // Automatic taps for 1.5 s of the 2 s step put something into the ring, whichever kind it
        // is.
        game.world.autoTapTimeLeft = 1.5f;
        game.Step(2);
        var ring = game.world.totem!;
        ring.OnOverheated();
        // Guards the comparison below, which two empty rings would pass as well.
        Assert.True(ring.GetChargeRatio() > 0);
        var again = game.Reload().world.totem!;
        Assert.Equal(ring.GetChargeRatio(), again.GetChargeRatio());
        // Both rings recompute their stats without time passing, so the worn rune counts in both
        // costs.
        again.UpdateStats(0);
        ring.UpdateStats(0);
        Assert.Equal(ring.GetUpgradeCost(true), again.GetUpgradeCost(true));
    }

    [Fact]
    public void Ice_rains_what_it_gathered()
    {
        var arena = new Arena();
        var ring = arena.Wear<TotemIce>(new TotemDataBaseIce());
        arena.UseRing(Arena.STEP, newTaps: 1);
        arena.UseRing(1, isHeld: true);
        Assert.Equal(55, ring.mana, 2f);
        arena.UseRing(1.5f);
        Assert.Equal(0, ring.mana);
        // Letting go for 1.5 s spends all the mana, and the 13 projectiles it became are still in
        // the world.
        Assert.Equal(13, arena.world.projectiles.Count);
    }

    [Fact]
    public void Earth_needs_its_time_for_a_shower()
    {
        var arena = new Arena();
        var ring = arena.Wear<TotemEarth>(new TotemDataBaseEarth());
        arena.UseRing(4.9f);
        arena.UseRing(Arena.STEP, newTaps: 1);
        // A tap at 4.9 s comes too early and does nothing, but does not restart the wait either:
        // 0.1 s later the next tap works.
        Assert.Equal(0, ring.numMeteorsWaiting);
        arena.UseRing(0.1f);
        arena.UseRing(Arena.STEP, newTaps: 1);
        // Five meteors in all: one starts with the tap and four queue up, to follow within the
        // next 2.5 s.
        Assert.Equal((1, 4), (arena.world.projectiles.Count, ring.numMeteorsWaiting));
        arena.UseRing(2.5f);
        Assert.Equal((5, 0), (arena.world.projectiles.Count, ring.numMeteorsWaiting));
    }
}
