/*
 * Restores the challenges, merchants, teams and rift runs of the worlds from the saved record.
 * ReadChallenges picks the active challenge of the crusade and the rift, ReadWorld then fills in
 * state, waves, gold and upgrades, and ReadTeams puts rings and heroes in place before it gives
 * them levels, health and counters. Most records are dictionaries keyed by the id of a world, hero
 * or ring, and a missing key falls back to a default. Numbers are clamped on the way in, and
 * entries that throw are dropped one at a time through Each and Try, so the order of the steps
 * matters more than a complete save.
 */
namespace Vandrel.Simulation;

/// <summary>The three battles: what runs in them, how far it has come, and who fights.</summary>
sealed partial class SaveReader
{
    /// <summary>Numbers don't reach farther: from there on no enemy can be beaten.</summary>
    const int STAGE_MAX = 3700, WAVE_MAX = STAGE_MAX * ChallengeStandard.NUM_WAVES_PER_STAGE;

    /// <summary>A battle that is hurried more would never end its step.</summary>
    const float FACTOR_MAX = 100;

    /// <summary>
    /// Upper ends for saved counts. SKILL_POINTS_MAX holds both for what a world has given and for
    /// what one hero has left, DRAFTS_MAX for the waiting and the added charm selections.
    /// </summary>
    const int CURSE_LEVEL_MAX = 50, DRAFTS_MAX = 20, SKILL_POINTS_MAX = 500, ITEMS_MAX = 1_000_000;

    /// <summary>Which run each world shows. Collected milestones have marked the won time challenges before.</summary>
    void ReadChallenges()
    {
        sim.worldRift.autoSkillDistribute = save.riftAutoSkillDistribute;
        sim.worldStandard.autoSkillDistribute = save.adventureAutoSkillDistribute;
        sim.worldRift.CacheLatestBeatenRiftChallengeIndex();

        var crusade = sim.worldCrusade;
        // The first challenge that isn't won is the one to play: with won, won, set-up it is the
        // third. If all are won, none is activated here and the world counts as completed.
        if (crusade.allChallenges.Find(challenge => challenge.state != Challenge.State.WON) is { } next) Activate(crusade, next);
        else crusade.isCompleted = true;

        // Fills cursedChallenges, in which the next lines may look for the active rift.
        ReadCursedRifts();
        var rifts = save.wasAtiveChallengeCursed ? sim.worldRift.cursedChallenges : sim.worldRift.allChallenges;
        // An id that isn't in the chosen list falls back to the first ordinary rift, even if the
        // save says that a cursed one was active.
        Activate(sim.worldRift, rifts.Find(rift => ((ChallengeRift)rift).id == save.activeRiftChallengeId) ?? sim.worldRift.allChallenges[0]);
    }

    static void Activate(World world, Challenge challenge)
    {
        // Set before Init, so that the world already points to its challenge while that is being
        // set up.
        world.activeChallenge = challenge;
        challenge.Init(world);
    }

    /// <summary>
    /// Needs the active challenge, so ReadChallenges comes first. The state is settled before all
    /// else about the run, since waves, enemies and rift charms depend on it. If the saved state is
    /// missing or can't be converted, the challenge keeps the one it has, unless a team was bought.
    /// </summary>
    void ReadWorld(World world)
    {
        var (id, challenge) = (world.GetId(), world.activeChallenge);
        ReadMerchant(world, id);
        if (world.unlockMode != null && save.unlockedWorldIds.Contains(id)) world.unlockMode.isCollected = true;

        // Where nobody knows any more, a team means that a run is under way.
        if (!(save.worldsChallengeStates.TryGetValue(id, out var state) && Try(() => challenge.state = SaveLoadManager.ConvertChallengeState(state)))
            && save.worldsBoughtHeroes.GetValueOrDefault(id) is { Count: > 0 }) challenge.state = Challenge.State.ACTION;
        // A run that hasn't begun has no waves, and a finished one no enemies.
        if (challenge.state != Challenge.State.SETUP && save.worldsTotWave.TryGetValue(id, out var wave))
        {
            // A challenge with a target can't be loaded beyond it: with a target of 300, a saved
            // 450 becomes 300. One without a target stops at WAVE_MAX.
            challenge.LoadTotWave(Math.Clamp(wave, 0, challenge.HasTargetTotWave() ? challenge.GetTargetTotWave() : WAVE_MAX));
            if (challenge.state != Challenge.State.ACTION) challenge.enemies.Clear();
        }
        if (challenge is ChallengeWithTime timed)
        {
            // One number holds two values: above zero it is time passed, below zero it is shield
            // left. With a dur of 60, a saved -20 gives a counter of 0 and a shield of 20, and -90
            // gives a shield of 60.
            var time = Math.Clamp(save.worldsChallengeTimePassed.GetValueOrDefault(id), -timed.dur, timed.dur);
            (timed.timeCounter, timed.timeShield) = (Math.Max(time, 0), Math.Max(-time, 0));
        }

        world.gold.SetAmountForLoading(Amount(save.worldsGold.GetValueOrDefault(id)));
        world.offlineGold = Amount(save.worldsOfflineGold.GetValueOrDefault(id));
        world.maxStageReached = Count(save.worldsMaxStageReached.GetValueOrDefault(id), STAGE_MAX);
        world.maxHeroLevelReached = Level(save.worldsMaxHeroLevelReached, id, Hero.LEVEL_CAP);
        world.givenSkillPoints = Count(save.worldsNumGivenSkillPoints.GetValueOrDefault(id), SKILL_POINTS_MAX);
        // Never more than this challenge offers: 12 bought of 8 count as 8.
        world.RefreshChallengeUpgrades(Math.Clamp(save.worldsNumBoughtWorldUpgrades.GetValueOrDefault(id), 0, challenge.allUpgrades.Count));
        if (challenge is ChallengeRift rift && challenge.state is Challenge.State.ACTION or Challenge.State.WON) ReadRiftRun(rift, id);
    }

