using System.Numerics;

namespace Vandrel.Simulation;

/// <summary>What the rules may ask the program around them. Answers change nothing.</summary>
public interface IHost
{
    /// <summary>The time that can't be set back by the player; null while it is unknown.</summary>
    DateTime? trustedNow { get; }

    /// <summary>The device's own clock.</summary>
    DateTime deviceNow { get; }

    /// <summary>Length of the displayed frame, not slowed or warped by the battle.</summary>
    float frameTime { get; }

    TitleData titleData { get; }

    UiState uiState { get; }

    /// <summary>Lessons about screens that don't exist never begin.</summary>
    bool HasScreen(UiState state) => true;

    /// <summary>Whose team is being chosen while <see cref="UiState.HUB_MODE_SETUP"/> is open.</summary>
    GameMode modeInSetup => GameMode.STANDARD;

    /// <summary>A curtain lies over the battle: the clock of a challenge waits.</summary>
    bool isFieldHidden => false;

    /// <summary>The winter feast with its tree was held once. Tests and pictures hold it again.</summary>
    bool isChristmasTreeEnabled => false;

    /// <summary>A video can be watched for a reward.</summary>
    bool isVideoAvailable => false;

    /// <summary>Where a collected drop flies to, in battle coordinates.</summary>
    Vector3 GetFlyTarget(Drop drop);
}
