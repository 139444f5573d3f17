/*
 * Sends purchases through the simulator's commands and compares what the player owns before and
 * after. xUnit builds a new instance for each test case, so each row of the catalogue starts with
 * its own fresh game. Balances are set by hand just high enough to tell one payment from two, and
 * most purchases are sent more than once to show that a repeat changes nothing.
 */
namespace Vandrel.Simulation.Tests;

public sealed class PurchaseTests
{
    readonly TestGame game = TestGame.New();
    Simulator sim => game.sim;

    /// <summary>Gems, scraps, tokens, candies and pieces of gear of every product.</summary>
    public static TheoryData<int, double, double, double, double, int> Catalogue => new()
    {
        { IapIds.GEM_PACK_01, 100, 0, 0, 0, 0 },
        { IapIds.GEM_PACK_02, 500, 0, 0, 0, 0 },
        { IapIds.GEM_PACK_03, 1375, 0, 0, 0, 0 },
        { IapIds.GEM_PACK_04, 6000, 0, 0, 0, 0 },
        { IapIds.GEM_PACK_05, 16250, 0, 0, 0, 0 },
        { IapIds.GEM_PACK_06, 35000, 0, 0, 0, 0 },
        { IapIds.STARTER_PACK, 1300, 0, 0, 0, 6 },
        { IapIds.CURRENCY_PACK, 2000, 2000, 2000, 0, 0 },
        { IapIds.XMAS_PACK, 4000, 3000, 3000, 0, 0 },
        { IapIds.MID_GEM_OFFER, 3000, 0, 0, 0, 0 },
        { IapIds.MID_GEM_OFFER_TWO, 6500, 0, 0, 0, 0 },
        { IapIds.RIFT_OFFER_01, 2500, 10000, 0, 0, 0 },
        { IapIds.RIFT_OFFER_02, 3000, 6000, 0, 0, 0 },
        { IapIds.RIFT_OFFER_03, 4000, 4000, 0, 0, 0 },
        { IapIds.REGIONAL_01, 6000, 0, 0, 0, 0 },
        { IapIds.STAGE_100_OFFER, 0, 5000, 0, 0, 0 },
        { IapIds.RIFT_OFFER_04, 2500, 25000, 0, 0, 0 },
        { IapIds.HALLOWEEN_GEMS_PACK, 2250, 0, 0, 0, 0 },
        { IapIds.CANDY_PACK_01, 0, 0, 0, 12500, 0 },
        { IapIds.CANDY_PACK_02, 0, 0, 0, 12500, 0 },
        { IapIds.CHRISTMAS_GEMS_SMALL_PACK, 1000, 0, 0, 15000, 0 },
        { IapIds.CHRISTMAS_GEMS_BIG_PACK, 2000, 0, 0, 60000, 0 },
        { IapIds.STAGE_300_OFFER, 3500, 0, 0, 0, 0 },
        { IapIds.STAGE_800_OFFER, 0, 16000, 0, 0, 0 },
        { IapIds.SECOND_ANNIVERSARY_GEMS, 2750, 0, 0, 0, 0 },
        { IapIds.SECOND_ANNIVERSARY_CURRENCY_PACK, 10000, 10000, 10000, 0, 0 },
        { IapIds.SECOND_ANNIVERSARY_GEMS_TWO, 6000, 0, 0, 0, 0 },
        { IapIds.SECOND_ANNIVERSARY_CURRENCY_PACK_TWO, 22000, 22000, 22000, 0, 0 },
    };

    [Theory]
    [MemberData(nameof(Catalogue))]
    public void A_product_gives_what_its_row_says_and_only_once(int product, double gems, double scraps, double tokens, double candies, int gears)
    {
        double[] GetMoney(Simulator sim) => [sim.credits.amount, sim.scraps.amount, sim.tokens.amount, sim.candies.amount];
        var before = GetMoney(sim);
        // Each call builds a new command, but with the same receipt text and product, so the later
        // grants repeat a receipt already used.
        UiCommandGrantPurchase Grant() => new(new("receipt", product), UiState.NONE, null);
        game.Step(0.1f, Grant());
        game.Step(0.1f, Grant());
        // The game ends while everything still falls.
        var sold = game.Reload();
        // The third grant goes to the reloaded game, so the used receipt has to be remembered in
        // the save and not just in memory.
        sold.Step(0.1f, Grant());
        // One grant is expected although three were sent: CURRENCY_PACK adds 2000 gems, 2000
        // scraps and 2000 tokens, not 6000 of each.
        double[] expected = [before[0] + gems, before[1] + scraps, before[2] + tokens, before[3] + candies];
        Assert.Equal(expected, GetMoney(sold.sim).Select(static amount => Math.Round(amount, 6)));
        Assert.Equal((gears, 1), (sold.sim.boughtGears.Count, sold.sim.profile.stats.iapsMade[product]));
    }

