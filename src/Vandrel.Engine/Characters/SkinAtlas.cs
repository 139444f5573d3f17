using SkiaSharp;

namespace Vandrel.Engine;

/// <summary>All parts of one skin at one size in a single image: each part, and each part's silhouette in ink.</summary>
sealed class SkinAtlas : IDisposable
{
    /// <summary>A window 518 or 1080 wide shows fighters only a little smaller than these: what is larger than it is seen fills the memory.</summary>
    static readonly float[] Sizes = [0.21f, 0.3f, 0.42f, 0.6f, 0.84f, 1.2f, 1.7f, 2.4f, 3.4f];

    /// <param name="bounds">Place in the drawing's coordinates.</param>
    /// <param name="source">Place in the image in pixels.</param>
    public readonly record struct Sprite(SKRect bounds, SKRect source);

    public readonly SKShader shader;

    /// <summary>By slot and variant.</summary>
    public readonly Sprite[][] parts, outlines;

    readonly SKImage image;
    readonly SKPixmap memory;
    int holders = 1;

    public ReadOnlySpan<uint> pixels => memory.GetPixelSpan<uint>();
    public int width => image.Width;

    public readonly long bytes;

    /// <summary>The skin at the next of a few sizes, so that a figure that grows doesn't need a new image in every frame.</summary>
    public static SkinAtlas Of(CharacterArt art, int skin, float scale)
    {
        var size = Sizes[^1];
        foreach (var s in Sizes)
            if (s >= scale * 0.98f)
            {
                size = s;
                break;
            }
        var skins = Graphics.current.skins;
        return skins.TryGet((art, skin, size), out var atlas) ? atlas : Make(skins, art, skin, size);

        static SkinAtlas Make(Cache<(CharacterArt, int, float), SkinAtlas> skins, CharacterArt art, int skin,
            float size) => skins.Add((art, skin, size), () => new(art, art.skins[skin], size));
    }

    SkinAtlas(CharacterArt art, Skin skin, float pixelsPerUnit)
    {
        var painter = new PartPainter(skin.palette, art.lineScale);
        parts = [.. art.slots.Select(s => new Sprite[s.variants.Count])];
        outlines = [.. art.slots.Select(s => new Sprite[s.variants.Count])];

        var jobs = new List<(Part part, SKRect bounds, bool outline, Sprite[] into, int index)>();
        for (var s = 0; s < art.slots.Count; s++)
            for (var v = 0; v < art.slots[s].variants.Count; v++)
            {
                var part = art.slots[s].variants[v];
                if (part.worn && skin.variants[s] != v) continue;
                var bounds = painter.Bounds(part);
                jobs.Add((part, bounds, false, parts[s], v));
                if (part.outlined) jobs.Add((part, bounds, true, outlines[s], v));
            }

        // The tallest first, each as high up as it fits.
        jobs.Sort((a, b) => b.bounds.Height.CompareTo(a.bounds.Height));
        var area = jobs.Sum(j => (j.bounds.Width * pixelsPerUnit + 3) * (j.bounds.Height * pixelsPerUnit + 3));
        var filled = new int[(int)Math.Max(MathF.Sqrt(area) * 1.03f, jobs.Max(j => j.bounds.Width) * pixelsPerUnit + 4)];
        foreach (var (_, bounds, _, into, index) in jobs)
        {
            float w = bounds.Width * pixelsPerUnit, h = bounds.Height * pixelsPerUnit;
            var columns = (int)MathF.Ceiling(w) + 2;
            var (x, y) = FindPlace(filled, columns);
            into[index] = new(bounds, SKRect.Create(x + 1, y + 1, w, h));
            filled.AsSpan(x, columns).Fill(y + (int)MathF.Ceiling(h) + 2);
        }

        using var surface = SKSurface.Create(new SKImageInfo(filled.Length, filled.Max(), SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        var c = surface.Canvas;
        foreach (var (part, bounds, outline, into, index) in jobs)
        {
            c.Save();
            c.Translate(into[index].source.Left, into[index].source.Top);
            c.Scale(pixelsPerUnit);
            c.Translate(-bounds.Left, -bounds.Top);
            if (outline) painter.PaintOutline(c, part);
            else painter.Paint(c, part);
            c.Restore();
        }
        image = surface.Snapshot();
        memory = image.PeekPixels();
        bytes = image.Info.BytesSize64;
        shader = image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear));
    }

    /// <param name="filled">How far down each column of the image is in use.</param>
    static (int x, int y) FindPlace(int[] filled, int columns)
    {
        var best = (x: 0, y: int.MaxValue);
        for (var x = 0; x + columns <= filled.Length; x++)
        {
            // Only beside another part can it be higher up than one column before.
            if (x > 0 && filled[x] == filled[x - 1]) continue;
            var y = 0;
            for (var i = x; i < x + columns && y < best.y; i++) y = Math.Max(y, filled[i]);
            if (y < best.y) best = (x, y);
        }
        return best;
    }

    /// <summary>For whoever reads the pixels: on a busy computer that may take longer than anything is kept. Ends with <see cref="Dispose"/>.</summary>
    public SkinAtlas Hold()
    {
        Interlocked.Increment(ref holders);
        return this;
    }

    public void Dispose()
    {
        if (Interlocked.Decrement(ref holders) > 0) return;
        shader.Dispose();
        memory.Dispose();
        image.Dispose();
    }
}
