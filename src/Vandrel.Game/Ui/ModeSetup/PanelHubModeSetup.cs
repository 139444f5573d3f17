/*
 * Builds the setup page for every mode but the rift, together with the team slots and the scene
 * above them. Show takes a View with finished texts and spreads it over goal, clock, reward and
 * warning, where an empty text or a null reward decides what is hidden. The team travels
 * separately: ShowTeam passes it to Meeting, which seats the heroes opposite the enemies of the
 * place. A TeamSlot shows one place as empty, as a ring or as a hero, and its index decides which
 * label it bears while empty.
 */
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;
using Environment = Vandrel.Simulation.Environment;

namespace Vandrel.Game;

/// <summary>From top to bottom: who waits there, what to do, what it pays, who goes, and off.</summary>
public sealed class PanelHubModeSetup : SetupPage
{
    /// <param name="time">Empty where no clock runs.</param>
    /// <param name="reward">Null when everything has been won.</param>
    /// <param name="warning">Empty if there is nothing to look out for.</param>
    public sealed record View(GameMode mode, string title, string goal, string time, string rewardHeader, UnlockReward? reward, Environment place,
        string warning);

    readonly Meeting meeting;
    readonly Goal textChallenge, textTime;
    readonly Element challengePanel;
    readonly RewardStage imageReward;
    readonly Picture imageAllUnlocksCollected;
    readonly Label textNextReward, textReward, textSelectTeam, textWarning;

    public PanelHubModeSetup() : base("helmet/knight")
    {
        Add(meeting = new Meeting { area = (24, 128, 1032, 620) });
        Add(challengePanel = new Element
        {
            area = (24, 772, 1032, 104),
            Children = [textChallenge = new Goal(), textTime = new Goal { area = (522, 0, 510, 104), symbol = "clock/clock" }],
        });
        Add(new Card
        {
            area = (24, 900, 1032, 252),
            Children =
            [
                imageReward = new RewardStage { area = (-76, -91, 430, 430), scale = new(0.49f) },
                imageAllUnlocksCollected = new Picture { area = (46, 32, 184, 184), sprite = "trophy/trophy" },
                textNextReward = new Label { area = (278, 58, 716, 46), style = Styles.CardNote.At(34), align = Align.Left },
                textReward = new Label { area = (278, 106, 716, 112), style = Styles.CardName.At(54), align = Align.Left, valign = 1,
                    wrap = true, onPaper = true },
            ],
        });
        Add(textSelectTeam = new Label { area = (40, 1176, 1000, 56), style = Styles.Heading });
        // The slots belong to the base class, as do the start and random buttons; this page only
        // gives them their places.
        Add(new Well { area = (24, 1244, 1032, 280), Children = buttonsSelect });
        Add(textWarning = new Label { area = (60, 1540, 960, 50), style = Styles.PanelNote.At(28) });
        buttonStart.area = (270, 1620, 540, 156);
        randomTeam.active = false;
    }

    protected override void ShowTeam(TotemDataBase? totem, IReadOnlyList<HeroDataBase?> heroes) => meeting.SetTeam(totem, heroes);

    public void Show(View view)
    {
        meeting.Show(view.title, Modes.Look(view.mode).sprite, view.place);
        // Hides the clock along with the goal, so a time is seen only together with a goal.
        challengePanel.active = view.goal != "";
        textChallenge.text = view.goal;
        textChallenge.symbol = view.mode == GameMode.STANDARD ? "map/map" : "skull/bone";
        textTime.text = view.time;
        textTime.active = view.time != "";
        // Shares the line with the clock if there is one: 510 wide, a gap of 12, and the clock
        // from 522 to 1032. Alone it takes the full width.
        textChallenge.area = (0, 0, textTime.active ? 510 : 1032, 104);

        textNextReward.text = view.rewardHeader;
        imageReward.active = view.reward != null;
        imageAllUnlocksCollected.active = view.reward == null;
        textReward.text = view.reward?.GetRewardString() ?? LM.Get("UI_MODE_SETUP_ALL_COLLECTED");
        // The stage keeps its former reward when there is none to show, but it is switched off by
        // then.
        if (view.reward != null) imageReward.Show(view.reward);

        // The standard mode asks for a ring here, the others for a team.
        textSelectTeam.text = LM.Get(view.mode == GameMode.STANDARD ? "UI_SELECT_RING_HEADER" : "UI_MODE_SETUP_SELECT");
        textWarning.text = view.warning;
    }

    sealed class Goal : Element
    {
        public string symbol { get; set => Set(ref field, value); } = "";
        public string text { get; set => Set(ref field, value); } = "";

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            canvas.Well(box);
            Icons.Named(canvas, symbol, box.Left + 62, box.MidY, 74);
            // The text starts to the right of the symbol and is fitted into what remains of the
            // width.
            canvas.Fit(text, new SKRect(box.Left + 114, box.Top, box.Right - 24, box.Bottom), Styles.Number.At(42), Align.Left);
        }
    }
}

