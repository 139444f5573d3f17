using System.Numerics;
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>
/// The last bow. Makers stand on the banner, heroes below it; a tap makes somebody bow and lands a rose. A full bar brings the next banner.
/// The audience consists of whom they beat.
/// </summary>
public sealed class PanelCredits : HubPage
{
    /// <summary>A banner: who did what.</summary>
    sealed record Act(string heading, string names);

    sealed record Player(string figure, float x, float feet, float zoom);

    const float FLOOR = 1180, EDGE = 1424, BOW = 0.9f, ROSE = 0.5f;
    const int TAPS = 20, ROSES = 16;

    static readonly Act[] acts =
    [
        new("", "PAGES_CREDITS_TEAM"), new("UI_CREDITS_SOUND_MUSIC", "CREDITS_SOUND"), new("UI_CREDITS_ADDITIONAL_ART", "CREDITS_ART"),
        new("UI_CREDITS_WRITING", "CREDITS_WORDS"),
        new("UI_CREDITS_CAST", "PAGES_CREDITS_VOICES"), new("CREDITS_TOOLS", "CREDITS_TOOLS_NAMES"), new("CREDITS_FONTS", "CREDITS_FONTS_NAMES"),
    ];

    static readonly Player[] players = [new("heroes/babu", 560, 1226, 1.02f), new("heroes/horatio", 304, 1262, 1.08f), new("heroes/jim", 816, 1272, 1.1f),
        new("heroes/thour", 470, 1392, 1.2f)];

    public readonly GameButton buttonApplause;
    readonly SkeletonGraphic[] figures;
    readonly Element roses = new();
    readonly Banner banner = new() { area = (226, 336, 628, 350) };
    readonly Picture[] stars;
    readonly Bar bar = new() { area = (190, 1754, 700, 70), color = Col.Gold };
    readonly Label hint = new() { area = (140, 1834, 800, 52), style = Styles.Label.At(32) };
    int act, taps;

    public PanelCredits() : base("mask/maskgold")
    {
        Add(new Boards { area = (16, 108, 1048, 1800) });
        foreach (var figure in figures = [.. players.Select(static player => new SkeletonGraphic
        {
            area = (player.x - 120, player.feet - 300, 240, 300), art = Graphics.current.Character(player.figure), zoom = player.zoom,
        })]) Add(figure);
        // Between the last row and the first.
        roses.SetParent(this);
        roses.siblingIndex = figures[^1].siblingIndex;
        Add(new Front { area = (16, 108, 1048, 1800) });
        Add(banner);
        foreach (var star in stars = [.. acts.Select(static (_, i) => new Picture { area = (540 + (i - (acts.Length - 1) / 2f) * 46 - 20, 716, 40, 40) })])
            Add(star);
        Add(buttonApplause = new GameButton { area = (16, 740, 1048, 1000), deltaScaleOnDown = 0 });
        Add(new Picture { area = (176, 1740, 728, 98), sprite = "plate" });
        Add(bar);
        Add(hint);
    }

    public void InitStrings()
    {
        textHeader.text = LM.Get("UI_BACK");
        bar.text = LM.Get("PAGES_CREDITS_APPLAUSE");
        hint.text = LM.Get("PAGES_CREDITS_TAP");
        ShowAct();
    }

    /// <summary>From the beginning, on a swept stage.</summary>
    public void Open()
    {
        (act, taps) = (0, 0);
        foreach (var rose in roses.Children.ToArray()) rose.Destroy();
        foreach (var figure in figures) figure.SetAnimation("idle_1", true);
        ShowAct();
    }

    void ShowAct()
    {
        // The studio's name is the same in every language.
        banner.Show(act == 0 ? "Zorvane" : LM.Get(acts[act].heading), LM.Get(acts[act].names));
        for (var i = 0; i < stars.Length; i++) stars[i].sprite = i <= act ? "star/star" : "star/empty";
        bar.value = taps / (float)TAPS;
    }

    /// <returns>Whether that was enough for the next banner.</returns>
    public bool Applaud(Random random)
    {
        var who = random.Next(figures.Length);
        if (figures[who].currentAnimation != "bow_1")
        {
            figures[who].timeScale = figures[who].art!.GetAnimation("bow_1").duration / BOW;
            figures[who].SetAnimation("bow_1", false);
            figures[who].AddAnimation("idle_1", true);
        }
        Throw(random, players[who]);
        if (++taps < TAPS)
        {
            bar.value = taps / (float)TAPS;
            return false;
        }
        (act, taps) = ((act + 1) % acts.Length, 0);
        ShowAct();
        Tweens.Kill(banner);
        banner.SetAnchorPosY(200);
        banner.MoveYTo(-511, 0.5f).SetEase(Ease.OutBack);
        return true;
    }

