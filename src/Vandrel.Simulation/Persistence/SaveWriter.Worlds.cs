/*
 * Writes each world's battle into the record under the world's id, and the state of its heroes
 * under theirs. WriteWorld first writes what outlasts a run and stops there if the run is being
 * celebrated. Otherwise it goes on to WriteRun, which calls WriteRiftRun for a rift under way,
 * then to the totem and to WriteHero for each hero in the world. WriteHeroKind stands apart:
 * SaveWriter.Write calls it for the entries of allHeroes once the worlds are done.
 */
namespace Vandrel.Simulation;

/// <summary>The three battles. Enemies aren't kept: a wave begins anew.</summary>
sealed partial class SaveWriter
{
    void WriteWorld(World world, string id)
    {
        if (world.IsModeUnlocked()) save.unlockedWorldIds.Add(id);
        save.worldsMaxStageReached[id] = world.maxStageReached;
        save.worldsMaxHeroLevelReached[id] = world.maxHeroLevelReached;
        // Must come before the celebration check, so that item levels and owned counts reach the
        // record even when the run is dropped.
        WriteItems(world, id, world.merchantItems, save.merchantItemLevels, save.worldsNumMerchantItemsUsed, save.worldsNumMerchantItemsInInventory);
        // A world without event items gets no entry in the event dictionaries, not an empty one.
        if (world.eventMerchantItems.Count > 0)
            WriteItems(world, id, world.eventMerchantItems, save.eventMerchantItemLevels, save.worldsNumEventMerchantItemsUsed,
                save.worldsNumEventMerchantItemsInInventory);

        // The rewards of a run that is being celebrated are the player's already. Loading must not bring the run back.
        if (world.isRainingGlory)
        {
            // Saves the world as if no run had begun. Gold, totem and heroes below are skipped,
            // and the use counts that WriteItems has just entered are taken out again, while item
            // levels and owned counts stay. Remove does nothing for a missing id, as in a world
            // without event items.
            save.worldsChallengeStates[id] = SaveLoadManager.ConvertChallengeState(Challenge.State.SETUP);
            save.worldsNumMerchantItemsUsed.Remove(id);
            save.worldsNumEventMerchantItemsUsed.Remove(id);
            return;
        }
        WriteRun(world, id, world.activeChallenge);
        if (world.totem is { } totem)
        {
            save.worldsBoughtTotems[id] = totem.GetId();
            (save.totemLevels[totem.GetId()], save.totemXps[totem.GetId()]) = (totem.level, totem.xp);
            // Totems share heroGeneric with the heroes, so a totem's id must differ from the
            // heroes' distinct ids, or the later write replaces the earlier.
            save.heroGeneric[totem.GetId()] = totem.GetSaveDataGeneric();
        }
        // This list and the next follow the order of world.heroes, so entry n of both describes
        // the same hero. A duplicateIndex of 0 already counts as a duplicate, -1 doesn't.
        save.worldsBoughtHeroes[id] = world.heroes.ConvertAll(hero => hero.GetId());
        save.worldsDuplicatedHeroes[id] = world.heroes.ConvertAll(hero => hero.duplicateIndex >= 0);
        foreach (var hero in world.heroes) WriteHero(hero, hero.GetDistinctId());
    }

    void WriteRun(World world, string id, Challenge challenge)
    {
        save.worldsChallengeStates[id] = SaveLoadManager.ConvertChallengeState(challenge.state);
        if (challenge.HasWaveProgression()) save.worldsTotWave[id] = challenge.GetTotWave();
        // Time that the player has bought stands below 0.
        if (challenge is ChallengeWithTime timed) save.worldsChallengeTimePassed[id] = timed.timeCounter - timed.timeShield;
        // Only this world's drops count, whereas WriteCurrencies sums over all worlds. With 100
        // gold held and drops of 30 and 5, 135 is saved.
        save.worldsGold[id] = world.gold.amount + GetFalling(CurrencyType.GOLD, world);
        save.worldsOfflineGold[id] = world.offlineGold;
        save.worldsNumBoughtWorldUpgrades[id] = challenge.totalGainedUpgrades.numBought;
        // A missing entry stands for 0 points.
        if (world.givenSkillPoints > 0) save.worldsNumGivenSkillPoints[id] = world.givenSkillPoints;
        WorldMerchantUseState boosts = new()
        {
            timeWarpTimeLeft = world.timeWarpTimeLeft, timeWarpSpeed = world.timeWarpSpeed, autoTapTimeLeft = world.autoTapTimeLeft,
        };
        foreach (var boost in world.boosts) boost.Write(boosts);
        // Has to be stored before WriteRiftRun, which fetches this object by id and completes it.
        save.worldMerchantUseStates[id] = boosts;
        // Charms, curses and draft are saved only in the states ACTION and WON; a rift in SETUP
        // gets no such entries.
        if (challenge is ChallengeRift { state: Challenge.State.ACTION or Challenge.State.WON } rift) WriteRiftRun(rift, id);
    }

