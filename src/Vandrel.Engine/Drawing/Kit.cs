using SkiaSharp;

namespace Vandrel.Engine;

public enum Tone { Green, Blue, Gold, Red }

/// <summary>
/// The look of the interface. Every function draws one component into a box, has no memory and no side effect;
/// input and animation belong to the caller, which passes the state in.
/// </summary>
public static partial class Kit
{
    public static SKColor Colour(this Tone t) => t switch { Tone.Green => Col.Green, Tone.Blue => Col.Blue, Tone.Gold => Col.Gold, _ => Col.Red };

    /// <summary>Indigo panel: the ground for lists and popups.</summary>
    public static void Panel(this SKCanvas c, SKRect r, float radius = Dim.RadiusL, bool shadow = true) => Sprite.Draw(c, (radius, shadow), r, 50,
        static (c, r, o) =>
    {
        if (o.shadow) c.SoftShadow(r, o.radius, 14, 16, 0.5f);
        c.Round(r, o.radius, Col.Ink);
        c.Round(r.In(4), o.radius - 4, Col.PanelEdge.Light(0.12f), Col.PanelEdge.Mix(Col.Panel, 0.45f));
        var face = r.In(10);
        c.Round(face, o.radius - 10, Col.PanelLight, Col.Panel);
        Weave(c, face, o.radius - 10);
        c.RoundLine(face, o.radius - 10, Col.Ink.Fade(0.45f), 2);
    });

    /// <summary>Faint diamond weave that keeps large panels from looking like flat boxes.</summary>
    static void Weave(SKCanvas c, SKRect r, float radius)
    {
        const float SIZE = 44;
        c.Save();
        c.ClipRound(r, radius);
        for (var row = 0; row * SIZE / 2 < r.Height + SIZE; row++)
            for (var x = r.Left + (row % 2 == 0 ? 0 : SIZE); x < r.Right + SIZE; x += SIZE * 2)
            {
                var y = r.Top + row * SIZE / 2;
                using var diamond = Paints.Poly(x, y - SIZE / 2 + 3, x + SIZE - 6, y, x, y + SIZE / 2 - 3, x - SIZE + 6, y);
                c.DrawPath(diamond, Paints.Fill(Col.White.Fade(0.022f)));
            }
        c.Restore();
    }

    /// <summary>Sunken area inside a panel: nothing to touch.</summary>
    public static void Well(this SKCanvas c, SKRect r, float radius = Dim.RadiusM)
    {
        c.Round(r, radius, Col.PanelDeep.Mix(Col.Ink, 0.4f));
        c.Round(new SKRect(r.Left, r.Top + 4, r.Right, r.Bottom), radius, Col.PanelDeep);
        c.RoundLine(r.In(1), radius, Col.PanelEdge.Fade(0.35f), 2);
    }

    /// <summary>Cream card: one thing in a list. Nobody can touch a locked one yet, so it lies deeper than the others.</summary>
    public static void Card(this SKCanvas c, SKRect r, bool selected = false, bool locked = false, float radius = Dim.RadiusM)
    {
        if (locked) c.Well(r, radius);
        else Sprite.Draw(c, (selected, radius), r, 4, static (c, r, o) =>
        {
            c.Round(r, o.radius, o.selected ? Col.Gold : Col.Ink);
            c.Round(r.In(Dim.Line), o.radius - 4, Col.PaperShade.Shade(0.35f));
            var face = new SKRect(r.Left + 4, r.Top + 4, r.Right - 4, r.Bottom - 4 - Dim.Lip);
            c.Round(face, o.radius - 4, Col.Paper.Light(0.35f), Col.Paper);
            c.RoundLine(face.In(2.5f), o.radius - 6, Col.White.Fade(0.75f), 3);
            if (o.selected) c.RoundLine(r, o.radius, Col.Ink, 3);
        });
    }

    /// <summary>Title ribbon with folded ends, centred on the upper edge of a panel.</summary>
    public static void Ribbon(this SKCanvas c, SKRect r, string title, Tone tone = Tone.Red)
    {
        var col = tone.Colour();
        float h = r.Height, tail = h * 0.62f, drop = h * 0.2f;
        for (var side = -1; side <= 1; side += 2)
        {
            var e = side < 0 ? r.Left : r.Right;
            using var end = Paints.SoftPoly(4, e + side * tail, r.Top + drop, e - side * h * 0.42f, r.Top + drop, e - side * h * 0.42f, r.Bottom + drop,
                e + side * tail, r.Bottom + drop, e + side * tail * 0.52f, r.MidY + drop);
            c.DrawPath(end, Paints.Pen(Col.Ink, 8));
            c.DrawPath(end, Paints.Fill(col.Shade()));
            using var fold = Paints.Poly(e, r.Bottom, e - side * h * 0.42f, r.Bottom, e - side * h * 0.42f, r.Bottom + drop);
            c.DrawPath(fold, Paints.Pen(Col.Ink, 4));
            c.DrawPath(fold, Paints.Fill(col.Shade().Shade().Shade()));
        }
        c.Round(r.In(-4), 10, Col.Ink);
        c.Round(r, 7, col.Light(0.22f), col);
        c.Round(new SKRect(r.Left, r.Bottom - 7, r.Right, r.Bottom), 4, col.Shade());
        using var dashes = SKPathEffect.CreateDash([14, 9], 0);
        var stitch = Paints.Pen(Col.White.Fade(0.38f), 3);
        stitch.PathEffect = dashes;
        c.DrawLine(r.Left + 12, r.Top + 9, r.Right - 12, r.Top + 9, stitch);
        c.DrawLine(r.Left + 12, r.Bottom - 16, r.Right - 12, r.Bottom - 16, stitch);
        c.Fit(title, r.In(h * 0.35f, 0).Move(0, -3), Styles.Title.At(h * 0.56f));
    }

