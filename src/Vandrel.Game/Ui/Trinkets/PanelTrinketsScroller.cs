/*
 * Shows the trinkets as tiles on a scrolling wall, under a head with two folding menus, one for
 * the sort order and one for taking many apart. Open resets the view without motion, and
 * UpdateTrinkets then brings the tiles in line with the simulation. Tile i belongs to hook i for
 * good, and lastTrinkets[i] says which trinket it stands for, so clicks and lookups go through
 * that list. While a reorder or a mass disenchant plays, UpdateTrinkets leaves the tiles alone,
 * and the end of either calls MarkStateChanged to get them filled again. Sort settings are changed
 * by commands put into ui.command, not written here.
 */
using System.Numerics;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>All trinkets, in the order that the player likes, and a way to part with many at once. The smith looks on.</summary>
public sealed class PanelTrinketsScroller : Element
{
    /// <summary>
    /// Each list top leaves 12 below the part above it: the toggles end at 92, the filters at 104 +
    /// 96 = 200, and the selection menu at 104 + 190 = 294.
    /// </summary>
    const float TOP = 104, TOP_FILTERS = 212, TOP_SELECTION = 306, GAP = 16, MIN_FORGE = 560, FORGE_SUNK = 330, FOLD = 0.3f, REORDER = 0.2f;

    public readonly GameButton changeFilterOptionButton, filterOptionsToggle, dissassembleMultipleToggle, disassembleMultipleTrinketsButton;
    public readonly List<HangingTrinket> trinkets = [];
    /// <summary>
    /// Holds the trinkets themselves, not tile indices, so a pick stays with its trinket when the
    /// order changes.
    /// </summary>
    public readonly List<Trinket> multipleSelectedTrinkets = [];

    readonly UiManager ui;
    readonly ScrollView scroll;
    readonly Element content, filtersParent, disassembleMultipleTrinketsMenu;
    readonly Label trinketDescHeader, trinketSortByLabel, dissassembleMultipleMenuText, textEmpty;
    readonly Picture filterArrow;
    readonly TrinketRack rack = new();
    readonly Companion companion = new("guides/hedge", "background-4");
    readonly Forge forge = new(FORGE_SUNK);
    readonly MenuShowCurrency dissassembleMultipleRewardAmount;
    Sequence? reOrderAnim;
    /// <summary>
    /// The current top inset of the list. Fold tweens from this value, so a fold that starts in the
    /// middle of another goes on from where the list is.
    /// </summary>
    float listTop = TOP;

    /// <summary>What the tiles show.</summary>
    List<Trinket> lastTrinkets = [];

    public PanelTrinketsScroller(UiManager ui, float width)
    {
        this.ui = ui;
        var half = width / 2 - 4;
        Children =
        [
            filterOptionsToggle = new GameButton { area = (0, 0, half, 92), look = "blue", label = "" },
            trinketDescHeader = new Label { area = (half + 24, 0, half - 32, 92), style = Styles.PanelBody.At(32), wrap = true },
            dissassembleMultipleToggle = new GameButton { area = (half + 8, 0, half, 92), look = "violet", label = "" },
            filtersParent = new Element
            {
                pivot = new(0.5f, 1), area = (0, TOP, width, 96),
                Children =
                [
                    new Well(),
                    trinketSortByLabel = new Label { area = (30, 0, half - 120, 96), style = Styles.PanelBody.At(34), align = Align.Left },
                    filterArrow = new Picture { area = (half - 66, 22, 52, 52), sprite = "chevron/white" },
                    changeFilterOptionButton = new GameButton { area = (half + 8, 6, half - 6, 84), look = "blue", label = "" },
                ],
            },
            disassembleMultipleTrinketsMenu = new Element
            {
                pivot = new(0.5f, 1), area = (0, TOP, width, 190),
                Children =
                [
                    new Well(),
                    dissassembleMultipleMenuText = new Label { area = (30, 8, width - 60, 66), style = Styles.PanelBody.At(32) },
                    dissassembleMultipleRewardAmount = new MenuShowCurrency { area = (60, 96, 300, 60) },
                    disassembleMultipleTrinketsButton = new GameButton { area = (half + 8, 80, half - 20, 98), look = "red", label = "" },
                ],
            },
            scroll = new ScrollView
            {
                insets = (0, TOP, 0, 0),
                content = content = new Element
                {
                    Children = [rack, textEmpty = new Label { area = (120, 120, width - 240, 260), style = Styles.PanelBody.At(40), wrap = true },
                        companion, forge],
                },
            },
        ];
        filterOptionsToggle.onClick = OnShowFilterOptionsToggleClickedHandler;
        dissassembleMultipleToggle.onClick = OnShowMultipleTrinketSelectionToggleClickedHandler;
        changeFilterOptionButton.onClick = OnChangeTrinketSortinButtonClickedHandler;
    }

