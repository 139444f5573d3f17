/*
 * Runs a save through a fixed row of steps, each of which changes the same record in place.
 * Migrate compares the save's version with that of each step and applies those that are newer, so
 * a later step sees what the earlier ones did. The steps leave gameVersion as it is, so a record
 * must go through only once before it gets a new version: a second run would halve the gold chest
 * amounts and add the trinket boxes again.
 */
namespace Vandrel.Simulation;

/// <summary>Brings saves of older versions up to date, one version after the other.</summary>
public static class SaveDataMigrationUtility
{
    /// <summary>
    /// Must stay in ascending order, as nothing sorts it and later steps build on earlier ones. A
    /// save of 2.6.1 skips everything up to and including 2.6.1, then gets 2.6.2, 2.7.0, 2.8.0,
    /// 2.9.0 and 3.0.0.
    /// </summary>
    static readonly SaveDataMigrator[] allMigrators =
    [
        new SaveDataMigrator_2_2_3(), new SaveDataMigrator_2_3_0(), new SaveDataMigrator_2_4_2(), new SaveDataMigrator_2_5_0(), new SaveDataMigrator_2_6_0(),
        new SaveDataMigrator_2_6_1(), new SaveDataMigrator_2_6_2(), new SaveDataMigrator_2_7_0(), new SaveDataMigrator_2_8_0(), new SaveDataMigrator_2_9_0(),
        new SaveDataMigrator_3_0_0(),
    ];

    /// <summary>Changes the record itself. A save without a readable version counts as up to date.</summary>
    public static SaveData Migrate(SaveData saveData, List<string>? log = null)
    {
        // Fails on null and on text without a dot, such as "3". Two parts are enough, but "2.6"
        // ranks below "2.6.0", since a missing part counts as -1, so that save still gets the
        // 2.6.0 step.
        if (!Version.TryParse(saveData.gameVersion, out var version))
        {
            log?.Add($"The save has no readable version: {saveData.gameVersion}");
            return saveData;
        }
        foreach (var migrator in allMigrators)
        {
            if (version >= migrator.comingVersion) continue;
            log?.Add($"Migrating save data with version migrator: {migrator.comingVersion}");
            migrator.Migrate(saveData);
        }
        return saveData;
    }
}

/// <summary>What one version changed in the saves of those before.</summary>
abstract class SaveDataMigrator(string comingVersion)
{
    /// <summary>
    /// The key of the adventure in the per-world dictionaries. It follows the enum member's name,
    /// so renaming that member would make the steps miss the entries of existing saves.
    /// </summary>
    protected const string ADVENTURE = nameof(GameMode.STANDARD);

    /// <summary>A mission index past the last one: all are done.</summary>
    protected static readonly int allMissions = TutorialMission.CreateList().Length;

    public Version comingVersion { get; } = new(comingVersion);
    public abstract void Migrate(SaveData save);

    /// <summary>New notifications start switched on. A save that never set any has all of them on.</summary>
    protected static void SwitchOn(SaveData save, int notifications)
    {
        if (save.notifs != SaveData.NOTIFS_UNSET) save.notifs |= notifications;
    }
}

/// <summary>The shop's single offer became a board.</summary>
sealed class SaveDataMigrator_2_2_3() : SaveDataMigrator("2.2.3")
{
    const int HOUR = 3600;
    const int MID_GEM_PRODUCT = 9, LATE_GEM_PRODUCT = 10;

    /// <summary>By the number of the pack: how long it was on offer, and whether it comes only once.</summary>
    static readonly Dictionary<int, (int seconds, bool isUnique)> packs = new()
    {
        [1] = (48 * HOUR, true), [2] = (12 * HOUR, false), [3] = (12 * HOUR, false), [4] = (12 * HOUR, false), [6] = (8 * HOUR, false),
        [8] = (24 * HOUR, true), [9] = (24 * HOUR, true), [10] = (24 * HOUR, true), [11] = (24 * HOUR, true), [12] = (24 * HOUR, true),
    };

