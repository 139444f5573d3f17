/*
 * Opens chests and hands out what is in them. TryOpenLootpack is the way in: it checks the price
 * and the waiting time, counts the opening, lets OpenLootpack pay and fill the chest, and then
 * tells the tutorial, the statistics and the outbox. OpenLootpack first notes what the player has,
 * then draws runes, gear and money, and leaves the results in the lootDrop properties until the
 * next chest replaces them. The count of openings has to be raised before the draw, since assured
 * runes and gear depend on it. AddRandomGear changes the player's gear at once and can also be
 * called on its own.
 */
namespace Vandrel.Simulation;

/// <summary>What a pack may hold, for the lines of its screen.</summary>
public enum LootType { TOKENS, GEAR, SCRAPS, RUNE, CREDITS, TRINKET, TRINKET_BOX, SKINS, CANDIES }

/// <summary>The chests of the shop: gear for any hero, now and then a rune, and some money. Offers with a surprise are opened like them.</summary>
public sealed class Chests(Simulator sim)
{
    /// <summary>
    /// Compared with a count that includes the current chest, so the third one of a kind is the
    /// first whose gear can exceed its promised level.
    /// </summary>
    const int OPENINGS_BEFORE_BETTER_GEAR = 2;

    /// <summary>
    /// Indexed by the level of the piece drawn, 0 to 5. RandomGearLevel can climb as far as the
    /// number of its chances, so a sixth chance would need a seventh amount here.
    /// </summary>
    static readonly double[] GEAR_CONVERT_TO_SCRAP_AMOUNTS = [10, 25, 75, 150, 300, 600];

    /// <summary>Free, rare and epic.</summary>
    public ShopPack[] lootpacks { get; } = [new ShopPackLootpackFree(), new ShopPackLootpackRare(), new ShopPackLootpackEpic()];

    internal DateTime lootpackFreeLastOpenTime, lootpackFreeLastOpenTimeServer;

    /// <summary>By the kind of chest.</summary>
    public Dictionary<string, int> lootpacksOpenedCount { get; } = [];

    /// <summary>The screen explains chests until some were opened.</summary>
    public int amountLootPacksOpenedForHint { get; internal set; }

    // What the player had before the last chest, and what it held, for its screen.
    public double creditsBeforeOpeningLootpack { get; private set; }
    public double scrapsBeforeOpeningLootpack { get; private set; }
    public double tokensBeforeOpeningLootpack { get; private set; }

    /// <summary>By the hero.</summary>
    public Dictionary<string, List<Gear>> boughtHeroesCosmetic { get; } = [];
    public double lootDropCredits { get; private set; }
    public double lootDropTokens { get; private set; }
    /// <summary>
    /// Only the scraps drawn for the chest itself. Those paid for gear that the player had already
    /// are in lootDropGearChanges.
    /// </summary>
    public double lootDropScraps { get; private set; }
    public List<Gear> lootDropGears { get; } = [];
    public List<GearChange> lootDropGearChanges { get; } = [];
    public List<Rune> lootDropRunes { get; } = [];
    public List<Trinket> lootDropTrinkets { get; } = [];

    // ---------------------------------------------------------------- the free one

    public double GetFreeLootpackPeriod() => sim.host.titleData.freeLootpackPeriod * sim.universalTotalBonus.freePackCooldownFactor;

    /// <summary>One waits at most. The guide's first one always does.</summary>
    public int GetNumFreeLootpacks()
    {
        // Comes before any question about the time, so the guide's chest opens even while the
        // trusted time is unknown.
        if (sim.tutorial.shopTab < TutorialManager.ShopTab.LOOTPACK_OPENED) return 1;
        // Without a trusted time no chest waits. A period of 100 seconds and a factor of 0.8 make
        // one ready after 80.
        return sim.host.trustedNow is { } now && (now - lootpackFreeLastOpenTimeServer).TotalSeconds >= GetFreeLootpackPeriod() ? 1 : 0;
    }

    /// <summary>Seconds; -1 while one waits, -2 while the time is unknown.</summary>
    public double GetTimeForNextFreeLootpack() => GetNumFreeLootpacks() > 0 ? -1
        : sim.host.trustedNow is { } now ? GetFreeLootpackPeriod() - (now - lootpackFreeLastOpenTimeServer).TotalSeconds : -2;

    // ---------------------------------------------------------------- what may be inside

