/*
 * Plays the opening of a charm pack. Open has to come first: it sets the card and clears what the
 * last pack left. Each DoStep then either knocks or hurries the running motion, and the third
 * knock leads on to Reveal by itself. Every motion starts through Run, and DoStep, Update and
 * isDone decide by phase and by whether that motion still plays.
 */
using System.Numerics;
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>A stone with one charm in it. Each of three knocks lets out some of its cards; then the last one turns by itself and says what it does.</summary>
public sealed class SmallPack : Element
{
    const int KNOCKS = 3;
    /// <summary>
    /// PILE and STONE are the heights of the middles, measured from the top. SHAKE is the seconds
    /// between two shakes, and HASTE the speed at which an impatient tap starts.
    /// </summary>
    const float WIDTH = 430, PILE = 600, STONE = 1360, SIZE = 540, SHAKE = 4, HASTE = 3;

    static readonly (float x, float y, float w, float h) OPTION = (40, 380, 1000, 440);
    /// <summary>
    /// Where the card lies within its option. The pivot and the scale in Reveal come from it, so
    /// that the card can cover a copy on the pile.
    /// </summary>
    static readonly SKRect cardInOption = CharmOption.GetCard(new(0, 0, OPTION.w, OPTION.h));

    /// <summary>How far the stone gapes after each knock.</summary>
    static readonly float[] gaps = [0.07f, 0.2f, 1];
    /// <summary>
    /// The last copy lies straight, because the card that replaces it in Reveal isn't tilted
    /// either.
    /// </summary>
    static readonly float[] tilts = [-8, 6, 0];

    readonly Light light;
    readonly Stone stone;
    readonly Element pile;
    readonly Label duplicateCounterText, textHint, copies;
    readonly CharmOption charmOptionCard;
    readonly CopyBar levelProgresBar;
    PackCard.View card = null!;
    Sequence? motion;
    /// <summary>
    /// The knocks done so far, from 0 to KNOCKS, which also index the counts, gaps and tilts of the
    /// next one; and the sum of the cards already let out.
    /// </summary>
    int phase, consumed;
    float speed, untilShake;

    public SmallPack() => Children =
    [
        light = new Light(),
        stone = new Stone { area = (540 - SIZE / 2, STONE - SIZE / 2, SIZE, SIZE) },
        pile = new Element(),
        // It grows and turns around its card.
        charmOptionCard = new CharmOption { pivot = new(cardInOption.MidX / OPTION.w, 0.5f), area = OPTION, blocksRaycasts = false },
        levelProgresBar = new CopyBar { area = (OPTION.x + 24, OPTION.y + OPTION.h + 24, 720, 54) },
        copies = new Label { area = (OPTION.x + 760, OPTION.y + OPTION.h + 4, 230, 92), style = Styles.Number.At(66) with { Bottom = Col.Hex("#B9FFF2") } },
        duplicateCounterText = new Label { area = (140, 76, 800, 190), style = Styles.Display.At(150) },
        textHint = new Label { area = (140, 1730, 800, 60), style = Styles.PanelBody.At(38).With(Mood.Plain.text) },
    ];

    public required Action<string> Play { get; init; }
    /// <summary>
    /// All three are needed: phase is full as soon as the third knock starts, and the card has
    /// turned before its bar is filled.
    /// </summary>
    public bool isDone => phase == KNOCKS && charmOptionCard.turn == 1 && motion is { IsPlaying: false };

    public void InitStrings() => textHint.text = LM.Get("CHARM_PACK_KNOCK");

    public void Open(PackCard.View view)
    {
        // Walks over a copy, so that Destroy may change the list of children meanwhile.
        foreach (var old in pile.Children.ToArray()) old.Destroy();
        card = view;
        // Its light gives away what kind of charm it is.
        stone.light = light.light = view.charm.look.mid.Light(0.25f);
        (charmOptionCard.view, charmOptionCard.turn, charmOptionCard.active, levelProgresBar.alpha, copies.alpha) = (view.charm, 0, false, 0, 0);
        (phase, consumed, stone.open, light.open, duplicateCounterText.alpha, textHint.alpha) = (0, 0, 0, 0, 0, 0);
        Play("uiCharmPackOpening");
        stone.SetScale(0.2f);
        Run(Tweens.Sequence().Append(stone.ScaleTo(1, 0.5f).SetEase(Ease.OutBack)).Append(textHint.FadeTo(1, 0.3f)));
    }

    /// <summary>Knocks. Whoever can't wait makes everything faster, but misses nothing.</summary>
    public void DoStep()
    {
        if (motion is { IsPlaying: true }) speed = HASTE;
        else if (phase < KNOCKS) Knock();
    }

