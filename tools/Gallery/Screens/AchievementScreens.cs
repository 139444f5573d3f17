using Vandrel.Game;
using Vandrel.Simulation;

namespace Vandrel.Gallery;

sealed class AchievementScreens : IArea
{
    public IEnumerable<Exhibit> Exhibits() =>
    [
        UiStage.Show("achievements/start", UiStage.Team, static (ui, _) => ui.state = UiState.HUB_ACHIEVEMENTS),
        UiStage.Show("achievements/far", Far, static (ui, _) => ui.state = UiState.HUB_ACHIEVEMENTS),
        UiStage.Show("achievements/badge", Far, static (ui, run) =>
        {
            ui.state = UiState.HUB_ACHIEVEMENTS;
            run(0.5f);
            ui.canvas.Descendants().OfType<BadgeWidget>().ElementAt(1).gameButton.onClick!();
        }),
        UiStage.Show("achievements/numbers", Far, static (ui, run) =>
        {
            ui.state = UiState.HUB_ACHIEVEMENTS;
            run(0.5f);
            ui.canvas.Descendants().OfType<PanelAchievements>().First().tabStatsButton.gameButton.onClick!();
        }),
    ];

    static Simulator Far()
    {
        var sim = UiStage.Team();
        sim.UnlockDailies();
        for (var i = 0; i < 60000; i++) sim.profile.stats.OnTap();
        sim.profile.stats.OnPrestige(5);
        sim.profile.stats.OnRuneBought(30);
        for (var tier = 1; tier <= 5; tier++) sim.achievements.achievementCollecteds[$"COLLECT_RUNES_{tier}"] = true;
        sim.achievements.achievementCollecteds["TAP_1"] = true;
        foreach (var badge in sim.badges.All.Skip(1).Take(5)) badge.LoadState(true, true);
        return sim;
    }
}
