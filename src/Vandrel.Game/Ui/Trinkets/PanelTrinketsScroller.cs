using System.Numerics;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>All trinkets of the player, in the order that the player likes, and a way to part with many at once.</summary>
public sealed class PanelTrinketsScroller : Element
{
    const int trinketsCollumnCount = 4;
    const float collumntGap = 180, rowGap = 180, startXOffset = 270, startYOffset = 10, bottomGap = 20;
    const float TOP = 96, TOP_FILTERS = 204, TOP_SELECTION = 300, COMPANION = 446, FOLD = .3f, REORDER = .2f;

    public readonly GameButton changeFilterOptionButton, filterOptionsToggle, dissassembleMultipleToggle, disassembleMultipleTrinketsButton;
    public readonly List<ButtonSelectTrinket> trinkets = [];
    public readonly List<Trinket> multipleSelectedTrinkets = [];

    readonly UiManager ui;
    readonly ScrollView scroll;
    readonly Element content, filtersParent, disassembleMultipleTrinketsMenu;
    readonly Label trinketDescHeader, trinketSortByLabel, dissassembleMultipleMenuText, textEmpty;
    readonly Picture filterArrow;
    readonly Companion companion;
    readonly MenuShowCurrency dissassembleMultipleRewardAmount;
    Sequence? reOrderAnim;
    float listTop = TOP;

    /// <summary>What the tiles show.</summary>
    List<Trinket> lastTrinkets = [];

    public PanelTrinketsScroller(UiManager ui)
    {
        this.ui = ui;
        Children =
        [
            filterOptionsToggle = new GameButton { area = (16, 6, 300, 80), look = "blue", label = "" },
            trinketDescHeader = new Label { area = (326, 6, 640, 80), style = Styles.PanelBody.At(30), wrap = true },
            dissassembleMultipleToggle = new GameButton { area = (676, 6, 300, 80), look = "violet", label = "" },
            filtersParent = new Element
            {
                pivot = new(.5f, 1), area = (16, 100, 960, 96),
                Children =
                [
                    new Well(),
                    trinketSortByLabel = new Label { area = (30, 0, 360, 96), style = Styles.PanelBody.At(34), align = Align.Left },
                    filterArrow = new Picture { area = (440, 22, 52, 52), sprite = "chevron/white" },
                    changeFilterOptionButton = new GameButton { area = (530, 6, 410, 84), look = "blue", label = "" },
                ],
            },
            disassembleMultipleTrinketsMenu = new Element
            {
                pivot = new(.5f, 1), area = (16, 100, 960, 190),
                Children =
                [
                    new Well(),
                    dissassembleMultipleMenuText = new Label { area = (30, 8, 900, 66), style = Styles.PanelBody.At(32) },
                    dissassembleMultipleRewardAmount = new MenuShowCurrency { area = (60, 96, 260, 60) },
                    disassembleMultipleTrinketsButton = new GameButton { area = (420, 80, 500, 96), look = "red", label = "" },
                ],
            },
            companion = new Companion("guides/hedge", "background-4") { anchorMin = new(0, 0), anchorMax = new(1, 0), pivot = new(.5f, 0), sizeDelta = new(0, COMPANION) },
            scroll = new ScrollView { insets = (0, TOP, 0, 0), content = content = new Element() },
            textEmpty = new Label { area = (80, 360, 800, 200), style = Styles.PanelBody.At(40), wrap = true },
        ];
        filterOptionsToggle.onClick = OnShowFilterOptionsToggleClickedHandler;
        dissassembleMultipleToggle.onClick = OnShowMultipleTrinketSelectionToggleClickedHandler;
        changeFilterOptionButton.onClick = OnChangeTrinketSortinButtonClickedHandler;
    }

    public Action<Trinket>? onTrinketSelected { get; set; }
    public bool isShowingMultipleSelectionMenu { get; private set; }
    bool isAnimatingSort => reOrderAnim is { IsPlaying: true };
    Simulator sim => ui.sim;

    public void InitStrings()
    {
        trinketDescHeader.text = LM.Get("UI_TRINKET_DESC");
        filterOptionsToggle.label = trinketSortByLabel.text = LM.Get("TRINKET_SORT_BY");
        dissassembleMultipleToggle.label = LM.Get("MULTIPLE_TRINKETS_DISENCHANT_TOGGLE");
        companion.caption = LM.Get("TRINKET_SELECT");
        dissassembleMultipleMenuText.text = LM.Get("MULTIPLE_TRINKETS_DISENCHANT_DESC");
        ShowSelection();
    }

    static string GetLocalizedFilterName(TrinketSortType type) => LM.Get(type switch
    {
        TrinketSortType.NumberOfEffects => "TRINKET_SORT_NUMBER_OF_EFFECTS",
        TrinketSortType.Level => "TRINKET_SORT_LEVEL",
        TrinketSortType.Color => "TRINKET_SORT_COLOR",
        _ => "ARTIFACT_SORT_DEFAULT",
    });

