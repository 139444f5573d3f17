/*
 * Checks the anniversary event: its free offers, its gem pack and its end. Time and calendar come
 * from a RestingHost, and a simulation is moved onto another host by writing it to save text and
 * reading it back. The first test walks one game through a single party. The second reloads the
 * game for each day of a list, so what was already taken is known only from the save.
 */
using System.Globalization;

namespace Vandrel.Simulation.Tests;

public sealed class BirthdayTests
{
    [Fact]
    public void Presents_wait_for_their_day_and_the_party_ends()
    {
        DateTime start = new(2026, 5, 1);
        EventConfig party = new(start, start.AddDays(10), new Dictionary<string, EventConfig.InternalEvent>
        {
            ["freeTokens"] = new(start, start.AddDays(10)), ["freeGems"] = new(start.AddDays(5), start.AddDays(10)),
        });
        // The clock starts an hour before the party, so the first Update must not yet create the
        // bundle.
        RestingHost host = new(start.AddHours(-1),
            new TitleData { eventsInfo = new() { events = new Dictionary<string, EventConfig> { ["secondAnniversary"] = party } } });
        var sim = SaveText.Read(SaveText.Write(TestGame.New().sim), host, new Profile());
        sim.Update(0, null);
        Assert.Null(sim.offers.secondAnniversaryFlashOffersBundle);

        host.deviceNow = start.AddDays(1);
        sim.Update(0, null);
        var offers = sim.offers.secondAnniversaryFlashOffersBundle!.offers;
        var (tokens, gems) = (offers.Single(static offer => offer.type == FlashOffer.Type.TOKEN),
            offers.Single(static offer => offer.type == FlashOffer.Type.GEM));
        Assert.True(sim.feasts.IsThereNotificationsPendingFromSecondAnniversaryOffer());
        // Three commands in one step. The second for tokens finds none left, and the gems are
        // refused because their own part of the event opens only on day 5, so one purchase
        // remains.
        sim.Update(0, null, [.. new[] { tokens, tokens, gems }.Select(static offer => new UICommandBuyFlashOffer(offer, new()))]);
        Assert.Equal((0, 1), (tokens.purchasesLeft, gems.purchasesLeft));

        host.deviceNow = start.AddDays(6);
        sim.Update(0, null, [new UICommandBuyFlashOffer(gems, new())]);
        sim.PrepareForCloseAndSave();
        Assert.Equal((222, 222), (sim.tokens.amount, sim.credits.amount));

        // One day past the end: the bundle is dropped and the event counts as off.
        host.deviceNow = start.AddDays(11);
        sim.Update(0, null);
        Assert.Equal((null, false), (sim.offers.secondAnniversaryFlashOffersBundle, sim.feasts.IsSecondAnniversaryEventEnabled()));
    }

    /// <summary>Days of the clock, one after the other, and how many presents wait for the player on each. He takes them all.</summary>
    [Theory]
    [InlineData("2026-06-02 2026-06-03", "1 0")]
    // Over, and back into it.
    [InlineData("2026-06-02 2026-08-01 2026-06-03", "1 - 0")]
    // The next year, also when nobody played in between.
    [InlineData("2026-06-02 2026-12-01 2027-06-02", "1 - 1")]
    [InlineData("2026-06-02 2027-06-02", "1 1")]
    // A look into the future takes its presents with it.
    [InlineData("2026-06-02 2028-06-02 2027-06-02 2028-06-03 2029-06-01", "1 1 0 0 1")]
    public void Whoever_turns_the_clock_gets_a_years_presents_once(string days, string presents)
    {
        var sim = TestGame.New().sim;
        List<string> found = [];
        foreach (var day in days.Split(' ').Select(static day => DateTime.Parse(day, CultureInfo.InvariantCulture)))
        {
            // Every day gets the party of its own year, open from the 1st to the 8th of June. A
            // day in August or December therefore finds no bundle and is noted as "-".
            DateTime start = new(day.Year, 6, 1);
            EventConfig party = new(start, start.AddDays(7),
                new Dictionary<string, EventConfig.InternalEvent>
                {
                    ["freeGems"] = new(start, start.AddDays(7)), ["gemsOffer"] = new(start, start.AddDays(7)),
                });
            // The time may be known before the calendar.
            EventsInfo calendar = new() { events = new Dictionary<string, EventConfig> { ["secondAnniversary"] = party } };
            // Loads the game twice a day, first without a calendar. That load must not forget
            // which presents were taken, or the second would hand them out again.
            foreach (var data in (TitleData[])[new(), new() { eventsInfo = calendar }])
            {
                sim = SaveText.Read(SaveText.Write(sim), new RestingHost(day, data), new Profile());
                sim.Update(0, null);
            }
            var gift = sim.offers.secondAnniversaryFlashOffersBundle?.offers.Single(static offer => offer.type == FlashOffer.Type.GEM);
            var pack = sim.offers.GetShopPack<ShopPackSecondAnniversaryGems>();
            found.Add(gift == null ? "-" : $"{gift.purchasesLeft}");
            // The paid pack follows the free gift: it can appear just while the gift is still
            // there, and without a bundle it can't, as null is not 1.
            Assert.Equal(gift?.purchasesLeft == 1, pack.CanAppear(sim));
            if (gift == null) continue;
            // Takes both, so that the next day in the list shows whether the save remembers them.
            sim.offers.TryBuyFlashOffer(gift, new());
            pack.OnPurchaseCompleted(sim);
        }
        Assert.Equal(presents, string.Join(' ', found));
    }
}
