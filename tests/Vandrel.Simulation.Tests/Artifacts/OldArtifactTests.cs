/*
 * Covers the former kind of artifacts: how quality, amounts, names and prices hang together, what
 * the overhaul command pays for them, and how saves keep them. Make builds an artifact straight
 * from pairs of type and amount, without a draw. The conversion tests put such artifacts into the
 * manager, send the command and look at the new artifacts and the mythstones left.
 */
namespace Vandrel.Simulation.Tests;

public sealed class OldArtifactTests
{
    static readonly string[] texts = File.ReadAllLines(Path.Combine(AppContext.BaseDirectory, "texts", "en.txt"));

    readonly TestGame game = TestGame.New();
    Simulator sim => game.sim;
    ArtifactsManager manager => sim.artifactsManager;

    static OldArtifact Make(params (int type, double amount)[] effects)
    {
        OldArtifact artifact = new();
        artifact.effects.AddRange(effects.Select(static effect => new OldArtifactEffect(effect.type, effect.amount)));
        return artifact;
    }

    static IEnumerable<(string field, object? value)> GetBonuses(UniversalTotalBonus bonus) =>
        typeof(UniversalTotalBonus).GetFields().Select(field => (field.Name, field.GetValue(bonus)));

    [Fact]
    public void Every_old_kind_has_a_text_and_improved_one_thing()
    {
        // Old and mythical kinds share one range of numbers: 0 to 66, without a gap or a number
        // used twice.
        Assert.Equal(Enumerable.Range(0, 67), OldArtifactKind.all.Select(static kind => kind.type)
            .Concat(MythicalArtifact.all.Select(static kind => kind.type)).Order());
        HashSet<string> improved = [];
        foreach (var kind in OldArtifactKind.all)
        {
            UniversalTotalBonus bonus = new();
            Make((kind.type, 1)).Apply(bonus);
            Assert.True(improved.Add(Assert.Single(GetBonuses(bonus).Except(GetBonuses(new()))).field), kind.key);
            Assert.Contains(texts, line => line.StartsWith($"ARTIFACT_EFFECT_{kind.key} ="));
        }
    }

    /// <summary>
    /// Kind 8 gives a fortieth of the quality, so 60 comes to 1.5, but 2 comes to 0 and not to
    /// 0.05.
    /// </summary>
    [Theory]
    [InlineData(28, 5000, 6)]
    [InlineData(1, 5000, 9)]
    [InlineData(2, 1234, 0.494)]
    [InlineData(28, 1234, 1)]
    [InlineData(27, 1234, 246.8)]
    [InlineData(8, 2, 0)]
    [InlineData(8, 60, 1.5)]
    [InlineData(19, 10_000, 40)]
    [InlineData(34, 10_000, 1)]
    public void Quality_decided_how_much_an_effect_gave(int type, double quality, double amount) =>
        Assert.Equal(amount, OldArtifactKind.Find(type)!.GetAmount(quality), 1e-4);

    [Fact]
    public void What_an_artifact_is_called_and_worth_follows_from_its_effects()
    {
        var artifact = Make((8, 2.5), (1, 9));
        // The qualities add up: 2.5 * 40 = 100 for kind 8 and 5000 for kind 1 at 9. A reroll costs
        // half of that here.
        Assert.Equal((5100, ArtifactEffectCategory.GOLD, OldArtifactLevel.EPIC, 2550),
            (artifact.GetQuality(), artifact.GetCategoryType(), artifact.GetLevel(), artifact.GetRerollCost()));
        // Half the quality would be 10,000 for the first, so the price climbs faster than quality;
        // for the second it would be 2e10, yet the price stays at 5e7.
        Assert.Equal((29200, 5e7), (Math.Round(Make((8, 500)).GetRerollCost()), Make((8, 1e9)).GetRerollCost()));
        Assert.Equal((ArtifactEffectCategory.HERO, OldArtifactLevel.BASIC, 0), (Make().GetCategoryType(), Make().GetLevel(), Make().GetRerollCost()));
        // 2 and 3 are in use already, which leaves 1 of 6.
        Assert.Equal(1, OldArtifactKind.Find(28)!.GetAmountAllowed([Make((28, 2)), Make((28, 3), (1, 9))]));

        UniversalTotalBonus bonus = new() { commonArtifactFactor = 1.5, commonArtifactHealthFactor = 2 };
        // Alone, the effect gets both factors: 2 * 1.5 * 2 = 6. With a second effect beside it, it
        // stays at 2.
        Assert.Equal((6, 2), (Make((21, 2)).GetValue(new(21, 2), bonus), Make((21, 2), (0, 10)).GetValue(new(21, 2), bonus)));
    }

