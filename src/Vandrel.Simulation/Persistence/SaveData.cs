/*
 * Holds a whole saved game as one flat record, with no logic of its own.
 * SaveDataMigrationUtility.Migrate changes such a record in place, guided by gameVersion, and the
 * converters of SaveLoadManager carry values between it and the live Simulator. Collections that
 * aren't marked nullable start empty, so the migrators look into them without a check. The text
 * goes by field names, odd spellings included: after a rename, what older saves wrote under the
 * former name would land in foreign and the field would stay at its default.
 */
using System.Text.Json;

namespace Vandrel.Simulation;

/// <summary>
/// Everything that a game keeps, as plain data. The order of the fields is the order in the text. Times are ticks, 0 being "never";
/// kinds and states are numbers of <see cref="SaveLoadManager"/>, since the game's own may change.
/// </summary>
public sealed class SaveData
{
    /// <summary>
    /// Has to differ from 0, which is a real choice with all notifications off. Flags must not be
    /// mixed into it: int.MinValue | 16 is -2147483632, which no longer compares equal to it.
    /// </summary>
    public const int NOTIFS_UNSET = int.MinValue;

    // ---------------------------------------------------------------- header, currencies and times

    public string? gameVersion;
    public long saveTime;
    public int languageSelected;
    public bool isMerchantUnlocked, hasCompass, hasDailies, hasRift, hasSkillPointsAutoDistribution;
    public int currentGameMode;
    public double mythstones, scraps, credits, tokens, aeon, candies;
    /// <summary>
    /// A DateTime and not ticks, but its default, DateTime.MinValue, has 0 ticks and so agrees with
    /// the "never" of the other times.
    /// </summary>
    public DateTime lastCandyAmountCapDailyReset;
    public double candyAmountCollectedSinceLastDailyCapReset;
    public long lootpackFreeLastOpenTime, lootpackFreeLastOpenTimeServer, lastCappedWatchedTime, lastCappedCandiesWatchedTime;
    public bool hasEverHadPlayfabTime;
    public long lastOfflineEarnedTime;

    // ---------------------------------------------------------------- artifacts, gear, runes and ids

    public int numArtifactSlots;
    // Of the kind that no longer drops.
    public List<ArtifactSerializable> artifacts = [];
    // Places in the list before.
    public HashSet<int> artifactForcedDisableds = [];
    public int numArtifactSlotsMythical;
    public PrestigeRunStat? lastPrestigeRun;
    public Dictionary<string, int> boughtGearLevels = [];
    public HashSet<string> boughtRunes = [];
    public Dictionary<string, HashSet<string>> wornRunes = [];
    public HashSet<string> unlockedWorldIds = [], unlockedTotemIds = [], unlockedHeroIds = [], newHeroIconSelectedHeroIds = [];
    /// <summary>
    /// Starts as null, so a record in which it was never filled can be told from a player with an
    /// empty set. Check for null before reading.
    /// </summary>
    public HashSet<int>? boughtHeroSkins;
    // Those that are new no more, whatever the name says.
    public HashSet<int> newHeroSkins = [];
    /// <summary>
    /// Two migrators read progress from this: 2.9.0 looks for the ids of certain rift rewards, and
    /// 3.0.0 takes any entry at all as a sign of earlier play. Emptying or renumbering the set
    /// before migration would lose the trinket boxes.
    /// </summary>
    public HashSet<uint> collectedUnlockIds = [];

    // ---------------------------------------------------------------- quests of update

    public List<int> completedQOUs = [], failedQOUs = [];
    public QuestOfUpdateSerializable qou = new();

    // ---------------------------------------------------------------- merchant items and per-world state

    // By the world, or by the item.
    public Dictionary<string, int> merchantItemLevels = [], eventMerchantItemLevels = [], worldsChallengeStates = [];
    public Dictionary<string, float> worldsChallengeTimePassed = [];
    /// <summary>
    /// The key is the name of the game mode, "STANDARD" for the adventure. 3.0.0 sets that entry to
    /// 0 but adds none where it is missing.
    /// </summary>
    public Dictionary<string, double> worldsGold = [], worldsOfflineGold = [];
    public Dictionary<string, int> worldsTotWave = [], worldsMaxStageReached = [], worldsMaxHeroLevelReached = [],
        worldsNumBoughtWorldUpgrades = [], worldsNumGivenSkillPoints = [];
    public Dictionary<string, List<string>> worldsBoughtHeroes = [];
    public Dictionary<string, List<bool>> worldsDuplicatedHeroes = [];
    public Dictionary<string, List<int>> worldsActiveCharms = [], worldsDiscardedCharms = [];
    public Dictionary<string, List<float>> worldsCharmBuffStates = [];
    public Dictionary<string, List<int>> worldsCurseLevels = [];
    public Dictionary<string, float> worldsCurseProgress = [];
    public Dictionary<string, int> worldsCurseSpawnIndexes = [], worldsCharmSelectionNums = [];
    public Dictionary<string, float> worldsCharmSelectionTimers = [];
    public Dictionary<string, string> worldsBoughtTotems = [];
    public Dictionary<string, Dictionary<string, int>> worldsNumMerchantItemsUsed = [], worldsNumMerchantItemsInInventory = [],
        worldsNumEventMerchantItemsUsed = [], worldsNumEventMerchantItemsInInventory = [];
    public Dictionary<string, WorldMerchantUseState> worldMerchantUseStates = [];

