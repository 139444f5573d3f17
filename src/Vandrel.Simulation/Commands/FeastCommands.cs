/*
 * Applies what the player does around the feast: claiming free candies, seeing news and hints, and
 * turning leftovers into scraps. The flags and dates live in sim.feasts, while payments rain down
 * in the active world, which is then marked for saving.
 */
namespace Vandrel.Simulation;

/// <summary>The treat of the day that costs nothing.</summary>
public sealed class UiCommandFreeCandyDaily(DropPosition dropPosition) : UiCommand
{
    public override void Apply(Simulator sim)
    {
        // A refused claim leaves the date, the flag and the candies untouched.
        if (!sim.feasts.CanCollectFreeCandies()) return;
        // Needs a trusted time: a null would throw here, before anything has changed.
        sim.feasts.lastFreeCandyTreatClaimedDate = sim.host.trustedNow!.Value;
        sim.feasts.christmasFreeCandyNotificationSeen = false;
        sim.activeWorld.RainCurrencyOnUi(UiState.CHRISTMAS_PANEL, CurrencyType.CANDY, sim.host.titleData.christmasFreeCandiesAmount, dropPosition);
        sim.activeWorld.shouldSave = true;
    }
}

public sealed class UiCommandLookedAtTreats : UiCommand
{
    public override void Apply(Simulator sim) => sim.feasts.christmasFreeCandyNotificationSeen = sim.feasts.christmasCandyCappedVideoNotificationSeen = true;
}

/// <param name="number">As in <see cref="Feasts.GetChristmasNews"/>. They only go on.</param>
public sealed class UiCommandChristmasNewsShown(int number) : UiCommand
{
    public override void Apply(Simulator sim)
    {
        // With 3 already shown, a late 2 keeps 3, and a 4 makes it 4.
        sim.feasts.christmasEventPopupsShown = Math.Max(sim.feasts.christmasEventPopupsShown, number);
        sim.activeWorld.shouldSoftSave = true;
    }
}

/// <summary>The player was led to the tree.</summary>
public sealed class UiCommandLookedAtTree : UiCommand
{
    public override void Apply(Simulator sim) => sim.feasts.showChristmasEventPopup = false;
}

/// <summary>What is left of a feast becomes scraps.</summary>
public sealed class UiCommandConvertCandyIntoScraps(DropPosition dropPosition) : UiCommand
{
    public override void Apply(Simulator sim)
    {
        // Must be worked out before the items and candies below are set to zero, or there would be
        // nothing left to convert.
        var scraps = sim.feasts.GetScrapsForLeftovers();
        foreach (var item in sim.worldStandard.eventMerchantItems) item.numInInventory = 0;
        sim.candies.InitZero();
        sim.activeWorld.RainCurrencyOnUi(UiState.CONVERT_XMAS_SCRAP, CurrencyType.SCRAP, scraps, dropPosition);
        sim.activeWorld.shouldSave = true;
    }
}
