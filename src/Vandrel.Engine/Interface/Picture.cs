/*
 * Paints a picture chosen by a name such as "card" or "coin/gold": the part before the slash picks
 * a surface of the kit, and names it doesn't know go to Icons. Paint adds what belongs to the
 * element, the clip for a partial fill and the tint, and leaves the shapes to Draw. Draw is static
 * and keeps no state, so RichText uses it too for pictures within a line.
 */
using SkiaSharp;

namespace Vandrel.Engine;

/// <summary>
/// A picture by its name: an icon of the table ("artifact_crown"), a symbol in colours ("coin/gold"),
/// or a surface of the kit ("button/green", "card", "panel", "well", "plate", "tabbar").
/// </summary>
public class Picture : Element
{
    /// <summary>
    /// Null becomes the empty name, for which Paint returns early, so Paint never hands null to
    /// Draw.
    /// </summary>
    public string sprite { get; set => Set(ref field, value ?? ""); } = "";

    /// <summary>Multiplied with the picture.</summary>
    public SKColor color { get; set => Set(ref field, value); } = SKColors.White;

    /// <summary>Visible share, from the left or upwards, for pictures that fill.</summary>
    public float fillAmount { get; set => Set(ref field, Math.Clamp(value, 0, 1)); } = 1;
    public bool fillUpwards { get; set => Set(ref field, value); }

    /// <summary>Shows a button of the kit pushed in.</summary>
    public bool pressed { get; set => Set(ref field, value); }

    /// <summary>Only the outline shape in one colour: something that is not known yet.</summary>
    public bool locked { get; set => Set(ref field, value); }

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        if (sprite == "" || fillAmount <= 0) return;
        canvas.Save();
        // Only the edge where the filling ends cuts the picture; the other sides move out by
        // bleed. A box 200 wide that starts at 10 and is filled to 0.25 is cut at 60.
        if (fillAmount < 1)
            canvas.ClipRect(fillUpwards
                ? new(box.Left - bleed, box.Bottom - box.Height * fillAmount, box.Right + bleed, box.Bottom + bleed)
                : new(box.Left - bleed, box.Top - bleed, box.Left + box.Width * fillAmount, box.Bottom + bleed));
        if (color != SKColors.White)
        {
            using var tint = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(color, SKBlendMode.Modulate) };
            canvas.SaveLayer(new SKRect(box.Left - 20, box.Top - 20, box.Right + 20, box.Bottom + 20), tint);
        }
        Draw(canvas, sprite, box, locked, pressed);
        canvas.RestoreToCount(1);
    }

    /// <summary>
    /// pressed counts only for buttons, and locked only for icons without a slash; a locked card
    /// comes from the name "card/locked" instead.
    /// </summary>
    public static void Draw(SKCanvas canvas, string sprite, SKRect box, bool locked = false, bool pressed = false)
    {
        var parts = sprite.Split('/');
        switch (parts[0])
        {
            case "button":
                // A button must name its colour after the slash. Low buttons get smaller corners:
                // at a height of 50 the radius is at most 17.
                canvas.Body(box, Surface(parts[1]), pressed, Math.Min(Dim.RadiusM, box.Height * 0.34f));
                break;
            case "panel": canvas.Panel(box); break;
            case "card": canvas.Card(box, sprite == "card/selected", sprite == "card/locked"); break;
            case "well": canvas.Well(box); break;
            case "tab" when parts.Length == 1:
                canvas.Round(box.In(0, 5), Dim.RadiusM - 4, Col.Ink.Fade(0.65f));
                canvas.Round(box.In(3, 8), Dim.RadiusM - 6, new(0x51, 0x47, 0x8C), new(0x40, 0x37, 0x7A));
                break;
            case "tab":
                canvas.Round(box, 28, Col.Ink);
                canvas.Round(box.In(5), 24, new(0x8C, 0x7C, 0xE6), new(0x50, 0x44, 0xA0));
                canvas.RoundLine(box.In(7), 22, Col.White.Fade(0.32f), 3);
                canvas.Glow(box.MidX, box.Top + 68, 96, Col.White.Fade(0.28f));
                break;
            case "tabbar":
                canvas.DrawRect(box.Move(0, 6), Paints.Fill(Col.Ink));
                canvas.DrawRect(box, Paints.Fill(box, new(0x4A, 0x40, 0x88), new(0x2D, 0x25, 0x59)));
                canvas.DrawRect(new(box.Left, box.Top - 5, box.Right, box.Top), Paints.Fill(Col.Ink));
                canvas.DrawRect(new(box.Left, box.Top, box.Right, box.Top + 4), Paints.Fill(Col.PanelEdge));
                break;
            case "plate":
                canvas.Round(box, box.Height / 2, Col.Ink.Fade(0.9f));
                canvas.Round(box.In(4), box.Height / 2 - 4, Col.PanelDeep.Fade(0.95f), Col.Panel.Fade(0.95f));
                canvas.RoundLine(box.In(4.5f), box.Height / 2 - 4, Col.PanelEdge.Fade(0.6f), 2);
                break;
            default:
                // The smaller side counts: in a box of 120 by 80 the picture is 80 large and
                // centred.
                var size = Math.Min(box.Width, box.Height);
                if (parts.Length == 1) Icons.Paint(canvas, sprite, Paints.Around(box.MidX, box.MidY, size), locked);
                else Icons.Named(canvas, sprite, box.MidX, box.MidY, size);
                break;
        }
    }

    /// <summary>
    /// An unknown name gets the last colour instead of failing.
    /// </summary>
    static SKColor Surface(string name) => name switch
    {
        "green" => Col.Green,
        "blue" => Col.Blue,
        "gold" => Col.Gold,
        "red" => Col.Red,
        "violet" => new(0x6A, 0x5C, 0xB8),
        "dear" => new(0x85, 0x79, 0xB5),    // possible, but too expensive
        _ => new(0xA7, 0xA1, 0xB5),         // not possible now
    };
}
