namespace Vandrel.Simulation.Tests;

public sealed class BirthdayTests
{
    [Fact]
    public void PresentsWaitForTheirDayAndThePartyEnds()
    {
        DateTime start = new(2026, 5, 1);
        EventConfig party = new(start, start.AddDays(10), new Dictionary<string, EventConfig.InternalEvent>
        {
            ["freeTokens"] = new(start, start.AddDays(10)), ["freeGems"] = new(start.AddDays(5), start.AddDays(10)),
        });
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
        sim.Update(0, null, [.. new[] { tokens, tokens, gems }.Select(static offer => new UICommandBuyFlashOffer(offer, new()))]);
        Assert.Equal((0, 1), (tokens.purchasesLeft, gems.purchasesLeft));

        host.deviceNow = start.AddDays(6);
        sim.Update(0, null, [new UICommandBuyFlashOffer(gems, new())]);
        sim.PrepareForCloseAndSave();
        Assert.Equal((222, 222), (sim.tokens.amount, sim.credits.amount));

        host.deviceNow = start.AddDays(11);
        sim.Update(0, null);
        Assert.Equal((null, false), (sim.offers.secondAnniversaryFlashOffersBundle, sim.feasts.IsSecondAnniversaryEventEnabled()));
    }
}
