using SkiaSharp;

namespace Vandrel.Engine;

/// <summary>
/// Draws vector art once into an image at the current zoom and reuses it. Glyphs, icons, panels, cards, button bodies and outlined text
/// go through here, so a screen costs little more than copying images. Vectors stay the source: a new window size simply makes new images.
/// </summary>
public static class Sprite
{
    /// <summary>What to paint, by whom, and how large. Keys of all kinds share one table: comparing them boxes nothing.</summary>
    internal abstract class Key : IEquatable<Key>
    {
        public abstract bool Equals(Key? other);
        public sealed override bool Equals(object? other) => Equals(other as Key);
        public abstract override int GetHashCode();
    }

    sealed class Key<T> : Key where T : notnull
    {
        public T what = default!;
        public Action<SKCanvas, SKRect, T> paint = null!;
        public int width, height;
        public float zoom;

        public Key<T> Copy() => (Key<T>)MemberwiseClone();
        public override int GetHashCode() => HashCode.Combine(what, paint, width, height);
        public override bool Equals(Key? other) =>
            other is Key<T> k && width == k.width && height == k.height && zoom == k.zoom && paint == k.paint
                && EqualityComparer<T>.Default.Equals(what, k.what);
    }

    // Questions are asked with the thread's own key; only what is new gets one of its own.
    static class Question<T> where T : notnull { [ThreadStatic] public static Key<T>? key; }

    [ThreadStatic] static bool painting;

    /// <param name="what">Everything that the picture depends on, as a value.</param>
    /// <param name="pad">How far the art reaches beyond its box (outline, glow, shadow), in the units of the box.</param>
    /// <param name="paint">A static function: it tells apart sprites that depend on the same kind of value.</param>
    /// <param name="snap">Land on whole pixels, which keeps edges sharp. Things that drift slowly would stutter.</param>
    public static void Draw<T>(SKCanvas c, T what, SKRect box, float pad, Action<SKCanvas, SKRect, T> paint, float alpha = 1, bool snap = true) where T
        : notnull
    {
        if (painting)
        {
            // Part of another sprite: straight into it.
            if (alpha < 1) c.SaveLayer(Paints.Fill(SKColors.White.Fade(alpha)));
            paint(c, box, what);
            if (alpha < 1) c.Restore();
            return;
        }
        var graphics = Graphics.current;
        var m = c.TotalMatrix;
        // What is pressed flat stays as sharp as before along its other side.
        var zoom = MathF.Sqrt(Math.Max(m.ScaleX * m.ScaleX + m.SkewY * m.SkewY, m.SkewX * m.SkewX + m.ScaleY * m.ScaleY));
        // While something grows or shrinks, a few sizes serve all frames instead of one image per frame.
        zoom = MathF.Abs(zoom - graphics.zoom) <= 0.001f ? graphics.zoom : MathF.Pow(2, MathF.Ceiling(MathF.Log2(zoom) * 3) / 3);
        var key = Question<T>.key ??= new();
        (key.what, key.paint, key.zoom) = (what, paint, zoom);
        (key.width, key.height) = ((int)MathF.Ceiling((box.Width + pad * 2) * zoom), (int)MathF.Ceiling((box.Height + pad * 2) * zoom));
        if (key.width < 1 || key.height < 1 || float.IsNaN(zoom)) return;
        if (!graphics.sprites.TryGet(key, out var seen)) seen = Make(graphics, key.Copy(), box.Size, pad);
        if (seen.image == null) return;

        float x = box.Left - pad, y = box.Top - pad;
        if (snap && m.SkewX == 0 && m.SkewY == 0 && m.ScaleX > 0)
        {
            float px = x * m.ScaleX + m.TransX, py = y * m.ScaleY + m.TransY;
            x += (MathF.Round(px) - px) / m.ScaleX;
            y += (MathF.Round(py) - py) / m.ScaleY;
        }
        c.DrawImage(seen.image, Paints.Box(x + seen.left / zoom, y + seen.top / zoom, seen.image.Width / zoom, seen.image.Height / zoom),
            new SKSamplingOptions(SKFilterMode.Linear),
            Paints.Fill(SKColors.White.Fade(alpha)));
    }

    /// <summary>
    /// Light that turns or leans. For a processor that takes ten times as long as copying, so it happens in a small picture, which is then enlarged.
    /// </summary>
    public static void DrawSoft(SKCanvas c, SKRect box, Action<SKCanvas> paint)
    {
        const float COARSE = 5;
        if (!Graphics.current.keepsPoses)
        {
            paint(c);
            return;
        }
        using var surface = SKSurface.Create(new SKImageInfo((int)(box.Width / COARSE), (int)(box.Height / COARSE)));
        surface.Canvas.Scale(1 / COARSE);
        surface.Canvas.Translate(-box.Left, -box.Top);
        paint(surface.Canvas);
        using var small = surface.Snapshot();
        c.DrawImage(small, Paints.Box(box.Left, box.Top, small.Width * COARSE, small.Height * COARSE), new SKSamplingOptions(SKFilterMode.Linear),
            Paints.Fill(SKColors.White));
    }

    static Seen Make<T>(Graphics graphics, Key<T> key, SKSize size, float pad) where T : notnull => graphics.sprites.Add(key, () =>
    {
        using var surface = SKSurface.Create(new SKImageInfo(key.width, key.height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        surface.Canvas.Scale(key.zoom);
        painting = true;
        try
        {
            key.paint(surface.Canvas, Paints.Box(pad, pad, size.Width, size.Height), key.what);
        }
        finally
        {
            painting = false;
        }
        return new Seen(surface);
    });

    /// <summary>
    /// What is left of a picture without its empty edges. Clouds, lights and shadows have large ones, and empty pixels cost as much as others.
    /// </summary>
    internal sealed class Seen : IDisposable
    {
        /// <summary>Null where nothing was painted.</summary>
        public readonly SKImage? image;

        /// <summary>Where it lies in the whole picture, in pixels.</summary>
        public readonly int left, top;

        public readonly long size;

        public Seen(SKSurface surface)
        {
            using var pixels = surface.PeekPixels();
            var box = Find(pixels.GetPixelSpan<uint>(), pixels.Width);
            if (box.IsEmpty) return;
            // An empty line around it, so that its edge stays soft where it lies between two pixels.
            box = SKRectI.Intersect(SKRectI.Inflate(box, 1, 1), pixels.Rect);
            (left, top) = (box.Left, box.Top);
            using var part = pixels.ExtractSubset(box)!;
            // What hides everything behind it is copied without looking there.
            image = SKImage.FromPixelCopy(part.ComputeIsOpaque() ? part.WithAlphaType(SKAlphaType.Opaque) : part);
            size = image.Info.BytesSize64;
        }

        public void Dispose() => image?.Dispose();

        /// <summary>The box around all pixels that aren't empty.</summary>
        public static SKRectI Find(ReadOnlySpan<uint> pixels, int width)
        {
            var start = pixels.IndexOfAnyExcept(0u);
            if (start < 0) return SKRectI.Empty;
            int top = start / width, bottom = pixels.LastIndexOfAnyExcept(0u) / width + 1, left = width, right = 0;
            for (var y = top; y < bottom; y++)
            {
                var row = pixels.Slice(y * width, width);
                var first = row.IndexOfAnyExcept(0u);
                if (first >= 0) (left, right) = (Math.Min(left, first), Math.Max(right, row.LastIndexOfAnyExcept(0u) + 1));
            }
            return new(left, top, right, bottom);
        }
    }
}
