/*
 * Lets the player pick a language from a grid of greeting tiles, each written in its own language.
 * The screen has the page rebuild its tiles on every Enter, and a press goes from the tile's
 * button through onSelect to Select, which stores the language and applies it. The tick is set
 * only while tiles are built, so a new choice shows once InitStrings has run again.
 */
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Heroes say hello, each in a language. One monster tries, too.</summary>
public sealed class LanguagePage : HubPage
{
    // In the order of the languages. Nobody has to read a foreign word to find the own one.
    static readonly string[] speakers =
    [
        "heroes/horatio", "heroes/ida", "heroes/sheela", "heroes/kind_lenny", "heroes/jim", "heroes/thour", "heroes/bomberman", "heroes/tam", "heroes/derek",
        "heroes/blind_archer", "heroes/babu",
    ];

    /// <summary>
    /// Holds all tiles and the remark, so that a rebuild can drop them at once. Null until the
    /// first InitStrings.
    /// </summary>
    Element? languages;

    public LanguagePage() : base("globe/globe") { }

    public Action<Language>? onSelect { get; set; }
    /// <summary>
    /// Refilled by each InitStrings, in the order of the available languages and without the
    /// monster. Buttons taken from it earlier belong to destroyed tiles.
    /// </summary>
    public List<GameButton> buttonsLanguage { get; } = [];

    public void InitStrings()
    {
        textHeader.text = LM.Get("UI_OPTIONS_LANGUAGE");
        buttonsLanguage.Clear();
        List<Element> shown = [];
        foreach (var language in LM.availableLanguages)
        {
            // The language's number picks the speaker, so a new language needs an entry at its own
            // index, or this throws.
            var choice = new Choice(LM.GetFrom(language, "LANGUAGE_HELLO"), LM.GetFrom(language, "LANGUAGE_NAME"),
                speakers[(int)language]) { isChosen = language == LM.currentLanguage };
            choice.button.onClick = () => onSelect?.Invoke(language);
            buttonsLanguage.Add(choice.button);
            shown.Add(choice);
        }
        // Locked, so its button is inactive and it can't be chosen.
        shown.Add(new Choice("Grmpf!", LM.Get("PAGES_LANGUAGE_MONSTERS"), "enemies/boss") { isLocked = true });
        // Runs before the remark joins the list, as that has its own area. Eleven languages and
        // the monster fill six rows, the last ending at 126 + 5 * 216 + 204 = 1410, above the
        // remark at 1434.
        foreach (var (i, choice) in shown.Index()) choice.area = (24 + i % 2 * 522, 126 + i / 2 * 216, 510, 204);
        shown.Add(new Remark(LM.Get("PAGES_GUIDE_LANGUAGE"), "background-3", new Tableau.Thing("sprout/sprout", 176, 108, 116),
            new Tableau.Word("...", 196, 212, 104)) { area = (24, 1434, 1032, 458) });
        languages?.Destroy();
        Add(languages = new Element { insets = (0, 0, 0, 0), Children = [.. shown] });
    }

    sealed class Choice : Element
    {
        public readonly GameButton button;
        readonly Card card;
        readonly Portrait portrait;
        readonly Picture check;
        readonly Label textName;

        public Choice(string hello, string name, string figure) => Children =
        [
            card = new Card(),
            portrait = new Portrait { area = (20, 22, 148, 148), figure = figure, color = Col.Blue },
            new Speech { area = (214, 24, 268, 92), tail = 50, text = "<b>" + hello + "</b>", fontSize = 42 },
            textName = new Label { area = (204, 126, 288, 50), style = Styles.CardNote.At(31), text = name },
            check = new Picture { area = (136, 132, 64, 64), sprite = "check/green", active = false },
            button = new GameButton { insets = (0, 0, 0, 0) },
        ];

        /// <summary>
        /// Sets the portrait's colour, as isLocked does too: if both are set on one tile, the later
        /// one decides it.
        /// </summary>
        public bool isChosen { set => (card.selected, check.active, portrait.color) = (value, value, value ? Col.Gold : Col.Blue); }

        public bool isLocked
        {
            set => (card.locked, button.active, portrait.color, textName.color) = value ? (true, false, Col.Grey, Col.Muted)
                : (false, true, Col.Blue, Styles.CardNote.Colour);
        }
    }
}

public sealed class LanguageScreen : Screen
{
    readonly LanguagePage panel;

    public LanguageScreen(UiManager ui) : base(ui, UiState.HUB_LANGUAGES)
    {
        panel = Add(new LanguagePage { onSelect = Select }, Layer.HUB);
        panel.buttonBack.onClick = () =>
        {
            ui.AddUiSound("uiMenuBack");
            ui.Pop();
        };
    }

    public override Menu Enter(UiState state, UiState old)
    {
        panel.InitStrings();
        return new(true, -1, panel);
    }

    /// <summary>Only where it is seen: it reads all languages.</summary>
    public override void InitStrings()
    {
        // A hidden page misses nothing, since Enter builds it anew.
        if (panel.activeInHierarchy) panel.InitStrings();
    }

    void Select(Language language)
    {
        ui.AddUiSound("uiTabSwitch");
        // The setting has to be stored first, because Apply is handed the settings and not the
        // language.
        sim.settings.language = language;
        Texts.Apply(sim.settings);
    }
}
