using SkiaSharp;
using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>Slowly turning light behind something good.</summary>
public sealed class Sunbeams : Element
{
    const float SIZE = 2400, TURN = 6;

    public Sunbeams() => (anchor, sizeDelta, anchoredPosition) = (new(.5f, .5f), new(SIZE, SIZE), new(0, 80));
    protected override void Update(float dt) => rotation -= TURN * dt;
    public override void Paint(SKCanvas canvas, SKRect box) => canvas.Rays(box.MidX, box.MidY, SIZE / 2, Col.Gold, 18);
}
