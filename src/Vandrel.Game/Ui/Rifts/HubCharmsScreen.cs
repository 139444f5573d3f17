using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>The collection: what one has, how far it has grown, and the shadows of what is still out there.</summary>
public sealed class PanelHubCharms : HubPage
{
    const float LEFT = 30, COLUMN = 258, ROW = 398, FIRST = 96;
    const int COLUMNS = 4;

    static readonly CharmType[] types = [CharmType.Attack, CharmType.Defense, CharmType.Utility];

    public readonly GameButton filterToggleButton, filterButton;
    public readonly Dictionary<int, CharmCard> charmCards;

    readonly Dictionary<CharmType, UniversalBonusUnitWidget> bonuses;
    public readonly Element bonusTabParent;
    readonly ScrollView scrollRect;
    readonly Label sortBy, noCharmsHint;
    readonly Picture filterArrow;
    bool isFilterShowing;

    public PanelHubCharms(IReadOnlyList<CharmEffectData> charms) : base("bolt-charm/crystal", new NightGround())
    {
        charmCards = charms.ToDictionary(static charm => charm.id, static _ => new CharmCard());
        bonuses = types.ToDictionary(static type => type, static type =>
        {
            UniversalBonusUnitWidget bonus = new() { area = (24, 12, 290, 68) };
            (bonus.icon.sprite, bonus.textBonus.style) = (CharmLook.GetBonusIcon(type), Styles.Number.At(46) with { Bottom = CharmLook.Of(type).light });
            return bonus;
        });
        Add(scrollRect = new ScrollView { insets = (0, 224, 0, 0), content = new Element { Children = [.. charmCards.Values] } });
        Add(bonusTabParent = new Element
        {
            area = (0, 116, 1080, 214),
            Children =
            [
                .. types.Select((type, i) => new Painting(static (c, r) => c.Slab(r, Mood.Plain, 20)) { area = (24 + i * 350, 8, 332, 92),
                    Children = [bonuses[type]] }),
                filterButton = new GameButton { area = (24, 116, 92, 92), look = "blue", symbol = "sort/white" },
                sortBy = new Label { area = (130, 122, 420, 80), style = Styles.PanelBody.At(34).With(Mood.Plain.text), align = Align.Right },
                filterToggleButton = new GameButton { area = (574, 118, 382, 88), look = "violet", label = "" },
                filterArrow = new Picture { area = (976, 128, 66, 66), sprite = "up/gold" },
            ],
        });
        Add(new MenuShowCurrency { area = (690, 24, 250, 60), purse = CurrencyType.SCRAP });
        Add(noCharmsHint = new Label { area = (120, 700, 840, 240), style = Styles.PanelBody.At(42), wrap = true, active = false });
        Arrange(charms, animates: false);
    }

    public void InitStrings()
    {
        textHeader.text = LM.Get("UI_CHARM_COLLECTION_HEADER");
        sortBy.text = LM.Get("UI_CHARMS_SORT_BY");
        noCharmsHint.text = LM.Get("UI_NO_CHARMS_SUMMONED");
    }

    public void ShowEmpty(bool isEmpty) => (scrollRect.active, bonusTabParent.active, noCharmsHint.active) = (!isEmpty, !isEmpty, isEmpty);

    public void ShowFilter(CharmSortType sort, bool isDescending, bool isShowing)
    {
        isFilterShowing = isShowing;
        filterToggleButton.label = LM.Get(GetFilterName(sort));
        filterToggleButton.active = sortBy.active = isShowing;
        filterArrow.active = isShowing && sort != CharmSortType.Default;
        filterArrow.scale = new(1, isDescending ? -1 : 1);
        scrollRect.insets = (0, isShowing ? 330 : 224, 0, 0);
        filterButton.area = isShowing ? (24, 116, 92, 92) : (964, 106, 92, 92);
    }

    static string GetFilterName(CharmSortType sort) => sort switch
    {
        CharmSortType.Default => "CHARM_SORT_DEFAULT",
        CharmSortType.Level => "CHARM_SORT_LVL",
        CharmSortType.Type => "CHARM_SORT_TYPE",
        _ => "CHARM_SORT_LVLUP",
    };

    /// <summary>Those that have grown let their number swell.</summary>
    public void ShowBonus(CharmType type, double factor)
    {
        var text = "x" + GameMath.GetDetailedNumberString(factor);
        var label = bonuses[type].textBonus;
        if (label.text == text) return;
        var isFirst = label.text == "";
        label.text = text;
        if (isFirst) return;
        Tweens.Complete(label);
        label.PunchScale(new(0.3f), 0.8f).SetTarget(label);
    }

    /// <summary>Each card glides to its new place.</summary>
    public void Arrange(IReadOnlyList<CharmEffectData> charms, bool animates)
    {
        foreach (var (i, charm) in charms.Index())
        {
            var card = charmCards[charm.id];
            var from = card.anchoredPosition;
            card.area = (LEFT + i % COLUMNS * COLUMN, FIRST + i / COLUMNS * ROW, CharmCard.WIDTH, ROW - 20);
            if (!animates || from == card.anchoredPosition) continue;
            var to = card.anchoredPosition;
            Tweens.Kill(card);
            card.anchoredPosition = from;
            card.MoveTo(to, 0.3f).SetEase(Ease.InOutCubic);
        }
        scrollRect.content.SetSize(1, FIRST + (charms.Count + COLUMNS - 1) / COLUMNS * ROW + 20);
    }

    public void ScrollToTop() => scrollRect.normalizedPosition = new(0, 1);

