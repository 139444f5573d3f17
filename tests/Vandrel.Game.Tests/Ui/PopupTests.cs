/*
 * Builds a small popup, the kiosk, and uses it to test the rules that popups share: opening over
 * anything, returning, ignoring double clicks and surviving errors. KioskScreen owns a PanelKiosk,
 * counts sales in sold, and can be told to fail in Refresh while its panel fails in Paint. Build
 * starts the game and registers the screen, after which a test opens it with Push and the KIOSK
 * state. Two more tests apply the double click rule to the shop's own popups.
 */
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

/// <summary>A popup of ten lines: it opens from anywhere, knows its way back, and sells nothing by accident.</summary>
public sealed class PopupTests : PlayerTests
{
    /// <summary>
    /// A number cast to the enum, so the test screen needs no member in UiState.
    /// </summary>
    const UiState KIOSK = (UiState)9001;

    sealed class PanelKiosk : Popup
    {
        public readonly GameButton buttonBuy;
        public bool isBroken { get; set; }

        public PanelKiosk() : base((140, 700, 800, 500), 500) =>
            popupRect.Add(buttonBuy = new GameButton { area = (200, 300, 400, 120), look = "green", label = "Buy" });
        /// <summary>
        /// The conditional is there only to throw from an expression body; the 0 is discarded.
        /// </summary>
        public override void Paint(SKCanvas canvas, SKRect box) => _ = isBroken ? throw new InvalidOperationException("No paint") : 0;
    }

    sealed class KioskScreen : PopupScreen
    {
        public readonly PanelKiosk panel;
        public int sold;
        public bool isBroken;

        public KioskScreen(UiManager ui) : base(ui, KIOSK)
        {
            // The panel's close button ends in the screen's Close, the same way out that the test
            // compares with the key and the cross.
            panel = Add(new PanelKiosk { onClose = Close }, Layer.POPUP);
            panel.buttonBuy.onClick = () => sold++;
        }

        public override Menu Enter(UiState state, UiState old) => Over(panel);
        public override void Refresh(float dt) => _ = isBroken ? throw new InvalidOperationException("No goods") : 0;
    }

    KioskScreen Build()
    {
        Start();
        var kiosk = new KioskScreen(ui);
        ui.AddScreen(kiosk);
        return kiosk;
    }

    /// <summary>
    /// Plays a second after the key, so that the popup is gone before anything is checked.
    /// </summary>
    void Escape()
    {
        var input = new InputFrame();
        input.pressed.Add(Key.Back);
        game.main.Update(0.05f, input);
        game.Play(1);
    }

    [Fact]
    public void It_opens_from_anywhere_and_leads_back_there()
    {
        var kiosk = Build();
        sim.credits.SetAmountForLoading(100);
        (string from, Action open)[] places =
        [
            ("the battle", static () => { }),
            ("a tab", () => ui.state = UiState.HEROES),
            ("a page in a tab", () => ui.Push(UiState.HEROES_RUNES)),
            ("a popup over a tab", () =>
            {
                ui.state = UiState.SHOP;
                ui.Get<LootpackScreen>().Open(sim.chests.lootpacks[1]);
            }),
            ("a warning over a popup", () => ui.Get<CurrencyWarning>().Warn(CurrencyWarning.PopupType.GEMS)),
            ("the camp", () => ui.state = UiState.HUB),
            ("a page of the camp", () => ui.state = UiState.HUB_DATABASE_HEROES_ITEMS),
        ];
        // The places build on one another and must keep their order: the runes page is pushed over
        // the heroes tab, and the warning opens over the lootpack popup left by the entry before.
        foreach (var (from, open) in places)
        {
            open();
            game.Play(1);
            var (state, menu) = (ui.state, ui.menu);
            // Three ways out: the Back key, the topmost cross, and the kiosk's own close button.
            // Each has to end in the same state with the same panels.
            foreach (var leave in (Action[])[Escape, Close, () => Click(kiosk.panel.buttonClose)])
            {
                // Pushed twice on purpose. A single leave must be enough, so the second push may
                // not put another kiosk on the pile.
                ui.Push(KIOSK);
                ui.Push(KIOSK);
                game.Play(1);
                // What a finger would hit at the middle of the buy button must belong to the
                // kiosk. "is var at" is always true and only gives the point a name.
                Assert.True(kiosk.panel.buttonBuy.centre is var at && ui.canvas.HitTest(at)!.IsInside(kiosk.panel), $"It is covered over {from}.");
                leave();
                Assert.Equal((from, state), (from, ui.state));
                Assert.Equal(menu.panels, ui.menu.panels);
                Assert.All(menu.panels, static panel => Assert.True(panel.activeInHierarchy));
                Assert.False(kiosk.panel.active);
            }
        }
    }

