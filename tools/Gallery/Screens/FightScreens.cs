using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Game;
using Vandrel.Simulation;

namespace Vandrel.Gallery;

/// <summary>Long fights of five heroes who cast one ultimate after another, ten pictures each: who strikes whom must be clear in every one.</summary>
sealed class FightScreens : IArea
{
    const int COLUMNS = 5, PICTURES = 10, WIDTH = 388, HEIGHT = 560, GAP = 6;
    const float DT = 1 / 60f;
    static readonly SKRect view = new(0, 200, 1080, 200 + 1080f * HEIGHT / WIDTH);

    /// <param name="stage">Of the adventure.</param>
    /// <param name="team">Places of the five in the list of all heroes.</param>
    /// <param name="step">Seconds from one picture to the next.</param>
    sealed record Fight(string name, GameMode mode, int stage, int[] team, float step = 0.6f, bool atBoss = false);

    static readonly Fight[] fights =
    [
        new("adventure", GameMode.STANDARD, 160, [0, 1, 2, 4, 5]),
        new("adventure-boss", GameMode.STANDARD, 214, [0, 1, 7, 8, 10], atBoss: true),
        new("adventure-late", GameMode.STANDARD, 330, [3, 6, 9, 11, 12]),
        new("adventure-last", GameMode.STANDARD, 420, [1, 5, 12, 13, 14], atBoss: true),
        new("challenge", GameMode.CRUSADE, 160, [0, 1, 2, 3, 7]),
        new("rift", GameMode.RIFT, 160, [0, 4, 6, 11, 14]),
    ];

    public IEnumerable<Exhibit> Exhibits() => fights.Select(static fight => new Exhibit($"fights/{fight.name}",
        COLUMNS * (WIDTH + GAP) - GAP, PICTURES / COLUMNS * (HEIGHT + GAP) - GAP, canvas => Draw(canvas, fight)))
        .Append(new("fights/ultimates", STEPS.Length * (SMALL + GAP) - GAP, 15 * (SMALL + GAP) - GAP, DrawUltimates));

    const int SMALL = 300;

    /// <summary>From the moment in which somebody casts.</summary>
    static readonly int[] STEPS = [30, 110, 170, 190, 210, 240, 280, 330];

    /// <summary>All heroes, one below the other.</summary>
    static void DrawUltimates(SKCanvas canvas)
    {
        for (var hero = 0; hero < 15; hero++)
        {
            var sim = Start(new("", GameMode.STANDARD, 160, [hero, (hero + 4) % 15, (hero + 7) % 15]));
            var renderer = new RenderManager();
            for (var step = 0; step <= STEPS[^1]; step++)
            {
                sim.Update(DT, new Taps(), step == 1 ? [new UiCommandSkill(0)] : null);
                sim.ClearSounds();
                sim.outbox.Clear();
                if (sim.activeWorld.isTransitioning) sim.activeWorld.OnEnvironmentTransitionUiWindowClosed();
                renderer.Render(sim, sim.activeWorld);
                renderer.worldBackground.Settle(sim.activeWorld);
                if (Array.IndexOf(STEPS, step) is not (>= 0 and var column)) continue;
                using var picture = DramaStrips.Record(renderer);
                DramaStrips.Put(canvas, picture, new(0, 400, 1080, 1480), column * (SMALL + GAP), hero * (SMALL + GAP), SMALL, SMALL, $"{step / 60f:0.0} s");
            }
        }
    }

    static void Draw(SKCanvas canvas, Fight fight)
    {
        var sim = Start(fight);
        var renderer = new RenderManager();
        var world = sim.activeWorld;
        for (int step = 0, shown = 0; shown < PICTURES; step++)
        {
            // Everybody casts whenever he can, and the finger helps.
            var taps = new Taps();
            if (step % 20 == 0) taps.AddNewSimPos(new(0.4f, 0, 0));
            sim.Update(DT, taps, step % 170 == 0 ? [new UiCommandSkill(step / 170 % 5)] : null);
            sim.ClearOutput();
            if (world.isTransitioning) world.OnEnvironmentTransitionUiWindowClosed();
            renderer.Render(sim, world);
            renderer.worldBackground.Settle(world);
            if (step < 120 || step % (int)(fight.step / DT) != 0) continue;
            using var picture = DramaStrips.Record(renderer);
            DramaStrips.Put(canvas, picture, view, shown % COLUMNS * (WIDTH + GAP), shown / COLUMNS * (HEIGHT + GAP), WIDTH, HEIGHT, $"{step / 60f:0.0} s");
            shown++;
        }
    }

    static Simulator Start(Fight fight)
    {
        var sim = BattleScreens.Start(0, 1, 0, false);
        UiStage.UnlockModes(sim);
        sim.TrySwitchGameMode(fight.mode);
        var (world, team) = (sim.activeWorld, fight.team.Select(i => sim.allHeroes[i]).ToList());
        if (fight.mode == GameMode.STANDARD)
        {
            foreach (var hero in team)
            {
                world.gold.Increment(1e9);
                sim.TryBuyNewHero(hero);
            }
            world.activeChallenge.LoadTotWave(fight.stage * ChallengeStandard.NUM_WAVES_PER_STAGE + (fight.atBoss ? ChallengeStandard.NUM_WAVES_PER_STAGE : 4));
        }
        else
        {
            // Only the later ones want a whole team.
            while (world.activeChallenge.numHeroesMin < team.Count)
                if (fight.mode == GameMode.RIFT) RiftScreens.Win(sim);
                else ModeSetupScreens.Win(sim);
            sim.TrySwitchGameMode(fight.mode);
            sim.TrySetupChallenge(fight.mode, sim.allTotems[1], team);
        }
        for (var i = 0; i < 4; i++) sim.Update(DT, null);
        var health = world.activeChallenge.enemies.Max(static enemy => enemy.GetHealthMax());
        for (var level = 1; level < Hero.LEVEL_CAP && world.GetHeroTeamDps() * 9 < health; level++)
        {
            foreach (var hero in world.heroes) hero.SetLevel(level, 1);
            sim.Update(0, null);
        }
        foreach (var hero in world.heroes)
            for (var branch = -1; branch < 2; branch++) world.TryUpgradeSkill(hero, branch, 0);
        return sim;
    }
}
