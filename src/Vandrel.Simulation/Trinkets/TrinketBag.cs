/*
 * Runs the life of trinkets from getting them to taking them apart. Packs and forging both end in
 * AddTrinket; taking apart returns scraps and puts forgeable effects into
 * disassembledTinketEffects, from which TryCraftTrinket draws. Who wears a trinket is kept on the
 * hero and not here, so a change to a worn one has to be followed by a refresh of the worlds. The
 * public Try methods check their conditions again and do nothing if these fail.
 */
namespace Vandrel.Simulation;

/// <summary>Trinkets: found in boxes, forged, worn, improved and taken apart.</summary>
public sealed class TrinketBag(Simulator sim)
{
    const int REVEAL_ALL_TRINKET_EFFECT_THRESHOLD = 30, STAGE_FOR_TRINKET_HINT = 280, STAGE_FOR_SMITH_HINT = 800;
    /// <summary>
    /// The value trinketEquipTimer starts from when a hero puts a trinket on; until it has run down
    /// to 0, that hero can't take another.
    /// </summary>
    internal const float TRINKET_EQUIP_PAUSE = 60;

    public List<Trinket> allTrinkets { get; } = [];

    /// <summary>How often each effect was taken out of a trinket and not yet used, by its id. An effect that stands here is known.</summary>
    public Dictionary<int, int> disassembledTinketEffects { get; } = [];
    public int numTrinketSlots { get; internal set; }
    /// <summary>
    /// Counts found and forged ones together and never goes down here. GetRandom gives all three
    /// groups when it is a multiple of 6, so forging the fifth makes the next found one the lucky
    /// sixth.
    /// </summary>
    public int numTrinketsObtained { get; internal set; }
    public int numTrinketPacks { get; internal set; }

    /// <summary>They came when no slot was free.</summary>
    public int numUnseenTrinketPacks { get; internal set; }
    /// <summary>
    /// Stays true after the last trinket is gone, unlike HasAnyTrinket.
    /// </summary>
    public bool hasEverOwnedATrinket { get; internal set; }
    public bool hasTrinketSmith { get; internal set; }

    /// <summary>Pinned ones stay on top, in the order in which they were pinned.</summary>
    public List<Trinket> trinketsPinned { get; } = [];
    public TrinketSortType trinketSortType { get; internal set; }
    public bool isTrinketSortingDescending { get; internal set; }
    public bool isTrinketSortingShowing { get; internal set; }
    public bool usedTrinketExploit { get; internal set; }

    public bool HasAnyTrinket() => allTrinkets.Count > 0;
    public bool HasEmptyTrinketSlot() => allTrinkets.Count < numTrinketSlots;
    public bool HasTrinketTabHint() => sim.worldStandard.maxStageReached >= STAGE_FOR_TRINKET_HINT;
    public bool HasTrinketSmithHint() => sim.worldStandard.maxStageReached >= STAGE_FOR_SMITH_HINT;
    /// <summary>
    /// Gives the first match, which is enough because TryEquipUnequipTrinket takes a trinket off
    /// its old wearer first.
    /// </summary>
    public HeroDataBase? GetHeroWithTrinket(Trinket trinket) => sim.allHeroes.Find(hero => hero.trinket == trinket);

    public List<Trinket> GetSortedTrinkets()
    {
        int Key(Trinket trinket) => trinketSortType switch
        {
            TrinketSortType.NumberOfEffects => trinket.effects.Count,
            TrinketSortType.Level => trinket.GetTotalLevel(),
            TrinketSortType.Color => trinket.bodyColorIndex,
            _ => 0,
        };
        // False sorts before true, so pinned ones lead. The chosen key comes next, and the order
        // of pinning decides only among equal keys, as with Default, where each key is 0. Unpinned
        // ones all get index -1 there and, since the sort is stable, keep their order in the bag.
        return
        [
            .. allTrinkets.OrderBy(trinket => !IsTrinketPinned(trinket))
                .ThenBy(trinket => isTrinketSortingDescending ? -Key(trinket) : Key(trinket))
                .ThenBy(trinketsPinned.IndexOf),
        ];
    }

    public void OnTrinketPacksSeen() => numUnseenTrinketPacks = 0;

