using System.Numerics;

namespace Vandrel.Simulation;

public sealed class UiCommandUnlockCollectReward(Unlock unlock) : UiCommand
{
    public override void Apply(Simulator sim) => sim.TryCollectUnlockReward(unlock);
}

public sealed class UiCommandCollectAchievement(string id, DropPosition dropPosition) : UiCommand
{
    public override void Apply(Simulator sim) => sim.achievements.TryCollectAchievement(id, dropPosition);
}

public sealed class UiCommandCollectDailyQuest(DropPosition dropPosition) : UiCommand
{
    public override void Apply(Simulator sim) => sim.quests.TryCollectDailyQuest(dropPosition);
}

public sealed class UiCommandSkipDaily : UiCommand
{
    public override void Apply(Simulator sim)
    {
        if (!sim.quests.CanSkipDailyQuest()) throw new InvalidOperationException("Can not skip quest");
        sim.quests.SkipDailyQuest();
    }
}

public sealed class UiCommandCollectQuestOfUpdate(DropPosition dropPosition) : UiCommand
{
    public override void Apply(Simulator sim) => sim.quests.TryToCollectQuestOfUpdate(dropPosition);
}

public sealed class UiCommandCollectMine(Mine mine, DropPosition dropPos) : UiCommand
{
    public override void Apply(Simulator sim) => sim.mines.TryCollectMine(mine, dropPos);
}

public sealed class UiCommandUpgradeMine(Mine mine) : UiCommand
{
    public override void Apply(Simulator sim) => sim.mines.TryUpgradeMine(mine);
}

public sealed class UiCommandStatsSeen : UiCommand
{
    public override void Apply(Simulator sim) => sim.newStats.Clear();
}

public sealed class UiCommandOpenLootpack(ShopPack shopPack) : UiCommand
{
    public override void Apply(Simulator sim) => sim.chests.TryOpenLootpack(shopPack);
}

public sealed class UiCommandBuyMerchantItem(int index, bool isEventMerchantItem, int count) : UiCommand
{
    public override void Apply(Simulator sim) => sim.merchant.TryBuyMerchantItem(index, count, isEventMerchantItem);
}

/// <summary>
/// Pays a present out of <see cref="Simulator.rewardsToGive"/>, or the one that came with a message. Whatever it says, it never takes anything away.
/// </summary>
/// <param name="getDropPosition">Where each currency flies to, counted from 0; null lets it rain over the battle.</param>
/// <param name="newsTime">When the message was sent. What is older counts as read from now on.</param>
public sealed class UiCommandServerRewardCollect(RewardData reward, Func<int, DropPosition>? getDropPosition, DateTime? newsTime = null) : UiCommand
{
    public override void Apply(Simulator sim)
    {
        if (newsTime is { } time ? time <= sim.lastNewsTimestam : !sim.rewardsToGive.Remove(reward)) return;
        sim.lastNewsTimestam = newsTime ?? sim.lastNewsTimestam;
        sim.activeWorld.Rain(reward.GetCurrencies(), UiState.HUB, getDropPosition);
        foreach (var skin in reward.GetSkins(sim)) sim.AddBoughtSkin(skin);
        sim.activeWorld.shouldSave = true;
    }
}
