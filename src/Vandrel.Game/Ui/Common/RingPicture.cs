using SkiaSharp;
using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>A ring in its magic circle.</summary>
public sealed class RingPicture : Element
{
    public RingLook? look { get; set => Set(ref field, value); }
    public bool isShining { get; set => Set(ref field, value); }

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        if (look != null) Sprite.Draw(canvas, (look, isShining), box, box.Width * 0.32f, static (c, b, o) => Draw(c, b, o.look, o.isShining));
    }

    static void Draw(SKCanvas c, SKRect box, RingLook look, bool isShining)
    {
        c.Save();
        c.Translate(box.MidX, box.MidY);
        c.Scale(Math.Min(box.Width, box.Height) / 190);
        c.Glow(0, 0, isShining ? 152 : 140, (isShining ? look.bar : look.glow).Fade(isShining ? 0.95f : 0.65f));
        c.SoftShadow(Paints.Around(0, 0, 190), 95, 8, 8, 0.5f);
        c.Disc(0, 0, 95, Col.Ink);
        c.Disc(0, 0, 90, isShining ? Col.White : look.rim);
        c.Disc(0, 3, 86, isShining ? look.rim : look.rimShade);
        c.Disc(0, 0, 76, Col.Ink);
        var face = isShining ? look.face.Light(0.35f) : look.face;
        c.DrawCircle(0, 0, 72, Paints.Fill(new(-16, -26), 108, [face, face.Mix(look.faceShade, 0.7f), look.faceShade], [0, 0.55f, 1]));
        if (isShining) c.Glow(0, 0, 84, look.bar.Fade(0.8f));
        Icons.Named(c, look.ring, 0, -2, 116);
        foreach (var (dx, dy, size) in ((float, float, float)[])[(-48, -30, 30), (46, -40, 26), (50, 22, 32)]) Icons.Named(c, look.sign, dx, dy, size);
        c.Restore();
    }
}
