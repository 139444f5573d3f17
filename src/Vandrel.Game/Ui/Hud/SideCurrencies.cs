using System.Numerics;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Counters that come when something is collected, and where everything that is collected flies.</summary>
public sealed class SideCurrencies : Display
{
    const float UNITS = 721.8f, PITCH = 68;

    readonly Element sides, onTop;

    /// <summary>Beside the fight they stand on top of each other, over a page below each other.</summary>
    public readonly PanelCurrencySide[] panelCurrencySides = Create(-PITCH), panelCurrencyOnTop = Create(PITCH);

    public SideCurrencies(UiManager ui) : base(ui)
    {
        ui.canvas.Add(sides = new Element { layer = Layer.DISPLAY, area = (UiCanvas.WIDTH, 1456, 0, 0), Children = panelCurrencySides });
        ui.canvas.Add(onTop = new Element { layer = Layer.FLYING, area = (UiCanvas.WIDTH, 230, 0, 0), Children = panelCurrencyOnTop });
    }

    /// <summary>A present may hold a little of everything.</summary>
    static PanelCurrencySide[] Create(float pitch) => [.. Enumerable.Range(0, 6).Select(i => new PanelCurrencySide { area = (0, i * pitch, 230, 60) })];

    public override void Refresh(float dt)
    {
        // In the camp, their time goes on unseen.
        sides.alpha = ui.menu.hub ? 0 : 1;
        foreach (var drop in activeWorld.drops)
        {
            if (drop is not DropCurrency { currencyType: var type }) continue;
            var counter = drop.targetToScaleOnReach as Element ?? GetHome(type);
            if (counter == null && drop.state != Drop.State.AIR)
                counter = Show(drop.uiState != UiState.NONE && drop.showSideCurrency ? panelCurrencyOnTop : panelCurrencySides, type)?.imageCurrency;
            // The battle's gold comes all the time, and its coin has a movement of its own.
            if (drop.IsArriving() && counter != null && counter != ui.Get<TopHud>().imageGold) Swell(counter);
        }
        Update(panelCurrencySides);
        Update(panelCurrencyOnTop);
    }

    /// <summary>
    /// What has a place on the screen needs no counter beside it: boxes wait in the shop, candies in the stocking or with the quest for them.
    /// </summary>
    Element? GetHome(CurrencyType type)
    {
        var hud = ui.Get<TopHud>();
        var (stocking, quest) = (hud.openOfferPopupButton, hud.dailyQuestIndicatorWidget);
        return type switch
        {
            CurrencyType.GOLD => hud.imageGold,
            CurrencyType.TRINKET_BOX => ui.menu.hub ? ui.Get<HubScreen>().panelHub.buttonShop.icon : ui.Get<TabBar>().tabBarButtons[^1].imageSymbol,
            CurrencyType.CANDY when stocking.activeInHierarchy && sim.feasts.IsChristmasTreeEnabled() => stocking,
            CurrencyType.CANDY when quest.activeInHierarchy && sim.feasts.HasValidCandyCollectQuest() => quest,
            _ => null,
        };
    }

    /// <summary>On the counter that shows this currency already, or on a free one, or nowhere. It stays for whatever is on its way.</summary>
    PanelCurrencySide? Show(PanelCurrencySide[] panels, CurrencyType type)
    {
        var panel = Array.Find(panels, p => !p.isFree && p.currencyType == type) ?? Array.Find(panels, static p => p.isFree);
        panel?.SetCurrency(type, GetAmount(type));
        panel?.Stay();
        return panel;
    }

    /// <summary>As long as more arrives it stays large.</summary>
    static void Swell(Element icon)
    {
        Tweens.Kill(icon);
        icon.SetScale(1.3f);
        icon.ScaleTo(1, 0.2f);
    }

    void Update(PanelCurrencySide[] panels)
    {
        foreach (var panel in panels)
            if (!panel.isFree) panel.SetCurrency(panel.currencyType, GetAmount(panel.currencyType));
    }

    double GetAmount(CurrencyType type) => type == CurrencyType.GOLD ? activeWorld.gold.GetAmount() : sim.GetCurrency(type).GetAmount();

    /// <summary>In the battle's coordinates.</summary>
    public Vector3 GetFlyTarget(Drop drop)
    {
        var to = drop switch
        {
            DropPowerup => ui.Get<BoostHud>().GetTarget(drop.GetType()).position,
            DropCurrency money => GetHome(money.currencyType)?.centre ?? GetTarget(money.currencyType),
            _ => throw new NotImplementedException($"No counter for {drop}"),
        };
        return ToBattle(to);
    }

    /// <param name="position">Of an element on the canvas.</param>
    public static Vector3 ToBattle(Vector2 position) => new(position / UNITS, 0);

    /// <summary>From something that was touched into the counter of the same page.</summary>
    public static DropPosition GetFlight(Element from, MenuShowCurrency counter) => GetFlight(from, counter.imageCurrency);

    public static DropPosition GetFlight(Element from, Element to)
    {
        var start = ToBattle(from.centre);
        return new() { startPos = start, endPos = start, invPos = ToBattle(to.centre), showSideCurrency = false, targetToScaleOnReach = to };
    }

    /// <summary>Into a counter that comes for the moment, where the page has none. It comes at once, so that what flies beside it finds another.</summary>
    public DropPosition GetFlight(Element from, CurrencyType type)
    {
        if (GetHome(type) is { } home) return GetFlight(from, home);
        var (start, counter) = (ToBattle(from.centre), Show(panelCurrencyOnTop, type) ?? panelCurrencyOnTop[0]);
        return new() { startPos = start, endPos = start, invPos = ToBattle(counter.currencyFinalPosReference) };
    }

    Vector2 GetTarget(CurrencyType type) =>
        (Array.Find(panelCurrencySides, p => !p.isFree && p.currencyType == type) ?? Array.Find(panelCurrencySides, static p => p.isFree)
            ?? panelCurrencySides[0]).currencyFinalPosReference;
}