/// <summary>The place of the ring or of a hero in the line-up.</summary>
public sealed class TeamSlot : Element
{
    /// <summary>
    /// The strip at the bottom kept free of pictures for the name; the label takes 36 of it.
    /// </summary>
    const float LABEL = 40;

    /// <summary>
    /// 0 is the ring, 1 and up are heroes, so the number in an empty hero's label is the index
    /// itself.
    /// </summary>
    readonly int index;
    readonly Empty empty;
    readonly HeroPortrait heroPortrait;
    readonly RingPicture ring;
    readonly Label label;
    public readonly GameButton gameButton;

    public TeamSlot(int index)
    {
        this.index = index;
        Add(gameButton = new GameButton
        {
            Children =
            [
                empty = new Empty { insets = (0, 0, 0, LABEL) },
                heroPortrait = new HeroPortrait { insets = (0, 0, 0, LABEL) },
                ring = new RingPicture { insets = (10, 10, 10, LABEL + 10) },
                label = new Label { anchorMin = new(0, 0), anchorMax = new(1, 0), pivot = new(0.5f, 0), sizeDelta = new(0, LABEL - 4),
                    style = Styles.Label.At(28) },
            ],
        });
    }

    string emptyText => index == 0 ? LM.Get("UI_RING") : LM.GetFormat("UI_HERO_X", index);

    public void InitStrings()
    {
        // Only the empty label is rewritten here. A name comes from Show, which has to run again
        // to translate it.
        if (isEmpty) label.text = emptyText;
    }

    /// <summary>
    /// There is no separate flag: the slot is empty as long as its frame is visible, so only Switch
    /// should change that.
    /// </summary>
    public bool isEmpty => empty.active;
    public bool isNext { set => empty.isNext = value; }

    /// <summary>
    /// The declared type of the argument picks this or the hero's version. Null empties the slot in
    /// both, and each hides the other's picture.
    /// </summary>
    public void Show(TotemDataBase? totem)
    {
        Switch(totem?.GetName());
        ring.active = totem != null;
        heroPortrait.active = false;
        if (totem != null) ring.look = RingLook.Of(totem.id);
    }

    public void Show(HeroDataBase? hero)
    {
        Switch(hero == null ? null : LM.Get(hero.nameKey));
        heroPortrait.active = hero != null;
        ring.active = false;
        if (hero != null) heroPortrait.SetHero(hero);
    }

    /// <summary>
    /// The one place where frame and label change, so that they always agree: no name means a
    /// visible frame with the general label.
    /// </summary>
    void Switch(string? name)
    {
        empty.active = name == null;
        label.text = name ?? emptyText;
    }

    sealed class Empty : Element
    {
        public bool isNext { get; set => Set(ref field, value); }

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            if (isNext) canvas.Glow(box.MidX, box.MidY, box.Width * 0.8f, Col.Gold.Fade(0.5f));
            canvas.Round(box, 24, Col.Ink);
            // A frame 6 wide, from 4 to 10 inside the edge, turns golden together with the plus
            // sign when this is the next place to fill.
            canvas.Round(box.In(4), 20, isNext ? Col.Gold.Light(0.3f) : Col.PanelEdge, isNext ? Col.Gold : Col.PanelEdge.Shade());
            canvas.Round(box.In(10), 15, Col.PanelDeep, Col.Panel);
            Icons.Symbol(canvas, "plus", isNext ? "gold" : "white", box.MidX, box.MidY, 70);
        }
    }
}

/// <summary>The team meets those who wait for it. Whoever is chosen jumps in.</summary>
public sealed class Meeting : Element
{
    static readonly SKColor night = new(0x12, 0x0B, 0x2B), rimTop = new(0xB7, 0xAC, 0xE6), rimBottom = new(0x5A, 0x4F, 0xA0);

    /// <summary>
    /// Width of the picture's frame. Seats and ambush are measured from inside it, by the figures'
    /// container as well as by Paint.
    /// </summary>
    const float FRAME = 11;

    /// <summary>Feet, in the order of the places.</summary>
    static readonly (float x, float y)[] seats = [(350, 515), (200, 450), (215, 570), (470, 440), (95, 520)], ambush = [(690, 515), (830, 445), (858, 570)];

