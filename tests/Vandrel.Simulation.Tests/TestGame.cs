/*
 * Drives a real Simulator frame by frame for the tests. The constructor seeds and starts it, Step
 * moves clock and simulation together, and Play calls Step and then spends what was earned.
 * GetResult turns the outcome into text that can be compared. Reload gives a new TestGame and
 * leaves the old one as it was.
 */
using System.Numerics;

namespace Vandrel.Simulation.Tests;

/// <summary>A started game without a window: the guide is done and the ring is on.</summary>
sealed class TestGame
{
    public const float STEP = 1 / 60f;

    readonly Taps taps = new();
    readonly List<UiCommand> commands = [];

    public readonly RestingHost host = new(new DateTime(2026, 3, 1), new TitleData()) { frameTime = STEP };

    public readonly Simulator sim;

    TestGame(string save, DateTime now)
    {
        // The clock is set before reading, so the loaded game does not see a time earlier than its
        // save.
        host.deviceNow = now;
        sim = SaveText.Read(save, host, new Profile());
    }

    TestGame(int seed)
    {
        sim = new Simulator(host, new Profile());
        // Seeding comes before InitZero, so that whatever is drawn there follows the seed too.
        sim.random.Reseed(seed);
        sim.InitZero();
        sim.tutorial.Done();
    }

    public World world => sim.activeWorld;
    /// <summary>
    /// Looks at the standard world even when another one is active; the cast throws if its
    /// challenge is of another kind.
    /// </summary>
    public ChallengeStandard adventure => (ChallengeStandard)sim.worldStandard.activeChallenge;

    public static TestGame New(int seed = 1) => new(seed);

    /// <summary>Closes the game and starts it again.</summary>
    public TestGame Reload()
    {
        sim.PrepareForCloseAndSave();
        return new TestGame(SaveText.Write(sim), host.deviceNow);
    }

    public void Step(float seconds, UiCommand? command = null, bool isTapping = false)
    {
        if (command != null) commands.Add(command);
        // Rounding keeps a quotient just below a whole number from losing a frame: 0.5 seconds
        // give 30. Less than half a frame runs none, and a command then waits in the list.
        for (var steps = (int)MathF.Round(seconds / STEP); steps > 0; steps--)
        {
            taps.Reset();
            // One tap in ten frames makes six a second.
            if (isTapping && sim.frameCount % 10 == 0) taps.AddNewSimPos(new Vector3(0.4f, 0, 0));
            host.deviceNow = host.deviceNow.AddSeconds(STEP);
            sim.Update(STEP, taps, commands);
            sim.ClearOutput();
        }
    }

    /// <summary>Taps, hires and buys whatever it can, as a busy player would.</summary>
    public void Play(float seconds)
    {
        // Works in whole half seconds, so Play(0.3f) still runs 0.5.
        for (var time = 0f; time < seconds; time += 0.5f)
        {
            Step(0.5f, isTapping: true);
            foreach (var unlock in world.unlocks) sim.TryCollectUnlockReward(unlock);
            foreach (var hero in sim.GetHeroesAvailableToBuy()) sim.TryBuyNewHero(hero);
            for (var i = 0; i < world.heroes.Count; i++)
            {
                var hero = world.heroes[i];
                sim.activeWorld.TryUpgradeHeroWithIndex(i);
                // Branch -1 holds just the main skill, the other two are tried with five each.
                if (hero.GetNumUnspentSkillPoints() > 0)
                    for (var branch = -1; branch < 2; branch++)
                        for (var skill = 0; skill < (branch < 0 ? 1 : 5); skill++) sim.activeWorld.TryUpgradeSkill(hero, branch, skill);
                if (hero.HasMainSkillAvailable() && adventure.HasBoss()) sim.activeWorld.TryUseSkill(i);
            }
            sim.activeWorld.TryUpgradeTotem();
            sim.activeWorld.TryBuyWorldUpgrade();
            if (sim.activeWorld.activeChallenge.CanGoToBoss()) sim.activeWorld.TryGoToBoss();
            // No window exists to report that it closed, so the player does it.
            if (world.isTransitioning) world.OnEnvironmentTransitionUiWindowClosed();
        }
    }

    /// <summary>Everything that a run comes to, to the last digit.</summary>
    public string GetResult() =>
        FormattableString.Invariant($"{adventure.totWave} {world.gold.amount:R} {string.Join(' ', world.heroes.Select(hero =>
            FormattableString.Invariant($"{hero.GetId()} {hero.level} {hero.xp} {hero.healthRatio:R}")))} {world.totem?.level}");
}
