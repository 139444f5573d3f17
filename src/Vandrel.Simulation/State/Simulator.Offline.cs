namespace Vandrel.Simulation;

/// <summary>What happened while the game was closed: a copy of it fights through the missed time, and the real one is paid.</summary>
public sealed partial class Simulator
{
    const float OFFLINE_STEP = 0.5f;

    /// <summary>Longer absences are paid by what the copy earned in this time.</summary>
    const float LONGEST_OFFLINE_RUN = 3600;

    const float SHORTEST_PAID_ABSENCE = 120;

    /// <summary>Missed time is paid up to this moment, which moves on with every second played. The greatest date: the clock hasn't started.</summary>
    public DateTime lastOfflineEarnedTime { get; set; } = DateTime.MaxValue;

    public bool hasEverHadPlayfabTime => lastOfflineEarnedTime != DateTime.MaxValue;

    public static bool IsAbsencePaid(float seconds) => seconds > SHORTEST_PAID_ABSENCE;

    /// <summary>Runs on a copy of the game, on any thread, and uses it up.</summary>
    public OfflineEarnings RunOffline(float absence, CancellationToken cancel = default)
    {
        foreach (var world in allWorlds) world.ResetMerchantItems();
        if (settings.compassDisabled) hasCompass = false;
        CalculateOffline(Math.Min(absence, LONGEST_OFFLINE_RUN), out var golds, out var totWaves, cancel);
        return new(golds, totWaves);
    }

    /// <summary>Pays for an absence.</summary>
    /// <param name="earnings">What a copy of this game earned meanwhile; null for a short absence.</param>
    public void EarnOffline(float absence, OfflineEarnings? earnings)
    {
        if (IsGameModeInAction(GameMode.STANDARD)) prestigeRunTimer += absence;
        AddOfflineCooldowns(absence);
        if (earnings == null) return;
        AddOfflineGolds(earnings.golds, Math.Max(1, absence / LONGEST_OFFLINE_RUN));
        if (!settings.compassDisabled) AddOfflineTotWavesAdvances(earnings.totWaves);
    }

    /// <summary>Runs on a copy of the game. What it answers is credited to the real one.</summary>
    public void CalculateOffline(float timeInSecondsSinceSave, out Dictionary<GameMode, double> goldEarnings, out Dictionary<GameMode, int> totWaves,
        CancellationToken cancel = default)
    {
        (goldEarnings, totWaves) = ([], []);
        foreach (var world in allWorlds)
        {
            var challenge = world.activeChallenge;
            if (!challenge.doesUpdateInBg) continue;
            world.gold.InitZero();
            world.autoUpgradeDisabled = world.raidChestDisabled = true;
            if (!hasCompass) world.canProgressStage = false;
            for (var time = 0f; time < timeInSecondsSinceSave; time += OFFLINE_STEP)
            {
                cancel.ThrowIfCancellationRequested();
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

/// <summary>Gold, and how far the waves got, by mode.</summary>
public sealed record OfflineEarnings(IReadOnlyDictionary<GameMode, double> golds, IReadOnlyDictionary<GameMode, int> totWaves);
