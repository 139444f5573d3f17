using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Where to? The gates that the player knows, what their dust is for, and what lies further in.</summary>
public sealed class PanelRiftSelect : Element
{
    const float LIST = 452, INFO = 96, RESTS = 380;

    static readonly TextStyle rests = Styles.PanelBody.At(30).With(Mood.Plain.text);

    public readonly GameButton buttonClose, buttonSelect, buttonDiscover, buttonToggleInfo, buttonCurseInfo, buttonTabNormal, buttonTabCursed;
    public readonly DiscoverPage discoverPage;
    public readonly RiftQuestSlider riftScoreProgresBar;
    public readonly Label rewardText, rewardBonusText, remainingPointsToNextReardHint, infoRestBonus;

    readonly Sky sky;
    readonly CrystalTitle headerText;
    readonly GateTab tabNormal, tabCursed;
    public readonly Element aeonDustMissionParent;
    readonly Element infoRestBonusParent, currentCursesParent;
    readonly CurseRow curses;
    readonly Label currentCursesLabel;
    readonly ScrollView list;
    readonly NotificationBadge discoverBadge;

    public PanelRiftSelect()
    {
        touchable = true;
        Children =
        [
            sky = new Sky(),
            headerText = new CrystalTitle(Mood.Plain) { area = (190, 26, 700, 104) },
            buttonTabNormal = new GameButton { area = (150, 156, 384, 84), Children = [tabNormal = new GateTab(Mood.Plain)] },
            buttonTabCursed = new GameButton { area = (546, 156, 384, 84), Children = [tabCursed = new GateTab(Mood.Cursed)] },
            aeonDustMissionParent = new Painting(static (c, r) => c.Slab(r, Mood.Plain, 26))
            {
                area = (24, 262, 1032, 170),
                Children =
                [
                    new Picture { area = (26, 14, 96, 96), sprite = "dust/dust" },
                    riftScoreProgresBar = new RiftQuestSlider { area = (134, 12, 776, 104) },
                    rewardText = new Label { area = (800, 112, 200, 50), style = Styles.Number.At(42) },
                    remainingPointsToNextReardHint = new Label { area = (140, 114, RESTS, 44), style = rests,
                        align = Align.Left },
                    rewardBonusText = new Label { area = (366, 114, 160, 44), style = Styles.Number.At(34), align = Align.Left },
                    buttonToggleInfo = new GameButton { area = (530, 104, 64, 64), touchMargin = 12, look = "blue", symbol = "info/white" },
                ],
            },
            infoRestBonusParent = new Painting(static (c, r) => c.Hollow(r, Mood.Plain, 18))
            {
                area = (48, 436, 984, INFO), active = false,
                Children = [infoRestBonus = new Label { insets = (24, 4, 24, 8), style = Styles.PanelBody.At(30), wrap = true }],
            },
            currentCursesParent = new Painting(static (c, r) => c.Slab(r, Mood.Cursed, 26))
            {
                area = (24, 262, 1032, 170),
                Children =
                [
                    currentCursesLabel = new Label { area = (36, 30, 230, 110), style = Styles.Title.At(42) with { Bottom = Mood.Cursed.text },
                        align = Align.Left },
                    curses = new CurseRow { area = (270, 0, 640, 170) },
                    buttonCurseInfo = new GameButton { area = (926, 41, 88, 88), look = "blue", symbol = "info/white" },
                ],
            },
            list = new ScrollView { area = (0, LIST - 20, 1080, 1300), content = new Element() },
            buttonSelect = new GameButton { area = (320, 1748, 440, 140), look = "green" },
            buttonDiscover = new GameButton { area = (100, 1748, 420, 140), look = "gold",
                Children = [discoverBadge = new NotificationBadge { anchor = new(1, 1), sizeDelta = new(46, 46), anchoredPosition = new(-14, -12) }] },
            discoverPage = new DiscoverPage { active = false },
            buttonClose = new GameButton { area = (966, 30, 92, 92), look = "red", symbol = "cross/white" },
        ];
    }

    public void InitStrings()
    {
        headerText.text = LM.Get("UI_SELECT_RIFT");
        buttonSelect.label = LM.Get("UI_SELECT");
        buttonDiscover.label = LM.Get("UI_DISCOVER");
        currentCursesLabel.text = LM.Get("CURRENT_CURSES") + ":";
        tabNormal.text = LM.Get("RIFT_TAB_NORMAL");
        tabCursed.text = LM.Get("RIFT_TAB_CURSED");
        discoverPage.InitStrings();
    }

    /// <summary>The rows of the tab that is open.</summary>
    public List<GateRow> riftOptionWidgets { get; } = [];

