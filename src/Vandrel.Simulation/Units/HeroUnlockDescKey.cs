using System.Globalization;

namespace Vandrel.Simulation;

/// <summary>How a locked hero can be won.</summary>
/// <param name="amount">The stage, or the number of the time challenge.</param>
public readonly record struct HeroUnlockDescKey(string descKey, int amount, bool isTimeChallenge)
{
    const int SIZE = 60;

    /// <summary>For the lock itself. Empty if nothing leads to this hero.</summary>
    public string GetPlace() => amount == 0 ? "" : LM.Get(isTimeChallenge ? "STAGE_TIME_CHALLENGE" : "STAGE_ADVENTURE", amount);

    string digits => amount.ToString(CultureInfo.InvariantCulture);

    public string GetString() => Format(digits);
    public string GetStringDarkBrownAmount() => Format(VM.csdb(digits));
    string Format(string amount) => LM.Get(descKey, "\n" + VM.SizeText(amount, SIZE) + "\n");
}
