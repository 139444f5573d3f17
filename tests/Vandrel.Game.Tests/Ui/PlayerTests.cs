using System.Numerics;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

/// <summary>A player who finds buttons by what they say, and touches them.</summary>
public abstract class PlayerTests : IDisposable
{
    protected readonly PlayedGame game = new();

    private protected UiManager ui => game.main.uiManager;
    protected Simulator sim => game.sim;

    public void Dispose() => game.Dispose();

    /// <summary>Until the fight can be seen.</summary>
    protected void Start()
    {
        game.Start();
        WaitFor(UiState.NONE);
    }

    /// <summary>All of a kind that can be seen.</summary>
    protected T[] Find<T>() where T : Element => [.. ui.canvas.Descendants().OfType<T>().Where(static element => element.activeInHierarchy)];

    /// <summary>The only one of its kind, also while it is hidden.</summary>
    protected T Panel<T>() where T : Element => ui.canvas.Descendants().OfType<T>().Single();

    protected void Click(Element button)
    {
        Touch(button, 0.05f);
        game.Play(1);
    }

    /// <summary>Down in one frame and up in the next.</summary>
    /// <param name="meanwhile">Happens while the finger is down.</param>
    protected void Touch(Element button, float frame, Action? meanwhile = null)
    {
        var middle = button.TransformPoint((new Vector2(0.5f) - button.pivot) * button.size);
        var input = new InputFrame();
        foreach (var phase in new[] { TouchPhase.Began, TouchPhase.Ended })
        {
            input.Touch(0, phase, new(540 + middle.X, 960 - middle.Y));
            game.main.Update(frame, input);
            input.Next();
            if (phase == TouchPhase.Began) meanwhile?.Invoke();
        }
    }

    /// <summary>The button that says it.</summary>
    protected void Click(string key) => Click(Find<GameButton>().LastOrDefault(button => button.interactable && button.label == LM.Get(key))
        ?? throw new InvalidOperationException($"Nothing says {key} at {ui.state}."));

    /// <summary>The cross of whatever is on top.</summary>
    protected void Close() => Click(Find<GameButton>().Last(static button => button.symbol == "cross/white"));

    private protected void ClickTab(UiState tab) => Click(ui.Get<TabBar>().tabBarButtons.Single(button => button.uiState == tab).gameButton);

    protected void WaitFor(UiState state)
    {
        for (var i = 0; i < 60 && (ui.state != state || ui.isBlocked); i++) game.Play(0.5f);
        Assert.Equal(state, ui.state);
        game.Play(1.5f);
    }
}