    /// <summary>
    /// At stage 50 the reward is a quarter of the quality, but 10 gives 15 instead of 2.5. Later
    /// stages multiply it.
    /// </summary>
    [Theory]
    [InlineData(10, 50, 15)]
    [InlineData(1000, 50, 250)]
    [InlineData(1000, 750, 250 * 16.625)]
    [InlineData(1000, 3000, 250 * 501)]
    public void Who_has_come_far_gets_more(double quality, int stage, double reward)
    {
        manager.OldArtifacts.Add(Make((8, quality / 40)));
        sim.maxStagePrestigedAt = stage;
        Assert.Equal(reward, OldArtifactsConverter.GetHalfConversionReward(sim), 1e-6);
    }

    [Fact]
    public void The_poorest_gets_one_artifact_and_keeps_the_rest()
    {
        manager.OldArtifacts.Add(Make((8, 0.25)));
        game.Step(1, new UiCommandArtifactOverhaul());
        // Quality 10 is worth 15, and the first artifact costs 1, which fits the 14 that remain.
        Assert.Equal((1, 14, true), (Assert.Single(manager.Artifacts).Level, sim.mythstones.amount, sim.isCataclysmSurviver));
        // A second press pays nothing.
        game.Step(1, new UiCommandArtifactOverhaul());
        Assert.Equal((1, 14), (manager.Artifacts.Count, sim.mythstones.amount));
    }

    [Fact]
    public void The_richest_spends_no_more_than_the_grant()
    {
        for (var i = 0; i < 40; i++) manager.OldArtifacts.Add(Make((8, 1e9)));
        (sim.maxStagePrestigedAt, manager.AvailableSlotsCount) = (1500, ArtifactsManager.MAX_ARTIFACT_SLOTS);
        sim.mythstones.SetAmountForLoading(7);
        game.Step(TestGame.STEP, new UiCommandArtifactOverhaul());
        // The next one would cost a hundred thousand million.
        Assert.Equal(35, manager.Artifacts.Count);
        Assert.All(manager.Artifacts, artifact => Assert.True(artifact.Rarity == Artifact.MAX_UNIQUE_EFFECTS || !manager.CanEvolve(artifact)));
        // The 7 from before must stay, and what is left of the grant must be too little for the
        // cheapest next level. Min throws on an empty list, so at least one artifact has to be
        // below its maximum.
        Assert.InRange(sim.mythstones.amount, 7, 7 + manager.Artifacts.Where(artifact => !manager.IsLevelMaxed(artifact))
            .Select(artifact => ArtifactsManager.GetUpgradeCostOf(artifact, 1, new())).Min());
        Assert.False(manager.HasUnlockedNewTotalArtifactsLevelMilestone());
    }

    [Fact]
    public void Artifacts_of_newer_versions_survive_a_visit()
    {
        var save = SaveText.Parse(SaveText.Write(sim));
        save.artifacts = [new() { effectTypes = [99], amounts = [7] }, new() { effectTypes = [29, 9], amounts = [3.9, 2.5] }];
        save.artifactForcedDisableds = [0];
        var visited = SaveText.Parse(SaveText.Write(SaveText.Read(save, game.host, new Profile())));
        // Type 99 is unknown, yet it is written back unchanged, behind the known ones. Its
        // disabled index moves along from 0 to 1, while the 3.9 of kind 29 is cut to 3.
        Assert.Equal([[29, 9], [99]], visited.artifacts.ConvertAll(static artifact => artifact.effectTypes));
        Assert.Equal([[3, 2.5], [7]], visited.artifacts.ConvertAll(static artifact => artifact.amounts));
        Assert.Equal([1], visited.artifactForcedDisableds);
    }
}
