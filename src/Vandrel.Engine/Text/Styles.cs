using SkiaSharp;

namespace Vandrel.Engine;

public enum Align { Left, Centre, Right }

/// <summary>How a text looks. Em values are parts of the font size, so a shrunk text keeps its proportions.</summary>
public readonly record struct TextStyle(float Size, int Weight, SKColor Colour)
{
    public SKColor? Bottom { get; init; } = null;      // second colour of a vertical gradient
    public SKColor? Outline { get; init; } = null;
    public float OutlineEm { get; init; } = 0.15f;      // visible width outside the letter
    public float DropEm { get; init; } = 0.07f;         // outline repeated below: gives the letters weight
    public float PuffEm { get; init; } = 0;            // swells and rounds the letters of titles
    public float TrackEm => Outline == null ? 0 : 0.012f + PuffEm * 0.45f;   // outlined letters need air between them

    public TextStyle With(SKColor c) => this with { Colour = c, Bottom = null };
    public TextStyle At(float size) => this with { Size = size };
}

/// <summary>The type scale. Sizes are reference pixels; nothing is ever smaller than 22.</summary>
public static class Styles
{
    static readonly SKColor Warm = Col.Hex("#FFF1C9");

    // On dark or busy ground: white with plum outline.
    public static readonly TextStyle Display = new(84, 900, Col.White) { Bottom = Col.Hex("#FFD45C"), Outline = Col.Ink, PuffEm = 0.05f,
        OutlineEm = 0.13f, DropEm = 0.08f };
    public static readonly TextStyle Title = new(52, 900, Col.White) { Bottom = Warm, Outline = Col.Ink, PuffEm = 0.04f, OutlineEm = 0.13f };
    public static readonly TextStyle Heading = new(38, 900, Col.White) { Bottom = Warm, Outline = Col.Ink, PuffEm = 0.03f, OutlineEm = 0.13f };
    public static readonly TextStyle Button = new(34, 900, Col.White) { Outline = Col.Ink, PuffEm = 0.025f, OutlineEm = 0.12f };
    public static readonly TextStyle Number = new(32, 900, Col.White) { Outline = Col.Ink, PuffEm = 0.02f, OutlineEm = 0.13f };
    public static readonly TextStyle Label = new(26, 800, Col.White) { Outline = Col.Ink, PuffEm = 0.015f, OutlineEm = 0.13f, DropEm = 0.05f };
    public static readonly TextStyle Tiny = new(22, 800, Col.White) { Outline = Col.Ink, OutlineEm = 0.14f, DropEm = 0.04f };

    // On calm panels: no outline.
    public static readonly TextStyle PanelBody = new(28, 600, Col.Hex("#E9E3FF"));
    public static readonly TextStyle PanelNote = new(24, 600, Col.Muted);

    // On cream cards: plum, no outline.
    public static readonly TextStyle CardName = new(34, 900, Col.Ink);
    public static readonly TextStyle CardBody = new(28, 600, Col.Ink);
    public static readonly TextStyle CardNumber = new(28, 800, Col.Ink);
    public static readonly TextStyle CardNote = new(24, 700, Col.PaperText);
}
