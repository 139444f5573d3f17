using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>One thing that came out of a chest.</summary>
public sealed record Loot(string sprite, SKColor color, string title)
{
    public string desc { get; init; } = "";

    /// <summary>Money, also if it was paid for a piece of gear that nobody needs.</summary>
    public CurrencyType? currency { get; init; }
    public double amount { get; init; }

    /// <summary>What the player had of it.</summary>
    public double before { get; init; }

    public Gear? gear { get; init; }

    /// <summary>Worth a firework: whatever is no money, and gear from epic on that its owner can use.</summary>
    public bool isTreasure => currency == null && gear is null or { level: >= GearScreen.EPIC };
    public Trinket? trinket { get; init; }

    /// <summary>All gear of its owner with the levels before, and its own place there.</summary>
    public (GearData data, int level)[] gears { get; init; } = [];
    public int slot => Array.FindIndex(gears, one => one.data == gear?.data);

    /// <summary>The last chest's loot, in the order in which it appears.</summary>
    public static IEnumerable<Loot> GetAll(Simulator sim)
    {
        var chests = sim.chests;
        if (chests.lootDropCredits > 0) yield return Money(CurrencyType.GEM, "UI_GEMS", chests.lootDropCredits, chests.creditsBeforeOpeningLootpack);
        if (chests.lootDropTokens > 0) yield return Money(CurrencyType.TOKEN, "UI_TOKENS", chests.lootDropTokens, chests.tokensBeforeOpeningLootpack);
        if (chests.lootDropScraps > 0) yield return Money(CurrencyType.SCRAP, "UI_SCRAPS", chests.lootDropScraps, chests.scrapsBeforeOpeningLootpack);
        foreach (var rune in chests.lootDropRunes) yield return new(UiData.GetSpriteRune(rune), Col.Purple, LM.Get(rune.nameKey)) { desc = rune.GetDesc() };

        var scraps = chests.scrapsBeforeOpeningLootpack + chests.lootDropScraps;
        var levels = chests.boughtHeroesCosmetic.Values.SelectMany(static gears => gears).ToDictionary(static gear => gear.data, static gear => gear.level);
        foreach (var (gear, change) in chests.lootDropGears.Zip(chests.lootDropGearChanges))
        {
            yield return new(UiData.GetSpriteGearIcon(gear.data), GearScreen.GetLevelColor(gear.level), LM.Get(gear.data.nameKey))
            {
                gear = gear, gears = [.. sim.GetHeroGears(gear.data.belongsTo).Select(data => (data, levels.GetValueOrDefault(data, GearPicture.NOT_LOOTED)))],
                desc = $"{{b:{gear.UniversalBonusPercentString(0)}}} {gear.UniversalBonusString()}\n"
                    + $"{{b:{gear.SkillBonusPercentString(0)}}} {{i:{UiData.GetSpriteSkillIconSkillScreen(gear.data.skillToLevelUp)}}} "
                    + LM.Get(gear.data.skillToLevelUp.nameKey),
                currency = change.scraps > 0 ? CurrencyType.SCRAP : null, amount = change.scraps, before = scraps,
            };
            scraps += change.scraps;
            if (change.scraps == 0) levels[gear.data] = gear.level;
        }
    }

    /// <summary>What was in a trinket box.</summary>
    public static IEnumerable<Loot> GetTrinkets(Simulator sim) =>
        sim.chests.lootDropTrinkets.Select(static trinket => new Loot("trinket/trinket", Col.Purple, LM.Get("UI_NEW_TRINKET")) { trinket = trinket,
            desc = trinket.GetDesc() });

    static Loot Money(CurrencyType type, string key, double amount, double before) =>
        new(UiData.currencySprites[(int)type], Col.Gold, LM.Get(key)) { currency = type, amount = amount, before = before };
}

/// <summary>What a chest may hold, short enough for its price tag.</summary>
public sealed class LootHint : Element
{
    (string sprite, string text)[] things = [];

    public void Show(params (string sprite, string text)[] things)
    {
        if (this.things.AsSpan().SequenceEqual(things)) return;
        this.things = things;
        Repaint();
    }

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        canvas.Round(box, 18, Col.Ink.Fade(0.55f));
        if (things is [var (sprite, text)])
        {
            // A lone thing has room beside its name.
            const float PICTURE = 92;
            var style = Styles.Label.At(34);
            var name = Math.Min(Text.Width(text, style) + 2, box.Width - PICTURE - 40);
            var left = box.MidX - (PICTURE + name) / 2;
            Icons.Named(canvas, sprite, left + 38, box.MidY, 76);
            canvas.Fit(text, Paints.Box(left + PICTURE, box.Top, name, box.Height), style, Align.Left);
            return;
        }
        var width = (box.Width - 16) / Math.Max(1, things.Length);
        for (var i = 0; i < things.Length; i++)
        {
            var cell = Paints.Box(box.Left + 8 + i * width, box.Top, width, box.Height);
            Icons.Named(canvas, things[i].sprite, cell.MidX, cell.Top + 34, 50);
            canvas.Fit(things[i].text, new SKRect(cell.Left + 4, cell.Bottom - 38, cell.Right - 4, cell.Bottom - 6), Styles.Label.At(26));
        }
    }
}
