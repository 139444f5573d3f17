/*
 * Lists the rules of a rift or the curses that now hold, one framed row for each, in a popup that
 * grows with their number. ShowRules and ShowCurses note which is wanted and push the state; Enter
 * then reads the simulation and fills the panel, so the list is as fresh as the opening. Both
 * kinds become the same sort of row, in which a null colour marks a rule and an empty lift means
 * there is no second text.
 */
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>What is odd behind a gate, or which curses lie on it.</summary>
public sealed class PanelRiftEffectInfo : RiftPopup
{
    const float ROW = 150;

    public readonly GameButton buttonOkay;
    readonly Label textDescription;
    readonly Painting rows;
    readonly List<(string icon, string text, string lift, SKColor? curse)> lines = [];

    public PanelRiftEffectInfo() : base((80, 500, 920, 900), 640, Mood.Plain) => popupRect.Add(new Element
    {
        Children =
        [
            textDescription = new Label { area = (60, 76, 800, 90), style = Styles.PanelBody.At(34).With(Mood.Plain.text), wrap = true },
            rows = new Painting(PaintRows) { area = (30, 180, 860, ROW) },
            buttonOkay = new GameButton { anchor = new(0.5f, 0), sizeDelta = new(400, 124), anchoredPosition = new(0, 106), look = "green" },
        ],
    });

    public void InitStrings() => buttonOkay.label = LM.Get("UI_OKAY");

    public void SetRiftEffects(ChallengeRift rift) => Show("RIFT_EFFECT_INFO_HEADER", "RIFT_EFFECT_INFO_DESC",
        rift.riftEffects.Select(static rule => (CharmLook.GetIcon(rule), rule.GetDesc(), "", (SKColor?)null)));

    /// <summary>As mild as they begin.</summary>
    public void SetCurseffects(IEnumerable<CurseEffectData> curses) => Show("CURRENT_CURSES", "RIFT_EFFECT_CURSED_GATE", curses.Select(static curse =>
        (CharmLook.GetIcon(curse), curse.GetDesc(0),
            curse.BaseData.isPermanent ? "" : $"{curse.GetConditionDescFormat()} {curse.GetConditionDescriptionNoColor()}",
            (SKColor?)CharmLook.GetColour(curse))));

    void Show(string header, string description, IEnumerable<(string, string, string, SKColor?)> shown)
    {
        lines.Clear();
        lines.AddRange(shown);
        (textHeader.text, textDescription.text) = (LM.Get(header), LM.Get(description));
        rows.area = (30, 180, 860, ROW * lines.Count);
        // 180 above the rows, 220 below them, and 150 for each. Three rows give 850, so the popup
        // starts at 960 - 425 = 535 and stays centred on 960 whatever its height.
        var height = 400 + ROW * lines.Count;
        popupRect.area = (80, 960 - height / 2, 920, height);
        rows.Repaint();
    }

    void PaintRows(SKCanvas c, SKRect box)
    {
        foreach (var (i, (icon, text, lift, curse)) in lines.Index())
        {
            var r = Paints.Box(box.Left, box.Top + i * ROW, box.Width, ROW - 14);
            c.Hollow(r, curse == null ? Mood.Plain : Mood.Cursed, 20);
            if (curse is { } colour) c.Cursed(icon, Paints.Around(r.Left + 76, r.MidY, 92), colour);
            else Icons.Paint(c, icon, Paints.Around(r.Left + 76, r.MidY, 112));
            var words = new SKRect(r.Left + 150, r.Top + 6, r.Right - 24, r.Bottom - 6);
            // Without a lift the words have the whole card; with one they end 82 below its top,
            // where the lift begins.
            c.Passage(text, lift == "" ? words : words with { Bottom = r.Top + 82 }, Styles.PanelBody.At(32));
            if (lift != "") c.Passage(lift, words with { Top = r.Top + 82 }, Styles.PanelBody.At(28).With(Mood.Cursed.text));
        }
    }
}

public sealed class RiftEffectsPopup : PopupScreen
{
    readonly PanelRiftEffectInfo panel;
    bool showsCurses;

    public RiftEffectsPopup(UiManager ui) : base(ui, UiState.RIFT_EFFECTS_INFO)
    {
        panel = Add(new PanelRiftEffectInfo { onClose = Close }, Layer.POPUP);
        panel.buttonOkay.onClick = Close;
    }

    public override void InitStrings() => panel.InitStrings();

    /// <summary>The rules of the gate that is open or chosen.</summary>
    public void ShowRules() => Open(false);
    public void ShowCurses() => Open(true);

    void Open(bool curses)
    {
        // Set before the push, as Enter reads it to choose the list.
        showsCurses = curses;
        ui.AddUiSound("uiPopupAppear");
        ui.Push(UiState.RIFT_EFFECTS_INFO);
    }

    /// <summary>
    /// For the rules the active challenge must be a ChallengeRift; the cast throws for any other
    /// kind.
    /// </summary>
    public override Menu Enter(UiState state, UiState old)
    {
        if (showsCurses) panel.SetCurseffects(sim.rifts.GetCurrentCurses());
        else panel.SetRiftEffects((ChallengeRift)sim.worldRift.activeChallenge);
        // Falls back to rules, so an entry that does not come through Open shows no curses left
        // over from the last time.
        showsCurses = false;
        return Over(panel);
    }
}
