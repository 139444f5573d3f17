/*
 * Holds the table of looks each hero can wear and turns it into SkinData entries of a Simulator.
 * FillAllSkins is the way in: for one hero it appends the evolve looks, whose ids GetEvolveSkinKey
 * computes, then the looks sold for gems, taken from that hero's rows, with GetTargetEvolveLevel
 * deriving the needed level from the family. It ends by noting in skinIndexRangePerHero which
 * stretch of allSkins belongs to the hero. The place of a hero in rows fixes the computed ids, so
 * a new hero goes at the end and no hero may move.
 */
using static Vandrel.Simulation.SkinFamily;

namespace Vandrel.Simulation;

/// <summary>All looks of all heroes. The ids stand in saves and must stay as they are.</summary>
public static class HeroSkins
{
    /// <summary>
    /// Each hero has a block of 30 numbers. The evolve looks take the first of them by computation
    /// and these constants follow: KIND_LENNY, in block 3, has 90 to 96 for evolving and 97 and up
    /// here. HORATIO starts at 8 because his evolve looks run to 7. A new look needs a number that
    /// is free within its hero's own block. The order of the numbers carries no meaning:
    /// BELLY_DIVER, 37, has index 9 and BELLY_PIJAMA, 38, has index 8.
    /// </summary>
    public const int
        HILT_SKELETON = 8, HILT_PIJAMA = 9, HILT_VIKING = 10, HILT_CHRISTMAS = 11,
        BELLY_DIVER = 37, BELLY_PIJAMA = 38, BELLY_ROBOT = 39, BELLY_FRANKENSTEIN = 40,
        VEXX_ROSA = 67, VEXX_PIJAMA = 68, VEXX_THOR = 69, VEXX_CHRISTMAS = 70,
        LENNY_ARCTIC = 97, LENNY_STEAMP = 98, LENNY_PIJAMA = 99, LENNY_REFERRAL = 100, LENNY_ZOMBIE = 101, LENNY_CHRISTMAS = 102,
        WENDLE_PUNK = 127, WENDLE_GENTMAN = 128, WENDLE_PIJAMA = 129, WENDLE_FISHERMAN = 130,
        V_PRINCIBE = 157, V_NINJA = 158, V_PIJAMA = 159, V_CHRISTMAS = 160,
        BOOMER_GASMASK = 187, BOOMER_SCIENTIST = 188, BOOMER_PIJAMA = 189, BOOMER_PRITE = 190,
        SAM_SECURITY = 217, SAM_JAIL = 218, SAM_PIJAMA = 219, SAM_GNOME = 220,
        LIA_PIJAMA = 247, LIA_POSTAPO = 248, LIA_SAMURAI = 249, LIA_MUMMY = 250,
        JIM_GNOME = 277, JIM_GUITAR = 278, JIM_PIJAMA = 279, JIM_JAZZ = 280,
        TAM_COWBOY = 307, TAM_PRIDE = 308, TAM_PIJAMA = 309, TAM_CLOWN = 310,
        WARLOCK_LUCHATOR = 337, WARLOCK_VAMPIRE = 338, WARLOCK_PIJAMA = 339, WARLOCK_CHRISTMAS = 340,
        GOBLIN_LEPRECH = 367, GOBLIN_TURIST = 368, GOBLIN_PIJAMA = 369, GOBLIN_BIRTHDAY = 370,
        BABU_WITCH = 397, BABU_QUEEN = 398, BABU_HIPO = 399, BABU_CHRISTMAS = 400,
        DRUID_FOREST = 428, DRUID_PIJAMA = 429, DRUID_CHRISTMAS = 430, DRUID_SHEEP = 431;

    const int IDS_PER_HERO = 30;

    /// <summary>
    /// One name for each evolve level from 0 to 6; the length of this array also sets how many
    /// looks evolving gives. An eighth entry would collide: THOUR's level 7 would get id 30 + 7 =
    /// 37, which is BELLY_DIVER, and index 8, which SkinData no longer treats as an evolve look.
    /// </summary>
    static readonly string[] evolveKeys =
        ["UI_LEVEL_ADVENTURER", "UI_LEVEL_COMMON", "UI_LEVEL_UNCOMMON", "UI_LEVEL_RARE", "UI_LEVEL_EPIC", "UI_LEVEL_LEGENDARY", "UI_LEVEL_MYTHICAL"];

    /// <summary>
    /// The needed evolve level isn't given here, as it follows from the family. An index must be
    /// above 7, since SkinData.GetName takes 1 to 7 for evolve looks and would add the hero's name
    /// to the text.
    /// </summary>
    readonly record struct Row(int id, SkinFamily family, int index, double gems, string nameKey);

