using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>
/// One screen of the game: it owns its panels, fills them from the simulation and turns touches into commands.
/// A screen serves one state or a few that belong together. Its class is all that is needed: <see cref="Screens"/> finds it.
/// </summary>
public abstract class Screen(UiManager ui, params UiState[] states)
{
    protected readonly UiManager ui = ui;
    protected Simulator sim => ui.sim;
    protected World activeWorld => ui.sim.activeWorld;

    public IReadOnlyList<UiState> states { get; } = states;

    /// <summary>Prepares the screen and says what stands in the window. <see cref="UiManager.state"/> is still the old state.</summary>
    public abstract Menu Enter(UiState state, UiState old);

    /// <summary>It was closed. What only opens over it doesn't close it.</summary>
    public virtual void Leave(UiState state, UiState next) { }

    /// <summary>What had opened over it is closed. Everything still stands as it was, so most screens need nothing here.</summary>
    public virtual void Return(UiState state, UiState from) { }

    /// <summary>In every frame while one of its states is uppermost. One-time layout waits for <see cref="UiManager.stateJustChanged"/>.</summary>
    public virtual void Refresh(float dt) { }

    /// <summary>Whether it opens by itself now. Asked only for the states that <see cref="UiManager"/> lists, while it may.</summary>
    public virtual bool IsDue(UiState state) => false;

    /// <summary>Escape was pressed. Screens that must be answered do nothing.</summary>
    public virtual void Back(UiState state) => ui.Pop();

    /// <summary>Sets every text that only depends on the language.</summary>
    public virtual void InitStrings() { }

    /// <summary>What the player must reach for the first unlock of this kind.</summary>
    protected string? GetUnlockHint(Func<Unlock, bool> which)
    {
        foreach (var world in sim.allWorlds)
            foreach (var unlock in world.unlocks)
                if (which(unlock)) return unlock.GetReqString();
        return null;
    }

    /// <summary>Adds a panel that is shown only while a menu names it.</summary>
    protected T Add<T>(T panel, int layer) where T : Element
    {
        ui.AddPanel(panel, layer);
        return panel;
    }
}

/// <summary>A screen that opens over whatever is open, and leads back there.</summary>
public abstract class PopupScreen(UiManager ui, params UiState[] states) : Screen(ui, states)
{
    /// <summary>What <see cref="Screen.Enter"/> returns: these panels, and below them everything as it was.</summary>
    protected static Menu Over(params Element[] panels) => new(false, -1, panels);

    protected virtual string closeSound => "uiPopupDisappear";

    /// <summary>For the cross, the veil and Escape.</summary>
    protected virtual void Close()
    {
        ui.AddUiSound(closeSound);
        ui.Close(this);
    }

    public override void Back(UiState state) => Close();
}

/// <summary>Something that no state opens: the battle's display, the tabs, the guide.</summary>
public abstract class Display(UiManager ui)
{
    protected readonly UiManager ui = ui;
    protected Simulator sim => ui.sim;
    protected World activeWorld => ui.sim.activeWorld;

    public abstract void Refresh(float dt);
    public virtual void InitStrings() { }
}

/// <summary>What stands in the window during a state.</summary>
/// <param name="hub">Covers the battle and everything that belongs to it.</param>
/// <param name="tab">The tab whose menu is open; -1 while the battle is free.</param>
public sealed record Menu(bool hub, int tab, params Element[] panels)
{
    /// <summary>The header's text.</summary>
    public string header { get; init; } = "";

    /// <summary>The header's symbol. Pages inside a tab have none: there stands the way back to the tab's own page.</summary>
    public string icon { get; init; } = "";

    /// <summary>The page may be longer than the menu.</summary>
    public bool scrolls { get; init; }
}

/// <summary>Who stands in front of whom. The order in which panels open never matters.</summary>
public static class Layer
{
    public const int DISPLAY = 10, DARK = 15, MENU = 20, OVER_MENU = 25, TABS = 30, HUB = 40, HUB_FRAME = 45, POPUP = 50, WARNING = 60, SHOW = 70, FLYING = 80, GUIDE = 90, BLOCKER = 100, CURTAIN = 110;
}
