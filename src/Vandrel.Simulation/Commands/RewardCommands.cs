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

/// <summary>A present out of <see cref="Simulator.rewardsToGive"/>. Whatever it says, it never takes anything away.</summary>
/// <param name="getDropPosition">Where each currency flies to, counted from 0; null lets it rain over the battle.</param>
public sealed class UiCommandServerRewardCollect(RewardData reward, Func<int, DropPosition>? getDropPosition) : UiCommand
{
    public override void Apply(Simulator sim)
    {
        if (!sim.rewardsToGive.Remove(reward)) return;
        sim.activeWorld.Rain(
        [
            (CurrencyType.GEM, reward.amountCredits), (CurrencyType.SCRAP, reward.amountScraps), (CurrencyType.MYTHSTONE, reward.amountMythstones), (CurrencyType.TOKEN, reward.amountToken),
            (CurrencyType.AEON, reward.amountAeons), (CurrencyType.CANDY, reward.amountCandies), (CurrencyType.TRINKET_BOX, reward.amountTrinketBoxes),
        ], UiState.HUB, getDropPosition);
        foreach (var skinId in reward.skinIds ?? [])
            if (sim.allSkins.Find(skin => skin.id == skinId) is { } skin) sim.AddBoughtSkin(skin);
        sim.activeWorld.shouldSave = true;
    }
}
