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

/// <summary>Bubble that points down at what it explains.</summary>
public class Tooltip : Element
{
    public string title { get; set => Set(ref field, value); } = "";
    public string text { get; set => Set(ref field, value); } = "";

    /// <summary>Where the tip stands, from the left edge.</summary>
    public float tip { get; set => Set(ref field, value); }

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        canvas.Tooltip(box, box.Left + (tip == 0 ? box.Width / 2 : tip), title);
        RichText.Fit(text, box.Width - 48, box.Height - 78, Styles.CardBody.At(26), true).Paint(canvas, box.Left + 24, box.Top + 60,
            box.Width - 48, Align.Left);
    }
}
