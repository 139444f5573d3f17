/*
 * Defines the milestones of a run and the totals that they feed. Each Apply folds its gain into a
 * ChallengeUpgradesTotal and, where heroes or totem have to follow, has them refresh afterwards.
 * Factors multiply and counts add up, so the totals must go through Init before the same
 * milestones are applied again.
 */
namespace Vandrel.Simulation;

/// <summary>What the milestones of a run add up to.</summary>
public sealed class ChallengeUpgradesTotal
{
    public int numBought, skillPointsAdd, heroLevelRequiredForSkillDecrease;
    public double healthFactor, heroDamageFactor, totemDamageFactor, goldFactor;

    public ChallengeUpgradesTotal() => Init();

    /// <summary>
    /// Products start at 1 and sums at 0. Without this, working out a doubling a second time would
    /// turn 2 into 4.
    /// </summary>
    public void Init()
    {
        numBought = skillPointsAdd = heroLevelRequiredForSkillDecrease = 0;
        healthFactor = heroDamageFactor = totemDamageFactor = goldFactor = 1;
    }
}

/// <summary>A milestone that a run offers for gold once it has come far enough.</summary>
public abstract class ChallengeUpgrade
{
    public int stageReq, waveReq;
    public double cost;

    public double GetCost(World world) => cost * world.universalBonus.milestoneCostFactor;
    public abstract string GetDescription(World world);
    public abstract void Apply(World world, ChallengeUpgradesTotal totals);

    protected static string Describe(string key, double factor) => LM.Get(key, GameMath.GetPercentString(factor, true));
}

/// <param name="multiplier">Its gain grows with the player's bonus for milestones.</param>
public abstract class ChallengeUpgradeFactor(string key, double multiplier) : ChallengeUpgrade
{
    /// <summary>
    /// The bonus scales only the part above 1: a multiplier of 2 with a bonus factor of 1.5 gives a
    /// gain of 1.5, so the total is multiplied by 2.5.
    /// </summary>
    protected double GetGain(World world) => (multiplier - 1) * world.universalBonus.milestoneBonusFactor;
    public override string GetDescription(World world) => Describe(key, GetGain(world));
}

public sealed class ChallengeUpgradeDamage(double multiplier) : ChallengeUpgradeFactor("CHALLENGE_UPGRADE_DAMAGE", multiplier)
{
    public override void Apply(World world, ChallengeUpgradesTotal totals)
    {
        totals.heroDamageFactor *= 1 + GetGain(world);
        // Comes after the total has changed, so that the heroes can take up the new factor.
        foreach (var hero in world.heroes) hero.UpdateData();
    }
}

public sealed class ChallengeUpgradeDamageTotem(double multiplier) : ChallengeUpgradeFactor("CHALLENGE_UPGRADE_DAMAGE_TOTEM", multiplier)
{
    public override void Apply(World world, ChallengeUpgradesTotal totals)
    {
        totals.totemDamageFactor *= 1 + GetGain(world);
        world.totem?.Refresh();
    }
}

public sealed class ChallengeUpgradeGold(double multiplier) : ChallengeUpgradeFactor("CHALLENGE_UPGRADE_GOLD", multiplier)
{
    public override void Apply(World world, ChallengeUpgradesTotal totals) => totals.goldFactor *= 1 + GetGain(world);
}

public sealed class ChallengeUpgradeHealth(double multiplier) : ChallengeUpgradeFactor("CHALLENGE_UPGRADE_HEALTH", multiplier)
{
    public override void Apply(World world, ChallengeUpgradesTotal totals)
    {
        totals.healthFactor *= 1 + GetGain(world);
        foreach (var hero in world.heroes)
        {
            // Only the living are healed, so the milestone raises nobody from the dead, but the
            // fallen get their new data too.
            if (hero.IsAlive()) hero.Heal(GetGain(world));
            hero.UpdateData();
        }
    }
}

public sealed class ChallengeUpgradeReduceSkillLevelReq(int amount) : ChallengeUpgrade
{
    public override string GetDescription(World world) => LM.Get("CHALLENGE_UPGRADE_SKILL_LEVEL", amount);
    public override void Apply(World world, ChallengeUpgradesTotal totals) => totals.heroLevelRequiredForSkillDecrease += amount;
}

public sealed class ChallengeUpgradeSkillPoints(int amount) : ChallengeUpgrade
{
    public override string GetDescription(World world) => LM.Get("CHALLENGE_UPGRADE_SKILL_POINTS", amount);

    public override void Apply(World world, ChallengeUpgradesTotal totals)
    {
        totals.skillPointsAdd += amount;
        // Working out the milestones again must not give points twice.
        var missing = totals.skillPointsAdd - world.givenSkillPoints;
        // Suppose 4 points were given and the totals start again. Two milestones of 2 bring the
        // sum to 2 and then 4, so nothing is missing; a third brings it to 6 and each hero gets 2.
        // A lower sum takes nothing back.
        if (missing <= 0) return;
        foreach (var hero in world.heroes) hero.IncrementNumUnspentSkillPoints(missing);
        world.givenSkillPoints += missing;
    }
}

public sealed class ChallengeDegradeGold(double multiplier) : ChallengeUpgrade
{
    public override string GetDescription(World world) => Describe("CHALLENGE_DEGRADE_GOLD", multiplier - 1);
    /// <summary>
    /// Uses the multiplier as it is, without the player's milestone bonus: 0.8 leaves 80% of the
    /// gold, and the description gets -0.2.
    /// </summary>
    public override void Apply(World world, ChallengeUpgradesTotal totals) => totals.goldFactor *= multiplier;
}