    /// <summary>What gems buy, by hero. A hero's place here gives its block of ids.</summary>
    static readonly (string hero, Row[] skins)[] rows =
    [
        (HeroIds.HORATIO,
        [
            new(HILT_PIJAMA, Pajama, 8, 500, "PAJAMA_HILT_NAME"),
            new(HILT_SKELETON, Rare, 9, 1500, "SKELETON_HILT_NAME"),
            new(HILT_VIKING, Epic, 10, 1000, "VIKING_HILT_NAME"),
            new(HILT_CHRISTMAS, Christmas, 11, 3000, "SKIN_CHRISTMAS_HORATIO"),
        ]),
        (HeroIds.THOUR,
        [
            new(BELLY_PIJAMA, Pajama, 8, 500, "PAJAMA_BELLYLARF_NAME"),
            new(BELLY_DIVER, Rare, 9, 1500, "DIVER_BELLYLARF_NAME"),
            new(BELLY_ROBOT, Epic, 10, 1000, "ROBOT_BELLYLARF_NAME"),
            new(BELLY_FRANKENSTEIN, Halloween, 11, 1250, "SKIN_HALLOWEEN_BELLY"),
        ]),
        (HeroIds.IDA,
        [
            new(VEXX_PIJAMA, Pajama, 8, 500, "PAJAMA_VEXX_NAME"),
            new(VEXX_ROSA, Rare, 9, 1000, "ROSIE_VEXX_NAME"),
            new(VEXX_THOR, Epic, 10, 1500, "THOR_VEXX_NAME"),
            new(VEXX_CHRISTMAS, Christmas, 11, 2000, "SKIN_CHRISTMAS_VEXX"),
        ]),
        (HeroIds.KIND_LENNY,
        [
            new(LENNY_PIJAMA, Pajama, 8, 500, "PAJAMA_LENNY_NAME"),
            new(LENNY_ARCTIC, Rare, 9, 1500, "ARCTIC_LENNY_NAME"),
            new(LENNY_STEAMP, Epic, 10, 1500, "STEAM_LENNY_NAME"),
            new(LENNY_ZOMBIE, Halloween, 12, 1250, "SKIN_HALLOWEEN_LENNY"),
            new(LENNY_CHRISTMAS, Christmas, 13, 2500, "SKIN_CHRISTMAS_LENNY"),
        ]),
        (HeroIds.DEREK,
        [
            new(WENDLE_PUNK, Rare, 9, 1500, "PUNK_WENDLE_NAME"),
            new(WENDLE_GENTMAN, Epic, 10, 1000, "GENTLEMAN_WENDLE_NAME"),
            new(WENDLE_PIJAMA, Pajama, 8, 500, "PAJAMA_WENDLE_NAME"),
            new(WENDLE_FISHERMAN, SecondAnniversary, 11, 2500, "FISHER_WENDLE_NAME"),
        ]),
        (HeroIds.SHEELA,
        [
            new(V_PIJAMA, Pajama, 8, 500, "PAJAMA_V_NAME"),
            new(V_NINJA, Rare, 9, 1500, "NINJA_V_NAME"),
            new(V_PRINCIBE, Epic, 10, 1000, "PRINCIPE_V_NAME"),
            new(V_CHRISTMAS, Christmas, 11, 2100, "SKIN_CHRISTMAS_V"),
        ]),
        (HeroIds.BOMBERMAN,
        [
            new(BOOMER_GASMASK, Rare, 9, 1500, "GASMASK_BOOMER_NAME"),
            new(BOOMER_PIJAMA, Pajama, 8, 500, "PAJAMA_BOOMER_NAME"),
            new(BOOMER_SCIENTIST, Epic, 10, 1500, "SCIENTIST_BOOMER_NAME"),
            new(BOOMER_PRITE, SecondAnniversary, 11, 2000, "PRITE_BOOMER_NAME"),
        ]),
        (HeroIds.SAM,
        [
            new(SAM_PIJAMA, Pajama, 8, 500, "PAJAMA_SAM_NAME"),
            new(SAM_JAIL, Rare, 9, 1000, "JAIL_SAM_NAME"),
            new(SAM_SECURITY, Epic, 10, 1500, "SECURITY_SAM_NAME"),
            new(SAM_GNOME, SecondAnniversary, 11, 2500, "GNOME_SAM_NAME"),
        ]),
        (HeroIds.BLIND_ARCHER,
        [
            new(LIA_PIJAMA, Pajama, 8, 500, "PAJAMA_LIA_NAME"),
            new(LIA_SAMURAI, Epic, 10, 1000, "SAMURAI_LIA_NAME"),
            new(LIA_POSTAPO, Rare, 9, 1000, "POSTAPOC_LIA_NAME"),
            new(LIA_MUMMY, Halloween, 11, 1250, "SKIN_HALLOWEEN_LIA"),
        ]),
        (HeroIds.JIM,
        [
            new(JIM_PIJAMA, Pajama, 8, 500, "PAJAMA_JIM_NAME"),
            new(JIM_GNOME, Rare, 9, 1000, "GNOME_JIM_NAME"),
            new(JIM_GUITAR, Epic, 10, 1500, "GUITAR_JIM_NAME"),
            new(JIM_JAZZ, SecondAnniversary, 11, 2000, "JAZZ_JIM_NAME"),
        ]),
        (HeroIds.TAM,
        [
            new(TAM_PIJAMA, Pajama, 8, 500, "PAJAMA_TAM_NAME"),
            new(TAM_PRIDE, Rare, 9, 1500, "PIRATE_TAM_NAME"),
            new(TAM_COWBOY, Epic, 10, 1000, "COWBOY_TAM_NAME"),
            new(TAM_CLOWN, Halloween, 11, 1250, "SKIN_HALLOWEEN_TAM"),
        ]),
        (HeroIds.WARLOCK,
        [
            new(WARLOCK_PIJAMA, Pajama, 8, 500, "PAJAMA_UNO_NAME"),
            new(WARLOCK_VAMPIRE, Rare, 9, 1500, "VAMPIRE_UNO_NAME"),
            new(WARLOCK_LUCHATOR, Epic, 10, 1000, "LUCHADOR_UNO_NAME"),
            new(WARLOCK_CHRISTMAS, Christmas, 11, 2600, "SKIN_CHRISTMAS_UNO"),
        ]),
        (HeroIds.GOBLIN,
        [
            new(GOBLIN_PIJAMA, Pajama, 8, 500, "PAJAMA_REDROH_NAME"),
            new(GOBLIN_LEPRECH, Rare, 9, 1000, "LEPRECHAUN_REDROH_NAME"),
            new(GOBLIN_TURIST, Epic, 10, 1500, "TURIST_REDROH_NAME"),
            new(GOBLIN_BIRTHDAY, SecondAnniversary, 11, 3000, "BIRTHDAY_REDROH_NAME"),
        ]),
        (HeroIds.BABU,
        [
            new(BABU_HIPO, Pajama, 8, 500, "PAJAMA_BABU_NAME"),
            new(BABU_QUEEN, Rare, 9, 1000, "QUEEN_BABU_NAME"),
            new(BABU_WITCH, Halloween, 10, 1600, "SKIN_HALLOWEEN_BABU"),
            new(BABU_CHRISTMAS, Christmas, 11, 2600, "SKIN_CHRISTMAS_BABU"),
        ]),
        (HeroIds.DRUID,
        [
            new(DRUID_PIJAMA, Pajama, 8, 500, "SKIN_GIRAFFE_RON"),
            new(DRUID_FOREST, Rare, 9, 1000, "SKIN_PLANT_RON"),
            new(DRUID_CHRISTMAS, Christmas, 10, 2800, "SKIN_CHRISTMAS_RON"),
            new(DRUID_SHEEP, SecondAnniversary, 11, 2500, "SHEEP_DRUID_NAME"),
        ]),
    ];

