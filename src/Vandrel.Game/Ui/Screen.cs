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

    /// <summary>Whether there is something to lay out anew: after a change of state or a command, or if one of these numbers moved meanwhile.</summary>
    protected bool HasNews(double number, double other = 0)
    {
        if (!ui.stateJustChanged && (number, other) == seen) return false;
        seen = (number, other);
        return true;
    }

    (double, double) seen = (double.NaN, 0);

    /// <summary>It fills the window with a show: nothing else can be seen, not even what flies. Also while another of the screens is open.</summary>
    public virtual bool coversAll => false;

    /// <summary>Whether it opens by itself now. Asked only for the states that <see cref="UiManager"/> lists, while it may.</summary>
    public virtual bool IsDue(UiState state) => false;

    /// <summary>Escape was pressed. Screens that must be answered do nothing.</summary>
    public virtual void Back(UiState state) => ui.Pop();

    /// <summary>Sets every text that only depends on the language.</summary>
    public virtual void InitStrings() { }

    /// <summary>What the player must reach for the first unlock of this kind. Challenges and gates are known by their number.</summary>
    protected string? GetUnlockHint(Func<Unlock, bool> which)
    {
        foreach (var world in sim.allWorlds)
        {
            if (world.unlocks.Find(unlock => which(unlock)) is not { } found) continue;
            var number = world.allChallenges.FindIndex(challenge => challenge is ChallengeWithTime timed && timed.unlock == found) + 1;
            return number == 0 ? found.GetReqString() : LM.Get(world.gameMode == GameMode.RIFT ? "STAGE_RIFT" : "STAGE_TIME_CHALLENGE", number);
        }
        return null;
    }

    /// <summary>Adds a panel that is shown only while a menu names it.</summary>
    protected T Add<T>(T panel, int layer) where T : Element
    {
        ui.AddPanel(panel, layer);
        return panel;
    }
}