    public override void Migrate(SaveData save)
    {
        var board = save.specialOfferBoard ??= new SpecialOfferBoardSerializable { reAppearingUniqueOffer = new() };
        var standard = board.standardOffer ??= new SpecialOfferKeeperSeralizable();
        board.previousStandardOffer = save.lastShopPackOffer;
        standard.nextOfferApperTime = save.lastOfferEndTime + TimeSpan.TicksPerDay;
        // Finds nothing for 0, which means no pack, nor for numbers without an entry, such as 5
        // and 7. The board then gets only the previous offer and the time of the next.
        if (packs.TryGetValue(save.shopPack, out var pack))
        {
            // A pack that comes only once gets a keeper of its own in uniqueOffers, any other the
            // standard one. Pack 1 ends 48 * 3600 = 172800 seconds after shopPackTime; the product
            // with TicksPerSecond is a long, so it doesn't overflow.
            var keeper = standard;
            if (pack.isUnique) board.uniqueOffers.Add(keeper = new SpecialOfferKeeperSeralizable());
            (keeper.offerPack, keeper.offerEndTime) = (save.shopPack, save.shopPackTime + pack.seconds * TimeSpan.TicksPerSecond);
        }
        save.spbgp = save.iapsMade.ElementAtOrDefault(MID_GEM_PRODUCT) > 0;
        save.spbgtp = save.iapsMade.ElementAtOrDefault(LATE_GEM_PRODUCT) > 0;
    }
}

/// <summary>Flash offers.</summary>
sealed class SaveDataMigrator_2_3_0() : SaveDataMigrator("2.3.0")
{
    public override void Migrate(SaveData save) => SwitchOn(save, 1 << 4);
}

sealed class SaveDataMigrator_2_4_2() : SaveDataMigrator("2.4.2")
{
    public override void Migrate(SaveData save) => save.trinketsPinned = [];
}

/// <summary>Achievements count on their own; what was paid for stays earned.</summary>
sealed class SaveDataMigrator_2_5_0() : SaveDataMigrator("2.5.0")
{
    public override void Migrate(SaveData save)
    {
        save.numCandyQuest = 0;
        foreach (var (code, isCollected) in save.achiColls)
            if (isCollected && save.achievements.ContainsKey(code))
            {
                save.achievements[code] = true;
                RaiseCounter(save, code);
            }
        // Has to follow the loop, which can raise numPrestiges from 0.
        if (save.numPrestiges > 0) save.tutorialMissionIndex = allMissions;
    }

    /// <summary>
    /// Finds the tier whose converted id is the code and lifts the matching counter to its target.
    /// Math.Max keeps a higher count: with a target of 100, 40 becomes 100 and 250 stays. Chains
    /// other than these three change nothing.
    /// </summary>
    static void RaiseCounter(SaveData save, int code)
    {
        foreach (var chain in PlayerStats.achievements)
            for (var tier = 0; tier < chain.targets.Length; tier++)
            {
                if (SaveLoadManager.ConvertAchievementId(chain.GetId(tier)) != code) continue;
                var target = chain.targets[tier];
                if (chain.id == "TAP") save.playerStatNumTotTap = Math.Max(save.playerStatNumTotTap, target);
                else if (chain.id == "PRESTIGE") save.numPrestiges = Math.Max(save.numPrestiges, target);
                else if (chain.id == "COMPLETE_SIDEQUEST") save.totalDailyCompleted = Math.Max(save.totalDailyCompleted, target);
            }
    }
}

/// <summary>Trinkets got bodies and colours.</summary>
sealed class SaveDataMigrator_2_6_0() : SaveDataMigrator("2.6.0")
{
    const int FIVE_TRINKETS_PACK = 6, LAST_OLD_MISSION = 9;

