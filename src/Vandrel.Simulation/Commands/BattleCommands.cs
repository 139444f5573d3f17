/*
 * Carries the player's choices in battle to the simulator. A command keeps what was chosen in its
 * constructor parameters, and Apply looks up sim.activeWorld only when it runs, so it acts on the
 * world that is active then. Conditions are tested here where the state may have moved on since
 * the choice; elsewhere the call is simply handed on.
 */
namespace Vandrel.Simulation;

public sealed class UiCommandBoss : UiCommand
{
    public override void Apply(Simulator sim)
    {
        // One command serves both directions. Whenever CanGoToBoss says no, for whatever reason,
        // leaving is tried instead.
        if (sim.activeWorld.activeChallenge.CanGoToBoss()) sim.activeWorld.TryGoToBoss();
        else sim.activeWorld.TryLeaveBoss();
    }
}

public sealed class UiCommandSkill(int index) : UiCommand
{
    public override void Apply(Simulator sim) => sim.activeWorld.TryUseSkill(index);
}

public sealed class UiCommandUpgradeTotem : UiCommand
{
    public override void Apply(Simulator sim) => sim.activeWorld.TryUpgradeTotem();
}

public sealed class UiCommandUpgradeHero(int index) : UiCommand
{
    public override void Apply(Simulator sim) => sim.activeWorld.TryUpgradeHeroWithIndex(index);
}

public sealed class UiCommandBuyWorldUpgrade : UiCommand
{
    public override void Apply(Simulator sim) => sim.activeWorld.TryBuyWorldUpgrade();
}

/// <summary>Pauses only the world that the player looks at.</summary>
public sealed class UiCommandSetPauseState(bool isPaused) : UiCommand
{
    public override void Apply(Simulator sim) => sim.isActiveWorldPaused = isPaused;
}

public sealed class UiCommandTransition : UiCommand
{
    public override void Apply(Simulator sim) => sim.activeWorld.OnEnvironmentTransitionUiWindowClosed();
}

public sealed class UiCommandChallengeWinLose(bool isWin) : UiCommand
{
    public override void Apply(Simulator sim)
    {
        // Said twice, it would end the next run as well.
        var world = sim.activeWorld;
        // The state must match the outcome claimed: with isWin true only WON passes, so a late
        // command that meets a run in ACTION does nothing. A command that arrives while it rains
        // is dropped, not kept for later.
        if (world.IsRaining() || world.activeChallenge.state != (isWin ? Challenge.State.WON : Challenge.State.LOST)) return;
        // Told before the win is confirmed, so the id and the stage are those from before that
        // call.
        if (isWin && world.activeChallenge is TimeChallenge won)
            sim.outbox.Tell("TIME_CHALLENGE_COMPLETED", new() { ["index"] = won.id, ["max_stage_prestiged"] = sim.maxStagePrestigedAt });
        if (isWin) world.OnChallengeUiConfirmWin();
        else world.OnChallengeUiConfirmLose();
    }
}

public sealed class UiCommandAbandonChallenge : UiCommand
{
    /// <summary>
    /// Other kinds of challenge, and timed ones no longer in ACTION, are left alone.
    /// </summary>
    public override void Apply(Simulator sim)
    {
        // The question may have been answered after the run was won.
        if (sim.activeWorld.activeChallenge is ChallengeWithTime { state: Challenge.State.ACTION } challenge) challenge.Abandon();
    }
}

public sealed class UiCommandPrestige(bool isMega) : UiCommand
{
    public override void Apply(Simulator sim) => sim.TryPrestige(isMega);
}

public sealed class UiCommandGameModeSwitch(GameMode toMode) : UiCommand
{
    public override void Apply(Simulator sim) => sim.TrySwitchGameMode(toMode);
}

public sealed class UICommandCompleteModeSetup(GameMode mode, TotemDataBase? totemDatabase, HeroDataBase[] heroDatabases) : UiCommand
{
    public override void Apply(Simulator sim)
    {
        // Setup goes first, so that the mode has its challenge by the time the switch is tried.
        sim.TrySetupChallenge(mode, totemDatabase, heroDatabases);
        sim.TrySwitchGameMode(mode);
    }
}

public sealed class UiCommandCollectOfflineEarnings : UiCommand
{
    public override void Apply(Simulator sim) => sim.activeWorld.TryCollectOfflineEarnings();
}
