namespace Vandrel.Game.Tests;

public sealed class PocketMoneyTests
{
    static readonly DateTime first = new(2026, 3, 1, 20, 0, 0, DateTimeKind.Utc);

    /// <summary>What was in the purse and up to which day, the days that pass, a price, what is left, and whether it was paid.</summary>
    public static TheoryData<string?, string?, int, int, int, bool> Cases => new()
    {
        { null, null, 0, 99, 1, true },
        { null, null, 0, 199, 100, false },
        { "1", "0", 3, 199, 151, false },
        { "1", "0", 4, 199, 2, true },
        { "1", "0", 199, 9999, 9951, false },
        { "1", "0", 200, 9999, 1, true },
        { "9900", "0", 400, 0, 10000, true },
        // Damaged files: a bad amount costs the amount, a bad day the days.
        { "many", "0", 1, 0, 150, true },
        { "-2147483648", "0", 1, 0, 50, true },
        { "2147483647", "0", 1, 0, 10000, true },
        { "300", "soon", 1, 0, 300, true },
        { "300", "-2147483648", 1, 0, 300, true },
        { "300", "2147000000", 1, 0, 300, true },
    };

    [Theory]
    [MemberData(nameof(Cases))]
    public void A_purse_grows_by_the_day_and_pays_what_it_can(string? amount, string? day, int days, int price, int left, bool isPaid)
    {
        var account = new Preferences(null);
        if (amount != null) account.SetString("pocket_money", amount);
        if (day != null) account.SetString("pocket_money_day", day == "0" ? $"{DateOnly.FromDateTime(first).DayNumber}" : day);
        DateTime? now = null;
        var purse = new PocketMoney(account, () => now);
        // Nobody knows the time yet.
        purse.Count();
        now = first.AddDays(days);
        Assert.Equal(purse.GetDaysUntil(price) == 0, isPaid);
        Assert.Equal((isPaid, left), (purse.TryPay(price), purse.Count()));
        // The same day after another start, and the next one.
        Assert.Equal(left, new PocketMoney(account, () => now).Count());
        now = first.AddDays(days + 1);
        Assert.Equal(Math.Min(PocketMoney.MOST, left + PocketMoney.PER_DAY), new PocketMoney(account, () => now).Count());
    }
}
