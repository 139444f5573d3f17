/*
 * Turns a milestone's reward into a change of game state and into two texts, one for the promise
 * and one for the result. Give works on the Simulator or World that the caller passes in: currency
 * falls as drops, other rewards raise a counter, set a value or call an unlock method. No reward
 * remembers that it was given, so calling Give just once is up to the caller. Two abstract bases
 * build text keys from a short key: UnlockRewardImportant for single things, with format
 * arguments, and UnlockRewardMechanic for features, without them.
 */
using System.Numerics;

namespace Vandrel.Simulation;

/// <summary>What a milestone gives, with the texts before and after.</summary>
public abstract class UnlockReward
{
    /// <summary>
    /// Features report NEW_MECHANIC by default. The two slot rewards can be switched to it as well,
    /// which the table does for the first slots of each kind.
    /// </summary>
    public enum RewardCategory { NEW_MECHANIC, IMPORTANT_THING, HERO, CURRENCY }

    /// <summary>The icon of a reward that is still far away.</summary>
    public abstract RewardCategory rewardCategory { get; }

    public abstract void Give(Simulator sim, World world);
    public abstract string GetRewardString();
    public abstract string GetRewardedString();
}

public sealed class UnlockRewardCurrency(CurrencyType currencyType, double amount) : UnlockReward
{
    /// <summary>
    /// Upper limit on the drops of one payout; a larger amount makes each drop worth more, not the
    /// rain longer.
    /// </summary>
    const int MAX_DROPS = 30;

    public readonly CurrencyType currencyType = currencyType;
    public readonly double amount = amount;

    /// <summary>Set by quests, whose reward rains on their own screen.</summary>
    public UiState uiState { get; internal set; }
    public DropPosition? dropPosition { get; set; }

    public override RewardCategory rewardCategory => RewardCategory.CURRENCY;
    public double GetAmount() => amount;

    public override void Give(Simulator sim, World world) => GiveRewardBasedOnUiState(sim, world, amount);
    /// <summary>
    /// Scales only what is paid. With an amount of 100 and a modifier of 1.5, 150 goes out while
    /// both texts still say 100.
    /// </summary>
    public void Give(Simulator sim, World world, double amountModifier) => GiveRewardBasedOnUiState(sim, world, amount * amountModifier);

    public void GiveRewardBasedOnUiState(Simulator sim, World world, double amountToGive)
    {
        // Both values are needed for the rain on a screen. If the state is NONE or the position is
        // null, the drops fall in the world instead, so a quest has to set the two together.
        if (uiState != UiState.NONE && dropPosition != null) world.RainCurrencyOnUi(uiState, currencyType, amountToGive, dropPosition);
        else RainCurrency(world, amountToGive);
    }

    public void RainCurrency(World world) => RainCurrency(world, amount);

    public void RainCurrency(World world, double amountReward)
    {
        // Taking the minimum before the cast keeps huge amounts within int: 4.5e18 becomes 30
        // drops of 1.5e17. An amount of 20 gives 20 drops of 1, and 2.5 gives 2 drops of 1.25, so
        // the total is kept. For 0 the loop doesn't run, and the division by count is never
        // reached.
        var count = (int)Math.Min(amountReward, MAX_DROPS);
        for (var i = 0; i < count; i++)
        {
            var drop = new DropCurrency(currencyType, amountReward / count, world, false);
            // The y part rises by 0.2 with each drop, from 1.15 for the first to 6.95 for the
            // thirtieth, which spreads the drops out. Each drop also takes three numbers from
            // world.random, so changing the drop count or these calls shifts what later users of
            // that generator get.
            drop.InitVel(0, new Vector3(world.random.GetRandomFloat(-0.4f, 0.4f), 1.15f + 0.2f * i, 0),
                world.random.GetRandomFloat(-0.35f, 0.25f), new Vector3(world.random.GetRandomFloat(-0.35f, 0.35f), 0, 0));
            world.drops.Add(drop);
        }
    }

