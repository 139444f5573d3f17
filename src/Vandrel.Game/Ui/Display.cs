using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Something that no state opens: the battle's display, the tabs, the guide.</summary>
public abstract class Display(UiManager ui)
{
    protected readonly UiManager ui = ui;
    protected Simulator sim => ui.sim;
    protected World activeWorld => ui.sim.activeWorld;

    /// <summary>The next run stands there already, and begins only in the camp. What shows the last one stays until the curtain has hidden it.</summary>
    protected bool isRunOver => !ui.menu.hub && activeWorld.activeChallenge.state == Challenge.State.SETUP;

    public abstract void Refresh(float dt);
    public virtual void InitStrings() { }
}