    [Fact]
    public void What_stands_behind_stays_as_it_was()
    {
        var kiosk = Build();
        ui.state = UiState.SHOP;
        game.Play(1);
        var list = Find<VndScrollView>().Single().scrollRect;
        // Scrolled away from where it starts, so that a list that is reset on return would be
        // noticed. The position is read after 0.2 s, when the scroll has been applied.
        list.normalizedPosition = new(0, 0.3f);
        game.Play(0.2f);
        var at = list.content.anchoredPosition;
        ui.Push(KIOSK);
        // Asks by itself, while the player looks at something else, and another question comes in between.
        List<string> answers = [];
        // Both questions are asked before any time passes. The later one lies on top, so the first
        // yes answers "second" and the next one "first", and the kiosk is still open beneath.
        foreach (var who in (string[])["first", "second"]) ui.Get<GeneralPopup>().Ask(new(who, who, "Yes", () => answers.Add(who)));
        game.Play(1);
        Click(Panel<PanelGeneralPopup>().buttonYes);
        Click(Panel<PanelGeneralPopup>().buttonYes);
        Assert.Equal(["second", "first"], answers);
        Assert.Equal(KIOSK, ui.state);
        Escape();
        Assert.Equal((UiState.SHOP, at), (ui.state, list.content.anchoredPosition));

        // Whoever goes somewhere else leaves everything, and a popup that ends late closes nothing but itself.
        ui.Push(KIOSK);
        // Setting the state drops the pile instead of adding to it. So closing the kiosk now
        // changes nothing, and Pop leads from the heroes to the battle, not back to the kiosk or
        // the shop.
        ui.state = UiState.HEROES;
        ui.Close(kiosk);
        Assert.Equal(UiState.HEROES, ui.state);
        ui.Pop();
        Assert.Equal(UiState.NONE, ui.state);
    }

    /// <summary>The second click of a double click buys nothing, at each opening, and neither does the one that closed something over it.</summary>
    [Fact]
    public void A_double_click_buys_nothing()
    {
        var kiosk = Build();
        for (var i = 0; i < 2; i++)
        {
            ui.Push(KIOSK);
            // Comes right after the push, as the second half of a double click would. Both touches
            // together take 0.2 s, and neither may sell anything.
            DoubleClick(0);
            ui.Get<CurrencyWarning>().Warn(CurrencyWarning.PopupType.GEMS);
            game.Play(1);
            // Takes the warning off and waits just 0.05 s, so the next touches fall on a button
            // that was covered a moment ago. They must be ignored just as after an opening.
            Escape(0.05f);
            DoubleClick(0);
            // DoubleClick has played a second by now, so this click counts, and sold is exactly 1.
            // That also shows that the button worked all along.
            Click(kiosk.panel.buttonBuy);
            Assert.Equal(1, kiosk.sold);
            // Back to 0, so that the second opening is counted for itself.
            kiosk.sold = 0;
            ui.Pop();
            game.Play(1);
        }

        void Escape(float wait)
        {
            ui.Pop();
            game.Play(wait, wait);
        }

        void DoubleClick(int sold)
        {
            for (var i = 0; i < 2; i++) Touch(kiosk.panel.buttonBuy, 0.05f);
            // Checked before any more time is played, so the state is the one that the touches
            // themselves left behind.
            Assert.Equal((KIOSK, sold), (ui.state, kiosk.sold));
            game.Play(1);
        }
    }

    [Fact]
    public void A_double_click_buys_one_of_several()
    {
        Start();
        sim.credits.SetAmountForLoading(1e5);
        var offer = sim.offers.flashOfferBundle!.adventureOffers.First(offer => sim.offers.GetFlashOfferCurrencyType(offer) == CurrencyType.GEM);
        offer.purchasesLeft = 3;
        ui.state = UiState.SHOP;
        game.Play(1);
        ui.Get<FlashOfferScreen>().ShowBuyFlashOfferPopup(offer);
        game.Play(1);
        // Three are left, and each pair of touches takes one: 2, 1, 0. The 0.1 s between the
        // touches lets the first purchase go through, so the second meets a popup that has already
        // sold. The second after each pair makes the button ready again.
        for (var left = 2; left >= 0; left--)
        {
            for (var i = 0; i < 2; i++)
            {
                Touch(Panel<PanelBuyAdventureFlashOffer>().buttonBuy.gameButton, 0.05f);
                game.Play(0.1f);
            }
            Assert.Equal(left, offer.purchasesLeft);
            game.Play(1);
        }
    }

