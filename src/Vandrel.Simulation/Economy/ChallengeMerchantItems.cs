/*
 * Items that a player uses during a challenge. Those built on MerchantBoost only prolong a running
 * time in Apply; their effect comes from Help, which gets the world's total of effects and the
 * time step. Those built on MerchantItem do all their work in Apply, on the active challenge or on
 * the draft of the rift. Write saves the time left together with the strength, but Read takes back
 * the time alone, so after loading the strength is again that of the constants.
 */
using static Vandrel.Simulation.MerchantItemIds;

namespace Vandrel.Simulation;

public sealed class MerchantItemPowerUp() : MerchantBoost(POWER_UP, "MERCHANT_ITEM_POWERUP", "MERCHANT_ITEM_DESC_POWERUP", 2, 10, isOpen: true)
{
    const float DUR = 60;
    /// <summary>
    /// Added to the hero's damage factor, not multiplied with it: a factor of 1 becomes 2.5.
    /// </summary>
    const double DAMAGE_FACTOR_ADD = 1.5;

    public override int GetCountAdd(UniversalTotalBonus bonus) => bonus.powerUpCountAdd;

    protected override void Apply(Simulator sim, World world)
    {
        Prolong(DUR);
        Sound(sim, "merchantItemPowerUp");
    }

    protected override void Help(World world, BuffTotalWorldEffect total, float dt) => total.heroDamageFactor += DAMAGE_FACTOR_ADD;
    internal override void Write(WorldMerchantUseState save) => (save.powerUpTimeLeft, save.powerUpDamageFactorAdd) = (timeLeft, DAMAGE_FACTOR_ADD);
    internal override void Read(WorldMerchantUseState save) => timeLeft = save.powerUpTimeLeft;

    /// <summary>
    /// One use lasts DUR, so three are announced as 180 seconds.
    /// </summary>
    protected override object[] GetDescriptionArgs(Simulator sim, int count) => [Value(Percent(DAMAGE_FACTOR_ADD)), Value(Time(count * DUR))];
}

public sealed class MerchantItemRefresherOrb() : MerchantBoost(REFRESHER_ORB, "MERCHANT_ITEM_REFRESHERORB", "MERCHANT_ITEM_DESC_REFRESHERORB", 3, 10)
{
    const float DUR = 10;
    const float REFRESH_MULT = 20;

    public override int GetCountAdd(UniversalTotalBonus bonus) => bonus.refresherOrbCountAdd;

    protected override void Apply(Simulator sim, World world)
    {
        Prolong(DUR);
        Sound(sim, "merchantItemRefresherOrb");
    }

    protected override void Help(World world, BuffTotalWorldEffect total, float dt) => total.heroUltiCoolFactor += REFRESH_MULT;
    internal override void Write(WorldMerchantUseState save) => (save.refresherOrbTimeLeft, save.refresherOrbSkillCoolFactor) = (timeLeft, REFRESH_MULT);
    internal override void Read(WorldMerchantUseState save) => timeLeft = save.refresherOrbTimeLeft;

    /// <summary>
    /// The cast drops any fraction, so a REFRESH_MULT of 20.5 would still be shown as 20.
    /// </summary>
    protected override object[] GetDescriptionArgs(Simulator sim, int count) => [Value(((int)REFRESH_MULT).ToString()), Value(Time(count * DUR))];
}

public sealed class MerchantItemClock() : MerchantItem(CLOCK, "MERCHANT_ITEM_CLOCK", "MERCHANT_ITEM_DESC_CLOCK", 1, 25)
{
    const float TIME_ADD_RATIO = 0.25f;

    /// <summary>
    /// The time belongs to the challenge and not to this item. Both casts need a ChallengeWithTime
    /// to be active; another kind of challenge throws.
    /// </summary>
    public override float GetTimeLeft(World world) => ((ChallengeWithTime)world.activeChallenge).timeShield;
    protected override void Apply(Simulator sim, World world) => ((ChallengeWithTime)world.activeChallenge).AddTimeShield(TIME_ADD_RATIO);
    protected override object[] GetDescriptionArgs(Simulator sim, int count) => [Value(Percent(count * TIME_ADD_RATIO))];
}

