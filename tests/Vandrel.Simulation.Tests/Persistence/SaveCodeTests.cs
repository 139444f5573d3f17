/*
 * Checks the number codes through which saves refer to currencies, trinket requirements,
 * achievements and tutorial steps. Each test feeds literal codes or enum values to the static
 * converters of SaveLoadManager and compares the answers with numbers written out here. The
 * overloads convert in both directions, so most checks go from a value to its code and back.
 */
using static Vandrel.Simulation.TutorialManager;

namespace Vandrel.Simulation.Tests;

public sealed class SaveCodeTests
{
    [Fact]
    public void Numbers_that_saves_know_never_change()
    {
        Assert.Equal((1, 2, 7), (SaveLoadManager.ConvertCurrencyType(CurrencyType.GEM), SaveLoadManager.ConvertCurrencyType(CurrencyType.GOLD),
            SaveLoadManager.ConvertCurrencyType(CurrencyType.AEON)));
        Assert.Equal(CurrencyType.MYTHSTONE, SaveLoadManager.ConvertCurrencyType(3));
        Assert.Equal(7, SaveLoadManager.ConverTrinketUpgradeReq(new TrinketUpgradeReqEpicBoss()));
        Assert.IsType<TrinketUpgradeReqEpicBoss>(SaveLoadManager.ConvertTrinketUpgradeReq(7));
        // Codes on either side of the known range give null instead of throwing, unlike the
        // tutorial codes 0 and 6 below.
        Assert.All([-1, 0, 12], code => Assert.Null(SaveLoadManager.ConvertTrinketUpgradeReq(code)));

        string[] achievements = ["TAP_1", "PRESTIGE_5", "EVOLVE_6", "ARTIFACT_TOTAL_LEVEL_5", "COLLECT_RUNES_1", "COMPLETE_SIDEQUEST_5"];
        Assert.Equal([1, 11, 24, 41, 44, 54], achievements.Select(SaveLoadManager.ConvertAchievementId));
        Assert.Equal(achievements, achievements.Select(id => SaveLoadManager.ConvertAchievementId(SaveLoadManager.ConvertAchievementId(id))));
    }

    [Fact]
    public void Every_step_of_the_guide_comes_back_but_for_those_that_need_the_battle_around_them()
    {
        // The values at positions 1 and 2 come back as 0 and those at 11 and 12 as 10, so the
        // guide resumes at an earlier step.
        int[] first = [0, 0, 0, 3, 4, 5, 6, 7, 8, 9, 10, 10, 10, 13, 14, 15, 16, 17];
        Assert.Equal(first, Enum.GetValues<First>().Select(state => (int)SaveLoadManager.ConvertTutState<First>(SaveLoadManager.ConvertTutState(state))));
        // The fourth and fifth values have codes 5 and 4, so a plain cast plus one would misread
        // them.
        Assert.Equal([1, 2, 3, 5, 4, 6], Enum.GetValues<ShopTab>().Select(state => SaveLoadManager.ConvertTutState(state)));
        AssertComesBack<ShopTab>();
        AssertComesBack<HubTab>();
        AssertComesBack<GearScreen>();
        AssertComesBack<TrinketHeroTab>();
        AssertComesBack<ChristmasTreeEventUnlocked>();
        Assert.Equal(ArtifactsTab.FIN, SaveLoadManager.ConvertTutState<ArtifactsTab>(7));
        Assert.Equal(GearScreen.BEFORE_BEGIN, SaveLoadManager.ConvertTutState<GearScreen>(0));
        Assert.Throws<NotImplementedException>(() => SaveLoadManager.ConvertTutState<HubTab>(0));
        Assert.Throws<NotImplementedException>(() => SaveLoadManager.ConvertTutState<ChristmasTreeEventUnlocked>(6));

        static void AssertComesBack<T>() where T : struct, Enum =>
            Assert.All(Enum.GetValues<T>(), state => Assert.Equal(state, SaveLoadManager.ConvertTutState<T>(SaveLoadManager.ConvertTutState(state))));
    }
}
