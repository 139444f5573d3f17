/*
 * Paints a plate from three values, which callers set one by one or all at once through Show,
 * where a game mode supplies the symbol, the colour and the key for the text.
 */
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Small coloured plate with a name or a kind.</summary>
public sealed class Chip : Element
{
    public string text { get; set => Set(ref field, value); } = "";
    public SKColor color { get; set => Set(ref field, value); } = Col.Blue;
    public string? symbol { get; set => Set(ref field, value); }

    public void Show(GameMode mode)
    {
        (var key, symbol, color) = Modes.Look(mode);
        text = LM.Get(key);
    }

    public override void Paint(SKCanvas canvas, SKRect box) => canvas.Chip(box, text, color, symbol);
}