    /// <summary>
    /// Ending of the text key, which isn't always the enum name: GEM leads to UNLOCK_REWARD_GEMS
    /// and UNLOCK_REWARDED_GEMS. A currency missing here can still be paid out, but asking for its
    /// text throws, so a new one needs a line here and both texts.
    /// </summary>
    string GetName() => currencyType switch
    {
        CurrencyType.GOLD => "GOLD",
        CurrencyType.SCRAP => "SCRAPS",
        CurrencyType.MYTHSTONE => "MYTHSTONES",
        CurrencyType.GEM => "GEMS",
        CurrencyType.TOKEN => "TOKENS",
        CurrencyType.AEON => "AEONS",
        _ => throw new NotImplementedException($"No reward text for {currencyType}"),
    };

    public override string GetRewardString() => LM.Get("UNLOCK_REWARD_" + GetName(), GameMath.GetDoubleString(amount));
    public override string GetRewardedString() => LM.Get("UNLOCK_REWARDED_" + GetName(), GameMath.GetDoubleString(amount));
}

/// <summary>Dust for the rift quest, which isn't the currency of that name.</summary>
public sealed class UnlockRewardAeonDust(double amount) : UnlockReward
{
    public readonly double amount = amount;

    public override RewardCategory rewardCategory => RewardCategory.CURRENCY;
    /// <summary>
    /// Adds straight to the quest's counter, without drops, so the dust counts at once.
    /// </summary>
    public override void Give(Simulator sim, World world) => sim.rifts.riftQuestDustCollected += amount;
    public override string GetRewardString() => LM.Get("RIFT_AEON_DUSTS", GameMath.GetDoubleString(amount));
    public override string GetRewardedString() => GetRewardString();
    public double GetAmount() => amount;
}

public sealed class UnlockRewardHero(string heroId, string heroNameKey) : UnlockReward
{
    public readonly string heroId = heroId;
    /// <summary>
    /// Kept as a key and looked up each time a text is built; the resulting name is then put into
    /// the outer text.
    /// </summary>
    public readonly string heroNameKey = heroNameKey;

    public override RewardCategory rewardCategory => RewardCategory.HERO;
    public override void Give(Simulator sim, World world) => sim.UnlockHero(heroId);
    public override string GetRewardString() => LM.Get("UNLOCK_REWARD_HERO", LM.Get(heroNameKey));
    public override string GetRewardedString() => LM.Get("UNLOCK_REWARDED_HERO", LM.Get(heroNameKey));
    public string GetHeroId() => heroId;
}

/// <summary>Something of its own that is worth a big icon: a name that goes into two texts.</summary>
public abstract class UnlockRewardImportant(string key) : UnlockReward
{
    public override RewardCategory rewardCategory => RewardCategory.IMPORTANT_THING;
    /// <summary>
    /// Values for the placeholders, shared by the promise and the result, so both texts must expect
    /// them in the same order. The empty default suits texts without placeholders.
    /// </summary>
    protected virtual object?[] GetTextArgs() => [];
    public override string GetRewardString() => LM.GetFormat("UNLOCK_REWARD_" + key, GetTextArgs());
    public override string GetRewardedString() => LM.GetFormat("UNLOCK_REWARDED_" + key, GetTextArgs());
}

public sealed class UnlockRewardTotem(TotemDataBase totem) : UnlockRewardImportant("RING")
{
    public readonly TotemDataBase totem = totem;

    public override void Give(Simulator sim, World world) => sim.UnlockTotem(totem.id);
    protected override object?[] GetTextArgs() => [totem.GetName()];
    public string GetTotemId() => totem.id;
}

public sealed class UnlockRewardRune : UnlockRewardImportant
{
    public readonly Rune rune;

    /// <summary>
    /// Building the reward already changes the rune passed in, long before Give runs and even if
    /// the milestone is never reached. The constructor is written out because a primary constructor
    /// has no body for that step.
    /// </summary>
    public UnlockRewardRune(Rune rune) : base("RUNE")
    {
        this.rune = rune;
        // A promised rune never comes out of a chest.
        rune.lootpackChance = 0;
    }

