/*
 * Holds the records from which a save is put together: fields and starting values, no logic.
 * SaveText finds the fields by reflection and uses their names as keys in the text, so a renamed
 * field no longer finds its old value. A starting value is what remains if the text lacks the
 * field or holds null for it.
 */
namespace Vandrel.Simulation;

// The parts of a SaveData. Fields stand in the order of the text.

public sealed class ArtifactSerializable
{
    public List<int> effectTypes = [];

    /// <summary>The rank of a mythical effect.</summary>
    public List<double> amounts = [];
}

public sealed class CharmLevelStatusSerializable
{
    /// <summary>
    /// Short as they are, these names are the keys in the text.
    /// </summary>
    public int lvl, usdupe;
}

public sealed class FlashOfferBundleSerializable
{
    public long timeCreated;
    /// <summary>
    /// Null is written as null and left as null on reading, so no list and an empty list stay
    /// apart.
    /// </summary>
    public List<FlashOffer>? offers, adventureOffers;
    public bool hasSeen;
}

public sealed class ServerSideFlashOfferBundleSerializable
{
    public List<FlashOffer> offers = [];
    public bool hasSeen;
    public int year;
}

public sealed class MineSerializable
{
    public bool unlocked;
    public int level;
    public long time;
}

public sealed class QuestOfUpdateSerializable
{
    public int type;
    public double progress;
    public long startTime;
    public bool isExpired;
}

public sealed class SkillTreeProgressSerializable
{
    public int ulti;
    /// <summary>
    /// One inner array for each branch, and none at all if the text has no branches.
    /// </summary>
    public int[][] branches = [];
}

public sealed class SpecialOfferBoardSerializable
{
    public int previousStandardOffer;
    public SpecialOfferKeeperSeralizable? standardOffer;
    public int previousReAppearOffer;
    public SpecialOfferKeeperSeralizable? reAppearingUniqueOffer;
    public List<SpecialOfferKeeperSeralizable> uniqueOffers = [];
    public bool hasAllSeen, hasAllSeenOutOfShop;
}

public sealed class SpecialOfferKeeperSeralizable
{
    public long nextOfferApperTime, offerEndTime;
    public int offerPack;
}

public sealed class TrinketSerializable
{
    public List<int> effects = [], levels = [];
    /// <summary>
    /// Without an entry req stays at -1, while the two indexes start at 0.
    /// </summary>
    public int bodyColorIndex, bodySpriteIndex, req = -1;
}

/// <summary>The boosts that run in one world.</summary>
public sealed class WorldMerchantUseState
{
    /// <summary>
    /// A missing timeWarpSpeed is 0 here, which ReadBoosts raises to 1.
    /// </summary>
    public float timeWarpTimeLeft, timeWarpSpeed, autoTapTimeLeft, powerUpTimeLeft;
    public double powerUpDamageFactorAdd;
    public float refresherOrbTimeLeft, refresherOrbSkillCoolFactor, goldBoostTimeLeft;
    public double goldBoostFactorAdd;
    public float shieldTimeLeft, catalystTimeLeft, catalystProgressPercentage;
    /// <summary>
    /// ReadRiftRun hands this and the next field to the draft of a running rift.
    /// </summary>
    public int numCharmSelectionAdd;
    public bool pickRandomCharmsEnabled;
    public float blizzardTimeLeft, blizzardSlowFactor, hotCocoaTimeLeft, hotCocoaCooldownReductionFactor, hotCocoaDamageFactor;
    public float ornamentDropTimeLeft, ornamentDropTargetTaps, ornamentDropTeamDamageFactor, ornamentDropCurrentTime;
    public int ornamentDropProjectilesCount;
}
