using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>How many levels one touch buys. The player goes through the steps in turn.</summary>
static class UpgradeStep
{
    const double TEN = 0.1, TWENTY_FIVE = 0.25;

    public static UpgradeSift Next(UpgradeSift step) => step == UpgradeSift.Max ? UpgradeSift.One : step + 1;

    public static string GetFiveXString(UpgradeSift step) => step switch
    {
        UpgradeSift.One => "x1",
        UpgradeSift.Five => "x5",
        UpgradeSift.TenPerCent => GameMath.GetPercentString(TEN, false),
        UpgradeSift.TwentyFivePerCent => GameMath.GetPercentString(TWENTY_FIVE, false),
        UpgradeSift.Max => LM.Get("UI_MAX"),
        _ => throw new NotImplementedException($"Invalid shift: {step}"),
    };

    public static string GetTooltipString(UpgradeSift step) => step switch
    {
        UpgradeSift.One => LM.Get("MULTI_UPGRADE_TOOLTIP_DESC_COUNT", 1),
        UpgradeSift.Five => LM.Get("MULTI_UPGRADE_TOOLTIP_DESC_COUNT", 5),
        UpgradeSift.Max => LM.Get("MULTI_UPGRADE_TOOLTIP_DESC_MAX"),
        _ => LM.Get("MULTI_UPGRADE_TOOLTIP_DESC_PERCENT", GetFiveXString(step)),
    };

    /// <summary>A share of the mythstones may pay for nothing; then it is shown itself. All other steps offer at least one level.</summary>
    /// <param name="left">Levels up to the last one.</param>
    /// <param name="count">Levels that so many mythstones pay for.</param>
    public static (int jump, double cost) GetJump(UpgradeSift step, double mythstones, int left, Func<double, int> count, Func<int, double> cost)
    {
        var budget = step switch { UpgradeSift.TenPerCent => TEN * mythstones, UpgradeSift.TwentyFivePerCent => TWENTY_FIVE * mythstones, _ => mythstones };
        var jump = Math.Min(Math.Min(count(budget), left), step switch { UpgradeSift.One => 1, UpgradeSift.Five => 5, _ => int.MaxValue });
        if (step is not (UpgradeSift.TenPerCent or UpgradeSift.TwentyFivePerCent)) jump = Math.Max(1, jump);
        return (jump, jump > 0 ? cost(jump) : budget);
    }
}
