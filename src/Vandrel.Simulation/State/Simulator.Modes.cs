namespace Vandrel.Simulation;

/// <summary>Modes, prestige and what reaches the running battle.</summary>
public sealed partial class Simulator
{
    const double PRESTIGE_REWARD_MULT_COST = 100;
    const int PRESTIGES_FOR_MEGA = 3, WAVES_BEFORE_PRESTIGE_IS_TAUGHT = 1100;

    static readonly int[] firstCharms =
    [
        CharmIds.FieryFire, CharmIds.PowerOverwhelming, CharmIds.BouncingBolt, CharmIds.SpellShield, CharmIds.FrostyStorm, CharmIds.AppleADay,
        CharmIds.SpecialDelivery, CharmIds.EmergencyFlute, CharmIds.LucrativeLightning,
    ];

    public int numPrestiges { get; internal set; }
    public int maxStagePrestigedAt { get; internal set; }

    /// <summary>Seconds played in this adventure.</summary>
    public double prestigeRunTimer { get; internal set; }
    public PrestigeRunStat? lastPrestigeRunstats { get; internal set; }
    public bool maxStageReachedInCurrentAdventure { get; internal set; }

    internal void SwitchGameMode(GameMode mode)
    {
        activeWorld = GetWorld(mode);
        currentGameMode = mode;
        activeWorld.AddSoundEvent(new SoundEventCancelAll());
        if (activeWorld.GetSpeakingHero() is { } hero && random.GetProbabilityOutcome(0.5f)) activeWorld.Say(hero, hero.GetData().GetDataBase().soundVoWelcome);
    }

    public bool IsModeUnlocked(GameMode mode) => GetWorld(mode).IsModeUnlocked();

    public void TrySwitchGameMode(GameMode mode)
    {
        if (IsModeUnlocked(mode)) SwitchGameMode(mode);
    }

    public void UnlockGameMode(GameMode mode)
    {
        if (GetWorld(mode).unlockMode is { } unlock) unlock.isCollected = true;
        if (mode != GameMode.RIFT) return;
        foreach (var charm in firstCharms) AddCharmCard(charm, 0);
    }

    public void AddCharmCard(int charmId, int numDuplicates)
    {
        var charm = allCharmEffects[charmId];
        if (charm.level < 0) (charm.level, charm.isNew) = (0, true);
        charm.unspendDuplicates += numDuplicates;
    }

    /// <summary>Only a run that waits for its team can be set up.</summary>
    public void TrySetupChallenge(GameMode gameMode, TotemDataBase? totemDataBase, IReadOnlyList<HeroDataBase> heroDataBases)
    {
        var world = GetWorld(gameMode);
        if (world.activeChallenge.state == Challenge.State.SETUP)
            world.Setup(totemDataBase, totemDataBase == null ? [] : wornRunes[totemDataBase.id], heroDataBases, boughtGears);
    }

    public void TryDefaultSetupChallenge(GameMode gameMode)
    {
        if (gameMode != GameMode.STANDARD) throw new NotImplementedException($"{gameMode} has no default");
        TrySetupChallenge(gameMode, allTotems[0], []);
    }

    public int GetNumTimeChallengesComplete() => worldCrusade.allChallenges.TakeWhile(challenge => challenge.state == Challenge.State.WON).Count();
    public int GetNumCollectableUnlocks(World world) => world.unlocks.Count(CanCollectUnlockReward);
    public void TryCollectOfflineEarnings() => activeWorld.TryCollectOfflineEarnings();

    // ---------------------------------------------------------------- boss, milestones, ring and heroes

    public bool CanGoToBoss() => activeWorld.activeChallenge.CanGoToBoss();
    public void TryGoToBoss() => activeWorld.TryGoToBoss();
    public void TryLeaveBoss() => activeWorld.TryLeaveBoss();
    public void TryBuyWorldUpgrade() => activeWorld.TryBuyWorldUpgrade();
    public void TryUpgradeTotem() => activeWorld.TryUpgradeTotem();
    public void TryUpgradeHeroWithIndex(int index) => activeWorld.TryUpgradeHeroWithIndex(index);
    public void TryUseSkill(int skillIndex) => activeWorld.TryUseSkill(skillIndex);
    public void TryUpgradeSkill(Hero hero, int branchIndex, int skillIndex) => activeWorld.TryUpgradeSkill(hero, branchIndex, skillIndex);

    public string GetWorldUpgradeDescription()
    {
        if (activeWorld.GetNextChallangeUpgrade() is not { } next) return LM.Get("UI_BOUGHT_ALL_UPGRADES");
        if (activeWorld.IsNextWorldUpgradeUnlocked()) return next.GetDescription(activeWorld);
        var (key, required) = activeWorld.gameMode == GameMode.STANDARD ? ("UI_REACH_STAGE_X", next.stageReq) : ("UI_CLEAR_X_WAVES", next.waveReq);
        return LM.Get(key, $"<color=#eda12bff>{required}</color>");
    }

    // ---------------------------------------------------------------- prestige

    public bool CanPrestigeNow() => activeWorld.CanPrestigeNow();
    public bool CanShowPrestigeTutorial() => CanPrestigeNow() && activeWorld.activeChallenge.GetTotWave() > WAVES_BEFORE_PRESTIGE_IS_TAUGHT;
    public bool IsMegaPrestigeUnlocked() => numPrestiges >= PRESTIGES_FOR_MEGA;
    public bool CanMegaPrestige() => IsMegaPrestigeUnlocked() && credits.CanAfford(PRESTIGE_REWARD_MULT_COST);

    public void TryPrestige(bool isMega)
    {
        var stage = worldStandard.GetStageNumber();
        if (isMega && !CanMegaPrestige() || !activeWorld.TryPrestige(isMega)) return;
        if (isMega) credits.Decrement(PRESTIGE_REWARD_MULT_COST);
        numPrestiges++;
        maxStagePrestigedAt = Math.Max(maxStagePrestigedAt, stage);
        profile.stats.OnPrestige(numPrestiges);
        lastPrestigeRunstats = new PrestigeRunStat(prestigeRunTimer, activeWorld.GetNumMythstonesOnPrestige(false), activeWorld.GetStageNumber(), isMega);
        prestigeRunTimer = 0;
        maxStageReachedInCurrentAdventure = false;
        questOfUpdate?.OnPrestige();
        prestigedDuringSecondAnniversaryEvent |= IsSecondAnniversaryEventEnabled();
        outbox.events.Add(new PlayerEvent("PRESTIGE_V2", new Dictionary<string, object>
        {
            ["stage"] = stage, ["ring"] = worldStandard.totem?.GetId() ?? "", ["heroes_used"] = worldStandard.heroes.Select(hero => hero.GetId()).Order(StringComparer.Ordinal).ToList(),
            ["tal"] = artifactsManager.TotalArtifactsLevel, ["isDouble"] = isMega,
        }));
    }
}
