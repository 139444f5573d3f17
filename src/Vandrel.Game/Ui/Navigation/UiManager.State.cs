using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

// Which screen is open.
public sealed partial class UiManager
{
    readonly Dictionary<UiState, Screen> screenOf = [];
    readonly Dictionary<UiState, Menu> menus = [];
    readonly List<Element> panels = [];
    bool isMenuUpForSound, isMenuHubStateForSound;
    UiState _state;

    /// <summary>Up during the first whole frame after a change of state or a command: screens then do their one-time layout.</summary>
    public bool stateJustChanged { get; private set; }

    /// <summary>Something was chosen: the open screen lays itself out anew.</summary>
    public void MarkStateChanged() => stateJustChanged = true;

    public Menu menu { get; private set; } = new(false, -1);

    /// <summary>Opens a screen. Setting the same state again opens it anew.</summary>
    public UiState state
    {
        get => _state;
        set
        {
            if (!screenOf.TryGetValue(value, out var screen))
            {
                Log.Once($"No screen shows {value}.");
                return;
            }
            var old = _state;
            if (value != old) stateJustChanged = true;
            screenOf[old].Leave(old, value);
            if (screen.Enter(value, old) is { } next) OpenMenu(value, next);
            _state = value;
        }
    }

    public bool HasScreen(UiState state) => screenOf.ContainsKey(state);

    /// <summary>What stood in the window when a state was last entered.</summary>
    public Menu MenuOf(UiState state) => menus.GetValueOrDefault(state) ?? new(false, -1);

    /// <summary>Whether the state covers the battle, as popups do that were opened from the hub.</summary>
    public bool IsInHubMenus(UiState state) => MenuOf(state).hub;
    public bool IsInHubMenus() => menu.hub;

    /// <summary>Nothing else may open over these.</summary>
    public static bool IsInUnclosableMenus(UiState state) => state is UiState.ARTIFACTS_CRAFT or UiState.ARTIFACTS_REROLL or UiState.SHOP_LOOTPACK_OPENING
        or UiState.HEROES_EVOLVE or UiState.AD_POPUP or UiState.HUB_DATABASE_EVOLVE or UiState.UPDATE_REQUIRED or UiState.GENERAL_POPUP or UiState.SHOP_SKINPACK_OPENING;

    public void AddPanel(Element panel, int layer)
    {
        panel.layer = layer;
        panel.active = false;
        panels.Add(panel);
        // What belongs to the battle's menu slides with it.
        (layer == Layer.MENU ? tabMenu.pages : canvas).Add(panel);
    }

    void OpenMenu(UiState forState, Menu next)
    {
        PlayMenuSound(next);
        var way = menu.tab < 0 || next.tab < 0 ? 0 : menu.tab != next.tab ? next.tab - menu.tab : next.icon == "" ? 1 : -1;
        var wasHub = menu.hub;
        menu = menus[forState] = next;
        if (next.tab >= 0) uiTabMenuAnim.Open(next.hub);
        else uiTabMenuAnim.Close();

        foreach (var panel in panels)
            if (wasHub && next.hub && panel.layer == Layer.HUB) ShowOverHub(panel, next.panels.Contains(panel));
            else Show(panel, next.panels.Contains(panel), way);
        foreach (var page in next.panels.OfType<VndScrollView>())
        {
            page.scrollRect.interactable = next.scrolls;
            if (!next.keepsScroll) page.scrollRect.normalizedPosition = new(0, 1);
        }
        if (next.tab >= 0) tabMenu.Show(next);

        // Whoever goes to the hub goes there from the adventure.
        if (next.hub && sim.activeWorld.gameMode != GameMode.STANDARD) command = new UiCommandGameModeSwitch(GameMode.STANDARD);
    }

    /// <summary>What closes stays in sight until it is gone, and a new page comes from the side of its tab.</summary>
    void Show(Element panel, bool isShown, int way)
    {
        var isPage = panel.parent == tabMenu.pages;
        panel.blocksRaycasts |= isShown;
        if (isShown && isPage && !panel.active && way != 0)
        {
            Tweens.Kill(panel);
            (panel.alpha, panel.anchoredPosition) = (.3f, new(50 * Math.Sign(way), 0));
            panel.FadeTo(1, Motion.TabSwitch);
            panel.MoveXTo(0, Motion.TabSwitch).SetEase(Ease.OutCubic);
        }
        if (isShown || !isPage && panel is not Popup || isPage && menu.tab >= 0) panel.active = isShown;
        else if (panel is Popup { active: true } popup) popup.Disappear();
    }

    /// <summary>Pages of the hub cover the whole window: the new one fades in over the old one.</summary>
    void ShowOverHub(Element panel, bool isShown)
    {
        panel.blocksRaycasts = isShown;
        if (isShown == panel.active) return;
        if (isShown)
        {
            (panel.active, panel.alpha) = (true, 0);
            panel.FadeTo(1, Motion.TabSwitch);
            return;
        }
        panel.SetAsFirstSibling();
        Tweens.Wait(Motion.TabSwitch).OnComplete(() => panel.active = menu.panels.Contains(panel));
    }

    void PlayMenuSound(Menu next)
    {
        var isUp = next.tab >= 0;
        if (isUp && !isMenuUpForSound || next.hub && !isMenuHubStateForSound) AddUiSound("uiMenuUp");
        else if (!isUp && isMenuUpForSound || !next.hub && isMenuHubStateForSound) AddUiSound("uiMenuDown");
        isMenuUpForSound = isUp;
        isMenuHubStateForSound = next.hub;
    }

    /// <summary>Pages are as long as what they hold.</summary>
    void FitScrollViewContent()
    {
        foreach (var page in menu.panels.OfType<VndScrollView>())
            if (page.content is ChildrenContentSizeFitter fitter) fitter.SetSize(0, false);
    }
}