    /// <summary>By the number of the effect, which counts from 1.</summary>
    static readonly int[] effectRarities =
    [
        2, 0, 4, 4, 4, 3, 3, 4, 4, 2, 2, 1, 3, 1, 3, 2, 0, 0, 0, 3, 2, 3, 0, 4, 3, 2, 2, 3, 4, 0, 5, 3, 5, 3, 5, 5, 4, 4, 4, 2,
        1, 1, 3, 1, 1, 3, 2, 2, 0, 1, 4, 4, 3, 4, 5, 2, 0, 2, 4, 4, 2, 2, 3, 5, 3, 4, 1,
    ];

    /// <summary>By the number of the requirement, which counts from 1.</summary>
    static readonly int[] bodies = [0, 0, 1, 2, 2, 2, 3, 5, 4];

    public override void Migrate(SaveData save)
    {
        foreach (var trinket in save.trinkets)
        {
            // The colour is the highest rarity among the effects, or -1 without effects. Effects 1
            // and 6 have rarities 2 and 3, which gives 3. A number outside the table counts as
            // rarity 0 instead of throwing.
            trinket.bodyColorIndex = trinket.effects.Select(effect => effectRarities.ElementAtOrDefault(effect - 1)).DefaultIfEmpty(-1).Max();
            // A requirement outside 1 to 9 leaves the sprite as it was. Requirement 8 reads place
            // 7 and gives 5.
            if (trinket.req >= 1 && trinket.req <= bodies.Length) trinket.bodySpriteIndex = bodies[trinket.req - 1];
        }
        // Also catches an offer that 2.2.3 put on the board just before, as pack 6 goes to the
        // standard keeper there. Without a board or a standard offer the pattern doesn't match.
        if (save.specialOfferBoard is { standardOffer.offerPack: FIVE_TRINKETS_PACK } board) board.standardOffer = null;
        save.installDate = 0;
        save.playerStatSpentCreditsFirstDay = -1;
        if (save.tutorialMissionIndex == LAST_OLD_MISSION) save.tutorialMissionIndex = allMissions;
    }
}

sealed class SaveDataMigrator_2_6_1() : SaveDataMigrator("2.6.1")
{
    public override void Migrate(SaveData save)
    {
        // The game puts another offer into the gap: only it knows what the player could still use.
        if (save.flashOfferBundle?.adventureOffers is { } offers && offers.FindIndex(offer => offer.type == FlashOffer.Type.TRINKET_PACK) is var index and >= 0)
            offers.RemoveAt(index);
        if (save.numPrestiges > 1) save.tutorialMissionIndex = allMissions;
    }
}

sealed class SaveDataMigrator_2_6_2() : SaveDataMigrator("2.6.2")
{
    const int EXPLOIT_STAGE = 1200;

    /// <summary>
    /// One of the two stages is enough: 900 at the last prestige and 1250 reached gives true. A
    /// missing adventure entry counts as 0.
    /// </summary>
    public override void Migrate(SaveData save) =>
        save.usedTrinketExploit = Math.Max(save.maxStagePrestigedAt, save.worldsMaxStageReached.GetValueOrDefault(ADVENTURE)) >= EXPLOIT_STAGE;
}

sealed class SaveDataMigrator_2_7_0() : SaveDataMigrator("2.7.0")
{
    const int GOLD_CHEST = 18;

    public override void Migrate(SaveData save)
    {
        // The two lists belong together place by place, and the loop ends with the shorter one.
        foreach (var artifact in save.artifacts)
            for (var i = 0; i < artifact.effectTypes.Count && i < artifact.amounts.Count; i++)
                if (artifact.effectTypes[i] == GOLD_CHEST) artifact.amounts[i] /= 2;
    }
}

/// <summary>Christmas.</summary>
sealed class SaveDataMigrator_2_8_0() : SaveDataMigrator("2.8.0")
{
    public override void Migrate(SaveData save) => SwitchOn(save, 1 << 6);
}

