/*
 * Builds the save record of a running game and turns it into text. SaveText.Write calls
 * GenerateSaveData, which has a SaveWriter go through the simulator section by section, filling
 * one record, and then merges in sim.unknownSaveData. The merge has to come last, because it
 * shifts positions by the length of a list already written and lets the game's own entries win
 * over unknown ones. Currency that still falls as a drop is counted as owned.
 */
namespace Vandrel.Simulation;

public static partial class SaveText
{
    /// <summary>
    /// Builds the record and passes it on at once, with no game step in between that could change
    /// the lists they share.
    /// </summary>
    public static string Write(Simulator sim) => Write(SaveLoadManager.GenerateSaveData(sim));
}

public static partial class SaveLoadManager
{
    /// <summary>The game as it stands. Lists are the game's own, so the record must become a text before the game goes on.</summary>
    public static SaveData GenerateSaveData(Simulator sim)
    {
        var save = new SaveWriter(sim).Write();
        AddUnknown(save, sim.unknownSaveData);
        return save;
    }

    /// <summary>A save of a newer version survives a visit to an older one.</summary>
    static void AddUnknown(SaveData save, SaveData? unknown)
    {
        if (unknown == null) return;
        // Sets are united, so an id that is already present isn't doubled.
        save.collectedUnlockIds.UnionWith(unknown.collectedUnlockIds);
        save.boughtRunes.UnionWith(unknown.boughtRunes);
        save.newHeroSkins.UnionWith(unknown.newHeroSkins);
        // Either side may lack this set: with none in the record nothing is added, and a missing
        // unknown set counts as empty.
        save.boughtHeroSkins?.UnionWith(unknown.boughtHeroSkins ?? []);
        // Appended behind the game's own trinkets, so the positions in trinketsPinned and
        // heroTrinkets still point at the same ones.
        save.trinkets.AddRange(unknown.trinkets);
        save.artifactList.AddRange(unknown.artifactList);
        // Unknown places count from 0 in the unknown list and are moved behind the known
        // artifacts: with 12 written, unknown place 2 becomes 14. This must stay above the
        // AddRange below, which makes save.artifacts longer and would shift the places too far.
        save.artifactForcedDisableds.UnionWith(unknown.artifactForcedDisableds.Select(place => place + save.artifacts.Count));
        save.artifacts.AddRange(unknown.artifacts);
        // Extended together with cursedLevs, so that each id keeps its partner at the same
        // position.
        save.cursedIds.AddRange(unknown.cursedIds);
        save.cursedLevs.AddRange(unknown.cursedLevs);
        save.earnedBadges.AddRange(unknown.earnedBadges);
        save.notificationDismissedBadges.AddRange(unknown.notificationDismissedBadges);
        // These dictionaries are changed in place, so the writer has to give the record ones of
        // its own and not the game's.
        Add(save.disassembledTrinketEffects, unknown.disassembledTrinketEffects);
        Add(save.charmStatus, unknown.charmStatus);
        Add(save.boughtGearLevels, unknown.boughtGearLevels);
        Add(save.achievements, unknown.achievements);
        Add(save.achiColls, unknown.achiColls);
        Add(save.foreign, unknown.foreign);

        // The value already in the record wins, as TryAdd leaves an existing key alone. If the
        // record has gear A at 5 and the unknown part has A at 3 and B at 1, the result is A at 5
        // and B at 1.
        static void Add<K, V>(Dictionary<K, V> entries, Dictionary<K, V> more) where K : notnull
        {
            foreach (var (key, value) in more) entries.TryAdd(key, value);
        }
    }
}

/// <summary>Turns a running game into a record and changes nothing in it.</summary>
sealed partial class SaveWriter(Simulator sim)
{
    /// <summary>
    /// One record per writer. Write is meant to run once, as a second call would add the same
    /// entries to cursedIds and earnedBadges again.
    /// </summary>
    readonly SaveData save = new();

    /// <summary>
    /// A new step has to be called from here, or its fields keep their defaults without any error.
    /// </summary>
    public SaveData Write()
    {
        WriteGeneral();
        WriteCurrencies();
        WriteSettings();
        WriteTutorial();
        WriteStatistics();
        WriteCollections();
        WriteQuests();
        WriteRifts();
        WriteOffers();
        foreach (var world in sim.allWorlds) WriteWorld(world, world.GetId());
        foreach (var hero in sim.allHeroes) WriteHeroKind(hero);
        return save;
    }

