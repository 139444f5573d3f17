/*
 * Drives the options page and its popup of advanced settings. Data flows in a circle: a press
 * changes only the stored setting, and Refresh then runs the collected switches, which read the
 * settings back and set what is shown. The constructor wires the controls once; Enter decides
 * which doors are there, and InitStrings fills the texts. Notifications are bound apart from the
 * rest, because they live in the profile's shell data and change the popup's layout.
 */
using System.Runtime.InteropServices;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

public sealed class OptionsScreen : Screen
{
    readonly HubOptions panel;
    readonly PanelAdvancedOptions panelAdvancedOptions;
    /// <summary>
    /// One action for each switch, added while binding and run by every Refresh to bring the switch
    /// in line with its setting.
    /// </summary>
    readonly List<Action> switches = [];
    /// <summary>
    /// Doors to screens of the game. The contact door stands in places as well: a press pushes its
    /// screen, but it is shown only if the address exists too.
    /// </summary>
    readonly Dictionary<PageDoor, UiState> pages;
    readonly Dictionary<PageDoor, OutsidePlace> places;
    /// <summary>
    /// Quick presses on the version so far. The timer beside it measures the time since the last
    /// press or the last step down.
    /// </summary>
    int secret;
    float secretTimer;

    public OptionsScreen(UiManager ui) : base(ui, UiState.HUB_OPTIONS)
    {
        panel = Add(new HubOptions(), Layer.HUB);
        ui.canvas.Add(panelAdvancedOptions = new PanelAdvancedOptions { layer = Layer.POPUP, active = false });
        panel.buttonBack.onClick = () =>
        {
            ui.AddUiSound("uiMenuBack");
            ui.state = UiState.HUB;
        };
        pages = new()
        {
            [panel.buttonLanguage] = UiState.HUB_LANGUAGES, [panel.buttonAchievements] = UiState.HUB_ACHIEVEMENTS,
            [panel.buttonGameInfo] = UiState.HUB_OPTIONS_WIKI, [panel.buttonUpdateInfo] = UiState.PATCH_NOTES,
            [panel.buttonCredits] = UiState.HUB_CREDITS, [panel.buttonContact] = UiState.SUPPORT_POPUP,
        };
        places = new()
        {
            [panel.buttonContact] = OutsidePlace.Support, [panel.buttonCommunity] = OutsidePlace.Community, [panel.buttonWiki] = OutsidePlace.Wiki,
        };
        foreach (var (door, state) in pages)
            door.onClick = () =>
            {
                ui.AddUiSound("uiTabSwitch");
                ui.Push(state);
            };
        panel.buttonCommunity.onClick = () => OpenPlace(OutsidePlace.Community, "OPTIONS_COMMUNITY");
        panel.buttonWiki.onClick = () => OpenPlace(OutsidePlace.Wiki);
        // Voices belong to the effects, and can be switched alone besides.
        Bind(panel.sound, static settings => ref settings.setSoundsMute, () => sim.settings.setVoicesMute ^= true);
        Bind(panel.music, static settings => ref settings.setMusicMute);
        Bind(panel.voice, static settings => ref settings.setVoicesMute);
        panel.buttonDeleteSave.onClick = OnClickedHardReset;
        panel.buttonSecret.onClick = OnClickedSecretButton;
        panel.playfabidCoppier.onClick = () =>
        {
            // Needs at least one ID; ShowPlayer hides the button when the list is empty.
            ui.shell.platform.clipboard = sim.profile.allPlayfabIds[^1];
            ui.AddUiSound("uiTabSwitch");
        };
        panel.buttonAdvancedOptions.onClick = () => ShowAdvanced(true);
        panelAdvancedOptions.onClose = () => ShowAdvanced(false);
        // The setting says disabled, so the switch is on while it is false.
        Bind(panelAdvancedOptions.compassWidget.toggleButton, static settings => ref settings.compassDisabled, isOnWhen: false);
        Bind(panelAdvancedOptions.lowPowerWidget.toggleButton, static settings => ref settings.prefers30Fps);
        // The action runs after the flip, so the platform receives the new value.
        Bind(panelAdvancedOptions.appSleepWidget.toggleButton, static settings => ref settings.appNeverSleep,
            () => ui.shell.platform.keepAwake = sim.settings.appNeverSleep);
        Bind(panelAdvancedOptions.cooldownUiWidget.toggleButton, static settings => ref settings.secondaryCdUi);
        Bind(panelAdvancedOptions.notationWidget.toggleButton, static settings => ref settings.scientificNotation, () => Texts.Apply(sim.settings));
        BindNotifications();
    }

