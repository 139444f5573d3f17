/*
 * Fights up to stage 50 with each hero alone and with teams of five, to find exceptions, values
 * out of range and buffs that vanish with events still to come. The runs go in parallel, each with
 * its own game, and put their failures into a shared bag that is checked at the end. Within a run,
 * a frame advances the world, helps a stuck team on, checks the heroes and casts what is ready.
 */
using System.Collections.Concurrent;

namespace Vandrel.Simulation.Tests;

/// <summary>Everybody casts everything, in real fights.</summary>
public sealed class SkillFightTests
{
    const int STAGES = 50;
    const float STUN_PERIOD = 17;

    /// <summary>Nobody may depend on a smooth picture.</summary>
    static readonly float[] steps = [1 / 30f, 1 / 20f, 1 / 10f];

    [Fact]
    public void Every_hero_fights_through_50_stages_alone_and_in_a_team()
    {
        var ids = HeroFactory.CreateAll([]).ConvertAll(hero => hero.id);
        // Each hero alone, then one team of five per hero, taking every fourth id and wrapping
        // round: with 11 ids, team 0 would be 0, 4, 8, 1 and 5.
        List<string[]> teams = [.. ids.Select(id => new[] { id }), .. Enumerable.Range(0, ids.Count)
            .Select(i => Enumerable.Range(0, 5).Select(k => ids[(i + 4 * k) % ids.Count]).ToArray())];
        var faults = new ConcurrentBag<string>();
        Parallel.ForEach(from team in teams from seed in Enumerable.Range(0, steps.Length) select (team, seed), run =>
        {
            try
            {
                Fight(run.team, run.seed);
            }
            catch (Exception e)
            {
                // Kept with team and seed, so that one failure neither stops the other runs nor
                // hides which fight it came from.
                faults.Add($"{string.Join(' ', run.team)}, seed {run.seed}: {e}");
            }
        });
        Assert.True(faults.IsEmpty, string.Join('\n', faults));
    }

    static void Fight(string[] team, int seed)
    {
        // The seed is also the index into steps, so a seed stands for one frame length.
        var game = TestGame.New(seed);
        var (sim, world, adventure) = (game.sim, game.world, game.adventure);
        foreach (var id in team) world.LoadNewHero(sim.GetHeroDataBase(id), sim.boughtGears, false);
        foreach (var hero in world.heroes)
        {
            var all = new SkillTreeProgress(hero.GetSkillTree()) { ulti = hero.GetSkillTree().ulti.maxLevel };
            foreach (var branch in all.branches) Array.Fill(branch, 99);
            hero.SetSkillTreeProgressGained(all);
            hero.Refresh();
        }

        // Buffs seen with events still ahead, and their heroes; an entry goes once its events are
        // played or its loss is explained.
        Dictionary<Buff, Hero> timelines = [];
        var (time, untilStun) = (0f, STUN_PERIOD);
        while (adventure.GetStageNumber() < STAGES)
        {
            time += steps[seed];
            Assert.True(time < 20_000, $"stuck at wave {adventure.totWave}");
            // Counts down in game time, not frames, so the 1-second stun comes about every 17
            // seconds at each frame length.
            if ((untilStun -= steps[seed]) < 0)
            {
                untilStun = STUN_PERIOD;
                foreach (var hero in world.heroes) hero.AddBuff(new BuffDataStun { dur = 1 });
            }
            world.Update(steps[seed], null);
            world.sounds.Clear();
            sim.outbox.Clear();
            if (world.isTransitioning) world.OnEnvironmentTransitionUiWindowClosed();

            // Whoever fails is trained a little, so that every fight is close.
            if (sim.activeWorld.activeChallenge.CanGoToBoss())
            {
                foreach (var hero in world.heroes) hero.SetLevel(hero.level + 1, 0);
                sim.activeWorld.TryGoToBoss();
            }
            foreach (var hero in world.heroes)
            {
                Assert.InRange(hero.healthRatio, 0, 1);
                Assert.True(double.IsFinite(hero.GetDps()) && hero.GetHealthMax() > 0);
                if (hero.runningSkill is { } cast) Assert.InRange(cast.time, 0, cast.data.dur);
                foreach (var buff in hero.buffs)
                    if (IsUnfinished(buff)) timelines[buff] = hero;
                if (hero.HasMainSkillAvailable()) hero.TryActivateMainSkill();
            }
            foreach (var (buff, hero) in timelines.ToList())
                if (!IsUnfinished(buff)) timelines.Remove(buff);
                else if (!hero.buffs.Contains(buff))
                {
                    // Death and stuns take them away, and a new cast begins anew.
                    Assert.True(!hero.IsAlive() || hero.HasBuffStun() || hero.buffs.Exists(other => other.data == buff.data),
                        $"{hero.GetId()} lost {buff.data.events![buff.atEvent]}");
                    timelines.Remove(buff);
                }
        }
    }

    /// <summary>
    /// atEvent is the index of the next event to play, so a buff is finished when it reaches the
    /// count; one without events counts as finished from the start.
    /// </summary>
    static bool IsUnfinished(Buff buff) => buff.data.events is { } events && buff.atEvent < events.Count;
}
