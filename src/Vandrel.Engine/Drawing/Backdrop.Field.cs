using SkiaSharp;

namespace Vandrel.Engine;

/// <summary>The battle fills the whole window, so the ground reaches from the trees down to the lower edge.</summary>
public sealed partial class BackdropPainter
{
    public void PaintField(SKCanvas c, float w, float h, float scroll = 0, float time = 0)
    {
        const float k = 1.06f, top = 690, bottom = 1352;
        c.Save();
        c.Scale(k);
        _w = w / k; _scroll = scroll; _time = time;
        float end = h / k;
        Sky(c);
        FarRidge(c);
        Woods(c, .18f, 590, .46f, 74, .70f, 11);
        MistBand(c, 560, 90, .9f);
        Woods(c, .32f, 622, .72f, 128, .44f, 23);
        MistBand(c, 610, 70, .55f);
        using (var ground = Band(624, end + 40, 5, 0, 1))
            c.DrawPath(ground, new SKPaint { IsAntialias = true, Shader = SKShader.CreateLinearGradient(new SKPoint(0, 612), new SKPoint(0, end), [Far(p.Grass, .42f), p.Grass.Light(.08f), p.Grass, p.Grass.Mix(Col.Hex("#2A2A5A"), .34f)], [0, .14f, .55f, 1], SKShaderTileMode.Clamp) });
        Woods(c, .55f, 664, 1.02f, 330, .20f, 37);
        Bushes(c, 668, .9f);

        // The clearing: calm and light, because the fight is there.
        using (var edge = Band(top - 9, bottom + 12, 9, 14, 4)) c.DrawPath(edge, Draw.Fill(p.Grass.Mix(p.Road, .35f).Shade(.5f)));
        using var road = Band(top, bottom, 9, 14, 4);
        c.DrawPath(road, Draw.Fill(new SKRect(0, top, 0, bottom), p.Road.Mix(p.Haze, .3f), p.Road));
        c.Save(); c.ClipPath(road, antialias: true);
        foreach (var (i, x) in Spots(1, 74, 61))
        {
            float y = top + 30 + Draw.Rnd(i, 62) * (bottom - top - 60), s = .6f + (y - top) / (bottom - top) * .8f, rw = (80 + 110 * Draw.Rnd(i, 63)) * s;
            c.Oval(x, y, rw, 8 * s + rw * .05f, (i & 1) == 0 ? p.Road.Light(.2f) : p.Road.Shade(.13f));
        }
        foreach (var (i, x) in Spots(1, 44, 64))
        {
            float y = top + 14 + Draw.Rnd(i, 65) * (bottom - top - 28), s = .5f + (y - top) / (bottom - top) * .9f, r = (5 + 7 * Draw.Rnd(i, 66)) * s;
            c.Oval(x + 2, y + r * .34f, r * 1.15f, r * .62f, p.Road.Shade(.7f));
            c.Oval(x, y, r, r * .6f, p.Road.Mix(Col.Hex("#A9A4B4"), .35f));
            c.Oval(x - r * .2f, y - r * .18f, r * .55f, r * .24f, p.Road.Light(.55f));
        }
        foreach (var (i, x) in Spots(1, 230, 161))     // grass islands keep the large area alive
        {
            float y = top + 60 + Draw.Rnd(i, 162) * (bottom - top - 120), s = .7f + (y - top) / (bottom - top) * .7f;
            c.Oval(x, y + 3, 46 * s, 9 * s, p.Grass.Mix(p.Road, .3f));
            for (int j = -1; j <= 1; j++) Tuft(c, x + j * 24 * s, y + 4, .34f * s, i * 5 + j, p.Grass.Shade(.35f), p.Grass.Light(.2f));
        }
        c.Restore();
        foreach (var (i, x) in Spots(1, 34, 67))
        {
            Tuft(c, x, top + 3 + Wave(x, 9, .011f, 4), .36f + .2f * Draw.Rnd(i, 68), i, p.Grass.Shade(.35f), p.Grass.Light(.2f));
            Tuft(c, x + 15, bottom + 15 + Wave(x + 15, 14, .009f, 7), .7f + .4f * Draw.Rnd(i, 69), i + 7, p.Grass.Shade(.5f), p.Grass.Light(.14f));
        }
        // Foreground meadow under the skills: darker towards the lower edge, so that buttons stand out.
        foreach (var (i, x) in Spots(1, 120, 191))
        {
            float y = bottom + 60 + Draw.Rnd(i, 192) * 330;
            One(c, p.Props[(int)(Draw.Rnd(i, 195) * p.Props.Length)], x, y, 1 + .4f * Draw.Rnd(i, 194), i);
        }
        foreach (var (i, x) in Spots(1, 66, 71))
        {
            float y = bottom + 80 + Draw.Rnd(i, 172) * 330;
            Tuft(c, x, y, .8f + .5f * Draw.Rnd(i, 72), i, p.Grass.Mix(Col.Hex("#2A2A5A"), .3f), p.Grass.Shade(.3f));
        }
        Particles(c);
        c.Restore();
    }
}
