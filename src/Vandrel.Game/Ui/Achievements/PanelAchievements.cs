/*
 * Lays out the achievements page: a header with currencies and tab buttons above two scroll views,
 * of which Open shows one. The achievements tab stacks the badge shelf, the optional quest of the
 * update and the chains' panels; the shelf's height changes as badges are opened, and its onHeight
 * callback moves the rest. Arrange sets the height of that lower part and has to run before the
 * callback for the scroll range to be right. The texts and numbers of goals and statistics come
 * from the owner, through the panels' Show and through ShowStats.
 */
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>What the player has done so far: badges and goals on one tab, plain numbers on the other.</summary>
public sealed class PanelAchievements : HubPage
{
    const float TOP = 206, LEFT = 24, WIDTH = 1032, STEP = PanelAchievement.HEIGHT + 10, HEADER = 70;

    public readonly ButtonStateChange tabAchievementsButton, tabStatsButton;
    public readonly MenuShowCurrency menuShowCurrencyGem, menuShowCurrencyAeon;
    public readonly BadgeShelf badgesParent;

    /// <summary>One for each chain, in the order of the chains.</summary>
    public readonly PanelAchievement[] panels = [.. PlayerStats.achievements.Select(static _ => new PanelAchievement())];
    public readonly PanelAchievement panelQuestOfUpdate;

    readonly ScrollView tabAchievements, tabStats;
    readonly Element parentAchievements;
    readonly Label badgesHeader, achievementsSectionHeader;
    /// <summary>
    /// One line for each known statistic, at a fixed place; ShowStats fills them from the top.
    /// </summary>
    readonly StatWidget[] stats = [.. PlayerStat.playerStats.Select(static (_, i) =>
        new StatWidget { area = (LEFT, i * StatWidget.HEIGHT, WIDTH, StatWidget.HEIGHT) })];

    public PanelAchievements(int numBadges) : base("trophy/trophy")
    {
        textHeader.area = (126, 12, 290, 80);
        Add(menuShowCurrencyAeon = new MenuShowCurrency { area = (446, 23, 236, 58), purse = CurrencyType.AEON });
        Add(menuShowCurrencyGem = new MenuShowCurrency { area = (714, 23, 236, 58), purse = CurrencyType.GEM });
        Add(tabAchievementsButton = new ButtonStateChange { area = (134, 118, 402, 72) });
        Add(tabStatsButton = new ButtonStateChange { area = (544, 118, 402, 72) });
        Add(tabAchievements = new ScrollView
        {
            insets = (6, TOP, 6, 16),
            content = new Element
            {
                Children =
                [
                    badgesHeader = new Label { area = (LEFT + 10, 6, 700, 56), style = Styles.Heading, align = Align.Left },
                    badgesParent = new BadgeShelf(numBadges) { pivot = new(0.5f, 1), area = (LEFT - 6, HEADER, WIDTH, 100) },
                    parentAchievements = new Element
                    {
                        pivot = new(0.5f, 1), area = (LEFT - 6, 0, WIDTH, 100),
                        Children = [panelQuestOfUpdate = new PanelAchievement(),
                            achievementsSectionHeader = new Label { style = Styles.Heading, align = Align.Left }, .. panels],
                    },
                ],
            },
        });
        Add(tabStats = new ScrollView { insets = (0, TOP, 0, 16), content = new Element { Children = stats } });
        // A shelf 469 high puts the goals at -539, below the header's 70. The content's height
        // adds up header, shelf and goals, so it must be set again whenever the shelf changes.
        badgesParent.onHeight = height =>
        {
            parentAchievements.SetAnchorPosY(-HEADER - height);
            tabAchievements.content.SetSize(1, HEADER + height + parentAchievements.height);
        };
    }

    /// <summary>
    /// Read from the tab itself, so there is no second flag to keep in step with Open.
    /// </summary>
    public bool isShowingStats => tabStats.active;

    public void InitStrings()
    {
        textHeader.text = LM.Get("UI_BACK");
        tabAchievementsButton.text.text = achievementsSectionHeader.text = LM.Get("UI_OPTIONS_ACHIEVEMENTS");
        tabStatsButton.text.text = LM.Get("UI_TAB_STATS");
        badgesHeader.text = LM.Get("UI_BADGES");
        badgesParent.InitStrings();
        panelQuestOfUpdate.InitStrings();
        // Writes no text; it makes the panel forget its view, so that the next Show fills it in
        // the new language.
        foreach (var panel in panels) panel.InitStrings();
    }

    /// <summary>
    /// Switches visibility and tab buttons and resets the scroll position, but fills nothing; the
    /// content comes from the owner's next refresh.
    /// </summary>
    public void Open(bool stats)
    {
        (tabAchievements.active, tabStats.active) = (!stats, stats);
        (stats ? tabStatsButton : tabAchievementsButton).ActivateAnim();
        (stats ? tabAchievementsButton : tabStatsButton).DeactivateAnim();
        (stats ? tabStats : tabAchievements).normalizedPosition = new(0, 1);
    }

    /// <summary>The task of an update stands above the goals that never end.</summary>
    public void Arrange(bool hasQuest)
    {
        panelQuestOfUpdate.active = hasQuest;
        panelQuestOfUpdate.area = (0, 16, WIDTH, PanelAchievement.HEIGHT);
        // With a quest the goals begin at 191, after its margin of 16 and a step of 175; without
        // one they begin at 0 and close the gap.
        var y = hasQuest ? 16 + STEP : 0;
        achievementsSectionHeader.area = (10, y + 14, 700, 56);
        y += 14 + HEADER;
        // Placed by the chain's row, not by its index, so the order on screen can differ from the
        // array's. With a quest, row 0 is at 275 and row 1 at 450. The height set below counts one
        // step per panel, so rows should run from 0 without gaps.
        for (var i = 0; i < panels.Length; i++) panels[i].area = (0, y + PlayerStats.achievements[i].row * STEP, WIDTH, PanelAchievement.HEIGHT);
        parentAchievements.SetSizeDeltaY(y + panels.Length * STEP + 10);
    }

    public void ShowStats(IReadOnlyList<StatWidget.View> views)
    {
        // There can be fewer views than lines; the spare lines get null and paint nothing.
        for (var i = 0; i < stats.Length; i++) stats[i].view = i < views.Count ? views[i] : null;
        // Sized by the views and not by the widgets, so the player can't scroll into blank lines:
        // ten views give 784.
        tabStats.content.SetSize(1, views.Count * StatWidget.HEIGHT + 24);
    }
}