    public bool WillLootpackDropLootType(ShopPack pack, LootType type) => type switch
    {
        LootType.TOKENS => pack.tokensMax > 0,
        LootType.GEAR => pack.GetNumGears(sim.universalTotalBonus) > 0,
        LootType.SCRAPS => pack.scrapsMax > 0,
        LootType.RUNE => pack.numRunes > 0,
        LootType.CREDITS => pack.credits > 0,
        LootType.TRINKET => pack.numTrinkets > 0,
        LootType.TRINKET_BOX => pack.numTrinketPacks > 0,
        LootType.SKINS => pack.numSkins > 0,
        _ => pack.candies > 0,
    };

    /// <summary>How much of it. Gear and skins speak for themselves.</summary>
    public string GetLootpackSelectDescription(ShopPack pack, LootType type)
    {
        // The same factor that OpenLootpack applies to credits, tokens and scraps; the two have to
        // agree, or the screen promises other amounts than the chest gives.
        var factor = pack is ShopPackLootpackFree ? sim.universalTotalBonus.currencyInFreeChestFactor : 1;
        // With a factor of 1.5, 10 to 20 reads "15 - 30". Equal bounds give a single number, which
        // is why fixed amounts are passed twice.
        string Range(double min, double max) =>
            (factor * min).ToString("N0", LM.culture) + (min < max ? " - " + (factor * max).ToString("N0", LM.culture) : "");
        // A rune that is certain falls through to the empty text; a chance is only shown below 1.
        return type switch
        {
            LootType.TOKENS => Range(pack.tokensMin, pack.tokensMax),
            LootType.SCRAPS => Range(pack.scrapsMin, pack.scrapsMax),
            LootType.CREDITS => Range(pack.credits, pack.credits),
            LootType.CANDIES => Range(pack.candies, pack.candies),
            LootType.RUNE when pack.runeChance < 1 => LM.Get("UI_DROP_CHANCE", GameMath.GetPercentString(pack.runeChance, true)),
            _ => "",
        };
    }

    /// <summary>The best gear that is surely inside; empty for plain gear.</summary>
    public static string GetLootpackAtLeastString(ShopPack pack) =>
        pack.GetLootpackMaxGearLevel() is > 0 and var level ? LM.GetFormat("UI_SHOP_AT_LEAST", pack.numGears![level], SkinData.LevelString(level + 1)) : "";

    // ---------------------------------------------------------------- opening

    public bool CanOpenLootpack(ShopPack shopPack)
    {
        // TryOpenLootpack asks here first, so it throws for a trinket box too, before anything is
        // counted or paid.
        if (shopPack is ShopPackTrinket) throw new NotImplementedException("A trinket box isn't a chest");
        // A pack with isIAP needs no currency here, just as OpenLootpack takes none for it.
        return (shopPack.isIAP || sim.GetCurrency(shopPack.currency).CanAfford(shopPack.cost))
            && (shopPack is not ShopPackLootpackFree || GetNumFreeLootpacks() > 0);
    }

    /// <summary>
    /// Does nothing, and reports nothing, when the pack can't be opened. Callers that need to know
    /// have to ask CanOpenLootpack before.
    /// </summary>
    public void TryOpenLootpack(ShopPack shopPack)
    {
        if (!CanOpenLootpack(shopPack)) return;
        // The name of the class is the key, so a renamed pack class would start counting from
        // zero.
        var key = shopPack.GetType().Name;
        var opened = lootpacksOpenedCount[key] = lootpacksOpenedCount.GetValueOrDefault(key) + 1;
        OpenLootpack(shopPack, opened);
        // Offers that are opened like chests don't count for the hint, only the three in
        // lootpacks.
        if (lootpacks.Contains(shopPack)) amountLootPacksOpenedForHint++;
        sim.activeWorld.shouldSave = true;
        sim.tutorial.OpenedLootpack(shopPack);
        sim.profile.stats.OpenedLootpack(shopPack);
        if (shopPack is ShopPackLootpackFree)
            sim.outbox.Tell("LOOTPACK_OPEN_FREE", new() { ["num_total"] = opened });
        else if (shopPack is ShopPackLootpackRare or ShopPackLootpackEpic)
            sim.outbox.Tell("LOOTPACK_OPEN_GEM", new()
            {
                ["rarity"] = shopPack is ShopPackLootpackRare ? "RARE" : "EPIC", ["spent_currency"] = shopPack.currency, ["spent_amount"] = shopPack.cost,
            });
    }

