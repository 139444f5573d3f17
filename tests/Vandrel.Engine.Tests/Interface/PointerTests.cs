/*
 * Drives a UiCanvas through a simulated Hand and compares what its elements heard, in order, with
 * what a press, drag or tap should cause. Probe writes each pointer event into the list `heard`,
 * which the test clears between its phases, so an expected list covers only the steps since the
 * last clear. Hand's calls chain and run in the order written. Its coordinates are half the canvas
 * units: x = 120 points at 240, which lies in a button that spans 200 to 300.
 */
using System.Numerics;
using Vandrel.Engine;

namespace Vandrel.Engine.Tests;

public sealed class PointerTests
{
    /// <summary>
    /// xUnit builds a new instance for each test, so no test sees what another one heard.
    /// </summary>
    readonly List<string> heard = [];

    sealed class Probe(string who, List<string> heard) : Element
    {
        protected internal override bool OnPointerDown(Pointer pointer) { heard.Add($"{who} down"); return true; }
        protected internal override void OnPointerUp(Pointer pointer) => heard.Add($"{who} up");
        protected internal override void OnPointerClick(Pointer pointer) => heard.Add($"{who} click");
        protected internal override void OnPointerEnter(Pointer pointer) => heard.Add($"{who} enter");
        protected internal override void OnPointerExit(Pointer pointer) => heard.Add($"{who} exit");
    }

    /// <summary>
    /// The probe writes into this instance's list, and its area is in canvas units, so it reaches
    /// only 50 units of Hand's coordinates to the right and down.
    /// </summary>
    Probe Button(string name, float x, float y) => new(name, heard) { area = (x, y, 100, 100), touchable = true };

    [Fact]
    public void Layers_decide_who_is_hit()
    {
        // `high` comes first among the children, so it would lie below `low` if order alone
        // decided. Its layer, 50 against 10, puts the popup on top.
        Element low, high, veil;
        var ui = new UiCanvas
        {
            Children =
            [
                high = new Element { name = "high", layer = 50, Children = [Button("popup", 0, 0)] },
                low = new Element { name = "low", layer = 10, Children = [Button("battle", 0, 0), veil = new Element { touchable = true }] },
            ],
        };
        var hand = new Hand(ui);
        hand.Tap(20, 20);
        Assert.Equal(["popup enter", "popup down", "popup up", "popup click", "popup exit"], heard);

        heard.Clear();
        // Now the popup lets the pointer through, but the veil is a later sibling of the battle
        // button and takes the tap without a word. That is why nothing is heard although the
        // canvas still reports a hit.
        high.blocksRaycasts = false;
        hand.Tap(20, 20);
        Assert.Empty(heard);
        Assert.True(ui.IsPointerOverUi(new(400, 800)));
        veil.active = false;
        Assert.False(ui.IsPointerOverUi(new(400, 800)));
        hand.Tap(20, 20);
        Assert.Contains("battle click", heard);
    }

    [Fact]
    public void What_hangs_on_the_far_corner_is_hit_there()
    {
        // In canvas units the parent ends 20 before the right edge at 1080, so the probe spans 960
        // to 1060. The first tap, at 535 * 2 = 1070, misses it by 10; the second, at 1010, hits
        // it.
        var corner = new Probe("corner", heard) { anchor = new(1, 0), pivot = new(1, 0), sizeDelta = new(100, 100), touchable = true };
        var ui = new UiCanvas { Children = [new Element { insets = (0, 0, 20, 0), Children = [corner] }] };
        new Hand(ui).Tap(535, 950).Tap(505, 935);
        Assert.Single(heard, "corner click");
    }

