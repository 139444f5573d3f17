using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>
/// Stands where a shop would ask for money. This one says what is inside, and takes it from the pocket money, or tells when there will be enough.
/// No lies where the price was, so that nobody buys by knocking twice.
/// </summary>
public sealed class PackConfirmation : Popup
{
    public readonly GameButton buttonNo, buttonYes;
    readonly Counter counter;
    readonly Contents contents;
    readonly Label textPurse, textPrice;

    public PackConfirmation() : base((110, 440, 860, 1080), 640)
    {
        popupRect.Add(counter = new Counter { area = (26, 74, 808, 440) });
        popupRect.Add(contents = new Contents { area = (60, 540, 740, 104) });
        popupRect.Add(textPurse = new Label { area = (50, 664, 760, 66), style = Styles.Title.At(46) });
        popupRect.Add(textPrice = new Label { area = (50, 734, 760, 130), style = Styles.PanelBody.At(34), wrap = true });
        popupRect.Add(buttonYes = new GameButton { area = (40, 900, 290, 126), look = "green" });
        popupRect.Add(buttonNo = new GameButton { look = "blue" });
    }

    /// <param name="daysLeft">Until the offer ends.</param>
    public void Show(SpecialOfferWidget.View pack, int cents, PocketMoney purse, double daysLeft)
    {
        var days = purse.GetDaysUntil(cents);
        textHeader.text = pack.header;
        counter.pack = pack;
        contents.things = pack.contents;
        textPurse.text = PurseSign.GetText(purse);
        textPrice.text = days == 0 ? LM.Get("STORE_PRICE", pack.price)
            : LM.GetFormat(days < daysLeft ? "STORE_PRICE_LATER" : "STORE_PRICE_NEXT_TIME", pack.price, IapManager.GetPriceString(PocketMoney.PER_DAY), days);
        (buttonNo.label, buttonYes.label) = (LM.Get(days == 0 ? "UI_NO" : "UI_OKAY"), LM.Get("UI_YES"));
        buttonYes.active = days == 0;
        buttonNo.area = (days == 0 ? 350 : 195, 900, 470, 126);
    }

    /// <summary>The merchant, the pack, and its price.</summary>
    sealed class Counter : Element
    {
        readonly Skeleton merchant = new(Graphics.current.Character("guides/merchant"));
        float time;

        public SpecialOfferWidget.View? pack { get; set => Set(ref field, value); }

        protected override bool live => true;
        protected override void Update(float dt) => time += dt;

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            if (pack == null) return;
            canvas.Save();
            canvas.ClipRound(box, 22);
            Sprite.Draw(canvas, "wall", box, 0, static (c, r, _) => Stall.PaintInside(c, r, StallLook.MARKET));
            merchant.Apply("idle_1", time + 1.2f, true);
            merchant.Draw(canvas, box.Left + 186, box.Bottom - 4, 0.98f);
            Stall.PaintBoard(canvas, box with { Top = box.Bottom - 92 }, Col.Wood);
            canvas.Restore();
            Sprite.Draw(canvas, (pack.hoard, pack.price), box, 60, static (c, r, pack) =>
            {
                c.RoundLine(r.In(-2.5f), 24, Col.Ink, 5);
                pack.hoard.Paint(c, r.Left + 582, r.Bottom - 42, 218);
                var tag = Paints.Box(r.Left + 280, r.Bottom - 86, 232, 96);
                c.Save();
                c.RotateDegrees(-5, tag.MidX, tag.MidY);
                c.Round(tag.In(-5), 18, Col.Ink);
                c.Round(tag, 14, Col.Paper.Light(0.4f), Col.PaperShade);
                c.Price(tag.In(14, 0), pack.price, PurseSign.SPRITE, Styles.CardName.At(42));
                c.Restore();
            });
        }
    }
}

/// <summary>From the price of a product to what the player gets for it.</summary>
public sealed class StoreScreen : PopupScreen
{
    readonly PackConfirmation panel;
    int product;

    public StoreScreen(UiManager ui) : base(ui, UiState.STORE_CONFIRMATION)
    {
        panel = Add(new PackConfirmation { onClose = Close }, Layer.WARNING);
        panel.buttonNo.onClick = Close;
        panel.buttonYes.onClick = OnClickedYes;
    }

    /// <param name="index">In the catalogue.</param>
    public void OnClickedIAP(int index)
    {
        product = index;
        ui.AddUiSound("uiLootpackTap");
        if (sim.offers.GetShopPackOfProduct(index) is { } pack) ui.command = new UiCommandReportOffer(pack, "PURCHASE_CLICKED");
        ui.Push(UiState.STORE_CONFIRMATION);
    }

    public override Menu Enter(UiState state, UiState old)
    {
        var board = sim.offers.specialOfferBoard;
        var offer = board.aliveOffers.Concat(board.outOfShopOffers)
            .FirstOrDefault(offer => offer.offerPack is { isIAP: true } pack && pack.iapIndex == product);
        panel.Show(PackLook.GetView(sim, product), IapManager.productCents[product], ui.shell.store.purse,
            (offer?.offerEndTime - sim.host.trustedNow)?.TotalDays ?? double.PositiveInfinity);
        return Over(panel);
    }

    void OnClickedYes()
    {
        ui.isPurchasing = true;
        ui.AddUiSound("uiPurchaseGemPack");
        ui.command = new UiCommandIAP(product);
        ui.Close(this);
    }

    public void OnAnswer(StoreAnswer answer)
    {
        ui.isPurchasing = false;
        if (answer == StoreAnswer.FAILED)
            ui.Get<GeneralPopup>().Ask(new(LM.Get("UI_PLAYFAB_WARNING_HEADER"), LM.Get("UI_PLAYFAB_WARNING_DESC"), LM.Get("UI_OKAY"), static () => { }));
    }

    // ---------------------------------------------------------------- what was paid for

    /// <summary>As soon as nothing else happens. It may come long after the price was touched, even after another start.</summary>
    public void TryGrant(Purchase purchase)
    {
        if (ui.isBlocked || ui.commands.Count > 0 || UiManager.IsInUnclosableMenus(ui.state) || sim.tutorial.IsThereTutorialCurrently()) return;
        if (sim.offers.GetShopPackOfProduct(purchase.index) is { isSurprise: true } pack)
            ui.Get<LootpackScreen>().Open(pack, new UiCommandGrantPurchase(purchase, ui.state, null));
        else Rain(sim.offers.GetProductMoney(purchase.index), (state, path) => new UiCommandGrantPurchase(purchase, state, path));
    }

    /// <summary>Money flies to the counters of the feast or of the hub's shop, or falls into the fight.</summary>
    public void Rain(IEnumerable<(CurrencyType type, double amount)> money, Func<UiState, Func<int, DropPosition>?, UiCommand> command)
    {
        CurrencyType[] types = [.. money.Select(static part => part.type)];
        var place = ui.IsOpen(UiState.CHRISTMAS_PANEL) ? UiState.CHRISTMAS_PANEL : ui.IsInHubMenus() ? UiState.HUB_SHOP : UiState.NONE;
        // Whoever is there already goes on looking at the same shelf.
        if (place != ui.state) ui.state = place;
        ui.AddUiSound("uiPurchaseGemPack");
        ui.command = command(ui.state, ui.state != UiState.NONE ? i => ui.Get<ShopScreen>().GetDropPosition(types[i]) : null);
    }
}
