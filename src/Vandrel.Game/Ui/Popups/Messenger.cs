using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>A question or a notice with somebody who asks it. The picture says what it is about before anybody reads.</summary>
public sealed class Messenger : Popup
{
    const float PICTURE = 420, TEXT = 150, ANSWER = 122, GAP = 18, WIDTH = 780;

    readonly string header, body;
    readonly Label text;

    /// <param name="rows">The answers from the top. Two in a row share its width.</param>
    public Messenger(string header, string body, Tableau picture, params GameButton[][] rows) : base((90, 0, 900, 100), 680)
    {
        (this.header, this.body) = (header, body);
        picture.area = (30, 64, 840, PICTURE);
        popupRect.Add(picture);
        popupRect.Add(text = new Label { area = (60, 64 + PICTURE + 8, WIDTH, TEXT), style = Styles.PanelBody.At(36), wrap = true });
        var y = 64 + PICTURE + TEXT + 18;
        foreach (var row in rows)
        {
            var width = row.Length > 1 ? (WIDTH - GAP) / 2 : row[0] is PageDoor ? WIDTH : 480;
            var left = 450 - (row.Length * (width + GAP) - GAP) / 2;
            foreach (var (i, button) in row.Index())
            {
                button.area = (left + i * (width + GAP), y, width, ANSWER);
                popupRect.Add(button);
            }
            y += ANSWER + GAP;
        }
        y += 22;
        popupRect.area = (90, 930 - y / 2, 900, y);
    }

    /// <param name="what">Fills the body's placeholder.</param>
    public void InitStrings(string what = "") => SetText(LM.Get(header), LM.Get(body, what));

    public void SetText(string header, string body) => (textHeader.text, text.text) = (header, body);
}

/// <summary>How a message will look, so that nobody says yes to something unknown.</summary>
public sealed class MessagePreview : Element
{
    readonly Label time, text;

    public MessagePreview() => Children =
    [
        new Label { area = (124, 14, 300, 40), style = Styles.CardNote.At(25), align = Align.Left, text = "Vandrel" },
        time = new Label { area = (480, 14, 130, 40), style = Styles.CardNote.At(25), align = Align.Right },
        text = new Label { area = (124, 52, 490, 50), style = Styles.CardName.At(30), align = Align.Left },
    ];

    public void InitStrings() => (time.text, text.text) = (LM.Get("PAGES_NOTIFICATION_NOW"), LM.Get("NOTIF_FREE_CHEST"));

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        canvas.SoftShadow(box, 26, 10, 14, 0.5f);
        canvas.Round(box.In(-4), 30, Col.Ink);
        canvas.Round(box, 26, Col.White);
        ProgramIcon.Paint(canvas, Paints.Box(box.Left + 18, box.Top + 16, 86, 86));
    }
}
