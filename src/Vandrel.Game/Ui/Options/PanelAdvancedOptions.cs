/*
 * Holds the popup of advanced settings: a column of wide rows, a two-column block of notification
 * toggles, and the time since the last save. OrderWidgetPositions stacks whatever is active and
 * sizes the popup to fit, so it has to run whenever the compass or the set of kinds changes. The
 * widgets keep no settings themselves; OptionsScreen gives the switches their actions and sets
 * their state.
 */
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Settings that few need, each with a thing that tells what it does.</summary>
public sealed class PanelAdvancedOptions : Popup
{
    const float TOP = 76, ROW = 132, GAP = 12, KIND = 98, KIND_GAP = 8;

    public readonly OptionWidget compassWidget = new("compass/compass", "UI_OFFLINE_COMPASS"), lowPowerWidget = new("candle/candle", "UI_OPTIONS_LOW_POWER"),
        appSleepWidget = new("cocoa/cocoa", "UI_OPTIONS_APP_SLEEP"), cooldownUiWidget = new("hourglass/hourglass", "UI_OPTIONS_SECONDARY_CDS"),
        notationWidget = new("glasses/glasses", "UI_OPTIONS_NOTATION"), notificationsWidget = new("bell/gold", "NOTIFICATIONS");

    /// <summary>By <see cref="NotificationKind"/>.</summary>
    public readonly ToggleWidget[] notificationToggles =
    [
        new("scrap/scrap", "UI_MINES"), new("tag/tag", "UI_SPECIAL_OFFERS"), new("chest/chest", "UI_SHOP_CHEST_0_L"), new("scroll/scroll", "UI_SIDE_QUEST_NOT"),
        new("lightning/bolt", "SHOP_FLASH_OFFER"), new("aeon/crystal", "WIKI_REST_BONUS_TITLE"), new("ornament/ornament", "CHRISTMAS_PANEL_TITLE"),
        new("cake/cake", "UI_EVENTS"),
    ];

    /// <summary>
    /// This is the order of the rows from top to bottom. A row has to be in here to get its texts
    /// and its place.
    /// </summary>
    readonly OptionWidget[] widgets;
    /// <summary>
    /// Only the backdrop of the toggles, despite its name: they are added to popupRect beside it,
    /// after it, and placed in the popup's coordinates.
    /// </summary>
    readonly Well childTogglesParent = new();
    readonly Label timeSinceLastSave = new() { style = Styles.PanelNote.At(26) };

    public PanelAdvancedOptions() : base((40, 236, 1000, 1000), 640)
    {
        widgets = [compassWidget, lowPowerWidget, appSleepWidget, cooldownUiWidget, notationWidget, notificationsWidget];
        popupRect.Add(childTogglesParent);
        foreach (var widget in (Element[])[.. widgets, .. notificationToggles, timeSinceLastSave]) popupRect.Add(widget);
    }

    public string lastSave { set => timeSinceLastSave.text = LM.GetFormat("NAME_AND_VALUE", LM.Get("UI_TIME_SINCE_LAST_SAVE"), value); }

    public void InitStrings()
    {
        textHeader.text = LM.Get("OPTIONS_ADVANCED");
        foreach (var widget in widgets) widget.InitStrings();
        foreach (var toggle in notificationToggles) toggle.InitStrings();
    }

    /// <summary>What the player doesn't have yet takes no room.</summary>
    public void OrderWidgetPositions(bool hasCompass, IReadOnlyCollection<NotificationKind> kinds)
    {
        compassWidget.active = hasCompass;
        // Runs down the popup as the next free place. Without the compass five rows are left, so
        // it goes from 76 to 76 + 5 * 144 = 796.
        var y = TOP;
        foreach (var widget in widgets)
        {
            if (!widget.active) continue;
            widget.area = (30, y, 940, ROW);
            y += ROW + GAP;
        }
        childTogglesParent.active = kinds.Count > 0;
        // Kinds go in pairs, rounded up. Three of them make two rows of 106, so the backdrop is 2
        // * 106 + 24 = 236 high and begins 6 above the running y.
        childTogglesParent.area = (30, y - 6, 940, (kinds.Count + 1) / 2 * (KIND + KIND_GAP) + 24);
        for (var kind = 0; kind < notificationToggles.Length; kind++) notificationToggles[kind].active = kinds.Contains((NotificationKind)kind);
        // The place comes from the position among the shown kinds and the toggle from the kind's
        // number, so hidden kinds leave no gap. With y at 796, the third stands at x = 42, y = 796
        // + 10 + 106 = 912.
        foreach (var (i, kind) in kinds.Index()) notificationToggles[(int)kind].area = (42 + i % 2 * 462, y + 10 + i / 2 * (KIND + KIND_GAP), 454, KIND);
        if (kinds.Count > 0) y += (kinds.Count + 1) / 2 * (KIND + KIND_GAP) + 30;
        timeSinceLastSave.area = (30, y, 940, 50);
        y += 78;
        // Centred on y = 960. Three kinds without the compass bring y to 796 + 242 + 78 = 1116, so
        // the popup begins at 960 - 558 = 402.
        popupRect.area = (40, 960 - y / 2, 1000, y);
    }

    /// <summary>A setting with its switch. The whole row can be touched.</summary>
    public sealed class OptionWidget : GameButton
    {
        public readonly ButtonOnOff toggleButton;
        readonly string key;
        readonly Label headerText, descriptionText;

        public OptionWidget(string symbol, string key)
        {
            this.key = key;
            deltaScaleOnDown = 0;
            face.Add(new Card());
            face.Add(new Picture { area = (26, 20, 86, 86), sprite = symbol });
            face.Add(headerText = new Label { area = (138, 18, 600, 50), style = Styles.CardName.At(36), align = Align.Left });
            face.Add(descriptionText = new Label { area = (138, 66, 620, 44), style = Styles.CardNote.At(28), align = Align.Left });
            Add(toggleButton = new ButtonOnOff { area = (778, 28, 136, 68) });
            // Passes a press on the row to the switch. The action is looked up at the time of the
            // press, because OptionsScreen sets it only after this constructor has run.
            onClick = () => toggleButton.gameButton.onClick?.Invoke();
        }

        public void InitStrings()
        {
            // Some are words within other sentences, too.
            var name = LM.Get(key);
            // Only the first letter changes, by the rules of the chosen language: a Turkish i
            // becomes İ. The name must have at least one character.
            headerText.text = char.ToUpper(name[0], LM.culture) + name[1..];
            descriptionText.text = LM.Get(key + "_DESC");
        }
    }

    /// <summary>One kind of message: a tick or none.</summary>
    public sealed class ToggleWidget : GameButton
    {
        readonly string key;
        readonly Picture picture, tick;
        readonly Label headerText;

        public ToggleWidget(string symbol, string key)
        {
            this.key = key;
            face.Add(new Card());
            face.Add(picture = new Picture { area = (16, 14, 64, 64), sprite = symbol });
            face.Add(headerText = new Label { area = (94, 0, 280, 92), style = Styles.CardName.At(30), align = Align.Left });
            face.Add(tick = new Picture { area = (384, 20, 50, 50), sprite = "check/green" });
        }

        /// <summary>
        /// Changes only the look and stores nothing. A toggle that is off stays in place with a
        /// paler picture, so it can be pressed on again.
        /// </summary>
        public bool isOn
        {
            set
            {
                picture.alpha = value ? 1 : 0.55f;
                headerText.color = value ? Col.Ink : Col.PaperText;
                tick.active = value;
            }
        }

        public void InitStrings() => headerText.text = LM.Get(key);
    }
}
