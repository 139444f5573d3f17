namespace Vandrel.Simulation;

/// <summary>The step of the whole game.</summary>
public sealed partial class Simulator
{
    const float MAX_STEP = 1;

    /// <param name="dt">Seconds since the last frame. A broken clock or a long sleep moves the game by a second at most.</param>
    public void Update(float dt, Taps? tap, UiCommand? uiCommand)
    {
        dt = float.IsNaN(dt) ? 0 : Math.Clamp(dt, 0, MAX_STEP);
        frameCount++;
        uiCommand?.Apply(this);
        foreach (var hero in allHeroes) hero.trinketEquipTimer = Math.Max(0, hero.trinketEquipTimer - dt);
        if (host.trustedNow is { } now)
        {
            UpdateDailyQuest(now);
            lastSessionDate = now;
        }
        foreach (var world in allWorlds) UpdateWorld(world, dt, tap);
    }

    void UpdateWorld(World world, float dt, Taps? tap)
    {
        world.lastUsedMerchantItemDuration += dt;
        if (world == worldStandard && world.activeChallenge.state == Challenge.State.ACTION && !world.IsRaining()) prestigeRunTimer += dt;
        if (world == activeWorld && !isActiveWorldPaused) world.Update(dt, tap);
        else if (world.activeChallenge.doesUpdateInBg) world.Update(dt, null);

        for (var i = world.merchantItemsToEvaluate.Count - 1; i >= 0; i--)
        {
            var item = world.merchantItemsToEvaluate[i];
            if (!item.CanEvaulate(world)) continue;
            item.Apply(this);
            world.lastUsedMerchantItemDuration = 0;
            world.merchantItemsToEvaluate.RemoveAt(i);
        }
        TakeEarnings(world);
        numTrinketPacks += world.earnedTrinketBoxes;
        world.earnedTrinketBoxes = 0;
        candies.Increment(World.Take(ref world.earnedCandyCapped));
        var unlock = world.earnedUnlock;
        world.earnedUnlock = null;
        unlock?.GiveReward(this);
        if (dailyQuest != null) world.ReportDeeds(dailyQuest);
    }

    void TakeEarnings(World world)
    {
        mythstones.Increment(World.Take(ref world.earnedMythstone));
        credits.Increment(World.Take(ref world.earnedCredit));
        scraps.Increment(World.Take(ref world.earnedScrap));
        tokens.Increment(World.Take(ref world.earnedToken));
        aeons.Increment(World.Take(ref world.earnedAeon));
        candies.Increment(World.Take(ref world.earnedCandy));
        riftQuestDustCollected += World.Take(ref world.earnedRiftPoints);
    }

    // ---------------------------------------------------------------- lasting bonuses

    public void UpdateUniversalTotalBonus()
    {
        universalTotalBonus.Init();
        universalTotalBonusRift.Init();
        artifactsManager.ApplyEffects(universalTotalBonus);
        UpdateCommonBonuses(universalTotalBonus);
        UpdateCommonBonuses(universalTotalBonusRift);
        foreach (var world in allWorlds) world.OnUniversalBonusChanged();
    }

    void UpdateCommonBonuses(UniversalTotalBonus bonus)
    {
        if (mineScrap.unlocked) bonus.mineGoldFactor = mineScrap.GetGoldFactor();
        if (mineToken.unlocked) (bonus.mineDamageFactor, bonus.mineHealthFactor) = (mineToken.GetDamageFactor(), mineToken.GetHealthFactor());
        var more = 1 + Math.Max(0, bonus.gearAddMultiplierFactor);
        foreach (var gear in boughtGears)
        {
            var add = gear.GetUniversalBonusPercent(0) * 0.01 * more;
            switch (gear.data.universalBonusType)
            {
                case GearData.UniversalBonusType.GOLD: bonus.gearGoldFactor += add; break;
                case GearData.UniversalBonusType.HEALTH: bonus.gearHealthFactor += add; break;
                case GearData.UniversalBonusType.DAMAGE: bonus.gearDamageFactor += add; break;
                default: throw new NotImplementedException($"No bonus {gear.data.universalBonusType}");
            }
        }
    }