    /// <summary>Thin line with a diamond between groups.</summary>
    public static void Divider(this SKCanvas c, float x1, float x2, float y, bool onPaper = false)
    {
        var col = onPaper ? Col.PaperShade.Shade(0.3f) : Col.PanelEdge;
        var m = (x1 + x2) / 2;
        var fading = Paints.Fill(new(x1, 0), new SKPoint(x2, 0), [col.WithAlpha(0), col, col, col.WithAlpha(0)], [0, 0.2f, 0.8f, 1]);
        c.DrawRect(Paints.Box(x1, y - 1.5f, m - 16 - x1, 3), fading);
        c.DrawRect(Paints.Box(m + 16, y - 1.5f, x2 - m - 16, 3), fading);
        using var d = Paints.Poly(m, y - 8, m + 8, y, m, y + 8, m - 8, y);
        c.DrawPath(d, Paints.Fill(col));
    }

    /// <summary>A paper that was unrolled for good or bad news. Its rolls reach 52 beyond the sides.</summary>
    public static void Scroll(this SKCanvas c, SKRect r)
    {
        c.SoftShadow(r, 20, 16, 24, 0.6f);
        c.Round(r.In(-5), 14, Col.Ink);
        c.Round(r, 9, Col.Paper.Light(0.3f), Col.Paper.Mix(Col.PaperShade, 0.35f));
        c.RoundLine(r.In(22), 12, Col.PaperShade.Shade(0.25f).Fade(0.8f), 4);
        Roll(c, r, r.Top - 34);
        Roll(c, r, r.Bottom - 30);

        static void Roll(SKCanvas c, SKRect paper, float y)
        {
            var roll = Paints.Box(paper.Left - 42, y, paper.Width + 84, 64);
            c.SoftShadow(roll, 32, 8, 8, 0.4f);
            for (var side = -1; side <= 1; side += 2)
            {
                var x = side < 0 ? roll.Left - 10 : roll.Right + 10;
                c.Disc(x, roll.MidY, 30, Col.Ink);
                c.Disc(x, roll.MidY, 25, Col.Gold);
                c.Oval(x - 6, roll.MidY - 8, 9, 7, Col.White.Fade(0.7f));
            }
            c.Round(roll.In(-5), 34, Col.Ink);
            c.Round(roll, 30, Col.Hex("#FFF9EA"), Col.PaperShade.Shade(0.3f));
            c.Round(Paints.Box(roll.Left + 30, roll.Top + 10, roll.Width - 60, 8), 4, Col.White.Fade(0.8f));
        }
    }

    /// <summary>Sun rays behind a reward. Turning them is the caller's part.</summary>
    public static void Rays(this SKCanvas c, float x, float y, float radius, SKColor colour, int count = 16)
    {
        for (var i = 0; i < count; i++)
        {
            float a = i * MathF.Tau / count + 0.1f, half = MathF.PI / count * 0.45f;
            using var ray = Paints.Poly(x, y, x + radius * MathF.Cos(a - half), y + radius * MathF.Sin(a - half), x + radius * MathF.Cos(a + half),
                y + radius * MathF.Sin(a + half));
            c.DrawPath(ray, Paints.Fill(new(x, y), radius, [colour.Fade(0.42f), colour.WithAlpha(0)], [0, 1]));
        }
        c.Glow(x, y, radius * 0.55f, colour.Fade(0.4f));
    }

    /// <summary>Round stage with a golden rim for one picture.</summary>
    public static void Spot(this SKCanvas c, float x, float y, float radius, SKColor colour)
    {
        c.Disc(x, y, radius, Col.Ink);
        c.Disc(x, y, radius - 5, Col.Gold.Light(0.3f));
        c.Disc(x, y, radius - 16, Col.Ink);
        c.Save();
        c.ClipRound(Paints.Around(x, y, (radius - 19) * 2), radius - 19);
        var box = Paints.Around(x, y, radius * 2);
        c.DrawRect(box, Paints.Fill(box, colour.Light(0.35f), colour.Shade()));
        c.Glow(x, y, radius * 0.8f, Col.White.Fade(0.4f));
        c.Restore();
    }

