/*
 * Drives the user interface and the simulation together, without a window, and checks what the
 * player sees during a fight and in the camp. The constructor builds a world with a hero and gold,
 * and waits until the opening curtain is gone. From then on Frame moves everything by one step of
 * DT, Run repeats it, and Click sends a touch through the same input. Tests change the world or
 * ui.state directly and let frames pass before they look.
 */
using System.Numerics;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

public class HudTests
{
    /// <summary>
    /// A power of two, so steps add up without rounding: Run(1) is exactly 64 frames. Other spans
    /// are rounded up, and Run(0.15f) gives 9.6, hence 10 frames.
    /// </summary>
    const float DT = 1 / 64f;

    readonly UiManager ui = new();
    readonly InputFrame input = new();
    readonly Simulator sim;

    public HudTests()
    {
        // Tweens are shared by the whole program, so those of an earlier test would otherwise go
        // on here.
        Tweens.KillAll();
        // The date is fixed, so nothing depends on the day the tests run.
        sim = new Simulator(new RestingHost(new DateTime(2026, 3, 1), new TitleData()) { frameTime = DT }, new Profile());
        sim.InitZero();
        sim.tutorial.Done();
        sim.activeWorld.activeChallenge.LoadTotWave(1);
        sim.TryBuyNewHero(sim.allHeroes[0]);
        sim.activeWorld.gold.Increment(1e6);
        foreach (var hero in sim.allHeroes.Take(2)) sim.TryBuyNewHero(hero);
        ui.Init(sim, new QuietShell());
        // Behind the curtain nothing can be touched.
        Run(4);
    }

    void Run(float seconds)
    {
        for (var i = 0; i < seconds / DT; i++) Frame();
    }

    /// <summary>
    /// The order matters. Input fills ui.commands before the simulation takes them, and the display
    /// is updated before ClearOutput throws away what the simulation reported in this step. A test
    /// that writes to sim.outbox must therefore do so before calling Frame.
    /// </summary>
    void Frame()
    {
        ui.HandleInput(input);
        sim.Update(DT, null, ui.commands);
        Tweens.Step(DT, DT);
        ui.UpdateUi(DT, sim);
        ui.sounds.Clear();
        sim.ClearOutput();
        input.Next();
        input.Resume();
    }

    void Click(Element e)
    {
        // Finds the middle whatever the pivot is. With a pivot of (0, 1) and a size of (100, 40)
        // the local point is (50, -20).
        var middle = e.TransformPoint((new Vector2(0.5f) - e.pivot) * e.size);
        foreach (var phase in new[] { TouchPhase.Began, TouchPhase.Ended })
        {
            // Turns canvas units, from the middle with y upwards, into pixels from the top left of
            // a 1080 by 1920 screen. A middle of (100, 200) becomes (640, 760).
            input.Touch(0, phase, new(540 + middle.X, 960 - middle.Y));
            // Lets 10 frames pass after the press and again after the release, so a click takes 20
            // frames, about 0.31 seconds. The double clicks below depend on this.
            Run(0.15f);
        }
    }

    [Fact]
    public void A_curtain_that_hangs_already_hides_what_comes_next()
    {
        // The game begins behind it, and perhaps leads to the camp at once.
        UiManager begun = new();
        begun.Init(sim, new QuietShell());
        begun.loadingTransition.DoTransition(UiState.HUB, 0, 0);
        var cloth = begun.canvas.Descendants().OfType<PaintedCurtain>().Single();
        Assert.True(cloth is { activeInHierarchy: true, closed: 1 });
    }

    /// <summary>On a busy computer it fell unseen, and hung there all at once before an empty field.</summary>
    [Fact]
    public void A_curtain_falls_when_it_can_be_seen_but_nobody_waits_for_ever()
    {
        // From here on nothing is drawn by this test, so the curtain can't count as seen. It must
        // still be open after 0.3 seconds, but closed after about 0.9, when it has stopped
        // waiting.
        ui.canvas.PrepareHidden();
        ui.loadingTransition.DoTransition(UiState.HUB, 0, 0);
        Run(0.3f);
        Assert.InRange(ui.loadingTransition.closed, 0, 0.01f);
        Run(0.6f);
        Assert.Equal(1, ui.loadingTransition.closed);
    }

    [Fact]
    public void A_press_casts_the_skill_and_the_button_counts_down()
    {
        var button = ui.Get<SkillHud>().buttonSkillAnims[0];
        Assert.Equal(ButtonSkillAnim.State.AVAILABLE, button.state);
        Click(button);
        Assert.True(sim.activeWorld.heroes[0].IsSkillActive(0));
        Assert.Equal(ButtonSkillAnim.State.ACTIVE, button.state);
        // Long enough for the skill to run out, and short enough for its cooldown to be still
        // going.
        Run(8);
        Assert.Equal(ButtonSkillAnim.State.COOLDOWN, button.state);
        Assert.False(button.gameButton.interactable);
    }

