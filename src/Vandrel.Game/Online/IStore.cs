using Vandrel.Simulation;

namespace Vandrel.Game;

public enum StoreAnswer { PAID, CANCELLED, FAILED }

/// <summary>Where products are paid for. It may take its time.</summary>
public interface IStore
{
    PocketMoney purse { get; }

    /// <param name="index">In the catalogue.</param>
    /// <param name="onAnswer">May come much later, or never.</param>
    void Buy(int index, Action<StoreAnswer> onAnswer);

    /// <summary>Paid for, also before the last start. Each stays here until the game has granted and saved it.</summary>
    IReadOnlyList<Purchase> purchases { get; }

    void Finish(Purchase purchase);
}

/// <summary>Takes pocket money, and no other.</summary>
/// <param name="clock">Null while nobody knows the time.</param>
public sealed class LocalStore(Preferences account, Func<DateTime?> clock) : IStore
{
    const string KEY = "purchases";

    // One per word: the receipt's number, and the product's.
    readonly List<Purchase> paid =
    [
        .. from word in account.GetString(KEY).Split(' ')
           let parts = word.Split(':')
           where parts.Length == 2 && int.TryParse(parts[1], out _)
           select new Purchase(parts[0], int.Parse(parts[1])),
    ];

    public PocketMoney purse { get; } = new(account, clock);
    public IReadOnlyList<Purchase> purchases => paid;

    public void Buy(int index, Action<StoreAnswer> onAnswer)
    {
        // The screen doesn't ask for what can't be paid.
        if (!purse.TryPay(IapManager.productCents[index]))
        {
            onAnswer(StoreAnswer.CANCELLED);
            return;
        }
        paid.Add(new(Guid.NewGuid().ToString("N"), index));
        Write();
        onAnswer(StoreAnswer.PAID);
    }

    public void Finish(Purchase purchase)
    {
        paid.Remove(purchase);
        Write();
    }

    void Write()
    {
        account.SetString(KEY, string.Join(' ', paid.Select(static purchase => $"{purchase.id}:{purchase.index}")));
        account.Flush();
    }
}