    void Knock()
    {
        // With counts of 3, 4 and 5 the second knock runs the counter from 3 to 7, and consumed
        // stays at 7 for the third.
        int from = consumed, to = consumed += card.counts[phase];
        var copy = new Back { look = card.charm.look, area = (540 - WIDTH / 2, PILE - WIDTH * Cards.RATIO / 2, WIDTH, WIDTH * Cards.RATIO) };
        var rest = copy.anchoredPosition;
        // Here y points up, so the copy starts 760 below its resting place, in the middle of the
        // stone.
        copy.anchoredPosition = rest - new Vector2(0, STONE - PILE);
        copy.SetScale(0.1f);
        pile.Add(copy);
        Play("uiCharmPackDrop");
        var s = Tweens.Sequence()
            .Insert(0, Tweens.To(() => stone.open, value => stone.open = light.open = value, gaps[phase], 0.3f).SetEase(Ease.OutBack))
            .Insert(0, stone.PunchScale(new(0.09f, -0.07f), 0.4f))
            .Insert(0.05f, copy.MoveTo(rest, 0.4f).SetEase(Ease.OutBack))
            .Insert(0.05f, copy.ScaleTo(1, 0.35f))
            .Insert(0.05f, copy.RotateTo(tilts[phase], 0.4f))
            .Insert(0, duplicateCounterText.FadeTo(1, 0.4f))
            .Insert(0.4f, Tweens.To(() => from, count => duplicateCounterText.text = "x" + count.ToString(LM.culture), to, 0.3f))
            .Insert(0.7f, duplicateCounterText.PunchScale(new(0.3f), 0.4f, 3));
        // Raised only now, since the tweens above have read gaps and tilts with the old value. The
        // third knock takes the hint away and reveals the card once its sequence is complete.
        if (++phase == KNOCKS) s.Insert(0, textHint.FadeTo(0, 0.2f)).OnComplete(Reveal);
        Run(s);
    }

    /// <summary>The uppermost card lies where the last copy lay.</summary>
    void Reveal()
    {
        Play("uiLootpackItem/2");
        duplicateCounterText.FadeTo(0, 0.2f);
        // Hidden at once and not faded, since the option's card appears in the same place and
        // size. The copies below it fade.
        pile.Children[^1].active = false;
        foreach (var copy in pile.Children) copy.FadeTo(0, 0.2f);
        // Set anew so that rest is the place in OPTION, whatever the position was before. The card
        // then jumps to the pile and comes back to rest.
        charmOptionCard.area = OPTION;
        var rest = charmOptionCard.anchoredPosition;
        (charmOptionCard.anchoredPosition, charmOptionCard.active) = (new(540, -PILE), true);
        // Makes the card within the option as wide as a copy on the pile.
        charmOptionCard.SetScale(WIDTH / cardInOption.Width);
        copies.text = "x" + card.count.ToString(LM.culture);
        levelProgresBar.Show(card.before, card.needed);
        // The turn takes one second, and the move and the growth run within it from 0.4 to 0.8.
        // What is appended waits for the end of the turn: first the bar and the number appear,
        // then the bar counts.
        Run(Tweens.Sequence()
            .Insert(0, Tweens.To(() => charmOptionCard.turn, value => charmOptionCard.turn = value, 1, 1).SetEase(Ease.InOutSine))
            .Insert(0.4f, charmOptionCard.MoveTo(rest, 0.4f).SetEase(Ease.InOutCubic))
            .Insert(0.4f, charmOptionCard.ScaleTo(1, 0.4f).SetEase(Ease.InOutCubic))
            .Append(levelProgresBar.FadeTo(1, 0.2f)).Join(copies.FadeTo(1, 0.2f)).Append(levelProgresBar.Count(card)));
    }

    /// <summary>
    /// Each motion begins at normal speed. As untilShake is 0, a stone that still waits for a knock
    /// shakes as soon as the motion has ended, and then every SHAKE seconds.
    /// </summary>
    void Run(Sequence next)
    {
        (motion, speed, untilShake) = (next, 1, 0);
        next.SetTarget(this).Play();
    }

    /// <summary>While nobody knocks from outside, something does from inside.</summary>
    protected override void Update(float dt)
    {
        if (motion is { IsPlaying: true } running)
        {
            // Adds only what goes beyond normal speed: at 3 and a dt of 0.02 it skips another
            // 0.04. The speed falls by 1 per second, so the haste of one tap is over after two
            // seconds.
            if (speed > 1) running.Goto(running.Elapsed + (speed - 1) * dt, andPlay: true);
            speed = Math.Max(1, speed - dt);
        }
        else if (phase < KNOCKS && (untilShake -= dt) <= 0)
        {
            untilShake += SHAKE;
            Play("uiCharmPackShake");
            stone.PunchRotation(7, 0.5f);
        }
    }

    sealed class Stone : Element
    {
        public float open { get; set => Set(ref field, value); }
        public SKColor light { get; set => Set(ref field, value); }
        protected override float bleed => SIZE / 2;
        public override void Paint(SKCanvas c, SKRect box) => Geode.Draw(c, box.MidX, box.MidY, SIZE, Math.Max(0, open), false, light);
    }

    /// <summary>Stays while the stone shakes.</summary>
    sealed class Light : Element
    {
        public float open { get; set => Set(ref field, value); }
        public SKColor light { get; set => Set(ref field, value); }
        public override void Paint(SKCanvas c, SKRect box) => Geode.Shine(c, 540, STONE, SIZE, open, light);
    }

    /// <summary>Another copy of the card.</summary>
    sealed class Back : Element
    {
        public required CharmLook look { get; init; }
        public override void Paint(SKCanvas c, SKRect card) => c.Back(card, look.mid);
    }
}
