using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Aeon dust on its way to the next reward: a tube of crystal, and a great crystal at its end that wakes when the tube is full.</summary>
public sealed class RiftQuestSlider : Element
{
    const int STEPS = 300;

    (int filled, string text, bool isFull) shown = (0, "", false);

    /// <summary>What a run would add, as a bright piece.</summary>
    public float preview { get; set => Set(ref field, value); }

    public void SetSlider(double current, double max) => Set(ref shown,
        ((int)(STEPS * Math.Clamp(current / max, 0, 1)), $"{GameMath.GetFlooredDoubleString(current)} / {GameMath.GetDoubleString(max)}", current >= max));

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        var tube = new SKRect(box.Left, box.Top + box.Height * 0.2f, box.Right - box.Height * 0.78f, box.Bottom - box.Height * 0.2f);
        var value = shown.filled / (float)STEPS;
        Sprite.Draw(canvas, shown.filled, tube, 20, static (c, r, filled) => PaintTube(c, r, filled / (float)STEPS));
        if (preview > value)
            canvas.DrawRect(Paints.Box(tube.Left + tube.Width * value, tube.Top + 8, tube.Width * (Math.Min(1, preview) - value), tube.Height - 16),
            Paints.Fill(Crystal.Moon.Fade(0.5f)));
        canvas.Fit(shown.text, tube.In(tube.Height * 0.8f, 0), Styles.Number.At(tube.Height * 0.56f));
        Sprite.Draw(canvas, shown.isFull, Paints.Around(box.Right - box.Height * 0.5f, box.MidY, box.Height), box.Height,
            static (c, r, isAwake) => PaintAeon(c, r.MidX, r.MidY, r.Width, isAwake));
    }

    static void PaintTube(SKCanvas c, SKRect r, float value)
    {
        var outer = Crystal.Cut(r, r.Height * 0.4f);
        using var shape = Crystal.Path(outer);
        c.DrawPath(shape, Paints.Pen(Col.Ink, 8));
        var mood = Mood.Plain;
        c.Bevel(outer, 5, mood.edge, mood.night);
        using var tube = Crystal.Path(Crystal.Inset(outer, 5));
        c.Save();
        c.ClipPath(tube, antialias: true);
        c.DrawPaint(Paints.Fill(r, mood.night.Mix(Col.Shadow, 0.6f), mood.night));
        var head = r.Left + r.Width * value;
        c.DrawRect(r with { Right = head },
            Paints.Fill(new(r.Left, 0), new SKPoint(head, 0), [mood.edge.Mix(mood.slabLight, 0.4f), Col.Hex("#4C9DFF"), mood.glow], [0, 0.55f, 1]));
        for (var i = 0; i < 46; i++)
        {
            var at = Paints.Rnd(i, 61);
            c.Disc(r.Left + at * r.Width * value, r.Top + r.Height * (0.2f + 0.6f * Paints.Rnd(i, 62)), 1.5f + 3 * Paints.Rnd(i, 63),
                Crystal.Moon.Fade(0.25f + 0.6f * at));
        }
        c.DrawRect(Paints.Box(r.Left, r.Top + r.Height * 0.18f, r.Width, r.Height * 0.13f), Paints.Fill(Col.White.Fade(0.22f)));
        if (value is > 0 and < 1) c.Glow(head, r.MidY, r.Height * 0.75f, Crystal.Moon);
        c.Restore();
    }

    static void PaintAeon(SKCanvas c, float x, float y, float size, bool isAwake)
    {
        if (isAwake)
        {
            c.Rays(x, y, size * 1.3f, Mood.Plain.glow, 12);
            c.Glow(x, y, size, Crystal.Moon.Fade(0.7f));
        }
        else c.Glow(x, y, size * 0.8f, Mood.Plain.glow.Fade(0.45f));
        c.Shard(x - size * 0.2f, y + size * 0.42f, size * 0.3f, size * 0.62f, -20, Mood.Plain.edge, size * 0.03f);
        c.Shard(x + size * 0.2f, y + size * 0.42f, size * 0.3f, size * 0.6f, 20, Mood.Plain.edge, size * 0.03f);
        c.Shard(x, y + size * 0.48f, size * 0.42f, size * 0.98f, 0, Mood.Plain.glow, size * 0.035f);
        c.Twinkle(x + size * 0.12f, y - size * 0.3f, size * (isAwake ? 0.3f : 0.16f), Mood.Plain.glow);
    }
}
