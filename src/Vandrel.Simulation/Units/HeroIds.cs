namespace Vandrel.Simulation;

/// <summary>Who can speak or fight. The ids stand in saves and name a hero's pictures and sounds.</summary>
public static class HeroIds
{
    public const string
        HORATIO = "HORATIO",
        THOUR = "THOUR",
        IDA = "IDA",
        KIND_LENNY = "KIND_LENNY",
        DEREK = "DEREK",
        SHEELA = "SHEELA",
        BOMBERMAN = "BOMBERMAN",
        SAM = "SAM",
        BLIND_ARCHER = "BLIND_ARCHER",
        JIM = "JIM",
        TAM = "TAM",
        WARLOCK = "WARLOCK",
        GOBLIN = "GOBLIN",
        BABU = "BABU",
        DRUID = "DRUID";

    /// <summary>Other names of the same heroes, as texts and outfits use them.</summary>
    public const string HILT = HORATIO, BELLY = THOUR, VEXX = IDA, WENDLE = DEREK, V = SHEELA, BOOMER_BADLAD = BOMBERMAN, LIA = BLIND_ARCHER;

    /// <summary>They only talk.</summary>
    public const string ALCHEMY_AMBIENT = "ALCHEMY_AMBIENT", ALCHEMIST = "ALCHEMIST", MERCHANT = "MERCHANT", GREEN_MAN = "GREEN_MAN", WISE_SNAKE = "WISE_SNAKE";
}