    void WriteGeneral()
    {
        save.gameVersion = Cheats.version;
        save.saveTime = sim.host.deviceNow.Ticks;
        save.currentGameMode = SaveLoadManager.ConvertGameMode(sim.currentGameMode);
        save.hasEverHadPlayfabTime = sim.hasEverHadPlayfabTime;
        save.lastOfflineEarnedTime = sim.lastOfflineEarnedTime.Ticks;
        save.installDate = sim.installDate.Ticks;
        save.lastSessionDate = sim.lastSessionDate.Ticks;
        save.isMerchantUnlocked = sim.merchant.isMerchantUnlocked;
        save.hasCompass = sim.hasCompass;
        save.hasDailies = sim.hasDailies;
        save.hasSkillPointsAutoDistribution = sim.hasSkillPointsAutoDistribution;
        save.numPrestiges = sim.numPrestiges;
        save.maxStagePrestigedAt = sim.maxStagePrestigedAt;
        save.prestigeRunTime = sim.prestigeRunTimer;
        save.lastPrestigeRun = sim.lastPrestigeRunstats;
        save.reachedMaxStageInCurrentAdventure = sim.maxStageReachedInCurrentAdventure;
        save.timeChallengesLostCount = sim.timeChallengesLostCount;
        save.numPrestigesSinceCataclysm = sim.numPrestigesSinceCataclysm;
        save.cataclysmSurviver = sim.isCataclysmSurviver;
        save.stageRearrangeSurviver = sim.isStageRearrangeSurviver;

        // The seeds are copied one by one, so a seed added to sim.random has to be added here too,
        // or it won't be saved.
        var random = sim.random;
        (save.seedArtifact, save.seedLootpack, save.seedTrinket) = (random.seedArtifact, random.seedLootpack, random.seedTrinket);
        (save.seedCharmpack, save.seedCharmdraft) = (random.seedCharmpack, random.seedCharmdraft);
        (save.seedCursedGate, save.seedNewCurses) = (random.seedCursedGate, random.seedNewCurses);
    }

    void WriteCurrencies()
    {
        // No drop is saved as such, so what still falls in any world is added to the amount held:
        // 50 held and 8 falling gives 58. Without this the falling part would be lost on loading.
        save.mythstones = sim.mythstones.amount + GetFalling(CurrencyType.MYTHSTONE);
        save.scraps = sim.scraps.amount + GetFalling(CurrencyType.SCRAP);
        save.credits = sim.credits.amount + GetFalling(CurrencyType.GEM);
        save.tokens = sim.tokens.amount + GetFalling(CurrencyType.TOKEN);
        save.aeon = sim.aeons.amount + GetFalling(CurrencyType.AEON);
        save.candies = sim.candies.amount + GetFalling(CurrencyType.CANDY);
        // Drop amounts are doubles while packs are whole, so the cast cuts off a fraction: 2.9
        // falling packs count as 2.
        save.numTrinketPacks = sim.trinkets.numTrinketPacks + (int)GetFalling(CurrencyType.TRINKET_BOX);
        save.lastCandyAmountCapDailyReset = sim.feasts.lastCandyAmountCapDailyReset;
        save.candyAmountCollectedSinceLastDailyCapReset = sim.feasts.candyAmountCollectedSinceLastDailyCapReset;
    }

    /// <summary>Rewards and purchases are the player's already while they still fall.</summary>
    double GetFalling(CurrencyType type) => sim.allWorlds.Sum(world => GetFalling(type, world));

    /// <summary>
    /// Adds up the drops of one world that are a DropCurrency of the given type and passes over
    /// other drops; with none the sum is 0. WriteRun uses it directly for gold, and the overload
    /// above sums it over the worlds. Drops of 10 GOLD, 5 GOLD and 1 GEM give 15 for GOLD.
    /// </summary>
    static double GetFalling(CurrencyType type, World world)
    {
        var sum = 0.0;
        foreach (var drop in world.drops)
            if (drop is DropCurrency currency && currency.currencyType == type) sum += currency.amount;
        return sum;
    }

    void WriteSettings()
    {
        save.languageSelected = SaveLoadManager.ConvertLanguage(sim.settings.language);
        // The empty with expression makes a new settings object, so a setting changed later
        // doesn't reach into the record. The copy is shallow: an object that a setting refers to
        // is still shared.
        save.settings = sim.settings with { };
        save.askedForRate = sim.askedForRate;
        save.ratingState = sim.ratingState;

        var shell = sim.profile.shell;
        save.allPlayfabIds = sim.profile.allPlayfabIds;
        (save.notifOn, save.notifAsked, save.notifs) = (shell.notifOn, shell.notifAsked, shell.notifs);
        (save.dontStoreAuth, save.dontTryAuth, save.dontAskAuth) = (shell.dontStoreAuth, shell.dontTryAuth, shell.dontAskAuth);
        // With no video the ad fields keep their defaults. With one, exactly one of wasWatchingAd
        // and wasWatchingAdCapped becomes true. Keep this part last in the method, because
        // whatever follows is skipped when there is no video.
        if (sim.video is not { } video) return;
        (save.wasWatchingAd, save.wasWatchingAdCapped, save.wasWatchingAdForFlashOffer) = (!video.isCapped, video.isCapped, video.offer != null);
        // A video without an offer saves the default type; wasWatchingAdForFlashOffer tells that
        // apart from a real offer of the same type.
        save.adFlashOfferRewardType = video.offer?.type ?? default;
        (save.adRewardCurrencyType, save.adRewardAmount) = (SaveLoadManager.ConvertCurrencyType(video.currency), video.amount);
    }

