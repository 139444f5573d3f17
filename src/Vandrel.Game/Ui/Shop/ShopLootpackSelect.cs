/*
 * Tells what a chest or an offer holds before it is opened or bought. SetPack refills the popup: a
 * chest stands on its ChestStage, an offer gets the Showcase in the same place, and below come the
 * rows, the note, the purse sign and the button. The height is added up from the parts that are
 * there. timer and canOpen change single parts afterwards. ChestStage also lights the chest cards
 * of the shop.
 */
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>What a chest or a pack holds, before it is paid for.</summary>
public sealed class ShopLootpackSelect : Popup
{
    /// <summary>
    /// A row is 104 high and has a gap of 10 below it. BOTTOM makes room for the button, whose top
    /// lies 112 + 150 / 2 = 187 above the lower edge.
    /// </summary>
    const float ROW = 104, PITCH = 114, TOP = 434, NOTE = 56, BOTTOM = 212;

    public readonly ButtonUpgradeAnim buttonOpenPack;

    /// <summary>What it costs, and what the player has of the money in it.</summary>
    public readonly MenuShowCurrency[] menuShowCurrencyList = [.. Enumerable.Range(0, 4).Select(static _ => new MenuShowCurrency())];

    readonly ChestStage stage;
    readonly ChestSpine spineChest;
    readonly Showcase showcase;
    readonly Label candyNotification;
    readonly PurseSign purse;
    /// <summary>
    /// There are six rows, so contents may have up to six entries.
    /// </summary>
    readonly PanelLootItem[] panelLootItems = [.. Enumerable.Range(0, 6).Select(static i => new PanelLootItem { area = (24, TOP + i * PITCH, 812, ROW) })];

    public ShopLootpackSelect() : base((110, 400, 860, 1100), 620)
    {
        popupRect.Add(stage = new ChestStage { area = (24, 70, 812, 348) });
        popupRect.Add(spineChest = new ChestSpine { area = (180, 110, 500, 284) });
        popupRect.Add(showcase = new Showcase { area = (26, 72, 808, 346) });
        foreach (var counter in menuShowCurrencyList) popupRect.Add(counter);
        foreach (var row in panelLootItems) popupRect.Add(row);
        popupRect.Add(candyNotification = new Label { style = Styles.PanelNote.At(30) });
        popupRect.Add(purse = new PurseSign());
        // Anchored to the lower edge, so it follows when SetPack changes the height.
        popupRect.Add(buttonOpenPack = new ButtonUpgradeAnim { anchor = new(0.5f, 0), sizeDelta = new(460, 150), anchoredPosition = new(0, 112) });
    }

    /// <param name="offer">Null for a chest, which stands there itself.</param>
    public void SetPack(ShopPack shopPack, IReadOnlyList<(string sprite, string name, string value)> contents, SpecialOfferWidget.View? offer, string note)
    {
        textHeader.text = shopPack.GetName();
        spineChest.SetSkin(shopPack);
        stage.SetColor(shopPack);
        // Without an offer the chest and its stage are seen, otherwise the showcase, and then the
        // counters start 146 - 92 = 54 lower.
        showcase.pack = offer;
        // Below the roof of the stall.
        for (var i = 0; i < menuShowCurrencyList.Length; i++) menuShowCurrencyList[i].area = (620, (offer == null ? 92 : 146) + i * 60, 190, 52);
        (stage.active, spineChest.active, showcase.active) = (offer == null, offer == null, offer != null);
        buttonOpenPack.spriteNormal = shopPack.isIAP ? "button/blue" : "button/green";
        for (var i = 0; i < panelLootItems.Length; i++)
        {
            panelLootItems[i].active = i < contents.Count;
            if (i < contents.Count) panelLootItems[i].view = contents[i];
        }
        // Grows with each part that is shown. Three things without a note or a purse end up at 434
        // + 3 * 114 + 212 = 988.
        var height = TOP + contents.Count * PITCH;
        candyNotification.active = note != "";
        candyNotification.text = note;
        // Uses the height before NOTE is added, so the note starts where the rows end. The purse
        // comes after that and moves up when there is no note.
        candyNotification.area = (40, height, 780, NOTE - 10);
        height += note == "" ? 0 : NOTE;
        purse.active = shopPack.isIAP;
        purse.area = (40, height + 8, 780, PurseSign.HEIGHT);
        height += (shopPack.isIAP ? PurseSign.HEIGHT + 8 : 0) + BOTTOM;
        // Keeps the popup centred on y 960: with a height of 988 it reaches from 466 to 1454.
        popupRect.area = (110, 960 - height / 2, 860, height);
    }

