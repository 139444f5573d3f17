/*
 * Tracks the player's way through the rifts: which sets are known, which cursed copies stand, and
 * how far the dust quest has come. Update drives the cursed side, clearing collected copies and
 * then turning the time since lastAddedCurseChallengeTime into new ones. riftDiscoveryIndex ties
 * the parts together, since it selects the known rifts, the quest's price and pay, and the
 * strength of new cursed rifts. Dust comes in through AddRiftDust, and TryCollectRiftReward takes
 * the price out again and restarts the rest bonus.
 */
namespace Vandrel.Simulation;

/// <summary>Rifts come in sets that the player discovers one after the other, and pay dust for a quest that never ends.</summary>
public sealed class RiftProgress(Simulator sim)
{
    const int RIFTS_BEFORE_CURSES = 20, RIFTS_BEFORE_SHOP = 2;

    static readonly double[] DUST_REQUIRED =
    [
        100, 140, 200, 270, 380, 540, 750, 1100, 1500, 2100, 2900, 4000, 5700, 7900, 11000, 16000, 22000, 30000, 43000, 60000,
        84000, 120000, 160000, 230000, 320000, 450000, 630000, 880000, 1200000, 1700000,
    ];

    static readonly double[] AEON_REWARDS =
    [
        100, 115, 132, 152, 175, 201, 231, 266, 306, 352, 405, 465, 535, 615, 708, 814, 936, 1080, 1240, 1420,
        1640, 1880, 2160, 2490, 2860, 3290, 3790, 4350, 5010, 5760,
    ];

    /// <summary>
    /// AddCursedRift reads this by set without capping at the length, so it needs an entry for each
    /// set up to maxRiftDiscoveryIndex.
    /// </summary>
    static readonly double[] CURSED_GATE_SCRAP_REWARD =
        [0, 0, 40, 44, 48, 53, 58, 63, 69, 76, 83, 91, 99, 110, 120, 130, 140, 160, 170, 190, 200, 220, 250, 270, 290, 320, 350, 390, 420, 460];

    const double SECONDS_PER_CURSED_RIFT = 14400;
    /// <summary>
    /// Without a trusted clock the full 14400 seconds are returned. Zero means the time is up, not
    /// that a rift will come, as free slots are not looked at here.
    /// </summary>
    public double GetSecondsUntilNextCursedRift() =>
        sim.host.trustedNow is { } now ? Math.Max(0, SECONDS_PER_CURSED_RIFT - (now - lastAddedCurseChallengeTime).TotalSeconds) : SECONDS_PER_CURSED_RIFT;

    /// <summary>Rifts up to this set are known.</summary>
    public int riftDiscoveryIndex { get; internal set; }
    public int maxRiftDiscoveryIndex => rifts.Max(rift => rift.discoveryIndex);
    public int lastSelectedRegularGateIndex { get; internal set; }

    IEnumerable<ChallengeRift> rifts => sim.worldRift.allChallenges.Cast<ChallengeRift>();

    public List<ChallengeRift> GetDiscoveredRiftChallenges() => [.. rifts.Where(rift => rift.discoveryIndex <= riftDiscoveryIndex)];
    public int GetDiscoveredRiftCount() => rifts.Count(rift => rift.discoveryIndex <= riftDiscoveryIndex);
    public List<ChallengeRift> GetRiftChallengesFromDiscoveryIndex(int index) => [.. rifts.Where(rift => rift.discoveryIndex == index)];
    public int GetRiftCountWillDiscover() => rifts.Count(rift => rift.discoveryIndex == riftDiscoveryIndex + 1);
    public int GetRiftIndex(int id) => sim.worldRift.allChallenges.FindIndex(rift => ((ChallengeRift)rift).id == id);
    public bool HasRiftDiscover() => riftDiscoveryIndex < maxRiftDiscoveryIndex;

    /// <summary>The whole set is beaten.</summary>
    public bool IsNextRiftsDiscoverable() => HasRiftDiscover() && GetRiftChallengesFromDiscoveryIndex(riftDiscoveryIndex) is { Count: > 0 } set
        && set.TrueForAll(rift => rift.unlock is { isCollected: true });
    /// <summary>
    /// Checks nothing, so ask IsNextRiftsDiscoverable first. A running quest moves along too: going
    /// from set 0 to 1 lifts its price from 100 to 140 dust and its standard reward from 100 to
    /// 115.
    /// </summary>
    public void DiscoverNextSetOfRifts() => riftDiscoveryIndex++;

    /// <summary>It sells charms.</summary>
    public bool IsRiftShopUnlocked() =>
        sim.charms.numSmallCharmPacks > 0 || sim.profile.stats.allTimeCharmPacksOpened > 0
            || sim.worldRift.cachedLatestBeatenRiftChallengeIndex >= RIFTS_BEFORE_SHOP;

    // ---------------------------------------------------------------- cursed rifts

    public Dictionary<int, CurseEffectData> allCurseEffects { get; } = CurseIds.all.ToDictionary(curse => curse.id, curse => new CurseEffectData(curse));

