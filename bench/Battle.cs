/*
 * Runs the simulation without a window, so that measurements begin from one prepared fight. The
 * constructor visits stage after stage, giving gold and buying heroes until there are at least
 * five or the stages run out, then spends their skill points and loads the wave to measure. After
 * that, Play cuts a span of time into Steps, and each Step moves the host's clock and the
 * simulator by the same amount.
 */
using Vandrel.Simulation;

namespace Vandrel.Bench;

/// <summary>Five heroes of level 90 with everything learned, at a stage where the enemies last.</summary>
public sealed class Battle
{
    /// <summary>
    /// FIRST_WAVE is 441. The search for heroes visits waves 1, 12, 23 and so on, and stays below
    /// it.
    /// </summary>
    const int LEVEL = 90, FIRST_WAVE = 11 * 40 + 1;

    readonly Taps taps = new();
    public readonly RestingHost host = new(new DateTime(2026, 3, 1), new TitleData()) { frameTime = 1 / 60f };

    public readonly Simulator sim;

    public Battle()
    {
        sim = new Simulator(host, new Profile());
        sim.random.Reseed(7);
        sim.InitZero();
        sim.tutorial.Done();
        var world = sim.activeWorld;
        // Heroes join from stage to stage: those who can come now, come.
        for (var wave = 1; world.heroes.Count < 5 && wave < FIRST_WAVE; wave += 11)
        {
            world.activeChallenge.LoadTotWave(wave);
            Step(1 / 60f);
            world.gold.Increment(1e30);
            CollectRewards();
            foreach (var hero in sim.GetHeroesAvailableToBuy()) sim.TryBuyNewHero(hero);
        }
        foreach (var hero in world.heroes) hero.SetLevel(LEVEL, 0);
        // Upgrades may be refused, so a round that leaves the number of points unchanged ends the
        // loop, which would otherwise run forever.
        foreach (var hero in world.heroes)
            while (hero.GetNumUnspentSkillPoints() is > 0 and var points)
            {
                for (var skill = 0; skill < 5; skill++)
                    for (var branch = 0; branch < 2; branch++) sim.activeWorld.TryUpgradeSkill(hero, branch, skill);
                sim.activeWorld.TryUpgradeSkill(hero, -1, 0);
                if (hero.GetNumUnspentSkillPoints() == points) break;
            }
        world.activeChallenge.LoadTotWave(FIRST_WAVE);
    }

    public void CollectRewards()
    {
        foreach (var unlock in sim.activeWorld.unlocks.FindAll(sim.CanCollectUnlockReward)) sim.TryCollectUnlockReward(unlock);
    }

    public void Step(float dt, List<UiCommand>? commands = null)
    {
        taps.Reset();
        host.deviceNow = host.deviceNow.AddSeconds(dt);
        sim.Update(dt, taps, commands);
        sim.ClearOutput();
        // No window is there to report that it closed, so the step reports it.
        if (sim.activeWorld.isTransitioning) sim.activeWorld.OnEnvironmentTransitionUiWindowClosed();
    }

    public void Play(float seconds, float dt = 1 / 60f)
    {
        for (var time = 0f; time < seconds; time += dt) Step(dt);
    }
}