    public void SetTheme(bool hasCurseTabs, bool isCursed)
    {
        var mood = isCursed ? Mood.Cursed : Mood.Plain;
        sky.mood = mood;
        buttonTabNormal.active = buttonTabCursed.active = hasCurseTabs;
        (tabNormal.isOpen, tabCursed.isOpen) = (!isCursed, isCursed);
        (aeonDustMissionParent.active, currentCursesParent.active) = (!isCursed, isCursed);
        if (isCursed) infoRestBonusParent.active = false;
        Arrange(hasCurseTabs);
    }

    void Arrange(bool hasCurseTabs)
    {
        var top = hasCurseTabs ? 262 : 156;
        aeonDustMissionParent.area = currentCursesParent.area = (24, top, 1032, 170);
        infoRestBonusParent.area = (48, top + 176, 984, INFO);
        var from = top + 170 + (infoRestBonusParent.active ? INFO + 10 : 0);
        list.area = (0, from, 1080, 1736 - from);
    }

    public void SetDiscoverable(bool isDiscoverable)
    {
        buttonDiscover.active = isDiscoverable;
        discoverBadge.numNotifications = isDiscoverable ? 1 : 0;
        buttonSelect.area = (isDiscoverable ? 560 : 320, 1748, isDiscoverable ? 420 : 440, 140);
    }

    /// <summary>What waiting has brought, in one line with its name.</summary>
    /// <param name="bonus">Empty while nobody knows.</param>
    public void ShowRestBonus(string name, string bonus, SKColor color)
    {
        (remainingPointsToNextReardHint.text, rewardBonusText.text, rewardBonusText.color) = (name, bonus, color);
        var x = 140 + Math.Min(RESTS, Text.Width(name, rests)) + 14;
        rewardBonusText.area = (x, 114, 160, 44);
        buttonToggleInfo.area = (x + Text.Width(bonus, rewardBonusText.style) + 20, 104, 64, 64);
    }

    public void ToggleRestBonusInfo()
    {
        infoRestBonusParent.active = !infoRestBonusParent.active;
        Arrange(buttonTabNormal.active);
    }

    public bool isRestBonusInfoShowing => infoRestBonusParent.active;

    public void SetCurseEffectIcons(IEnumerable<CurseEffectData> current) => curses.Show(current);

    public void SetUnhiddenChallengeCount(int count, Mood mood, Action<int> onClick)
    {
        foreach (var row in riftOptionWidgets) row.Destroy();
        riftOptionWidgets.Clear();
        for (var i = 0; i < count; i++)
        {
            var index = i;
            var row = new GateRow(mood) { area = (20, 20 + i * GateRow.PITCH, 1040, GateRow.HEIGHT) };
            row.gameButton.onClick = () => onClick(index);
            riftOptionWidgets.Add(row);
            list.content.Add(row);
        }
        list.content.SetSize(1, 40 + count * GateRow.PITCH);
    }

    public void SetScrollPosition(int index)
    {
        if (index >= 0 && index < riftOptionWidgets.Count) list.Show(riftOptionWidgets[index], GateRow.PITCH, 0);
        else list.normalizedPosition = new(0, 1);
    }

    sealed class Sky : Element
    {
        public Mood mood { get; set => Set(ref field, value); } = Mood.Plain;

        public override void Paint(SKCanvas c, SKRect box)
        {
            c.Night(box, mood);
            c.Scene(Paints.Box(0, 0, 1080, 520), Gates.GetPlace(mood), 0, 0, 0.96f);
            c.DrawRect(Paints.Box(0, 0, 1080, 524),
                Paints.Fill(new(0, 0), new SKPoint(0, 524), [mood.night.Fade(0.55f), mood.night.Fade(0.1f), mood.slabLight], [0, 0.4f, 1]));
        }
    }

    sealed class GateTab(Mood mood) : Element
    {
        public bool isOpen { get; set => Set(ref field, value); }
        public string text { get; set => Set(ref field, value); } = "";

        public override void Paint(SKCanvas c, SKRect r)
        {
            c.Slab(r, mood, 22, isOpen, !isOpen);
            c.Gate(r.Left + 58, r.Bottom - 14, 60, mood, isOpen ? GateState.Open : GateState.Shut);
            c.Fit(text, r with { Left = r.Left + 96, Right = r.Right - 20 }, Styles.Button.At(38) with { Colour = isOpen ? Col.White : mood.text });
        }
    }
}

/// <summary>The curses that lie on cursed gates now.</summary>
public sealed class CurseRow : Element
{
    readonly List<(string icon, bool isGhost)> icons = [];

    public void Show(IEnumerable<CurseEffectData> curses)
    {
        icons.Clear();
        icons.AddRange(curses.Select(static curse => (CharmLook.GetIcon(curse), curse.BaseData.isPermanent)));
        Repaint();
    }

