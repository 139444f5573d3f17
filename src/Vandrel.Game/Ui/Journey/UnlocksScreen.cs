/*
 * Lays out a world's unhidden gifts as a column of rows beside a painted road, golden down to the
 * next gift, where the world's first hero stands. UnlocksScreen owns one PanelUnlocks; when there
 * is news its Refresh calls Show, which fills and places the rows, hands the road its stops and
 * returns the height of the next gift. The screen turns that height into a scroll position in the
 * first such refresh after Enter. The hide button flips a flag that the next Show reads, so a
 * click also marks the state as changed.
 */
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>All gifts of the world along a road of stages.</summary>
public sealed class PanelUnlocks : Element
{
    /// <summary>
    /// Heights and the common right edge of the rows. The next gift is taller and wider: it takes
    /// 150 + 12 + 2 * 14 = 190 of the column, the others 114 + 12 = 126.
    /// </summary>
    const float ROW = 114, GAP = 12, NEXT = 150, NEXT_OFFSET = 14, RIGHT = 1044;

    readonly List<PanelUnlock> rows = [];
    readonly Element barHideCollected;
    readonly Label textHideCollected, stageRearrrangeWarning;
    readonly Road road;
    readonly SkeletonGraphic traveller;
    public readonly GameButton buttonHideCollectedUnlocks;

    public PanelUnlocks() => Children =
    [
        road = new Road { area = (24, 0, 200, 100) },
        traveller = new SkeletonGraphic { pivot = new(0.5f, 0), anchor = new(0, 1), sizeDelta = new(160, 200), zoom = 0.44f },
        stageRearrrangeWarning = new Label { style = Styles.PanelNote.At(28) },
        barHideCollected = new Well
        {
            area = (24, 12, 1032, 88),
            Children =
            [
                textHideCollected = new Label { area = (28, 0, 560, 88), style = Styles.PanelBody.At(32), align = Align.Left },
                buttonHideCollectedUnlocks = new GameButton { area = (776, 2, 248, 84), look = "blue" },
            ],
        },
    ];

    public bool collectedOnesAreHidden { get; private set; }

    /// <summary>
    /// Moves no row by itself: the flag counts from the next Show on.
    /// </summary>
    public void HideOrShow() => collectedOnesAreHidden = !collectedOnesAreHidden;

    public void InitStrings()
    {
        textHideCollected.text = LM.Get("UI_UNLOCKS_COMPLETED");
        stageRearrrangeWarning.text = LM.Get("UI_STAGE_REARRANGE_WARNING");
    }

    /// <returns>Where the next gift stands, from the top.</returns>
    public float Show(Simulator sim)
    {
        var unlocks = sim.activeWorld.unlocks.FindAll(static unlock => !unlock.isHidden);
        // An index into the filtered list, the same one the rows use; -1 once everything is
        // collected.
        var next = unlocks.FindIndex(static unlock => !unlock.isCollected);
        barHideCollected.active = unlocks.Exists(static unlock => unlock.isCollected);
        buttonHideCollectedUnlocks.label = LM.Get(collectedOnesAreHidden ? "UI_UNLOCKS_SHOW" : "UI_UNLOCKS_HIDE");
        // Rows are kept and reused. The list only grows, and the loop below switches off those
        // beyond the last gift.
        while (rows.Count < unlocks.Count)
        {
            rows.Add(new PanelUnlock());
            Add(rows[^1]);
        }

        // Running top edge of the column: 116 clears the bar, which ends at 12 + 88 = 100. The
        // warning, if there is one, pushes everything down by another 54.
        float y = barHideCollected.active ? 116 : 25, nextAt = 0;
        stageRearrrangeWarning.active = sim.ShouldShowStagesRearrengeWarning();
        if (stageRearrrangeWarning.active)
        {
            stageRearrrangeWarning.area = (24, y - 8, 1032, 50);
            y += 54;
        }
        List<(float y, string text, bool passed)> stops = [];
        for (var i = 0; i < rows.Count; i++)
        {
            rows[i].active = i < unlocks.Count && !(unlocks[i].isCollected && collectedOnesAreHidden);
            if (!rows[i].active) continue;
            var look = unlocks[i].isCollected ? PanelUnlock.Look.COLLECTED : i == next ? PanelUnlock.Look.NEXT : PanelUnlock.Look.LATER;
            rows[i].view = PanelUnlock.GetView(unlocks[i], sim, look);
            if (look == PanelUnlock.Look.NEXT)
            {
                rows[i].area = (RIGHT - 822, y + NEXT_OFFSET, 822, NEXT);
                // Top of the slot, before the offset. The next gift adds no stop, because the
                // traveller marks its place on the road.
                nextAt = y;
                y += NEXT + GAP + 2 * NEXT_OFFSET;
                continue;
            }
            rows[i].area = (RIGHT - 760, y, 760, ROW);
            // A stop lies level with the middle of its row, hence half a row below y.
            stops.Add((y + ROW / 2, LM.Get("STAGE_ADVENTURE", unlocks[i].GetReqInt()), look == PanelUnlock.Look.COLLECTED));
            y += ROW + GAP;
        }
        road.SetSizeDeltaY(y);
        // The position is that of the road's middle: 24 + 200 / 2 across and half the height down,
        // so that its top stays at 0.
        road.anchoredPosition = new(124, -y / 2);
        // The gold ends at the middle of the next gift, 14 + 75 = 89 below nextAt, or at the very
        // end when nothing is left to collect.
        road.Show(stops, next < 0 ? y : nextAt + NEXT / 2 + NEXT_OFFSET);
        SetSize(1, y + 24);

        traveller.active = next >= 0 && sim.activeWorld.heroes.Count > 0;
        if (!traveller.active) return nextAt;
        var hero = sim.activeWorld.heroes[0];
        traveller.art = Graphics.current.Character(HeroPortrait.GetFigure(hero.GetId()));
        traveller.skinIndex = hero.GetEquippedSkinIndex();
        // Set only while none is running, so that a refresh doesn't start the idle animation over.
        if (traveller.currentAnimation == null) traveller.SetAnimation("idle_1", true);
        // The pivot is at the feet. They stand 8 above the lower edge of the next gift's row,
        // which lies at nextAt + 14 + 150.
        traveller.anchoredPosition = new(118, -nextAt - NEXT - NEXT_OFFSET + 8);
        return nextAt;
    }

