using SkiaSharp;

namespace Vandrel.Engine;

// Components of the interface kit as elements: properties in, picture out.

/// <summary>Ground of a screen or popup. Nothing below it can be touched.</summary>
public class Panel : Element
{
    public Panel() => touchable = true;
    public override void Paint(SKCanvas canvas, SKRect box) => canvas.Panel(box);
}

/// <summary>One thing in a list.</summary>
public class Card : Element
{
    public bool selected { get; set => Set(ref field, value); }
    public bool locked { get; set => Set(ref field, value); }
    public override void Paint(SKCanvas canvas, SKRect box) => canvas.Card(box, selected, locked);
}

/// <summary>Sunken area. Never something to touch.</summary>
public class Well : Element
{
    public override void Paint(SKCanvas canvas, SKRect box) => canvas.Well(box);
}

/// <summary>Title of a popup, half over its upper edge.</summary>
public class Ribbon : Element
{
    public string text { get; set => Set(ref field, value); } = "";
    public Tone tone { get; set => Set(ref field, value); } = Tone.Red;
    public override void Paint(SKCanvas canvas, SKRect box) => canvas.Ribbon(box, text, tone);
}

/// <summary>Line between groups.</summary>
public class Divider : Element
{
    public bool onPaper { get; set => Set(ref field, value); }
    public override void Paint(SKCanvas canvas, SKRect box) => canvas.Divider(box.Left, box.Right, box.MidY, onPaper);
}

/// <summary>Plain coloured area, also as a veil behind popups.</summary>
public class Fill : Element
{
    public SKColor color { get; set => Set(ref field, value); } = new(0x12, 0x0B, 0x2B, 0xBC);
    public float radius { get; set => Set(ref field, value); }
    protected override bool isPlain => true;
    public override void Paint(SKCanvas canvas, SKRect box) => canvas.Round(box, radius, color);
}

public class Bar : Element
{
    public float value { get; set => Set(ref field, float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1)); }

    /// <summary>The value before the last change, shown pale behind it.</summary>
    public float ghost { get; set => Set(ref field, value); }

    /// <summary>Number of segments.</summary>
    public int cuts { get; set => Set(ref field, value); }
    public SKColor color { get; set => Set(ref field, value); } = Col.Blue;
    public string? text { get; set => Set(ref field, value); }
    public override void Paint(SKCanvas canvas, SKRect box) => canvas.Bar(box, value, color, ghost, cuts, text is "" ? null : text);
}

/// <summary>Bubble that points up at what it explains.</summary>
public class Tooltip : Element
{
    public string text { get; set => Set(ref field, value); } = "";

    /// <summary>Where the tip stands, from the left edge.</summary>
    public float tip { get; set => Set(ref field, value); }

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        canvas.SoftShadow(box, Dim.RadiusM, 8, 10, 0.5f);
        var x = box.Left + tip;
        using var tail = Paints.SoftPoly(4, x - 22, box.Top + 10, x + 22, box.Top + 10, x, box.Top - 22);
        canvas.DrawPath(tail, Paints.Pen(Col.Ink, 8));
        canvas.Round(box.In(-4), Dim.RadiusM + 4, Col.Ink);
        canvas.Round(box, Dim.RadiusM, Col.Paper.Light(0.4f), Col.Paper);
        canvas.DrawPath(tail, Paints.Fill(Col.Paper.Light(0.4f)));
        var inner = box.In(20, 6);
        var words = RichText.Fit(text, inner.Width, inner.Height, Styles.CardBody.At(28), true, true);
        words.Paint(canvas, inner.Left, inner.MidY - words.height / 2, inner.Width, Align.Centre);
    }
}
