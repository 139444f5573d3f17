using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Something that the merchant sells, or will sell one day.</summary>
public sealed class PanelMerchantItem : Element
{
    public sealed record View(string title, string sprite, string left, string price, bool isFree, bool canBuy, string? lockedBy);

    static readonly SKColor top = new(0x7A, 0x5C, 0xE0), bottom = new(0x3E, 0x2F, 0x94), silhouette = new(0x25, 0x1C, 0x50), plate = new(0x6A, 0x5C, 0xB8);

    public readonly ButtonUpgradeAnim buttonUpgradeAnim;
    readonly Face face;

    public PanelMerchantItem() => Children =
    [
        face = new Face(),
        buttonUpgradeAnim = new ButtonUpgradeAnim { area = (18, 342, 300, 108) },
    ];

    /// <summary>Tokens come and go while the page is open.</summary>
    public bool canAfford { set => buttonUpgradeAnim.textCantAffordColorChangeManual = buttonUpgradeAnim.fakeDisabled = !value; }

    public void Show(View view)
    {
        face.view = view;
        buttonUpgradeAnim.active = view.lockedBy == null;
        buttonUpgradeAnim.textUp.text = view.price;
        buttonUpgradeAnim.iconUpType = view.isFree ? ButtonUpgradeAnim.IconType.NONE : ButtonUpgradeAnim.IconType.TOKENS;
        buttonUpgradeAnim.gameButton.interactable = view.canBuy;
        // Tokens are not what is missing where nothing is left.
        buttonUpgradeAnim.textUpNoCantAffordColorChangeForced = !view.canBuy;
        buttonUpgradeAnim.spriteNotInteractable = view.canBuy ? "button/dear" : "button/grey";
    }

    sealed class Face : Element
    {
        public View? view { get; set => Set(ref field, value); }

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            if (view == null) return;
            bool isLocked = view.lockedBy != null, isSoldOut = !isLocked && !view.canBuy;
            canvas.Card(box, locked: isLocked);
            canvas.Fit(view.title, Paints.Box(box.Left + 16, box.Top + 14, box.Width - 32, 50), isLocked ? Styles.CardName.With(Col.Muted) : Styles.CardName);
            var stage = Paints.Box(box.Left + 16, box.Top + 70, box.Width - 32, 236);
            canvas.Round(stage, 16, Col.Ink.Fade(isLocked ? 0.4f : 1));
            canvas.Round(stage.In(3), 13, isLocked ? Col.ClosedLight : top, isLocked ? Col.Closed : bottom);
            if (isLocked) PaintLocked(canvas, box, stage, view);
            else
            {
                canvas.Save();
                canvas.ClipRound(stage.In(3), 13);
                canvas.Glow(stage.MidX, stage.MidY, 150, Col.White.Fade(0.4f));
                canvas.Restore();
                Picture.Draw(canvas, view.sprite, Paints.Around(stage.MidX, stage.MidY - 6, 176));
                if (isSoldOut) canvas.Round(stage.In(3), 13, Col.Closed.Fade(0.65f));
                if (view.left != "") canvas.Chip(Paints.Box(stage.MidX - 76, stage.Bottom - 24, 152, 44), view.left, plate);
            }
        }

        static void PaintLocked(SKCanvas canvas, SKRect box, SKRect stage, View view)
        {
            using var dark = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(silhouette, SKBlendMode.SrcIn) };
            canvas.Glow(stage.MidX, stage.MidY, 112, Col.PanelEdge.Fade(0.8f));
            canvas.SaveLayer(stage, dark);
            Icons.Named(canvas, view.sprite, stage.MidX, stage.MidY, 168);
            canvas.Restore();
            Icons.Symbol(canvas, "lock", "lock", stage.MidX, stage.MidY + 10, 76);
            var text = RichText.Fit(view.lockedBy!, box.Width - 40, 120, Styles.PanelBody, true, true);
            text.Paint(canvas, box.Left + 20, box.Top + 385 - text.height / 2, box.Width - 40, Align.Centre);
        }
    }
}
