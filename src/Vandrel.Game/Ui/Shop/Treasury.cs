/*
 * Paints the room behind the chests, either dark or lit as chosen in the constructor. Paint hands
 * the flag to PaintRoom, which works from back to front: wall with niche, shelves, floor, heaps of
 * coins, lamps, and the light over everything. Stone colours derive from one base colour, so
 * changing that recolours wall, shelf shadows and floor together. Positions are fixed numbers
 * around a middle of 540; the box matters mainly for how far the wall, floor and light reach.
 */
using SkiaSharp;
using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>The vault in which chests are opened. It lies in the dark, until one of them lights it.</summary>
sealed class Treasury(bool isLit) : Element
{
    /// <summary>Where the wall ends. What shines out of a chest shows on the wall only.</summary>
    public const float FLOOR = 1392;

    /// <summary>For the lit one while it is dark: invisible, but painted, so that no frame waits for it when it lights up.</summary>
    public const float UNLIT = 0.004f;

    /// <summary>
    /// The arch is a half circle around (540, 640) on straight sides. Its opening runs from 218 to
    /// 862, and the rim of stones reaches 84 further on both sides.
    /// </summary>
    const float MIDDLE = 540, ARCH = 640, INSIDE = 322, RIM = 84;

    static readonly SKColor night = new(0x12, 0x0B, 0x2B), carpet = new(0xB8, 0x36, 0x58), wood = new(0x7A, 0x4A, 0x4E), ember = new(0xF2, 0x8E, 0x3E);

    /// <summary>
    /// PaintRoom is static and gets isLit handed over, so it can't depend on anything else in the
    /// element.
    /// </summary>
    public override void Paint(SKCanvas canvas, SKRect box) => Sprite.Draw(canvas, isLit, box, 0, PaintRoom);

    static void PaintRoom(SKCanvas c, SKRect box, bool isLit)
    {
        var stone = isLit ? new SKColor(0xBE, 0x78, 0x84) : new SKColor(0x4C, 0x3E, 0x8E);
        PaintWall(c, box, stone, isLit);
        PaintShelf(c, 820, stone, "potion/potionred", "helmet/knight", isLeft: true);
        PaintShelf(c, 1080, stone, "book/bookred", "trinket/trinket", isLeft: true);
        PaintShelf(c, 820, stone, "armor/steel", "potion/potionblue", isLeft: false);
        PaintShelf(c, 1080, stone, "rune/rune", "sword/steel", isLeft: false);
        PaintFloor(c, box, stone);
        // The heaps come after the floor, or its joints would run across the coins.
        PaintHoard(c, 70, 1440, 250, 1);
        PaintHoard(c, 1010, 1440, 250, 2);
        foreach (var x in (float[])[100, 980]) PaintLamp(c, x, isLit);
        if (isLit)
        {
            c.Glow(MIDDLE, FLOOR, 900, Col.Gold.Fade(0.7f));
            // Clear up to 0.55 * 1500 = 825 around the foot of the chest, then darker towards the
            // corners.
            c.DrawRect(box, Paints.Fill(new SKPoint(MIDDLE, FLOOR), 1500, [night.Fade(0), night.Fade(0), night.Fade(0.5f)], [0, 0.55f, 1]));
            return;
        }
        // Only what comes in from above: a pale circle in which the chest will stand.
        c.DrawRect(box, Paints.Fill(new SKPoint(MIDDLE, FLOOR + 60), 1350, [night.Fade(0.12f), night.Fade(0.7f), night.Fade(0.9f)], [0, 0.36f, 1]));
        for (var i = 0; i < 5; i++)
        {
            // Each beam is narrower than the one before, from 130 down to 66 at the top. They
            // overlap, so the faint light adds up towards the middle and fades at the sides.
            float top = 130 - i * 16, bottom = 440 - i * 30;
            using var beam = Paints.Poly(MIDDLE - top, 0, MIDDLE + top, 0, MIDDLE + bottom, 1600, MIDDLE - bottom, 1600);
            c.DrawPath(beam, Paints.Fill(new SKPoint(0, 0), new SKPoint(0, 1600), [Col.Muted.Fade(0.07f), Col.Muted.Fade(0.015f)], [0, 1]));
        }
    }

