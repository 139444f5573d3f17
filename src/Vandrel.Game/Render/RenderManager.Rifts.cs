using System.Numerics;
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>
/// Charms and curses come through the gate behind the fight. The light of a full charm runs there, the charm itself appears, and what it
/// brings flies to those whom it concerns.
/// </summary>
public sealed partial class RenderManager
{
    const float BEHIND_ALL = 1, BEFORE_ALL = -1;

    RenderPool<GateShow>? poolGateShow;
    RenderPool<Gift>? poolGift;

    void RenderRift()
    {
        if (world.activeChallenge is not ChallengeRift { state: Challenge.State.ACTION } rift) return;
        EnchantmentBuff? newest = null;
        foreach (var enchantment in rift.allEnchantments)
            if (enchantment.sinceStrike < (newest?.sinceStrike ?? GateShow.END)) newest = enchantment;
        if (newest == null) return;
        var place = BattleCamera.ToField(default);
        for (var i = 0; i < rift.charmBuffs.Count; i++)
            if (rift.charmBuffs[i] is { sinceStrike: < GateShow.END } charm) Render(charm, CharmLook.Of(charm.BaseData.charmType), CharmSlot.GetPlace(i));
        foreach (var curse in rift.curseBuffs)
            if (curse.sinceStrike < GateShow.END) Render(curse, CharmLook.curse, Gates.inField);

        void Render(EnchantmentBuff enchantment, CharmLook look, SKPoint from)
        {
            var show = (poolGateShow ??= Pool(static () => new GateShow())).GetInstance(sceneRenderers);
            (show.position, show.look, show.from, show.time) = (place with { Z = BEHIND_ALL }, look, from, enchantment.sinceStrike);
            // One at a time: the others only send their light.
            show.icon = enchantment == newest ? CharmLook.GetIcon(enchantment.enchantmentData) : "";
            RenderGifts(enchantment, look, rift);
        }
    }

    void RenderGifts(EnchantmentBuff enchantment, CharmLook look, ChallengeRift rift)
    {
        var number = 0;
        switch (CharmLook.GetAim(enchantment.enchantmentData.id))
        {
            case CharmAim.Heroes:
                foreach (var hero in world.heroes)
                    if (hero.IsAlive()) Give(GetHead(hero));
                break;
            case CharmAim.Enemies:
                foreach (var enemy in rift.enemies)
                    if (enemy.IsAlive()) Give(GetHead(enemy));
                break;
            case CharmAim.Charms:
                for (var i = 0; i < rift.charmBuffs.Count; i++)
                    if (rift.charmBuffs[i] != enchantment && rift.charmBuffs[i] is not CharmBuffPermanent) Give(CharmSlot.GetPlace(i));
                break;
        }

        void Give(SKPoint to)
        {
            var since = enchantment.sinceStrike - GateShow.VOLLEY - 0.06f * number++;
            if (since < 0 || since > Gift.END) return;
            var gift = (poolGift ??= Pool(static () => new Gift())).GetInstance(sceneRenderers);
            (gift.position, gift.look, gift.icon, gift.to, gift.time) =
                (BattleCamera.ToField(default) with { Z = BEFORE_ALL }, look, CharmLook.GetIcon(enchantment.enchantmentData), to, since);
        }
    }

    SKPoint GetHead(UnitHealthy unit) => BattleCamera.ToPicture(GetDrawnPosition(unit) + new Vector3(0, unit.GetHeight() * 0.9f, 0));
}

/// <summary>Behind the fight, in the gate: light, and what causes it.</summary>
public sealed class GateShow : Drawable
{
    /// <summary>Seconds after the strike: the light sets off, arrives, and the first gift leaves.</summary>
    const float RUN = 0.12f, ARRIVE = 0.32f;
    public const float VOLLEY = 0.55f, END = 1.5f;
    const float RADIUS = 380;

    public CharmLook look = null!;

    /// <summary>Empty while another one shows itself.</summary>
    public string icon = "";
    public SKPoint from;
    public float time;

    static float Share(float t, float from, float length) => Math.Clamp((t - from) / length, 0, 1);

    protected override void Paint(SKCanvas canvas)
    {
        var (x, y) = (Gates.inField.X, Gates.inField.Y);
        float there = Share(time, ARRIVE, 0.16f), fade = 1 - Share(time, END - 0.3f, 0.3f);
        if (time > RUN && time < ARRIVE + 0.8f && from != Gates.inField) PaintWay(canvas, fade);
        if (there <= 0 || icon == "") return;
        var (canvasFade, grown) = (there * fade, Easing.At(Ease.OutBack, there) * (1 + 0.12f * MathF.Sin(Share(time, VOLLEY - 0.08f, 0.2f) * MathF.PI)));
        var box = Paints.Around(x, y, RADIUS * 2);
        Sprite.DrawSoft(canvas, box, canvas =>
        {
            canvas.RotateDegrees(time * 12, x, y);
            Sprite.Draw(canvas, look, box, 0, static (c, box, look) => PaintRays(c, box, look), canvasFade, snap: false);
        });
        if (look.isCurse)
        {
            PaintThorns(canvas, x, y, grown);
            canvas.Cursed(icon, Paints.Around(x, y, 176 * grown), look.mid);
        }
        else Icons.Bare(canvas, icon, Paints.Around(x, y - 4, 210 * grown), fade);
    }

