/*
 * Spends the player's gems and mythstones on slots, artifacts, levels, unique effects and mythical
 * artifacts. A purchase first passes its Can checks, then pays while the old counts and levels
 * still stand, because most prices are worked out from the very numbers that the purchase raises.
 * Whatever changes levels, effects or the number of artifacts then calls UpdateUniqueEffectCaches
 * before the simulator is told. The total level in those caches also decides which unique effects
 * are in stock, so a level bought here can make an evolution possible.
 */
namespace Vandrel.Simulation;

/// <summary>Crafting, improving and changing artifacts. Slots cost gems, everything else mythstones.</summary>
public sealed partial class ArtifactsManager
{
    /// <summary>
    /// A slot costs 20 gems with the initial 4 and 30 with 5. The last one, from 39 to 40, costs 20
    /// + 10 * 35 = 370, which is just the maximum.
    /// </summary>
    const int SLOT_COST_BASE = 20, SLOT_COST_PER_EACH_UNLOCKED = 10, SLOT_COST_MAX = 370, MYTHICALS_UNTIL_TAILOR = 8;
    const double UPGRADE_COST_BASE = 10, UPGRADE_COST_MUL = 3, UPGRADE_COST_EXP = 1.1, UPGRADE_COST_EXP_LEVEL = 1.04, REROLL_COST_MOD = 0.5;

    /// <summary>One for each slot.</summary>
    static readonly double[] CRAFT_COSTS =
    [
        1, 40, 80, 200, 400, 800, 2000, 4000, 8000, 2e4, 4e4, 8e4, 2e5, 4e5, 8e5, 1e6, 2e6, 4e6, 8e6, 2e7, 4e7, 8e7, 1e8, 2e8, 4e8, 8e8, 1e9, 2e9, 4e9, 8e9,
        1e10, 3e10, 6e10, 9e10, 2e11, 5e11, 8e11, 1e12, 4e12, 7e12,
    ];

    /// <summary>One for each kind.</summary>
    static readonly double[] NEW_MYTHICAL_ARTIFACT_COSTS = [1e5, 1e6, 4e6, 2e7, 8e7, 3e8, 1e9, 4e9, 2e10, 8e10, 3e11, 6e11, 2e12, 8e12, 2e13, 8e13, 3e14, 9e14,
        4e15, 8e15, 2e16];

    // ---------------------------------------------------------------- slots

    public double GetSlotCost() => Math.Min(SLOT_COST_BASE + SLOT_COST_PER_EACH_UNLOCKED * (AvailableSlotsCount - INITIAL_NUM_ARTIFACT_SLOTS), SLOT_COST_MAX);
    public bool AreThereSlotsAvailableToPurchase() => AvailableSlotsCount < MAX_ARTIFACT_SLOTS;
    public bool CanPurchaseASlot(Simulator sim) => AreThereSlotsAvailableToPurchase() && sim.credits.CanAfford(GetSlotCost());

    public void TryToPurchaseASlot(Simulator sim)
    {
        if (!CanPurchaseASlot(sim)) return;
        // Kept before the count goes up, since GetSlotCost reads AvailableSlotsCount: after the
        // first purchase it would answer 30, not the 20 that were paid.
        var price = GetSlotCost();
        sim.credits.Decrement(price);
        AvailableSlotsCount++;
        sim.outbox.Tell("ARTIFACT_SLOT_UNLOCKED", new()
        {
            ["slot"] = AvailableSlotsCount, ["spent_currency"] = CurrencyType.GEM, ["spent_amount"] = price, ["num_crafted"] = Artifacts.Count,
            ["tal"] = TotalArtifactsLevel,
        });
    }

    // ---------------------------------------------------------------- crafting

    public double GetCraftCost() => CRAFT_COSTS[Math.Min(Artifacts.Count, CRAFT_COSTS.Length - 1)];
    public bool AreThereEmptyArtifactSlots() => Artifacts.Count < AvailableSlotsCount;
    public bool CanAffordCraftingArtifact(Simulator sim) => sim.mythstones.CanAfford(GetCraftCost());
    public bool CanCraftAnArtifact(Simulator sim) => AreThereEmptyArtifactSlots() && CanAffordCraftingArtifact(sim);

