using SkiaSharp;
using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>The team rests below its list. The free seat says why hiring is good.</summary>
public sealed class Campfire : Element
{
    static readonly SKColor nightTop = new(0x24, 0x1C, 0x48), nightBottom = new(0x3A, 0x2B, 0x5E), trees = new(0x2B, 0x21, 0x50), ground = new(0x4A, 0x3A, 0x5E),
        fireLight = new(0xFF, 0x9E, 0x2C), logTop = Col.Wood, logBottom = new(0x74, 0x45, 0x2F), logEnd = new(0xE6, 0xB9, 0x8A);

    // Where they sit, from the middle of the picture; the first free one gets the question mark.
    static readonly float[] seats = [-180, 170, -330, 322, 440];

    readonly Element scene;
    readonly SkeletonGraphic[] figures;
    readonly Picture fire;
    readonly Label text;
    int freeSeat = -1;

    public Campfire()
    {
        clip = true;
        clipRadius = 24;
        Children =
        [
            text = new Label { area = (30, 14, 972, 54), style = Styles.Heading.At(34) },
            scene = new Element
            {
                anchor = new(.5f, 0),
                Children =
                [
                    .. figures = [.. seats.Select(x => new SkeletonGraphic { anchor = new(.5f, 0), sizeDelta = new(200, 200), pivot = new(.5f, 0), anchoredPosition = new(x, 44), zoom = .54f, flip = x > 0 })],
                    fire = new Picture { anchor = new(.5f, 0), pivot = new(.5f, 0), sizeDelta = new(128, 128), anchoredPosition = new(0, 28), sprite = "campfire/campfire" },
                ],
            },
        ];
    }

    public string caption { set => text.text = value; }

    public void Show(bool hasFreeSeat, IReadOnlyList<(string figure, int skin)> heroes)
    {
        for (var i = 0; i < figures.Length; i++)
        {
            figures[i].active = i < heroes.Count;
            if (i >= heroes.Count) continue;
            var art = Graphics.current.Character(heroes[i].figure);
            if (figures[i].art != art) (figures[i].art, figures[i].timeScale) = (art, .8f + .1f * i);
            figures[i].skinIndex = heroes[i].skin;
        }
        Set(ref freeSeat, hasFreeSeat && heroes.Count < seats.Length ? heroes.Count : -1);
        // A small team comes nearer.
        var width = seats.Take(heroes.Count + 1).Max(Math.Abs) + 130;
        Set(ref zoom, Math.Clamp(Math.Min(this.width / 2 / width, (height - 70) / 270), 1, 1.6f));
        scene.SetScale(zoom);
    }
    float zoom = 1;

    protected override void Update(float dt) => fire.SetScaleY(fire.scale.Y + (1 + .06f * MathF.Sin(time += dt * 9) - fire.scale.Y) * .5f);
    float time;

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        canvas.Save();
        canvas.ClipRound(box, 24);
        canvas.DrawRect(box, Draw.Fill(box, nightTop, nightBottom));
        var sky = box.Height - 210 * zoom;
        for (var i = 0; i < 12 + sky / 10; i++) canvas.Disc(box.Left + Chance(i, 1) * box.Width, box.Top + Chance(i, 2) * sky, 1.5f + Chance(i, 3) * 2, Col.White.Fade(.2f + .5f * Chance(i, 4)));
        if (sky > 260)
        {
            canvas.Glow(box.Right - 200, box.Top + sky * .55f, 150, Col.PaperShade.Fade(.3f));
            canvas.Disc(box.Right - 200, box.Top + sky * .55f, 46, Col.Paper.Fade(.9f));
        }
        canvas.Translate(box.MidX, box.Bottom);
        canvas.Scale(zoom);
        for (var i = 0; i < 9; i++)
        {
            float x = i * 122 - 476, height = 120 + 70 * Chance(i, 9), foot = -110;
            using var tree = Draw.SoftPoly(14, x - 66, foot, x, foot - height, x + 66, foot);
            canvas.DrawPath(tree, Draw.Fill(trees));
        }
        canvas.Oval(0, 40, 720, 170, ground);
        canvas.Glow(0, -110, 430, fireLight.Fade(.5f));
        if (freeSeat >= 0) PaintFreeSeat(canvas, seats[freeSeat], -66);
        canvas.Restore();
        canvas.RoundLine(box.In(2), 23, Col.Ink, 4);
    }

    static void PaintFreeSeat(SKCanvas canvas, float x, float foot)
    {
        var log = Draw.Box(x - 55, foot - 22, 110, 34);
        canvas.Round(log.In(-4), 20, Col.Ink);
        canvas.Round(log, 16, logTop, logBottom);
        canvas.Oval(log.Right - 13, log.MidY, 10, 14, logEnd);
        canvas.Fit("?", Draw.Box(log.Left, log.Top - 104, log.Width, 90), Styles.Display.At(74).With(Col.Gold));
    }

    static float Chance(int i, int salt) => Draw.Rnd(i, salt);
}
