/*
 * Plays through the artifact screens by clicks and checks the simulation behind them: crafting,
 * upgrading, evolving, rerolling, buying slots and converting old artifacts. Most tests open the
 * tab with a chosen amount of mythstones and go on from there, while the two longer stories drive
 * a Player, one of them through restarts. Two checks at the end need no screen: the arithmetic of
 * upgrade steps and the pictures of mythical artifacts.
 */
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

public sealed class ArtifactTests : PlayerTests
{
    ArtifactsManager manager => sim.artifactsManager;
    PanelArtifactScroller shelf => ui.Get<ArtifactsScreen>().panelArtifactScroller;
    PanelArtifactPopup popup => Panel<PanelArtifactPopup>();

    void OpenTab(double mythstones)
    {
        Start();
        sim.mythstones.SetAmountForLoading(mythstones);
        ClickTab(UiState.ARTIFACTS);
        Assert.Equal(UiState.ARTIFACTS, ui.state);
    }

    /// <summary>
    /// Expects the artifact tab to be open and an affordable artifact, and returns to the same tab.
    /// The 8 s let the crafting scene reach its okay button.
    /// </summary>
    void Craft()
    {
        Click(shelf.craftButton.gameButton);
        Assert.Equal(UiState.ARTIFACTS_CRAFT, ui.state);
        game.Play(8);
        Click("UI_OKAY");
        Assert.Equal(UiState.ARTIFACTS, ui.state);
    }

    [Fact]
    public void The_alchemist_leads_from_the_first_mythstones_to_a_better_artifact()
    {
        using var player = new Player(4);
        var (tutorial, artifacts) = (player.sim.tutorial, player.sim.artifactsManager);
        player.PlayUntil("the first lessons are over", () => tutorial.first == TutorialManager.First.FIN, 180);
        player.sim.mythstones.Increment(45);
        player.PlayUntil("the alchemist is content", () => tutorial.artifactsTab == TutorialManager.ArtifactsTab.FIN, 120);
        player.WaitFor(UiState.ARTIFACT_SELECTED_POPUP);
        player.Press("buttonUpgrade");
        Assert.Equal((1, 2), (artifacts.Artifacts.Count, artifacts.Artifacts[0].Level));
        // 44 mythstones before the upgrade less 14 for it leave 30.
        Assert.Equal(44 - 14, player.sim.mythstones.GetAmount());
        player.Type(Key.Back);
        player.WaitFor(UiState.ARTIFACTS);
    }

    /// <summary>
    /// The reference run: NONE matches neither closing point, so only the restart common to all
    /// runs takes place. Lazy makes it once and both cases compare with the same text, which
    /// requires that runs with equal input end equally.
    /// </summary>
    static readonly Lazy<string> undisturbed = new(static () => Bathe(UiState.NONE));

    [Theory]
    [InlineData(UiState.ARTIFACTS_CRAFT)]
    [InlineData(UiState.HUB_ARTIFACTS)]
    public void Old_artifacts_have_a_bath_and_are_paid_for_once_whenever_the_game_is_closed(UiState closedAt) =>
        Assert.Equal(undisturbed.Value, Bathe(closedAt));

