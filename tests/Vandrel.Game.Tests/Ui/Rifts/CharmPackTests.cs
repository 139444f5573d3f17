/*
 * Opens charm packs with made-up cards and visits the charm page, checking counters, sounds and
 * the marks for what is new. The pack tests hand their cards to CharmPackOpeningScreen before
 * pushing its state, then work on the panel it shows. No real pack is bought, so the amounts are
 * known in advance.
 */
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

public sealed class CharmPackTests : PlayerTests
{
    static readonly EnchantmentView charm = new("charm_fiery_fire", CharmType.Attack, 0, false, "Fire", "", "It burns.") { isNew = true };

    [Fact]
    public void A_charm_that_a_pack_holds_twice_is_new_only_once()
    {
        Start();
        PackCard.View card = new(charm, [5, 5, 5], 0, 10);
        // The same view lies in both places, so the screen has to tell the two apart by the order
        // in which they are opened.
        ui.Get<CharmPackOpeningScreen>().cards = [card, card];
        ui.Push(UiState.SHOP_CHARM_PACK_OPENING);
        game.Play(3);
        var panel = Panel<PanelCharmPackOpening>();
        // The player may begin with either of them.
        Click(panel.cards[1].button);
        Click(panel.cards[0].button);
        // The second card was opened first, so it is new and starts from 0. The first follows with
        // 5 + 5 + 5 = 15 already there and is no longer new.
        Assert.Equal([(false, 15), (true, 0)], panel.cards.Select(static shown => (shown.view.charm.isNew, shown.view.before)));
    }

    [Fact]
    public void A_small_pack_rattles_until_three_knocks_have_emptied_it_and_then_shows_its_charm_by_itself()
    {
        Start();
        List<string> clips = [];
        var panel = Panel<PanelCharmPackOpening>();
        // Takes the place of the sound output, so the rattles can be counted.
        panel.Play = clips.Add;
        ui.Get<CharmPackOpeningScreen>().cards = [new(charm, [4, 6, 8], 0, 10)];
        ui.Push(UiState.SHOP_CHARM_PACK_OPENING);
        game.Play(10);
        Assert.Equal(3, clips.Count(static clip => clip == "uiCharmPackShake"));
        // The counter adds up the parts 4, 6 and 8: 4, then 10, then 18. Even after the third
        // knock the pack isn't done at once.
        foreach (var counter in (string[])["x4", "x10", "x18"])
        {
            Click(panel.skipButton);
            Assert.Contains(Find<Label>(), label => label.text == counter);
            Assert.False(panel.isDone);
            game.Play(0.5f);
        }
        // No click here: the charm must appear by itself within this time.
        game.Play(2);
        Assert.True(panel.isDone);
        Click(panel.skipButton);
        Assert.Equal(UiState.NONE, ui.state);
    }

    [Fact]
    public void One_visit_is_enough_to_have_seen_all_new_charms()
    {
        Start();
        sim.UnlockGameMode(GameMode.RIFT);
        sim.tutorial.charmHub = TutorialManager.CharmHub.FIN;
        foreach (var id in (int[])[CharmIds.Quackatoa, CharmIds.SweetMoves]) sim.charms.AddCharmCard(id, 5);
        ui.state = UiState.HUB;
        WaitFor(UiState.HUB);
        var badge = Panel<PanelHub>().buttonCharms.notificationBadge;
        Assert.True(badge.numNotifications >= 2);
        Click(Panel<PanelHub>().buttonCharms);
        Click(Panel<PanelHubCharms>().buttonBack);
        // Going in and straight back is enough; no charm has to be touched for the badge to fall
        // to 0.
        Assert.Equal((UiState.HUB, 0), (ui.state, badge.numNotifications));
    }
}
