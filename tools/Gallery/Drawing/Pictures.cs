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
        foreach (string file in Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "assets", "backgrounds"), "place.json", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            var place = Backdrop.Load(file);
            yield return new($"places/{Path.GetFileName(Path.GetDirectoryName(file))}", 1080, 1920, c => place.Draw(c, 3));
        }
    }
}
