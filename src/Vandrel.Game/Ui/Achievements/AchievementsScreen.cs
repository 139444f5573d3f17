/*
 * Connects the achievements panel to the simulation: it turns chains, the quest of the update and
 * statistics into view records, and clicks into UI commands. Enter lays the panel out and opens
 * the achievements tab; Refresh then refills whichever tab is open, at intervals. Collecting and
 * marking statistics as seen go through ui.command, while badge notifications are dismissed
 * directly on the badge. The chains, the panels and the click handlers share one index, that of
 * PlayerStats.achievements.
 */
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

public sealed class AchievementsScreen : Screen
{
    readonly PanelAchievements panelAchievements;
    /// <summary>
    /// Sum of dt since the open tab was last filled.
    /// </summary>
    float age;

    public AchievementsScreen(UiManager ui) : base(ui, UiState.HUB_ACHIEVEMENTS)
    {
        // The shelf makes its widgets once, so it gets the count of all badges, not just of those
        // displayable now.
        panelAchievements = Add(new PanelAchievements(sim.badges.All.Count), Layer.HUB);
        panelAchievements.buttonBack.onClick = () =>
        {
            ui.AddUiSound("uiMenuBack");
            ui.Pop();
        };
        panelAchievements.tabAchievementsButton.gameButton.onClick = () => OpenTab(stats: false);
        panelAchievements.tabStatsButton.gameButton.onClick = () => OpenTab(stats: true);
        panelAchievements.badgesParent.onOpen = badge =>
        {
            ui.AddUiSound("uiToggleOn");
            badge.Badge!.DimissNotification();
            // Cleared by hand, because the widget reads its badge's state only in UpdateState,
            // which runs on Enter.
            badge.notification.numNotifications = 0;
        };
        panelAchievements.panelQuestOfUpdate.buttonCollect.gameButton.onClick = () =>
            ui.command = new UiCommandCollectQuestOfUpdate(SideCurrencies.GetFlight(panelAchievements.panelQuestOfUpdate.buttonCollect,
            panelAchievements.menuShowCurrencyGem));
        for (var i = 0; i < panelAchievements.panels.Length; i++)
        {
            // A for variable is shared by all lambdas made in the loop; without this copy each
            // button would pass panels.Length.
            var chain = i;
            panelAchievements.panels[i].buttonCollect.gameButton.onClick = () => OnClickedCollectAchievement(chain);
        }
    }

    public override void InitStrings() => panelAchievements.InitStrings();

    public override Menu Enter(UiState state, UiState old)
    {
        // Must come before UpdateBadgesList, which reports the shelf's height and so sizes the
        // scroll content from the height that Arrange sets.
        panelAchievements.Arrange(sim.quests.questOfUpdate != null);
        panelAchievements.badgesParent.UpdateBadgesList(sim.badges.GetDisplayableBadges(), sim);
        panelAchievements.Open(stats: false);
        return new Menu(true, -1, panelAchievements);
    }

    /// <summary>Whoever was here has seen the feats that wait for him.</summary>
    public override void Leave(UiState state, UiState next)
    {
        foreach (var badge in sim.badges.GetDisplayableBadges()) badge.DimissNotification();
    }

    // ---------------------------------------------------------------- what it shows

    public override void Refresh(float dt)
    {
        // Stands before the early return, so it is updated on every call and not only when the tab
        // is refilled.
        panelAchievements.menuShowCurrencyAeon.active = sim.hasDailies;
        // The adventure goes on meanwhile, and so do its numbers.
        if (!ui.stateJustChanged && (age += dt) < 1) return;
        age = 0;
        if (panelAchievements.isShowingStats)
        {
            ShowStats();
            return;
        }
        if (sim.quests.questOfUpdate is { } quest) panelAchievements.panelQuestOfUpdate.Show(GetView(quest), LM.Get("UI_COLLECT"));
        panelAchievements.Arrange(sim.quests.questOfUpdate != null);
        for (var i = 0; i < panelAchievements.panels.Length; i++) panelAchievements.panels[i].Show(GetView(PlayerStats.achievements[i]), LM.Get("UI_COLLECT"));
    }