    public override void Paint(SKCanvas c, SKRect box)
    {
        foreach (var (i, (icon, isGhost)) in icons.Index())
        {
            var colour = isGhost ? Crystal.Ghost : Crystal.Curse;
            float x = box.Left + 66 + i * 128, y = box.MidY;
            c.Glow(x, y, 84, colour.Fade(0.6f));
            c.Disc(x, y, 56, Col.Ink);
            c.DrawCircle(x, y, 51, Paints.Fill(new(x, y), 56, [colour.Mix(Mood.Cursed.night, 0.4f), Mood.Cursed.night], [0, 1]));
            c.Ring(x, y, 49, colour, 4);
            c.Cursed(icon, Paints.Around(x, y, 72), colour);
        }
    }
}

/// <summary>What lies further in: gates that wake one after the other.</summary>
public sealed class DiscoverPage : Element
{
    static readonly (float x, float foot, float size)[] gates = [(150, 560, 250), (930, 560, 250), (310, 700, 340), (770, 700, 340), (540, 880, 500)];
    static readonly (string symbol, string key)[] gains =
        [("aeon/crystal", "UI_DISCOVER_D_0"), ("zzz/zzz", "UI_DISCOVER_D_2"), ("bolt-charm/crystal", "UI_DISCOVER_D_3"), ("scroll/scroll", "UI_DISCOVER_D_6"),
            ("scrap/scrap", "UI_DISCOVER_D_5")];

    readonly CrystalTitle header;
    readonly Label riftDiscover, riftDiscoverCost;
    readonly Element bonuses;
    int awake, numGains = gains.Length;

    public readonly GameButton buttonDiscover;

    public DiscoverPage()
    {
        touchable = true;
        Children =
        [
            header = new CrystalTitle(Mood.Plain) { area = (190, 26, 700, 104) },
            riftDiscover = new Label { area = (100, 920, 880, 110), style = Styles.Display.At(92) with { Bottom = Col.Hex("#7CFFE6") } },
            bonuses = new Painting(PaintGains) { area = (90, 1060, 900, 490) },
            riftDiscoverCost = new Label { area = (340, 1576, 400, 60), style = Styles.Number.At(44).With(Col.Lime) },
            buttonDiscover = new GameButton { area = (290, 1660, 500, 160), look = "gold" },
        ];
    }

    public bool isAnimatingLevelUp { get; private set; }

    public void InitStrings()
    {
        header.text = LM.Get("UI_DISCOVER");
        riftDiscoverCost.text = LM.Get("UI_DISCOVER_D_1");
        buttonDiscover.label = LM.Get("UI_PRESTIGE_LETS_GO");
    }

    public void Open(int count, bool hasCurses)
    {
        riftDiscover.text = LM.GetFormat("UI_DISCOVER_NEW_RIFTS", count);
        numGains = hasCurses ? gains.Length : gains.Length - 1;
        bonuses.area = (90, 1060, 900, 120 + 74 * numGains);
        (awake, active, alpha) = (0, true, 0);
        bonuses.alpha = riftDiscoverCost.alpha = buttonDiscover.alpha = 1;
        buttonDiscover.active = true;
        Repaint();
        bonuses.Repaint();
        this.FadeTo(1, 0.2f);
    }

    public void Close() => this.FadeTo(0, 0.2f).OnComplete(() => active = false);

    /// <summary>One gate after the other lights up.</summary>
    public void DoLevelUp(Action onWake, Action onComplete)
    {
        isAnimatingLevelUp = true;
        buttonDiscover.active = false;
        var s = Tweens.Sequence().Append(bonuses.FadeTo(0, 0.2f)).Join(riftDiscoverCost.FadeTo(0, 0.2f));
        for (var i = 0; i < gates.Length; i++)
            s.AppendInterval(0.24f).AppendCallback(() =>
            {
                awake++;
                Repaint();
                onWake();
            });
        s.AppendInterval(0.9f).OnComplete(() =>
        {
            isAnimatingLevelUp = false;
            Close();
            onComplete();
        }).Play();
    }

    public override void Paint(SKCanvas c, SKRect box)
    {
        c.Night(box, Mood.Plain);
        c.Glow(540, 560, 700, Mood.Plain.edge.Fade(0.5f));
        for (var i = 0; i < gates.Length; i++)
            c.Gate(gates[i].x, gates[i].foot, gates[i].size, Mood.Plain, i < awake ? GateState.Chosen : GateState.Unknown, i);
    }

    void PaintGains(SKCanvas c, SKRect r)
    {
        c.Slab(r, Mood.Plain, 40);
        c.Fit(LM.Get("UI_DISCOVER_D_4"), Paints.Box(r.Left + 50, r.Top + 26, 800, 60), Styles.PanelBody.At(38).With(Mood.Plain.text), Align.Left);
        for (var i = 0; i < numGains; i++)
        {
            Icons.Named(c, gains[i].symbol, r.Left + 90, r.Top + 128 + i * 74, 62);
            c.Fit(LM.Get(gains[i].key), Paints.Box(r.Left + 150, r.Top + 96 + i * 74, 700, 64), Styles.PanelBody.At(36) with { Weight = 800 }, Align.Left);
        }
    }
}
