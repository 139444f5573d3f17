using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>The frame of every menu over the battle: ground, header with title and counters, the way back to the fight.</summary>
public sealed class TabMenu : Element
{
    public const float TOP = 113, HEADER = 90, TAB_BAR = 167;

    public readonly Picture topBarIcon;
    public readonly Label textMenuHeader;
    public readonly GameButton buttonMenuBack, buttonMenuTopBack;
    public readonly MenuShowCurrency[] menuShowCurrency = [new() { area = (706, 17, 244, 58) }, new() { area = (444, 17, 236, 58) }];

    /// <summary>Holds the pages of all screens that live in this frame.</summary>
    public readonly Element pages;

    public TabMenu() => Children =
    [
        new MenuGround { insets = (6, 0, 6, -60) },
        pages = new Element { insets = (0, HEADER, 0, TAB_BAR) },
        topBarIcon = new Picture { area = (34, 11, 72, 72) },
        buttonMenuBack = new GameButton { area = (26, 3, 88, 88), look = "blue", symbol = "back/white" },
        textMenuHeader = new Label { area = (124, 11, 566, 72), style = Styles.Title.At(46), align = Align.Left },
        .. menuShowCurrency,
        buttonMenuTopBack = new GameButton { area = (966, 1, 88, 88), look = "blue", symbol = "chevron/white" },
    ];

    public string header { set => textMenuHeader.text = value; }

    public void Show(Menu menu)
    {
        var isSubPage = menu.icon == "";
        buttonMenuBack.active = isSubPage;
        topBarIcon.active = !isSubPage;
        topBarIcon.sprite = menu.icon;
        header = menu.header == "" ? "" : LM.Get(menu.header);
    }

    /// <summary>The title ends where the counters begin.</summary>
    public void FitHeader()
    {
        var right = menuShowCurrency[1].active ? 418 : menuShowCurrency[0].active ? 690 : 950;
        if (textMenuHeader.width != right - 124) textMenuHeader.area = (124, 11, right - 124, 72);
    }
}
