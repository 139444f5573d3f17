/*
 * Shows a buying button with up to two lines, each an optional symbol and a text. Screens set the
 * texts, icon types and flags and the button's interactable; nothing changes at once, as Update
 * reads them all and rewrites sprites and colours each time. It ends with ResetIcons, which places
 * both lines through Line. The static methods translate a currency or a shop pack into the icon
 * type to set.
 */
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Buys or upgrades something: the price above, what it gives below.</summary>
public sealed class ButtonUpgradeAnim : VndBehaviour
{
    public enum IconType { NONE, GOLD, SCRAPS, MYTHSTONES, CREDITS, TOKENS, UPGRADE_ARROW, SKILL_POINT, AEONS, CANDY, POCKET_MONEY }

    static readonly SKColor colorCantAfford = new(0xFF, 0x9C, 0x94);

    public ButtonUpgradeAnim()
    {
        Add(gameButton = new GameButton { look = "green" });
        gameButton.face.Add(textUp = new Label { anchor = new(0.5f, 0.5f), style = Styles.Number });
        gameButton.face.Add(textDown = new Label { anchor = new(0.5f, 0.5f), style = Styles.Button });
        gameButton.face.Add(iconUp = new Picture { anchor = new(0.5f, 0.5f) });
        gameButton.face.Add(iconDown = new Picture { anchor = new(0.5f, 0.5f) });
    }

    public GameButton gameButton { get; }
    public readonly Label textUp, textDown;
    public readonly Picture iconUp, iconDown;
    public IconType iconUpType { get; set; }
    public IconType iconDownType { get; set; }

    /// <summary>The next step is a special one: the button turns golden.</summary>
    public bool isLevelUp { get; set; }

    /// <summary>For the screens: a tap explains instead of buying.</summary>
    public bool openWarningPopup { get; set; }
    /// <summary>
    /// Gives the look of a button that can't be used, while gameButton.interactable, and with it
    /// the colour of the texts, stays as it is.
    /// </summary>
    public bool fakeDisabled { get; set; }

    public string spriteNormal { get; set; } = "button/green";
    public string spriteNotInteractable { get; set; } = "button/dear";

    /// <summary>A price is red while the button can't be used.</summary>
    public bool textCantAffordColorChange { get; set; } = true;
    /// <summary>
    /// Treats the price as too dear even while the button can be used. Like the automatic case, it
    /// colours only a line whose icon is a price.
    /// </summary>
    public bool textCantAffordColorChangeManual { get; set; }
    /// <summary>
    /// The two forced flags turn their text red whatever the icon or the button says, and win over
    /// the exemption below.
    /// </summary>
    public bool textUpCantAffordColorChangeForced { get; set; }
    public bool textDownCantAffordColorChangeForced { get; set; }
    public bool textUpNoCantAffordColorChangeForced { get; set; }

    /// <summary>
    /// Update writes the sprite itself, so the button must not put its own in between.
    /// </summary>
    protected override void Init() => gameButton.dontTouchSprite = true;

    // Gold is missing: it looks different in every mode.
    static readonly Dictionary<IconType, string> icons = new()
    {
        [IconType.NONE] = "",
        [IconType.SCRAPS] = UiData.currencySprites[(int)CurrencyType.SCRAP],
        [IconType.MYTHSTONES] = UiData.currencySprites[(int)CurrencyType.MYTHSTONE],
        [IconType.CREDITS] = UiData.currencySprites[(int)CurrencyType.GEM],
        [IconType.TOKENS] = UiData.currencySprites[(int)CurrencyType.TOKEN],
        [IconType.AEONS] = UiData.currencySprites[(int)CurrencyType.AEON],
        [IconType.CANDY] = UiData.currencySprites[(int)CurrencyType.CANDY],
        [IconType.POCKET_MONEY] = PurseSign.SPRITE,
        [IconType.UPGRADE_ARROW] = "up/white",
        [IconType.SKILL_POINT] = "star/starpurple",
    };

    /// <summary>
    /// Each type but GOLD needs an entry in icons; a new one without it throws here, and Update
    /// calls this for both lines.
    /// </summary>
    public string GetSpriteFromIconType(IconType iconType) => iconType == IconType.GOLD ? manager.spriteGoldIcon : icons[iconType];

