/*
 * Checks how SaveDataMigrationUtility brings saves of older game versions up to date. Most tests
 * build a SaveData with only the fields they need, migrate it and inspect the record that comes
 * back. The last one sends a whole generated save through SaveText, where an outdated version
 * leads to the same changes during loading. The version string decides which steps run, so each
 * case must set it.
 */
namespace Vandrel.Simulation.Tests;

public sealed class SaveMigrationTests
{
    /// <summary>
    /// Parts are compared as numbers: 2.10.0 is newer than 2.9.0 and gets only the 3.0.0 step. The
    /// two-part 2.9 still counts as older than 2.9.0. A version that cannot be read, such as 3.0.x,
    /// runs no step.
    /// </summary>
    [Theory]
    [InlineData("2.6.1", "2.6.2 2.7.0 2.8.0 2.9.0 3.0.0")]
    [InlineData("2.9", "2.9.0 3.0.0")]
    [InlineData("2.10.0", "3.0.0")]
    [InlineData("3.0.0", "")]
    [InlineData("9.0.0", "")]
    [InlineData("3.0.x", "")]
    public void Every_newer_version_changes_the_save(string version, string expected)
    {
        List<string> log = [];
        SaveDataMigrationUtility.Migrate(new SaveData { gameVersion = version }, log);
        // A log line like "Migrating…: 2.7.0" is cut at the colon and its second piece kept, so
        // changing the wording of the log breaks this test.
        Assert.Equal(expected, string.Join(' ', log.Select(line => line.Split(": ")).Where(line => line[0].StartsWith("Migrating")).Select(line => line[1])));
    }

    /// <summary>
    /// 208 is 128 + 64 + 16, three flags added to whatever was set before. The unset marker must
    /// stay untouched, because adding flags to it would turn it into a real choice.
    /// </summary>
    [Theory]
    [InlineData("2.2.0", SaveData.NOTIFS_UNSET, SaveData.NOTIFS_UNSET)]
    [InlineData("2.2.0", 0, 208)]
    [InlineData("2.9.0", 0, 0)]
    public void New_notifications_start_switched_on(string version, int before, int after) =>
        Assert.Equal(after, SaveDataMigrationUtility.Migrate(new SaveData { gameVersion = version, notifs = before }).notifs);

    [Fact]
    public void An_old_save_keeps_its_worth()
    {
        var day = new DateTime(2018, 1, 1);
        var save = SaveDataMigrationUtility.Migrate(new SaveData
        {
            gameVersion = "2.2.2", shopPack = 8, shopPackTime = day.Ticks, lastShopPackOffer = 3, lastOfferEndTime = day.Ticks,
            iapsMade = [0, 0, 0, 0, 0, 0, 0, 0, 0, 1],
            collectedUnlockIds = [UnlockIds.RIFT_REWARD_001 + 17, UnlockIds.RIFT_REWARD_001 + 23, UnlockIds.RIFT_REWARD_001 + 117, UnlockIds.RIFT_REWARD_001],
            playerStatLifeTime = 12.7f, disassembledTrinketEffects = { [52] = 3, [4] = 2, [59] = 1 }, worldsGold = { ["STANDARD"] = 5, ["CRUSADE"] = 6 },
            achievements = { [2] = false }, achiColls = { [2] = true }, maxStagePrestigedAt = 1200,
            trinkets = [new() { effects = [2, 36], levels = [0, 0], req = 8 }], artifacts = [new() { effectTypes = [17, 18], amounts = [4, 4] }],
            flashOfferBundle = new() { adventureOffers = [new() { type = FlashOffer.Type.TRINKET_PACK }, new() { type = FlashOffer.Type.TRINKET_PACK }] },
        });
        Assert.Equal((8, day.AddDays(1).Ticks), (save.specialOfferBoard!.uniqueOffers[0].offerPack, save.specialOfferBoard.uniqueOffers[0].offerEndTime));
        Assert.Equal((3, day.AddDays(1).Ticks), (save.specialOfferBoard.previousStandardOffer, save.specialOfferBoard.standardOffer!.nextOfferApperTime));
        Assert.Equal((true, false), (save.spbgp, save.spbgtp));
        Assert.Equal(12, Assert.Single(save.rewardsToGive).amountTrinketBoxes);
        // 12.7 seconds lose their fraction, and 12 × 10,000,000 ticks give 120,000,000.
        Assert.Equal((120_000_000, 120_000_000), (save.playerStatLifeTimeInTicks, save.playerStatLifeTimeInTicksInCurrentSaveFile));
        // The 3 of effect 52 join the 2 of effect 4 to make 5, while effect 59 moves to key 60
        // with its count of 1.
        Assert.Equal([new(4, 5), new(60, 1)], save.disassembledTrinketEffects.OrderBy(effect => effect.Key));
        Assert.Equal((0, 6), (save.worldsGold["STANDARD"], save.worldsGold["CRUSADE"]));
        Assert.Equal((true, 50_000), (save.achievements[2], save.playerStatNumTotTap));
        Assert.Equal((5, 5), (save.trinkets[0].bodyColorIndex, save.trinkets[0].bodySpriteIndex));
        // Only the amount that belongs to effect type 18 is halved, from 4 to 2; its neighbour of
        // type 17 keeps 4.
        Assert.Equal([4, 2], save.artifacts[0].amounts);
        Assert.Single(save.flashOfferBundle!.adventureOffers!);
        Assert.True(save.usedTrinketExploit && save.stageRearrangeSurviver);
    }

    [Fact]
    public void Another_offer_takes_the_place_of_one_that_is_gone()
    {
        var game = TestGame.New();
        var save = SaveLoadManager.GenerateSaveData(game.sim);
        // The generated save carries the current version, so it is set back to make the migration
        // run on reading.
        save.gameVersion = "2.6.0";
        save.flashOfferBundle = new() { adventureOffers = [new() { type = FlashOffer.Type.TRINKET_PACK }, new() { type = FlashOffer.Type.SCRAP },
            new() { type = FlashOffer.Type.GEM, costType = FlashOffer.CostType.FREE }] };
        var offers = SaveText.Read(SaveText.Write(save), game.host, new Profile()).offers.flashOfferBundle!.adventureOffers;
        // The two remaining offers move up in their old order. The third place is filled with a
        // new offer, whose type is left open here.
        Assert.Equal([FlashOffer.Type.SCRAP, FlashOffer.Type.GEM], offers.Take(2).Select(offer => offer.type));
        Assert.Equal(3, offers.Count);
    }
}
