/*
 * Shows the cards of an opened charm pack and lets the player turn them. The screen's cards have
 * to be set before it is entered, as Enter hands them to DoPackOpen. One card goes to the small
 * pack, which has its own steps; more are dealt onto a table of three columns. Touches arrive
 * through a card's button or through the skip button, which calls Back: it turns the next card
 * and, once all is done and a short guard time has passed, closes the screen.
 */
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>One card that came out of a stone. It lies on its face until the player turns it.</summary>
public sealed class PackCard : Element
{
    /// <summary>As the card was before the pack was opened.</summary>
    /// <param name="counts">Its copies, in three handfuls.</param>
    public sealed record View(EnchantmentView charm, int[] counts, int before, int needed)
    {
        /// <summary>
        /// Copies and level are read here, once, so the view keeps showing the state before the
        /// opening even after the simulation has added the new copies. A level below zero shows as
        /// 0.
        /// </summary>
        public View(CharmDuplicate card) : this(
            EnchantmentView.Of(card.charmData) with { level = Math.Max(0, card.charmData.level), isNew = card.charmData.IsLocked() },
            card.counts, card.charmData.unspendDuplicates, CopyBar.GetNeeded(card.charmData)) { }

        /// <summary>
        /// Handfuls of 6, 5 and 4 make 15.
        /// </summary>
        public int count => counts.Sum();
    }

    readonly Face face;
    readonly CopyBar levelProgresBar;

    public readonly GameButton button;

    public PackCard(View view)
    {
        this.view = view;
        Children =
        [
            button = new GameButton { allowColorChangeInteractable = false, Children = [face = new Face { view = view }] },
            levelProgresBar = new CopyBar { anchorMin = new(0.08f, 0), anchorMax = new(0.92f, 0), pivot = new(0.5f, 1), sizeDelta = new(0, 40),
                anchoredPosition = new(0, -20), alpha = 0 },
        ];
    }

    public View view { get; private set; }
    public bool isTurned { get; private set; }

    /// <param name="seen">Copies of the same charm on cards that were turned before: a pack may hold it twice.</param>
    public void Turn(int seen)
    {
        // Set at the start of the turn and not at its end, so the panel may already count as done
        // while the last card still moves.
        isTurned = true;
        // Views of one charm in the same pack start from the same number. With 10 copies before
        // and 15 on the card turned first, the second bar starts at 25, and the second card is no
        // longer new.
        view = face.view = view with { before = view.before + seen, charm = view.charm with { isNew = view.charm.isNew && seen == 0 } };
        // Whoever touches it again wants to go on.
        blocksRaycasts = false;
        // The bar is filled with the old number while still invisible; it fades in after the flip
        // and then counts up.
        levelProgresBar.Show(view.before, view.needed);
        Tweens.Sequence()
            .Append(Tweens.To(() => face.turn, value => face.turn = value, 1, 0.4f).SetEase(Ease.InOutSine))
            .Append(levelProgresBar.FadeTo(1, 0.15f))
            .Append(levelProgresBar.Count(view))
            .SetTarget(this).Play();
    }

    sealed class Face : Element
    {
        public required View view { get; set => Set(ref field, value); }

        /// <summary>Its light.</summary>
        protected override float bleed => width * 0.7f;

        /// <summary>1 shows the face.</summary>
        public float turn { get; set => Set(ref field, value); }