public sealed class MerchantItemEmergencyCharm() : MerchantItem(EMERGENCY_CHARM, "MERCHANT_ITEM_EMERGENCY_CHARM", "MERCHANT_ITEM_DESC_EMERGENCY_CHARM", 5, 50)
{
    protected override void Apply(Simulator sim, World world)
    {
        world.GetRift().draft.Add();
        Sound(sim, "merchantItemPowerUp");
    }

    protected override object[] GetDescriptionArgs(Simulator sim, int count) => [Value(count.ToString(LM.culture))];
}

public sealed class MerchantItemCatalyst() : MerchantBoost(CHARM_CATALYST, "MERCHANT_ITEM_CATALYST", "MERCHANT_ITEM_DESC_CATALYST", 4, 75)
{
    const float PROGRESS_PER_SECOND = 0.5f;
    const float DURATION = 15;

    /// <summary>
    /// Seconds that haven't brought progress yet. Less than one remains after each Help, and Write
    /// doesn't save it.
    /// </summary>
    float timer;

    protected override void Apply(Simulator sim, World world)
    {
        Prolong(DURATION);
        Sound(sim, "merchantItemPowerUp");
    }

    protected override void Help(World world, BuffTotalWorldEffect total, float dt)
    {
        timer += dt;
        // One draw for each full second: 0.4 left over and a step of 2.3 make 2.7, hence two
        // draws, and 0.7 stays. A charm may be drawn twice. A second in which no charm qualifies
        // is used up all the same.
        for (; timer >= 1; timer--)
            if (world.GetRift().GetCharmsThatAreNotAlwaysActive() is { Count: > 0 } charms)
                world.random.GetRandomListElement(charms).AddProgress(PROGRESS_PER_SECOND);
    }

    /// <summary>
    /// The "percentage" is saved as a fraction, 0.5 and not 50.
    /// </summary>
    internal override void Write(WorldMerchantUseState save) => (save.catalystTimeLeft, save.catalystProgressPercentage) = (timeLeft, PROGRESS_PER_SECOND);
    internal override void Read(WorldMerchantUseState save) => timeLeft = save.catalystTimeLeft;

    protected override object[] GetDescriptionArgs(Simulator sim, int count) =>
        [Value(Percent(PROGRESS_PER_SECOND)), Value(GameMath.GetTimeInSecondsString(count * DURATION))];
}

public sealed class MerchantItemVariety() : MerchantItem(CHARM_VARIETY, "MERCHANT_ITEM_VARIETY", "MERCHANT_ITEM_DESC_VARIETY", 1, 100)
{
    protected override void Apply(Simulator sim, World world)
    {
        // Set and not added to, so a second use on the same draft still leaves 1.
        world.GetRift().draft.numCharmSelectionAdd = 1;
        Sound(sim, "merchantItemPowerUp");
    }

    /// <summary>
    /// Fixed texts that ignore the count and aren't computed from the number set in Apply.
    /// </summary>
    protected override object[] GetDescriptionArgs(Simulator sim, int count) => [Value("4"), Value("3")];
}

public sealed class MerchantItemPickRandomCharms()
    : MerchantItem(PICK_RANDOM_CHARMS, "MERCHANT_ITEM_PICK_RANDOM_CHARMS", "MERCHANT_ITEM_DESC_PICK_RANDOM_CHARMS", 1, 25)
{
    public override string GetSecondaryDescriptionString(Simulator sim) => LM.Get("MERCHANT_ITEM_DESC_PICK_RANDOM_CHARMS_2");

    protected override void Apply(Simulator sim, World world)
    {
        world.GetRift().draft.pickRandomCharms = true;
        Sound(sim, "merchantItemPowerUp");
    }
}
