/*
 * Two notices about a newer version, one that may be declined and one that may not. The optional
 * one comes up through IsDue, fills in the version when it opens, and closes on either answer. The
 * required one has a single button and ignores going back, so it stays until the player leaves the
 * game. Both take their picture from PaintedTitle.
 */
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>There is a newer version.</summary>
public sealed class OptionalUpdateScreen : PopupScreen
{
    public readonly GameButton buttonYes = new() { look = "green" }, buttonNo = new() { look = "blue" };

    readonly Messenger panel;
    /// <summary>
    /// Kept in memory only, so the offer returns with the next start of the game.
    /// </summary>
    bool wasShown;

    public OptionalUpdateScreen(UiManager ui) : base(ui, UiState.OPTIONAL_UPDATE)
    {
        panel = Add(new Messenger("OPTIONAL_UPDATE_HEAD", "OPTIONAL_UPDATE_DESC", PaintedTitle.Create(), [buttonNo, buttonYes]), Layer.POPUP);
        buttonNo.onClick = Close;
        buttonYes.onClick = () =>
        {
            Close();
            ui.GoToStorePage();
        };
    }

    /// <summary>
    /// The panel's own text is missing here because it contains the latest version, which Enter
    /// reads when the offer is shown.
    /// </summary>
    public override void InitStrings() => (buttonYes.label, buttonNo.label) = (LM.Get("UI_ACCEPT"), LM.Get("UI_IGNORE"));

    /// <summary>Once after each start, and only if it can be had somewhere.</summary>
    public override bool IsDue(UiState state) => ui.shell.playfab.optionalUpdate && !wasShown && ui.shell.playfab.links.ContainsKey(OutsidePlace.Store);

    public override Menu Enter(UiState state, UiState old)
    {
        wasShown = true;
        panel.InitStrings(RichText.Plain(ui.shell.playfab.titleData.latestVersion));
        ui.AddUiSound("noticeArrives");
        return Over(panel);
    }
}

/// <summary>The service no longer understands this version. Nothing else can be done.</summary>
public sealed class UpdateRequiredScreen : PopupScreen
{
    public readonly GameButton gameButton = new() { look = "green" };
    readonly Messenger panelUpdateRequired;

    public UpdateRequiredScreen(UiManager ui) : base(ui, UiState.UPDATE_REQUIRED)
    {
        // Lies on the warning layer, as the general message box does, while the optional notice
        // uses the ordinary popup layer.
        panelUpdateRequired = Add(new Messenger("UI_UPDATE_REQ_HEADER", "UI_UPDATE_REQ_DESC", PaintedTitle.Create(), [gameButton]), Layer.WARNING);
        // Nothing here closes the popup: whoever returns from the store page without updating
        // still finds it and can press again.
        gameButton.onClick = () =>
        {
            // Without a page to go to, there is nothing left but to leave.
            if (ui.shell.playfab.links.ContainsKey(OutsidePlace.Store)) ui.GoToStorePage();
            else ui.shell.Quit();
            ui.shell.playfab.SendPlayerEvent(new PlayerEvent("UPDATE_FORCED_CLICK", new Dictionary<string, object>()));
        };
    }

    public override void InitStrings()
    {
        panelUpdateRequired.InitStrings();
        gameButton.label = LM.Get("UI_OKAY");
    }

    public override Menu Enter(UiState state, UiState old) => Over(panelUpdateRequired);
    /// <summary>
    /// Left empty on purpose of the rule that this notice can't be dismissed; closing here would
    /// let the player go on with a version that the service refuses.
    /// </summary>
    public override void Back(UiState state) { }
}

/// <summary>Somebody is still painting the game's name.</summary>
static class PaintedTitle
{
    /// <summary>
    /// Builds a new picture for each caller, because Messenger sets its area and adds it to its own
    /// panel; one shared picture would have to belong to two popups.
    /// </summary>
    public static Tableau Create() => new()
    {
        place = "background-1",
        items = [new Tableau.Actor("heroes/ida", 236, 44, "passive_2", flip: true), new Tableau.Thing("bucket/bucket", 330, 80, 110),
            new Tableau.Thing("brush/brush", 126, 176, 110, -60)],
        Children = [new GameTitle { area = (40, 106, 500, 150), painted = 5 }],
    };
}