    /// <summary>
    /// Returns a reference, so one lambda serves for reading and for flipping. It gets the settings
    /// at each call and holds on to none, so it keeps working if sim.settings becomes another
    /// object.
    /// </summary>
    delegate ref bool Setting(Settings settings);

    /// <summary>The card is on while nothing is muted.</summary>
    void Bind(SoundCard card, Setting mute, Action? onFlip = null) => Bind(card.toggle, mute, onFlip, false, isOn => card.isOn = isOn);

    /// <summary>The switch flips the setting and follows it, whoever changes it.</summary>
    void Bind(ButtonOnOff toggle, Setting setting, Action? onFlip = null, bool isOnWhen = true, Action<bool>? show = null)
    {
        show ??= isOn => toggle.isOn = isOn;
        // For a mute setting isOnWhen is false: muted gives true == false, so the card shows as
        // off.
        switches.Add(() => show(setting(sim.settings) == isOnWhen));
        toggle.gameButton.onClick = () =>
        {
            ui.AddUiSound("uiTabSwitch");
            // Only the stored value changes here; the look follows with the next Refresh. The flip
            // comes before onFlip, whose actions read the new value.
            setting(sim.settings) ^= true;
            onFlip?.Invoke();
        };
    }

    void OpenPlace(OutsidePlace place, string? reason = null)
    {
        ui.AddUiSound("uiTabSwitch");
        ui.OpenLink(ui.shell.playfab.links.GetValueOrDefault(place), reason: reason);
    }

    /// <summary>Doors whose page or address doesn't exist aren't there.</summary>
    public override Menu Enter(UiState state, UiState old)
    {
        // A door must pass both tests, and a table that doesn't list it passes by itself. The wiki
        // door has no page, so only its address counts; the contact door needs its screen and its
        // address. Asked on every Enter, so an address that arrives later shows its door the next
        // time.
        panel.Arrange(door => (!pages.TryGetValue(door, out var page) || ui.HasScreen(page))
            && (!places.TryGetValue(door, out var place) || ui.shell.playfab.links.ContainsKey(place)));
        return new Menu(true, -1, panel);
    }

    /// <summary>
    /// Switched off directly and not through ShowAdvanced, so leaving plays no closing sound.
    /// </summary>
    public override void Leave(UiState state, UiState next) => panelAdvancedOptions.active = false;

    /// <summary>
    /// The first call closes the popup if it is open; only the next one leaves the screen.
    /// </summary>
    public override void Back(UiState state)
    {
        if (panelAdvancedOptions.active) ShowAdvanced(false);
        else ui.Pop();
    }

    public override void InitStrings()
    {
        panel.InitStrings(Cheats.version);
        Comment();
        panelAdvancedOptions.InitStrings();
    }

    public override void Refresh(float dt)
    {
        foreach (var show in switches) show();
        Comment();
        // The ID is looked up only when the state has just changed, not on every frame.
        if (ui.stateJustChanged) panel.ShowPlayer(sim.profile.allPlayfabIds.LastOrDefault());
        // Each 0.4 without a press takes one press away. After two presses and a pause of 0.5 the
        // count is 1, so the next press makes 2 and shows nothing.
        if (secret > 0 && (secretTimer += dt) > 0.4f) (secret, secretTimer) = (secret - 1, 0);
        if (!panelAdvancedOptions.active) return;
        // A save time of 0 means there is none and shows as zero. Otherwise it is ticks in UTC,
        // and as subtracting dates ignores their kind, the platform's clock has to give UTC too. A
        // clock that was set back would give a negative span, which the next line raises to zero.
        var since = sim.lastSaveTime == 0 ? TimeSpan.Zero : ui.shell.platform.now - new DateTime(sim.lastSaveTime, DateTimeKind.Utc);
        panelAdvancedOptions.lastSave = GameMath.GetTimeString(since < TimeSpan.Zero ? TimeSpan.Zero : since);
    }