    [Fact]
    public void Nothing_that_the_game_sells_goes_with_a_double_click()
    {
        Start();
        sim.credits.SetAmountForLoading(1e5);
        sim.tokens.SetAmountForLoading(1e5);
        new UnlockRewardTrinketSlots(2).Give(sim, sim.worldStandard);
        var offer = sim.offers.flashOfferBundle!.adventureOffers.First(static offer => offer.IsCurrencyOffer());
        (Action open, Func<GameButton> button)[] sellers =
        [
            (ui.Get<TrinketPackPopup>().OnClickedTrinketPack, () => Panel<PanelTrinketPack>().buyWithGemButton.gameButton),
            (() => ui.Get<MerchantItemScreen>().Open(0), () => Panel<PanelMerchantItemSelect>().buttonBuy.gameButton),
            (() => ui.Get<FlashOfferScreen>().ShowBuyFlashOfferPopup(offer), () => Panel<PanelBuyAdventureFlashOffer>().buttonBuy.gameButton),
            (() => ui.Get<LootpackScreen>().Open(sim.chests.lootpacks[1]), () => Panel<ShopLootpackSelect>().buttonOpenPack.gameButton),
            (() => ui.Get<LootpackScreen>().Open(sim.offers.GetShopPack<ShopPackToken>()), () => Panel<ShopLootpackSelect>().buttonOpenPack.gameButton),
            (() => ui.Get<StoreScreen>().OnClickedIAP(IapIds.GEM_PACK_01), () => Panel<PackConfirmation>().buttonYes),
        ];
        // The button is looked up anew for each touch, because the panel is only sure to show the
        // right goods once open has run.
        foreach (var (open, button) in sellers)
        {
            ui.state = UiState.SHOP;
            game.Play(1);
            open();
            // Read without playing any time after the opening, so the touches that follow come as
            // early as they can.
            var (state, balance) = (ui.state, GetBalance());
            for (var i = 0; i < 2; i++) Touch(button(), 0.05f);
            game.Play(0.1f);
            Assert.Equal((state, balance), (ui.state, GetBalance()));
            game.Play(1);
            Click(button());
            // A single click a second later must change the state or the balance. Without this
            // check a button that never works would pass the one above.
            Assert.NotEqual((state, balance), (ui.state, GetBalance()));
            while (ui.state == UiState.SHOP_LOOTPACK_OPENING) Click(Panel<ShopLootpackOpening>().gameButton);
        }

        (double, double, double) GetBalance() => (sim.credits.amount, sim.tokens.amount, offer.purchasesLeft);
    }

    [Fact]
    public void One_broken_screen_spoils_nothing_else()
    {
        var kiosk = Build();
        ui.Push(KIOSK);
        game.Play(1);
        using var window = SKSurface.Create(new SKImageInfo(108, 192));
        kiosk.panel.isBroken = true;
        // Asks for a new picture, so that Paint runs again and its error shows up in Draw.
        kiosk.panel.Repaint();
        Assert.Throws<InvalidOperationException>(() => game.main.Draw(window.Canvas, 108, 192));
        kiosk.isBroken = true;
        // In this strict game errors come through to the caller, from drawing as well as from
        // updating.
        Assert.Throws<InvalidOperationException>(() => game.Play(0.1f));

        // A player's game goes on with everything else.
        List<string> lines = [];
        void Listen(string line)
        {
            if (line.Contains("No goods") || line.Contains("No paint")) lines.Add(line);
        }
        // The listener keeps only the lines of the two errors made here, so other messages don't
        // disturb the count.
        Log.Written += Listen;
        // Without isStrict the same errors are written to the log, and the loop goes on.
        var main = new Main(new QuietPlatform { isStrict = false });
        var broken = new KioskScreen(main.uiManager) { isBroken = true };
        broken.panel.isBroken = true;
        main.uiManager.AddScreen(broken);
        main.uiManager.Push(KIOSK);
        var time = main.uiManager.realTime;
        for (var i = 0; i < 5; i++)
        {
            main.Update(0.1f, new InputFrame());
            main.Draw(window.Canvas, 108, 192);
        }
        // Log.Written belongs to the type and outlives this test, so the listener has to be taken
        // off again.
        Log.Written -= Listen;
        // Five rounds with two faults each give two lines and not ten: a fault is reported once,
        // not in each frame.
        Assert.Equal(2, lines.Count);
        // Five updates of 0.1 s make 0.5 s, so the clock ran on although Refresh failed.
        Assert.Equal(0.5, main.uiManager.realTime - time, 3);
    }
}
