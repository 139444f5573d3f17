using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>One state of a screen while it is open.</summary>
/// <param name="menu">What it shows.</param>
public sealed class ScreenWindow(Screen screen, UiState state, Menu menu)
{
    public Screen screen { get; } = screen;
    public UiState state { get; } = state;
    public Menu menu { get; } = menu;

    /// <summary>Nobody has seen it yet.</summary>
    public bool isNew { get; set; } = true;
}

/// <summary>The open windows, each over the one from which it was opened. Those below stay as they are and wait.</summary>
public sealed class NavigationStack(ScreenWindow root)
{
    readonly List<ScreenWindow> navigationStack = [root];

    public ScreenWindow root => navigationStack[0];
    public ScreenWindow top => navigationStack[^1];
    public int Count => navigationStack.Count;
    public ScreenWindow this[int index] => navigationStack[index];

    public int IndexOf(UiState state) => navigationStack.FindIndex(window => window.state == state);

    public void OpenWindow(Screen screen, UiState state)
    {
        // A screen has its panels only once: what is open below comes up, and leaves no second way back.
        if (IndexOf(state) is > 0 and var open)
        {
            screen.Leave(state, state);
            navigationStack.RemoveAt(open);
        }
        navigationStack.Add(new(screen, state, screen.Enter(state, top.state)));
    }

    /// <summary>The new window leads back to where the old one would have.</summary>
    public void ReplaceWindow(Screen screen, UiState state)
    {
        var old = top;
        old.screen.Leave(old.state, state);
        navigationStack[^1] = new(screen, state, screen.Enter(state, old.state));
    }

    /// <summary>The new window is the only one.</summary>
    public void ReplaceAll(Screen screen, UiState state)
    {
        var old = top.state;
        for (var i = Count - 1; i >= 0; i--) navigationStack[i].screen.Leave(navigationStack[i].state, state);
        var window = new ScreenWindow(screen, state, screen.Enter(state, old));
        navigationStack.Clear();
        navigationStack.Add(window);
    }

    /// <summary>Closes the top window.</summary>
    public void MoveBack()
    {
        if (Count < 2) Log.Write("Stack reached to the root, returning...");
        else CloseFrom(Count - 1);
    }

    /// <summary>Closes a window and everything over it.</summary>
    public void CloseFrom(int index)
    {
        var (next, lowest) = (navigationStack[index - 1], navigationStack[index].state);
        for (; Count > index; navigationStack.RemoveAt(Count - 1)) top.screen.Leave(top.state, next.state);
        next.screen.Return(next.state, lowest);
    }

    /// <summary>Takes out a window that ends by itself, whatever has opened over it meanwhile.</summary>
    public void Close(int index)
    {
        if (index == Count - 1)
        {
            MoveBack();
            return;
        }
        var window = navigationStack[index];
        navigationStack.RemoveAt(index);
        window.screen.Leave(window.state, top.state);
    }
}
