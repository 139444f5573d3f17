/*
 * Drives weapons in small time steps inside a test arena and checks how often they strike and what
 * state they report. The constructor hires one hero with both speed stats at 1 and meets a bandit.
 * Each test sets a weapon's timing, binds it to hero and world through Take, and lets Fight
 * activate and update it. Assertions then read the weapon's own hit counter and flags.
 */
namespace Vandrel.Simulation.Tests;

public sealed class WeaponTests
{
    readonly Arena arena = new();
    readonly Hero hero;

    public WeaponTests()
    {
        hero = arena.Hire(HeroIds.HORATIO);
        hero.statCache.attackSpeed = hero.statCache.reloadSpeed = 1;
        arena.Meet(EnemyFactory.CreateRegularBandit(), 1e3);
    }

    T Take<T>(T weapon) where T : Weapon
    {
        weapon.Init(hero, arena.world);
        return weapon;
    }

    /// <summary>As its hero would use it.</summary>
    static void Fight(Weapon weapon, float seconds, float step = Arena.STEP)
    {
        // The zero-length updates after each step must change nothing, so every count below also
        // proves that a standstill is harmless.
        for (var steps = (int)MathF.Round(seconds / step); steps > 0; steps--)
        {
            if (!weapon.IsActive()) weapon.TryActivate();
            if (weapon.IsActive()) weapon.UpdateActive(step);
            else weapon.UpdatePassive(step);
            // The game may stand still in between.
            weapon.UpdatePassive(0);
            if (weapon.IsActive()) weapon.UpdateActive(0);
        }
    }

    [Theory]
    [InlineData(-1, 0)]
    [InlineData(0, 0)]
    [InlineData(0.2f, 7)]
    [InlineData(1, 39)]
    [InlineData(3, 115)]
    public void The_attack_speed_decides_how_often_it_strikes(float attackSpeed, int expected)
    {
        hero.statCache.attackSpeed = attackSpeed;
        var weapon = new WeaponWood();
        weapon.SetTiming(1, 0.4f, 0.5f);
        Fight(Take(weapon), 60);
        // The margin is a whole-number division: 39 allows 38 to 40, 115 allows 110 to 120, while
        // 7 and 0 must match exactly.
        Assert.InRange(weapon.numHits, expected - expected / 20, expected + expected / 20);
    }

    [Fact]
    public void Too_much_heat_forces_a_pause()
    {
        var weapon = new WeaponHeat { heatMax = 100, heatPerDamage = 25, overCoolingSpeed = 15 };
        weapon.SetTiming(0.5f, 0.2f, 0);
        // A cycle lasts about 8.7 s, so three fit into 30 s with 12 blows, and the fourth adds at
        // most 4.
        Fight(Take(weapon), 30);
        // Four blows in 2 s, then almost 7 s to cool.
        Assert.InRange(weapon.numHits, 12, 16);
        while (weapon.IsOverheated()) Fight(weapon, 0.1f);
        while (!weapon.IsOverheated()) Fight(weapon, 0.1f);
        // The first loop waits out any running pause, so the second stops within 0.1 s of a new
        // one, when nearly all of 100 / 15 = 6.67 s is left.
        Assert.Equal(100 / 15f, weapon.GetOverheatTimeLeft(), 0.2f);
        weapon.Cool(1);
        Assert.Equal((false, 1), (weapon.IsOverheated(), weapon.GetBarTimeRatio()));
    }

    [Fact]
    public void A_magazine_is_filled_before_the_first_and_after_the_last_shot()
    {
        var weapon = new WeaponLoaded { loadMax = 8, durReload = 2 };
        weapon.SetTiming(0.5f, [0.1f, 0.2f], 0);
        Fight(Take(weapon), 1);
        // Filling takes 2 s, so after 1 s no shot can have fallen.
        Assert.Equal((true, 0), (weapon.IsReloading(), weapon.numHits));
        while (weapon.numHits < 4) Fight(weapon, 0.1f);
        Assert.Equal((false, 0.5f), (weapon.IsReloading(), weapon.GetBarTimeRatio()));
        while (!weapon.IsReloading()) Fight(weapon, 0.1f);
        Assert.Equal(8, weapon.numHits);
        weapon.OnInterrupted();
        Fight(weapon, 1);
        Assert.True(weapon.IsReloading());
    }

    [Fact]
    public void Two_weapons_take_turns_by_their_pattern()
    {
        WeaponWood[] inner = [new(), new()];
        foreach (var weapon in inner) weapon.SetTiming(0.1f, 0.05f, 0);
        var both = Take(new WeaponSwitched(inner[0], inner[1], [0, 0, 1, 0, 1]));
        var turns = "";
        while (both.numHits < 10)
        {
            var (hits, second) = (both.numHits, inner[1].numHits);
            Fight(both, Arena.STEP);
            // The second weapon's gain is 1 if it struck and 0 if the first did, which spells the
            // pattern, here twice over. Single steps keep two blows from sharing a digit.
            if (both.numHits > hits) turns += inner[1].numHits - second;
        }
        Assert.Equal("0010100101", turns);
    }
}