    [Fact]
    public void Boosts_stand_below_each_other_and_leave_when_they_end()
    {
        var timers = ui.Get<BoostHud>().merchantItemTimers;
        // The shield is started first but expected second, so the place in the list doesn't follow
        // the order of starting. With 3 seconds it is there after one and gone after five, while
        // the time warp of 30 remains.
        sim.activeWorld.GetBoost<MerchantItemShield>()!.Prolong(3);
        sim.activeWorld.StartTimeWarp(30, 1);
        Run(1);
        Assert.Equal([typeof(MerchantItemTimeWarp), typeof(MerchantItemShield)], timers.Where(t => t.active).Select(t => t.itemType!));
        Run(4);
        Assert.Equal([typeof(MerchantItemTimeWarp)], timers.Where(t => t.active).Select(t => t.itemType!));
    }

    [Theory]
    [InlineData(UiState.HUB, true)]
    [InlineData(UiState.HEROES, true)]
    [InlineData(UiState.HEROES, false)]
    public void A_record_waits_until_the_player_sees_that_run_again(UiState away, bool isSameRun)
    {
        var ribbon = ui.canvas.Descendants().OfType<MaxStageReachedBanner>().Single().Children.Single();
        ui.state = away;
        Run(1);
        // The report in the outbox lasts for one Frame, but the flag on the simulation stays. The
        // ribbon must remember the report while the player is on another page.
        sim.outbox.adventureMaxStageJustReached = sim.maxStageReachedInCurrentAdventure = true;
        Frame();
        Run(6);
        Assert.False(ribbon.active);
        // Clearing the flag stands for another run having begun meanwhile. The record then belongs
        // to the past and the ribbon must not come.
        sim.maxStageReachedInCurrentAdventure = isSameRun;
        ui.state = UiState.NONE;
        Run(1);
        Assert.Equal(isSameRun, ribbon.active);
    }

    [Fact]
    public void What_belongs_to_a_run_stays_until_the_curtain_hides_it()
    {
        // Fetched before the run ends, so that the same elements are watched throughout.
        Element[] shown = [ui.Get<SkillHud>().buttonSkillAnims[0], ui.Get<RingHud>().panelRing, ui.Get<TopHud>().imageGold];
        sim.activeWorld.ResetPrestige();
        while (ui.state != UiState.HUB)
        {
            // Checked before every frame until the state changes, so an element that vanishes even
            // one frame too early fails the test.
            Assert.All(shown, static element => Assert.True(element.activeInHierarchy));
            Frame();
        }
        // The state changes within a frame, so one more is allowed for the elements to go.
        Frame();
        Assert.All(shown, static element => Assert.False(element.activeInHierarchy));
    }

    /// <summary>The arrow that closes it lies over the button.</summary>
    [Fact]
    public void A_double_click_closes_a_menu_without_leaving_the_boss()
    {
        var adventure = sim.activeWorld.activeChallenge;
        adventure.LoadTotWave(330);
        Run(2);
        Assert.True(adventure.CanLeaveBoss());
        ui.state = UiState.HEROES;
        Run(1);
        var leave = ui.canvas.Descendants().OfType<PanelTopHudRegular>().Single().buttonLeaveBoss;
        Click(ui.tabMenu.buttonMenuTopBack);
        // With the frames of the click before it, this puts the second press about 0.3 seconds
        // after the first release. That must still be ignored, while the same click a second later
        // must work.
        Run(0.15f);
        Click(leave);
        Assert.Equal((UiState.NONE, true), (ui.state, adventure.CanLeaveBoss()));
        Run(1);
        Click(leave);
        Assert.False(adventure.CanLeaveBoss());
    }

    /// <summary>The button that calls him back takes the place of the one that was clicked.</summary>
    [Fact]
    public void A_double_click_leaves_the_boss_for_good()
    {
        var adventure = sim.activeWorld.activeChallenge;
        adventure.LoadTotWave(330);
        // No reward may open over the buttons.
        foreach (var unlock in sim.activeWorld.unlocks) unlock.isCollected = true;
        Run(2);
        var leave = ui.canvas.Descendants().OfType<PanelTopHudRegular>().Single().buttonLeaveBoss;
        Click(leave);
        // Pressed 10 frames after the first release, it must not call the boss back. The third
        // click comes 20 frames later and must, so the button may rest only briefly.
        Click(leave);
        Assert.True(adventure.CanGoToBoss());
        Click(leave);
        Assert.True(adventure.CanLeaveBoss());
    }