    /// <summary>What cursed rifts do to everybody who enters.</summary>
    public List<int> currentCurses { get; } = [];
    public IEnumerable<CurseEffectData> GetCurrentCurses() => currentCurses.Select(curse => allCurseEffects[curse]);
    public int cursedGatesBeaten { get; internal set; }

    /// <summary>How many cursed rifts may stand at once.</summary>
    public CurseSlots cursedRiftSlots { get; } = new(4, 300, 450, 600, 750, 950, 1100);
    public DateTime lastAddedCurseChallengeTime { get; internal set; }

    public bool IsCursedRiftsModeUnlocked() => sim.worldRift.GetLatestUnlockedRiftChallengeIndex() >= RIFTS_BEFORE_CURSES;
    public List<ChallengeRift> GetCursedRiftChallenges() => [.. sim.worldRift.cursedChallenges.Cast<ChallengeRift>()];
    public int GetEmptyCursedRiftSlotCount() => cursedRiftSlots.slotCount - sim.worldRift.cursedChallenges.Count;
    public void RecalculateUnlockedCursedRiftSlots() => cursedRiftSlots.Load(sim.worldRift);

    internal void Update(DateTime now)
    {
        // The first rest begins when the clock is known, and so does one whose reward was collected before.
        if (riftRestRewardCollectedTime == DateTime.MaxValue) riftRestRewardCollectedTime = now;
        UpdateCursedRifts(now);
    }

    /// <summary>A new one comes every four hours, as long as there is room.</summary>
    void UpdateCursedRifts(DateTime now)
    {
        if (!IsCursedRiftsModeUnlocked()) return;
        // Clearing comes before the slots are counted, so a slot freed here can be filled in the
        // same call.
        if (sim.frameCount % Simulator.FRAMES_BETWEEN_OFFERS == 0 && sim.currentGameMode != GameMode.RIFT
            && !sim.worldRift.IsRaining()) RemoveFinishedCursedRifts();
        var elapsed = (now - lastAddedCurseChallengeTime).TotalSeconds;
        if (elapsed < SECONDS_PER_CURSED_RIFT) return;
        if (currentCurses.Count == 0) PickRandomCurses();
        // Time away counts for several rifts, up to the free slots: after 30000 seconds
        // floor(2.08) gives 2, or 1 if a single slot is free.
        var count = (int)Math.Min(Math.Floor(elapsed / SECONDS_PER_CURSED_RIFT), GetEmptyCursedRiftSlotCount());
        if (count < 1) return;
        foreach (var index in GetRandomRiftIndexes(count)) AddCursedRift(index, riftDiscoveryIndex - 1);
        // Unused time is carried over, but at most one interval. With 20000 seconds and one rift
        // added, 5600 remain and the next is due 8800 seconds later; with 40000 and one free slot,
        // 25600 are cut to 14400, so another comes as soon as a slot frees up.
        lastAddedCurseChallengeTime = now.AddSeconds(-Math.Clamp(elapsed - count * SECONDS_PER_CURSED_RIFT, 0, SECONDS_PER_CURSED_RIFT));
    }

    void RemoveFinishedCursedRifts()
    {
        // If the active challenge was among those removed it must be replaced, or worldRift would
        // keep pointing at a rift that is no longer listed.
        if (sim.worldRift.cursedChallenges.RemoveAll(static rift => rift is ChallengeRift { unlock.isCollected: true }) > 0
            && sim.worldRift.IsActiveChallengeCursed() && !sim.worldRift.cursedChallenges.Contains(sim.worldRift.activeChallenge))
            sim.worldRift.activeChallenge = sim.worldRift.GetNextCursedRiftOrRegular();
    }

    /// <summary>Beaten rifts that have no cursed copy yet.</summary>
    List<int> GetRandomRiftIndexes(int count)
    {
        List<int> candidates = [.. Enumerable.Range(0, sim.worldRift.cachedLatestBeatenRiftChallengeIndex)
            .Except(GetCursedRiftChallenges().Select(rift => rift.riftData.index))];
        // Fewer than count come back when the candidates run out.
        List<int> drawn = [];
        while (drawn.Count < count && candidates.Count > 0) drawn.Add(sim.random.PopRandomItem(candidates, RandType.CursedGate));
        return drawn;
    }

    /// <param name="discoveryIndex">It is as hard as the rifts of this set, and pays as much.</param>
    internal void AddCursedRift(int index, int discoveryIndex)
    {
        // UpdateCursedRifts passes one set below the newest, which is -1 while only set 0 is
        // known; the clamp turns that into 0. With riftDiscoveryIndex 5 the set is 4 and the
        // reward 48 scrap.
        discoveryIndex = Math.Clamp(discoveryIndex, 0, maxRiftDiscoveryIndex);
        var original = ((ChallengeRift)sim.worldRift.allChallenges[index]).riftData;
        ChallengeRift rift = new(original.Curse(GetRiftChallengesFromDiscoveryIndex(discoveryIndex)[0].riftData));
        rift.Init(sim.worldRift);
        rift.Reset();
        UnlockTable.AddUnlock(0, sim.worldRift, rift, new UnlockRewardCurrency(CurrencyType.SCRAP, CURSED_GATE_SCRAP_REWARD[discoveryIndex]), add: false);
        sim.worldRift.cursedChallenges.Add(rift);
    }

