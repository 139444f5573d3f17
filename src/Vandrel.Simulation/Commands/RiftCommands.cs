namespace Vandrel.Simulation;

public sealed class UICommandCharmPackOpen(bool isBigPack) : UiCommand
{
    public override void Apply(Simulator sim)
    {
        if (isBigPack) sim.OpenBigCharmPack();
        else sim.OpenSmallCharmPack();
    }
}

/// <summary>The player has seen a new charm.</summary>
public sealed class UICommandCharmSelected(int id) : UiCommand
{
    public override void Apply(Simulator sim) => sim.allCharmEffects[id].isNew = false;
}

public sealed class UICommandUpgradeCharm(int charmId) : UiCommand
{
    public override void Apply(Simulator sim) => sim.TryUpgradeCharm(sim.allCharmEffects[charmId]);
}

public sealed class UiCommandSetCharmSortingSettings(CharmSortType sortType, bool isDescending) : UiCommand
{
    public override void Apply(Simulator sim) => (sim.charmSortType, sim.isCharmSortingDescending) = (sortType, isDescending);
}

public sealed class UiToggleCharmFilterShowHide : UiCommand
{
    public override void Apply(Simulator sim) => sim.isCharmSortingShowing = !sim.isCharmSortingShowing;
}

/// <summary>The battle waits for the choice.</summary>
public sealed class UiCommandGetNextCharmDraft : UiCommand
{
    public override void Apply(Simulator sim)
    {
        sim.TryToPickNextCharmEffects();
        sim.isActiveWorldPaused = true;
    }
}

public sealed class UiCommandSelectCharmOffer(int index) : UiCommand
{
    public override void Apply(Simulator sim)
    {
        sim.isActiveWorldPaused = false;
        sim.TryToClaimCharm(index);
    }
}

public sealed class UiCommandCollectRiftReward(DropPosition dropPosition) : UiCommand
{
    public override void Apply(Simulator sim) => sim.TryCollectRiftReward(dropPosition);
}

public sealed class UiCommandDiscoverNextRiftChallenges : UiCommand
{
    public override void Apply(Simulator sim)
    {
        if (!sim.IsNextRiftsDiscoverable()) return;
        sim.DiscoverNextSetOfRifts();
        new UiCommandSetActiveRiftChallenge(sim.worldRift.GetLatestUnlockedRiftChallengeIndex(), false).Apply(sim);
        sim.outbox.uiSounds.Add(new SoundEventUiSimple("uiButtonDiscoverNewGates", 1));
        sim.outbox.events.Add(new PlayerEvent("DEZ_NEW_GATES_DISCOVERED",
            new Dictionary<string, object> { ["index"] = sim.riftDiscoveryIndex, ["num_gates_completed"] = sim.profile.stats.numRiftWon }));
    }
}

public sealed class UiCommandSetActiveRiftChallenge(int challengeIndex, bool isCursed) : UiCommand
{
    public override void Apply(Simulator sim)
    {
        // Its heroes and gold would be lost.
        if (sim.worldRift.activeChallenge.state != Challenge.State.SETUP) return;
        if (isCursed)
        {
            if (challengeIndex < sim.worldRift.cursedChallenges.Count) sim.worldRift.activeChallenge = sim.worldRift.cursedChallenges[challengeIndex];
        }
        else if (sim.worldRift.IsRiftChallengeUnlocked(challengeIndex, sim.riftDiscoveryIndex))
        {
            sim.worldRift.activeChallenge = sim.worldRift.allChallenges[challengeIndex];
            sim.lastSelectedRegularGateIndex = challengeIndex;
        }
    }
}
