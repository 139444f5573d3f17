/*
 * Keeps the player's charm collection: which charms are unlocked, how they gain levels, how they
 * are sorted and how packs are drawn. A small or big pack goes from payment to DrawCharmCards,
 * which picks the cards from the seeded random state, and only then to AddCharmCard, which unlocks
 * charms and stores duplicates. TryUpgradeCharm later turns duplicates and scraps into levels. The
 * rarity counters, the queue of recent charms and the number of opened cards steer the next draw,
 * so the preview has to put back whatever a draw changes.
 */
namespace Vandrel.Simulation;

/// <summary>Charm cards: packs and levels.</summary>
public sealed class CharmAlbum(Simulator sim)
{
    /// <summary>
    /// Applied once for a full charm and once for a recent one, and the two multiply: a weight of
    /// 32 falls to 1.6, or to 0.08 when both hold.
    /// </summary>
    const float RARE_CHARM_WEIGHT_FACTOR = 0.05f;
    const int REMEMBERED_CHARMS = 5;

    /// <summary>The first rift's welcome: three of each kind.</summary>
    static readonly int[] firstCharms =
    [
        CharmIds.FieryFire, CharmIds.PowerOverwhelming, CharmIds.BouncingBolt, CharmIds.SpellShield, CharmIds.FrostyStorm, CharmIds.AppleADay,
        CharmIds.SpecialDelivery, CharmIds.EmergencyFlute, CharmIds.LucrativeLightning,
    ];

    /// <summary>What a step of a card is worth. The better ones grow likelier until they come.</summary>
    static readonly (int minDuplicates, int maxDuplicates, float weight, float growth)[] charmPackRarities = [(5, 5, 88, 1), (20, 20, 10, 1.2f),
        (50, 50, 2, 1.2f)];

    public Dictionary<int, CharmEffectData> allCharmEffects { get; } = CharmIds.all.ToDictionary(charm => charm.id, charm => new CharmEffectData(charm));
    /// <summary>
    /// Packs already owned. OpenSmallCharmPack uses these up before it takes any aeons.
    /// </summary>
    public int numSmallCharmPacks { get; internal set; }

    /// <summary>Cards rather: a big pack holds nine.</summary>
    public int numSmallCharmPacksOpened { get; internal set; }

    /// <summary>Draws since each rarity came up.</summary>
    public List<int> notOpenedCounters { get; } = [];

    /// <summary>Charms of the last cards, which come more rarely for a while.</summary>
    public Queue<int> lastFiveOpenedCharms { get; } = [];

    public CharmSortType charmSortType { get; internal set; }
    public bool isCharmSortingDescending { get; internal set; }
    public bool isCharmSortingShowing { get; internal set; }

    public List<CharmEffectData> GetAllCharms() => [.. allCharmEffects.Values];
    public List<CharmEffectData> GetAvailableCharms() => [.. allCharmEffects.Values.Where(charm => !charm.IsLocked())];

    /// <summary>Locked ones stay last.</summary>
    public List<CharmEffectData> GetSortedCharms()
    {
        // Default gives 0 for each charm, and as the sort is stable they then keep the order of
        // the collection.
        float Key(CharmEffectData charm) => charmSortType switch
        {
            CharmSortType.Level => charm.level,
            CharmSortType.Type => (int)charm.BaseData.charmType,
            CharmSortType.LevelupStatus => charm.GetProgress(),
            _ => 0,
        };
        // Descending negates the key instead of reversing the list, which would bring the locked
        // charms to the front.
        return [.. allCharmEffects.Values.OrderBy(charm => charm.IsLocked()).ThenBy(charm => isCharmSortingDescending ? -Key(charm) : Key(charm))];
    }

    internal void AddFirstCharms()
    {
        // Zero duplicates: the card only unlocks the charm.
        foreach (var charm in firstCharms) AddCharmCard(charm, 0);
    }

    /// <summary>
    /// Throws on an id that is not in the album. The card that unlocks a charm stores its
    /// duplicates as well: 15 on a locked charm leave it at level 0 with 15 waiting.
    /// </summary>
    public void AddCharmCard(int charmId, int numDuplicates)
    {
        var charm = allCharmEffects[charmId];
        charm.unspendDuplicates += numDuplicates;
        if (!charm.IsLocked()) return;
        (charm.level, charm.isNew) = (0, true);
        // Level 0 already counts in the bonus, while waiting duplicates do not, hence the early
        // return above.
        sim.UpdateUniversalTotalBonus();
    }

