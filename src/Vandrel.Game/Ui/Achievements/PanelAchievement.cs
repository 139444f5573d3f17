/*
 * Draws the two kinds of row on the achievements page: a goal with medal, stars, progress and a
 * collect button, and a line of statistics. Both are fed immutable view records by their owner and
 * ask the simulation for no progress themselves. PanelAchievement spreads its view over child
 * elements in Show and skips the work if nothing changed, while StatWidget has no children and
 * paints straight from its view.
 */
using SkiaSharp;
using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>One goal on the way, its reward, and how far the player has come.</summary>
public sealed class PanelAchievement : Element
{
    public const float HEIGHT = 165;
    const float STAR = 38;

    /// <param name="reward">Empty when nothing is left to be had.</param>
    public sealed record View(string title, string desc, string sprite, int stars, int maxStars, float progress, string reward, bool canCollect);

    public readonly ButtonUpgradeAnim buttonCollect;
    readonly Medal imageIcon;
    readonly Label textTitle, textDesc;
    readonly EvolveStars stars;
    readonly Bar barProgress;
    readonly Picture imageCheck;
    /// <summary>
    /// The view last shown, or null to make the next Show write everything.
    /// </summary>
    View? view;

    public PanelAchievement() => Children =
    [
        new Card(),
        imageIcon = new Medal { area = (16, 12, 136, 136) },
        textTitle = new Label { style = Styles.CardName, align = Align.Left },
        stars = new EvolveStars { anchor = new(0, 1), pivot = new(1, 1), anchoredPosition = new(726, -19) },
        textDesc = new Label { area = (172, 78, 556, 60), style = Styles.CardBody.At(30), align = Align.Left },
        barProgress = new Bar { area = (172, 88, 556, 48), color = Col.Gold },
        buttonCollect = new ButtonUpgradeAnim { area = (744, 17, 274, 126), iconUpType = ButtonUpgradeAnim.IconType.CREDITS,
            textCantAffordColorChange = false },
        imageCheck = new Picture { area = (830, 28, 100, 100), sprite = "check/green" },
    ];

    /// <summary>
    /// The collect text isn't part of View, so after a change of language an equal view would be
    /// skipped; forgetting it forces the rewrite.
    /// </summary>
    public void InitStrings() => view = null;

    public void Show(View view, string collect)
    {
        // Records compare by value, so a new view with the same content returns here, which keeps
        // repeated refreshes cheap.
        if (this.view == view) return;
        this.view = view;
        // The empty reward is the only sign of a finished chain. It swaps bar and button for plain
        // description and tick.
        var isDone = view.reward == "";
        textTitle.text = view.title;
        // Both get the text, but only one of them is visible at a time.
        textDesc.text = barProgress.text = view.desc;
        textDesc.active = imageCheck.active = isDone;
        barProgress.active = buttonCollect.active = !isDone;
        barProgress.value = view.progress;
        (imageIcon.sprite, imageIcon.stars) = (view.sprite, view.stars);
        stars.active = view.maxStars > 0;
        // The first star takes the full 38 and each further one 0.92 of that: five stars are 38 *
        // 4.68 = 177.84 wide.
        stars.sizeDelta = new(STAR * (view.maxStars * 0.92f + 0.08f), STAR);
        stars.SetNumberOfStars(view.stars, view.maxStars);
        // The stars end at x = 726 and grow to the left, so the title gives way. With five stars
        // it is 366.16 wide and ends 10 before them; with none it gets 556.
        textTitle.area = (172, 14, view.maxStars > 0 ? 544 - stars.sizeDelta.X : 556, 48);
        buttonCollect.textUp.text = "+" + view.reward;
        buttonCollect.textDown.text = view.canCollect ? collect : "";
        buttonCollect.gameButton.interactable = view.canCollect;
    }

    /// <summary>Gets more precious with every star.</summary>
    sealed class Medal : Element
    {
        static readonly SKColor bare = new(0x8A, 0x80, 0xA8);

