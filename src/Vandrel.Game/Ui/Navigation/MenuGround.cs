using SkiaSharp;
using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>The panel under a battle menu, with its lighter header.</summary>
sealed class MenuGround : Panel
{
    static readonly SKColor top = new(0x63, 0x55, 0xB4), bottom = new(0x46, 0x3B, 0x86);

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        canvas.SoftShadow(box, 32, -10, 16, 0.5f);
        canvas.Panel(box);
        var header = new SKRect(box.Left + 10, box.Top + 10, box.Right - 10, box.Top + TabMenu.HEADER);
        canvas.Save();
        canvas.ClipRound(header with { Bottom = header.Bottom + 40 }, 22);
        canvas.DrawRect(header, Paints.Fill(header, top, bottom));
        canvas.DrawRect(header with { Top = header.Bottom - 4 }, Paints.Fill(Col.Ink.Fade(0.5f)));
        canvas.Restore();
    }
}
