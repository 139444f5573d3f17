/*
 * Turns the counters of a Simulator and its PlayerStats into lines of text for the statistics. The
 * static table holds one entry per line, with a function that formats the value and, for two of
 * them, a condition for being shown. GetActiveStats filters the table by that condition, and
 * GetValue then works out the text anew on each call, as no value is stored here.
 */
namespace Vandrel.Simulation;

/// <summary>One line of the player's statistics.</summary>
/// <param name="id">Stands in saves.</param>
public sealed record PlayerStat(int id, string nameKey, Func<Simulator, string> statGetter, Func<Simulator, bool>? unlockReq = null)
{
    /// <summary>In the order in which they are shown.</summary>
    public static readonly IReadOnlyList<PlayerStat> playerStats =
    [
        new(20, "STAT_MAX_STAGE", static sim => Math.Max(sim.maxStagePrestigedAt, sim.worldStandard.maxStageReached).ToString(LM.culture)),
        Count(10, "STAT_PRESTIGES_COUNT", static (sim, _) => sim.numPrestiges),
        new(130, "STAT_MAX_STAGE_PRESTIGED", static sim => sim.maxStagePrestigedAt.ToString(LM.culture)),
        Count(40, "STAT_TAPS_COUNT", static (_, stats) => stats.numTotTap),
        Count(170, "STAT_ENEMIES_KILLED", static (_, stats) => stats.enemiesKilled),
        Count(180, "STAT_HEROES_SLAINED", static (_, stats) => stats.timeHeroesDied),
        Count(200, "STAT_GOBLIN_CHEST_DESTROYED", static (_, stats) => stats.goblinChestsDestroyedCount),
        Count(210, "STAT_ULTI_USED", static (_, stats) => stats.ultimatesUsedCount),
        Count(70, "STAT_SECONDARY_ABILITIES_USED", static (_, stats) => stats.secondaryAbilitiesCastedCount),
        new(90, "STAT_OUTFITS_OWNED", static sim => sim.GetBoughSkinsFromUnlockedHeroesCount().ToString(LM.culture), static sim => sim.IsThereAnySkinBought()),
        new(120, "STAT_RUNES_OWNED", static sim => sim.runes.boughtRunes.Count.ToString(LM.culture)),
        Count(50, "STAT_MERCHANT_ITEMS_USED", static (_, stats) => stats.numUsedMerchantItems.Values.Sum()),
        Count(80, "STAT_DRAGONS_CAUGHT", static (_, stats) => stats.numAdDragonCatch),
        Count(30, "STAT_SIDE_QUESTS_COMPLETED", static (_, stats) => stats.numTotalDailyCompleted),
        Count(160, "STAT_SIDE_QUESTS_SKIPPED", static (_, stats) => stats.numTotalDailySkip),
        Count(60, "STAT_FREE_CHESTS_OPENED", static (sim, _) => sim.chests.lootpacksOpenedCount.GetValueOrDefault(nameof(ShopPackLootpackFree))),
        Count(150, "STAT_TRINKET_PACKS_OPENED", static (_, stats) => stats.numTrinketPacksOpened),
        Count(110, "STAT_CHARMS_PACK_OPENED", static (sim, _) => sim.charms.numSmallCharmPacksOpened),
        Count(100, "STAT_CURSED_GATES_COMPLETED", static (sim, _) => sim.rifts.cursedGatesBeaten),
        Count(190, "STAT_MINES_COLLECTED", static (_, stats) => stats.minesCollectedCount),
        new(140, "STAT_LIFETIME", static sim =>
            GameMath.GetTimeDatailedShortenedString(TimeSpan.FromTicks(sim.profile.stats.lifeTimeInTicksInCurrentSaveFile))),
        new(220, "STAT_LIFETIME_W_OFFLINE", GetPlayerLifetime, static sim => sim.profile.stats.playfabCreationDate > 0),
    ];

    /// <summary>
    /// Hands the getter both the simulator and its profile's stats, so that an entry names only the
    /// number it wants. Integers widen to double and share one number format; entries made with new
    /// choose their own.
    /// </summary>
    static PlayerStat Count(int id, string nameKey, Func<Simulator, PlayerStats, double> get) =>
        new(id, nameKey, sim => GameMath.GetDoubleString(get(sim, sim.profile.stats)));

    /// <summary>
    /// The creation date is held in ticks and read without a null check. That rests on the
    /// condition of entry 220: null &gt; 0 is false, so the line is inactive without a date. While
    /// no trusted time is known, a waiting text stands in for the span.
    /// </summary>
    static string GetPlayerLifetime(Simulator sim) =>
        sim.host.trustedNow is { } now ? GameMath.GetTimeRecursive(now - new DateTime(sim.profile.stats.playfabCreationDate!.Value))
            : LM.Get("UI_SHOP_CHEST_0_WAIT");

    /// <summary>
    /// An entry without a condition is shown from the start.
    /// </summary>
    public bool IsUnlocked(Simulator sim) => unlockReq?.Invoke(sim) ?? true;
    public string GetValue(Simulator sim) => statGetter(sim);
    public static List<PlayerStat> GetActiveStats(Simulator sim) => [.. playerStats.Where(stat => stat.IsUnlocked(sim))];
}