    /// <summary>Somebody who hasn't played since the first versions.</summary>
    /// <returns>What he has afterwards.</returns>
    static string Bathe(UiState closedAt)
    {
        using var player = new Player(4);
        player.sim.tutorial.Done();
        // One old artifact of each kind.
        foreach (var kind in OldArtifactKind.all)
        {
            OldArtifact artifact = new();
            artifact.effects.Add(new(kind.type, kind.GetAmount(3000)));
            player.sim.artifactsManager.OldArtifacts.Add(artifact);
        }
        // The expected reward is worked out beforehand, while the old artifacts are still
        // unconverted.
        var reward = OldArtifactsConverter.GetHalfConversionReward(player.sim);
        CloseAndOpen();

        player.PlayUntil("the alchemist confesses", () => player.ui.state == UiState.ARTIFACT_OVERHAUL, 20);
        player.Press("okButton");
        player.Press("okButton");
        player.WaitFor(UiState.ARTIFACTS_CRAFT);
        player.Wait(1);
        player.Press("bath.gameButton");
        // Closing right after the first press interrupts the bath. After the restart the hub has
        // to come without a second press, whereas the undisturbed way needs 8 s and another one.
        if (closedAt == UiState.ARTIFACTS_CRAFT) CloseAndOpen();
        else
        {
            Assert.Equal(UiState.ARTIFACTS_CRAFT, player.ui.state);
            player.Wait(8);
            player.Press("bath.gameButton");
        }
        player.WaitFor(UiState.HUB_ARTIFACTS);
        if (closedAt == UiState.HUB_ARTIFACTS) CloseAndOpen();
        // Taken before the popup appears, so that the difference below contains the reward alone.
        // Paid twice, or already before this point, it would not match.
        var rest = player.sim.mythstones.GetAmount();
        player.PlayUntil("he has found some more", () => player.ui.state == UiState.ARTIFACT_SELECTED_POPUP, 20);

        var manager = player.sim.artifactsManager;
        // The old artifacts stay in their list after the conversion, so their number can't show
        // whether it took place; the tutorial state does.
        Assert.Equal((OldArtifactKind.all.Count, 4, TutorialManager.ArtifactOverhaul.FIN),
            (manager.OldArtifacts.Count, manager.Artifacts.Count, player.sim.tutorial.artifactOverhaul));
        Assert.Equal(reward, player.sim.mythstones.GetAmount() - rest, 0.01);
        // Balance, levels and effects go into one text, so a restart that changed any of them
        // would show up in the comparison.
        return $"{rest:0} {string.Join(' ', manager.Artifacts.Select(static artifact => $"{artifact.Level}:{string.Join(',', artifact.UniqueEffectsIds)}"))}";

        void CloseAndOpen() => player.QuitAndStartAgain(TimeSpan.FromSeconds(5));
    }

    [Fact]
    public void An_artifact_evolves_and_changes_its_effect_until_the_mythstones_run_out()
    {
        OpenTab(700);
        Craft();
        Click(shelf.buttonArtifacts[0].gameButton);
        // Four upgrades lead from level 1 to 5, where the artifact can evolve.
        for (var level = 1; level < 5; level++) Click(popup.buttonUpgrade.gameButton);
        Assert.Equal(5, manager.Artifacts[0].Level);

        Click(popup.buttonEvolve);
        Assert.Equal((UiState.ARTIFACT_EVOLVE, 1), (ui.state, manager.Artifacts[0].Rarity));
        game.Play(5);
        Click("UI_OKAY");
        Assert.Equal(UiState.ARTIFACT_SELECTED_POPUP, ui.state);

        var effect = manager.Artifacts[0].UniqueEffectsIds[0];
        // The price must be read before the reroll, and it is subtracted once although two touches
        // follow.
        var rest = sim.mythstones.GetAmount() - ArtifactsManager.GetRerollCostOf(manager.Artifacts[0], 0);
        // A double click buys one.
        Touch(popup.uniqueStatWidgets[0].button.gameButton, 0.05f);
        Click(popup.uniqueStatWidgets[0].button.gameButton);
        Assert.NotEqual(effect, manager.Artifacts[0].UniqueEffectsIds[0]);
        Assert.Equal(rest, sim.mythstones.GetAmount(), 1e-6);

        sim.mythstones.SetAmountForLoading(1);
        // A short step lets the screen take notice of the amount set behind its back.
        game.Play(0.1f);
        Click(popup.buttonUpgrade.gameButton);
        Assert.Equal((UiState.CURRENCY_WARNING, 5), (ui.state, manager.Artifacts[0].Level));
        Click("UI_CLOSE");
        Assert.Equal(UiState.ARTIFACT_SELECTED_POPUP, ui.state);
    }

