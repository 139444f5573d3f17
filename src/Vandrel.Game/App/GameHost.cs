/*
 * Passes the questions of the rules on to the platform, the PlayFab manager, the interface and the
 * videos, reading each answer when asked. Only frameTime is stored here, and has to be set from
 * within this assembly.
 */
using System.Numerics;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Answers what the rules ask the program.</summary>
public sealed class GameHost(IPlatform platform, PlayfabManager playfab, UiManager ui, RewardedAdManager videos) : IHost
{
    /// <summary>
    /// Null until the time is ready; deviceNow never silently replaces it.
    /// </summary>
    public DateTime? trustedNow => playfab.trustedTime.IsReady() ? playfab.trustedTime.Get() : null;
    public DateTime deviceNow => platform.now;
    public float frameTime { get; internal set; }
    public TitleData titleData => playfab.titleData;
    public UiState uiState => ui.state;
    public bool HasScreen(UiState state) => ui.HasScreen(state);
    public GameMode modeInSetup => ui.Get<ModeSetupScreen>().mode;
    public bool isFieldHidden => ui.loadingTransition.active;
    public bool isVideoAvailable => videos.IsRewardedVideoAvailable();
    public Vector3 GetFlyTarget(Drop drop) => ui.Get<SideCurrencies>().GetFlyTarget(drop);
}