    /// <param name="opened">How many of its kind, this one included.</param>
    void OpenLootpack(ShopPack pack, int opened)
    {
        if (pack is ShopPackLootpackFree)
        {
            lootpackFreeLastOpenTime = sim.host.deviceNow;
            // The waiting time runs from this one. When the trusted time is unknown, as may happen
            // with the guide's chest, the old value stays.
            if (sim.host.trustedNow is { } now) lootpackFreeLastOpenTimeServer = now;
        }
        // Paid before the amounts are noted below: with 80 credits and a price of 50, the screen
        // starts from 30.
        if (!pack.isIAP) sim.GetCurrency(pack.currency).Decrement(pack.cost);
        foreach (var skin in pack.GetSkins() ?? []) sim.UnlockSkin(skin);
        (creditsBeforeOpeningLootpack, scrapsBeforeOpeningLootpack, tokensBeforeOpeningLootpack) = (sim.credits.amount, sim.scraps.amount, sim.tokens.amount);
        boughtHeroesCosmetic.Clear();
        // Copies, because AddRandomGear raises the level of an owned piece in place; the same
        // objects would show the new level as the old one.
        foreach (var hero in sim.allHeroes) boughtHeroesCosmetic[hero.id] = sim.GetHeroBoughtGears(hero).ConvertAll(gear => new Gear(gear.data, gear.level));
        lootDropRunes.Clear();
        lootDropGears.Clear();
        lootDropGearChanges.Clear();
        // With an assured frequency of 5, the 5th, 10th and 15th chest of a kind give their runes
        // without a draw; all others depend on runeChance. A frequency below 1 turns this off and
        // keeps the remainder from dividing by zero.
        for (var i = 0; i < pack.numRunes; i++)
            if (pack.runeAssuredFrequency >= 1 && opened % pack.runeAssuredFrequency == 0
                || sim.random.GetProbabilityOutcome(pack.runeChance, RandType.Lootpack))
                DropRune();
        AddGears(pack, opened);

        var factor = pack is ShopPackLootpackFree ? sim.universalTotalBonus.currencyInFreeChestFactor : 1;
        lootDropCredits = factor * pack.credits;
        lootDropTokens = factor * sim.random.GetRandomDouble(pack.tokensMin, pack.tokensMax, RandType.Lootpack);
        lootDropScraps = factor * sim.random.GetRandomDouble(pack.scrapsMin, pack.scrapsMax, RandType.Lootpack);
        sim.credits.Increment(lootDropCredits);
        sim.tokens.Increment(lootDropTokens);
        sim.scraps.Increment(lootDropScraps);
        sim.trinkets.DropTrinkets(pack.numTrinkets);
        if (pack.numCharms > 0) sim.charms.OpenRandomCardPack(pack.numCharms);
    }

    /// <summary>
    /// Gives nothing when no rune can be bought. The list is fetched anew for each rune, and
    /// lootpackChance is a weight against the other candidates: 3 comes three times as often as 1.
    /// </summary>
    void DropRune()
    {
        var candidates = sim.runes.GetAllBuyableRunes();
        if (candidates.Count == 0) return;
        var rune = candidates[sim.random.GetRouletteOutcome([.. candidates.Select(candidate => candidate.lootpackChance)], RandType.Lootpack)];
        lootDropRunes.Add(rune);
        sim.runes.AddRune(rune);
    }

    /// <summary>
    /// The index in numGears is the lowest level and the value the number of pieces: [2, 1] means
    /// two pieces from level 0 and one from level 1. Null means no gear.
    /// </summary>
    void AddGears(ShopPack pack, int opened)
    {
        if (pack.numGears is not { } counts) return;
        var isNewAssured = pack.undiscoveredGearAssuredFrequency >= 1 && opened % pack.undiscoveredGearAssuredFrequency == 0;
        // Keeps a piece from coming twice in one chest, as long as other candidates are left.
        List<GearData> drawn = [];
        for (var level = 0; level < counts.Length; level++)
        {
            // Checked before the bonus is added, so a free chest gets extra pieces only on levels
            // it has anyway: [2, 0] with a bonus of 1 gives three pieces, not four.
            if (counts[level] < 1) continue;
            var count = counts[level] + (pack is ShopPackLootpackFree ? sim.universalTotalBonus.heroItemsInFreeChestAdd : 0);
            for (var i = 0; i < count; i++)
            {
                var isForFirstHero = drawn.Count == 0 && sim.tutorial.ShouldLootpackRewardGearForFirstBoughtHero();
                // The assured new piece is only the first one of level 0; a pack without gear on
                // that level has none.
                var gear = AddRandomGear(level, isForFirstHero, drawn, isNewAssured && level == 0 && i == 0, opened > OPENINGS_BEFORE_BETTER_GEAR);
                lootDropGears.Add(gear);
                drawn.Add(gear.data);
            }
        }
    }