    public void OnGearsChanged()
    {
        UpdateUniversalTotalBonus();
        foreach (var world in allWorlds) world.OnGearsChanged();
    }

    public void OnArtifactsChanged() => OnGearsChanged();

    // ---------------------------------------------------------------- closing

    /// <summary>Collects what lies on the field and ends celebrations, so that the save holds all of it.</summary>
    public void PrepareForCloseAndSave()
    {
        foreach (var world in allWorlds)
        {
            world.CollectDropsImmidiately();
            TakeEarnings(world);
        }
        foreach (var world in allWorlds)
        {
            if (!world.isRainingGlory) continue;
            if (world.gameMode == GameMode.RIFT) world.OnRainGloryComplete();
            else if (world.gameMode == GameMode.CRUSADE) world.SetupNextChallenge();
            world.ResetPrestige();
        }
    }

    public List<SoundEvent> GetActiveWorldSounds() => activeWorld.sounds;

    public void ClearSounds()
    {
        foreach (var world in allWorlds) world.sounds.Clear();
    }

    /// <summary>The event with the tree is over for good.</summary>
    public bool IsChristmasTreeEnabled() => false;

    public bool IsSecondAnniversaryEventEnabled() => secondAnniversaryEventEnabled || !secondAnniversaryEventAlreadyDisabled;

    // ---------------------------------------------------------------- while the game is closed

    const float OFFLINE_STEP = 0.5f;

    /// <summary>Runs on a copy of the game. What it answers is credited to the real one.</summary>
    public void CalculateOffline(float timeInSecondsSinceSave, out Dictionary<GameMode, double> goldEarnings, out Dictionary<GameMode, int> totWaves)
    {
        (goldEarnings, totWaves) = ([], []);
        foreach (var world in allWorlds)
        {
            var challenge = world.activeChallenge;
            if (!challenge.doesUpdateInBg) continue;
            world.gold.InitZero();
            world.autoUpgradeDisabled = world.raidChestDisabled = true;
            if (!hasCompass) world.StopStageProgression();
            for (var time = 0f; time < timeInSecondsSinceSave; time += OFFLINE_STEP)
            {
                world.Update(OFFLINE_STEP, null);
                world.sounds.Clear();
            }
            goldEarnings[world.gameMode] = tutorial.first == TutorialManager.First.FIN
                ? world.gold.amount * host.titleData.offlineEarningsFactor * universalTotalBonus.goldOfflineFactor : 0;
            if (hasCompass && challenge.HasWaveProgression()) totWaves[world.gameMode] = challenge.GetTotWave();
        }
    }

    public void AddOfflineCooldowns(float timeDecrement)
    {
        foreach (var world in allWorlds)
        {
            if (!world.activeChallenge.doesUpdateInBg) continue;
            foreach (var hero in world.heroes) hero.DecreaseUltiCooldown(timeDecrement);
            if (world.activeChallenge is ChallengeStandard adventure && adventure.IsThereAliveNonleavingBoss()) adventure.DecreaseTimeLeftBoss(timeDecrement);
        }
    }

    public void AddOfflineGolds(IReadOnlyDictionary<GameMode, double> offlineEarnings, float offlineEarningsFactor)
    {
        foreach (var world in allWorlds) world.offlineGold += offlineEarnings.GetValueOrDefault(world.gameMode) * offlineEarningsFactor;
    }

    public void AddOfflineTotWavesAdvances(IReadOnlyDictionary<GameMode, int> inc)
    {
        foreach (var world in allWorlds)
        {
            var advance = inc.GetValueOrDefault(world.gameMode) - world.activeChallenge.GetTotWave();
            if (!inc.ContainsKey(world.gameMode) || advance < 1) continue;
            world.offlineWaveProgression = advance;
            world.activeChallenge.LoadTotWave(inc[world.gameMode]);
        }
    }
}
