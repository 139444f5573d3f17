/*
 * Lays out the page on which a rift is viewed and a team gathered before its gate. Show stores the
 * rift, its difficulty and its curses in fields, fills the texts and asks for repaints; the paint
 * methods read those fields later, when they are drawn. Rules and curses share one list, whose
 * length decides how the box for them is divided. Colours follow the mood of the shared ground,
 * which Show sets from the rift, while the team arrives separately through ShowTeam and goes on to
 * the Threshold.
 */
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Before the gate. The team stands there, and something looks back.</summary>
public sealed class PanelRiftSetup : SetupPage
{
    /// <summary>
    /// MOST_HEIGHT holds exactly three rows of full size: 3 * (104 + 12) - 12 = 336. A fourth row
    /// makes all of them shorter.
    /// </summary>
    const float ODDITY = 104, GAP = 12, MOST_HEIGHT = 336;

    readonly NightGround ground;
    readonly Threshold threshold;
    readonly Goal textChallenge, textTime;
    readonly Label selectedRiftNo, riftEffectsHeader, textSelectTeam;
    readonly Painting riftEffects;
    readonly NotificationBadge riftDiscoveryNotificationBadge;
    /// <summary>
    /// Rules come first and have no curse colour; curses follow with theirs. PaintOddities tells
    /// the two apart by that null alone.
    /// </summary>
    readonly List<(string icon, string text, SKColor? curse)> oddities = [];
    ChallengeRift? rift;
    RiftDifficulty difficulty;

    public readonly GameButton buttonSelectRift, buttonRiftInfo;

    public PanelRiftSetup() : this(new NightGround()) { }

    /// <summary>
    /// The ground passes through this second constructor so that the base page is given the same
    /// object that this.ground keeps.
    /// </summary>
    PanelRiftSetup(NightGround ground) : base("gate/gate", ground)
    {
        this.ground = ground;
        Insert(1, threshold = new Threshold { area = (0, 108, 1080, 714) });
        Add(selectedRiftNo = new Label { area = (740, 150, 310, 90), style = Styles.Display.At(76) with { Bottom = Col.Hex("#B9FFF2") } });
        Add(new Painting((c, r) => c.Chip(r, GateRow.GetName(difficulty), GateRow.GetHeat(difficulty))) { area = (776, 244, 238, 52) });
        Add(buttonSelectRift = new GameButton { area = (752, 318, 292, 100), look = "blue", label = "" });
        Add(riftDiscoveryNotificationBadge = new NotificationBadge { area = (1012, 296, 50, 50) });
        Add(textChallenge = new Goal("skull/bone", ground) { area = (24, 832, 510, 96) });
        Add(textTime = new Goal("clock/clock", ground) { area = (546, 832, 210, 96) });
        Add(new Painting(PaintReward) { area = (768, 832, 288, 96) });
        Add(riftEffectsHeader = new Label { area = (40, 944, 800, 60), style = Styles.Heading, align = Align.Left });
        Add(buttonRiftInfo = new GameButton { deltaScaleOnDown = -0.02f, allowColorChangeDown = false,
            Children = [riftEffects = new Painting(PaintOddities)] });
        Add(textSelectTeam = new Label { area = (40, 1368, 800, 60), style = Styles.Heading, align = Align.Left });
        Add(new Painting((c, r) => c.Hollow(r, ground.mood, 24)) { area = (24, 1430, 1032, 256), Children = buttonsSelect });
        randomTeam.area = (170, 1716, 156, 156);
        buttonStart.area = (350, 1716, 540, 156);
    }

    public override void InitStrings()
    {
        base.InitStrings();
        buttonSelectRift.label = LM.Get("UI_SELECT_RIFT");
        riftEffectsHeader.text = LM.Get("UI_RIFT_EFFECTS");
        textSelectTeam.text = LM.Get("UI_MODE_SETUP_SELECT");
    }

    protected override void ShowTeam(TotemDataBase? totem, IReadOnlyList<HeroDataBase?> heroes) => threshold.SetTeam(heroes);

    public void Show(ChallengeRift rift, RiftDifficulty difficulty, bool hasNews, IEnumerable<CurseEffectData> curses)
    {
        (this.rift, this.difficulty) = (rift, difficulty);
        oddities.Clear();
        oddities.AddRange(GateRow.GetRules(rift).Select(static rule => (CharmLook.GetIcon(rule), rule.GetDesc(), (SKColor?)null)));
        oddities.AddRange(curses.Select(static curse => (CharmLook.GetIcon(curse), curse.GetDesc(0), (SKColor?)CharmLook.GetColour(curse))));
        // Must come after the list is filled, since rows counts it. No entry still gives one row,
        // 104 high; two give 220; four in one column would need 452 and are held to 336.
        buttonRiftInfo.area = (24, 1008, 1032, Math.Min(MOST_HEIGHT, rows * (ODDITY + GAP) - GAP));
        ground.mood = threshold.mood = rift.IsCursed ? Mood.Cursed : Mood.Plain;
        selectedRiftNo.text = LM.GetFormat("RIFT_RUN_NAME", rift.number);
        textChallenge.text = LM.GetFormat("UI_UNLOCK_DEFEAT_WAVES", rift.GetTargetTotWave());
        textTime.text = GameMath.GetTimeString(rift.dur);
        riftDiscoveryNotificationBadge.numNotifications = hasNews ? 1 : 0;
        // Everything here takes the colours of the gate.
        foreach (var part in Children) part.Repaint();
        // Sits inside buttonRiftInfo and so is not among the Children looped over above. The
        // oddities are a plain list that reports no change, so the painting has to be told.
        riftEffects.Repaint();
    }

