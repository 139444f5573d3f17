using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>The way to another page: its picture and its name, perhaps with a second line.</summary>
public sealed class PageDoor : GameButton
{
    readonly string key;
    readonly Label title, second;

    public PageDoor(string symbol, string key)
    {
        this.key = key;
        face.Add(new Card());
        face.Add(new Picture { anchor = new(0, 0.5f), pivot = new(0, 0.5f), sizeDelta = new(84, 84), anchoredPosition = new(22, 3), sprite = symbol });
        face.Add(title = new Label { style = Styles.CardName.At(34), align = Align.Left });
        face.Add(second = new Label { anchorMin = new(0, 0), anchorMax = new(1, 0), pivot = new(0.5f, 0), sizeDelta = new(-188, 40),
            anchoredPosition = new(30, 18), style = Styles.CardNote, align = Align.Left });
        face.Add(new Chevron { anchor = new(1, 0.5f), pivot = new(1, 0.5f), sizeDelta = new(24, 34), anchoredPosition = new(-24, 3) });
        note = "";
    }

    public string note
    {
        set
        {
            second.text = value;
            title.insets = (124, 0, 64, value == "" ? 6 : 46);
        }
    }

    public void InitStrings() => title.text = LM.Get(key);
}

/// <summary>There is more that way.</summary>
public sealed class Chevron : Element
{
    public SKColor color { get; init; } = Col.PaperShade.Shade(0.6f);

    /// <summary>For buttons, where everything has an outline.</summary>
    public bool isOutlined { get; init; }

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        using var line = new SKPathBuilder();
        line.MoveTo(box.Left, box.Top);
        line.LineTo(box.Right - 6, box.MidY);
        line.LineTo(box.Left, box.Bottom);
        using var path = line.Detach();
        if (isOutlined) canvas.DrawPath(path, Paints.Pen(Col.Ink, 20));
        canvas.DrawPath(path, Paints.Pen(color, 9));
    }
}