    /// <summary>Into the upper half, where nobody who talks about it covers it.</summary>
    public void ScrollTo(CharmCard card) => scrollRect.Show(card, 700, 0);
}

/// <summary>A card of the collection with the copies that wait for its next level.</summary>
public sealed class CharmCard : Element
{
    public const float WIDTH = 216;

    static readonly SKColor greenSliderColor = Col.Hex("#9DAF27"), orangeSliderColor = Col.Hex("#D47D18");

    readonly Face face;
    readonly Bar levelProgresBar;
    readonly Label maxedText;

    public readonly GameButton button;

    public CharmCard() => Children =
    [
        button = new GameButton { area = (0, 0, WIDTH, WIDTH * Cards.RATIO), allowColorChangeInteractable = false, Children = [face = new Face()] },
        levelProgresBar = new Bar { area = (14, WIDTH * Cards.RATIO + 26, WIDTH - 28, 36) },
        maxedText = new Label { area = (0, WIDTH * Cards.RATIO + 24, WIDTH, 40), style = Styles.Label.At(28).With(Col.Gold) },
    ];

    public void Show(CharmEffectData charm)
    {
        var isReady = charm.CanLevelUp();
        face.card = new(CharmLook.GetIcon(charm), charm.BaseData.charmType, charm.level, charm.isNew, isReady);
        button.interactable = !charm.IsLocked();
        levelProgresBar.active = !charm.IsLocked() && !charm.IsMaxed();
        maxedText.active = charm.IsMaxed();
        maxedText.text = charm.unspendDuplicates > 0 ? "+" + charm.unspendDuplicates.ToString(LM.culture) : LM.Get("UI_HEROES_MAXED_OUT");
        if (levelProgresBar.active)
            (levelProgresBar.value, levelProgresBar.text, levelProgresBar.color) = (charm.GetProgress(), charm.GetProgresString(),
            isReady ? greenSliderColor : orangeSliderColor);
    }

    sealed class Face : Element
    {
        public CardFace card { get; set => Set(ref field, value); }
        public override void Paint(SKCanvas canvas, SKRect box) => canvas.Charm(box, card);
    }
}

public sealed class HubCharmsScreen : Screen
{
    public readonly PanelHubCharms panel;
    (CharmSortType, bool) shownSort;

    public HubCharmsScreen(UiManager ui) : base(ui, UiState.HUB_CHARMS)
    {
        panel = Add(new PanelHubCharms(sim.charms.GetAllCharms()), Layer.HUB);
        panel.buttonBack.onClick = () =>
        {
            Back(UiState.HUB_CHARMS);
            ui.AddUiSound("uiMenuBack");
        };
        panel.filterToggleButton.onClick = SwitchCharmSortType;
        panel.filterButton.onClick = () =>
        {
            ui.AddUiSound(sim.charms.isCharmSortingShowing ? "uiMenuDown" : "uiMenuUp");
            ui.command = new UiToggleCharmFilterShowHide();
        };
        foreach (var (id, card) in panel.charmCards) card.button.onClick = () => ui.Get<CharmInfoScreen>().Open(id);
    }

    /// <summary>For the guide: one that can grow, if there is any.</summary>
    public CharmCard GetCardToGrow() => panel.charmCards[(sim.charms.GetSortedCharms().Find(static charm => charm.CanLevelUp())
        ?? sim.charms.GetSortedCharms()[0]).id];

    public override void InitStrings() => panel.InitStrings();

    public override Menu Enter(UiState state, UiState old)
    {
        panel.Arrange(sim.charms.GetSortedCharms(), animates: false);
        panel.ScrollToTop();
        if (sim.tutorial.charmLevelUp is TutorialManager.CharmLevelUp.OPEN_COLLECTION or TutorialManager.CharmLevelUp.SELECT_CHARM)
            panel.ScrollTo(GetCardToGrow());
        return new Menu(true, -1, panel);
    }

    /// <summary>Whoever was here has seen what is new.</summary>
    public override void Leave(UiState state, UiState next)
    {
        foreach (var charm in sim.charms.GetAllCharms().Where(static charm => charm.isNew)) ui.command = new UICommandCharmSelected(charm.id);
    }

    public override void Refresh(float dt)
    {
        var bonus = sim.worldRift.universalBonus;
        panel.ShowBonus(CharmType.Attack, bonus.charmDamageFactor);
        panel.ShowBonus(CharmType.Defense, bonus.charmHealthFactor);
        panel.ShowBonus(CharmType.Utility, bonus.charmGoldFactor);
        if (!ui.stateJustChanged) return;
        panel.ShowEmpty(sim.charms.GetAvailableCharms().Count == 0);
        panel.ShowFilter(sim.charms.charmSortType, sim.charms.isCharmSortingDescending, sim.charms.isCharmSortingShowing);
        foreach (var (id, card) in panel.charmCards) card.Show(sim.charms.allCharmEffects[id]);
        var sort = (sim.charms.charmSortType, sim.charms.isCharmSortingDescending);
        panel.Arrange(sim.charms.GetSortedCharms(), animates: sort != shownSort);
        shownSort = sort;
    }

    /// <summary>Each way to sort comes in both directions, but for the order of the collection.</summary>
    void SwitchCharmSortType()
    {
        var (sort, isDescending) = (sim.charms.charmSortType, sim.charms.isCharmSortingDescending);
        ui.AddUiSound("uiTabSwitch");
        ui.command = sort != CharmSortType.Default && isDescending ? new UiCommandSetCharmSortingSettings(sort, false)
            : new UiCommandSetCharmSortingSettings((CharmSortType)(((int)sort + 1) % 4), sort == CharmSortType.Default ? isDescending : true);
    }
}
