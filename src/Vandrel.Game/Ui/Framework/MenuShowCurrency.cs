/*
 * Shows a currency as icon and number on a plate, in one of two ways. With a purse set, Update
 * compares the player's amount with the last one shown and calls SetCurrency when it differs or
 * the state has just changed. Without a purse Update does nothing, and a screen calls SetCurrency
 * itself, for a price for example.
 */
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>An amount of one currency.</summary>
public sealed class MenuShowCurrency : VndBehaviour
{
    /// <summary>What the player has of it. The counter follows by itself.</summary>
    public CurrencyType? purse
    {
        get;
        set
        {
            // NaN equals nothing, so the next Update writes the text even if the new amount is the
            // same or 0.
            if (value != field) shown = double.NaN;
            field = value;
        }
    }

    double shown;

    public readonly Picture image;

    /// <summary>Where collected currency flies to.</summary>
    public readonly Picture imageCurrency;
    public readonly Label text;

    public MenuShowCurrency() => Children =
    [
        image = new Picture { sprite = "plate" },
        imageCurrency = new Picture(),
        text = new Label { steady = true, align = Align.Right, style = Styles.Number },
    ];

    protected override void Arrange()
    {
        var h = height;
        // At height 100 the icon spans -19 to 103 and stands out over the plate; the text starts
        // at 105, just clear of it.
        imageCurrency.area = (h * -0.19f, h * -0.11f, h * 1.22f, h * 1.22f);
        text.insets = (h * 1.05f, 0, h * 0.42f, 0);
        text.fontSize = h * 0.54f;
    }

    protected override void Update(float dt)
    {
        if (purse is not { } type) return;
        var money = manager.sim.GetCurrency(type);
        if (money.amount == shown && !manager.stateJustChanged) return;
        shown = money.amount;
        SetCurrency(type, money.GetString(), setColor: true);
    }

    public void SetCurrency(CurrencyType v, string amount, bool setColor = false, GameMode coinType = GameMode.STANDARD, bool showIcon = true)
    {
        imageCurrency.active = showIcon;
        if (showIcon)
            imageCurrency.sprite = coinType switch
            {
                GameMode.RIFT => UiData.spriteCurrencyGoldSquare,
                GameMode.CRUSADE => UiData.spriteCurrencyGoldTriangle,
                GameMode.STANDARD => UiData.currencySprites[(int)v],
                _ => imageCurrency.sprite,
            };
        text.text = amount;
        if (setColor) text.color = UiData.colorCurrencyTypes[(int)v];
    }
}
