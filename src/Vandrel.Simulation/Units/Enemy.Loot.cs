/*
 * Works out what a dying enemy is worth and throws it into the world as drops. DropLoot leads:
 * gold goes through DropLootGold, the rest through Launch, and everything ends in world.drops. All
 * steps draw from the same random source, so reordering them changes seeded results.
 */
using System.Numerics;

namespace Vandrel.Simulation;

/// <summary>What an enemy leaves.</summary>
public sealed partial class Enemy
{
    const int MAX_MYTHSTONE_DROPS = 5;

    /// <summary>Its gold. Now and then it is ten times as much, so each question may get another answer.</summary>
    public double GetTotalLootToDrop()
    {
        var total = world.buffTotalEffect;
        var bonus = world.universalBonus;
        // Dividing by 0.01 counts whole percents: a share of 0.25 with a bonus of 0.02 gives 25 *
        // 0.02 + 1 = 1.5.
        var bounty = statCache.goldToDrop * total.goldFactor * total.goldFactorTE * total.goldBoostFactor * world.activeChallenge.totalGainedUpgrades.goldFactor
            * (percentageDamageTakenFromHeroes / 0.01 * bonus.bountyIncreasePerDamageTakenFromHero + 1);
        if (random.GetProbabilityOutcome(world.GetGoldMultTenChance())) bounty *= 10;
        // Both factors include the base of 1, so one is taken off: 3 and 2 make 4.
        if (IsChest()) bounty *= bonus.goldChestFactor + total.goldChestFactor - 1;
        return isChestRaid ? bounty * bonus.goldChestRaidFactor : bounty;
    }

    void DropLoot()
    {
        DropLootGold();
        // Large amounts are shared out, not cut: 12 mythstones fall as 5 drops of 2.4.
        DropMany(CurrencyType.MYTHSTONE, mythstone, mythstone > MAX_MYTHSTONE_DROPS ? MAX_MYTHSTONE_DROPS : (int)mythstone, 1, isCapped: false);
        if (world.canDropChestCandies && world.gameMode != GameMode.RIFT && (!IsChest() || canDropCandies))
        {
            var candies = random.GetRandomInt(dataBase.numCandiesMin, dataBase.numCandiesMax);
            DropMany(CurrencyType.CANDY, candies, candies, 0.1f, isCapped: true);
        }
        var bonus = world.universalBonus;
        if (random.GetProbabilityOutcome(bonus.powerupNonCritDamageDropChance)) Launch(new DropPowerupNonCritDamage(world), 1);
        if (random.GetProbabilityOutcome(bonus.powerupCooldownDropChance)) Launch(new DropPowerupCooldown(world), 1);
        if (random.GetProbabilityOutcome(bonus.powerupReviveDropChance)) Launch(new DropPowerupRevive(world), 1);
    }

    void DropLootGold()
    {
        var total = GetTotalLootToDrop();
        var count = random.GetRandomInt(dataBase.numDropMin, dataBase.numDropMax);
        // Tested after the draws above, so those are used up even when no gold falls.
        if (world.buffTotalEffect.noGoldDrop) return;
        var h = GetHeight();
        var start = pos + new Vector3(random.GetRandomFloat(-0.25f * h, 0.25f * h), 0.5f * h + random.GetRandomFloat(-0.25f * h, 0.25f * h), 0);
        for (var i = 0; i < count; i++)
        {
            var drop = new DropCurrency(CurrencyType.GOLD, 0, world, false);
            drop.InitVel(dataBase.durLoot / count * i, start, pos.Y,
                new Vector3(random.GetRandomFloat(-0.4f, 0.4f) - 0.25f * start.X, random.GetRandomFloat(1.2f, 2.2f), 0));
            // Each share varies by up to 5 percent, so the sum can differ slightly from the total.
            drop.amount = total / count * random.GetRandomDouble(0.95, 1.05);
            if (drop.amount > 0) world.drops.Add(drop);
        }
    }

    void DropMany(CurrencyType type, double amount, int count, float delay, bool isCapped)
    {
        for (var i = 0; i < count; i++) Launch(new DropCurrency(type, amount / count, world, isCapped), delay);
    }

    void Launch(Drop drop, float delay)
    {
        // Subtracting pos.X steers the drop towards the middle, x = 0.
        drop.InitVel(delay, pos, pos.Y, new Vector3(random.GetRandomFloat(-0.8f, 0.8f) - pos.X, random.GetRandomFloat(1.2f, 1.8f), 0));
        world.drops.Add(drop);
    }
}
