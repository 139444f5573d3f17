/*
 * Finds the world that belongs to a mode, moves the player between worlds, sets up runs and ends
 * them by prestige. SwitchGameMode sets activeWorld and currentGameMode together, and they must
 * stay in step, because some methods ask for the mode and others work on the world. The Try
 * methods check their conditions and leave everything as it is if one fails. TryPrestige lets the
 * world end its run first, and only then charges gems, updates the counters and reports.
 */
namespace Vandrel.Simulation;

/// <summary>Which battle is shown, how runs begin, and the prestige that ends an adventure.</summary>
public sealed partial class Simulator
{
    /// <summary>
    /// In gems, and charged only for a mega prestige.
    /// </summary>
    public const double PRESTIGE_REWARD_MULT_COST = 100;
    const int PRESTIGES_FOR_MEGA = 3, WAVES_BEFORE_PRESTIGE_IS_TAUGHT = 1100;

    public int numPrestiges { get; internal set; }
    public int maxStagePrestigedAt { get; internal set; }

    /// <summary>Seconds played in this adventure.</summary>
    public double prestigeRunTimer { get; internal set; }
    public PrestigeRunStat? lastPrestigeRunstats { get; internal set; }
    public bool maxStageReachedInCurrentAdventure { get; internal set; }

    // Players who knew the stages before they were laid out anew are warned for a while.
    public bool isStageRearrangeSurviver { get; internal set; }
    public bool isCataclysmSurviver { get; internal set; }
    public int numPrestigesSinceCataclysm { get; internal set; }
    /// <summary>
    /// Shown up to a count of 4; the fifth prestige ends it.
    /// </summary>
    public bool ShouldShowStagesRearrengeWarning() => isStageRearrangeSurviver && numPrestigesSinceCataclysm < 5;

    public int timeChallengesLostCount { get; internal set; }

    // ---------------------------------------------------------------- worlds

    public World GetWorld(GameMode mode) => mode switch
    {
        GameMode.STANDARD => worldStandard,
        GameMode.CRUSADE => worldCrusade,
        GameMode.RIFT => worldRift,
        _ => throw new NotImplementedException($"No world for {mode}"),
    };

    public bool IsActiveMode(GameMode mode) => mode == currentGameMode;
    public bool IsModeUnlocked(GameMode mode) => GetWorld(mode).IsModeUnlocked();
    /// <summary>
    /// Every state other than SETUP counts, not just ACTION.
    /// </summary>
    public bool IsGameModeAlreadySetup(GameMode gameMode) => GetWorld(gameMode).activeChallenge.state != Challenge.State.SETUP;
    public bool IsGameModeInAction(GameMode gameMode) => GetWorld(gameMode).activeChallenge.state == Challenge.State.ACTION;
    public bool IsActiveWorldInAction() => IsGameModeInAction(currentGameMode);

    /// <summary>
    /// Doesn't check whether the mode is unlocked; requests that must respect this go through
    /// TrySwitchGameMode. The drops are collected before the switch, since they belong to the world
    /// that is being left.
    /// </summary>
    internal void SwitchGameMode(GameMode mode)
    {
        // A run against the clock stands still while nobody looks, and with it whatever is still on its way to the player.
        if (activeWorld is { activeChallenge.doesUpdateInBg: false }) activeWorld.CollectDropsImmidiately();
        // From here on activeWorld is the new world, so the sound events below are added there.
        activeWorld = GetWorld(mode);
        currentGameMode = mode;
        // A pause belongs to the fight that the player has left.
        isActiveWorldPaused = false;
        // Added before the greeting, so that the cancel doesn't come after the new voice.
        activeWorld.AddSoundEvent(new SoundEventCancelAll());
        // A greeting is tried in about half of the switches, and only if the world has a hero who
        // can speak.
        if (activeWorld.GetSpeakingHero() is { } hero && random.GetProbabilityOutcome(0.5f)) activeWorld.Say(hero, hero.GetData().GetDataBase().soundVoWelcome);
    }

    public void TrySwitchGameMode(GameMode mode)
    {
        if (IsModeUnlocked(mode)) SwitchGameMode(mode);
    }

    public void UnlockGameMode(GameMode mode)
    {
        // A world without an unlockMode has nothing to mark as collected.
        if (GetWorld(mode).unlockMode is { } unlock) unlock.isCollected = true;
        if (mode == GameMode.RIFT) charms.AddFirstCharms();
    }

    /// <summary>Only a run that waits for its team can be set up.</summary>
    public void TrySetupChallenge(GameMode gameMode, TotemDataBase? totemDataBase, IReadOnlyList<HeroDataBase> heroDataBases)
    {
        var world = GetWorld(gameMode);
        var challenge = world.activeChallenge;
        // Both limits are inclusive: with a minimum of 1 and a maximum of 5, teams of 1 and of 5
        // pass.
        if (challenge.state != Challenge.State.SETUP || heroDataBases.Count < challenge.numHeroesMin || heroDataBases.Count > challenge.numHeroesMax) return;
        // A run without a ring has no runes either, so the lookup by ring is skipped.
        world.Setup(totemDataBase, totemDataBase == null ? [] : runes.wornRunes[totemDataBase.id], heroDataBases, boughtGears);
    }

