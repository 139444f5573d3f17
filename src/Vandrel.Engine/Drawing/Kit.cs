using SkiaSharp;

namespace Vandrel.Engine;

public enum Tone { Green, Blue, Gold, Red }
public enum ButtonState { Normal, Pressed, Disabled, CannotAfford }

/// <summary>
/// Interface components. Every function draws one component into a box, has no memory and no side effect;
/// input and animation belong to the caller, which passes the state in.
/// </summary>
public static class Kit
{
    public static SKColor Colour(this Tone t) => t switch { Tone.Green => Col.Green, Tone.Blue => Col.Blue, Tone.Gold => Col.Gold, _ => Col.Red };

    // ---------------------------------------------------------------- surfaces

    /// <summary>Indigo panel: the ground for lists and popups.</summary>
    public static void Panel(this SKCanvas c, SKRect r, float radius = Dim.RadiusL, bool shadow = true) =>
        Sprite.Draw(c, ("panel", radius, shadow), r, 50, (k, b) => DrawPanel(k, b, radius, shadow));

    static void DrawPanel(SKCanvas c, SKRect r, float radius, bool shadow)
    {
        if (shadow) c.SoftShadow(r, radius, 14, 16, .5f);
        c.Round(r, radius, Col.Ink);
        c.Round(r.In(4), radius - 4, Col.PanelEdge.Light(.12f), Col.PanelEdge.Mix(Col.Panel, .45f));
        var face = r.In(10);
        c.Round(face, radius - 10, Col.PanelLight, Col.Panel);
        Weave(c, face, radius - 10);
        c.RoundLine(face, radius - 10, Col.Ink.Fade(.45f), 2);
    }

    /// <summary>Faint diamond weave that keeps large panels from looking like flat boxes.</summary>
    static void Weave(SKCanvas c, SKRect r, float radius)
    {
        c.Save();
        using var clip = new SKRoundRect(r, radius, radius);
        c.ClipRoundRect(clip, antialias: true);
        using var p = Draw.Fill(Col.White.Fade(.022f));
        const float s = 44;
        for (int row = 0; row * s / 2 < r.Height + s; row++)
            for (float x = r.Left + (row % 2 == 0 ? 0 : s); x < r.Right + s; x += s * 2)
            {
                float y = r.Top + row * s / 2;
                using var d = Draw.Poly(x, y - s / 2 + 3, x + s - 6, y, x, y + s / 2 - 3, x - s + 6, y);
                c.DrawPath(d, p);
            }
        c.Restore();
    }

    /// <summary>Sunken area inside a panel.</summary>
    public static void Well(this SKCanvas c, SKRect r, float radius = Dim.RadiusM)
    {
        c.Round(r, radius, Col.PanelDeep.Mix(Col.Ink, .4f));
        c.Round(new SKRect(r.Left, r.Top + 4, r.Right, r.Bottom), radius, Col.PanelDeep);
        c.RoundLine(r.In(1), radius, Col.PanelEdge.Fade(.35f), 2);
    }

    /// <summary>Cream card: one thing in a list.</summary>
    public static void Card(this SKCanvas c, SKRect r, bool selected = false, bool locked = false, float radius = Dim.RadiusM) =>
        Sprite.Draw(c, ("card", selected, locked, radius), r, 4, (k, b) => DrawCard(k, b, selected, locked, radius));

    static void DrawCard(SKCanvas c, SKRect r, bool selected, bool locked, float radius)
    {
        var paper = locked ? Col.Hex("#B8AECF") : Col.Paper;
        var lip = locked ? Col.Hex("#8A7FA8") : Col.PaperShade.Shade(.35f);
        c.Round(r, radius, selected ? Col.Gold : Col.Ink);
        c.Round(r.In(Dim.Line), radius - 4, lip);
        var face = new SKRect(r.Left + 4, r.Top + 4, r.Right - 4, r.Bottom - 4 - Dim.Lip);
        c.Round(face, radius - 4, paper.Light(.35f), paper);
        c.RoundLine(face.In(2.5f), radius - 6, Col.White.Fade(locked ? .25f : .75f), 3);
        if (selected) c.RoundLine(r, radius, Col.Ink, 3);
    }