    // ---------------------------------------------------------------- places

    static Vector2 CalculateTrinketPosition(int index) => new(index % trinketsCollumnCount * collumntGap - startXOffset, -startYOffset - index / trinketsCollumnCount * rowGap);

    /// <summary>One tile for each slot. Everything is folded as it was left, without any motion.</summary>
    public void Open()
    {
        reOrderAnim?.Kill();
        while (trinkets.Count < sim.numTrinketSlots) AddTile(trinkets.Count);
        CalculatePositions();
        content.SetSize(1, (sim.numTrinketSlots + trinketsCollumnCount - 1) / trinketsCollumnCount * rowGap + startYOffset + bottomGap);
        // The guide goes when the collection needs the room.
        companion.active = sim.numTrinketSlots <= 3 * trinketsCollumnCount;
        isShowingMultipleSelectionMenu = false;
        ClearMultipleTrinketsSelection();
        foreach (var part in (Element[])[filtersParent, disassembleMultipleTrinketsMenu, scroll]) Tweens.Kill(part);
        filtersParent.SetScaleY(sim.isTrinketSortingShowing ? 1 : 0);
        disassembleMultipleTrinketsMenu.SetScaleY(0);
        SetListTop(sim.isTrinketSortingShowing ? TOP_FILTERS : TOP);
        lastTrinkets = sim.GetSortedTrinkets();
    }

    void AddTile(int index)
    {
        var tile = new ButtonSelectTrinket();
        trinkets.Add(tile);
        content.Add(tile);
        tile.gameButton.onClick = () =>
        {
            if (isAnimatingSort || index >= lastTrinkets.Count) return;
            if (isShowingMultipleSelectionMenu) OnMultipleTrinketSelectionChanged(tile, lastTrinkets[index]);
            else onTrinketSelected?.Invoke(lastTrinkets[index]);
        };
    }

    void CalculatePositions()
    {
        for (var i = 0; i < trinkets.Count; i++) trinkets[i].anchoredPosition = CalculateTrinketPosition(i);
    }

    void SetListTop(float top) => scroll.insets = (0, listTop = top, 0, companion.active ? COMPANION + 12 : 0);

    /// <summary>Folds a part of the head in or out, and makes room for it.</summary>
    void Fold(Element part, bool isOpen, float top)
    {
        var ease = isOpen ? Ease.OutBack : Ease.OutCubic;
        Tweens.Kill(part);
        part.ScaleTo(new Vector2(1, isOpen ? 1 : 0), FOLD).SetEase(ease);
        Tweens.Kill(this);
        Tweens.To(() => listTop, SetListTop, top, FOLD).SetEase(Ease.OutCubic).SetTarget(this);
    }

    // ---------------------------------------------------------------- what the tiles show

    /// <summary>On the first frame after something changed.</summary>
    public void UpdateTrinkets()
    {
        var canDisassemble = sim.GetUnlock(UnlockIds.TRINKET_DISASSEMBLE).isCollected;
        (trinketDescHeader.active, dissassembleMultipleToggle.active) = (!canDisassemble, canDisassemble);
        changeFilterOptionButton.label = GetLocalizedFilterName(sim.trinketSortType);
        filterArrow.active = sim.trinketSortType != TrinketSortType.Default;
        filterArrow.rotation = sim.isTrinketSortingDescending ? 0 : 180;
        textEmpty.active = !sim.HasAnyTrinket();
        if (textEmpty.active) textEmpty.text = sim.GetTrinketHintString();
        if (isAnimatingSort) return;
        var sorted = sim.GetSortedTrinkets();
        if (DoReorderAnimation(sorted)) return;
        for (var i = 0; i < trinkets.Count; i++)
        {
            trinkets[i].active = i < Math.Max(sim.numTrinketSlots, sorted.Count);
            trinkets[i].Show(i < sorted.Count ? sorted[i] : null, sim);
            trinkets[i].SetPicked(isShowingMultipleSelectionMenu, i < sorted.Count && multipleSelectedTrinkets.Contains(sorted[i]), isAnimated: false);
        }
    }

    /// <summary>Tiles fly to the places that their trinkets take, and are filled anew there.</summary>
    bool DoReorderAnimation(List<Trinket> sorted)
    {
        List<(int from, int to)> moves = [.. sorted.Select((trinket, to) => (lastTrinkets.IndexOf(trinket), to)).Where(static move => move.Item1 >= 0 && move.Item1 != move.to)];
        if (moves.Count > 0)
            foreach (var gone in lastTrinkets.Except(sorted)) GetTile(gone)?.Show(null, sim);
        lastTrinkets = sorted;
        if (moves.Count == 0) return false;
        var step = Math.Min(.03f, .1f / moves.Count);
        reOrderAnim = Tweens.Sequence();
        for (var i = 0; i < moves.Count; i++)
            reOrderAnim.Insert((i + 1) * step, trinkets[moves[i].from].MoveTo(CalculateTrinketPosition(moves[i].to), REORDER).SetEase(Ease.InOutQuad));
        reOrderAnim.OnComplete(() =>
        {
            CalculatePositions();
            ui.MarkStateChanged();
        }).Play();
        return true;
    }

