/*
 * Checks the gifts a player gets for watching: in the theatre the game plays itself, and in videos
 * that come through an IAdBridge. The first tests use a Player, who presses named buttons and
 * waits for pages. The later ones use a PlayedGame whose bridge is replaced by Screen, so that the
 * test decides when and how a video ends. In each case a command or an offer starts the video, the
 * result comes back to the simulation, and the gift is paid when it is collected. Counting the
 * gems before and after shows whether it was paid once, twice or not at all.
 */
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

public sealed class TheatreTests
{
    /// <summary>
    /// Five gems, the number that the tests below expect to be added.
    /// </summary>
    static readonly UiCommand watchForGems = new UiCommandFreeCurrency(CurrencyType.GEM, 5);

    [Fact]
    public void The_gift_comes_with_the_last_candle()
    {
        using var player = new Player(3);
        player.sim.tutorial.Done();
        player.Wait(1);
        player.ui.commands.Add(watchForGems);
        player.WaitFor(UiState.INTERMISSION);
        var (gems, stageTime) = (player.sim.credits.amount, player.adventure.timeSinceStartup);
        player.Wait(1);
        player.Press("buttonLeave");
        player.WaitFor(UiState.NONE);
        player.Wait(2);
        Assert.Equal((gems, UiState.NONE, null), (player.sim.credits.amount, player.ui.state, player.sim.video));
        // The fight stands still during the theatre. About two seconds have passed since the
        // return, which the tolerance of three allows for.
        Assert.Equal(stageTime, player.adventure.timeSinceStartup, 3f);

        // One of three is gone.
        player.ui.commands.Add(watchForGems);
        player.WaitFor(UiState.AD_POPUP);
        player.Press("buttonCollect");
        player.WaitUntil("the gems are there", () => player.sim.credits.amount == gems + 5);
        // Of the two visits only the one that was paid counts towards the limit; leaving early
        // uses up nothing.
        Assert.Equal(1, player.sim.GetNumCappedVideo(CurrencyType.GEM));
    }

    [Fact]
    public void The_dragon_shares_with_company()
    {
        using var player = new Player(3);
        player.sim.tutorial.Done();
        player.Wait(1);
        var world = player.adventure;
        // It comes every few minutes, and often just gives what it has.
        for (var i = 0; i < 20 && player.ui.state != UiState.AD_POPUP; i++)
        {
            player.PlayUntil("a dragon flies by", () => world.adDragonState == World.AdDragonState.IDLE && MathF.Abs(world.adDragonPos.X) < 0.5f, 900);
            // Nobody has to wait for luck.
            player.sim.random.Reseed(3 + i);
            player.Tap(world.adDragonPos);
            player.PlayUntil("it is gone or asks", () => world.adDragonState == World.AdDragonState.NONEXISTANCE || player.ui.state == UiState.AD_POPUP, 20);
        }
        player.WaitFor(UiState.AD_POPUP);
        player.Press("buttonWatch");
        player.WaitFor(UiState.INTERMISSION);
        // A gift of the journey may come first.
        player.PlayUntil("the dragon shares", () => player.ui.state == UiState.AD_POPUP, 30);
        Assert.Equal(World.AdDragonState.WAIT_UI, world.adDragonState);
        // Read before the gift is collected, while the dragon still waits for the answer.
        var (type, amount) = (world.adRewardCurrencyType, world.adRewardAmount);
        var before = GetAmount();
        player.Press("buttonCollect");
        player.Wait(15);
        // No upper limit, because the fight goes on and may earn more of the same currency
        // meanwhile.
        Assert.InRange(GetAmount(), before + amount, double.MaxValue);
        return;

        // Gold belongs to the world and every other currency to the simulation, so they are read
        // from different places.
        double GetAmount() => type == CurrencyType.GOLD ? world.gold.GetAmount() : player.sim.GetCurrency(type).GetAmount();
    }

    [Fact]
    public void An_offer_that_costs_a_look_at_the_theatre_is_paid_once()
    {
        using var player = new Player(3);
        player.sim.tutorial.Done();
        player.Wait(1);
        // The first one of all.
        var offer = player.sim.offers.flashOfferBundle!.adventureOffers[0];
        Assert.Equal(FlashOffer.CostType.AD, offer.costType);
        var gems = player.sim.credits.amount;
        player.ui.Get<FlashOfferScreen>().ShowBuyFlashOfferPopup(offer);
        player.Press("buttonBuy");
        player.WaitFor(UiState.INTERMISSION);
        // The purchase resumes by itself: after the theatre the offer's page returns without
        // another press.
        player.WaitFor(UiState.BUY_FLASH_OFFER);
        player.Wait(4);
        Assert.Equal((2, gems + player.sim.offers.GetFlashOfferCount(offer), null), (offer.purchasesLeft, player.sim.credits.amount, player.sim.video));
    }

