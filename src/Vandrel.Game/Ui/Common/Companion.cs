using SkiaSharp;
using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>Somebody out in the open who has a word for the player. Fills the room where nothing has to be decided.</summary>
public sealed class Companion : Element
{
    const float SAY = 150;

    readonly string place;
    readonly SkeletonGraphic who;
    readonly Label text;

    public Companion(string figure, string place)
    {
        this.place = place;
        clip = true;
        clipRadius = 24;
        Children =
        [
            who = new SkeletonGraphic { anchor = new(0, 0), pivot = new(0.5f, 0), sizeDelta = new(300, 500), anchoredPosition = new(190, 78),
                art = Graphics.current.Character(figure) },
            text = new Label { anchor = new(0, 0), pivot = new(0, 1), sizeDelta = new(580, SAY - 20), style = Styles.CardBody.At(34),
                wrap = true, onPaper = true },
        ];
        who.SetAnimation("idle_1", true);
    }

    public string caption { set => text.text = value; }

    /// <summary>The bubble's upper edge, counted from below: beside the head, if there is room.</summary>
    float top => Math.Min(540, height - 36);

    protected override void Arrange()
    {
        text.anchoredPosition = new(362, top - 10);
        who.zoom = height < 600 ? 0.9f : 1.15f;
    }

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        canvas.Round(box, 28, Col.Ink);
        canvas.Scene(box.In(4), Graphics.current.Place(place), 24, 900);
        var say = Paints.Box(box.Left + 332, box.Bottom - top, 640, SAY);
        using var tail = Paints.SoftPoly(6, say.Left + 30, say.MidY - 10, say.Left - 44, say.MidY + 46, say.Left + 30, say.MidY + 44);
        canvas.DrawPath(tail, Paints.Pen(Col.Ink, 10));
        canvas.Round(say.In(-5), 32, Col.Ink);
        canvas.Round(say, 27, Col.Paper.Light(0.4f), Col.Paper);
        canvas.DrawPath(tail, Paints.Fill(Col.Paper));
    }
}
