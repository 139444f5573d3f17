/*
 * Draws one square of the wardrobe, either an outfit or the dice that stand for chance. Show and
 * ShowRandom fill it, and both go through Switch first, which decides which of the two pictures is
 * active. The selected setter is independent of them and only touches frame, layer and scale, so
 * the order in which filling and selecting happen doesn't matter.
 */
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>One outfit on its hanger.</summary>
public sealed class SkinInventoryButton : Element
{
    public readonly GameButton gameButton;
    readonly Fill frame, ground;
    readonly Portrait skinIcon;
    readonly Picture dice, lockIcon, equippedCheckmark;
    readonly Chip priceTag;
    readonly NewMark newBadge;

    /// <summary>
    /// All parts are created at once and later only switched on or off, since the same button
    /// serves one hero after another.
    /// </summary>
    public SkinInventoryButton() => Add(gameButton = new GameButton
    {
        Children =
        [
            frame = new Fill { insets = (-7, -7, -7, -7), color = Col.Gold, radius = 30, active = false },
            skinIcon = new Portrait(),
            ground = new Fill { color = Col.Ink, radius = 24, Children = [new Fill { insets = (5, 5, 5, 5), color = Col.Purple, radius = 19 }] },
            dice = new Picture { insets = (18, 18, 18, 18), sprite = "dice/dice" },
            lockIcon = new Picture { anchor = new(0.5f, 0.5f), sizeDelta = new(56, 56), sprite = "lock/lock" },
            priceTag = new Chip { anchorMin = new(0, 0), anchorMax = new(1, 0), sizeDelta = new(0, 38), anchoredPosition = new(0, 14), color = Col.PanelLight,
                symbol = UiData.currencySprites[(int)CurrencyType.GEM] },
            equippedCheckmark = new Picture { anchor = new(1, 0), sizeDelta = new(52, 52), anchoredPosition = new(-14, 16), sprite = "check/green" },
            newBadge = new NewMark { anchor = new(1, 1), pivot = new(1, 1), sizeDelta = new(110, 38), anchoredPosition = new(12, 12) },
        ],
    });

    /// <param name="price">Empty for what isn't sold, or sold already.</param>
    public void Show(SkinData skin, bool isAvailable, string price, bool isNew, bool isEquipped, CurrencyType currency = CurrencyType.GEM)
    {
        // Each property of the outfit is set anew below, because the button may still carry those
        // of another hero.
        Switch(isRandom: false);
        skinIcon.figure = HeroPortrait.GetFigure(skin.belongsTo.id);
        skinIcon.skin = skin.index;
        skinIcon.locked = lockIcon.active = !isAvailable;
        // The level is an index into the colour table only for outfits unlocked by evolving; the
        // rest are purple.
        skinIcon.color = skin.unlockType == SkinData.UnlockType.HERO_EVOLVE_LEVEL ? HeroPortrait.colorsHeroLevel[skin.targetEvolveLevel] : Col.Purple;
        // The price tag sits at the lower edge, so the lock moves 12 away from it when there is a
        // price and stays centred otherwise.
        lockIcon.anchoredPosition = new(0, price == "" ? 0 : 12);
        priceTag.active = price != "";
        (priceTag.text, priceTag.symbol) = (price, UiData.currencySprites[(int)currency]);
        newBadge.active = isNew;
        equippedCheckmark.active = isEquipped;
    }

    public void ShowRandom(bool isEquipped)
    {
        Switch(isRandom: true);
        // Chance can't be locked, sold or new, so these marks are cleared; the check is the only
        // one it can have.
        lockIcon.active = priceTag.active = newBadge.active = false;
        equippedCheckmark.active = isEquipped;
    }

    void Switch(bool isRandom)
    {
        skinIcon.active = !isRandom;
        // The ground also belongs to the dice alone, as a backdrop in place of the portrait.
        ground.active = dice.active = isRandom;
    }

    public bool selected
    {
        set
        {
            frame.active = value;
            // The chosen button grows to 118 * 1.12, about 132, and its frame reaches further
            // still, into the badge of its left neighbour. It therefore gets a higher layer than
            // the others.
            layer = value ? 1 : 0;
            this.SetScale(value ? 1.12f : 1);
        }
    }
}
