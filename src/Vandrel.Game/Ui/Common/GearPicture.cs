/*
 * Paints a gear icon on a tile through LootPicture, and nothing while the icon is empty. Icon and
 * level are stored as one value, which also goes to Sprite.Draw.
 */
using SkiaSharp;
using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>A piece of gear on the colour of its level.</summary>
public sealed class GearPicture : Element
{
    public const int NOT_LOOTED = -1;

    static readonly SKColor unknown = new(0x6B, 0x62, 0x92);

    (string icon, int level) view = ("", 0);

    public void Show(string icon, int level) => Set(ref view, (icon, level));

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        if (view.icon != "") Sprite.Draw(canvas, view, box, 8, static (c, box, view) =>
        {
            // NOT_LOOTED is sorted out before a level colour is looked up. For real levels the
            // last number grows by 0.1 each: level 3 gives 0.65.
            if (view.level == NOT_LOOTED) LootPicture.PaintTile(c, box, view.icon, unknown, 0);
            else LootPicture.PaintTile(c, box, view.icon, GearScreen.GetLevelColor(view.level), 0.35f + 0.1f * view.level);
        });
    }
}
