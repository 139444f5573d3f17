using System.Numerics;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Slides into the window when something of its currency was collected, and out again.</summary>
public sealed class PanelCurrencySide : Element
{
    const float MovePeriod = 0.3f, Period = 5, XOffset = -230;

    readonly Element slider;
    readonly MenuShowCurrency panelCurrency;
    float timer = Period;
    double shownAmount = double.NaN;

    public PanelCurrencySide() => Add(slider = new Element { active = false, Children = [panelCurrency = new MenuShowCurrency { insets = (16, 0, 10, 0) }] });

    public CurrencyType currencyType { get; private set; }
    public bool isFree => timer >= Period;

    public Element imageCurrency => panelCurrency.imageCurrency;

    /// <summary>Where its symbol will stand while it is seen.</summary>
    public Vector2 currencyFinalPosReference => imageCurrency.position + new Vector2(XOffset - slider.anchoredPosition.X, 0);

    public void SetCurrency(CurrencyType type, double amount)
    {
        if (amount != shownAmount || type != currencyType)
            panelCurrency.SetCurrency(type, GameMath.GetFlooredDoubleString(amount), setColor: true);
        (shownAmount, currencyType) = (amount, type);
    }

    /// <summary>Its time begins anew, from wherever it stands.</summary>
    public void Stay() => timer = Math.Clamp(Math.Min(timer, Period - timer), 0, MovePeriod);

    /// <summary>The first coin wants to know where it goes before anybody has seen the counter.</summary>
    protected override void Init() => slider.Layout();

    protected override void Update(float dt)
    {
        slider.active = !isFree;
        if (isFree) return;
        timer += dt;
        if (isFree) currencyType = CurrencyType.GOLD;
        slider.SetAnchorPosX(XOffset * Easing.At(Ease.OutSine, Math.Clamp(Math.Min(timer, Period - timer) / MovePeriod, 0, 1)));
    }
}
