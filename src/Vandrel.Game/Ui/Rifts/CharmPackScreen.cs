/*
 * Offers a small or a big charm pack and leads on to its opening. Open notes the size and pushes
 * the state, Enter fills in the texts, and Refresh keeps price and buttons up to date. Buying a
 * pack and opening one already owned run through the same click handler. It first previews the
 * cards for the opening screen, then sets the command that opens the pack, and last replaces this
 * screen's state.
 */
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>A pack of charms, its price, and what kind of thing is in it.</summary>
public sealed class PanelCharmPackSelect : RiftPopup
{
    /// <summary>
    /// Used for the text alone. The draw isn't given this number, so changing it changes what is
    /// promised and not what comes out.
    /// </summary>
    const int COPIES = 15;

    readonly Window window;
    readonly Label textOneCharm, textCopyCount;

    public readonly ButtonUpgradeAnim buttonBuy;
    public readonly GameButton buttonOpen;

    public PanelCharmPackSelect() : base((90, 420, 900, 1040), 680, Mood.Plain)
    {
        popupRect.Add(window = new Window { area = (14, 14, 872, 580) });
        popupRect.Add(textOneCharm = new Label { area = (50, 606, 800, 80), style = Styles.Title.At(60) with { Bottom = Col.Hex("#B9FFF2") } });
        popupRect.Add(textCopyCount = new Label { area = (50, 690, 800, 60), style = Styles.PanelBody.At(40).With(Mood.Plain.text) });
        // Shares its place with buttonOpen; the screen's Refresh shows one of the two and hides
        // the other.
        popupRect.Add(buttonBuy = new ButtonUpgradeAnim { area = (200, 810, 500, 176) });
        popupRect.Add(buttonOpen = new GameButton { area = (200, 826, 500, 150), look = "gold" });
    }

    public void InitStrings()
    {
        buttonBuy.textDown.text = LM.Get("UI_BUY");
        buttonOpen.label = LM.Get("UI_OPEN");
    }

    /// <summary>
    /// The number of charms appears in the text of the big pack alone; the small one has a fixed
    /// sentence.
    /// </summary>
    public void Show(bool isBig, int numCharms)
    {
        window.isBig = isBig;
        textHeader.text = LM.Get(isBig ? "CHARM_PACK_BIG" : "CHARM_PACK");
        textOneCharm.text = isBig ? LM.GetFormat("CHARM_PACK_BIG_DESC", numCharms) : LM.Get("CHARM_PACK_DESC_1");
        textCopyCount.text = LM.GetFormat(isBig ? "CHARM_PACK_BIG_DESC_2" : "CHARM_PACK_DESC_2", COPIES);
    }

    sealed class Window : Element
    {
        public bool isBig { get; set => Set(ref field, value); }

        public override void Paint(SKCanvas c, SKRect r)
        {
            // The path holds native memory, so it is disposed of when painting ends. Until Restore
            // it cuts light, facets and cards to the shape of the window.
            using var window = Crystal.Path(Crystal.Cut(r, 34));
            c.Save();
            c.ClipPath(window, antialias: true);
            c.DrawPaint(Paints.Fill(new(r.MidX, r.MidY + 16), 560, [Mood.Plain.edge, Mood.Plain.slabLight, Mood.Plain.slab], [0, 0.6f, 1]));
            c.Facets(r, 170, 0.16f, 6);
            c.Rays(r.MidX, r.MidY + 16, 560, isBig ? Mood.Plain.glow : Col.Gold, 18);
            // What may be in it leans behind it.
            Lean(-1, new("charm_fiery_fire", CharmType.Attack, 0));
            Lean(1, new("charm_special_delivery", CharmType.Utility, 0));
            // Drawn over the cards, so that their lower ends fade into the slab's colour within
            // the last 96 units.
            c.DrawRect(r with { Top = r.Bottom - 96 }, Paints.Fill(r with { Top = r.Bottom - 96 }, Mood.Plain.slab.WithAlpha(0), Mood.Plain.slab));
            // Ends the clipping before the stone is drawn, so the stone isn't cut at the window's
            // edge.
            c.Restore();
            Geode.Draw(c, r.MidX, r.MidY + 26, 400, 0, isBig);

            // Side is -1 for left and 1 for right, and gives both the shift of 250 and the tilt of
            // 18 degrees. Moving before rotating makes the card turn about its own origin, which
            // lies 102 above its lower edge, so the two spread like a fan.
            void Lean(int side, CardFace card)
            {
                c.Save();
                c.Translate(r.MidX + side * 250, r.MidY + 60);
                c.RotateDegrees(side * 18);
                c.Charm(Paints.Box(-100, -170, 200, 272), card);
                c.Restore();
            }
        }
    }
}

public sealed class CharmPackScreen : PopupScreen
{
    readonly PanelCharmPackSelect panel;
    /// <summary>
    /// Has to be set before the state is pushed, since Enter and pack depend on it.
    /// </summary>
    bool isBigPack;

    public CharmPackScreen(UiManager ui) : base(ui, UiState.SHOP_CHARM_PACK_SELECT)
    {
        panel = Add(new PanelCharmPackSelect { onClose = Close }, Layer.POPUP);
        panel.buttonBuy.gameButton.onClick = panel.buttonOpen.onClick = Button_OnCharmPackBuyClicked;
    }

    ShopPack pack => isBigPack ? sim.offers.shopPackBigCharm : sim.offers.shopPackSmallCharm;

    public override void InitStrings() => panel.InitStrings();

    public void Open(bool isBig)
    {
        isBigPack = isBig;
        ui.AddUiSound("uiCharmPackShake");
        ui.Push(UiState.SHOP_CHARM_PACK_SELECT);
    }

    public override Menu Enter(UiState state, UiState old)
    {
        panel.Show(isBigPack, pack.numCharms);
        return Over(panel);
    }

    public override void Refresh(float dt)
    {
        // A small pack the player already owns is opened instead of bought. Big packs have no such
        // stock here, so they show the buy button.
        panel.buttonOpen.active = !isBigPack && sim.charms.numSmallCharmPacks > 0;
        panel.buttonBuy.active = !panel.buttonOpen.active;
        panel.buttonBuy.textUp.text = GameMath.GetDoubleString(pack.cost);
        panel.buttonBuy.iconUpType = ButtonUpgradeAnim.GetIconTypeFromCurrency(pack.currency);
        panel.buttonBuy.fakeDisabled = panel.buttonBuy.textUpCantAffordColorChangeForced = !CanAfford();
    }

    bool CanAfford() => isBigPack ? sim.charms.CanAffordBigCharmPack() : sim.charms.CanAffordSmallCharmPack();

    void Button_OnCharmPackBuyClicked()
    {
        // Asked again at the click, because a button that can't be afforded merely looks disabled.
        if (!CanAfford())
        {
            ui.AddUiSound("uiDefaultFailClick");
            ui.Get<CurrencyWarning>().Warn(CurrencyWarning.GetPopupTypeForCurrency(pack.currency));
            return;
        }
        // Opening draws the same cards.
        ui.Get<CharmPackOpeningScreen>().cards = [.. sim.charms.GetRandomCharmDuplicatesPreview(pack.numCharms).Select(static card => new PackCard.View(card))];
        // Comes after the preview, whose views must hold the copies from before the opening. The
        // list above is built at once; a lazy query could read the charms after the command had
        // changed them.
        ui.command = new UICommandCharmPackOpen(isBigPack);
        // Comes last because the opening screen reads its cards when it is entered.
        ui.Replace(UiState.SHOP_CHARM_PACK_OPENING);
    }
}