    // ---------------------------------------------------------------- levels

    public double GetCharmUpgradeCost(CharmEffectData charm) => CharmEffectData.GetNeededScrapToLevelUpFromLevel(charm.level);
    /// <summary>
    /// The cost is looked up by level, so the charm has to be unlocked: a level below 0 lies
    /// outside the table.
    /// </summary>
    public bool CanAffordCharmUpgrade(CharmEffectData charm) => sim.scraps.CanAfford(GetCharmUpgradeCost(charm));

    public void TryUpgradeCharm(CharmEffectData charm)
    {
        // CanLevelUp comes first, as it stops locked charms before their cost is looked up.
        if (!charm.CanLevelUp() || !CanAffordCharmUpgrade(charm)) return;
        // Paid before LevelUp, because the cost follows the level: from level 0 it is 150, one
        // level later 200.
        sim.scraps.Decrement(GetCharmUpgradeCost(charm));
        charm.LevelUp();
        sim.tutorial.UpgradedCharm();
        OnCharmsChanged();
    }

    void OnCharmsChanged()
    {
        sim.UpdateUniversalTotalBonus();
        if (sim.worldRift.activeChallenge is ChallengeRift { state: Challenge.State.ACTION } rift) rift.RecalculateCharmBuffStats();
    }

    /// <summary>Every level of every charm counts, in rifts only.</summary>
    internal void UpdateCharmBonuses(UniversalTotalBonus bonus)
    {
        foreach (var charm in allCharmEffects.Values)
        {
            // The + 1 makes level 0 worth 1.15 and level 19 about 16.4, while a level of -1 gives
            // 1 and changes nothing.
            var factor = Math.Pow(CharmEffectData.GLOBAL_BONUS_PER_LEVEL, charm.level + 1);
            if (charm.BaseData.charmType == CharmType.Attack) bonus.charmDamageFactor *= factor;
            else if (charm.BaseData.charmType == CharmType.Defense) bonus.charmHealthFactor *= factor;
            else bonus.charmGoldFactor *= factor;
        }
    }

    // ---------------------------------------------------------------- packs

    public bool CanAffordSmallCharmPack() => numSmallCharmPacks > 0 || sim.aeons.CanAfford(sim.offers.shopPackSmallCharm.cost);
    public bool CanAffordBigCharmPack() => sim.aeons.CanAfford(sim.offers.shopPackBigCharm.cost);

    public void OpenSmallCharmPack()
    {
        if (!CanAffordSmallCharmPack()) throw new InvalidOperationException("Can't pay the small charm pack");
        if (numSmallCharmPacks > 0) numSmallCharmPacks--;
        else sim.aeons.Decrement(sim.offers.shopPackSmallCharm.cost);
        OpenCharmCards(sim.offers.shopPackSmallCharm.numCharms);
    }

    public void OpenBigCharmPack()
    {
        if (!CanAffordBigCharmPack()) throw new InvalidOperationException("Can't pay the big charm pack");
        sim.aeons.Decrement(sim.offers.shopPackBigCharm.cost);
        OpenCharmCards(sim.offers.shopPackBigCharm.numCharms);
    }

    /// <summary>Opened like a chest, a pack holds plain cards, which become levels at once.</summary>
    internal void OpenRandomCardPack(int count)
    {
        // Only dropWeight counts in this kind of pack: recent or full charms are no rarer, and
        // numPacksRequired is not asked.
        CharmEffectData[] all = [.. allCharmEffects.Values];
        for (var i = 0; i < count; i++)
            AddCharmCard(all[sim.random.GetRouletteOutcome([.. all.Select(static charm => charm.BaseData.dropWeight)], RandType.CharmPack)].id, 1);
        // Goes over the unlocked charms, not just the drawn ones, so duplicates that were waiting
        // before turn into levels too. Level 0 takes 10, so a single card need not raise anything.
        foreach (var charm in GetAvailableCharms()) charm.SpendDuplicated();
        OnCharmsChanged();
    }

