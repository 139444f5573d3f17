using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>A mode is a place, so its button is a picture of it. Words stand on its dark side.</summary>
public sealed class ButtonGameMode : Element
{
    public enum State { NONE, SELECTED, NEXT, LOCKED }

    /// <param name="gold">How far the run is.</param>
    /// <param name="collected">Gifts, or won challenges.</param>
    public sealed record View(State state, string name, string gold, float collected, string collectedText, string lockedBy);

    static readonly SKColor night = new(0x12, 0x0B, 0x2B), rimTop = new(0xB7, 0xAC, 0xE6), rimBottom = new(0x5A, 0x4F, 0xA0), steel = new(0xB9, 0xC4, 0xDC),
        hint = new(0xFF, 0xE2, 0x7A);

    public readonly GameButton gameButton, buttonInfo;

    /// <summary>What only the rifts have.</summary>
    public readonly GateCard gateCard = new() { active = false };
    readonly Face face;
    readonly Element panelGlobalBonus;
    readonly BonusColumn[] bonuses = [.. Enumerable.Range(0, 4).Select(static i => new BonusColumn { area = (31 + i * 236, 67, 224, 200) })];
    readonly Picture spineAnimLock;
    readonly Label textLock;
    View? view;
    bool unlocksNow;

    public ButtonGameMode(GameMode mode)
    {
        Children =
        [
            gameButton = new GameButton
            {
                deltaScaleOnDown = -0.04f,
                Children =
                [
                    face = new Face(mode),
                    .. CreateActors(mode),
                    textLock = new Label { area = (46, 128, 700, 52), style = Styles.Label.At(32).With(hint), align = Align.Left },
                    spineAnimLock = new Picture { anchor = new(0.5f, 0), sizeDelta = new(118, 118), anchoredPosition = new(0, 102), sprite = "lock/lock" },
                ],
            },
            gateCard,
            buttonInfo = new GameButton { area = (908, 24, 88, 88), look = "blue", symbol = "info/white" },
            panelGlobalBonus = new Well { insets = (15, 15, 15, 15), active = false, Children = bonuses },
        ];
    }

    static IEnumerable<Element> CreateActors(GameMode mode)
    {
        if (mode == GameMode.STANDARD)
            return [Actor("heroes/thour", 592, 296, 0.58f, false), Actor("heroes/horatio", 712, 318, 0.62f, false),
                Actor("enemies/wolf", 888, 316, 0.58f, true)];
        if (mode == GameMode.CRUSADE) return [Actor("enemies/bandit", 606, 318, 0.62f, false), Actor("enemies/jelly", 502, 312, 0.52f, false)];
        return [];
    }

    static SkeletonGraphic Actor(string name, float x, float feet, float zoom, bool flip)
    {
        var figure = new SkeletonGraphic { area = (x - 100, feet - 240, 200, 240), zoom = zoom, flip = flip, art = Graphics.current.Character(name) };
        figure.SetAnimation(figure.art!.FindAnimation("idle_1") != null ? "idle_1" : "idle", true);
        return figure;
    }

    public void Show(View view)
    {
        if (view == this.view) return;
        this.view = face.view = view;
        var isLocked = view.state == State.LOCKED;
        foreach (var actor in gameButton.Children.OfType<SkeletonGraphic>())
            (actor.timeScale, actor.alpha) = (view.state is State.SELECTED or State.NEXT ? 1 : 0.5f, isLocked ? 0.3f : 1);
        gameButton.interactable = buttonInfo.active = !isLocked;
        gameButton.allowColorChangeInteractable = false;
        textLock.text = view.lockedBy;
        textLock.active = isLocked;
        spineAnimLock.active = isLocked;
        if (isLocked || !unlocksNow) return;
        unlocksNow = false;
        PlayUnlock();
    }

    /// <summary>The player has just won this mode and is about to see its button.</summary>
    public void StartUnlockAnim() => unlocksNow = true;

    /// <summary>The lock jumps open and falls.</summary>
    void PlayUnlock()
    {
        spineAnimLock.active = true;
        var s = Tweens.Sequence()
            .AppendInterval(0.6f)
            .Append(spineAnimLock.ScaleTo(1.3f, 0.15f).SetEase(Ease.OutBack))
            .Append(spineAnimLock.RotateTo(-40, 0.4f))
            .Join(spineAnimLock.MoveYTo(-60, 0.4f).SetEase(Ease.InBack))
            .Join(spineAnimLock.FadeTo(0, 0.4f).SetEase(Ease.InCubic))
            .OnComplete(() =>
            {
                spineAnimLock.active = false;
                (spineAnimLock.alpha, spineAnimLock.rotation, spineAnimLock.anchoredPosition) = (1, 0, new(0, 102));
                spineAnimLock.SetScale(1);
            });
        s.Play();
    }

    // ---------------------------------------------------------------- what the world's bonuses add up to

    public bool IsInfoEnabled => panelGlobalBonus.active;
    public void Enableinfo() => panelGlobalBonus.active = true;
    public void Disableinfo() => panelGlobalBonus.active = false;

