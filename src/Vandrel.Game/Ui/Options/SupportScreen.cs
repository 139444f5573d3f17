using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Three kinds of mail that the makers understand at once.</summary>
public sealed class SupportScreen : PopupScreen
{
    const float PAUSE = 2;

    public readonly PageDoor reportBug = new("hammer/steel", "UI_OPTIONS_SUPPORT_BUG"), reportPaymentIssue = new("coin/gold", "UI_OPTIONS_SUPPORT_PAYMENT"),
        feedback = new("bulb/bulb", "UI_OPTIONS_SUPPORT_FEEDBACK");
    readonly Messenger panelSupportPopup;
    float bTimer = PAUSE;

    public SupportScreen(UiManager ui) : base(ui, UiState.SUPPORT_POPUP)
    {
        panelSupportPopup = Add(new Messenger("UI_OPTIONS_SUPPORT", "UI_OPTIONS_SUPPORT_DESC", new Tableau
        {
            place = "background-0", items = [new Tableau.Light(60, 190, 230, Col.Gold), new Tableau.Actor("guides/hedge", -60, 46, "worry_1"),
                new Tableau.Thing("lantern/lantern", 100, 150, 150)],
        }, [reportBug], [reportPaymentIssue], [feedback]) { onClose = Close }, Layer.POPUP);
        const string WHAT = "Please describe what happened:";
        reportBug.onClick = () => Write(() => ui.SendMail("[BUG REPORT] VnD Support", WHAT,
            "If you have a screenshot of the issue, please attach it to this e-mail."));
        reportPaymentIssue.onClick = () =>
            Write(() => ui.SendMail("[PAYMENT ISSUE] VnD Support", WHAT, "If you have a purchase receipt, please attach it to this e-mail."));
        feedback.onClick = () => Write(ui.SendFeedbackMail);
    }

    /// <summary>The mail program may take a moment to appear; nobody needs two mails.</summary>
    void Write(Action mail)
    {
        if (bTimer < PAUSE) return;
        bTimer = 0;
        ui.AddUiSound("uiTabSwitch");
        mail();
    }

    public override void InitStrings()
    {
        panelSupportPopup.InitStrings();
        foreach (var door in (PageDoor[])[reportBug, reportPaymentIssue, feedback]) door.InitStrings();
    }

    public override Menu Enter(UiState state, UiState old) => Over(panelSupportPopup);
    public override void Refresh(float dt) => bTimer += dt;
}
