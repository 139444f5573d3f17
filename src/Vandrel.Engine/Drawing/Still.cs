using SkiaSharp;

namespace Vandrel.Engine;

/// <summary>A recording that was painted once, on the window's own pixels. From then on only those are copied, which costs next to nothing.</summary>
sealed class Still : IDisposable
{
    readonly SKImage image;
    readonly SKPointI corner;

    static long bytes;

    /// <summary>Bytes of all of them.</summary>
    public static long size => Interlocked.Read(ref bytes);

    Still(SKImage image, SKPointI corner)
    {
        (this.image, this.corner) = (image, corner);
        Interlocked.Add(ref bytes, image.Info.BytesSize64);
    }

    /// <summary>All of them together take so much that what is out of sight gives its own back.</summary>
    public static bool areMany => size > Graphics.GetRoom(windows: 16, most: 40);

    /// <param name="recording">Made with its tree of bounds, or the picture would be as large as the recording's limits.</param>
    public static Still? Of(SKPicture recording)
    {
        var box = SKRectI.Ceiling(recording.CullRect, outwards: true);
        if (box.Width < 1 || box.Height < 1) return null;
        // An empty edge keeps it smooth where it turns.
        box.Inflate(1, 1);
        using var surface = SKSurface.Create(new SKImageInfo(box.Width, box.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        surface.Canvas.DrawPicture(recording, -box.Left, -box.Top);
        return new(surface.Snapshot(), new(box.Left, box.Top));
    }

    /// <param name="x">Whole pixels from where it was recorded.</param>
    public void Draw(SKCanvas canvas, float x, float y, SKPaint? paint)
    {
        canvas.SetMatrix(SKMatrix.Identity);
        canvas.DrawImage(image, corner.X + MathF.Round(x), corner.Y + MathF.Round(y), SKSamplingOptions.Default, paint);
    }

    /// <summary>While it moves, grows or turns. Nobody sees then that the pixels don't meet.</summary>
    /// <param name="way">From where it was recorded.</param>
    public void Draw(SKCanvas canvas, in SKMatrix way, SKPaint? paint)
    {
        canvas.SetMatrix(way);
        canvas.DrawImage(image, corner.X, corner.Y, new SKSamplingOptions(SKFilterMode.Linear), paint);
    }

    public void Dispose()
    {
        Interlocked.Add(ref bytes, -image.Info.BytesSize64);
        image.Dispose();
    }
}
