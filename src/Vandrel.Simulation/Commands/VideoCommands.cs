using System.Numerics;

namespace Vandrel.Simulation;

/// <param name="targetFlashOffer">What the video pays; without one it pays the caught dragon's reward.</param>
public sealed class UiCommandAdWatch(FlashOffer? targetFlashOffer = null) : UiCommand
{
    public override void Apply(Simulator sim)
    {
        sim.activeWorld.shouldSave = true;
        sim.outbox.requests.Add(new ShowRewardedVideo(targetFlashOffer));
        if (targetFlashOffer == null) sim.profile.stats.OnAdAccept();
    }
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

/// <summary>A video of the shop.</summary>
public sealed class UiCommandFreeCurrency(CurrencyType currencyType, double rewardAmount) : UiCommand
{
    public override void Apply(Simulator sim)
    {
        if (!sim.CanWatchVideoForFreeCurrency(currencyType)) return;
        sim.UseCappedVideo(currencyType);
        sim.activeWorld.shouldSave = true;
        sim.outbox.requests.Add(new ShowRewardedVideoCapped(currencyType, rewardAmount));
        if (currencyType != CurrencyType.GEM) return;
        sim.profile.stats.OnFreeCredits();
        sim.outbox.events.Add(new PlayerEvent("AD_STARTED_SHOP", new Dictionary<string, object> { ["reward_currency"] = currencyType, ["reward_amount"] = rewardAmount }));
    }
}

/// <summary>Its reward, or the one for following the game.</summary>
/// <param name="dropPosition">Null lets it fall into the battle.</param>
public sealed class UiCommandFreeCurrencyCollect(CurrencyType rewardCurrencyType, double rewardAmount, DropPosition? dropPosition, SocialRewards.Network? socialNetwork = null) : UiCommand
{
    const int MAX_DROPS = 10;

    public override void Apply(Simulator sim)
    {
        if (socialNetwork is { } network)
        {
            if (sim.socialRewardsStatus[network].rewardGiven) return;
            sim.socialRewardsStatus[network].rewardGiven = true;
        }
        if (dropPosition == null) UiCommandAdCollect.RainFromDragon(sim.activeWorld, rewardCurrencyType, rewardAmount, MAX_DROPS);
        else sim.activeWorld.RainCurrencyOnUi(UiState.HUB_SHOP, rewardCurrencyType, rewardAmount, dropPosition);
        if (rewardCurrencyType == CurrencyType.CANDY) sim.christmasTreatVideosWatchedSinceLastReset++;
        sim.activeWorld.shouldSave = true;
    }
}
