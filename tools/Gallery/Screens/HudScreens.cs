using Vandrel.Game;
using Vandrel.Simulation;

namespace Vandrel.Gallery;

/// <summary>The battle's display in all its states.</summary>
sealed class HudScreens : IArea
{
    public IEnumerable<Exhibit> Exhibits() =>
    [
        Show("battle", UiStage.Team),
        Show("boss", static () => BattleScreens.Start(14, 0, 4, atBoss: true)),
        Show("retreated", static () =>
        {
            var sim = BattleScreens.Start(14, 0, 3, atBoss: true);
            sim.activeWorld.TryLeaveBoss();
            return Step(sim, 8);
        }),
        UiStage.Show("hud/collecting", static () =>
        {
            var sim = UiStage.Team();
            var world = sim.activeWorld;
            world.StartAutoTap(42);
            world.GetBoost<MerchantItemGoldBoost>()!.Prolong(190);
            world.GetBoost<MerchantItemShield>()!.Prolong(3700);
            return sim;
        }, static (ui, run) =>
        {
            ui.sim.activeWorld.RainCredits(20);
            ui.sim.activeWorld.RainScraps(20);
            Step(ui.sim, 1.5f);
        }, 0.6f),
        Show("reward-rain", static () =>
        {
            var sim = BattleScreens.Start(110, 1, 1, atBoss: false);
            sim.TryPrestige(false);
            return Step(sim, 1);
        }),
        Show("time-challenge", static () => Challenge(30)),
        Show("last-seconds", static () => Challenge(174.4f)),
        Show("first-minute", FirstMinute),
    ];

    static Simulator Challenge(float seconds)
    {
        var sim = UiStage.Team();
        sim.UnlockGameMode(GameMode.CRUSADE);
        sim.TrySwitchGameMode(GameMode.CRUSADE);
        var challenge = (ChallengeWithTime)sim.activeWorld.activeChallenge;
        sim.TrySetupChallenge(GameMode.CRUSADE, sim.allTotems[1], sim.allHeroes.Take(challenge.numHeroesMin).ToList());
        return Step(sim, seconds);
    }

    /// <summary>Everything appears with the guide's lessons, one by one.</summary>
    static Simulator FirstMinute()
    {
        var sim = new Simulator(new RestingHost(new DateTime(2026, 3, 1), new TitleData()) { frameTime = 1 / 60f }, new Profile());
        sim.InitZero();
        return Step(sim, 3);
    }

    static Simulator Step(Simulator sim, float seconds)
    {
        for (var time = 0f; time < seconds; time += 1 / 60f)
        {
            sim.Update(1 / 60f, null, null);
            sim.ClearOutput();
        }
        return sim;
    }

    static Exhibit Show(string name, Func<Simulator> start) => UiStage.Show("hud/" + name, start, static (_, _) => { });
}

/// <summary>One thing of the merchant, as a new customer sees it and as a regular one does.</summary>
sealed class MerchantScreens : IArea
{
    public IEnumerable<Exhibit> Exhibits() =>
    [
        Show("gold-bag", 0, 0, 400),
        Show("auto-tap", 1, 12, 400),
        Show("too-dear", 2, 12, 3),
    ];

    static Exhibit Show(string name, int item, int bought, double tokens) =>
        UiStage.Show("merchant/" + name, static () => BattleScreens.Start(29, 8, 3, atBoss: false), (ui, run) =>
    {
        for (var i = 0; i < bought; i++) ui.sim.profile.stats.numUsedMerchantItems["GOLD_PACK"] = i;
        ui.sim.tokens.SetAmountForLoading(tokens);
        ui.state = UiState.MODE;
        run(0.6f);
        ui.Get<MerchantItemScreen>().Open(item);
    });
}
