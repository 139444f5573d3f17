using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>A hero's face. The frame's colour tells how far the hero has evolved.</summary>
public sealed class HeroPortrait : Portrait
{
    public const int LOCKED = -1;

    /// <summary>By evolve level, for everything that belongs to a hero: who has never evolved comes before the first rarity.</summary>
    public static readonly SKColor[] colorsHeroLevel = [new(0xB8, 0x99, 0x5F), .. Enum.GetValues<Rarity>()[1..].Select(static rarity => rarity.Colour())];

    public static string GetFigure(string heroId) => "heroes/" + heroId.ToLowerInvariant();

    public void SetHero(HeroDataBase hero) => SetHero(hero.id, hero.evolveLevel, hero.equippedSkin.index);

    /// <param name="evolveLevel"><see cref="LOCKED"/> for a hero that isn't known yet.</param>
    public void SetHero(string heroId, int evolveLevel, int skin = 0)
    {
        if (heroId != shown) figure = GetFigure(shown = heroId);
        this.skin = skin;
        locked = evolveLevel == LOCKED;
        if (!locked) color = colorsHeroLevel[evolveLevel];
    }

    string shown = "";
}

/// <summary>The magic sign on which a hero stands.</summary>
public sealed class HeroPentagram : Element
{
    public static readonly SKColor[] BaseColors = [.. "faf0c6 ffdb92 d8f878 6fffff ff81ff ffed6e ff83c6".Split(' ').Select(SKColor.Parse)];
    public static readonly SKColor[] GlowColors = [.. "ce9f5e b87f2f b2db0d 24b6ff 9315f3 ff7e00 f52399".Split(' ').Select(SKColor.Parse)];

    int evolveLevel;

    public void SetSprite(int evolveLevel) => Set(ref this.evolveLevel, evolveLevel);

    public override void Paint(SKCanvas canvas, SKRect box) => Sprite.Draw(canvas, evolveLevel, box, 40, static (c, box, level) =>
    {
        var (bright, glow) = (BaseColors[level], GlowColors[level]);
        c.Save();
        // Drawn as seen from above, then laid on the ground.
        c.Translate(box.MidX, box.MidY);
        c.Scale(box.Width / 200, box.Height / 200);
        c.Glow(0, 0, 128, glow.Fade(0.9f));
        c.Disc(0, 0, 96, glow.Fade(0.35f));
        using var star = Star(80);
        c.DrawPath(star, Paints.Pen(glow, 13));
        c.Ring(0, 0, 90, glow, 13);
        c.Ring(0, 0, 90, bright, 5);
        c.Ring(0, 0, 76, bright.Fade(0.7f), 2);
        c.DrawPath(star, Paints.Pen(bright, 5));
        c.Restore();
    });

    static SKPath Star(float radius)
    {
        Span<float> corners = stackalloc float[10];
        for (var i = 0; i < 5; i++)
            (corners[i * 2], corners[i * 2 + 1]) = (radius * MathF.Sin(i * 2 * MathF.Tau / 5), -radius * MathF.Cos(i * 2 * MathF.Tau / 5));
        return Paints.Poly(corners);
    }
}
