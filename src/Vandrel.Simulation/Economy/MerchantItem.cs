/*
 * Keeps the stock, price and texts of a battle power-up, and leaves its effect to subclasses
 * through the protected Apply. Copies come from two sources: the inventory, which is free and used
 * first, and the stock of the run, which costs tokens. The caller checks CanAffordAndIsLeft, pays
 * GetCost and then calls Buy once per copy, in that order. CreateStock makes fresh items for a
 * game mode, so the counters belong to the items of one world.
 */
namespace Vandrel.Simulation;

/// <summary>A power-up for the running battle, with a stock per run and copies that the player owns besides.</summary>
/// <param name="baseCount">Stock per run; 0 for items of an event, which only offers give.</param>
public abstract class MerchantItem(string id, string titleKey, string descKey, int baseCount, double baseCost, bool isOpen = false)
{
    /// <summary>-1 locked, 0 unlocked.</summary>
    public int level { get; internal set; } = isOpen ? 0 : -1;
    public int numMaxBase { get; } = baseCount;
    /// <summary>
    /// Added to the base stock in GetNumMax, so raising it in the middle of a run makes more copies
    /// available without touching numUsed.
    /// </summary>
    public int numMaxAdd { get; internal set; }
    public int numUsed { get; internal set; }
    public int numInInventory { get; internal set; }
    public double price { get; } = baseCost;

    /// <summary>
    /// The key by which Merchant finds an item, by which purchases are counted, and which a flash
    /// offer carries in genericStringId.
    /// </summary>
    public string GetId() => id;
    public string GetTitleString() => LM.Get(titleKey);
    /// <summary>
    /// The count goes to both the key and the arguments, so a subclass that changes the text for
    /// several copies must keep the two overrides in agreement.
    /// </summary>
    public string GetDescriptionString(Simulator sim, int count = 1) => LM.GetFormat(GetDescriptionKey(count), GetDescriptionArgs(sim, count));
    public virtual string? GetSecondaryDescriptionString(Simulator sim) => null;
    protected virtual string GetDescriptionKey(int count) => descKey;
    protected virtual object[] GetDescriptionArgs(Simulator sim, int count) => [];

    /// <summary>Takes effect in the world that is active now.</summary>
    public void Apply(Simulator sim)
    {
        // Locked items throw here instead of being skipped, so callers check IsUnlocked first.
        if (!IsUnlocked()) throw new InvalidOperationException("Can not use locked merchant item.");
        Apply(sim, sim.activeWorld);
    }

    /// <summary>
    /// Subclasses get the world handed in and needn't look up the active one.
    /// </summary>
    protected abstract void Apply(Simulator sim, World world);

    /// <summary>A bought copy waits until this holds.</summary>
    public virtual bool CanEvaulate(World world) => true;

    /// <summary>Seconds for which it still helps.</summary>
    public virtual float GetTimeLeft(World world) => 0;

    /// <summary>Extra stock from the permanent bonuses.</summary>
    public virtual int GetCountAdd(UniversalTotalBonus bonus) => 0;

    public bool IsUnlocked() => level >= 0;
    public int GetNumMax() => numMaxBase + numMaxAdd;
    /// <summary>
    /// Falls below zero if numMaxAdd shrinks after copies were used; hence the tests for less than
    /// 1 and the Math.Max in CanAffordAndIsLeft.
    /// </summary>
    public int GetNumLeft() => GetNumMax() - numUsed;
    public void AddNumInInventory(int count) => numInInventory += count;
    /// <summary>
    /// The full price of all copies; unlike GetCost, it takes nothing off for those in the
    /// inventory.
    /// </summary>
    public string GetPriceString(int count = 1) => GameMath.GetDoubleString(price * count);
    public string GetNumLeftString() => GetNumLeft() < 1 ? LM.Get("UI_MERCHANT_ITEM_SOLDOUT") : LM.Get("UI_MERCHANT_ITEM_HOWMANY", GetNumLeft());
    public string GetNumInInventoryString() => LM.Get("UI_MERCHANT_ITEM_HOWMANY", numInInventory);

