using SkiaSharp;
using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>Slowly turning light behind something good. For somebody who doesn't come, it stops after a while and costs nothing more.</summary>
public sealed class Sunbeams : Element
{
    const float SIZE = 1250, TURN = 6, SHOW = 20, SLOWING = 4;

    /// <summary>Pale: over the violet of a night, golden rays would be brown.</summary>
    public SKColor color { get; init; } = Col.Muted.Light(0.25f);

    double began, seen;
    float turn;

    public Sunbeams() => (anchor, sizeDelta, anchoredPosition) = (new(0.5f, 0.5f), new(SIZE, SIZE), new(0, 80));
    protected override void Update(float dt)
    {
        var now = canvas!.time;
        if (now - seen > 1) began = now;
        seen = now;
        if (now - began > SHOW) return;
        turn += TURN * dt * Math.Min((SHOW - (float)(now - began)) / SLOWING, 1);
        Repaint();
    }

    /// <summary>As one picture: eighteen rays over the whole window are too much for every frame.</summary>
    public override void Paint(SKCanvas canvas, SKRect box) => Sprite.DrawSoft(canvas, box, canvas =>
    {
        canvas.RotateDegrees(turn, box.MidX, box.MidY);
        Sprite.Draw(canvas, color, box, 0, static (canvas, box, color) => canvas.Rays(box.MidX, box.MidY, box.Width / 2, color, 18), snap: false);
    });
}
