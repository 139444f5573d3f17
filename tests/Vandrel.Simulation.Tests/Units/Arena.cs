/*
 * Gives tests a bare world taken from a TestGame, with heroes, enemies and ring removed. Tests put
 * in what they need with Hire, Meet and Wear, and then move time for one hero or for the ring
 * alone. The simulator itself is not updated here, so enemies stand still unless a test updates
 * them.
 */
using System.Numerics;

namespace Vandrel.Simulation.Tests;

/// <summary>A field on which nothing happens by itself.</summary>
sealed class Arena
{
    public const float STEP = TestGame.STEP;

    public readonly Simulator sim;
    public readonly World world;
    readonly Taps taps = new();

    public Arena(int seed = 1)
    {
        var game = TestGame.New(seed);
        (sim, world) = (game.sim, game.world);
        world.heroes.Clear();
        world.activeChallenge.enemies.Clear();
        world.activeChallenge.state = Challenge.State.SETUP;
        world.totem = null;
    }

    public Hero Hire(string id, int level = 0)
    {
        world.LoadNewHero(sim.GetHeroDataBase(id), sim.boughtGears, false);
        var hero = world.heroes[^1];
        hero.SetLevel(level, 0);
        // Works out the stats for the new level at once, without letting time pass.
        hero.UpdateStats(0);
        return hero;
    }

    public Enemy Meet(EnemyDataBase kind, double power = 0)
    {
        // This place lies inside the field, where an enemy can be killed.
        var enemy = new Enemy(kind, power, world) { pos = new Vector3(0.4f, 0, 0) };
        world.activeChallenge.enemies.Add(enemy);
        return enemy;
    }

    public T Wear<T>(TotemDataBase kind) where T : Totem
    {
        (kind.damage, kind.critFactor) = (10, 2);
        world.totem = Totem.CreateTotem(kind, world.totemLevelJumps, 0, 0, world);
        // Throws if the created ring is not a T.
        return (T)world.totem;
    }

    /// <summary>Only the ring's time passes. A first touch counts as new, later ones as held.</summary>
    public void UseRing(float seconds, int newTaps = 0, bool isHeld = false, bool autoTap = false, float step = STEP)
    {
        for (var steps = (int)MathF.Round(seconds / step); steps > 0; steps--)
        {
            taps.Reset();
            // The counter runs down to 0 in the first frame, so all new taps fall together there
            // and later frames get none.
            for (; newTaps > 0; newTaps--) taps.AddNewSimPos(Vector3.Zero);
            if (isHeld) taps.AddOldSimPos(Vector3.Zero);
            // A ring must be worn before this is called.
            world.totem!.UpdateStats(step);
            world.totem.UpdateTotem(step, taps, autoTap);
        }
    }

    /// <summary>Only the hero's time passes.</summary>
    public void Wait(Hero hero, float seconds)
    {
        for (var steps = (int)MathF.Round(seconds / STEP); steps > 0; steps--)
        {
            // Stats come first, so that the update acts on this frame's values.
            hero.UpdateStats(STEP);
            hero.Update(STEP, 0);
        }
    }
}
