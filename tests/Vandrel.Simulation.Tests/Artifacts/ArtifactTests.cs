/*
 * Checks the artifacts from two sides: the tables of effects and mythical kinds by themselves, and
 * crafting, levelling, evolving and rerolling as commands to a running game. Do sends each command
 * in a step of its own, and Pay adds what the step cost in mythstones. GetBonuses turns the total
 * bonus into a list of fields, so that tests can tell which fields an effect has touched and
 * whether a reloaded game has the same.
 */
namespace Vandrel.Simulation.Tests;

public sealed class ArtifactTests
{
    static readonly string[] texts = File.ReadAllLines(Path.Combine(AppContext.BaseDirectory, "texts", "en.txt"));

    readonly TestGame game = TestGame.New();
    Simulator sim => game.sim;
    ArtifactsManager artifacts => sim.artifactsManager;

    void Do(params UiCommand[] commands)
    {
        foreach (var command in commands) game.Step(TestGame.STEP, command);
    }

    /// <summary>
    /// Measures the balance around one step, so a refused command shows as 0. The balance must be
    /// small enough for a double to hold the price: taken from 1e300, it would vanish.
    /// </summary>
    double Pay(UiCommand command)
    {
        var before = sim.mythstones.amount;
        Do(command);
        return before - sim.mythstones.amount;
    }

    /// <summary>
    /// Reads the fields by reflection, so a new bonus is covered without a change here. Values are
    /// compared with Equals.
    /// </summary>
    static List<(string field, object? value)> GetBonuses(UniversalTotalBonus bonus) =>
        [.. typeof(UniversalTotalBonus).GetFields().Select(field => (field.Name, field.GetValue(bonus)))];

    [Fact]
    public void Every_unique_effect_improves_one_thing_and_nothing_without_copies()
    {
        Assert.Equal(EffectIds.Unique.Order(), EffectsDatabase.Unique.Keys.Order());
        Assert.Equal(162, EffectsDatabase.Unique.Values.Sum(info => info.ArtifactTotalLevelToUnlockEachCopy.Count));
        var neutral = GetBonuses(new());
        HashSet<string> improved = [];
        foreach (var effect in EffectsDatabase.Common.Values.Concat(EffectsDatabase.Unique.Values.Select(info => info.Effect)))
        {
            UniversalTotalBonus bonus = new();
            // Only unique effects are applied with 0 copies; for the common ones the next line
            // merely compares an untouched bonus.
            if (effect.id > EffectIds.MAX_COMMON_EFFECT_ID) effect.Apply(bonus, 0);
            Assert.Equal(neutral, GetBonuses(bonus));
            effect.Apply(bonus, 2);
            // Single demands that just one field has changed, and Add fails if an earlier effect
            // has already changed the same one.
            Assert.True(improved.Add(Assert.Single(GetBonuses(bonus).Except(neutral)).field), effect.key);
            Assert.Contains(texts, line => line.StartsWith($"ARTIFACT_EFFECT_{effect.key} ="));
        }
    }

    /// <summary>
    /// The sign belongs to the text alone: 106 shows a minus, while its value is the positive 0.8 *
    /// 0.8 = 0.64.
    /// </summary>
    [Theory]
    [InlineData(1, 5, "+", 1.11051)]
    [InlineData(106, 2, "-", 0.64)]
    [InlineData(120, 2, "x", 1.76836804)]
    [InlineData(144, 1, "x", 0.7)]
    [InlineData(105, 3, "-", 9)]
    public void Effects_grow(int id, int n, string sign, double value)
    {
        var effect = EffectsDatabase.Get(id);
        Assert.Equal(value, effect.GetValue(n, new()), 1e-6);
        Assert.StartsWith(sign, effect.GetSignedValue(n, new()));
    }

