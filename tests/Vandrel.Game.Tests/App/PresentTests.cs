/*
 * Follows presents from the service and the mailbox to the player's money, with failures and
 * restarts at awkward moments. Send leaves a present with the backend and restarts the game, which
 * finds it and opens its panel; Accept then presses the button. Credits are compared with the
 * exact sum, so a present lost or paid twice shows at once. The backend keeps its data in the
 * account file, which outlives a session, just as a service would.
 */
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

/// <summary>Presents of the service and its news: each opens by itself, and is paid once, whatever happens in between.</summary>
public sealed class PresentTests : IDisposable
{
    const int GEMS = 50;

    readonly PlayedGame game = new();

    public void Dispose() => game.Dispose();

    UiManager ui => game.main.uiManager;

    /// <summary>
    /// The game must run once before there is a backend to hold the present. Only the session after
    /// that asks for it and shows it.
    /// </summary>
    void Send(string reward)
    {
        game.Start();
        game.backend.UpdateUserData(PlayfabManager.REWARD_DATA_ID, reward, static _ => { });
        game.Quit().Away(TimeSpan.FromSeconds(1)).Play(3);
    }

    /// <summary>
    /// Calls the button's handler directly, without a pointer. Single also demands that exactly one
    /// such panel is there.
    /// </summary>
    void Accept() => ui.canvas.Descendants().OfType<PanelServerReward>().Single().gameButton.onClick!();

    public enum Trouble { NONE, SERVICE_FAILS, GAME_ENDS, GAME_ENDS_BEFORE_ANSWER }

    [Theory]
    [InlineData(Trouble.NONE)]
    [InlineData(Trouble.SERVICE_FAILS)]
    [InlineData(Trouble.GAME_ENDS)]
    [InlineData(Trouble.GAME_ENDS_BEFORE_ANSWER)]
    public void A_present_is_paid_once(Trouble trouble)
    {
        // A negative amount and a skin id that is made up come along, and must neither stop the
        // payment nor change the credits.
        Send($$"""{"title":"Hello","amountCredits":{{GEMS}},"amountScraps":-5,"skinIds":[123456]}""");
        Assert.Equal(UiState.SERVER_REWARD, ui.state);
        game.backend.isFailing = trouble == Trouble.SERVICE_FAILS;
        Accept();
        // Pressing twice stands for an impatient player and must not pay twice.
        Accept();
        // Away without Quit ends the session without OnQuit, here before any frame could bring the
        // service's answer.
        if (trouble == Trouble.GAME_ENDS_BEFORE_ANSWER) game.Away(TimeSpan.FromSeconds(1));
        game.Play(3);
        if (trouble == Trouble.SERVICE_FAILS)
        {
            // After the failure nothing is paid, the present is still open, and it no longer
            // counts as being accepted, so it can be accepted again.
            Assert.Equal((0, UiState.SERVER_REWARD, false), (game.sim.credits.amount, ui.state, ui.acceptingServerReward));
            game.backend.isFailing = false;
        }
        // What wasn't kept in time comes again.
        for (var i = 0; i < 3; i++)
        {
            if (ui.state == UiState.SERVER_REWARD) Accept();
            if (trouble == Trouble.GAME_ENDS && i == 0) game.Away(TimeSpan.FromSeconds(1));
            game.Play(3);
        }
        // The last restart shows that the payment was saved and that the present doesn't come
        // back.
        game.Play(8).Quit().Away(TimeSpan.FromSeconds(1)).Play(5);
        Assert.Equal((GEMS, UiState.NONE), (game.sim.credits.amount, ui.state));
    }

    [Fact]
    public void A_present_is_not_lost_behind_the_next_one()
    {
        Send($$"""{"title":"First","amountCredits":{{GEMS}}}""");
        // The service lets go of it, and the game ends before it hears that.
        Accept();
        game.backend.UpdateUserData(PlayfabManager.REWARD_DATA_ID, """{"title":"Second","amountCredits":7}""", static _ => { });
        game.main.platform.account.FlushAndWait();
        game.Away(TimeSpan.FromSeconds(1)).Play(3);
        for (var i = 0; i < 3; i++)
        {
            if (ui.state == UiState.SERVER_REWARD) Accept();
            game.Play(8);
        }
        // Both must arrive: 50 from the first and 7 from the second.
        Assert.Equal((GEMS + 7, UiState.NONE), (game.sim.credits.amount, ui.state));
    }

