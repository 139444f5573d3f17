using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>The five ways out of the fight. They appear one by one with the guide's first lessons.</summary>
public sealed class TabBar : Display
{
    const float WIDTH = 216, HEIGHT = 162, OPEN_WIDTH = 1.34f, SPEED = 18, SECONDS_BETWEEN_COUNTS = 0.25f;

    readonly Element bar;

    /// <summary>Keeps the player in the battle while a reward rains down.</summary>
    readonly Element tabBarBlocker;

    readonly TabNote note;
    static readonly string[] lockedKeys = ["UI_TAB_LOCKED_HUB", "UI_TAB_LOCKED_MODE", "UI_TAB_LOCKED_HEROES", "UI_TAB_LOCKED_ARTIFACTS", "UI_TAB_LOCKED_SHOP"];

    public readonly ButtonTabBar[] tabBarButtons;
    bool isInRift;

    /// <summary>What waits behind each tab.</summary>
    readonly int[] news = new int[5];
    float untilCount;

    public TabBar(UiManager ui) : base(ui)
    {
        tabBarButtons =
        [
            Create(0, UiState.HUB, "tent/tent"), Create(1, UiState.MODE, "map/map"), Create(2, UiState.HEROES, "helmet/knight"),
            Create(3, UiState.ARTIFACTS, "potion/potiongreen"), Create(4, UiState.SHOP, "cart/shop"),
        ];
        ui.canvas.Add(bar = new Picture
        {
            sprite = "tabbar", layer = Layer.TABS, touchable = true,
            anchorMin = new(0, 0), anchorMax = new(1, 0), pivot = new(0.5f, 0), sizeDelta = new(0, HEIGHT),
            Children = [.. tabBarButtons, tabBarBlocker = new Element { touchable = true, layer = 9 }, note = new TabNote { layer = 9 }],
        });
        foreach (var (i, button) in tabBarButtons.Index()) button.gameButton.onRefused = () => note.Show(LM.Get(lockedKeys[i]), button.anchoredPosition.X);
        // The hub waits for the release: its curtain would swallow it.
        tabBarButtons[0].gameButton.onClick = () => OnClickedButtonTabBar(0);
        for (var i = 1; i < tabBarButtons.Length; i++)
        {
            var tab = i;
            tabBarButtons[i].gameButton.onDown = () => OnClickedButtonTabBar(tab);
        }
    }

    static ButtonTabBar Create(int index, UiState state, string symbol)
    {
        var button = new ButtonTabBar { uiState = state, area = (index * WIDTH, 0, WIDTH, HEIGHT) };
        button.SetIconSprites(symbol, symbol);
        return button;
    }

    public override void InitStrings()
    {
        string[] keys = ["UI_TAB_HUB", "UI_TAB_MODE", "UI_TAB_HEROES", isInRift ? "UI_CHARMS" : "UI_TAB_ARTIFACTS", "UI_TAB_SHOP"];
        foreach (var (i, key) in keys.Index()) tabBarButtons[i].text.text = LM.Get(key);
    }

    /// <summary>In a rift, charms take the place of artifacts.</summary>
    void ShowMode()
    {
        if (isInRift == sim.IsActiveMode(GameMode.RIFT)) return;
        isInRift = !isInRift;
        var symbol = isInRift ? "bolt-charm/crystal" : "potion/potiongreen";
        tabBarButtons[3].uiState = isInRift ? UiState.RIFT_RUN_CHARMS : UiState.ARTIFACTS;
        tabBarButtons[3].SetIconSprites(symbol, symbol);
        InitStrings();
    }

    public override void Refresh(float dt)
    {
        ShowMode();
        var tutorial = sim.tutorial;
        ReadOnlySpan<bool> unlocked = [tutorial.IsHubTabUnlocked(), tutorial.IsModeTabUnlocked(), tutorial.IsHeroesTabUnlocked(),
            tutorial.IsArtifactsTabUnlocked(), tutorial.IsShopTabUnlocked()];
        // The keyboard asks them, too, also before the bar appears.
        for (var i = 0; i < tabBarButtons.Length; i++) tabBarButtons[i].gameButton.interactable = unlocked[i] && ui.HasScreen(tabBarButtons[i].uiState);
        bar.active = unlocked[2] && !ui.menu.hub;
        if (!bar.active) return;
        CountNews(dt);
        for (var i = 0; i < tabBarButtons.Length; i++)
        {
            var button = tabBarButtons[i];
            button.isDown = ui.menu.tab == i;
            button.notificationBadge.numNotifications = button.gameButton.interactable ? news[i] : 0;
        }
        tabBarBlocker.active = activeWorld.IsRaining();
        Arrange(dt);
    }