    public string timer { set => showcase.timer = value; }

    /// <summary>The offer's own stall, all for the wares.</summary>
    sealed class Showcase : Element
    {
        public SpecialOfferWidget.View? pack { get; set => Set(ref field, value); }
        public string timer { get; set => Set(ref field, value); } = "";

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            // Null while a chest is shown, which has no stall to draw.
            if (pack == null) return;
            Stall.PaintShowcase(canvas, box, pack.look);
            pack.hoard.Paint(canvas, box.MidX, box.Bottom - 40, 200);
            if (timer != "") canvas.Chip(Paints.Box(box.Right - 258, box.Bottom - 54, 240, 42), timer, Col.PanelLight, "clock/clock");
        }
    }

    /// <summary>The chest can be opened, so it can hardly wait.</summary>
    public bool canOpen { set => spineChest.isImpatient = buttonOpenPack.gameButton.interactable = value; }

    /// <summary>One kind of thing that may be in a chest, and how much of it.</summary>
    sealed class PanelLootItem : Element
    {
        public (string sprite, string name, string value) view { get; set => Set(ref field, value); }

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            canvas.Card(box);
            if (view.sprite is null) return;
            Icons.Named(canvas, view.sprite, box.Left + 62, box.MidY - 3, 72);
            // With a value, the name ends at 120 + 330 = 450 and the value begins at 812 - 350 =
            // 462. Without one, the name gets 812 - 150 = 662.
            var hasValue = view.value != "";
            canvas.Fit(view.name, Paints.Box(box.Left + 120, box.Top, hasValue ? 330 : box.Width - 150, box.Height - 6), Styles.CardName.At(36), Align.Left);
            if (hasValue) canvas.Fit(view.value, Paints.Box(box.Right - 350, box.Top, 322, box.Height - 6), Styles.CardNumber.At(34), Align.Right);
        }
    }
}

/// <summary>Light for a chest to stand in.</summary>
public sealed class ChestStage : Element
{
    static readonly SKColor plain = new(0x5C, 0x48, 0xBC), rare = new(0x2E, 0xA8, 0xC4), epic = new(0xF0, 0x9A, 0x2E), trinket = new(0xC2, 0x4F, 0xA0);

    SKColor color = plain;

    /// <summary>Where the light comes from, as a share of the width.</summary>
    public float middle { get; init; } = 0.5f;

    /// <summary>
    /// Goes by the type of the pack. What is not rare, epic or a trinket gets the plain light.
    /// </summary>
    public void SetColor(ShopPack pack) =>
        Set(ref color, pack switch { ShopPackLootpackRare => rare, ShopPackLootpackEpic => epic, ShopPackTrinket => trinket, _ => plain });

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        var x = box.Left + box.Width * middle;
        canvas.Round(box, 22, Col.Ink);
        canvas.Round(box.In(4), 18, color.Light(0.15f), color.Shade());
        // The glow and the shadow reach past the inner face, so they are clipped to it and leave
        // the dark rim as it is.
        canvas.Save();
        canvas.ClipRound(box.In(4), 18);
        // Reaches towards the side farther from the light: at middle 0.27 and a width of 1032 the
        // radius is 0.73 * 1032 * 0.6, about 452. On a narrow stage the height can be larger and
        // counts instead: 340 * 0.6 = 204 for a box of 474 by 340.
        canvas.Glow(x, box.MidY + 20, Math.Max(box.Width * Math.Max(middle, 1 - middle), box.Height) * 0.6f, Col.White.Fade(0.4f));
        canvas.Oval(x, box.Bottom + 6, box.Width * 0.6f, 74, Col.Ink.Fade(0.25f));
        canvas.Restore();
    }
}