    /// <summary>Title ribbon with folded ends, centred on the upper edge of a panel.</summary>
    public static void Ribbon(this SKCanvas c, SKRect r, string title, Tone tone = Tone.Red)
    {
        var col = tone.Colour();
        float h = r.Height, tail = h * .62f, drop = h * .2f;
        foreach (int side in new[] { -1, 1 })
        {
            float e = side < 0 ? r.Left : r.Right;
            using var end = Draw.SoftPoly(4, e + side * tail, r.Top + drop, e - side * h * .42f, r.Top + drop, e - side * h * .42f, r.Bottom + drop, e + side * tail, r.Bottom + drop, e + side * tail * .52f, r.MidY + drop);
            c.DrawPath(end, Draw.Pen(Col.Ink, 8));
            c.DrawPath(end, Draw.Fill(col.Shade()));
            using var fold = Draw.Poly(e, r.Bottom, e - side * h * .42f, r.Bottom, e - side * h * .42f, r.Bottom + drop);
            c.DrawPath(fold, Draw.Pen(Col.Ink, 4));
            c.DrawPath(fold, Draw.Fill(col.Shade().Shade().Shade()));
        }
        c.Round(r.In(-4), 10, Col.Ink);
        c.Round(r, 7, col.Light(.22f), col);
        c.Round(new SKRect(r.Left, r.Bottom - 7, r.Right, r.Bottom), 4, col.Shade());
        using var stitch = Draw.Pen(Col.White.Fade(.38f), 3);
        stitch.PathEffect = SKPathEffect.CreateDash([14, 9], 0);
        c.DrawLine(r.Left + 12, r.Top + 9, r.Right - 12, r.Top + 9, stitch);
        c.DrawLine(r.Left + 12, r.Bottom - 16, r.Right - 12, r.Bottom - 16, stitch);
        c.Fit(title, r.In(h * .35f, 0).Move(0, -3), Styles.Title.At(h * .56f));
    }

    /// <summary>Thin line with a diamond between groups.</summary>
    public static void Divider(this SKCanvas c, float x1, float x2, float y, bool onPaper = false)
    {
        var col = onPaper ? Col.PaperShade.Shade(.3f) : Col.PanelEdge;
        float m = (x1 + x2) / 2;
        using var p = Draw.Pen(col, 3);
        p.Shader = SKShader.CreateLinearGradient(new SKPoint(x1, 0), new SKPoint(x2, 0), [col.WithAlpha(0), col, col, col.WithAlpha(0)], [0, .2f, .8f, 1], SKShaderTileMode.Clamp);
        c.DrawLine(x1, y, m - 16, y, p);
        c.DrawLine(m + 16, y, x2, y, p);
        using var d = Draw.Poly(m, y - 8, m + 8, y, m, y + 8, m - 8, y);
        c.DrawPath(d, Draw.Fill(col));
    }

    // ---------------------------------------------------------------- buttons

    /// <summary>The raised body of every button. Returns the face, moved down while pressed.</summary>
    public static SKRect Body(this SKCanvas c, SKRect r, SKColor col, bool pressed = false, float radius = Dim.RadiusM)
    {
        Sprite.Draw(c, ("button", col, pressed, radius), r, 18, (k, b) => DrawBody(k, b, col, pressed, radius));
        return new SKRect(r.Left + 4, r.Top + 4 + (pressed ? Dim.Lip : 0), r.Right - 4, r.Bottom - 4 - (pressed ? 2 : Dim.Lip));
    }

    static void DrawBody(SKCanvas c, SKRect r, SKColor col, bool pressed, float radius)
    {
        if (!pressed) c.SoftShadow(r, radius, 5, 4, .35f);
        float sink = pressed ? Dim.Lip : 0;
        c.Round(new SKRect(r.Left, r.Top + sink, r.Right, r.Bottom), radius, Col.Ink);
        var inner = new SKRect(r.Left + 4, r.Top + 4 + sink, r.Right - 4, r.Bottom - 4);
        c.Round(inner, radius - 4, col.Shade().Shade(.6f));
        var face = new SKRect(inner.Left, inner.Top, inner.Right, inner.Bottom - (pressed ? 2 : Dim.Lip));
        c.Round(face, radius - 4, col.Light(pressed ? .05f : .28f), pressed ? col.Shade(.25f) : col);
        // Gloss on the upper half and a bright rim: the light comes from above.
        if (!pressed)
        {
            c.Save();
            using var clip = new SKRoundRect(face.In(4), radius - 7, radius - 7);
            c.ClipRoundRect(clip, antialias: true);
            c.Oval(face.MidX, face.Top, face.Width * .72f, face.Height * .5f, Col.White.Fade(.17f));
            c.Restore();
        }
        c.RoundLine(face.In(1.5f), radius - 5, Col.White.Fade(pressed ? .12f : .42f), 2.5f);
    }