    /// <summary>Golden as far as the team has come.</summary>
    sealed class Road : Element
    {
        const float LANE = 98;
        static readonly SKColor ahead = new(0x51, 0x47, 0x8C), plateTop = new(0x6A, 0x5C, 0xB8), plateBottom = new(0x40, 0x37, 0x7A);

        List<(float y, string text, bool passed)> stops = [];
        float reached;

        public void Show(List<(float y, string text, bool passed)> stops, float reached)
        {
            // Show builds a new list each time, so the contents are compared; equal stops need no
            // new picture.
            if (this.reached == reached && this.stops.SequenceEqual(stops)) return;
            (this.stops, this.reached) = (stops, reached);
            Repaint();
        }

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            if (stops.Count == 0) return;
            // The next gift may come before the first stop. With nothing collected and no warning
            // it ends the gold at 25 + 89 = 114, while the first stop is at 215 + 57 = 272.
            float x = box.Left + LANE, top = Math.Min(stops[0].y, reached);
            canvas.DrawLine(x, top, x, box.Bottom, Paints.Pen(Col.Ink.Fade(0.7f), 34));
            canvas.DrawLine(x, top, x, box.Bottom, Paints.Pen(ahead, 22));
            canvas.DrawLine(x, top, x, reached, Paints.Pen(Col.Gold, 22));
            foreach (var (y, text, passed) in stops)
            {
                var plate = Paints.Box(x - 98, y - 27, 196, 54);
                canvas.Round(plate, 28, Col.Ink);
                canvas.Round(plate.In(4), 24, passed ? Col.Gold.Light(0.2f) : plateTop, passed ? Col.Gold.Shade(0.4f) : plateBottom);
                canvas.Fit(text, plate.In(10, 0), Styles.Label.At(29));
            }
        }
    }
}

public sealed class UnlocksScreen : Screen
{
    readonly PanelUnlocks panelUnlocks = new();
    readonly VndScrollView page;
    bool isOpening;

    public UnlocksScreen(UiManager ui) : base(ui, UiState.MODE_UNLOCKS)
    {
        page = Add(new VndScrollView { content = panelUnlocks }, Layer.MENU);
        panelUnlocks.buttonHideCollectedUnlocks.onClick = () =>
        {
            panelUnlocks.HideOrShow();
            ui.AddUiSound(panelUnlocks.collectedOnesAreHidden ? "uiToggleOff" : "uiToggleOn");
            ui.MarkStateChanged();
        };
    }

    public override Menu Enter(UiState state, UiState old)
    {
        // Stays set until a refresh gets past HasNews. Later ones leave the scroll position to the
        // player.
        isOpening = true;
        return new(false, 1, page) { header = "UI_TAB_UNLOCKS", scrolls = true };
    }

    public override void InitStrings() => panelUnlocks.InitStrings();

    public override void Refresh(float dt)
    {
        if (!HasNews(activeWorld.maxStageReached)) return;
        // Position 1 is the top. The 380 keeps about three rows of 126 above the next gift: with
        // next at 1580 and 2000 to scroll, 1 - 1200 / 2000 gives 0.4.
        var next = panelUnlocks.Show(sim);
        // Opens where the team stands, with the last gifts still in sight.
        if (isOpening) page.scrollRect.normalizedPosition = new(0, 1 - (next - 380) / Math.Max(1, panelUnlocks.height - page.height));
        isOpening = false;
    }
}
