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

    public const string CommonHeroSoundsBundle = "heroes/sounds/common";

    static readonly (string id, string folder, string sounds, bool hasInGameAssets)[] rows =
    [
        (HORATIO, "horatio", "horatio", true),
        (THOUR, "thour", "thour", false),
        (VEXX, "ida", "ida", false),
        (KIND_LENNY, "kindlenny", "kindlenny", true),
        (WENDLE, "wendle", "wendle", true),
        (V, "sheela", "sheela", false),
        (BOOMER_BADLAD, "bomberman", "bomberman", false),
        (SAM, "sam", "sam", true),
        (LIA, "blindarcher", "lia", true),
        (JIM, "jim", "jim", false),
        (TAM, "tam", "tam", false),
        (WARLOCK, "warlock", "warlock", true),
        (GOBLIN, "goblin", "goblin", true),
        (BABU, "babu", "babu", true),
        (DRUID, "druid", "druid", true),
    ];

    public static readonly IReadOnlyDictionary<string, string> HeroBundleByName = rows.ToDictionary(row => row.id, row => "heroes/" + row.folder);
    public static readonly IReadOnlyDictionary<string, string> HeroSoundsAssetBundleByName = rows.ToDictionary(row => row.id, row => "heroes/sounds/" + row.sounds);

    /// <summary>Not every hero brings something to the field.</summary>
    public static readonly IReadOnlyDictionary<string, string> HeroInGameAssetsBundleByName =
        rows.Where(row => row.hasInGameAssets).ToDictionary(row => row.id, row => "heroes/ingameassets/" + row.folder);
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
