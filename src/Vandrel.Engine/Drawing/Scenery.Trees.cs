using SkiaSharp;

namespace Vandrel.Engine;

sealed partial class Scenery
{
    void Woods(SKCanvas c, float depth, float foot, float scale, float spacing, float haze, int salt)
    {
        var pictures = new Dictionary<(Tree, int), SKPicture>();
        foreach (var (i, x) in Spots(depth, spacing, salt))
        {
            var near = scale > 1;
            if (!IsFree(x, foot, near ? 70 : 20)) continue;
            // The near row keeps the middle of the scene open for the fight.
            var kind = Paints.Rnd(i, salt + 1) < 0.68f ? p.tree : p.tree2;
            var variant = (int)(Paints.Rnd(i, salt + 2) * 5);
            if (!pictures.TryGetValue((kind, variant), out var tree))
            {
                using var rec = new SKPictureRecorder();
                OneTree(rec.BeginRecording(new SKRect(-260, -560, 260, 40)), kind, variant, haze);
                pictures[(kind, variant)] = tree = rec.EndRecording();
            }
            var s = scale * (0.85f + 0.35f * Paints.Rnd(i, salt + 3));
            if (near) c.Oval(x + 18 * s, foot + 3, 95 * s, 13 * s, p.grass.Shade().Fade(0.5f));
            c.Save();
            c.Translate(x, foot + Paints.Rnd(i, salt + 4) * 10);
            c.Scale(s);
            c.DrawPicture(tree);
            c.Restore();
        }
    }