        public override void Paint(SKCanvas c, SKRect card)
        {
            var (look, isNew) = (view.charm.look, view.charm.isNew);
            // The picture changes halfway, where the cosine below has made the card narrowest.
            var isFace = turn >= 0.5f;
            if (isFace && isNew) c.Rays(card.MidX, card.MidY, card.Width * 1.06f, look.light, 14);
            // Its light seeps out at the edges: a first hint.
            c.Shine(card.MidX, card.MidY, card.Width * (turn is > 0 and < 1 ? 1.2f : 0.98f), look.mid.Fade(isFace && !isNew ? 0.3f : 0.7f));
            c.Save();
            // Besides narrowing, the card grows up to 6% taller in the middle of the turn, as if
            // lifted. The floor of 0.02 keeps its width above zero.
            c.Scale(Math.Max(0.02f, MathF.Abs(MathF.Cos(turn * MathF.PI))), 1 + 0.06f * MathF.Sin(turn * MathF.PI), card.MidX, card.MidY);
            if (isFace) view.charm.PaintCard(c, card);
            else c.Back(card, look.mid);
            c.Restore();
            // The number of copies stays hidden until the turn is complete, so the tween has to
            // end on exactly 1.
            if (turn == 1)
                c.Chip(Paints.Box(card.MidX + card.Width * 0.16f, card.Bottom - card.Width * 0.16f, card.Width * 0.4f, card.Width * 0.2f),
                "x" + view.count.ToString(LM.culture), look.deep);
        }
    }
}

/// <summary>A large stone breaks, nine cards fly out, and the player turns each of them. A small one wants to be knocked at.</summary>
public sealed class PanelCharmPackOpening : Element
{
    const float WIDTH = 260, COLUMN = 336, ROW = 456, DEAL = 0.09f;

    readonly Ground ground;
    readonly Element table;
    readonly SmallPack small;
    readonly Label textHint;
    readonly List<PackCard> multipleCards = [];

    public readonly GameButton skipButton;

    public PanelCharmPackOpening()
    {
        touchable = true;
        Children =
        [
            ground = new Ground(),
            skipButton = new GameButton { deltaScaleOnDown = 0 },
            table = new Element(),
            small = new SmallPack { Play = clip => Play(clip) },
            textHint = new Label { area = (140, 1432, 800, 60), style = Styles.Label.At(38), alpha = 0 },
        ];
    }

    /// <summary>
    /// Set after the constructor has run. The small pack therefore gets a lambda that reads this at
    /// each call, and not the empty default.
    /// </summary>
    public Action<string> Play { get; set; } = static _ => { };
    /// <summary>
    /// With no cards on the table this is true at once, since TrueForAll holds for an empty list.
    /// </summary>
    public bool isDone => small.active ? small.isDone : multipleCards.TrueForAll(static card => card.isTurned);
    public IReadOnlyList<PackCard> cards => multipleCards;

    public void InitStrings()
    {
        textHint.text = LM.Get("CHARM_PACK_TURN");
        small.InitStrings();
    }

    public void DoPackOpen(IReadOnlyList<PackCard.View> views)
    {
        // The panel is used again for later packs, so the cards of the last one have to go first.
        foreach (var old in multipleCards) old.Destroy();
        multipleCards.Clear();
        (ground.isBig, ground.open, textHint.alpha) = (views.Count > 1, 0, 0);
        // The assignment in the condition is meant: it shows the small pack for a single card and
        // hides it otherwise. The ground then stays at open = 0, as the tween below isn't reached.
        if (small.active = views.Count == 1)
        {
            small.Open(views[0]);
            return;
        }
        Play("uiCharmPackOpening");
        var s = Tweens.Sequence().Append(Tweens.To(() => ground.open, value => ground.open = value, 1, 0.5f).SetEase(Ease.OutBack));
        foreach (var (i, view) in views.Index())
        {
            PackCard card = new(view);
            // Cards fill rows of three around x = 540. Card 5 is in the last column of the second
            // row: x = 540 + 336 = 876, y = 270 + 456 = 726.
            float x = 540 + (i % 3 - 1) * COLUMN, y = 270 + i / 3 * ROW;
            card.area = (x - WIDTH / 2, y - WIDTH * Cards.RATIO / 2, WIDTH, WIDTH * Cards.RATIO);
            card.button.onClick = () => Turn(card);
            // A card not yet dealt stays inactive, and DoStep passes over it, so an early touch
            // can't turn something unseen.
            card.active = false;
            multipleCards.Add(card);
            table.Add(card);
            // The resting place has to be read before the callback moves the card to its start.
            var rest = card.anchoredPosition;
            // The first card comes at 0.45 seconds, just before the stone has finished opening,
            // and the ninth at 0.45 + 8 * 0.09 = 1.17.
            s.InsertCallback(0.45f + i * DEAL, () =>
            {
                card.active = true;
                Play("uiCharmPackDrop");
                // Brings the start to the middle column whatever the card's own column is: one
                // resting at x = 876 starts 336 further left.
                card.anchoredPosition = new(rest.X + (540 - x), -1700);
                card.SetScale(0.3f);
                card.MoveTo(rest, 0.35f).SetEase(Ease.OutBack);
                card.ScaleTo(1, 0.3f);
            });
        }
        s.Append(textHint.FadeTo(1, 0.3f)).SetTarget(this).Play();
    }