    void Comment() => panel.Comment(sim.settings.setMusicMute, sim.settings.setSoundsMute, sim.settings.setVoicesMute);

    void ShowAdvanced(bool isShown)
    {
        ui.AddUiSound(isShown ? "uiOpenMenu" : "uiMenuBack");
        if (!isShown)
        {
            panelAdvancedOptions.Disappear();
            return;
        }
        // The layout comes before the popup appears, since the compass or new kinds of
        // notification may have been unlocked since it was last open.
        OrderWidgets();
        panelAdvancedOptions.Appear();
    }

    // ---------------------------------------------------------------- notifications

    ShellData shellData => sim.profile.shell;

    void BindNotifications()
    {
        var all = panelAdvancedOptions.notificationsWidget.toggleButton;
        switches.Add(() => all.isOn = shellData.notifOn);
        all.gameButton.onClick = () =>
        {
            ui.AddUiSound("uiTabSwitch");
            // Flipping the main switch adds or removes the rows below it, so the layout has to be
            // done again.
            shellData.notifOn ^= true;
            shellData.notifAsked = true;
            OrderWidgets();
        };
        foreach (var kind in Enum.GetValues<NotificationKind>())
        {
            // The kind's number is the index, so each kind needs its entry in notificationToggles;
            // one without would throw here, when the screen is built.
            var toggle = panelAdvancedOptions.notificationToggles[(int)kind];
            switches.Add(() => toggle.isOn = shellData.IsAllowed(kind));
            toggle.onClick = () =>
            {
                ui.AddUiSound("uiTabSwitch");
                shellData.Toggle(kind);
            };
        }
    }

    /// <summary>
    /// With notifications off the list is empty, and the popup shrinks to the main rows. Otherwise
    /// it holds the kinds that IsKnown lets through; a kind without a case there counts as known.
    /// </summary>
    void OrderWidgets() => panelAdvancedOptions.OrderWidgetPositions(sim.hasCompass,
        shellData.notifOn ? [.. Enum.GetValues<NotificationKind>().Where(IsKnown)] : []);

    /// <summary>Nobody switches off what he hasn't met yet.</summary>
    bool IsKnown(NotificationKind kind) => kind switch
    {
        NotificationKind.MINE => sim.mines.MineAnyUnlocked(),
        NotificationKind.SIDE_QUEST => sim.hasDailies,
        NotificationKind.FLASH_OFFER => sim.tutorial.AreFlashOffersUnlocked(),
        NotificationKind.DUST_REST_BONUS => sim.rifts.riftQuestDustCollected > 0,
        NotificationKind.CHRISTMAS_EVENT => sim.feasts.IsChristmasTreeEnabled(),
        _ => true,
    };

    // ---------------------------------------------------------------- the rest

    /// <summary>Three quick presses on the version show what helps whoever looks for a fault.</summary>
    void OnClickedSecretButton()
    {
        secretTimer = 0;
        // The count isn't cleared on success, so another quick press asks again.
        if (++secret < 3) return;
        string[] lines = [Cheats.version, .. sim.profile.allPlayfabIds, RuntimeInformation.OSDescription];
        ui.Get<GeneralPopup>().Ask(new("SHHH THIS IS A SECRET", string.Join('\n', lines), LM.Get("UI_OKAY"), static () => { }));
    }

    /// <summary>
    /// The press itself deletes nothing: HardReset is only handed over as the action for yes.
    /// </summary>
    void OnClickedHardReset() => ui.Get<GeneralPopup>().Ask(new(LM.Get("OPTIONS_HARD_RESET"), LM.Get("OPTIONS_HARD_RESET_DESC"), LM.Get("UI_YES"),
        ui.shell.HardReset) { no = LM.Get("UI_NO"), isHeld = true });
}
