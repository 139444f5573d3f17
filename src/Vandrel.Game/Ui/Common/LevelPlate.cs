/*
 * Paints a rounded plate with a localised word and the level side by side, centred as a pair.
 * Text, gap and rounding all follow from the box's height.
 */
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>"Lv 41" on its dark plate: the lime word needs the dark.</summary>
public sealed class LevelPlate : Element
{
    /// <summary>As the player counts, from 1.</summary>
    public int level { get; set => Set(ref field, value); }

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        canvas.Round(box, box.Height / 2, Col.Ink);
        canvas.Round(box.In(3), box.Height / 2 - 3, Col.PanelDeep, Col.Panel);
        var style = Styles.Label.At(box.Height * 0.7f) with { Outline = null };
        string word = LM.Get("UI_HEROES_LV"), number = level.ToString(LM.culture);
        // Both widths and the gap are summed first to find the left start. A box 40 high gives
        // text of 28, a gap of 7 and a baseline 9.94 below the middle.
        float gap = style.Size * 0.25f, x = box.MidX - (Text.Width(word, style) + gap + Text.Width(number, style)) / 2, y = box.MidY + style.Size * 0.355f;
        x += canvas.Line(word, x, y, style.With(Col.Lime)) + gap;
        canvas.Line(number, x, y, style);
    }
}
