using SkiaSharp;
using Vandrel.Engine;

namespace Vandrel.Gallery;

/// <summary>Icons, their symbols and the painted places.</summary>
sealed class Pictures : IArea
{
    public IEnumerable<Exhibit> Exhibits()
    {
        foreach (var row in Icons.All)
            yield return new($"icons/{row.Id}", 128, 128, c => Icons.Paint(c, row.Id, Draw.Box(4, 4, 120, 120)));
        foreach (var place in Places.All)
            yield return new($"places/{place.Name.Replace(' ', '_').ToLowerInvariant()}", 1080, 1920, c => new BackdropPainter(place).PaintField(c, 1080, 1920, 0, 3));
    }
}
