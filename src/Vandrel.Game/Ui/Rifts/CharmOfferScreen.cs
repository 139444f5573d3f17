/*
 * Sells copies of one charm in a flash offer and plays the purchase out. The screen reads the
 * offer and its charm afresh from the flash offer screen and the simulation, and fills the panel
 * from Refresh when the UI state has changed. A click on the buy button checks the offer, starts
 * the flying cards and the counting bar, and then sets the purchase command. While isCounting is
 * true, Refresh leaves the panel alone; the end of the animation clears the flag and marks the
 * state changed, so that the panel can be filled again.
 */
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Cards of one charm for a few gems. Once paid, they fly onto the pile one by one.</summary>
public sealed class PanelBuyCharmFlashOffer : RiftPopup
{
    /// <summary>
    /// The number of cards that fly, whatever the offer's count is: 15 copies still show as five
    /// cards.
    /// </summary>
    const int CARDS = 5;

    readonly CharmOption charmOptionCard;
    readonly CopyBar levelProgresBar;
    readonly Label amount;
    readonly Ribbon purchasedText;
    /// <summary>
    /// They are made once and used again for later purchases, so a flight has to leave them
    /// inactive and back at this place above the popup.
    /// </summary>
    readonly Flying[] counterCharmCards = [.. Enumerable.Range(0, CARDS).Select(static _ => new Flying { area = (620, -240, 190, 258), active = false })];

    public readonly ButtonUpgradeAnim buttonBuy;

    public PanelBuyCharmFlashOffer() : base((40, 560, 1000, 800), 640, Mood.Plain)
    {
        popupRect.Add(charmOptionCard = new CharmOption { area = (20, 110, 950, 330) });
        popupRect.Add(levelProgresBar = new CopyBar { area = (60, 462, 640, 46) });
        popupRect.Add(amount = new Label { area = (720, 446, 230, 78), style = Styles.Number.At(58) with { Bottom = Col.Hex("#B9FFF2") } });
        popupRect.Add(buttonBuy = new ButtonUpgradeAnim { area = (270, 570, 460, 160) });
        popupRect.Add(purchasedText = new Ribbon { area = (340, 600, 320, 100), tone = Tone.Gold, active = false });
        popupRect.Add(new MenuShowCurrency { area = (748, 622, 210, 56), purse = CurrencyType.GEM });
        foreach (var card in counterCharmCards) popupRect.Add(card);
        charmOptionCard.gameButton.interactable = false;
    }

    public bool isCounting { get; private set; }

    public void Show(CharmEffectData charm, int count, string price, ButtonUpgradeAnim.IconType currency, bool canPay, bool isSold)
    {
        textHeader.text = charm.GetName();
        charmOptionCard.view = EnchantmentView.Of(charm);
        amount.text = "x" + count.ToString(LM.culture);
        levelProgresBar.Show(charm.unspendDuplicates, CopyBar.GetNeeded(charm));
        (buttonBuy.textUp.text, buttonBuy.iconUpType, buttonBuy.textDown.text) = (price, currency, LM.Get("UI_BUY"));
        // A player who can't pay sees a button that looks disabled, but the click handler still
        // has an answer for him: a fail sound and a warning.
        buttonBuy.textUpCantAffordColorChangeForced = buttonBuy.fakeDisabled = !canPay;
        buttonBuy.active = !isSold;
        purchasedText.active = isSold;
        purchasedText.text = LM.Get("UI_PURCHASED");
    }