    void PaintReward(SKCanvas c, SKRect r)
    {
        if (rift == null) return;
        c.Hollow(r, ground.mood, 20);
        c.Shine(r.MidX, r.MidY, 84, Col.Gold.Fade(0.7f));
        GateGift.Of(rift).Paint(c, r, Align.Centre);
    }

    /// <summary>Much of it takes two columns.</summary>
    int columns => oddities.Count > 4 ? 2 : 1;
    /// <summary>
    /// Division rounded up: seven entries in two columns give (7 + 2 - 1) / 2 = 4 rows. At least
    /// one row is kept, as PaintOddities divides by it.
    /// </summary>
    int rows => Math.Max(1, (oddities.Count + columns - 1) / columns);

    /// <summary>The more there is, the closer it stands.</summary>
    void PaintOddities(SKCanvas c, SKRect box)
    {
        // One GAP is added to the box before dividing because the last row and column need none
        // after them. Four rows in 336 give a pitch of 87 and slabs 75 high; two columns in 1032
        // give 522 and slabs 510 wide.
        float width = (box.Width + GAP) / columns, pitch = (box.Height + GAP) / rows, room = columns > 1 ? 110 : 146;
        foreach (var (i, (icon, text, curse)) in oddities.Index())
        {
            var r = Paints.Box(box.Left + i % columns * width, box.Top + i / columns * pitch, width - GAP, pitch - GAP);
            c.Slab(r, ground.mood, 20);
            var picture = Paints.Around(r.Left + room / 2, r.MidY, Math.Min(r.Height, room - 20));
            if (curse is { } colour) c.Cursed(icon, picture.In(6), colour);
            else Icons.Paint(c, icon, picture);
            c.Passage(text, new SKRect(r.Left + room, r.Top + 4, r.Right - 20, r.Bottom - 4), Styles.PanelBody.At(columns > 1 ? 29 : 34));
        }
    }

    sealed class Goal(string symbol, NightGround ground) : Element
    {
        public string text { get; set => Set(ref field, value); } = "";

        public override void Paint(SKCanvas c, SKRect r)
        {
            c.Hollow(r, ground.mood, 20);
            Icons.Named(c, symbol, r.Left + 56, r.MidY, 68);
            c.Fit(text, new SKRect(r.Left + 102, r.Top, r.Right - 18, r.Bottom), Styles.Number.At(40), Align.Left);
        }
    }

    /// <summary>The place before the gate. Whoever is chosen jumps in.</summary>
    sealed class Threshold : Element
    {
        /// <summary>Feet, in the order of the places.</summary>
        static readonly (float x, float y)[] seats = [(296, 612), (150, 582), (372, 692), (92, 698), (230, 700)];
        static readonly (float x, float y, float size)[] eyes = [(500, 392, 26), (648, 332, 17), (612, 482, 20)];

        /// <summary>
        /// Each box is 260 by 330 with the seat at the middle of its bottom edge: seat (296, 612)
        /// gives (166, 282). The array keeps the order of the seats, so index i belongs to team
        /// member i.
        /// </summary>
        readonly HeroAnimation[] heroes = [.. seats.Select(static at => new HeroAnimation { area = (at.x - 130, at.y - 330, 260, 330), zoom = 0.66f })];

        public Threshold()
        {
            clip = true;
            // Added from the smallest y to the largest, so nearer heroes come later than those
            // farther back. This orders the children and leaves the array alone: the second seat,
            // at 582, goes in first.
            foreach (var (_, hero) in seats.Zip(heroes).OrderBy(static pair => pair.First.y)) Add(hero);
        }

        public Mood mood { get; set => Set(ref field, value); } = Mood.Plain;

        public void SetTeam(IReadOnlyList<HeroDataBase?> team)
        {
            for (var i = 0; i < heroes.Length; i++)
            {
                // Places past the end of the team and places left null are both closed, so nobody
                // from an earlier team remains.
                if (i < team.Count && team[i] is { } hero) heroes[i].SetHeroAnimation(hero.id, hero.equippedSkin.index);
                else heroes[i].OnClose();
            }
        }

        public override void Paint(SKCanvas c, SKRect box)
        {
            c.Scene(box, Gates.GetPlace(mood), 0, -192, 1);
            c.DrawRect(box with { Bottom = box.Top + 130 }, Paints.Fill(box with { Bottom = box.Top + 130 }, mood.night.Fade(0.8f), mood.night.WithAlpha(0)));
            var low = box with { Top = box.Bottom - 164 };
            c.DrawRect(low, Paints.Fill(low, mood.slab.WithAlpha(0), mood.slabLight.Mix(mood.slab, 0.5f)));
            c.Gate(560, box.Top + 582, 560, mood, GateState.Chosen, 1.2f);
            // Somebody waits behind it.
            foreach (var (x, y, size) in eyes)
                for (var side = -1; side <= 1; side += 2)
                {
                    // The two eyes of a pair lie 0.9 of the size to either side: for (500, 392,
                    // 26) at 476.6 and 523.4. Pupils shift left in both, so they look the same
                    // way.
                    float at = x + side * size * 0.9f, top = box.Top + y;
                    c.Oval(at, top, size * 0.72f, size, mood.night);
                    c.Oval(at - 2, top - 1, size * 0.46f, size * 0.68f, Col.Hex("#FFE27A"));
                    c.Oval(at - size * 0.2f, top, size * 0.18f, size * 0.4f, mood.night);
                }
        }
    }
}