    /// <summary>From the charm's place round the fight into the gate. Its tail follows.</summary>
    void PaintWay(SKCanvas canvas, float fade)
    {
        var (x, y) = (Gates.inField.X, Gates.inField.Y);
        using var line = new SKPathBuilder();
        line.MoveTo(from.X, from.Y);
        line.CubicTo(from.X, from.Y - 110, 1058, from.Y - 50, 1058, from.Y - 280);
        line.CubicTo(1058, y + 260, x + 420, y, x + 60, y + 10);
        using var way = line.Detach();
        float head = Share(time, RUN, ARRIVE - RUN), tail = Share(time, ARRIVE + 0.5f, 0.3f);
        if (tail >= 1) return;
        using var part = SKPathEffect.CreateTrim(tail, Math.Max(tail + 0.001f, head));
        foreach (var (colour, width) in ((SKColor, float)[])[(Crystal.Charge.Fade(0.3f), 26), (Crystal.Charge, 9), (Crystal.Moon, 4)])
        {
            var pen = Paints.Pen(colour.Fade(fade), width);
            pen.PathEffect = part;
            canvas.DrawPath(way, pen);
        }
    }

    static void PaintRays(SKCanvas canvas, SKRect box, CharmLook look)
    {
        var (x, y) = (box.MidX, box.MidY);
        canvas.Glow(x, y, RADIUS, look.mid.Fade(0.75f));
        canvas.Glow(x, y, RADIUS * 0.45f, look.light.Fade(0.95f));
        for (var i = 0; i < 14; i++)
        {
            const float half = 0.07f;
            var a = i * MathF.Tau / 14;
            using var ray = Paints.Poly(x, y, x + RADIUS * MathF.Cos(a - half), y + RADIUS * MathF.Sin(a - half), x + RADIUS * MathF.Cos(a + half),
                y + RADIUS * MathF.Sin(a + half));
            canvas.DrawPath(ray, Paints.Fill(new(x, y), RADIUS, [look.light.Fade(0.4f), look.light.WithAlpha(0)], [0.3f, 1]));
        }
    }

    /// <summary>They close around a curse that grows.</summary>
    static void PaintThorns(SKCanvas canvas, float x, float y, float grown)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(grown);
        Sprite.Draw(canvas, "thorns", Paints.Around(0, 0, 500), 0, static (c, box, _) =>
        {
            var (x, y) = (box.MidX, box.MidY);
            for (var i = 0; i < 12; i++)
            {
                c.Save();
                c.RotateDegrees(i * 30 + 8, x, y);
                c.Shard(x, y - 128, 36, 92 + 34 * (i % 2), 0, i % 2 == 0 ? Crystal.Curse : Mood.Cursed.edge, 4);
                c.Restore();
            }
            c.Disc(x, y, 142, Col.Ink);
            c.DrawCircle(x, y, 134, Paints.Fill(new(x, y), 134, [Crystal.Curse.Mix(Mood.Cursed.glow, 0.35f), Mood.Cursed.slabLight, Mood.Cursed.night],
                [0, 0.6f, 1]));
            c.Ring(x, y, 132, Mood.Cursed.edge, 6);
        }, snap: false);
        canvas.Restore();
    }
}

/// <summary>What came through the gate flies to somebody, bursts there, and rises from it once more.</summary>
public sealed class Gift : Drawable
{
    const float FLIGHT = 0.34f, LANDED = 0.55f, SIZE = 88;
    public const float END = FLIGHT + LANDED;

    public CharmLook look = null!;
    public string icon = "";
    public SKPoint to;
    public float time;

    protected override void Paint(SKCanvas canvas)
    {
        if (time < FLIGHT) PaintFlight(canvas, time / FLIGHT);
        else PaintLanding(canvas, (time - FLIGHT) / LANDED);
    }

    SKPoint At(float p)
    {
        var gate = Gates.inField;
        return new(gate.X + (to.X - gate.X) * p, gate.Y + (to.Y - gate.Y) * p * p - 150 * MathF.Sin(p * MathF.PI) * (1 - p * 0.4f));
    }

    void PaintFlight(SKCanvas canvas, float p)
    {
        SKPoint here = At(p), before = At(Math.Max(0, p - 0.34f)), way = here - before;
        var half = SIZE * 0.3f / MathF.Max(1, way.Length);
        using var tail = Paints.Poly(before.X, before.Y, here.X - way.Y * half, here.Y + way.X * half, here.X + way.Y * half, here.Y - way.X * half);
        canvas.DrawPath(tail, Paints.Fill(before, here, [look.light.WithAlpha(0), look.light.Fade(0.9f)], [0, 1]));
        canvas.Translate(here.X, here.Y);
        canvas.RotateDegrees(p * 40);
        canvas.Scale(0.6f + 0.4f * p);
        PaintIcon(canvas, 1);
    }

    void PaintLanding(SKCanvas canvas, float p)
    {
        var left = 1 - p * p;
        canvas.Translate(to.X, to.Y);
        canvas.Glow(0, 0, SIZE * (0.8f + p * 0.4f), look.mid.Fade(0.6f * left));
        canvas.Ring(0, 0, SIZE * (0.4f + p * 0.7f), look.light.Fade(left), 8 * left);
        for (var i = 0; i < 6; i++)
        {
            float a = i * MathF.Tau / 6 + to.X, far = SIZE * (0.35f + p * 0.75f);
            canvas.Disc(far * MathF.Cos(a), far * MathF.Sin(a), SIZE * 0.07f * left, look.light);
        }
        canvas.Translate(0, -SIZE * (0.2f + 0.6f * p));
        canvas.Scale(0.8f);
        PaintIcon(canvas, Math.Min(1, 3 * (1 - p)));
    }

    void PaintIcon(SKCanvas canvas, float alpha) => Icons.Bare(canvas, icon, Paints.Around(0, 0, SIZE), alpha);
}
