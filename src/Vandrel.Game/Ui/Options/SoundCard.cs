using SkiaSharp;
using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>A kind of sound with somebody who makes it. Switched off, they fall asleep.</summary>
public sealed class SoundCard : GameButton
{
    static readonly SKColor night = new(0x1E, 0x1A, 0x55, 0xB8);

    public readonly ButtonOnOff toggle;
    readonly Tableau picture;
    readonly Label title;
    readonly Tableau.Item[] awake, asleep;
    bool? shown;

    public SoundCard(string figure, string animation, string place, params Tableau.Item[] around)
    {
        awake = [new Tableau.Actor(figure, 0, 56, animation, 1.02f), .. around];
        asleep = [new Tableau.Actor(figure, -10, 56, "sway_1", 1.02f, from: 0.5f, still: true), new Tableau.Thing("zzz/zzz", 130, 318, 96)];
        face.Add(new Card());
        face.Add(picture = new Tableau { area = (18, 18, 300, 250), place = place, clipRadius = 14 });
        face.Add(title = new Label { area = (14, 276, 308, 52), style = Styles.CardName.At(34) });
        Add(toggle = new ButtonOnOff { area = (100, 332, 136, 68) });
        onClick = () => toggle.gameButton.onClick?.Invoke();
        // Most players want to hear everything, so that picture is ready when the page opens.
        isOn = true;
    }

    public string caption { set => title.text = value; }

    public bool isOn
    {
        set
        {
            toggle.isOn = value;
            if (value == shown) return;
            shown = value;
            picture.items = value ? awake : asleep;
            picture.veil = value ? SKColors.Transparent : night;
        }
    }
}
