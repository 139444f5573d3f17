using SkiaSharp;

namespace Vandrel.Engine;

public static partial class Kit
{
    /// <summary>The raised body of every button. Returns the face, moved down while pressed.</summary>
    public static SKRect Body(this SKCanvas c, SKRect r, SKColor colour, bool pressed = false, float radius = Dim.RadiusM)
    {
        Sprite.Draw(c, (colour, pressed, radius), r, 18, static (c, r, o) => PaintBody(c, r, o.colour, o.pressed, o.radius));
        return new SKRect(r.Left + 4, r.Top + 4 + (pressed ? Dim.Lip : 0), r.Right - 4, r.Bottom - 4 - (pressed ? 2 : Dim.Lip));
    }

    static void PaintBody(SKCanvas c, SKRect r, SKColor col, bool pressed, float radius)
    {
        if (!pressed) c.SoftShadow(r, radius, 5, 4, 0.35f);
        var sink = pressed ? Dim.Lip : 0;
        c.Round(new SKRect(r.Left, r.Top + sink, r.Right, r.Bottom), radius, Col.Ink);
        var inner = new SKRect(r.Left + 4, r.Top + 4 + sink, r.Right - 4, r.Bottom - 4);
        c.Round(inner, radius - 4, col.Shade().Shade(0.6f));
        var face = new SKRect(inner.Left, inner.Top, inner.Right, inner.Bottom - (pressed ? 2 : Dim.Lip));
        c.Round(face, radius - 4, col.Light(pressed ? 0.05f : 0.28f), pressed ? col.Shade(0.25f) : col);
        if (!pressed)
        {
            // Gloss on the upper half and a bright rim: the light comes from above.
            c.Save();
            c.ClipRound(face.In(4), radius - 7);
            c.Oval(face.MidX, face.Top, face.Width * 0.72f, face.Height * 0.5f, Col.White.Fade(0.17f));
            c.Restore();
        }
        c.RoundLine(face.In(1.5f), radius - 5, Col.White.Fade(pressed ? 0.12f : 0.42f), 2.5f);
    }

    /// <summary>Currency symbol and amount, centred as one group.</summary>
    public static void Price(this SKCanvas c, SKRect r, string amount, string symbol, TextStyle t) => Labelled(c, r, amount, symbol, t,
        t.Size * 1.16f, t.Size * 0.2f);

    static void Labelled(SKCanvas c, SKRect r, string text, string symbol, TextStyle t, float size, float gap)
    {
        float w = Math.Min(Text.Width(text, t), r.Width - size - gap), x = r.MidX - (size + gap + w) / 2;
        Icons.Named(c, symbol, x + size / 2, r.MidY, size);
        c.Fit(text, new SKRect(x + size + gap, r.Top, x + size + gap + w + 1, r.Bottom), t, Align.Left);
    }

    /// <summary>A skill button without what changes in every frame.</summary>
    /// <param name="icon">From the table.</param>
    public static void SkillFace(this SKCanvas c, SKRect box, string icon, bool full, bool dead = false) =>
        Sprite.Draw(c, (icon, full, dead), box, box.Width * 0.2f, static (c, b, o) => PaintSkill(c, b, o.icon, Icons.Element(o.icon), o.full, o.dead));

    /// <summary>What is missing lies in the dark, the rim shows what is there.</summary>
    public static void SkillRefill(this SKCanvas c, SKRect box, float ready, SKColor rim)
    {
        var r = box.Width / 2;
        c.DrawArc(Paints.Around(box.MidX, box.MidY, r * 1.66f - 6), -90 + 360 * ready, 360 * (1 - ready), true, Paints.Fill(Col.PanelDeep.Fade(0.66f)));
        c.DrawArc(Paints.Around(box.MidX, box.MidY, r * 1.83f - 2), -90, 360 * ready, false, Paints.Pen(rim, r * 0.1f));
    }

    static void PaintSkill(SKCanvas c, SKRect box, string symbol, SKColor element, bool full, bool dead)
    {
        float x = box.MidX, y = box.MidY, r = box.Width / 2, f = r * 0.83f - 3;
        if (full && !dead) c.Glow(x, y, r * 1.32f, Col.Gold.Fade(0.75f));
        c.SoftShadow(box, r, 8, 7, 0.5f);
        c.Disc(x, y, r, Col.Ink);
        var metal = full && !dead ? Col.Gold : Col.Hex("#9C92C8");
        c.DrawCircle(x, y, r - 4, Paints.Fill(new(x, y - r), new SKPoint(x, y + r), [metal.Light(0.6f), metal, metal.Shade()], [0, 0.45f, 1]));
        c.Disc(x, y, r * 0.83f, Col.Ink);
        var e = dead ? Col.Grey : element;
        c.DrawCircle(x, y, f, Paints.Fill(new(x - f * 0.25f, y - f * 0.4f), f * 1.5f, [e.Light(0.38f), e, e.Shade().Shade()], [0, 0.45f, 1]));
        if (symbol.Contains('/')) Icons.Named(c, symbol, x, y, f * 1.42f);
        else Icons.Bare(c, symbol, Paints.Around(x, y, f * 1.42f));
        if (dead) c.DrawCircle(x, y, f, Paints.Fill(Col.PanelDeep.Fade(0.66f)));
        if (!full || dead) return;
        c.Save();
        c.ClipRect(new SKRect(x - r, y - r, x + r, y - f * 0.1f));
        c.Oval(x, y - f * 0.52f, f * 0.78f, f * 0.38f, Col.White.Fade(0.16f));
        c.Restore();
    }