        public string sprite { get; set => Set(ref field, value); } = "";
        public int stars { get; set => Set(ref field, value); }

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            // The star count is used directly as an index, so colorsHeroLevel needs an entry for
            // the highest one passed in, which is 6 for the quest of the update. Zero stars has a
            // colour of its own.
            var (x, y, r, colour) = (box.MidX, box.MidY, box.Width / 2, stars == 0 ? bare : HeroPortrait.colorsHeroLevel[stars]);
            // Each disc covers the middle of the one before. With the 136 wide area r is 68, which
            // leaves rings 5, 8 and 3 wide around the face.
            canvas.Disc(x, y, r, Col.Ink);
            canvas.Disc(x, y, r - 5, colour.Light(0.5f));
            canvas.Disc(x, y, r - 13, Col.Ink);
            canvas.DrawCircle(x, y, r - 16, Paints.Fill(new(x - 14, y - 22), r * 1.4f, [colour.Light(0.35f), colour, colour.Shade().Shade()], [0, 0.5f, 1]));
            Icons.Named(canvas, sprite, x, y, r * 1.16f);
        }
    }
}

/// <summary>One line of the statistics.</summary>
public sealed class StatWidget : Element
{
    public const float HEIGHT = 76;

    /// <summary>
    /// Keyed by the text key of the statistic's name. A key missing here only costs the line its
    /// picture.
    /// </summary>
    static readonly Dictionary<string, string> sprites = new()
    {
        ["STAT_MAX_STAGE"] = "flag/flag", ["STAT_PRESTIGES_COUNT"] = "crown/gold", ["STAT_MAX_STAGE_PRESTIGED"] = "trophy/trophy",
        ["STAT_TAPS_COUNT"] = "tap/tap", ["STAT_ENEMIES_KILLED"] = "skull/bone", ["STAT_HEROES_SLAINED"] = "grave/grave",
        ["STAT_GOBLIN_CHEST_DESTROYED"] = "mimic/mimic", ["STAT_ULTI_USED"] = "burst/burst", ["STAT_SECONDARY_ABILITIES_USED"] = "star/starpurple",
        ["STAT_OUTFITS_OWNED"] = "hanger/hanger", ["STAT_RUNES_OWNED"] = "rune/rune", ["STAT_MERCHANT_ITEMS_USED"] = "pouch/pouch",
        ["STAT_DRAGONS_CAUGHT"] = "gift/gift", ["STAT_SIDE_QUESTS_COMPLETED"] = "scroll/scroll", ["STAT_SIDE_QUESTS_SKIPPED"] = "zzz/zzz",
        ["STAT_FREE_CHESTS_OPENED"] = "chest/chest", ["STAT_TRINKET_PACKS_OPENED"] = "trinket/trinket",
        ["STAT_CHARMS_PACK_OPENED"] = "bolt-charm/crystal", ["STAT_CURSED_GATES_COMPLETED"] = "gate/gate", ["STAT_MINES_COLLECTED"] = "mine/scrap",
        ["STAT_LIFETIME"] = "clock/clock", ["STAT_LIFETIME_W_OFFLINE"] = "cake/cake",
    };

    /// <param name="key">Of its name.</param>
    /// <param name="value">Null while the line is new to the player.</param>
    public sealed record View(string key, string? value, bool isStriped);

    public View? view { get; set => Set(ref field, value); }

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        // Lines without a statistic have no view and stay blank.
        if (view == null) return;
        if (view.isStriped) canvas.Round(box, 18, Col.PanelDeep.Fade(0.6f));
        if (sprites.TryGetValue(view.key, out var sprite)) Icons.Named(canvas, sprite, box.Left + 58, box.MidY, 56);
        // The name is looked up at each paint, so this widget needs no InitStrings. It ends 10
        // before the value's column begins, and Fit gets both boxes as bounds.
        canvas.Fit(Simulation.LM.Get(view.key), new SKRect(box.Left + 106, box.Top, box.Right - 400, box.Bottom), Styles.PanelBody.At(32), Align.Left);
        if (view.value == null) canvas.Badge(box.Right - 80, box.MidY, Simulation.LM.Get("UI_NEW"), 46);
        else canvas.Fit(view.value, new SKRect(box.Right - 390, box.Top, box.Right - 28, box.Bottom), Styles.Number.At(34), Align.Right);
    }
}
