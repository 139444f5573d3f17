using SkiaSharp;

namespace Vandrel.Engine.Characters;

/// <summary>All parts of one skin at one size in a single image: each part, and each part's silhouette in ink.</summary>
internal sealed class SkinAtlas
{
    public struct Sprite
    {
        /// <summary>Place in the drawing's coordinates.</summary>
        public SKRect Bounds;
        /// <summary>Place in the atlas in pixels.</summary>
        public SKRect Source;
    }

    public readonly SKImage Image;
    public readonly SKPaint Paint;
    /// <summary>By slot and variant.</summary>
    public readonly Sprite[][] Parts, Outlines;

    public SkinAtlas(CharacterArt art, Skin skin, float pixelsPerUnit)
    {
        var painter = new PartPainter(skin.Palette, art.LineScale);
        Parts = [.. art.Slots.Select(s => new Sprite[s.Variants.Count])];
        Outlines = [.. art.Slots.Select(s => new Sprite[s.Variants.Count])];

        var jobs = new List<(Part Part, bool Outline, Sprite[] Into, int Index)>();
        for (var s = 0; s < art.Slots.Count; s++)
            for (var v = 0; v < art.Slots[s].Variants.Count; v++)
            {
                var part = art.Slots[s].Variants[v];
                jobs.Add((part, false, Parts[s], v));
                if (part.Outlined) jobs.Add((part, true, Outlines[s], v));
            }

        // Shelves of falling height; good enough for twenty parts.
        var placed = jobs.Select(j => (Job: j, Bounds: painter.Bounds(j.Part))).OrderByDescending(j => j.Bounds.Height).ToList();
        var area = placed.Sum(j => (j.Bounds.Width * pixelsPerUnit + 3) * (j.Bounds.Height * pixelsPerUnit + 3));
        var width = (int)Math.Max(MathF.Sqrt(area) * 1.1f, placed.Max(j => j.Bounds.Width) * pixelsPerUnit + 4);
        int x = 1, y = 1, shelf = 0;
        var places = new List<SKPointI>();
        foreach (var (_, bounds) in placed)
        {
            int w = (int)MathF.Ceiling(bounds.Width * pixelsPerUnit) + 2, h = (int)MathF.Ceiling(bounds.Height * pixelsPerUnit) + 2;
            if (x + w > width) { x = 1; y += shelf; shelf = 0; }
            places.Add(new SKPointI(x, y));
            x += w;
            shelf = Math.Max(shelf, h);
        }

        using var surface = SKSurface.Create(new SKImageInfo(width, y + shelf + 1, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        var canvas = surface.Canvas;
        for (var i = 0; i < placed.Count; i++)
        {
            var ((part, outline, into, index), bounds) = placed[i];
            into[index] = new Sprite
            {
                Bounds = bounds,
                Source = SKRect.Create(places[i].X, places[i].Y, bounds.Width * pixelsPerUnit, bounds.Height * pixelsPerUnit),
            };
            canvas.Save();
            canvas.Translate(places[i].X, places[i].Y);
            canvas.Scale(pixelsPerUnit);
            canvas.Translate(-bounds.Left, -bounds.Top);
            if (outline) painter.PaintOutline(canvas, part); else painter.Paint(canvas, part);
            canvas.Restore();
        }
        Image = surface.Snapshot();
        Paint = new SKPaint { Shader = Image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear)) };
    }
}
