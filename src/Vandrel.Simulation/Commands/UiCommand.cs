namespace Vandrel.Simulation;

/// <summary>One action of the player. It waits in a queue and acts at the start of the next step.</summary>
public abstract class UiCommand
{
    public abstract void Apply(Simulator sim);
}