    /// <summary>A touch anywhere turns the next one.</summary>
    public void DoStep()
    {
        if (small.active) small.DoStep();
        else if (multipleCards.Find(static card => card.active && !card.isTurned) is { } next) Turn(next);
    }

    void Turn(PackCard card)
    {
        // A second call would count the card's own copies among those seen before.
        if (card.isTurned) return;
        Play("uiLootpackItem/2");
        // Cards with the same icon count as the same charm. This card isn't marked as turned yet,
        // so the sum holds the copies of the others alone.
        card.Turn(multipleCards.Where(other => other.isTurned && other.view.charm.icon == card.view.charm.icon).Sum(static other => other.view.count));
        if (isDone) textHint.FadeTo(0, 0.2f);
    }

    sealed class Ground : Element
    {
        /// <summary>A small stone isn't part of the ground.</summary>
        public bool isBig { get; set => Set(ref field, value); }
        public float open { get; set => Set(ref field, value); }

        public override void Paint(SKCanvas c, SKRect box)
        {
            c.Night(box, Mood.Plain);
            // The easing of open shoots past 1 before it settles, hence the upper limit here and
            // the lower one for the stone.
            c.Glow(540, 1700, 1100, Mood.Plain.glow.Fade(0.4f * Math.Min(1, open)));
            if (open > 0) c.Rays(540, 1700, 1500, Mood.Plain.edge, 20);
            if (!isBig) return;
            Geode.Shine(c, 540, 1790, 460, open, Geode.GetLight(isBig));
            Geode.Draw(c, 540, 1790, 460, Math.Max(0, open), true);
        }
    }
}

public sealed class CharmPackOpeningScreen : PopupScreen
{
    /// <summary>
    /// Seconds that must pass after the last turn. A card takes 0.4 to flip and 0.15 to fade its
    /// bar in, so a hasty tap can't close the screen before the bar is there.
    /// </summary>
    const float GUARD = 0.6f;

    readonly PanelCharmPackOpening panel;
    float timeDone;

    public CharmPackOpeningScreen(UiManager ui) : base(ui, UiState.SHOP_CHARM_PACK_OPENING)
    {
        panel = Add(new PanelCharmPackOpening { Play = ui.AddUiSound }, Layer.SHOW);
        panel.skipButton.onClick = () => Back(UiState.SHOP_CHARM_PACK_OPENING);
    }

    /// <summary>What the pack holds.</summary>
    public IReadOnlyList<PackCard.View> cards { get; set; } = [];

    public override void InitStrings() => panel.InitStrings();

    public override Menu Enter(UiState state, UiState old)
    {
        timeDone = 0;
        panel.DoPackOpen(cards);
        return Over(panel);
    }

    /// <summary>
    /// Counts the time since all was done, and starts again from zero as long as something is left
    /// to turn.
    /// </summary>
    public override void Refresh(float dt) => timeDone = panel.isDone ? timeDone + dt : 0;

    /// <summary>Turns the next card; when all are turned, leads back.</summary>
    public override void Back(UiState state)
    {
        // The skip button and the usual way back both end here, so going back can't leave a pack
        // with cards unturned.
        if (!panel.isDone) panel.DoStep();
        else if (timeDone > GUARD) Close();
    }
}