    /// <param name="isReported">The player asked for it.</param>
    public void TryCraftNewArtifact(Simulator sim, bool isReported = true)
    {
        if (!CanCraftAnArtifact(sim)) return;
        // Must come before the artifact is added, because the price goes by Artifacts.Count: the
        // first costs 1, the second 40.
        sim.mythstones.Decrement(GetCraftCost());
        var place = Artifacts.Count;
        // The start level is 5 * place, but at least 1, so the third artifact begins at 10. The
        // common effect isn't drawn: places go through EffectIds.Common in order and start over at
        // its end.
        Artifacts.Add(new Artifact { CraftIndex = place, Level = GetArtifactStartLevel(place),
            CommonEffectId = EffectIds.Common[place % EffectIds.Common.Count] });
        UpdateUniqueEffectCaches();
        sim.OnArtifactCrafted();
        if (!isReported) return;
        sim.outbox.Tell("ARTIFACT_REGULAR_CRAFT",
            new() { ["num_crafted"] = Artifacts.Count, ["num_slots_unlocked"] = AvailableSlotsCount, ["tal"] = TotalArtifactsLevel });
    }

    // ---------------------------------------------------------------- levels

    static double GetBaseUpgareCostForLevel(int level) => UPGRADE_COST_MUL * Math.Pow(UPGRADE_COST_EXP, Math.Pow(level, UPGRADE_COST_EXP_LEVEL))
        + UPGRADE_COST_BASE;

    /// <summary>Several levels at once are rounded up only once.</summary>
    public static double GetUpgradeCostOf(Artifact artifact, int levelJump, UniversalTotalBonus bonus) =>
        GetUpgradeCostOfLevel(artifact.Level, levelJump, bonus);

    /// <summary>
    /// Adds up the price of each level left behind, then applies the bonus and rounds up. With a
    /// factor of 1, two levels from level 1 cost 13.3 + 13.65, rounded up to 27, whereas one by one
    /// they cost 14 + 14 = 28.
    /// </summary>
    static double GetUpgradeCostOfLevel(int level, int levelJump, UniversalTotalBonus bonus)
    {
        double cost = 0;
        for (var i = 0; i < levelJump; i++) cost += GetBaseUpgareCostForLevel(level + i);
        return Math.Ceiling(cost * bonus.artifactUpgradeCostFactor);
    }

    /// <summary>How many levels so many mythstones pay for, bought one by one.</summary>
    public int GetLevelCountForPrice(Artifact artifact, double bid, UniversalTotalBonus bonus)
    {
        var count = 0;
        // The limit is asked first, so a maxed artifact gives 0. From level 1 with a factor of 1,
        // a bid of 27 pays 14, leaves 13 and gives 1 level, though a jump of two would cost 27.
        // Buying the returned count as one jump stays within the bid.
        while (count < GetMaxLevelJump(artifact) && GetUpgradeCostOfLevel(artifact.Level + count, 1, bonus) is var cost && cost <= bid)
        {
            bid -= cost;
            count++;
        }
        return count;
    }

    /// <summary>
    /// A jump past the highest level is refused, not shortened. Jumps of 0 or less are kept out, as
    /// they would cost nothing.
    /// </summary>
    public bool CanUpgrade(Artifact artifact, int levelJump, Simulator sim) =>
        levelJump > 0 && levelJump <= GetMaxLevelJump(artifact) && sim.mythstones.CanAfford(GetUpgradeCostOf(artifact, levelJump, sim.universalTotalBonus));

    public void TryToUpgrade(Artifact artifact, int levelJump, Simulator sim)
    {
        if (!CanUpgrade(artifact, levelJump, sim)) return;
        sim.mythstones.Decrement(GetUpgradeCostOf(artifact, levelJump, sim.universalTotalBonus));
        artifact.Level += levelJump;
        OnLevelsChanged(sim);
    }

    /// <summary>
    /// The caches come first, because the stats below need the new TotalArtifactsLevel.
    /// </summary>
    void OnLevelsChanged(Simulator sim)
    {
        UpdateUniqueEffectCaches();
        sim.OnArtifactsChanged();
        sim.profile.stats.OnTotalArtifactsLevelChanged(TotalArtifactsLevel);
    }