    void ReadMerchant(World world, string id)
    {
        ReadItems(world.merchantItems, save.merchantItemLevels, save.worldsNumMerchantItemsUsed, save.worldsNumMerchantItemsInInventory);
        ReadItems(world.eventMerchantItems, save.eventMerchantItemLevels, save.worldsNumEventMerchantItemsUsed, save.worldsNumEventMerchantItemsInInventory);

        void ReadItems(List<MerchantItem> items, Dictionary<string, int> levels,
            Dictionary<string, Dictionary<string, int>> used, Dictionary<string, Dictionary<string, int>> owned)
        {
            // Goes through the items of the game, so saved ids without an item are passed over. A
            // missing level reads as -1 and a saved one is cut to 0 at most, and the higher of
            // that and the present level wins. An item that stands at 0 therefore stays at 0,
            // whatever the save says.
            foreach (var item in items)
            {
                // Milestones have opened some already.
                item.level = Math.Max(item.level, Math.Min(levels.GetValueOrDefault(item.GetId(), -1), 0));
                item.numUsed = Count(used.GetValueOrDefault(id)?.GetValueOrDefault(item.GetId()) ?? 0, ITEMS_MAX);
                item.numInInventory = Count(owned.GetValueOrDefault(id)?.GetValueOrDefault(item.GetId()) ?? 0, ITEMS_MAX);
            }
        }
    }

    void ReadBoosts(World world)
    {
        // A world without a record keeps its boosts as they are.
        if (save.worldMerchantUseStates.GetValueOrDefault(world.GetId()) is not { } boosts) return;
        (world.timeWarpTimeLeft, world.timeWarpSpeed) = (Seconds(boosts.timeWarpTimeLeft), Math.Clamp(boosts.timeWarpSpeed, 1, FACTOR_MAX));
        world.autoTapTimeLeft = Seconds(boosts.autoTapTimeLeft);
        foreach (var boost in world.boosts)
        {
            // Each boost picks its own fields from the record. Its time is bounded only
            // afterwards, so that a saved -3 ends as 0.
            boost.Read(boosts);
            boost.timeLeft = Seconds(boost.timeLeft);
        }
    }

    // ---------------------------------------------------------------- rings and heroes

    IEnumerable<Hero> heroes => sim.allWorlds.SelectMany(world => world.heroes);

