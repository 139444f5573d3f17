namespace Vandrel.Simulation.Tests;

public sealed class OfferTests
{
    readonly TestGame game = TestGame.New();
    Simulator sim => game.sim;
    SpecialOfferBoard board => sim.specialOfferBoard;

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
        Wait(49);
        Assert.Empty(board.uniqueOffers);
        Assert.IsType<ShopPackStarter>(board.reAppearingUniqueOffer.offerPack);
        Assert.False(board.standardOffer.IsAlive);
        Wait(24.1);
        Assert.NotEqual(standard, board.standardOffer.offerPack);
        Assert.NotNull(standard);

        game.Step(0.1f, new UiCommandGrantPurchase(new("a", IapIds.STARTER_PACK), UiState.NONE, null));
        Assert.False(board.reAppearingUniqueOffer.IsAlive);
        Wait(24 * 30);
        Assert.False(board.reAppearingUniqueOffer.IsAlive);
    }

    [Fact]
    public void Flash_offers_change_every_eleven_hours_however_long_the_game_was_closed()
    {
        Wait(0);
        var first = sim.flashOfferBundle!;
        Assert.Equal((FlashOffer.Type.GEM, FlashOffer.CostType.FREE, 1), (first.adventureOffers[0].type, first.adventureOffers[0].costType, first.adventureOffers[0].purchasesLeft));
        Assert.Equal(3, first.adventureOffers.DistinctBy(offer => offer.type).Count());
        Assert.Null(first.offers);
        Wait(10.9);
        Assert.Same(first, sim.flashOfferBundle);
        Wait(19.1);
        Assert.Equal(10800, sim.flashOfferBundle!.GetRemainingDur(first.timeCreated.AddHours(30)), 1.0);
    }

    [Fact]
    public void A_preview_of_charms_shows_what_the_pack_holds()
    {
        sim.aeons.Increment(1e6);
        var preview = sim.GetRandomCharmDuplicatesPreview(9);
        sim.OpenBigCharmPack();
        foreach (var cards in preview.GroupBy(card => card.charmData))
            Assert.Equal((0, cards.Sum(card => card.count)), (cards.Key.level, cards.Key.unspendDuplicates));
        Assert.Equal(preview.Count, sim.numSmallCharmPacksOpened);
        Assert.Equal(preview.Select(card => card.charmData).Distinct().Count(), sim.GetAvailableCharms().Count);
    }
}