    /// <summary>Nobody misses a quarter of a second, and counting isn't free.</summary>
    void CountNews(float dt)
    {
        if ((untilCount -= dt) > 0 && !ui.stateJustChanged) return;
        untilCount = SECONDS_BETWEEN_COUNTS;
        news[0] = sim.achievements.GetNumCollectableAchievements() + sim.badges.GetNumBadgesToNotify();
        news[2] = sim.GetNumNotificationsHeroesTab(activeWorld);
        news[3] = CountArtifactNews();
        news[4] = CountShopNews();
    }

    /// <summary>The open tab takes room from the others.</summary>
    void Arrange(float dt)
    {
        var unit = UiCanvas.WIDTH / (tabBarButtons.Length + (ui.menu.tab < 0 ? 0 : OPEN_WIDTH - 1));
        var x = 0f;
        foreach (var button in tabBarButtons)
        {
            float way = (button.isDown ? unit * OPEN_WIDTH : unit) - button.width,
                width = button.width + (Math.Abs(way) < 0.5f ? way : way * Math.Min(1, dt * SPEED));
            if (way != 0 || button.anchoredPosition.X != x + width / 2) button.area = (x, 0, width, HEIGHT);
            x += width;
        }
    }

    int CountArtifactNews() => isInRift ? 0 : (sim.artifactsManager.CanCraftAnArtifact(sim) ? 1 : 0)
        + (sim.artifactsManager.CanCraftMythicalArtifact(sim) ? 1 : 0);

    public int CountShopNews() => sim.chests.GetNumFreeLootpacks() + sim.trinkets.numUnseenTrinketPacks
        + (sim.mines.CanCollectMine(sim.mines.mineToken) ? 1 : 0) + (sim.mines.CanCollectMine(sim.mines.mineScrap) ? 1 : 0)
        + (sim.tutorial.AreFlashOffersUnlocked() && sim.offers.flashOfferBundle is { hasSeen: false } ? 1 : 0)
        + (sim.feasts.secondAnniversaryEventEnabled && sim.feasts.IsThereNotificationsPendingFromSecondAnniversaryOffer() ? 1 : 0);

    public void OnClickedButtonTabBar(int tab)
    {
        // The tabs move now, and its tip would point beside the lock.
        note.active = false;
        var to = tabBarButtons[tab].uiState;
        if (to == ui.state) ui.state = UiState.NONE;
        else if (to == UiState.HUB) ui.GoToHub();
        else
        {
            if (ui.state != UiState.NONE) ui.AddUiSound("uiOpenTabClick");
            ui.state = to;
        }
    }
}

/// <summary>A short word above a locked tab, a hero's free place or a door of the camp, on what opens it.</summary>
sealed class TabNote : Element
{
    const float WIDTH = 420, HEIGHT = 92, EDGE = 20, STAYS = 2.2f;

    readonly Label text;
    float tip;

    public TabNote()
    {
        (anchor, pivot, sizeDelta, blocksRaycasts, active) = (new(0, 1), new(0.5f, 0), new(WIDTH, HEIGHT), false, false);
        Add(text = new Label { insets = (22, 6, 22, 6), style = Styles.CardBody.At(28), wrap = true, onPaper = true });
    }

    /// <param name="x">What it points at, from the window's left edge.</param>
    public void Show(string said, float x)
    {
        (text.text, active, alpha) = (said, true, 1);
        var middle = Math.Clamp(x, WIDTH / 2 + EDGE, UiCanvas.WIDTH - WIDTH / 2 - EDGE);
        tip = x - middle;
        anchoredPosition = new(middle, 26);
        Repaint();
        Tweens.Kill(this);
        this.SetScale(0.7f);
        this.ScaleTo(1, 0.2f).SetEase(Ease.OutBack);
        Tweens.Sequence().AppendInterval(STAYS).Append(this.FadeTo(0, 0.2f)).AppendCallback(() => active = false).SetTarget(this).Play();
    }

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        using var tail = Paints.SoftPoly(4, box.MidX + tip - 20, box.Bottom - 14, box.MidX + tip + 20, box.Bottom - 14, box.MidX + tip, box.Bottom + 20);
        canvas.DrawPath(tail, Paints.Pen(Col.Ink, 10));
        canvas.Round(box.In(-5), 27, Col.Ink);
        canvas.Round(box, 22, Col.Paper.Light(0.4f), Col.Paper);
        canvas.DrawPath(tail, Paints.Fill(Col.Paper));
    }
}
