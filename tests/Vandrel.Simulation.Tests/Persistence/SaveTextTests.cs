/*
 * Checks the text form of a save on its own, mostly without a running game. A SaveData is written,
 * parsed and written again, and the text is compared with literal pieces, since older saves depend
 * on this exact form. Handmade texts then show the line between an entry that is dropped or set to
 * its default and a text that is refused as a whole.
 */
using System.Text.Json;

namespace Vandrel.Simulation.Tests;

public sealed class SaveTextTests
{
    [Fact]
    public void A_record_survives_its_text()
    {
        var save = new SaveData
        {
            gameVersion = "3.0.0", saveTime = long.MaxValue, mythstones = 250, scraps = 1e20, aeon = 1.5e-5, credits = double.PositiveInfinity,
            lastNewsTimestam = new DateTime(2026, 3, 1, 10, 30, 0, 120, DateTimeKind.Utc),
            heroLevels = { ["JIM"] = 3 }, riftRecords = { [101] = 12.5 }, heroTillReviveTimes = { ["SAM"] = 0.1f },
            socialRewardsStatus = { [SocialRewards.Network.Twitter] = new() { pendingReward = true } },
            artifactList = [new Artifact { UniqueEffectsIds = [101, 102, 101] }],
            flashOfferBundle = new() { adventureOffers = [new FlashOffer { type = FlashOffer.Type.RUNE, genericStringId = "né\"" }] },
            lastPrestigeRun = new PrestigeRunStat(10, 20, 30, true),
            announcedOffersTimes = [new AnnouncedOfferInfo(OfferId.RUNE_PACK, new DateTime(2026, 1, 1))],
        };
        var text = SaveText.Write(save);
        // Comparing texts instead of records covers each written field without SaveData needing an
        // equality of its own.
        Assert.Equal(text, SaveText.Write(SaveText.Parse(text)));
        // Whole doubles keep their ".0", infinity becomes a string, and the float 0.1 is not
        // widened to more digits. Enum keys are written by name but enum values by number. Rarity
        // appears although it was not set; here it is 3, with three unique effects.
        string[] parts =
        [
            "{\"gameVersion\":\"3.0.0\",\"saveTime\":9223372036854775807,\"languageSelected\":0,",
            "\"mythstones\":250.0,\"scraps\":1E+20,\"credits\":\"Infinity\",\"tokens\":0.0,\"aeon\":1.5E-05,",
            "\"lastCandyAmountCapDailyReset\":\"0001-01-01T00:00:00\",", "\"lastNewsTimestam\":\"2026-03-01T10:30:00.12Z\",",
            "\"riftRecords\":{\"101\":12.5},", "\"heroTillReviveTimes\":{\"SAM\":0.1},", "\"notifs\":-2147483648,",
            "\"socialRewardsStatus\":{\"Twitter\":{\"pendingReward\":true,\"rewardGiven\":false}},",
            "\"artifactList\":[{\"Level\":0,\"CommonEffectId\":0,\"UniqueEffectsIds\":[101,102,101],\"Rarity\":3}],",
            "{\"type\":4,\"costType\":0,\"charmId\":0,\"genericIntId\":0,\"genericStringId\":\"né\\\"\",\"isBought\":false,",
            "\"lastPrestigeRun\":{\"playTime\":10.0,\"mythStones\":20.0,\"stage\":30,\"wasMega\":true},",
            "\"totalTrinketPackWithGemOrAeon\":0}",
        ];
        Assert.All(parts, part => Assert.Contains(part, text));
    }

    [Fact]
    public void A_bad_entry_costs_only_itself()
    {
        List<string> log = [];
        var save = SaveText.Parse("""
            {"unheardOf":[1],"credits":"NaN","tokens":7,"heroLevels":{"JIM":"many","SAM":3},"boughtGearLevels":{"gear.SAM.0":null,"gear.SAM.1":2},
             "trinketsPinned":[1,{},3],"heroXps":null,"trinkets":[{"req":2.5,"levels":[4]}],"mineToken":{"level":99999999999999999999}}
            """, log);
        Assert.Equal(7, save.tokens);
        Assert.Equal([new("SAM", 3)], save.heroLevels);
        Assert.Equal([new("gear.SAM.1", 2)], save.boughtGearLevels);
        Assert.Equal([1, 3], save.trinketsPinned);
        // A req of 2.5 is no whole number and falls back to -1, while the levels of the same
        // trinket are kept.
        Assert.Equal((-1, 4), (save.trinkets[0].req, save.trinkets[0].levels[0]));
        // Fields that the text does not mention keep the defaults of SaveData, which need not be
        // zero.
        Assert.Equal((-1, SaveData.NOTIFS_UNSET), (save.tutorialMissionIndex, save.notifs));
        // A null in the text must leave an empty collection, so that code reading it needs no null
        // check.
        Assert.Empty(save.heroXps);
        Assert.Equal(6, log.Count);
    }

    /// <summary>
    /// "null" and "[]" are valid JSON but not objects. In the last case the tokens can be read
    /// before the text breaks off, yet half a save is not accepted. ThrowsAny also allows
    /// exceptions derived from JsonException.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("null")]
    [InlineData("[]")]
    [InlineData("{\"tokens\":7")]
    public void What_is_no_save_is_refused(string text) => Assert.ThrowsAny<JsonException>(() => SaveText.Parse(text));
}
