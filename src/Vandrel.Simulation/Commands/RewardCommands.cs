using System.Numerics;

namespace Vandrel.Simulation;

public sealed class UiCommandUnlockCollectReward(Unlock unlock) : UiCommand
{
    public override void Apply(Simulator sim) => sim.TryCollectUnlockReward(unlock);
}

public sealed class UiCommandCollectAchievement(string id, DropPosition dropPosition) : UiCommand
{
    public override void Apply(Simulator sim) => sim.TryCollectAchievement(id, dropPosition);
}

public sealed class UiCommandCollectDailyQuest(DropPosition dropPosition) : UiCommand
{
    public override void Apply(Simulator sim) => sim.TryCollectDailyQuest(dropPosition);
}

public sealed class UiCommandSkipDaily : UiCommand
{
    public override void Apply(Simulator sim)
    {
        if (!sim.CanSkipDailyQuest()) throw new InvalidOperationException("Can not skip quest");
        sim.SkipDailyQuest();
    }
}

public sealed class UiCommandCollectQuestOfUpdate(DropPosition dropPosition) : UiCommand
{
    public override void Apply(Simulator sim) => sim.TryToCollectQuestOfUpdate(dropPosition);
}

public sealed class UiCommandCollectMine(Mine mine, DropPosition dropPos) : UiCommand
{
    public override void Apply(Simulator sim) => sim.TryCollectMine(mine, dropPos);
}

public sealed class UiCommandUpgradeMine(Mine mine) : UiCommand
{
    public override void Apply(Simulator sim) => sim.TryUpgradeMine(mine);
}

public sealed class UiCommandStatsSeen : UiCommand
{
    public override void Apply(Simulator sim) => sim.newStats.Clear();
}

public sealed class UiCommandOpenLootpack(ShopPack shopPack) : UiCommand
{
    public override void Apply(Simulator sim) => sim.TryOpenLootpack(shopPack);
}

public sealed class UiCommandBuyMerchantItem(int index, bool isEventMerchantItem, int count) : UiCommand
{
    public override void Apply(Simulator sim) => sim.TryBuyMerchantItem(index, count, isEventMerchantItem);
}

public sealed class UiCommandAdCancel : UiCommand
{
    public override void Apply(Simulator sim)
    {
        sim.activeWorld.OnAdCancel();
        sim.profile.stats.OnAdCancel();
    }
}

/// <summary>The dragon's reward falls where it was caught.</summary>
public sealed class UiCommandAdCollect(bool canDropCandies) : UiCommand
{
    const int MAX_DROPS = 10;
    const int MAX_GOLD_DROPS = 20;
    const double CANDIES_PER_DROP = 2;

    public override void Apply(Simulator sim)
    {
        var world = sim.activeWorld;
        if (world.adRewardAmount <= 0) return;
        world.adDragonState = World.AdDragonState.ACTIVATE;
        world.adDragonTimeCounter = 0;
        var maxDrops = world.adRewardCurrencyType == CurrencyType.GOLD ? MAX_GOLD_DROPS : MAX_DROPS;
        RainFromDragon(world, world.adRewardCurrencyType, world.adRewardAmount, maxDrops);
        world.adRewardAmount = 0;
        if (canDropCandies && world.canDropCandies) RainCandies(world);
    }

    internal static void RainFromDragon(World world, CurrencyType type, double amount, int maxDrops)
    {
        var count = (int)Math.Min(amount, maxDrops);
        for (var i = 0; i < count; i++)
        {
            var drop = new DropCurrency(type, amount / count, world, false);
            drop.InitVel(0, world.adDragonPos, world.random.GetRandomFloat(-0.4f, 0.2f),
                new Vector3(world.random.GetRandomFloat(-0.8f, 0.8f) - world.adDragonPos.X, world.random.GetRandomFloat(1.2f, 1.8f), 0));
            world.drops.Add(drop);
        }
    }

    static void RainCandies(World world)
    {
        var count = world.random.GetRandomInt(25, 35);
        for (var i = 0; i < count; i++)
        {
            var drop = new DropCurrency(CurrencyType.CANDY, CANDIES_PER_DROP, world, true);
            drop.InitVel(i * 0.02f, world.adDragonPos, world.random.GetRandomFloat(-0.4f, 0.2f),
                new Vector3(world.random.GetRandomFloat(-0.8f, 0.8f) - world.adDragonPos.X * 0.5f, world.random.GetRandomFloat(-0.5f, 0f), 0));
            world.drops.Add(drop);
        }
    }
}
