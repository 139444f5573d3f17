using System.Numerics;

namespace Vandrel.Simulation;

/// <summary>The surroundings of a game that nobody looks at, such as the copy that catches up on missed time.</summary>
public sealed class RestingHost(DateTime now, TitleData titleData) : IHost
{
    public DateTime? trustedNow => deviceNow;
    public DateTime deviceNow { get; set; } = now;
    public float frameTime { get; set; }
    public TitleData titleData { get; } = titleData;
    public UiState uiState { get; set; }
    public bool isVideoAvailable { get; set; }
    public bool isChristmasTreeEnabled { get; set; }
    public Vector3 GetFlyTarget(Drop drop) => new(0, 1, 0);
}