    /// <summary>Spends mythstones as a thrifty player would. What everything gives together, and what it costs, is worked out anew only at the end.</summary>
    internal void BuyAllUpgradesPossible(Simulator sim, double budget)
    {
        while (BuyCheapestThingPossibleAndReturnCost(sim, budget) is >= 0 and var price) budget -= price;
        // The loop only refreshes the caches. Simulator and stats are told here, once for all
        // purchases and even if there were none.
        OnLevelsChanged(sim);
        UpdateCurrentTotalArtifactsLevelMilestone();
    }

    /// <summary>To evolve is free and comes first, then the cheapest level of all.</summary>
    /// <returns>-1 if there was nothing to buy.</returns>
    double BuyCheapestThingPossibleAndReturnCost(Simulator sim, double budget)
    {
        if (Artifacts.Find(CanEvolve) is { } ready)
        {
            Evolve(ready, sim);
            // A price of 0, unlike -1, keeps the caller's loop going and leaves the budget as it
            // is.
            return 0;
        }
        // The budget is the first price to beat, so a level is picked only if it costs less, and
        // among equal prices the earliest crafted artifact wins. The mythstones held aren't
        // compared, so the caller must not pass a budget above them.
        var (cheapest, price) = ((Artifact?)null, budget);
        foreach (var artifact in Artifacts)
            if (!IsLevelMaxed(artifact) && GetUpgradeCostOf(artifact, 1, sim.universalTotalBonus) is var cost && cost < price)
                (cheapest, price) = (artifact, cost);
        if (cheapest == null) return -1;
        sim.mythstones.Decrement(price);
        cheapest.Level++;
        // Needed after each level: a higher total can bring a copy into stock, with which the next
        // call may evolve an artifact before it buys anything.
        UpdateUniqueEffectCaches();
        return price;
    }

    // ---------------------------------------------------------------- unique effects

    public bool CanEvolve(Artifact artifact) => ReachedMinLevelForNextRarity(artifact) && ThereAreAvailableUniqueEffectsToObtain();

    /// <summary>Adds a unique effect. That is free.</summary>
    public void TryToEvolve(Artifact artifact, Simulator sim)
    {
        if (!CanEvolve(artifact)) return;
        Evolve(artifact, sim);
        sim.OnArtifactsChanged();
        sim.outbox.Tell("ARTIFACT_EVOLVE", new() { ["slot"] = artifact.CraftIndex, ["rarity"] = artifact.Rarity });
    }

    /// <summary>
    /// Callers must have checked CanEvolve, or there may be no effect to draw. The caches are
    /// rebuilt at once, so that the drawn copy is out of stock for the next draw.
    /// </summary>
    void Evolve(Artifact artifact, Simulator sim)
    {
        artifact.UniqueEffectsIds.Add(GetRandomUniqueEffect(-1, sim));
        UpdateUniqueEffectCaches();
    }

    /// <summary>
    /// An id in stock stands in the list once, however many copies of it are left.
    /// </summary>
    int GetRandomUniqueEffect(int avoidEffectId, Simulator sim) =>
        sim.random.GetRandomListElement([.. availableUniqueEffects.Where(id => id != avoidEffectId)], RandType.Artifact);

    /// <summary>
    /// Half the base price of the level that this effect required, neither rounded nor changed by
    /// the bonus. For the first effect of the first artifact that level is 5, which gives about
    /// 7.49, whatever level the artifact has now.
    /// </summary>
    public static double GetRerollCostOf(Artifact artifact, int effectIndex) =>
        REROLL_COST_MOD * GetBaseUpgareCostForLevel(GetRequiredLevelToEvolve(artifact, effectIndex));
    public bool CanRerollWithoutAffording(Artifact artifact, int effectIndex) =>
        effectIndex >= 0 && effectIndex < artifact.Rarity && ThereAreAvailableUniqueEffectsToObtain(artifact.UniqueEffectsIds[effectIndex]);
    public static bool CanAffordRerrolOf(Artifact artifact, int effectIndex, Simulator sim) => sim.mythstones.CanAfford(GetRerollCostOf(artifact, effectIndex));

    /// <summary>Puts another unique effect in the place of one.</summary>
    public void TryToReroll(Artifact artifact, int effectIndex, Simulator sim)
    {
        // The index check must come first, because the price looks up a required level by the same
        // index.
        if (!CanRerollWithoutAffording(artifact, effectIndex) || !CanAffordRerrolOf(artifact, effectIndex, sim)) return;
        sim.mythstones.Decrement(GetRerollCostOf(artifact, effectIndex));
        // The old id is still in place when it is passed on, so it can't be drawn again. Its copy
        // counts as owned until the caches are rebuilt.
        artifact.UniqueEffectsIds[effectIndex] = GetRandomUniqueEffect(artifact.UniqueEffectsIds[effectIndex], sim);
        UpdateUniqueEffectCaches();
        sim.OnArtifactsChanged();
    }

