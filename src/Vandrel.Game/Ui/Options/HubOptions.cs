using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>A setting with its switch. The whole row can be touched.</summary>
public sealed class OptionRow : Element
{
    public readonly Label text;
    public readonly ButtonOnOff toggle;
    readonly Label state;

    public OptionRow(string symbol) => Children =
    [
        new Card(),
        new Picture { area = (31, 18, 62, 62), sprite = symbol },
        text = new Label { area = (116, 0, 560, 98), style = Styles.CardName.At(36), align = Align.Left },
        state = new Label { area = (768, 0, 80, 98), style = Styles.CardNote.At(28), align = Align.Right },
        new Clickable { onClick = () => toggle!.gameButton.onClick?.Invoke() },
        toggle = new ButtonOnOff { area = (868, 15, 136, 68) },
    ];

    public bool isOn
    {
        set
        {
            toggle.isOn = value;
            state.text = value ? ButtonOnOff.onString : ButtonOnOff.offString;
        }
    }
}

/// <summary>What the player can set. Where nothing has to be decided, the guide keeps them company.</summary>
public sealed class HubOptions : HubPage
{
    public readonly OptionRow sound, music, voice;
    public readonly GameButton buttonLanguage, buttonAdvancedOptions, buttonDeleteSave, buttonSecret, playfabidCoppier;
    public readonly (GameButton button, string key, UiState state)[] links;
    readonly Label textLanguage, textVersion, textPlayfabId;
    readonly Companion footer;
    readonly Element last;

    public HubOptions() : base("cog/steelonly")
    {
        links =
        [
            (Link(), "UI_BUTTON_GAME_INFO", UiState.HUB_OPTIONS_WIKI), (Link(), "UI_PATCH_NOTES", UiState.PATCH_NOTES),
            (Link(), "UI_OPTIONS_SUPPORT", UiState.SUPPORT_POPUP), (Link(), "UI_OPTIONS_CREDITS", UiState.HUB_CREDITS),
        ];
        Add(sound = new OptionRow("speaker/blue") { area = (24, 126, 1032, 104) });
        Add(music = new OptionRow("note/purple") { area = (24, 242, 1032, 104) });
        Add(voice = new OptionRow("speech/green") { area = (24, 358, 1032, 104) });
        Add(new Card
        {
            area = (24, 474, 1032, 104),
            Children =
            [
                new Picture { area = (31, 18, 62, 62), sprite = "globe/globe" },
                textLanguage = new Label { area = (116, 0, 560, 98), style = Styles.CardName.At(36), align = Align.Left },
                buttonLanguage = new GameButton { area = (712, 8, 306, 84), look = "blue" },
            ],
        });
        foreach (var (button, _, _) in links) Add(button);
        Add(last = new Element
        {
            area = (24, 600, 1032, 120),
            Children =
            [
                buttonAdvancedOptions = new GameButton { area = (0, 10, 510, 100), look = "blue", symbol = "cog/steelonly" },
                buttonDeleteSave = new GameButton { area = (522, 10, 510, 100), look = "red" },
            ],
        });
        Add(footer = new Companion("guides/hedge", "background-3"));
        footer.Add(new Fill { anchorMin = new(0, 0), anchorMax = new(1, 0), pivot = new(.5f, 0), sizeDelta = new(0, 66) });
        footer.Add(textVersion = new Label { anchorMin = new(0, 0), anchorMax = new(1, 0), pivot = new(.5f, 0), sizeDelta = new(-56, 62), anchoredPosition = new(0, 4), style = Styles.Label.At(26), align = Align.Left });
        footer.Add(buttonSecret = new GameButton { anchor = new(0, 0), pivot = new(0, 0), sizeDelta = new(380, 76), deltaScaleOnDown = 0 });
        footer.Add(playfabidCoppier = new GameButton
        {
            anchor = new(1, 0), pivot = new(1, 0), sizeDelta = new(480, 70),
            Children = [textPlayfabId = new Label { insets = (0, 0, 28, 4), style = Styles.Label.At(26), align = Align.Right }],
        });
    }

    /// <param name="id">Null for a player who never met the service.</param>
    public void ShowPlayer(string? id)
    {
        playfabidCoppier.active = id != null;
        textPlayfabId.text = "ID: " + id;
    }