    /// <summary>A small cart full of one thing, 300 wide at scale 1, its middle at (x, y).</summary>
    public static void Cart(this SKCanvas c, float x, float y, float scale, string symbol)
    {
        c.Save();
        c.Translate(x, y);
        c.Scale(scale);
        ReadOnlySpan<(float x, float y, float size, float turn)> heap = [(-78, -52, 88, -18), (76, -54, 88, 16), (0, -88, 104, 0), (-40, -24, 92, 10),
            (42, -22, 92, -12)];
        foreach (var at in heap)
        {
            c.Save();
            c.Translate(at.x, at.y);
            c.RotateDegrees(at.turn);
            Icons.Named(c, symbol, 0, 0, at.size);
            c.Restore();
        }
        using var body = Paints.SoftPoly(12, -142, -14, 142, -14, 112, 84, -112, 84);
        c.DrawPath(body, Paints.Pen(Col.Ink, 12));
        c.DrawPath(body, Paints.Fill(new SKRect(0, -14, 0, 84), Col.Wood.Light(0.2f), Col.Wood.Shade()));
        for (float seam = 16; seam <= 48; seam += 32) c.DrawLine(-128 + seam * 0.2f, seam, 128 - seam * 0.2f, seam, Paints.Pen(Col.Wood.Shade().Shade(), 5));
        c.Round(Paints.Box(-154, -28, 308, 26), 13, Col.Ink);
        c.Round(Paints.Box(-149, -23, 298, 16), 8, Col.Gold, Col.Gold.Shade());
        for (var side = -1; side <= 1; side += 2)
        {
            float wheel = side * 72;
            c.Disc(wheel, 92, 42, Col.Ink);
            c.Disc(wheel, 92, 35, Col.Wood);
            c.Disc(wheel, 92, 24, Col.Ink);
            c.Disc(wheel, 92, 19, Col.Wood.Light(0.3f));
            c.Disc(wheel, 92, 8, Col.Ink);
        }
        c.Restore();
    }

    /// <summary>A painted place behind a card's rounded corners.</summary>
    public static void Scene(this SKCanvas c, SKRect r, Backdrop place, float radius, float scroll = 0, float zoom = 1) =>
        Sprite.Draw(c, (place, radius, scroll, zoom), r, 0, static (c, r, o) =>
        {
            c.Save();
            c.ClipRound(r, o.radius);
            var h = Math.Max(r.Height, r.Width * 0.62f) * o.zoom;
            o.place.Paint(c, Paints.Box(r.Left, r.Bottom - h, r.Width, h), o.scroll);
            c.Restore();
        });

    /// <summary>A face in a frame; a locked one is a mere shape.</summary>
    public static void Portrait(this SKCanvas c, SKRect r, CharacterArt art, int skin, SKColor frame, bool locked = false) =>
        Sprite.Draw(c, (art, skin, frame, locked), r, 2, static (c, r, o) =>
        {
            var col = o.locked ? Col.Hex("#4A4280") : o.frame;
            c.Round(r, 20, Col.Ink);
            c.Round(r.In(4), 16, col.Light(0.5f), col.Shade(0.5f));
            var inner = r.In(10);
            c.Round(inner.In(-2), 13, Col.Ink.Fade(0.7f));
            c.Round(inner, 11, o.locked ? Col.Hex("#5A4F96") : col.Mix(Col.Hex("#6FB4E8"), 0.84f).Light(0.4f),
                o.locked ? Col.Hex("#3A3268") : col.Mix(Col.Hex("#3A4E9A"), 0.78f));
            c.Save();
            c.ClipRound(inner, 11);
            if (!o.locked) c.Glow(inner.MidX, inner.MidY, inner.Width * 0.6f, Col.White.Fade(0.35f));
            Face(c, inner, o.art, o.skin, o.locked);
            c.Restore();
            c.RoundLine(inner.In(1.5f), 10, Col.White.Fade(o.locked ? 0.1f : 0.45f), 2.5f);
        });

    /// <summary>A face in a small disc: whose it is.</summary>
    public static void Owner(this SKCanvas c, SKRect r, CharacterArt art, int skin) => Sprite.Draw(c, (art, skin), r, 2, static (c, r, o) =>
    {
        var radius = r.Width / 2;
        c.Disc(r.MidX, r.MidY, radius, Col.Ink);
        c.Disc(r.MidX, r.MidY, radius - 4, Col.Paper);
        c.Save();
        c.ClipRound(r.In(4), radius - 4);
        Face(c, r.In(4), o.art, o.skin, false);
        c.Restore();
    });

    static void Face(SKCanvas c, SKRect r, CharacterArt art, int skin, bool locked)
    {
        using var dark = SKColorFilter.CreateBlendMode(Col.Hex("#1A1338"), SKBlendMode.SrcIn);
        if (locked)
        {
            var layer = Paints.Fill(SKColors.White);
            layer.ColorFilter = dark;
            c.SaveLayer(layer);
        }
        // A shape needs its surroundings to be guessed.
        var k = Math.Min(r.Width, r.Height) / art.face.Height * (locked ? 0.72f : 1);
        var figure = new Skeleton(art) { skin = skin };
        figure.Apply(art.idle, 0.1f, false);
        figure.Draw(c, r.MidX - art.face.MidX * k, r.MidY - art.face.MidY * k, k);
        if (locked) c.Restore();
    }
}