    /// <summary>The look that comes with an evolve level.</summary>
    public static int GetEvolveSkinKey(string heroId, int level)
    {
        // The position in the table is the block: KIND_LENNY at level 2 gives 3 * 30 + 2 = 92.
        // HORATIO, in block 0, skips a number from level 2 on, so his levels 0 to 6 give 0, 1, 3,
        // 4, 5, 6, 7.
        var block = Array.FindIndex(rows, row => row.hero == heroId);
        if (block < 0 || level < 0 || level >= evolveKeys.Length) throw new ArgumentException($"{heroId} has no look for evolve level {level}");
        // Id 2 was never used.
        return block * IDS_PER_HERO + level + (block == 0 && level >= 2 ? 1 : 0);
    }

    /// <summary>The evolve level from which a family is for sale.</summary>
    static int GetTargetEvolveLevel(SkinFamily family) => family switch
    {
        Pajama or Christmas => 1,
        SecondAnniversary => 2,
        Rare => 3,
        Epic => 4,
        Halloween => 5,
        _ => throw new NotImplementedException($"{family} isn't for sale"),
    };

    /// <summary>Builds the looks of a hero, who then owns and wears the first.</summary>
    public static void FillAllSkins(HeroDataBase item, Simulator sim)
    {
        // Remembered before anything is added, since allSkins is shared by the heroes and this
        // one's looks begin wherever the list ends now.
        var start = sim.allSkins.Count;
        // An unknown hero fails here at level 0, in GetEvolveSkinKey, before the list has changed.
        for (var level = 0; level < evolveKeys.Length; level++)
            sim.allSkins.Add(new SkinData
            {
                belongsTo = item, id = GetEvolveSkinKey(item.id, level), nameKey = evolveKeys[level], family = Evolve, index = level + 1,
                targetEvolveLevel = level, cost = level,
            });
        item.equippedSkin = sim.allSkins[start];
        item.equippedSkin.isNew = false;
        sim.AddBoughtSkin(item.equippedSkin);
        // These go in as the table lists them, which isn't always by price or index: DEREK's Rare
        // look comes before his Pajama one.
        foreach (var row in rows.First(row => row.hero == item.id).skins)
            sim.allSkins.Add(new SkinData
            {
                belongsTo = item, id = row.id, nameKey = row.nameKey, family = row.family, index = row.index,
                targetEvolveLevel = GetTargetEvolveLevel(row.family), cost = row.gems,
            });
        // The second number is one past the hero's last look. Were HORATIO the first to be filled,
        // his 7 + 4 looks would give (0, 11). The range holds only while the entries keep their
        // places, so allSkins mustn't be sorted in place or have anything inserted further up.
        sim.skinIndexRangePerHero[item.id] = (start, sim.allSkins.Count);
    }
}
