using SkiaSharp;
using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>A face in a frame.</summary>
public class Portrait : Element
{
    /// <summary>A figure by its path, such as "enemies/wolf".</summary>
    public string figure { get; set => Set(ref field, value); } = "";
    public int skin { get; set => Set(ref field, value); }
    public SKColor color { get; set => Set(ref field, value); } = Col.Red;

    /// <summary>Shows a mere shape: a promise, not a picture.</summary>
    public bool locked { get; set => Set(ref field, value); }

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        if (figure != "") canvas.Portrait(box, Graphics.current.Character(figure), skin, color, locked);
    }
}
