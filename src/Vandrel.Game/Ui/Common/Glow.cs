/*
 * Paints one round glow from the middle of the box; its radius is half the longer side, so in an
 * oblong box it reaches past the long edges.
 */
using SkiaSharp;
using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>Soft light behind something.</summary>
public sealed class Glow : Element
{
    public SKColor color { get; set => Set(ref field, value); } = Col.Gold;
    public override void Paint(SKCanvas canvas, SKRect box) => canvas.Glow(box.MidX, box.MidY, Math.Max(box.Width, box.Height) / 2, color);
}