    // ---------------------------------------------------------------- how far the player has come

    public int GetCurrentStage(GameMode mode) => GetWorld(mode).GetStageNumber();

    /// <summary>
    /// Counts collected unlocks, so a challenge whose reward is still waiting isn't included.
    /// </summary>
    public int GetNumTimeChallengesComplete() => worldCrusade.GetNumCollectedUnlocks();

    public int GetGameModeNumCollectedUnlocks(GameMode mode) => GetWorld(mode).GetNumCollectedUnlocks();
    public int GetGameModeTotNumUnlocks(GameMode mode) => GetWorld(mode).unlocks.Count;
    public HashSet<uint> GetCollectedUnlockIds() =>
        [.. allWorlds.SelectMany(world => world.unlocks).Where(unlock => unlock.isCollected).Select(unlock => unlock.id)];

    public string GetWorldUpgradeDescription()
    {
        // Null means that no upgrade is left. This has to be settled first, since the lines below
        // read the next one.
        if (activeWorld.GetNextChallangeUpgrade() is not { } next) return LM.Get("UI_BOUGHT_ALL_UPGRADES");
        if (activeWorld.IsNextWorldUpgradeUnlocked()) return next.GetDescription(activeWorld);
        // The adventure asks for a stage, the other modes for a number of waves, so text and
        // number are chosen as a pair.
        var (key, required) = activeWorld.gameMode == GameMode.STANDARD ? ("UI_REACH_STAGE_X", next.stageReq) : ("UI_CLEAR_X_WAVES", next.waveReq);
        return LM.Get(key, $"<color=#eda12bff>{required}</color>");
    }

    // ---------------------------------------------------------------- prestige

    public bool CanShowPrestigeTutorial() => activeWorld.CanPrestigeNow() && activeWorld.activeChallenge.GetTotWave() > WAVES_BEFORE_PRESTIGE_IS_TAUGHT;

    /// <summary>This run has come far enough for a mode that only waits for its end.</summary>
    public bool DoesPrestigeOpen(World world) => !world.IsModeUnlocked()
        && world.unlockMode?.req is UnlockReqPrestigeAfterStage { stageNo: var stage } && GetCurrentStage(GameMode.STANDARD) >= stage;

    public bool IsMegaPrestigeUnlocked() => numPrestiges >= PRESTIGES_FOR_MEGA;
    public bool CanAffordMegaPrestige() => credits.CanAfford(PRESTIGE_REWARD_MULT_COST);
    public bool CanMegaPrestige() => IsMegaPrestigeUnlocked() && CanAffordMegaPrestige();

    public void TryPrestige(bool isMega)
    {
        // Read before the world ends its run, so that the record and the report refer to the stage
        // reached, whatever that call changes.
        var stage = worldStandard.GetStageNumber();
        // The conditions run from left to right: a mega prestige that can't be paid stops before
        // the world is touched, and if the world refuses, neither gems nor counters change.
        if (isMega && !CanMegaPrestige() || !activeWorld.TryPrestige(isMega)) return;
        if (isMega) credits.Decrement(PRESTIGE_REWARD_MULT_COST);
        numPrestiges++;
        numPrestigesSinceCataclysm++;
        // Only a new record is sent: after a best of 300, a run that ends at 300 adds no request,
        // while one at 301 does.
        if (stage > maxStagePrestigedAt)
        {
            maxStagePrestigedAt = stage;
            outbox.requests.Add(new ReportMaxStage(stage));
        }
        profile.stats.OnPrestige(numPrestiges);
        // Has to come before the timer is reset, or the run would be recorded with 0 seconds. The
        // mythstones are asked for with false even after a mega prestige, which is stored as a
        // flag beside them.
        lastPrestigeRunstats = new PrestigeRunStat(prestigeRunTimer, activeWorld.GetNumMythstonesOnPrestige(false), activeWorld.GetStageNumber(), isMega);
        prestigeRunTimer = 0;
        maxStageReachedInCurrentAdventure = false;
        quests.questOfUpdate?.OnPrestige();
        // Once true it stays true, also through later prestiges outside the feast.
        feasts.prestigedDuringSecondAnniversaryEvent |= feasts.IsSecondAnniversaryEventEnabled();
        // The hero ids are sorted, so the same team gives the same list in whatever order it was
        // hired.
        outbox.Tell("PRESTIGE_V2", new()
        {
            ["stage"] = stage, ["ring"] = worldStandard.totem?.GetId() ?? "",
            ["heroes_used"] = worldStandard.heroes.Select(hero => hero.GetId()).Order(StringComparer.Ordinal).ToList(),
            ["tal"] = artifactsManager.TotalArtifactsLevel, ["isDouble"] = isMega,
        });
    }
}