    public override void Give(Simulator sim, World world) => sim.runes.AddRune(rune);
    protected override object?[] GetTextArgs() => [LM.Get(rune.nameKey), rune.belongsTo.GetName()];
    public Rune GetRune() => rune;
    public string GetRuneId() => rune.id;
}

public sealed class UnlockRewardMerchantItem(MerchantItem merchantItem) : UnlockRewardImportant("MERCHANT_ITEM")
{
    public readonly MerchantItem merchantItem = merchantItem;

    /// <summary>
    /// Fetches the item from the merchant by id and sets its level rather than raising it, so the
    /// result doesn't depend on the level it had.
    /// </summary>
    public override void Give(Simulator sim, World world) => sim.merchant.GetMerchantItemWithId(merchantItem.GetId()).level = 0;
    protected override object?[] GetTextArgs() => [merchantItem.GetTitleString()];
    public string GetMerchantItemId() => merchantItem.GetId();
}

public sealed class UnlockRewardSpecificCharm(CharmEffectData ced, int numDuplicates) : UnlockRewardImportant("SPECIFIC_CHARM")
{
    public readonly CharmEffectData ced = ced;
    public readonly int numDuplicates = numDuplicates;

    public override void Give(Simulator sim, World world) => sim.charms.AddCharmCard(ced.BaseData.id, numDuplicates);
    /// <summary>
    /// The count comes first and the name second, which is the order the placeholders of both texts
    /// have to follow.
    /// </summary>
    protected override object?[] GetTextArgs() => [numDuplicates, LM.Get(ced.nameKey)];
}

public sealed class UnlockRewardCharmPack() : UnlockRewardImportant("CHARM_PACK")
{
    public override void Give(Simulator sim, World world) => sim.charms.numSmallCharmPacks++;
    /// <summary>
    /// Only the promise uses the plain pack name; the result still comes from the base class, under
    /// UNLOCK_REWARDED_CHARM_PACK.
    /// </summary>
    public override string GetRewardString() => LM.Get("CHARM_PACK");
}

public sealed class UnlockRewardTrinketPack(int amount = 1) : UnlockRewardImportant("TRINKET_PACK")
{
    /// <summary>
    /// Can be changed after construction, and Give and both texts read the current value.
    /// </summary>
    public int Amount { get; set; } = amount;

    public override void Give(Simulator sim, World world) => sim.trinkets.numTrinketPacks += Amount;
    /// <summary>
    /// A single pack uses the base text without a number. From 2 up the number is passed in: an
    /// Amount of 5 fills this text with 5, although the key itself has FIVE in its name.
    /// </summary>
    public override string GetRewardString() => Amount < 2 ? base.GetRewardString() : LM.Get("SHOP_PACK_FIVE_TRINKET_DESC", Amount);
    public override string GetRewardedString() => Amount < 2 ? base.GetRewardedString() : LM.Get("UNLOCK_REWARDED_TRINKET_PACK_MULTIPLE", Amount);
}

public sealed class UnlockRewardTrinketSlots(int numSlotsToUnlock) : UnlockRewardImportant("TRINKET_SLOT")
{
    public readonly int numSlotsToUnlock = numSlotsToUnlock;
    /// <summary>
    /// Can be set only in an object initializer, so one row of a table can choose another icon
    /// without a new class.
    /// </summary>
    public RewardCategory category { get; init; } = RewardCategory.IMPORTANT_THING;

    public override RewardCategory rewardCategory => category;
    public override void Give(Simulator sim, World world) => sim.trinkets.numTrinketSlots += numSlotsToUnlock;
    protected override object?[] GetTextArgs() => [numSlotsToUnlock];
}

/// <summary>
/// Keeps the empty argument list of its base, so unlike the trinket slots its texts get no number.
/// The unlock table passes 1 each time.
/// </summary>
public sealed class UnlockRewardMythicalArtifactSlot(int numSlotsToUnlock) : UnlockRewardImportant("MYTH_ART_SLOT")
{
    public readonly int numSlotsToUnlock = numSlotsToUnlock;
    public RewardCategory defaultRewardCategory { get; init; } = RewardCategory.IMPORTANT_THING;

