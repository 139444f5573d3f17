using SkiaSharp;

namespace Vandrel.Engine;

/// <summary>
/// Draws vector art once into an image at the current zoom and reuses it. Glyphs, icons, panels, cards, button bodies
/// and outlined text go through here, so a screen costs little more than copying images. Vectors stay the source:
/// a new window size simply makes new images.
/// </summary>
public static class Sprite
{
    sealed class Entry { public required SKImage Image; public long Used; }
    static readonly Dictionary<(object, int, int), Entry> Images = [];
    static readonly Lock Gate = new();
    static long _frame;

    /// <summary>Zoom of the current screen (Layout.Scale). Art drawn at this zoom is pixel exact.</summary>
    public static float BaseZoom = 1;

    /// <summary>Call once per frame: frees images that no frame used for about five seconds.</summary>
    public static void NextFrame()
    {
        if (++_frame % 60 != 0) return;
        lock (Gate)
            foreach (var (key, e) in Images)
                if (e.Used < _frame - 300)
                {
                    e.Image.Dispose();
                    Images.Remove(key);
                }
    }

    /// <summary>pad: how far the art reaches beyond its box (outline, glow, shadow), in the units of the box.</summary>
    public static void Draw(SKCanvas c, object key, SKRect box, float pad, Action<SKCanvas, SKRect> paint, float alpha = 1)
    {
        var m = c.TotalMatrix;
        float zoom = MathF.Sqrt(m.ScaleX * m.ScaleX + m.SkewY * m.SkewY);
        // While something grows or shrinks, a few sizes serve all frames instead of one image per frame.
        if (MathF.Abs(zoom - BaseZoom) > .001f) zoom = MathF.Pow(2, MathF.Ceiling(MathF.Log2(zoom) * 3) / 3);
        int w = (int)MathF.Ceiling((box.Width + pad * 2) * zoom), h = (int)MathF.Ceiling((box.Height + pad * 2) * zoom);
        if (w < 1 || h < 1) return;
        Entry? e;
        lock (Gate)
        {
            if (!Images.TryGetValue((key, w, h), out e)) Images[(key, w, h)] = e = new Entry { Image = Make() };
            e.Used = _frame;
        }
        float x = box.Left - pad, y = box.Top - pad;
        if (m.SkewX == 0 && m.SkewY == 0 && m.ScaleX > 0)
        {
            // Land on whole pixels: no blur.
            float px = x * m.ScaleX + m.TransX, py = y * m.ScaleY + m.TransY;
            x += (MathF.Round(px) - px) / m.ScaleX;
            y += (MathF.Round(py) - py) / m.ScaleY;
        }
        using var p = alpha < 1 ? Vandrel.Engine.Draw.Fill(SKColors.White.Fade(alpha)) : null;
        c.DrawImage(e.Image, Vandrel.Engine.Draw.Box(x, y, w / zoom, h / zoom), new SKSamplingOptions(SKFilterMode.Linear), p);

        SKImage Make()
        {
            using var s = SKSurface.Create(new SKImageInfo(w, h, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
            s.Canvas.Scale(zoom);
            float outer = BaseZoom; BaseZoom = zoom;         // nested sprites are exact too
            paint(s.Canvas, Vandrel.Engine.Draw.Box(pad, pad, box.Width, box.Height));
            BaseZoom = outer;
            return s.Snapshot();
        }
    }
}
