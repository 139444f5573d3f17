using Vandrel.Game;
using Vandrel.Simulation;

namespace Vandrel.Gallery;

/// <summary>The whole window during a real adventure, at several stages.</summary>
sealed class BattleScreens : IArea
{
    static readonly (string name, int stage, int level, float seconds)[] moments =
        [("start", 0, 0, 6), ("team", 11, 7, 13), ("boss", 14, 7, 9), ("ultimates", 22, 12, 24), ("far", 47, 26, 16)];

    public IEnumerable<Exhibit> Exhibits()
    {
        Texts.Load(Path.Combine(AppContext.BaseDirectory, "assets", "texts"));
        return moments.Select(moment =>
            UiStage.Show($"battle/{moment.name}", () => Start(moment.stage, moment.level, moment.seconds, moment.name == "boss"), static (_, _) => { }));
    }

    public static Simulator Start(int stage, int level, float seconds, bool atBoss)
    {
        var host = new RestingHost(new DateTime(2026, 3, 1), new TitleData()) { frameTime = 1 / 60f };
        var sim = new Simulator(host, new Profile());
        sim.random.Reseed(stage + 5);
        sim.InitZero();
        sim.tutorial.Done();
        var taps = new Taps();
        List<UiCommand> commands = [];
        var world = sim.activeWorld;
        for (var at = 0; at <= stage; at++)
        {
            world.activeChallenge.LoadTotWave(at * ChallengeStandard.NUM_WAVES_PER_STAGE + (atBoss && at == stage ? ChallengeStandard.NUM_WAVES_PER_STAGE : 1));
            sim.Update(1 / 60f, taps, null);
            world.gold.Increment(1e9);
            if (stage > 0)
                foreach (var unlock in world.unlocks.FindAll(sim.CanCollectUnlockReward)) sim.TryCollectUnlockReward(unlock);
            if (stage > 0)
                foreach (var hero in sim.GetHeroesAvailableToBuy()) sim.TryBuyNewHero(hero);
        }
        foreach (var hero in world.heroes)
        {
            hero.SetLevel(level, 1);
            for (var branch = -1; branch < 2; branch++) sim.activeWorld.TryUpgradeSkill(hero, branch, 0);
        }
        world.totem?.SetLevel(level, 1);
        for (var time = 0f; time < seconds; time += 1 / 60f)
        {
            taps.Reset();
            if (sim.frameCount % 10 == 0) taps.AddNewSimPos(new(0.4f, 0, 0));
            if (sim.frameCount % 240 == 0) commands.Add(new UiCommandSkill(sim.frameCount / 240 % 5));
            sim.Update(1 / 60f, taps, commands);
            sim.ClearOutput();
            if (world.isTransitioning) world.OnEnvironmentTransitionUiWindowClosed();
        }
        // A gift that waits would open over the battle.
        foreach (var unlock in world.unlocks.FindAll(sim.CanCollectUnlockReward)) sim.TryCollectUnlockReward(unlock);
        return sim;
    }

    public static RenderManager Field(Simulator sim)
    {
        var renderer = new RenderManager();
        renderer.Render(sim, sim.activeWorld);
        return renderer;
    }
}