    [Fact]
    public void Every_mythical_artifact_works_and_tells_how_at_its_first_and_last_rank()
    {
        Assert.Equal(21, MythicalArtifact.all.Count);
        foreach (var kind in MythicalArtifact.all)
        {
            foreach (var rank in new[] { 0, kind.MAX_RANK })
            {
                UniversalTotalBonus bonus = new();
                kind.apply?.Invoke(bonus, kind.GetValues(rank), 20_000);
                Assert.Equal(kind.apply != null, GetBonuses(bonus).Except(GetBonuses(new())).Any());
                // A constant pattern does match NaN, which a comparison with == never would.
                Assert.DoesNotContain(GetBonuses(bonus), entry => entry.value is double.NaN or double.PositiveInfinity or float.NaN or float.PositiveInfinity);
                Assert.True(kind.GetUpgradeCost(rank) > 0);
                Assert.NotEmpty(kind.GetString(rank, 5, sim));
            }
            Assert.Contains(texts, line => line.StartsWith(kind.nameKey + " ="));
        }
    }

    /// <summary>
    /// Type 46 has a bend: from 0.6 at rank 39 it gains 0.02 a rank, so 20 ranks later, at 59, it
    /// is 1. The tolerance is a ten-thousandth of the value.
    /// </summary>
    [Theory]
    [InlineData(36, 30, 0, 200)]
    [InlineData(36, 80, 2, 640)]
    [InlineData(36, 160, 1, 860)]
    [InlineData(36, 240, 0, 1030)]
    [InlineData(36, 299, 2, 2425)]
    [InlineData(35, 9, 1, 0.06)]
    [InlineData(35, 199, 0, 500.0077)]
    [InlineData(46, 39, 0, 0.6)]
    [InlineData(46, 40, 0, 0.62)]
    [InlineData(46, 59, 0, 1)]
    [InlineData(47, 299, 0, 50.61)]
    [InlineData(48, 249, 1, 500.0005)]
    [InlineData(53, 29, 1, 0.06)]
    [InlineData(57, 239, 0, 3000.02)]
    public void Mythical_values_grow_with_the_rank(int type, int rank, int index, double value) =>
        Assert.Equal(value, MythicalArtifact.Find(type)!.GetValues(rank)[index], value * 1e-4);

    [Fact]
    public void Artifacts_are_crafted_levelled_and_changed_for_the_right_price()
    {
        sim.mythstones.Increment(1000);
        sim.credits.Increment(20);
        double[] prices = [.. Enumerable.Range(0, 5).Select(_ => Pay(new UiCommandArtifactCraft(false)))];
        // The fifth craft finds no free slot and costs nothing. Of the two unlocks that follow,
        // the 20 credits pay for one.
        Assert.Equal([1, 40, 80, 200, 0], prices);
        Do(new UiCommandArtifactsUnlockSlot(), new UiCommandArtifactsUnlockSlot());
        Assert.Equal((5, 0), (artifacts.AvailableSlotsCount, sim.credits.amount));
        Assert.Equal(400, Pay(new UiCommandArtifactCraft(false)));
        Assert.Equal([(1, 1), (5, 2), (10, 3), (15, 4), (20, 1)], artifacts.Artifacts.Select(artifact => (artifact.Level, artifact.CommonEffectId)));

        // One by one, levels are dearer than together.
        sim.mythstones.Decrement(sim.mythstones.amount - 27);
        var first = artifacts.Artifacts[0];
        Assert.Equal(27, ArtifactsManager.GetUpgradeCostOf(first, 2, sim.universalTotalBonus));
        // Two levels at once are quoted at 27, but the command buys singly: the first costs 14,
        // and the 13 left don't pay for a second.
        Assert.Equal(14, Pay(new UiCommandArtifactLevelUp(first, 10)));
        Do(new UiCommandArtifactEvolve(first));
        Assert.Equal((2, 0), (first.Level, first.Rarity));

        sim.mythstones.Increment(1e300);
        Do(new UiCommandArtifactLevelUp(first, 3), new UiCommandArtifactEvolve(first), new UiCommandArtifactEvolve(first));
        var old = Assert.Single(first.UniqueEffectsIds);
        Assert.True(old is 100 or 101 or 108 or 109);
        // A small balance keeps the price of 7.4935 measurable.
        sim.mythstones.SetAmountForLoading(8);
        Assert.Equal(7.4935, Pay(new UiCommandArtifactRerollUniqueEffect(first, 0)), 1e-4);
        Assert.NotEqual(old, Assert.Single(first.UniqueEffectsIds));

        sim.mythstones.SetAmountForLoading(1e300);
        // Level 5 and 195 more make 200, and neither the 500 before nor the single level after
        // leads beyond. With 5 + 10 + 15 + 20 from the others, the total is 250.
        Do(new UiCommandArtifactLevelUp(first, 500), new UiCommandArtifactLevelUp(first, 195), new UiCommandArtifactLevelUp(first));
        Assert.Equal((200, 250), (first.Level, artifacts.TotalArtifactsLevel));
        Assert.True(artifacts.HasUnlockedNewTotalArtifactsLevelMilestone());

        var later = game.Reload().sim;
        Assert.Equal(GetBonuses(sim.universalTotalBonus), GetBonuses(later.universalTotalBonus));
        // The total survives the save, but the news of the milestone doesn't.
        Assert.Equal((250, 300, false), (later.artifactsManager.TotalArtifactsLevel, later.artifactsManager.GetTotalArtifactsLevelOfNextMilestone(),
            later.artifactsManager.HasUnlockedNewTotalArtifactsLevelMilestone()));
    }