    /// <summary>The first gates are mild.</summary>
    public void PickRandomCurses()
    {
        // Beaten gates 0, 1 and 2 give 1, 2 and 3 curses; after that the count is random.
        var count = cursedGatesBeaten < 3 ? cursedGatesBeaten + 1 : sim.random.GetRandomInt(2, 5, RandType.NewCurses);
        currentCurses.Clear();
        List<CurseEffectData> candidates = [.. allCurseEffects.Values];
        while (currentCurses.Count < count)
        {
            // Weights are taken from the shrinking list each round, so the drawn position fits
            // candidates and no curse comes twice. There must be at least count curses to draw
            // from.
            var drawn = sim.random.GetRouletteOutcome([.. candidates.Select(curse => curse.GetWeight())], RandType.NewCurses);
            currentCurses.Add(candidates[drawn].id);
            candidates.RemoveAt(drawn);
        }
    }

    // ---------------------------------------------------------------- the quest for dust

    public bool hasRiftQuest { get; internal set; } = true;
    public double riftQuestDustCollected { get; internal set; }
    public int numRiftQuestsCompleted { get; internal set; }

    /// <summary><see cref="DateTime.MaxValue"/> until the time is known.</summary>
    public DateTime riftRestRewardCollectedTime { get; internal set; }

    public void AddRiftDust(double amount) => riftQuestDustCollected += amount;
    public double GetRiftQuestDustRequired() => GetRiftQuestDustRequired(riftDiscoveryIndex);
    /// <summary>
    /// Sets beyond the table use its last entry, so set 35 needs 1700000 dust like set 29. A
    /// negative index throws.
    /// </summary>
    public double GetRiftQuestDustRequired(int discoveryIndex) => DUST_REQUIRED[Math.Min(discoveryIndex, DUST_REQUIRED.Length - 1)];
    public bool IsRiftQuestCompleted() => hasRiftQuest && riftQuestDustCollected >= GetRiftQuestDustRequired();
    public double GetRiftQuestProgress(double dustToAdd = 0) => Math.Clamp((riftQuestDustCollected + dustToAdd) / GetRiftQuestDustRequired(), 0, 1);

    public double GetCurrentRiftQuestStandardReward() => GetRiftQuestStandardReward(riftDiscoveryIndex);
    public double GetRiftQuestStandardReward(int discoveryIndex) => AEON_REWARDS[Math.Min(discoveryIndex, AEON_REWARDS.Length - 1)];
    /// <summary>
    /// At set 0 this is 1000 per day, so half a day's rest adds 500 to the standard 100.
    /// </summary>
    public double GetRiftRestBonusPerDay() => 10 * GetCurrentRiftQuestStandardReward();

    /// <summary>Grows for a day after each quest but before the first.</summary>
    public double GetCurrentRiftQuestRestReward() =>
        numRiftQuestsCompleted > 0 ? Math.Clamp(GetDaysPassedSinceLastTimeRiftRestBonusCollected(), 0, 1) * GetRiftRestBonusPerDay() : 0;
    public bool IsRiftQuestRestBonusCapped() => GetDaysPassedSinceLastTimeRiftRestBonusCollected() >= 1;
    public double GetTotalAeonRewardFromRiftQuest() => GetCurrentRiftQuestRestReward() + GetCurrentRiftQuestStandardReward();
    /// <summary>
    /// An unknown time counts as no rest. While the stamp is still DateTime.MaxValue the result is
    /// far below zero, which the reward clamps to 0.
    /// </summary>
    public double GetDaysPassedSinceLastTimeRiftRestBonusCollected() => sim.host.trustedNow is { } now ? (now - riftRestRewardCollectedTime).TotalDays : 0;

    public void TryCollectRiftReward(DropPosition dropPosition)
    {
        if (!IsRiftQuestCompleted()) return;
        // Paid first, because the total depends on the stamp and the quest count changed below: a
        // fresh stamp would wipe out the rest bonus, and a raised count would grant one for the
        // first quest.
        sim.activeWorld.RainCurrencyOnUi(UiState.HUB, CurrencyType.AEON, GetTotalAeonRewardFromRiftQuest(), dropPosition);
        // Without a clock the bonus was 0, so the old stamp stays and the rest is not lost.
        if (sim.host.trustedNow is { } now) riftRestRewardCollectedTime = now;
        // Surplus dust stays for the next quest. With 250 dust at a price of 100, 150 remain, so a
        // further call pays again; one call pays one quest.
        riftQuestDustCollected -= GetRiftQuestDustRequired();
        numRiftQuestsCompleted++;
    }
}