    public void DoBuyCount(CharmEffectData charm, int count, Action onComplete)
    {
        isCounting = true;
        buttonBuy.active = false;
        // The old number of copies is kept here because the purchase command may raise
        // unspendDuplicates while the bar still counts.
        var (old, view) = (charm.unspendDuplicates, EnchantmentView.Of(charm));
        var s = Tweens.Sequence();
        foreach (var (i, card) in counterCharmCards.Index())
        {
            card.view = view;
            card.rotation = 24;
            // Where the card waits; it is put back there on landing, or the next flight would
            // start on the pile.
            var from = card.anchoredPosition;
            // Card i leaves at 0.1 * i seconds and lands 0.3 later, so the last one (i = 4) leaves
            // at 0.4 and lands at 0.7.
            s.InsertCallback(0.1f * i, () => card.active = true)
                .Insert(0.1f * i, card.MoveTo(new(20 + 130, -110 - 165), 0.3f).SetEase(Ease.InOutCubic)).Insert(0.1f * i, card.RotateTo(0, 0.3f))
                .InsertCallback(0.1f * i + 0.3f, () =>
                {
                    (card.active, card.anchoredPosition) = (false, from);
                    charmOptionCard.PunchScale(new(0.03f), 0.1f);
                });
        }
        // The bar starts as the first card lands and runs from 0.3 to 0.8 seconds. The cast cuts
        // fractions off: with 12 old copies and a count of 10, a share of 0.55 shows 17, and a
        // share of 1 shows the full 22.
        s.Insert(0.3f, Tweens.To(() => 0f, share => levelProgresBar.Show(old + (int)(share * count), CopyBar.GetNeeded(charm)), 1, 0.5f))
            .SetTarget(this).OnComplete(() =>
        {
            // This has to be cleared before onComplete, since Refresh does nothing while it is
            // set.
            isCounting = false;
            onComplete();
        }).Play();
    }

    sealed class Flying : Element
    {
        public EnchantmentView? view { get; set => Set(ref field, value); }
        public override void Paint(SKCanvas canvas, SKRect box) => view?.PaintCard(canvas, box);
    }
}

public sealed class CharmOfferScreen : PopupScreen
{
    readonly PanelBuyCharmFlashOffer panel;

    public CharmOfferScreen(UiManager ui) : base(ui, UiState.BUY_FLASH_OFFER_CHARM)
    {
        panel = Add(new PanelBuyCharmFlashOffer { onClose = Close }, Layer.POPUP);
        panel.buttonBuy.gameButton.onClick = Button_OnFlashOfferCharmBuyClicked;
    }

    /// <summary>
    /// Looked up at each use and not kept, so it follows whatever offer the flash offer screen
    /// holds at that moment.
    /// </summary>
    FlashOffer offer => ui.Get<FlashOfferScreen>().flashOffer;
    CharmEffectData charm => sim.charms.allCharmEffects[offer.charmId];

    public override Menu Enter(UiState state, UiState old) => Over(panel);

    public override void Refresh(float dt)
    {
        // Filling the panel during the count would make the bar jump to its new total and settle
        // button and ribbon too early. A state change passed over here is made up for by
        // MarkStateChanged at the end of the count.
        if (!ui.stateJustChanged || panel.isCounting) return;
        var currency = sim.offers.GetFlashOfferCurrencyType(offer);
        panel.Show(charm, (int)sim.offers.GetFlashOfferCount(offer), FlashOfferLook.GetPrice(sim, offer),
            currency is { } paid ? ButtonUpgradeAnim.GetIconTypeFromCurrency(paid) : ButtonUpgradeAnim.IconType.NONE, sim.offers.CanAffordFlashOffer(offer),
            offer.purchasesLeft == 0);
    }

    void Button_OnFlashOfferCharmBuyClicked()
    {
        // Keeps a second click from starting another flight or buying an offer that has run out.
        if (panel.isCounting || offer.purchasesLeft == 0) return;
        if (!sim.offers.CanAffordFlashOffer(offer))
        {
            ui.AddUiSound("uiDefaultFailClick");
            ui.Get<CurrencyWarning>().Warn(CurrencyWarning.PopupType.GEMS);
            return;
        }
        ui.AddUiSound("uiFlashOfferPurchase");
        panel.DoBuyCount(charm, (int)sim.offers.GetFlashOfferCount(offer), ui.MarkStateChanged);
        // Set after DoBuyCount has read the old number of copies; the other way round, the bar
        // could start from a number that already holds the new ones.
        ui.command = new UICommandBuyFlashOffer(offer, new DropPosition());
    }
}