    public void SetModeGlobalBonus(params ReadOnlySpan<(string sprite, string nameKey, double bonus)> values)
    {
        for (var i = 0; i < bonuses.Length; i++)
            bonuses[i].Show(values[i].sprite, LM.Get(values[i].nameKey), "+" + GameMath.GetPercentString(values[i].bonus, false));
    }

    sealed class BonusColumn : Element
    {
        (string sprite, string name, string value) view = ("", "", "");

        public void Show(string sprite, string name, string value) => Set(ref view, (sprite, name, value));

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            if (view.sprite == "") return;
            Icons.Named(canvas, view.sprite, box.MidX, box.Top + 48, 84);
            canvas.Fit(view.name, Paints.Box(box.Left, box.Top + 100, box.Width, 40), Styles.PanelNote.At(26));
            canvas.Fit(view.value, Paints.Box(box.Left, box.Top + 138, box.Width, 56), Styles.Number.At(40));
        }
    }

    sealed class Face(GameMode mode) : Element
    {
        public View? view { get; set => Set(ref field, value); }

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            if (view == null) return;
            bool isSelected = view.state == State.SELECTED, isNext = view.state == State.NEXT;
            canvas.SoftShadow(box, 32, 10, 12, 0.5f);
            if (isNext) canvas.Round(box.In(-7), 38, Col.Gold.Light(0.3f).Fade(0.6f));
            canvas.Round(box, 32, Col.Ink);
            canvas.Round(box.In(5), 28, isSelected || isNext ? Col.Gold.Light(0.4f) : rimTop, isSelected || isNext ? Col.Gold.Shade(0.5f) : rimBottom);
            canvas.Round(box.In(13), 21, Col.Ink);
            var inner = box.In(16);
            var (place, scroll) = mode switch { GameMode.STANDARD => ("background-3", 140), GameMode.CRUSADE => ("background-1", 640),
                _ => ("background-6", -1302) };
            canvas.Scene(inner, Graphics.current.Place(place), 18, scroll, 1.06f);
            canvas.Save();
            canvas.ClipRound(inner, 18);
            if (mode == GameMode.CRUSADE) Icons.Symbol(canvas, "hourglass", "hourglass", inner.Left + 754, inner.MidY - 10, 204);
            if (mode == GameMode.RIFT && view.state == State.LOCKED)
                canvas.Gate(inner.Left + 818, inner.Bottom - 4, inner.Height * 0.96f, Mood.Plain, GateState.Shut);
            canvas.DrawRect(inner, Paints.Fill(new(inner.Left, 0), new SKPoint(inner.Left + 560, 0),
                [night.Fade(0.86f), night.Fade(0.7f), night.WithAlpha(0)], [0, 0.55f, 1]));
            if (view.state == State.LOCKED) canvas.DrawRect(inner, Paints.Fill(night.Fade(0.55f)));
            canvas.Restore();

            Icons.Named(canvas, Modes.Look(mode).sprite, inner.Left + 62, inner.Top + 66, 78);
            canvas.Fit(view.name, Paints.Box(inner.Left + 114, inner.Top + 24, 400, 84), Styles.Title.At(50), Align.Left);
            if (view.state == State.LOCKED)
            {
                PaintChain(canvas, inner);
                return;
            }
            canvas.Fit(view.gold, Paints.Box(inner.Left + 30, inner.Top + 120, 440, 54), Styles.PanelBody.At(36) with { Weight = 900 }, Align.Left);
            // Too large for its frame.
            if (mode == GameMode.RIFT) canvas.Gate(box.Right - 186, box.Bottom - 26, box.Height * 1.02f, Mood.Plain, GateState.Chosen, 2.1f);
            var running = LM.Get(isNext ? "UI_MODE_NEXT_RUN" : "UI_MODE_RUNNING");
            var chip = Paints.Box(inner.Left + 28, inner.Bottom - 62, Math.Min(Text.Width(running, Styles.Label) + 44, 400), 46);
            if (mode == GameMode.RIFT)
            {
                if (isSelected) canvas.Chip(Paints.Box(inner.Left + 300, inner.Top + 44, chip.Width, 46), running, Col.Green);
                return;
            }
            canvas.Bar(Paints.Box(inner.Left + 28, inner.Bottom - 112, 400, 40), view.collected, Col.Gold, 0, 0, view.collectedText);
            if (isSelected || isNext) canvas.Chip(chip, running, isNext ? Col.Gold : Col.Green);
        }

        static void PaintChain(SKCanvas canvas, SKRect box)
        {
            canvas.DrawLine(box.Left + 10, box.Bottom - 36, box.Right - 10, box.Bottom - 112, Paints.Pen(Col.Ink, 26));
            for (var i = 0; i < 24; i++)
            {
                float x = box.Left + 24 + i * 41, y = box.Bottom - 37 - i * 3.15f;
                canvas.Oval(x, y, 19, i % 2 == 0 ? 10 : 5, steel);
                if (i % 2 == 0) canvas.Oval(x, y, 9, 4, Col.Ink);
            }
        }
    }
}