    /// <summary>
    /// Doesn't look for a free slot; both callers do that first.
    /// </summary>
    void AddTrinket(Trinket trinket)
    {
        hasEverOwnedATrinket = true;
        allTrinkets.Add(trinket);
    }

    // ---------------------------------------------------------------- boxes

    /// <param name="isSpecial">Paid with aeon dust.</param>
    public bool CanOpenTrinketPack(ShopPackTrinket pack, bool isSpecial) =>
        HasEmptyTrinketSlot() && (numTrinketPacks > 0
            || (isSpecial ? sim.CanCurrencyAfford(pack.specialCurrency, pack.specialCost) : sim.CanCurrencyAfford(pack.currency, pack.cost)));

    public void TryOpenTrinketPack(ShopPackTrinket pack, bool isSpecial)
    {
        if (!CanOpenTrinketPack(pack, isSpecial)) return;
        var stats = sim.profile.stats;
        // Counts each opened pack, also one that was waiting; the gem counter below counts only
        // those paid with pack.currency.
        stats.totalTrinketPackWithGemOrAeon++;
        // A waiting pack is used up first, whichever way of paying was chosen.
        if (numTrinketPacks > 0) numTrinketPacks--;
        else if (isSpecial) sim.ConsumeCurrency(pack.specialCurrency, pack.specialCost);
        else
        {
            stats.totalTrinketPackWithGem++;
            sim.ConsumeCurrency(pack.currency, pack.cost);
            sim.outbox.Tell("TRINKET_PURCHASED_GEM", new()
            {
                ["num_total_all"] = stats.totalTrinketPackWithGemOrAeon, ["num_total_gem"] = stats.totalTrinketPackWithGem, ["spent_currency"] = pack.currency,
                ["spent_amount"] = pack.cost,
            });
        }
        // DropTrinkets clears only its own list, so runes and gear from an earlier chest would
        // otherwise show up with this drop.
        sim.chests.lootDropRunes.Clear();
        sim.chests.lootDropGears.Clear();
        DropTrinkets(pack.numTrinkets);
        sim.activeWorld.shouldSave = true;
        sim.tutorial.OpenedLootpack(pack);
        stats.OpenedLootpack(pack);
    }

    /// <summary>As many of them as there is room for.</summary>
    internal void DropTrinkets(int count)
    {
        sim.chests.lootDropTrinkets.Clear();
        // With one free slot a pack of three gives one trinket; the other two are neither made nor
        // counted.
        for (var i = 0; i < count && HasEmptyTrinketSlot(); i++)
        {
            // Counted before the draw, so the sixth trinket passes 6 and not 5.
            AddTrinket(Trinket.GetRandom(sim.random, ++numTrinketsObtained));
            sim.chests.lootDropTrinkets.Add(allTrinkets[^1]);
        }
    }

    // ---------------------------------------------------------------- forging and improving

    /// <param name="effectIds">At most one of each group.</param>
    public void TryCraftTrinket(IReadOnlyList<int> effectIds, int bodyIndex, int colorIndex)
    {
        if (!HasEmptyTrinketSlot() || effectIds.Count == 0) return;
        // Throws for more than three effects, before anything is paid.
        var price = Trinket.GetCraftCost(effectIds.Count);
        if (!sim.credits.CanAfford(price)) return;
        // All are looked at first, so that none is used up for nothing.
        if (effectIds.Any(id => !disassembledTinketEffects.ContainsKey(id))) throw new InvalidOperationException("Trinket effect is not available");
        // The price leaves only after all checks have passed, so a refused forging costs nothing.
        sim.credits.Decrement(price);
        foreach (var id in effectIds) disassembledTinketEffects[id]--;
        // Sorted by group, so the order in which the player chose doesn't matter. No requirement
        // is passed.
        AddTrinket(new Trinket([.. effectIds.Select(id => new TrinketEffect(id)).OrderBy(effect => effect.GetGroup())]) { bodySpriteIndex = bodyIndex,
            bodyColorIndex = colorIndex });
        numTrinketsObtained++;
        sim.activeWorld.shouldSave = true;
        sim.outbox.Tell("TRINKET_FORGED", new()
        {
            ["chosen_effects"] = Enum.GetValues<TrinketEffectGroup>().Select(group => allTrinkets[^1].GetEffectOfGroup(group)?.id ?? -1).ToArray(),
            ["num_trinkets_crafted"] = numTrinketsObtained, ["spent_currency"] = CurrencyType.GEM, ["spent_amount"] = price,
        });
    }