    ButtonSelectTrinket? GetTile(Trinket trinket) => lastTrinkets.IndexOf(trinket) is var index and >= 0 && index < trinkets.Count ? trinkets[index] : null;

    public void OnTrinketUiChanged(Trinket trinket) => GetTile(trinket)?.trinketUi.InitVisual(false);

    /// <summary>The player comes back from a closer look at it.</summary>
    public void FocusOnTrinket(Trinket trinket)
    {
        if (GetTile(trinket) is not { } tile) return;
        scroll.Show(tile);
        tile.PlaySelectedFeedback();
    }

    // ---------------------------------------------------------------- order

    void OnShowFilterOptionsToggleClickedHandler()
    {
        var isOpen = !sim.isTrinketSortingShowing;
        ui.command = new UiToggleTrinketFilterShowHide();
        ui.AddUiSound(isOpen ? "uiMenuUp" : "uiMenuDown");
        if (isOpen && isShowingMultipleSelectionMenu) CloseSelectionMenu(TOP_FILTERS);
        Fold(filtersParent, isOpen, isOpen ? TOP_FILTERS : TOP);
    }

    /// <summary>Each order comes with its largest first, then the other way round.</summary>
    void OnChangeTrinketSortinButtonClickedHandler()
    {
        if (isAnimatingSort) return;
        var (type, isDescending) = (sim.trinketSortType, sim.isTrinketSortingDescending);
        var isTurned = type != TrinketSortType.Default && isDescending;
        ui.command = new UiCommandSetTrinketSortingSettings(isTurned ? type : GetNextTrinketSortType(type), type == TrinketSortType.Default ? isDescending : !isTurned);
        ui.AddUiSound("uiTabSwitch");
    }

    static TrinketSortType GetNextTrinketSortType(TrinketSortType type) => type >= TrinketSortType.Color ? TrinketSortType.Default : type + 1;

    // ---------------------------------------------------------------- many at once

    void OnShowMultipleTrinketSelectionToggleClickedHandler()
    {
        if (isShowingMultipleSelectionMenu)
        {
            CloseSelectionMenu(TOP);
            ui.AddUiSound("uiMenuDown");
            return;
        }
        if (sim.isTrinketSortingShowing)
        {
            ui.command = new UiToggleTrinketFilterShowHide();
            Fold(filtersParent, false, TOP);
        }
        isShowingMultipleSelectionMenu = true;
        ClearMultipleTrinketsSelection();
        Fold(disassembleMultipleTrinketsMenu, true, TOP_SELECTION);
        ui.AddUiSound("uiMenuUp");
    }

    void CloseSelectionMenu(float top)
    {
        isShowingMultipleSelectionMenu = false;
        ClearMultipleTrinketsSelection();
        Fold(disassembleMultipleTrinketsMenu, false, top);
    }

    public void ClearMultipleTrinketsSelection()
    {
        multipleSelectedTrinkets.Clear();
        foreach (var tile in trinkets) tile.SetPicked(isShowingMultipleSelectionMenu, false, isAnimated: true);
        ShowSelection();
    }

    void OnMultipleTrinketSelectionChanged(ButtonSelectTrinket tile, Trinket trinket)
    {
        var isPicked = !multipleSelectedTrinkets.Remove(trinket);
        if (isPicked) multipleSelectedTrinkets.Add(trinket);
        tile.SetPicked(true, isPicked, isAnimated: true);
        ui.AddUiSound(isPicked ? "uiToggleOn" : "uiToggleOff");
        ShowSelection();
    }

    void ShowSelection()
    {
        var count = multipleSelectedTrinkets.Count;
        disassembleMultipleTrinketsButton.interactable = count > 0;
        disassembleMultipleTrinketsButton.label = count > 0 ? LM.GetFormat("MULTIPLE_TRINKETS_DISENCHANT_BUTTON", count) : LM.Get("TRINKET_DISASSEMBLE");
        dissassembleMultipleRewardAmount.SetCurrency(CurrencyType.SCRAP, GameMath.GetDoubleString(multipleSelectedTrinkets.Sum(static trinket => trinket.GetDestroyReward())), setColor: true);
    }

    /// <summary>Where the scraps of a trinket come from.</summary>
    public Vector2 GetPlace(Trinket trinket) => GetTile(trinket)?.centre ?? default;
}
