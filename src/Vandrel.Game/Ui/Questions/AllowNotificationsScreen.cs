/*
 * Shows a notice with a sample message and lets the player turn notifications on or leave things
 * as they are. IsDue lets it come while notifications are off and the question is unasked; Enter
 * then marks it asked and opens the panel. Yes goes through the profile's shell before closing,
 * while no just closes.
 */
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Asks once whether the game may ring while nobody looks, and shows how that will be.</summary>
public sealed class AllowNotificationsScreen : PopupScreen
{
    const int CHESTS = 2;

    public readonly GameButton buttonYes = new() { look = "green" }, buttonNo = new() { look = "blue" };
    /// <summary>
    /// Placed in the panel's own coordinates, inside the picture: that spans 30 to 870 across and
    /// 64 to 484 down, this 226 to 854 and 110 to 228.
    /// </summary>
    readonly MessagePreview preview = new() { area = (226, 110, 628, 118) };
    readonly Messenger panel;

    public AllowNotificationsScreen(UiManager ui) : base(ui, UiState.ALLOW_NOTIFICATIONS)
    {
        panel = Add(new Messenger("PAGES_NOTIFICATION_TITLE", "NOTIFICATIONS_ALLOW_BODY", new Tableau
        {
            place = "background-3",
            items = [new Tableau.Actor("guides/hedge", -270, 46, "talk_1", 0.92f), new Tableau.Thing("bell/gold", -150, 210, 96, 18),
                new Tableau.Light(120, 120, 170, Col.Gold), new Tableau.Actor("guides/lootchest", 120, 50, "rest", 0.62f)],
        }, [buttonNo, buttonYes]), Layer.POPUP);
        panel.popupRect.Add(preview);
        buttonYes.onClick = () =>
        {
            sim.profile.shell.AllowNotifications();
            Close();
        };
        buttonNo.onClick = Close;
    }

    public override void InitStrings()
    {
        panel.InitStrings();
        preview.InitStrings();
        (buttonYes.label, buttonNo.label) = (LM.Get("UI_YES"), LM.Get("UI_NO"));
    }

    /// <summary>Whoever has opened two free chests knows what there is to wait for.</summary>
    public override bool IsDue(UiState state) => sim.profile.shell is { notifOn: false, notifAsked: false }
        && sim.tutorial.IsShopTabUnlocked() && sim.chests.lootpacksOpenedCount.GetValueOrDefault(nameof(ShopPackLootpackFree)) >= CHESTS;

    public override Menu Enter(UiState state, UiState old)
    {
        // Marked on opening, not on answering, so that leaving without an answer counts too and
        // IsDue stays false from then on.
        sim.profile.shell.notifAsked = true;
        sim.RequestSoftSave();
        ui.AddUiSound("noticeArrives");
        return Over(panel);
    }

    protected override string closeSound => "uiTabSwitch";
}