/// <summary>Rifts give better trinkets now; who has beaten them gets boxes instead.</summary>
sealed class SaveDataMigrator_2_9_0() : SaveDataMigrator("2.9.0")
{
    const int BOXES_PER_RIFT = 4;

    /// <summary>
    /// Numbers that count from 1, so rift 18 has the id RIFT_REWARD_001 + 17. This relies on the
    /// ids being consecutive. All 19 beaten give 76 boxes.
    /// </summary>
    static readonly uint[] rifts = [18, 24, 31, 35, 41, 46, 56, 64, 75, 76, 77, 83, 88, 97, 98, 103, 108, 113, 118];

    /// <summary>The statistics that came with this version.</summary>
    static readonly int[] newStats = [170, 180, 200, 210, 70, 190];

    public override void Migrate(SaveData save)
    {
        // Repeats the bits of 2.3.0 and 2.8.0, so a save that is newer than those gets them too,
        // even where the player had switched them off.
        SwitchOn(save, 1 << 4 | 1 << 6);
        var boxes = BOXES_PER_RIFT * rifts.Count(rift => save.collectedUnlockIds.Contains(UnlockIds.RIFT_REWARD_001 + rift - 1));
        if (boxes > 0)
            save.rewardsToGive.Add(new RewardData
            {
                title = LM.Get("TRINKETS_REWARD_FROM_DEZ_HEADER"), desc = LM.Get("TRINKETS_REWARD_FROM_DEZ_BODY"), amountTrinketBoxes = boxes,
            });
        if (save.newStats.Count == 0) save.newStats = [.. newStats];
    }
}

/// <summary>New stages and artifacts.</summary>
sealed class SaveDataMigrator_3_0_0() : SaveDataMigrator("3.0.0")
{
    const int FIRST_NEW_MISSION = 20;

    public override void Migrate(SaveData save)
    {
        if (save.worldsGold.ContainsKey(ADVENTURE)) save.worldsGold[ADVENTURE] = 0;
        save.settings.setVoicesMute = save.settings.setSoundsMute;
        save.stageRearrangeSurviver = save.collectedUnlockIds.Count > 0;
        save.playerStatLifeTimeInTicks = GetTicks(save.playerStatLifeTime);
        // Without a time of its own, the current save file gets the whole life time.
        save.playerStatLifeTimeInTicksInCurrentSaveFile =
            save.playerStatLifeTimeInCurrentSaveFile == 0 ? save.playerStatLifeTimeInTicks : GetTicks(save.playerStatLifeTimeInCurrentSaveFile);
        // Adds the counts of the last numbers to the first and drops their keys. With 1 under 60,
        // 2 under 3 and 4 under 59, the next call leaves 7 under 60. Numbers without a count are
        // passed over, so no empty entry arises.
        CollapseMigratedTrinketEffects(save, 4, 52);
        CollapseMigratedTrinketEffects(save, 60, 3, 59);
        CollapseMigratedTrinketEffects(save, 62, 1, 61);
        if (save.tutorialMissionIndex >= FIRST_NEW_MISSION) save.tutorialMissionIndex = allMissions;
        // Stricter than SwitchOn: 0, with everything switched off, stays 0 here.
        if (save.notifs > 0) save.notifs |= 1 << 7;
    }

    /// <summary>
    /// The cast comes before the product, so fractions are dropped: 90.7 seconds become 90, or
    /// 900,000,000 ticks.
    /// </summary>
    static long GetTicks(float seconds) => (long)seconds * TimeSpan.TicksPerSecond;

    /// <summary>Effects that were split are one again.</summary>
    static void CollapseMigratedTrinketEffects(SaveData save, int original, params int[] refactored)
    {
        var counts = save.disassembledTrinketEffects;
        foreach (var effect in refactored)
            if (counts.Remove(effect, out var count)) counts[original] = counts.GetValueOrDefault(original) + count;
    }
}