    // ---------------------------------------------------------------- rings and heroes

    public Dictionary<string, int> totemLevels = [], totemXps = [], heroEvolveLevels = [], heroEquippedSkins = [];
    public Dictionary<string, bool> heroRandomSkinsEnabled = [];
    public Dictionary<string, int[]> heroSkillBranchesEverUnlocked = [];
    public Dictionary<string, int> heroLevels = [], heroXps = [], heroNumUnspentSkillPoints = [];
    public Dictionary<string, SkillTreeProgressSerializable> heroSkillTreesProgressGained = [];
    public Dictionary<string, double> heroHealthRatios = [], heroCostMultipliers = [];
    public Dictionary<string, float> heroTillReviveTimes = [];
    public Dictionary<string, List<float>> heroSkillCooldowns = [];
    public Dictionary<string, Dictionary<string, string>> heroGeneric = [];

    // ---------------------------------------------------------------- rifts, charms, prestige

    public Dictionary<int, double> riftRecords = [];
    public Dictionary<int, CharmLevelStatusSerializable> charmStatus = [];
    public List<int> cardPackCounters = [];
    /// <summary>
    /// 2.5.0 may raise numPrestiges to the target of a collected achievement, and only then do it
    /// and 2.6.1 compare the number to decide whether the tutorial missions are over.
    /// </summary>
    public int numPrestiges, maxStagePrestigedAt;

    // ---------------------------------------------------------------- tutorial

    public int tutStateFirst, tutStateHub, tutStateMode, tutStateArtifacts, tutStateShop, tutStatePrestige, tutStatePostPrestige,
        tutStateSkillScreen, tutStateFightBossButton, tutStateGearScreen, tutStateGearGlobalReminder, tutStateRuneScreen,
        tutStateRingPrestigeReminder, tutStateHeroPrestigeReminder, tutStateMythicalArtifactsTab, tutStateTrinketShop,
        tutStateTrinketHeroTab, tutStateMineUnlock, tutStateDailyUnlock, tutStateDailyComplete, tutStateRiftsUnlocked,
        tutStateRiftEffects, tutStateFirstCharm, tutStateCharmHub, tutStateFirstCharmPack, tutStateCharmLevelUp, tutStateAeonDust,
        tutStateRepeatRifts, tutStateAllRiftsFinished, tutStateFlashOffersUnlocked, tutStateCursedGates, tutStateMissionsFinished,
        tutStateTrinketSmithingUnlocked, tutStateTrinketRecycleUnlocked, tutStateChristmasTreeEventUnlocked, tutStateArtifaceOverhaul;
    public float tutTimeCounter, tutFirstPeriod, tutHubTabPeriod, tutModeTabPeriod, tutArtifactsTabPeriod, tutShopTabPeriod,
        tutPrestigePeriod, tutSkillScreenPeriod, tutFightBossButtonPeriod, tutGearScreenPeriod, tutGearGlobalReminderPeriod,
        tutRingPrestigeReminderPeriod, tutHeroPrestigeReminderPeriod, tutMythicalArtifactsTabPeriod;
    /// <summary>
    /// A place in TutorialMission.CreateList(), with -1 before the first. The length of that list
    /// means that all are done: with 25 missions, say, 24 is the last one and 25 the end.
    /// </summary>
    public int tutorialMissionIndex = -1;
    public float tutorialMissionProgress;
    public bool tutorialMissionClaimed;

    // ---------------------------------------------------------------- player statistics

