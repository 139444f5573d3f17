using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>A mirror with far too many lamps, velvet on both sides, and somebody who can't stop trying things on.</summary>
public sealed class FittingRoom : Element
{
    const float FLOOR = 92, ARCH = 250;

    static readonly SKColor wallTop = new(0x4B, 0x2F, 0x7E), wallBottom = new(0x7A, 0x45, 0x98), stripe = new(0xFF, 0xD9, 0xF2), boards = new(0x8A, 0x55, 0x2F),
    boardsFar = new(0x5E, 0x36, 0x24),
        glassTop = new(0xE8, 0xF8, 0xFF), glassBottom = new(0x9C, 0xC4, 0xEC), velvet = new(0xD8, 0x3E, 0x54), velvetDark = new(0x8E, 0x1F, 0x3E),
            lamp = new(0xFF, 0xF2, 0xB8), rug = new(0xE0, 0x4C, 0x7C);

    readonly HeroAnimation heroAnimation;
    readonly EvolveLight revealFX;
    readonly EvolveSparks buyFx;
    readonly Element randomSkinImage;

    public FittingRoom()
    {
        (clip, clipRadius) = (true, 22);
        Children =
        [
            revealFX = new EvolveLight(),
            heroAnimation = new HeroAnimation { insets = (0, 0, 0, FLOOR + 34), zoom = 1.26f },
            randomSkinImage = new Picture { anchor = new(0.5f, 0.5f), sizeDelta = new(300, 300), anchoredPosition = new(0, 20),
                sprite = "dice/dice", active = false },
            buyFx = new EvolveSparks(),
        ];
    }

    /// <param name="isKnown">Otherwise only a shape stands there.</param>
    /// <param name="transformedSkinIndex">See <see cref="HeroAnimation.transformedSkinIndex"/>.</param>
    public void Show(HeroDataBase hero, SkinData skin, bool isKnown, int transformedSkinIndex)
    {
        heroAnimation.transformedSkinIndex = transformedSkinIndex;
        if (randomSkinImage.active) heroAnimation.OnClose();
        randomSkinImage.active = false;
        if (heroAnimation.hero == hero.id) heroAnimation.ChangeClothes(skin.index, !isKnown);
        else
        {
            heroAnimation.isStranger = !isKnown;
            heroAnimation.SetHeroAnimation(hero.id, skin.index);
        }
    }

    /// <summary>The dice decide.</summary>
    public void ShowRandom()
    {
        if (randomSkinImage.active) return;
        heroAnimation.OnClose();
        randomSkinImage.active = true;
        (randomSkinImage.rotation, randomSkinImage.scale) = (-300, new(0.2f));
        Tweens.Kill(randomSkinImage);
        randomSkinImage.RotateTo(0, 0.6f).SetEase(Ease.OutCubic);
        randomSkinImage.ScaleTo(1, 0.6f).SetEase(Ease.OutBack);
    }

    public void PlayBuyFX()
    {
        revealFX.Play(Col.Gold, 0);
        buyFx.Play(Col.Gold, 0);
        heroAnimation.white = 1;
        heroAnimation.WhiteTo(0, 0.6f).SetEase(Ease.InCubic);
    }

