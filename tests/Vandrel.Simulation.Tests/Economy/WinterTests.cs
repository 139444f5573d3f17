/*
 * Plays through the Christmas offer tree and checks its news. Presents are bought with candies
 * through ordinary simulator steps, then the tree's state is compared with balances, inventory and
 * a reloaded save. The news test loads a save under a host with another date and configuration,
 * since both decide which news is due.
 */
namespace Vandrel.Simulation.Tests;

public sealed class WinterTests
{
    static readonly DateTime start = new(2026, 12, 10);
    static readonly DropPosition here = new();

    readonly TestGame game = TestGame.New();
    Simulator sim => game.sim;
    CalendarTreeOfferBundle tree => sim.offers.christmasOfferBundle;

    /// <summary>
    /// Sends the purchase without asking whether the place is open or already taken, so the tests
    /// can also try what must be refused.
    /// </summary>
    void Take(int row, int place) => game.Step(0.1f, new UICommandBuyFlashOffer(tree.tree[row][place].offer, here));

    [Fact]
    public void One_taken_neighbour_opens_a_present()
    {
        sim.candies.Increment(4000);
        // Nothing in the first row is taken yet, so this present is closed and the candies stay at
        // 4000.
        Take(1, 0);
        Assert.Equal(4000, sim.candies.amount);
        Take(0, 0);
        // A repeat of the purchase above must be free of charge: the two presents taken cost 1000
        // together, from 4000 down to 3000.
        Take(0, 0);
        Take(1, 0);
        Assert.Equal((3000, 3), (sim.candies.amount, sim.merchant.GetMerchantItemWithId(MerchantItemIds.BLIZZARD).numInInventory));
        // The present taken at (1, 0) opens places 0 and 1 of the next row. Place 2 has no taken
        // neighbour and stays closed.
        Assert.Equal([true, true, false], Enumerable.Range(0, 3).Select(i => tree.IsOfferUnlockedInTree(2, i)));

        var again = SaveText.Read(SaveText.Write(sim), game.host, new Profile());
        Assert.Equal(tree.GetPurchasesLeft()!.SelectMany(static row => row),
            again.offers.christmasOfferBundle.GetPurchasesLeft()!.SelectMany(static row => row));
    }

    [Fact]
    public void All_of_58_presents_can_be_taken_and_give_what_they_say()
    {
        sim.candies.Increment(1e6);
        var cost = 0.0;
        Dictionary<FlashOffer.Type, double> given = [];
        for (var row = 0; row < tree.tree.Count; row++)
            for (var i = 0; i < tree.tree[row].Count; i++)
            {
                var node = tree.tree[row][i];
                (cost, given[node.offer.type]) = (cost + node.offerCost, given.GetValueOrDefault(node.offer.type) + node.offerAmount);
                // Checked before each purchase, so the tree counts as complete only after the very
                // last one.
                Assert.False(tree.IsTreeFullyPurchased());
                Take(row, i);
            }
        sim.PrepareForCloseAndSave();
        Assert.True(tree.IsTreeFullyPurchased());
        Assert.Equal((58, 1e6 - cost, 7), (tree.tree.Sum(static row => row.Count), sim.candies.amount, given[FlashOffer.Type.COSTUME]));
        // Compared without earlier balances, which works only because a new game starts with none
        // of these currencies.
        Assert.Equal((given[FlashOffer.Type.GEM], given[FlashOffer.Type.TOKEN], given[FlashOffer.Type.SCRAP]),
            (sim.credits.amount, sim.tokens.amount, sim.scraps.amount));
        Assert.Equal(given[FlashOffer.Type.MERCHANT_ITEM], sim.worldStandard.eventMerchantItems.Sum(static item => item.numInInventory));
        Assert.All(tree.tree.SelectMany(static row => row).Where(static node => node.offer.IsCostumeOffer()),
            node => Assert.True(sim.IsSkinBought(node.offer.genericIntId)));
    }

    /// <summary>Each news comes once, and none of them to somebody who was never there.</summary>
    [Theory]
    [InlineData(true, 1, 0, 0, 1)]
    [InlineData(true, 1, 0, 1, 0)]
    [InlineData(true, 11, 0, 0, 2)]
    [InlineData(true, 15, 0, 2, 0)]
    [InlineData(true, 15, 50, 2, 3)]
    [InlineData(true, 15, 50, 4, 4)]
    [InlineData(false, 1, 50, 0, 0)]
    [InlineData(false, 15, 50, 0, 3)]
    public void The_feast_announces_itself(bool isTreeEnabled, int day, double candies, int shown, int expected)
    {
        // Days count from the start: day 11 lies past the configured tenth day but inside the
        // feast, and day 15 lies after its end on day 14.
        RestingHost host = new(start.AddDays(day), new TitleData { christmasOfferConfig = new(new(start, start.AddDays(14)), start.AddDays(10)) })
        {
            isChristmasTreeEnabled = isTreeEnabled,
        };
        var guest = SaveText.Read(SaveText.Write(sim), host, new Profile());
        guest.feasts.christmasEventForbidden = false;
        guest.candies.Increment(candies);
        // The update takes no time and only reports which news was shown. On day 1, news 1 is due
        // after 0 was reported, and nothing after 1.
        guest.Update(0, null, [new UiCommandChristmasNewsShown(shown)]);
        Assert.Equal(expected, guest.feasts.GetChristmasNews());
    }
}
