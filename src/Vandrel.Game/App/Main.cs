using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Engine.Audio;

namespace Vandrel.Game;

/// <summary>The running game: owns the simulator and drives everything once per frame.</summary>
public sealed class Main(IPlatform platform) : IGame
{
    public IPlatform platform { get; } = platform;
    public Mixer mixer { get; } = new();
    public int targetFrameRate => 60;

    public void Update(float dt, InputFrame input)
    {
        if (input.pressed.Count > 0 || input.touches.Exists(t => t.phase == TouchPhase.Began))
            Log.Write($"{string.Join(' ', input.pressed)} {string.Join(' ', input.touches)}");
    }

    public void Draw(SKCanvas canvas, int width, int height)
    {
        canvas.Clear(new SKColor(0x2B, 0x1B, 0x3D));
        using var paint = new SKPaint { Color = SKColors.Orange, IsAntialias = true };
        canvas.DrawCircle(width / 2f, height / 2f, width / 4f, paint);
    }

    public void OnFocus(bool gained) { }
    public void OnBackground(bool gone) { }
    public void OnQuit() { }
}