    public float playerStatLifeTime, playerStatLifeTimeInCurrentSaveFile;
    /// <summary>
    /// Ticks, while the two floats above hold seconds. A float keeps whole seconds exactly only up
    /// to 16777216, some 194 days, after which short additions can get lost. 3.0.0 fills these two
    /// from the floats.
    /// </summary>
    public long playerStatLifeTimeInTicks, playerStatLifeTimeInTicksInCurrentSaveFile;
    public int playerStatNumLogins;
    /// <summary>
    /// 2.6.0 sets playerStatSpentCreditsFirstDay to -1, so a negative value there is a mark and not
    /// an amount.
    /// </summary>
    public double playerStatSpentCredits, playerStatSpentCreditsFirstDay, playerStatSpentCreditsDuringThisSaveFile, playerStatSpentMyth,
        playerStatSpentScraps, playerStatSpentTokens, playerStatSpentAeons;
    public int playerStatNumAdDragonCatch, playerStatNumAdDragonMiss, playerStatNumAdAccept, playerStatNumAdCancel,
        playerStatNumFreeCredits, playerStatNumTotTap, playerStatEnemiesKilled, playerStatTimeHeroesDied, playerStatUltimatesUsedCount,
        playerStatMinesCollectedCount, playerStatSecondaryAbilitiesCastedCount, playerStatGoblinChestsDestroyedCount,
        playerStatScreenshotsSharedInAdventure, playerStatScreenshotsSharedInTimeChallenges, playerStatScreenshotsSharedInDez;
    public Dictionary<string, int> playerStatNumUsedMerchantItems = [];
    /// <summary>
    /// Both go by the number from SaveLoadManager.ConvertAchievementId. What is true in achiColls
    /// is made true in achievements by 2.5.0, but only where achievements already has an entry for
    /// that number.
    /// </summary>
    public Dictionary<int, bool> achievements = [], achiColls = [];

    // ---------------------------------------------------------------- settings, ads and sign-in

    // The oldest saves let the screen sleep.
    public Settings settings = new() { appNeverSleep = false };
    public bool wasWatchingAd, wasWatchingAdCapped, wasWatchingAdForFlashOffer;
    public FlashOffer.Type adFlashOfferRewardType;
    public int adRewardCurrencyType;
    public double adRewardAmount;
    public bool askedForRate;
    public List<string> allPlayfabIds = [];
    public bool dontStoreAuth;

    // ---------------------------------------------------------------- random seeds

    public int seedArtifact, seedLootpack, seedTrinket, seedCharmpack, seedCharmdraft, seedCursedGate, seedNewCurses;

    // ---------------------------------------------------------------- trinkets

    public List<TrinketSerializable> trinkets = [];
    public Dictionary<int, int> disassembledTrinketEffects = [];
    public bool hasEverOwnedATrinket;
    public int numTrinketsObtained;
    public Dictionary<string, int> heroTrinkets = [];
    public Dictionary<string, float> heroTrinketTimers = [];

    // ---------------------------------------------------------------- shop packs and offers

    public int shopPack;
    /// <summary>
    /// shopPackTime is the start of the offer: 2.2.3 adds the pack's duration to it.
    /// lastOfferEndTime is an end already, and the next offer comes a day after it.
    /// </summary>
    public long shopPackTime, lastOfferEndTime, lastRiftOfferEndTime;
    public int lastShopPackOffer, offersAppearedCount;
    /// <summary>
    /// ConvertShopPacks maps all of these but isInstantPlayer to packs, mostly as a pair of
    /// appeared and purchased. Names and packs differ in places: the stage200 pair belongs to
    /// ShopPackStage300 and the stage500 pair to ShopPackStage800. The pijama pack keeps only its
    /// appearance (sptpa), the Xmas pack only its purchase (spxp), and spsab is a third flag of the
    /// starter pack.
    /// </summary>
    public bool isInstantPlayer, spsa, spsab, sptpa, spsp, spxp, spbga, spbgta, spbgp, spbgtp, spro01a, spro01p, spro02a, spro02p,
        spro03a, spro03p, spro04a, spro04p, spsha, spshp, regionalOffer01Purchased, regionalOffer01Appeared, halloweenOfferGemsPurchased,
        halloweenOfferGemsAppeared, christmasOfferGemsSmallPurchased, christmasOfferGemsSmallAppeared, christmasOfferGemsBigPurchased,
        christmasOfferGemsBigAppeared, stage200OfferAppeared, stage200OfferPurchased, stage500OfferAppeared, stage500OfferPurchased,
        secondAnniversaryGemsOfferAppeared, secondAnniversaryGemsOfferPurchased, secondAnniversaryBundleOfferAppeared,
        secondAnniversaryBundleOfferPurchased, secondAnniversaryGemsTwoOfferAppeared, secondAnniversaryGemsTwoOfferPurchased,
        secondAnniversaryBundleTwoOfferAppeared, secondAnniversaryBundleTwoOfferPurchased;

    // ---------------------------------------------------------------- packs, notifications and purchases