    public bool CanUpgradeTrinket(Trinket trinket) => !trinket.IsCapped() && sim.scraps.CanAfford(Trinket.GetUpgradeCost(trinket.GetTotalLevel()));

    public void TryUpgradeTrinket(Trinket trinket, int effectIndex)
    {
        // The index must be valid: the -1 that GetTrinketEffectIndexToUpgrade returns for a full
        // trinket throws here.
        var effect = trinket.effects[effectIndex];
        // The first check covers the trinket as a whole; the second is needed because the chosen
        // effect may be full while another can still grow.
        if (!CanUpgradeTrinket(trinket) || effect.level >= effect.GetMaxLevel()) return;
        // Has to be paid before the level rises, or the next price would be taken: going from a
        // total of 1 to 2 costs 25, while a total of 2 already asks 50.
        sim.scraps.Decrement(Trinket.GetUpgradeCost(trinket.GetTotalLevel()));
        effect.level++;
        sim.activeWorld.shouldSoftSave = true;
        RefreshTrinketEffects(GetHeroWithTrinket(trinket));
    }

    // ---------------------------------------------------------------- wearing

    /// <summary>Taking it off is always allowed.</summary>
    public bool CanEquipUnequipTrinket(Trinket trinket, HeroDataBase hero) => hero.trinket == trinket || hero.trinketEquipTimer <= 0;

    /// <summary>
    /// Wearing toggles: the same trinket comes off, another replaces the present one. Only putting
    /// on starts the pause, and it falls on the hero who receives the trinket, not on the one who
    /// loses it.
    /// </summary>
    public void TryEquipUnequipTrinket(Trinket trinket, HeroDataBase hero)
    {
        if (!CanEquipUnequipTrinket(trinket, hero)) return;
        if (hero.trinket == trinket) hero.trinket = null;
        else
        {
            if (GetHeroWithTrinket(trinket) is { } wearer) wearer.trinket = null;
            (hero.trinket, hero.trinketEquipTimer) = (trinket, TRINKET_EQUIP_PAUSE);
        }
        // Refreshes all worlds, as both the old and the new wearer may have changed.
        RefreshTrinketEffects();
    }

    public void RefreshTrinketEffects()
    {
        foreach (var world in sim.allWorlds) world.RefreshTrinketEffects();
    }

    /// <summary>
    /// Stops at the first world that answers true. A trinket that nobody wears gives null and needs
    /// no refresh.
    /// </summary>
    void RefreshTrinketEffects(HeroDataBase? hero)
    {
        if (hero != null) _ = sim.allWorlds.Exists(world => world.RefreshTrinketEffects(hero));
    }

    public bool IsTrinketPinned(Trinket trinket) => trinketsPinned.Contains(trinket);

    /// <summary>Pins it, or takes the pin out.</summary>
    public void TryPinTrinket(Trinket trinket)
    {
        // Remove tells whether it was pinned, so only one that wasn't goes on to be added, and
        // only if it is in the bag.
        if (!trinketsPinned.Remove(trinket) && allTrinkets.Contains(trinket)) trinketsPinned.Add(trinket);
    }

    /// <summary>Only for the eye: what it does stays.</summary>
    public void ChangeTrinketLook(Trinket trinket, int bodySpriteIndex, int bodyColorIndex) =>
        (trinket.bodySpriteIndex, trinket.bodyColorIndex) = (bodySpriteIndex % Trinket.LOOKS, bodyColorIndex % Trinket.LOOKS);

    // ---------------------------------------------------------------- taking apart

    public double GetDestroyCost(IReadOnlyList<Trinket> trinkets, CurrencyType currency) => trinkets.Sum(trinket => trinket.GetDestroyCost(currency));
    public bool CanDestroyTrinkets(IReadOnlyList<Trinket> trinkets, CurrencyType currency) =>
        sim.CanCurrencyAfford(currency, GetDestroyCost(trinkets, currency));

