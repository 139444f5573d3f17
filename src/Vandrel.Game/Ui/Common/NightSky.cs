using SkiaSharp;
using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>The night in which a hero evolves.</summary>
sealed class NightSky : Element
{
    static readonly SKColor inner = new(0x4A, 0x36, 0x9A), middle = new(0x28, 0x1C, 0x5E), outer = new(0x12, 0x0B, 0x2B);

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        canvas.DrawRect(box, Paints.Fill(new(box.MidX, box.MidY - 90), 1050, [inner, middle, outer], [0, 0.5f, 1]));
        for (var i = 0; i < 110; i++)
            canvas.Disc(Paints.Rnd(i, 1) * box.Width, Paints.Rnd(i, 2) * box.Height, 1.5f + Paints.Rnd(i, 3) * 3,
            Col.White.Fade(0.12f + 0.45f * Paints.Rnd(i, 4)));
    }
}