    /// <summary>One tree with its foot at 0,0, about 300 units high.</summary>
    void OneTree(SKCanvas c, Tree kind, int v, float haze)
    {
        SKColor leaf = Far(p.leaf.Mix(v % 2 == 0 ? p.grass : p.hill, 0.16f * (v % 3)), haze), trunk = Far(p.trunk, haze);
        SKColor shade = leaf.Shade(0.9f).Mix(p.haze, haze * 0.35f), light = leaf.Light(0.26f);
        float R(int n) => Paints.Rnd(v * 31 + n, 77) - 0.5f;
        void Trunk(float w, float h, float lean = 0)
        {
            using var t = Paints.Svg(FormattableString.Invariant($"""
                M{-w * 1.5f} 4 C{-w * 0.6f} -8 {-w * 0.5f + lean * 0.3f} {-h * 0.5f} {-w * 0.36f + lean} {-h} L{w * 0.36f + lean} {-h}
                C{w * 0.5f + lean * 0.3f} {-h * 0.5f} {w * 0.7f} -8 {w * 1.6f} 4 Z
                """));
            Shaded(c, t, trunk, trunk.Shade(), trunk.Light(0.25f), w * 0.42f, 0);
        }
        switch (kind)
        {
            case Tree.Round:
            {
                Trunk(24, 130, R(1) * 16);
                var cy = -205 + R(2) * 20;
                var crown = Paints.Circle(0, cy, 74);
                for (var j = 0; j < 8; j++)
                {
                    float a = j * MathF.Tau / 8 + R(3), r = 38 + 20 * (R(j + 4) + 0.5f);
                    crown = crown.Op(Paints.Circle(MathF.Cos(a) * 76, cy + MathF.Sin(a) * 58, r), SKPathOp.Union)!;
                }
                Shaded(c, crown, leaf, shade, light, 20);
                // Leaf clumps: short arcs instead of single leaves.
                c.Save();
                c.ClipPath(crown, antialias: true);
                for (var j = 0; j < 9; j++)
                {
                    float x = R(j + 20) * 190, y = cy + R(j + 40) * 150, r = 20 + 12 * (R(j + 60) + 0.5f);
                    using var clump = Paints.Circle(x, y, r).Op(Paints.Circle(x + r * 0.3f, y + r * 0.42f, r * 1.02f), SKPathOp.Difference);
                    c.DrawPath(clump, Paints.Fill(y + x * 0.5f < cy ? light : leaf.Shade(0.35f)));
                }
                c.Restore();
                break;
            }
            case Tree.Pine:
                Trunk(17, 60);
                for (var j = 0; j < 4; j++)
                {
                    float y = -38 - j * 66, w = 104 - j * 22 + R(j) * 10, h = 112 - j * 5;
                    using var tier = Paints.Svg(FormattableString.Invariant($"""
                        M0 {y - h}
                        C{w * 0.18f} {y - h * 0.6f} {w * 0.5f} {y - h * 0.25f} {w} {y - 4}
                        C{w * 0.8f} {y + 10} {w * 0.62f} {y - 2} {w * 0.5f} {y + 8}
                        C{w * 0.3f} {y + 18} {w * 0.16f} {y + 4} 0 {y + 14}
                        C{-w * 0.16f} {y + 4} {-w * 0.3f} {y + 18} {-w * 0.5f} {y + 8}
                        C{-w * 0.62f} {y - 2} {-w * 0.8f} {y + 10} {-w} {y - 4}
                        C{-w * 0.5f} {y - h * 0.25f} {-w * 0.18f} {y - h * 0.6f} 0 {y - h} Z
                        """));
                    Shaded(c, tier, leaf, shade, light, 13);
                    if (p.cap is { } cap)
                    {
                        using var top = new SKPath(tier);
                        top.Transform(SKMatrix.CreateTranslation(5, 38));
                        using var snow = tier.Op(top, SKPathOp.Difference);
                        Shaded(c, snow!, Far(cap, haze * 0.6f), Far(cap, haze * 0.6f).Shade(0.5f), Far(cap, haze * 0.4f), 6);
                    }
                }
                break;
            case Tree.Willow:
            {
                Trunk(27, 190, 20 + R(1) * 20);
                var crown = Paints.Circle(14, -225, 82);
                for (var j = 0; j < 7; j++)
                {
                    float x = -100 + j * 36 + R(j) * 10, len = 90 + 90 * (R(j + 9) + 0.5f);
                    crown = crown.Op(Rect(Paints.Box(x - 21, -252 + MathF.Abs(j - 3) * 14, 44, len), 22), SKPathOp.Union)!;
                }
                Shaded(c, crown, leaf, shade, light, 16);
                c.Save();
                c.ClipPath(crown, antialias: true);
                for (var j = 0; j < 12; j++) c.DrawLine(-110 + j * 20, -220 + R(j) * 40, -110 + j * 20 + 4, -130 + R(j + 3) * 60,
                    Paints.Pen(j % 3 == 0 ? light : shade, 4));
                c.Restore();
                break;
            }
            case Tree.Bare:
            {
                Trunk(24, 170, R(1) * 30);
                var pen = Paints.Pen(trunk, 13);
                var lean = R(1) * 30;
                void Limb(float x1, float y1, float x2, float y2, float w)
                {
                    pen.StrokeWidth = w;
                    using var b = Paints.Svg(FormattableString.Invariant($"M{x1} {y1} Q{(x1 + x2) / 2 + (y2 - y1) * 0.16f} {(y1 + y2) / 2 + 18} {x2} {y2}"));
                    c.DrawPath(b, pen);
                }
                Limb(lean, -160, -74, -262, 13); Limb(lean, -160, 62, -292, 14); Limb(-40, -215, -104, -222, 7); Limb(36, -235, 96, -246, 8); Limb(8,
                    -110, 70, -168, 9); Limb(-60, -240, -50, -298, 6); Limb(52, -262, 26, -318, 6);
                break;
            }
            case Tree.Cactus:
            {
                var body = Rect(Paints.Box(-24, -210, 48, 214), 24);
                var pen = Paints.Pen(leaf, 34);
                foreach (var d in new[] { "M-8 -80 H-58 V-130", "M8 -105 H60 V-165" })
                    body = body.Op(pen.GetFillPath(Paints.Svg(d))!, SKPathOp.Union)!;
                Shaded(c, body, leaf, shade, light, 11);
                for (var j = -1; j <= 1; j++) c.DrawLine(j * 11, -190 + MathF.Abs(j) * 10, j * 11, -14, Paints.Pen(shade.Fade(0.6f), 3));
                break;
            }
            case Tree.Palm:
                Trunk(15, 230, 46);
                for (var j = 0; j < 7; j++)
                {
                    c.Save();
                    c.Translate(46, -232);
                    c.RotateDegrees(-200 + j * 37 + R(j) * 12);
                    using var frond = Paints.Svg("M0 -8 C50 -40 110 -26 140 22 L122 10 L112 26 L98 6 L84 20 L70 0 L54 14 L40 -2 L0 10 Z");
                    Shaded(c, frond, j % 2 == 0 ? leaf : leaf.Shade(0.4f), shade, light, 6);
                    c.Restore();
                }
                c.Disc(38, -220, 12, trunk.Shade());
                c.Disc(58, -216, 12, trunk);
                break;
            case Tree.Crystal:
                foreach (var (x, h, w, t) in new[] { (-46f, 130f, 26f, -18f), (44f, 160f, 30f, 16f), (0f, 260f + R(1) * 60, 40f, R(2) * 8) })
                {
                    c.Save();
                    c.Translate(x, 4);
                    c.RotateDegrees(t);
                    c.DrawPath(Paints.Poly(-w, 0, -w * 1.1f, -h * 0.78f, 0, -h, w * 1.1f, -h * 0.74f, w, 0),
                        Paints.Fill(new SKRect(0, -h, 0, 0), light, leaf.Mix(p.hill, 0.5f)));
                    c.DrawPath(Paints.Poly(0, 0, w * 0.2f, -h * 0.7f, 0, -h, w * 1.1f, -h * 0.74f, w, 0), Paints.Fill(shade.Fade(0.7f)));
                    c.DrawPath(Paints.Poly(-w * 0.7f, -10, -w * 0.8f, -h * 0.74f, -w * 0.45f, -h * 0.8f, -w * 0.4f, -10),
                        Paints.Fill(Col.White.Fade(0.22f * (1 - haze))));
                    c.Restore();
                }
                break;
            case Tree.Pillar:
            {
                var h = 170 + 130 * (R(1) + 0.5f);
                using var shaft = Rect(new(-30, -h, 30, 0));
                Shaded(c, shaft, trunk, trunk.Shade(), trunk.Light(0.3f), 14, 0);
                for (var j = -1; j <= 1; j++) c.DrawLine(j * 15, -h + 14, j * 15, -20, Paints.Pen(trunk.Shade(0.7f), 4));
                c.Round(Paints.Box(-44, -20, 88, 24), 4, trunk.Light(0.15f), trunk.Shade(0.5f));
                using var broken = v % 2 == 0 ? Paints.Poly(-46, -h - 24, 46, -h - 24, 40, -h + 4, -40, -h + 4) : Paints.Poly(-30, -h + 2, -22, -h - 26,
                    -4, -h - 8, 10, -h - 30, 30, -h + 2);
                c.DrawPath(broken, Paints.Fill(trunk.Light(0.18f)));
                for (var j = 0; j < 4; j++) c.Oval(-26 + R(j + 5) * 14, -h * 0.2f - j * h * 0.16f, 15, 11, j % 2 == 0 ? leaf : shade);
                break;
            }
        }
    }
}
