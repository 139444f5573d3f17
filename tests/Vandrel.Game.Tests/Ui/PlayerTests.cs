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

    protected void Click(Element button)
    {
        var middle = button.TransformPoint((new Vector2(.5f) - button.pivot) * button.size);
        var input = new InputFrame();
        foreach (var phase in new[] { TouchPhase.Began, TouchPhase.Ended })
        {
            input.Touch(0, phase, new(540 + middle.X, 960 - middle.Y));
            game.main.Update(.05f, input);
            input.Next();
        }
        game.Play(1);
    }

    /// <summary>The button that says it.</summary>
    protected void Click(string key)
    {
        var buttons = ui.canvas.Descendants().OfType<GameButton>().Where(button => button.activeInHierarchy && button.interactable && button.label == LM.Get(key));
        Click(buttons.LastOrDefault() ?? throw new InvalidOperationException($"Nothing says {key} at {ui.state}."));
    }

    /// <summary>The cross of whatever is on top.</summary>
    protected void Close() => Click(ui.canvas.Descendants().OfType<GameButton>().Last(static button => button.activeInHierarchy && button.symbol == "cross/white"));

    protected void WaitFor(UiState state)
    {
        for (var i = 0; i < 60 && (ui.state != state || ui.isBlocked); i++) game.Play(.5f);
        Assert.Equal(state, ui.state);
        game.Play(1.5f);
    }
}
