/*
 * One row of the rune list, which its owner places and sizes. SetDetails switches between two
 * forms: icon, name, description and a button for a bought rune, or a smaller icon, the name and a
 * lock. It sets all that differs between them on each call, so a row can change to another rune at
 * any time.
 */
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>A rune of the list: what it does if the player has it, its shape and name if not.</summary>
public sealed class PanelRune : Element
{
    public const float HEIGHT = 158, HEIGHT_BLANK = 114;

    /// <summary>Of a rune that sits on the ring.</summary>
    const float WORN = 0.35f;

    public readonly GameButton buttonUse, buttonRemove;
    public readonly Picture imageIcon;

    readonly Card card;
    readonly Label textName, textDesc, textBlank;
    readonly Picture iconLock;

    public PanelRune() => Children =
    [
        card = new Card(),
        imageIcon = new Picture(),
        textName = new Label { area = (168, 12, 556, 46), style = Styles.CardName, align = Align.Left },
        textDesc = new Label { area = (168, 58, 556, 86), style = Styles.CardBody.At(26), align = Align.Left, valign = 1, wrap = true, onPaper = true },
        textBlank = new Label { area = (130, 30, 760, 48), style = Styles.CardName.At(32).With(Col.Muted), align = Align.Left },
        iconLock = new Picture { area = (940, 24, 60, 60), sprite = "lock/lock" },
        buttonUse = new GameButton { area = (744, 20, 274, 110), look = "green" },
        buttonRemove = new GameButton { area = (744, 20, 274, 110), look = "blue" },
    ];

    /// <summary>
    /// Empty until the first SetDetails.
    /// </summary>
    public string runeId { get; private set; } = "";

    public void InitStrings()
    {
        buttonUse.label = LM.Get("UI_RUNES_USE");
        buttonRemove.label = LM.Get("UI_RUNES_REMOVE");
    }

    /// <summary>
    /// A rune that can be removed is taken as worn: its icon is dimmed, and the button to remove it
    /// replaces the one to use it. That button doesn't look at isBought, so canRemove must be false
    /// for a rune that isn't bought.
    /// </summary>
    public void SetDetails(Rune rune, bool isBought, bool canUse, bool canRemove)
    {
        runeId = rune.id;
        card.locked = imageIcon.locked = !isBought;
        textName.active = textDesc.active = isBought;
        textBlank.active = iconLock.active = !isBought;
        textName.text = textBlank.text = LM.Get(rune.nameKey);
        textDesc.text = rune.GetDesc();
        imageIcon.sprite = UiData.GetSpriteRune(rune);
        imageIcon.area = isBought ? (24, 14, 122, 122) : (24, 12, 84, 84);
        imageIcon.alpha = canRemove ? WORN : 1;
        buttonUse.active = isBought && !canRemove;
        // A bought rune that can't be used now keeps its button, which just doesn't react.
        buttonUse.interactable = canUse;
        buttonRemove.active = canRemove;
    }
}
