/*
 * Checks the economy: purses and their rounding, save requests, spending statistics, capped
 * videos, mines, the merchant and boosts. The test runner creates the class anew for each test, so
 * the simulator in the field is never shared between them. Several tests build a Currency of their
 * own on that simulator, which keeps the amounts apart while spending still reaches the
 * simulator's profile. Amounts are set with SetAmountForLoading where a test needs an exact
 * balance.
 */
namespace Vandrel.Simulation.Tests;

public class CurrencyTests
{
    readonly Simulator sim = TestGame.New(seed: 1).sim;

    [Fact]
    public void A_price_may_be_half_a_coin_too_high()
    {
        var gems = new Currency(CurrencyType.GEM, sim);
        gems.Increment(99.6);
        // 99.6 is 0.4 short of 100 and passes, but 0.6 short of 100.2 and fails. Once paid, the
        // purse shows 0, and even 0.1 is refused, while a price of 0 is still fine.
        Assert.True(gems.CanAfford(100));
        Assert.False(gems.CanAfford(100.2));
        Assert.False(gems.CanAfford(double.NaN));
        gems.Decrement(100);
        Assert.True(gems.CanAfford(0));
        Assert.False(gems.CanAfford(0.1));
        Assert.Equal("0", gems.GetString());
    }

    [Fact]
    public void A_reward_that_came_in_pieces_is_whole_again()
    {
        var gems = new Currency(CurrencyType.GEM, sim);
        // Thirty thirtieths of 50 need not add up to exactly 50 in floating point. Plain cutting
        // off could then show 49, so the text has to absorb tiny errors, as it does for the loaded
        // amount just below 115.
        for (var i = 0; i < 30; i++) gems.Increment(50 / 30d);
        Assert.Equal("50", gems.GetString());
        gems.SetAmountForLoading(114.99999999999994);
        Assert.Equal("115", gems.GetString());
    }

    [Fact]
    public void A_purse_stays_a_number_and_nothing_without_a_price_is_sold()
    {
        var gold = new Currency(CurrencyType.GOLD, sim);
        // The second 1e308 overflows a double, whose largest value is about 1.8e308, so the purse
        // stops at that limit. Infinity and NaN must leave it there.
        foreach (var amount in new[] { 1e308, 1e308, double.PositiveInfinity, double.NaN }) gold.Increment(amount);
        Assert.Equal(double.MaxValue, gold.amount);
        Assert.True(gold.CanAfford(1e307));
        Assert.False(gold.CanAfford(double.PositiveInfinity));
        Assert.False(gold.CanAfford(-1));
    }

    [Fact]
    public void Whatever_is_paid_is_saved()
    {
        foreach (var currency in new[] { sim.worldStandard.gold, sim.credits, sim.scraps, sim.tokens, sim.mythstones, sim.aeons })
        {
            // Cleared before each payment, or the request left by the previous currency would
            // satisfy the check for this one.
            sim.ClearSaveRequests();
            currency.Decrement(1);
            Assert.True(sim.activeWorld.shouldSoftSave);
        }
        sim.worldStandard.gold.Increment(1e6);
        // The gold is added before the clearing, so the full save can only have been asked for by
        // the purchase of the hero.
        sim.ClearSaveRequests();
        sim.TryBuyNewHero(HeroIds.HORATIO);
        Assert.True(sim.activeWorld.shouldSave);
    }

    [Fact]
    public void Only_spending_is_counted()
    {
        var before = sim.profile.stats.spentCredits;
        var gems = new Currency(CurrencyType.GEM, sim);
        gems.Increment(70);
        // Loading sets the balance without counting as income or spending. Only the 50 taken out
        // later is added to the statistics.
        gems.SetAmountForLoading(80);
        Assert.Equal(before, sim.profile.stats.spentCredits);
        gems.Decrement(50);
        Assert.Equal(before + 50, sim.profile.stats.spentCredits);
        // A soft reset empties the count of this save file but keeps the lifetime total.
        sim.profile.stats.ResetSoft();
        Assert.Equal((before + 50, 0), (sim.profile.stats.spentCredits, sim.profile.stats.spentCreditsDuringThisSaveFile));
    }

    /// <summary>Minutes since all three were watched.</summary>
    [Theory]
    [InlineData(19, 0)]
    [InlineData(20, 1)]
    [InlineData(59, 2)]
    [InlineData(1000, 3)]
    public void Videos_for_gems_come_back_one_by_one(int minutes, int count)
    {
        var game = TestGame.New();
        for (var i = 0; i < 3; i++) game.sim.UseCappedVideo(CurrencyType.GEM);
        Assert.Equal(0, game.sim.GetNumCappedVideo(CurrencyType.GEM));
        // One video returns per 20 minutes, up to three: 59 minutes give 2, and 1000 would give 50
        // but stay at 3. No Update runs here, so the count is worked out from the clock when
        // asked.
        game.host.deviceNow = game.host.deviceNow.AddMinutes(minutes);
        Assert.Equal(count, game.sim.GetNumCappedVideo(CurrencyType.GEM));
    }

