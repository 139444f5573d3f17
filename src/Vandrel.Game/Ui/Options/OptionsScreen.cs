using System.Runtime.InteropServices;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

public sealed class OptionsScreen : Screen
{
    readonly HubOptions panel;
    readonly PanelAdvancedOptions panelAdvancedOptions;
    readonly List<Action> switches = [];
    int secret;
    float secretTimer;

    public OptionsScreen(UiManager ui) : base(ui, UiState.HUB_OPTIONS)
    {
        panel = Add(new HubOptions(), Layer.HUB);
        ui.canvas.Add(panelAdvancedOptions = new PanelAdvancedOptions { layer = Layer.POPUP, active = false });
        panel.buttonBack.onClick = () => Open(UiState.HUB, "uiMenuBack");
        foreach (var (button, _, state) in panel.links) button.onClick = () => Open(state, "uiTabSwitch");
        // Voices belong to the effects, and can be switched alone besides.
        Bind(panel.sound, static settings => ref settings.setSoundsMute, () => sim.settings.setVoicesMute ^= true);
        Bind(panel.music, static settings => ref settings.setMusicMute);
        Bind(panel.voice, static settings => ref settings.setVoicesMute);
        panel.buttonLanguage.onClick = () =>
        {
            ui.AddUiSound("uiTabSwitch");
            ui.Push(UiState.HUB_LANGUAGES);
        };
        panel.buttonDeleteSave.onClick = OnClickedHardReset;
        panel.buttonSecret.onClick = OnClickedSecretButton;
        panel.playfabidCoppier.onClick = () =>
        {
            ui.shell.platform.clipboard = sim.profile.allPlayfabIds[^1];
            ui.AddUiSound("uiTabSwitch");
        };
        panel.buttonAdvancedOptions.onClick = () => ShowAdvanced(true);
        panelAdvancedOptions.onClose = () => ShowAdvanced(false);
        Bind(panelAdvancedOptions.compassWidget.toggleButton, static settings => ref settings.compassDisabled, isOnWhen: false);
        Bind(panelAdvancedOptions.lowPowerWidget.toggleButton, static settings => ref settings.prefers30Fps);
        Bind(panelAdvancedOptions.appSleepWidget.toggleButton, static settings => ref settings.appNeverSleep,
            () => ui.shell.platform.keepAwake = sim.settings.appNeverSleep);
        Bind(panelAdvancedOptions.cooldownUiWidget.toggleButton, static settings => ref settings.secondaryCdUi);
        Bind(panelAdvancedOptions.notationWidget.toggleButton, static settings => ref settings.scientificNotation,
            () => sim.settings.ApplyNotation());
    }

    delegate ref bool Setting(Settings settings);

    /// <summary>The row is on while nothing is muted.</summary>
    void Bind(OptionRow row, Setting mute, Action? onFlip = null) => Bind(row.toggle, mute, onFlip, false, isOn => row.isOn = isOn);

    /// <summary>The switch flips the setting and follows it, whoever changes it.</summary>
    void Bind(ButtonOnOff toggle, Setting setting, Action? onFlip = null, bool isOnWhen = true, Action<bool>? show = null)
    {
        show ??= isOn => toggle.isOn = isOn;
        switches.Add(() => show(setting(sim.settings) == isOnWhen));
        toggle.gameButton.onClick = () =>
        {
            ui.AddUiSound("uiTabSwitch");
            setting(sim.settings) ^= true;
            onFlip?.Invoke();
        };
    }

    void Open(UiState state, string clip)
    {
        ui.AddUiSound(clip);
        ui.state = state;
    }

    public override Menu Enter(UiState state, UiState old)
    {
        panel.Arrange(ui.HasScreen);
        return new Menu(true, -1, panel);
    }

    public override void Leave(UiState state, UiState next) => panelAdvancedOptions.active = false;

    public override void Back(UiState state)
    {
        if (panelAdvancedOptions.active) ShowAdvanced(false);
        else ui.Pop();
    }

    public override void InitStrings()
    {
        panel.InitStrings(Cheats.version);
        panelAdvancedOptions.InitStrings();
    }

    public override void Refresh(float dt)
    {
        foreach (var show in switches) show();
        if (ui.stateJustChanged) panel.ShowPlayer(sim.profile.allPlayfabIds.LastOrDefault());
        if (secret > 0 && (secretTimer += dt) > .4f) (secret, secretTimer) = (secret - 1, 0);
        if (!panelAdvancedOptions.active) return;
        var since = sim.lastSaveTime == 0 ? TimeSpan.Zero : ui.shell.platform.now - new DateTime(sim.lastSaveTime, DateTimeKind.Utc);
        panelAdvancedOptions.timeSinceLastSave.text = LM.GetFormat("NAME_AND_VALUE", LM.Get("UI_TIME_SINCE_LAST_SAVE"), GameMath.GetTimeString(since < TimeSpan.Zero ? TimeSpan.Zero : since));
    }

    void ShowAdvanced(bool isShown)
    {
        ui.AddUiSound(isShown ? "uiOpenMenu" : "uiMenuBack");
        if (!isShown)
        {
            panelAdvancedOptions.Disappear();
            return;
        }
        panelAdvancedOptions.compassWidget.active = sim.hasCompass;
        panelAdvancedOptions.OrderWidgetPositions();
        panelAdvancedOptions.Appear();
    }

    /// <summary>Three quick presses on the version show what helps whoever looks for a fault.</summary>
    void OnClickedSecretButton()
    {
        secretTimer = 0;
        if (++secret < 3) return;
        string[] lines = [Cheats.version, .. sim.profile.allPlayfabIds, RuntimeInformation.OSDescription];
        ui.Get<GeneralPopup>().Ask(new("SHHH THIS IS A SECRET", string.Join('\n', lines), LM.Get("UI_OKAY"), static () => { }));
    }

    void OnClickedHardReset() => ui.Get<GeneralPopup>().Ask(new(LM.Get("OPTIONS_HARD_RESET"), LM.Get("OPTIONS_HARD_RESET_DESC"), LM.Get("UI_YES"), ui.shell.HardReset) { no = LM.Get("UI_NO"), isHeld = true });
}
