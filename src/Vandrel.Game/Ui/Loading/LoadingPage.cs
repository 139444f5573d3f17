/*
 * Paints the loading picture: a bed of sleepers who wake one after the other while colour spreads
 * over their blanket. Two values drive it: progress, set from outside, decides how far the morning
 * has come, and time, counted in Update, moves breath, background and bell. Paint works from back
 * to front, so the night tints only the background, and the blanket covers the lower part of the
 * sleepers. The title, the hint bubble and the id label are child elements, and ChangeHint swaps
 * the hint with a short slide.
 */
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>
/// The first picture of the game. The blanket is the bar: wherever the morning has come, somebody wakes up. One of them never does,
/// and one of them doesn't belong there.
/// </summary>
public sealed class LoadingPage : Element
{
    /// <param name="feet">Below the blanket's upper edge, so that every chin lies on it.</param>
    sealed record Sleeper(string figure, float x, float feet, float zoom, string awake, int pyjamas = 8, bool isDeaf = false);

    public const string PLACE = "background-9";

    /// <summary>
    /// LEFT and RIGHT are the ends of the bed, between which progress is measured; FOLD, BLANKET
    /// and FOOT are the upper edges of the white fold, the patchwork and the footboard.
    /// </summary>
    const float LEFT = 76, RIGHT = 1004, FOLD = 1128, BLANKET = 1186, FOOT = 1376;
    const float GUIDE = 1.02f;
    const int COLUMNS = 10, ROWS = 2;

    static readonly SKColor night = new(0x3B, 0x45, 0xB4, 0xAE), rose = new(0xFF, 0x7E, 0x8A, 0x5C), moonlight = new(0x80, 0x86, 0xEA),
        sunrise = new(0xE6, 0xC4, 0xF0), sleeping = new(0xA4, 0xAA, 0xF0), darkPatch = new(0x4B, 0x46, 0x92);
    /// <summary>
    /// Seven colours, a number that Blanket's choice of patches relies on.
    /// </summary>
    static readonly SKColor[] patches = [Col.Red, Col.Gold, Col.Blue, new(0xFF, 0x8A, 0x4C), Col.Green, Col.Purple, new(0xF7, 0xE3, 0xB8)];

    // In their night things until the morning comes.
    static readonly Sleeper[] sleepers =
    [
        new("heroes/bomberman", 168, 160, 1.06f, "victory_1"), new("heroes/horatio", 352, 170, 1.06f, "victory_1"),
        new("heroes/babu", 534, 150, 1.06f, "idle_1"),
        new("enemies/bandit", 912, 132, 1.12f, "idle_1", 0), new("heroes/thour", 724, 204, 1.04f, "idle_1", isDeaf: true),
    ];

    /// <summary>
    /// Runs parallel to sleepers: figures[i] is the body of sleepers[i]. Built with the page, so
    /// Graphics.current has to be ready before the constructor runs.
    /// </summary>
    readonly Skeleton[] figures = [.. sleepers.Select(sleeper => new Skeleton(Graphics.current.Character(sleeper.figure)))];
    readonly Skeleton guide = new(Graphics.current.Character("guides/hedge"));
    readonly Speech speech;
    readonly Label idText;
    float time;

    public LoadingPage()
    {
        Add(new GameTitle { area = (90, 190, 900, 290) });
        Add(speech = new Speech { area = (344, 1592, 692, 196), tail = 76, fontSize = 38 });
        Add(idText = new Label { area = (640, 1846, 396, 44), style = Styles.Label, align = Align.Right });
    }

    /// <summary>From 0 to 1.</summary>
    public float progress { get; set; }
    public string hint { set => speech.text = value; }

    /// <summary>The old one leaves to the right, the new one comes from the left.</summary>
    public void ChangeHint(string next)
    {
        const float WAY = 150, TIME = 0.2f;
        // Taken as the bubble's resting place, to which it returns in the end. A call therefore
        // expects the bubble to be at rest.
        var x = speech.anchoredPosition.X;
        speech.FadeTo(0, TIME);
        speech.MoveXTo(x + WAY, TIME).OnComplete(() =>
        {
            hint = next;
            // Jumps to the left while invisible, and with the new text already in place, so that
            // neither change is seen.
            speech.SetAnchorPosX(x - WAY);
            speech.FadeTo(1, TIME);
            speech.MoveXTo(x, TIME);
        });
    }

    /// <summary>Appears with the first touch, for whoever asks for help.</summary>
    public string id { set => idText.text = value; }

    /// <summary>
    /// Neither progress nor time asks for a repaint when it changes, so the picture depends on
    /// this.
    /// </summary>
    protected override bool live => true;
    protected override void Update(float dt) => time += dt;

