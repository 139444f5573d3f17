/*
 * Checks how a button turns touches into calls: click, down, up and long press. Two buttons lie
 * apart on a TestUi and write to the list heard, whose order the tests compare. xUnit makes a new
 * instance for each case, so list and buttons start fresh. The lengths of presses and pauses are
 * the substance of these tests, as they decide which of the calls come.
 */
using System.Numerics;
using Vandrel.Engine;

namespace Vandrel.Game.Tests;

public sealed class GameButtonTests
{
    readonly List<string> heard = [];
    readonly GameButton a, b;
    readonly TestUi ui;

    public GameButtonTests() => ui = new(
        a = new GameButton { area = (0, 0, 300, 100), look = "green", label = "Buy", onClick = () => heard.Add("a") },
        b = new GameButton { area = (0, 200, 300, 100), look = "blue", label = "Sell", onClick = () => heard.Add("b") });

    [Theory]
    [InlineData(0.04f, "a")]
    [InlineData(0.15f, "a b")]
    public void One_tap_reaches_one_button(float apart, string expected)
    {
        ui.Press(a, 0.03f);
        ui.Run(apart);
        ui.Press(b, 0.03f);
        Assert.Equal(expected, string.Join(' ', heard));
    }

    [Theory]
    [InlineData(0.06f, "down")]
    [InlineData(0.15f, "down a")]
    public void A_press_that_acts_holds_its_own_click_back(float held, string expected)
    {
        a.onDown = () => heard.Add("down");
        ui.Press(a, held);
        Assert.Equal(expected, string.Join(' ', heard));
        ui.Run(0.2f);
        Assert.Equal(Vector2.One, a.scale);
    }

    [Fact]
    public void A_long_press_repeats_and_is_no_click()
    {
        a.onLongPress = () => heard.Add("long");
        a.onUp = () => heard.Add("up");
        ui.Press(a, 1);
        // One second brings four repeats and then up, but no click at the end.
        Assert.Equal("long long long long up", string.Join(' ', heard));
        Assert.False(a.wasLongPress && a.isDown);

        heard.Clear();
        // Without this pause the next tap could be swallowed for following too soon.
        ui.Run(0.2f);
        ui.Press(a, 0.2f);
        Assert.Equal("up a", string.Join(' ', heard));

        // A slow finger: too long for a tap, too short to repeat.
        heard.Clear();
        ui.Run(0.2f);
        ui.Press(a, 0.5f);
        Assert.Equal("up a", string.Join(' ', heard));
    }

    /// <param name="costs">What it costs is there all the time; otherwise it runs out and comes back.</param>
    [Theory]
    [InlineData(0.1f, true)]
    [InlineData(1, true)]
    [InlineData(1, false)]
    public void Whoever_slides_off_a_price_buys_nothing_more(float held, bool costs)
    {
        a.onLongPress = () => heard.Add("long");
        ui.Down(a);
        ui.Run(held);
        // Clears what the hold itself brought, so only calls after sliding off count.
        heard.Clear();
        a.interactable = costs;
        // This point is outside both buttons, and the finger stays down: the two seconds below
        // must bring no repeats, even once the button can be used again.
        ui.input.Touch(0, TouchPhase.Moved, new(900, 1800));
        ui.Run(0.1f);
        a.interactable = true;
        ui.Run(2);
        Assert.Empty(heard);
        Assert.Equal(Vector2.One, a.scale);
    }

    [Fact]
    public void A_held_price_buys_nothing_below_what_opened_over_it()
    {
        a.onLongPress = () => heard.Add("long");
        ui.Down(a);
        ui.Run(1);
        heard.Clear();
        // Added last, the element lies over the buttons; the finger has not moved, yet repeats and
        // click must both stop.
        ui.manager.canvas.Add(new Element { touchable = true });
        ui.Run(2);
        ui.Up(a);
        Assert.Empty(heard);
    }

    [Fact]
    public void What_cannot_be_used_says_so()
    {
        a.interactable = false;
        ui.Press(a, 0.1f);
        Assert.Equal(["uiDefaultFailClick"], ui.clips);
        Assert.Empty(heard);
        Assert.Equal("button/grey", a.raycastTarget.sprite);

        // The button stays disabled, but the click is now passed on.
        a.throwClickEventWhenNoInteractable = true;
        ui.Press(a, 0.1f);
        Assert.Equal(["a"], heard);

        ui.Run(0.2f);
        // Only the look is that of a disabled button; the click goes through.
        b.fakeDisabled = true;
        ui.Press(b, 0.1f);
        Assert.Equal(["a", "b"], heard);
        Assert.Equal("button/grey", b.raycastTarget.sprite);
    }

    [Fact]
    public void It_shrinks_while_pressed_and_lets_go_when_hidden()
    {
        a.onUp = () => heard.Add("up");
        ui.Down(a);
        ui.Run(0.2f);
        Assert.Equal(0.95f, a.scale.X, 0.001f);
        a.active = false;
        // Hiding calls onUp at once, without a frame and without the finger being lifted.
        Assert.Equal(["up"], heard);
        ui.Run(1);
        a.active = true;
        ui.Run(1 / 64f);
        Assert.Equal(Vector2.One, a.scale);

        ui.Down(b);
        ui.Run(0.1f);
        // Lets go of a pressed button on the next frame, again with the finger still down.
        ui.manager.resetButtonStates = true;
        ui.Run(1 / 64f);
        Assert.False(b.isDown);
    }
}
