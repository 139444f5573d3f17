using System.Collections.Concurrent;
using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Vandrel.Engine;

/// <summary>
/// Memory for pictures that come and go in every frame. It is used again and again: asking the system for pages takes longer than painting on them.
/// </summary>
static unsafe class PictureMemory
{
    static readonly ConcurrentDictionary<int, ConcurrentBag<nint>> free = [];
    static readonly SKImageRasterReleaseDelegate giveBack = static (memory, size) => GiveBack(memory, (int)size);

    /// <summary>Bytes that wait for the next picture. Many leave at once, and as many come soon after.</summary>
    static long waiting;

    /// <param name="pixels">From the picture's first one to its last one.</param>
    /// <param name="stride">Pixels from one row to the next.</param>
    public static SKImage Copy(ReadOnlySpan<uint> pixels, int stride, SKSizeI size)
    {
        var bytes = RoundUp(size.Width * size.Height * sizeof(uint));
        var memory = Take(bytes);
        for (var y = 0; y < size.Height; y++)
            pixels.Slice(y * stride, size.Width).CopyTo(new Span<uint>((uint*)memory + y * size.Width, size.Width));
        var info = new SKImageInfo(size.Width, size.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        using var pixmap = new SKPixmap(info, memory);
        return SKImage.FromPixels(pixmap, giveBack, bytes);
    }

    /// <summary>To one of a few sizes, so that the next picture fits in the same place.</summary>
    static int RoundUp(int bytes)
    {
        var step = Math.Max(1024, (int)BitOperations.RoundUpToPowerOf2((uint)bytes) / 16);
        return (bytes + step - 1) / step * step;
    }

    static nint Take(int bytes)
    {
        if (!free.TryGetValue(bytes, out var places) || !places.TryTake(out var memory)) return (nint)NativeMemory.Alloc((nuint)bytes);
        Interlocked.Add(ref waiting, -bytes);
        return memory;
    }

    static void GiveBack(nint memory, int bytes)
    {
        if (Interlocked.Add(ref waiting, bytes) <= Graphics.GetRoom(windows: 2, most: 8)) free.GetOrAdd(bytes, static _ => []).Add(memory);
        else
        {
            Interlocked.Add(ref waiting, -bytes);
            NativeMemory.Free((void*)memory);
        }
    }
}