    /// <summary>
    /// Each box stands with the middle of its lower edge on the seat: (350, 515) gives an area from
    /// (220, 155), 260 wide and 360 high, ending at 515.
    /// </summary>
    readonly HeroAnimation[] heroes = [.. seats.Select(static at => new HeroAnimation { area = (at.x - 130, at.y - 360, 260, 360), zoom = 0.76f })];
    readonly SkeletonGraphic[] enemies = [.. ambush.Select(static at => new SkeletonGraphic { area = (at.x - 130, at.y - 320, 260, 320),
        zoom = 0.74f, flip = true })];
    readonly RingPicture ring;
    string title = "", symbol = "";
    Environment? place;
    /// <summary>
    /// Places in the team, chosen or not. It must not exceed the five seats, since Paint reads
    /// seats[i] up to it.
    /// </summary>
    int numSeats;

    public Meeting()
    {
        // Whoever stands further down stands in front.
        var figures = heroes.Select(static (f, i) => ((Element)f, seats[i].y)).Concat(enemies.Select(static (f, i) => ((Element)f, ambush[i].y)))
            .OrderBy(static f => f.y).Select(static f => f.Item1);
        Add(new Element { insets = (FRAME, FRAME, FRAME, FRAME), clip = true, clipRadius = 16,
            Children = [.. figures, ring = new RingPicture { area = (240, 190, 200, 200), active = false }] });
    }

    public void Show(string title, string symbol, Environment place)
    {
        // Nothing new to meet, so the enemies' animations run on instead of starting over.
        if (this.title == title && this.place == place) return;
        (this.title, this.symbol, this.place) = (title, symbol, place);
        foreach (var (i, figure) in enemies.Index())
        {
            // A place without regular enemies shows none, and the jump to the next figure keeps
            // the remainder below from dividing by zero.
            figure.active = place.enemiesRegular.Count > 0;
            if (!figure.active) continue;
            // Goes round the kinds of the place: with two kinds the three enemies are 0, 1 and 0.
            // Skins go round in the same way.
            var look = EnemyLook.Get(place.enemiesRegular[i % place.enemiesRegular.Count].name);
            figure.art = Graphics.current.Character("enemies/" + look.figure);
            figure.skinIndex = i % figure.art.skins.Count;
            // Speeds of 1, 0.9 and 0.8, so that equal figures soon fall out of step.
            figure.timeScale = 1 - 0.1f * i;
            figure.SetAnimation(look.idle, true);
        }
        Repaint();
    }

    /// <param name="totem">Shown where nobody goes with it.</param>
    public void SetTeam(TotemDataBase? totem, IReadOnlyList<HeroDataBase?> team)
    {
        Set(ref numSeats, team.Count);
        for (var i = 0; i < heroes.Length; i++)
        {
            // An empty place, or a seat beyond the team, closes its figure.
            if (i < team.Count && team[i] is { } hero) heroes[i].SetHeroAnimation(hero.id, hero.equippedSkin.index);
            else heroes[i].OnClose();
        }
        // The ring appears in the scene only when the challenge has no hero places at all;
        // otherwise its slot alone shows it.
        ring.active = totem != null && team.Count == 0;
        if (totem != null) ring.look = RingLook.Of(totem.id);
    }

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        // There is nothing to paint before the first Show has named a place.
        if (place == null) return;
        canvas.Round(box, 26, Col.Ink);
        canvas.Round(box.In(4), 22, rimTop, rimBottom);
        var inner = box.In(FRAME);
        canvas.Round(box.In(9), 18, Col.Ink);
        canvas.Scene(inner, Graphics.current.Place($"background-{(int)place.bg}"), 16, 300, 1.02f);
        canvas.Save();
        canvas.ClipRound(inner, 16);
        // Darkens the top 170, fading out downwards, so that the title stands out from any
        // background. The clip keeps it inside the rounded corners.
        canvas.DrawRect(inner with { Bottom = inner.Top + 170 },
            Paints.Fill(new SKRect(0, inner.Top, 0, inner.Top + 170), night.Fade(0.8f), night.WithAlpha(0)));
        canvas.Restore();
        // With no heroes to seat, a camp fills their side of the picture.
        if (numSeats == 0)
        {
            Icons.Symbol(canvas, "tent", "tent", box.Left + 150, box.Top + 420, 240);
            Icons.Symbol(canvas, "campfire", "campfire", box.Left + 350, box.Top + 500, 130);
        }
        // A ring on the ground for every place, also while nobody is chosen, so that the player
        // sees how many are still missing. It is centred on the same point as the hero's feet.
        for (var i = 0; i < numSeats; i++)
        {
            canvas.Oval(inner.Left + seats[i].x, inner.Top + seats[i].y, 76, 18, Col.White.Fade(0.4f));
            canvas.DrawOval(inner.Left + seats[i].x, inner.Top + seats[i].y, 74, 17, Paints.Pen(Col.Gold, 5));
        }
        Icons.Named(canvas, symbol, inner.Left + 64, inner.Top + 62, 80);
        canvas.Fit(title, Paints.Box(inner.Left + 116, inner.Top + 20, 860, 84), Styles.Title.At(54), Align.Left);
    }
}
