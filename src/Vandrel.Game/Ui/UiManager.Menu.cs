using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

// What stands in the window.
public sealed partial class UiManager
{
    readonly Dictionary<Element, int> panels = [];
    bool isMenuUpForSound, isMenuHubStateForSound;

    /// <summary>The open page with everything that lies over it.</summary>
    public Menu menu { get; private set; } = new(false, -1);

    public void AddPanel(Element panel, int layer)
    {
        panel.layer = layer;
        panel.active = false;
        panels.Add(panel, layer);
        // What belongs to the battle's menu slides with it.
        (layer == Layer.MENU ? tabMenu.pages : canvas).Add(panel);
    }

    void OpenMenu()
    {
        var page = windows.Count - 1;
        while (page > 0 && windows[page].screen is PopupScreen) page--;
        var next = windows[page].menu;
        for (var i = page + 1; i < windows.Count; i++) next = next with { panels = [.. next.panels, .. windows[i].menu.panels] };

        PlayMenuSound(next);
        if (secondsSinceLastButtonClick < MinSecondsToAllowButtonClickEvent) IgnoreEcho();
        var way = menu.tab < 0 || next.tab < 0 ? 0 : menu.tab != next.tab ? next.tab - menu.tab : next.icon == "" ? 1 : -1;
        var wasHub = menu.hub;
        menu = next;
        if (next.tab >= 0) uiTabMenuAnim.Open(next.hub);
        else uiTabMenuAnim.Close();

        if (windows.top is { isNew: true, screen: PopupScreen }) Raise(windows.top.menu.panels, windows[page].menu);
        foreach (var panel in panels.Keys)
            if (wasHub && next.hub && panel.layer == Layer.HUB) ShowOverHub(panel, next.panels.Contains(panel));
            else Show(panel, next.panels.Contains(panel), way);
        // What comes back into sight must not be hit by a tap that closed something else.
        foreach (var panel in windows.top.menu.panels) (panel as Popup)?.Guard();
        foreach (var view in windows[page].menu.panels.OfType<VndScrollView>())
        {
            view.scrollRect.interactable = next.scrolls;
            if (windows[page].isNew) view.scrollRect.normalizedPosition = new(0, 1);
        }
        windows[page].isNew = windows.top.isNew = false;
        if (next.tab >= 0) tabMenu.Show(next);

        // Whoever goes to the hub goes there from the adventure.
        if (next.hub && sim.activeWorld.gameMode != GameMode.STANDARD) command = new UiCommandGameModeSwitch(GameMode.STANDARD);
    }

    /// <summary>A popup stands before everything from which it was opened, whatever their layers are.</summary>
    void Raise(Element[] popups, Menu page)
    {
        var below = menu.panels.Except(popups).Where(panel => panel.parent == canvas).Select(static panel => panel.layer).Append(0).Max();
        foreach (var panel in popups)
        {
            if (panel is Popup popup) popup.isBetweenBars = popup.isOverMenu && page.tab >= 0;
            panel.layer = Math.Max(below, panel is Popup { isBetweenBars: true } ? Layer.OVER_MENU : Math.Max(panels[panel], Layer.POPUP));
            panel.siblingIndex = int.MaxValue;
        }
    }

    /// <summary>What closes stays in sight until it is gone, and a new page comes from the side of its tab.</summary>
    void Show(Element panel, bool isShown, int way)
    {
        if (panel is Popup popup)
        {
            if (isShown == popup.isOpen) return;
            if (isShown) popup.Appear();
            else popup.Disappear();
            return;
        }
        var isPage = panel.parent == tabMenu.pages;
        panel.blocksRaycasts |= isShown;
        if (isShown && !panel.active) panel.AppearPainted();
        if (isShown && isPage && !panel.active && way != 0)
        {
            Tweens.Kill(panel);
            (panel.alpha, panel.anchoredPosition) = (0.3f, new(50 * Math.Sign(way), 0));
            panel.FadeTo(1, Motion.TabSwitch);
            panel.MoveXTo(0, Motion.TabSwitch).SetEase(Ease.OutCubic);
        }
        // The menu takes its page along.
        if (isShown || !isPage || menu.tab >= 0) panel.active = isShown;
    }

    /// <summary>Pages of the hub cover the whole window: the new one fades in over the old one.</summary>
    void ShowOverHub(Element panel, bool isShown)
    {
        panel.blocksRaycasts = isShown;
        if (isShown == panel.active) return;
        if (isShown)
        {
            panel.AppearPainted();
            (panel.active, panel.alpha) = (true, 0);
            panel.FadeTo(1, Motion.TabSwitch);
            return;
        }
        panel.SetAsFirstSibling();
        Tweens.Wait(Element.PATIENCE).OnComplete(() => panel.active = menu.panels.Contains(panel));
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
