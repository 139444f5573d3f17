namespace Vandrel.Simulation;

/// <summary>
/// Artifacts of the first versions do nothing any more. Once, their owner gets mythstones for them, which are spent on new ones at once;
/// later the alchemist finds as many again. All of it happens in one step, so no save ever holds half of it.
/// </summary>
public static class OldArtifactsConverter
{
    const double MYTHSTONES_REWARD_MULTIPLIER = 500, LEAST_VALUE = 30;
    const int NEAR_STAGE = 50, FAR_STAGE = 1500;

    public static bool DoesPlayerNeedsConversion(Simulator sim) =>
        sim.artifactsManager.Artifacts.Count == 0 && sim.artifactsManager.OldArtifacts.Exists(static artifact => !artifact.IsLegendaryPlus());

    /// <summary>Half of what the old artifacts were worth, and much more for players who have come far: everything costs more there.</summary>
    public static double GetHalfConversionReward(Simulator sim)
    {
        var old = sim.artifactsManager.OldArtifacts;
        if (old.Count == 0) return 0;
        var value = Math.Max(LEAST_VALUE, old.Where(static artifact => !artifact.IsLegendaryPlus()).Sum(static artifact => artifact.GetRerollCost()));
        return value * (1 + GetBonusForDistance(sim)) / 2;
    }

    static double GetBonusForDistance(Simulator sim) =>
        sim.maxStagePrestigedAt <= NEAR_STAGE ? 0 : GameMath.PowInt(Math.Min(1, (double)sim.maxStagePrestigedAt / FAR_STAGE), 5) * MYTHSTONES_REWARD_MULTIPLIER;

    internal static void Convert(Simulator sim)
    {
        if (!DoesPlayerNeedsConversion(sim)) return;
        var (manager, budget) = (sim.artifactsManager, GetHalfConversionReward(sim));
        sim.outbox.log.Add(FormattableString.Invariant($"Old artifacts become {budget:0} mythstones, multiplied by {1 + GetBonusForDistance(sim):0.##}"));
        sim.mythstones.Increment(budget);
        for (var slots = manager.AvailableSlotsCount; slots > 0 && manager.GetCraftCost() is var price && price <= budget; slots--)
        {
            manager.TryCraftNewArtifact(sim, isReported: false);
            budget -= price;
        }
        manager.BuyAllUpgradesPossible(sim, budget);
        sim.isCataclysmSurviver = true;
    }
}