    /// <summary>Tapping the fight is what the player does most: nothing may lie over it.</summary>
    [Fact]
    public void Only_buttons_take_touches_from_the_fight()
    {
        // Tries 29 rows of 27 points, 40 pixels apart. The message uses HitTest, which wants
        // canvas units, to name the element in the way.
        for (var y = 320; y < 1480; y += 40)
            for (var x = 20; x < 1080; x += 40) Assert.False(ui.canvas.IsPointerOverUi(new(x, y)), $"{ui.canvas.HitTest(new(x - 540, 960 - y))} at {x}, {y}");
        // A point that does belong to the interface. Without it the loop would also pass if
        // IsPointerOverUi always said no.
        Assert.True(ui.canvas.IsPointerOverUi(new(394, 1592)));
    }

    /// <summary>What the player collects flies to its counter, wherever that stands.</summary>
    [Fact]
    public void Everything_collected_has_a_place_to_fly_to()
    {
        var targets = ui.Get<SideCurrencies>();
        var world = sim.activeWorld;
        // Targets are given in the coordinates of the battle, not of the canvas. ToBattle converts
        // an element's centre so that the two can be compared.
        var coin = targets.GetFlyTarget(new DropCurrency(CurrencyType.GOLD, 1, world, false));
        Assert.InRange(coin.X, -0.2f, -0.15f);
        Assert.InRange(coin.Y, 1.1f, 1.15f);
        Assert.InRange(targets.GetFlyTarget(new DropCurrency(CurrencyType.GEM, 1, world, false)).X, 0.4f, 0.75f);
        Assert.InRange(targets.GetFlyTarget(new DropPowerupRevive(world)).Y, 0.5f, 1);
        var shop = ui.Get<TabBar>().tabBarButtons[4];
        var box = targets.GetFlyTarget(new DropCurrency(CurrencyType.TRINKET_BOX, 1, world, false));
        Assert.InRange((box - SideCurrencies.ToBattle(shop.centre)).Length(), 0, 0.1f);

        world.RainTrinketPacks(1);
        var largest = 1f;
        while (world.drops.Count > 0)
        {
            Frame();
            largest = Math.Max(largest, shop.imageSymbol.scale.X);
        }
        // The symbol rests at a scale of 1. The lower limit proves that it swelled, the upper one
        // that arrivals don't add up to something huge.
        Assert.InRange(largest, 1.2f, 1.4f);
    }

    /// <summary>On a page, too: to its own counter, or to one that comes for the moment.</summary>
    [Theory]
    [InlineData(UiState.HUB_SHOP, CurrencyType.GEM)]
    [InlineData(UiState.HUB_SHOP, CurrencyType.SCRAP)]
    [InlineData(UiState.SHOP, CurrencyType.GEM)]
    public void What_is_bought_arrives_at_a_counter_and_swells_it(UiState page, CurrencyType bought)
    {
        ui.state = page;
        Run(1);
        var shop = ui.Get<ShopScreen>();
        // Gems have a counter of their own on both pages, in the tab menu for the shop and in the
        // panel for the camp's shop. Anything else borrows the first of the counters on top.
        var counter = bought != CurrencyType.GEM ? ui.Get<SideCurrencies>().panelCurrencyOnTop[0].imageCurrency
            : page == UiState.SHOP ? ui.tabMenu.menuShowCurrency[0].imageCurrency : shop.panelHubShop.menuShowCurrencyCredits.imageCurrency;
        sim.activeWorld.RainCurrencyOnUi(ui.state, bought, 1, shop.GetDropPosition(bought));
        var (largest, distance) = (1f, 1f);
        while (sim.activeWorld.drops.Find(static drop => drop.uiState != UiState.NONE) is { } coin)
        {
            // Measured before the frame, so the last value is from just before the coin vanished.
            // Had no coin appeared at all, the starting value of 1 would fail the check below.
            distance = (coin.pos - SideCurrencies.ToBattle(counter.centre)).Length();
            Frame();
            largest = Math.Max(largest, counter.scale.X);
        }
        Assert.InRange(largest, 1.2f, 1.4f);
        Assert.InRange(distance, 0, 0.02f);
    }