    /// <param name="on">0 to 1, so that it can slide.</param>
    public static void Toggle(this SKCanvas c, SKRect r, float on)
    {
        float h = r.Height, rad = h / 2, x = r.Left + rad + (r.Width - h) * on;
        var track = Col.Hex("#5A4F92").Mix(Col.Green, on);
        c.Round(r, rad, Col.Ink);
        c.Round(r.In(4), rad - 4, track.Shade(), track);
        c.Disc(x, r.MidY + 3, rad - 2, Col.Ink);
        c.Disc(x, r.MidY + 1, rad - 6, Col.PaperShade);
        c.Disc(x, r.MidY - 2, rad - 6, Col.Paper.Light(0.5f));
        if (on > 0.5f) Icons.Small(c, "check", "green", x, r.MidY - 2, h * 0.46f);
    }

    /// <summary>Progress and health bars.</summary>
    /// <param name="ghost">The value before the last hit, shown pale behind it.</param>
    /// <param name="cuts">Number of segments.</param>
    public static void Bar(this SKCanvas c, SKRect r, float value, SKColor colour, float ghost = 0, int cuts = 0, string? label = null)
    {
        float rad = r.Height / 2, line = Math.Clamp(r.Height * 0.14f, 2.5f, 4);
        c.Round(r, rad, Col.Ink);
        var t = r.In(line);
        c.Round(t, rad - line, Col.PanelDeep.Mix(Col.Panel, 0.4f));
        c.Save();
        c.ClipRound(t, rad - line);
        if (ghost > value) c.DrawRect(Paints.Box(t.Left, t.Top, t.Width * ghost, t.Height), Paints.Fill(Col.Hex("#FFF0C8")));
        if (value > 0)
        {
            var f = Paints.Box(t.Left, t.Top, Math.Max(t.Width * value, t.Height * 0.7f), t.Height);
            c.DrawRect(f, Paints.Fill(f, colour.Light(0.25f), colour.Shade(0.45f)));
            c.DrawRect(Paints.Box(f.Left, f.Top + f.Height * 0.14f, f.Width, f.Height * 0.24f), Paints.Fill(Col.White.Fade(0.36f)));
            if (value < 1) c.DrawRect(Paints.Box(f.Right - 3, f.Top, 3, f.Height), Paints.Fill(Col.White.Fade(0.8f)));
        }
        for (var i = 1; i < cuts; i++) c.DrawRect(Paints.Box(t.Left + t.Width * i / cuts - 1.5f, t.Top, 3, t.Height), Paints.Fill(Col.Ink.Fade(0.55f)));
        c.Restore();
        if (label != null) c.Fit(label, r.In(r.Height * 0.5f, 0), Styles.Label.At(Math.Clamp(r.Height * 0.74f, 18, 30)));
    }

    /// <summary>Red count on a corner: something waits here.</summary>
    public static void Badge(this SKCanvas c, float x, float y, string text = "!", float size = 42)
    {
        var t = Styles.Tiny.At(size * 0.58f);
        var w = Math.Max(size, Text.Width(text, t) + size * 0.56f);
        var r = Paints.Box(x - w / 2, y - size / 2, w, size);
        c.Round(r, size / 2, Col.Ink);
        c.Round(r.In(3.5f), size / 2 - 3.5f, Col.Red.Light(0.2f), Col.Red.Shade(0.3f));
        c.Fit(text, r, t);
    }

    /// <summary>Small coloured label with round ends, for names and kinds.</summary>
    public static void Chip(this SKCanvas c, SKRect r, string text, SKColor colour, string? symbol = null)
    {
        c.Round(r, r.Height / 2, Col.Ink);
        c.Round(r.In(3), r.Height / 2 - 3, colour.Light(0.25f), colour.Shade(0.3f));
        if (symbol != null) Icons.Named(c, symbol, r.Left + r.Height * 0.55f, r.MidY, r.Height * 0.8f);
        c.Fit(text, new SKRect(r.Left + (symbol == null ? 12 : r.Height * 1.05f), r.Top, r.Right - 12, r.Bottom), Styles.Label.At(r.Height * 0.58f));
    }
}
