using SkiaSharp;

namespace Vandrel.Gallery;

/// <summary>Turns exhibits into PNG files: a few alone, or many with their names on a contact sheet.</summary>
static class Sheet
{
    const int WIDTH = 2100, HEIGHT = 2400, GAP = 12, NAME = 26;

    static readonly SKColor Ground = new(0xD9, 0xE6, 0xDC), Ink = new(0x2B, 0x1B, 0x3D);

    /// <summary>Beside each other, without names.</summary>
    public static void Draw(IReadOnlyList<Exhibit> row, float zoom, string file) =>
        Save(file, (int)(row.Sum(e => e.width + GAP) * zoom - GAP * zoom), (int)(row.Max(e => e.height) * zoom), c =>
        {
            c.Scale(zoom);
            foreach (var e in row)
            {
                c.Save();
                c.ClipRect(SKRect.Create(e.width, e.height));
                e.draw(c);
                c.Restore();
                c.Translate(e.width + GAP, 0);
            }
        });

    /// <summary>What doesn't fit on one page goes on to NAME-2.png and so on.</summary>
    public static void Draw(IReadOnlyList<Exhibit> exhibits, string name)
    {
        for (var page = 1; exhibits.Count > 0; page++) exhibits = [.. exhibits.Skip(DrawPage(exhibits, page == 1 ? name + ".png" : $"{name}-{page}.png"))];
    }

    static int DrawPage(IReadOnlyList<Exhibit> exhibits, string file)
    {
        var places = new List<SKPointI>();
        int x = GAP, y = GAP, row = 0, right = 0;
        foreach (var e in exhibits)
        {
            if (x > GAP && x + e.width > WIDTH) (x, y, row) = (GAP, y + row + GAP, 0);
            if (y > GAP && y + e.height > HEIGHT) break;
            places.Add(new(x, y));
            x += e.width + GAP;
            row = Math.Max(row, e.height + NAME);
            right = Math.Max(right, x);
        }
        Save(file, right, y + row + GAP, c =>
        {
            using var font = new SKFont(SKTypeface.Default, 18);
            using var ink = new SKPaint { Color = Ink, IsAntialias = true };
            for (var i = 0; i < places.Count; i++)
            {
                var (e, at) = (exhibits[i], places[i]);
                c.Save();
                c.ClipRect(SKRect.Create(at.X, at.Y, e.width, e.height + NAME));
                c.DrawText(e.name[(e.name.LastIndexOf('/') + 1)..], at.X + 2, at.Y + e.height + 18, SKTextAlign.Left, font, ink);
                c.Translate(at.X, at.Y);
                c.ClipRect(SKRect.Create(e.width, e.height));
                e.draw(c);
                c.Restore();
            }
        });
        return places.Count;
    }

    static void Save(string file, int width, int height, Action<SKCanvas> draw)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        surface.Canvas.Clear(Ground);
        draw(surface.Canvas);
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 90);
        if (Path.GetDirectoryName(Path.GetFullPath(file)) is { } folder) Directory.CreateDirectory(folder);
        using var stream = File.Create(file);
        data.SaveTo(stream);
        Console.WriteLine(Path.GetFullPath(file));
    }
}