    [Fact]
    public void All_mythical_artifacts_can_be_found_and_none_twice()
    {
        sim.mythstones.Increment(1e300);
        Do(new UiCommandArtifactCraft(true));
        Assert.Empty(artifacts.MythicalArtifacts);
        artifacts.NumArtifactSlotsMythical = 30;
        for (var i = 0; i < 25; i++) Do(new UiCommandArtifactCraft(true));
        var kinds = artifacts.MythicalArtifacts.ConvertAll(artifact => artifact.mythical!);
        Assert.Equal(MythicalArtifact.all.OrderBy(kind => kind.type), kinds.OrderBy(kind => kind.type));
        // The index is the number of mythical artifacts found earlier, so no kind may come before
        // as many as it needs.
        Assert.All(kinds.Index(), entry => Assert.True(entry.Item.needs <= entry.Index));
        Assert.True(kinds.FindIndex(kind => kind.type == MythicalArtifact.CUSTOM_TAILOR) <= 8);
        Assert.Equal((21, 201), (artifacts.TotalArtifactsLevel, artifacts.GetMaxLevelCap()));

        // Never beyond the last rank, and nothing is paid for the rest.
        var finger = artifacts.MythicalArtifacts.Find(artifact => artifact.mythical!.type == MythicalArtifact.LAZY_FINGER)!;
        // From level 1 of 200, a jump of 200 would end at 201 and is refused whole; 198 leads to
        // 199.
        Do(new UiCommandArtifactUpgrade(finger, 200), new UiCommandArtifactUpgrade(finger, 198));
        Assert.Equal("199/200", finger.GetMythicalLevelStringSimple());
        Assert.Equal(1, finger.GetAffordableLevelJumpCount(1e300));
        Assert.True(sim.universalTotalBonus.autoUpgradeMaxCost > 1e200 && sim.worldStandard.autoUpgradeMilestones);
        Do(new UiCommandEnableDisableArtifact(finger));
        Assert.Equal(0, sim.universalTotalBonus.autoUpgradeMaxCost);

        var later = game.Reload().sim;
        // Equal bonuses also show that the finger is still disabled after loading. LevelSkipPairs
        // are left out on both sides, so nothing is said of them.
        Assert.Equal(GetBonuses(sim.universalTotalBonus).Where(entry => entry.value is not LevelSkipPairs), GetBonuses(later.universalTotalBonus)
            .Where(entry => entry.value is not LevelSkipPairs));
        // A disabled artifact still counts: 21 + 198.
        Assert.Equal(219, later.artifactsManager.TotalArtifactsLevel);
    }
}
