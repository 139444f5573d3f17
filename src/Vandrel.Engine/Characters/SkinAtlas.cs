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

    public ReadOnlySpan<uint> pixels => memory.GetPixelSpan<uint>();
    public int width => image.Width;

    public long bytes => image.Info.BytesSize64;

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

        // Shelves of falling height; good enough for a hundred parts.
        jobs.Sort((a, b) => b.bounds.Height.CompareTo(a.bounds.Height));
        var area = jobs.Sum(j => (j.bounds.Width * pixelsPerUnit + 3) * (j.bounds.Height * pixelsPerUnit + 3));
        var width = (int)Math.Max(MathF.Sqrt(area) * 1.1f, jobs.Max(j => j.bounds.Width) * pixelsPerUnit + 4);
        int x = 1, y = 1, shelf = 0;
        foreach (var (_, bounds, _, into, index) in jobs)
        {
            int w = (int)MathF.Ceiling(bounds.Width * pixelsPerUnit) + 2, h = (int)MathF.Ceiling(bounds.Height * pixelsPerUnit) + 2;
            if (x + w > width) (x, y, shelf) = (1, y + shelf, 0);
            into[index] = new(bounds, SKRect.Create(x, y, bounds.Width * pixelsPerUnit, bounds.Height * pixelsPerUnit));
            x += w;
            shelf = Math.Max(shelf, h);
        }

        using var surface = SKSurface.Create(new SKImageInfo(width, y + shelf + 1, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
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
        shader = image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear));
    }

    public void Dispose()
    {
        shader.Dispose();
        memory.Dispose();
        image.Dispose();
    }
}
