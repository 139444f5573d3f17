using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>What is new, as a gazette. Whoever is on page one reads it aloud.</summary>
public sealed class VersionNotesPopup : Popup
{
    const float LEFT = 50, WIDTH = 892, PICTURE = 560, GAP = 26;

    static readonly Tableau.Item[] pageOne =
    [
        new Tableau.Light(0, 190, 320, Col.Gold.Fade(0.6f)), new Tableau.Actor("heroes/thour", -186, 98, "victory_1", 0.96f),
        new Tableau.Actor("heroes/ida", 180, 98, "victory_1", 0.96f, true),
        new Tableau.Actor("heroes/horatio", 0, 58, "victory_1", 1.04f),
    ];

    public readonly GameButton buttonOkay;
    readonly Label textTitle, textMotto, textConnectionWarning;
    readonly Speech remark;
    readonly ScrollView scrollRect;

    public VersionNotesPopup() : base((44, 96, 992, 1490), 100)
    {
        textHeader.active = false;
        popupRect.Add(new Gazette());
        popupRect.Add(textTitle = new Label { area = (LEFT, 42, WIDTH, 110), style = Styles.CardName.At(98) });
        popupRect.Add(textMotto = new Label { area = (60, 164, 872, 44), style = Styles.CardNote.At(28) });
        popupRect.Add(scrollRect = new ScrollView { area = (10, 222, 972, 1252) });
        popupRect.Add(textConnectionWarning = new Label { area = (LEFT, 600, WIDTH, 200), style = Styles.CardBody.At(40), wrap = true, onPaper = true });
        popupRect.Add(new SkeletonGraphic { area = (-4, 1464, 300, 320), art = Graphics.current.Character("heroes/horatio"), zoom = 0.98f });
        popupRect.Add(remark = new Speech { area = (286, 1530, 330, 110), tail = 56, fontSize = 34 });
        popupRect.Add(buttonOkay = new GameButton { area = (646, 1532, 346, 130), look = "green" });
    }

    public void InitStrings()
    {
        textTitle.text = LM.Get("UI_WHAT_IS_NEW");
        textMotto.text = LM.Get("PAGES_GAZETTE");
        textConnectionWarning.text = LM.Get("UI_SHOP_CHEST_0_WAIT");
        remark.text = LM.Get("PAGES_NEWS_REMARK");
        buttonOkay.label = LM.Get("UI_OKAY");
    }

    /// <summary>The newest first and large, the others below it.</summary>
    public void InitializeNotes(IReadOnlyList<PatchNote> notes, Action<PatchNote> open)
    {
        textConnectionWarning.active = notes.Count == 0;
        scrollRect.active = notes.Count > 0;
        Element list = new();
        list.Add(new Tableau { area = (40, 14, WIDTH, PICTURE), place = "background-2", items = pageOne, clipRadius = 10 });
        var y = PICTURE + 34;
        foreach (var (i, note) in notes.Index())
        {
            var isFirst = i == 0;
            Label header = new() { area = (40, y, WIDTH, isFirst ? 76 : 50), style = Styles.CardName.At(isFirst ? 54 : 36), align = Align.Left,
                text = RichText.Plain(note.header) };
            Label body = new() { area = (40, y + header.sizeDelta.Y + 4, note.HasUri ? WIDTH - 290 : WIDTH, 0), style = Styles.CardBody.At(isFirst ? 34 : 29),
                align = Align.Left, valign = 1, wrap = true, onPaper = true, text = RichText.Plain(note.text) };
            var height = new RichText(body.text, body.sizeDelta.X, body.style, true).height + 4;
            body.area = (40, y + header.sizeDelta.Y + 4, body.sizeDelta.X, height);
            list.Add(header);
            list.Add(body);
            if (note.HasUri)
                list.Add(new GameButton { area = (40 + WIDTH - 260, y + header.sizeDelta.Y, 260, 96), look = i > 0 && i == notes.Count - 1 ? "violet" : "blue",
                label = LM.Get("PAGES_READ"), onClick = () => open(note) });
            y += header.sizeDelta.Y + 4 + Math.Max(height, note.HasUri ? 100 : 0) + GAP;
            list.Add(new Fill { area = (40, y, WIDTH, 3), color = Col.PaperShade.Shade(0.5f) });
            y += GAP;
        }
        if (notes.Any(static note => note.isForeign))
            list.Add(new Label { area = (40, y, WIDTH, 44), style = Styles.CardNote.At(26), text = LM.Get("TRANSLATION_DISCLAIMER") });
        list.sizeDelta = new(0, y + 60);
        scrollRect.content = list;
        scrollRect.normalizedPosition = new(0, 1);
    }

    /// <summary>Newsprint, with another page behind it, and a rule under its name.</summary>
    sealed class Gazette : Element
    {
        public override void Paint(SKCanvas canvas, SKRect box)
        {
            canvas.Save();
            canvas.RotateDegrees(1.6f, box.MidX, box.MidY);
            Sheet(canvas, box.In(4), Col.PaperShade);
            canvas.Restore();
            Sheet(canvas, box, Col.Paper);
            var ink = Paints.Fill(Col.Ink);
            canvas.DrawRect(Paints.Box(box.Left + LEFT, box.Top + 156, WIDTH, 6), ink);
            canvas.DrawRect(Paints.Box(box.Left + LEFT, box.Top + 212, WIDTH, 3), ink);
        }

        static void Sheet(SKCanvas canvas, SKRect box, SKColor paper)
        {
            canvas.SoftShadow(box, 10, 12, 16, 0.45f);
            canvas.Round(box.In(-5), 14, Col.Ink);
            canvas.Round(box, 9, paper.Light(0.35f), paper);
        }
    }
}

/// <summary>The service's notes of all versions.</summary>
public sealed class VersionNotesScreen : PopupScreen
{
    readonly VersionNotesPopup versionNotesPopup;

    public VersionNotesScreen(UiManager ui) : base(ui, UiState.PATCH_NOTES)
    {
        versionNotesPopup = Add(new VersionNotesPopup(), Layer.POPUP);
        versionNotesPopup.buttonOkay.onClick = Close;
        versionNotesPopup.buttonCloseBg.onClick = Close;
        ui.shell.playfab.onPatchNoteInitialized += InitializeNotes;
    }

    public override void InitStrings()
    {
        versionNotesPopup.InitStrings();
        InitializeNotes();
    }

    void InitializeNotes() => versionNotesPopup.InitializeNotes(ui.shell.playfab.patchNotes, note => ui.OpenLink(Links.Parse(note.redirectUri)));

    public override Menu Enter(UiState state, UiState old) => Over(versionNotesPopup);
}