    /// <summary>The first tier that isn't both reached and paid.</summary>
    int GetTier(AchievementChain chain)
    {
        // With tiers 0 and 1 reached and paid and tier 2 reached but unpaid, this gives 2. When
        // all are paid it gives targets.Length, which is no valid tier; GetView clamps it.
        var tier = 0;
        while (tier < chain.targets.Length && sim.profile.stats.GetAchievement(chain.GetId(tier))
            && sim.achievements.achievementCollecteds[chain.GetId(tier)]) tier++;
        return tier;
    }

    PanelAchievement.View GetView(AchievementChain chain)
    {
        // Of three tiers with all paid, done is 3 and tier 2: three stars, but the words of the
        // last tier. The chain needs at least one target, or tier would be -1.
        int done = GetTier(chain), tier = Math.Min(done, chain.targets.Length - 1);
        var (id, look) = (chain.GetId(tier), AchievementLook.Of(chain));
        // The empty reward tells the panel to show its tick in place of the bar and button.
        // Progress is capped at 1, so going past a target doesn't overfill the bar.
        return new(look.GetAchievementTitle(tier), look.GetAchievementDesc(chain, tier), look.sprite, done, chain.targets.Length,
            Math.Min(1, sim.profile.stats.GetAchievementProgress(id, sim)),
            done == chain.targets.Length ? "" : GameMath.GetDoubleString(sim.achievements.achievementRewards[id]), sim.achievements.CanCollectAchievement(id));
    }

    PanelAchievement.View GetView(QuestOfUpdate quest)
    {
        // A completed quest shows no time left. Otherwise the time needs sim.host.trustedNow, and
        // a waiting text stands in while that is null.
        var time = quest.IsCompleted() ? LM.Get("QUEST_OF_UPDATE_COMPLETED_WARNING")
            : sim.host.trustedNow is { } now ? LM.Get("QUEST_OF_UPDATE_TIME_WARNING",
                GameMath.GetLocalizedTimeString(TimeSpan.FromSeconds(quest.GetRemainingDuration(now)))) : LM.Get("UI_SHOP_CHEST_0_WAIT");
        // The 6 only picks the medal's colour; a maximum of 0 hides the row of stars.
        return new($"{QuestOfUpdate.GetQuestName(quest.id)} · {time}", QuestOfUpdate.GetQuestDesc(quest.id), "cake/cake", 6, 0, quest.GetProgress(),
            GameMath.GetDoubleString(quest.reward.amount), quest.IsCompleted());
    }

    void ShowStats() =>
        panelAchievements.ShowStats([.. PlayerStat.GetActiveStats(sim)
            .Select((stat, i) => new StatWidget.View(stat.nameKey, newStats.Contains(stat.id) ? null : stat.GetValue(sim), i % 2 == 0))]);

    // ---------------------------------------------------------------- what the player does

    /// <summary>Still marked until the tab is opened again, though the game knows that they were seen.</summary>
    List<int> newStats = [];

    void OpenTab(bool stats)
    {
        if (panelAchievements.isShowingStats == stats)
        {
            ui.AddUiSound("uiDefaultFailClick");
            return;
        }
        ui.AddUiSound("uiTabSwitch");
        if (stats)
        {
            // Copied before the command is issued, so the marks don't depend on what becomes of
            // sim.newStats afterwards.
            newStats = [.. sim.newStats];
            ui.command = new UiCommandStatsSeen();
        }
        panelAchievements.Open(stats);
        // Refresh skips its wait when ui.stateJustChanged is set, so the opened tab needn't stand
        // with old content until the interval is over.
        ui.MarkStateChanged();
    }

    void OnClickedCollectAchievement(int index)
    {
        // The tier is worked out again at the click, so the command names the tier that is due
        // now, not the one last drawn.
        var chain = PlayerStats.achievements[index];
        ui.command = new UiCommandCollectAchievement(chain.GetId(GetTier(chain)),
            SideCurrencies.GetFlight(panelAchievements.panels[index].buttonCollect, panelAchievements.menuShowCurrencyGem));
        ui.AddUiSound("uiPurchaseGemPack");
    }
}