    /// <summary>Somebody else's videos: they may fail, be late, or never say anything.</summary>
    sealed class Screen : IAdBridge
    {
        /// <summary>
        /// Null until a video is shown. The test may call it several times, late or not at all, as
        /// somebody else's code might.
        /// </summary>
        public Action<AdResult>? onEnd;
        public bool isAdReady { get; set; } = true;
        public void ShowAd(Video video, Action<AdResult> onEnd) => this.onEnd = onEnd;
    }

    [Theory]
    [InlineData(1, AdResult.WATCHED)]
    [InlineData(0, AdResult.LEFT)]
    [InlineData(0, AdResult.FAILED)]
    [InlineData(1, AdResult.WATCHED, AdResult.FAILED)]
    [InlineData(0, AdResult.FAILED, AdResult.WATCHED)]
    [InlineData(0)]
    public void Whatever_becomes_of_a_video_it_ends_and_is_paid_at_most_once(int paid, params AdResult[] answers)
    {
        using var game = new PlayedGame().Start();
        Screen screen = new();
        game.main.videos.adBridge = screen;
        game.main.uiManager.commands.Add(watchForGems);
        var gems = game.sim.credits.amount;
        game.Play(1);
        Assert.True(game.main.videos.isWatchingAd);
        Assert.Equal((false, true), (game.sim.host.isVideoAvailable, game.main.uiManager.isBlocked));
        // The first answer decides. WATCHED and then FAILED is still paid, FAILED and then WATCHED
        // is not.
        foreach (var answer in answers) screen.onEnd!(answer);
        // Without any answer the manager gives up after PATIENCE, so one second more must be
        // enough to unblock the game.
        game.Play(answers.Length == 0 ? RewardedAdManager.PATIENCE + 1 : 1);
        Assert.Equal((false, false, paid > 0), (game.main.videos.isWatchingAd, game.main.uiManager.isBlocked, game.sim.video != null));
        // The player is told when the video failed or stayed silent. Who left by himself, or
        // watched to the end, needs no message.
        Assert.Equal(answers is [] or [AdResult.FAILED, ..], game.main.uiManager.IsOpen(UiState.GENERAL_POPUP));
        // Collects twice on purpose. The second command must find nothing left, so the sum is 5 or
        // 0, never 10.
        for (var i = 0; i < 2; i++) game.main.uiManager.commands.Add(new UiCommandFreeCurrencyCollect(null));
        game.Play(10);
        Assert.Equal(gems + 5 * paid, game.sim.credits.amount);
    }

    /// <summary>Who quits leaves early. A crash, and a gift that nobody has unpacked yet, are another matter.</summary>
    [Theory]
    [InlineData(false, true, 0)]
    [InlineData(false, false, 5)]
    [InlineData(true, true, 5)]
    public void A_gift_outlives_the_program(bool isWatched, bool quits, int paid)
    {
        using var game = new PlayedGame().Start();
        Screen screen = new();
        game.main.videos.adBridge = screen;
        game.main.uiManager.commands.Add(watchForGems);
        game.Play(1);
        var gems = game.sim.credits.amount;
        if (isWatched) screen.onEnd!(AdResult.WATCHED);
        game.Play(1);
        if (quits) game.Quit();
        else game.main.platform.preferences.FlushAndWait();
        // Two further starts: the first may unpack the gift, and the second shows that it isn't
        // given again.
        for (var i = 0; i < 2; i++)
        {
            game.Away(TimeSpan.FromSeconds(20));
            // Closing the popup with the back key must not lose the gift.
            if (game.main.uiManager.state == UiState.AD_POPUP) game.main.uiManager.HandleInput(Escape());
            game.Play(10).Quit();
        }
        Assert.Equal(gems + paid, game.sim.credits.amount);
    }

    /// <summary>Who comes back after a night is told first what the team did, and then gets what he had watched for.</summary>
    [Fact]
    public void An_old_gift_waits_until_the_player_was_welcomed()
    {
        using var game = new PlayedGame().Start();
        game.Fight(120);
        Screen screen = new();
        game.main.videos.adBridge = screen;
        game.main.uiManager.commands.Add(watchForGems);
        game.Play(1);
        screen.onEnd!(AdResult.WATCHED);
        game.Quit().Away(TimeSpan.FromHours(9)).Play(10);
        var ui = game.main.uiManager;
        // The gift must not even lie open beneath the welcome, which is why IsOpen is asked and
        // not just the state.
        Assert.Equal((UiState.OFFLINE_EARNINGS, false), (ui.state, ui.IsOpen(UiState.AD_POPUP)));
        game.main.uiManager.commands.Add(new UiCommandCollectOfflineEarnings());
        ui.Pop();
        game.Play(5);
        Assert.Equal((UiState.AD_POPUP, false), (ui.state, ui.IsOpen(UiState.OFFLINE_EARNINGS)));
    }

    static InputFrame Escape()
    {
        InputFrame input = new();
        input.Press(Key.Back);
        return input;
    }
}
