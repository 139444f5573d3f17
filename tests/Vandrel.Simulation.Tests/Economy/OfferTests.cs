/*
 * Checks when special offers, regional parcels and flash offers appear, end and return, and what
 * purchases give. The board and the flash offers work from the host's clock, which the tests push
 * forward by hours or days before asking for an update. Some tests use the shared game of the
 * fields, fresh for each test. Others need their own calendar and so build or load a simulator on
 * a RestingHost. The year-long test walks hour by hour and records what it sees, to judge order
 * and pauses at the end.
 */
namespace Vandrel.Simulation.Tests;

public sealed class OfferTests
{
    readonly TestGame game = TestGame.New();
    Simulator sim => game.sim;
    SpecialOfferBoard board => sim.offers.specialOfferBoard;

    /// <summary>
    /// Jumps the clock in one go and simulates just half a second, as if the game had been closed.
    /// Wait(0) only lets the offers appear.
    /// </summary>
    void Wait(double hours)
    {
        game.host.deviceNow = game.host.deviceNow.AddHours(hours);
        game.Step(0.5f);
    }

    [Fact]
    public void One_time_packs_come_once_more_until_they_are_bought()
    {
        Wait(0);
        Assert.Equal(typeof(ShopPackStarter), Assert.Single(board.uniqueOffers).offerPack!.GetType());
        Assert.Equal(["ShopPackStarter"], board.uniqueOffers.Select(keeper => keeper.offerPack!.GetType().Name));
        var standard = board.standardOffer.offerPack;
        // 49 hours outlast both the starter pack and the first standard offer. The starter moves
        // to the place for returning packs, while the standard place stays empty during its pause
        // of a day.
        Wait(49);
        Assert.Empty(board.uniqueOffers);
        Assert.IsType<ShopPackStarter>(board.reAppearingUniqueOffer.offerPack);
        Assert.False(board.standardOffer.IsAlive);
        Wait(24.1);
        Assert.NotEqual(standard, board.standardOffer.offerPack);
        // Without this, the comparison above would also pass if there had been no standard offer
        // at all.
        Assert.NotNull(standard);

        game.Step(0.1f, new UiCommandGrantPurchase(new("a", IapIds.STARTER_PACK), UiState.NONE, null));
        Assert.False(board.reAppearingUniqueOffer.IsAlive);
        // A month is far longer than the usual pause, so a bought pack would have returned by now
        // if it could.
        Wait(24 * 30);
        Assert.False(board.reAppearingUniqueOffer.IsAlive);
    }