    [Fact]
    public void A_press_that_leaves_or_hides_is_no_click()
    {
        Probe a, b;
        var ui = new UiCanvas { Children = [a = Button("a", 0, 0), b = Button("b", 200, 0)] };
        var hand = new Hand(ui);
        // Enter and exit follow the finger, but the up goes to `a`, where the press began. It was
        // released over `b`, so neither of them gets a click.
        hand.Down(20, 20).Move(120, 20).Up(120, 20);
        Assert.Equal(["a enter", "a down", "a exit", "b enter", "a up", "b exit"], heard);

        heard.Clear();
        hand.Down(20, 20);
        a.active = false;
        // The frame in between lets the canvas notice that the pressed button is gone: `a` gets
        // its up and exit, but no click.
        hand.Frames(1).Up(20, 20);
        Assert.Equal(["a enter", "a down", "a up", "a exit"], heard);

        // The finger that is still down doesn't press what was below.
        heard.Clear();
        a.active = true;
        // Index 0 puts the new button beneath `a`, at the same place, so hiding `a` uncovers it
        // under a finger that is already down.
        ui.Insert(0, Button("below", 0, 0));
        hand.Down(20, 20);
        a.active = false;
        hand.Frames(1).Up(20, 20);
        Assert.DoesNotContain("below down", heard);

        // Two fingers and the mouse don't disturb each other.
        heard.Clear();
        a.active = true;
        hand.Down(20, 20, 1).Down(120, 20, 2).Down(130, 30, InputFrame.MOUSE).Up(20, 20, 1);
        hand.Up(120, 20, 2).Up(130, 30, InputFrame.MOUSE);
        // Finger 1 clicks `a`; finger 2 and the mouse, both on `b`, click it once each although
        // they overlap in time.
        Assert.Equal(["a", "b", "b"], heard.Where(h => h.EndsWith("click")).Select(h => h.Split(' ')[0]));
    }

    [Fact]
    public void Lists_take_the_drag_from_the_buttons_in_them()
    {
        ScrollView list;
        var ui = new UiCanvas
        {
            Children =
            [
                list = new ScrollView
                {
                    area = (0, 0, 1080, 1000),
                    content = new Element { sizeDelta = new(0, 2000), Children = [.. Enumerable.Range(0, 20).Select(i => Button("row" + i, 0, i * 100))] },
                },
            ],
        };
        var hand = new Hand(ui);
        hand.Frames(1);
        // Normalized Y runs from 1 at the top to 0 at the end, opposite to the content's anchored
        // Y, which grows from 0 as the list scrolls down.
        Assert.Equal(new Vector2(0, 1), list.normalizedPosition);

        // The press lands on row8, at 400 * 2 = 800. The first move of 20 only starts the drag and
        // isn't counted, so the content travels (380 - 300) * 2 = 160. The list then ends row8's
        // press without a click.
        hand.Down(20, 400).Move(20, 380).Move(20, 300);
        Assert.Equal(160, list.content.anchoredPosition.Y);
        Assert.Equal(["row8 up", "row7 exit"], heard[^2..]);
        hand.Up(20, 300);
        Assert.DoesNotContain("row8 click", heard);

        // It glides on, and beyond its end it comes back.
        hand.Frames(30);
        Assert.InRange(list.content.anchoredPosition.Y, 260, 1000);
        // Pulling down beyond the top makes Y negative while the finger holds it. After the
        // release it has to return to exactly 0, not just near it.
        hand.Down(20, 10).Move(20, 100).Move(20, 900).Frames(3);
        Assert.InRange(list.content.anchoredPosition.Y, -700, -50);
        hand.Up(20, 900).Frames(120);
        Assert.Equal(0, list.content.anchoredPosition.Y);

        hand.input.pointer = new(100, 100);
        hand.input.wheel = new(0, -1);
        hand.Frames(60);
        Assert.InRange(list.content.anchoredPosition.Y, 149, 151);

        list.normalizedPosition = Vector2.Zero;
        // Content of 2000 in a view of 1000 leaves 1000 to scroll.
        Assert.Equal(1000, list.content.anchoredPosition.Y);
        list.Show(list.content.Children[0], 0);
        hand.Frames(30);
        Assert.Equal(0, list.content.anchoredPosition.Y);
    }

    [Fact]
    public void Controls_answer_once()
    {
        Toggle toggle;
        var ui = new UiCanvas
        {
            Children =
            [
                toggle = new Toggle { area = (0, 0, 136, 68), onValueChanged = on => heard.Add(on ? "on" : "off") },
                new CanvasGroup { interactable = false, area = (0, 200, 200, 200), Children = [Button("dead", 0, 0)] },
            ],
        };
        var hand = new Hand(ui);
        // The third tap is at (100, 240) in canvas units, inside the group that starts at 200. A
        // group that isn't interactable still lets enter and exit through, but no down, up or
        // click.
        hand.Tap(10, 10).Tap(10, 10).Tap(50, 120);
        // Whoever is above something knows it, also before it can be used.
        Assert.Equal(["on", "off", "dead enter", "dead exit"], heard);
    }
}
