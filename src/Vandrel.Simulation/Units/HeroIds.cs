namespace Vandrel.Simulation;

/// <summary>Who can speak or fight. The ids stand in saves; some heroes also go by the name that players know.</summary>
public static class HeroIds
{
    public const string
        HORATIO = "HORATIO", HILT = HORATIO,
        THOUR = "THOUR", BELLY = THOUR,
        VEXX = "IDA",
        KIND_LENNY = "KIND_LENNY",
        WENDLE = "DEREK",
        V = "SHEELA",
        BOOMER_BADLAD = "BOMBERMAN",
        SAM = "SAM",
        LIA = "BLIND_ARCHER",
        JIM = "JIM",
        TAM = "TAM",
        WARLOCK = "WARLOCK",
        GOBLIN = "GOBLIN",
        BABU = "BABU",
        DRUID = "DRUID";

    /// <summary>They only talk.</summary>
    public const string ALCHEMY_AMBIENT = "ALCHEMY_AMBIENT", ALCHEMIST = "ALCHEMIST", MERCHANT = "MERCHANT", GREEN_MAN = "GREEN_MAN", WISE_SNAKE = "WISE_SNAKE";
}

/// <summary>How a locked hero can be won.</summary>
public readonly record struct HeroUnlockDescKey(string descKey, int amount, bool isAmountHidden)
{
    const int SIZE = 60;

    string digits => amount.ToString(System.Globalization.CultureInfo.InvariantCulture);

    public string GetString() => Format(digits);
    public string GetStringDarkBrownAmount() => Format(VM.csdb(digits));
    string Format(string amount) => LM.Get(descKey, "\n" + VM.SizeText(amount, SIZE) + "\n");
}
