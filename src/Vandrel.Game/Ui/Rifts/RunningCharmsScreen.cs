/*
 * Shows the charms of the current rift run in a scrolling tab, below the rift's name and the signs
 * of its rules. Refresh compares the number of active charms with the number last shown and calls
 * Show only if they differ. Show places the cards, the warning for an empty list and a figure in
 * the room that is left.
 */
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>The tab of a run through a rift: its rules, and the charms that help, the newest first.</summary>
public sealed class PanelRunningCharms : Element
{
    /// <summary>
    /// STEP is the height of a card and a gap of 14. LEAST is the smallest height left over in
    /// which the reader still appears.
    /// </summary>
    const float CARD = 262, STEP = 276, TOP = 146, PAGE = 1536, LEAST = 320;

    public readonly GameButton buttonRiftEffectsInfo;
    readonly RuleStrip rules;
    readonly Label riftName, noCharmWarning;
    readonly Tableau reader;
    readonly List<CharmOption> runningCharmCards = [];

    /// <summary>The page itself while there is none.</summary>
    public Element newestCharm => runningCharmCards is [{ activeInHierarchy: true } card, ..] ? card : this;

    public PanelRunningCharms() => Children =
    [
        new Painting(static (c, r) => c.Hollow(r, Mood.Plain, 24))
        {
            area = (18, 16, 1032, 116),
            Children =
            [
                riftName = new Label { area = (32, 6, 260, 100), style = Styles.Title.At(46) with { Bottom = Col.Hex("#B9FFF2") }, align = Align.Left },
                rules = new RuleStrip { area = (300, 10, 600, 96), alignLeft = true },
                buttonRiftEffectsInfo = new GameButton { area = (924, 10, 96, 96), look = "blue", symbol = "info/white" },
            ],
        },
        noCharmWarning = new Label { area = (120, TOP, 828, STEP), style = Styles.PanelBody.At(42), wrap = true },
        reader = new Tableau
        {
            span = 560,
            items =
            [
                new Tableau.Light(130, 236, 190, Mood.Plain.glow), new Tableau.Actor("enemies/boss_wise_snake", -100, 56, "idle"),
                new Tableau.Thing("bolt-charm/crystal", 130, 236, 130),
            ],
        },
    ];

    public void InitStrings() => noCharmWarning.text = LM.Get("UI_NO_CHARMS_SUMMONED");

    public void Show(ChallengeRift rift)
    {
        riftName.text = LM.GetFormat("RIFT_RUN_NAME", rift.number);
        rules.Show(rift);
        var charms = rift.activeCharmEffects;
        noCharmWarning.active = charms.Count == 0;
        UiUtility.FillUiElementList(static () => new CharmOption(), this, charms.Count, runningCharmCards);
        foreach (var (i, card) in runningCharmCards.Index())
        {
            // Card 0 starts at 146 and card 2 at 146 + 2 * 276 = 698.
            card.area = (24, TOP + i * STEP, 1020, CARD);
            card.gameButton.interactable = false;
            // Counts from the end of the list, so card 0 gets the charm added last. There must be
            // no more cards than charms, or the index throws.
            card.view = EnchantmentView.Of(charms[^(i + 1)]);
        }
        // Below a short list somebody looks up the next one.
        var end = TOP + Math.Max(1, charms.Count) * STEP;
        // An empty list counts as one step, which is the room of the warning. Three charms end at
        // 974 and leave 562, so the reader stays. Four end at 1250 and leave 286, less than LEAST,
        // so it goes.
        reader.active = PAGE - end >= LEAST;
        reader.area = (24, end, 1020, PAGE - end);
        reader.place = $"background-{(int)rift.activeEnv.bg}";
    }
}

/// <summary>The signs of a gate's rules in one row.</summary>
public sealed class RuleStrip : Element
{
    const float PITCH = 1.1f;

    (ChallengeRift? rift, int count) shown;
    string[] icons = [];

    public bool alignLeft { get; init; }

    public void Show(ChallengeRift rift)
    {
        // The count is compared too, so effects added to the same rift object lead to new icons.
        // Otherwise the row keeps what it has and isn't painted again.
        if (shown == (rift, rift.riftEffects.Count)) return;
        shown = (rift, rift.riftEffects.Count);
        icons = [.. GateRow.GetRules(rift).Select(CharmLook.GetIcon)];
        Repaint();
    }

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        // The middle of the first icon. A centred row begins half its span to the left: three
        // icons 100 high have their middles 110 apart, so the first lies 110 left of the middle of
        // the box.
        var x = alignLeft ? box.Left + box.Height / 2 : box.MidX - (icons.Length - 1) * box.Height * PITCH / 2;
        foreach (var icon in icons)
        {
            Icons.Paint(canvas, icon, Paints.Around(x, box.MidY, box.Height));
            x += box.Height * PITCH;
        }
    }
}

public sealed class RunningCharmsScreen : Screen
{
    public readonly PanelRunningCharms panel;
    /// <summary>
    /// How many charms the page shows. Enter sets it to -1, which no count equals, so the next
    /// Refresh fills the page even if the number is the same as before.
    /// </summary>
    int shownCharms;

    public RunningCharmsScreen(UiManager ui) : base(ui, UiState.RIFT_RUN_CHARMS)
    {
        panel = new PanelRunningCharms();
        page = Add(new VndScrollView { content = new ChildrenContentSizeFitter { yOffset = 12, Children = [panel] } }, Layer.MENU);
        panel.buttonRiftEffectsInfo.onClick = () => ui.Get<RiftEffectsPopup>().ShowRules();
    }

    readonly VndScrollView page;

    public override void InitStrings() => panel.InitStrings();

    public override Menu Enter(UiState state, UiState old)
    {
        shownCharms = -1;
        return new Menu(false, 3, page) { header = "UI_RUNNING_CHARMS_HEADER", icon = "bolt-charm/crystal", scrolls = true };
    }

    public override void Refresh(float dt)
    {
        // Without a rift as the active challenge the page stays as it is.
        if (activeWorld.activeChallenge is not ChallengeRift rift || rift.activeCharmEffects.Count == shownCharms) return;
        shownCharms = rift.activeCharmEffects.Count;
        panel.Show(rift);
        ui.MarkStateChanged();
    }
}