    /// <summary>
    /// Button with an optional cost. Disabled means "not possible now" (grey), CannotAfford means "possible, but too
    /// expensive" (grey-violet, the cost in red stays readable so that the player knows what to save for).
    /// </summary>
    public static void Button(this SKCanvas c, SKRect r, string label, Tone tone = Tone.Green, ButtonState state = ButtonState.Normal,
        string? cost = null, string costIcon = "coin/gold", string? icon = null, float radius = Dim.RadiusM)
    {
        var col = state switch
        {
            ButtonState.Disabled => Col.Hex("#A7A1B5"),
            ButtonState.CannotAfford => Col.Hex("#8579B5"),
            _ => tone.Colour(),
        };
        var face = c.Body(r, col, state == ButtonState.Pressed, radius);
        var ink = state == ButtonState.Disabled ? Col.Hex("#6A6480") : Col.Ink;
        var style = Styles.Button with { Outline = ink, Colour = state == ButtonState.Disabled ? Col.Hex("#E6E2EE") : Col.White };
        var text = face.In(14, 6);
        if (cost == null)
        {
            style = style.At(Math.Clamp(face.Height * .42f, 24, 44));
            if (icon != null)
            {
                var i = icon.Split('/');
                float s = face.Height * .62f, w = Math.Min(Text.Width(label, style), text.Width - s - 10), x = face.MidX - (w + s + 10) / 2;
                Icons.Small(c, i[0], i[1], x + s / 2, face.MidY, s);
                c.Fit(label, new SKRect(x + s + 10, text.Top, x + s + 12 + w, text.Bottom), style, Align.Left);
            }
            else c.Fit(label, text, style);
            return;
        }
        float split = face.Top + face.Height * .47f;
        c.Fit(label, new SKRect(text.Left, face.Top + 5, text.Right, split), style.At(Math.Clamp(face.Height * .30f, 22, 34)));
        var number = Styles.Number.At(Math.Clamp(face.Height * .33f, 24, 40)) with { Outline = ink };
        if (state == ButtonState.CannotAfford) number = number.With(Col.Hex("#FF9C94"));
        Price(c, new SKRect(text.Left, split - 2, text.Right, face.Bottom - 5), cost, costIcon, number);
    }

    /// <summary>Currency symbol and amount, centred as one group.</summary>
    public static void Price(this SKCanvas c, SKRect r, string amount, string icon, TextStyle t)
    {
        var i = icon.Split('/');
        float s = t.Size * 1.16f, gap = t.Size * .2f, w = Math.Min(Text.Width(amount, t), r.Width - s - gap), x = r.MidX - (s + gap + w) / 2;
        Icons.Small(c, i[0], i[1], x + s / 2, r.MidY, s);
        c.Fit(amount, new SKRect(x + s + gap, r.Top, x + s + gap + w + 1, r.Bottom), t, Align.Left);
    }

    /// <summary>Round button with one symbol: close, settings, help, plus.</summary>
    public static void IconButton(this SKCanvas c, float x, float y, float size, string icon, Tone tone = Tone.Blue, bool pressed = false)
    {
        var f = c.Body(Draw.Around(x, y, size), tone.Colour(), pressed, size * .34f);
        var i = icon.Split('/');
        Icons.Small(c, i[0], i[1], f.MidX, f.MidY, size * .54f);
    }

