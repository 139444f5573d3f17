namespace Vandrel.Simulation;

/// <summary>Room for cursed rifts. The locked places open once the player has beaten certain rifts.</summary>
public sealed class CurseSlots(int baseCount, params int[] riftIdsToBeat)
{
    public int baseCount { get; } = baseCount;
    public int unlockedCount { get; private set; }
    public IReadOnlyList<SlotUnlockCondition> lockedSlots { get; } = [.. riftIdsToBeat.Select(id => new SlotUnlockCondition(id))];
    public int slotCount => baseCount + unlockedCount;

    public int GetMaxSlotCount() => baseCount + lockedSlots.Count;
    internal void Load(World worldRift) => unlockedCount = lockedSlots.Count(slot => slot.HasSatisfied(worldRift));
}

public sealed record SlotUnlockCondition(int riftIdToBeat)
{
    public bool HasSatisfied(World world) => world.IsRiftBeaten(riftIdToBeat);
}
