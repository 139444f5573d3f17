namespace Vandrel.Game;

/// <summary>
/// The only dollars that the store takes, in cents. They belong to the game, and grow by the day, also while it is closed: with gems without end,
/// nothing would be worth anything.
/// </summary>
/// <param name="clock">Null while nobody knows the time.</param>
public sealed class PocketMoney(Preferences account, Func<DateTime?> clock)
{
    /// <summary>
    /// Who spends it well is a sixth farther on after a week than who keeps it. On the first day even the smallest pack would be worth a prestige,
    /// so it can be had on the third. The most is enough for the dearest.
    /// </summary>
    public const int FIRST = 100, PER_DAY = 50, MOST = 10000;

    const string AMOUNT = "pocket_money", DAY = "pocket_money_day";

    int amount = Math.Clamp(account.GetInt(AMOUNT, FIRST), 0, MOST);

    /// <summary>Up to this one, everything is paid. None before the first.</summary>
    int lastDay = account.GetInt(DAY);

    public int Count()
    {
        if (clock() is not { } now) return amount;
        var today = DateOnly.FromDateTime(now).DayNumber;
        if (today == lastDay) return amount;
        if (lastDay > 0) amount = Math.Min(MOST, amount + PER_DAY * Math.Clamp(today - lastDay, 0, MOST / PER_DAY));
        lastDay = today;
        Write();
        return amount;
    }

    public bool TryPay(int cents)
    {
        if (Count() < cents) return false;
        amount -= cents;
        Write();
        return true;
    }

    /// <summary>Until there is enough for something.</summary>
    public int GetDaysUntil(int cents) => (Math.Max(0, cents - Count()) + PER_DAY - 1) / PER_DAY;

    void Write()
    {
        account.SetInt(AMOUNT, amount);
        account.SetInt(DAY, lastDay);
    }
}
