/*
 * Shows a ring with its worn runes and, below it, either the list of runes or a chest with a
 * button to the shop. SetRing fills the upper part, SetRunes the lower, and TweenToSlot lets a
 * rune fly from one to the other. Rows and slot pictures are made once in the constructor and
 * later only switched on and off. The pictures, the painting of the shrine and the flight all take
 * their places from RingShrine.slots, so moving a slot there moves it for all three.
 */
using System.Numerics;
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>A ring with the runes that it wears, and all that it could wear.</summary>
public sealed class PanelHeroesRunes : Element
{
    const float GAP = 12, wornRunePeriod = 0.2f;

    public readonly GameButton buttonShop;
    public readonly PanelRune[] panelRunes;

    /// <summary>
    /// Anchored to the upper left corner, from which the slots are measured, so their coordinates
    /// serve as positions unchanged.
    /// </summary>
    readonly Picture[] wornRunes = [.. RingShrine.slots.Select(static at => new Picture { anchor = new(0, 1), anchoredPosition = at,
        sizeDelta = new(146, 146) })];
    readonly RingShrine shrine;
    readonly RingPicture imageRing;
    readonly RingSpine ringSpine;
    readonly Label textName, textDesc, textShopBg;
    readonly ScrollView scroll;
    readonly Element scrollviewContent;
    readonly ChestOfRunes imageShopBg;

    /// <param name="most">Runes that one ring can have.</param>
    /// <param name="lower">Height of what is below the ring.</param>
    public PanelHeroesRunes(int most, float lower = 874)
    {
        // Made before Children, where they become the content of the list. Runes beyond this
        // number get no row in SetRunes.
        panelRunes = [.. Enumerable.Range(0, most).Select(static _ => new PanelRune())];
        Children =
        [
            scroll = new ScrollView { area = (0, 660, 1080, lower + 10), content = scrollviewContent = new Element { Children = panelRunes } },
            imageShopBg = new ChestOfRunes
            {
                area = (24, 660, 1032, lower),
                Children =
                [
                    textShopBg = new Label { area = (116, lower - 284, 800, 120), style = Styles.Label.At(36), wrap = true },
                    buttonShop = new GameButton { area = (326, lower - 152, 380, 120), look = "blue" },
                ],
            },
            // Above the list: runes fly from there to the ring.
            shrine = new RingShrine
            {
                area = (24, 8, 1032, 640),
                Children =
                [
                    textName = new Label { area = (40, 18, 952, 66), style = Styles.Title.At(50) },
                    textDesc = new Label { area = (96, 84, 840, 84), style = Styles.PanelBody.At(30), wrap = true },
                    imageRing = new RingPicture { anchor = new(0, 1), anchoredPosition = RingShrine.ring, sizeDelta = new(236, 236) },
                    ringSpine = new RingSpine { anchor = new(0, 1), anchoredPosition = RingShrine.ring, sizeDelta = new(236, 236), blocksRaycasts = false },
                    .. wornRunes,
                ],
            },
        ];
    }

    public void InitStrings()
    {
        textShopBg.text = LM.Get("UI_RUNES_SHOP_DESC");
        buttonShop.label = LM.Get("UI_GO_TO_SHOP");
        foreach (var panel in panelRunes) panel.InitStrings();
    }

    public void ScrollToTop() => scroll.normalizedPosition = new(0, 1);

    public void SetRing(TotemDataBase ring, IReadOnlyList<Rune> worn)
    {
        textName.text = ring.GetName();
        textDesc.text = ring.GetDesc();
        // The shrine paints nothing until it has a look, so a ring must be set before anything
        // shows there.
        imageRing.look = shrine.look = RingLook.Of(ring.id);
        imageRing.isShining = worn.Count > 0;
        shrine.worn = worn.Count;
        // Runes beyond the number of slots get no picture, though worn.Count still counts them.
        for (var i = 0; i < wornRunes.Length; i++)
        {
            wornRunes[i].active = i < worn.Count;
            if (i < worn.Count) wornRunes[i].sprite = UiData.GetSpriteRune(worn[i]);
        }
    }