    static GameButton Link() => new() { look = "blue" };

    public void InitStrings(string version)
    {
        textHeader.text = LM.Get("UI_BACK");
        sound.text.text = LM.Get("UI_SETTINGS_SOUND_EFFECTS");
        music.text.text = LM.Get("UI_OPTIONS_MUSIC");
        voice.text.text = LM.Get("UI_SETTINGS_VOICES");
        textLanguage.text = LM.Get("UI_OPTIONS_LANGUAGE");
        buttonLanguage.label = LM.Get("LANGUAGE_NAME");
        buttonAdvancedOptions.label = LM.Get("OPTIONS_ADVANCED");
        buttonDeleteSave.label = LM.Get("OPTIONS_HARD_RESET");
        foreach (var (button, key, _) in links) button.label = LM.Get(key);
        textVersion.text = LM.Get("UI_OPTIONS_VERSION", version);
        footer.caption = LM.Get("UI_OPTIONS_GUIDE");
    }

    /// <summary>The buttons of existing pages in two columns; the guide takes what is left.</summary>
    public void Arrange(Func<UiState, bool> exists)
    {
        var shown = 0;
        foreach (var (button, _, state) in links)
        {
            button.active = exists(state);
            if (!button.active) continue;
            button.area = (24 + shown % 2 * 522, 600 + shown / 2 * 112, 510, 100);
            shown++;
        }
        float y = 590 + (shown + 1) / 2 * 112;
        last.area = (24, y, 1032, 120);
        footer.area = (24, y + 130, 1032, 1892 - y - 130);
    }
}

/// <summary>Settings that few need.</summary>
public sealed class PanelAdvancedOptions : Popup
{
    const float STEP = 210, FIRST = 10;

    public readonly OptionWidget compassWidget = new(), lowPowerWidget = new(), appSleepWidget = new(), cooldownUiWidget = new(), notationWidget = new();
    public readonly Label timeSinceLastSave;

    public PanelAdvancedOptions() : base((60, 300, 960, 1260), 620)
    {
        popupRect.Add(new Element { insets = (30, 70, 30, 90), Children = [compassWidget, lowPowerWidget, appSleepWidget, cooldownUiWidget, notationWidget] });
        popupRect.Add(timeSinceLastSave = new Label { anchorMin = new(0, 0), anchorMax = new(1, 0), pivot = new(.5f, 0), sizeDelta = new(-60, 50), anchoredPosition = new(0, 30), style = Styles.PanelNote.At(28) });
    }

    public void InitStrings()
    {
        textHeader.text = LM.Get("OPTIONS_ADVANCED");
        compassWidget.SetText("UI_OFFLINE_COMPASS");
        lowPowerWidget.SetText("UI_OPTIONS_LOW_POWER");
        appSleepWidget.SetText("UI_OPTIONS_APP_SLEEP");
        cooldownUiWidget.SetText("UI_OPTIONS_SECONDARY_CDS");
        notationWidget.SetText("UI_OPTIONS_NOTATION");
    }

    public void OrderWidgetPositions()
    {
        var y = FIRST;
        foreach (var widget in (OptionWidget[])[compassWidget, lowPowerWidget, appSleepWidget, cooldownUiWidget, notationWidget])
        {
            if (!widget.active) continue;
            widget.area = (0, y, 900, 200);
            y += STEP;
        }
        popupRect.area = (60, 300, 960, y + 150);
    }

    public sealed class OptionWidget : Element
    {
        readonly Label headerText, descriptionText;
        public readonly ButtonOnOff toggleButton;

        public OptionWidget() => Children =
        [
            new Card(),
            headerText = new Label { area = (34, 38, 640, 60), style = Styles.CardName.At(40), align = Align.Left },
            descriptionText = new Label { area = (34, 100, 660, 74), style = Styles.CardBody.At(30).With(Col.PaperText), align = Align.Left, valign = 1, wrap = true, onPaper = true },
            toggleButton = new ButtonOnOff { area = (716, 60, 150, 76) },
        ];

        public void SetText(string key)
        {
            // Some are words within other sentences, too.
            var name = LM.Get(key);
            headerText.text = char.ToUpper(name[0], LM.culture) + name[1..];
            descriptionText.text = LM.Get(key + "_DESC");
        }
    }
}