    public int numTrinketPacks, numUnseenTrinketPacks, numCharmPacks;
    public bool notifOn, notifAsked;
    /// <summary>
    /// A set of bits unless it is NOTIFS_UNSET. Migrators add bits 4, 6 and 7, worth 16, 64 and
    /// 128.
    /// </summary>
    public int notifs = NOTIFS_UNSET;
    /// <summary>
    /// The place is the number of the product, and a value above 0 means that it was bought. The
    /// list may end before a product's place, so 2.2.3 reads places 9 and 10 with a default of 0.
    /// </summary>
    public List<int> iapsMade = [];
    public List<string> grantedPurchases = [];
    public int numTrinketPacksOpened;
    public List<int> trinketsPinned = [];
    public HashSet<int> newLabelledCharms = [];
    public HashSet<int>? newLabelledCurses;
    public MineSerializable mineToken = new(), mineScrap = new();
    public bool dontTryAuth, dontAskAuth;

    // ---------------------------------------------------------------- daily quests and rift quest

    public int daily, dailyProgress, lastDaily, dailySkip;
    public bool isSkinsEverClicked;
    public long dailyTime;
    public int dailyQuestsAppearedCount, totalDailySkip, totalDailyCompleted, numCandyQuest, numCandyAnQuest, riftDiscoveryIndex;
    public double riftQuestDustCollected;
    public bool hasRiftQuest;
    public double prestigeRunTime;
    public long riftTime;
    public int activeRiftChallengeId;

    // ---------------------------------------------------------------- offers, sorting, events and late additions

    public FlashOfferBundleSerializable? flashOfferBundle;
    public ServerSideFlashOfferBundleSerializable? halloweenFlashOfferBundle;
    public bool riftAutoSkillDistribute, adventureAutoSkillDistribute;
    public int allTimeCharmPacksOpened, allTimeFlashOffersPurchased, allTimeAdventureFlashOffersPurchased,
        allTimeHalloweenFlashOffersPurchased, allTimeChristmasFlashOffersPurchased, numCharmPacksOpened, numRiftQuestsCompleted;
    public bool icsd;
    public int cst;
    public bool isCharSS, isTrinketSortingDescending;
    public int trinketSortingType;
    public bool isTrinketSortingShowing;
    public Dictionary<SocialRewards.Network, SocialRewards.Status> socialRewardsStatus = [];
    public DateTime lastNewsTimestam;
    public RatingState ratingState;
    public Dictionary<string, int> lootpacksOpenedCount = [];
    public List<int> lastFiveOpenedCharms = [];
    /// <summary>
    /// Null in a save without a board, for which 2.2.3 builds one from the older shop fields.
    /// SaveSpecialOfferBoard puts a new object here on each call.
    /// </summary>
    public SpecialOfferBoardSerializable? specialOfferBoard;
    public List<int> cursedIds = [], cursedLevs = [];
    public bool wasAtiveChallengeCursed;
    public long timeLastAddedCursedRift;
    public List<int> currentCurses = [];
    public int cursedGatesBeaten, curseSpawnIndex, lastSelectedRegularGateIndex;
    public List<AnnouncedOfferInfo> announcedOffersTimes = [];
    public int amountLootpacksOpenedForHint;
    public bool trinketSmith;
    public long installDate;
    public bool usedTrinketExploit;
    // By row and place in the tree.
    public List<List<int>>? christmasOffersBundlePurchasesLeft;
    public bool christmasEventAlreadyDisabled, candyDropAlreadyDisabled;
    public long lastFreeCandyTreatClaimedDate, lastSessionDate;
    public int christmasEventPopupsShown, christmasTreatVideosWatchedSinceLastReset;
    /// <summary>
    /// 2.9.0 appends here and leaves earlier rewards in place. It stores title and text as LM.Get
    /// gives them at that moment, not the keys.
    /// </summary>
    public List<RewardData> rewardsToGive = [];
    public RewardData? rewardBeingClaimed;
    public bool christmasCandyCappedVideoNotificationSeen, christmasFreeCandyNotificationSeen;
    public List<int> newStats = [], earnedBadges = [], notificationDismissedBadges = [];
    public bool christmasEventForbidden, cataclysmSurviver, stageRearrangeSurviver;
    public int numPrestigesSinceCataclysm;
    /// <summary>
    /// Stands beside artifacts, which holds the older kind: the halving in 2.7.0 goes through
    /// artifacts and doesn't touch this list.
    /// </summary>
    public List<Artifact> artifactList = [];
    public bool prestigedDuringSecondAnniversaryEvent, reachedMaxStageInCurrentAdventure;
    public ServerSideFlashOfferBundleSerializable? secondAnniversaryFlashOfferBundle;
    public int artifactMultiUpgradeIndex, timeChallengesLostCount;
    public bool secondAnniversaryEventAlreadyDisabled;
    public int totalTrinketPackWithGem, totalTrinketPackWithGemOrAeon;

    /// <summary>What another version wrote, under names that this one doesn't know.</summary>
    public Dictionary<string, JsonElement> foreign { get; } = [];
}
