using System.Numerics;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Answers what the rules ask the program.</summary>
public sealed class GameHost(IPlatform platform) : IHost
{
    /// <summary>The gold counter, in the rules' coordinates.</summary>
    static readonly Vector3 goldCounter = BattleView.ToField(new Vector2(412, 152));

    public DateTime? trustedNow => platform.now;
    public DateTime deviceNow => platform.now;
    public float frameTime { get; internal set; }
    public TitleData titleData { get; } = new();
    public UiState uiState { get; internal set; }
    public Vector3 GetFlyTarget(Drop drop) => goldCounter;
}
