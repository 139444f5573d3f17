/*
 * Leads the player through up to two of three panels that share one UI state: first whether the
 * game is fun, then either a request for a rating or an offer to write to the makers. Enter picks
 * the first panel, GoOn records an answer and replaces the state with itself to bring up the next
 * panel, and End records, closes and then runs what follows. The field next carries the choice
 * from GoOn into Enter.
 */
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Whether the player has fun, and would say so to others. Who has none may tell the makers why.</summary>
public sealed class RateScreen : PopupScreen
{
    public readonly GameButton buttonRate = new() { look = "green" }, buttonAskLater = new() { look = "blue" }, buttonDontAskAgain = new() { look = "blue" };
    public readonly GameButton buttonFun = new() { look = "green" }, buttonNoFun = new() { look = "blue" }, buttonTell = new() { look = "green" },
        buttonDontTell = new() { look = "blue" };

    readonly Messenger panelRatePopup, panelEnjoy, panelFeedback;
    /// <summary>
    /// The panel that the coming Enter shows. GoOn sets it before it replaces the state.
    /// </summary>
    Messenger next;

    public RateScreen(UiManager ui) : base(ui, UiState.RATE_POPUP)
    {
        next = panelEnjoy = Add(new Messenger("UI_ENJOY_TITLE", "UI_ENJOY_DESC", new Tableau
        {
            place = "background-2",
            items =
            [
                new Tableau.Actor("guides/hedge", -230, 62, "offer_1"), new Tableau.Thing("turnip/turnip", 20, 120, 150, -8),
                new Tableau.Thing("turnip/turnip", 270, 116, 140, 10),
                new Tableau.Thing("turnip/turnip", 146, 130, 180), new Tableau.Word("?", 146, 290, 96),
            ],
        }, [buttonNoFun, buttonFun]), Layer.POPUP);
        panelFeedback = Add(new Messenger("UI_FEEDBACK_TITLE", "UI_FEEDBACK_DESC", new Tableau
        {
            place = "background-0", items = [new Tableau.Light(60, 190, 230, Col.Gold), new Tableau.Actor("guides/hedge", -60, 46, "worry_1"),
                new Tableau.Thing("lantern/lantern", 100, 150, 150)],
        }, [buttonDontTell, buttonTell]), Layer.POPUP);
        // The stars lie on a curve around the middle: for i = 0 one at 0 and 312 with size 140,
        // for i = -2 and 2 at -264 and 264, both at 312 - 4 * 14 = 256 with size 116, turned by
        // -16 and 16.
        panelRatePopup = Add(new Messenger("UI_RANK", "UI_RANK_DESC", new Tableau
        {
            place = "background-9",
            items =
            [
                .. Enumerable.Range(-2, 5).Select(static i => new Tableau.Thing("star/star", i * 132, 312 - i * i * 14, i == 0 ? 140 : 116, i * 8)),
                new Tableau.Actor("heroes/babu", -250, 40, "victory_1", 0.72f), new Tableau.Actor("heroes/kind_lenny", 250, 40, "idle_1", 0.72f, true),
                new Tableau.Actor("heroes/horatio", 0, 20, "victory_1", 0.8f),
            ],
        }, [buttonRate], [buttonAskLater, buttonDontAskAgain]), Layer.POPUP);

        buttonFun.onClick = () => GoOn(RatingState.AskLater, panelRatePopup);
        // The support link is looked up at the click, not when the screen is built. Without one,
        // GoOn gets null and ends the conversation, since there would be nowhere to write to.
        buttonNoFun.onClick = () => GoOn(RatingState.AskLater, ui.shell.playfab.links.ContainsKey(OutsidePlace.Support) ? panelFeedback : null);
        buttonTell.onClick = () => End(null, static ui => ui.SendFeedbackMail());
        buttonDontTell.onClick = () => End(null);
        buttonRate.onClick = () => End(RatingState.PlayerRated, static ui => ui.GoToStorePage());
        buttonAskLater.onClick = () => End(RatingState.AskLater);
        // This state, like PlayerRated, is not among those IsDue accepts, whereas AskLater leaves
        // the way open for another time.
        buttonDontAskAgain.onClick = () => End(RatingState.DontAskAgain);
    }

    public override void InitStrings()
    {
        foreach (var panel in (Messenger[])[panelEnjoy, panelFeedback, panelRatePopup]) panel.InitStrings();
        buttonFun.label = buttonTell.label = buttonRate.label = LM.Get("UI_YES");
        buttonNoFun.label = buttonDontTell.label = LM.Get("UI_NO");
        buttonAskLater.label = LM.Get("UI_RANK_ASK_LATER");
        buttonDontAskAgain.label = LM.Get("UI_RANK_DONT_ASK_AGAIN");
    }

    /// <summary>Without a page for it, nobody is asked for a rating.</summary>
    public override bool IsDue(UiState state) =>
        sim.shouldAskForRate && sim.ratingState is RatingState.NeverAsked or RatingState.AskLater && !activeWorld.IsRaining()
            && ui.shell.playfab.links.ContainsKey(OutsidePlace.Store);

    public override Menu Enter(UiState state, UiState old)
    {
        // While a rating is due the panel is chosen afresh, and whoever was asked before skips the
        // question about fun. Otherwise next stays as GoOn left it, so the second panel depends on
        // shouldAskForRate being false by then.
        if (sim.shouldAskForRate) next = sim.ratingState == RatingState.NeverAsked ? panelEnjoy : panelRatePopup;
        sim.OnRatingAsked(sim.ratingState);
        ui.AddUiSound("noticeArrives");
        return Over(next);
    }

    void GoOn(RatingState answer, Messenger? panel)
    {
        sim.OnRatingAsked(answer);
        if (panel == null)
        {
            End(null);
            return;
        }
        next = panel;
        // The same state again, so that Enter runs once more and shows the new panel.
        ui.Replace(UiState.RATE_POPUP);
    }

    void End(RatingState? answer, Action<UiManager>? then = null)
    {
        // Null means there is no new answer, and the present state is reported again. The popup
        // closes before the mail or the store page opens, so neither starts with the question
        // still up.
        sim.OnRatingAsked(answer ?? sim.ratingState);
        ui.AddUiSound("uiTabSwitch");
        ui.Close(this);
        then?.Invoke(ui);
    }

    /// <summary>Who goes away may be asked another time.</summary>
    protected override void Close() => End(RatingState.AskLater);
}