    /// <param name="runes">The player's own first.</param>
    public void SetRunes(Simulator sim, List<Rune> runes, bool canGoToShop)
    {
        // Because the player's own come first, the first rune alone tells whether he has any. The
        // list must hold at least three, for the chest shows the first three even while it is
        // hidden.
        var hasAny = sim.runes.IsRuneBought(runes[0]);
        scroll.active = hasAny;
        imageShopBg.active = !hasAny;
        buttonShop.active = canGoToShop;
        imageShopBg.runes = (UiData.GetSpriteRune(runes[0]), UiData.GetSpriteRune(runes[1]), UiData.GetSpriteRune(runes[2]));

        // Rows differ in height, so each place follows from the rows before it. A bought rune and
        // one that isn't start at 12 and 182; y is then 308, and the content gets a height of 320.
        var y = GAP;
        for (var i = 0; i < panelRunes.Length; i++)
        {
            panelRunes[i].active = i < runes.Count;
            if (i >= runes.Count) continue;
            var isBought = sim.runes.IsRuneBought(runes[i]);
            var height = isBought ? PanelRune.HEIGHT : PanelRune.HEIGHT_BLANK;
            panelRunes[i].area = (24, y, 1032, height);
            panelRunes[i].SetDetails(runes[i], isBought, sim.runes.CanUseRune(runes[i]), sim.runes.CanRemoveRune(runes[i]));
            y += height + GAP;
        }
        scrollviewContent.SetSize(1, y + GAP);
    }

    /// <summary>A rune flies from its row to the ring, which greets it.</summary>
    /// <param name="wornRuneId">The slot that it takes.</param>
    public void TweenToSlot(int panelRuneId, int wornRuneId, TotemDataBase ring)
    {
        // A row or slot that the panel doesn't have means no flight and no greeting. Neither id
        // may be negative.
        if (panelRuneId >= panelRunes.Length || wornRuneId >= wornRunes.Length) return;
        var (from, rune) = (panelRunes[panelRuneId].imageIcon, wornRunes[wornRuneId]);
        // Ends an earlier flight of the same picture, which would otherwise go on moving it.
        Tweens.Kill(rune);
        // Picture and visibility are set here, so the flight doesn't depend on SetRing having
        // shown the rune already.
        rune.sprite = from.sprite;
        rune.active = true;
        // The icon and the slot picture have different parents, so the start is taken over as
        // position, while the target is measured within the shrine.
        rune.position = from.position;
        rune.MoveTo(RingShrine.slots[wornRuneId], wornRunePeriod).SetEase(Ease.OutSine);
        ringSpine.PlayGenericEffect(ring, true);
    }
}

/// <summary>A quiet place for one ring, with three places for runes around it. They light up one after the other.</summary>
sealed class RingShrine : Element
{
    /// <summary>Middles, from the upper left corner, y up.</summary>
    public static readonly Vector2 ring = new(516, -322);
    /// <summary>
    /// In the order in which worn runes fill them: left, bottom, right.
    /// </summary>
    public static readonly Vector2[] slots = [new(196, -412), new(516, -548), new(836, -412)];

    static readonly SKColor night = new(0x1B, 0x14, 0x42), line = new(0x51, 0x47, 0x8C), hole = new(0x17, 0x11, 0x38);