    void WriteRiftRun(ChallengeRift rift, string id)
    {
        // Ids and progress are both taken from allEnchantments in its order, so they match by
        // position. A filter or sort added to one has to be added to the other.
        save.worldsActiveCharms[id] = [.. rift.allEnchantments.Select(enchantment => enchantment.enchantmentData.id)];
        save.worldsCharmBuffStates[id] = [.. rift.allEnchantments.Select(enchantment => enchantment.progress)];
        save.worldsDiscardedCharms[id] = rift.draft.discardedCharms;
        save.worldsCurseLevels[id] = rift.activeCurseEffects.ConvertAll(curse => curse.level);
        save.worldsCurseProgress[id] = rift.curseProgress;
        save.worldsCurseSpawnIndexes[id] = rift.curseSpawnIndex;
        save.worldsCharmSelectionNums[id] = rift.draft.numCharmSelection;
        save.worldsCharmSelectionTimers[id] = rift.draft.charmSelectionAddTimer;
        var boosts = save.worldMerchantUseStates[id];
        (boosts.numCharmSelectionAdd, boosts.pickRandomCharmsEnabled) = (rift.draft.numCharmSelectionAdd, rift.draft.pickRandomCharms);
    }

    /// <summary>
    /// Fills one family of dictionaries, for ordinary or event items, as the caller picks. The
    /// inner dictionaries start empty for this world, but levels is keyed by item id alone, so the
    /// world written last sets an item's level.
    /// </summary>
    static void WriteItems(World world, string id, List<MerchantItem> items, Dictionary<string, int> levels,
        Dictionary<string, Dictionary<string, int>> used, Dictionary<string, Dictionary<string, int>> owned)
    {
        (used[id], owned[id]) = ([], []);
        // An item with 2 in the inventory and 1 among merchantItemsToEvaluate is saved as 3 owned.
        foreach (var item in items)
        {
            levels[item.GetId()] = item.level;
            used[id][item.GetId()] = item.numUsed;
            // Paid for, but it still waits for its moment.
            owned[id][item.GetId()] = item.numInInventory + world.merchantItemsToEvaluate.Count(waiting => waiting == item);
        }
    }

    /// <summary>
    /// The caller passes the distinct id, so that two copies of one hero keep separate entries.
    /// </summary>
    void WriteHero(Hero hero, string id)
    {
        (save.heroLevels[id], save.heroXps[id]) = (hero.level, hero.xp);
        save.heroNumUnspentSkillPoints[id] = hero.GetNumUnspentSkillPoints();
        save.heroSkillTreesProgressGained[id] = SaveLoadManager.ConvertSkillTreeProgress(hero.GetSkillTreeProgressGained());
        save.heroHealthRatios[id] = hero.healthRatio;
        // 0 marks a free next upgrade and takes the place of the real multiplier, which is then
        // not saved.
        save.heroCostMultipliers[id] = hero.nextUpgradeFree ? 0 : hero.costMultiplier;
        save.heroTillReviveTimes[id] = hero.GetTillReviveTime();
        save.heroSkillCooldowns[id] = [.. hero.GetSkillCooldownsByTree()];
        save.heroGeneric[id] = hero.GetSaveDataGeneric();
    }

    void WriteHeroKind(HeroDataBase hero)
    {
        save.heroEvolveLevels[hero.id] = hero.evolveLevel;
        save.heroEquippedSkins[hero.id] = hero.equippedSkin.id;
        save.heroRandomSkinsEnabled[hero.id] = hero.randomSkinsEnabled;
        save.heroSkillBranchesEverUnlocked[hero.id] = hero.skillBranchesEverUnlocked;
        // Saved as the index in allTrinkets, which is also the order of save.trinkets. For a
        // trinket that isn't in that list IndexOf gives -1 and, as for a hero without one, no
        // entry is written.
        if (hero.trinket is { } trinket && sim.trinkets.allTrinkets.IndexOf(trinket) is var place and >= 0) save.heroTrinkets[hero.id] = place;
        if (hero.trinketEquipTimer > 0) save.heroTrinketTimers[hero.id] = hero.trinketEquipTimer;
    }
}