    /// <summary>The player gets scraps back and learns the effects.</summary>
    /// <param name="dropPositions">One for each, where its scraps start; null pays at once.</param>
    public void TryDestroyTrinkets(IReadOnlyList<Trinket> trinkets, CurrencyType currency, IReadOnlyList<DropPosition>? dropPositions)
    {
        // One that is gone already costs nothing and gives nothing.
        Trinket[] owned = [.. trinkets.Distinct().Where(allTrinkets.Contains)];
        // Price and affordability are worked out for the owned ones only, so a trinket listed
        // twice is paid for once.
        if (owned.Length == 0 || !CanDestroyTrinkets(owned, currency)) return;
        var cost = GetDestroyCost(owned, currency);
        sim.ConsumeCurrency(currency, cost);
        for (var i = 0; i < owned.Length; i++)
        {
            var reward = owned[i].GetDestroyReward();
            // A list of positions must not be empty, as the branches below index it. With fewer
            // positions than trinkets they are used in turn, and each trinket starts 0.1 later
            // than the one before: the third waits 0.7.
            if (dropPositions == null) sim.scraps.Increment(reward);
            else if (owned.Length == 1) sim.activeWorld.RainCurrencyOnUi(UiState.HEROES_TRINKETS, CurrencyType.SCRAP, reward, dropPositions[0]);
            else
                sim.activeWorld.RainCurrencyOnUi(UiState.HEROES_TRINKETS, CurrencyType.SCRAP, reward, dropPositions[i % dropPositions.Count],
                    numDrops: 5, delay: 0.5f + 0.1f * i, durExtraStay: 0.3f, randomizationPower: 0.3f, durExtraStayEachDropIncrease: 0.1f);
            Disassemble(owned[i]);
        }
        // Once for all of them, since Disassemble takes trinkets off heroes without telling the
        // worlds.
        RefreshTrinketEffects();
        TryRevealAllTrinketEffects();
        sim.activeWorld.shouldSave = true;
        sim.outbox.Tell("TRINKET_DESTROYED", new() { ["spent_currency"] = currency, ["spent_amount"] = cost, ["num_trinkets_destroyed"] = owned.Length });
    }

    void Disassemble(Trinket trinket)
    {
        // Without this the hero would go on wearing a trinket that is no longer in the bag.
        if (GetHeroWithTrinket(trinket) is { } wearer) wearer.trinket = null;
        trinketsPinned.Remove(trinket);
        allTrinkets.Remove(trinket);
        foreach (var effect in trinket.effects) Store(effect);
    }

    /// <summary>A trinket has room for one effect of each group; those of old games may hold more. The rest is taken apart, for the usual scraps.</summary>
    internal void TakeOutSurplus(Trinket trinket)
    {
        var worth = trinket.GetDestroyReward();
        // What can't be forged again stays.
        var kept = trinket.effects.OrderBy(static effect => effect.isForgeable).DistinctBy(static effect => effect.GetGroup());
        // Unforgeable effects sort first, and DistinctBy keeps the first of each group, so they
        // win over forgeable ones. ToList finishes the search before the loop removes from the
        // same list, which would otherwise break the enumeration.
        foreach (var effect in trinket.effects.Except(kept).ToList())
        {
            trinket.effects.Remove(effect);
            Store(effect);
        }
        // Pays the difference in worth. Four effects with 5 levels are worth 322.5; without one of
        // level 2, three effects with 3 levels are worth 180, so 142.5 scraps come back.
        sim.scraps.Increment(worth - trinket.GetDestroyReward());
    }

    /// <summary>For a trinket to come.</summary>
    void Store(TrinketEffect effect)
    {
        // An unforgeable effect leaves no entry. The first of a kind starts from 0 and so becomes
        // known with a count of 1.
        if (effect.isForgeable) disassembledTinketEffects[effect.id] = disassembledTinketEffects.GetValueOrDefault(effect.id) + 1;
    }

    /// <summary>Who knows most of them knows all.</summary>
    internal void TryRevealAllTrinketEffects()
    {
        // Counts known kinds, not pieces: 30 aren't enough, 31 are.
        if (disassembledTinketEffects.Count <= REVEAL_ALL_TRINKET_EFFECT_THRESHOLD) return;
        // TryAdd leaves existing counts alone and enters the rest with 0, so they are known
        // without being owned, and running it again changes nothing.
        foreach (var kind in TrinketEffects.all) disassembledTinketEffects.TryAdd(kind.id, 0);
    }
}
