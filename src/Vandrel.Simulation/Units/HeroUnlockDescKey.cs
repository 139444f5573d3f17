using System.Globalization;

namespace Vandrel.Simulation;

/// <summary>How a locked hero can be won.</summary>
public readonly record struct HeroUnlockDescKey(string descKey, int amount, bool isAmountHidden)
{
    const int SIZE = 60;

    string digits => amount.ToString(CultureInfo.InvariantCulture);

    public string GetString() => Format(digits);
    public string GetStringDarkBrownAmount() => Format(VM.csdb(digits));
    string Format(string amount) => LM.Get(descKey, "\n" + VM.SizeText(amount, SIZE) + "\n");
}