    public static IconType GetIconTypeFromCurrency(CurrencyType currency) => currency switch
    {
        CurrencyType.GOLD => IconType.GOLD,
        CurrencyType.SCRAP => IconType.SCRAPS,
        CurrencyType.MYTHSTONE => IconType.MYTHSTONES,
        CurrencyType.GEM => IconType.CREDITS,
        CurrencyType.TOKEN => IconType.TOKENS,
        CurrencyType.AEON => IconType.AEONS,
        CurrencyType.CANDY => IconType.CANDY,
        _ => throw new NotImplementedException($"No button shows {currency}."),
    };

    /// <summary>What the pack is paid with.</summary>
    public static IconType GetIconType(ShopPack pack) =>
        pack.isIAP ? IconType.POCKET_MONEY : pack.cost > 0 ? GetIconTypeFromCurrency(pack.currency) : IconType.NONE;

    protected override void Update(float dt)
    {
        var works = gameButton.interactable;
        gameButton.raycastTarget.sprite = !works || fakeDisabled ? spriteNotInteractable : isLevelUp ? "button/gold" : spriteNormal;
        // Binds as (!works && textCantAffordColorChange) || textCantAffordColorChangeManual, so
        // the manual flag does not depend on the button.
        var dear = !works && textCantAffordColorChange || textCantAffordColorChangeManual;
        textUp.color = textUpCantAffordColorChangeForced || dear && IsPrice(iconUpType) && !textUpNoCantAffordColorChangeForced ? colorCantAfford : Col.White;
        textDown.color = textDownCantAffordColorChangeForced || dear && IsPrice(iconDownType) ? colorCantAfford : Col.White;
        iconUp.sprite = GetSpriteFromIconType(iconUpType);
        iconDown.sprite = GetSpriteFromIconType(iconDownType);
        // Comes after the sprites, because Line decides from them whether a symbol takes up room.
        ResetIcons();
    }

    /// <summary>
    /// SKILL_POINT counts as a price too; only an empty icon and the arrow never make a text red.
    /// </summary>
    static bool IsPrice(IconType type) => type is not (IconType.NONE or IconType.UPGRADE_ARROW);

    /// <summary>Each symbol stands before its text, and both together in the middle. A lone text takes the whole height.</summary>
    public void ResetIcons()
    {
        // At a height of 114, h is 100: with two texts the upper stands at 20.5 in size 36 and the
        // lower at -23 in size 27. An upper text alone moves to 0 and grows to 50, while a lower
        // one alone moves to 0 but keeps 27.
        var h = height - 14;
        var both = textUp.text != "" && textDown.text != "";
        Line(textUp, iconUp, both ? h * 0.205f : 0, Math.Clamp(h * (both ? 0.36f : 0.5f), 28, both ? 42 : 50));
        Line(textDown, iconDown, both ? h * -0.23f : 0, Math.Clamp(h * 0.27f, 24, 32));
    }

    void Line(Label text, Picture icon, float y, float size)
    {
        // Set first, as preferredWidth below depends on the font size.
        text.fontSize = size;
        icon.active = icon.sprite != "" && text.text != "";
        float symbol = icon.active ? size * 1.16f : 0, gap = symbol * 0.17f;
        // A small button has no room for such wide sides.
        var side = Math.Min(gameButton.margin, width / 10);
        // The text gives way, not the symbol: it gets what the sides, symbol and gap leave over.
        var w = Math.Min(text.preferredWidth + 2, width - 2 * side - symbol - gap);
        text.sizeDelta = new(w, size * 1.2f);
        // Text and symbol are centred as a pair. With size 50 and w 100, symbol is 58 and gap
        // 9.86, so the text sits at 33.93 and the symbol at -54.93, and the pair reaches from
        // -83.93 to 83.93. Without a symbol both terms are 0 and the text is in the middle.
        text.anchoredPosition = new((symbol + gap) / 2, y + 3);
        icon.sizeDelta = new(symbol, symbol);
        icon.anchoredPosition = new(-(w + gap) / 2, y + 3);
    }
}