    /// <summary>Boxes wait in the shop, so they go in by its door. The second present comes while the counters of the first still stand there.</summary>
    [Fact]
    public void Everything_in_a_present_flies_to_its_own_place_in_the_camp()
    {
        ui.state = UiState.HUB;
        Run(1);
        var targets = ui.Get<SideCurrencies>();
        Give(CurrencyType.GEM, CurrencyType.SCRAP, CurrencyType.TOKEN, CurrencyType.TRINKET_BOX);
        Give(CurrencyType.SCRAP, CurrencyType.MYTHSTONE);

        // Drops a present and follows it until nothing of it is in the air. It returns at once
        // after that, which is why the next present still meets the counters of this one.
        void Give(params CurrencyType[] present)
        {
            foreach (var type in present) sim.activeWorld.RainCurrencyOnUi(ui.state, type, 3, targets.GetFlight(ui.canvas, type));
            Dictionary<CurrencyType, float> distances = [];
            while (sim.activeWorld.drops.OfType<DropCurrency>().Where(static drop => drop.uiState != UiState.NONE).ToList() is { Count: > 0 } drops)
            {
                // Each frame overwrites the distance, so what remains for a currency is where its
                // last drop was just before it arrived.
                foreach (var drop in drops) distances[drop.currencyType] = (drop.pos - SideCurrencies.ToBattle(GetPlace(drop.currencyType).centre)).Length();
                Frame();
            }
            Assert.All(distances, static end => Assert.InRange(end.Value, 0, 0.02f));
        }

        // Counters are handed out by currency, so the right one has to be looked up anew. If none
        // shows this type yet, the canvas stands in and gives a distance instead of a null; later
        // frames overwrite it.
        Element GetPlace(CurrencyType type) => type == CurrencyType.TRINKET_BOX ? ui.Get<HubScreen>().panelHub.buttonShop.icon
            : Array.Find(targets.panelCurrencyOnTop, counter => !counter.isFree && counter.currencyType == type)?.imageCurrency ?? ui.canvas;
    }

    [Fact]
    public void Counters_of_the_fight_leave_while_the_player_is_in_the_camp()
    {
        var counters = ui.Get<SideCurrencies>().panelCurrencySides;
        sim.activeWorld.RainScraps(3);
        while (sim.scraps.amount < 3) Frame();
        Assert.False(counters[0].isFree);
        ui.state = UiState.HUB;
        // The counter would have had time to leave during the fight. It must do so behind the camp
        // as well, and not reappear on the first frame back.
        Run(5);
        ui.state = UiState.NONE;
        Frame();
        Assert.True(counters[0].isFree);
    }

    [Fact]
    public void Whoever_sits_in_the_camp_is_told_of_what_comes_meanwhile()
    {
        ui.state = UiState.HUB;
        Run(1);
        var badge = ui.Get<HubScreen>().panelHub.buttonShop.notificationBadge;
        // Other news may already be counted on the badge, so only the difference is checked.
        var before = badge.numNotifications;
        // Set while the page is already open: the badge has to notice by itself, without the page
        // being opened again.
        sim.trinkets.numUnseenTrinketPacks = 2;
        Run(1.5f);
        Assert.Equal(before + 2, badge.numNotifications);
    }

    [Theory]
    [InlineData(2)]
    [InlineData(90)]
    public void The_strip_walks_to_a_new_stage_in_about_a_second(int stages)
    {
        var bar = new StageProgressionBar { area = (0, 0, 412, 88) };
        var test = new TestUi(bar);
        // Wave 3 of stage 5. The walk then goes to stage 7 or 95, and both must arrive in the same
        // time, so the pace has to grow with the distance.
        bar.SetBar(5 * ChallengeStandard.NUM_WAVES_PER_STAGE + 3, default);
        test.Run(3);
        Assert.Equal(5, bar.shownStage);
        bar.SetBar((5 + stages) * ChallengeStandard.NUM_WAVES_PER_STAGE + 3, default);
        // A single step must not jump to the new stage.
        test.Run(DT);
        Assert.Equal(5, bar.shownStage);
        test.Run(1.5f);
        Assert.Equal(5 + stages, bar.shownStage);
    }

    /// <summary>Numbers that run need new texts; everything else must not cost anything.</summary>
    [Fact]
    public void A_resting_display_allocates_next_to_nothing()
    {
        sim.activeWorld.activeChallenge.enemies.Clear();
        // The first rounds may still build texts and fill caches, so they aren't measured. The
        // simulation isn't updated, so its numbers stand still meanwhile.
        for (var i = 0; i < 100; i++) ui.UpdateUi(DT, sim);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++) ui.UpdateUi(DT, sim);
        // An average over 100 updates, in bytes: a single larger allocation is allowed, a steady
        // one isn't.
        Assert.InRange((GC.GetAllocatedBytesForCurrentThread() - before) / 100, 0, 600);
    }
}