    /// <summary>
    /// All units are put in place first, then levelled, then given health. The step of zero length
    /// comes after that, and the counters and revive times last, because they go to units whose
    /// strength is known. Kinds of heroes are read before the heroes themselves, which are loaded
    /// from them.
    /// </summary>
    void ReadTeams()
    {
        // Adds to the sets, so what earlier steps have unlocked stays unlocked.
        sim.unlockedTotemIds.UnionWith(save.unlockedTotemIds);
        sim.unlockedHeroIds.UnionWith(save.unlockedHeroIds);
        sim.newHeroIconSelectedHeroIds.UnionWith(save.newHeroIconSelectedHeroIds);
        foreach (var hero in sim.allHeroes) ReadHeroKind(hero);
        ReadEvolveSkins();
        foreach (var world in sim.allWorlds)
        {
            if (save.worldsBoughtTotems.TryGetValue(world.GetId(), out var ring)) Try(() => sim.LoadTotem(sim.GetTotemDataBase(ring), world));
            // No heroes join a challenge in set-up, though its ring is loaded. Only as many ids
            // are tried as there are poses, and a bad id uses up its place.
            if (world.activeChallenge.state != Challenge.State.SETUP && save.worldsBoughtHeroes.TryGetValue(world.GetId(), out var team))
                Each(team.Take(world.heroPoses.Length), id => world.LoadNewHero(sim.GetHeroDataBase(id), sim.boughtGears, false));
        }
        foreach (var world in sim.allWorlds)
        {
            if (world.totem is { } totem)
            {
                totem.SetLevel(Level(save.totemLevels, totem.GetId(), Totem.LEVEL_CAP), Math.Max(0, save.totemXps.GetValueOrDefault(totem.GetId())));
                totem.Refresh();
            }
        }
        foreach (var hero in heroes) Try(() => ReadHero(hero));
        ReadCurses();
        ReadHealth();
        // Units know their strength only after a step.
        foreach (var world in sim.allWorlds) world.Update(0, null);
        foreach (var world in sim.allWorlds)
            if (world.totem is { } totem && save.heroGeneric.TryGetValue(totem.GetId(), out var gathered)) totem.LoadSaveDataGeneric(gathered);
        foreach (var hero in heroes)
        {
            var id = hero.GetDistinctId();
            hero.SetTillReviveTime(Math.Min(save.heroTillReviveTimes.GetValueOrDefault(id), hero.GetReviveDuration()));
            if (save.heroGeneric.TryGetValue(id, out var counters)) Try(() => hero.LoadSaveDataGeneric(counters));
        }
    }

    void ReadHealth()
    {
        // A hero without a saved ratio gets full health.
        foreach (var hero in heroes)
            hero.SetHealthRatio(Math.Clamp(save.heroHealthRatios.GetValueOrDefault(hero.GetDistinctId(), 1), 0, 1));
    }

    void ReadHeroKind(HeroDataBase hero)
    {
        hero.evolveLevel = Math.Clamp(save.heroEvolveLevels.GetValueOrDefault(hero.id), 0, HeroDataBase.EVOLVE_LEVEL_MAX);
        hero.randomSkinsEnabled = save.heroRandomSkinsEnabled.GetValueOrDefault(hero.id);
        // Looks up the evolve level set above if the saved skin is missing or not among the hero's
        // skins. Without an entry the id is -1.
        hero.equippedSkin = sim.GetHeroSkins(hero.id).Find(skin => skin.id == save.heroEquippedSkins.GetValueOrDefault(hero.id, -1))
            ?? sim.GetHeroEvolveSkin(hero.id, hero.evolveLevel);
        // Any other length than two is ignored. Each value is an index into its branch, so with 5
        // entries in the branch a saved 9 becomes 4.
        if (save.heroSkillBranchesEverUnlocked.GetValueOrDefault(hero.id) is { Length: 2 } seen)
            for (var b = 0; b < 2; b++) hero.skillBranchesEverUnlocked[b] = Math.Clamp(seen[b], 0, hero.skillTree.branches[b].Length - 1);
    }

    void ReadHero(Hero hero)
    {
        var id = hero.GetDistinctId();
        // The entry for experience decides whether the hero's progress is read at all. Without it,
        // level, skill points, skill tree and cost stay as loading the hero left them.
        if (save.heroXps.TryGetValue(id, out var xp))
        {
            var level = Level(save.heroLevels, id, Hero.LEVEL_CAP);
            // Stays one short of the next level: if that takes 100, a saved 250 becomes 99.
            hero.SetLevel(level, Math.Clamp(xp, 0, World.GetRequiredXpToLevelHero(level) - 1));
            hero.SetNumUnspentSkillPoints(Count(save.heroNumUnspentSkillPoints.GetValueOrDefault(id), SKILL_POINTS_MAX));
            if (save.heroSkillTreesProgressGained.TryGetValue(id, out var progress))
                Try(() => hero.SetSkillTreeProgressGained(SaveLoadManager.ConvertSkillTreeProgress(progress)));
            hero.costMultiplier = Math.Clamp(save.heroCostMultipliers.GetValueOrDefault(id, 1), 0, 1);
        }
        // After level and skills, and before the cooldowns, which belong to the skills the hero
        // then has.
        hero.Refresh();
        if (save.heroSkillCooldowns.TryGetValue(id, out var cooldowns)) hero.LoadSkillCooldowns(cooldowns);
    }