    [Fact]
    public void Mines_end_at_their_last_level()
    {
        var mine = new MineScrap { level = 48 };
        Assert.Equal((48000, 10), (mine.GetUpgradeCost(), mine.GetUpgradeRewardDiff()));
        // Level 49 is the last. From there the cost is -1, meaning nothing to buy, and the gain is
        // 0, while the other getters still answer instead of reaching for a level 50.
        mine.level++;
        Assert.True(mine.IsMaxed());
        Assert.Equal((-1, 1000, 100, 0), (mine.GetUpgradeCost(), mine.GetNextLevelReward(), mine.GetGoldFactorNext(), mine.GetUpgradeRewardDiff()));
    }

    [Theory]
    [InlineData(160, 1, 0, 1.2)]
    [InlineData(159, 0, 159, 1.1)]
    public void Dust_improves_a_mine_and_with_it_all_gold(double dust, int level, double left, double factor)
    {
        sim.mines.UnlockMineScrap();
        sim.aeons.SetAmountForLoading(dust);
        sim.mines.TryUpgradeMine(sim.mines.mineScrap);
        // The first upgrade costs 160, so 159 changes nothing. The unlocked mine gives 1.1 at
        // level 0 already, and the bonus is up to date without an Update in between.
        Assert.Equal((level, left, factor), (sim.mines.mineScrap.level, sim.aeons.amount, sim.universalTotalBonus.mineGoldFactor));
    }

    [Fact]
    public void The_merchant_sells_its_stock_and_gives_owned_copies_away()
    {
        var bag = sim.merchant.GetMerchantItemWithId(MerchantItemIds.GOLD_PACK);
        sim.tokens.SetAmountForLoading(100);
        sim.merchant.TryBuyMerchantItem(0, 3, false);
        Assert.Equal((70, 2), (sim.tokens.amount, bag.GetNumLeft()));
        // Three are wanted and two are left: the order is refused as a whole, not filled in part.
        sim.merchant.TryBuyMerchantItem(0, 3, false);
        Assert.Equal((70, 2), (sim.tokens.amount, bag.GetNumLeft()));
        bag.AddNumInInventory(1);
        // The owned copy goes first and costs nothing, so only two are paid for, at 10 tokens
        // each.
        sim.merchant.TryBuyMerchantItem(0, 3, false);
        Assert.Equal((50, 0), (sim.tokens.amount, bag.GetNumLeft()));

        // Earlier drops would spoil the sum. The next Update works off the queue, and the two
        // successful orders of three make six bags. Comparing the formatted text ignores rounding
        // from adding up many drops.
        sim.activeWorld.drops.Clear();
        sim.Update(0, null, null);
        Assert.Empty(sim.activeWorld.merchantItemsToEvaluate);
        Assert.Equal(GameMath.GetDoubleString(6 * MerchantItemGoldBag.GetAmountOfGold(sim)),
            GameMath.GetDoubleString(sim.activeWorld.drops.OfType<DropCurrency>().Sum(drop => drop.amount)));
    }

    [Fact]
    public void What_was_bought_and_still_waits_when_the_run_ends_is_there_in_the_next()
    {
        var clear = sim.merchant.GetMerchantItemWithId(MerchantItemIds.WAVE_CLEAR);
        clear.level = 0;
        sim.tokens.Increment(60);
        sim.merchant.TryBuyMerchantItem(sim.activeWorld.merchantItems.IndexOf(clear), 2, false);
        // No Update has run since the purchase, so both items are still queued. The reset must
        // move them back to the inventory, not just empty the queue.
        sim.activeWorld.ResetPrestige();
        Assert.Equal((2, 0), (clear.numInInventory, sim.activeWorld.merchantItemsToEvaluate.Count));
    }

    [Fact]
    public void Every_merchant_item_takes_effect_and_describes_it()
    {
        foreach (var world in sim.allWorlds)
            foreach (var item in world.merchantItems.Concat(world.eventMerchantItems))
            {
                item.level = 0;
                Assert.NotEmpty(item.GetDescriptionString(sim, 2));
                // Applying works on the simulator and thus on its active world, so items of other
                // worlds are only asked for their description.
                if (world == sim.activeWorld) item.Apply(sim);
            }
        Assert.True(sim.activeWorld.autoTapTimeLeft >= 300);
    }

    /// <summary>Those of events end with the session.</summary>
    [Fact]
    public void Every_boost_goes_on_after_a_break()
    {
        foreach (var boost in sim.allWorlds.SelectMany(world => world.boosts)) boost.Prolong(100);
        var again = SaveText.Read(SaveText.Write(sim), sim.host, new Profile());
        Assert.All(again.allWorlds.SelectMany(world => world.boosts.Select(boost => (world, boost))),
            pair => Assert.Equal(pair.world.merchantItems.Contains(pair.boost) ? 100 : 0, pair.boost.timeLeft));
    }
}
