/*
 * Carries the player's charm and rift actions into the simulator. The charm commands act on
 * sim.charms, while the others work on the rift world and sim.rifts. A draft takes two commands:
 * UiCommandGetNextCharmDraft pauses the active world, and UiCommandSelectCharmOffer lets it run
 * again. Discovering new rifts also applies UiCommandSetActiveRiftChallenge on the spot, so the
 * guards of that command decide whether the selection moves as well.
 */
namespace Vandrel.Simulation;

public sealed class UICommandCharmPackOpen(bool isBigPack) : UiCommand
{
    public override void Apply(Simulator sim)
    {
        if (isBigPack) sim.charms.OpenBigCharmPack();
        else sim.charms.OpenSmallCharmPack();
    }
}

/// <summary>The player has seen a new charm.</summary>
public sealed class UICommandCharmSelected(int id) : UiCommand
{
    public override void Apply(Simulator sim) => sim.charms.allCharmEffects[id].isNew = false;
}

public sealed class UICommandUpgradeCharm(int charmId) : UiCommand
{
    public override void Apply(Simulator sim) => sim.charms.TryUpgradeCharm(sim.charms.allCharmEffects[charmId]);
}

public sealed class UiCommandSetCharmSortingSettings(CharmSortType sortType, bool isDescending) : UiCommand
{
    public override void Apply(Simulator sim) => (sim.charms.charmSortType, sim.charms.isCharmSortingDescending) = (sortType, isDescending);
}

public sealed class UiToggleCharmFilterShowHide : UiCommand
{
    public override void Apply(Simulator sim) => sim.charms.isCharmSortingShowing = !sim.charms.isCharmSortingShowing;
}

/// <summary>The battle waits for the choice.</summary>
public sealed class UiCommandGetNextCharmDraft : UiCommand
{
    public override void Apply(Simulator sim)
    {
        // Throws before the draft or the pause is touched, so a call in another mode leaves the
        // running world as it was.
        if (sim.currentGameMode != GameMode.RIFT) throw new InvalidOperationException("Invalid action: You are not in rift mode");
        sim.worldRift.GetRift().draft.TryToPickNextCharmEffects();
        sim.isActiveWorldPaused = true;
    }
}

public sealed class UiCommandSelectCharmOffer(int index) : UiCommand
{
    public override void Apply(Simulator sim)
    {
        // The pause ends before the claim, so the world runs on even if the claim changes nothing.
        sim.isActiveWorldPaused = false;
        sim.worldRift.GetRift().draft.TryToClaimCharm(index);
    }
}

public sealed class UiCommandCollectRiftReward(DropPosition dropPosition) : UiCommand
{
    public override void Apply(Simulator sim) => sim.rifts.TryCollectRiftReward(dropPosition);
}

public sealed class UiCommandDiscoverNextRiftChallenges : UiCommand
{
    public override void Apply(Simulator sim)
    {
        if (!sim.rifts.IsNextRiftsDiscoverable()) return;
        sim.rifts.DiscoverNextSetOfRifts();
        // Has to follow the discovery, because the unlock check inside compares the index with the
        // new riftDiscoveryIndex. If the active challenge has left SETUP the selection stays, yet
        // the sound and the report still go out.
        new UiCommandSetActiveRiftChallenge(sim.worldRift.GetLatestUnlockedRiftChallengeIndex(), false).Apply(sim);
        sim.outbox.uiSounds.Add(new SoundEventUiSimple("uiButtonDiscoverNewGates", 1));
        sim.outbox.Tell("DEZ_NEW_GATES_DISCOVERED", new() { ["index"] = sim.rifts.riftDiscoveryIndex, ["num_gates_completed"] = sim.profile.stats.numRiftWon });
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
            // An index past the end leaves the current challenge in place. Cursed picks are not
            // remembered; lastSelectedRegularGateIndex keeps the last regular one.
            if (challengeIndex < sim.worldRift.cursedChallenges.Count) sim.worldRift.activeChallenge = sim.worldRift.cursedChallenges[challengeIndex];
        }
        else if (sim.worldRift.IsRiftChallengeUnlocked(challengeIndex, sim.rifts.riftDiscoveryIndex))
        {
            sim.worldRift.activeChallenge = sim.worldRift.allChallenges[challengeIndex];
            sim.rifts.lastSelectedRegularGateIndex = challengeIndex;
        }
    }
}
