using SkiaSharp;
using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>What a hero stands on: the bare magic sign at first, then a pedestal that grows with every evolution.</summary>
public sealed class HeroBase : Element
{
    const float FLAT = 0.23f, SIGN = 0.84f;

    static readonly SKColor stone = new(0x35, 0x2B, 0x68);

    readonly HeroPentagram heroPentagram;
    int evolveLevel;

    public HeroBase() => Add(heroPentagram = new HeroPentagram { anchor = new(0.5f, 1) });

    public void SetLevel(int evolveLevel)
    {
        Set(ref this.evolveLevel, evolveLevel);
        heroPentagram.SetSprite(evolveLevel);
    }

    protected override void Arrange()
    {
        heroPentagram.sizeDelta = new(width * SIGN, width * SIGN * FLAT);
        heroPentagram.anchoredPosition = new(0, -width * FLAT / 2);
    }

    /// <summary>The feet belong into the middle of the upper side.</summary>
    public override void Paint(SKCanvas canvas, SKRect box)
    {
        float x = box.MidX, y = box.Top + box.Width * FLAT / 2, radius = box.Width / 2, step = 16 + evolveLevel * 3;
        if (evolveLevel == 0)
        {
            canvas.Oval(x, y, radius, radius * FLAT, Col.Shadow.Fade(0.45f));
            return;
        }
        var color = HeroPortrait.colorsHeroLevel[evolveLevel];
        canvas.Glow(x, y + step, radius * 1.35f, HeroPentagram.GlowColors[evolveLevel].Fade(0.55f));
        canvas.Oval(x, y + step * 2 + 12, radius * 1.16f, radius * 1.16f * FLAT, Col.Shadow.Fade(0.5f));
        // The higher, the more steps.
        if (evolveLevel >= 3) PaintStep(canvas, x, y + step, radius * 1.1f, step, color.Shade(0.6f), color.Shade());
        PaintStep(canvas, x, y, radius, step, color, color.Light(0.15f));
        canvas.Oval(x, y, radius * 0.92f, radius * 0.92f * FLAT, Col.Ink);
        canvas.Oval(x, y, radius * 0.9f, radius * 0.9f * FLAT, stone);
        for (var i = 0; i < evolveLevel; i++)
        {
            var angle = MathF.PI / 2 + (i - (evolveLevel - 1) / 2f) * 0.3f;
            float gemX = x + radius * MathF.Cos(angle), gemY = y + radius * FLAT * MathF.Sin(angle) + step / 2, size = step * 0.36f;
            using var gem = Paints.Poly(gemX - size, gemY, gemX, gemY - size, gemX + size, gemY, gemX, gemY + size);
            canvas.DrawPath(gem, Paints.Pen(Col.Ink, 6));
            canvas.DrawPath(gem, Paints.Fill(HeroPentagram.BaseColors[evolveLevel]));
        }
    }

    static void PaintStep(SKCanvas canvas, float x, float y, float radius, float height, SKColor side, SKColor rim)
    {
        Side(5, Col.Ink, Col.Ink);
        Side(0, side.Light(0.25f), side.Shade());
        canvas.Oval(x, y, radius, radius * FLAT, rim.Light(0.35f));

        void Side(float more, SKColor middle, SKColor ends)
        {
            var (rx, ry) = (radius + more, radius * FLAT + more);
            using var builder = new SKPathBuilder();
            builder.AddOval(new SKRect(x - rx, y - ry, x + rx, y + ry));
            builder.AddOval(new SKRect(x - rx, y + height - ry, x + rx, y + height + ry));
            builder.AddRect(new SKRect(x - rx, y, x + rx, y + height));
            using var path = builder.Detach();
            canvas.DrawPath(path, Paints.Fill(new(x - rx, 0), new SKPoint(x + rx, 0), [ends, middle, ends], [0, 0.4f, 1]));
        }
    }
}
