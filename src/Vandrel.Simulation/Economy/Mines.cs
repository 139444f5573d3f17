/*
 * Unlocks, collects from and upgrades the two mines. Each action tests its own condition and does
 * nothing if it fails, so callers may try freely. Unlocking and upgrading recompute the universal
 * bonus, because it depends on the mines' state.
 */
namespace Vandrel.Simulation;

/// <summary>Both mines.</summary>
public sealed class Mines(Simulator sim)
{
    public MineToken mineToken { get; } = new();
    public MineScrap mineScrap { get; } = new();

    public void UnlockMineToken() => UnlockMine(mineToken);
    public void UnlockMineScrap() => UnlockMine(mineScrap);

    void UnlockMine(Mine mine)
    {
        // timeCollected isn't touched, so a mine still at the default date can be collected from
        // at once.
        mine.unlocked = true;
        sim.UpdateUniversalTotalBonus();
    }

    /// <summary>
    /// While the trusted time is unknown the pattern fails and nothing can be collected.
    /// </summary>
    public bool CanCollectMine(Mine mine) => mine.unlocked && sim.host.trustedNow is { } now && (now - mine.timeCollected).TotalSeconds >= mine.period;

    public bool MineAnyUnlocked() => mineToken.unlocked || mineScrap.unlocked;

    /// <summary>Seconds; -1 while the time is unknown.</summary>
    public double GetTimeToCollectMine(Mine mine) => sim.host.trustedNow is { } now ? Math.Max(0, mine.period - (now - mine.timeCollected).TotalSeconds) : -1;

    public void TryCollectMine(Mine mine, DropPosition dropPosition)
    {
        if (!CanCollectMine(mine)) return;
        mine.timeCollected = sim.host.trustedNow!.Value;
        sim.activeWorld.RainCurrencyOnUi(UiState.SHOP_MINE, mine.rewardCurrency, mine.GetReward(), dropPosition);
        sim.profile.stats.OnMineCollected();
    }

    public bool CanUpgradeMine(Mine mine) => !mine.IsMaxed() && sim.aeons.CanAfford(mine.GetUpgradeCost());

    public void TryUpgradeMine(Mine mine)
    {
        if (!CanUpgradeMine(mine)) return;
        // The cost is read from the current level, so it must be paid before the level rises.
        sim.aeons.Decrement(mine.GetUpgradeCost());
        mine.level++;
        sim.UpdateUniversalTotalBonus();
    }
}