    [Fact]
    public void A_year_of_offers()
    {
        var start = new DateTime(2026, 1, 1);
        OfferConfig halloween = new(start.AddDays(300), start.AddDays(307));
        OfferConfig winter = new(start.AddDays(340), start.AddDays(354)), gems = new(start.AddDays(120), start.AddDays(123));
        EventConfig birthday = new(start.AddDays(119), start.AddDays(130), new Dictionary<string, EventConfig.InternalEvent>
            { ["gemsOffer"] = new(gems.startDateParsed, gems.endDateParsed) });
        RestingHost host = new(start, new TitleData
        {
            halloweenOfferConfig = halloween, christmasOfferConfig = new(winter, start.AddDays(350)),
            eventsInfo = new() { events = new Dictionary<string, EventConfig> { ["secondAnniversary"] = birthday } },
        });
        var sim = new Simulator(host, new Profile());
        // A fixed seed before InitZero makes the year's random picks, and so the counts below,
        // repeatable.
        sim.random.Reseed(1);
        sim.InitZero();
        sim.tutorial.Done();
        var board = sim.offers.specialOfferBoard;
        List<(ShopPackOffer pack, DateTime from, DateTime to)> standard = [], again = [];
        List<DateTime> announced = [];
        HashSet<ShopPackOffer> once = [];
        for (; host.deviceNow < start.AddDays(365); host.deviceNow = host.deviceNow.AddHours(1))
        {
            // The journey goes on, and opens one pack after the other.
            sim.worldStandard.maxStageReached = (host.deviceNow - start).Days * 4;
            sim.worldRift.cachedLatestBeatenRiftChallengeIndex = (host.deviceNow - start).Days / 3;
            board.Update(host.deviceNow);
            // An offer that ends right now is no longer alive, hence the one tick.
            Assert.All(board.aliveOffers, offer => Assert.InRange(offer.offerEndTime, host.deviceNow.AddTicks(1), host.deviceNow.AddDays(8)));
            Assert.Equal(halloween.IsOpen(host.deviceNow), board.aliveOffers.Any(static offer => offer.offerPack is ShopPackHalloweenGems));
            // The winter sale brings two offers outside the shop and the gem days one. Halloween
            // adds none here, though its pack is among the living offers.
            Assert.Equal(winter.IsOpen(host.deviceNow) ? 2 : gems.IsOpen(host.deviceNow) ? 1 : 0, board.outOfShopOffers.Count);
            // Packs are only added, never removed, and the set then lists them in the order they
            // came, which the check after the loop relies on.
            once.UnionWith(board.uniqueOffers.Select(static offer => offer.offerPack!));
            Watch(standard, board.standardOffer);
            Watch(again, board.reAppearingUniqueOffer);
            // Hours without news end here, so anything that must run every hour belongs above this
            // line.
            if (board.GetNextUnannouncedOffer() is not { } news) continue;
            announced.Add(host.deviceNow);
            sim.offers.OnNewOfferAnnounced(news.offerPack);
        }
        Assert.Equal([typeof(ShopPackStarter), typeof(ShopPackStage100), typeof(ShopPackRiftOffer01), typeof(ShopPackStage300), typeof(ShopPackRiftOffer02),
            typeof(ShopPackBigGem), typeof(ShopPackRiftOffer03), typeof(ShopPackStage800), typeof(ShopPackRiftOffer04), typeof(ShopPackBigGemTwo)],
            once.Select(static pack => pack.GetType()));
        Assert.Equal(7, announced.Count);
        AssertRhythm(standard, 24);
        AssertRhythm(again, 7 * 24);
        return;

        static void Watch(List<(ShopPackOffer pack, DateTime from, DateTime to)> seen, SpecialOfferKeeper place)
        {
            // An offer is seen for many hours but keeps its end time, so a new end time marks a
            // new offer. The start is worked out from the end, because the hourly walk may notice
            // it late.
            if (place.offerPack is { } pack && (seen.Count == 0 || seen[^1].to != place.offerEndTime))
                seen.Add((pack, place.offerEndTime.AddSeconds(-pack.totalTime), place.offerEndTime));
        }

        static void AssertRhythm(List<(ShopPackOffer pack, DateTime from, DateTime to)> seen, double pause)
        {
            // Guards against a list so short that the loop below would check next to nothing.
            Assert.True(seen.Count > 20);
            // Pairs each offer with its successor. The same pack may not come twice in a row, and
            // the pause runs from the end of one to the start of the next.
            foreach (var (last, next) in seen.Zip(seen.Skip(1)))
            {
                Assert.NotEqual(last.pack, next.pack);
                Assert.True((next.from - last.to).TotalHours >= pause, $"{next.pack} came too soon.");
            }
        }
    }

    /// <summary>Days after the first country's week began, and who gets a parcel.</summary>
    [Theory]
    [InlineData("BR", -1, true, false)]
    [InlineData("BR", 2, true, true)]
    [InlineData("BR", 2, false, false)]
    [InlineData("MX", 2, true, false)]
    [InlineData("BR", 8, true, false)]
    [InlineData("MX", 8, true, true)]
    public void A_parcel_comes_in_the_week_of_its_country(string country, int day, bool isEnabled, bool expected)
    {
        // Day 0 is 5 September 2018 at 10:00. Brazil's week covers day 2 and Mexico's, the one
        // after, day 8.
        RestingHost host = new(new DateTime(2018, 9, 5, 10, 0, 0).AddDays(day), new TitleData { isRegionalOffersEnabled = isEnabled });
        var guest = SaveText.Read(SaveText.Write(sim), host, new Profile());
        guest.profile.stats.CountriesPlayerLoggedIn.Add(country);
        var board = guest.offers.specialOfferBoard;
        board.Update(host.deviceNow);
        Assert.Equal(expected, board.GetNextUnannouncedOffer()?.offerPack is ShopPackRegional01);
        if (!expected) return;
        // The parcel lasts to the end of the country's week, not for a fixed time: on day 2 there
        // are 5 days left, on day 8 there are 6.
        Assert.Equal(host.deviceNow.AddDays(day < 7 ? 7 - day : 14 - day), board.CurrentAnnouncingOffer()!.offerEndTime);
        guest.Update(0.1f, null, [new UiCommandGrantPurchase(new("a", IapIds.REGIONAL_01), UiState.NONE, null)]);
        board.Update(host.deviceNow);
        Assert.False(board.AnyAnnouncedOfferAvailable());
    }