    void OpenCharmCards(int count)
    {
        foreach (var card in DrawCharmCards(count))
        {
            AddCharmCard(card.charmData.BaseData.id, card.count);
            // Runs once for each card, not once for each pack.
            sim.profile.stats.allTimeCharmPacksOpened++;
        }
        sim.RequestSoftSave();
    }

    /// <summary>None is added before the last is drawn: a charm that got complete on the way would make the preview a lie.</summary>
    List<CharmDuplicate> DrawCharmCards(int count)
    {
        List<CharmDuplicate> cards = [];
        while (cards.Count < count) cards.Add(DrawCharmCard());
        return cards;
    }

    CharmDuplicate DrawCharmCard()
    {
        // The requirement is held against the cards drawn so far, which grow within a pack: a
        // charm that needs 1 can't be the very first card but can be the second.
        var charms = allCharmEffects.Values.Where(charm => charm.GetNumPacksRequired() <= numSmallCharmPacksOpened).ToList();
        var charm = charms[sim.random.GetRouletteOutcome([.. charms.Select(GetCharmPackWeight)], RandType.CharmPack)];
        // The charm is drawn first, then the three amounts. They share one random state, so
        // another order would give other cards for the same seed.
        CharmDuplicate card = new(charm, [DrawDuplicates(), DrawDuplicates(), DrawDuplicates()]);
        // Queued after the charm was weighed, so a card makes itself rarer only for the draws that
        // follow.
        lastFiveOpenedCharms.Enqueue(charm.BaseData.id);
        if (lastFiveOpenedCharms.Count > REMEMBERED_CHARMS) lastFiveOpenedCharms.Dequeue();
        numSmallCharmPacksOpened++;
        return card;
    }

    float GetCharmPackWeight(CharmEffectData charm)
    {
        // Full also means that the waiting duplicates would about do for the rest of the way: at
        // level 0 that is (10 + 400) * 20 / 2 = 4100.
        var isFull = charm.IsMaxed() || charm.unspendDuplicates >= CharmEffectData.GetNeededDuplicateToLevelUpToTargetLevel(charm.level,
            charm.BaseData.maxLevel);
        return charm.BaseData.dropWeight * (isFull ? RARE_CHARM_WEIGHT_FACTOR : 1) * (lastFiveOpenedCharms.Contains(charm.BaseData.id)
            ? RARE_CHARM_WEIGHT_FACTOR : 1);
    }

    int DrawDuplicates()
    {
        while (notOpenedCounters.Count < charmPackRarities.Length) notOpenedCounters.Add(0);
        // A counter at 0 adds growth^0 - 1 = 0, so the weights start at 88, 10 and 2. After 10
        // misses 1.2^10 - 1 adds about 5.19, which makes 15.19 or 7.19; a growth of 1 keeps the
        // first at 88.
        var drawn = sim.random.GetRouletteOutcome([.. charmPackRarities.Select((rarity, i) =>
            rarity.weight + MathF.Pow(rarity.growth, notOpenedCounters[i]) - 1)],
            RandType.CharmPack);
        for (var i = 0; i < charmPackRarities.Length; i++) notOpenedCounters[i] = i == drawn ? 0 : notOpenedCounters[i] + 1;
        return sim.random.GetRandomInt(charmPackRarities[drawn].minDuplicates, charmPackRarities[drawn].maxDuplicates + 1, RandType.CharmPack);
    }

    /// <summary>What the next pack will hold. Opening it draws the same cards.</summary>
    public List<CharmDuplicate> GetRandomCharmDuplicatesPreview(int count)
    {
        // The arrays are copies, needed because a draw changes both collections in place. Whatever
        // else DrawCharmCard comes to change has to be saved here too. The charms need no copy, as
        // drawing adds no duplicates.
        var (seed, counters, charms, opened) = (sim.random.seedCharmpack, notOpenedCounters.ToArray(), lastFiveOpenedCharms.ToArray(),
            numSmallCharmPacksOpened);
        var cards = DrawCharmCards(count);
        (sim.random.seedCharmpack, numSmallCharmPacksOpened) = (seed, opened);
        // Neither collection has a setter, so both are emptied and refilled, the queue from its
        // oldest entry on so that the same one leaves first.
        notOpenedCounters.Clear();
        notOpenedCounters.AddRange(counters);
        lastFiveOpenedCharms.Clear();
        foreach (var charm in charms) lastFiveOpenedCharms.Enqueue(charm);
        return cards;
    }
}