    // ---------------------------------------------------------------- gear

    /// <summary>A piece that the player has already gets better, or becomes scraps.</summary>
    public Gear AddRandomGear(int minLevel, bool isForFirstBoughtHero, List<GearData> toExclude, bool forceUndiscoveredGear, bool gearLevelCanUpgrade)
    {
        // Without a hero in the active world this stays null, and the draw is open to all gear.
        var hero = isForFirstBoughtHero && sim.activeWorld.heroes is [{ } first, ..] ? first.GetData().GetDataBase() : null;
        // When the gear is meant for the first hero, forceUndiscoveredGear has no say, and a piece
        // that is owned may come.
        var candidates = sim.allGears.FindAll(gear => !toExclude.Contains(gear)
            && (hero != null ? gear.belongsTo == hero : !forceUndiscoveredGear || !sim.boughtGears.Exists(owned => owned.data == gear)));
        // The draw below needs at least one candidate. This fallback may repeat a piece that
        // toExclude names.
        if (candidates.Count == 0) candidates.Add(sim.allGears[0]);
        var level = gearLevelCanUpgrade ? RandomGearLevel(minLevel) : minLevel;
        var data = candidates[sim.random.GetRouletteOutcome([.. candidates.Select(GetGearWeight)], RandType.Lootpack)];

        // Three outcomes: a piece not owned is added; one owned at level 1 and drawn at 3 rises to
        // 3; one owned at 4 and drawn at 2 stays and pays 75 scraps, by the level drawn.
        var had = sim.boughtGears.Find(gear => gear.data == data);
        var paid = had != null && had.level >= level ? GEAR_CONVERT_TO_SCRAP_AMOUNTS[level] : 0;
        // Has to come before the change below, which overwrites had.level. A level of -1 marks a
        // piece that wasn't owned.
        lootDropGearChanges.Add(new GearChange(data, had?.level ?? -1, level, paid));
        if (had == null) sim.boughtGears.Add(new Gear(data, level));
        else if (paid > 0) sim.scraps.Increment(paid);
        else had.level = level;
        // No scraps paid means that a piece was added or raised, since each amount in the table is
        // above zero.
        if (paid == 0) sim.OnGearsChanged();
        return new Gear(data, level);
    }

    /// <summary>
    /// Climbs one level per success and stops at the first failure. With chances of 0.2 and 0.1, a
    /// piece from level 0 gets to level 2 in 2 % of draws.
    /// </summary>
    int RandomGearLevel(int level)
    {
        var chances = sim.host.titleData.gearLevelUpgradeChances;
        while (level < chances.Count && sim.random.GetProbabilityOutcome(chances[level], RandType.Lootpack)) level++;
        return level;
    }

    float GetGearWeight(GearData gear)
    {
        var isOwned = sim.boughtGears.Exists(owned => owned.data == gear);
        if (sim.IsHeroUnlocked(gear.belongsTo.id)) return isOwned ? GearData.UNLOCKED_HERO_BOUGHT_GEAR_WEIGHT : GearData.UNLOCKED_HERO_MISSING_GEAR_WEIGHT;
        if (IsHeroAlmostUnlocked(gear.belongsTo.id))
            return isOwned ? GearData.ALMOST_UNLOCKED_HERO_BOUGHT_GEAR_WEIGHT : GearData.ALMOST_UNLOCKED_HERO_MISSING_GEAR_WEIGHT;
        return isOwned ? GearData.LOCKED_HERO_BOUGHT_GEAR_WEIGHT : GearData.LOCKED_HERO_MISSING_GEAR_WEIGHT;
    }

    /// <summary>
    /// A hero of the standard world is judged by stages alone: one who needs stage 100 is 10 away
    /// when the best was 90. Only heroes not found there are looked up in the crusade, and only
    /// once that mode is unlocked.
    /// </summary>
    bool IsHeroAlmostUnlocked(string heroId)
    {
        if (sim.worldStandard.unlocks.Find(unlock => unlock.GetHeroId() == heroId) is { } byStage)
            return byStage.GetReqAmount() - sim.worldStandard.maxStageReached <= GearData.MAX_STAGES_TO_ALMOST_UNLOCKED_HERO;
        return sim.worldCrusade.IsModeUnlocked() && sim.worldCrusade.unlocks.Find(unlock => unlock.GetHeroId() == heroId) is { } byChallenge
            && byChallenge.GetReqAmount() - sim.GetNumTimeChallengesComplete() <= GearData.MAX_TC_BEATEN_TO_ALMOST_UNLOCKED_HERO;
    }
}
