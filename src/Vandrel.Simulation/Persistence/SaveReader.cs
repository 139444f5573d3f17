namespace Vandrel.Simulation;

public static partial class SaveText
{
    /// <summary>The game that a text holds, whichever version wrote it.</summary>
    /// <exception cref="System.Text.Json.JsonException">The text isn't a save at all.</exception>
    public static Simulator Read(string text, IHost host, Profile profile)
    {
        List<string> log = [];
        var sim = Read(Parse(text, log), host, profile);
        sim.outbox.log.InsertRange(0, log);
        return sim;
    }

    /// <param name="save">Belongs to the game from then on.</param>
    public static Simulator Read(SaveData save, IHost host, Profile profile)
    {
        var sim = new Simulator(host, profile);
        save = SaveDataMigrationUtility.Migrate(save, sim.outbox.log);
        sim.tutorial.LoadTutorialState(save);
        new SaveReader(sim, save).Read();
        sim.tutorial.CheckTutorialState();
        return sim;
    }
}

/// <summary>
/// Turns a save into a running game, which owns the record from then on. Each step builds on what those before it restored, so their
/// order matters. A bad entry costs that entry: it is left out and told to the log.
/// </summary>
sealed partial class SaveReader(Simulator sim, SaveData save)
{
    readonly SaveData unknown = new();

    /// <summary>A year from now. After the computer's clock was ahead, the game's own time still is.</summary>
    readonly long latest = Math.Clamp(save.lastSessionDate, sim.host.deviceNow.Ticks, DateTime.MaxValue.AddYears(-2).Ticks) + 365 * TimeSpan.TicksPerDay;

    public void Read()
    {
        sim.InitCommon();
        ReadGeneral();
        ReadCurrencies();
        ReadEnchantments();
        ReadUnlocks();
        ReadChallenges();
        ReadArtifacts();
        ReadEquipment();
        foreach (var world in sim.allWorlds) ReadWorld(world);
        ReadTrinkets();
        ReadTeams();
        ReadSettings();
        ReadQuests();
        sim.UpdateUniversalTotalBonus();
        sim.OnArtifactsChanged();
        if (sim.numPrestiges > 0) sim.TryCollectUnlockReward(sim.GetUnlock(UnlockIds.PRESTIGE));
        // Milestones heal whenever they are worked out anew.
        ReadHealth();
        foreach (var world in sim.allWorlds) ReadBoosts(world);
        ReadRiftProgress();
        ReadOffers();
        ReadEvents();
        ReadStatistics();
        ReadShell();
        Try(ReadVideo);
        ReadSeeds();
        // Nobody has to hear how the fallen fell.
        sim.ClearSounds();
        foreach (var (name, value) in save.foreign) unknown.foreign.Add(name, value);
        sim.unknownSaveData = unknown;
    }

    void ReadGeneral()
    {
        sim.OnSaved(save.saveTime);
        Try(() => sim.SwitchGameMode(SaveLoadManager.ConvertGameMode(save.currentGameMode)));
        sim.merchant.isMerchantUnlocked = save.isMerchantUnlocked;
        sim.hasCompass = save.hasCompass;
        sim.hasDailies = save.hasDailies;
        sim.hasSkillPointsAutoDistribution = save.hasSkillPointsAutoDistribution;
        sim.numPrestiges = Count(save.numPrestiges);
        sim.maxStagePrestigedAt = Count(save.maxStagePrestigedAt, STAGE_MAX);
        sim.chests.lootpackFreeLastOpenTime = Date(save.lootpackFreeLastOpenTime);
        sim.chests.lootpackFreeLastOpenTimeServer = Date(save.lootpackFreeLastOpenTimeServer);
        sim.lastCappedWatchedTime = Date(save.lastCappedWatchedTime);
        sim.lastCappedCandiesWatchedTime = Date(save.lastCappedCandiesWatchedTime);
        sim.offers.lastOfferEndTime = Date(save.lastOfferEndTime);
        sim.offers.lastRiftOfferEndTime = Date(save.lastRiftOfferEndTime);
        sim.lastOfflineEarnedTime = Date(save.lastOfflineEarnedTime, DateTime.MaxValue);
        sim.installDate = Date(save.installDate);
        sim.lastSessionDate = Date(save.lastSessionDate);
    }

    void ReadCurrencies()
    {
        sim.mythstones.SetAmountForLoading(Amount(save.mythstones));
        sim.scraps.SetAmountForLoading(Amount(save.scraps));
        sim.credits.SetAmountForLoading(Amount(save.credits));
        sim.tokens.SetAmountForLoading(Amount(save.tokens));
        sim.aeons.SetAmountForLoading(Amount(save.aeon));
        sim.candies.SetAmountForLoading(Amount(save.candies));
        sim.feasts.lastCandyAmountCapDailyReset = save.lastCandyAmountCapDailyReset;
        sim.feasts.candyAmountCollectedSinceLastDailyCapReset = Amount(save.candyAmountCollectedSinceLastDailyCapReset);
    }

    void ReadSettings()
    {
        sim.settings = save.settings with { language = SaveLoadManager.ConvertLanguage(save.languageSelected) };
        sim.askedForRate = save.askedForRate;
        sim.ratingState = save.askedForRate ? RatingState.DontAskAgain : save.ratingState;
        sim.shouldAskForRate = sim.ratingState == RatingState.NeverAsked && sim.IsHeroUnlocked(HeroIds.SAM);
    }

    // ---------------------------------------------------------------- distrust

    /// <summary>Reads entry by entry.</summary>
    /// <param name="keep">Takes those that this version doesn't know, for the next save.</param>
    void Each<T>(IEnumerable<T> entries, Action<T> read, Action<T>? keep = null)
    {
        foreach (var entry in entries)
            if (!Try(() => read(entry)) && entry != null) keep?.Invoke(entry);
    }

    /// <returns>False if the entry was bad.</returns>
    bool Try(Action read)
    {
        try
        {
            read();
            return true;
        }
        catch (Exception e)
        {
            sim.outbox.log.Add($"Left out of the save: {e.Message}");
            return false;
        }
    }

    /// <summary>What waits for a day in a far year would wait for ever.</summary>
    DateTime Date(long ticks, DateTime otherwise = default)
    {
        if (ticks >= 0 && ticks <= latest) return new DateTime(ticks);
        if (ticks != otherwise.Ticks) sim.outbox.log.Add($"Left out of the save: a date of {ticks} ticks");
        return otherwise;
    }

    /// <summary>Counters go on from here, and are added up.</summary>
    static int Count(int count, int max = 1_000_000_000) => Math.Clamp(count, 0, max);

    /// <summary>Nothing in the game takes longer than some days.</summary>
    static float Seconds(float time, float max = 1e6f) => float.IsNaN(time) ? 0 : Math.Clamp(time, 0, max);

    /// <summary>Prices are rounded, so that a purse may be a fraction short. An endless one would never be anything else again.</summary>
    double Amount(double amount)
    {
        if (double.IsFinite(amount) && amount > -1) return amount;
        if (amount == double.PositiveInfinity) return double.MaxValue;
        sim.outbox.log.Add($"Left out of the save: an amount of {amount}");
        return 0;
    }
}