    /// <summary>
    /// Light lags behind the blanket: at half the progress dawn is only about 0.35, and it reaches
    /// 0.5 at a progress of about 0.63. Both end at 1.
    /// </summary>
    float dawn => MathF.Pow(progress, 1.5f);

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        Graphics.current.Place(PLACE).Draw(canvas, time + 40);
        Night(canvas, box);
        Bed(canvas);
        for (var i = 0; i < sleepers.Length; i++) Sleep(canvas, sleepers[i], figures[i], i);
        Blanket(canvas);
        Guide(canvas);
        // The bandit, last in the row, speaks only when loading is complete.
        if (progress < 1) return;
        // The one who doesn't belong there hopes that good manners help.
        Speech.Paint(canvas, Paints.Box(826, 846, 220, 68), 934);
        canvas.Fit(LM.Get("PAGES_MORNING"), Paints.Box(838, 846, 196, 68), Styles.CardName.At(36));
    }

    /// <summary>
    /// Lays a coloured veil over the background and then multiplies it by a light. The two halves
    /// of the dawn meet at rose and sunrise, so there is no jump at 0.5; at the end the veil is
    /// transparent and the light white, which changes nothing.
    /// </summary>
    void Night(SKCanvas canvas, SKRect box)
    {
        // Blue turns to rose before it goes: straight to daylight the ground would be grey on the way.
        var (veil, light) = dawn < 0.5f ? (night.Mix(rose, dawn * 2), moonlight.Mix(sunrise, dawn * 2))
            : (rose.Mix(rose.WithAlpha(0), dawn * 2 - 1), sunrise.Mix(Col.White, dawn * 2 - 1));
        canvas.DrawRect(box, Paints.Fill(veil));
        var tint = Paints.Fill(light);
        tint.BlendMode = SKBlendMode.Multiply;
        canvas.DrawRect(box, tint);
        // No stars are stored: each one is worked out again from its number i, and they fade with
        // the dawn.
        for (var i = 0; i < 46 && dawn < 1; i++)
            canvas.Disc(Paints.Rnd(i, 1) * 1080, Paints.Rnd(i, 2) * 640, 1.6f + 2.6f * Paints.Rnd(i, 3),
                Col.White.Fade((1 - dawn) * (0.35f + 0.5f * Paints.Rnd(i, 4))));
        // The morning comes from where the blanket is warm already.
        if (dawn < 1) canvas.Glow(LEFT + (RIGHT - LEFT) * progress, 1040, 620,
            new SKColor(0xFF, 0xB4, 0x5A).Fade(0.55f * Math.Min(1, 4 * progress) * (1 - dawn * 0.6f)));
    }

    /// <summary>
    /// Headboard and pillows. They come before the sleepers, whose heads lie in front of them.
    /// </summary>
    static void Bed(SKCanvas canvas)
    {
        canvas.Oval(540, 1492, 520, 34, Col.Ink.Fade(0.35f));
        using var board = Paints.Svg("M62 1380 L62 920 C200 850 380 826 540 826 C700 826 880 850 1018 920 L1018 1380 Z");
        canvas.DrawPath(board, Paints.Pen(Col.Ink, 12));
        canvas.DrawPath(board, Paints.Fill(new SKRect(0, 826, 0, 1160), Col.Wood.Light(0.18f), Col.Wood.Shade()));
        canvas.Save();
        // The grooves start at 840, but the board's upper edge falls to 920 at the sides, so they
        // would stick out there without the clip.
        canvas.ClipPath(board, antialias: true);
        for (var x = 148; x < 1010; x += 78) canvas.DrawLine(x, 840, x, 1200, Paints.Pen(Col.Wood.Shade().Shade(0.5f), 5));
        canvas.Restore();
        for (var i = 0; i < sleepers.Length; i++)
        {
            var pillow = Paints.Box(sleepers[i].x - 82, 1010, 164, 150);
            canvas.Round(pillow.In(-5), 46, Col.Ink);
            canvas.Round(pillow, 42, Col.White, new(0xD9, 0xD3, 0xF2));
        }
    }

    /// <summary>How far the morning is beyond somebody's place, in widths of the bed.</summary>
    float Since(Sleeper sleeper) => progress - (sleeper.x - LEFT) / (RIGHT - LEFT) * 0.94f;

    void Sleep(SKCanvas canvas, Sleeper sleeper, Skeleton figure, int number)
    {
        var since = Since(sleeper);
        var sleeps = since < 0 || sleeper.isDeaf;
        // Three held poses: asleep, stirring until the morning is 0.13 beyond the place, then
        // awake. The deaf one stays in the first whatever the progress. Each is a fixed moment of
        // an animation, so only the breath moves a sleeper.
        var (name, at) = sleeps ? ("sway_1", 0.5f) : since < 0.13f ? ("conduct_1", 0.5f) : (sleeper.awake, 0.04f);
        var animation = figure.art.GetAnimation(name);
        figure.skin = since < 0.13f || sleeper.isDeaf ? sleeper.pyjamas : 0;
        figure.Apply(animation, animation.duration * at, true);
        var breath = sleeps ? 4 * MathF.Sin(time * 2 + number) : 0;
        // The tint brightens just before the morning arrives: since * 8 + 1 is 0 at -0.125 and 1
        // at 0. The deaf one brightens too, though he sleeps on.
        figure.Draw(canvas, sleeper.x, FOLD + sleeper.feet + breath - (sleeps ? 40 : 0), sleeper.zoom, false,
            new Look(sleeping.Mix(Col.White, Math.Clamp(since * 8 + 1, 0, 1))));
        if (!sleeps) return;
        // Climbs from 0 to 1 in 2.5 seconds and starts over. The number shifts each sleeper's
        // cycle, so that they don't snore in step.
        var rise = (time * 0.4f + number * 0.37f) % 1;
        Icons.Named(canvas, "zzz/zzz", sleeper.x + 40 + 16 * rise, 884 - 44 * rise - (number & 1) * 24, 58 + 22 * rise);
    }

    void Blanket(SKCanvas canvas)
    {
        // Reaches 8 below the footboard's edge and starts under the fold, so that no gap shows at
        // either seam.
        var cloth = new SKRect(LEFT - 26, BLANKET, RIGHT + 26, FOOT + 8);
        canvas.Round(cloth.In(-6), 34, Col.Ink);
        canvas.Save();
        canvas.ClipRound(cloth, 28);
        // The cloth is 980 wide, each patch 98. At a progress of 0.53 the tip is at 569: the sixth
        // patch, from 540 to 638, is bright up to there, but its stitches wait until the tip
        // passes its middle at 589.
        float width = cloth.Width / COLUMNS, height = cloth.Height / ROWS, tip = cloth.Left + cloth.Width * progress;
        for (var i = 0; i < COLUMNS * ROWS; i++)
        {
            var patch = Paints.Box(cloth.Left + i % COLUMNS * width, cloth.Top + i / COLUMNS * height, width, height);
            // Steps of 3 along a row and 5 between the rows, counted round seven colours, never
            // put the same colour side by side or one above the other.
            var colour = patches[(i % COLUMNS * 3 + i / COLUMNS * 5) % patches.Length];
            canvas.DrawRect(patch, Paints.Fill(patch, darkPatch.Mix(colour, 0.14f).Light(0.06f), darkPatch.Mix(colour, 0.14f)));
            if (tip > patch.Left) canvas.DrawRect(patch with { Right = Math.Min(patch.Right, tip) }, Paints.Fill(patch, colour.Light(0.3f), colour));
            using var dashes = SKPathEffect.CreateDash([9, 8], 0);
            var stitch = Paints.Pen(Col.White.Fade(tip > patch.MidX ? 0.5f : 0.14f), 3);
            stitch.PathEffect = dashes;
            canvas.DrawRoundRect(patch.In(8), 8, 8, stitch);
        }
        canvas.DrawRect(cloth with { Top = cloth.Bottom - 22 }, Paints.Fill(Col.Ink.Fade(0.2f)));
        canvas.Restore();

        var fold = new SKRect(LEFT - 34, FOLD, RIGHT + 34, BLANKET + 10);
        canvas.Round(fold.In(-6), 36, Col.Ink);
        canvas.Round(fold, 30, Col.White, new(0xE2, 0xDC, 0xF6));
        canvas.Round(Paints.Box(fold.Left + 24, fold.Top + 10, fold.Width - 48, 9), 5, Col.White);

        var board = new SKRect(LEFT - 46, FOOT, RIGHT + 46, FOOT + 104);
        canvas.Round(board.In(-6), 30, Col.Ink);
        canvas.Round(board, 24, Col.Wood.Light(0.28f), Col.Wood.Shade(0.5f));
        canvas.RoundLine(board.In(5), 20, Col.White.Fade(0.28f), 3);
        // The cast cuts off, so 100% appears only at a progress of 1; 0.999 still reads 99%.
        canvas.Fit($"{LM.Get("GAME_LOADING")} {(int)(progress * 100)}%", board.In(40, 0), Styles.Title.At(46));

        // Drawn after the cloth's clip is gone, so that the star may reach beyond the blanket. It
        // rolls one and a half turns on its way.
        canvas.Glow(tip, FOLD + 30, 130, Col.Gold.Fade(0.9f));
        canvas.Save();
        canvas.Translate(tip, FOLD + 30);
        canvas.RotateDegrees(progress * 540);
        Icons.Named(canvas, "sun/star", 0, 0, 112);
        canvas.Restore();
    }

    void Guide(SKCanvas canvas)
    {
        guide.Apply("greet_1", time + 0.6f, true);
        guide.Draw(canvas, 166, 1874, GUIDE);
        // Read after Apply, so that the bell follows the hand of this moment's pose. The position
        // is the skeleton's own and needs the same zoom and origin as the drawing.
        var hand = guide.BonePosition("far_hand");
        canvas.Save();
        canvas.Translate(166 + hand.X * GUIDE + 82, 1874 + hand.Y * GUIDE - 92);
        // Swings between 8 and 40 degrees, about two and a half times a second, around a point 24
        // above where the bell is drawn.
        canvas.RotateDegrees(24 + 16 * MathF.Sin(time * 16));
        Icons.Named(canvas, "bell/gold", 0, 24, 92);
        canvas.Restore();
    }
}
