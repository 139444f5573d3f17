using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;
using System.Runtime.Intrinsics.X86;
using SkiaSharp;

namespace Vandrel.Engine;

/// <summary>
/// Paints the triangles of a figure with the processor. Its parts lie over each other everywhere, so they are painted from the front to the back:
/// what is covered costs nothing, and the whole a fifth of what a canvas needs.
/// </summary>
/// <param name="target">Pixels of a picture with premultiplied alpha, empty at first.</param>
/// <param name="source">The picture that the triangles show. No corner lies closer than a pixel to its edge.</param>
readonly ref struct MeshPainter(Span<uint> target, int width, ReadOnlySpan<uint> source, int sourceWidth)
{
    const uint PLAIN = uint.MaxValue;

    readonly Span<uint> target = target;
    readonly ReadOnlySpan<uint> source = source;

    /// <param name="corners">In pixels of the target.</param>
    /// <param name="texture">In pixels of the source.</param>
    /// <param name="colours">Multiplied with the source. A triangle has the same at all corners.</param>
    public void Paint(ReadOnlySpan<SKPoint> corners, ReadOnlySpan<SKPoint> texture, ReadOnlySpan<SKColor> colours, ReadOnlySpan<ushort> triangles)
    {
        for (var i = triangles.Length - 3; i >= 0; i -= 3)
        {
            int a = triangles[i], b = triangles[i + 1], c = triangles[i + 2];
            if (colours[a].Alpha == 0) continue;
            // From top to bottom, so that neighbours find the same end for the edge that they share.
            if (corners[b].Y < corners[a].Y) (a, b) = (b, a);
            if (corners[c].Y < corners[a].Y) (a, c) = (c, a);
            if (corners[c].Y < corners[b].Y) (b, c) = (c, b);
            Paint(corners[a], corners[b], corners[c], texture[a], texture[b], texture[c], (uint)SKPMColor.PreMultiply(colours[a]));
        }
    }

    void Paint(SKPoint a, SKPoint b, SKPoint c, SKPoint textureA, SKPoint textureB, SKPoint textureC, uint colour)
    {
        SKPoint ab = b - a, ac = c - a, u = textureB - textureA, v = textureC - textureA;
        var area = ab.X * ac.Y - ac.X * ab.Y;
        if (MathF.Abs(area) < 1e-4f) return;
        // How the place in the source changes from one pixel to the next, to the right and down.
        SKPoint right = new((u.X * ac.Y - v.X * ab.Y) / area, (u.Y * ac.Y - v.Y * ab.Y) / area);
        SKPoint down = new((v.X * ab.X - u.X * ac.X) / area, (v.Y * ab.X - u.Y * ac.X) / area);
        // All parts of a figure are more than the processor keeps near. Unless it hears some rows before what it will need, it waits for half of the time.
        var ahead = (int)(down.Y * 4) * sourceWidth + (int)(down.X * 4);
        var end = Math.Min(First(c.Y), target.Length / width);
        for (var y = Math.Max(First(a.Y), 0); y < end; y++)
        {
            float middle = y + 0.5f, one = Cross(a, c, middle), other = middle < b.Y ? Cross(a, b, middle) : Cross(b, c, middle);
            int from = Math.Max(First(MathF.Min(one, other)), 0), to = Math.Min(First(MathF.Max(one, other)), width);
            if (from >= to) continue;
            float dx = from + 0.5f - a.X, dy = middle - a.Y;
            PaintRow(target.Slice(y * width + from, to - from), textureA.X + right.X * dx + down.X * dy, textureA.Y + right.Y * dx + down.Y * dy, right,
                colour, ahead);
        }
    }

    /// <summary>The first pixel whose middle isn't before a place.</summary>
    static int First(float at) => (int)MathF.Ceiling(at - 0.5f);

    static float Cross(SKPoint from, SKPoint to, float y) => from.X + (to.X - from.X) * (y - from.Y) / (to.Y - from.Y);

    /// <param name="x">Where in the source the first pixel lies.</param>
    /// <param name="ahead">From what is needed now to what will be soon.</param>
    void PaintRow(Span<uint> row, float x, float y, SKPoint step, uint colour, int ahead)
    {
        const int ONE = 1 << 16;
        int u = (int)((x - 0.5f) * ONE), v = (int)((y - 0.5f) * ONE), stepU = (int)(step.X * ONE), stepV = (int)(step.Y * ONE);
        var last = source.Length - sourceWidth - 2;
        var shade = Widen(colour);
        foreach (ref var pixel in row)
        {
            var covered = pixel >> 24;
            if (covered < 255)
            {
                // A triangle as thin as a hair may miss its place by far.
                var at = Math.Clamp((v >> 16) * sourceWidth + (u >> 16), 0, last);
                Fetch(at + ahead);
                ulong upper = ReadTwo(at), lower = ReadTwo(at + sourceWidth);
                if ((upper | lower) != 0)
                {
                    var seen = Mix(upper, lower, (ushort)(u >> 8 & 255), (ushort)(v >> 8 & 255));
                    if (colour != PLAIN) seen = Share(seen, shade);
                    if (covered > 0) seen = Share(seen, Vector128.Create((ushort)(255 - covered)));
                    pixel += Vector128.Narrow(seen, seen).AsUInt32().ToScalar();
                }
            }
            u += stepU;
            v += stepV;
        }
    }

    /// <summary>Only a hint, so the place may lie anywhere.</summary>
    unsafe void Fetch(int at)
    {
        if (Sse.IsSupported) Sse.Prefetch0(Unsafe.AsPointer(ref Unsafe.Add(ref MemoryMarshal.GetReference(source), at)));
    }

    ulong ReadTwo(int at) => MemoryMarshal.Read<ulong>(MemoryMarshal.AsBytes(source.Slice(at, 2)));

    /// <summary>Four neighbours, by the place between them. The lower half holds the colour. Calling it would take a seventh of all the time.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static Vector128<ushort> Mix(ulong upper, ulong lower, ushort right, ushort down)
    {
        var half = Vector128.Create((ushort)128);
        var rows = (Widen(upper) * (ushort)(256 - down) + Widen(lower) * down + half) >> 8;
        var shares = Vector128.Create((short)256, 256, 256, 256, 0, 0, 0, 0) + Vector128.Create((short)-1, -1, -1, -1, 1, 1, 1, 1) * (short)right;
        var both = rows * shares.AsUInt16();
        return (both + Vector128.Shuffle(both.AsUInt64(), Vector128.Create(1ul, 0)).AsUInt16() + half) >> 8;
    }

    static Vector128<ushort> Widen(ulong two) => Vector128.WidenLower(Vector128.CreateScalarUnsafe(two).AsByte());

    /// <summary>So many parts of 255, exactly.</summary>
    static Vector128<ushort> Share(Vector128<ushort> colour, Vector128<ushort> parts)
    {
        var product = colour * parts + Vector128.Create((ushort)128);
        return (product + (product >> 8)) >> 8;
    }
}