    static void PaintWall(SKCanvas c, SKRect box, SKColor stone, bool isLit)
    {
        const float HEIGHT = 116, WIDTH = 232;
        c.DrawRect(box, Paints.Fill(stone.Shade().Mix(night, 0.3f)));
        // 12 rows of 116 end exactly at 1392, where the floor begins. Odd rows are shifted by half
        // a block, so i starts at -1; otherwise their first 116 units would stay bare.
        for (var row = 0; row * HEIGHT < FLOOR; row++)
            for (var i = -1; i < 6; i++)
            {
                var shade = Paints.Rnd(row * 31 + i, 1);
                var block = Paints.Box((i + row % 2 * 0.5f) * WIDTH, row * HEIGHT, WIDTH, HEIGHT).In(4);
                c.Round(block, 14, stone.Mix(night, 0.1f + 0.14f * shade));
                c.DrawLine(block.Left + 14, block.Top + 3, block.Right - 14, block.Top + 3, Paints.Pen(stone.Light(0.16f), 4));
            }
        // A niche behind the chest. What comes out of it is seen before a calm ground.
        using var niche = Arch(INSIDE);
        // The rim is filled dark first. The stones on top are slightly smaller than their places,
        // and what shows between them are the joints.
        using var rim = Arch(INSIDE + RIM);
        c.DrawPath(rim, Paints.Fill(Col.Ink.Fade(0.55f)));
        // Goes from the left over the top to the right. The odd number puts stone 5 right in the
        // middle, where the crown is drawn.
        for (var i = 0; i < 11; i++)
        {
            const float STEP = MathF.PI / 11;
            float from = MathF.PI + i * STEP + 0.012f, to = MathF.PI + (i + 1) * STEP - 0.012f;
            Stone(Point(from, INSIDE + 6), Point(from, INSIDE + RIM - 6), Point(to, INSIDE + RIM - 6), Point(to, INSIDE + 6), i);
        }
        // Takes just the values -1 and 1, for the left and the right post.
        for (var side = -1; side <= 1; side += 2)
            for (var i = 0; i < 6; i++)
            {
                // The last stone ends at 645 + 5 * 126 + 118 = 1393, one past the floor line.
                // PaintFloor comes later and covers that.
                float near = MIDDLE + side * (INSIDE + 6), far = MIDDLE + side * (INSIDE + RIM - 6), top = ARCH + 5 + i * 126;
                Stone(new(near, top), new(far, top), new(far, top + 118), new(near, top + 118), i);
            }
        c.DrawPath(niche, Paints.Fill(new SKRect(0, ARCH - INSIDE, 0, FLOOR), stone.Mix(night, isLit ? 0.55f : 0.72f),
            isLit ? ember : stone.Mix(night, 0.42f)));
        Icons.Symbol(c, "crown", "gold", MIDDLE, ARCH - INSIDE - RIM / 2, 118);

        // The corners have to follow the outline in order, or the shape would cross itself. Even
        // and odd stones differ in brightness so that neighbours stand apart.
        void Stone(SKPoint a, SKPoint b, SKPoint d, SKPoint e, int i)
        {
            using var shape = Paints.SoftPoly(8, a.X, a.Y, b.X, b.Y, d.X, d.Y, e.X, e.Y);
            c.DrawPath(shape, Paints.Fill(stone.Light(i % 2 == 0 ? 0.22f : 0.12f)));
        }
    }

    /// <summary>
    /// Because y grows downwards, angles from pi to 2 pi form the upper half: pi with radius 322
    /// gives (218, 640), the left end of the arch.
    /// </summary>
    static SKPoint Point(float angle, float radius) => new(MIDDLE + radius * MathF.Cos(angle), ARCH + radius * MathF.Sin(angle));