    public RingLook? look { get; set => Set(ref field, value); }
    public int worn { get; set => Set(ref field, value); }

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        if (look == null) return;
        // The canvas counts y downwards, so the sign turns: -322 comes to lie 322 below the top of
        // the box.
        var (x, y) = (box.Left + ring.X, box.Top - ring.Y);
        canvas.Save();
        // Keeps the ground, the specks and the glow within the round corners. It is lifted again
        // before the lines and slots are drawn.
        canvas.ClipRound(box, 28);
        canvas.DrawRect(box, Paints.Fill(new(x, y), 700, [look.face.Mix(night, 0.45f), look.faceShade.Mix(night, 0.6f), night], [0, 0.5f, 1]));
        for (var i = 0; i < 60; i++)
            canvas.Disc(box.Left + Paints.Rnd(i, 1) * box.Width, box.Top + Paints.Rnd(i, 2) * box.Height, 1.4f + Paints.Rnd(i, 3) * 2.4f,
            Col.White.Fade(0.14f + 0.4f * Paints.Rnd(i, 4)));
        canvas.Glow(x, y, 310, look.glow.Fade(worn > 0 ? 0.4f : 0.2f));
        canvas.Restore();
        // All lines come before all slots, so that the octagons of the second loop cover their
        // ends.
        for (var i = 0; i < slots.Length; i++)
        {
            var (slotX, slotY, isLit) = (box.Left + slots[i].X, box.Top - slots[i].Y, i < worn);
            // The widest pen goes first, and the narrower ones leave a dark edge of it: 30, 20 and
            // 8 for a lit line, 20 and 10 for an unlit one.
            canvas.DrawLine(x, y, slotX, slotY, Paints.Pen(Col.Ink, isLit ? 30 : 20));
            canvas.DrawLine(x, y, slotX, slotY, Paints.Pen(isLit ? look.rimShade : line, isLit ? 20 : 10));
            if (isLit) canvas.DrawLine(x, y, slotX, slotY, Paints.Pen(look.bar, 8));
        }
        for (var i = 0; i < slots.Length; i++)
        {
            var (slotX, slotY, isLit) = (box.Left + slots[i].X, box.Top - slots[i].Y, i < worn);
            if (isLit) canvas.Glow(slotX, slotY, 140, look.glow);
            // Three octagons one upon the other leave an outline of 6 and a rim of 10 around the
            // hole.
            Octagon(canvas, slotX, slotY, 164, Col.Ink);
            Octagon(canvas, slotX, slotY, 152, isLit ? look.rim : line);
            Octagon(canvas, slotX, slotY, 132, hole);
            // Only an empty slot gets the faint sign; in a lit one the picture of the worn rune
            // takes that place.
            if (!isLit) Icons.Symbol(canvas, "rune", "steelonly", slotX, slotY, 70, alpha: 0.22f);
        }
    }

    static void Octagon(SKCanvas canvas, float x, float y, float size, SKColor color)
    {
        // The path holds native memory, which is released as soon as it is drawn.
        using var shape = Paints.Octagon(Paints.Around(x, y, size));
        canvas.DrawPath(shape, Paints.Fill(color));
    }
}

/// <summary>Stands where the runes will be: the ring has none yet.</summary>
sealed class ChestOfRunes : Element
{
    /// <summary>
    /// Three nulls until SetRunes has been called; Paint then leaves out the runes and shows the
    /// chest alone.
    /// </summary>
    public (string, string, string) runes { get; set => Set(ref field, value); }

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        canvas.Round(box.In(-4), 32, Col.Ink);
        canvas.Scene(box, Graphics.current.Place("background-2"), 28, 700, 1.5f);
        canvas.Save();
        canvas.ClipRound(box, 28);
        canvas.DrawRect(box, Paints.Fill(box, Col.Shadow.Fade(0.15f), Col.Shadow.Fade(0.9f)));
        canvas.Glow(box.MidX, box.Top + 400, 340, Col.Gold.Fade(0.3f));
        canvas.Restore();
        // The chest and the runes are laid out for a height of 874 and stay centred in any other:
        // at 1000 they move down by 63. The box is a copy, and the ground has already been painted
        // with the old one.
        box.Offset(0, (box.Height - 874) / 2);
        canvas.Oval(box.MidX, box.Top + 545, 190, 34, Col.Shadow.Fade(0.6f));
        Icons.Named(canvas, "chest/chest", box.MidX, box.Top + 420, 320);
        var (left, middle, right) = runes;
        // A page that closes because its run is over has no ring any more.
        if (left == null) return;
        Icons.Paint(canvas, left, Paints.Around(box.MidX - 210, box.Top + 200, 150), locked: true);
        Icons.Paint(canvas, middle, Paints.Around(box.MidX, box.Top + 130, 170), locked: true);
        Icons.Paint(canvas, right, Paints.Around(box.MidX + 210, box.Top + 200, 150), locked: true);
    }
}
