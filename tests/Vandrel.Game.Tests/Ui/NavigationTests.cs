/*
 * Drives the running game by keys, touches and direct changes of state, and then checks which
 * UiState the player ends in. A test starts with Start, which leaves the battle in view, and then
 * sets up the tutorial, gold or page it needs. Nothing moves on unless time is played, so an
 * action is followed by Play before the result is read. The curtain test stands apart: it runs a
 * Player of its own instead of the inherited game.
 */
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

/// <summary>Ways between screens that don't go through a button.</summary>
public sealed class NavigationTests : PlayerTests
{
    /// <summary>
    /// The key is held in one frame of 0.05 s, and the second played afterwards lets the screen
    /// change end before the caller looks.
    /// </summary>
    void Press(Key key)
    {
        var input = new InputFrame();
        input.pressed.Add(key);
        game.main.Update(0.05f, input);
        game.Play(1);
    }

    [Fact]
    public void The_keyboard_knows_no_tab_before_the_player_does()
    {
        Start();
        sim.tutorial.Reset();
        game.Play(1);
        foreach (var key in new[] { Key.Q, Key.W, Key.E, Key.R, Key.T })
        {
            // After Reset none of the five keys may open anything or leave the screen blocked. The
            // same E opens the heroes once Done has been called, so the tutorial makes the
            // difference.
            Press(key);
            Assert.Equal(UiState.NONE, ui.state);
            Assert.False(ui.isBlocked);
        }
        sim.tutorial.Done();
        game.Play(1);
        Press(Key.E);
        Assert.Equal(UiState.HEROES, ui.state);
        // W opens no other tab while the heroes are open. E, which opened them, closes them again.
        Press(Key.W);
        Assert.Equal(UiState.HEROES, ui.state);
        Press(Key.E);
        Assert.Equal(UiState.NONE, ui.state);
    }

    /// <summary>
    /// Sets the property by its name through reflection. The name must be that of a public property
    /// and the step must fit its type, or the call throws.
    /// </summary>
    void SetLesson(string track, object step) => typeof(TutorialManager).GetProperty(track)!.SetValue(sim.tutorial, step);

    /// <summary>However the player got there.</summary>
    [Fact]
    public void Whenever_the_ring_rests_the_guide_says_why()
    {
        Start();
        var tutorial = sim.tutorial;
        SetLesson(nameof(tutorial.skillScreenTimer), 10f);
        // The steps pile up: a track keeps its last value while the following tracks are tried, so
        // a track isn't tested against a fresh tutorial.
        foreach (var track in typeof(TutorialManager).GetProperties().Where(static track => track.PropertyType.IsEnum && track.Name != nameof(tutorial.first)))
            foreach (var step in Enum.GetValues(track.PropertyType))
            {
                SetLesson(track.Name, step);
                // Steps where the totem can fire or the tutorial is paused need no words. The
                // message names track and step, because a loop over so many cases would otherwise
                // not tell which one failed.
                if (!tutorial.CanTotemFire() && !tutorial.IsPaused()) Assert.True(Lesson.Find(ui) is { text: not "" }, $"{track.Name} {step}");
            }
    }

    [Fact]
    public void A_key_reaches_no_tab_that_the_guide_has_covered()
    {
        Start();
        SetLesson(nameof(sim.tutorial.prestige), TutorialManager.Prestige.UNLOCKED);
        game.Play(1);
        Press(Key.E);
        Assert.Equal(UiState.NONE, ui.state);
        // W is pressed twice and only the end is checked: the mode tab is open and the lesson has
        // moved from UNLOCKED to IN_TAB.
        Press(Key.W);
        Press(Key.W);
        Assert.Equal((UiState.MODE, TutorialManager.Prestige.IN_TAB), (ui.state, sim.tutorial.prestige));
    }

    [Fact]
    public void A_new_country_darkens_no_page()
    {
        Start();
        ui.state = UiState.HUB;
        sim.worldStandard.OnEnvironmentIsToChange();
        // 0.3 s is short enough to catch the fade while it runs. The second played below must then
        // be enough to finish the change.
        game.Play(0.3f);
        Assert.True(ui.panelTransitionFade.isRunning);
        Assert.True(ui.panelTransitionFade.layer < ui.menu.panels[0].layer);
        game.Play(1);
        Assert.False(sim.worldStandard.isTransitioning);
    }

