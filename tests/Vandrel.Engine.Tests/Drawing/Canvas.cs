using SkiaSharp;

namespace Vandrel.Engine.Tests;

/// <summary>Draws into memory to look at the result.</summary>
static class Canvas
{
    public static byte[] Pixels(Action<SKCanvas> draw, int size = 100)
    {
        using var surface = SKSurface.Create(new SKImageInfo(size, size, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        draw(surface.Canvas);
        using var image = surface.Snapshot();
        using var pixels = image.PeekPixels();
        return pixels.GetPixelSpan().ToArray();
    }

    /// <summary>How many pixels are not empty.</summary>
    public static int Coloured(Action<SKCanvas> draw)
    {
        var pixels = Pixels(draw);
        return Enumerable.Range(0, pixels.Length / 4).Count(i => pixels[i * 4 + 3] > 0);
    }
}