    [Fact]
    public void The_cauldron_glows_when_there_is_more_to_be_found_in_it()
    {
        OpenTab(1e9);
        Craft();
        // Raising the level directly in the manager spares 120 clicks; the interface still has to
        // notice the milestone and open its popup.
        manager.TryToUpgrade(manager.Artifacts[0], 120, sim);
        WaitFor(UiState.NEW_TAL_MILESTONE_REACHED_POPUP);
        var glow = Find<Workshop>().Single().buttonClaudronGlow;
        // The glow is brief, so the button is only touched for 0.05 s and the glow is read 0.1 s
        // later. A second after that it must be gone.
        Touch(Find<GameButton>().Last(static button => button.label == LM.Get("UI_OKAY")), 0.05f);
        game.Play(0.1f);
        Assert.Equal((UiState.ARTIFACTS, true), (ui.state, glow.alpha > 0.3f));
        game.Play(1);
        Assert.Equal(0, glow.alpha);
    }

    [Fact]
    public void Gems_buy_a_place_only_at_the_second_touch()
    {
        OpenTab(0);
        sim.credits.SetAmountForLoading(25);
        game.Play(0.1f);
        // A double click is one touch.
        Touch(shelf.buttonUnlockSlot.gameButton, 0.05f);
        Click(shelf.buttonUnlockSlot.gameButton);
        // The quick pair has only armed the button: 25 gems and 4 places as before. The separate
        // click that follows pays 20 and brings the fifth place.
        Assert.Equal((25, 4), (sim.credits.GetAmount(), manager.AvailableSlotsCount));
        Click(shelf.buttonUnlockSlot.gameButton);
        Assert.Equal((5, 5), (sim.credits.GetAmount(), manager.AvailableSlotsCount));
    }

    [Fact]
    public void A_mythical_artifact_has_a_shelf_of_its_own()
    {
        OpenTab(3e5);
        new UnlockRewardMythicalArtifactSlot(1).Give(sim, sim.activeWorld);
        // The slot was given past the interface, which has to be told to draw itself anew.
        ui.MarkStateChanged();
        game.Play(0.1f);
        Click(shelf.buttonTabMythical.gameButton);
        Craft();
        Click(shelf.buttonArtifacts[0].gameButton);
        // Mythical artifacts are upgraded in the panel on the shelf, not in the popup that the
        // other tests use.
        Click(shelf.panelSelectedArtifact.buttonUpgrade.gameButton);
        Assert.Equal(1, Assert.Single(manager.MythicalArtifacts).GetLegendaryPlusRank());
        Assert.Empty(manager.Artifacts);
    }

    /// <summary>
    /// A level costs 10 and at most 7 can be had. With 0 mythstones step One still names 1 level
    /// for 10. Five with 30 shrinks to the 3 that are affordable. Ten per cent of 50 is a bid of 5,
    /// too little for a level, so the bid itself is returned as cost. A quarter of 100 is 25, which
    /// buys 2 for 20. Max could pay for 100 levels but stops at 7.
    /// </summary>
    [Theory]
    [InlineData(UpgradeSift.One, 0, 1, 10)]
    [InlineData(UpgradeSift.Five, 1000, 5, 50)]
    [InlineData(UpgradeSift.Five, 30, 3, 30)]
    [InlineData(UpgradeSift.TenPerCent, 50, 0, 5)]
    [InlineData(UpgradeSift.TwentyFivePerCent, 100, 2, 20)]
    [InlineData(UpgradeSift.Max, 1000, 7, 70)]
    public void One_touch_buys_as_many_levels_as_the_step_says(UpgradeSift step, double mythstones, int jump, double cost) =>
        Assert.Equal((jump, cost), UpgradeStep.GetJump(step, mythstones, 7, static bid => (int)(bid / 10), static levels => levels * 10));

    [Fact]
    public void Every_mythical_artifact_has_its_picture() => Assert.All(MythicalArtifact.all, static kind =>
    {
        // The name must have exactly two parts around one slash, as Icons is asked with both; a
        // failure reports the key of the artifact.
        var parts = ArtifactLook.GetEffectTypeSprite(kind).Split('/');
        Assert.True(parts.Length == 2 && Icons.Has(parts[0], parts[1]), kind.key);
    });
}
