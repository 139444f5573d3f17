using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>The guide has a word for the player, and somebody has an answer for the guide. Fills the room where nothing has to be decided.</summary>
public sealed class Remark : Element
{
    static readonly Tableau.Item guide = new Tableau.Actor("guides/hedge", -322, 44, zoom: 1.1f);

    readonly Tableau picture;
    readonly Speech speech;

    public Remark(string place) => Children =
    [
        picture = new Tableau { place = place, span = 878, insets = (4, 4, 4, 4), items = [guide] },
        // Beside his head, however high the picture is.
        speech = new Speech { anchor = new(0, 0), pivot = new(0, 1), sizeDelta = new(566, 130), anchoredPosition = new(308, 426), tail = 84, fontSize = 36 },
    ];

    public Remark(string text, string place, params Tableau.Item[] answer) : this(place) => Say(text, answer);

    public void Say(string text, params Tableau.Item[] answer)
    {
        if (speech.text == text) return;
        speech.text = text;
        picture.items = [guide, .. answer];
    }
}