    static int Level(Dictionary<string, int> levels, string id, int cap) => Math.Clamp(levels.GetValueOrDefault(id), 0, cap);

    // ---------------------------------------------------------------- rifts

    /// <summary>Charms and curses join in the order in which they stood, each as far as it was. Unknown ones are left out alone.</summary>
    void ReadRiftRun(ChallengeRift rift, string id)
    {
        var progress = save.worldsCharmBuffStates.GetValueOrDefault(id) ?? [];
        var levels = save.worldsCurseLevels.GetValueOrDefault(id) ?? [];
        // Two counters, because progress is listed for every entry but levels for curses alone.
        // For charm, curse, charm, curse, the second curse takes progress 3 and level 1, counted
        // from zero.
        int i = 0, curses = 0;
        Each(save.worldsActiveCharms.GetValueOrDefault(id) ?? [], enchantment =>
        {
            // Counted before anything can throw, so that a bad entry doesn't shift the progress of
            // those after it.
            var at = i++;
            if (enchantment < CurseIds.MinCurseId) Join(sim.charms.allCharmEffects[enchantment], rift.activeCharmEffects);
            else
            {
                var level = levels.ElementAtOrDefault(curses++);
                var curse = sim.rifts.allCurseEffects[enchantment];
                curse.level = Math.Clamp(level, -1, CURSE_LEVEL_MAX);
                Join(curse, rift.activeCurseEffects);
            }

            void Join<T>(T data, List<T> active) where T : EnchantmentEffectData
            {
                // A card that nobody owns can't have been drawn.
                if (data is CharmEffectData { level: < 0 }) return;
                // Apply may or may not add an enchantment. Only if the list has grown is its last
                // entry the one that this progress belongs to; a progress of zero or less leaves
                // the new entry as it is.
                var known = rift.allEnchantments.Count;
                data.Apply(rift);
                active.Add(data);
                // What has fallen twice counts to 2, or a hair more.
                if (rift.allEnchantments.Count > known && progress.ElementAtOrDefault(at) is > 0 and var done)
                    rift.allEnchantments[^1].progress = Math.Min(done, 2);
            }
        });
        // A won run gets its charms and curses back, but no curse progress and no draft.
        if (rift.state != Challenge.State.ACTION) return;
        rift.curseProgress = Math.Clamp(save.worldsCurseProgress.GetValueOrDefault(id), 0, 1);
        // Bounded by the curses that really joined above: with three it lies from -1 to 2, and
        // with none it is -1.
        rift.curseSpawnIndex = Math.Clamp(save.worldsCurseSpawnIndexes.GetValueOrDefault(id), -1, rift.activeCurseEffects.Count - 1);
        var draft = rift.draft;
        draft.discardedCharms.AddRange(save.worldsDiscardedCharms.GetValueOrDefault(id) ?? []);
        draft.numCharmSelection = Count(save.worldsCharmSelectionNums.GetValueOrDefault(id), DRAFTS_MAX);
        draft.charmSelectionAddTimer = Math.Clamp(save.worldsCharmSelectionTimers.GetValueOrDefault(id), 0, CharmDraft.SECONDS_BETWEEN_DRAFTS);
        if (save.worldMerchantUseStates.GetValueOrDefault(id) is { } boosts)
            (draft.numCharmSelectionAdd, draft.pickRandomCharms) = (Count(boosts.numCharmSelectionAdd, DRAFTS_MAX), boosts.pickRandomCharmsEnabled);
    }

    /// <summary>
    /// Pairs ids and levels by place; an id without a level gets 0. The cut to the number of slots
    /// counts unknown ids too. Those go with their levels into the unknown record, which the game
    /// is handed at the end of Read.
    /// </summary>
    void ReadCursedRifts() => Each(save.cursedIds.Select((id, i) =>
        (id, level: save.cursedLevs.ElementAtOrDefault(i))).Take(sim.rifts.cursedRiftSlots.GetMaxSlotCount()), saved =>
    {
        if (sim.rifts.GetRiftIndex(saved.id) is var index and >= 0) sim.rifts.AddCursedRift(index, saved.level);
        else
        {
            unknown.cursedIds.Add(saved.id);
            unknown.cursedLevs.Add(saved.level);
        }
    });

    void ReadCurses()
    {
        sim.rifts.cursedGatesBeaten = Count(save.cursedGatesBeaten);
        // Curses that the game doesn't know are dropped here, without a word in the log.
        sim.rifts.currentCurses.AddRange(save.currentCurses.Where(sim.rifts.allCurseEffects.ContainsKey));
        sim.rifts.RecalculateUnlockedCursedRiftSlots();
    }
}