    /// <summary>Round skill button. ready 0..1 is the refill; below 1 a dark wedge shrinks clockwise and the seconds show.</summary>
    public static void Skill(this SKCanvas c, float x, float y, float size, string glyph, string palette, SKColor element, float ready, string seconds = "", bool dead = false)
    {
        Sprite.Draw(c, ("skill", glyph, palette, element, ready >= 1, dead), Draw.Around(x, y, size), size * .2f,
            (k, b) => SkillFace(k, b.MidX, b.MidY, size, glyph, palette, element, ready >= 1, dead));
        if (ready >= 1 && !dead) return;
        float r = size / 2, f = r * .83f - 3;
        using var dark = Draw.Fill(Col.PanelDeep.Fade(.66f));
        if (dead) { c.DrawCircle(x, y, f, dark); return; }
        var w = new SKPathBuilder();
        w.MoveTo(x, y); w.ArcTo(Draw.Around(x, y, f * 2), -90 + 360 * ready, 360 * (1 - ready) - .01f, false); w.Close();
        using var wedge = w.Detach();
        c.DrawPath(wedge, dark);
        using var arc = Draw.Pen(Col.Hex("#8FE3FF"), r * .10f);
        c.DrawArc(Draw.Around(x, y, r * 1.83f - 2), -90, 360 * ready, false, arc);
        if (seconds != "") c.Fit(seconds, Draw.Around(x, y, size * .8f), Styles.Title.At(size * .34f));
    }

    static void SkillFace(SKCanvas c, float x, float y, float size, string glyph, string palette, SKColor element, bool ready, bool dead)
    {
        float r = size / 2;
        if (ready && !dead) c.Glow(x, y, r * 1.32f, Col.Gold.Fade(.75f));
        c.SoftShadow(Draw.Around(x, y, size), r, 8, 7, .5f);
        c.Disc(x, y, r, Col.Ink);
        using (var rim = Draw.Fill(Col.Gold))
        {
            var metal = ready && !dead ? Col.Gold : Col.Hex("#9C92C8");
            rim.Shader = SKShader.CreateLinearGradient(new SKPoint(x, y - r), new SKPoint(x, y + r), [metal.Light(.6f), metal, metal.Shade()], [0, .45f, 1], SKShaderTileMode.Clamp);
            c.DrawCircle(x, y, r - 4, rim);
        }
        c.Disc(x, y, r * .83f, Col.Ink);
        float f = r * .83f - 3;
        using (var face = Draw.Fill(element))
        {
            var e = dead ? Col.Grey : element;
            face.Shader = SKShader.CreateRadialGradient(new SKPoint(x - f * .25f, y - f * .4f), f * 1.5f, [e.Light(.38f), e, e.Shade().Shade()], [0, .45f, 1], SKShaderTileMode.Clamp);
            c.DrawCircle(x, y, f, face);
        }
        Icons.Symbol(c, glyph, palette, x, y, f * 1.42f);
        if (ready && !dead)
        {
            c.Save(); c.ClipRect(new SKRect(x - r, y - r, x + r, y - f * .1f));
            c.Oval(x, y - f * .52f, f * .78f, f * .38f, Col.White.Fade(.16f)); c.Restore();
        }
    }

    // ---------------------------------------------------------------- controls

    public static void Toggle(this SKCanvas c, SKRect r, float on)
    {
        float h = r.Height, rad = h / 2;
        c.Round(r, rad, Col.Ink);
        var track = Col.Hex("#5A4F92").Mix(Col.Green, on);
        c.Round(r.In(4), rad - 4, track.Shade(), track);
        float x = r.Left + rad + (r.Width - h) * on;
        c.Disc(x, r.MidY + 3, rad - 2, Col.Ink);
        c.Disc(x, r.MidY + 1, rad - 6, Col.PaperShade);
        c.Disc(x, r.MidY - 2, rad - 6, Col.Paper.Light(.5f));
        if (on > .5f) Icons.Small(c, "check", "green", x, r.MidY - 2, h * .46f);
    }

    public static void Slider(this SKCanvas c, SKRect r, float value)
    {
        var track = r.In(0, r.Height * .32f);
        c.Bar(track, value, Tone.Blue.Colour());
        float x = r.Left + r.Height / 2 + (r.Width - r.Height) * value;
        c.Body(Draw.Around(x, r.MidY, r.Height), Col.Gold, false, r.Height * .5f);
    }