    public Action<Trinket>? onTrinketSelected { get; set; }
    public bool isShowingMultipleSelectionMenu { get; private set; }
    bool isAnimatingSort => reOrderAnim is { IsPlaying: true };

    /// <summary>What was taken apart still flies: the others wait before they move up.</summary>
    bool isAnimatingMassDisenchant;

    Simulator sim => ui.sim;

    public void InitStrings()
    {
        trinketDescHeader.text = LM.Get("UI_TRINKET_DESC");
        filterOptionsToggle.label = trinketSortByLabel.text = LM.Get("TRINKET_SORT_BY");
        dissassembleMultipleToggle.label = LM.Get("MULTIPLE_TRINKETS_DISENCHANT_TOGGLE");
        companion.caption = forge.caption = LM.Get("TRINKET_SELECT");
        dissassembleMultipleMenuText.text = LM.Get("MULTIPLE_TRINKETS_DISENCHANT_DESC");
        // The label of the disassemble button depends on the number of picks, so ShowSelection has
        // to set it anew in the current language.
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

    int numPlaces => Math.Max(sim.trinkets.numTrinketSlots, sim.trinkets.allTrinkets.Count);

    /// <summary>One hook for each slot. Everything is folded as it was left, without any motion.</summary>
    public void Open()
    {
        reOrderAnim?.Kill();
        // Cleared before ClearMultipleTrinketsSelection, which passes the menu flag on to each
        // tile. A mass disenchant flag left standing would keep UpdateTrinkets from filling the
        // tiles.
        isAnimatingMassDisenchant = isShowingMultipleSelectionMenu = false;
        LayOut(numPlaces);
        ClearMultipleTrinketsSelection();
        // Fold runs its list tween with this element as the target, so it is killed too; otherwise
        // a fold still under way would overwrite the values set below.
        foreach (var part in (Element[])[filtersParent, disassembleMultipleTrinketsMenu, this]) Tweens.Kill(part);
        filtersParent.SetScaleY(sim.trinkets.isTrinketSortingShowing ? 1 : 0);
        disassembleMultipleTrinketsMenu.SetScaleY(0);
        SetListTop(sim.trinkets.isTrinketSortingShowing ? TOP_FILTERS : TOP);
        foreach (var tile in trinkets) tile.Stir();
        // Taking the present order as already shown leaves the next UpdateTrinkets nothing to
        // move, so the tiles are filled in place instead of flying.
        lastTrinkets = sim.trinkets.GetSortedTrinkets();
    }

    /// <summary>Below the wall stands the smith, or the guide as long as nobody knows her.</summary>
    void LayOut(int places)
    {
        while (trinkets.Count < places) AddTile(trinkets.Count);
        CalculatePositions();
        // The wall is sized for at least two full rows, even with fewer places.
        var (wall, view) = (TrinketRack.GetHeight(Math.Max(places, 2 * TrinketRack.COLUMNS)), height - TOP);
        // The part below fills what the wall leaves of the view, but gets no less than 560. With a
        // view of 1200, a wall of 500 leaves 1200 - 500 - 16 = 684, while a wall of 900 would
        // leave 284 and gets 560.
        var below = Math.Max(MIN_FORGE, view - wall - GAP);
        rack.area = (0, 0, width, wall);
        forge.area = companion.area = (0, wall + GAP, width, below);
        (forge.active, companion.active) = (sim.trinkets.hasTrinketSmith, !sim.trinkets.hasTrinketSmith);
        forge.Show(null, []);
        content.SetSize(1, wall + GAP + below);
    }

    void AddTile(int index)
    {
        var tile = new HangingTrinket(index);
        trinkets.Add(tile);
        rack.Add(tile);
        // The trinket is looked up at the time of the click, so the handler stays valid after each
        // new order. An empty hook has an index past the end of lastTrinkets and does nothing.
        // Clicks are also dropped during a reorder, when lastTrinkets already has the new order
        // but the tiles are still on their way.
        tile.gameButton.onClick = () =>
        {
            if (isAnimatingSort || index >= lastTrinkets.Count) return;
            if (isShowingMultipleSelectionMenu) OnMultipleTrinketSelectionChanged(tile, lastTrinkets[index]);
            else onTrinketSelected?.Invoke(lastTrinkets[index]);
        };
    }

    void CalculatePositions()
    {
        for (var i = 0; i < trinkets.Count; i++) trinkets[i].anchoredPosition = TrinketRack.GetPlace(i);
    }

    void SetListTop(float top) => scroll.insets = (0, listTop = top, 0, 0);

    /// <summary>Folds a part of the head in or out, and makes room for it.</summary>
    void Fold(Element part, bool isOpen, float top)
    {
        var ease = isOpen ? Ease.OutBack : Ease.OutCubic;
        Tweens.Kill(part);
        part.ScaleTo(new Vector2(1, isOpen ? 1 : 0), FOLD).SetEase(ease);
        // There is one tween for the list top, and the last call wins. When one menu closes as the
        // other opens, the second Fold replaces the target of the first, so the list moves
        // straight to its final place.
        Tweens.Kill(this);
        Tweens.To(() => listTop, SetListTop, top, FOLD).SetEase(Ease.OutCubic).SetTarget(this);
    }

    // ---------------------------------------------------------------- what the tiles show

    /// <summary>On the first frame after something changed.</summary>
    public void UpdateTrinkets()
    {
        // The description and the toggle share the right half of the head, so just one of them is
        // active.
        var canDisassemble = sim.GetUnlock(UnlockIds.TRINKET_DISASSEMBLE).isCollected;
        (trinketDescHeader.active, dissassembleMultipleToggle.active) = (!canDisassemble, canDisassemble);
        changeFilterOptionButton.label = GetLocalizedFilterName(sim.trinkets.trinketSortType);
        filterArrow.active = sim.trinkets.trinketSortType != TrinketSortType.Default;
        filterArrow.rotation = sim.trinkets.isTrinketSortingDescending ? 0 : 180;
        textEmpty.active = !sim.trinkets.HasAnyTrinket();
        if (textEmpty.active) textEmpty.text = sim.GetTrinketHintString();
        rack.Show(sim.trinkets.allTrinkets.Count, sim.trinkets.numTrinketSlots);
        // What stands above is refreshed even during an animation; the tiles below wait, since new
        // contents or positions would break the motion.
        if (isAnimatingSort || isAnimatingMassDisenchant) return;
        if (trinkets.Count < numPlaces) LayOut(numPlaces);
        var sorted = sim.trinkets.GetSortedTrinkets();
        // When tiles start to fly, filling them is left to the refresh that follows the end of the
        // animation.
        if (DoReorderAnimation(sorted)) return;
        for (var i = 0; i < trinkets.Count; i++)
        {
            var trinket = i < sorted.Count ? sorted[i] : null;
            trinkets[i].active = i < numPlaces;
            trinkets[i].Show(trinket, sim);
            trinkets[i].SetPicked(isShowingMultipleSelectionMenu, trinket != null && multipleSelectedTrinkets.Contains(trinket), isAnimated: false);
        }
    }

    /// <summary>Tiles fly to the places that their trinkets take, and are filled anew there.</summary>
    bool DoReorderAnimation(List<Trinket> sorted)
    {
        // Pairs the old index of each trinket with its new one. From A, B, C to C, A, B the moves
        // are 2 to 0, 0 to 1 and 1 to 2. A new trinket has no old index and is left out, as is one
        // that keeps its place.
        List<(int from, int to)> moves = [.. sorted.Select((trinket, to) => (from: lastTrinkets.IndexOf(trinket), to))
            .Where(static move => move.from >= 0 && move.from != move.to)];
        // Has to run before lastTrinkets is replaced, since GetTile searches the old list. Without
        // moves this is skipped, because the caller then refills each tile anyway.
        if (moves.Count > 0)
            foreach (var gone in lastTrinkets.Except(sorted)) GetTile(gone)?.Show(null, sim);
        lastTrinkets = sorted;
        if (moves.Count == 0) return false;
        // The starts are staggered, with the last no later than 0.1 seconds in: 3 moves are 0.03
        // apart, 10 moves 0.01. With REORDER added, the whole lasts at most 0.3 seconds.
        var step = Math.Min(0.03f, 0.1f / moves.Count);
        reOrderAnim = Tweens.Sequence();
        for (var i = 0; i < moves.Count; i++)
            reOrderAnim.Insert((i + 1) * step, trinkets[moves[i].from].MoveTo(TrinketRack.GetPlace(moves[i].to), REORDER).SetEase(Ease.InOutQuad));
        reOrderAnim.OnComplete(() =>
        {
            // The tiles go back to their own hooks, so that index and place agree again, and the
            // refresh requested next gives each the trinket that flew there.
            CalculatePositions();
            ui.MarkStateChanged();
        }).Play();
        return true;
    }

    /// <summary>
    /// Null when the trinket isn't in the list last shown, or has no tile; callers treat that as
    /// nothing to do.
    /// </summary>
    HangingTrinket? GetTile(Trinket trinket) =>
        lastTrinkets.IndexOf(trinket) is var index and >= 0 && index < trinkets.Count ? trinkets[index] : null;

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
        // The state to come is worked out from the simulation before the command is set, so that
        // sound and fold can start at once.
        var isOpen = !sim.trinkets.isTrinketSortingShowing;
        ui.command = new UiToggleTrinketFilterShowHide();
        ui.AddUiSound(isOpen ? "uiMenuUp" : "uiMenuDown");
        // Only one of the two menus is open at a time. The list goes to TOP_FILTERS here as well,
        // the same target as in the Fold below.
        if (isOpen && isShowingMultipleSelectionMenu) CloseSelectionMenu(TOP_FILTERS);
        Fold(filtersParent, isOpen, isOpen ? TOP_FILTERS : TOP);
    }

