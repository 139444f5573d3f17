using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Spending skill points.</summary>
public sealed class SkillsScreen : Screen
{
    public readonly HeroPage header;
    readonly PanelSkillsScreen panel;

    public SkillsScreen(UiManager ui) : base(ui, UiState.HEROES_SKILL)
    {
        panel = Add(new PanelSkillsScreen(), Layer.MENU);
        panel.Add(header = new HeroPage(ui));
        header.SetAsFirstSibling();
        panel.buttonUlti.gameButton.onClick = () => SelectSkillTreeNode(PanelSkillsScreen.ULTI, 0, longPress: false);
        panel.buttonUlti.gameButton.onLongPress = () => SelectSkillTreeNode(PanelSkillsScreen.ULTI, 0, longPress: true);
        for (var branch = 0; branch < panel.buttonsBranches.Length; branch++)
            for (var i = 0; i < panel.buttonsBranches[branch].Length; i++)
            {
                var (b, skill) = (branch, i);
                panel.buttonsBranches[b][i].gameButton.onClick = () => SelectSkillTreeNode(b, skill, longPress: false);
                panel.buttonsBranches[b][i].gameButton.onLongPress = () => SelectSkillTreeNode(b, skill, longPress: true);
            }
        panel.buttonUpgrade.gameButton.onClick = panel.buttonUpgrade.gameButton.onLongPress = OnClickedUpgradeSkill;
        panel.buttonPanelSkillInfoBg.onClick = () =>
        {
            panel.ResetSelectedSkill();
            ui.AddUiSound("uiToggleOff");
        };
        panel.buttonOneTapUpgrade.gameButton.onClick = () => sim.settings.skillOneTapUpgrade ^= true;
    }

    Hero hero => ui.selectedHeroGearSkills!;
    public bool isSkillSelected => panel.selected.branch != PanelSkillsScreen.NONE;
    public bool canUpgradeSelected => isSkillSelected && CanUpgrade(panel.selected.branch, panel.selected.skill);

    public override Menu Enter(UiState state, UiState old)
    {
        panel.ResetSelectedSkill();
        return new Menu(false, 2, panel) { header = "UI_TAB_HEROES" };
    }

    public override void InitStrings()
    {
        panel.InitStrings();
        header.InitStrings();
    }

    public override void Refresh(float dt)
    {
        panel.buttonOneTapUpgrade.isOn = sim.settings.skillOneTapUpgrade;
        if (ui.stateJustChanged)
        {
            header.Refresh();
            panel.ShowTree(hero, sim);
        }
        panel.UpdateDetails(hero, sim.settings.skillOneTapUpgrade);
    }

    bool CanUpgrade(int branch, int skill) => branch == PanelSkillsScreen.ULTI ? hero.CanUpgradeSkillUlti() : hero.CanUpgradeSkill(branch, skill);

    /// <summary>Reads about a skill, or learns it at once if the player wants that.</summary>
    public void SelectSkillTreeNode(int branch, int skill, bool longPress)
    {
        if (sim.settings.skillOneTapUpgrade && CanUpgrade(branch, skill))
        {
            panel.SelectSkill(branch, skill);
            Upgrade();
            panel.ResetSelectedSkill();
        }
        else if (!longPress && panel.selected != (branch, skill))
        {
            panel.SelectSkill(branch, skill);
            ui.MarkStateChanged();
            ui.AddUiSound("uiToggleOn");
        }
    }

    void Upgrade()
    {
        ui.command = new UiCommandUpgradeSkill(hero, panel.selected.branch, panel.selected.skill);
        panel.OnClickUpgradeSkill();
        ui.AddUiSound("uiSkillSelect");
    }

    void OnClickedUpgradeSkill()
    {
        if (panel.selected.branch == PanelSkillsScreen.NONE) return;
        Upgrade();
        // The box stays open for as long as there is more to learn here.
        if (hero.GetNumUnspentSkillPoints() <= 1 || IsMaxMinusOne()) panel.ResetSelectedSkill();
    }

    bool IsMaxMinusOne()
    {
        var (branch, skill) = panel.selected;
        var isUlti = branch == PanelSkillsScreen.ULTI;
        var node = isUlti ? hero.GetSkillTree().ulti : hero.GetSkillTree().branches[branch][skill];
        var gained = hero.GetSkillTreeProgressGained();
        return node.HasReachedMaxLevel((isUlti ? gained.ulti : gained.branches[branch][skill]) + 1);
    }
}
