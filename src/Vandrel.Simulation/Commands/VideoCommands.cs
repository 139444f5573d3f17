/*
 * Runs reward videos from the start to the payout. The dragon's video and the shop's video each
 * have one command that starts it through sim.TryStart and another that claims it through
 * sim.TryTakeVideo and pays the currency and amount stored in it. The filter passed to
 * TryTakeVideo keeps them apart: the shop's are capped, the dragon's are uncapped and carry no
 * offer. Payouts become drops in the active world or rain on the UI, and the social reward uses
 * the same payout without a video.
 */
using System.Numerics;

namespace Vandrel.Simulation;

/// <param name="targetFlashOffer">What the video pays; without one it pays the caught dragon's reward.</param>
public sealed class UiCommandAdWatch(FlashOffer? targetFlashOffer = null) : UiCommand
{
    public override void Apply(Simulator sim)
    {
        if (targetFlashOffer != null)
        {
            // The offer itself is the reward, so the video carries 0 gems. Whether or not it
            // starts, the method returns here and the dragon's offer stays untouched.
            if (targetFlashOffer.purchasesLeft > 0) sim.TryStart(new Video(CurrencyType.GEM, 0, targetFlashOffer));
            return;
        }
        var world = sim.activeWorld;
        // TryStart is reached only while the offer is shown, and the offer is withdrawn only after
        // a successful start, so a failed start leaves it there for another attempt.
        if (!world.showAdOffer || !sim.TryStart(new Video(world.adRewardCurrencyType, world.adRewardAmount))) return;
        world.showAdOffer = false;
        sim.profile.stats.OnAdAccept();
        Report(sim, "AD_STARTED_DRAGON", world.adRewardCurrencyType, world.adRewardAmount);
    }

    internal static void Report(Simulator sim, string what, CurrencyType type, double amount) =>
        sim.outbox.Tell(what, new()
        {
            // How much gold that is depends on the stage.
            ["current_stage"] = sim.activeWorld.GetStageNumber(), ["reward_currency"] = type, ["reward_amount"] = type == CurrencyType.GOLD ? 0 : amount,
        });
}

public sealed class UiCommandAdCancel : UiCommand
{
    public override void Apply(Simulator sim)
    {
        // Starting the video has already cleared showAdOffer, so a late cancel isn't counted on
        // top of the accept.
        if (!sim.activeWorld.showAdOffer) return;
        sim.activeWorld.OnAdCancel();
        sim.profile.stats.OnAdCancel();
    }
}

/// <summary>The dragon's reward falls where it was caught.</summary>
public sealed class UiCommandAdCollect : UiCommand
{
    const int MAX_DROPS = 10;
    const int MAX_GOLD_DROPS = 20;
    const double CANDIES_PER_DROP = 2;

    public override void Apply(Simulator sim)
    {
        // The video is kept in a local before it is taken, so the payout doesn't depend on what
        // sim.video holds afterwards.
        var (world, video) = (sim.activeWorld, sim.video);
        if (!sim.TryTakeVideo(static video => video is { isCapped: false, offer: null })) return;
        (world.adDragonState, world.adDragonTimeCounter) = (World.AdDragonState.ACTIVATE, 0);
        RainFromDragon(world, video!.currency, video.amount);
        UiCommandAdWatch.Report(sim, "AD_COLLECTED_DRAGON", video.currency, video.amount);
        if (world.canDropCandies && video.currency != CurrencyType.CANDY) RainCandies(world);
    }

    internal static void RainFromDragon(World world, CurrencyType type, double amount)
    {
        // One drop for each whole unit up to the cap, after which the drops grow instead: 4 gems
        // make 4 drops of 1, 50 gems make 10 of 5, and 1000 gold makes 20 of 50. An amount below 1
        // gives a count of 0, so the loop and its division are skipped.
        var count = (int)Math.Min(amount, type == CurrencyType.GOLD ? MAX_GOLD_DROPS : MAX_DROPS);
        for (var i = 0; i < count; i++)
        {
            var drop = new DropCurrency(type, amount / count, world, false);
            // Subtracting the dragon's X from the sideways speed sends the drops back towards the
            // middle: at X 0.5 it lies between -1.3 and 0.3.
            drop.InitVel(0, world.adDragonPos, world.random.GetRandomFloat(-0.4f, 0.2f),
                new Vector3(world.random.GetRandomFloat(-0.8f, 0.8f) - world.adDragonPos.X, world.random.GetRandomFloat(1.2f, 1.8f), 0));
            world.drops.Add(drop);
        }
    }

    static void RainCandies(World world)
    {
        // At 2 candies a drop this comes to between 50 and 70 candies, whatever the video itself
        // paid.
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
        if (!sim.CanWatchVideoForFreeCurrency(currencyType) || !sim.TryStart(new Video(currencyType, rewardAmount, isCapped: true))) return;
        // Charged only after TryStart has succeeded, so a refused start doesn't use up a capped
        // video.
        sim.UseCappedVideo(currencyType);
        // The last one of the day: the next ones are news again.
        if (currencyType == CurrencyType.CANDY && sim.GetNumCappedVideo(currencyType) == 1) sim.feasts.christmasCandyCappedVideoNotificationSeen = false;
        if (currencyType != CurrencyType.GEM) return;
        sim.profile.stats.OnFreeCredits();
        UiCommandFreeCurrencyCollect.Report(sim, "AD_STARTED_SHOP", currencyType, rewardAmount);
    }
}

/// <summary>Its reward.</summary>
/// <param name="dropPosition">Null lets it fall into the battle.</param>
public sealed class UiCommandFreeCurrencyCollect(DropPosition? dropPosition) : UiCommand
{
    public override void Apply(Simulator sim)
    {
        var video = sim.video;
        if (!sim.TryTakeVideo(static video => video.isCapped)) return;
        Rain(sim, video!.currency, video.amount, dropPosition);
        if (video.currency == CurrencyType.CANDY) sim.feasts.christmasTreatVideosWatchedSinceLastReset++;
        if (video.currency == CurrencyType.GEM) Report(sim, "AD_COLLECTED_SHOP", video.currency, video.amount);
    }

    internal static void Rain(Simulator sim, CurrencyType type, double amount, DropPosition? dropPosition)
    {
        // Without a position the drops come from the dragon's place in the world, under the same
        // caps as its own reward. With one, candies rain on the Christmas panel and everything
        // else on the shop screen.
        if (dropPosition == null) UiCommandAdCollect.RainFromDragon(sim.activeWorld, type, amount);
        else sim.activeWorld.RainCurrencyOnUi(type == CurrencyType.CANDY ? UiState.CHRISTMAS_PANEL : UiState.HUB_SHOP, type, amount, dropPosition);
        sim.activeWorld.shouldSave = true;
    }

    internal static void Report(Simulator sim, string what, CurrencyType type, double amount) =>
        sim.outbox.Tell(what, new() { ["reward_currency"] = type, ["reward_amount"] = amount });
}

/// <summary>Thanks for following the game.</summary>
public sealed class UiCommandSocialRewardCollect(SocialRewards.Network network, double gems, DropPosition? dropPosition) : UiCommand
{
    public override void Apply(Simulator sim)
    {
        if (sim.socialRewardsStatus[network].rewardGiven) return;
        // Marked before the payout, so a second command for the same network stops at the check
        // above.
        sim.socialRewardsStatus[network].rewardGiven = true;
        UiCommandFreeCurrencyCollect.Rain(sim, CurrencyType.GEM, gems, dropPosition);
        sim.outbox.Tell("SOCIAL_REWARD_COLLECT", new() { ["socialNetwork"] = network });
    }
}
