/*
 * Drives the winter screens on top of a real simulator, by pressing buttons and comparing what
 * screens and simulator then say. The constructor makes host, save and screens anew for each test
 * and lets a second run; from then on, time passes only through Play. Find fetches a panel or
 * popup by its type, and Press clicks one of its buttons with time before and after it. Where the
 * way to a screen doesn't matter, a test sets ui.state directly.
 */
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

/// <summary>Wintertide is over. Here it is held once more.</summary>
public sealed class FeastTests
{
    static readonly DateTime start = new(2026, 12, 10);

    readonly UiManager ui = new();
    readonly Simulator sim;
    readonly InputFrame input = new();

    public FeastTests()
    {
        // Tweens are static and outlive a test, so what an earlier one left running has to go
        // before new screens are built.
        Tweens.KillAll();
        RestingHost host = new(start.AddDays(1), new TitleData { christmasOfferConfig = new(new(start, start.AddDays(14)), start.AddDays(10)) })
        {
            isChristmasTreeEnabled = true, isVideoAvailable = true, frameTime = 0.05f,
        };
        var fresh = new Simulator(host, new Profile());
        fresh.InitZero();
        // The flag is turned in the text of the save, before the simulator is read from it. The
        // spelling has to match the writer's exactly: a replacement that finds nothing changes
        // nothing and raises no error.
        sim = SaveText.Read(SaveText.Write(fresh).Replace("\"christmasEventForbidden\":true", "\"christmasEventForbidden\":false"), host, new Profile());
        sim.tutorial.Done();
        ui.Init(sim, new QuietShell());
        Play(1);
    }

    void Play(float seconds)
    {
        for (var time = 0f; time < seconds; time += 0.05f)
        {
            ui.HandleInput(input);
            // The simulator takes the commands before the screens are updated, so these already
            // show what the step has made of a click.
            sim.Update(0.05f, null, ui.commands);
            ((RestingHost)sim.host).uiState = ui.state;
            Tweens.Step(0.05f, 0.05f);
            ui.UpdateUi(0.05f, sim);
        }
    }

    void Press(GameButton button)
    {
        Play(0.6f);
        Assert.True(button.activeInHierarchy && button.interactable);
        // Calls the handler directly, past the input, so visibility and usability had to be
        // checked by hand above.
        button.onClick!();
        Play(0.6f);
    }

    T Find<T>() where T : Element => ui.canvas.Descendants().OfType<T>().Single();

    [Fact]
    public void The_tree_is_painted_where_a_fast_stroke_shows_it()
    {
        Play(5);
        var panel = Find<PanelChristmasOffers>();
        var scroll = panel.treeScroll.scrollRect;
        scroll.normalizedPosition = new(0, 1);
        scroll.velocity = new(0, 9000);
        // Exactly one frame. If the velocity counts per second, it moves up to 450 units, and a
        // sight left from the frame before would miss by far more than 9.
        Play(0.05f);
        Assert.InRange(scroll.normalizedPosition.Y, 0, 0.9f);
        Assert.Equal(scroll.content.anchoredPosition.Y, panel.tree.sight!.Value.top, 9f);
    }

    [Fact]
    public void Treats_fill_the_pocket_and_the_pocket_empties_the_tree()
    {
        Play(3);
        Assert.Equal(UiState.CHRISTMAS_PANEL, ui.state);
        var panel = Find<PanelChristmasOffers>();
        Press(panel.offersTabButton.gameButton);
        Press(panel.candyTreats[1]);
        Press(Find<PopupChristmasCandyTreat>().buyButton.gameButton);
        Play(5);
        Assert.Equal((500, UiState.CHRISTMAS_PANEL), (sim.candies.amount, ui.state));
        Press(panel.candyTreats[1]);
        Assert.False(Find<PopupChristmasCandyTreat>().buyButton.active);
        ui.Pop();

        Press(panel.candyTreats[0]);
        Press(Find<PopupChristmasCandyTreat>().buyButton.gameButton);
        sim.EndVideo(isWatched: true);
        Play(6);
        Assert.Equal((600, 2, UiState.CHRISTMAS_PANEL), (sim.candies.amount, sim.GetNumCappedVideo(CurrencyType.CANDY), ui.state));

        Press(panel.treeTabButton.gameButton);
        Press(panel.tree.treeOffers[0][0]);
        Press(Find<PanelBuyAdventureFlashOffer>().buttonBuy.gameButton);
        Play(5);
        ui.Pop();
        Play(1);
        // The offer took 500 of the 600 candies; with the remaining 100, the next one counts as
        // dear.
        Assert.Equal((100, 25, (0, 0)), (sim.candies.amount, sim.credits.amount, panel.tree.taken));
        Assert.Equal(ChristmasTree.State.DEAR, panel.tree.GetState(1, 0));
    }

    [Fact]
    public void The_camp_and_the_wardrobe_lead_to_the_tree()
    {
        Play(3);
        ui.state = UiState.HUB;
        Press(Find<PanelHub>().openChristmasPopupButton);
        Assert.Equal(UiState.CHRISTMAS_PANEL, ui.state);
        Press(Find<PanelChristmasOffers>().buttonBack);
        Assert.Equal(UiState.HUB, ui.state);

        ui.state = UiState.HUB_DATABASE_HEROES_ITEMS;
        ui.Push(UiState.CHANGE_SKIN);
        var wardrobe = Find<HeroSkinChanger>();
        // Tries the skins in turn until a Christmas skin is selected. A null selection counts as
        // not yet found, and without any such skin the index runs out and the test fails.
        for (var i = 0; ui.Get<HeroSkinScreen>().selectedSkin?.isChristmasSkin != true; i++) Press(wardrobe.skinInvButtons[i].gameButton);
        var skin = ui.Get<HeroSkinScreen>().selectedSkin!;
        Assert.Equal((true, false), (skin.isChristmasSkin, wardrobe.equipButton.active));
        Press(wardrobe.gotToShopButton);
        Press(Find<PanelChristmasOffers>().buttonBack);
        Assert.Equal((UiState.CHANGE_SKIN, skin), (ui.state, ui.Get<HeroSkinScreen>().selectedSkin));

        ((RestingHost)sim.host).isChristmasTreeEnabled = false;
        ui.state = UiState.HUB;
        Play(1);
        Assert.False(Find<PanelHub>().openChristmasPopupButton.active);
    }
}
