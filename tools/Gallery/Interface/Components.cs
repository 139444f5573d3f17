using SkiaSharp;

namespace Vandrel.Gallery;

sealed class Components : IArea
{
    public IEnumerable<Exhibit> Exhibits() => ComponentScenes.All.Select(s => new Exhibit($"elements/{s.Key}", s.Value.width, s.Value.height, c =>
    {
        var zoom = c.TotalMatrix.ScaleX;
        using var image = ComponentScenes.Draw(s.Key, zoom);
        c.DrawImage(image, SKRect.Create(s.Value.width, s.Value.height), new SKSamplingOptions(SKFilterMode.Linear));
    }));
}
