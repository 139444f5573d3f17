using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Vandrel.Engine;

/// <summary>
/// Where a picture differs from the one before it, so that memory which still holds the old one needs to be painted only there. Whoever draws lists what it
/// draws, from back to front; what stands in both lists looks the same.
/// </summary>
public sealed class Changes
{
    /// <param name="version">Goes up whenever the thing looks different.</param>
    /// <param name="look">Whatever else shows.</param>
    readonly record struct Piece(object what, long version, Matrix3x2 at, Vector3 look, SKRect box)
    {
        public bool LooksLike(in Piece other) => version == other.version && at == other.at && look == other.look && box == other.box;
    }

    /// <summary>Pixels that may be painted for nothing rather than going through the whole picture once more.</summary>
    const int SPARE = 8000;

    readonly List<SKRectI> parts = [];
    List<Piece> now = [], before = [];
    SKRectI window;
    long frame;
    bool isLost;

    public bool areAny => parts.Count > 0;

    /// <summary>Nothing looks the same as before.</summary>
    public bool areEverywhere { get; private set; }

    /// <param name="isLost">The memory doesn't hold the last picture any more.</param>
    public void Begin(int width, int height, bool isLost)
    {
        (now, before) = (before, now);
        now.Clear();
        window = new(0, 0, width, height);
        frame++;
        this.isLost = isLost;
    }

    /// <summary>Something that moves all the time, or of which nobody knows what it looks like.</summary>
    /// <param name="box">In pixels.</param>
    public void AddMoving(SKRect box) => Add(this, -frame, default, default, box);

    /// <summary>Something that looks the same as long as its version does, and nothing else takes its place.</summary>
    public void Add(object what, SKRect box, long version = 0) => Add(what, version, default, default, box);

    internal void Add(object what, long version, in Matrix3x2 at, Vector3 look, SKRect box) => now.Add(new(what, version, at, look, box));

    /// <summary>Whether the last frame painted something there.</summary>
    internal bool Touch(SKRect box)
    {
        foreach (var part in parts)
            if (box.IntersectsWith(part)) return true;
        return false;
    }

    /// <summary>Everything is listed.</summary>
    public void End()
    {
        parts.Clear();
        ReadOnlySpan<Piece> now = CollectionsMarshal.AsSpan(this.now), before = CollectionsMarshal.AsSpan(this.before);
        // Whatever came or went stands between what both begin with and what both end with.
        int both = Math.Min(now.Length, before.Length), first = 0, last = 0;
        for (; first < both && now[first].what == before[first].what; first++) Compare(now[first], before[first]);
        for (; last < both - first && now[^(last + 1)].what == before[^(last + 1)].what; last++) Compare(now[^(last + 1)], before[^(last + 1)]);
        foreach (var piece in now[first..^last]) AddPart(piece.box);
        foreach (var piece in before[first..^last]) AddPart(piece.box);
        areEverywhere = parts is [var part] && part == window;
        if (isLost) AddPart(window);

        void Compare(in Piece a, in Piece b)
        {
            if (a.LooksLike(b)) return;
            AddPart(a.box);
            AddPart(b.box);
        }
    }

    void AddPart(SKRect box)
    {
        // Soft edges reach into the next pixel.
        var part = SKRectI.Ceiling(SKRect.Inflate(box, 1, 1), outwards: true);
        part.Intersect(window);
        if (part.Width <= 0 || part.Height <= 0) return;
        for (var i = 0; i < parts.Count; i++)
        {
            var union = SKRectI.Union(parts[i], part);
            if (Area(union) > Area(parts[i]) + Area(part) + SPARE) continue;
            part = union;
            parts.RemoveAt(i);
            i = -1;
        }
        parts.Add(part);
    }

    static long Area(SKRectI box) => (long)box.Width * box.Height;

    /// <summary>Paints what has changed over the last picture. Several threads may do so at the same time.</summary>
    public void Paint(SKCanvas canvas, SKPicture picture)
    {
        foreach (var part in parts)
        {
            canvas.Save();
            canvas.ClipRect(part);
            canvas.DrawPicture(picture);
            canvas.Restore();
        }
    }
}