    public override RewardCategory rewardCategory => defaultRewardCategory;
    public override void Give(Simulator sim, World world) => sim.artifactsManager.NumArtifactSlotsMythical += numSlotsToUnlock;
}

/// <summary>Opens a feature of the game.</summary>
public abstract class UnlockRewardMechanic(string rewardKey, string rewardedKey) : UnlockReward
{
    /// <summary>
    /// Expands one short key into the usual pair: COMPASS becomes UNLOCK_REWARD_COMPASS and
    /// UNLOCK_REWARDED_COMPASS. The primary constructor takes two complete keys, for texts that
    /// don't follow this pattern.
    /// </summary>
    protected UnlockRewardMechanic(string key) : this("UNLOCK_REWARD_" + key, "UNLOCK_REWARDED_" + key) { }

    public override RewardCategory rewardCategory => RewardCategory.NEW_MECHANIC;
    public override string GetRewardString() => LM.Get(rewardKey);
    public override string GetRewardedString() => LM.Get(rewardedKey);
}

public sealed class UnlockRewardCompass() : UnlockRewardMechanic("COMPASS")
{
    public override void Give(Simulator sim, World world) => sim.UnlockCompass();
}

public sealed class UnlockRewardDailies() : UnlockRewardMechanic("DAILIES")
{
    public override void Give(Simulator sim, World world) => sim.UnlockDailies();
}

public sealed class UnlockRewardMerchant() : UnlockRewardMechanic("MERCHANT")
{
    public override void Give(Simulator sim, World world) => sim.merchant.UnlockMerchant();
}

public sealed class UnlockRewardMineScrap() : UnlockRewardMechanic("MINE_SCRAP")
{
    public override void Give(Simulator sim, World world) => sim.mines.UnlockMineScrap();
}

public sealed class UnlockRewardMineToken() : UnlockRewardMechanic("MINE_TOKEN")
{
    public override void Give(Simulator sim, World world) => sim.mines.UnlockMineToken();
}

public sealed class UnlockRewardSkillPointsAutoDistribution() : UnlockRewardMechanic("SKILL_POINTS_RANDOM_DISTRIBUTION")
{
    public override void Give(Simulator sim, World world) => sim.UnlockSkillPoinstAutoDistribution();
}

/// <summary>
/// Passes two complete keys because its promise borrows a wiki title, which the short form couldn't
/// produce.
/// </summary>
public sealed class UnlockRewardTrinketEnch() : UnlockRewardMechanic("WIKI_TRINKET_SMITHING_TITLE", "UNLOCK_REWARDED_FORGING")
{
    public override void Give(Simulator sim, World world) => sim.trinkets.hasTrinketSmith = true;
}

/// <summary>Gives nothing by itself: the prestige tutorial waits for it to be collected.</summary>
public sealed class UnlockRewardPrestige() : UnlockRewardMechanic("PRESTIGE")
{
    public override void Give(Simulator sim, World world) { }
}

public abstract class UnlockRewardGameMode(GameMode gameMode, string key) : UnlockRewardMechanic(key)
{
    public readonly GameMode gameMode = gameMode;

    public override void Give(Simulator sim, World world) => sim.UnlockGameMode(gameMode);
}

/// <summary>
/// The text key is TIME_CHALLENGE, not the name of the mode, so searching the texts for CRUSADE
/// won't find it.
/// </summary>
public sealed class UnlockRewardGameModeCrusade() : UnlockRewardGameMode(GameMode.CRUSADE, "TIME_CHALLENGE");
public sealed class UnlockRewardGameModeRift() : UnlockRewardGameMode(GameMode.RIFT, "RIFT")
{
    public override void Give(Simulator sim, World world)
    {
        base.Give(sim, world);
        // Runs after the base call, so the mode is already unlocked when the message goes to the
        // outbox.
        sim.outbox.Tell("DEZ_UNLOCKED", new());
    }
}