    public void OnClose()
    {
        heroAnimation.OnClose();
        randomSkinImage.active = false;
        revealFX.Stop();
        buyFx.Stop();
    }

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        canvas.Round(box.In(-4), 26, Col.Ink);
        canvas.Save();
        canvas.ClipRound(box, 22);
        var (x, floor) = (box.MidX, box.Bottom - FLOOR - 60);
        canvas.DrawRect(box, Paints.Fill(box, wallTop, wallBottom));
        for (var i = 0; i < 14; i++) canvas.DrawRect(Paints.Box(box.Left + i * 72 + 10, box.Top, 30, box.Height), Paints.Fill(stripe.Fade(0.07f)));
        canvas.DrawRect(box with { Top = floor }, Paints.Fill(box with { Top = floor }, boardsFar, boards));
        canvas.DrawRect(Paints.Box(box.Left, floor - 12, box.Width, 14), Paints.Fill(Col.Ink));
        canvas.DrawRect(Paints.Box(box.Left, floor - 9, box.Width, 8), Paints.Fill(Col.Gold.Shade(0.4f)));
        PaintMirror(canvas, x, floor);
        canvas.Oval(x, box.Bottom - FLOOR - 18, 286, 52, Col.Ink);
        canvas.Oval(x, box.Bottom - FLOOR - 20, 278, 46, Col.Gold);
        canvas.Oval(x, box.Bottom - FLOOR - 20, 256, 39, rug);
        canvas.Oval(x, box.Bottom - FLOOR - 20, 180, 26, rug.Light(0.25f));
        PaintCurtain(canvas, box, -1);
        PaintCurtain(canvas, box, 1);
        PaintPelmet(canvas, box);
        canvas.Restore();
    }

    static void PaintMirror(SKCanvas canvas, float x, float floor)
    {
        var top = floor - 420;
        canvas.Glow(x, top + 170, 420, lamp.Fade(0.55f));
        var frame = new SKRect(x - ARCH, top, x + ARCH, floor + 6);
        canvas.Round(frame.In(-6), ARCH, Col.Ink);
        canvas.Round(frame, ARCH, Col.Gold.Light(0.4f), Col.Gold.Shade(0.5f));
        var glass = new SKRect(frame.Left + 40, frame.Top + 40, frame.Right - 40, frame.Bottom + 200);
        canvas.Save();
        canvas.ClipRect(new SKRect(frame.Left, frame.Top, frame.Right, floor - 12));
        canvas.Round(glass.In(-5), ARCH - 35, Col.Ink);
        canvas.Round(glass, ARCH - 40, glassTop, glassBottom);
        canvas.ClipRound(glass, ARCH - 40);
        canvas.DrawLine(x - 190, top + 330, x + 40, top + 20, Paints.Pen(Col.White.Fade(0.5f), 44));
        canvas.DrawLine(x - 130, top + 360, x + 110, top + 30, Paints.Pen(Col.White.Fade(0.4f), 16));
        canvas.Restore();
        for (var i = 0; i <= 10; i++)
        {
            var angle = MathF.PI * (1 + i / 10f);
            float lx = x + (ARCH - 20) * MathF.Cos(angle), ly = top + ARCH + (ARCH - 20) * MathF.Sin(angle);
            canvas.Glow(lx, ly, 46, lamp.Fade(0.8f));
            canvas.Disc(lx, ly, 15, Col.Ink);
            canvas.Disc(lx, ly, 12, lamp);
            canvas.Disc(lx - 3, ly - 4, 5, Col.White);
        }
    }

    static void PaintCurtain(SKCanvas canvas, SKRect box, int side)
    {
        var edge = side < 0 ? box.Left : box.Right;
        for (var fold = 3; fold >= 0; fold--)
        {
            // Each fold hangs a little further out and is tied at the same height.
            float outer = edge - side * (fold * 44 + 62), waist = edge - side * (fold * 20 + 34), tie = box.Top + 330;
            using var builder = new SKPathBuilder();
            builder.MoveTo(edge + side * 10, box.Top);
            builder.LineTo(outer, box.Top);
            builder.CubicTo(outer, box.Top + 170, waist, tie - 70, waist, tie);
            builder.CubicTo(waist, tie + 60, outer + side * 26, tie + 90, outer + side * 18, box.Bottom - 70);
            builder.LineTo(edge + side * 10, box.Bottom - 70);
            builder.Close();
            using var path = builder.Detach();
            canvas.DrawPath(path, Paints.Fill(fold % 2 == 0 ? velvet : velvet.Mix(velvetDark, 0.55f)));
            canvas.DrawPath(path, Paints.Pen(Col.Ink, fold == 3 ? 7 : 4));
        }
        var band = new SKRect(Math.Min(edge, edge - side * 108), box.Top + 316, Math.Max(edge, edge - side * 108), box.Top + 346);
        canvas.Round(band, 12, Col.Ink);
        canvas.Round(band.In(4), 9, Col.Gold.Light(0.4f), Col.Gold.Shade(0.3f));
    }

    static void PaintPelmet(SKCanvas canvas, SKRect box)
    {
        const int SCALLOPS = 8;
        var width = box.Width / SCALLOPS;
        for (var i = 0; i < SCALLOPS; i++)
        {
            var x = box.Left + (i + 0.5f) * width;
            canvas.Oval(x, box.Top + 18, width / 2 + 4, 52, Col.Ink);
            canvas.Oval(x, box.Top + 16, width / 2, 48, Col.Gold);
            canvas.Oval(x, box.Top + 8, width / 2 - 1, 44, i % 2 == 0 ? velvet : velvet.Mix(velvetDark, 0.4f));
        }
    }
}