    /// <summary>Progress and health bars. ghost shows the value before the last hit; cuts draws segment lines.</summary>
    public static void Bar(this SKCanvas c, SKRect r, float value, SKColor col, float ghost = 0, int cuts = 0, string? label = null)
    {
        float rad = r.Height / 2, line = Math.Clamp(r.Height * .14f, 2.5f, 4);
        c.Round(r, rad, Col.Ink);
        var t = r.In(line);
        c.Round(t, rad - line, Col.PanelDeep.Mix(Col.Panel, .4f));
        c.Save();
        using var clip = new SKRoundRect(t, rad - line, rad - line);
        c.ClipRoundRect(clip, antialias: true);
        if (ghost > value) c.DrawRect(Draw.Box(t.Left, t.Top, t.Width * ghost, t.Height), Draw.Fill(Col.Hex("#FFF0C8")));
        if (value > 0)
        {
            var f = Draw.Box(t.Left, t.Top, Math.Max(t.Width * value, t.Height * .7f), t.Height);
            c.DrawRect(f, Draw.Fill(f, col.Light(.25f), col.Shade(.45f)));
            c.DrawRect(Draw.Box(f.Left, f.Top + f.Height * .14f, f.Width, f.Height * .24f), Draw.Fill(Col.White.Fade(.36f)));
            if (value < 1) c.DrawRect(Draw.Box(f.Right - 3, f.Top, 3, f.Height), Draw.Fill(Col.White.Fade(.8f)));
        }
        for (int i = 1; i < cuts; i++) c.DrawRect(Draw.Box(t.Left + t.Width * i / cuts - 1.5f, t.Top, 3, t.Height), Draw.Fill(Col.Ink.Fade(.55f)));
        c.Restore();
        if (label != null) c.Fit(label, r.In(r.Height * .5f, 0), Styles.Label.At(Math.Clamp(r.Height * .74f, 18, 30)));
    }

    /// <summary>Red count on a corner: something waits here.</summary>
    public static void Badge(this SKCanvas c, float x, float y, string text = "!", float size = 42)
    {
        var t = Styles.Tiny.At(size * .58f);
        float w = Math.Max(size, Text.Width(text, t) + size * .56f);
        var r = Draw.Box(x - w / 2, y - size / 2, w, size);
        c.Round(r, size / 2, Col.Ink);
        c.Round(r.In(3.5f), size / 2 - 3.5f, Col.Red.Light(.2f), Col.Red.Shade(.3f));
        c.Fit(text, r, t);
    }

    /// <summary>Currency counter: symbol over the left end, steady number, optional plus button.</summary>
    public static void Counter(this SKCanvas c, SKRect r, string icon, string amount, bool plus = false)
    {
        c.Round(r, r.Height / 2, Col.Ink.Fade(.9f));
        c.Round(r.In(4), r.Height / 2 - 4, Col.PanelDeep.Fade(.95f), Col.Panel.Fade(.95f));
        c.RoundLine(r.In(4.5f), r.Height / 2 - 4, Col.PanelEdge.Fade(.6f), 2);
        var i = icon.Split('/');
        Icons.Symbol(c, i[0], i[1], r.Left + r.Height * .42f, r.MidY, r.Height * 1.22f);
        float right = r.Right - (plus ? r.Height * 1.02f : r.Height * .42f);
        var t = Styles.Number.At(r.Height * .54f);
        c.Steady(amount, right, r.MidY + t.Size * .355f, t);
        if (plus) c.IconButton(r.Right - r.Height * .45f, r.MidY, r.Height * .82f, "plus/white", Tone.Green);
    }

    public static void Stars(this SKCanvas c, float x, float y, float size, int filled, int total)
    {
        for (int i = 0; i < total; i++)
            Icons.Symbol(c, "star", i < filled ? "star" : "empty", x + i * size * .92f + size / 2, y, size, 4.4f);
    }

    /// <summary>Small tabs on top of a panel: switch lists of the same kind.</summary>
    public static void Tabs(this SKCanvas c, SKRect r, string[] labels, int active)
    {
        float w = r.Width / labels.Length;
        for (int i = 0; i < labels.Length; i++)
        {
            var b = Draw.Box(r.Left + i * w + 4, r.Top, w - 8, r.Height);
            if (i == active)
            {
                c.Body(b, Col.Gold);
                c.Fit(labels[i], b.In(12, 0).Move(0, -3), Styles.Button.At(30));
            }
            else
            {
                c.Round(b.In(0, 5), Dim.RadiusM - 4, Col.Ink.Fade(.65f));
                c.Round(b.In(3, 8), Dim.RadiusM - 6, Col.Hex("#51478C"), Col.Hex("#40377A"));
                c.Fit(labels[i], b.In(12, 0), Styles.Label.With(Col.Hex("#D6CEF7")));
            }
        }
    }