    /// <summary>Out of the dark, in a high arc, to somebody's feet.</summary>
    void Throw(Random random, Player to)
    {
        if (roses.Children.Count >= ROSES) roses.Children[0].Destroy();
        Vector2 land = new(to.x + random.Next(-110, 110), -(to.feet + random.Next(-10, 30)));
        Picture rose = new() { sprite = "rose/rose", anchor = new(0, 1), sizeDelta = new(74, 74), anchoredPosition = new(random.Next(140, 940), -1560) };
        roses.Add(rose);
        rose.JumpTo(land, 300, 1, ROSE);
        rose.RotateTo(random.Next(-400, 400), ROSE);
    }

    sealed class Banner : Element
    {
        readonly Label names = new() { insets = (44, 76, 44, 40), style = Styles.CardBody.At(42), wrap = true, onPaper = true };
        string heading = "";

        public Banner() => Add(names);

        public void Show(string heading, string names)
        {
            Set(ref this.heading, heading);
            this.names.text = names;
        }

        protected override float bleed => 200;

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            foreach (var x in (ReadOnlySpan<float>)[box.Left + 60, box.Right - 60])
            {
                canvas.DrawLine(x, box.Top - 140, x, box.Top, Paints.Pen(Col.Ink, 14));
                canvas.DrawLine(x, box.Top - 140, x, box.Top, Paints.Pen(Col.Gold.Shade(), 6));
            }
            using var cloth = new SKPathBuilder();
            cloth.MoveTo(box.Left, box.Top);
            cloth.LineTo(box.Right, box.Top);
            cloth.LineTo(box.Right, box.Bottom - 30);
            for (var i = 0; i < 4; i++)
            {
                var x = box.Right - (i + 1) * box.Width / 4;
                cloth.QuadTo(x + box.Width / 8, box.Bottom + 26, x, box.Bottom - 30);
            }
            cloth.Close();
            using var path = cloth.Detach();
            canvas.DrawPath(path, Paints.Pen(Col.Ink, 12));
            canvas.DrawPath(path, Paints.Fill(box, Col.Paper.Light(0.4f), Col.Paper.Mix(Col.PaperShade, 0.4f)));
            canvas.Ribbon(Paints.Box(box.MidX - 230, box.Top - 44, 460, 96), heading);
        }
    }

    /// <summary>What lies behind the heroes. Drawn in places of the window.</summary>
    sealed class Boards : Element
    {
        static readonly SKColor wallTop = new(0x3C, 0x1E, 0x5A), wallBottom = new(0x7A, 0x2E, 0x62);

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            canvas.Save();
            canvas.ClipRound(box, 22);
            canvas.DrawRect(box, Paints.Fill(box, wallTop, wallBottom));
            canvas.Translate(box.Left - 16, box.Top - 108);
            foreach (var x in (ReadOnlySpan<float>)[180, 900])
            {
                using var beam = Paints.Poly(x - 20, 100, x + 20, 100, 540 + (540 - x) * 0.1f + 300, 1330, 540 + (540 - x) * 0.1f - 300, 1330);
                canvas.DrawPath(beam, Paints.Fill(new SKRect(0, 100, 0, 1330), Col.Paper.Fade(0.34f), Col.Paper.Fade(0.05f)));
            }
            canvas.DrawRect(Paints.Box(0, FLOOR, 1080, EDGE - FLOOR),
                Paints.Fill(new SKRect(0, FLOOR, 0, EDGE), Col.Wood.Shade().Shade(0.4f), Col.Wood.Light(0.25f)));
            for (var i = -9; i <= 9; i++) canvas.DrawLine(540 + i * 66, FLOOR, 540 + i * 96, EDGE, Paints.Pen(Col.Wood.Shade().Shade().Fade(0.55f), 4));
            canvas.Oval(540, 1330, 380, 74, Col.Paper.Fade(0.28f));
            canvas.Restore();
        }
    }

    /// <summary>Curtains, lamps, and heads in the dark.</summary>
    sealed class Front : Element
    {
        sealed record Viewer(string figure, float x, float feet, string animation, float at, float zoom, bool flip = false);

        static readonly SKColor velvet = new(0xD8, 0x38, 0x4C), dark = new(0x6A, 0x58, 0xB4), night = new(0x14, 0x0D, 0x30);

        static readonly Viewer[] audience =
        [
            new("enemies/boss", 880, 1800, "roar_1", 0.5f, 1.05f, true), new("enemies/boss_dwarf", 262, 1790, "idle_1", 0, 1),
            new("enemies/elf_corrupted", 470, 1800, "conduct_1", 0.5f, 1.2f), new("enemies/bandit", 76, 1800, "conduct_1", 0.5f, 1.3f),
            new("enemies/magolies", 672, 1860, "idle_1", 0, 1.2f, true),
        ];

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            canvas.Save();
            canvas.ClipRound(box, 22);
            canvas.Translate(box.Left - 16, box.Top - 108);
            Lamps(canvas);
            Curtain(canvas, false);
            Curtain(canvas, true);
            for (var i = 0; i < 6; i++)
            {
                var fold = Paints.Box(i * 180 - 4, 60, 188, 190);
                canvas.Round(fold.In(-5), 90, Col.Ink);
                canvas.Round(fold, 86, Col.Gold, Col.Gold.Shade());
                canvas.Round(fold with { Bottom = fold.Bottom - 18 }, 84, velvet.Light(0.15f), velvet.Shade(0.8f));
            }
            canvas.DrawRect(Paints.Box(0, EDGE + 52, 1080, 500), Paints.Fill(new SKRect(0, EDGE + 52, 0, 1800), new SKColor(0x2A, 0x1A, 0x4C), night));
            foreach (var viewer in audience)
            {
                Skeleton figure = new(Graphics.current.Character(viewer.figure));
                var animation = figure.art.GetAnimation(viewer.animation);
                figure.Apply(animation, viewer.at * animation.duration, false);
                figure.Draw(canvas, viewer.x, viewer.feet, viewer.zoom, viewer.flip, new Look(dark));
            }
            canvas.DrawRect(Paints.Box(0, 1700, 1080, 220), Paints.Fill(new SKRect(0, 1700, 0, 1800), night.WithAlpha(0), night));
            canvas.Restore();
            canvas.RoundLine(box.In(2), 20, Col.Ink, 5);
        }

        static void Lamps(SKCanvas canvas)
        {
            canvas.DrawRect(Paints.Box(0, EDGE, 1080, 56), Paints.Fill(new SKRect(0, EDGE, 0, EDGE + 56), Col.Wood, Col.Wood.Shade().Shade()));
            canvas.DrawRect(Paints.Box(0, EDGE - 5, 1080, 6), Paints.Fill(Col.Ink));
            for (var x = 90; x < 1080; x += 150)
            {
                canvas.Glow(x, EDGE + 20, 100, Col.Gold.Fade(0.7f));
                canvas.Disc(x, EDGE + 26, 24, Col.Ink);
                canvas.Disc(x, EDGE + 26, 18, Col.Gold.Light(0.5f));
            }
        }

        static void Curtain(SKCanvas canvas, bool isRight)
        {
            canvas.Save();
            if (isRight) canvas.Scale(-1, 1, 540, 0);
            using var cloth = Paints.Svg("M0 90 L262 90 C256 420 230 720 120 900 C170 1010 190 1130 196 1260 L0 1260 Z");
            canvas.DrawPath(cloth, Paints.Pen(Col.Ink, 12));
            canvas.DrawPath(cloth, Paints.Fill(new SKPoint(0, 0), new SKPoint(262, 0),
                [velvet.Shade().Shade(), velvet, velvet.Shade(), velvet.Light(0.12f), velvet.Shade(0.7f)], [0, 0.3f, 0.5f, 0.78f, 1]));
            canvas.Save();
            canvas.ClipPath(cloth, antialias: true);
            foreach (var fold in (ReadOnlySpan<float>)[60, 122, 186])
            {
                using var line = Paints.Svg(FormattableString.Invariant($"""
                    M{fold} 90 C{fold} 420 {fold * 0.8f} 720 {fold * 0.5f} 900 C{fold * 0.66f} 1010 {fold * 0.76f} 1130 {fold * 0.8f} 1260
                    """));
                canvas.DrawPath(line, Paints.Pen(velvet.Shade().Shade().Fade(0.8f), 8));
            }
            canvas.Restore();
            canvas.Round(Paints.Box(-20, 872, 162, 56), 24, Col.Ink);
            canvas.Round(Paints.Box(-20, 878, 156, 44), 20, Col.Gold.Light(0.3f), Col.Gold.Shade());
            canvas.Restore();
        }
    }
}

public sealed class CreditsScreen : Screen
{
    readonly PanelCredits panelCredits;

    public CreditsScreen(UiManager ui) : base(ui, UiState.HUB_CREDITS)
    {
        panelCredits = Add(new PanelCredits(), Layer.HUB);
        panelCredits.buttonBack.onClick = () =>
        {
            ui.AddUiSound("uiMenuBack");
            ui.Pop();
        };
        panelCredits.buttonApplause.onClick = () => ui.AddUiSound(panelCredits.Applaud(ui.random) ? "uiUnlockPopup" : "uiToggleOn");
    }

    public override void InitStrings() => panelCredits.InitStrings();

    public override Menu Enter(UiState state, UiState old)
    {
        panelCredits.Open();
        return new Menu(true, -1, panelCredits);
    }
}
