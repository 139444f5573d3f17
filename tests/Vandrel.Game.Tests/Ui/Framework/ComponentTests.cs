/*
 * Checks single interface components without the game around them. The first test works on a bare
 * UiManager to see when elements are initialised and updated; those that need tweens, touches or
 * sounds use a TestUi, which moves them in frames of 1/64 s. Each test builds its own components,
 * and most look at them midway as well as at rest, since an animation that jumps to its end would
 * otherwise pass.
 */
using System.Numerics;
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

public sealed class ComponentTests
{
    /// <summary>
    /// Writes its name into a list shared with the test, so the list shows the order of calls
    /// across elements. It also adds a sound from within the update, while the manager is going
    /// through its elements.
    /// </summary>
    sealed class Probe(string who, List<string> heard) : VndBehaviour
    {
        protected override void Init() => heard.Add($"{who} init");
        protected override void Update(float dt)
        {
            manager.AddUiSound(who);
            heard.Add(who);
        }
    }

    [Fact]
    public void Every_element_lives_by_itself_whenever_it_was_made()
    {
        List<string> heard = [];
        Probe parent = new("parent", heard), child = new("child", heard), hidden = new("hidden", heard) { active = false };
        parent.Add(child);
        var manager = new UiManager();
        manager.canvas.Add(new Element { Children = [parent, hidden] });
        manager.UpdateElements(0.1f);
        // Initialising runs from parent to child and includes the inactive element; updating
        // leaves that one out.
        Assert.Equal(["parent init", "child init", "hidden init", "parent", "child"], heard);

        heard.Clear();
        child.Destroy();
        parent.Add(new Element { Children = [new Probe("late", heard)] });
        // Joining a parent that is already on the canvas initialises the newcomer at once, even
        // one level down, without waiting for a frame.
        Assert.Equal(["late init"], heard);
        manager.UpdateElements(0.1f);
        Assert.Equal(["late init", "parent", "late"], heard);

        heard.Clear();
        parent.active = false;
        hidden.active = true;
        manager.UpdateElements(0.1f);
        // An inactive parent silences what is below it, so late is not heard either.
        Assert.Equal(["hidden"], heard);
    }

    [Fact]
    public void A_badge_pops_in_bumps_and_sinks_away()
    {
        var badge = new NotificationBadge { area = (0, 0, 42, 42) };
        var ui = new TestUi(badge);
        // Returns the largest scale seen after any frame, because a bump rises and falls again and
        // a look at the end would miss it. Largest(1) covers 64 frames.
        float Largest(float seconds)
        {
            float most = 0;
            for (float t = 0; t < seconds; t += 1 / 64f)
            {
                ui.Run(1 / 64f);
                most = Math.Max(most, badge.scale.X);
            }
            return most;
        }

        Assert.Equal(0, badge.scale.X);
        badge.numNotifications = 3;
        ui.Run(0.1f);
        Assert.InRange(badge.scale.X, 0.01f, 0.9f);
        ui.Run(1);
        Assert.Equal(1, badge.scale.X);
        badge.numNotifications = 4;
        Assert.Equal(1.2f, Largest(1), 0.01f);
        badge.numNotifications = 4;
        // The same number again is no news, so the scale stays at 1 instead of reaching 1.2.
        Assert.Equal(1, Largest(1));
        badge.numNotifications = 0;
        // 0.37 s is rounded up to 24 frames, which is 0.375 s.
        ui.Run(0.37f);
        Assert.Equal(0, badge.scale.X, 0.001f);
    }

    [Fact]
    public void A_switch_sounds_once_for_a_frame()
    {
        var button = new ButtonOnOff { area = (0, 0, 136, 68) };
        var ui = new TestUi(button);
        button.gameButton.onClick = () => button.isOn = !button.isOn;
        ui.Press(button, 0.1f);
        Assert.Equal(["uiToggleOn"], ui.clips);
        (button.isOn, button.isOn) = (false, true);
        ui.Run(0.1f);
        Assert.Equal(["uiToggleOn"], ui.clips);
    }

    [Fact]
    public void The_menu_slides_at_one_speed_and_turns_back_midway()
    {
        var menu = new TabMenuAnim();
        var ui = new TestUi(menu);
        menu.Open(true);
        // The second call does not change an opening under way: the menu still comes to rest at
        // 180, as the first one asked. After a Close, Open(false) leads to 0 instead.
        menu.Open(false);
        ui.Run(0.25f);
        Assert.True(menu.isAnimating);
        ui.Run(0.125f);
        Assert.False(menu.isAnimating);
        Assert.Equal(180, menu.anchoredPosition.Y);

        menu.Close();
        ui.Run(0.1f);
        Assert.InRange(menu.anchoredPosition.Y, -1600, 100);
        menu.Open(false);
        ui.Run(0.4f);
        Assert.Equal(0, menu.anchoredPosition.Y);
        menu.Close();
        // The menu stays active while it slides out and is switched off only on arrival.
        Assert.True(menu.active);
        ui.Run(0.4f);
        Assert.False(menu.active);
    }

    [Fact]
    public void A_list_reaches_below_its_lowest_row()
    {
        // Takes y as negative downwards and turns the sign for area, so Row(-400, 100) lies at
        // 400.
        static Element Row(float y, float h) => new() { area = (0, -y, 10, h) };
        var hidden = Row(-900, 100);
        hidden.active = false;
        var list = new ChildrenContentSizeFitter { area = (0, 0, 100, 1),
            Children = [Row(-50, 100), Row(-400, 100), hidden] };
        _ = new TestUi(list);
        list.SetSize(0, false);
        // The lowest visible row lies at 400 and gives 600. With true the hidden one at 900 counts
        // too, which gives 1100, and the 5 is added on top.
        Assert.Equal(600, list.height);
        list.SetSize(5, true);
        Assert.Equal(1105, list.height);
    }

    [Fact]
    public void A_resting_screen_leaves_no_garbage()
    {
        // One button of the eight is disabled, so both looks are drawn.
        var ui = new TestUi([.. Enumerable.Range(0, 8).Select(i => new ButtonUpgradeAnim
        {
            area = (0, i * 150, 300, 126), textUp = { text = "12.5K" }, textDown = { text = "+198" }, gameButton = { interactable = i != 3 },
        })]);
        using var window = SKSurface.Create(new SKImageInfo(270, 480));
        void Frame()
        {
            ui.Run(1 / 64f);
            ui.manager.canvas.Draw(window.Canvas, 270);
        }
        // These frames come before the counting, so that what is made only once is not taken for
        // garbage.
        for (var i = 0; i < 20; i++) Frame();
        // Pictures may have to be drawn again because games beside this one needed the room. Garbage of the frames themselves comes every time.
        Assert.InRange(Enumerable.Range(0, 3).Min(_ =>
        {
            // Counts this thread alone, so tests running beside it do not disturb the sum. The
            // limit of 1000 bytes for 100 frames is under 10 a frame, too little for even one
            // object each time.
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < 100; i++) Frame();
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }), 0, 1000);
    }

    [Fact]
    public void A_price_without_a_button_icon_is_an_error() =>
        Assert.Throws<NotImplementedException>(() => ButtonUpgradeAnim.GetIconTypeFromCurrency(CurrencyType.TRINKET_BOX));
}
