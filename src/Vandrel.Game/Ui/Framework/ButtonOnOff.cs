using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>A switch. Screens set <see cref="isOn"/>; look and sound follow.</summary>
public sealed class ButtonOnOff : VndBehaviour
{
    readonly Toggle knob = new() { touchable = false };
    bool wasOn;
    double updateTime = double.NegativeInfinity;

    public ButtonOnOff()
    {
        gameButton = new GameButton { deltaScaleOnDown = 0, touchMargin = 12 };
        gameButton.face.Add(knob);
        Add(gameButton);
    }

    public GameButton gameButton { get; }
    public bool isOn { get; set; }

    /// <summary>Pictures instead of the kit's switch.</summary>
    public (string on, string off)? sprites { get; set; }

    /// <summary>Colours of a label, which then says "On" or "Off".</summary>
    public (SKColor on, SKColor off)? textColors { get; set; }
    public float offTextYOffset { get; set; }

    public static string onString => LM.Get("UI_OPTIONS_ON");
    public static string offString => LM.Get("UI_OPTIONS_OFF");

    protected override void Init()
    {
        wasOn = isOn;
        knob.isOn = isOn;
    }

    protected override void Update(float dt)
    {
        knob.active = sprites == null;
        knob.isOn = isOn;
        if (sprites is { } s) gameButton.raycastTarget.sprite = isOn ? s.on : s.off;
        if (textColors is { } colors)
        {
            gameButton.label = isOn ? onString : offString;
            gameButton.text!.color = isOn ? colors.on : colors.off;
            gameButton.text.anchoredPosition = new(0, isOn ? 0 : offTextYOffset);
        }
        // A page that opens shows what is set. Only what changes before the player's eyes moves and sounds.
        if (manager.realTime - updateTime > 10 * dt) Tweens.Complete(knob);
        else if (isOn != wasOn) manager.AddUiSound(isOn ? "uiToggleOn" : "uiToggleOff");
        wasOn = isOn;
        updateTime = manager.realTime;
    }
}
