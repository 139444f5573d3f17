using SkiaSharp;
using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>Something precious on a lit tile in the colour of its worth.</summary>
public sealed class LootPicture : Element
{
    (string sprite, SKColor color) view;

    public void Show(string sprite, SKColor color) => Set(ref view, (sprite, color));

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        if (view.sprite is null or "") return;
        Sprite.Draw(canvas, view, box, 8, static (c, box, view) => PaintTile(c, box, view.sprite, view.color));
    }

    /// <param name="light">How much the ground shines; 0 for something that the player doesn't have.</param>
    public static void PaintTile(SKCanvas c, SKRect box, string sprite, SKColor color, float light = 0.6f)
    {
        var radius = box.Width * 0.16f;
        c.Round(box, radius, Col.Ink);
        c.Round(box.In(5), radius - 4, color.Light(0.5f), color.Shade(0.5f));
        c.Round(box.In(14), radius - 11, Col.Ink.Fade(0.6f));
        var face = box.In(17);
        c.Save();
        c.ClipRound(face, radius - 13);
        c.DrawRect(face, Paints.Fill(face, color.Mix(new(0x4A, 0x43, 0x90), 0.5f), color.Mix(new(0x23, 0x1A, 0x48), 0.72f)));
        if (light > 0) c.Rays(face.MidX, face.MidY, face.Width * 0.8f, color.Light(0.4f).Fade(light), 10);
        c.Restore();
        if (sprite.Contains('/')) Icons.Named(c, sprite, box.MidX, box.MidY, box.Width * 0.62f);
        else Icons.Bare(c, sprite, box.In(box.Width * 0.19f), light > 0 ? 1 : 0.35f);
    }
}
