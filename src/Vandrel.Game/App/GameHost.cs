using System.Numerics;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Answers what the rules ask the program.</summary>
public sealed class GameHost(IPlatform platform, PlayfabManager playfab) : IHost
{
    /// <summary>The gold counter, in the rules' coordinates.</summary>
    static readonly Vector3 goldCounter = BattleCamera.ToField(new Vector2(412, 152));

    public DateTime? trustedNow => playfab.trustedTime.IsReady() ? playfab.trustedTime.Get() : null;
    public DateTime deviceNow => platform.now;
    public float frameTime { get; internal set; }
    public TitleData titleData => playfab.titleData;
    public UiState uiState { get; internal set; }
    public Vector3 GetFlyTarget(Drop drop) => goldCounter;
}
