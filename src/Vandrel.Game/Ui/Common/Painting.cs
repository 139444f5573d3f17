using SkiaSharp;
using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>Something that is painted and never touched.</summary>
public class Painting(Action<SKCanvas, SKRect> paint) : Element
{
    public override void Paint(SKCanvas canvas, SKRect box) => paint(canvas, box);
}

/// <summary>Longer texts with marks in them.</summary>
public static class Prose
{
    /// <summary>In the middle of the height that it may take, and smaller if it needs more.</summary>
    public static void Passage(this SKCanvas c, string text, SKRect box, TextStyle style, Align align = Align.Left)
    {
        var t = RichText.Fit(text, box.Width, box.Height, style, false, align == Align.Centre);
        t.Paint(c, box.Left, box.MidY - t.height / 2, box.Width, align);
    }
}