    /// <summary>Each order comes with its largest first, then the other way round.</summary>
    void OnChangeTrinketSortinButtonClickedHandler()
    {
        if (isAnimatingSort) return;
        var (type, isDescending) = (sim.trinkets.trinketSortType, sim.trinkets.isTrinketSortingDescending);
        // True when the present order runs descending, so the next click only turns it round.
        // Level descending becomes Level ascending, and the click after that goes to the next
        // type, descending. Default has no direction of its own: it moves on at once and passes
        // the flag along unchanged.
        var isTurned = type != TrinketSortType.Default && isDescending;
        var next = isTurned ? type : GetNextTrinketSortType(type);
        ui.command = new UiCommandSetTrinketSortingSettings(next, type == TrinketSortType.Default ? isDescending : !isTurned);
        ui.AddUiSound("uiTabSwitch");
    }

    /// <summary>
    /// Color is the last type, and after it the cycle starts again at Default.
    /// </summary>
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
        if (sim.trinkets.isTrinketSortingShowing)
        {
            ui.command = new UiToggleTrinketFilterShowHide();
            Fold(filtersParent, false, TOP);
        }
        // Set before the clearing below, which tells the tiles by this flag whether they are in
        // picking mode.
        isShowingMultipleSelectionMenu = true;
        ClearMultipleTrinketsSelection();
        Fold(disassembleMultipleTrinketsMenu, true, TOP_SELECTION);
        ui.AddUiSound("uiMenuUp");
    }

    /// <summary>
    /// The caller gives the top, since the list ends up in a different place when the filters open
    /// in exchange.
    /// </summary>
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

    void OnMultipleTrinketSelectionChanged(HangingTrinket tile, Trinket trinket)
    {
        // Remove returns true if the trinket was picked, so one call both tests and unpicks; only
        // a failed removal leads to adding it.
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
        disassembleMultipleTrinketsButton.label =
            count > 0 ? LM.GetFormat("MULTIPLE_TRINKETS_DISENCHANT_BUTTON", count) : LM.Get("TRINKET_DISASSEMBLE");
        // The sum over no picks is 0, so the reward also resets when the selection is cleared.
        var reward = multipleSelectedTrinkets.Sum(static trinket => trinket.GetDestroyReward());
        dissassembleMultipleRewardAmount.SetCurrency(CurrencyType.SCRAP, GameMath.GetDoubleString(reward), setColor: true);
    }

    /// <summary>Their effects fly to the smithy, and the others move up.</summary>
    public void DoMassDisenchantAnim(IReadOnlyList<Trinket> gone, PanelTrinketDisenchantAnim show, Element smithy)
    {
        // Finds the tiles through lastTrinkets, so this has to run before UpdateTrinkets replaces
        // that list with one that lacks the trinkets. Those without a tile are dropped.
        HangingTrinket[] tiles = [.. gone.Select(GetTile).OfType<HangingTrinket>()];
        // Returns before the flag is set, because without an animation no callback would come to
        // lower it again. It also means that MaxBy below has a tile to return.
        if (tiles.Length == 0) return;
        isAnimatingMassDisenchant = true;
        scroll.Show(tiles.MaxBy(static tile => tile.anchoredPosition.Y)!);
        show.DoDisenchant(tiles, smithy, () =>
        {
            isAnimatingMassDisenchant = false;
            ui.MarkStateChanged();
        });
        // Emptied only after DoDisenchant has been given the tiles. The hooks then stay bare until
        // the callback lets the others move up.
        foreach (var tile in tiles) tile.Show(null, sim);
    }

    /// <summary>Where the scraps of a trinket come from.</summary>
    public Vector2 GetPlace(Trinket trinket) => GetTile(trinket)?.centre ?? default;
}