    void WriteTutorial()
    {
        var tutorial = sim.tutorial;
        // Each track pairs a getter on the tutorial with note, which returns a reference into the
        // record, so the assignment writes straight to the track's field. A track added to the
        // table is saved with no change here.
        foreach (var track in TutorialManager.tracks) track.note(save) = SaveLoadManager.ConvertTutState(track.get(tutorial));
        save.tutTimeCounter = tutorial.timeCounter;
        save.tutRingPrestigeReminderPeriod = tutorial.ringPrestigeReminderPeriod;
        save.tutorialMissionIndex = tutorial.missionIndex;
        // Without a current mission both fields keep their defaults, while missionIndex is written
        // in either case.
        if (tutorial.currentMission is { } mission) (save.tutorialMissionProgress, save.tutorialMissionClaimed) = (mission.Progress, mission.Claimed);
    }

    void WriteStatistics()
    {
        var stats = sim.profile.stats;
        save.playerStatLifeTimeInTicks = stats.lifeTimeInTicks;
        save.playerStatLifeTimeInTicksInCurrentSaveFile = stats.lifeTimeInTicksInCurrentSaveFile;
        save.playerStatNumLogins = stats.numLogins;
        save.playerStatSpentCredits = stats.spentCredits;
        save.playerStatSpentCreditsFirstDay = stats.spentCreditsFirstDay;
        save.playerStatSpentCreditsDuringThisSaveFile = stats.spentCreditsDuringThisSaveFile;
        save.playerStatSpentMyth = stats.spentMyth;
        save.playerStatSpentScraps = stats.spentScraps;
        save.playerStatSpentTokens = stats.spentTokens;
        save.playerStatSpentAeons = stats.spentAeons;
        save.playerStatNumAdDragonCatch = stats.numAdDragonCatch;
        save.playerStatNumAdDragonMiss = stats.numAdDragonMiss;
        save.playerStatNumAdAccept = stats.numAdAccept;
        save.playerStatNumAdCancel = stats.numAdCancel;
        save.playerStatNumFreeCredits = stats.numFreeCredits;
        save.playerStatNumTotTap = stats.numTotTap;
        save.isInstantPlayer = stats.acquiredTrhoughInstantGame;
        save.playerStatEnemiesKilled = stats.enemiesKilled;
        save.playerStatTimeHeroesDied = stats.timeHeroesDied;
        save.playerStatUltimatesUsedCount = stats.ultimatesUsedCount;
        save.playerStatMinesCollectedCount = stats.minesCollectedCount;
        save.playerStatSecondaryAbilitiesCastedCount = stats.secondaryAbilitiesCastedCount;
        save.playerStatGoblinChestsDestroyedCount = stats.goblinChestsDestroyedCount;
        save.playerStatScreenshotsSharedInAdventure = stats.screenshotsSharedInAdventure;
        save.playerStatScreenshotsSharedInTimeChallenges = stats.screenshotsSharedInTimeChallenges;
        save.playerStatScreenshotsSharedInDez = stats.screenshotsSharedInDez;
        save.playerStatNumUsedMerchantItems = stats.numUsedMerchantItems;
        save.iapsMade = stats.iapsMade;
        save.grantedPurchases = sim.profile.grantedPurchases;
        save.numTrinketPacksOpened = stats.numTrinketPacksOpened;
        save.totalTrinketPackWithGem = stats.totalTrinketPackWithGem;
        save.totalTrinketPackWithGemOrAeon = stats.totalTrinketPackWithGemOrAeon;
        save.totalDailySkip = stats.numTotalDailySkip;
        save.totalDailyCompleted = stats.numTotalDailyCompleted;
        save.allTimeCharmPacksOpened = stats.allTimeCharmPacksOpened;
        save.allTimeFlashOffersPurchased = stats.allTimeFlashOffersPurchased;
        save.allTimeAdventureFlashOffersPurchased = stats.allTimeAdventureFlashOffersPurchased;
        save.allTimeHalloweenFlashOffersPurchased = stats.allTimeHalloweenFlashOffersPurchased;
        save.allTimeChristmasFlashOffersPurchased = stats.allTimeChristmasFlashOffersPurchased;
        // Builds a new dictionary, which AddUnknown may then extend. ToDictionary throws when two
        // ids convert to the same key, so the conversion has to keep them distinct, here and for
        // achiColls.
        save.achievements = stats.GetAchievementsDict().ToDictionary(entry => SaveLoadManager.ConvertAchievementId(entry.Key), entry => entry.Value);
        save.achiColls = sim.achievements.achievementCollecteds.ToDictionary(entry => SaveLoadManager.ConvertAchievementId(entry.Key), entry => entry.Value);
        save.newStats = sim.newStats;
        // Earned is asked first, so a badge that is both earned and dismissed goes only into
        // earnedBadges. The question itself evaluates the badge's condition and can turn it to
        // earned at this moment, so a badge that nobody has looked at yet is still saved.
        foreach (var badge in sim.badges.All)
            if (badge.HasBeenEarnedByPlayer(sim)) save.earnedBadges.Add((int)badge.Id);
            else if (badge.NotificationDismissed) save.notificationDismissedBadges.Add((int)badge.Id);
    }
}
