/*
 * Walks through the doors of the options page and checks that each opens something and leads back.
 * Open enters the page and collects the doors in view, and Escape presses Back and lets the change
 * settle. The doors depend on the links known when the page is entered, so the test opens it once
 * without and once with them. The mail test follows the support link to the address that the
 * platform was asked to open.
 */
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

/// <summary>Every door of the options leads to its page, and back by touch and by key; what has no address has no door.</summary>
public sealed class OptionsTests : PlayerTests
{
    void Escape()
    {
        InputFrame input = new();
        input.pressed.Add(Key.Back);
        game.main.Update(0.05f, input);
        game.Play(1);
    }

    PageDoor[] Open()
    {
        // Find returns only what is visible, so the page needs its second to appear first.
        ui.state = UiState.HUB_OPTIONS;
        game.Play(1);
        return Find<PageDoor>();
    }

    [Fact]
    public void Every_door_leads_somewhere_and_back()
    {
        Start();
        ui.state = UiState.HUB;
        game.Play(1);
        var shipped = Open().Length;
        game.main.playfab.links = Enum.GetValues<OutsidePlace>().ToDictionary(static place => place,
            static place => new Uri(place == OutsidePlace.Support ? "mailto:help@example.org" : "https://example.org/"));
        // Leaves and enters again, so that the page is built with the new links. They add three
        // doors.
        ui.state = UiState.HUB;
        var doors = Open();
        Assert.Equal(shipped + 3, doors.Length);
        HashSet<UiState> seen = [];
        foreach (var door in doors)
            foreach (var isByKey in (bool[])[true, false])
            {
                Click(door);
                Assert.NotEqual(UiState.HUB_OPTIONS, ui.state);
                seen.Add(ui.state);
                // The last match is taken because what lies on top comes last. A page may show a
                // back arrow, a cross or a worded button, so all of these are accepted.
                if (isByKey) Escape();
                else Click(Find<GameButton>().Last(static button => button.symbol is "back/white" or "cross/white" || button.label == LM.Get("UI_OKAY")
                    || button.label == LM.Get("UI_CANCEL")));
                // Some ways lead through a further page, so one more step back is allowed, but no
                // more than that.
                if (ui.state != UiState.HUB_OPTIONS) Escape();
                Assert.Equal(UiState.HUB_OPTIONS, ui.state);
            }
        // Names the least that must have been seen; further pages do no harm.
        Assert.Superset(new HashSet<UiState> { UiState.HUB_OPTIONS_WIKI, UiState.PATCH_NOTES, UiState.HUB_CREDITS, UiState.SUPPORT_POPUP, UiState.GENERAL_POPUP,
            UiState.HUB_LANGUAGES }, seen);
    }

    [Fact]
    public void A_mail_shows_where_it_goes_and_tells_what_helps()
    {
        Start();
        // This save was played on another computer since.
        var id = sim.profile.allPlayfabIds.Single();
        sim.profile.allPlayfabIds.Add("OTHER");
        // Quitting and starting again sends both ids through the save, so the mail has to tell the
        // current one from the other after loading.
        game.Quit();
        Start();
        game.main.playfab.links = new Dictionary<OutsidePlace, Uri> { [OutsidePlace.Support] = new("mailto:help@example.org") };
        ui.state = UiState.SUPPORT_POPUP;
        game.Play(1);
        Click(ui.Get<SupportScreen>().reportBug);
        Assert.Contains("help@example.org", Panel<PanelGeneralPopup>().textBodyUp.text);
        Click(Panel<PanelGeneralPopup>().buttonYes);
        // The address is percent-encoded, so it is decoded before its text is compared.
        var mail = Uri.UnescapeDataString(Assert.Single(((QuietPlatform)game.main.platform).opened).AbsoluteUri);
        Assert.StartsWith("mailto:help@example.org?subject=[BUG REPORT] VnD Support&body=Please describe what happened:\n", mail);
        Assert.Contains($"id: {id} | other: OTHER | version: {Cheats.version} | ", mail);
    }
}