    [Fact]
    public void Packs_for_gems_are_paid_for()
    {
        sim.offers.GetShopPack<ShopPackStarter>().OnAppeared(sim);
        foreach (var (pack, tokens, runes) in new (ShopPackOffer, double, int)[] { (sim.offers.GetShopPack<ShopPackToken>(), 3000, 0),
            (sim.offers.GetShopPack<ShopPackRune>(), 0, 3) })
        {
            // Ten more than the price pays for one pack and, at a price above ten, not for two.
            // The second round of the loop must therefore be refused and leave exactly 10.
            sim.credits.SetAmountForLoading(pack.cost + 10);
            // Both packs are bought in the same game, so the earlier amounts are read anew for
            // each pack.
            var (hadTokens, hadRunes) = (sim.tokens.amount, sim.runes.boughtRunes.Count);
            for (var i = 0; i < 2; i++) game.Step(0.1f, new UiCommandBuyShopPack(pack, UiState.NONE, null));
            sim.PrepareForCloseAndSave();
            Assert.Equal((10, hadTokens + tokens, hadRunes + runes), (sim.credits.amount, sim.tokens.amount, sim.runes.boughtRunes.Count));
        }
    }

    [Fact]
    public void Nobody_pays_for_three_runes_when_two_are_left()
    {
        // The offer ends five hours after the device's time, and Update is called with that same
        // time, so running out cannot explain why the offer is gone at the end.
        var (board, pack) = (sim.offers.specialOfferBoard, sim.offers.GetShopPack<ShopPackRune>());
        (board.standardOffer.offerPack, board.standardOffer.offerEndTime) = (pack, game.host.deviceNow.AddHours(5));
        // The balance is exactly the price, so a refusal cannot come from a lack of gems.
        sim.credits.SetAmountForLoading(pack.cost);
        // Adds the buyable runes except the first two, which leaves two for a pack that gives
        // three.
        foreach (var rune in sim.runes.GetAllBuyableRunes().Skip(2)) sim.runes.AddRune(rune);
        new UiCommandBuyShopPack(pack, UiState.NONE, null).Apply(sim);
        board.Update(game.host.deviceNow);
        Assert.Equal((pack.cost, 2, null), (sim.credits.amount, sim.runes.GetAllBuyableRunes().Count, board.standardOffer.offerPack));
    }

    /// <summary>
    /// Three trinkets and nine charm cards for 100 gems, to try several kinds of content in one
    /// purchase.
    /// </summary>
    sealed class MixedPack : ShopPack
    {
        public MixedPack() => (currency, cost, numTrinkets, numCharms) = (CurrencyType.GEM, 100, 3, 9);
    }

    [Fact]
    public void What_a_pack_holds_is_given_as_far_as_there_is_room()
    {
        sim.credits.SetAmountForLoading(100);
        // Two slots for three trinkets: two are kept and the third finds no room.
        sim.trinkets.numTrinketSlots = 2;
        var charm = sim.charms.allCharmEffects[CharmIds.FieryFire];
        sim.charms.AddCharmCard(charm.id, 30);
        // The 100 gems pay for the first pack only, so the second opening must add nothing.
        for (var i = 0; i < 2; i++) game.Step(0.1f, new UiCommandOpenLootpack(new MixedPack()));
        Assert.Equal((0, 2, 2), (sim.credits.amount, sim.trinkets.allTrinkets.Count, sim.chests.lootDropTrinkets.Count));
        // Of the 30 cards added above, 10 and 15 go into two levels and 5 stay. With nine from the
        // pack the sum must be 14, whichever charms the cards fell to.
        Assert.Equal(9, sim.charms.GetAvailableCharms().Sum(static card => card.unspendDuplicates) - (30 - 10 - 15));
        Assert.Equal(2, charm.level);
    }
}
