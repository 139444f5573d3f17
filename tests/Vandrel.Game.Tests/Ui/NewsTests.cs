/*
 * Makes the game want to open popups by itself and watches when and in what order they come. Raise
 * prepares all the causes at once, and the tests then either close what opens or start a timed
 * challenge in which none of it may appear. Two further tests follow a single link out of the
 * game: the one to the store when the version is too old, and the one to a social page with its
 * reward. Links are set by hand with example addresses, and the platform only records what would
 * be opened.
 */
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

/// <summary>What opens by itself: one after the other, in its order, and never while a clock runs.</summary>
public sealed class NewsTests : PlayerTests
{
    /// <summary>
    /// The order counts: it is compared as a sequence with what was seen.
    /// </summary>
    static readonly UiState[] all = [UiState.OPTIONAL_UPDATE, UiState.RATE_POPUP, UiState.ALLOW_NOTIFICATIONS, UiState.SERVER_REWARD,
        UiState.SOCIAL_REWARD_POPUP];

    /// <summary>Everything has something to say at once.</summary>
    void Raise()
    {
        Start();
        game.main.platform.preferences.SetString("titleDataString", """{"latestVersion":"99.0"}""");
        game.main.playfab.LoadCachedTitleData();
        game.main.playfab.links = Enum.GetValues<OutsidePlace>().ToDictionary(static place => place, static _ => new Uri("https://example.org/"));
        sim.shouldAskForRate = true;
        sim.chests.lootpacksOpenedCount[nameof(ShopPackLootpackFree)] = 2;
        sim.rewardsToGive.Add(new() { amountCredits = 5 });
        sim.socialRewardsStatus[SocialRewards.Network.Twitter].pendingReward = true;
    }

    /// <summary>
    /// Plays no time afterwards, so the caller decides how long to wait.
    /// </summary>
    void Escape()
    {
        InputFrame input = new();
        input.pressed.Add(Key.Back);
        game.main.Update(0.05f, input);
    }

    [Fact]
    public void Each_comes_once_and_alone()
    {
        Raise();
        List<UiState> seen = [];
        for (var i = 0; i < 60; i++)
        {
            game.Play(0.5f);
            if (ui.state == UiState.NONE) continue;
            // Other popups may come in between and aren't recorded, but they too must be the only
            // one open.
            if (all.Contains(ui.state)) seen.Add(ui.state);
            game.Play(1);
            Assert.Single(Find<Popup>(), static popup => popup.isOpen);
            Escape();
        }
        Assert.Equal(all, seen);
        Assert.Equal(RatingState.AskLater, sim.ratingState);
        // 5 from the server reward and 50 from the social one.
        Assert.Equal(55, sim.credits.amount);
    }

    [Fact]
    public void Who_can_play_no_longer_still_finds_the_way_to_the_new_version()
    {
        Start();
        game.main.playfab.links = new Dictionary<OutsidePlace, Uri> { [OutsidePlace.Store] = new("https://example.org/") };
        game.main.platform.preferences.SetString("titleDataString", """{"minVersionAllowed":"99.0"}""");
        game.main.playfab.LoadCachedTitleData();
        WaitFor(UiState.UPDATE_REQUIRED);
        // Back must not lead out of this page: the next click needs its button, and the state is
        // still UPDATE_REQUIRED at the end.
        Escape();
        Click("UI_OKAY");
        Click(Panel<PanelGeneralPopup>().buttonYes);
        Assert.Equal((UiState.UPDATE_REQUIRED, "example.org"), (ui.state, Assert.Single(((QuietPlatform)game.main.platform).opened).Host));
    }

    [Fact]
    public void Whoever_visits_the_makers_is_thanked_once()
    {
        Start();
        game.main.playfab.links = new Dictionary<OutsidePlace, Uri> { [OutsidePlace.Twitter] = new("https://example.org/") };
        var screen = ui.Get<SocialRewardScreen>();
        for (var visit = 0; visit < 2; visit++)
        {
            screen.Open(SocialRewards.Network.Twitter);
            game.Play(1);
            Click(screen.buttonFollow);
            Click(Panel<PanelGeneralPopup>().buttonYes);
            game.Play(5);
            Assert.Equal(UiState.NONE, ui.state);
            // Losing and regaining focus stands for the trip to the browser. The thanks may come
            // only after the return, which is why NONE is checked just before.
            game.main.OnFocus(false);
            game.main.OnFocus(true);
            game.Play(5);
            Assert.Equal(visit == 0 ? UiState.SOCIAL_REWARD_POPUP : UiState.NONE, ui.state);
            if (visit == 0) Click(screen.buttonCollect);
            game.Play(8);
        }
        // Two visits, one reward: 50 and not 100.
        Assert.Equal(50, sim.credits.amount);
    }

    [Fact]
    public void Nobody_disturbs_a_race_against_the_clock()
    {
        Raise();
        sim.UnlockGameMode(GameMode.CRUSADE);
        ui.commands.Add(new UICommandCompleteModeSetup(GameMode.CRUSADE, null, [sim.allHeroes[0]]));
        game.Play(1);
        Assert.Equal(GameMode.CRUSADE, sim.activeWorld.gameMode);
        // Looks twice a second for at most 20 s (40 times 0.5), and stops early when the challenge
        // is over, since popups may come again then.
        for (var i = 0; i < 40 && sim.activeWorld.activeChallenge.state == Challenge.State.ACTION; i++)
        {
            game.Play(0.5f);
            Assert.DoesNotContain(ui.state, all);
        }
    }
}
