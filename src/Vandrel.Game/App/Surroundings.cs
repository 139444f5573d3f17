using SkiaSharp;
using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>
/// The country around the picture, in a window that isn't nine to sixteen. A worker paints it anew when the window or the place changes; until then the
/// old one is stretched.
/// </summary>
public sealed class Surroundings
{
    /// <summary>So much further along the road, in its own units. The same houses twice would look like a mirror.</summary>
    const float ELSEWHERE = 900;

    Task<SKImage>? painting;
    SKImage? shown;
    (Backdrop? place, int width, int height) painted;

    /// <summary>The largest picture of nine to sixteen that a window holds, in its middle.</summary>
    public static SKRectI Fit(int width, int height)
    {
        var w = Math.Max(1, Math.Min(width, (int)MathF.Round(height * BattleCamera.WIDTH / BattleCamera.HEIGHT)));
        var h = Math.Max(1, Math.Min(height, (int)MathF.Round(width * BattleCamera.HEIGHT / BattleCamera.WIDTH)));
        // Less than a finger's breadth is no room for scenery.
        if (width - w <= 2) w = width;
        if (height - h <= 2) h = height;
        return SKRectI.Create((width - w) / 2, (height - h) / 2, w, h);
    }

    public void Draw(SKCanvas canvas, int width, int height, Backdrop? place, Changes? changes = null)
    {
        if (painting is { IsCompleted: true } done)
        {
            shown?.Dispose();
            (shown, painting) = (done.Result, null);
        }
        if (painting == null && place != null && painted != (place, width, height))
        {
            painted = (place, width, height);
            painting = Task.Run(() => Paint(place, width, height));
        }
        changes?.Add((object?)shown ?? this, new SKRect(0, 0, width, height));
        var picture = Fit(width, height);
        canvas.Save();
        canvas.ClipRect(picture, SKClipOperation.Difference);
        if (shown == null) canvas.Clear(Col.PanelDeep);
        else canvas.DrawImage(shown, new SKRect(0, 0, width, height), new SKSamplingOptions(SKFilterMode.Linear));
        canvas.Restore();
    }

    static SKImage Paint(Backdrop place, int width, int height)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        var canvas = surface.Canvas;
        SKRect all = new(0, 0, width, height), picture = Fit(width, height);
        place.At(Daylight.Dusk).Paint(canvas, all, ELSEWHERE);
        // It is a frame, and no second stage.
        canvas.DrawRect(all, Paints.Fill(Col.PanelDeep.Fade(0.4f)));
        canvas.SoftShadow(picture, 0, 0, picture.Width * 0.05f, 0.8f);
        var line = picture.Width * 0.008f;
        canvas.DrawRect(SKRect.Inflate(picture, line, line), Paints.Fill(Col.Ink));
        return surface.Snapshot();
    }
}
