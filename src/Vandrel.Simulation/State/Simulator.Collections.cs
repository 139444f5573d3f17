namespace Vandrel.Simulation;

/// <summary>Artifacts, trinkets and charms, and how far the player knows the rifts that ask for them.</summary>
public sealed partial class Simulator
{
    public ArtifactsManager artifactsManager { get; } = new();

    /// <summary>The chosen step for upgrading several levels at once.</summary>
    public int artifactMultiUpgradeIndex { get; internal set; }

    // ---------------------------------------------------------------- trinkets

    public List<Trinket> allTrinkets { get; } = [];

    /// <summary>How often each effect was taken out of a trinket and not yet used, by its id.</summary>
    public Dictionary<int, int> disassembledTinketEffects { get; } = [];
    public int numTrinketSlots { get; internal set; }
    public int numTrinketsObtained { get; internal set; }
    public int numTrinketPacks { get; internal set; }

    /// <summary>They came when no slot was free.</summary>
    public int numUnseenTrinketPacks { get; internal set; }
    public bool hasEverOwnedATrinket { get; internal set; }
    public bool hasTrinketSmith { get; internal set; }

    /// <summary>Pinned ones stay on top, in the order in which they were pinned.</summary>
    public List<Trinket> trinketsPinned { get; } = [];
    public TrinketSortType trinketSortType { get; internal set; }
    public bool isTrinketSortingDescending { get; internal set; }
    public bool isTrinketSortingShowing { get; internal set; }
    public bool usedTrinketExploit { get; internal set; }

    // ---------------------------------------------------------------- charms and curses

    /// <summary>The first rift's welcome: three of each kind.</summary>
    static readonly int[] firstCharms =
    [
        CharmIds.FieryFire, CharmIds.PowerOverwhelming, CharmIds.BouncingBolt, CharmIds.SpellShield, CharmIds.FrostyStorm, CharmIds.AppleADay,
        CharmIds.SpecialDelivery, CharmIds.EmergencyFlute, CharmIds.LucrativeLightning,
    ];

    public Dictionary<int, CharmEffectData> allCharmEffects { get; } = [];
    public Dictionary<int, CurseEffectData> allCurseEffects { get; } = [];

    /// <summary>What cursed rifts do to everybody who enters.</summary>
    public List<int> currentCurses { get; } = [];
    public int numSmallCharmPacks { get; internal set; }
    public int numSmallCharmPacksOpened { get; internal set; }

    /// <summary>Draws since each rarity of charm cards came up.</summary>
    public List<int> notOpenedCounters { get; } = [];

    /// <summary>Charms of the last cards, which come more rarely for a while.</summary>
    public Queue<int> lastFiveOpenedCharms { get; } = [];

    /// <summary>The draw that lies open. Choosing a charm makes it final.</summary>
    public int charmDraftTempSeed { get; internal set; }
    public CharmSortType charmSortType { get; internal set; }
    public bool isCharmSortingDescending { get; internal set; }
    public bool isCharmSortingShowing { get; internal set; }

    void InitCharms()
    {
        foreach (var (id, keyWord) in CharmIds.all) allCharmEffects.Add(id, new CharmEffectData(id, keyWord));
        foreach (var id in CurseIds.all) allCurseEffects.Add(id, new CurseEffectData(id));
    }

    public void AddCharmCard(int charmId, int numDuplicates)
    {
        var charm = allCharmEffects[charmId];
        if (charm.level < 0) (charm.level, charm.isNew) = (0, true);
        charm.unspendDuplicates += numDuplicates;
    }

    // ---------------------------------------------------------------- rifts

    /// <summary>Rifts up to this set are known.</summary>
    public int riftDiscoveryIndex { get; internal set; }
    public int maxRiftDiscoveryIndex => worldRift.allChallenges.Max(rift => ((ChallengeRift)rift).discoveryIndex);
    public bool hasRiftQuest { get; internal set; }
    public double riftQuestDustCollected { get; internal set; }
    public int numRiftQuestsCompleted { get; internal set; }

    /// <summary><see cref="DateTime.MaxValue"/> until the time is known.</summary>
    public DateTime riftRestRewardCollectedTime { get; internal set; }
    public int lastSelectedRegularGateIndex { get; internal set; }
    public int cursedGatesBeaten { get; internal set; }

    /// <summary>How many cursed rifts may stand at once.</summary>
    public CurseSlots cursedRiftSlots { get; } = new(4, 300, 450, 600, 750, 950, 1100);
    public DateTime lastAddedCurseChallengeTime { get; internal set; }
    public int timeChallengesLostCount { get; internal set; }

    public void AddRiftDust(double amount) => riftQuestDustCollected += amount;
}