    // ---------------------------------------------------------------- mythical artifacts

    public double GetMythicalArtifactCraftCost() => NEW_MYTHICAL_ARTIFACT_COSTS[Math.Min(MythicalArtifacts.Count, NEW_MYTHICAL_ARTIFACT_COSTS.Length - 1)];
    public bool HaveRoomToCraftMythicalArtifact() => MythicalArtifacts.Count < NumArtifactSlotsMythical;
    public bool CanAffordMythicalArtifactCraft(Simulator sim) => sim.mythstones.CanAfford(GetMythicalArtifactCraftCost());
    public bool CanCraftMythicalArtifact(Simulator sim) => MythicalArtifacts.Count < MythicalArtifact.all.Count && HaveRoomToCraftMythicalArtifact()
        && CanAffordMythicalArtifactCraft(sim);

    public void TryCraftNewMythicalArtifact(Simulator sim)
    {
        if (!CanCraftMythicalArtifact(sim)) return;
        sim.mythstones.Decrement(GetMythicalArtifactCraftCost());
        OldArtifact artifact = new();
        artifact.effects.Add(new OldArtifactEffect(DrawMythical(sim).type, 0));
        OldArtifacts.Add(artifact);
        // Puts the new artifact into MythicalArtifacts, whose count sets the next price and goes
        // into the report.
        UpdateUniqueEffectCaches();
        sim.OnArtifactCrafted();
        sim.outbox.Tell("ARTIFACT_MYTHICAL_CRAFT", new()
        {
            ["name"] = LM.GetFromEN(artifact.mythical!.nameKey), ["num_crafted"] = MythicalArtifacts.Count, ["num_slots_unlocked"] = NumArtifactSlotsMythical,
            ["tal"] = TotalArtifactsLevel,
        });
    }

    /// <summary>A kind that the player doesn't have. Nobody has to wait for the tailor forever.</summary>
    MythicalArtifact DrawMythical(Simulator sim)
    {
        MythicalArtifact[] missing = [.. MythicalArtifact.all.Where(kind => !MythicalArtifacts.Exists(artifact => artifact.mythical == kind))];
        // From 8 owned on, a missing tailor is handed out without a draw. Otherwise only kinds
        // whose needs are met take part: with none owned, the two that need 0. The needs are
        // spread so that with n owned, n below the number of kinds, at least n + 1 kinds qualify,
        // which leaves one to draw.
        return MythicalArtifacts.Count >= MYTHICALS_UNTIL_TAILOR && Array.Find(missing, kind => kind.type == MythicalArtifact.CUSTOM_TAILOR) is { } tailor
            ? tailor
            : sim.random.GetRandomListElement([.. missing.Where(kind => kind.needs <= MythicalArtifacts.Count)], RandType.Artifact);
    }

    public static bool CanAffordArtifactUpgrade(OldArtifact artifact, Simulator sim, int levelJump = 1) =>
        sim.mythstones.CanAfford(artifact.GetUpgradeCost(levelJump));

    public void TryUpgradeMythicalArtifact(OldArtifact artifact, Simulator sim, int jumpCount)
    {
        if (!artifact.CanUpgrade(jumpCount) || !CanAffordArtifactUpgrade(artifact, sim, jumpCount)) return;
        sim.mythstones.Decrement(artifact.GetUpgradeCost(jumpCount));
        artifact.Upgrade(jumpCount);
        // Mythical ranks count for the total level, so they too can bring unique effects into
        // stock.
        OnLevelsChanged(sim);
    }

    /// <summary>Switches a mythical artifact off or on again.</summary>
    public static void ToggleArtifact(OldArtifact artifact, Simulator sim)
    {
        if (!artifact.CanBeDisabled()) return;
        // ApplyEffects skips artifacts that aren't enabled, but the total level counts their ranks
        // all the same, so no caches are rebuilt.
        artifact.forcedDisable = !artifact.forcedDisable;
        sim.OnArtifactsChanged();
    }
}
