using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>A charm at work in the fight: its card in small. It fills with light from below, and burns while it works.</summary>
public sealed class CharmSlot : Element
{
    public const float SIZE = 66;
    const float PITCH = 74, ROW = 82, STEPS = 48;
    const int PER_ROW = 12;

    (string icon, CharmType type, int filled, int burning) shown = ("", default, 0, 0);

    public CharmSlot() => (anchor, sizeDelta) = (new(0, 1), new(SIZE, SIZE * 1.12f));

    /// <summary>From the right edge to the left, further rows above.</summary>
    public static SKPoint GetPlace(int index) => new(UiCanvas.WIDTH - 46 - index % PER_ROW * PITCH, 1440 - index / PER_ROW * ROW);

    public void Show(CharmBuff charm)
    {
        var isAtWork = charm.state == EnchantmentBuffState.ACTIVE;
        // Small steps can't be seen, and each costs a picture.
        Set(ref shown, (CharmLook.GetIcon(charm.enchantmentData), charm.BaseData.charmType, isAtWork ? (int)STEPS : Step(charm.progress),
            isAtWork ? 1 + Step(1 - charm.GetActivationStateRate()) : 0));
    }

    public void Show(CharmEffectData charm) => Set(ref shown, (CharmLook.GetIcon(charm), charm.BaseData.charmType, (int)STEPS, 0));

    static int Step(float share) => (int)(Math.Clamp(share, 0, 1) * STEPS);

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        if (shown.icon == "") return;
        if (shown.burning > 0) canvas.Glow(box.MidX, box.MidY, box.Width * 1.15f, Crystal.Charge.Fade(0.35f + 0.55f * shown.burning / STEPS));
        Draw(canvas, box, shown.icon, shown.type, shown.filled / STEPS, shown.burning > 0);
    }

    public static void Draw(SKCanvas c, SKRect box, string icon, CharmType type, float filled, bool isAtWork = false)
    {
        var look = CharmLook.Of(type);
        Sprite.Draw(c, (icon, type, isAtWork), box, 10, static (c, box, o) => PaintFrame(c, box, o.icon, o.type, o.isAtWork));
        var level = box.Bottom - box.Height * filled;
        c.Save();
        c.ClipRect(box with { Top = level });
        Sprite.Draw(c, (icon, type), box, 10, static (c, box, o) => PaintLight(c, box, o.icon, o.type));
        c.Restore();
        if (filled is > 0 and < 1) c.DrawRect(Paints.Box(box.Left + 5, level - 1.5f, box.Width - 10, 3), Paints.Fill(look.light));
    }

    static void PaintFrame(SKCanvas c, SKRect box, string icon, CharmType type, bool isAtWork)
    {
        var look = CharmLook.Of(type);
        var outer = CharmLook.Shape(type, box);
        using var shape = Crystal.Path(outer);
        c.DrawPath(shape, Paints.Pen(Col.Ink, 7));
        c.Bevel(outer, 4.5f, isAtWork ? Crystal.Charge : look.mid, look.night);
        using var window = Crystal.Path(Crystal.Inset(outer, 4.5f));
        c.DrawPath(window, Paints.Fill(look.night));
        Icons.Bare(c, icon, Paints.Around(box.MidX, box.MidY, box.Width * 0.68f), 0.42f);
    }

    static void PaintLight(SKCanvas c, SKRect box, string icon, CharmType type)
    {
        var look = CharmLook.Of(type);
        using var window = Crystal.Path(Crystal.Inset(CharmLook.Shape(type, box), 4.5f));
        c.DrawPath(window, Paints.Fill(box, look.light, look.deep));
        Icons.Bare(c, icon, Paints.Around(box.MidX, box.MidY, box.Width * 0.68f));
    }
}