    /// <summary>The second present comes when the counters of the first are about to leave.</summary>
    [Theory]
    [InlineData(UiState.NONE, 1.6f)]
    [InlineData(UiState.HUB, 3.4f)]
    public void Each_kind_of_money_lands_in_its_own_counter(UiState place, float pause)
    {
        game.Start();
        ui.state = place;
        Give(new() { amountCredits = 3, amountMythstones = 3, amountScraps = 3, amountToken = 3, amountAeons = 3, amountCandies = 3 });
        game.Play(pause, 1 / 60f);
        Give(new() { amountScraps = 3, amountAeons = 3 });

        // Accepts a present and follows its drops frame by frame, noting how far each kind is from
        // its counter. Later frames overwrite earlier ones, so what remains is the distance at the
        // last sight of it, which must be almost 0.
        void Give(RewardData present)
        {
            game.sim.rewardsToGive.Add(present);
            ui.state = UiState.SERVER_REWARD;
            Accept();
            game.Play(1 / 60f, 1 / 60f);
            var counters = place == UiState.HUB ? ui.Get<SideCurrencies>().panelCurrencyOnTop : ui.Get<SideCurrencies>().panelCurrencySides;
            Dictionary<CurrencyType, float> misses = [];
            // Gold is left out, since it can drop from the fight as well. The loop ends when no
            // other money is in flight.
            while (game.sim.activeWorld.drops.OfType<DropCurrency>().Where(static drop => drop.currencyType != CurrencyType.GOLD).ToList() is [_, ..] drops)
            {
                foreach (var drop in drops)
                {
                    var counter = Array.Find(counters, counter => !counter.isFree && counter.currencyType == drop.currencyType);
                    // NaN stands for a missing counter and fails the range check below, so a drop
                    // without a counter isn't overlooked.
                    misses[drop.currencyType] = counter == null ? float.NaN : (drop.invPos - SideCurrencies.ToBattle(counter.imageCurrency.centre)).Length();
                }
                game.Play(1 / 60f, 1 / 60f);
            }
            // A kind that never flew would be missing here, and the check of the distances alone
            // wouldn't notice.
            Assert.Equal(present.GetCurrencies().Count(), misses.Count);
            Assert.All(misses, static miss => Assert.InRange(miss.Value, 0, 0.01f));
        }
    }

    [Fact]
    public void A_present_on_its_way_isnt_disturbed_by_a_question()
    {
        Send($$"""{"title":"Hello","amountCredits":{{GEMS}}}""");
        game.backend.delay = 2;
        Accept();
        // Something else asks what the service has, and hears of it first.
        game.backend.delay = 0;
        // The question is answered at once, while the acceptance takes two seconds, so it still
        // sees the present. It must not be paid as a new one: 50, not 100.
        game.main.playfab.checkForPlayfabData = true;
        game.Play(12);
        Assert.Equal((GEMS, UiState.NONE), (game.sim.credits.amount, ui.state));
    }

    [Fact]
    public void A_message_needs_no_title_and_no_end()
    {
        game.Start();
        // That many hours from now lie far beyond the year 9999, where DateTime ends, so adding
        // them plainly would throw. Without a title, the description has to appear.
        game.main.mailbox.OnNews([new(game.now.AddMinutes(-1), new() { durationInHours = int.MaxValue, reward = new() { desc = "Hello" } })]);
        game.Play(3);
        Assert.Equal(UiState.SERVER_REWARD, ui.state);
        Assert.Contains(ui.canvas.Descendants().OfType<PanelServerReward>().Single().Descendants().OfType<Label>(), static label => label.text == "Hello");
    }

    /// <summary>
    /// Minutes are counted from now and negative ones are past. The news is good for two hours, so
    /// -200 is over.
    /// </summary>
    static NewsData News(PlayedGame game, int minutes, int minStage, string title, int gems = 0) =>
        new(game.now.AddMinutes(minutes), new() { durationInHours = 2, minStage = minStage, reward = new() { title = title, amountCredits = gems } });

    [Fact]
    public void News_comes_in_order_to_whom_it_concerns()
    {
        game.Start();
        var mailbox = game.main.mailbox;
        // Only two may open now: one is still to come, one needs stage 500 and one has run out.
        // The older of the two comes first.
        mailbox.OnNews([News(game, 5, 0, "soon"), News(game, -3, 500, "for others"), News(game, -200, 0, "too late"),
            News(game, -2, 0, "now", GEMS), News(game, -1, 0, "next")]);
        List<string?> read = [];
        for (var i = 0; i < 4; i++)
        {
            game.Play(3);
            if (ui.state != UiState.SERVER_REWARD) continue;
            // Read before accepting, because then the next news takes its place.
            read.Add(mailbox.PeekNextNews(game.sim)!.body.reward!.title);
            Accept();
        }
        Assert.Equal(["now", "next"], read);
        // Six minutes carry the clock past the start of "soon", which was five minutes ahead.
        game.Sleep(TimeSpan.FromMinutes(6)).Play(3);
        Assert.Equal("soon", mailbox.PeekNextNews(game.sim)?.body.reward!.title);
        Assert.Equal(GEMS, game.sim.credits.amount);
    }
}
