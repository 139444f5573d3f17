using System.Numerics;
using SkiaSharp;

namespace Vandrel.Engine;

/// <summary>
/// Darkens everything behind it, except for some elements: those shine through and are all that can be touched.
/// They keep their places in the tree. The veil itself covers the whole canvas.
/// </summary>
public sealed class Veil : Element
{
    static readonly SKColor light = Col.Gold.Fade(0.6f);

    public Veil() => touchable = true;

    public List<Element> lifted { get; } = [];
    public SKColor color { get; set => Set(ref field, value); } = new(0x0C, 0x07, 0x20, 192);

    /// <summary>Somebody touched what can't be touched now.</summary>
    public Action? onMissed { get; set; }

    protected internal override bool OnPointerDown(Pointer pointer)
    {
        onMissed?.Invoke();
        return onMissed != null;
    }

    protected override bool live => true;

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        canvas.DrawRect(box, Paints.Fill(color));
        foreach (var e in lifted)
        {
            var area = Skia(e.ToCanvas()).MapRect(new SKRect(0, 0, e.width, e.height));
            if (area.Width < 1 || area.Height < 1) continue;
            canvas.Save();
            canvas.Translate(area.MidX, area.MidY);
            canvas.Scale((area.Width + 240) / (area.Height + 240), 1);
            canvas.Glow(0, 0, area.Height / 2 + 120, light);
            canvas.Restore();
        }
    }

    private protected override void DrawOver(DrawPass pass, in Matrix3x2 canvas)
    {
        foreach (var e in lifted)
            if (e is { activeInHierarchy: true, parent: { } outer }) e.Draw(pass, outer.ToCanvas() * canvas, outer.size);
    }

    private protected override Element? HitOver(Vector2 at)
    {
        foreach (var e in lifted)
            if (e is { activeInHierarchy: true, parent: { } outer } && e.Hit(Vector2.Transform(at, Invert(outer.ToCanvas())), outer.size) is { } hit)
                return hit;
        return null;
    }
}