    /// <summary>What the player owns already is free.</summary>
    public double GetCost(int count) => price * Math.Max(0, count - numInInventory);

    /// <summary>
    /// Compares the price of one copy only, without regard to stock or inventory.
    /// </summary>
    public bool CanAfford(Currency tokens) => tokens.CanAfford(price);
    /// <summary>
    /// Both sources count towards the limit. With a price of 50, one copy owned and one left in
    /// stock, a count of 2 passes if 50 tokens are there, and a count of 3 fails.
    /// </summary>
    public bool CanAffordAndIsLeft(Currency tokens, int count = 1) =>
        count <= numInInventory + Math.Max(0, GetNumLeft()) && tokens.CanAfford(GetCost(count));

    /// <summary>Takes one copy; the caller has been paid.</summary>
    public void Buy()
    {
        // The inventory goes first, to match GetCost, which charges only for copies beyond it.
        // numUsed stays as it is then, so an owned copy doesn't reduce the stock of the run.
        if (numInInventory >= 1) numInInventory--;
        else if (GetNumLeft() < 1) throw new InvalidOperationException("Cant buy merchant item cuz none left!");
        else numUsed++;
    }

    /// <summary>The stock beside a battle, and what only the offers of an event add to it.</summary>
    internal static (List<MerchantItem> items, List<MerchantItem> eventItems) CreateStock(GameMode gameMode) => gameMode switch
    {
        GameMode.STANDARD =>
        (
            [new MerchantItemGoldBag(), new MerchantItemAutoTap(), new MerchantItemTimeWarp(), new MerchantItemShield(), new MerchantItemGoldBoost(),
                new MerchantItemWaveClear()],
            [new MerchantItemBlizzard(), new MerchantItemHotCocoa(), new MerchantItemOrnamentDrop()]
        ),
        GameMode.CRUSADE => ([new MerchantItemPowerUp(), new MerchantItemRefresherOrb(), new MerchantItemClock()], []),
        GameMode.RIFT => ([new MerchantItemEmergencyCharm(), new MerchantItemCatalyst(), new MerchantItemVariety(), new MerchantItemPickRandomCharms()], []),
        _ => throw new NotImplementedException($"No merchant in {gameMode}"),
    };

    protected static void Sound(Simulator sim, string clip) => sim.outbox.uiSounds.Add(new SoundEventUiSimple(clip, 1f));

    /// <summary>
    /// An empty bonus drops the bracket altogether; TimeBonus and PercentBonus return an empty text
    /// for zero or less to make use of that.
    /// </summary>
    protected static string Value(string text, string bonus = "") => VM.csm(text) + (bonus.Length > 0 ? VM.csl($" (+{bonus})") : "");
    protected static string Percent(double factor) => GameMath.GetPercentString(factor, false);
    protected static string Time(double seconds) => GameMath.GetTimeDetailedString(seconds, false);
    protected static string TimeBonus(double seconds) => seconds > 0 ? Time(seconds) : "";
    protected static string PercentBonus(double factor) => factor > 0 ? Percent(factor) : "";
}

public static class MerchantItemIds
{
    public const string
        GOLD_PACK = "GOLD_PACK", AUTO_TAP = "AUTO_TAP", WARP_TIME = "WARP_TIME", SHIELD = "SHIELD", GOLD_BOOST = "GOLD_BOOST", WAVE_CLEAR = "WAVE_CLEAR",
        BLIZZARD = "BLIZZARD", HOT_COCOA = "HOT_COCOA", ORNAMENT_DROP = "ORNAMENT_DROP",
        POWER_UP = "POWER_UP", REFRESHER_ORB = "REFRESHER_ORB", CLOCK = "CLOCK",
        EMERGENCY_CHARM = "EMERGENCY_CHARM", CHARM_CATALYST = "CHARM_CATALYST", CHARM_VARIETY = "CHARM_VARIETY", PICK_RANDOM_CHARMS = "PICK_RANDOM_CHARMS";
}
