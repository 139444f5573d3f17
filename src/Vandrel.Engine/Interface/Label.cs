using System.Numerics;
using SkiaSharp;

namespace Vandrel.Engine;

/// <summary>Text in a box. One line shrinks until it fits; a wrapped one may have marks (<see cref="RichText"/>) and shrinks as a whole.</summary>
public class Label : Element
{
    public string text { get; set => SetSized(ref field, value ?? ""); } = "";
    public TextStyle style { get; set => SetSized(ref field, value); } = Styles.PanelBody;
    public Align align { get; set => Set(ref field, value); } = Align.Centre;

    /// <summary>Where lines stand when the box is higher than they are: 1 at the top, 0 at the bottom.</summary>
    public float valign { get; set => Set(ref field, value); } = 0.5f;

    public bool wrap { get; set => SetSized(ref field, value); }

    /// <summary>The ground is light.</summary>
    public bool onPaper { get; set => Set(ref field, value); }

    /// <summary>Digits keep their places, for numbers that change often.</summary>
    public bool steady { get; set => Set(ref field, value); }

    /// <summary>How many letters of a wrapped text are there already. The others keep their places.</summary>
    public int letters { get; set => Set(ref field, value); } = int.MaxValue;

    /// <summary>The own box follows the text.</summary>
    public bool fitWidth { get; set => SetSized(ref field, value); }
    public bool fitHeight { get; set => SetSized(ref field, value); }

    // Screens set these in every frame: the same value again makes no new style.
    public float fontSize { get => style.Size; set { if (value != style.Size) style = style.At(value); } }
    public SKColor color { get => style.Colour; set { if (value != style.Colour) style = style.With(value); } }
    public SKColor? outline { get => style.Outline; set { if (value != style.Outline) style = style with { Outline = value }; } }

    public float preferredWidth => wrap ? new RichText(text, float.MaxValue, style, onPaper).width : Text.Width(text, style);
    public float preferredHeight => wrap ? new RichText(text, width, style, onPaper).height : style.Size * 1.32f;

    protected override void Arrange()
    {
        if (fitWidth) SetSize(0, preferredWidth);
        if (fitHeight) SetSize(1, preferredHeight);
    }

    protected override float bleed => style.Size * 0.5f;

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        if (text == "" || box.Width < 1) return;
        if (wrap)
        {
            var t = fitHeight ? new RichText(text, box.Width + 0.5f, style, onPaper)
                : RichText.Fit(text, box.Width + 0.5f, box.Height, style, onPaper, align == Align.Centre);
            t.Paint(canvas, box.Left, box.Top + (box.Height - t.height) * (1 - valign), box.Width, align, letters);
        }
        else if (steady)
        {
            var t = style;
            float w = Text.SteadyWidth(text, t), x = align switch { Align.Left => box.Left, Align.Right => box.Right, _ => box.MidX };
            if (w > box.Width)
            {
                t = t.At(t.Size * box.Width / w);
                Graphics.current.onSqueezed?.Invoke(text, t.Size, false);
            }
            canvas.Steady(text, x, box.MidY + t.Size * 0.355f, t, align);
        }
        else canvas.Fit(text, fitWidth ? box.In(-1, 0) : box, style, align);
    }
}
