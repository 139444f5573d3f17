using SkiaSharp;

namespace Vandrel.Engine;

/// <summary>Every colour that the interface may use. Screens never write hex values.</summary>
public static class Col
{
    public static readonly SKColor Ink = Hex("#2B1B3D");        // outlines, text on light
    public static readonly SKColor White = SKColors.White;
    public static readonly SKColor Panel = Hex("#2A2350");      // screen panels
    public static readonly SKColor PanelLight = Hex("#3B3270"); // upper part of a panel, inactive tabs
    public static readonly SKColor PanelEdge = Hex("#6A5CB8");  // bevelled edge of a panel
    public static readonly SKColor PanelDeep = Hex("#1B1638");  // wells, slots, tracks
    public static readonly SKColor Closed = Hex("#322966");     // behind what is still locked
    public static readonly SKColor ClosedLight = Hex("#54469C"); // its upper part
    public static readonly SKColor Paper = Hex("#FFF3DC");      // cards
    public static readonly SKColor PaperShade = Hex("#EBD3AC"); // lower edge of cards, dividers on cards
    public static readonly SKColor PaperText = Hex("#7A6480");  // secondary text on cards
    public static readonly SKColor Muted = Hex("#B7ACE6");      // secondary text on panels
    public static readonly SKColor Gold = Hex("#FFC53D");
    public static readonly SKColor Green = Hex("#57C84D");
    public static readonly SKColor Red = Hex("#E8505B");
    public static readonly SKColor Blue = Hex("#3FA7F5");
    public static readonly SKColor Purple = Hex("#A45BE8");
    public static readonly SKColor Grey = Hex("#9A93AE");
    public static readonly SKColor Lime = Hex("#ABE229");       // the word before a level, on dark plates only
    public static readonly SKColor Wood = Hex("#B4744A");
    public static readonly SKColor Shadow = Hex("#0E0822");     // below raised things
    public static readonly SKColor GreenText = Hex("#2E8B2A");  // amounts on cream paper
    public static readonly SKColor RedText = Hex("#C9303E");
    public static readonly SKColor BlueText = Hex("#1C74BE");

    public static SKColor Hex(string s) => SKColor.Parse(s);

    public static SKColor Mix(this SKColor a, SKColor b, float t) => new(
        (byte)(a.Red + (b.Red - a.Red) * t), (byte)(a.Green + (b.Green - a.Green) * t),
        (byte)(a.Blue + (b.Blue - a.Blue) * t), (byte)(a.Alpha + (b.Alpha - a.Alpha) * t));

    public static SKColor Fade(this SKColor c, float alpha) => c.WithAlpha((byte)(c.Alpha * alpha));

    /// <summary>
    /// The one shadow tone of a material. Saturated colours are multiplied by a rose tone (gold turns to warm orange
    /// instead of olive), pale colours by a lilac one (white turns to lilac instead of pink).
    /// </summary>
    public static SKColor Shade(this SKColor c, float t = 1f)
    {
        float max = Math.Max(c.Red, Math.Max(c.Green, c.Blue)), min = Math.Min(c.Red, Math.Min(c.Green, c.Blue));
        var s = max <= 0 ? 0 : (max - min) / max;
        float r = 0.78f + 0.08f * s, g = 0.74f - 0.12f * s, b = 0.90f - 0.14f * s;
        return c.Mix(new SKColor((byte)(c.Red * r), (byte)(c.Green * g), (byte)(c.Blue * b), c.Alpha), t);
    }

    /// <summary>The one light tone of a material: brighter and slightly warmer.</summary>
    public static SKColor Light(this SKColor c, float t = 0.5f) => c.Mix(Cream, t);

    static readonly SKColor Cream = Hex("#FFFBE6");
}

/// <summary>Distances and corner radii in the units of the canvas.</summary>
public static class Dim
{
    public const float RadiusM = 20, RadiusL = 32;
    public const float Line = 4;          // ink outline of controls
    public const float Lip = 6;           // darker bottom edge of buttons
    public const float TouchMin = 88;     // smallest clickable height or width
}

/// <summary>Durations in seconds.</summary>
public static class Motion
{
    public const float Toggle = 0.15f, PopupIn = 0.28f, PopupOut = 0.16f, TabSwitch = 0.18f, CardStagger = 0.07f;

    static float OutBack(float t) => 1 + 2.4f * MathF.Pow(t - 1, 3) + 1.4f * MathF.Pow(t - 1, 2);

    /// <summary>Popup entrance: grows from 80 % with a small overshoot while it fades in.</summary>
    public static (float Scale, float Alpha) Popup(float t) => (0.8f + 0.2f * OutBack(t), Math.Min(1, t * 2.5f));
}

/// <summary>Rarity is always shown by frame colour and by pips, never by colour alone.</summary>
public enum Rarity { None, Common, Uncommon, Rare, Epic, Legendary, Mythical }

public static class Rarities
{
    public static SKColor Colour(this Rarity r) => r switch
    {
        Rarity.Common => Col.Hex("#CC9547"),
        Rarity.Uncommon => Col.Hex("#5F9C00"),
        Rarity.Rare => Col.Hex("#0092DB"),
        Rarity.Epic => Col.Hex("#743B8B"),
        Rarity.Legendary => Col.Hex("#FF8300"),
        Rarity.Mythical => Col.Hex("#EF3C8D"),
        _ => Col.Hex("#7F74B8"),
    };
}