    [Fact]
    public void Flash_offers_change_every_eleven_hours_however_long_the_game_was_closed()
    {
        Wait(0);
        var first = sim.offers.flashOfferBundle!;
        Assert.Equal((FlashOffer.Type.GEM, FlashOffer.CostType.FREE, 1),
            (first.adventureOffers[0].type, first.adventureOffers[0].costType, first.adventureOffers[0].purchasesLeft));
        Assert.Equal(3, first.adventureOffers.DistinctBy(offer => offer.type).Count());
        Assert.Null(first.offers);
        Wait(10.9);
        Assert.Same(first, sim.offers.flashOfferBundle);
        Wait(19.1);
        // Bundles change at 11 and 22 hours, counted from the first one and not from the player's
        // return. At hour 30 the third has 3 hours left until 33, which is 10800 seconds.
        Assert.Equal(10800, sim.offers.flashOfferBundle!.GetRemainingDur(first.timeCreated.AddHours(30)), 1.0);
    }

    [Fact]
    public void Every_small_offer_is_paid_for_and_gives_what_its_row_says()
    {
        sim.trinkets.numTrinketSlots = 1;
        sim.allHeroes[0].evolveLevel = 6;
        foreach (var info in FlashOfferFactory.AdventureOffers.Concat(FlashOfferFactory.HallowenOffers).Where(static info =>
            info.flashOffer.costType != FlashOffer.CostType.AD))
        {
            var type = info.flashOffer.type;
            var skin = type == FlashOffer.Type.COSTUME ? sim.GetAllBuyableSkins()[0] : null;
            var offer = FlashOfferFactory.CreateOffer(info, skin?.id, type == FlashOffer.Type.RUNE ? sim.runes.GetAllBuyableRunes()[0].id : null);
            // Reset for each row, so that the balance check doesn't depend on earlier purchases.
            sim.credits.SetAmountForLoading(1e4);
            double[] before = [sim.scraps.amount, sim.tokens.amount, sim.runes.boughtRunes.Count, sim.boughtSkins.Count,
                sim.trinkets.allTrinkets.Count + sim.trinkets.numTrinketPacks];
            // Tries once more than there is stock. The extra attempt must neither charge nor give
            // anything.
            for (var i = 0; i <= info.stock; i++) sim.offers.TryBuyFlashOffer(offer, new());
            sim.PrepareForCloseAndSave();
            // Costumes are priced by a table that maps the skin's normal cost to a discounted one.
            // Other rows use their own cost per piece.
            double given = info.amount * info.stock, cost = info.stock * (skin == null ? info.cost : FlashOfferFactory.DiscountedCostumeCosts[skin.cost]);
            Assert.Equal((true, 1e4 - cost + (type == FlashOffer.Type.GEM ? given : 0)), (offer.isBought, sim.credits.amount));
            // Same order as the counts taken before: scraps, tokens, runes, skins, trinkets. Every
            // row must change its own entries and leave the rest at 0. Trinkets and unopened packs
            // are added together, so either form counts.
            double[] expected = [type is FlashOffer.Type.SCRAP or FlashOffer.Type.COSTUME_PLUS_SCRAP ? given : 0, type == FlashOffer.Type.TOKEN ? given : 0,
                type == FlashOffer.Type.RUNE ? 1 : 0, offer.IsCostumeOffer() ? 1 : 0, type == FlashOffer.Type.TRINKET_PACK ? 1 : 0];
            Assert.Equal(expected, new double[] { sim.scraps.amount, sim.tokens.amount, sim.runes.boughtRunes.Count, sim.boughtSkins.Count,
                sim.trinkets.allTrinkets.Count + sim.trinkets.numTrinketPacks }.Zip(before).Select(static now => now.First - now.Second));
        }
    }

    [Fact]
    public void A_preview_of_charms_shows_what_the_pack_holds()
    {
        sim.aeons.Increment(1e6);
        // Drawn before the pack is opened, and must foretell exactly what it will hold.
        var preview = sim.charms.GetRandomCharmDuplicatesPreview(9);
        sim.charms.OpenBigCharmPack();
        // A charm can be on several cards, so their counts are summed per charm. The pack gives
        // duplicates to spend and raises no level.
        foreach (var cards in preview.GroupBy(card => card.charmData))
            Assert.Equal((0, cards.Sum(card => card.count)), (cards.Key.level, cards.Key.unspendDuplicates));
        // Each card of the preview counts as one small pack opened.
        Assert.Equal(preview.Count, sim.charms.numSmallCharmPacksOpened);
        Assert.Equal(preview.Select(card => card.charmData).Distinct().Count(), sim.charms.GetAvailableCharms().Count);
    }
}
