/*
 * Plays the guide's lessons about cursed gates and charms on a running game. Both tests enter the
 * camp through StartInCamp, put the tutorial steps where they need them, then click as a player
 * would and check ui.state and sim.tutorial after the clicks. The first test has the gate chosen
 * beforehand, the second follows whatever the current lesson points at.
 */
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

/// <summary>The guide holds nobody captive in front of the gates, and what he points at is there.</summary>
public sealed class RiftLessonTests : PlayerTests
{
    void StartInCamp()
    {
        Start();
        sim.UnlockGameMode(GameMode.RIFT);
        ui.state = UiState.HUB;
        WaitFor(UiState.HUB);
    }

    [Fact]
    public void Whoever_has_chosen_a_cursed_gate_already_is_told_nothing_new()
    {
        StartInCamp();
        foreach (var beaten in sim.worldRift.allChallenges.Take(21).Cast<ChallengeRift>()) beaten.unlock!.isCollected = true;
        sim.worldRift.CacheLatestBeatenRiftChallengeIndex();
        sim.rifts.riftDiscoveryIndex = 4;
        sim.rifts.AddCursedRift(3, 3);
        sim.rifts.PickRandomCurses();
        // The active gate is a cursed one already, so opening the select popup is enough to bring
        // the step to FIN, without a gate being picked.
        sim.worldRift.activeChallenge = sim.worldRift.cursedChallenges[0];
        sim.tutorial.cursedGates = TutorialManager.CursedGates.BEFORE_BEGIN;

        Click(ui.Get<HubScreen>().panelHub.buttonsGameMode[2].gameButton);
        WaitFor(UiState.HUB_MODE_SETUP);
        Assert.Equal(TutorialManager.CursedGates.OPEN_SELECT_GATE_PANEL, sim.tutorial.cursedGates);
        Click(ui.Get<ModeSetupScreen>().panelRiftSetup.buttonSelectRift);
        Assert.Equal((UiState.RIFT_SELECT_POPUP, TutorialManager.CursedGates.FIN), (ui.state, sim.tutorial.cursedGates));
        Click(ui.Get<RiftSelectScreen>().panel.buttonClose);
        Assert.Equal(UiState.HUB_MODE_SETUP, ui.state);
    }

    [Fact]
    public void The_first_pack_lies_where_the_guide_points()
    {
        StartInCamp();
        sim.charms.numSmallCharmPacks = 1;
        sim.tutorial.firstCharmPack = TutorialManager.FirstCharmPack.BEFORE_BEGIN;
        sim.tutorial.charmLevelUp = TutorialManager.CharmLevelUp.BEFORE_BEGIN;
        game.Play(1);
        Follow(UiState.HUB_SHOP);
        Follow(UiState.SHOP_CHARM_PACK_SELECT);
        Click("UI_OPEN");
        // Bounded at 20 clicks, so an opening that never ends fails in the next Follow instead of
        // hanging the test.
        for (var i = 0; i < 20 && ui.state == UiState.SHOP_CHARM_PACK_OPENING; i++) Click(Panel<PanelCharmPackOpening>().skipButton);
        Follow(UiState.HUB);
        Follow(UiState.HUB_CHARMS);
        Follow(UiState.CHARM_INFO_POPUP);
        Assert.True(sim.charms.GetAllCharms().Exists(static charm => charm.CanLevelUp()));

        // Whoever has done it needs no more telling.
        sim.scraps.Increment(1000);
        game.Play(1);
        Click(Panel<CharmInfoPopup>().upgradeButton.gameButton);
        Assert.Equal(TutorialManager.CharmLevelUp.FIN, sim.tutorial.charmLevelUp);

        // Resolves the current lesson's target, checks it and clicks it; no lesson or no target
        // fails the check. The target's far edge must stay within 960 of the middle, and its
        // centre over 250 from the lesson's own y. A centre at 900 with height 100 ends at 950 and
        // passes, with height 130 it ends at 965 and fails.
        void Follow(UiState next)
        {
            var lesson = Lesson.Find(ui);
            var target = lesson?.target?.Invoke(ui);
            Assert.True(target is { activeInHierarchy: true } && MathF.Abs(target.centre.Y) + target.height / 2 < 960
                && MathF.Abs(target.centre.Y - lesson!.y) > 250, $"{ui.state}: {target?.centre}");
            Click(target!);
            Assert.Equal(next, ui.state);
        }
    }
}
