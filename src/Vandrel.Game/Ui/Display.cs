using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Something that no state opens: the battle's display, the tabs, the guide.</summary>
public abstract class Display(UiManager ui)
{
    protected readonly UiManager ui = ui;
    protected Simulator sim => ui.sim;
    protected World activeWorld => ui.sim.activeWorld;

    public abstract void Refresh(float dt);
    public virtual void InitStrings() { }
}