    /// <summary>
    /// Half is both the half width and the radius, so the sides meet the curve without a step. The
    /// caller owns the path and has to dispose it.
    /// </summary>
    static SKPath Arch(float half)
    {
        using var b = new SKPathBuilder();
        b.MoveTo(MIDDLE - half, FLOOR);
        b.LineTo(MIDDLE - half, ARCH);
        b.ArcTo(Paints.Around(MIDDLE, ARCH, half * 2), 180, 180, false);
        b.LineTo(MIDDLE + half, FLOOR);
        b.Close();
        return b.Detach();
    }

    static void PaintShelf(SKCanvas c, float y, SKColor stone, string first, string second, bool isLeft)
    {
        // Both shelves stick out 20 beyond a width of 1080, so they seem to go on outside the
        // picture.
        var left = isLeft ? -20 : 1080 - 128;
        c.Round(Paints.Box(left, y + 14, 148, 20), 6, stone.Mix(night, 0.6f));
        c.Round(Paints.Box(left, y, 148, 22), 6, wood.Light(0.2f), wood);
        // The height picks the name: a shelf at 820 shows the first, one at 1080 the second.
        Icons.Named(c, y < 1000 ? first : second, isLeft ? 62 : 1018, y - 52, 112);
    }

    static void PaintFloor(SKCanvas c, SKRect box, SKColor stone)
    {
        const float EYE = 980;
        var floor = box with { Top = FLOOR };
        c.DrawRect(floor, Paints.Fill(floor, stone.Shade().Mix(night, 0.28f), stone.Mix(night, 0.34f)));
        var joint = Paints.Pen(night.Fade(0.34f), 5);
        // All these joints aim at the point (540, 980) above the floor. They are 112 apart at the
        // wall; with a bottom at 1920 the factor is 940 / 412, so they end about 255 apart.
        for (var i = -9; i <= 9; i++) c.DrawLine(MIDDLE + i * 112, FLOOR, MIDDLE + i * 112 * (box.Bottom - EYE) / (FLOOR - EYE), box.Bottom, joint);
        // The steps grow by half each time, 54, 81, 121.5, which makes the nearer slabs look
        // larger.
        for (float y = FLOOR, step = 54; y < box.Bottom; y += step, step *= 1.5f) c.DrawLine(0, y, box.Right, y, joint);
        c.Oval(MIDDLE, 1608, 436, 112, night.Fade(0.6f));
        c.Oval(MIDDLE, 1600, 424, 102, Col.Gold.Shade());
        c.Oval(MIDDLE, 1600, 396, 90, carpet);
        c.DrawOval(MIDDLE, 1600, 350, 76, Paints.Pen(carpet.Light(0.3f), 5));
    }

    /// <summary>What kings forget in such rooms.</summary>
    static void PaintHoard(SKCanvas c, float x, float y, float size, int seed)
    {
        // The divisor 89f lets down run from exactly 0 to 1. At size 250 the heap is 20 to either
        // side at the top, 250 at the bottom, and 155 high. Later coins lie lower and cover the
        // earlier ones.
        for (var i = 0; i < 90; i++)
        {
            // From the top down: a heap is wider where it ends.
            float down = i / 89f, half = size * (0.08f + 0.92f * down), coinX = x + (Paints.Rnd(i, seed) * 2 - 1) * half, coinY = y - size * 0.62f * (1 - down);
            c.Oval(coinX, coinY + 5, 25, 11, Col.Gold.Shade().Shade());
            // Another seed than for the position, so that brightness isn't tied to how far left or
            // right a coin lies.
            c.Oval(coinX, coinY, 25, 11, Col.Gold.Mix(Col.Gold.Shade(), Paints.Rnd(i, seed + 9)));
            c.Oval(coinX - 2, coinY - 1, 15, 5, Col.Gold.Light(0.45f));
        }
    }

    static void PaintLamp(SKCanvas c, float x, bool isLit)
    {
        c.DrawLine(x, 0, x, 420, Paints.Pen(Col.Ink, 8));
        // Drawn before the lantern, which would otherwise vanish behind its own light.
        if (isLit) c.Glow(x, 474, 300, Col.Gold.Fade(0.8f));
        Icons.Symbol(c, "lantern", "lantern", x, 474, 130);
    }
}