    public sealed record Tab(string Icon, string Palette, string Label, string? Badge = null, bool Locked = false);

    /// <summary>Main navigation at the bottom of the window. The active tab rises and is wider.</summary>
    public static void TabBar(this SKCanvas c, SKRect r, Tab[] tabs, int active)
    {
        c.DrawRect(r.Move(0, 6), Draw.Fill(Col.Ink));
        c.DrawRect(r, Draw.Fill(r, Col.Hex("#4A4088"), Col.Hex("#2D2559")));
        c.DrawRect(Draw.Box(r.Left, r.Top - 5, r.Width, 5), Draw.Fill(Col.Ink));
        c.DrawRect(Draw.Box(r.Left, r.Top, r.Width, 4), Draw.Fill(Col.PanelEdge));
        float unit = r.Width / (tabs.Length + (active < 0 ? 0 : .34f)), x = r.Left;
        for (int i = 0; i < tabs.Length; i++)
        {
            bool on = i == active;
            float w = on ? unit * 1.34f : unit;
            var b = Draw.Box(x, r.Top, w, r.Height);
            if (on)
            {
                var up = new SKRect(b.Left + 2, b.Top - 26, b.Right - 2, b.Bottom + 30);
                c.Round(up, 28, Col.Ink);
                c.Round(up.In(5), 24, Col.Hex("#8C7CE6"), Col.Hex("#5044A0"));
                c.RoundLine(up.In(7), 22, Col.White.Fade(.32f), 3);
                c.Glow(b.MidX, b.Top + 42, 96, Col.White.Fade(.28f));
                Icons.Symbol(c, tabs[i].Icon, tabs[i].Palette, b.MidX, b.Top + 36, 106);
                c.Fit(tabs[i].Label, new SKRect(b.Left + 12, b.Bottom - 56, b.Right - 12, b.Bottom - 12), Styles.Button.At(32));
            }
            else
            {
                if (i > 0 && i - 1 != active) c.DrawRect(Draw.Box(b.Left - 1.5f, b.Top + 24, 3, b.Height - 48), Draw.Fill(Col.Ink.Fade(.4f)));
                Icons.Symbol(c, tabs[i].Icon, tabs[i].Palette, b.MidX, b.Top + 56, 78);
                c.Fit(tabs[i].Label, new SKRect(b.Left + 10, b.Bottom - 50, b.Right - 10, b.Bottom - 14), Styles.Label.With(Col.Hex("#CFC6F5")));
                if (tabs[i].Locked) Icons.Small(c, "lock", "lock", b.MidX + 34, b.Top + 78, 40);
            }
            if (tabs[i].Badge is { } n) c.Badge(b.Right - (on ? 40 : 34), b.Top + (on ? -4 : 24), n);
            x += w;
        }
    }

    /// <summary>Bubble that points at the thing it explains.</summary>
    public static void Tooltip(this SKCanvas c, SKRect r, float pointX, string title, string rich)
    {
        c.SoftShadow(r, Dim.RadiusM, 8, 10, .5f);
        using var tip = Draw.SoftPoly(4, pointX - 22, r.Bottom - 10, pointX + 22, r.Bottom - 10, pointX, r.Bottom + 22);
        c.DrawPath(tip, Draw.Pen(Col.Ink, 8));
        c.Round(r.In(-4), Dim.RadiusM + 4, Col.Ink);
        c.Round(r, Dim.RadiusM, Col.Paper.Light(.4f), Col.Paper);
        c.DrawPath(tip, Draw.Fill(Col.Paper));
        c.Line(title, r.Left + 24, r.Top + 46, Styles.CardName.At(32));
        new RichText(rich, r.Width - 48, Styles.CardBody.At(26), onPaper: true).Paint(c, r.Left + 24, r.Top + 62, r.Width - 48, Align.Left);
    }

    /// <summary>Speech-free hint for scrolling: the list fades into the panel where more rows follow.</summary>
    public static void ScrollFade(this SKCanvas c, SKRect r, SKColor ground, bool up)
    {
        var (a, b) = up ? (ground, ground.WithAlpha(0)) : (ground.WithAlpha(0), ground);
        c.DrawRect(r, Draw.Fill(r, a, b));
    }
}
