using SkiaSharp;
using Vandrel.Engine;

namespace Vandrel.Gallery;

/// <summary>Icons, their symbols and the painted places.</summary>
sealed class Pictures : IArea
{
    public IEnumerable<Exhibit> Exhibits()
    {
        foreach (var row in Icons.All)
            yield return new($"icons/{row.Id}", 128, 128, c => Icons.Paint(c, row.Id, Paints.Box(4, 4, 120, 120)));
        foreach (var file in Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "assets", "backgrounds"), "*.json",
            SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            var place = Backdrop.Load(file);
            var name = Path.GetFileName(Path.GetDirectoryName(file)) + (file.EndsWith("cursed.json") ? "-cursed" : "");
            yield return new($"places/{name}", 1080, 1920, c => place.Draw(c, 3));
            yield return new($"scenes/{name}", 500, 260, c => c.Scene(Paints.Box(0, 0, 500, 260), place, 24));
        }
        yield return new("kit/rewards", 1080, 900, Rewards);
        yield return new("kit/skills", 1080, 420, Skills);
    }

    public IEnumerable<string> Mistakes()
    {
        foreach (var row in Icons.All)
            foreach (var (glyph, palette) in ((string, string)[])[(row.Glyph, row.Palette), (row.Back, row.BackPalette), (row.Badge, row.BadgePalette)])
                if (glyph != "" && !Icons.Has(glyph, palette)) yield return $"icons.tsv: {row.Id} needs {glyph} in {palette}";
    }

    static void Rewards(SKCanvas c)
    {
        c.DrawRect(Paints.Box(0, 0, 1080, 900), Paints.Fill(Col.PanelDeep));
        c.Rays(300, 450, 640, Col.Gold);
        c.Scroll(Paints.Box(80, 120, 440, 660));
        c.Spot(300, 420, 190, Col.Purple);
        c.Cart(300, 440, 0.9f, "gem/gem");
        c.Spot(830, 260, 150, Col.Blue);
        Icons.Symbol(c, "chest", "chest", 830, 260, 180);
        c.Cart(830, 640, 0.8f, "coin/gold");
    }

    static void Skills(SKCanvas c)
    {
        c.DrawRect(Paints.Box(0, 0, 1080, 420), Paints.Fill(Col.Panel));
        for (var i = 0; i < 5; i++)
        {
            var box = Paints.Around(120 + i * 200, 120, 150);
            c.SkillFace(box, "sword/steel", i == 3, i == 4);
            if (i < 3) c.SkillRefill(box, i / 3f, Col.Hex("#8FE3FF"));
        }
        c.Chip(Paints.Box(40, 260, 240, 52), "Adventure", Col.Blue, "flag/flag");
        c.Chip(Paints.Box(300, 260, 200, 52), "Epic", Rarity.Epic.Colour());
        c.Toggle(Paints.Box(40, 335, 120, 60), 1);
    }
}