    [Fact]
    public void The_way_out_of_the_camp_asks_first_and_not_those_who_just_came()
    {
        Start();
        ui.state = UiState.HUB;
        // The camp was entered in this very frame, so Back does nothing. About three seconds later
        // the same key brings up the question.
        Press(Key.Back);
        Assert.Equal(UiState.HUB, ui.state);
        game.Play(2);
        Press(Key.Back);
        Assert.Equal(UiState.GENERAL_POPUP, ui.state);
        Press(Key.Back);
        Assert.Equal(UiState.HUB, ui.state);
        Assert.False(game.main.hasQuit);
        // Back closed the question a moment ago without quitting. Now it asks anew, and only the
        // click on yes ends the game.
        Press(Key.Back);
        Click(LKeys.QUIT_YES);
        Assert.True(game.main.hasQuit);
    }

    /// <summary>The art of a battle isn't loaded while nobody looks.</summary>
    [Fact]
    public void Whoever_hides_the_window_behind_the_curtain_still_comes_to_the_fight()
    {
        using var player = new Player(8);
        player.sim.tutorial.Done();
        player.WaitFor(UiState.NONE);
        player.Press("tabBarButtons[0]");
        player.WaitFor(UiState.HUB);
        player.Press("buttonsGameMode[0].gameButton");
        // The window is hidden before the curtain has closed, so the curtain comes down and hangs
        // for 0.3 s in the background. The fight must still appear after the return and not wait
        // forever for its art.
        player.main.OnBackground(true);
        player.WaitUntil("the curtain hangs", () => player.ui.curtain == 1);
        player.Wait(0.3f);
        player.main.OnBackground(false);
        player.WaitFor(UiState.NONE);
    }

    [Fact]
    public void A_double_click_turns_one_page()
    {
        Start();
        var shop = ui.Get<TabBar>().tabBarButtons[4].gameButton;
        // The same button opens the shop and closes it. If both clicks counted, the first round
        // would open and close it again and end in NONE instead of SHOP.
        foreach (var next in new[] { UiState.SHOP, UiState.NONE })
        {
            for (var half = 0; half < 2; half++) Touch(shop, 0.05f);
            game.Play(1);
            Assert.Equal(next, ui.state);
        }
    }

    [Fact]
    public void Tabs_tell_what_waits_behind_them()
    {
        Start();
        int Count(UiState tab) => ui.Get<TabBar>().tabBarButtons.Single(button => button.uiState == tab).notificationBadge.numNotifications;
        var (artifacts, shop) = (Count(UiState.ARTIFACTS), Count(UiState.SHOP));
        // Exactly the price of one craft: the badge goes from 0 to 1, and back to 0 once the craft
        // has spent it. The shop's badge must not move with it.
        sim.mythstones.SetAmountForLoading(sim.artifactsManager.GetCraftCost());
        game.Play(0.2f);
        Assert.Equal((0, 1), (artifacts, Count(UiState.ARTIFACTS)));
        Assert.Equal(shop, Count(UiState.SHOP));
        ClickTab(UiState.ARTIFACTS);
        Click(ui.Get<ArtifactsScreen>().panelArtifactScroller.craftButton.gameButton);
        Assert.Equal(0, Count(UiState.ARTIFACTS));
    }

    [Fact]
    public void A_page_that_is_laid_out_anew_takes_no_button_from_the_finger()
    {
        Start();
        sim.tutorial.Done();
        sim.activeWorld.gold.Increment(1e9);
        ui.state = UiState.HEROES_NEW;
        game.Play(1);
        var panel = Panel<PanelNewHero>();
        Click(panel.newHeroButtons[0].gameButton);
        var count = sim.activeWorld.heroes.Count;
        // The page is laid out anew between finger down and finger up. The release must still
        // reach the button that was pressed, or the hero isn't bought and the count stays the
        // same.
        Touch(panel.buttonNewHeroBuy.gameButton, 0.05f, () =>
        {
            ui.MarkStateChanged();
            game.Play(0.1f);
        });
        game.Play(1);
        Assert.Equal(count + 1, sim.activeWorld.heroes.Count);
    }
}
