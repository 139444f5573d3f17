/*
 * Buys with real-money products against stores that the tests control. Buy goes through the price
 * and its confirmation, and GetGems lets the game run on before it reads the balance. LocalStore
 * keeps its purchases in Preferences, while SlowStore holds its answer back until a test calls
 * Answer. A store must be set before Start.
 */
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

public sealed class StoreTests : PlayerTests
{
    /// <summary>Does what the test says, when the test says so.</summary>
    sealed class SlowStore : IStore
    {
        readonly List<Purchase> paid = [];
        Action<StoreAnswer>? onAnswer;
        int asked;

        public PocketMoney purse { get; } = new(new Preferences(null), static () => null);
        public IReadOnlyList<Purchase> purchases => paid;
        /// <summary>
        /// Only remembers the product and whom to tell, so a later call replaces an earlier one and
        /// nothing is answered yet.
        /// </summary>
        public void Buy(int index, Action<StoreAnswer> onAnswer) => (asked, this.onAnswer) = (index, onAnswer);
        public void Finish(Purchase purchase) => paid.Remove(purchase);

        public void Answer(StoreAnswer answer)
        {
            // The purchase is listed before the callback runs, so the game finds it when it hears
            // that it was paid.
            if (answer == StoreAnswer.PAID) paid.Add(new($"{paid.Count}", asked));
            onAnswer!(answer);
        }
    }

    void Buy(int product)
    {
        ui.Get<StoreScreen>().OnClickedIAP(product);
        game.Play(1);
        Click(Panel<PackConfirmation>().buttonYes);
    }

    /// <summary>
    /// Plays 8 seconds first, so the order in a tuple matters: a state written before this call is
    /// read at once, one written after it is read 8 seconds later.
    /// </summary>
    double GetGems()
    {
        game.Play(8);
        return sim.credits.amount;
    }

    [Theory]
    [InlineData(UiState.SHOP, UiState.NONE)]
    [InlineData(UiState.HUB_SHOP, UiState.HUB_SHOP)]
    [InlineData(UiState.CHRISTMAS_PANEL, UiState.CHRISTMAS_PANEL)]
    public void Gems_are_there_after_a_yes(UiState shop, UiState after)
    {
        Start();
        var gems = sim.credits.amount;
        ui.state = shop;
        ui.Get<StoreScreen>().OnClickedIAP(IapIds.GEM_PACK_01);
        // A second knock on the price.
        Touch(Panel<PackConfirmation>().buttonYes, 0.05f);
        game.Play(1);
        Click("UI_NO");
        Assert.Equal((shop, gems), (ui.state, GetGems()));
        Buy(IapIds.GEM_PACK_01);
        Assert.Equal((gems + 100, after), (GetGems(), ui.state));
    }

    [Fact]
    public void Whoever_buys_goes_on_looking_at_the_same_shelf()
    {
        Start();
        ui.state = UiState.HUB_SHOP;
        game.Play(1);
        var shelves = ui.Get<ShopScreen>().panelHubShop.panelShop.vaultView.scrollRect;
        shelves.normalizedPosition = new(0, 0);
        Buy(IapIds.GEM_PACK_01);
        Assert.Equal((100, 0), (GetGems(), shelves.normalizedPosition.Y));
    }

    [Fact]
    public void The_welcome_pack_is_opened_and_leaves_the_shop()
    {
        var account = new Preferences(null);
        // The purse is filled before the game starts, and the store reads it from this account.
        account.SetInt("pocket_money", 399);
        game.store = new LocalStore(account, static () => null);
        Start();
        ui.state = UiState.SHOP;
        Assert.Contains(sim.offers.specialOfferBoard.aliveOffers, static offer => offer.offerPack is ShopPackStarter);
        Buy(IapIds.STARTER_PACK);
        Assert.Equal((UiState.SHOP_LOOTPACK_OPENING, 6), (ui.state, sim.chests.lootDropGears.Count));
        Assert.DoesNotContain(sim.offers.specialOfferBoard.aliveOffers, static offer => offer.offerPack is ShopPackStarter);
    }

    [Fact]
    public void Whatever_was_paid_for_comes_once_however_often_the_game_closes()
    {
        Start();
        var gems = sim.credits.amount;
        game.Quit();
        // The last thing that happened was the store's answer.
        var account = new Preferences(Path.Combine(game.folder, "account.json"));
        // Buys while the game is closed and ignores the answer, so the saved account is all the
        // next start can learn from. FlushAndWait has it written before that.
        new LocalStore(account, static () => null).Buy(IapIds.GEM_PACK_01, static _ => { });
        account.FlushAndWait();
        // Each start must show the same 100 more gems and 99 less in the purse. A purchase
        // credited again would show on the second round.
        for (var i = 0; i < 3; i++)
        {
            Start();
            Assert.Equal((gems + 100, PocketMoney.FIRST - 99), (GetGems(), game.main.store.purse.Count()));
            game.Quit();
        }
        Assert.Equal("", new Preferences(Path.Combine(game.folder, "account.json")).GetString("purchases"));
    }

    [Fact]
    public void A_store_may_refuse_or_take_its_time()
    {
        var store = new SlowStore();
        game.store = store;
        Start();
        var gems = sim.credits.amount;
        Buy(IapIds.GEM_PACK_01);
        Assert.True(ui.isBlocked);
        store.Answer(StoreAnswer.CANCELLED);
        game.Play(1);
        Assert.Equal((false, UiState.NONE, gems), (ui.isBlocked, ui.state, GetGems()));

        Buy(IapIds.GEM_PACK_01);
        store.Answer(StoreAnswer.FAILED);
        game.Play(1);
        Assert.Equal(UiState.GENERAL_POPUP, ui.state);
        Click("UI_OKAY");

        Buy(IapIds.GEM_PACK_01);
        // Without an answer the screen is released in the end and no gems are given, but a late
        // PAID must still bring its 100.
        game.Play(30);
        Assert.False(ui.isBlocked);
        Assert.Equal(gems, GetGems());
        store.Answer(StoreAnswer.PAID);
        Assert.Equal(gems + 100, GetGems());
    }
}
