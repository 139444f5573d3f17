using SkiaSharp;
using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>A progress bar of any kind.</summary>
public sealed class Scaler : Bar
{
    public static readonly SKColor colorShield = new(0x18, 0xD3, 0xDF), colorTime = new(0xFF, 0xCB, 0x4A);

    /// <summary>The last value set, which may be beyond the ends of the bar.</summary>
    public float scaleSet { get; private set; }

    public void SetScale(float scale)
    {
        scaleSet = float.IsNaN(scale) ? 0 : scale;
        value = scaleSet;
    }

    public float GetScale() => scaleSet;
}
